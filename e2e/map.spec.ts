/*
 * Taps through the phone's map of lit places: into a feed and back, among crowded districts, away
 * in mid-request, and through failures of data, map files, WebGL and tile services. openMap waits
 * for the ready state before a test touches labels or zooms. Faults set on the platform or routes
 * set on the page must stand before the visit they are meant for.
 */
import type { Route } from '@playwright/test';
import { expectAccessible, test } from './fixtures.ts';
import { dragToCentre, expect, label, openMap, takeTurns, zoom } from './mapSteps.ts';

takeTurns();

test('a lit place leads into its feed, and the way back shows the map again', async ({ page }) => {
  await openMap(page);
  await expectAccessible(page);
  await label(page, '大理').tap();
  await expect(page).toHaveURL(/\/guest\/feed\?provinceCode=530000&cityCode=532900&territoryLabel=/);

  await expect(page.locator('.m31-map')).toHaveCount(0);
  await expect(page.getByRole('banner')).toContainText('云南 · 大理');
  await expectAccessible(page);
  await page.getByRole('button', { name: '首页' }).tap();
  await expect(page.getByRole('banner')).not.toContainText('大理');
  // Two steps back, because the home button led on from the city's feed: the first undoes that,
  // the second reaches the map.
  await page.goBack();
  await page.goBack();
  await expect(label(page, '大理')).toBeVisible();
  await page.getByRole('button', { name: '返回首页' }).tap();
  await expect(page).toHaveURL('/guest/feed?mobile=1&intro=done');
});

test('lit districts that lie on top of each other can each be tapped', async ({ page, platform }) => {
  const districts = { 黄浦: '310101', 徐汇: '310104', 长宁: '310105', 静安: '310106', 浦东: '310115' };
  const cities = Object.values(districts).map((cityCode) => ({ cityCode }));
  // Lights just these five districts and leaves their feeds empty. A tap is then answered by a
  // notice on the map, which stays open for the next district.
  await platform.fault({ path: '/discovery/lit-cities', fail: { status: 200, body: { data: { cities } } } });
  await platform.fault({ path: '/feed/home', fail: { status: 200, body: { data: { vlogs: [] } } } });
  await openMap(page);
  // The second look is close enough to aim at the middle of the city.
  for (const levels of [2, 3]) {
    await dragToCentre(page, '黄浦');
    await zoom(page, '+', levels);
  }
  await expect(label(page, '崇明')).toBeVisible();

  for (const name of Object.keys(districts)) {
    // The notice carries the name of the tapped district, so a tap caught by an overlapping
    // neighbour fails here.
    await label(page, name).tap();
    await expect(page.getByText(`${name}已有Quenlo，暂无公开作品`)).toBeVisible();
  }
});

test('leaving right after a tap does not lead into the feed of the place', async ({ page }) => {
  // The page's timers must be under the test's control before the map loads, so that runFor can
  // move them later.
  await page.clock.install();
  await openMap(page);
  // Holds the request for the place's feed: the route handler merely hands over the Route, and the
  // request waits until continue is called.
  const probe = Promise.withResolvers<Route>();
  await page.route('**/api/feed/home?*cityCode=532900*', probe.resolve);
  await label(page, '大理').tap();
  await page.getByRole('button', { name: '返回首页' }).tap();
  await expect(page.locator('.m31-map')).toBeHidden();

  // Listens before the request is released, since its end could otherwise pass unnoticed.
  const finished = page.waitForEvent('requestfinished', (request) => request.url().includes('532900'));
  await (await probe.promise).continue();
  await finished;
  // Lets a second of the page's time go by, so that a timer started by the late answer would fire
  // before the address is checked.
  await page.clock.runFor(1000);
  await expect(page).toHaveURL('/guest/feed?mobile=1&intro=done');
});

