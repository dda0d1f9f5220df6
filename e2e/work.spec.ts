/*
 * Opens films and stories over the feed and checks that leaving them restores the feed exactly:
 * scroll position, history entry and, for the plain ways back, the focus. `scrollTo` records a
 * place and returns the check for it, so it has to be called before a work is opened and its
 * result awaited after closing. Other tests arrive by shared or dead links, sign in midway, keep a
 * film in its small window or block an author.
 */
import type { Page } from '@playwright/test';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { expect, expectAccessible, FEED, test } from './fixtures.ts';

const FILM = 'film-yinjiao';
const STORY = 'image-story-geshi';

/**
 * Films and stories alike are found by this attribute.
 */
const card = (page: Page, id: string) => page.locator(`[data-video-id="${id}"]`);
const film = (page: Page) => page.getByRole('dialog', { name: '视频详情' });
const story = (page: Page) => page.getByRole('dialog', { name: '图文详情' });
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).first();

/**
 * Scrolls to a card, a little off the middle; the returned function expects the bare feed at just that place, on this
 * history entry or on its own.
 */
async function scrollTo(page: Page, id: string, ownEntry?: number) {
  // The callback runs in the browser and sees no variables from here, so `ownEntry` is handed over
  // as an argument. The extra 40 pixels make a place that merely centring the card again would not
  // reproduce.
  const place = await card(page, id).evaluate((element, ownEntry) => {
    element.scrollIntoView({ block: 'center' });
    window.scrollBy(0, 40);
    return { top: Math.round(window.scrollY), entry: ownEntry ?? window.history.state.idx };
  }, ownEntry);
  // The feed must have taken note of the card before a work is opened from it.
  await expect(card(page, id)).toHaveAttribute('data-active', 'true');
  return async () => {
    await expect(page.getByRole('dialog')).toHaveCount(0);
    // Position and entry are compared together, so both must be right at the same moment. The
    // entry tells a real step back from a new feed page pushed on top of the work.
    await expect
      .poll(() => page.evaluate(() => ({ top: Math.round(window.scrollY), entry: window.history.state.idx })))
      .toEqual(place);
    await expect(page).toHaveURL(FEED);
  };
}

const WAYS_BACK: Record<string, (page: Page) => Promise<unknown>> = {
  'the back button': (page) => button(page, '返回').click(),
  // Like the button, it has to step back in the history, as the check of the entry is the same for
  // all three ways.
  Escape: (page) => page.keyboard.press('Escape'),
  "the browser's back": (page) => page.goBack(),
};

for (const [name, goBack] of Object.entries(WAYS_BACK)) {
  test(`${name} leads from a work to the very same place`, async ({ page }) => {
    await page.goto(FEED);
    const expectPlace = await scrollTo(page, FILM);
    await card(page, FILM).click();
    await expect(film(page).getByRole('heading', { name: '一对银角的诞生' })).toBeVisible();
    await goBack(page);
    await expectPlace();
    // The focus returns to the card that opened the work, so that keyboard users go on from there.
    await expect(card(page, FILM)).toBeFocused();
  });
}

test('a reload closes the work, and the next one leads back to its own place', async ({ page }) => {
  await page.goto(FEED);
  await card(page, STORY).click();
  await expect(story(page)).toBeVisible();
  await page.reload();
  // Measured after the reload, so the place belongs to the entry on which the closed story left
  // the feed.
  const expectPlace = await scrollTo(page, FILM);
  await card(page, FILM).click();
  await expect(film(page)).toBeVisible();
  await page.goBack();
  await expectPlace();
});

test('a film plays on in its small window while a story is read, and going back closes it', async ({ page }) => {
  await page.goto(FEED);
  await card(page, FILM).click();
  const video = page.locator('.web-video-detail video');
  await expect(video).toHaveJSProperty('paused', false);
  await expectAccessible(page);
  // Marks this very element: if the player were built anew on the way to the small window and
  // back, the mark would be missing further down.
  await video.evaluate((element) => element.setAttribute('data-first', ''));

  await button(page, '小窗播放').click();
  await card(page, STORY).click({ position: { x: 60, y: 120 } });
  await expect(story(page)).toBeVisible();
  await page.goBack();
  // Going back closes the story alone; the film is still there to be enlarged.
  await expect(story(page)).toBeHidden();

  // `force` skips Playwright's checks of whether the element can be reached, such as being covered
  // by something else.
  await video.hover({ force: true });
  await button(page, '返回大画面').click();
  await expect(film(page).locator('video[data-first]')).toHaveJSProperty('paused', false);

  await button(page, '小窗播放').click();
  // Entry 0 is given outright because the small window is still open: the step back that closes it
  // must end there, whatever entry the feed is on now.
  const expectPlace = await scrollTo(page, STORY, 0);
  await page.goBack();
  await expect(video).toHaveCount(0);
  await expectPlace();
});

