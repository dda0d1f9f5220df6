/*
 * Hands in a film and a picture story as a performer and follows each to the list of own works,
 * where it waits for approval. The shared setup signs in and opens the form; each test fills it
 * in, and `handIn` sends it and returns to the list. There the card is found by its title together
 * with its state.
 */
import type { Page } from '@playwright/test';
import { expect, expectAccessible, test } from './fixtures.ts';

const OWN_WORKS = '/guest/me?section=works';
const PICTURES = ['public/assets/brand/account-courtyard.webp', 'public/assets/icons/brisel-app-icon-192.png'];

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

/**
 * The address must have changed to `ownPage` before the list is opened, as leaving earlier could
 * break off the upload. That page differs with the layout: `/creators/yang-wanqiu` when wide,
 * `/guest/profile` at 390 pixels.
 */
async function handIn(page: Page, ownPage: string) {
  await expectAccessible(page);
  await button(page, /^上传$/).click();
  await expect(page).toHaveURL(ownPage);
  await page.goto(OWN_WORKS);
}

test.beforeEach(async ({ page, platform }) => {
  await platform.signIn('performer');
  await page.goto(OWN_WORKS);
  await page.getByRole('link', { name: '提交作品' }).click();
});

test('a performer hands in a film, sees it waiting, and it plays', async ({ page }) => {
  await page.getByLabel('选择视频').setInputFiles('local-api/media/film-huaer.webm');
  await expect(page.locator('video')).toBeVisible();
  await page.getByLabel('标题').fill('山那边的歌');
  await handIn(page, '/creators/yang-wanqiu');

  const card = button(page, '山那边的歌 待审核');
  await expect(card.locator('video')).toHaveAttribute('poster', /\/api\/uploads\/./);
  // A black frame of this size takes under 4 KB.
  const poster = await page.request.get((await card.locator('video').getAttribute('poster')) ?? '');
  expect((await poster.body()).length).toBeGreaterThan(10_000);
  await expectAccessible(page);
  await card.click();
  const film = page.getByRole('dialog').locator('video');
  // A visible player may still stand at zero; only a time that moves on shows that the film plays.
  await expect.poll(() => film.evaluate((video: HTMLVideoElement) => video.currentTime)).toBeGreaterThan(0.1);
  await film.click();
  await expect(film).toHaveJSProperty('paused', true);
  // A press beside the film, near the window's left edge, closes the dialog.
  await page.mouse.click(40, 400);
  await expect(film).toBeHidden();
});

test('a performer hands in a picture story, sees it waiting, and finds it whole in the editor', async ({ page }) => {
  const section = (name: string) => page.getByRole('group', { name });
  await page.setViewportSize({ width: 390, height: 844 });
  await button(page, '图文').click();
  await page.getByLabel('选择图片').setInputFiles(PICTURES);
  await page.getByLabel('图文标题').fill('腊月的院子');
  await section('首图').getByLabel('正文').fill('灯笼先挂起来。');
  await section('第 2 张图').getByLabel('小标题').fill('歌班');
  await page.getByLabel('站内引用').fill('鼓楼下');
  await button(page, /^鼓楼下的晚歌/).click();
  await handIn(page, '/guest/profile');

  await button(page, '腊月的院子 待审核').click();
  // Equal to the window's width, so nothing sticks out sideways.
  expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBe(390);
  await button(page, '编辑').click();
  // The quoted work was picked from a search, and lands as a mention in the text of the second
  // picture, the section filled in last.
  await expect(section('第 2 张图').getByLabel('正文')).toHaveValue('@鼓楼下的晚歌');
  // The second of `PICTURES` is the one 192 pixels wide, so this shows that their order was kept
  // too.
  await expect(section('第 2 张图').getByRole('img')).toHaveJSProperty('naturalWidth', 192);
  await expect(button(page, '移除 鼓楼下的晚歌')).toBeVisible();
});
