/*
 * Holds the Chinese, English and Japanese catalogues against one another. The first suite flattens
 * each into dotted keys and compares the translations with Chinese by key and kind of value. The
 * others call single texts with fixed arguments, because a text that is a function shows its
 * wording only when called. Where the three are listed together, the order is Chinese, English,
 * Japanese, and the expected values follow it.
 */
import { describe, expect, it } from 'vitest';
import type { CopyCatalogue } from './copyCatalogue.ts';
import { EN_COPY } from './en/enCopy.ts';
import { JA_COPY } from './ja/jaCopy.ts';
import { ZH_CN_COPY } from './zhCN/zhCnCopy.ts';

/** "section.key" → what stands there, down to the single text. */
function entriesOf(record: object, path = ''): Map<string, unknown> {
  // Objects are walked into, while strings, functions and arrays are kept as they stand, so a list
  // of paragraphs is one entry. A null inside a catalogue would count as an object and make
  // Object.entries throw.
  return new Map(
    Object.entries(record).flatMap(([key, value]) =>
      typeof value === 'object' && !Array.isArray(value)
        ? [...entriesOf(value, `${path}${key}.`)]
        : [[path + key, value] as const],
    ),
  );
}

/**
 * The first alternative ends in a dot and so covers the whole section; the others end in $ and
 * match one exact key. It must agree with the Chinese-only names in copyCatalogue.ts.
 */
const ONLY_CHINESE =
  /^(routeQuote\.|tourDetail\.(jumpToRouteQuote|habitatNodeTimeLabel)$|productDetail\.originSummaryLabel$|fengwuList\.galleryQuote$)/;

describe('copy catalogues', () => {
  const chinese = entriesOf(ZH_CN_COPY);

  it.each([
    ['en', EN_COPY],
    ['ja', JA_COPY],
  ])('%s holds the texts of the Chinese catalogue, each of the same kind', (_locale, copy) => {
    // Arrays give "object" here, so lists may differ in length between languages without failing.
    const kinds = (entries: Map<string, unknown>) =>
      [...entries].filter(([key]) => !ONLY_CHINESE.test(key)).map(([key, value]) => `${key}: ${typeof value}`);
    const translated = entriesOf(copy);
    // Sorting leaves the order in which sections are written out of the comparison.
    expect(kinds(translated).sort()).toEqual(kinds(chinese).sort());
    // The keys that the comparison skips must be absent from a translation, not merely optional.
    expect([...translated.keys()].filter((key) => ONLY_CHINESE.test(key))).toEqual([]);
    // Finds texts that are exactly empty; functions and the items of lists are not looked into.
    expect([...translated].filter(([, value]) => value === '')).toEqual([]);
  });

  it('counts the weekdays from Monday', () => {
    expect([ZH_CN_COPY, EN_COPY, JA_COPY].map(({ travelSchedule }) => travelSchedule.weekdays.join(' '))).toEqual([
      '一 二 三 四 五 六 日',
      'Mon Tue Wed Thu Fri Sat Sun',
      '月 火 水 木 金 土 日',
    ]);
  });

  // Each row gives a title, a reader that picks the text from any catalogue, and the three
  // results. The counts 0, 1 and 2 stand on both sides of the English plural.
  const texts: [string, (copy: CopyCatalogue) => string, zh: string, en: string, ja: string][] = [
    ['no night', ({ booking }) => booking.nightOption(0), '0 晚', '0 night', '0泊'],
    ['one night', ({ booking }) => booking.nightOption(1), '1 晚', '1 night', '1泊'],
    ['two guests', ({ booking }) => booking.guestCountValue(2), '2 位旅人', '2 guests', '2名'],
    [
      'nights and guests',
      ({ booking }) => booking.nightsGuestsSummary(1, 2),
      '共 1 晚，2 位房客',
      '1 night · 2 guests',
      '1泊・2名',
    ],
    ['dates', ({ booking }) => booking.dateRangeSummary('5/1', '5/3'), '5/1 至 5/3', '5/1 to 5/3', '5/1 から 5/3'],
    [
      'a host and a stay',
      ({ booking }) => booking.successBody('阿古拉', '云上小院').split('\n')[1] ?? '',
      '阿古拉 会和你确认入住安排。',
      '阿古拉 is now preparing 云上小院 for you.',
      '阿古拉 が 云上小院 をあなたのために整えています。',
    ],
    [
      'a stay without a place',
      ({ habitatList }) => habitatList.cardBadge(''),
      '民宿 / 未知旷野',
      'Habitat / Unknown terrain',
      '民宿 / 未知の地形',
    ],
    [
      'objects of no place',
      ({ fengwuList }) => fengwuList.heroTitle(),
      '此地Tavrin好物',
      'This Place Objects',
      '此地の風物',
    ],
    [
      'a verified name with its document',
      ({ settings }) => settings.feedback.identityCurrent('李雷', '11**********02'),
      '当前实名：李雷\n证件：11**********02',
      'Current verified name: 李雷\nID: 11**********02',
      '現在の認証名：李雷\n証件：11**********02',
    ],
    [
      'a verified name alone',
      ({ settings }) => settings.feedback.identityCurrent('李雷', ''),
      '当前实名：李雷',
      'Current verified name: 李雷',
      '現在の認証名：李雷',
    ],
  ];
  it.each(texts)('says %s in three languages', (_name, read, zh, en, ja) => {
    expect([ZH_CN_COPY, EN_COPY, JA_COPY].map(read)).toEqual([zh, en, ja]);
  });

  it('shows a chosen region only when there is one', () => {
    for (const { settings } of [ZH_CN_COPY, EN_COPY, JA_COPY]) {
      const hint = settings.territoryDisplayHint('');
      // Chinese and Japanese put a full-width colon before the region, English a plain one with a
      // space.
      expect(settings.territoryDisplayHint('山西 · 大同')).toMatch(/：山西 · 大同$|: 山西 · 大同$/);
      expect(hint).not.toMatch(/\s$/);
    }
  });

  it('falls back from the host to the stay to the seller in Chinese', () => {
    const { successBody } = ZH_CN_COPY.booking;
    // Splitting at a space keeps the line break, so the first piece runs from the opening sentence
    // to the name that was chosen.
    expect([successBody('', '云上小院'), successBody()].map((text) => text.split(' ')[0])).toEqual([
      '这次预订已提交。\n云上小院',
      '这次预订已提交。\n商家',
    ]);
  });
});
