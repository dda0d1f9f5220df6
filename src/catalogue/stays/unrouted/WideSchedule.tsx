/*
 * Presents the schedule page of a stay: room choice, months, and a rail with the price and the
 * booking button. The StaySchedule object owns the dates, the quote and the actions, and is handed
 * whole to the child sections, so a date picked in the months reaches the rail through it. isReady
 * decides whether the rail shows a total and can book.
 */
import { formatStayWeekday } from '#catalogue/stays/formatStayDay.ts';
import { StayHero } from '#catalogue/stays/StayHero.tsx';
import { StayRail } from '#catalogue/stays/StayRail.tsx';
import { QuoteError, RoomChoice, StayMonths } from '#catalogue/stays/schedule/ScheduleSections.tsx';
import type { StaySchedule } from '#catalogue/stays/schedule/useStaySchedule.ts';
import { formatMoney } from '#core/money.ts';
import { isCommerceDisabled } from '#platform/surface.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';

export function WideSchedule({ schedule }: { schedule: StaySchedule }) {
  const { copy, locale } = useI18n();
  const words = copy.habitatSchedule;
  const { view, dates, quote, isReady, routeId, book, consult, returnToStay } = schedule;
  const checkIn = formatStayWeekday(dates.checkInDate, locale);
  // With a check-in alone the line repeats that day and asks for the check-out. Otherwise it asks
  // for a selection, which also covers two dates that are not ready yet.
  const pending =
    dates.checkInDate && !dates.checkOutDate ? `${checkIn} · ${words.pendingCheckOut}` : words.pendingSelection;
  // The quote is read only when ready, so an incomplete range never shows a total.
  const amount = isReady ? `￥${formatMoney(quote.total)}` : '请选择完整日期';
  // Wrapped so that the click event isn't passed to book, which gets the check-in day and the
  // route instead.
  const bookFromWeb = () => book({ selectedDate: dates.checkInDate, routeId, routeTitle: view?.routeTitle });

  // With commerce disabled the amount is blank and the button consults instead of booking; it then
  // needs no complete range, so it is never disabled.
  return (
    <>
      <StayHero
        image={view?.heroImages[0]}
        label={`${view?.location} · ${words.eyebrow}`}
        title={words.title}
        note={words.subtitle}
      />
      <RoomChoice schedule={schedule} />
      <StayMonths schedule={schedule} formatPrice={formatMoney} />
      <StayRail
        amount={isCommerceDisabled() ? '' : amount}
        line={
          isReady ? `${checkIn} - ${formatStayWeekday(dates.checkOutDate, locale)} · 共 ${quote.nights} 晚` : pending
        }
        action={
          isCommerceDisabled()
            ? { label: '咨询', onClick: consult, hasArrow: false }
            : { label: words.bookRangeNow, onClick: bookFromWeb, disabled: !isReady, hasArrow: false }
        }
      >
        <QuoteError schedule={schedule} />
        <button type="button" className="paper-button" onClick={returnToStay}>
          {words.returnToHabitat}
        </button>
      </StayRail>
    </>
  );
}
