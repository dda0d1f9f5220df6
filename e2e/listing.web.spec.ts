/*
 * Drives the supplier's product workbench: a draft that survives a reload, folding on a narrow
 * window, and filling the form by camera. The setup before each test signs in, opens the products
 * tab, and accepts each browser dialog while noting its message in alerts. The tests compare that
 * list exactly, so an unforeseen message fails them too. Chromium runs with a fake camera and
 * grants access without asking.
 */
import type { Page } from '@playwright/test';
import { findBrowser } from '#tools/findBrowser.ts';
import { expect, expectAccessible, test } from './fixtures.ts';

const PRODUCTS = '/web/supplier/legacy?tab=products';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });

test.use({
  permissions: ['camera'],
  launchOptions: {
    executablePath: findBrowser(),
    args: ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'],
  },
});

let alerts: string[];

test.beforeEach(async ({ page, platform }) => {
  alerts = [];
  // The listener must answer: once one is registered, Playwright no longer dismisses dialogs
  // itself, and an open one would block the page.
  page.on('dialog', (dialog) => {
    alerts.push(dialog.message());
    return dialog.accept();
  });
  // Without orders, no alert of a new one comes between.
  await page.route('**/api/supplier/orders*', (route) => route.fulfill({ json: { data: [] } }));
  await platform.signIn('supplier');
  await page.goto(PRODUCTS);
});

test('a supplier types a local product, reloads, restores the draft and submits it', async ({ page }) => {
  const slot = page.getByRole('group', { name: '1. 商品全貌' });
  await slot.getByLabel('上传这张范例位图片').setInputFiles('public/assets/icons/brisel-app-icon-192.png');
  await field(page, '商品名称').fill('苍山冬蜜');
  await field(page, '规格名称').fill('500g');
  await field(page, '售价').fill('100');
  await field(page, '供应商底价').fill('60');
  await expect(page.getByText('¥28.00')).toBeVisible();
  await expectAccessible(page);
  await field(page, '填写给平台的说明').fill('今冬头一批');

  await page.reload();
  const question = page.getByRole('dialog').filter({ hasText: '商品录入草稿「苍山冬蜜」' });
  await expect(question).toBeVisible();
  // Escape must not discard the draft, since the restore button is pressed right after it.
  await page.keyboard.press('Escape');
  await button(page, '恢复草稿').click();
  await expect(field(page, '填写给平台的说明')).toHaveValue('今冬头一批');
  await expect(slot.getByRole('img')).toBeVisible();

  await button(page, '提交平台审核').click();
  const card = page.getByRole('region', { name: '待平台审核' }).getByRole('article', { name: '苍山冬蜜' });
  await expect(card).toContainText('真实素材：1 份');
  // One entry in all: neither the reload nor the restoring may have raised a browser dialog.
  expect(alerts).toEqual(['已提交平台审核，请等待总部处理。']);
  await expect(field(page, '商品名称')).toHaveValue('');
});

test('on a narrow window the workbench comes into view when it is unfolded, below the whole pool', async ({ page }) => {
  await expect(field(page, '商品名称')).toBeVisible();
  await page.setViewportSize({ width: 390, height: 844 });
  // On a busy machine the page's address may unfold it only after the window got narrow.
  await expect(async () => {
    // Each round starts from either state: an open workbench is folded first, then unfolded. The
    // short timeouts let a round that met the wrong state fail early, so that toPass can try
    // again.
    const fold = button(page, '收起录入台');
    if (await fold.isVisible()) await fold.click();
    await button(page, '展开录入台').first().click({ timeout: 1000 });
    await expect(page.getByRole('combobox', { name: '商品类型' })).toBeInViewport({ timeout: 5000 });
  }).toPass();
});

test('the camera says when the browser reads no codes, and fills the form when it does', async ({ page }) => {
  const scanner = page.getByRole('dialog', { name: '手机摄像头扫码' });
  // Takes the browser's own reader away, if it has one, so that the first half sees the same lack
  // on any machine.
  await page.evaluate(() => Reflect.deleteProperty(window, 'BarcodeDetector'));
  await button(page, '手机摄像头扫码').click();
  await expect(scanner).toContainText('当前浏览器暂不支持实时识码');
  await page.keyboard.press('Escape');

  // Stands in for the browser's code reader. The handle refers to the live object inside the page,
  // so a code pushed into the array later is returned by the next detect call. The object also
  // keeps the stream of the scanned video.
  const inView = await page.evaluateHandle(() => {
    const inView = { codes: [] as { rawValue: string }[], camera: null as MediaProvider | null };
    class BarcodeDetector {
      async detect(video: HTMLVideoElement) {
        inView.camera = video.srcObject;
        return inView.codes;
      }
    }
    Object.assign(window, { BarcodeDetector });
    return inView;
  });
  await button(page, '手机摄像头扫码').click();
  await expect(scanner).toContainText('镜头已开启');
  await expectAccessible(page);

  // The spaces around the number are deliberate: the product must be found in spite of them.
  await inView.evaluate(({ codes }) => codes.push({ rawValue: ' 6901234567892 ' }));
  await expect(field(page, '商品名称')).toHaveValue('苍山雪水 550ml');
  await expect(scanner).toBeHidden();
  expect(alerts).toEqual([expect.stringContaining('已命中平台商品码库')]);
  // Hiding the scanner is not enough: the stream caught by detect must have stopped as well, or
  // the camera would stay on.
  expect(await inView.evaluate(({ camera }) => (camera as MediaStream).active)).toBe(false);
});
