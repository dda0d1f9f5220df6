/*
 * Draws a region's shows under a heading with their count, as a list of cards in the mobile layout
 * and as a carousel otherwise. Either one reports the id of the chosen show through the same
 * callback, and what opens is up to the caller. A status follows when there are no shows.
 */
import { ArrowRight } from 'lucide-react';
import { DetailPhoto } from '#catalogue/detailKit/DetailPhoto.tsx';
import { TicketPrice } from '#catalogue/performances/presentation/TicketPrice.tsx';
import type { PerformanceView } from '#catalogue/performances/record/performance.ts';
import { coverOf, leadOf } from '#catalogue/performances/record/showFacts.ts';
import { lazyScreen } from '#core/lazyScreen.tsx';
import { dotted } from '#core/texts.ts';
import { isMobileLayout } from '#platform/surface.ts';
import { PageStatus } from '#ui/page/PageStatus.tsx';
import '#catalogue/detailKit/offerCards.css';
import './performanceCarousel.css';

/**
 * The module is asked for through a dynamic import, and the name of its export is repeated as
 * text, so the two must change together.
 */
const FocusCarousel = lazyScreen(() => import('#catalogue/performances/unrouted/FocusCarousel.tsx'), 'FocusCarousel');

/**
 * Shared by both ways of drawing the shows, so that either fits into the same place.
 */
export interface ShowListProps {
  performances: readonly PerformanceView[];
  onOpenDetail: (id: string) => void;
}

interface PerformanceCarouselProps {
  performances?: readonly PerformanceView[];
  onOpenDetail: (id: string) => void;
  regionLabel?: string;
}

/** The shows of a region on a creator's page. */
export function PerformanceCarousel({ performances = [], onOpenDetail, regionLabel = '' }: PerformanceCarouselProps) {
  // Both candidates are defined outside the component; one created here would be a new type at
  // each render, and React would mount it afresh and lose its state.
  const Shows = isMobileLayout() ? ShowCards : FocusCarousel;
  return (
    <section className="performance-region">
      <header className="offer-heading">
        <p className="paper-eyebrow">{`${regionLabel} · 现场`}</p>
        <h2>在这里，听见Quenlo</h2>
        <span>{`${performances.length} 场演出`}</span>
      </header>
      <Shows performances={performances} onOpenDetail={onOpenDetail} />
      {performances.length === 0 && <PageStatus kind="empty" text="这里还没有公开的演出。" />}
    </section>
  );
}

/**
 * The button at the end of each card holds its only handler; the words with the arrow are a plain
 * span. Having no text of its own, the button gets its name, with the show's title, from the
 * label.
 */
function ShowCards({ performances, onOpenDetail }: ShowListProps) {
  return (
    <div className="offer-cards">
      {performances.map((show) => (
        <article key={show.id} className="offer-card">
          <DetailPhoto src={coverOf(show)} alt={show.title} />
          <p className="paper-eyebrow">{dotted(show.scheduleLabel, show.locationLabel)}</p>
          <h3 className="paper-heading">{show.title}</h3>
          <p>{leadOf(show)}</p>
          <footer>
            <TicketPrice price={show.price} />
            <span className="paper-link">
              查看详情
              <ArrowRight size={16} strokeWidth={1.6} aria-hidden="true" />
            </span>
          </footer>
          <button type="button" aria-label={`查看演出：${show.title}`} onClick={() => onOpenDetail(show.id)} />
        </article>
      ))}
    </div>
  );
}
