/*
 * Shows one month of departures and turns a picked day into a session and a departure date. The
 * parent owns the month in view and the selection controls own the choice, so nothing is stored
 * here. Everything is derived from the sellable sessions by their day in Shanghai: the months that
 * can be reached, the days that can be picked and the session that a day stands for.
 */
import { ChevronLeft, ChevronRight } from 'lucide-react';
import { MonthGrid } from '#catalogue/detailKit/MonthGrid.tsx';
import type { SelectionControls } from '#catalogue/published/order/useSelection.ts';
import { shanghaiDate } from '#catalogue/published/product/bookingRules.ts';
import type { ProductSession } from '#catalogue/published/product/productSnapshot.ts';
import { type Day, type Month, monthOf, todayInChina } from '#core/calendarDay.ts';
import { uniqueValues } from '#core/texts.ts';

interface DepartureCalendarProps extends SelectionControls {
  sellable: readonly ProductSession[];
  /** Empty: the first that has a departure. */
  month: Month;
  onMonth: (month: Month) => void;
}

/** Turns only to months that have a departure. */
export function DepartureCalendar({ sellable, month, onMonth, ...selection }: DepartureCalendarProps) {
  // A month is text such as 2099-05, so sorting it as text puts it in calendar order, and the
  // comparisons below rely on the same.
  const months = uniqueValues(sellable.map(({ startsAt }) => monthOf(shanghaiDate(startsAt)))).sort();
  const shown = month || months[0] || monthOf(todayInChina());
  // The only departure of the month in view may have closed meanwhile.
  const previous = months.findLast((month) => month < shown);
  // Found by comparison, not by position, so it works for a month that isn't in the list: with
  // 2099-05 and 2099-08 on sale and 2099-06 in view, the arrows lead to those two.
  const next = months.find((month) => month > shown);

  function sessionOn(day: Day) {
    const departing = sellable.filter(({ startsAt }) => shanghaiDate(startsAt) === day);
    // Several sessions may leave on one day. The one already selected stays, so picking its day
    // again doesn't switch to another; otherwise the first is taken. The comparison is by object,
    // so both have to come from the same product data.
    return departing.find((session) => session === selection.selectedSession) ?? departing[0];
  }

  function pick(day: Day) {
    const session = sessionOn(day);
    // The session has to be set before the day, because onSession clears the day. The other way
    // round, the pick would end without a date.
    if (session && session !== selection.selectedSession) selection.onSession(session.id);
    selection.onDepartureDate(day);
  }

  const turnTo = (to: Month | undefined, label: string, Icon: typeof ChevronLeft) => (
    <button
      type="button"
      className="paper-icon-button"
      aria-label={label}
      disabled={!to}
      onClick={() => to && onMonth(to)}
    >
      <Icon size={20} strokeWidth={1.6} aria-hidden="true" />
    </button>
  );
  return (
    <div>
      <div className="travel-booking-month">
        {turnTo(previous, '上一个可售月份', ChevronLeft)}
        <b aria-live="polite">{`${shown.slice(0, 4)}年${Number(shown.slice(5))}月`}</b>
        {turnTo(next, '下一个可售月份', ChevronRight)}
      </div>
      <MonthGrid
        month={shown}
        label="可售出发日期"
        lookOf={(day) =>
          sessionOn(day)
            ? { label: `${day} 可出发`, note: '可出发', isSelected: day === selection.departureDate }
            : { label: `${day} 不可售`, isDisabled: true }
        }
        onPick={pick}
      />
      <p className="published-small">仅标注的日期可出发；班期结束日是返程日期。</p>
    </div>
  );
}
