import type { CopyCatalogue } from './copyCatalogue.ts';
import { LOCALES, type Locale } from './locale.ts';
import { ZH_CN_COPY } from './zhCN/zhCnCopy.ts';

/**
 * The texts that follow the language; all others are Chinese and stand where they are shown. Chinese comes with the
 * application, another language is fetched when somebody reads in it.
 */
const COPY_CATALOGUES = new Map<Locale, CopyCatalogue>([[LOCALES.ZH_CN, ZH_CN_COPY]]);

async function fetchCatalogue(locale: Locale): Promise<CopyCatalogue> {
  if (locale === LOCALES.EN) return (await import('./en/enCopy.ts')).EN_COPY;
  if (locale === LOCALES.JA) return (await import('./ja/jaCopy.ts')).JA_COPY;
  return ZH_CN_COPY;
}

/** Has a language's texts ready, so that everything after it can read them at once. */
export async function loadCatalogue(locale: Locale): Promise<void> {
  if (!COPY_CATALOGUES.has(locale)) COPY_CATALOGUES.set(locale, await fetchCatalogue(locale));
}

export function loadedCatalogue(locale: Locale): CopyCatalogue {
  const copy = COPY_CATALOGUES.get(locale);
  if (!copy) throw new Error(`The texts of "${locale}" must be loaded (loadCatalogue) before they are read`);
  return copy;
}
