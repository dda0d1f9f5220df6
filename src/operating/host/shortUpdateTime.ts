import { formatDateTime } from '#ui/dateTime.ts';

const SHORT = { month: 'numeric', day: 'numeric', hour: '2-digit', minute: '2-digit', hourCycle: 'h23' } as const;

export const shortUpdateTime = (time: string): string =>
  formatDateTime(time, { fallback: time || '刚刚', options: SHORT });
