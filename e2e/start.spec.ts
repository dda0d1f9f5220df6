/*
 * Drives the start of the site in a browser and judges it by the requests that leave the page and
 * by what the visitor gets to see. Where order matters, a test holds a route back with a promise,
 * looks at what was asked for meanwhile, then resolves it and lets the page go on. Listeners and
 * routes are set before the navigation they are about, since an earlier request would go unseen.
 * The failure tests break a script or a picture on purpose and expect a message, a retry or a page
 * that carries on.
 */
import type { Request, Route } from '@playwright/test';
import { expect, expectAccessible, FEED, remembersFailedImports, test } from './fixtures.ts';

test.describe('on a new device', () => {
  test.use({ hasConsented: false });

  test('nothing reaches the platform before consent, and nobody is asked twice', async ({ page }) => {
    const calls: string[] = [];
    // Collects script files as well as API calls, so the empty list below shows that not even the
    // application's code was fetched ahead of consent.
    page.on('request', (request) => /\/api\/|application-|headStart-/.test(request.url()) && calls.push(request.url()));
    await page.goto(FEED);
    await expect(page.getByRole('heading', { name: '欢迎使用QuenloTavrin' })).toBeVisible();
    // A second address still shows the notice: having merely seen it once doesn't count as an
    // answer.
    await page.goto('/');
    await expect(page.getByRole('heading', { name: '欢迎使用QuenloTavrin' })).toBeVisible();
    await expectAccessible(page);
    await page.getByRole('button', { name: '暂不同意' }).click();
    await page.getByRole('button', { name: '返回阅读' }).click();
    // Compared only after declining and going back to reading, because neither click may start
    // anything.
    expect(calls).toEqual([]);

    await page.getByRole('button', { name: '同意隐私政策并继续' }).click();
    // The application is first fetched after this click, so the address gets up to 15 seconds to
    // change.
    await expect(page).toHaveURL('/guest/feed?intro=done', { timeout: 15_000 });
    await page.reload();
    await expect(page.locator('.feed-topbar')).toBeVisible();
    await expect(page).toHaveTitle('QuenloTavrin BRISEL');
  });
});

test('the feed is asked for once, before the application is here, and nothing else before its first picture', async ({
  page,
  platform,
}) => {
  await platform.signIn('supplier');
  // Time stands still, so that the wait for the picture doesn't end by itself on a busy machine.
  await page.addInitScript(() => {
    const { setTimeout } = window;
    // Timers under a second still run, so one of 300 ms fires and one of 1000 ms never does. A
    // dropped timer gets the id 0, which clearTimeout ignores.
    Object.assign(window, { setTimeout: (work: () => void, ms = 0) => (ms < 1000 ? setTimeout(work, ms) : 0) });
  });
  const asked: string[] = [];
  page.on('request', (request) => asked.push(new URL(request.url()).pathname));
  // Two gates opened by hand: the application's script waits for the first, uploaded pictures for
  // the second.
  const [application, cover] = [Promise.withResolvers<void>(), Promise.withResolvers<void>()];
  await page.route('**/application-*.js', (route) => application.promise.then(() => route.continue()));
  await page.route('**/api/uploads/**', (route) => cover.promise.then(() => route.continue()));

  // The load event may itself wait for the script held back above, so the test goes on as soon as
  // the navigation is committed.
  await page.goto(FEED, { waitUntil: 'commit' });
  // The gate for the application is still shut here, so a picture asked for now can't have been
  // requested by it.
  await expect.poll(() => asked).toContainEqual(expect.stringContaining('/api/uploads/'));
  application.resolve();
  await expect(page.locator('.feed-video-card').first()).toBeVisible();
  // Gives stray requests time to show up before the list is judged. The 300 ms lie below the limit
  // of the replaced setTimeout, otherwise this promise would never resolve.
  await page.evaluate(() => new Promise((resolve) => requestIdleCallback(() => setTimeout(resolve, 300))));
  const ofStart = /^\/(guest\/feed|manifest|fonts\/|assets\/(icons\/|index|operator|headStart|application|rolldown))/;
  const firstCover = await page.locator('.feed-video-card img').getAttribute('src');
  // Once the start's own files are filtered out, exactly two paths may remain, in this order. A
  // repeated feed request or a second card's picture would fail the comparison.
  expect(asked.filter((path) => !ofStart.test(path))).toEqual([
    '/api/feed/home',
    new URL(firstCover ?? '', page.url()).pathname,
  ]);

  // Letting the first picture through releases what waited behind it: the next card's picture and
  // the notice of a payment.
  cover.resolve();
  await expect(page.locator('.feed-video-card').nth(1).locator('img')).toBeVisible();
  await expect(page.getByText('已收到付款，等待您确认')).toBeVisible();
});

/**
 * Maps an address to the read it needs first, written without the /api in front. The checkout has
 * no product in its address; it takes the id from the history state set in the test, which is why
 * it expects a product read.
 */
const FIRST_READS = {
  '/guest/content/film-gulou-wange': '/videos/film-gulou-wange',
  '/guest/content/image-story-geshi': '/image-stories/image-story-geshi',
  '/profile/duan-ruoxi': '/profiles/duan-ruoxi',
  '/guest/product/goods-zhoucheng-zharan': '/products/goods-zhoucheng-zharan',
  '/guest/catalog/gantong-tea': '/v2/catalog/products/gantong-tea',
  '/guest/orders': '/me/orders',
  '/guest/checkout': '/products/goods-zhoucheng-zharan',
};

