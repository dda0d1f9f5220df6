import { isNativePlatform } from '#platform/nativeBridge.ts';
import { isIosWebHost, isMobileLikeDevice, isStandaloneDisplay, MOBILE_REVIEW_PORT } from '#platform/surface.ts';

/**
 * Runs before any style of the application applies, so that a phone never sees a scroll bar flash by. It goes by the
 * address and the browser; a build that forces the phone's presentation keeps a desktop's scroll bars.
 */
export function prepareDocument(): void {
  const { port, search } = window.location;
  const query = new URLSearchParams(search);
  const wish = (query.get('mobile') || query.get('forceMobile') || '').toLowerCase();
  const isIosLook = isIosWebHost() || port === MOBILE_REVIEW_PORT || wish === '1' || wish === 'true';

  if (isIosLook || isStandaloneDisplay() || isMobileLikeDevice()) document.documentElement.dataset.mobileShell = 'true';
  // An app keeps its size; in a browser, whoever needs larger text may zoom.
  if (!isStandaloneDisplay() && !isNativePlatform()) {
    document
      .querySelector('meta[name="viewport"]')
      ?.setAttribute('content', 'width=device-width, initial-scale=1.0, viewport-fit=cover');
  }
  const href = isIosLook ? '/manifest-ios.json' : '/manifest.json';
  document.head.append(Object.assign(document.createElement('link'), { rel: 'manifest', href }));
}
