import { StrictMode } from 'react';
import { createRoot } from 'react-dom/client';
import { loadCatalogue } from '#ui/i18n/catalogues.ts';
import { LanguageProvider } from '#ui/i18n/LanguageProvider.tsx';
import { readStoredLocale } from '#ui/i18n/locale.ts';
import { loadFonts } from '#ui/theme/fonts.ts';
import '#ui/theme/theme.css';
import { AppFrame } from './AppFrame.tsx';
import { preloadWayToFeed } from './routes.tsx';

/** Draws the whole client into the page, once. */
export async function mountApplication(root: HTMLElement): Promise<void> {
  preloadWayToFeed();
  // The first screen already speaks the person's language.
  await loadCatalogue(readStoredLocale());

  createRoot(root).render(
    <StrictMode>
      <LanguageProvider>
        <AppFrame />
      </LanguageProvider>
    </StrictMode>,
  );
  loadFonts();
}
