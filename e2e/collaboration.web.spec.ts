/*
 * Plays agreements through from both sides. In the first test two people share one browser:
 * `changeUser` swaps the stored session, and the following `goto` loads the page as the other
 * person, so each sees what the other has just done. In the second a merchant signs in a separate
 * window, and the first page has to notice it when it regains the focus.
 */
import type { Page } from '@playwright/test';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { expect, expectAccessible, test } from './fixtures.ts';

/** Another person at the same browser, and so in the same world. */
async function changeUser(page: Page, { phone }: { phone: string }) {
  // `page.request` shares its cookies with the browser, so the login lands in the same world as
  // the pages.
  const answer = await page.request.post('/api/auth/login', { data: { phone, password: DEMO_PASSWORD } });
  const { user, token } = (await answer.json()).data;
  const session = JSON.stringify({ state: { user, token, isAuthenticated: true }, version: 0 });
  // The open page keeps its old user until the next load, so a `goto` has to follow. The script
  // left by `signIn` runs again then, but writes only where no session is stored, and so leaves
  // this one alone.
  await page.evaluate((session) => localStorage.setItem('brisel_auth', session), session);
}

test('a principal invites a performer, who signs in the agreement centre; then headquarters is waited for', async ({
  page,
  platform,
}) => {
  const { principal, freePerformer } = DEMO_ACCOUNTS;
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  const relation = page.getByRole('listitem').filter({ hasText: freePerformer.nickname });
  // Without a listener Playwright dismisses native dialogs, which would answer a confirmation with
  // no.
  page.on('dialog', (alert) => alert.accept());

  await platform.signIn('principal');
  await page.goto('/guest/me');
  await page.getByRole('link', { name: '进入工作台' }).click();
  await page.getByLabel('选择协作对象').selectOption(freePerformer.id);
  await expectAccessible(page);
  await button('查看协议并发出邀请').click();
  await button('确认协议并发出邀请').click();
  await expect(relation).toContainText('等待对方确认');

  await changeUser(page, freePerformer);
  await page.goto('/guest/agreements');
  await expect(page.getByRole('dialog', { name: '主理人“沈知远”向你发出协作邀约' })).toBeVisible();
  await button('暂不签署，仅作为普通用户浏览').click();
  await expect(page.getByRole('dialog', { name: '收款与结算资料待补齐' })).toBeVisible();
  await expectAccessible(page);
  await button('稍后处理，普通浏览不再提醒').click();
  const confirmation = page.getByRole('article', { name: 'Quenlo—主理人协作关系确认书' });
  await expect(confirmation).toContainText('待您确认邀请');
  await expectAccessible(page);
  await confirmation.getByRole('button', { name: '确认签署' }).click();
  await button('我已阅读并同意，确认签署').click();
  await expect(confirmation).toContainText('双方已确认，等待平台审核');

  await changeUser(page, principal);
  await page.goto('/creator/collaborators');
  await expect(relation).toContainText('等待平台审核');
  // A count of zero is also true of a page still loading; the line before makes sure that the
  // entry is there.
  await expect(relation.getByText('为TA提交作品')).toHaveCount(0);
});

test("a merchant signs on the provider's page, and the reminder ends on coming back", async ({
  page,
  context,
  platform,
}) => {
  await platform.signIn('signingMerchant');
  await page.goto('/guest/agreements');
  await expect(page.getByRole('dialog', { name: '易宝电子签约待完成' })).toBeVisible();
  // The wait begins before the click, or the new window could open unnoticed. It is awaited only
  // further down.
  const opening = context.waitForEvent('page');
  await page.getByRole('button', { name: '去易宝签约' }).click();
  const banner = page.getByText('易宝签约仍待本人完成');
  await expect(banner).toBeVisible();
  await expectAccessible(page);
  // The page's title stays in view, and nothing lies over it.
  await page.getByRole('article').last().scrollIntoViewIfNeeded();
  const title = page.getByRole('heading', { name: '协议中心' });
  await expect(title).toBeInViewport();
  // A trial click checks that the title would receive the click, and fails if something covers it,
  // but presses nothing.
  await title.click({ trial: true });

  const provider = await opening;
  await provider.getByRole('button', { name: '确认签署' }).click();
  await expect(provider.getByText('已完成')).toBeVisible();
  await provider.close();
  // A browser without windows never loses its focus.
  await page.evaluate(() => window.dispatchEvent(new Event('focus')));
  await expect(banner).toBeHidden();
});
