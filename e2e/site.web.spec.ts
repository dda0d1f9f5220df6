/*
 * Tests the site's home, with its stage and the filmstrip that chooses what it shows, and then the
 * pages it leads to and how they change with the window's width. `expectSelected` is the common
 * measure for the strip: card, address and stage must agree on one work. Tests about film start
 * from `FILM_HOME` and wait with `expectFilmShown` before looking further. Faults and media
 * settings are put in place before the page opens, so that its first load already meets them.
 */
import type { Page } from '@playwright/test';
import { expect, expectAccessible, test } from './fixtures.ts';

const FILM_HOME = '/shop?content=film-gulou-wange';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const stageTitle = (page: Page) => page.getByRole('heading', { level: 1 });
const stageFilm = (page: Page) => page.locator('.home-stage video');
const filmCards = (page: Page) => page.getByRole('navigation', { name: '首页内容流' }).getByRole('link');

/** A film is the last thing to arrive, and late on a busy machine. */
const expectFilmShown = (page: Page) => expect(stageFilm(page)).toHaveCSS('opacity', '1', { timeout: 20_000 });

/** The card stands in the middle of the window, and the address and the stage show its work. */
async function expectSelected(page: Page, index: number) {
  const card = filmCards(page).nth(index);
  await expect(card).toHaveAttribute('aria-current', 'true');
  // Distance between the card's middle and the window's: a card at x 600 and 240 wide in a window
  // of 1440 gives |600 + 120 - 720| = 0.
  const offCentre = () =>
    card.evaluate((element) => {
      const { x, width } = element.getBoundingClientRect();
      return Math.abs(x + width / 2 - document.documentElement.clientWidth / 2);
    });
  // Polled because the strip may still be gliding. The address is read only once after it, so it
  // must not be checked before the card has come to rest.
  await expect.poll(offCentre).toBeLessThan(2);
  expect(new URL(page.url()).searchParams.get('content')).toBe(await card.getAttribute('data-content-id'));
  await expect(card).toHaveAccessibleName(`查看内容：${await stageTitle(page).textContent()}`);
}

test('the filmstrip chooses what the stage shows, and the address remembers it', async ({ page }) => {
  await page.goto('/shop?from=poster');
  // With no work named in the address, the third card is chosen.
  await expectSelected(page, 2);
  // Two quick presses must count as two steps, from 2 to 0.
  await button(page, '向前浏览内容').dblclick();
  await expectSelected(page, 0);
  await expect(button(page, '向前浏览内容')).toBeDisabled();

  await filmCards(page).first().hover();
  await page.mouse.wheel(1000, 0);
  await expectSelected(page, 4);
  // A new width moves the window's middle, so the strip has to bring the same card back to it.
  await page.setViewportSize({ width: 900, height: 700 });
  await expectSelected(page, 4);
  await page.reload();
  await expectSelected(page, 4);
  // Choosing works rewrites the address, but must leave its other parameters alone.
  await expect(page).toHaveURL(/from=poster/);
});

test('the keyboard passes the filmstrip in one stop and opens the work it chose', async ({ page }) => {
  await page.goto('/shop');
  await button(page, '向前浏览内容').focus();
  // Tab lands on the chosen card, index 2, rather than the first; the arrow moves to 3, and the
  // next Tab leaves the whole strip.
  await page.keyboard.press('Tab');
  await page.keyboard.press('ArrowRight');
  await expectSelected(page, 3);
  await page.keyboard.press('Tab');
  await expect(button(page, '向后浏览内容')).toBeFocused();

  await page.keyboard.press('Shift+Tab');
  const id = await filmCards(page).nth(3).getAttribute('data-content-id');
  const title = (await stageTitle(page).textContent()) ?? '';
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(`/stories/${id}`);
  await expect(page.locator('.official-feed-story-detail-page h1')).toHaveText(title);
  await page.goBack();
  await expectSelected(page, 3);
});

