/*
 * Checks that going back leads to where a visitor came from, with filters, scroll position and
 * typed details kept. The tests walk through journeys, stays, orders, long lists, a login and a
 * search, then press 返回 or use the browser's back. They compare the address and what is shown
 * there, in places also after a reload or a fresh read of the list. Buying ends in the shared
 * cashier steps.
 */
import type { Page } from '@playwright/test';
import { addDays, todayInChina } from '#core/calendarDay.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { payAtCashier } from './buyingSteps.ts';
import { expect, FEED, test } from './fixtures.ts';

/**
 * Takes the first match, as several buttons on a page may bear the same name.
 */
const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).first().click();
const heading = (page: Page, name: string) => page.getByRole('heading', { name }).first();

test("looks at a journey's nights and meals, and is one step from the person who offers it", async ({ page }) => {
  await page.goto('/profile/duan-ruoxi');
  await page.getByRole('tab', { name: /^旅行/ }).click();
  await press(page, /^查看线路：/);
  await page.getByText('第1天').click();
  for (const [look, wayBack] of [
    [/展开民宿图集/, '回到此线路'],
    [/展开图集与题记/, '回到此程'],
  ] as const) {
    await press(page, look);
    // The reload drops what the page held in memory, so the way back has to be known without it.
    await page.reload();
    await press(page, wayBack);
    await expect(heading(page, '线路行程')).toBeVisible();
    await page.getByText('第1天').click();
  }
  await press(page, '返回');
  await expect(page).toHaveURL('/profile/duan-ruoxi');
  // Being in the list is not enough: the journey must be on screen, without the visitor scrolling
  // to it again.
  await expect(page.getByRole('button', { name: /^查看线路：/ }).first()).toBeInViewport();
});

test('books a stay, chooses other days on the way, and is back at the list in three steps', async ({ page }) => {
  // Days are counted from today in China, whatever the time zone of the machine. The test first
  // picks days 1 and 2, a stay of one night, then days 2 and 4, a stay of two.
  const day = (days: number) => page.getByRole('button', { name: addDays(todayInChina(), days) }).click();
  await page.goto('/guest/habitat-list');
  await page.getByRole('link', { name: '蚵壳厝' }).click();
  await press(page, '选择入住日期');
  await day(1);
  await day(2);
  await press(page, '确认日期');
  await page.getByLabel('联系人姓名').fill('阿禾');
  await press(page, /修改日期与房间/);
  await day(2);
  await day(4);
  await press(page, '确认日期');
  await expect(page.getByLabel('联系人姓名')).toHaveValue('阿禾');

  // The calendar was opened twice but counts as one step back: first the calendar with its month,
  // then the page with the cancellation terms, then the list.
  for (const shown of [/年\d+月$/, '取消、改期与退款']) {
    await press(page, '返回');
    await expect(page.getByText(shown).first()).toBeVisible();
  }
  await press(page, '返回');
  await expect(page).toHaveURL('/guest/habitat-list');
});

