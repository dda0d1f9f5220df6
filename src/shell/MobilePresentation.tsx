/*
 * Writes the state of the mobile presentation to data attributes and a custom property on the root
 * element, where style sheets can read it. Layout effects do this before the browser paints. Three
 * of them split the work by how often it changes: the presentation mark with enabled, the page
 * with each address, the environment with window and display events. Turning enabled off or
 * unmounting removes everything again.
 */
import { type ReactNode, useLayoutEffect } from 'react';
import { useLocation } from 'react-router';
import { isNativePlatform, nativePlatformName } from '#platform/nativeBridge.ts';
import { isStandaloneDisplay } from '#platform/surface.ts';
import { OpeningOverlay } from './OpeningOverlay.tsx';
import './MobilePresentation.css';

const SCREEN_HEIGHT = '--m31-opening-screen-height';
/**
 * The cleanup deletes exactly these, so a mark added to markEnvironment must be named here as
 * well.
 */
const ENVIRONMENT_MARKS = ['mobileNative', 'mobilePlatform', 'mobileStandalone'];

interface MobilePresentationProps {
  enabled: boolean;
  children: ReactNode;
}

/** Marks the page for the mobile style sheet, before it is painted. Takes no part in the layout itself. */
export function MobilePresentation({ enabled, children }: MobilePresentationProps) {
  useMobileMarks(enabled);
  return (
    <>
      <div className={enabled ? 'mobile-doruz31' : undefined} style={{ display: 'contents' }}>
        {children}
      </div>
      <OpeningOverlay />
    </>
  );
}

function useMobileMarks(enabled: boolean) {
  const { pathname } = useLocation();

  useLayoutEffect(() => {
    if (!enabled) return;
    const { dataset } = document.documentElement;
    dataset.mobilePresentation = 'doruz31';
    return () => {
      delete dataset.mobilePresentation;
      // The page's mark is set by the next effect but removed here, so that a change of address
      // overwrites it without a gap.
      delete dataset.mobilePage;
    };
  }, [enabled]);

  useLayoutEffect(() => {
    if (enabled) document.documentElement.dataset.mobilePage = pathname;
  }, [enabled, pathname]);

  useLayoutEffect(() => {
    if (!enabled) return;
    // Where matchMedia is absent, display stays undefined and the resize listeners work alone.
    const display = window.matchMedia?.('(display-mode: standalone)');
    markEnvironment();
    window.addEventListener('resize', markEnvironment);
    // The visual viewport can change its size while the window keeps its own, for example when
    // zooming.
    window.visualViewport?.addEventListener('resize', markEnvironment);
    display?.addEventListener('change', markEnvironment);
    return () => {
      window.removeEventListener('resize', markEnvironment);
      window.visualViewport?.removeEventListener('resize', markEnvironment);
      display?.removeEventListener('change', markEnvironment);
      for (const mark of ENVIRONMENT_MARKS) delete document.documentElement.dataset[mark];
      document.documentElement.style.removeProperty(SCREEN_HEIGHT);
    };
  }, [enabled]);
}

/**
 * Measures everything anew on each call, so it can serve as the listener for all three events;
 * being one lasting function, it can also be removed again.
 */
function markEnvironment() {
  const { dataset, style } = document.documentElement;
  const isNative = isNativePlatform();
  // A native app counts as standalone, so on iOS it gets the screen height too.
  const isStandalone = isNative || isStandaloneDisplay();
  dataset.mobileNative = String(isNative);
  dataset.mobilePlatform = isNative ? nativePlatformName() : 'web';
  dataset.mobileStandalone = String(isStandalone);

  // Standalone iOS pages report a height without the strip behind the home indicator.
  if (isStandalone && /iPhone|iPad|iPod/.test(navigator.userAgent)) {
    style.setProperty(SCREEN_HEIGHT, `${Math.max(window.innerHeight, window.screen.height)}px`);
  } else {
    // Clears a height set earlier, for when the display stops being standalone.
    style.removeProperty(SCREEN_HEIGHT);
  }
}
