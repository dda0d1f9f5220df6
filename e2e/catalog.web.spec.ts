/*
 * Follows one total from the product page to the cashier for a signed-in traveller. Goods at
 * ¥87.50 and shipping at ¥12.00 make ¥99.50, the sum that `payAtCashier` then looks for both
 * before and at the cashier.
 */
import { payAtCashier } from './buyingSteps.ts';
import { expect, expectAccessible, test } from './fixtures.ts';

test('goods of the catalogue cost at the cashier what their page said, shipping included', async ({
  page,
  platform,
}) => {
  await platform.signIn('traveller');
  await page.goto('/catalog');
  const card = page.getByRole('link', { name: /苍山感通茶/ });
  await expect(card).toBeVisible();
  await expectAccessible(page);
  await card.click();
  await page.getByRole('link', { name: '选择规格' }).click();
  await expect(page.getByText('商品 ¥87.50 ＋ 运费 ¥12.00 ＝ 合计 ¥99.50')).toBeVisible();
  await page.getByRole('checkbox').check();
  await expectAccessible(page);
  await page.getByRole('button', { name: '确认下单' }).click();
  await payAtCashier(page, '¥99.50');
});
