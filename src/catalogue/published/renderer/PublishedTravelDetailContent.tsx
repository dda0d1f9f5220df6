import { useState } from 'react';
import { formatDetailPrice } from '#catalogue/published/product/formats.ts';
import { buildNoticePresentation } from '#catalogue/published/product/noticePresentation.ts';
import type { ProductMediaItem, ProductSnapshot } from '#catalogue/published/product/productSnapshot.ts';
import { TRAVEL_SECTION_TITLES as TITLES } from '#catalogue/published/product/sectionTitles.ts';
import { buildTravelPresentation, type TravelPresentation } from '#catalogue/published/product/travelPresentation.ts';
import { Cover, FactTiles, NarrativeSection, OperatorCard, PlaceLine, Section } from './blocks.tsx';
import { DepartureCard, OfferButtons } from './DepartureCard.tsx';
import { FullscreenImageViewer } from './images/FullscreenImageViewer.tsx';
import { ImageGalleryFold } from './images/ImageGalleryFold.tsx';
import { ImageColumn } from './images/ImageGrid.tsx';
import { NoticeSection } from './NoticeSection.tsx';

export type Device = 'MOBILE' | 'WEB';

/** The selection is the caller's; without handlers, as in a preview, nothing can be changed. */
interface Choosing {
  selectedSessionId?: string;
  selectedOfferId?: string;
  onSelectSession?: (id: string) => void;
  onSelectOffer?: (id: string) => void;
}

interface ContentProps extends Choosing {
  product: ProductSnapshot;
  device?: Device;
}

/** A journey, the same for its supplier, its reviewer and its buyer. */
export function PublishedTravelDetailContent({ product, device, ...choosing }: ContentProps) {
  const travel = buildTravelPresentation(product);
  const [opened, onImageOpen] = useState<ProductMediaItem | null>(null);
  const isMobile = device !== 'WEB';
  const { fullGallery, quickFacts, itineraryDays, placeStoryImages, travelFactImages } = travel;
  return (
    <div className={`product-content${isMobile ? ' is-mobile' : ''}`}>
      <TravelHero travel={travel} onImageOpen={onImageOpen} />
      <Section title={TITLES.media} when={fullGallery.length > 1}>
        <ImageGalleryFold
          title={TITLES.media}
          images={fullGallery}
          singleColumn
          preserveSourceRatio
          onImageOpen={onImageOpen}
        />
      </Section>
      <NarrativeSection title={TITLES.narrative} blocks={travel.narrative} />
      <Section title={TITLES.facts} when={quickFacts.length}>
        <FactTiles rows={quickFacts} singleColumn />
      </Section>
      <Departures travel={travel} {...choosing} />
      <Section title={TITLES.itinerary} when={itineraryDays.length}>
        {itineraryDays.map(({ dayNumber, title, summary, images }) => (
          <div key={dayNumber} className="paper-card product-card product-day">
            <b>D{dayNumber}</b>
            <h3>{title}</h3>
            {summary && <p>{summary}</p>}
            <ImageColumn images={images} itinerary onImageOpen={onImageOpen} />
          </div>
        ))}
      </Section>
      <Section title={TITLES.place} when={placeStoryImages.length}>
        <ImageColumn images={placeStoryImages} onImageOpen={onImageOpen} />
      </Section>
      <Section title={TITLES.travelFacts} when={travelFactImages.length}>
        <ImageColumn images={travelFactImages} onImageOpen={onImageOpen} />
      </Section>
      <NoticeSection
        presentation={buildNoticePresentation('TRAVEL_DOMESTIC', travel)}
        singleColumnImages
        preserveSourceRatio
        onImageOpen={onImageOpen}
      />
      <Section title={TITLES.operator} when={travel.operator}>
        <OperatorCard product={product}>
          <PlaceLine>{travel.operator?.territoryName}</PlaceLine>
        </OperatorCard>
      </Section>
      <FullscreenImageViewer image={opened} isMobile={isMobile} onClose={() => onImageOpen(null)} />
    </div>
  );
}

function TravelHero({
  travel,
  onImageOpen,
}: {
  travel: TravelPresentation;
  onImageOpen: (image: ProductMediaItem) => void;
}) {
  const { title, subtitle, durationLabel, minimumPrice } = travel;
  const [cover] = travel.heroPreview;
  return (
    <Cover
      picture={
        cover && (
          <button type="button" aria-label={`查看${title}首图大图`} onClick={() => onImageOpen(cover)}>
            <img src={cover.url} alt={title} fetchPriority="high" />
          </button>
        )
      }
      eyebrow={durationLabel || '旅行线路'}
      title={title}
      subtitle={subtitle}
      price={
        <>
          {formatDetailPrice(minimumPrice)}
          <small>起</small>
        </>
      }
    />
  );
}

function Departures({
  travel,
  selectedSessionId,
  selectedOfferId = '',
  onSelectSession,
  onSelectOffer,
}: Choosing & { travel: TravelPresentation }) {
  const { departureOptions, unassignedOffers } = travel;
  return (
    <>
      <Section title={TITLES.departures} when={departureOptions.length}>
        {departureOptions.map((option, index) => (
          <DepartureCard
            key={option.id}
            option={option}
            isCurrent={selectedSessionId ? option.id === selectedSessionId : index === 0}
            selectedOfferId={selectedOfferId}
            onChoose={(offer) => {
              onSelectSession?.(option.id);
              if (offer?.id) onSelectOffer?.(offer.id);
            }}
          />
        ))}
      </Section>
      <Section title={TITLES.offers} when={unassignedOffers.length}>
        <OfferButtons
          offers={unassignedOffers}
          selectedOfferId={selectedOfferId}
          leads={departureOptions.length === 0}
          onChoose={({ id }) => onSelectOffer?.(id)}
        />
      </Section>
    </>
  );
}
