/*
 * Walks from a profile to a purchase or a sale and back again with the page's own buttons. Both
 * tests check the way back as closely as the way there: each return has to show the page that was
 * left, down to the tab and the place in the list.
 */
import { expect, expectAccessible, test } from './fixtures.ts';

test("chooses a craft on its maker's page, takes it to the checkout and comes all the way back", async ({
  page,
  platform,
}) => {
  await platform.signIn('traveller');
  await page.goto('/profile/duan-ruoxi');
  await page.getByRole('tab', { name: /物产/ }).click();
  await page.getByRole('button', { name: '文创' }).click();
  await page.getByRole('button', { name: '查看详情：周城板蓝根扎染' }).click();
  await expect(page.getByRole('heading', { name: '一件器物里的日常' })).toBeVisible();
  await expectAccessible(page);

  await page.getByRole('button', { name: /认识作品背后的人/ }).click();
  await expect(page.getByText('一缸蓝，养一家人。')).toBeVisible();
  await expectAccessible(page);
  // Several buttons may carry this name, and Playwright refuses to click when more than one
  // matches; the last is taken.
  await page.getByRole('button', { name: '返回商品' }).last().click();

  await page.getByRole('button', { name: '选择规格' }).click();
  const sheet = page.getByRole('dialog', { name: '选择商品规格' });
  await sheet.getByRole('button', { name: '桌旗' }).click();
  await sheet.getByRole('radio', { name: /六人桌/ }).check();
  await sheet.getByLabel('购买数量').fill('2');
  await expectAccessible(page);
  await sheet.getByRole('button', { name: '立即购买' }).click();

  // A string has to match the whole address, joined to the base URL, so a leftover query would
  // fail here.
  await expect(page).toHaveURL('/guest/checkout');
  await expect(page.getByText(/^已读取当前规格与价格/)).toBeVisible();
  await expect(page.getByText('规格：六人桌 / 手织土布')).toBeVisible();
  await expect(page.getByText('¥596').first()).toBeVisible();

  await page.getByRole('button', { name: '返回' }).click();
  await expect(page).toHaveURL(/goods-zhoucheng-zharan/);
  // The return leads to the product's page, not into the sheet from which the purchase was
  // started.
  await expect(page.getByRole('button', { name: '选择规格' })).toBeVisible();
  await page.getByRole('button', { name: '返回' }).click();
  // In view without choosing the tab or the filter again, and without scrolling: the profile has
  // to restore all three.
  await expect(page.getByRole('button', { name: '查看详情：周城板蓝根扎染' })).toBeInViewport();
});

test("goes from a performer's show to the sale of its sessions, and back", async ({ page }) => {
  await page.goto('/profile/yang-wanqiu');
  await page.getByRole('tab', { name: '演出' }).click();
  await page.getByRole('button', { name: '查看演出：鼓楼下的大歌' }).click();
  await expect(page.getByRole('heading', { name: '赴一场现场之约' })).toBeVisible();
  await expectAccessible(page);

  await page.getByRole('button', { name: '查看场次' }).click();
  await expect(page).toHaveURL('/guest/catalog/gulou-grand-song');
  await expect(page.getByText('周六晚场 19:30').first()).toBeVisible();

  // Without `exact`, longer names that contain these characters would match as well.
  await page.getByRole('button', { name: '返回', exact: true }).click();
  await expect(page.getByRole('heading', { name: '赴一场现场之约' })).toBeVisible();
  await page.getByRole('button', { name: '返回', exact: true }).click();
  // Another show than the one opened, which proves that the list itself is back.
  await expect(page.getByRole('button', { name: '查看演出：行歌坐夜' })).toBeVisible();
});
