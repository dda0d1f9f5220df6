import { CHINA_TIME_ZONE } from '#core/calendarDay.ts';
import { formatShortMoney } from '#core/money.ts';
import { formatDateTime } from '#ui/dateTime.ts';
import { isSessionOpen } from './bookingRules.ts';
import type { ProductSession } from './productSnapshot.ts';

/** Without the sign: "1,280", "99.50". */
export const formatDetailPrice = (yuan: number | null | undefined, fallback = '咨询'): string =>
  typeof yuan === 'number' ? formatShortMoney(yuan) : fallback;

const SESSION_TIME: Intl.DateTimeFormatOptions = {
  month: 'long',
  day: 'numeric',
  weekday: 'short',
  hour: '2-digit',
  minute: '2-digit',
  timeZone: CHINA_TIME_ZONE,
};

/** As the clocks show it where the session takes place, wherever the reader is. */
export const formatSessionTime = (time: string, fallback = '待公布'): string =>
  formatDateTime(time, { fallback, options: SESSION_TIME });

export function formatSessionRange({ startsAt, endsAt }: ProductSession): string {
  const [start, end] = [formatSessionTime(startsAt), formatSessionTime(endsAt)];
  return endsAt && end !== start ? `${start}—${end}` : start;
}

/** A count with its word, "余 3"; nothing when there is no limit. */
export const counted = (word: string, count: number | null) => (count === null ? '' : `${word} ${count}`);

export function placesLabel(session: ProductSession): string {
  const left = session.remainingCapacity;
  return left === 0 || isSessionOpen(session) ? counted('剩余', left) : '已停止预约';
}
