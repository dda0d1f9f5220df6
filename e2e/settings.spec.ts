/*
 * Covers what people do with their account: verifying a name, adding an address, cropping an
 * avatar, changing the language, deleting the account and writing to a seller. Each test signs in
 * as a user whose state suits it, then moves mostly by `press`, which finds buttons by name. Where
 * the page asks through browser dialogs, `acceptDialogs` must be set up before the press that
 * raises them. Effects are read where they end up, be it the page, its storage, the picture's
 * pixels or IndexedDB.
 */
import type { Page } from '@playwright/test';
import { payAtCashier } from './buyingSteps.ts';
import { expect, expectAccessible, test } from './fixtures.ts';

const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).click();

/** Accepts every alert and question, and keeps their words. */
function acceptDialogs(page: Page): string[] {
  // The caller gets this very list, and it goes on filling as dialogs appear. With a listener in
  // place Playwright no longer dismisses dialogs itself, so each must be accepted here or the page
  // would stand still.
  const told: string[] = [];
  page.on('dialog', (dialog) => {
    told.push(dialog.message());
    void dialog.accept();
  });
  return told;
}

/** Wide, and clear but for a dot. */
const PICTURE = {
  name: 'dot.svg',
  mimeType: 'image/svg+xml',
  buffer: Buffer.from(
    '<svg xmlns="http://www.w3.org/2000/svg" width="900" height="300"><circle cx="450" cy="150" r="40"/></svg>',
  ),
};

test('a new buyer is sent to verify the name and to add an address, and comes back to pay', async ({
  page,
  platform,
}) => {
  const told = acceptDialogs(page);
  await platform.signIn('newcomer');
  // Done twice: the first time the missing name stops the order, the second time only the address
  // is lacking.
  async function buy() {
    await press(page, '选择规格');
    await page.getByRole('dialog').getByRole('button', { name: '立即购买' }).click();
  }
  await page.goto('/guest/product/goods-zhoucheng-zharan?mobile=1');
  await buy();
  await press(page, '实名认证 去认证');
  await page.getByLabel('真实姓名').fill('王初');
  await page.getByLabel('身份证号').fill('11010119900101123x');
  await press(page, '查看授权全文');
  await expect(page.getByText('保存与撤回')).toBeVisible();
  await page.keyboard.press('Escape');
  await page.getByRole('checkbox').check();
  await expectAccessible(page);
  await press(page, '发起实名认证');
  await press(page, '实名认证 已认证');
  // First four and last four characters remain, with ten stars between: 4 + 10 + 4 makes the 18
  // that were typed. The small x has become a capital.
  expect(told.at(-1)).toBe('当前实名：王初\n证件：1101**********123X');
  // These eight digits lie in the part the stars hide, so finding them would mean the number was
  // stored unmasked.
  expect(await page.evaluate(() => JSON.stringify([localStorage, sessionStorage]))).not.toContain('19900101');
  await press(page, '返回');

  await buy();
  await page.getByRole('link', { name: '去完善' }).click();
  await press(page, '新增地址');
  // The name comes from the verification just done, not from anything typed here.
  await expect(page.getByLabel('收货人')).toHaveValue('王初');
  await page.getByLabel('详细地址').fill('云南省大理市喜洲镇染衣巷 3 号');
  await expectAccessible(page);
  await press(page, '保存地址');
  // The first address becomes the default without being asked to.
  await expect(page.getByRole('heading', { name: '收货地址 1 默认地址' })).toBeVisible();
  await press(page, '返回');

  await expect(page.getByText('云南省大理市喜洲镇染衣巷 3 号')).toBeVisible();
  await page.getByRole('checkbox').check();
  await press(page, '确认本单并继续');
  await payAtCashier(page, '¥68.00');
});

