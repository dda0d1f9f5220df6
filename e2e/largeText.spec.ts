/*
 * Visits the main pages as a signed-in traveller with the browser's text doubled, and expects
 * findHindrances to report nothing on any of them. The launch option sets the size, and one loop
 * takes the pairs in PAGES through the same page.
 */
import { findBrowser } from '#tools/findBrowser.ts';
import { expect, test } from './fixtures.ts';
import { findHindrances } from './hindrances.ts';

/** Twice a browser's own size of text. */
test.use({ launchOptions: { executablePath: findBrowser(), args: ['--blink-settings=defaultFontSize=32'] } });

/** A text of each page, which shows that it has arrived. */
const PAGES = {
  '/guest/feed?intro=done': '把苍山染进布里',
  '/guest/content/film-gulou-wange': '视频简介',
  '/guest/me': '我的订单',
  '/guest/orders': '继续支付',
  '/guest/settings?panel=address': '新增地址',
  '/guest/catalog/gantong-tea': '实际经营主体',
  '/products': '周城板蓝根扎染',
  '/guest/habitat/stay-huang-azan/schedule': '确认日期',
  '/guest/tour/route-cangshan-lan/booking': '去支付',
};

test('with text of twice the size, everything on the main pages is in reach', async ({ page, platform }) => {
  await platform.signIn('traveller');
  for (const [path, text] of Object.entries(PAGES)) {
    await page.goto(path);
    await expect(page.getByText(text).first()).toBeVisible();
    // Shows that the launch argument took effect and that the page's root size follows it, without
    // which the next check would prove little.
    await expect(page.locator('html')).toHaveCSS('font-size', '32px');
    expect(await findHindrances(page), path).toEqual([]);
  }
});
