/*
 * Renders a performance as a hero, a section menu and a run of open sections for introduction,
 * scenes, tickets and notices. Everything comes from the page object, and the component keeps no
 * state. The booking handler is reached from two buttons with different labels, and noCommerceMode
 * changes their wording but not what they call.
 */
import { ArrowRight } from 'lucide-react';
import { DetailPhoto } from '#catalogue/detailKit/DetailPhoto.tsx';
import { GalleryViewer } from '#catalogue/detailKit/GalleryViewer.tsx';
import { DetailHero, DetailSection, FactList, SectionNav } from '#catalogue/detailKit/sections.tsx';
import type { PerformancePage } from '#catalogue/performances/detail/usePerformancePage.ts';
import {
  Bullets,
  Paragraphs,
  ReportButton,
  Scene,
  TicketTiers,
} from '#catalogue/performances/presentation/showSections.tsx';
import { coverOf, galleryImagesOf, showFacts } from '#catalogue/performances/record/showFacts.ts';
import { twoDigits } from '#core/texts.ts';

/**
 * The first entry of each pair must equal the id of a DetailSection below, or the menu entry has
 * no target. The section on the form of the show has no id and no entry, as it appears only when
 * there is copy for it.
 */
const SECTIONS = [
  ['performance-intro', '演出介绍'],
  ['performance-scene', '现场'],
  ['performance-tickets', '场次与票价'],
  ['performance-notice', '观演须知'],
] as const;

/** The wide layout: nothing is folded. */
export function WebPerformanceDetail(page: PerformancePage) {
  const { performance: show, basePricing, peakPricing, noCommerceMode } = page;
  const { performanceForm, afterShow } = show;
  // A function rather than one shared element, because the hero and the ticket section word the
  // same action differently.
  const bookingButton = (label: string) => (
    <button type="button" className="paper-button is-primary" onClick={page.onBooking}>
      {label}
      <ArrowRight size={16} aria-hidden="true" />
    </button>
  );
  // The hero drops the 地点 row from the facts since locationLabel already stands in the paragraph
  // above; the filter compares the label text, so a renamed label in showFacts would bring the row
  // back. Base tiers come before peak tiers in one list. In noCommerceMode emptyText is false, so
  // no promise of coming prices is made. The afterShow copy decides for its whole block: without
  // it neither title nor boundary is shown.
  return (
    <>
      <DetailHero
        picture={<DetailPhoto src={coverOf(show)} alt={show.title} priority />}
        eyebrow={show.eyebrow}
        title={show.title}
      >
        <Paragraphs texts={[show.heroSubtitle, show.locationLabel]} />
        <FactList rows={showFacts(show).filter(([label]) => label !== '地点')} />
        {bookingButton(noCommerceMode ? '咨询' : '查看场次')}
      </DetailHero>
      <SectionNav items={SECTIONS} />
      <DetailSection id="performance-intro" title="这场演出">
        <div className="detail-scene">
          <div>
            <Paragraphs texts={show.heroIntro} />
          </div>
          <GalleryViewer images={galleryImagesOf(show).slice(0, 3)} title="演出现场" />
        </div>
      </DetailSection>
      <DetailSection id="performance-scene" title="走进现场">
        {show.programSections.map((section, index) => (
          <Scene key={index} section={section} label={twoDigits(index + 1)} />
        ))}
      </DetailSection>
      {performanceForm.copy && (
        <DetailSection title={performanceForm.title || '演出形式'}>
          <Paragraphs texts={[performanceForm.copy]} />
        </DetailSection>
      )}
      <DetailSection id="performance-tickets" title="场次与票价">
        <FactList
          rows={[
            ['开放时间', show.scheduleLabel],
            ['地点', show.locationLabel],
            ['包含', show.includedLabel],
          ]}
        />
        <TicketTiers
          tiers={[...basePricing, ...peakPricing]}
          emptyText={!noCommerceMode && '票价待公布，可在场次页查看最新安排。'}
        />
        {bookingButton(noCommerceMode ? '咨询演出' : '选择场次与人数')}
      </DetailSection>
      <DetailSection id="performance-notice" title="观演须知">
        <FactList rows={show.noticeItems.map(({ label, text }) => [label, text])} />
        <Bullets texts={show.bookingNotice} />
        {afterShow.copy && afterShow.title && <h3 className="paper-heading">{afterShow.title}</h3>}
        {afterShow.copy && <Paragraphs texts={[afterShow.copy, afterShow.boundary]} />}
        <ReportButton onReport={page.onReport} />
      </DetailSection>
    </>
  );
}
