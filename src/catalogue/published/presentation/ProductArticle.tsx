/*
 * Lays out a product as one long article, from the hero down to the choice of session and offer
 * and the order action. On a mobile layout the action is drawn inside the booking section, and the
 * bar holds a price and a link down to it; elsewhere the bar holds the action itself. The choices
 * are not kept here: they arrive in the input and change through its callbacks. The one piece of
 * state is whether the booking section has scrolled into view.
 */
import { ArrowRight } from 'lucide-react';
import { useEffect, useState } from 'react';
import { DetailToolsBar } from '#catalogue/detailKit/DetailToolsBar.tsx';
import { GalleryViewer } from '#catalogue/detailKit/GalleryViewer.tsx';
import { DetailSection, SectionAnchor, SectionNav } from '#catalogue/detailKit/sections.tsx';
import { ActionNoticeLine } from '#catalogue/published/detail/ActionNoticeLine.tsx';
import type { PublishedPresentationInput } from '#catalogue/published/detail/presentationInput.ts';
import {
  comingSessions,
  lowestBookablePrice,
  lowestPrice,
  shanghaiDate,
} from '#catalogue/published/product/bookingRules.ts';
import { formatSessionRange, placesLabel } from '#catalogue/published/product/formats.ts';
import { productFactRows } from '#catalogue/published/product/productFactLabels.ts';
import {
  isPerformance,
  isTradeClosed,
  type ProductSession,
  productCoverUrl,
} from '#catalogue/published/product/productSnapshot.ts';
import { formatDay } from '#core/calendarDay.ts';
import { formatYuan } from '#core/money.ts';
import { dotted } from '#core/texts.ts';
import { isMobileLayout } from '#platform/surface.ts';
import { ActionBar } from '#ui/page/ActionBar.tsx';
import { PriceFrom } from '#ui/page/PriceFrom.tsx';
import { OfferChoices } from './OfferChoices.tsx';
import { Facts, Hero, Narrative, OperatorSection } from './pageSections.tsx';

/**
 * Need not list every category: a code that is missing here gets the caption 物产 in the hero.
 */
const CAPTIONS: Record<string, string> = {
  GOODS_CULTURAL_CREATIVE: '文创',
  HABITAT_STAY: '民宿',
  PERFORMANCE_LIVE: '演出',
};

/**
 * The ids repeat those of the sections in the article and have to change together with them.
 */
const CHAPTERS = [
  ['published-intro', '介绍'],
  ['published-facts', '详细信息'],
  ['published-booking', '规格与场次'],
  ['published-notice', '服务与售后'],
] as const;

const ARROW = <ArrowRight size={16} strokeWidth={1.6} aria-hidden="true" />;

/** A show, a stay or goods: read from the top, ordered at the end. */
export function ProductArticle(input: PublishedPresentationInput) {
  const { product, notice, actionNotice, action } = input;
  const isMobile = isMobileLayout();
  // Decides where the notice goes: one about the order stands in the booking section next to the
  // action, any other stands under the hero. The two conditions below are opposites, so it is not
  // drawn twice.
  const isAboutOrder = actionNotice?.isAboutOrder;
  return (
    <article className="paper-page published-page">
      <DetailToolsBar onBack={input.onBack} onSupport={input.onConsultation} />
      <Hero product={product} cover={productCoverUrl(product)} eyebrow={CAPTIONS[product.categoryCode] ?? '物产'}>
        <SectionAnchor id="published-booking" className="paper-link">
          查看规格{ARROW}
        </SectionAnchor>
      </Hero>
      {!isAboutOrder && <ActionNoticeLine notice={actionNotice} />}
      <SectionNav items={CHAPTERS} />

      <DetailSection id="published-intro" title={product.title}>
        <Narrative blocks={product.narrative} />
        <GalleryViewer images={product.media.slice(0, 3)} title={product.title} />
      </DetailSection>

      <DetailSection id="published-facts" title="详细信息">
        <Facts rows={productFactRows(product)} />
        {product.programs.map(({ name, performers }, index) => (
          <div key={index} className="published-entry">
            <h3>{name}</h3>
            <p className="published-small">{performers.join('、')}</p>
          </div>
        ))}
        <GalleryViewer images={product.media} title="产品图片" />
      </DetailSection>

      <DetailSection id="published-notice" title="服务与售后">
        <Facts rows={notice.serviceGroup?.facts} />
        <GalleryViewer images={notice.serviceGroup?.images} title="服务说明" />
        <Facts rows={notice.policyGroup?.items} />
      </DetailSection>

      <OperatorSection product={product} />

      <DetailSection id="published-booking" title="选择规格与场次">
        <SessionChoices {...input} />
        <OfferChoices {...input} />
        {input.preparation}
        {isAboutOrder && <ActionNoticeLine notice={actionNotice} />}
        {isMobile && <div className="published-action">{action}</div>}
      </DetailSection>

      {isMobile ? <WayToBooking {...input} /> : <ActionBar>{action}</ActionBar>}
      {input.consultation}
    </article>
  );
}

