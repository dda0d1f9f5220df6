import type { Context } from 'hono';
import { CHINA_TIME_ZONE, todayInChina } from '#core/calendarDay.ts';

const MOMENT = /^\d{4}-\d\d-\d\dT[\d:.]+Z$/;

/** In China's time, as the consoles show it. */
const timeText = (text: string) =>
  MOMENT.test(text) ? new Date(text).toLocaleString('zh-CN', { timeZone: CHINA_TIME_ZONE, hourCycle: 'h23' }) : text;

/** A spreadsheet would run a title that begins like a formula. */
const cell = (text: string) => `"${text.replace(/^[=+\-@\t\r]/, "'$&").replaceAll('"', '""')}"`;

/** A table as a file to download, named with today's date. */
export function replyWithSheet(c: Context, name: string, rows: string[][]) {
  const lines = rows.map((row) => row.map(timeText).map(cell).join(','));
  // The mark tells spreadsheets that this is UTF-8.
  return c.body(`\uFEFF${lines.join('\r\n')}\r\n`, 200, {
    'Content-Type': 'text/csv; charset=utf-8',
    'Content-Disposition': `attachment; filename*=UTF-8''${encodeURIComponent(`${name}-${todayInChina()}.csv`)}`,
  });
}
