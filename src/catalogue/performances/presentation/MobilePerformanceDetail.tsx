/*
 * Lays out a show's page for phones: hero, section links, four sections and a bar with price and
 * action. Everything arrives as props: the show in its normalized form, the price tiers of both
 * seasons and the handlers. The component keeps no state of its own and requests nothing. It tests
 * for empty texts and lists, so a sparse show loses folds, while the four sections and their
 * titles stay.
 */
import { ArrowRight } from 'lucide-react';
import { DetailPhoto } from '#catalogue/detailKit/DetailPhoto.tsx';
import { GalleryViewer } from '#catalogue/detailKit/GalleryViewer.tsx';
import {
  ClampedText,
  DetailFold,
  DetailHero,
  DetailSection,
  FactList,
  SectionNav,
} from '#catalogue/detailKit/sections.tsx';
import type { PerformancePage } from '#catalogue/performances/detail/usePerformancePage.ts';
import { coverOf, galleryImagesOf, showFacts } from '#catalogue/performances/record/showFacts.ts';
import { twoDigits } from '#core/texts.ts';
import { ActionBar } from '#ui/page/ActionBar.tsx';
import { Bullets, Paragraphs, ReportButton, Scene, TicketTiers } from './showSections.tsx';
import { TicketPrice } from './TicketPrice.tsx';

/**
 * Each id is repeated on a DetailSection below, and SectionNav gets only this list, so renaming an
 * id in one place leaves the pair without its section.
 */
const SECTIONS = [
  ['performance-intro', '介绍'],
  ['performance-scene', '现场'],
  ['performance-tickets', '场次'],
  ['performance-notice', '须知'],
] as const;

/**
 * The report handler becomes optional here: without it the last section ends with no report
 * button.
 */
type MobilePerformanceDetailProps = Omit<PerformancePage, 'onReport'> & { onReport?: () => void };

export function MobilePerformanceDetail(page: MobilePerformanceDetailProps) {
  // With noCommerceMode on, the price gives way to 演出咨询, the button reads 咨询演出, and an empty tier
  // list shows no notice because emptyText is then false. The button calls onBooking in both
  // modes.
  const { performance: show, basePricing, peakPricing, noCommerceMode, onBooking, onReport } = page;
  // The copy decides whether the folds for the form and the time after the show appear; a title
  // alone doesn't. A missing title falls back to fixed wording, since normalizePerformance leaves
  // it empty when the record carries just a copy.
  const { performanceForm, afterShow, bookingNotice } = show;
  // Frames without an image are already gone from this list, so a length of zero hides the album
  // fold.
  const gallery = galleryImagesOf(show);
  return (
    <>
      <DetailHero
        picture={<DetailPhoto src={coverOf(show)} alt={show.title} priority />}
        eyebrow="现场 · 民歌与相逢"
        title={show.title}
      >
        <p className="detail-text">{show.heroSubtitle}</p>
        <FactList rows={showFacts(show)} />
      </DetailHero>
      <SectionNav items={SECTIONS} />

      <DetailSection id="performance-intro" title="赴一场现场之约">
        <ClampedText text={show.heroIntro.join('\n\n')} />
        {performanceForm.copy && (
          <DetailFold title={performanceForm.title || '演出形式'}>{performanceForm.copy}</DetailFold>
        )}
      </DetailSection>

      <DetailSection id="performance-scene" title="走进这场演出">
        {show.programSections.map((section, index) => (
          <Scene key={index} section={section} label={`现场 / ${twoDigits(index + 1)}`}>
            <ClampedText text={section.copy} />
          </Scene>
        ))}
        {gallery.length > 0 && (
          <DetailFold title="查看现场相册">
            <GalleryViewer images={gallery} title="演出现场" />
          </DetailFold>
        )}
      </DetailSection>

      <DetailSection id="performance-tickets" title="时间、地点与票价">
        <FactList
          rows={[
            ['演出时间', show.scheduleLabel],
            ['演出地点', show.locationLabel],
            ['票价包含', show.includedLabel],
          ]}
        />
        <TicketTiers
          tiers={[...basePricing, ...peakPricing]}
          emptyText={!noCommerceMode && '票价待公布，请在场次页查看最新安排。'}
        />
      </DetailSection>

      <DetailSection id="performance-notice" title="安心赴约">
        {show.noticeItems.map(({ label, text }, index) => (
          <DetailFold key={index} title={label}>
            {text}
          </DetailFold>
        ))}
        {bookingNotice.length > 0 && (
          <DetailFold title="预订与观演须知">
            <Bullets texts={bookingNotice} />
          </DetailFold>
        )}
        {afterShow.copy && (
          <DetailFold title={afterShow.title || '散场之后'}>
            <Paragraphs texts={[afterShow.copy, afterShow.boundary]} />
          </DetailFold>
        )}
        {onReport && <ReportButton onReport={onReport} />}
      </DetailSection>

      <ActionBar>
        <div>
          {noCommerceMode ? <strong className="paper-price">演出咨询</strong> : <TicketPrice price={show.price} />}
          <small>场次、人数以预订页为准</small>
        </div>
        <button type="button" className="paper-button is-primary" onClick={onBooking}>
          {noCommerceMode ? '咨询演出' : '查看场次'}
          <ArrowRight size={16} aria-hidden="true" />
        </button>
      </ActionBar>
    </>
  );
}
