import type { TravelRoute } from './routes.ts';

const WEEK = '日一二三四五六';
const EVERY_DAY = [0, 1, 2, 3, 4, 5, 6];
const MONTHS = ['一', '二', '三', '四', '五', '六', '七', '八', '九', '十', '十一', '十二'];

/** Exact dates, exceptions and spans of weekdays say more than is read here, and nothing may be sold on a guess. */
const UNREAD = /\d\s*[日号]|除|不|停|休|[至到~-]\s*(?:周|星期)/;

const MONTH_SPAN = /(\d+|[一二三四五六七八九十]+)月?(?:[至到~-](\d+|[一二三四五六七八九十]+))?月/g;

/** "周二、四、六", which doesn't take in the month of "周六、七月". */
const WEEKDAYS = /(?:周|星期)([一二三四五六日天](?:[、,，和或及]?[一二三四五六日天](?!月))*)/g;

const monthOf = (name: string) => Number(name) || MONTHS.indexOf(name) + 1;

/** "10-2月" runs over the turn of the year. */
const monthsFrom = (first: number, last: number) =>
  Array.from({ length: ((last - first + 12) % 12) + 1 }, (_, index) => ((first - 1 + index) % 12) + 1);

/**
 * The days on which a journey departs, from its supplier's words for them: "6-10月开放，周五或周六出发". No other field
 * asks for them, so a journey whose words name none has none on sale.
 */
export function openDaysIn(words: string): Pick<TravelRoute['departures'], 'months' | 'weekdays'> {
  const text = words.replaceAll(/\s/g, '').replaceAll('周末', '周六周日').replaceAll('天天', '每天');
  if (UNREAD.test(text)) return { weekdays: [] };
  const months = [...text.matchAll(MONTH_SPAN)].flatMap(([, first = '', last = first]) =>
    monthsFrom(monthOf(first), monthOf(last)),
  );
  const named = [...text.matchAll(WEEKDAYS)].flatMap(([, days = '']) =>
    [...days.replaceAll('天', '日')].map((day) => WEEK.indexOf(day)).filter((day) => day >= 0),
  );
  const isDaily = months.length > 0 || /每天|每日|全年|四季/.test(text);
  return {
    weekdays: named.length > 0 ? named : isDaily ? EVERY_DAY : [],
    ...(months.length > 0 && { months }),
  };
}
