import type { Month } from '#core/calendarDay.ts';

/** June to October: of the anchor's year, and from November on of the next. */
export function seasonMonths(anchor: Month): Month[] {
  const [year = 0, month = 0] = anchor.split('-').map(Number);
  if (!year || !month) return [];
  return ['06', '07', '08', '09', '10'].map((seasonMonth) => `${month > 10 ? year + 1 : year}-${seasonMonth}`);
}

export function monthTitle(text: Month): string {
  const [year, month] = text.split('-');
  return year && month ? `${year}年${Number(month)}月` : text;
}
