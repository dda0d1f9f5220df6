/*
 * Opens the public entry pages without signing in, in a window 720 pixels wide, and expects
 * findHindrances to report nothing. The text paired with each address must be visible before the
 * page is examined.
 */
import { expect, test } from './fixtures.ts';
import { findHindrances } from './hindrances.ts';

/** A text of each page, which shows that it has arrived. */
const PAGES = {
  '/login': '忘记密码？',
  '/login?mode=register': '再次输入密码',
  '/Apply': '身份与经营申请',
  '/catalog/gantong-tea': '实际经营主体',
  '/creators/duan-ruoxi': '专题回廊',
  '/guest/filter': '请选择地区或身份开始搜索。',
};

test('in a window of half a screen, everything on the site’s way in is in reach', async ({ page }) => {
  await page.setViewportSize({ width: 720, height: 800 });
  for (const [path, text] of Object.entries(PAGES)) {
    await page.goto(path);
    await expect(page.getByText(text).first()).toBeVisible();
    expect(await findHindrances(page), path).toEqual([]);
  }
});
