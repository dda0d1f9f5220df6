/*
 * Follows a journey from the list to payment, and in the second test goes back through the views
 * one press at a time. Prices and dates are carried along: the departure picked on the route's
 * page has to appear in the booking form, and its price times the number of travellers at the
 * cashier.
 */
import { payAtCashier } from './buyingSteps.ts';
import { expect, expectAccessible, test } from './fixtures.ts';

test('finds a journey, reads a day, chooses tier and departure, and pays', async ({ page, platform }) => {
  await platform.signIn('traveller');
  await page.goto('/guest/travel-list');
  const card = page.getByRole('button', { name: '进入此程：黑帐篷里的银河' });
  await expect(card).toBeVisible();
  await expectAccessible(page);
  await card.click();

  await page.getByText('第2天').click();
  await page.getByRole('button', { name: '锅庄 展开图集与题记' }).click();
  await expect(page.getByRole('heading', { name: '锅庄' })).toBeVisible();
  await expectAccessible(page);
  await page.getByRole('button', { name: '返回' }).click();

  // The other tier has its own daily plan, so the second day is opened again to read the changed
  // text.
  await page.getByRole('button', { name: /^自由行/ }).click();
  await page.getByText('第2天').click();
  await expect(page.getByText(/^中午不安排统一用餐/)).toBeVisible();
  // The currency sign is the full-width one here, unlike the one at the cashier.
  const departure = page.getByRole('button', { name: /^预览行期.*￥2,460/ }).last();
  await departure.click();
  // The day is read from the page, since the test does not know which departures are on offer.
  const day = await departure.locator('b').innerText();
  await expectAccessible(page);
  await page.getByRole('button', { name: '预订' }).click();

  // Three travellers at ￥2,460 make the ¥7,380.00 that the cashier has to ask for.
  await page.getByLabel('旅人人数').fill('3');
  await expect(page.getByText(`${day} · 自由行`)).toBeVisible();
  await expect(page.getByRole('button', { name: '去支付' })).toBeEnabled();
  await expectAccessible(page);
  await page.getByRole('button', { name: '去支付' }).click();
  await expect(page.getByRole('dialog')).toContainText('拼车接驳');
  await expectAccessible(page);
  await page.getByRole('button', { name: '同意并去支付' }).click();

  await payAtCashier(page, '¥7,380.00');
  await expect(page.getByText('黑帐篷里的银河')).toBeVisible();
});

test('each press on back leads one page nearer to the list', async ({ page }) => {
  // `first` is needed because several buttons may match, as with the departures at ¥3,280 or
  // ¥3,480 below.
  const press = (name: string | RegExp) => page.getByRole('button', { name }).first().click();
  const back = () => page.getByRole('button', { name: '返回', exact: true }).click();
  const route = page.getByRole('heading', { name: '线路行程' });
  await page.goto('/guest/travel-list');
  await press('进入此程：鼓楼下，学一首大歌');
  await page.getByText('第1天').click();
  await press(/展开民宿图集/);
  await expect(page.getByRole('button', { name: '回到此线路' })).toBeVisible();
  await back();

  await press('展开全部行期');
  await press(/ ¥3,[24]80$/);
  await press('预订');
  await expect(page.getByLabel('旅人人数')).toBeVisible();
  await back();
  // The form leads back to the opened calendar, and only the next press to the route.
  await expect(page.getByRole('heading', { name: /年10月$/ })).toBeVisible();
  await back();
  await expect(route).toBeVisible();
  await back();
  await expect(page).toHaveURL('/guest/travel-list');
});
