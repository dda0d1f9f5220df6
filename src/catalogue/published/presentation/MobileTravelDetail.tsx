/*
 * Lays out a journey for small screens as one long page with a purchase bar, and opens the booking
 * in a sheet above it. The product is turned into a presentation once per render, and the sections
 * below only read from that. Whether the sheet is open is the only state kept here; it also hides
 * the bar and the notice line of the page. The selection and the callbacks arrive as input and are
 * handed on to the bar and the booking flow, so both show the same choice.
 */
import { CalendarDays, ChevronDown } from 'lucide-react';
import { useState } from 'react';
import { DetailToolsBar } from '#catalogue/detailKit/DetailToolsBar.tsx';
import { GalleryViewer } from '#catalogue/detailKit/GalleryViewer.tsx';
import { DetailSection, SectionNav, TravelFold } from '#catalogue/detailKit/sections.tsx';
import { ActionNoticeLine } from '#catalogue/published/detail/ActionNoticeLine.tsx';
import type { PublishedPresentationInput } from '#catalogue/published/detail/presentationInput.ts';
import { chosenDay } from '#catalogue/published/order/selection.ts';
import { resolveBookingState } from '#catalogue/published/product/bookingRules.ts';
import { rowsWithKeys } from '#catalogue/published/product/factRows.ts';
import { isTradeClosed } from '#catalogue/published/product/productSnapshot.ts';
import {
  buildTravelPresentation,
  STANDARD_KEYS,
  type TravelPresentation,
} from '#catalogue/published/product/travelPresentation.ts';
import { useAfterFirstPicture } from '#core/firstPicture.ts';
import { lazyOverlay } from '#core/lazyScreen.tsx';
import { formatYuan } from '#core/money.ts';
import { cleanText, cutText, dotted, joinParagraphs, twoDigits } from '#core/texts.ts';
import { SelectionSheet } from '#ui/dialogs/SelectionSheet.tsx';
import { ActionBar } from '#ui/page/ActionBar.tsx';
import { PriceFrom } from '#ui/page/PriceFrom.tsx';
import { Facts, Hero, Narrative, NO_ITINERARY, OperatorSection, TravelPictures } from './pageSections.tsx';

/**
 * Shared by the early load and by the overlay. A dynamic import evaluates its module once, so a
 * sheet opened later finds the code already there.
 */
const loadFlow = () => import('./TravelBookingFlow.tsx');
const TravelBookingFlow = lazyOverlay(loadFlow, 'TravelBookingFlow');

/**
 * The first entry of each pair has to equal the id of a DetailSection below, or the navigation
 * would point at nothing. The order is that of the sections on the page.
 */
const CHAPTERS = [
  ['published-intro', '亮点'],
  ['published-itinerary', '行程'],
  ['published-service', '吃住'],
  ['published-notice', '须知'],
] as const;

/** A journey: its story on the page, its booking in a sheet. */
export function MobileTravelDetail(input: PublishedPresentationInput) {
  const { product, onBack, onFavorite, favorite } = input;
  // The default stands in only for an undefined destination; an empty text would be shown as it
  // is.
  const { destinationSummary = '在路上', departurePlace, minimumGroupSize } = product.facts;
  const travel = buildTravelPresentation(product);
  const [isBooking, setBooking] = useState(false);
  // Fetches the booking code ahead of need, but after the first picture, so the two don't compete
  // for the connection. A failure is swallowed because nobody has asked for the sheet yet, and it
  // would otherwise surface as an unhandled rejection.
  useAfterFirstPicture(() => void loadFlow().catch(() => null));

  // Closes the sheet first, so the consultation isn't left underneath it. The booking flow gets
  // this function in place of the one in the input, which is why it is passed after the spread;
  // the purchase bar can use the plain one, since it is hidden while the sheet is open.
  function consult() {
    setBooking(false);
    input.onConsultation();
  }

  return (
    <article className="paper-page published-page">
      <DetailToolsBar onBack={onBack} onFavorite={onFavorite} favorite={favorite} onSupport={consult} />
      {!isBooking && <ActionNoticeLine notice={input.actionNotice} />}
      <Hero product={product} cover={travel.heroPreview[0]?.url} eyebrow={`旅行 · ${destinationSummary}`}>
        <p className="published-fact-line">
          {dotted(travel.durationLabel, departurePlace && `${departurePlace}出发`, minimumGroupSize)}
        </p>
      </Hero>
      <SectionNav items={CHAPTERS} />
      <Story travel={travel} />
      <Itinerary travel={travel} />
      <Standards travel={travel} />
      <Terms travel={travel} gist={dotted(minimumGroupSize, cutText(cleanText(product.policies.booking), 110, '…'))} />
      <OperatorSection product={product} isFolded />
      <PurchaseBar {...input} isHidden={isBooking} onBook={() => setBooking(true)} />
      <SelectionSheet open={isBooking} title="预订旅行" closeLabel="关闭预订" onClose={() => setBooking(false)}>
        <TravelBookingFlow {...input} onConsultation={consult} />
      </SelectionSheet>
      {input.consultation}
    </article>
  );
}

