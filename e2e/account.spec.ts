/*
 * Walks through account life in the browser: registering, switching users between tabs, a banned
 * login, signing a row of agreements and loading the agreement sheet. The steps for forms, notices
 * and signing out are shared from accountSteps, while the `platform` fixture signs accounts in,
 * injects faults and supplies SMS codes. Listeners and response waits are set up before the action
 * that triggers them, because an event that has already passed can't be caught afterwards.
 */
import type { Page } from '@playwright/test';
import type { DEMO_ACCOUNTS } from '#local-api/demoAccounts.ts';
import { confirmNotice, handOver, logIn, signOut, submitForm, submitLogin } from './accountSteps.ts';
import { expect, expectAccessible, test } from './fixtures.ts';

/**
 * Playwright resolves this against the base URL in `goto` and `toHaveURL` alike; as a string it
 * must match the whole address, query included.
 */
const ACCOUNT_PAGE = '/guest/me';

/**
 * Must start on the account page, where the edit link is. `signOut` returns once /login is
 * reached, so the `goto` can't cut the sign-out short, and the caller ends as a visitor on the
 * account page.
 */
async function leave(page: Page) {
  await page.getByRole('link', { name: '编辑资料' }).click();
  await page.getByRole('button', { name: '退出与账号注销' }).click();
  await signOut(page);
  await page.goto(ACCOUNT_PAGE);
}

test('a visitor registers, is sent back, stays signed in and signs out', async ({ page, platform, expectedErrors }) => {
  // The wrong code entered below is refused with a 400, so the pattern is registered before that
  // happens.
  expectedErrors.push(/status of 400/);
  const phone = '13912345678';
  await page.goto(ACCOUNT_PAGE);
  await page.getByRole('link', { name: '登录 / 注册' }).click();
  await expect(page.getByRole('button', { name: '查看《隐私政策》' })).toBeEnabled();
  await expectAccessible(page);

  await page.getByRole('button', { name: '注册', exact: true }).click();
  await page.getByLabel('手机号').fill(phone);
  await page.getByRole('button', { name: '获取验证码' }).click();
  await expect(page.getByRole('button', { name: /秒后重试/ })).toBeDisabled();
  await page.getByRole('checkbox').check();
  await expectAccessible(page);

  // 000000 stands in for a mistyped code. The second submit fills in the code alone, so it
  // succeeds only if the form kept the nickname, both passwords and the ticked box after the
  // refusal.
  await submitForm(page, { 昵称: '小满', 短信验证码: '000000', 密码: 'harvest-2026', 再次输入密码: 'harvest-2026' });
  await confirmNotice(page, '验证码错误');
  await submitForm(page, { 短信验证码: await platform.smsCode(phone) });
  await confirmNotice(page, '注册成功，欢迎你，小满。');
  await expect(page).toHaveURL(ACCOUNT_PAGE);

  // Waiting starts before the reload, since the answer may come in before `reload` returns. The
  // nickname is then checked against a session the server has already answered for.
  const confirmation = page.waitForResponse('**/auth/me');
  await page.reload();
  await confirmation;
  await expect(page.getByRole('heading', { name: '小满' })).toBeVisible();
  await expectAccessible(page);

  await leave(page);
  await expect(page.getByRole('link', { name: '登录 / 注册' })).toBeVisible();
});

