/*
 * Writes a stay's dates as month and day, with the weekday on request, or '--' where formatDay
 * gives nothing.
 */
import { formatDay } from '#core/calendarDay.ts';

export const formatStayDay = (date: string, locale: string, parts: Intl.DateTimeFormatOptions = {}) =>
  formatDay(date, { month: 'numeric', day: 'numeric', ...parts }, locale) || '--';

export const formatStayWeekday = (date: string, locale: string) => formatStayDay(date, locale, { weekday: 'short' });
