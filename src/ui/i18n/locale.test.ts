/*
 * Checks how loose language tags become one of the three locales, how a stored choice is read, and
 * which brand names follow from it.
 */
import { describe, expect, it, vi } from 'vitest';
import { BRISEL_APP_LOCALE, brandName, consoleBrandName, normalizeLocale, readStoredLocale } from './locale.ts';

describe('locale', () => {
  // Tags match whole, after trimming and lower-casing: "en-AU" is not in the table and gives
  // Chinese, although it begins with "en". "constructor" shows that names inherited by objects are
  // not taken for tags.
  it.each([
    ['zh-Hans-CN', 'zh-CN'],
    [' ZH-cn ', 'zh-CN'],
    ['EN-US', 'en'],
    ['en-gb', 'en'],
    ['ja-JP', 'ja'],
    ['zh-TW', 'zh-CN'],
    ['en-AU', 'zh-CN'],
    ['english', 'zh-CN'],
    ['constructor', 'zh-CN'],
    ['', 'zh-CN'],
    [null, 'zh-CN'],
    [0, 'zh-CN'],
  ])('reads %j as %s', (value, locale) => {
    expect(normalizeLocale(value)).toBe(locale);
  });

  it('starts in Chinese when the storage cannot be read', () => {
    localStorage.setItem(BRISEL_APP_LOCALE, 'en');
    expect(readStoredLocale()).toBe('en');
    // The value "en" is still stored, so the Chinese result below can only come from the failed
    // read. The spy sits on the prototype, where localStorage finds its methods.
    vi.spyOn(Storage.prototype, 'getItem').mockImplementation(() => {
      throw new Error('blocked');
    });
    expect(readStoredLocale()).toBe('zh-CN');
  });

  it.each([
    ['zh-cn', 'BRISEL QuenloTavrin', 'QuenloTavrin', 'QuenloTavrin控制台'],
    ['en', 'BRISEL', 'BRISEL', 'BRISEL Console'],
    ['ja', 'BRISEL', 'BRISEL', 'BRISEL コンソール'],
    [undefined, 'BRISEL QuenloTavrin', 'QuenloTavrin', 'QuenloTavrin控制台'],
  ])('names the brand in %s', (locale, homeLogo, runtime, console) => {
    expect([brandName(locale, 'home_logo'), brandName(locale), consoleBrandName(locale)]).toEqual([
      homeLogo,
      runtime,
      console,
    ]);
  });
});
