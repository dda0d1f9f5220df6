import { formatStayDay } from '#catalogue/stays/formatStayDay.ts';
import { isDay } from '#core/calendarDay.ts';

export const formatStayDate = (date: string, locale: string) => formatStayDay(isDay(date) ? date : '', locale);

/** A moment, and so in the device's time zone. */
export function formatHoldTime(moment: string, locale: string): string {
  const time = new Date(moment);
  if (Number.isNaN(time.getTime())) return '--';
  return time.toLocaleString(locale, {
    month: 'numeric',
    day: 'numeric',
    hour: '2-digit',
    minute: '2-digit',
    hourCycle: 'h23',
  });
}
