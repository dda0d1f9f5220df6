import type { Page } from '@playwright/test';
import { expect } from './fixtures.ts';

/**
 * From the payment page through the cashier to the list of orders, which then shows the paid one.
 * `amount` is what both pages must ask for, such as "¥1,280.00".
 */
export async function payAtCashier(page: Page, amount?: string): Promise<void> {
  const pay = page.getByRole('button', { name: '确认无误，前往支付' });
  await expect(pay).toBeVisible();
  if (amount) await expect(page.getByText(amount, { exact: true })).toBeVisible();
  await pay.click();
  await expect(page.getByRole('heading', { name: '本地收银台' })).toBeVisible();
  if (amount) await expect(page.getByText(amount, { exact: true })).toBeVisible();
  await page.getByRole('button', { name: '确认支付' }).click();
  // The page moves on by itself, on a busy machine perhaps before it was looked at.
  await expect(page.getByText(/^付款成功$|^已付款，订单已进入待履约/)).toBeVisible();
  await page.waitForURL('**/guest/orders');
}
