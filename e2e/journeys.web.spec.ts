/*
 * Walks through the travel list, a route with its full calendar, and the booking page, checking
 * accessibility at each stop. A visible text or button comes before each check, so that it judges
 * the finished page and not a half-drawn one.
 */
import { expect, expectAccessible, test } from './fixtures.ts';

test("the site's list, route, calendar and booking are legible, on the dark field and on paper", async ({ page }) => {
  await page.goto('/travel');
  const card = page.getByRole('button', { name: '进入此程：戴着花，去讨海' });
  await expect(card).toBeVisible();
  await expectAccessible(page);
  await card.click();

  await expect(page.getByRole('button', { name: '定制行 ￥1,180' })).toBeVisible();
  await expectAccessible(page);
  await page.getByRole('button', { name: '展开全部行期' }).click();
  await expect(page.getByRole('heading', { name: /年10月$/ })).toBeVisible();
  await expectAccessible(page);

  await page.goto('/travel/route-xunpu-zanhua/booking');
  await expect(page.getByRole('button', { name: '定制行 ¥1,180' })).toBeVisible();
  await expectAccessible(page);
});
