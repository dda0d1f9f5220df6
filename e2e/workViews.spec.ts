/*
 * Tries the detail views of films and stories, opened by their own address: pausing and winding,
 * turning pictures, and recovering from files that fail to load. Failures come from
 * `platform.fault`, set before the page is opened and cleared before the retry is pressed;
 * otherwise the retry would fail as well.
 */
import { expect, expectAccessible, test } from './fixtures.ts';

test('a film is paused by a tap and wound by the keyboard', async ({ page }) => {
  await page.goto('/guest/content/film-cangshan-lan');
  const detail = page.getByRole('dialog', { name: '视频详情' });
  const position = detail.getByRole('slider', { name: '视频播放进度' });
  // A position other than 0 shows that the film is running, so that the pause below has something
  // to stop.
  await expect(position).not.toHaveValue('0');
  await detail.getByRole('button', { name: '暂停画面' }).tap();
  await expect(detail.locator('video')).toHaveJSProperty('paused', true);

  await position.press('Home');
  await position.press('ArrowRight');
  // Home winds to 0 and one arrow adds 0.1. This exact value can be expected because the film is
  // paused; a running one would have moved on.
  await expect(detail.locator('video')).toHaveJSProperty('currentTime', 0.1);
  await expect(detail.getByRole('heading', { name: '把苍山染进布里' })).toBeInViewport();
  await expectAccessible(page);
});

test('a film that failed plays when it is loaded again', async ({ page, platform }) => {
  await platform.fault({ path: '/uploads/films/*', fail: { status: 503 } });
  await page.goto('/guest/content/film-changzhuo');
  const detail = page.getByRole('dialog', { name: '视频详情' });
  await expect(detail.getByRole('alert')).toContainText('视频暂时无法播放。');
  await expectAccessible(page);

  await platform.clearFaults();
  await detail.getByRole('button', { name: '重新加载' }).press('Enter');
  await expect(detail.getByRole('slider')).not.toHaveValue('0');
  // The button that was pressed goes away with the failure, so the focus must move to a control of
  // the player.
  await expect(detail.getByRole('button', { name: '暂停画面' })).toBeFocused();
});

test("a story's pictures turn by scrolling and by their thumbnails", async ({ page }) => {
  await page.goto('/guest/story/image-story-zangzhi');
  const gallery = page.getByRole('region', { name: '图文图片' });
  await gallery.locator('.story-strip').press('ArrowRight');
  await expect(gallery.getByText('2 / 3')).toBeVisible();
  // In view as a whole, so the strip has come to rest on the second picture, not between two.
  await expect(gallery.getByRole('img', { name: '第2张图片' })).toBeInViewport({ ratio: 1 });

  await gallery.getByRole('button', { name: '查看第3张图片' }).tap();
  await expect(gallery.getByRole('img', { name: '第3张图片' })).toBeInViewport({ ratio: 1 });
  await expectAccessible(page);
});

test('a picture that failed leaves the story readable and can be asked for again', async ({ page, platform }) => {
  await platform.fault({ path: '/uploads/pages/**', fail: { status: 503 } });
  await page.goto('/guest/story/image-story-geshi');
  const gallery = page.getByRole('region', { name: '图文图片' });
  await expect(gallery.getByRole('status')).toContainText('图片暂时无法加载');
  // The text must be there while its picture is still failing.
  await expect(page.getByRole('heading', { name: '一本账簿' })).toBeVisible();
  await expectAccessible(page);

  await platform.clearFaults();
  await gallery.getByRole('button', { name: '重试' }).tap();
  // A picture that failed to load has a natural width of 0, so 900 shows that the file really
  // arrived.
  await expect(gallery.getByRole('img', { name: '第1张图片' })).toHaveJSProperty('naturalWidth', 900);
});
