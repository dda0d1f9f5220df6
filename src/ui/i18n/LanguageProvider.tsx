import { createContext, type ReactNode, useContext, useEffect, useMemo, useRef, useState } from 'react';
import { loadCatalogue, loadedCatalogue } from './catalogues.ts';
import type { CopyCatalogue } from './copyCatalogue.ts';
import {
  brandName,
  consoleBrandName,
  LOCALE_LABELS,
  type Locale,
  normalizeLocale,
  readStoredLocale,
  storeLocale,
} from './locale.ts';

export interface I18nContextValue {
  readonly locale: Locale;
  readonly copy: CopyCatalogue;
  readonly localeLabel: string;
  readonly brand: { readonly homeLogo: string; readonly runtime: string; readonly console: string };
  /** Fetches the language's texts when needed, then changes every reader at once; rejects when they can't be had. */
  readonly setLocale: (value?: unknown) => Promise<void>;
}

const I18nContext = createContext<I18nContextValue | null>(null);

/** The stored language's texts must be there before this mounts: see loadCatalogue. */
export function LanguageProvider({ children }: { children: ReactNode }) {
  const [locale, changeLocale] = useState(readStoredLocale);
  const latestChoice = useRef(locale);

  const value = useMemo<I18nContextValue>(
    () => ({
      locale,
      copy: loadedCatalogue(locale),
      localeLabel: LOCALE_LABELS[locale],
      brand: {
        homeLogo: brandName(locale, 'home_logo'),
        runtime: brandName(locale),
        console: consoleBrandName(locale),
      },
      async setLocale(choice) {
        const next = normalizeLocale(choice);
        latestChoice.current = next;
        await loadCatalogue(next);
        // Texts that took longer to arrive must not undo a later choice.
        if (latestChoice.current === next) changeLocale(next);
      },
    }),
    [locale],
  );

  useEffect(() => {
    document.documentElement.lang = locale;
    document.documentElement.dataset.locale = locale;
    storeLocale(locale);
  }, [locale]);

  return <I18nContext value={value}>{children}</I18nContext>;
}

export function useI18n(): I18nContextValue {
  const value = useContext(I18nContext);
  if (!value) throw new Error('useI18n must be used within LanguageProvider');
  return value;
}
