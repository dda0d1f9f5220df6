import { EditorialRouteCard } from '#catalogue/travel/card/EditorialRouteCard.tsx';
import type { RouteCardModel } from '#catalogue/travel/route/routeCard.ts';
import type { VolumeModel } from '#catalogue/travel/route/routeVolume.ts';
import { uniqueValues } from '#core/texts.ts';
import { PlacedList } from '#ui/list/PlacedList.tsx';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import './travelList.css';

/** The pictures that may stand for a theme, the most fitting first. */
export function volumeMosaicImages(volume: VolumeModel, cards: readonly RouteCardModel[], first: string[] = []) {
  const ofRoutes = cards.flatMap(({ cover, heroImages }) => [cover, ...heroImages]);
  return uniqueValues([...first, volume.coverImage, ...volume.galleryPreview.map(({ url }) => url), ...ofRoutes]);
}

interface RouteShelfProps<Card> {
  words: Record<'routeSectionEyebrow' | 'routeSectionTitle' | 'routeCountSuffix', string>;
  cards: readonly Card[];
  emptyText: string;
  ctaLabelOf: (card: Card) => string;
  onOpen: (card: Card) => void;
}

export function RouteShelf<Card extends { region: string }>({ words, cards, ...shelf }: RouteShelfProps<Card>) {
  return (
    <section className="travel-section route-shelf">
      <div>
        <p className="paper-eyebrow">{words.routeSectionEyebrow}</p>
        <h2 className="paper-heading">{words.routeSectionTitle}</h2>
        <p className="travel-muted">{`${cards.length} ${words.routeCountSuffix}`}</p>
      </div>
      {cards.length === 0 && <PageStatus kind="empty" text={shelf.emptyText} />}
      <PlacedList className="route-shelf-cards">
        {cards.map((card, place) => (
          <EditorialRouteCard
            key={place}
            route={card}
            fallbackLocation={card.region}
            ctaLabel={shelf.ctaLabelOf(card)}
            onClick={() => shelf.onOpen(card)}
          />
        ))}
      </PlacedList>
    </section>
  );
}
