import { continueAs, expect, expectAccessible, test } from './fixtures.ts';

const TITLE = '山那边的歌';

test('a film is handed in, headquarters watches and approves it, and a visitor finds it', async ({ page }) => {
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  await page.goto('/login');
  await continueAs(page, 'performer', '/guest/me?section=works');
  await page.getByRole('link', { name: '提交作品' }).click();
  await page.getByLabel('选择视频').setInputFiles('local-api/media/film-huaer.webm');
  await expect(page.locator('video')).toBeVisible();
  await page.getByLabel('标题').fill(TITLE);
  await button('上传').click();
  await expect(page).toHaveURL('/creators/yang-wanqiu');

  await continueAs(page, 'headquarters', '/guest/me');
  await page.locator('main a[href^="/admin/dashboard"]').first().click();
  await expect(page.getByText('总部待处理提醒')).toBeVisible();
  await expectAccessible(page);
  await button('打开蜂巢面板').click();
  await expect(button('启用正式权限')).toBeVisible();
  await expectAccessible(page);

  await page.getByRole('button', { name: /^审核队列/ }).click();
  const card = page.getByRole('article', { name: TITLE });
  await card.getByRole('button', { name: '弹窗预览' }).click();
  const film = page.getByRole('dialog').locator('video');
  await expect.poll(() => film.evaluate((video: HTMLVideoElement) => video.currentTime)).toBeGreaterThan(0.1);
  await page.keyboard.press('Escape');
  await expectAccessible(page);
  await card.getByRole('button', { name: '通过' }).click();
  await expect(card).toBeHidden();

  await page.evaluate(() => localStorage.removeItem('brisel_auth'));
  await page.goto('/creators/yang-wanqiu');
  await expect(page.getByText(TITLE).first()).toBeVisible();
});
