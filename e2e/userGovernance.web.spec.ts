/*
 * Follows one user through governance as headquarters: found by search, invited as a performer,
 * seen in the public profile, then banned and gone from it. It is a single test whose steps build
 * on each other, with much of the dialog worked by keyboard. The public side is read by plain
 * requests, apart from the page.
 */
import { expect, expectAccessible, test } from './fixtures.ts';

test('an operator invites a performer, whom the public sees until she is banned', async ({ page, platform }) => {
  // `exact` applies to names given as strings; a regular expression such as `/^月娥/` still matches
  // a longer name.
  const press = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).click();
  const publicPage = () => page.request.get('/api/profiles/user-invitee');
  const detail = page.getByRole('region', { name: '治理详情' });
  const dialog = page.getByRole('dialog');

  await platform.signIn('headquarters');
  await page.goto('/admin/dashboard?section=users');
  await page.getByLabel('搜索用户').fill('韦月娥');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('list', { name: '治理名单' }).getByRole('button')).toHaveCount(1);
  await press(/^月娥/);

  await press('创建种子入驻并开通');
  await expect(dialog).toBeVisible();
  await page.keyboard.press('Escape');
  // Closing the dialog must give the focus back to its opener, or the next Enter would not open it
  // again.
  await expect(page.getByRole('button', { name: '创建种子入驻并开通' })).toBeFocused();
  await page.keyboard.press('Enter');
  await dialog.getByLabel('省 / 自治区 / 直辖市（必填）').selectOption('450000');
  await dialog.getByLabel('地级市 / 地区（必填）').selectOption('451200');
  await dialog.getByLabel('民族（必填）').selectOption('瑶族');
  await dialog.getByLabel('平台邀请入驻依据（必填）').fill('歌圩上当面邀请');
  await expectAccessible(page);
  await press('生成待审核申请');

  await press('返回修改');
  await dialog.getByLabel('民族（必填）').selectOption('壮族');
  await press('生成待审核申请');
  await expect(dialog.getByLabel(/二次确认/)).toBeFocused();
  // The text goes to whatever has the focus, hence the check just before.
  await page.keyboard.insertText('确认开通Quenlo身份');
  await page.keyboard.press('Enter');
  await expect(dialog).toContainText('申请、档案、地域和Quenlo身份权限已完成闭环');
  await press('确定');
  await expect(detail).toContainText('来源：平台种子入驻');
  // 壮族 is the corrected choice; 瑶族 here would mean that the first draft had been kept.
  expect((await (await publicPage()).json()).data.profile).toMatchObject({ isArtist: true, ethnicityLabel: '壮族' });

  // Listening starts before the press, since the prompt opens during it.
  page.once('dialog', (prompt) => prompt.accept('冒用他人作品'));
  await press('封号');
  await expect(detail.getByRole('button', { name: '解封账号' })).toBeEnabled();
  await expect(detail).toContainText('冒用他人作品');
  expect((await publicPage()).status()).toBe(404);
  await expectAccessible(page);
});
