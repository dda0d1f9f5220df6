/*
 * Follows a booking from the list of stays to the cashier, then goes back to the schedule to see
 * that the first night can't be chosen any more. Dates and the expected price are worked out from
 * the current day, so the test doesn't depend on the weekday it runs on.
 */
import { addDays, todayInChina, weekdayOf } from '#core/calendarDay.ts';
import { formatMoney, formatShortMoney } from '#core/money.ts';
import { payAtCashier } from './buyingSteps.ts';
import { expect, expectAccessible, test } from './fixtures.ts';

test('a traveller finds a stay, chooses a room and two nights, pays, and the nights are gone', async ({
  page,
  platform,
}) => {
  const [checkIn, second, checkOut] = [1, 2, 3].map((days) => addDays(todayInChina(), days)) as [
    string,
    string,
    string,
  ];
  // Only the two nights are charged, not the day of departure. A night whose weekdayOf is 5 or
  // more costs 438.5 and any other 398.5, so two cheaper nights make 797 and one of each makes
  // 837.
  const total = [checkIn, second].reduce((sum, night) => sum + (weekdayOf(night) >= 5 ? 438.5 : 398.5), 0);
  const day = (date: string) => page.getByRole('button', { name: date });

  await platform.signIn('traveller');
  await page.goto('/guest/habitat-list');
  const card = page.getByRole('link', { name: '蚵壳厝' });
  await expect(card).toBeVisible();
  await expectAccessible(page);

  await card.click();
  await expect(page.getByText('取消、改期与退款')).toBeVisible();
  await expectAccessible(page);

  await page.getByRole('button', { name: '选择入住日期' }).click();
  await page.getByRole('button', { name: '听潮房' }).click();
  await day(checkIn).click();
  await day(checkOut).click();
  await expect(page.getByText(`¥${formatShortMoney(total)}`)).toBeVisible();
  await expectAccessible(page);

  await page.getByRole('button', { name: '确认日期' }).click();
  await expect(page.getByText(`${checkIn} 入住 → ${checkOut} 退房`)).toBeVisible();
  await expectAccessible(page);
  await page.getByRole('button', { name: '确认预订' }).click();
  await expectAccessible(page);
  await page.getByRole('button', { name: '同意并去支付' }).click();
  await payAtCashier(page, `¥${formatMoney(total)}`);
  await expect(page.getByText('蚵壳厝 · 听潮房')).toBeVisible();

  await page.goto('/guest/habitat/stay-huang-azan/schedule');
  await page.getByRole('button', { name: '听潮房' }).click();
  await expect(day(checkIn)).toBeDisabled();
  await expect(page.getByRole('alert')).toBeHidden();
});