test('the map works with nothing lit, and the next visit asks again', async ({ page, platform }) => {
  await platform.fault({ path: '/discovery/lit-cities', fail: { status: 503 } });
  await openMap(page);
  await zoom(page, '+', 2);
  await expect(page.getByText('陕西', { exact: true })).toBeVisible();
  await expect(page.locator('[data-city-code]')).toHaveCount(0);
  await expect(page.getByText('有些地区没有读取到')).toBeVisible();

  await platform.clearFaults();
  await page.getByRole('button', { name: '返回首页' }).tap();
  // The old map must be gone before going back, so that the return is a new visit which asks for
  // the lit cities again.
  await expect(page.locator('.m31-map')).toHaveCount(0);
  await page.goBack();
  await expect(label(page, '大理')).toBeVisible();
});

test('a map whose files cannot be fetched says so and can be loaded again', async ({ page, expectedErrors }) => {
  expectedErrors.push(/Failed to load resource/);
  await page.route('**/maplibre-*.js', (route) => route.abort());
  await page.goto('/guest/map');
  await expect(page.getByRole('alert')).toContainText('地图没有加载出来');
  await expectAccessible(page);
  // Lifts the block before the retry, or the second load would be aborted like the first.
  await page.unrouteAll();
  await page.getByRole('button', { name: '重新加载' }).tap();
  await expect(label(page, '大理')).toBeVisible();
});

test('a device without WebGL is shown the search by region instead', async ({ page }) => {
  // Runs before the page's own scripts. A null context is how a canvas reports that a kind of
  // drawing is not supported.
  await page.addInitScript(() => {
    HTMLCanvasElement.prototype.getContext = () => null;
  });
  await page.goto('/guest/map');
  await expect(page.getByRole('alert')).toContainText('当前设备无法显示地图');
  await expectAccessible(page);
  await page.getByRole('link', { name: '按地区找人' }).tap();
  await expect(page).toHaveURL('/guest/filter');
});

const TILE = 'public/assets/brand/doruz31-opening-papercut.png';
/**
 * The tiles come from another origin, so without this header the browser would keep the answer,
 * even the 403, from the page's scripts.
 */
const HEADERS = { 'Access-Control-Allow-Origin': '*' };
/**
 * The silent service never settles its route, so its tiles stay pending for the whole test.
 */
const TILE_SERVICES = [
  { service: 'working', isSeen: true, answer: (route: Route) => route.fulfill({ path: TILE, headers: HEADERS }) },
  { service: 'refusing', isSeen: false, answer: (route: Route) => route.fulfill({ status: 403, headers: HEADERS }) },
  { service: 'silent', isSeen: false, answer: () => {} },
];

for (const { service, isSeen, answer } of TILE_SERVICES) {
  test(`a ${service} tile service ${isSeen ? 'shows its imagery' : 'leaves the provinces in full strength'}`, async ({
    page,
    platform,
  }) => {
    // Gives a patch of 4 by 4 pixels as text, so that two looks compare with a plain !==. It waits
    // for full opacity first, as a canvas still fading in would differ by itself.
    async function groundOfTibet() {
      await expect(page.locator('canvas')).toHaveCSS('opacity', '1');
      return (await page.screenshot({ clip: { x: 70, y: 455, width: 4, height: 4 } })).toString('base64');
    }
    await openMap(page);
    // The reference has to be taken before the configuration names a tile service; the second
    // openMap then loads the map with it.
    const withoutImagery = await groundOfTibet();

    const map = { configured: true, tileUrls: ['https://tiles.test/{z}/{x}/{y}'], attribution: '测试影像' };
    await platform.fault({ path: '/public/mobile-runtime-config', fail: { status: 200, body: { data: { map } } } });
    await page.route('https://tiles.test/**', answer);
    await openMap(page);
    await expect(page.getByText('测试影像')).toBeVisible();
    // Polls because tiles may arrive after the map is ready.
    await expect.poll(async () => (await groundOfTibet()) !== withoutImagery).toBe(isSeen);
  });
}
