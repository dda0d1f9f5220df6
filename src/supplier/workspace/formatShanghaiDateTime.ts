/*
 * Formats times in China's time zone, with a wording of its own for times that can't be shown.
 */
import { CHINA_TIME_ZONE } from '#core/calendarDay.ts';
import { EVEN_MOMENT, formatDateTime } from '#ui/dateTime.ts';

const options = { ...EVEN_MOMENT, year: 'numeric', timeZone: CHINA_TIME_ZONE } as const;

/** "2025/03/01 12:30", wherever the device is. */
export const formatShanghaiDateTime = (time: string) =>
  formatDateTime(time, { options, fallback: time ? '时间无效' : '未设置' });

/**
 * Here an empty and an invalid time read the same.
 */
export const formatDeferralDeadline = (time: string) => formatDateTime(time, { options, fallback: '平台通知期限' });
