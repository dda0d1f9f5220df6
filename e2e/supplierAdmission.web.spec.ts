/*
 * Takes one application through the reviewer's desk, from a disabled approval button to the
 * provider's page. One paper is judged alone and the others together, after which the account can
 * be opened; each step needs the state left by the one before.
 */
import { expect, expectAccessible, test } from './fixtures.ts';

test("a supplier's qualifications are reviewed, the application is approved, and the notice leads on to the provider", async ({
  page,
  context,
  platform,
}) => {
  // The exact option affects strings only, so the regular expressions below match a name by its
  // beginning.
  const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true });
  await platform.signIn('headquarters');
  await page.goto('/admin/dashboard?section=approvals');

  const row = page.getByRole('row').filter({ hasText: '云和梯田人家' }).first();
  await expect(row.getByRole('button', { name: '待资质 2/7' })).toBeDisabled();
  await row.scrollIntoViewIfNeeded();
  // Catches a table that runs off the side of the screen; a cell passes as soon as part of it is
  // visible.
  for (const cell of await row.getByRole('cell').all()) await expect(cell).toBeInViewport();
  await row.getByRole('button', { name: '准入总览' }).click();
  await expect(page.getByText('经营主体与经办关系门禁')).toBeVisible();
  await expectAccessible(page);
  await row.getByRole('button', { name: '逐项审资质' }).click();

  const licence = page.getByRole('article', { name: '食品生产许可证', exact: true });
  // The wait starts before the click, or a quickly opened page could be missed.
  const opening = context.waitForEvent('page');
  await licence.getByRole('button', { name: '查看材料 1' }).click();
  const original = await opening;
  await expect(original).toHaveURL(/FOOD_PRODUCTION_LICENSE/);
  await original.close();
  await expectAccessible(page);

  await licence.getByRole('button', { name: '通过' }).click();
  await button('保存结论').click();
  await expect(page.getByText('食品生产许可证审核结论已保存')).toBeVisible();
  await button('全部通过').click();
  await expect(page.getByRole('dialog')).toContainText('云和梯田人家农旅有限公司的本次待审证照（4 项）');
  await button('保存结论').click();
  await expect(button(/^已通过供应商/)).toHaveAttribute('aria-pressed', 'true');

  await button(/^审核队列/).click();
  await row.getByRole('button', { name: '最终开通身份' }).click();
  await expect(page.getByRole('dialog')).toContainText('易宝待提交包已在平台本地锁定');
  await button('前往易宝入网').click();
  await expect(page).toHaveURL('/web/platform/commerce?section=overview');
  await expect(page.getByText('云和梯田人家农旅有限公司').first()).toBeVisible();
});
