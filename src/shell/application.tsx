import { StrictMode } from 'react';
import { createRoot } from 'react-dom/client';
import { waitForFirstPicture } from '#core/firstPicture.ts';
import { loadCatalogue } from '#ui/i18n/catalogues.ts';
import { LanguageProvider } from '#ui/i18n/LanguageProvider.tsx';
import { readStoredLocale } from '#ui/i18n/locale.ts';
import '#ui/theme/theme.css';
import { AppFrame } from './AppFrame.tsx';
import { preloadOpenedScreen } from './routes.tsx';

/** Draws the whole client into the page, once. */
export async function mountApplication(root: HTMLElement): Promise<void> {
  // The first screen already speaks the person's language.
  await Promise.all([loadCatalogue(readStoredLocale()), preloadOpenedScreen()]);
  waitForFirstPicture();

  createRoot(root).render(
    <StrictMode>
      <LanguageProvider>
        <AppFrame />
      </LanguageProvider>
    </StrictMode>,
  );
}