test('what a link leads to is asked for once, before the application is here', async ({ page, platform }) => {
  await platform.signIn('traveller');
  // As a reload of the checkout finds it.
  await page.addInitScript(() => history.replaceState({ usr: { productId: 'goods-zhoucheng-zharan' }, idx: 0 }, ''));
  for (const [path, read] of Object.entries(FIRST_READS)) {
    const asked: string[] = [];
    const note = (request: Request) => asked.push(new URL(request.url()).pathname);
    page.on('request', note);
    const application = Promise.withResolvers<void>();
    await page.route('**/application-*.js', (route) => application.promise.then(() => route.continue()));
    await page.goto(path, { waitUntil: 'commit' });
    // The script is still held back, so the read must have been made without the application.
    await expect.poll(() => asked).toContain(`/api${read}`);
    application.resolve();
    await page.waitForLoadState('networkidle');
    await expect(page.locator('#root img').first()).toBeAttached();
    // The application could ask again once it runs. Counting after the network has gone quiet
    // gives such a second read the time to appear.
    expect(asked.filter((path) => path === `/api${read}`)).toHaveLength(1);
    // One page serves all rounds of the loop, so the listener and the routes are taken off before
    // the next round adds its own.
    page.off('request', note);
    await page.unrouteAll();
  }
});

test('a first picture that hangs holds nothing up for long', async ({ page }) => {
  // The handler neither answers nor continues, which leaves the request pending for good. It
  // applies once, so later covers load normally.
  await page.route('**/api/uploads/covers/**', () => {}, { times: 1 });
  await page.goto(FEED, { waitUntil: 'commit' });
  await expect(page.locator('.feed-video-card').nth(1).locator('img')).toBeVisible();
});

test('an application that cannot be loaded says so and can be tried again', async ({ page, expectedErrors }) => {
  expectedErrors.push(/Failed to (load resource|fetch dynamically)/);
  await page.route('**/application-*.js', (route) => route.abort());
  await page.goto(FEED);
  await expect(page.getByRole('heading', { name: '暂时没能打开' })).toBeVisible();
  // Has to come before the click, or the retry would be aborted as well.
  await page.unrouteAll();
  await page.getByRole('button', { name: '重新加载' }).click();
  await expect(page.locator('.feed-topbar')).toBeVisible();
});

test('a page kept from before a deployment reloads into the new one, and says so if even that brings nothing', async ({
  page,
  expectedErrors,
}) => {
  expectedErrors.push(/index-old-/);
  let loads = 0;
  // Fetches the real page but renames its entry script to one that doesn't exist, as a page kept
  // from an earlier build would: /assets/index-abc.js becomes /assets/index-old-abc.js.
  const serveOldPage = async (route: Route) => {
    loads++;
    const reply = await route.fetch();
    await route.fulfill({
      response: reply,
      body: (await reply.text()).replaceAll('/assets/index-', '/assets/index-old-'),
    });
  };
  await page.route('**/guest/feed*', serveOldPage, { times: 1 });
  await page.goto(FEED);
  await expect(page.locator('.feed-topbar')).toBeVisible();
  // The counter rises only inside the handler, so 1 proves that the old page was really served
  // before the feed appeared.
  expect(loads).toBe(1);

  // Without a limit on its use the handler now answers each reload with the old page, so the page
  // has to end in a message instead of reloading forever.
  await page.route('**/guest/feed*', serveOldPage);
  await page.reload();
  // A trial click waits until the button could be clicked but doesn't click it, so no further
  // reload is set off.
  await page.getByRole('button', { name: '重新加载' }).click({ trial: true });
  await expect(page.getByText('暂时没能打开')).toBeVisible();
});

test('a screen whose file fails says so and is fetched again, where the browser can without loading the page anew', async ({
  page,
  expectedErrors,
}) => {
  expectedErrors.push(/Failed to (load resource|fetch dynamically)/);
  let loads = 0;
  page.on('request', (request) => request.isNavigationRequest() && loads++);
  await page.route('**/LoginPage-*.js', (route) => route.fulfill({ status: 404 }));
  await page.goto('/login', { waitUntil: 'commit' });
  await expect(page.getByRole('heading', { name: '页面没有加载完整' })).toBeVisible();
  await page.unrouteAll();
  await page.getByRole('button', { name: '重新加载' }).click();
  await expect(page.getByLabel('手机号')).toBeVisible();
  // A browser that remembers a failed import can recover only through a second load of the page.
  // Elsewhere the button fetches the file again in place, and the first load stays the only one.
  expect(loads).toBe((await remembersFailedImports(page)) ? 2 : 1);
});

test("a console's address leads a phone to the account page, which says why", async ({ page }) => {
  await page.goto('/creator/dashboard?from=mail');
  // The query that came with the link is kept, and mobile=1 is added to it.
  await expect(page).toHaveURL('/guest/me?from=mail&mobile=1');
  await expect(page.getByRole('dialog', { name: '请在电脑上打开' })).toBeVisible();
  await expectAccessible(page);
  await page.getByRole('button', { name: '知道了' }).click();
  await expect(page.getByRole('dialog')).toBeHidden();
});

test("the web site's home serves a phone too", async ({ page }) => {
  await page.goto('/commerce');
  await expect(page.getByRole('heading', { name: '遇见Quenlo' })).toBeAttached();
  await expectAccessible(page);
});
