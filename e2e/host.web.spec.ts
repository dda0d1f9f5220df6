/*
 * Tests the host's console, first by itself and then through a traveller's eyes. The first test
 * types a reminder and leaves it unsaved while it uploads a picture and changes tabs, then saves
 * it and hands the stay in. The second changes one night in the console and reads the result in
 * the public calendar.
 */
import type { Page } from '@playwright/test';
import { addDays, todayInChina } from '#core/calendarDay.ts';
import { expect, expectAccessible, test } from './fixtures.ts';

const CONSOLE = '/guest/host-habitats';

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

test('a host mends a stay that was sent back, uploads a picture without losing text, and hands it in', async ({
  page,
  platform,
}) => {
  const handIn = page.getByRole('button', { name: '重新提交平台审校' });
  await platform.signIn('invitedHost');
  await page.goto(CONSOLE);
  await expect(handIn).toBeDisabled();
  await page.getByLabel('预订提醒').fill('山路窄，请在天黑前上山。');
  await expectAccessible(page);

  await press(page, '上架图片');
  await page
    .getByRole('group', { name: '房间主景' })
    .getByLabel('上传图片')
    .setInputFiles('public/assets/icons/brisel-app-icon-192.png');
  await press(page, '查看房间主景');
  // The width of the uploaded icon shows that the picture itself was loaded, not just an empty
  // frame.
  await expect(page.getByRole('dialog').getByRole('img')).toHaveJSProperty('naturalWidth', 192);
  await press(page, '关闭预览');
  await expectAccessible(page);

  await press(page, '房态管理');
  await press(page, '开放窗口');
  await expect(page.getByText('已开放 7 夜')).toBeInViewport();
  await expectAccessible(page);

  await press(page, '基础事实');
  await expect(page.getByLabel('预订提醒')).toHaveValue('山路窄，请在天黑前上山。');
  await press(page, '保存基础事实');
  await handIn.click();
  await expect(page.getByRole('button', { name: '等待平台审校' })).toBeDisabled();
});

test("the traveller's calendar follows the nights that the host locks and opens", async ({ page, platform }) => {
  // Tomorrow by China's calendar, whatever the machine's time zone; the calendar's buttons are
  // named by this date.
  const night = addDays(todayInChina(), 1);
  await platform.signIn('host');

  // The order matters: the second round opens the night that the first has locked.
  for (const [action, notice, isOnSale] of [
    ['锁今夜', '房态已更新', false],
    ['开放窗口', '已开放 7 夜', true],
  ] as const) {
    await page.goto(CONSOLE);
    await press(page, '房态管理');
    await page.getByLabel('起始日期').fill(night);
    await press(page, action);
    await expect(page.getByText(notice)).toBeVisible();
    await press(page, '前台详情');
    await press(page, '选择入住日期');
    // With `enabled: false` this expects the button to be disabled.
    await expect(page.getByRole('button', { name: night })).toBeEnabled({ enabled: isOnSale });
  }
});
