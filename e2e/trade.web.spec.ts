/*
 * Drives headquarters' commerce settings page through two tasks: closing and reopening trade, and
 * taking one supplier through payment onboarding. Both tests begin signed in on that page, with
 * native dialogs answered for them, so the steps press buttons and wait for the text that reports
 * the outcome. The first also visits the catalogue, where buyers meet the effect.
 */
import { expect, expectAccessible, test } from './fixtures.ts';

const TRADE_SETTINGS = '/web/platform/commerce?section=overview';

test.beforeEach(async ({ page, platform }) => {
  await platform.signIn('headquarters');
  // A prompt is confirmed with the text it suggests, so the steps below need not deal with
  // dialogs.
  page.on('dialog', (dialog) => dialog.accept(dialog.defaultValue()));
  await page.goto(TRADE_SETTINGS);
});

test('headquarters closes trade, and opens it again with a version of its own', async ({ page }) => {
  await page.getByRole('button', { name: '关闭新交易' }).click();
  await expect(page.getByText('交易已关闭')).toBeVisible();
  await page.goto('/catalog');
  await expect(page.getByText('当前展示＋咨询')).toBeVisible();

  await page.goto(TRADE_SETTINGS);
  for (const fold of ['自然人银行卡付款', '交易开放与产品验收', '高级配置与历史版本']) {
    await page.getByText(fold, { exact: true }).click();
  }
  await expectAccessible(page);
  await page.getByLabel('交易模式').selectOption('正式开放');
  await page.getByLabel('变更原因').fill('通道维护结束，恢复交易');
  await page.getByRole('button', { name: '创建配置草稿' }).click();
  // Found by the reason typed above, so that approving and publishing act on the draft just made,
  // not on another version in the list.
  const version = page.getByRole('listitem').filter({ hasText: '通道维护结束' });
  await version.getByRole('button', { name: '独立批准' }).click();
  await version.getByRole('button', { name: '发布生效' }).click();
  await expect(page.getByText('交易已开放', { exact: true })).toBeVisible();
  await page.goto('/catalog');
  await expect(page.getByText('当前可下单')).toBeVisible();
});

test('headquarters leads an approved supplier to its first payment channel', async ({ page }) => {
  const card = page.getByRole('article').filter({ has: page.getByRole('heading', { name: '碗窑紫陶' }) });
  // The order matters: the same button is pressed three times running, and its result text is the
  // sign that the press was answered before the next one.
  for (const [step, result] of [
    ['向易宝发起正式入网', '已受理，审核中'],
    ['同步易宝状态', '真实性核验处理中'],
    ['同步易宝状态', '待本人电子签约'],
    ['同步易宝状态', '已签约，等待易宝开通'],
    ['同步易宝状态', '尚未开通'],
    ['补办 Web 收款产品', 'Web 收款产品申请正在处理'],
    ['同步 Web 收款产品', 'Web 收款产品已经开通'],
    ['申请支付宝商家认证', '打开易宝官方办理入口'],
    ['同步支付宝商家认证', '当前只开放支付宝收款'],
  ] as const) {
    await card.getByRole('button', { name: step }).click();
    await expect(card).toContainText(result);
  }
});
