/*
 * Tries the full-page views of films and stories on a desktop: hiding the words over a film,
 * fitting an upright film into different frames, and keeping the author beside a long story.
 * Visibility is mostly measured by what lies within the window, not merely by what the page
 * contains.
 */
import { expect, expectAccessible, test } from './fixtures.ts';

test("a film's words lie over it and give way at a click", async ({ page }) => {
  await page.goto('/stories/film-gulou-wange');
  const title = page.getByRole('heading', { name: '鼓楼下的晚歌' });
  await expect(page.getByRole('slider')).not.toHaveValue('0');
  await expect(page.getByRole('complementary', { name: '作者人物专题' })).toContainText('杨晚秋');
  await expectAccessible(page);

  await title.click();
  await expect(title).toBeHidden();
  await page.getByRole('button', { name: '显示视频文字' }).click();
  await expect(title).toBeVisible();
  // Hiding and showing the words must not have paused the film.
  await expect(page.locator('video')).toHaveJSProperty('paused', false);
});

test('an upright film fits a small desktop, the whole screen and the small window', async ({ page }) => {
  await page.setViewportSize({ width: 900, height: 640 });
  await page.goto('/stories/film-cangshan-lan');
  const video = page.locator('video');
  await expect(video).toBeInViewport({ ratio: 1 });

  await page.getByRole('button', { name: '全屏播放' }).click();
  // The small window is not offered in full screen, so that has to be left first.
  await expect(page.getByRole('button', { name: '小窗播放' })).toBeHidden();
  await page.getByRole('button', { name: '退出全屏' }).click();

  await page.getByRole('button', { name: '小窗播放' }).click();
  // Polled until the window has its final size; where it stands is left open here, but the next
  // line requires all of it to be on screen.
  await expect.poll(() => video.boundingBox()).toMatchObject({ width: 360, height: 220 });
  await expect(video).toBeInViewport({ ratio: 1 });
  await page.getByRole('button', { name: '返回大画面' }).first().click();
  await expect(page.getByRole('heading', { name: '把苍山染进布里' })).toBeVisible();
});

test('the author stays beside a long story to its end', async ({ page }) => {
  await page.goto('/stories/image-story-zangzhi');
  await expect(page.getByRole('heading', { level: 1 })).toBeVisible();
  await expectAccessible(page);

  await page.getByRole('heading', { name: '内容出处' }).scrollIntoViewIfNeeded();
  await expect(page.getByRole('heading', { level: 1 })).not.toBeInViewport();
  // A trial checks that the button could be clicked, without clicking it.
  await page.getByRole('button', { name: '进入人物专题' }).click({ trial: true });
  // Playwright scrolls to a button that is out of view; the source still being on screen shows
  // that it did not have to go back up.
  await expect(page.getByRole('heading', { name: '内容出处' })).toBeInViewport();
});
