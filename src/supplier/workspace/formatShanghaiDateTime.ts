import { CHINA_TIME_ZONE } from '#core/calendarDay.ts';
import { formatDateTime } from '#ui/dateTime.ts';

const options: Intl.DateTimeFormatOptions = {
  year: 'numeric',
  month: '2-digit',
  day: '2-digit',
  hour: '2-digit',
  minute: '2-digit',
  hourCycle: 'h23',
  timeZone: CHINA_TIME_ZONE,
};

/** "2025/03/01 12:30", wherever the device is. */
export const formatShanghaiDateTime = (time: string) =>
  formatDateTime(time, { options, fallback: time ? '时间无效' : '未设置' });

export const formatDeferralDeadline = (time: string) => formatDateTime(time, { options, fallback: '平台通知期限' });
