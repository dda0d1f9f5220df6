import { expect, expectAccessible, FEED, test } from './fixtures.ts';

test.describe('on a new device', () => {
  test.use({ hasConsented: false });

  test('nothing reaches the platform before consent, and nobody is asked twice', async ({ page }) => {
    const calls: string[] = [];
    page.on('request', (request) => request.url().includes('/api/') && calls.push(request.url()));
    await page.goto('/');
    await expect(page.getByRole('heading', { name: '欢迎使用QuenloTavrin' })).toBeVisible();
    await expectAccessible(page);
    await page.getByRole('button', { name: '暂不同意' }).click();
    await page.getByRole('button', { name: '返回阅读' }).click();
    expect(calls).toEqual([]);

    await page.getByRole('button', { name: '同意隐私政策并继续' }).click();
    await expect(page).toHaveURL('/guest/feed?intro=done', { timeout: 15_000 });
    await page.reload();
    await expect(page.locator('.feed-topbar')).toBeVisible();
    await expect(page).toHaveTitle('QuenloTavrin BRISEL');
  });
});

test('an application that cannot be loaded says so and can be tried again', async ({ page, expectedErrors }) => {
  expectedErrors.push(/Failed to (load resource|fetch dynamically)/);
  await page.route('**/application-*.js', (route) => route.abort());
  await page.goto(FEED);
  await expect(page.getByRole('heading', { name: '暂时没能打开' })).toBeVisible();
  await page.unrouteAll();
  await page.getByRole('button', { name: '重新加载' }).click();
  await expect(page.locator('.feed-topbar')).toBeVisible();
});

test('a screen whose file is gone reloads once, then says so', async ({ page, expectedErrors }) => {
  expectedErrors.push(/Failed to (load resource|fetch dynamically)/);
  let loads = 0;
  page.on('request', (request) => request.isNavigationRequest() && loads++);
  await page.route('**/LoginPage-*.js', (route) => route.fulfill({ status: 404 }));
  await page.goto('/login', { waitUntil: 'commit' });
  await expect(page.getByRole('heading', { name: '页面没有加载完整' })).toBeVisible();
  expect(loads).toBe(2);
});

test('a retired console address leads a phone to the account page', async ({ page }) => {
  await page.goto('/creator/dashboard?from=mail');
  await expect(page).toHaveURL('/guest/me?from=mail&mobile=1');
});

test("the web site's home serves a phone too", async ({ page }) => {
  await page.goto('/commerce');
  await expect(page.getByRole('heading', { name: '遇见Quenlo' })).toBeAttached();
  await expectAccessible(page);
});
