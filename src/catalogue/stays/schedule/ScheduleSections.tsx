/*
 * Renders the parts of the schedule page that work on the shared schedule: the room buttons, the
 * month grids and the notice about an impossible range. They keep no dates or rooms of their own.
 * A tap goes through chooseRoom or setDates, and the hook's next render brings back new looks for
 * the days. What a tap would do is worked out beforehand by dayAt, so these parts only show it and
 * pass it on.
 */
import { useEffect, useRef } from 'react';
import { type DayLook, MonthGrid } from '#catalogue/detailKit/MonthGrid.tsx';
import { RoomButtons } from '#catalogue/stays/RoomButtons.tsx';
import { announce } from '#core/announce.ts';
import { isCommerceDisabled } from '#platform/surface.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import type { StaySchedule } from './useStaySchedule.ts';

interface SectionProps {
  schedule: StaySchedule;
}

export function RoomChoice({ schedule: { view, room: chosen, chooseRoom } }: SectionProps) {
  const words = useI18n().copy.habitatSchedule;
  // With a single room there is nothing to choose; the hook has already settled on it.
  if (!view || view.bookableHabitats.length < 2) return null;
  return (
    <section className="m31-stay-section stay-rooms">
      <h2 className="paper-eyebrow">{words.selectHabitatLabel}</h2>
      <RoomButtons
        rooms={view.bookableHabitats}
        chosenId={chosen?.id}
        onChoose={chooseRoom}
        describe={({ summary }, isChosen) => ({ tag: isChosen ? words.selectedTag : '', lines: [summary] })}
      />
    </section>
  );
}

type FormatPrice = (yuan: number, locale: string) => string;

/** A month may begin with weeks that have passed. The page moves no further than it must, so the rooms stay in sight. */
function useFirstNightInSight() {
  const months = useRef<HTMLDivElement>(null);
  // The empty dependency list makes this run once, when the months first appear. Later taps and
  // added months leave the scroll position alone.
  useEffect(() => {
    // After the frame has put the new page at its top.
    const frame = requestAnimationFrame(() => {
      const find = (state: string) => months.current?.querySelector(`button${state}`);
      // A day already chosen goes first; without one, it is the first day in the page's order that
      // can be tapped. With neither, the page stays where it is.
      const night = find('[aria-pressed="true"]') ?? find(':enabled');
      if (!night) return;
      // Not scrollIntoView: Tab would then begin at that night, past the rooms.
      const room = Number.parseFloat(getComputedStyle(night).scrollMarginBottom) || 0;
      // With the button's bottom at 900, a margin of 80 and a window 800 high, 180 pixels are
      // hidden and the page moves by just that. Zero or less means the night is already in sight.
      const hidden = night.getBoundingClientRect().bottom + room - window.innerHeight;
      if (hidden > 0) window.scrollBy(0, hidden);
    });
    // Leaving before the frame comes must not scroll the page that follows.
    return () => cancelAnimationFrame(frame);
  }, []);
  return months;
}

/**
 * The look of a day and the tap on it both come from dayAt, so a day is enabled exactly when a tap
 * on it yields new dates.
 */
export function StayMonths({ schedule, formatPrice }: SectionProps & { formatPrice: FormatPrice }) {
  const monthsInSight = useFirstNightInSight();
  const { copy, locale } = useI18n();
  const { months, isLoading, showEarlier, showLater, setDates } = schedule;
  const tags = { ...copy.habitatSchedule, checkOutOnly: '可退房' };

  // Only a null price leaves the note empty; a price of 0 is still shown. Both ends and the nights
  // between count as selected, while isInRange leaves the ends out.
  function lookOf(day: string, square: ReturnType<(typeof months)[number]['dayAt']>): DayLook {
    const { tag, price, isEndpoint, isInRange, datesAfterTap } = square;
    return {
      note: price === null || isCommerceDisabled() ? '' : `￥${formatPrice(price, locale)}`,
      tag: tags[tag],
      label: `${day} ${tags[tag]}`,
      className: isEndpoint ? 'm31-calendar-day is-endpoint' : 'm31-calendar-day',
      isSelected: isEndpoint || isInRange,
      isInRange,
      isDisabled: !datesAfterTap,
    };
  }
  function pick(day: string, { datesAfterTap: next }: ReturnType<(typeof months)[number]['dayAt']>) {
    if (!next) return;
    // These are the dates before the tap. With check-in on 1 May and the night of 3 May closed, a
    // tap on an open 5 May can't end the stay, so it becomes the new check-in and the visitor is
    // told. A tap on an open day before the check-in ends the same way.
    const { checkInDate, checkOutDate } = schedule.dates;
    // Over a closed night no stay is possible, and the choice begins anew.
    if (checkInDate && !checkOutDate && !next.checkOutDate) announce(`已改为 ${day} 入住，请选择退房日期`);
    setDates(next);
  }
  // A null handler means there are no further months that way, and no button is drawn. Disabling
  // it during a load keeps a second tap from widening the range again.
  const more = (label: string, onClick: (() => void) | null) =>
    onClick && (
      <button type="button" className="paper-button m31-stay-load-months" disabled={isLoading} onClick={onClick}>
        {isLoading ? '正在加载…' : label}
      </button>
    );

  return (
    <>
      <p className="m31-stay-section stay-hint">先选入住，再选退房；退房当天不计住宿晚数。</p>
      {more('查看更早的日期', showEarlier)}
      <div ref={monthsInSight} className="stay-months">
        {months.map(({ month, dayAt }) => {
          // Number drops the leading zero: 2025-05 becomes 2025年5月.
          const title = `${month.slice(0, 4)}年${Number(month.slice(5))}月`;
          return (
            <section key={month} className="m31-stay-section">
              <h2 className="paper-heading">{title}</h2>
              <MonthGrid
                month={month}
                label={title}
                weekdays={copy.travelSchedule.weekdays}
                lookOf={(day) => lookOf(day, dayAt(day))}
                onPick={(day) => pick(day, dayAt(day))}
              />
            </section>
          );
        })}
      </div>
      {more('查看后两个月', showLater)}
    </>
  );
}

/** While months are on their way, the nights that seem to be missing may be among them. */
export function QuoteError({ schedule: { dates, quote, isLoading } }: SectionProps) {
  // Without a check-out the quote carries an error too, but that is merely an unfinished choice
  // and no cause for an alert.
  if (!dates.checkOutDate || !quote.error || isLoading) return null;
  return (
    <p className="paper-notice m31-stay-range-error" role="alert">
      {quote.error}
    </p>
  );
}
