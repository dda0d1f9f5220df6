/*
 * Takes a performer through the form that makes them payable, and a supplier to the information
 * waiting for them. The form is first sent with one confirmation missing, which must move focus to
 * the alert, and then sent complete. After that the full numbers may not be found in anything the
 * page keeps, nor may a reload bring them back.
 */
import { expect, expectAccessible, test } from './fixtures.ts';

const CERTIFICATE_NO = '61060019580312204X';
const CARD_NO = '6228480402564890018';

test('a performer becomes payable, and afterwards sees only the last digits of the card', async ({
  page,
  platform,
}) => {
  await platform.signIn('newPayee');
  await page.goto('/guest/me?mobile=1');
  await page.getByRole('button', { name: '补齐个人收款资料' }).click();

  const submit = page.getByRole('button', { name: '一次提交主体、身份关系与收款资料' });
  // Typed with spaces and a small x, yet the field must hold `CERTIFICATE_NO`: no spaces, and a
  // capital X.
  await page.getByRole('textbox', { name: '本人证件号码' }).pressSequentially('610600 19580312 204x');
  await page.getByRole('textbox', { name: '本人借记卡号' }).pressSequentially('6228 4804 0256 4890 018');
  await expect(page.getByRole('textbox', { name: '本人证件号码' })).toHaveValue(CERTIFICATE_NO);
  // This consent blocks the button itself, while the other missing box is reported only after the
  // press.
  await expect(submit).toBeDisabled();
  await page.getByRole('checkbox', { name: '单独同意 A10-1' }).check();
  await expectAccessible(page);
  await submit.click();
  const forgotten = page.getByRole('checkbox', { name: '我确认一次提交经营主体关系' });
  await expect(page.getByRole('alert').filter({ hasText: '请检查后再继续' })).toBeFocused();
  await expect(forgotten).toBeInViewport();
  await forgotten.check();
  await submit.click();

  await expect(page.getByRole('status').filter({ hasText: '操作已完成' })).toBeFocused();
  await expect(page.getByRole('heading', { name: '资料提交成功，正在总部审核' })).toBeInViewport();
  await expectAccessible(page);
  // Markup, both storages and the history entry become one text, so a single pattern can search
  // them all.
  const kept = () =>
    page.evaluate(
      () => document.documentElement.outerHTML + JSON.stringify([localStorage, sessionStorage, history.state]),
    );
  expect(await kept()).not.toMatch(new RegExp(`${CARD_NO}|${CERTIFICATE_NO}`));

  await page.reload();
  // 0018 are the last four digits of `CARD_NO`.
  await expect(page.getByText('银行卡 **** 0018 已保存在专用加密域')).toBeVisible();
  await page.getByRole('button', { name: '返回身份与经营申请' }).click();
  await expect(page).toHaveURL(/\/guest\/me/);
});

test('a supplier finds on the phone what waits for them', async ({ page, platform }) => {
  await platform.signIn('supplier');
  await page.goto('/guest/operating-info?mobile=1');
  await page.getByText('稍后处理').click();
  await expect(page.getByRole('heading', { name: '有供应商服务信息待查看' })).toBeVisible();
  await expect(page.getByText('部分信息暂时没有同步')).toBeHidden();
  await expectAccessible(page);
});