/**
 * Used for the cut and for the test whether a fold is needed, so the two can't drift apart: a
 * story of 140 characters has no fold, one of 141 has.
 */
const LEAD_LENGTH = 140;

function Story({ travel }: { travel: TravelPresentation }) {
  const story = joinParagraphs(travel.narrative.map(({ body }) => body));
  // Takes the second to the fourth day and leaves out the first. A journey of three days gives two
  // highlights, and one of a single day gives none, so the list isn't drawn.
  const highlights = travel.itineraryDays.slice(1, 4);
  return (
    <DetailSection id="published-intro" title="这一路，会遇见什么">
      {story && <p className="detail-text">{cutText(story, LEAD_LENGTH, '…')}</p>}
      {story.length > LEAD_LENGTH && (
        <TravelFold title="阅读完整旅行故事">
          <Narrative blocks={travel.narrative} />
        </TravelFold>
      )}
      {highlights.length > 0 && (
        <ul className="published-highlights">
          {highlights.map(({ dayNumber, title }) => (
            <li key={dayNumber}>
              <span className="paper-eyebrow">DAY {twoDigits(dayNumber)}</span>
              {title}
            </li>
          ))}
        </ul>
      )}
      <TravelPictures travel={travel} />
    </DetailSection>
  );
}

/**
 * Each day is a native details element, so the browser keeps track of which are open and several
 * can be open at once. The summary appears shortened in the header and in full inside. Without any
 * days the title drops its number, since 0 gives way to the empty text, and a fixed sentence takes
 * the place of the list.
 */
function Itinerary({ travel: { itineraryDays } }: { travel: TravelPresentation }) {
  return (
    <DetailSection id="published-itinerary" title={`${itineraryDays.length || ''}天，沿着这条路慢慢走`}>
      {itineraryDays.length === 0 && <p className="detail-text">{NO_ITINERARY}</p>}
      {itineraryDays.map(({ dayNumber, title, summary, images }) => (
        <details key={dayNumber} className="detail-fold published-day">
          <summary>
            <i>{twoDigits(dayNumber)}</i>
            <span>
              <b>{title}</b>
              <small>{cutText(summary, 52, '…')}</small>
            </span>
            <ChevronDown size={18} strokeWidth={1.6} aria-hidden="true" />
          </summary>
          <div>
            <p>{summary}</p>
            <GalleryViewer images={images} title={`第${dayNumber}天`} />
          </div>
        </details>
      ))}
    </DetailSection>
  );
}

/**
 * Applies to each row by itself: a value of up to 100 characters stands alone, and a longer one is
 * cut and gets a fold with the full text.
 */
const STANDARD_LENGTH = 100;

/**
 * Shows the service facts whose keys are in STANDARD_KEYS; the remaining ones can still turn up in
 * the folds of Terms, which picks from the same facts by other keys. The fold for places is left
 * out when it has no pictures, so nobody opens an empty one.
 */
