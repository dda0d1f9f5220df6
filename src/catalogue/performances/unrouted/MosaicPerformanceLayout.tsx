/*
 * Renders a show as one long page: mosaic and key facts, features, the evening's programme,
 * prices, what follows the show, notices and the social section. The show record and the handlers
 * come from the page object, and nothing here holds state. Texts and pictures that the record
 * lacks are filled from fallbacks, some of them meant for the built-in show alone. When
 * noCommerceMode is on, both price blocks disappear and the booking button asks for advice
 * instead, though it calls the same handler.
 */
import { Armchair, Clock, Flame, MapPin, Sparkles, Tent, Timer, Utensils, Waves, Wine } from 'lucide-react';
import { DetailPhoto } from '#catalogue/detailKit/DetailPhoto.tsx';
import { HeaderTools } from '#catalogue/detailKit/HeaderTools.tsx';
import { DetailSection, FactList } from '#catalogue/detailKit/sections.tsx';
import type { PerformancePage } from '#catalogue/performances/detail/usePerformancePage.ts';
import { Paragraphs, Scene, TicketTiers } from '#catalogue/performances/presentation/showSections.tsx';
import { BUILT_IN_PERFORMANCE_ID, PERFORMANCE_IMAGES } from '#catalogue/performances/record/builtInShow.ts';
import type { FeatureIcon, PerformanceView } from '#catalogue/performances/record/performance.ts';
import { galleryImagesOf, leadOf } from '#catalogue/performances/record/showFacts.ts';
import { priceDigits } from '#catalogue/performances/record/ticketPrices.ts';
import { Mosaic } from '#catalogue/travel/page/Mosaic.tsx';
import { cleanText } from '#core/texts.ts';
import { isUgcDisabled } from '#platform/surface.ts';
import { DetailSocialSection } from '#social/DetailSocialSection.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import './mosaicPerformance.css';

/**
 * The Record type makes the compiler demand an icon for every FeatureIcon, so a new feature kind
 * fails to build until it is added here.
 */
const FEATURE_ICONS: Record<FeatureIcon, typeof Tent> = {
  meal: Utensils,
  drinks: Wine,
  seats: Armchair,
  nature: Waves,
  dance: Flame,
  camping: Tent,
  highlight: Sparkles,
};

/**
 * The icons are decoration beside a text, so they are hidden from screen readers.
 */
const ICON = { size: 18, strokeWidth: 1.6, 'aria-hidden': true } as const;

/**
 * Stands in as the heading when the built-in show has no heroIntro; it names a place and season,
 * so other shows must not get it.
 */
const BUILT_IN_OPENING = '六月起，每逢周末傍晚，锡尼河草原将为你预留一场专属的慢狂欢。';
/**
 * Used when the record's own wording is empty after cleanText.
 */
const INCLUDED = '票价含：2小时演出、自助餐、奶茶。酒水、露营、接驳及其他加选服务另计。';
/**
 * The last resort, after both the copy and the boundary of afterShow turn out empty.
 */
const AFTER_SHOW = '演出落幕后，正场餐饮停止供应。现场开放酒水续场，酒水现场单独消费。';