/**
 * First and last day of a session, both as days in Shanghai. An end that formats to nothing is
 * filtered out before the join, so the text is then a single day without a dangling dash.
 */
const daysOf = ({ startsAt, endsAt }: ProductSession) =>
  [startsAt, endsAt]
    .map((time) => formatDay(shanghaiDate(time), {}))
    .filter(Boolean)
    .join(' — ');

/**
 * Offers the sessions that are still to come and reports a press through onSession. The time shown
 * depends on the product: a performance gets its session range, anything else just the days.
 */
function SessionChoices({ product, selectedSession, onSession }: PublishedPresentationInput) {
  const coming = comingSessions(product);
  // This test has to come before the next one: a product sold without sessions has none coming
  // either, and would be said to have sessions that all began or ended.
  if (product.sessions.length === 0) return null;
  if (coming.length === 0) return <p className="published-small">已公布的场次都已开始或结束。</p>;
  // The pressed state compares objects and not ids, so selectedSession must be the same object
  // that comingSessions returns; an equal copy would leave its button unpressed.
  return (
    <fieldset className="published-choices" aria-label="场次">
      {coming.map((session) => (
        <button
          key={session.id}
          type="button"
          className="paper-choice"
          aria-pressed={session === selectedSession}
          onClick={() => onSession(session.id)}
        >
          <b>{session.name}</b>
          <small>{placesLabel(session)}</small>
          <span>{isPerformance(product) ? formatSessionRange(session) : daysOf(session)}</span>
          <span>{dotted(session.venueName, session.venueAddress)}</span>
        </button>
      ))}
    </fieldset>
  );
}

/** Steps aside at the booking section, where its price would stand beside the one that is owed. */
function WayToBooking({ product, selectedSku }: PublishedPresentationInput) {
  const isClosed = isTradeClosed(product);
  // The selected offer's price comes first. With no offer selected, or one whose price is null, it
  // falls back to the lowest price among the product's offers. Closed trade shows no price, even
  // if an offer is selected.
  const price = isClosed ? null : (selectedSku?.retailPrice ?? lowestPrice(product.offers));
  // Decides whether the price is marked 起, as a starting price. With 200 as the lowest bookable
  // price, a selected offer at 260 goes without the mark and one at 200 has it. When there is no
  // bookable price, the price is compared with itself and keeps the mark.
  const isLowest = price !== null && price <= (lowestBookablePrice(product) ?? price);
  const unpriced = isClosed ? '可咨询' : '价格待公布';
  const [hasArrived, setArrived] = useState(false);
  // Looks the section up once, after the first render is in the document. If the element or the
  // browser's support is missing, hasArrived stays false and the bar keeps its plain look.
  useEffect(() => {
    const booking = document.getElementById('published-booking');
    if (!booking || !('IntersectionObserver' in window)) return;
    // Changes are queued oldest first, so the last one tells how things stand now. The bottom
    // margin raises the lower edge of the watched area by 160 pixels: a section that shows 100
    // pixels at the foot of the screen has not arrived yet. Scrolling away from it turns the state
    // back to false.
    const watcher = new IntersectionObserver((changes) => setArrived(changes.at(-1)?.isIntersecting ?? false), {
      rootMargin: '0px 0px -160px',
    });
    watcher.observe(booking);
    return () => watcher.disconnect();
  }, []);
  return (
    <ActionBar className={hasArrived ? 'has-arrived' : ''}>
      <p className="catalog-price">
        <PriceFrom text={price === null ? unpriced : `${formatYuan(price)}${isLowest ? ' 起' : ''}`} />
        <span>以所选规格与班期为准</span>
      </p>
      <SectionAnchor id="published-booking" className="paper-button is-primary">
        选择规格{ARROW}
      </SectionAnchor>
    </ActionBar>
  );
}
