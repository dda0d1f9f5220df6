/*
 * Buys tea and saves an application while `translate` keeps replacing the page's texts with
 * `<font>` elements. The hook sets this up before the first page opens, as the injected script
 * reaches documents created afterwards.
 */
import { payAtCashier } from './buyingSteps.ts';
import { expect, test } from './fixtures.ts';
import { translate } from './translator.ts';

test.beforeEach(async ({ page, platform }) => {
  await translate(page);
  await platform.signIn('traveller');
});

test('on a translated page, a traveller chooses another tea, reads the right sum, orders and pays', async ({
  page,
}) => {
  await page.goto('/guest/catalog/gantong-tea');
  const sum = page.locator('.catalog-order-sum font').first();
  await expect(sum).toHaveText('商品 ¥87.50 ＋ 运费 ¥12.00 ＝ 合计');
  await page.getByRole('button', { name: /250 克陶罐装/ }).click();
  // The new sum must show through the replaced text: 238.00 + 12.00 makes the ¥250.00 paid at the
  // cashier.
  await expect(sum).toHaveText('商品 ¥238.00 ＋ 运费 ¥12.00 ＝ 合计');
  await page.getByRole('checkbox').check();
  await page.getByRole('button', { name: '确认下单' }).click();
  await payAtCashier(page, '¥250.00');
});

test('a translated application saves its draft', async ({ page }) => {
  const told: string[] = [];
  page.on('dialog', (alert) => {
    told.push(alert.message());
    void alert.accept();
  });
  await page.goto('/Apply/supplier');
  const save = page.getByRole('button', { name: '保存草稿' });
  await save.click();
  await expect.poll(() => told).toEqual(['供应商申请草稿已保存。']);
  // A `font` within the button shows that the page really was translated.
  await expect(save.locator('font').first()).toBeVisible();
});
