import { StrictMode } from 'react';
import { createRoot } from 'react-dom/client';
import { loadFonts } from '../ui/fonts.ts';
import { loadCatalogue } from '../ui/i18n/catalogues.ts';
import { LanguageProvider } from '../ui/i18n/LanguageProvider.tsx';
import { readStoredLocale } from '../ui/i18n/locale.ts';
import '../ui/theme.css';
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