test('the stage plays its film silently and obeys its controls', async ({ page }) => {
  await page.goto(FILM_HOME);
  await expectFilmShown(page);
  await expect(stageFilm(page)).toHaveJSProperty('muted', true);
  await expect(page.locator('video')).toHaveCount(2);

  await button(page, '开启声音').click();
  await expect(stageFilm(page)).toHaveJSProperty('muted', false);
  await button(page, '暂停视频').click();
  await expect(stageFilm(page)).toHaveJSProperty('paused', true);
  // The film was paused first, as otherwise it would run past 2 before the time could be compared.
  await page.getByRole('slider', { name: '视频播放进度' }).fill('2');
  await expect(stageFilm(page)).toHaveJSProperty('currentTime', 2);

  await button(page, '全屏查看内容').click();
  await expect(stageFilm(page)).toHaveCSS('object-fit', 'contain');
  await button(page, '退出全屏').click();
  await expect(button(page, '全屏查看内容')).toBeVisible();
});

test('nothing plays unasked for those who want less motion', async ({ page }) => {
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await page.goto(FILM_HOME);
  await expectFilmShown(page);
  // `all()` does not wait, so without this count the loop could run over no films at all and prove
  // nothing.
  await expect(page.locator('video')).toHaveCount(2);
  for (const video of await page.locator('video').all()) await expect(video).toHaveJSProperty('paused', true);
});

test('a home or a film that fails says so and can be tried again', async ({ page, platform }) => {
  // The request succeeds here but its content is unusable, which must lead to the same kind of
  // message as a failure.
  await platform.fault({ path: '/feed/home', answer: 'malformed' });
  await page.goto(FILM_HOME);
  await expect(page.getByRole('alert')).toContainText('首页内容暂时没加载出来');
  await expectAccessible(page);

  await platform.clearFaults();
  // Now the feed loads while films and profiles fail, so the stage must still offer its text and
  // the link to the person.
  await platform.fault({ path: '/uploads/films/*', fail: { status: 503 } });
  await platform.fault({ path: '/profiles/*', fail: { status: 500 } });
  await button(page, '重新加载').click();
  await expect(page.getByRole('status')).toHaveText('视频暂时没加载出来，可以进入内容详情查看。');
  await expect(page.getByRole('link', { name: '进入杨晚秋的人物专题' })).toBeAttached();

  await platform.clearFaults();
  // Pressing play must fetch the film again, and the message has to go once it shows.
  await button(page, '播放视频').click();
  await expectFilmShown(page);
  await expect(page.getByRole('status')).toBeEmpty();
});

test('the stage arrives without moving anything, and only pictures near it are fetched', async ({ page, platform }) => {
  const pictures: string[] = [];
  page.on('request', (request) => {
    if (request.resourceType() === 'image' && request.url().includes('/uploads/')) pictures.push(request.url());
  });
  // Holds the feed back for 400 ms, so that content arriving late would push the page about if no
  // room were kept for it.
  await platform.fault({ path: '/feed/home', delay: 400, once: true });
  await page.goto(FILM_HOME);
  await expectFilmShown(page);

  const shift = await page.evaluate(() => {
    const observer = new PerformanceObserver(() => {});
    // `buffered` hands over shifts from before the observer existed, and `takeRecords` collects
    // them without waiting for the callback. Their `value` is read through `toJSON`, as the
    // general entry type does not declare it.
    observer.observe({ type: 'layout-shift', buffered: true });
    return observer.takeRecords().reduce((sum, entry) => sum + entry.toJSON().value, 0);
  });
  expect(shift).toBeLessThan(0.01);
  // The stage's own picture has to be asked for before those of the cards.
  expect(pictures[0]).toContain('film-gulou-wange');
  expect(pictures.length).toBeLessThan(16);
});

