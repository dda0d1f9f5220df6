/*
 * Turns any value into one of three supported locales and derives the brand names from it.
 * Reading, storing and naming all pass through normalizeLocale, so callers may hand over raw tags,
 * and the storage receives only supported ones.
 */
import { deviceStorage } from '#platform/storage.ts';

export const LOCALES = Object.freeze({ ZH_CN: 'zh-CN', EN: 'en', JA: 'ja' } as const);
export type Locale = (typeof LOCALES)[keyof typeof LOCALES];

export const DEFAULT_LOCALE: Locale = LOCALES.ZH_CN;
export const BRISEL_APP_LOCALE = 'BRISEL_APP_LOCALE';

/**
 * Keys must be in lower case, since the lookup lowers the tag first. Regions are listed one by
 * one; there is no fallback from "en-au" to "en".
 */
const LOCALE_ALIASES: ReadonlyMap<string, Locale> = new Map([
  ['zh', LOCALES.ZH_CN],
  ['zh-cn', LOCALES.ZH_CN],
  ['zh-hans', LOCALES.ZH_CN],
  ['zh-hans-cn', LOCALES.ZH_CN],
  ['en', LOCALES.EN],
  ['en-us', LOCALES.EN],
  ['en-gb', LOCALES.EN],
  ['ja', LOCALES.JA],
  ['ja-jp', LOCALES.JA],
]);

/** Each language under its own name, whatever language the reader is in. */
export const LOCALE_LABELS: Readonly<Record<Locale, string>> = Object.freeze({
  'zh-CN': '简体中文',
  en: 'English',
  ja: '日本語',
});

/**
 * Never fails for a missing or unknown tag: null, 0 and "" become an empty tag, which has no alias
 * and gives the default. " ZH-cn " becomes "zh-cn" and then "zh-CN".
 */
export function normalizeLocale(value?: unknown): Locale {
  const tag = String(value || '')
    .trim()
    .toLowerCase();
  return LOCALE_ALIASES.get(tag) ?? DEFAULT_LOCALE;
}

export const readStoredLocale = (): Locale => normalizeLocale(deviceStorage.read(BRISEL_APP_LOCALE));

export function storeLocale(value: unknown): void {
  deviceStorage.write(BRISEL_APP_LOCALE, normalizeLocale(value));
}

/** The Latin brand stands alone outside Chinese; only Chinese has a long form for the home logo. */
export function brandName(locale: unknown, context = 'default'): string {
  if (normalizeLocale(locale) !== LOCALES.ZH_CN) return 'BRISEL';
  // Any context other than "home_logo" gets the short name.
  return context === 'home_logo' ? 'BRISEL QuenloTavrin' : 'QuenloTavrin';
}

const CONSOLE_BRAND_NAMES: Readonly<Record<Locale, string>> = {
  'zh-CN': 'QuenloTavrin控制台',
  en: 'BRISEL Console',
  ja: 'BRISEL コンソール',
};

export const consoleBrandName = (locale?: unknown) => CONSOLE_BRAND_NAMES[normalizeLocale(locale)];
