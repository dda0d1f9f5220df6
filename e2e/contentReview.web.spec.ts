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

test('a click aimed at one work does not approve the one that has just taken its place', async ({ page }) => {
  let titles = ['甲', '乙', '丙'];
  const approvals: string[] = [];
  await page.route('**/api/admin/review-queue', (route) =>
    route.fulfill({ json: { data: { videos: titles.map((title) => ({ id: title, title, hqReady: true })) } } }),
  );
  await page.route('**/api/admin/videos/*/approve', (route) => {
    approvals.push(decodeURIComponent(route.request().url().split('/').at(-2) ?? ''));
    return route.fulfill({ json: { success: true } });
  });
  const approve = (name: string) => page.getByRole('article', { name }).getByRole('button', { name: '通过' });
  await page.goto('/login');
  await continueAs(page, 'headquarters', '/admin/dashboard?section=approvals');
  await approve('甲').hover();

  // The moment lasts for as long as this test needs.
  const browser = await page.context().newCDPSession(page);
  await browser.send('Animation.setPlaybackRate', { playbackRate: 0 });
  titles = ['乙', '丙'];
  await page.evaluate(() => window.dispatchEvent(new Event('focus')));
  await expect(approve('甲')).toBeHidden();
  await page.mouse.down();
  await page.mouse.up();
  await browser.send('Animation.setPlaybackRate', { playbackRate: 1 });

  await approve('丙').click();
  await expect.poll(() => approvals).toEqual(['丙']);
});
