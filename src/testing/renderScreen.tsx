import { render } from '@testing-library/react';
import type { ReactNode } from 'react';
import { MemoryRouter, Route, Routes, useLocation } from 'react-router';
import { LanguageProvider } from '#ui/i18n/LanguageProvider.tsx';

interface ScreenOptions {
  /** The address the screen is opened at, with its navigation state when it has one. */
  at?: string | { pathname: string; search?: string; hash?: string; state?: unknown };
  /** The route pattern that mounts it; every other address shows only where the screen went. */
  route?: string;
}

/** Renders a screen in the app's providers; `location()` tells where it navigated to. */
export function renderScreen(screen: ReactNode, { at = '/', route = '*' }: ScreenOptions = {}) {
  let current: ReturnType<typeof useLocation> | undefined;
  function LocationProbe() {
    current = useLocation();
    return null;
  }
  const view = render(
    <LanguageProvider>
      <MemoryRouter initialEntries={[at]}>
        <LocationProbe />
        <Routes>
          <Route path={route} element={screen} />
          {route !== '*' && <Route path="*" element={null} />}
        </Routes>
      </MemoryRouter>
    </LanguageProvider>,
  );
  const location = () => {
    if (!current) throw new Error('The router has not rendered yet.');
    return current;
  };
  return { ...view, location, path: () => location().pathname + location().search + location().hash };
}