test('a traveller crops an avatar and switches the language', async ({ page, platform }) => {
  await platform.signIn('traveller');
  await page.goto('/guest/settings?mobile=1');
  await expect(page.getByRole('button', { name: '个人资料' })).toBeVisible();
  await expectAccessible(page);
  await press(page, '个人资料');
  await page.getByLabel('头像').setInputFiles(PICTURE);
  await expect(page.getByRole('group', { name: /裁剪区域/ })).toBeVisible();
  await expectAccessible(page);
  await press(page, '使用');
  const avatar = page.locator('.account-avatar img');
  await expect(avatar).toHaveJSProperty('naturalWidth', 400);
  // Reads the red value of one pixel near the corner and one in the middle. The corner was clear
  // in `PICTURE`, and a clear pixel would read 0, so 255 shows that the cut was laid on white; the
  // middle lies in the black dot and reads 0.
  const brightness = await avatar.evaluate((picture: HTMLImageElement) => {
    const surface = new OffscreenCanvas(400, 400).getContext('2d');
    surface?.drawImage(picture, 0, 0);
    return [5, 200].map((at) => surface?.getImageData(at, at, 1, 1).data[0]);
  });
  expect(brightness).toEqual([255, 0]);
  await press(page, '返回');

  await press(page, '关于QuenloTavrin');
  // Five quick presses on the version bring out the choice of language.
  await page.getByRole('button', { name: /当前版本/ }).click({ clickCount: 5 });
  await press(page, 'English');
  await expect(page.getByText('Current language: English')).toBeVisible();
  // Loads the page afresh, so the English name also shows that the choice outlasts a load.
  await page.goto('/guest/settings?mobile=1&panel=security');
  await expect(page.getByRole('button', { name: 'Identity Verification Verified' })).toBeVisible();
});

test('deleting the account takes its drafts from the device, and nobody else’s', async ({ page, platform }) => {
  acceptDialogs(page);
  /** Puts drafts in, and gives the keys of all that are there. */
  const drafts = (name: string, store: string, keys: string[] = []) =>
    page.evaluate(
      ({ name, store, keys }) =>
        new Promise((resolve) => {
          const opening = indexedDB.open(name, 1);
          // Fires only when the database does not exist yet. The store has no key path, which is
          // why `put` is given each key separately.
          opening.onupgradeneeded = () => opening.result.createObjectStore(store);
          opening.onsuccess = () => {
            const entries = opening.result.transaction(store, 'readwrite').objectStore(store);
            for (const key of keys) entries.put({}, key);
            // Requests of one transaction run in order, so the answer includes the keys just put
            // in. Called without keys, the helper only reads.
            const reading = entries.getAllKeys();
            reading.onsuccess = () => resolve(reading.result);
          };
        }),
      { name, store, keys },
    );
  const applications = drafts.bind(null, 'brisel-application-drafts', 'drafts');
  const listings = drafts.bind(null, 'brisel-supplier-product-drafts', 'productWorkbenchDrafts');

  await platform.signIn('newcomer');
  await page.goto('/guest/settings?mobile=1&panel=danger');
  await applications(['brisel:application-draft:user-newcomer:supplier', 'brisel:application-draft:other:artist']);
  // The second key begins with the whole of the first, so a deletion that goes by prefix would
  // wrongly take it too.
  await listings(['supplier-product-workbench:user-newcomer', 'supplier-product-workbench:user-newcomer-2']);
  await press(page, /^注销账号/);
  await press(page, '我已完整阅读，继续注销');
  await expect(page).toHaveURL(/\/login/);
  // Polled, as the drafts may still be going when the login page has already opened.
  await expect.poll(() => applications()).toEqual(['brisel:application-draft:other:artist']);
  await expect.poll(() => listings()).toEqual(['supplier-product-workbench:user-newcomer-2']);
});

test('a traveller reads a seller’s answer, writes back and finds a reply', async ({ page, platform }) => {
  await platform.signIn('traveller');
  await page.goto('/guest/messages?mobile=1');
  await press(page, '咨询消息 2');
  await expectAccessible(page);
  await page.getByRole('link', { name: /^段若溪：/ }).click();
  await expect(page.getByRole('log')).toContainText('我从这一缸里给你挑');
  await page.getByLabel('消息内容').fill('下周能寄出吗？');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('log').getByText('下周能寄出吗？')).toBeInViewport();
  await expectAccessible(page);

  await press(page, '返回');
  await press(page, '咨询消息 2');
  // The beginning of the reply is part of the link's name, so this press waits until the reply has
  // reached the list.
  await page.getByRole('link', { name: /^段若溪：你好，看到了/ }).click();
  await expect(page.getByRole('listitem').last()).toContainText('今天之内给你准信');
});