/** The show's page when the view is given no presentation. */
export function MosaicPerformanceLayout(page: PerformancePage) {
  const { performance: show, favorite, noCommerceMode } = page;
  const { afterShow } = show;
  // Each default leans on the name before it, so the mosaic has three pictures even for a short
  // gallery. An empty gallery gives show.img three times; a gallery of [a, b] gives second = b and
  // third = a. The first entry serves just as a default, because the mosaic opens with show.img.
  // Defaults replace undefined, not an empty string.
  const [first = show.img, second = first, third = first] = galleryImagesOf(show);
  // Without digits the price line reads 预约 instead of an amount.
  const digits = priceDigits(show.price);
  // One element placed twice, under the opening facts and under the notices, so both always carry
  // the same label and handler.
  const bookingButton = (
    <button type="button" className="paper-button is-primary" onClick={page.onBooking}>
      {noCommerceMode ? '咨询' : '预约'}
    </button>
  );
  return (
    <article className="paper-page performance-detail mosaic-performance">
      <PageHeader title="演出详情" subtitle={show.title} isHeading={false} backLabel="返回演出" onBack={page.onBack}>
        <HeaderTools supportLabel="咨询" onSupport={page.onSupport} favorite={favorite} onFavorite={page.onFavorite} />
      </PageHeader>

      <div className="detail-section">
        <Mosaic
          images={[show.img, second, third]}
          title={show.title}
          seed={show.id}
          opener={{ label: '查看图集', onOpen: page.onGallery }}
        >
          查看图集
        </Mosaic>
        <p className="paper-eyebrow">
          <MapPin {...ICON} />
          {show.eyebrow}
        </p>
        <h1 className="paper-title">{show.title}</h1>
        <Paragraphs texts={[show.heroSubtitle]} />
        {!noCommerceMode && (
          <p>
            <small>早鸟票</small>
            <strong className="paper-price">{digits ? `¥${digits}起` : '预约'}</strong>
          </p>
        )}
        {bookingButton}
        <IconTiles
          tiles={[
            [Clock, show.scheduleLabel, '时间'],
            [Timer, show.durationLabel, '演出'],
            [Armchair, show.capacityLabel, '席位'],
            [Utensils, show.includedLabel, '包含'],
          ]}
        />
      </div>
      <DetailSection title="这一晚包含">
        <IconTiles tiles={show.featureItems.map(({ icon, label }) => [FEATURE_ICONS[icon], label])} />
      </DetailSection>
      <Evening show={show} />

      {!noCommerceMode && (
        <DetailSection title="票价">
          <h3>基础季 · 6月及9月</h3>
          <TicketTiers tiers={page.basePricing} />
          <h3>旺季 · 7月及8月</h3>
          <TicketTiers tiers={page.peakPricing} />
          <small>{cleanText(show.priceStrategy.included) || INCLUDED}</small>
        </DetailSection>
      )}
      <DetailSection title={afterShow.title || '夜色留白：正场闭餐后，开放酒水续场'}>
        <Paragraphs texts={[afterShow.copy || afterShow.boundary || AFTER_SHOW]} />
      </DetailSection>
      <DetailSection title="赴约须知">
        <FactList rows={show.noticeItems.map(({ label, text }) => [label, text])} />
        <small>
          {noCommerceMode
            ? '可先了解场次、餐食与现场规则，具体赴约安排由平台顾问确认。'
            : '预约页将展示具体场次、余票、退改、接驳与现场安全规则。'}
        </small>
        {bookingButton}
        <button type="button" className="paper-button" onClick={() => window.scrollTo({ top: 0, behavior: 'smooth' })}>
          回到顶部
        </button>
      </DetailSection>
      <DetailSocialSection
        shareTitle={show.title}
        shareText={leadOf(show)}
        onReportContent={page.onReport}
        showCommentSummary={!isUgcDisabled()}
        visualTone="ludrak"
      />
      <footer>
        <small>{`${show.producerLabel} · ${show.title}`}</small>
      </footer>
    </article>
  );
}

/**
 * The caption is optional: the opening facts have one, the features do not. Tiles carry no id, so
 * the position is the key, which suits a list without state of its own.
 */
function IconTiles({ tiles }: { tiles: [Icon: typeof Tent, text: string, caption?: string][] }) {
  return (
    <ul className="mosaic-performance-tiles">
      {tiles.map(([Icon, text, caption], index) => (
        <li key={index} className="paper-card">
          <Icon {...ICON} />
          {caption && <small>{caption}</small>}
          {text}
        </li>
      ))}
    </ul>
  );
}

/** The introduction, the opening scene, the form of the show and its further scenes. */
function Evening({ show }: { show: PerformanceView }) {
  const isBuiltIn = show.id === BUILT_IN_PERFORMANCE_ID;
  // Dropping empty texts matters because the first one left becomes the heading. A show that is
  // not built in, with cardIntro "X", gets the heading "X" and no paragraphs; the built-in show
  // gets its opening as the heading and "X" as a paragraph.
  const fallbackIntro = [isBuiltIn ? BUILT_IN_OPENING : '', show.cardIntro || show.heroSubtitle].filter(Boolean);
  const [heading, ...intro] = show.heroIntro.length > 0 ? show.heroIntro : fallbackIntro;
  // Without programme sections lead is undefined and further is empty, so the opening scene is
  // left out and the list below has no scenes.
  const [lead, ...further] = show.programSections;
  // For other shows the fourth gallery picture comes first, since the mosaic draws on the first
  // three. After it come the opening scene's picture and show.img; the || also passes over empty
  // strings.
  const formImage = isBuiltIn ? PERFORMANCE_IMAGES.modernRing : galleryImagesOf(show)[3] || lead?.image || show.img;
  return (
    <>
      <div className="detail-section">
        {heading && <h2 className="paper-heading">{heading}</h2>}
        <Paragraphs texts={intro} />
        {lead && (
          <Scene section={{ ...lead, title: [lead.title, lead.subtitle].filter(Boolean).join('：'), subtitle: '' }} />
        )}
        <DetailPhoto src={formImage} />
        <p className="paper-eyebrow">{show.performanceForm.title}</p>
        <Paragraphs texts={[show.locationLabel, show.performanceForm.copy]} />
      </div>
      <DetailSection title="演出流程">
        {further.map((section, index) => (
          <Scene key={index} section={section} />
        ))}
      </DetailSection>
    </>
  );
}
