/*
 * Checks how settings, address and device together decide the presentation, the guest mode and the
 * site mode, along with the paths and commerce modes that hang on them. `buildWith` sets the
 * build's values and `browserAt` replaces the window. The functions compute their answer at each
 * call, so both must run before the question is asked.
 */
import { expect, test, vi } from 'vitest';
import { buildWith } from '#testing/buildWith.ts';
import { isNativeAndroid } from './nativeBridge.ts';
import {
  commerceModeForSurface,
  isIvoryTonePath,
  isLocalWebReview,
  isMobileGuestForced,
  isMobileLayout,
  isMobilePresentation,
  isOfficialWebHost,
  isUgcDisabled,
  isWebSiteMode,
  mobileFeedUrl,
} from './surface.ts';

/**
 * The release values would force the guest mode before the address or the device is looked at.
 */
const NOTHING_FORCED = { FORCE_MOBILE_GUEST: '', IOS_REVIEW_NO_UGC: '', DISABLE_UGC_SURFACES: '' };

/**
 * By default a desktop without touch, so that the address alone makes the difference.
 */
function browserAt(
  address: string,
  navigator: object = { userAgent: 'X11; Linux', platform: 'Linux', maxTouchPoints: 0 },
) {
  // A URL can stand in for the location, since hostname, port and search are all that is read of
  // it.
  vi.stubGlobal('window', {
    location: new URL(address),
    navigator,
    innerWidth: 1440,
    // A match would count as a standalone display and make every address mobile.
    matchMedia: () => ({ matches: false }),
  });
}

// FORCE_MOBILE_GUEST is '1' and settles the first two answers before a window is needed.
test('the release build forces the mobile presentation and hides user content', () => {
  expect([isMobilePresentation(), isMobileGuestForced(), isUgcDisabled(), isWebSiteMode()]).toEqual([
    true,
    true,
    true,
    false,
  ]);
});

// ' YES' is trimmed and lowercased before it counts. `mobile=0` is a filled text and hides
// `forceMobile`, while an empty `mobile` lets it through. The host and the port force the guest
// mode only, not the presentation. 'notios.example' lacks the dot before the family name.
test.each([
  // address, mobile presentation, mobile guest mode
  ['https://site.example/', false, false],
  ['https://site.example/?mobile=%20YES', true, true],
  ['https://site.example/?mobile=0&forceMobile=1', false, false],
  ['https://site.example/?mobile=&forceMobile=on', true, true],
  ['https://new.ios.example/', false, true],
  ['https://notios.example/', false, false],
  ['http://site.example:5175/', false, true],
])('%s with nothing forced', (address, presentation, guestMode) => {
  buildWith({ ...NOTHING_FORCED, IOS_WEB_HOST: 'ios.example' });
  browserAt(address);
  expect([isMobilePresentation(), isMobileGuestForced()]).toEqual([presentation, guestMode]);
});

// Even `mobile=0` changes nothing here, for the layout asks only whether there is a window.
test('a screen with two layouts takes the phone one in every window', () => {
  buildWith(NOTHING_FORCED);
  browserAt('https://site.example/?mobile=0');
  expect(isMobileLayout()).toBe(true);
});

// The width is 1440, so the user agent decides, not the touch points. The guest mode never asks
// about the device.
test('a phone gets the mobile presentation, but only hosts and settings force the guest mode', () => {
  buildWith(NOTHING_FORCED);
  browserAt('https://site.example/', { userAgent: 'Mozilla/5.0 (iPhone)', platform: 'iPhone', maxTouchPoints: 5 });
  expect([isMobilePresentation(), isMobileGuestForced(), isUgcDisabled()]).toEqual([true, false, false]);
});

// The mode is trimmed and lowercased before it is looked up.
test('a review site mode forces the guest mode', () => {
  buildWith({ ...NOTHING_FORCED, PUBLIC_SITE_MODE: ' License_Review ' });
  expect(isMobileGuestForced()).toBe(true);
});

// Directly below the domain only `www` and `app` belong to it; below `app` any depth does. The
// comparison ignores case.
test('the official host family', () => {
  buildWith({ OFFICIAL_WEB_DOMAIN: 'site.example' });
  const hosts = ['SITE.example', 'www.site.example', 'app.site.example', 'a.b.app.site.example'];
  expect(hosts.filter(isOfficialWebHost)).toEqual(hosts);
  expect(['m.site.example', 'evilsite.example', 'app.site.example.evil', ''].filter(isOfficialWebHost)).toEqual([]);
});

// '1' is truthy for the other switches, but this one compares with 'true' itself.
test('local web review counts in a development build only, and only as the exact text', () => {
  const settings = { DEV: true, PROD: false, MODE: 'development', BASE_URL: '/', SSR: false };
  expect(isLocalWebReview({ ...settings, LOCAL_WEB_REVIEW: 'true' })).toBe(true);
  expect(isLocalWebReview({ ...settings, LOCAL_WEB_REVIEW: '1' })).toBe(false);
  expect(isLocalWebReview({ ...settings, DEV: false, LOCAL_WEB_REVIEW: 'true' })).toBe(false);
});

// Setting `mobile` overwrites its value in place, so it stays ahead of `a`, while the new `intro`
// goes to the end.
test('the address of the feed keeps what the query held', () => {
  expect(mobileFeedUrl('introTarget=%2Fx&mobile=0&a=1')).toBe('/guest/feed?mobile=1&a=1&intro=done');
});

// Modes must match in case. 'constructor' is a name that every plain object inherits, so the
// lookup accepts own fields only.
test.each([
  [null, 'WEB', 'CONSULTATION'],
  [{ iosMode: 'TRANSACTION' }, 'IOS', 'TRANSACTION'],
  [{ iosMode: 'transaction' }, 'IOS', 'CONSULTATION'],
  [{ iosMode: 'TRANSACTION' }, 'WEB', 'CONSULTATION'],
  [{ iosMode: 'TRANSACTION' }, 'constructor', 'CONSULTATION'],
])('commerce mode of %o on %s', (capabilities, surface, mode) => {
  expect(commerceModeForSurface(capabilities, surface)).toBe(mode);
});

// Trailing slashes are dropped first, so '/login/' is '/login'. '/products' is dark only as a
// whole path, and a travel page only with a single segment after it: '/travel/abc' is dark,
// '/travel/abc/gallery' is not.
test('the ivory tone leaves the dark public pages alone', () => {
  const dark = ['/', '/shop', '/login/', '/guest/me/', '/stories/1', '/creators/1', '/travel/abc'];
  const ivory = ['/travel', '/travel/abc/gallery', '/products/abc', '/guest/orders', '/privacy'];
  expect(dark.filter(isIvoryTonePath)).toEqual([]);
  expect(ivory.filter(isIvoryTonePath)).toEqual(ivory);
});

// Only the boolean true counts as native, not the text. A throwing `getPlatform` gives an empty
// name. Null, unlike undefined, doesn't fall back to the real bridge.
test('a bridge that is missing or refuses to answer is no Android shell', () => {
  const refuse = () => {
    throw new Error();
  };
  expect(isNativeAndroid({ isNativePlatform: () => true, getPlatform: () => 'android' })).toBe(true);
  expect(isNativeAndroid({ isNativePlatform: () => 'true', getPlatform: () => 'android' })).toBe(false);
  expect(isNativeAndroid({ isNativePlatform: () => true, getPlatform: refuse })).toBe(false);
  expect(isNativeAndroid(null)).toBe(false);
});
