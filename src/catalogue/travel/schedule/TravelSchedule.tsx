/*
 * Shows the departures of a whole travel season as month grids and lets the visitor pick a day for
 * the chosen package. The hook useScheduleChoice supplies the months, the package and the selected
 * day, and seasonWindow tells it which months to ask for. A picked day goes back through
 * selectDate, and the action bar below the grids follows from it. Booking stores that day and
 * opens the booking page with it; where commerce is disabled, the same button starts a
 * consultation instead.
 */
import { ArrowRight } from 'lucide-react';
import { type DayLook, MonthGrid } from '#catalogue/detailKit/MonthGrid.tsx';
import { TravelPage, type TravelScreenProps } from '#catalogue/travel/page/TravelPage.tsx';
import { TravelStatus } from '#catalogue/travel/page/TravelStatus.tsx';
import { useRouteLinks } from '#catalogue/travel/page/useRouteLinks.ts';
import { useScheduleChoice } from '#catalogue/travel/page/useScheduleChoice.ts';
import { useTierLabels } from '#catalogue/travel/page/useTierLabels.ts';
import { type Departure, priceText } from '#catalogue/travel/route/routeSchedule.ts';
import type { Day, Month } from '#core/calendarDay.ts';
import { formatYuan } from '#core/money.ts';
import { isCommerceDisabled } from '#platform/surface.ts';
import { useConsultation } from '#social/useConsultation.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { ActionBar } from '#ui/page/ActionBar.tsx';
import { PageHeader } from '#ui/page/PageHeader.tsx';
import { monthTitle, seasonMonths } from './season.ts';
import './travelSchedule.css';

/**
 * Turns an anchor month into a request window: 2026-10 gives 2026-06 with 5 months, and 2026-11
 * gives 2027-06 with 5. An anchor that cannot be split into year and month yields no season, so
 * the anchor itself is returned with a length of 0.
 */
function seasonWindow(anchor: Month) {
  const months = seasonMonths(anchor);
  return { month: months[0] ?? anchor, windowMonths: months.length };
}

export const PublicTravelSchedule = () => <TravelSchedule officialWebMode />;

export function TravelSchedule({ officialWebMode }: TravelScreenProps) {
  return (
    <TravelPage officialWebMode={officialWebMode} className="travel-schedule">
      <SeasonCalendar officialWebMode={officialWebMode} />
    </TravelPage>
  );
}

function SeasonCalendar({ officialWebMode }: TravelScreenProps) {
  const words = useI18n().copy.travelSchedule;
  const { nameOf } = useTierLabels();
  const { id, scope, openPage, goBack } = useRouteLinks(officialWebMode);
  const { consult } = useConsultation();
  const { shown, packageCode, selectedDate, selectDate, departure, isLoading, error, reload } = useScheduleChoice(
    id,
    scope,
    { windowOf: seasonWindow, failure: words.loadFailed },
  );

  // Covers loading, failure and an answer without a route. Everything below relies on shown being
  // set.
  if (!shown?.route) {
    const status = { isLoading, error, onRetry: reload, words };
    return <TravelStatus title={words.eyebrow} onBack={() => goBack()} {...status} />;
  }

  // Without selling, prices give way to a consultation note and the button no longer depends on a
  // bookable day.
  const isSelling = !isCommerceDisabled();
  function book() {
    // Also where it was only proposed: the booking page would propose another.
    selectDate(selectedDate);
    openPage('booking', { packageCode, selectedDate });
  }
  // An unknown code falls back to the first package. With no packages at all, offer is undefined
  // and the bar uses the fallback name.
  const offer = shown.packages.find(({ code }) => code === packageCode) ?? shown.packages[0];
  // Of a day in another season this calendar says nothing.
  const shownDate = shown.months.some(({ month }) => selectedDate.startsWith(month)) ? selectedDate : '';
  // No visible day counts as on sale, so the bar can prompt for a day and still show the package
  // price. The button checks the departure itself and does not rely on this value.
  const isOnSale = !shownDate || departure?.isBookable;
  // A departure price of 0 falls through to the package price, which ?? would not do. If both are
  // missing or 0, the bar shows no price.
  const price = departure?.priceValue || offer?.priceValue || 0;

  function lookOf(day: Day, calendar: readonly Departure[]): DayLook {
    // If a date is listed twice, the later entry decides.
    const entry = calendar.findLast(({ date }) => date === day);
    const isSelected = day === selectedDate;
    // A day without an entry is treated like one that is not bookable. It keeps its selected mark,
    // so a stored day that went off sale can still be seen in the grid.
    if (!entry?.isBookable) return { isSelected, isDisabled: true, note: words.unavailableTag };
    return { isSelected, note: isSelling ? priceText(entry.priceValue, offer?.priceValue) : '可咨询' };
  }

  return (
    <>
      <PageHeader title={shown.route.title} subtitle={words.eyebrow} onBack={() => goBack()} />
      <p className="travel-muted travel-schedule-note">{words.note}</p>
      <div className="travel-schedule-months">
        {shown.months.map(({ month, calendar }) => (
          <section key={month}>
            <h2 className="paper-heading">{monthTitle(month)}</h2>
            <MonthGrid
              month={month}
              label={monthTitle(month)}
              weekdays={words.weekdays}
              lookOf={(day) => lookOf(day, calendar)}
              onPick={selectDate}
            />
          </section>
        ))}
      </div>
      <ActionBar>
        <div className="travel-bar-words" aria-live="polite">
          <p>{shownDate ? `${shownDate} · ${(offer && nameOf(offer)) || words.packageFallback}` : words.pickDate}</p>
          {isSelling && isOnSale && price > 0 && <p className="paper-price">{formatYuan(price)}</p>}
          {isSelling && !isOnSale && <p>{words.unavailableTag}</p>}
        </div>
        <button
          type="button"
          className="paper-button is-primary"
          disabled={isSelling && !departure?.isBookable}
          onClick={() => (isSelling ? book() : consult('platform'))}
        >
          {isSelling ? words.enterBooking : '咨询'}
          <ArrowRight size={16} strokeWidth={1.6} aria-hidden="true" />
        </button>
      </ActionBar>
    </>
  );
}
