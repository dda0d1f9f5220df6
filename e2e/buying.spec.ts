/*
 * Follows a traveller's orders from checkout to payment and refund. Small helpers open a checkout
 * for one product and count its orders afterwards. Three tests disturb the submit in different
 * ways, by quick presses, a lost answer and a reload, and each must still end with one single
 * order. All tests start signed in as the traveller.
 */
import type { Locator, Page } from '@playwright/test';
import { payAtCashier } from './buyingSteps.ts';
import { expect, expectAccessible, test } from './fixtures.ts';

const HAM = '诺邓三年火腿';
const YAK = '理塘风干牦牛肉';

/**
 * Accepts a page or a part of it. A string matches as a substring of the label, while the patterns
 * starting with `^` tie it to the beginning.
 */
const button = (place: Page | Locator, name: string | RegExp) => place.getByRole('button', { name });
const card = (page: Page, name: string) => page.getByRole('article', { name });
const submit = (page: Page) => button(page, '确认本单并继续');

/**
 * Kept apart from `openCheckout` because the reload test has to make the same choices again on a
 * page that is already open.
 */
async function chooseInCheckout(page: Page) {
  await button(page, /^花椒/).click();
  await button(page, '确认当前规格与价格').click();
  await page.getByRole('checkbox').check();
}

async function openCheckout(page: Page) {
  await page.goto('/products');
  await button(card(page, YAK), '立即购买').click();
  await chooseInCheckout(page);
}

/**
 * The ham comes from an order that was there before. Seeing it first means the list has loaded, so
 * the count can't be taken too early.
 */
async function expectOneOrder(page: Page) {
  await button(page, '物产文创').click();
  await expect(card(page, HAM)).toBeVisible();
  await expect(card(page, YAK)).toHaveCount(1);
}

test.beforeEach(({ platform }) => platform.signIn('traveller'));

test('a traveller buys, pays at the cashier and finds the paid order', async ({ page }) => {
  await openCheckout(page);
  await button(page, '增加一件').click();
  await button(page, /^爸妈家/).click();
  await expectAccessible(page);
  await submit(page).click();

  await expect(button(page, '稍后支付')).toBeVisible();
  await expectAccessible(page);
  await payAtCashier(page, '¥236.00');
  // The pattern also fixes the order on the card: state, quantity 2 after one added piece,
  // recipient, sum and payment result.
  await expect(card(page, YAK)).toContainText(/待发货.*数量 2.*李国平.*¥236\.00.*支付成功/);
  await expectAccessible(page);
});

test('a payment that failed at the cashier leaves the order unpaid', async ({ page }) => {
  await page.goto('/guest/orders');
  await button(page, '继续支付').click();
  await button(page, '确认无误，前往支付').click();
  await button(page, '模拟支付失败').click();
  await expect(page.getByText(/^本次支付未完成/)).toBeVisible();
  await button(page, '稍后支付').click();
  await expect(card(page, '喜洲稻田边的小院')).toContainText(/待支付.*支付失败/);
});

test('three quick presses place one order', async ({ page }) => {
  await openCheckout(page);
  // The three clicks happen within one call in the page, with no round trip to the test between
  // them, so they come faster than separate Playwright clicks could.
  await submit(page).evaluate((control: HTMLElement) => {
    for (let press = 0; press < 3; press += 1) control.click();
  });
  await button(page, '稍后支付').click();
  await expectOneOrder(page);
});

test('an answer that was lost places one order, and shows the way to it', async ({ page, platform }) => {
  await openCheckout(page);
  // Applies to a single POST, so the second press gets a normal answer and must lead to the order
  // already placed.
  await platform.fault({ method: 'POST', path: '/orders', once: true, answer: 'lost' });
  await submit(page).click();
  await expect(page.getByRole('alert')).toContainText('暂时无法确认订单是否已经提交');
  await submit(page).click();
  await page.getByRole('link', { name: '查看我的订单' }).click();
  await expect(card(page, YAK)).toContainText('待支付');
  await expectOneOrder(page);
});

test('a reload before the answer places one order', async ({ page }) => {
  await openCheckout(page);
  // The order reaches the platform; its answer never reaches the page.
  const stored = Promise.withResolvers();
  // The handler fetches but doesn't fulfil, so the page keeps waiting. `times: 1` lets the second
  // submit pass untouched.
  await page.route('**/api/orders', (route) => route.fetch().then(stored.resolve), { times: 1 });
  await submit(page).click();
  await stored.promise;
  await page.reload();

  await chooseInCheckout(page);
  // After the reload nothing on the page tells of the first attempt; the repeated submit must
  // still be matched to the order that exists.
  await submit(page).click();
  await page.getByRole('link', { name: '查看我的订单' }).click();
  await expectOneOrder(page);
});

test('a traveller asks for a refund with a picture', async ({ page }) => {
  await page.goto('/guest/orders');
  await button(page, '物产文创').click();
  await button(card(page, '苍山感通茶'), '申请售后').click();
  await page.getByLabel('申请原因').fill('陶罐裂了');
  const evidence = page.getByLabel(/^图片凭证/);
  // Name and type claim a JPEG, but the bytes are plain text, so the file is refused only if its
  // content is actually read.
  await evidence.setInputFiles({ name: 'jar.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('no picture') });
  await expect(page.getByText('无法读取图片，请换用 JPG、PNG 或 WebP 文件')).toBeVisible();
  await evidence.setInputFiles('public/assets/icons/brisel-app-icon-192.png');
  // The icon is 192 pixels wide, and the preview reports that width only after decoding it.
  await expect(page.getByAltText('凭证 1')).toHaveJSProperty('naturalWidth', 192);
  await expectAccessible(page);
  await button(page, '提交申请').click();

  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.getByText('售后申请已提交')).toBeVisible();
  await expect(card(page, '苍山感通茶')).toContainText('仅退款 · 待商家处理陶罐裂了');
  await expect(card(page, '苍山感通茶')).toBeInViewport();
});
