import { formatMonthDay } from '#catalogue/travel/route/routeSchedule.ts';
import type { Day } from '#core/calendarDay.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { PageNotice } from '#ui/page/PageNotice.tsx';

/** The visitor's own date is never replaced unasked; nothing without one. */
export function MissingDate({ date, packageName }: { date: Day; packageName: string }) {
  const { copy, locale } = useI18n();
  if (!date) return null;
  return <PageNotice>{copy.tourBooking.dateUnavailable(formatMonthDay(date, locale), packageName)}</PageNotice>;
}

/** In place of one package's dates: the other may well have some. */
export function UnreadDates({ error, onRetry }: { error: string; onRetry: () => void }) {
  const retry = (
    <button type="button" onClick={() => onRetry()}>
      重新加载
    </button>
  );
  return <PageNotice action={retry}>{error}</PageNotice>;
}
