import { type Day, formatDay, isDay, type Month, monthOf } from '#core/calendarDay.ts';
import { amountOf, formatYuan } from '#core/money.ts';
import { isRecord, recordOf, recordsOf } from '#core/serverValues.ts';
import { cleanText } from '#core/texts.ts';
import { firstFilledList } from './travelRoute.ts';

export interface Departure {
  date: Day;
  /** Null when the entry doesn't say: the date strip takes that for yes, a calendar for no. */
  isBookable: boolean | null;
  /** Yuan per person; 0 when it has no price of its own. */
  priceValue: number;
}

export interface SchedulePackage {
  code: string;
  name: string;
  priceValue: number;
}

/** The departures of one package. */
export type RouteSchedule = ReturnType<typeof readRouteSchedule>;

export const readDepartures = (sent: unknown): Departure[] =>
  recordsOf(sent).map(({ date, isBookable, priceValue }) => ({
    date: cleanText(date),
    isBookable: isBookable === undefined || isBookable === null ? null : Boolean(isBookable),
    priceValue: amountOf(priceValue) ?? 0,
  }));

export function readPackage(sent: unknown): SchedulePackage {
  const { code, name, priceValue } = recordOf(sent);
  return { code: cleanText(code), name: cleanText(name), priceValue: amountOf(priceValue) ?? 0 };
}

export function readRouteSchedule(sent: unknown) {
  const schedule = recordOf(sent);
  return {
    route: isRecord(schedule.route) ? { title: cleanText(schedule.route.title) } : null,
    /** The one that the server answered for. */
    package: isRecord(schedule.package) ? readPackage(schedule.package) : null,
    packages: recordsOf(schedule.packages).map(readPackage),
    calendar: readDepartures(schedule.calendar),
    preview: readDepartures(schedule.preview),
    months: firstFilledList(schedule.months, [schedule])
      .map(recordOf)
      .map(({ month, calendar }) => ({ month: cleanText(month), calendar: readDepartures(calendar) })),
  };
}

/** The code that was asked for, unless there was none or the route has no such package. */
export function answeredPackageCode({ package: answered, packages }: RouteSchedule, asked: string): string {
  const isKnown = asked && (packages.length === 0 || packages.some(({ code }) => code === asked));
  return isKnown ? asked : answered?.code || packages[0]?.code || asked;
}

export const departureOn = (departures: readonly Departure[], date: Day) =>
  departures.find((departure) => departure.date === date);

export const firstBookableDate = (departures: readonly Departure[]): Day =>
  departures.find(({ isBookable }) => isBookable)?.date ?? '';

/** What is on sale begins today, also for a date that has passed. */
export const monthOfDate = (date: string, today: Day): Month => monthOf(isDay(date) && date > today ? date : today);

/** The first price that is known; empty without any. */
export function priceText(...prices: (number | undefined)[]): string {
  const price = prices.find(Boolean);
  return price ? formatYuan(price) : '';
}

/** "7月25日": with a numeric month, browsers write Chinese dates as "7/25". */
export const formatMonthDay = (date: string, locale: string): string =>
  date ? formatDay(date, { month: locale === 'zh-CN' ? 'long' : 'numeric', day: 'numeric' }, locale) : '--';
