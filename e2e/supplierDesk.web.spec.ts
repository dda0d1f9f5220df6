/*
 * Plays buyer and supplier in turn within one page, so that what one of them does can be checked
 * from the other's side. One test follows an order from payment to the supplier's reconciliation,
 * the other a complaint from request to refusal. continueAs changes the account and opens the
 * address given to it.
 */
import { readFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import { payAtCashier } from './buyingSteps.ts';
import { continueAs, expect, expectAccessible, test } from './fixtures.ts';

const DESK = '/web/supplier/legacy';

const button = (page: Page, name: string) => page.getByRole('button', { name });
/**
 * Narrows by section first, because the same text can stand in several: the complaint below
 * appears under both disputes and service tickets.
 */
const cardIn = (page: Page, section: string, hasText: string) =>
  page.getByRole('region', { name: section }).getByRole('article').filter({ hasText });

test.beforeEach(({ page }) => {
  // Answers the prompt for a tracking number with SF1024, which the order's card must show later,
  // and accepts other dialogs with the text they already hold. It is attached before each test, as
  // each one gets a new page.
  page.on('dialog', (dialog) =>
    dialog.accept(dialog.message() === '请输入物流单号' ? 'SF1024' : dialog.defaultValue()),
  );
});

test('a paid order is accepted and shipped, and on receipt its base price and shipping stand in the reconciliation', async ({
  page,
  platform,
}) => {
  await platform.signIn('traveller');
  await page.goto('/catalog/gantong-tea');
  await page.getByRole('link', { name: '选择规格' }).click();
  await page.getByRole('checkbox').check();
  await button(page, '确认下单').click();
  await payAtCashier(page, '¥99.50');

  await continueAs(page, 'supplier', '/guest/me');
  await expect(page.getByRole('dialog')).toContainText('苍山感通茶');
  await button(page, '立即处理订单').click();
  await page.getByText('稍后处理').click();
  const order = cardIn(page, '订单履约', '合计：¥99.50');
  await expect(order).toBeInViewport();
  await expectAccessible(page);
  await order.getByRole('button', { name: '确认接单' }).click();
  await order.getByRole('button', { name: '登记发货' }).click();
  await expect(order).toContainText('当前物流：顺丰速运 SF1024');

  await continueAs(page, 'traveller', '/guest/orders');
  await button(page, '物产').click();
  await page.getByRole('article').filter({ hasText: '¥99.50' }).getByRole('button', { name: '确认收货' }).click();
  await page.getByRole('dialog').getByRole('button', { name: /^确认/ }).click();
  await expect(page.getByRole('dialog')).toBeHidden();

  await continueAs(page, 'supplier', `${DESK}?tab=reconciliation`);
  // The buyer paid 99.50, but the supplier is owed 74.50, so this line must not repeat the order's
  // total.
  await expect(page.getByRole('listitem').filter({ hasText: '¥74.50' })).toContainText('可结算');
  await expectAccessible(page);
  // Registered before the click, so that a fast download isn't missed.
  const download = page.waitForEvent('download');
  await button(page, '导出对账单').click();
  expect((await download).suggestedFilename()).toMatch(/^供应商对账单-/);
  // path() resolves once the download has finished, so the file is read whole.
  expect(await readFile(await (await download).path(), 'utf8')).toContain('"苍山感通茶","74.50","可结算"');
});

test('a buyer’s request reaches the supplier, whose answer reaches the buyer', async ({ page, platform }) => {
  await platform.signIn('traveller');
  await page.goto('/guest/orders');
  await button(page, '物产').click();
  // A locator is looked up anew at each use, so this one still works after the account has been
  // changed twice.
  const bought = page.getByRole('article', { name: '苍山感通茶' });
  await bought.getByRole('button', { name: '申请售后' }).click();
  await page.getByLabel('申请原因').fill('少了一只茶匙');
  await page.getByRole('dialog').getByRole('button', { name: /提交/ }).click();
  await expect(page.getByText('售后申请已提交')).toBeVisible();

  await continueAs(page, 'supplier', DESK);
  await page.getByText('稍后处理').click();
  const dispute = cardIn(page, '售后与退换货', '少了一只茶匙');
  await dispute.getByRole('button', { name: '驳回' }).click();
  await expect(dispute.getByText('已驳回，等待买家决定')).toBeVisible();
  await expect(dispute).toBeInViewport();
  await expect(cardIn(page, '服务工单', '少了一只茶匙')).toContainText('当前责任：买家');

  await continueAs(page, 'traveller', '/guest/orders');
  await button(page, '物产').click();
  await expect(bought).toContainText('当前证据不足或不符合售后条件');
});
