/*
 * Covers account behaviour on the web site: a password reset by keyboard, the links of the account
 * shell, and what a failing session check does at start. Faults set through `platform` slow down,
 * lose or refuse particular requests, and they are set before the page load or submit they are
 * meant to hit.
 */
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { expect, expectAccessible, test } from './fixtures.ts';

test('a forgotten password is reset with the keyboard alone, on a slow server', async ({ page, platform }) => {
  const { phone, nickname } = DEMO_ACCOUNTS.performer;
  const { keyboard } = page;
  const resets: string[] = [];
  page.on('request', (request) => {
    if (request.url().endsWith('/auth/reset-password')) resets.push(request.url());
  });
  // Presses the key until the named control has focus. The 1 ms timeout and the zero interval make
  // a missed stop cost next to nothing. The key goes down before the first check, so a control
  // that already has focus is left and must be reached again.
  async function tabTo(role: 'button' | 'textbox', name: string, key = 'Tab') {
    const control = page.getByRole(role, { name, exact: true });
    await expect(async () => {
      await keyboard.press(key);
      await expect(control).toBeFocused({ timeout: 1 });
    }).toPass({ intervals: [0] });
  }

  // The second of delay keeps the first reset under way while the second submit arrives.
  await platform.fault({ path: '/auth/reset-password', delay: 1000 });
  await page.goto('/login?next=%2Fguest%2Fme');
  await expect(page.getByRole('button', { name: '查看《隐私政策》' })).toBeEnabled();
  await expectAccessible(page);

  await tabTo('button', '找回');
  await keyboard.press('Enter');
  await tabTo('textbox', '手机号');
  await keyboard.type(phone);
  await tabTo('button', '获取验证码');
  await keyboard.press('Enter');
  await expect(page.getByRole('status')).toContainText('验证码请求已提交');
  // Backwards, because the code field comes before the button that requests the code.
  await tabTo('textbox', '短信验证码', 'Shift+Tab');
  await keyboard.type(await platform.smsCode(phone));
  for (const field of ['新密码', '再次输入密码']) {
    await tabTo('textbox', field);
    await keyboard.type(`new-${DEMO_PASSWORD}`);
  }
  // Both in one moment: a second key press might as well land on the welcome.
  await page.locator('form').evaluate((form: HTMLFormElement) => {
    form.requestSubmit();
    form.requestSubmit();
  });

  await expect(page.getByRole('dialog')).toContainText('密码已重置，已为你登录。');
  // Two submits, one request: the form has to ignore the second while the first is running.
  expect(resets).toHaveLength(1);
  await expectAccessible(page);
  await keyboard.press('Enter');
  await expect(page.getByRole('heading', { name: nickname })).toBeVisible();
});

test('the account shell shows who is there, and each of its links leads to a page', async ({ page, platform }) => {
  await platform.signIn('principal');
  await page.goto('/guest/me');
  await expect(page.getByRole('banner')).toContainText('沈知远');
  await expect(page.getByRole('heading', { name: '主理人内容中台' })).toBeVisible();
  await expect(page.getByRole('link', { name: '我的', exact: true })).toHaveAttribute('aria-current', 'page');
  await expectAccessible(page);

  // Takes the shell's links but leaves out those within `main`. `evaluateAll` reads what is there
  // without waiting, so it comes after the checks above.
  const targets = await page
    .locator('.account-shell a:not(main a)')
    .evaluateAll((links) => links.map((link) => link.getAttribute('href')));
  for (const target of new Set(targets.filter((path) => path !== '/guest/me'))) {
    await page.goto('/guest/me');
    await page.locator(`a[href="${target}"]`).first().click();
    // The overview must go first, or a level 1 heading of the page being left could satisfy the
    // next check.
    await expect(page.locator('.me-overview')).toBeHidden();
    await expect(page.getByRole('heading', { level: 1 })).toBeVisible();
    // Compares paths without the query: a link to `/a?b=c` has to end at `/a`.
    await expect(page).toHaveURL(({ pathname }) => pathname === target?.split('?')[0]);
  }
});

test('a start without network keeps the session; a refusal by the server ends it', async ({ page, platform }) => {
  await platform.signIn('traveller');
  await platform.fault({ path: '/auth/me', answer: 'lost' });
  await page.goto('/guest/me');
  // The overview may show before the lost request has had any effect, so the check waits for the
  // network to settle.
  await page.waitForLoadState('networkidle');
  await expect(page.locator('.me-overview')).toBeVisible();

  // The lost answer is cleared first, so that the reload meets the 401 alone.
  await platform.clearFaults();
  await platform.fault({ path: '/auth/me', fail: { status: 401 } });
  await page.reload();
  await expect(page).toHaveURL('/login');
});
