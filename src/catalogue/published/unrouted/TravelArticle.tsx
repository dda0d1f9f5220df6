/*
 * Lays a travel product out as one long article, from hero and facts through the days to the
 * booking. The product is turned into a travel presentation once, and the chapters take their
 * texts, facts and pictures from it. Booking is left to TravelBookingFlow, which receives the
 * whole input, while the links near the top lead down to it by its section id.
 */
import { ArrowRight } from 'lucide-react';
import { DetailToolsBar } from '#catalogue/detailKit/DetailToolsBar.tsx';
import { GalleryViewer } from '#catalogue/detailKit/GalleryViewer.tsx';
import { DetailSection, SectionAnchor, SectionNav } from '#catalogue/detailKit/sections.tsx';
import { ActionNoticeLine } from '#catalogue/published/detail/ActionNoticeLine.tsx';
import type { PublishedPresentationInput } from '#catalogue/published/detail/presentationInput.ts';
import {
  Facts,
  Hero,
  Narrative,
  NO_ITINERARY,
  OperatorSection,
  TravelPictures,
} from '#catalogue/published/presentation/pageSections.tsx';
import { TravelBookingFlow } from '#catalogue/published/presentation/TravelBookingFlow.tsx';
import { rowsWithKeys } from '#catalogue/published/product/factRows.ts';
import { productCoverUrl } from '#catalogue/published/product/productSnapshot.ts';
import { buildTravelPresentation, STANDARD_KEYS } from '#catalogue/published/product/travelPresentation.ts';
import { twoDigits } from '#core/texts.ts';

/**
 * Each id must match that of a DetailSection below, or its entry in the navigation leads nowhere.
 * `published-booking` is also the target of the two links above the navigation. The sections on
 * places and on travel facts have no id and no entry here, since they appear only when they have
 * pictures.
 */
const CHAPTERS = [
  ['published-intro', '旅行介绍'],
  ['published-itinerary', '行程'],
  ['published-service', '住宿与餐食'],
  ['published-notice', '费用与须知'],
  ['published-booking', '班期与预订'],
] as const;

/** A journey on a wide page: nothing folded away, and the booking at its end. */
export function TravelArticle(input: PublishedPresentationInput) {
  const { product, actionNotice, onBack, onFavorite, favorite } = input;
  // The service facts are shared out by STANDARD_KEYS: rows with such a key stand in the chapter
  // on lodging and meals, the rest join the policies under costs and notices. Adding a key there
  // moves its row from the second chapter to the first.
  const travel = buildTravelPresentation(product);
  // A notice about the order is shown inside the booking flow, any other under the hero, so it
  // appears in one place only. With no notice this is undefined, and the line under the hero
  // simply gets the empty notice.
  const isAboutOrder = actionNotice?.isAboutOrder;
  // In the booking flow `actionNotice` has to stand after the spread of `input`, or a general
  // notice would show up there a second time. The days are keyed by `dayNumber`, which must not
  // repeat within a journey.
  return (
    <article className="paper-page published-page">
      <DetailToolsBar onBack={onBack} onFavorite={onFavorite} favorite={favorite} onSupport={input.onConsultation} />
      <Hero product={product} cover={productCoverUrl(product)} eyebrow="旅行线路">
        <p className="published-fact-line">{travel.durationLabel}</p>
        <SectionAnchor id="published-booking" className="paper-link">
          查看班期
          <ArrowRight size={16} strokeWidth={1.6} aria-hidden="true" />
        </SectionAnchor>
      </Hero>
      {!isAboutOrder && <ActionNoticeLine notice={actionNotice} />}
      <div className="detail-section">
        <Facts rows={travel.quickFacts} />
        <SectionAnchor id="published-booking" className="paper-link">
          查看班期与价格 →
        </SectionAnchor>
      </div>
      <SectionNav items={CHAPTERS} />

      <DetailSection id="published-intro" title="这一路，会遇见什么">
        <Narrative blocks={travel.narrative} />
        <TravelPictures travel={travel} />
      </DetailSection>

      <DetailSection id="published-itinerary" title="沿着这条路，慢慢走">
        {travel.itineraryDays.length === 0 && <p className="detail-text">{NO_ITINERARY}</p>}
        {travel.itineraryDays.map(({ dayNumber, title, summary, images }) => (
          <div key={dayNumber} className="published-entry">
            <p className="paper-eyebrow">DAY {twoDigits(dayNumber)}</p>
            <h3>{title}</h3>
            <p className="detail-text">{summary}</p>
            <GalleryViewer images={images} title={`第${dayNumber}天`} />
          </div>
        ))}
      </DetailSection>

      <DetailSection id="published-service" title="住下、吃饭，一路同行">
        <Facts rows={rowsWithKeys(travel.serviceFacts, STANDARD_KEYS)} />
        <GalleryViewer images={travel.serviceImages} title="住宿与服务" />
      </DetailSection>
      {travel.placeStoryImages.length > 0 && (
        <DetailSection title="沿途的地方">
          <GalleryViewer images={travel.placeStoryImages} title="沿途风景" />
        </DetailSection>
      )}
      {travel.travelFactImages.length > 0 && (
        <DetailSection title="出发前，再了解一些">
          <GalleryViewer images={travel.travelFactImages} title="旅行说明" />
        </DetailSection>
      )}

      <DetailSection id="published-notice" title="费用与预订须知">
        <Facts rows={[...travel.serviceFacts.filter(({ key }) => !STANDARD_KEYS.includes(key)), ...travel.policies]} />
      </DetailSection>

      <OperatorSection product={product} />

      <DetailSection id="published-booking" title="班期、出发日期与预订">
        <TravelBookingFlow {...input} actionNotice={isAboutOrder ? actionNotice : null} />
      </DetailSection>
      {input.consultation}
    </article>
  );
}