test('the people are found by their anchor and lead to their pages', async ({ page }) => {
  await page.goto('/guest/profile');
  await expect(page).toHaveURL(/\/shop\?content=.+#creators$/);
  const people = page.getByRole('navigation', { name: '人物专题，可左右滑动' });
  // Nearly whole rather than whole, so that a fraction of a pixel cut off by rounding does not
  // fail the test.
  await expect(people.getByRole('link').nth(2)).toBeInViewport({ ratio: 0.99 });
  await people.press('ArrowRight');
  await expect(people.getByRole('link').nth(4)).toBeInViewport({ ratio: 0.99 });
  await people.getByRole('link').nth(4).click();
  await expect(page).toHaveURL(/\/creators\/[^/]+$/);
});

test('the home page is accessible, with its sheet about us too', async ({ page }) => {
  await page.goto(FILM_HOME);
  await expectFilmShown(page);
  await expectAccessible(page);
  await button(page, '关于我们').press('Enter');
  await expect(page.getByRole('dialog')).toBeVisible();
  await expectAccessible(page);
  await page.keyboard.press('Escape');
  await expect(button(page, '关于我们')).toBeFocused();
});

test('a long story scrolls by keyboard under the header', async ({ page }) => {
  await page.goto('/stories/image-story-geshi');
  await expect(page.getByRole('heading', { level: 1 })).toHaveText('歌师的旧账簿');
  // Nothing was focused by hand, so the key must reach `main` by itself; that element scrolls, not
  // the document, which keeps the header in view.
  await page.keyboard.press('PageDown');
  await expect.poll(() => page.getByRole('main').evaluate((main) => main.scrollTop)).toBeGreaterThan(0);
  await expect(page.getByRole('link', { name: 'QuenloTavrin首页' })).toBeInViewport();
});

const PERSON = { name: '杨晚秋', web: '/creators/yang-wanqiu', guest: '/profile/yang-wanqiu' };
const STORY = { name: '歌师的旧账簿', web: '/stories/image-story-geshi', guest: '/guest/content/image-story-geshi' };

// The site's layout begins at 900 pixels, one less gives the guest pages, and `mobile=1` asks for
// those at any of the widths tried, here 1440.
for (const [width, query, home] of [
  [900, '?from=poster', 'web'],
  [899, '?from=poster', 'guest'],
  [1440, '?mobile=1', 'guest'],
] as const) {
  test(`at ${width} pixels with ${query}, people and works come to rest on their ${home} pages`, async ({ page }) => {
    await page.setViewportSize({ width, height: 800 });
    for (const [start, target] of [
      [PERSON.web, PERSON],
      [PERSON.guest, PERSON],
      [STORY.web, STORY],
    ] as const) {
      await page.goto(start + query);
      await expect(page.getByRole('heading', { name: target.name, level: 1 })).toBeVisible();
      // At 899 pixels, `/creators/yang-wanqiu?from=poster` must end at
      // `/profile/yang-wanqiu?from=poster`: the path changes, the query stays.
      await expect(page).toHaveURL(target[home] + query);
    }
  });
}

test('a person stays in view while the window is narrowed and widened', async ({ page }) => {
  await page.goto(PERSON.web);
  // The two widths lie on either side of 900, and nothing is reloaded by the test, so the page
  // itself must notice the change and move to the other address.
  for (const [width, address] of [
    [800, PERSON.guest],
    [1200, PERSON.web],
  ] as const) {
    await page.setViewportSize({ width, height: 800 });
    await expect(page).toHaveURL(address);
    await expect(page.getByRole('heading', { name: PERSON.name, level: 1 })).toBeVisible();
  }
});

test('the footer leads to the privacy policy, and that back home', async ({ page }) => {
  await page.goto('/shop');
  await expect(page.getByRole('heading', { name: '遇见Quenlo' })).toBeAttached();
  await page.getByRole('link', { name: '隐私政策' }).click();
  await expect(page.getByRole('heading', { name: '特别提示' })).toBeVisible();
  await expectAccessible(page);
  await button(page, '返回QuenloTavrin').click();
  await expect(page).toHaveURL(/\/shop/);
});
