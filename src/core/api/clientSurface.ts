import { setting } from '#platform/buildSettings.ts';
import { isNativeAndroid, isNativePlatform } from '#platform/nativeBridge.ts';
import { isIosHomeScreenApp } from '#platform/surface.ts';

const FIXED_SURFACES = ['IOS_APP', 'MOBILE_WEB', 'FORMAL_WEB', 'HQ_WEB'];

/** The client surface that the server is told with every request. */
export function resolveClientSurface(): string {
  if (isNativeAndroid()) return 'ANDROID_APP';
  const fixed = setting('CLIENT_SURFACE').trim().toUpperCase();
  if (FIXED_SURFACES.includes(fixed)) return fixed;
  if (typeof window === 'undefined') return 'FORMAL_WEB';
  if (isNativePlatform()) return 'IOS_APP';
  const { pathname, search } = window.location;
  if (pathname.startsWith('/web/platform') || pathname.startsWith('/platform')) return 'HQ_WEB';
  // Narrower than the presentation tests on purpose: the server tells these clients apart by it.
  const isMobileWeb =
    setting('FORCE_MOBILE_GUEST').trim().toLowerCase() === 'true' ||
    new URLSearchParams(search).get('mobile') === '1' ||
    isIosHomeScreenApp();
  return isMobileWeb ? 'MOBILE_WEB' : 'FORMAL_WEB';
}
