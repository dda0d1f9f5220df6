/*
 * Draws the shelf of route cards and gathers pictures for a theme's mosaic. Cards arrive as
 * functions that build them, so the shelf can count and place them without building any. ShelfCard
 * calls its function when it renders, and volumeMosaicImages calls as few as it needs.
 */
import { useMemo } from 'react';
import { EditorialRouteCard } from '#catalogue/travel/card/EditorialRouteCard.tsx';
import type { RouteCardModel } from '#catalogue/travel/route/routeCard.ts';
import type { VolumeModel } from '#catalogue/travel/route/routeVolume.ts';
import { uniqueValues } from '#core/texts.ts';
import { PlacedList } from '#ui/list/PlacedList.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import './travelList.css';

/** There may be hundreds: each is built when it is drawn. */
export type LateCards<Card> = readonly (() => Card)[];

const MOSAIC_TILES = 3;

/** The pictures that may stand for a theme, the most fitting first: at least as many as are shown, if there are any. */
export function volumeMosaicImages(volume: VolumeModel, cards: LateCards<RouteCardModel>, first: string[] = []) {
  // Order is preference: the caller's pictures, then the cover, then the gallery. uniqueValues
  // keeps a repeated picture from counting twice towards the three.
  let images = uniqueValues([...first, volume.coverImage, ...volume.galleryPreview.map(({ url }) => url)]);
  for (const buildCard of cards) {
    // Checked before a card is built, so a theme with enough pictures builds none. With two so
    // far, the first card is built; if it adds a new cover the count reaches three and the second
    // card is left alone.
    if (images.length >= MOSAIC_TILES) break;
    const { cover, heroImages } = buildCard();
    images = uniqueValues([...images, cover, ...heroImages]);
  }
  // Can be longer than three, since a card's pictures are added together, or shorter when the
  // cards run out.
  return images;
}

interface ShelfProps<Card> {
  ctaLabelOf: (card: Card) => string;
  onOpen: (card: Card) => void;
}

interface RouteShelfProps<Card> extends ShelfProps<Card> {
  words: Record<'routeSectionEyebrow' | 'routeSectionTitle' | 'routeCountSuffix', string>;
  cards: LateCards<Card>;
  emptyText: string;
}

export function RouteShelf<Card extends { region: string }>({
  words,
  cards,
  emptyText,
  ...shelf
}: RouteShelfProps<Card>) {
  return (
    <section className="travel-section route-shelf">
      <div>
        <p className="paper-eyebrow">{words.routeSectionEyebrow}</p>
        <h2 className="paper-heading">{words.routeSectionTitle}</h2>
        <p className="travel-muted">{`${cards.length} ${words.routeCountSuffix}`}</p>
      </div>
      {cards.length === 0 && <PageStatus kind="empty" text={emptyText} />}
      <PlacedList className="route-shelf-cards">
        {cards.map((buildCard, place) => (
          <ShelfCard key={place} buildCard={buildCard} {...shelf} />
        ))}
      </PlacedList>
    </section>
  );
}

interface ShelfCardProps<Card> extends ShelfProps<Card> {
  buildCard: () => Card;
}

function ShelfCard<Card extends { region: string }>({ buildCard, ctaLabelOf, onOpen }: ShelfCardProps<Card>) {
  // The card is kept for as long as buildCard is the same function. Callers should keep their
  // builders stable between renders, or each render builds the card again.
  const card = useMemo(buildCard, [buildCard]);
  return (
    <EditorialRouteCard
      route={card}
      fallbackLocation={card.region}
      ctaLabel={ctaLabelOf(card)}
      onClick={() => onOpen(card)}
    />
  );
}
