import { useSyncExternalStore } from 'react';

/** An iPad, also one that calls itself a Mac, or another touch screen of its size. */
function isIpadLayout(): boolean {
  const { userAgent, platform, maxTouchPoints } = window.navigator;
  const { width, height } = window.screen;
  const isLargeTouchScreen = maxTouchPoints > 1 && Math.max(width, height) >= 900 && Math.min(width, height) >= 600;
  return userAgent.includes('iPad') || (platform === 'MacIntel' && maxTouchPoints > 1) || isLargeTouchScreen;
}

function subscribe(change: () => void) {
  window.addEventListener('resize', change);
  window.addEventListener('orientationchange', change);
  window.visualViewport?.addEventListener('resize', change);
  return () => {
    window.removeEventListener('resize', change);
    window.removeEventListener('orientationchange', change);
    window.visualViewport?.removeEventListener('resize', change);
  };
}

export const useIpadLayout = (): boolean => useSyncExternalStore(subscribe, isIpadLayout);
