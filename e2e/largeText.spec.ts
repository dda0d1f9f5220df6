import type { Page } from '@playwright/test';
import { findBrowser } from '#tools/findBrowser.ts';
import { expect, test } from './fixtures.ts';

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

/** What can't be read or pressed on the page as it lies there. */
const findHindrances = (page: Page) =>
  page.evaluate(() => {
    const found: string[] = [];
    const { clientWidth, clientHeight, scrollWidth } = document.documentElement;
    if (scrollWidth > clientWidth) found.push(`The page is ${scrollWidth} pixels wide.`);

    const top = document.querySelector('.mobile-content-overlay') ?? document.body;
    for (const control of top.querySelectorAll<HTMLElement>('a[href], button, input, select, textarea')) {
      if (!control.checkVisibility({ visibilityProperty: true, opacityProperty: true })) continue;
      control.scrollIntoView({ block: 'center', inline: 'center', behavior: 'instant' });
      const { left, right, top, bottom } = control.getBoundingClientRect();
      const name = control.ariaLabel ?? control.textContent;
      const hit = document.elementFromPoint((left + right) / 2, (top + bottom) / 2);
      if (!hit || !(control.contains(hit) || hit.contains(control))) found.push(`"${name}" is covered.`);
      if (left < -1 || right > clientWidth + 1) found.push(`"${name}" is cut off.`);
    }
    for (const bar of top.querySelectorAll('.paper-action-bar')) {
      if (bar.clientHeight > clientHeight / 3) found.push('The bar at the bottom hides the page.');
    }
    return found;
  });

test('with text of twice the size, everything on the main pages is in reach', async ({ page, platform }) => {
  await platform.signIn('traveller');
  for (const [path, text] of Object.entries(PAGES)) {
    await page.goto(path);
    await expect(page.getByText(text).first()).toBeVisible();
    await expect(page.locator('html')).toHaveCSS('font-size', '32px');
    expect(await findHindrances(page), path).toEqual([]);
  }
});