function Standards({ travel }: { travel: TravelPresentation }) {
  return (
    <DetailSection id="published-service" title="住下、吃饭，一路同行">
      {rowsWithKeys(travel.serviceFacts, STANDARD_KEYS).map(({ key, label, value }) => (
        <div key={key} className="published-entry">
          <h3>{label}</h3>
          <p className="detail-text">{cutText(value, STANDARD_LENGTH, '…')}</p>
          {value.length > STANDARD_LENGTH && <TravelFold title={`查看完整${label}`}>{value}</TravelFold>}
        </div>
      ))}
      <GalleryViewer images={travel.serviceImages} title="住宿与服务" />
      {travel.placeStoryImages.length > 0 && (
        <TravelFold title="沿途的地方">
          <GalleryViewer images={travel.placeStoryImages} title="沿途风景" />
        </TravelFold>
      )}
    </DetailSection>
  );
}

/**
 * The gist is made by the caller from the group size and the start of the booking policy, cut to
 * 110 characters. When both are empty the paragraph is left out, and the folds below still carry
 * the terms.
 */
function Terms({ travel, gist }: { travel: TravelPresentation; gist: string }) {
  // Facts and policies are joined before picking, so one fold can mix them by key without knowing
  // which list holds what. A key added to the product data stays invisible here until a fold names
  // it.
  const rows = (...keys: string[]) => <Facts rows={rowsWithKeys([...travel.serviceFacts, ...travel.policies], keys)} />;
  return (
    <DetailSection id="published-notice" title="费用与预订须知">
      {gist && <p className="published-gist">{gist}</p>}
      <TravelFold title="费用包含与不含">
        {rows('inclusions', 'exclusions', 'shoppingArrangement', 'optionalPaidItems')}
      </TravelFold>
      <TravelFold title="预订条件与适合人群">
        {rows('minimumGroupSize', 'suitability', 'booking', 'admission')}
      </TravelFold>
      <TravelFold title="取消、改期与退款">{rows('cancellation', 'afterSales')}</TravelFold>
      <TravelFold title="安全、合同与服务说明">
        {rows('safetyNotice', 'contractBasis', 'complaintChannel', 'logistics')}
        <GalleryViewer images={travel.travelFactImages} title="旅行说明" />
      </TravelFold>
    </DetailSection>
  );
}

interface PurchaseBarProps extends PublishedPresentationInput {
  /**
   * Changes only the class of the bar. It stays mounted while the sheet is open and comes back
   * with the current choice when the sheet closes.
   */
  isHidden: boolean;
  onBook: () => void;
}

function PurchaseBar({ isHidden, onBook, ...input }: PurchaseBarProps) {
  const { product, selectedSku, onConsultation } = input;
  // The input carries the selection itself, so it can be passed whole. The day is empty unless it
  // equals the Shanghai day of the selected session, and an empty day turns the price, the note
  // and the button back to their state before a choice.
  const departureDate = chosenDay(input);
  const { canBook, label, price: lowest } = resolveBookingState(product);
  // The price of the offer counts only when a day and an offer are both settled. With a lowest
  // price of 1000 and a chosen offer at 1200, the bar shows 1000 with the suffix for "from" until
  // a day is chosen, and then 1200 without it.
  const price = canBook && departureDate && selectedSku ? selectedSku.retailPrice : lowest;
  const bookable = price === lowest ? ' 起' : '';
  // Used when there is no price at all: a closed trade invites a question, and any other state
  // shows its own label.
  const unpriced = isTradeClosed(product) ? '可咨询' : label;
  // Without a day, a journey that can be booked asks for one, while any other repeats the label of
  // its booking state. The button follows the same split: it opens the sheet if booking is
  // possible and the consultation if not.
  const withoutDate = canBook ? '选择日期后确认价格' : label;
  const booking = departureDate ? '继续预订' : '选择出发日期';
  return (
    <ActionBar className={isHidden ? 'is-hidden' : ''}>
      <p className="catalog-price">
        <PriceFrom text={price === null ? unpriced : `${formatYuan(price)}${canBook ? bookable : ' 参考价'}`} />
        <span>{departureDate ? `${departureDate} 出发` : withoutDate}</span>
      </p>
      <button type="button" className="paper-button is-primary" onClick={canBook ? onBook : onConsultation}>
        <CalendarDays size={17} strokeWidth={1.6} aria-hidden="true" />
        {canBook ? booking : '咨询行程'}
      </button>
    </ActionBar>
  );
}