// Both tabs belong to one browser context and so share cookies and storage. The first tab holds a
// half-typed nickname when its user is signed out from the second.
test('a tab whose user leaves in another one keeps nothing for who signs in next', async ({ page, context }) => {
  await page.goto('/login');
  await logIn(page, 'traveller');
  await page.goto('/guest/settings?panel=profile');
  await page.getByRole('button', { name: /^昵称 远山/ }).click();
  await page.getByRole('textbox').fill('只给自己看的名字');

  const other = await context.newPage();
  await handOver(other, '/login');
  await logIn(other, 'newcomer');
  // There is no `goto` here: the first tab must have reached the login form by itself. After login
  // it has to show the newcomer's nickname, with the dialog and its unsaved text gone.
  await logIn(page, 'newcomer');
  await expect(page.getByRole('button', { name: /^昵称 初来/ })).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('a banned account is told so, and why, and stays out', async ({ page, expectedErrors }) => {
  expectedErrors.push(/status of 403/);
  const alerts: string[] = [];
  // Once a dialog listener exists, Playwright leaves the dialog open until it is answered, and the
  // page would hang without `accept`.
  page.on('dialog', (alert) => {
    alerts.push(alert.message());
    void alert.accept();
  });
  await page.goto('/login');
  await submitLogin(page, 'banned');
  const notice = '账号已被封禁：多次在评论区发布站外交易链接，提醒后仍未停止。';
  await confirmNotice(page, notice);
  // The reason is expected as an in-page notice, confirmed above, and as exactly one native alert.
  expect(alerts).toEqual([notice]);
  await expect(page).toHaveURL('/login');
});

test('five agreements are each signed once, though the third fails at first', async ({ page, platform }) => {
  const signatures: string[] = [];
  page.on('response', (response) => {
    // The second last part of the path is the requirement, so `…/requirement-3/sign` answered with
    // 200 is noted as `requirement-3 200`.
    if (response.url().endsWith('/sign')) signatures.push(`${response.url().split('/').at(-2)} ${response.status()}`);
  });
  await platform.signIn('fiveAgreements');
  await platform.fault({ path: '/agreements/requirements/requirement-5/sign', fail: { status: 503 }, once: true });
  await page.goto(ACCOUNT_PAGE);
  const documents = page.getByRole('button', { name: /点击查看正文/ });
  await expect(documents).toHaveCount(5);
  await expectAccessible(page);

  await documents.nth(1).click();
  await expect(page.getByText('本次协作邀约')).toBeVisible();
  await expectAccessible(page);
  await page.getByRole('button', { name: '关闭', exact: true }).click();

  // `all()` doesn't wait but takes the boxes present at that moment, so it relies on the five
  // documents having been awaited above.
  for (const tick of await page.getByRole('checkbox').all()) await tick.check();
  await page.getByRole('button', { name: '确认签署' }).click();
  await expect(page.getByRole('alert')).toContainText('没有收到「QuenloTavrin供应商平台合作协议」的处理结果');
  // Signing stops at the failure: two of five went through, which leaves requirement-5, 6 and 7.
  await expect(documents).toHaveCount(3);

  await page.getByRole('button', { name: '确认签署' }).click();
  await expect(page.getByRole('dialog')).toBeHidden();
  // Six answers for five documents: requirement-5 appears twice because its first attempt failed,
  // and 3 and 4 are not signed again on the second press.
  expect(signatures).toEqual([
    'requirement-3 200',
    'requirement-4 200',
    'requirement-5 503',
    'requirement-5 200',
    'requirement-6 200',
    'requirement-7 200',
  ]);
});

test('the agreement sheet covers the tab bar, and is fetched only when something is pending', async ({ page }) => {
  const sheetFiles: string[] = [];
  page.on('request', (request) => {
    if (/AgreementSheet/i.test(request.url())) sheetFiles.push(request.url());
  });
  async function comeAs(account: keyof typeof DEMO_ACCOUNTS) {
    // The list of pending agreements must have been read before a caller looks at `sheetFiles`;
    // otherwise an empty list could merely mean that the page had not asked yet.
    const reading = page.waitForResponse('**/agreements/requirements/mine');
    await page.getByRole('link', { name: '登录 / 注册' }).click();
    await submitLogin(page, account);
    await reading;
    await confirmNotice(page, '欢迎归来');
  }

  await page.goto(ACCOUNT_PAGE);
  await comeAs('traveller');
  await leave(page);
  expect(sheetFiles).toEqual([]);

  await comeAs('oneAgreement');
  await expect(page.getByRole('dialog', { name: '请本人确认平台协议' })).toBeVisible();
  // Runs inside the page, so it can use nothing from the test's scope. It takes the topmost
  // element 20 pixels above the bottom edge, halfway across, and asks whether that lies in the tab
  // bar.
  const isTabBarOnTop = () =>
    document.elementFromPoint(innerWidth / 2, innerHeight - 20)?.closest('.guest-mobile-nav') !== null;
  // Playwright calls an element visible even when another covers it. Together the two checks say
  // that the bar is still there but lies beneath the sheet.
  await expect(page.getByRole('navigation', { name: '主导航' })).toBeVisible();
  expect(await page.evaluate(isTabBarOnTop)).toBe(false);
  expect(sheetFiles).not.toEqual([]);
});
