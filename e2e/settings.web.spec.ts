/*
 * Walks through the settings and the inbox in the wide layout, then narrows the window and goes on
 * in the same session. At phone width both an address list and a conversation must fit without
 * scrolling sideways.
 */
import { expect, expectAccessible, test } from './fixtures.ts';

test('the settings and the inbox stand in the account frame, and fit a phone’s width', async ({ page, platform }) => {
  // Pixels by which the page is wider than the window; zero or less means that it fits.
  const overflow = () => page.evaluate(() => document.documentElement.scrollWidth - innerWidth);
  await platform.signIn('traveller');
  await page.goto('/guest/settings');
  await expect(page.getByRole('heading', { name: '收款与结算' })).toBeVisible();
  await expectAccessible(page);

  const bio = page.getByRole('button', { name: /^人物介绍/ });
  await bio.click();
  await page.getByRole('button', { name: '关闭人物介绍' }).click();
  // Closing the panel must hand focus back to the button that opened it, or keyboard users would
  // lose their place.
  await expect(bio).toBeFocused();

  await page.setViewportSize({ width: 390, height: 844 });
  await page.getByRole('button', { name: '地址管理 2个地址' }).click();
  await expect(page.getByRole('heading', { name: '爸妈家' })).toBeVisible();
  expect(await overflow()).toBeLessThanOrEqual(0);
  await page.goBack();
  await expect(page.getByRole('button', { name: '设置概览' })).toHaveAttribute('aria-current', 'page');

  await page.getByRole('link', { name: '消息', exact: true }).click();
  await page.getByRole('link', { name: /^平台通知与客服：/ }).click();
  await expect(page.getByRole('link', { name: '打开支付宝官方链接' })).toHaveAttribute(
    'href',
    'https://www.alipay.com/',
  );
  expect(await overflow()).toBeLessThanOrEqual(0);
  await expectAccessible(page);
});
