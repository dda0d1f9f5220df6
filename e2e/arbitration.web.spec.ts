/*
 * Takes one disputed refund through three accounts in a single page. The traveller escalates it,
 * headquarters rules on a lower sum and has it paid, and then buyer and supplier each look at the
 * result. Native prompts are answered from a table while other dialogs are recorded, so that the
 * messages can be compared at the end of the headquarters part.
 */
import type { Page } from '@playwright/test';
import { continueAs, expect, expectAccessible, test } from './fixtures.ts';

const HAM = '诺邓三年火腿';

const button = (page: Page, name: string) => page.getByRole('button', { name });
/**
 * Limits the search to one named region, because the same case shows up in several sections.
 */
const cardIn = (page: Page, section: string, hasText: string) =>
  page.getByRole('region', { name: section }).getByRole('article').filter({ hasText });

test('a refused refund is escalated, headquarters rules and pays, and buyer and supplier see the outcome', async ({
  page,
  platform,
}) => {
  // The keys are the opening words of the prompts. A prompt that starts with none of them is
  // accepted with its own default.
  const answers: Record<string, string> = {
    请输入平台裁定备注: '确有漏气，退还大部分货款。',
    请输入裁定退款金额: '60',
  };
  const said: string[] = [];
  page.on('dialog', (dialog) => {
    // Prompts are left out of the record; alerts and confirmations are kept in order of
    // appearance.
    if (dialog.type() !== 'prompt') said.push(dialog.message());
    const answer = Object.entries(answers).find(([question]) => dialog.message().startsWith(question));
    return dialog.accept(answer?.[1] ?? dialog.defaultValue());
  });

  await platform.signIn('traveller');
  await page.goto('/guest/orders');
  await button(page, '物产').click();
  const bought = page.getByRole('article', { name: HAM });
  await bought.getByRole('button', { name: '申请平台介入' }).click();
  await page.getByRole('dialog').getByRole('textbox').fill('袋子确实漏气了');
  await page.getByRole('dialog').getByRole('button', { name: /提交/ }).click();
  await expect(bought).toContainText('平台处理中');

  await continueAs(page, 'headquarters', '/guest/me');
  await page.getByText('进入工作台').first().click();
  await expect(page.getByRole('heading', { name: '现在需要处理' })).toBeVisible();
  await expectAccessible(page);
  await button(page, '先处理争议').click();
  const waiting = cardIn(page, '平台介入售后队列', HAM);
  await expect(waiting).toContainText('申请金额：¥79.00');
  await waiting.getByRole('button', { name: '平台裁定通过' }).click();
  await expect(waiting).toBeHidden();

  // Both sections start folded and have to be opened before their cards can be read.
  for (const name of ['售后风险面', '服务工单与仲裁']) {
    await page.getByRole('region', { name }).getByRole('button', { name: '展开' }).click();
  }
  const ruled = cardIn(page, '售后风险面', HAM);
  // The ruling sets 60 of the 79 asked for, and the shares must add up to it: 42 from the supplier
  // and 18 from the platform.
  await expect(ruled).toContainText('裁定退款：¥60.00 · 供应方责任 ¥42.00 · 平台责任 ¥18.00');
  await expectAccessible(page);
  await ruled.getByRole('button', { name: '送支付机构执行退款' }).click();
  await expect(ruled).toContainText('SUCCEEDED');
  // With no button left on the card, the refund can't be sent a second time from here.
  await expect(ruled.getByRole('button')).toHaveCount(0);
  await expect(cardIn(page, '服务工单与仲裁', '漏气')).toContainText('已解决');
  expect(said).toEqual([
    '售后已裁定通过，待执行退款 ¥60.00',
    expect.stringContaining('确认将退款 ¥60.00'),
    '退款已执行，已退款 ¥60.00',
  ]);

  await continueAs(page, 'traveller', '/guest/orders');
  await button(page, '物产').click();
  // `bought` still works after two changes of account, since the locator is resolved afresh in
  // whatever the page now shows.
  await expect(bought).toContainText('平台结论：确有漏气，退还大部分货款。');
  await expect(bought).toContainText('确认退款：¥60');

  await continueAs(page, 'supplier', '/web/supplier/legacy');
  await page.getByText('稍后处理').click();
  await expect(cardIn(page, '售后与退换货', '真空包装')).toContainText(/裁定退款：¥60.00.*平台说明：确有漏气/);
  await button(page, '对账结算').click();
  // The supplier's settlement shows the supplier's share of 42, not the full 60.
  await expect(page.getByRole('listitem').filter({ hasText: '¥42.00' })).toContainText('已回冲');
});
