/*
 * Drives the opening screen that covers the feed, from its fading away by itself to the campaign
 * that may take its place, and then the tabs while a screen loads. The tests steer what the page
 * sees through network routes set before it is opened: a handler that gives no answer keeps the
 * picture missing, and one that awaits a promise holds a screen's code back. Where the order of
 * starts matters, one page is opened several times, so that each start finds what the last one
 * left in local storage.
 */
import type { Page } from '@playwright/test';
import { expect, expectAccessible, FEED, test } from './fixtures.ts';

const opening = (page: Page) => page.getByRole('region', { name: 'QuenloTavrin开屏' });
const tab = (page: Page, name: string) =>
  page.getByRole('navigation', { name: '主导航' }).getByRole('button', { name });

/** Notes, frame by frame, every moment at which neither the opening's picture nor the feed was there to see. */
function watchForGaps() {
  // Runs inside the page, so it can use nothing from this module; the list hangs on `window`,
  // where the test reads it by name.
  const gaps: string[] = [];
  Object.assign(window, { gaps });
  requestAnimationFrame(function look() {
    // An opening that is fading no longer counts as cover, so the feed's top bar has to be there
    // before the fade begins.
    const art = document.querySelector<HTMLImageElement>('.m31-opening:not(.is-fading) .m31-opening-art');
    const isCovered = art?.complete && getComputedStyle(art).opacity === '0.65';
    if (!isCovered && !document.querySelector('.feed-topbar')) gaps.push(location.pathname);
    requestAnimationFrame(look);
  });
}

test('the opening gives way to the feed by itself, without a gap and without asking for it twice', async ({ page }) => {
  const feedRequests: string[] = [];
  page.on('request', (request) => request.url().includes('/feed/home') && feedRequests.push(request.url()));
  await page.goto('/');
  // Watching may begin only now, or the frames before the picture reached this opacity would count
  // as gaps.
  await expect(page.locator('.m31-opening-art')).toHaveCSS('opacity', '0.65');
  await page.evaluate(watchForGaps);

  await page.waitForURL('/guest/feed?intro=done');
  await expect(page.locator('.feed-topbar')).toBeVisible();
  await expect(page.locator('.m31-opening')).toHaveCount(0);
  // The list survives only while the document does, so this also fails if the feed was reached by
  // a full page load.
  expect(await page.evaluate('gaps')).toEqual([]);
  expect(feedRequests).toHaveLength(1);
});

test('a link into the feed shows the opening first and keeps its filter', async ({ page }) => {
  // Without its picture the opening stays twice as long.
  await page.route('**/doruz31-opening-papercut.png', () => {});
  // The picture's request stays open for good, and waiting for the load event could hang on it;
  // `commit` goes on once the answer begins.
  await page.goto('/guest/feed?provinceCode=520000', { waitUntil: 'commit' });
  await page.getByRole('button', { name: '跳过' }).tap();
  await expect(page).toHaveURL('/guest/feed?provinceCode=520000&mobile=1&intro=done');
});

// Apart from the press on "跳过", as a busy machine may take longer over the check than the opening stays.
test('the opening can be read by everybody', async ({ page }) => {
  await page.route('**/doruz31-opening-papercut.png', () => {});
  await page.goto('/guest/feed', { waitUntil: 'commit' });
  await expect(opening(page).getByRole('heading', { name: 'QuenloTavrin' })).toBeVisible();
  await expectAccessible(page);
});

test('a campaign fetched at one start shows at the next, as often a day as it may', async ({ page }) => {
  // Noon lies between the campaign's two dates. Only the clock's reading is fixed: timers still
  // run, so the opening can end by itself.
  await page.clock.setFixedTime('2026-05-01T12:00:00Z');
  const campaign = {
    enabled: true,
    kind: 'advertisement',
    id: 'fair',
    imageUrl: 'https://pictures.test/fair.png',
    alt: '春日庙会',
    startsAt: '2026-05-01',
    endsAt: '2026-05-02',
    durationMs: 5000,
  };
  await page.route('/mobile-opening.json', (route) => route.fulfill({ json: campaign }));
  await page.route(campaign.imageUrl, (route) =>
    route.fulfill({ path: 'public/assets/quenlo-logo.png', headers: { 'Access-Control-Allow-Origin': '*' } }),
  );
  const stored = (key: string) => page.evaluate((key) => localStorage.getItem(key), key);
  const brand = opening(page).getByRole('heading');

  // A start on a busy machine may miss the refresh's short deadline; the next one makes up for it.
  await expect(async () => {
    await page.goto('/');
    await expect.poll(() => stored('brisel-opening-campaign-v1')).not.toBeNull();
  }).toPass();
  await expect(page.getByAltText('春日庙会')).toHaveCount(0);

  // The second start shows the campaign and stores a mark under its id; that one showing is enough
  // for the third start to return to the brand.
  await page.goto('/');
  await expect(opening(page).getByAltText('春日庙会')).toBeVisible();
  await expect(opening(page).getByText('广告')).toBeVisible();
  await expect.poll(() => stored('brisel-opening-campaign-v1:fair')).not.toBeNull();

  await page.goto('/');
  await expect(brand).toBeVisible();
});

test('the tabs stay within reach while a screen is still on its way', async ({ page }) => {
  const arrival = Promise.withResolvers<void>();
  // Fits the built script, such as `/MePage-x.js`, as well as the source `/MePage.tsx` from a
  // development server.
  await page.route(/\/MePage[^/]*\.(js|tsx)/, async (route) => {
    await arrival.promise;
    await route.continue();
  });
  await page.goto(FEED);
  await tab(page, '我的').tap();
  await expect(page.getByText('正在加载…')).toBeVisible();
  await expect(tab(page, '我的')).toHaveAttribute('aria-current', 'page');

  arrival.resolve();
  await expect(page.getByText('正在加载…')).toBeHidden();
  await tab(page, '首页').tap();
  await expect(page).toHaveURL(FEED);
  await expect(page.locator('.feed-topbar')).toBeVisible();
});
