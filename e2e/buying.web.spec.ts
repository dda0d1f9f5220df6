/*
 * Checks the shop on the web in two ways: a payment from the bag that uses nothing but the
 * keyboard, and public pages read without signing in. The keyboard test runs through a helper that
 * tabs to a control and presses it.
 */
import type { Locator, Page } from '@playwright/test';
import { expect, expectAccessible, test } from './fixtures.ts';

/**
 * Waits until the control is enabled, as a disabled one is skipped by Tab. At most 60 stops are
 * tried; after that the focus check fails with a clear message instead of looping on.
 */
async function tabTo(page: Page, control: Locator, key = 'Enter') {
  await expect(control).toBeEnabled();
  const hasFocus = () => control.evaluate((element) => element === document.activeElement);
  for (let stop = 0; stop < 60 && !(await hasFocus()); stop += 1) await page.keyboard.press('Tab');
  await expect(control).toBeFocused();
  await page.keyboard.press(key);
}

test('a buyer pays an order from the bag by keyboard alone', async ({ page, platform }) => {
  const press = (name: string) => tabTo(page, page.getByRole('button', { name }));
  await platform.signIn('traveller');
  await page.goto('/cart');
  await expect(page.getByText(/共 2 项商品/)).toBeVisible();
  await expectAccessible(page);

  await press('去结算');
  // Space toggles a checkbox, whereas Enter does not.
  await tabTo(page, page.getByRole('checkbox'), 'Space');
  await press('确认本单并继续');
  await press('确认无误，前往支付');
  await press('确认支付');

  await expect(page.getByRole('article', { name: '从江香禾糯' })).toContainText(/待发货.*¥89\.00/);
  await expectAccessible(page);
});

test('the shop and its help pages can be read by everybody', async ({ page }) => {
  // Pairs each path with a heading expected inside `main`, so a match in the navigation doesn't
  // count.
  const pages = { '/products': '从江香禾糯', '/service-center': '帮助中心', '/merchant-onboarding': '商家入驻' };
  for (const [path, heading] of Object.entries(pages)) {
    await page.goto(path);
    await expect(page.getByRole('main').getByRole('heading', { name: heading })).toBeVisible();
    await expectAccessible(page);
  }
});