test("the author's page and a story's reference lead back to the work, and the work to the feed", async ({ page }) => {
  await page.goto(FEED);
  const expectPlace = await scrollTo(page, STORY);
  await card(page, STORY).click();
  await expectAccessible(page);

  // Both ways of leaving the author's page must reopen the story, not skip to the feed.
  for (const goBack of [() => page.goBack(), () => button(page, '返回').click()]) {
    await button(page, '进入人物专题').click();
    await expect(page.getByRole('heading', { name: '杨晚秋' })).toBeVisible();
    await goBack();
    await expect(story(page)).toBeVisible();
  }

  await story(page).getByRole('button', { name: '鼓楼下的晚歌' }).last().click();
  await expect(film(page).getByRole('heading', { name: '鼓楼下的晚歌' })).toBeVisible();
  // The first step back goes from the referenced film to the story, the next from the story to the
  // feed.
  await button(page, '返回').click();
  await expect(story(page)).toBeVisible();

  await button(page, '返回').click();
  await expectPlace();
});

test('a shared link opens its work, and closing it shows the feed at its card', async ({ page }) => {
  for (const [path, id] of [
    ['content', FILM],
    ['story', STORY],
  ] as const) {
    await page.goto(`/guest/${path}/${id}`);
    await expect(page.getByRole('dialog', { name: /详情/ })).toBeVisible();
    // The feed behind the work is already at its card, though the visitor never scrolled there.
    await expect(card(page, id)).toHaveAttribute('data-active', 'true');
    await button(page, '返回').click();
    await expect(page).toHaveURL(/\/guest\/feed/);
    await expect(card(page, id)).toBeInViewport({ ratio: 0.9 });
  }
});

test('a dead link says so and leads to the feed', async ({ page, expectedErrors }) => {
  // Named before the visit that causes it: a 404 for an address ending in `/gone`.
  expectedErrors.push(/404.*\/gone$/);
  await page.goto('/guest/content/gone');
  await expect(page.getByRole('heading', { name: '暂时无法打开这条内容' })).toBeVisible();
  await expectAccessible(page);
  await page.keyboard.press('Escape');
  // There is no earlier feed to step back to, yet Escape must still lead to one.
  await expect(page).toHaveURL(FEED);
});

test('collecting asks a visitor to sign in, and leads back to the open work', async ({ page }) => {
  await page.goto(FEED);
  await scrollTo(page, FILM);
  await card(page, FILM).click();
  await button(page, /^收藏/).click();
  await expect(page).toHaveURL('/login');
  // Back and forward show that the login has an entry of its own, next to that of the work.
  await page.goBack();
  await expect(film(page)).toBeVisible();
  await page.goForward();

  await page.getByLabel('手机号').fill(DEMO_ACCOUNTS.traveller.phone);
  await page.getByLabel('密码', { exact: true }).fill(DEMO_PASSWORD);
  await page.keyboard.press('Enter');
  await button(page, '确定').click();
  await expect(film(page)).toBeVisible();
  // Signing in does not collect the work by itself, so the button is pressed again. The pattern is
  // tied to the beginning and therefore does not match 已收藏.
  await button(page, /^收藏/).click();
  await expect(button(page, /^已收藏/)).toBeVisible();
  await button(page, '返回').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(card(page, FILM)).toBeInViewport({ ratio: 0.9 });

  // Opened afresh, the work must still be marked, so the choice was kept beyond the page.
  await page.goto(`/guest/content/${FILM}`);
  await expect(button(page, /^已收藏/)).toBeVisible();
});

test("a blocked author's works leave the feed for good", async ({ page, platform }) => {
  await platform.signIn('traveller');
  page.on('dialog', (dialog) => dialog.accept('内容不实'));
  await page.goto(FEED);
  await card(page, STORY).click();
  await button(page, '投诉 / 屏蔽').click();
  await expect(story(page)).toBeHidden();
  // Another work by the same author goes too, not just the one complained about.
  await expect(card(page, 'film-gulou-wange')).toHaveCount(0);

  // Blocking must end on the feed's first entry; the reload waits for that, or it could catch the
  // history midway.
  await expect.poll(() => page.evaluate(() => window.history.state.idx)).toBe(0);
  await page.reload();
  // Waits for a card that stays; on a feed not yet loaded, the absence below would prove nothing.
  await expect(card(page, FILM)).toBeAttached();
  await expect(card(page, STORY)).toHaveCount(0);
});
