/*
 * Covers two paths through the supplier's product desk: a new product from draft to submission,
 * and a price change that must show in the public catalogue. Both start from the hook below,
 * signed in on the products tab with the notice put off. The photograph is painted in the browser
 * and handed over as a buffer, so no large file has to be kept with the tests.
 */
import type { Page } from '@playwright/test';
import { expect, expectAccessible, test } from './fixtures.ts';
import { draftCraft } from './supplierSteps.ts';

/** Six thousand pixels wide and several megabytes heavy, as a camera's. */
async function largePhotograph(page: Page) {
  const dataUrl = await page.evaluate(() => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 6000, height: 4000 });
    const pen = canvas.getContext('2d') as CanvasRenderingContext2D;
    // Overlapping squares of changing colour compress badly, which makes the file heavy.
    // Remainders scatter them without chance, so each run paints the same picture: spot 1 lands at
    // x 7919 % 5981 = 1938 and y 104729 % 3989 = 1015.
    for (let spot = 0; spot < 100_000; spot += 1) {
      pen.fillStyle = `hsl(${200 + (spot % 40)} 50% ${30 + ((spot * 7) % 37)}%)`;
      pen.fillRect((spot * 7919) % 5981, (spot * 104_729) % 3989, 30, 30);
    }
    return canvas.toDataURL('image/jpeg', 0.95);
  });
  // A data URL carries its type before the comma and the base64 content after it; only the content
  // is decoded.
  return { name: '院子里的布.jpg', mimeType: 'image/jpeg', buffer: Buffer.from(dataUrl.split(',')[1] ?? '', 'base64') };
}

test.beforeEach(async ({ page, platform }) => {
  await platform.signIn('supplier');
  await page.goto('/web/supplier/dashboard?tab=products&from=operating-center');
  await page.getByText('稍后处理', { exact: true }).click();
});

test('a supplier drafts a product with a large photograph, sees it as buyers will, and hands it in', async ({
  page,
}) => {
  test.slow();
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  const photograph = await largePhotograph(page);
  // Guards the test itself: with a light picture, the size limit further down would prove little.
  expect(photograph.buffer.length).toBeGreaterThan(4_000_000);
  await draftCraft(page, '蓝染门帘', photograph);
  const card = page.getByRole('article', { name: '蓝染门帘' });
  await card.getByRole('button', { name: '预览产品页面' }).click();
  const preview = page.getByRole('dialog', { name: '产品页面预览' });
  await expect(preview.getByText('产品内容待处理 0 项')).toBeVisible();
  // The draft was saved with a base price of 100 and a stock of 12; buyers see 140.
  await expect(preview.getByText('¥140 · 余 12')).toBeVisible();
  const cover = preview.getByRole('img', { name: '蓝染门帘首图' });
  // The picture was 6000 pixels wide, so it must have been scaled down to a third on its way to
  // storage.
  await expect(cover).toHaveJSProperty('naturalWidth', 2000);
  const stored = await page.request.get((await cover.getAttribute('src')) ?? '');
  expect(stored.headers()['content-type']).toBe('image/webp');
  // The limit is 430,080 bytes, roughly a tenth of what was handed in.
  expect((await stored.body()).length).toBeLessThanOrEqual(420 * 1024);
  await expectAccessible(page);

  // The version is confirmed in the preview before the card's button hands it in.
  await press('确认当前版本');
  await expect(preview.getByRole('button', { name: '当前版本已确认' })).toBeDisabled();
  await press('关闭预览');
  await card.getByRole('button', { name: '确认并提交审核' }).click();
  await expect(page.getByText('产品版本已提交平台审核')).toBeInViewport();
  await expect(card.getByText('已提交，等待平台审核')).toBeVisible();
});

test('a new price is in the catalogue at once', async ({ page }) => {
  test.slow();
  // With the editor open, it is checked for accessibility too.
  await page.getByRole('button', { name: '新建产品' }).click();
  await page.getByRole('button', { name: '知道了' }).click();
  const card = page.getByRole('article', { name: '洱源雕梅' });
  await card.getByRole('button', { name: '班期、价格与更多操作' }).click();
  await card.getByRole('button', { name: '调整价格（无需重新审核）' }).click();
  await card.getByLabel('新供应商结算底价（元）').fill('250');
  // The retail price follows the base price at the same rate as in the other test: 250 × 1.4 =
  // 350.
  await expect(card.getByText('修改后：结算底价 ¥250.00／零售价 ¥350.00')).toBeVisible();
  await card.getByRole('checkbox').check();
  await expectAccessible(page);
  await card.getByRole('button', { name: '确认并立即生效' }).click();
  // Waits until the change is reported as done, so that the catalogue isn't opened while it is
  // still under way.
  await expect(page.getByText('新价格已生效并留档')).toBeInViewport();

  await page.getByRole('button', { name: '知道了' }).click();
  await page.getByRole('button', { name: '资质与账户' }).click();
  await expectAccessible(page);
  await page.goto('/catalog');
  await expect(page.getByRole('link', { name: /洱源雕梅/ })).toContainText('350');
});
