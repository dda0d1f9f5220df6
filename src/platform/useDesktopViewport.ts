import { useEffect, useState } from 'react';
import { isDesktopViewport, isUgcDisabled } from './surface.ts';

export function useDesktopViewport(): boolean {
  const [isDesktop, setDesktop] = useState(isDesktopViewport);
  useEffect(() => {
    const update = () => setDesktop(isDesktopViewport());
    update();
    window.addEventListener('resize', update);
    return () => window.removeEventListener('resize', update);
  }, []);
  return isDesktop;
}

/**
 * Whether works and creators are shown on their public web pages (else on the guest pages). Both
 * redirects between the two ask this one question, so that neither sends a visitor back to the other.
 */
export function usePublicPages(): boolean {
  return useDesktopViewport() && !isUgcDisabled();
}
