/*
 * Words a thread's time by its distance from now, and a message's time in one form.
 */
import { formatDateTime, parseDateValue, SHORT_MOMENT } from '#ui/dateTime.ts';

const HOUR_AND_MINUTE = { hour: '2-digit', minute: '2-digit', hourCycle: 'h23' } as const;
const MONTH_AND_DAY = { month: 'numeric', day: 'numeric' } as const;

export function formatThreadTime(time: string, now: Date): string {
  const date = parseDateValue(time);
  if (!date) return '';
  // Rounded down, so 59 minutes 59 seconds is still 59; a time ahead of now is negative and reads
  // as just now.
  const minutes = Math.floor((now.getTime() - date.getTime()) / 60_000);
  if (minutes < 1) return '刚刚';
  if (minutes < 60) return `${minutes} 分钟前`;
  return formatDateTime(date, {
    options: date.toDateString() === now.toDateString() ? HOUR_AND_MINUTE : MONTH_AND_DAY,
  });
}

export const formatMessageTime = (time: string) => formatDateTime(time, { fallback: '', options: SHORT_MOMENT });
