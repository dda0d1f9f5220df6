/*
 * Runs `prepareDocument` against a made-up window and checks three outcomes: the mobile mark on
 * the root element, the manifest link and whether the viewport still forbids zooming. `open`
 * resets the document, stubs the window and returns these outcomes as plain values. The table
 * shows that mark and manifest are decided apart: the iOS host, the port or a query brings both,
 * while the device or a standalone display brings only the mark.
 */
import { expect, test, vi } from 'vitest';
import { buildWith } from '#testing/buildWith.ts';
import { prepareDocument } from './prepareDocument.ts';

const DESKTOP = { userAgent: 'Mozilla/5.0 (X11; Linux x86_64)', platform: 'Linux x86_64', maxTouchPoints: 0 };
const PHONE = { userAgent: 'Mozilla/5.0 (iPhone; CPU iPhone OS 19_0)', platform: 'iPhone', maxTouchPoints: 5 };
/**
 * Names a Mac in both strings, so that only the touch points tell it from one.
 */
const IPAD = { userAgent: 'Mozilla/5.0 (Macintosh)', platform: 'MacIntel', maxTouchPoints: 5 };

interface Browser {
  navigator?: object;
  innerWidth?: number;
  isStandalone?: boolean;
}

/**
 * A given `navigator` replaces DESKTOP whole and isn't merged with it: `{ maxTouchPoints: 2 }`
 * leaves no user agent and no platform.
 */
function open(address: string, { navigator = DESKTOP, innerWidth = 1440, isStandalone = false }: Browser = {}) {
  buildWith({ IOS_WEB_HOST: 'ios.example' });
  // `prepareDocument` sets the mark but doesn't take it away, so one left from an earlier row
  // would make a desktop look mobile.
  delete document.documentElement.dataset.mobileShell;
  document.head.innerHTML = '<meta name="viewport" content="width=device-width, user-scalable=no">';
  const matchMedia = () => ({ matches: isStandalone });
  vi.stubGlobal('window', { location: new URL(address), navigator, innerWidth, matchMedia });
  prepareDocument();
  return {
    isMarked: document.documentElement.dataset.mobileShell === 'true',
    manifest: document.querySelector('link[rel="manifest"]')?.getAttribute('href'),
    mayZoom: !document.querySelector('meta[name="viewport"][content*="user-scalable=no"]'),
  };
}

// An empty `mobile` falls through to `forceMobile`, while `mobile=0` is a non-empty string and
// hides it. The rows with 899 and 900 pin the width from which a touch screen no longer counts as
// mobile.
test.each<[string, string, Browser | undefined, boolean, string]>([
  ['a desktop browser', 'https://site.example/', undefined, false, '/manifest.json'],
  ['the iOS host', 'https://IOS.example/', undefined, true, '/manifest-ios.json'],
  ['a host below it', 'https://new.ios.example/', undefined, true, '/manifest-ios.json'],
  ['a host that only ends alike', 'https://notios.example/', undefined, false, '/manifest.json'],
  ['the review port', 'http://site.example:5175/', undefined, true, '/manifest-ios.json'],
  ['mobile=TRUE', 'https://site.example/?mobile=TRUE', undefined, true, '/manifest-ios.json'],
  ['mobile=yes', 'https://site.example/?mobile=yes', undefined, false, '/manifest.json'],
  ['forceMobile', 'https://site.example/?mobile=&forceMobile=1', undefined, true, '/manifest-ios.json'],
  ['forceMobile behind mobile=0', 'https://site.example/?mobile=0&forceMobile=1', undefined, false, '/manifest.json'],
  ['a standalone display', 'https://site.example/', { isStandalone: true }, true, '/manifest.json'],
  ['an iOS home-screen app', 'https://site.example/', { navigator: { standalone: true } }, true, '/manifest.json'],
  ['a phone', 'https://site.example/', { navigator: PHONE }, true, '/manifest.json'],
  ['an iPad that calls itself a Mac', 'https://site.example/', { navigator: IPAD }, true, '/manifest.json'],
  [
    'a narrow touch screen',
    'https://site.example/',
    { navigator: { maxTouchPoints: 2 }, innerWidth: 899 },
    true,
    '/manifest.json',
  ],
  [
    'a wide touch screen',
    'https://site.example/',
    { navigator: { maxTouchPoints: 2 }, innerWidth: 900 },
    false,
    '/manifest.json',
  ],
])('%s', (_, address, browser, isMarked, manifest) => {
  expect(open(address, browser)).toMatchObject({ isMarked, manifest });
});

// The viewport set up by `open` forbids zooming, so `true` shows that its content was replaced and
// `false` that it was left as it stood.
test('a browser may zoom the page, an installed app may not', () => {
  expect(open('https://site.example/', { navigator: PHONE }).mayZoom).toBe(true);
  expect(open('https://site.example/', { navigator: PHONE, isStandalone: true }).mayZoom).toBe(false);
});
