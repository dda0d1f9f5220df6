/*
 * Works through the headquarters' console: one test releases a settlement and follows it into the
 * audit trail, the export and the supplier's own view, the other handles relations, agreements and
 * templates. Rows are found by the text they hold, through locators that look again at each use,
 * so a row can vanish from one list and be found in another by the same name.
 */
import { readFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import { continueAs, expect, expectAccessible, test } from './fixtures.ts';

const CONSOLE = '/web/platform/commerce';

const button = (page: Page, name: string) => page.getByRole('button', { name });
const rowWith = (page: Page, hasText: string) => page.getByRole('article').filter({ hasText });

test('headquarters closes a difference, releases a settlement that its supplier then sees, and exports it', async ({
  page,
  platform,
}) => {
  // Accepts each question with the text it suggests, as a prompt accepted without one would return
  // an empty answer.
  page.on('dialog', (dialog) => dialog.accept(dialog.defaultValue()));
  await platform.signIn('headquarters');
  await page.goto(`${CONSOLE}?section=reconciliation`);
  await button(page, '复核并关闭差异').click();
  await expect(page.getByText(/^差异 \d+ 条$/)).toBeHidden();

  const releasable = rowWith(page, '¥476.00').filter({ hasText: '运输中' }).first();
  // Cuts off the four characters of "订单号：". From here on the number stands for the row, since the
  // amount and "运输中" may fit several orders.
  const orderNo = (await releasable.getByText(/^订单号：/).textContent())?.slice(4) ?? '';
  await releasable.getByRole('button', { name: '提前结算' }).click();
  await expect(rowWith(page, orderNo)).toContainText('资金 · 可结算');
  await expect(page.getByRole('list', { name: '最近审计轨迹' })).toContainText(`SETTLEMENT / ${orderNo}`);
  await expectAccessible(page);

  // The wait must begin before the press and is not awaited yet, or the download could start
  // unnoticed.
  const download = page.waitForEvent('download');
  await button(page, '导出结算包').click();
  // Of the 476.00 paid, 340.00 is the supplier's share, the same sum the supplier is shown below.
  expect(await readFile(await (await download).path(), 'utf8')).toContain(
    `"${orderNo}","苍山物产","子商户分账","340.00"`,
  );

  await continueAs(page, 'supplier', '/web/supplier/legacy?tab=reconciliation');
  await expect(page.getByRole('listitem').filter({ hasText: orderNo })).toContainText('¥340.00可结算');
});

test('headquarters decides on a relation and an agreement, saves a template and reads a mirror', async ({
  page,
  platform,
}) => {
  page.on('dialog', (dialog) => dialog.accept(dialog.defaultValue()));
  await platform.signIn('headquarters');
  await page.goto(`${CONSOLE}?section=relations`);
  await button(page, '审核并正式建立').click();
  await expect(button(page, '审核并正式建立')).toBeHidden();
  await expectAccessible(page);

  await button(page, '主体与协议').click();
  await button(page, 'Tavrin履约与民宿合作协议').click();
  await page.getByLabel('协议标题').fill('民宿合作协议');
  // Pressed by keyboard, so that the check below can tell whether saving and the new version leave
  // focus on the button.
  await button(page, '保存模板').press('Enter');
  await expect(button(page, 'Tavrin履约与民宿合作协议')).toContainText('当前 v2');
  await expect(button(page, '保存模板')).toBeFocused();

  const waiting = rowWith(page, '泸州云秀油纸伞有限公司');
  await waiting.getByRole('button', { name: '确认生效' }).click();
  await expect(waiting).toBeHidden();

  // Both regions start folded; once they are open, the agreement that left the waiting list can be
  // found again by the same locator.
  for (const name of ['协议镜像区', '供应商协议']) {
    await page.getByRole('region', { name, exact: true }).getByRole('button', { name: '展开' }).click();
  }
  await expectAccessible(page);
  await waiting.getByRole('button', { name: '查看协议镜像' }).click();
  await expect(page.getByRole('dialog', { name: '供应商协议镜像' })).toContainText('当前状态已生效');
  await expectAccessible(page);
});
