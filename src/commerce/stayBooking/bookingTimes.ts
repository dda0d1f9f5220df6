import { formatStayDay } from '#catalogue/stays/formatStayDay.ts';
import { isDay } from '#core/calendarDay.ts';
import { formatDateTime, SHORT_MOMENT } from '#ui/dateTime.ts';

export const formatStayDate = (date: string, locale: string) => formatStayDay(isDay(date) ? date : '', locale);

/** A moment, and so in the device's time zone. */
export const formatHoldTime = (moment: string, locale: string) =>
  formatDateTime(moment, { locale, options: SHORT_MOMENT });
