/*
 * Lets the language be switched in a section that stays hidden until the version is tapped often
 * enough. The hook counts the taps and holds the visibility for its caller; the section reads and
 * sets the locale itself. Nothing is stored, so the section is hidden again after the page is
 * left.
 */
import { useRef, useState } from 'react';
import { DEFAULT_FAILURE_MESSAGE } from '#core/api/types.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { LOCALE_LABELS, LOCALES } from '#ui/i18n/locale.ts';

const TAPS = 5;
const LONGEST_PAUSE_MS = 1200;

/** Five quick taps on the version show the lab, five more hide it. */
export function useLocaleLab() {
  const [isVisible, setIsVisible] = useState(false);
  const taps = useRef({ count: 0, lastAt: 0 });

  function registerVersionTap() {
    const now = Date.now();
    // Taps at 0, 500, 1000, 1500 and 2000 ms count from 1 to 5, and the fifth toggles. A pause of
    // 1200 ms or more starts again at 1. The count runs on after 5, so the tenth quick tap toggles
    // back.
    const count = now - taps.current.lastAt < LONGEST_PAUSE_MS ? taps.current.count + 1 : 1;
    taps.current = { count, lastAt: now };
    if (count % TAPS === 0) setIsVisible(!isVisible);
  }

  return { isVisible, registerVersionTap };
}

export function SettingsLocaleLabSection() {
  const { copy, locale, localeLabel, setLocale } = useI18n();
  const { localeLabSection, localeLabDescription, localeLabCurrent } = copy.settings;
  return (
    <section className="settings-lab" aria-label={localeLabSection}>
      <p className="paper-eyebrow">{localeLabSection}</p>
      <div className="paper-card">
        <p className="settings-hint">{localeLabDescription}</p>
        <p>{localeLabCurrent(localeLabel)}</p>
        <div className="settings-buttons">
          {Object.values(LOCALES).map((option) => (
            <button
              key={option}
              type="button"
              className="paper-choice"
              lang={option}
              aria-pressed={option === locale}
              onClick={() => setLocale(option).catch(() => browserFeedback.alert(DEFAULT_FAILURE_MESSAGE))}
            >
              {LOCALE_LABELS[option]}
            </button>
          ))}
        </div>
      </div>
    </section>
  );
}
