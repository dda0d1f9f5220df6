import { BUILD_ENV, type BuildSettings, isTruthySetting, setting } from './buildSettings.ts';
import { isNativeAndroid } from './nativeBridge.ts';

/** Where the client runs and how it presents itself. Every answer is computed afresh from the live page. */

export const DESKTOP_MIN_WIDTH = 900;
export const MOBILE_REVIEW_PORT = '5175';
export const SHOP_PATH = '/shop';
export const GUEST_FEED_PATH = '/guest/feed';

const REVIEW_SITE_MODES = ['ios_review', 'license_review', 'ecommerce_review', 'review'];
const MOBILE_AGENT_MARKS = ['iphone', 'ipad', 'ipod', 'android', 'mobile', 'tablet'];

const hasWindow = () => typeof window !== 'undefined';
const normalized = (text: unknown) =>
  String(text ?? '')
    .trim()
    .toLowerCase();

export type CommerceSurface = 'WEB' | 'IOS' | 'ANDROID';

// Switches

export const isCommerceDisabled = () => isTruthySetting(setting('IOS_REVIEW_NO_COMMERCE'));
export const isGoodsCommerceAllowed = () => isTruthySetting(setting('IOS_REVIEW_GOODS_COMMERCE'));
/** Nothing can be bought then, for nobody gets to the checkout, the payment or their orders. */
export const areGoodsClosed = () => isCommerceDisabled() && !isGoodsCommerceAllowed();
export const isReviewSiteMode = () => REVIEW_SITE_MODES.includes(normalized(setting('PUBLIC_SITE_MODE')));

export function isUgcDisabled(): boolean {
  return (
    isTruthySetting(setting('IOS_REVIEW_NO_UGC')) ||
    isTruthySetting(setting('DISABLE_UGC_SURFACES')) ||
    isMobileGuestForced()
  );
}

/** Only the exact text "true" counts, and only in a development build. */
export function isLocalWebReview(settings: BuildSettings = BUILD_ENV): boolean {
  return settings.DEV === true && settings.LOCAL_WEB_REVIEW === 'true';
}

// Platform tests

export const nativePlatformSurface = (): CommerceSurface => (isNativeAndroid() ? 'ANDROID' : 'IOS');

/** The flag that iOS sets for a page started from the home screen. */
export function isIosHomeScreenApp(): boolean {
  return hasWindow() && (window.navigator as { standalone?: unknown }).standalone === true;
}

export function isStandaloneDisplay(): boolean {
  if (!hasWindow()) return false;
  if (isIosHomeScreenApp()) return true;
  try {
    return window.matchMedia('(display-mode: standalone)').matches;
  } catch {
    return false;
  }
}

/** A phone or tablet by its user agent, or an iPad that calls itself a Mac. */
function isMobileUserAgent(): boolean {
  if (!hasWindow()) return false;
  const { userAgent, platform, maxTouchPoints } = window.navigator;
  const agent = normalized(userAgent);
  return (
    MOBILE_AGENT_MARKS.some((mark) => agent.includes(mark)) ||
    (normalized(platform) === 'macintel' && maxTouchPoints > 1)
  );
}

export function isMobileLikeDevice(): boolean {
  if (!hasWindow()) return false;
  return isMobileUserAgent() || (window.navigator.maxTouchPoints > 1 && window.innerWidth < DESKTOP_MIN_WIDTH);
}

/** `mobile` hides `forceMobile` unless it is empty. */
function asksForMobile(): boolean {
  const query = new URLSearchParams(window.location.search);
  return isTruthySetting(query.get('mobile') || query.get('forceMobile'));
}

const isHostOf = (host: string, family: string) => family !== '' && (host === family || host.endsWith(`.${family}`));

export const isIosWebHost = () => isHostOf(normalized(window.location.hostname), normalized(setting('IOS_WEB_HOST')));

export function isMobileGuestForced(): boolean {
  if (isTruthySetting(setting('FORCE_MOBILE_GUEST')) || isReviewSiteMode()) return true;
  if (!hasWindow()) return false;
  if (isIosWebHost()) return true;
  if (window.location.port.trim() === MOBILE_REVIEW_PORT && !isLocalWebReview()) return true;
  return isStandaloneDisplay() || asksForMobile();
}

export function isMobilePresentation(): boolean {
  if (isTruthySetting(setting('FORCE_MOBILE_GUEST'))) return true;
  if (!hasWindow()) return false;
  return isStandaloneDisplay() || asksForMobile() || isMobileLikeDevice();
}

export function isDesktopViewport(): boolean {
  if (!hasWindow() || isMobilePresentation()) return false;
  return window.innerWidth >= DESKTOP_MIN_WIDTH && !isMobileUserAgent();
}

/** Of a screen that has a wide layout too, every window shows the phone's; the wide ones wait in `unrouted/`. */
export const isMobileLayout = () => hasWindow();

// Site mode and home paths

export function isOfficialWebHost(host: string): boolean {
  const domain = normalized(setting('OFFICIAL_WEB_DOMAIN'));
  if (!domain) return false;
  const name = normalized(host);
  return [domain, `www.${domain}`, `app.${domain}`].includes(name) || name.endsWith(`.app.${domain}`);
}

export const isWebSiteMode = () => hasWindow() && (isLocalWebReview() || isOfficialWebHost(window.location.hostname));
export const resolveHomePath = () => (isWebSiteMode() ? SHOP_PATH : GUEST_FEED_PATH);
export const resolveEntryHomePath = resolveHomePath;

export function isEntrySurfacePath(path: string): boolean {
  return path.trim().startsWith('/guest/') || (isWebSiteMode() && path === SHOP_PATH);
}

export function mobileFeedUrl(query: string): string {
  const params = new URLSearchParams(query);
  params.delete('introTarget');
  params.set('mobile', '1');
  params.set('intro', 'done');
  return `${GUEST_FEED_PATH}?${params}`;
}

// Commerce mode

export interface CommerceCapabilities {
  webMode?: unknown;
  iosMode?: unknown;
  androidMode?: unknown;
}

const MODE_FIELDS = { WEB: 'webMode', IOS: 'iosMode', ANDROID: 'androidMode' } as const;

export function commerceModeForSurface(
  capabilities: CommerceCapabilities | null | undefined,
  surface: string,
): 'TRANSACTION' | 'CONSULTATION' {
  const field = Object.hasOwn(MODE_FIELDS, surface) ? MODE_FIELDS[surface as CommerceSurface] : undefined;
  return field && capabilities?.[field] === 'TRANSACTION' ? 'TRANSACTION' : 'CONSULTATION';
}

// Ivory tone of the web site

const DARK_PATHS = ['/', '/shop', '/commerce', '/login', '/products', '/guest/me', '/guest/settings'];
const DARK_DETAIL_PAGE = /^\/(?:(?:stories|story|creators|habitats|habitat|hotels|performances)\/|travel\/[^/]+$)/;

export const withoutTrailingSlashes = (path: string) => path.replace(/\/+$/, '') || '/';

export function isIvoryTonePath(path: string): boolean {
  const page = withoutTrailingSlashes(path);
  return !DARK_PATHS.includes(page) && !DARK_DETAIL_PAGE.test(page);
}
