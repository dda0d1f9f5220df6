/*
 * Takes a signed-in traveller from the catalogue through the booking sheet to the cashier,
 * checking accessibility at each new view. The keyboard is tested on the way: Escape has to peel
 * off one layer at a time and hand focus back. Buying uses up one of the two single rooms on
 * offer, so the same departure is opened again at the end to find one left.
 */
import { payAtCashier } from './buyingSteps.ts';
import { expect, expectAccessible, test } from './fixtures.ts';

test('a traveller finds a journey in the catalogue, reads the contract in its sheet and pays', async ({
  page,
  platform,
}) => {
  await platform.signIn('traveller');
  await page.goto('/guest/catalog?mobile=1');
  await page.getByRole('button', { name: '境内旅行' }).click();
  const card = page.getByRole('link', { name: /苍山下，染一匹蓝/ });
  await expect(card).toContainText('¥2,380 起');
  await expectAccessible(page);
  await card.click();

  const book = page.getByRole('button', { name: '选择出发日期' });
  await expect(book).toBeVisible();
  await expectAccessible(page);
  await book.click();
  await page.keyboard.press('Escape');
  await expect(book).toBeFocused();
  // Enter reaches the button only because Escape gave the focus back to it.
  await page.keyboard.press('Enter');

  const sheet = page.getByRole('dialog', { name: '预订旅行' });
  await sheet.getByRole('button', { name: '下一个可售月份' }).click();
  await sheet
    .getByRole('button', { name: /可出发$/ })
    .first()
    .click();
  await sheet.getByRole('button', { name: /一人一间.*余 2/ }).click();
  await expectAccessible(page);
  await sheet.getByRole('button', { name: '确认日期并继续' }).click();
  await expect(sheet.getByRole('heading', { name: '确认行程与预订信息' })).toBeFocused();

  await sheet.getByRole('button', { name: /消费者订单合同/ }).click();
  const clause = page.getByRole('heading', { name: /合同成立/ });
  await clause.click();
  // Only the contract may close here, since the next steps go on inside the sheet.
  await page.keyboard.press('Escape');
  await expect(clause).toBeHidden();
  await sheet.getByRole('checkbox').check();
  // Even with the sheet scrolled to this button, the one that places the order has to stay in
  // view.
  await sheet.getByRole('button', { name: '修改日期与规格' }).scrollIntoViewIfNeeded();
  await expect(sheet.getByRole('button', { name: '确认下单' })).toBeInViewport();
  await expectAccessible(page);
  await sheet.getByRole('button', { name: '确认下单' }).click();

  await payAtCashier(page, '¥2,940.00');
  await expect(page.getByText(/一人一间/).first()).toBeVisible();
  await page.goto('/guest/catalog/cangshan-indigo-journey?mobile=1');
  // Locators look the element up at each use, so `book` and `sheet` still work after the page was
  // loaded anew.
  await book.click();
  await sheet.getByRole('button', { name: '下一个可售月份' }).click();
  await sheet
    .getByRole('button', { name: /可出发$/ })
    .first()
    .click();
  await expect(sheet.getByRole('button', { name: /一人一间.*余 1/ })).toBeVisible();
});
