/*
 * Draws the performances chapter as a list of show cards, each with three small facts made by
 * tilesOf. The region label names the stage in the heading and in the notice for an empty list. A
 * press reports only the show's id to the page.
 */
import { CalendarDays } from 'lucide-react';
import type { PerformanceView } from '#catalogue/performances/record/performance.ts';
import type { PerformancesProps } from '#people/chapters/ProfilePerformancesChapter.tsx';
import { isCommerceDisabled } from '#platform/surface.ts';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import { PlatformMediaImage } from '#ui/pictures/PlatformMediaImage.tsx';
import { SeeDetails } from './SeeDetails.tsx';

/**
 * Gives pairs of value and caption. The captions must differ within one show, because they serve
 * as React keys. A leading 约 or 限定 is cut off, so '限定30人' becomes '30人' over the caption 限定, which
 * would otherwise be said twice. With commerce disabled the price gives way to 可咨询, whatever the
 * mode.
 */
const tilesOf = ({ price, durationLabel, capacityLabel }: PerformanceView, officialWebMode: boolean) => [
  isCommerceDisabled() ? ['可咨询', '咨询'] : [price, officialWebMode ? '票价' : '早鸟'],
  [durationLabel.replace(/^约/, ''), '演出'],
  [capacityLabel.replace(/^限定/, ''), '限定'],
];

export function ProfilePerformances({ performances, regionLabel, officialWebMode, onOpenDetail }: PerformancesProps) {
  // A label of blanks alone also counts as missing, so the eyebrow then reads 在地现场.
  const region = regionLabel.trim() || '在地';
  // Used only when there are shows; an empty list has its own heading.
  const heading = officialWebMode ? '演出' : '演出进行中';
  // No more than four feature labels are joined, which keeps that line of the card short.
  return (
    <section className="plain-list">
      <header>
        <div>
          <p className="paper-eyebrow">{region}现场</p>
          <h2 className="paper-heading">{performances.length > 0 ? heading : '演出待上线'}</h2>
        </div>
        <small>
          平台采编
          <br />
          以页面信息为准
        </small>
      </header>
      {performances.length === 0 && <PageStatus kind="empty" text={`当前${region}还没有公开的演出。`} />}
      {performances.map((show) => (
        <button key={show.id} type="button" className="plain-offer paper-card" onClick={() => onOpenDetail(show.id)}>
          <span className="plain-picture">
            <PlatformMediaImage src={show.img} seed={show.id} loading="lazy" />
            <span className="plain-badge">
              <CalendarDays size={13} aria-hidden="true" />
              {show.scheduleLabel}
            </span>
          </span>
          <small>
            {show.featureItems
              .slice(0, 4)
              .map(({ label }) => label)
              .join(' · ')}
          </small>
          <strong className="paper-heading">{show.title}</strong>
          <span>{show.cardIntro}</span>
          <span className="plain-tiles">
            {tilesOf(show, officialWebMode).map(([value, caption]) => (
              <span key={caption}>
                <b>{value}</b>
                <small>{caption}</small>
              </span>
            ))}
          </span>
          <SeeDetails />
        </button>
      ))}
    </section>
  );
}