test('orders the same seat again after a payment that failed, and another after it was paid', async ({
  page,
  platform,
}) => {
  await platform.signIn('traveller');
  const evening = (place: number) => page.getByRole('button', { name: /^周六晚场/ }).nth(place);
  const seat = (name: string) => page.getByRole('button', { name });
  const order = async () => {
    await page.getByRole('checkbox', { name: /^我已阅读并同意/ }).check();
    // Waiting starts before the press, or a quick request could be missed. The body that was sent
    // is the result, so that two orders can be compared.
    const request = page.waitForRequest('**/api/v2/orders');
    await press(page, '确认下单');
    return (await request).postDataJSON();
  };
  await page.goto('/guest/catalog/gulou-grand-song?hostUserId=duan-ruoxi');
  await evening(2).click();
  await seat('火塘席').click();
  await page.getByLabel('联系人姓名').fill('阿禾');
  const first = await order();
  await press(page, '确认无误，前往支付');
  await press(page, '模拟支付失败');
  await press(page, '查看商品详情');
  // Typed with country code and spaces, the number must outlast the reload and be sent as
  // 13800000002. The name is not typed a second time, so it has to come from the first attempt.
  await page.getByPlaceholder('中国大陆手机号').fill('+86 138 0000 0002');
  await page.reload();
  const { skuId, sessionId, storefrontHostUserId } = first;
  const again = { skuId, sessionId, storefrontHostUserId, contactName: '阿禾', contactPhone: '13800000002' };
  expect(await order()).toMatchObject(again);

  await payAtCashier(page, '¥168.00');
  await page.goto('/guest/catalog/gulou-grand-song');
  // Once paid, the choice is no longer carried over: the first evening is pressed instead of the
  // third, which was `evening(2)`, and 长凳席 instead of 火塘席.
  await expect(evening(0)).toHaveAttribute('aria-pressed', 'true');
  await expect(seat('长凳席')).toHaveAttribute('aria-pressed', 'true');
});

for (const [list, way, tab] of [
  ['/guest/catalog', '.offer-card', '全部'],
  ['/guest/orders', '.order-card button:text-is("继续支付")', '物产文创'],
] as const) {
  test(`is back at the same place of ${list}, though it is read anew`, async ({ page, platform }) => {
    const place = () => page.evaluate(() => Math.round(scrollY));
    await platform.signIn('traveller');
    await page.goto(list);
    await press(page, tab);
    // The list must have settled, as rows arriving later would shift the place being measured.
    await page.waitForLoadState('networkidle');
    // Playwright's own click may scroll first.
    const left = await page
      .locator(way)
      .last()
      .evaluate((opener: HTMLElement) => {
        // Scrolling, opening and measuring happen in one call within the page, so nothing moves in
        // between; `instant` keeps a smooth scroll from still running when the place is read.
        opener.scrollIntoView({ block: 'center', behavior: 'instant' });
        opener.click();
        return Math.round(scrollY);
      });
    // Far enough down that a return to the top could not pass for the right place.
    expect(left).toBeGreaterThan(500);
    await expect(page).not.toHaveURL(list);
    // The opened page has to reach its own top first; otherwise the old position, not yet reset,
    // could satisfy the last check.
    await expect.poll(place).toBe(0);
    await page.goBack();
    await expect.poll(place).toBe(left);
  });
}

test('a login on the way is no station of the way back', async ({ page }) => {
  await page.goto('/profile/duan-ruoxi');
  await page.getByRole('tab', { name: /^物产/ }).click();
  await press(page, /^查看详情：/);
  await press(page, /^收藏/);
  await page.getByLabel('手机号').fill(DEMO_ACCOUNTS.traveller.phone);
  await page.getByLabel('密码', { exact: true }).fill(DEMO_PASSWORD);
  await page.keyboard.press('Enter');
  await press(page, '确定');
  await expect(page).toHaveURL(/\/products\//);
  // One step leads from the product to the profile; a login kept in the way back would turn up
  // here instead.
  await press(page, '返回');
  await expect(page).toHaveURL('/profile/duan-ruoxi');
});

test('looks at one person after the other without searching again', async ({ page }) => {
  await page.goto(FEED);
  await press(page, 'Open filter');
  await page.getByRole('combobox', { name: '地区' }).selectOption('云南');
  await page.getByRole('combobox', { name: '身份' }).selectOption('Tavrin');
  await press(page, /段若溪/);
  await expect(heading(page, '段若溪')).toBeVisible();
  await press(page, '返回');
  // The first step back restores both filters and their result; the second leaves the search for
  // the feed.
  await expect(page.getByText('云南 · Tavrin')).toBeVisible();
  await expect(page.getByRole('button', { name: /段若溪/ })).toBeVisible();
  await press(page, '返回');
  await expect(page).toHaveURL(FEED);
});
