/*
 * Plays through applications for a role as a traveller. The first test saves a draft, reopens it
 * through another address, is held back by an unticked confirmation and then submits; native
 * alerts are collected along the way and compared with the expected messages. The second starts a
 * company check that continues in a separate window.
 */
import { expect, expectAccessible, test } from './fixtures.ts';

/**
 * Relative paths, which Playwright resolves against the working directory of the run. There are
 * two pictures, hence the count of 2/3 expected below.
 */
const PICTURES = ['public/assets/brand/account-courtyard.webp', 'public/assets/icons/brisel-app-icon-192.png'];

test('a traveller begins an application as performer, comes back to the draft, submits, and waits', async ({
  page,
  platform,
}) => {
  const told: string[] = [];
  page.on('dialog', (alert) => {
    told.push(alert.message());
    void alert.accept();
  });
  const card = page.getByRole('article', { name: 'Quenlo身份' });
  await platform.signIn('traveller');
  await page.goto('/guest/me');
  await page.locator('a[href="/Apply"]').first().click();
  await expect(card).toContainText('可申请');
  await expectAccessible(page);
  await card.getByRole('link', { name: '进入申请' }).click();

  await page.getByLabel('所在省份').selectOption('530000');
  await page.getByLabel('所在城市').selectOption('530700');
  await page.getByLabel('标准民族').selectOption('纳西族');
  await page.getByLabel('入驻依据').fill('跟外婆学了二十年口弦。');
  await page.getByLabel('表演样片').setInputFiles('local-api/media/film-huaer.webm');
  await page.getByLabel('证明材料').setInputFiles(PICTURES);
  await expect(page.getByText('证明已添加 2/3 份')).toBeVisible();
  // Ticks the three reading statements by position. The separate confirmation about the platform
  // stays open, and the first submit further down depends on that.
  for (const place of [0, 1, 2])
    await page
      .getByLabel(/我已完整阅读/)
      .nth(place)
      .check();
  await page.getByRole('button', { name: '保存草稿' }).click();
  // The alert arrives some time after the click, so the list is polled. Comparing the whole list
  // also rules out an earlier, unexpected alert.
  await expect.poll(() => told).toEqual(['Quenlo身份申请草稿已存入卷册。']);

  // Another day, on a narrow screen, by an address of old.
  await page.setViewportSize({ width: 390, height: 844 });
  await page.goto('/guest/apply-artist');
  await expect(page.getByLabel('入驻依据')).toHaveValue('跟外婆学了二十年口弦。');
  // An image that is still loading or failed to load has a natural width of 0, so this proves that
  // the saved picture can really be displayed.
  await expect(page.locator('.picked-files img').first()).not.toHaveJSProperty('naturalWidth', 0);
  await page
    .getByRole('button', { name: /查看正文/ })
    .first()
    .click();
  await page.getByRole('dialog').getByRole('button', { name: '关闭' }).click();
  await expectAccessible(page);

  const confirmation = page.getByLabel(/我确认Quenlo平台/);
  // Submitting without the confirmation must not go through: the page has to move focus to the
  // missing box and bring it into view on the small screen.
  await page.getByRole('button', { name: '提交申请' }).click();
  await expect(confirmation).toBeFocused();
  await expect(confirmation).toBeInViewport();
  await confirmation.check();
  await page.getByRole('button', { name: '提交申请' }).click();
  await expect(page.getByText('审核中', { exact: true })).toBeInViewport();
  // Just the last message is compared, because the draft's alert is still in the list.
  expect(told.at(-1)).toBe('申请已提交，审核通过后开通Quenlo身份。');

  await page.goto('/Apply');
  await expect(card).toContainText('审核中');
  await card.getByRole('link', { name: '查看申请' }).click();
  // After submitting, the picture has to come from the server's uploads.
  await expect(page.locator('.picked-files img').first()).toHaveAttribute('src', /\/api\/uploads\//);
  await expectAccessible(page);
});

test("a company is verified on the provider's page, in a window of its own", async ({ page, platform }) => {
  await platform.signIn('traveller');
  await page.goto('/Apply/principal');
  await page.getByRole('button', { name: '企业／其他主体' }).click();
  await page.getByLabel('主体法定名称').fill('杭州远山文化有限公司');
  await page.getByLabel('统一社会信用代码').fill('91330106MA2K3T8W1D');
  await expectAccessible(page);
  // Waiting for the new window starts before the click, or a quickly opened one would be missed.
  const opened = page.context().waitForEvent('page');
  await page.getByRole('button', { name: '开始电子营业执照核验' }).click();
  const provider = await opened;
  await provider.getByRole('button', { name: '确认授权' }).click();
  await expect(provider.getByText('已完成')).toBeVisible();
  // Without an opener, the provider's page has no handle on the window with the application.
  expect(await provider.evaluate(() => window.opener)).toBeNull();
});
