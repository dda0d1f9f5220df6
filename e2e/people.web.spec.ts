/*
 * Goes from the shop to a creator, through the offer steps shared with the phone's test, and back
 * to the shop.
 */
import { expect, test } from './fixtures.ts';
import { visitEveryOffer } from './peopleSteps.ts';

test("goes from the site's home to a creator, into each kind of offer, and all the way back", async ({ page }) => {
  await page.goto('/shop');
  await page.getByRole('link', { name: '进入段若溪的人物专题' }).click();
  await visitEveryOffer(page, '/creators/duan-ruoxi');

  await page.getByRole('button', { name: '返回', exact: true }).click();
  await expect(page).toHaveURL(/\/shop\b/);
});
