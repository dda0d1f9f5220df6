import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { fillPage, siteFiles } from './sitePage.ts';

const DESKTOP = { userAgent: 'Mozilla/5.0 (X11; Linux x86_64)', platform: 'Linux x86_64', maxTouchPoints: 0 };
const PHONE = { userAgent: 'Mozilla/5.0 (iPhone; CPU iPhone OS 19_0)', platform: 'iPhone', maxTouchPoints: 5 };
const IPAD = { userAgent: 'Mozilla/5.0 (Macintosh)', platform: 'MacIntel', maxTouchPoints: 5 };

interface Browser {
  navigator?: object;
  innerWidth?: number;
  isStandalone?: boolean;
}

/** Runs the page's boot script as a browser at that address would. */
function boot(address: string, { navigator = DESKTOP, innerWidth = 1440, isStandalone = false }: Browser = {}) {
  const html = fillPage(readFileSync('index.html', 'utf8'), { IOS_WEB_HOST: 'ios.example' });
  const page = new DOMParser().parseFromString(html, 'text/html');
  const script = page.querySelector('script[data-boot]')?.textContent ?? '';
  const browser = { location: new URL(address), navigator, innerWidth, matchMedia: () => ({ matches: isStandalone }) };
  new Function('window', 'document', script)(browser, page);
  return {
    isMarked: page.documentElement.getAttribute('data-mobile-shell') === 'true',
    manifest: page.querySelector('link[rel="manifest"]')?.getAttribute('href'),
    mayZoom: !page.querySelector('meta[name="viewport"][content*="user-scalable=no"]'),
  };
}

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
  expect(boot(address, browser)).toMatchObject({ isMarked, manifest });
});

test('a browser may zoom the page, an installed app may not', () => {
  expect(boot('https://site.example/', { navigator: PHONE }).mayZoom).toBe(true);
  expect(boot('https://site.example/', { navigator: PHONE, isStandalone: true }).mayZoom).toBe(false);
});

test('without an iOS host no host is taken for one', () => {
  const page = fillPage("var host = '%IOS_WEB_HOST%';", {});
  expect(page).toBe('var host = "";');
});

test('the manifests carry the tagline of the deployment', () => {
  expect(JSON.parse(siteFiles({ BRAND_TAGLINE: '山河有声。' })['manifest-ios.json'] ?? '')).toMatchObject({
    name: 'QuenloTavrin iOS',
    description: '山河有声。以仿 App 界面浏览民俗内容、Tavrin人物、在地旅行与风物。',
    start_url: '/?mobile=1',
  });
});

test('the privacy page names the operator as plain text, and its checksum follows the wording', () => {
  const [one, other] = ['山河<b>文化', '别家公司'].map((OPERATOR_COMPANY_NAME) => {
    const html = siteFiles({ OPERATOR_COMPANY_NAME })['legal/privacy-policy.html'] ?? '';
    return new DOMParser().parseFromString(html, 'text/html');
  });
  expect(one?.body.textContent).toContain('个人信息处理者：山河<b>文化');
  expect(one?.querySelector('footer')?.textContent).toMatch(/协议代码：A02_PRIVACY_POLICY\s+正文校验：[0-9a-f]{64}/);
  expect(one?.querySelector('footer')?.textContent).not.toBe(other?.querySelector('footer')?.textContent);
});
