/*
 * Works through two queues with the keyboard, as somebody without a mouse would. The script places
 * the focus once at the start of a test; from then on the page itself must move it to a useful
 * place after each action. `tabTo` limits how far the next control may be, and `press` also
 * requires the announcement that the action was done.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './fixtures.ts';

/**
 * Looked up anew at each use, so it follows the focus as it moves.
 */
const focused = (page: Page) => page.locator(':focus');

/** On with Tab to the next control of that name, which must not be far. */
async function tabTo(page: Page, name: string, mostSteps = 8) {
  const passed: string[] = [];
  // At least one Tab is pressed, even if the wanted control has the focus already. If the name is
  // not met within `mostSteps`, the texts passed on the way appear in the failure.
  while (passed.at(-1) !== name && passed.length < mostSteps) {
    await page.keyboard.press('Tab');
    passed.push(await focused(page).innerText());
  }
  expect(passed.at(-1), `passed ${passed.join(', ')}`).toBe(name);
}

/** As somebody does who has found their way about: what looks after the focus comes behind the page. */
async function openAtLeisure(page: Page, address: string) {
  await page.goto(address);
  await page.waitForLoadState('networkidle');
  await expect(page.locator('body > .announcer')).toBeAttached();
}

/** Presses what has the focus, and hears that it was done. */
async function press(page: Page) {
  // Waiting begins before the key is pressed, so that an announcement which soon gives way to
  // another is not missed.
  const isTold = expect(page.locator('body > .announcer')).toHaveText('操作完成');
  await page.keyboard.press('Enter');
  await isTold;
}

test('a supplier ships two orders, one after the other, each under its own number', async ({ page, platform }) => {
  await platform.signIn('supplier');
  const numbers = ['SF1001', 'SF1002'];
  const asked: string[] = [];
  page.on('dialog', (dialog) => {
    const isNumber = dialog.message().startsWith('请输入物流单号');
    if (isNumber) asked.push(dialog.message());
    // The list has just grown, so its length less one picks the number: the first question gets
    // SF1001, the second SF1002. Other dialogs do not count.
    return dialog.accept(isNumber ? numbers[asked.length - 1] : dialog.defaultValue());
  });
  await openAtLeisure(page, '/web/supplier/legacy');
  const order = (name: string) => page.getByRole('article', { name: `${name} 订单号` }).first();

  await order('周城扎染方巾').getByRole('button', { name: '确认接单' }).focus();
  await press(page);
  await expect(focused(page)).toHaveAccessibleName(/^周城扎染方巾 订单号/);
  await tabTo(page, '登记发货');
  await press(page);
  // The shipped order no longer needs attention, so the focus must have gone on to the next one.
  await expect(focused(page)).toHaveAccessibleName(/^洱源雕梅 订单号/);
  await tabTo(page, '登记发货');
  await press(page);

  expect(asked).toEqual([expect.stringContaining('周城扎染方巾'), expect.stringContaining('洱源雕梅')]);
  await expect(order('周城扎染方巾')).toContainText('SF1001');
  await expect(order('洱源雕梅')).toContainText('SF1002');
});

test('headquarters decides on two applications, one after the other', async ({ page, platform }) => {
  await platform.signIn('headquarters');
  await openAtLeisure(page, '/admin/dashboard?section=approvals');
  const row = (name: string) => page.getByRole('row', { name });
  await row('龙脊秀珍').getByRole('button', { name: '驳回' }).focus();
  for (const [refused, next] of [
    ['龙脊秀珍', '沈知远'],
    ['敖日', '陈潮生'],
  ] as const) {
    await page.keyboard.press('Enter');
    await expect(focused(page)).toHaveRole('textbox');
    await page.keyboard.type('请补一份协议');
    await tabTo(page, '确认驳回');
    await press(page);
    await expect(focused(page)).toHaveText('确定');
    await page.keyboard.press('Enter');
    await expect(row(refused)).toHaveCount(0);
    await expect(focused(page)).toHaveAccessibleName(new RegExp(next));
    // Leaves the focus on the next 驳回, which the Enter at the start of the following round
    // presses.
    await tabTo(page, '驳回');
  }
});
