/*
 * Lays the given performances out as a row of buttons with one in focus, and shows the facts,
 * price and booking button of that one in the footer. The state is a single index. Wheel, swipe
 * and arrow buttons move it through the same clamped step, while a click on a stage outside the
 * focus sets it directly and a click on the focused stage opens its detail. The stylesheet gets
 * the index and the drag offset as custom properties.
 */
import { ArrowRight, ChevronLeft, ChevronRight } from 'lucide-react';
import { useCallback, useEffect, useRef, useState } from 'react';
import { DetailPhoto } from '#catalogue/detailKit/DetailPhoto.tsx';
import { horizontalWheelPager, useSwipeStep } from '#catalogue/detailKit/gestures.ts';
import { FactList } from '#catalogue/detailKit/sections.tsx';
import type { ShowListProps } from '#catalogue/performances/carousel/PerformanceCarousel.tsx';
import { TicketPrice } from '#catalogue/performances/presentation/TicketPrice.tsx';
import { coverOf, leadOf, showFacts } from '#catalogue/performances/record/showFacts.ts';
import './focusCarousel.css';

/** The wide layout: the stages side by side, one of them in the light. */
export function FocusCarousel({ performances, onOpenDetail }: ShowListProps) {
  const [chosen, setChosen] = useState(0);
  const last = performances.length - 1;
  // The list may shrink after a choice, so the index is clamped on reading. An empty list gives
  // last = -1 and focus = -1, which finds no show below.
  const focus = Math.min(chosen, last);
  // The old index is clamped before the step is added. With chosen = 5 and last = 2, a step of -1
  // gives 1; clamping the sum alone would give 2, and the press would seem to do nothing.
  const step = useCallback(
    (by: number) => setChosen((from) => Math.max(0, Math.min(last, Math.min(from, last) + by))),
    [last],
  );
  const { offset, bindings } = useSwipeStep(step);

  const stages = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (last < 1) return;
    const listening = new AbortController();
    // A passive listener could not cancel the browser's own scrolling, hence the native listener
    // instead of a React prop.
    stages.current?.addEventListener('wheel', horizontalWheelPager(step), { passive: false, signal: listening.signal });
    return () => listening.abort();
  }, [last, step]);

  // This return has to stay below the hooks, which must run in the same order on every render.
  const focused = performances[focus];
  if (!focused) return null;
  return (
    <div className="focus-carousel">
      <div className="focus-carousel-window" ref={stages} {...bindings}>
        <div className="focus-carousel-track" style={{ '--focus': focus, '--drag': `${offset}px` }}>
          {performances.map((show, index) => (
            <button
              key={show.id}
              type="button"
              aria-current={index === focus}
              aria-label={`${index === focus ? '查看演出' : '聚焦演出'}：${show.title}`}
              onClick={() => (index === focus ? onOpenDetail(show.id) : setChosen(index))}
            >
              <DetailPhoto src={coverOf(show)} />
              <small className="paper-eyebrow">{show.scheduleLabel}</small>
              <strong className="paper-title">{show.title}</strong>
              {leadOf(show)}
            </button>
          ))}
        </div>
      </div>
      {focus > 0 && (
        <button type="button" className="paper-icon-button" aria-label="上一场演出" onClick={() => step(-1)}>
          <ChevronLeft aria-hidden="true" />
        </button>
      )}
      {focus < last && (
        <button type="button" className="paper-icon-button is-next" aria-label="下一场演出" onClick={() => step(1)}>
          <ChevronRight aria-hidden="true" />
        </button>
      )}
      <footer>
        <FactList rows={showFacts(focused)} />
        <TicketPrice price={focused.price} />
        <button type="button" className="paper-button is-primary" onClick={() => onOpenDetail(focused.id)}>
          查看场次
          <ArrowRight size={16} aria-hidden="true" />
        </button>
      </footer>
    </div>
  );
}
