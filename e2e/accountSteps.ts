import type { Page } from '@playwright/test';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { expect } from './fixtures.ts';

type Account = keyof typeof DEMO_ACCOUNTS;

export async function submitForm(page: Page, fields: Record<string, string>): Promise<void> {
  for (const [label, text] of Object.entries(fields)) await page.getByLabel(label, { exact: true }).fill(text);
  await page.locator('form [type="submit"]').click();
}

export async function confirmNotice(page: Page, message: string): Promise<void> {
  await page.getByRole('dialog').filter({ hasText: message }).getByRole('button', { name: '确定' }).click();
}

/** Up to the welcome, which somebody's reminders may cover. */
export const submitLogin = (page: Page, account: Account) =>
  submitForm(page, { 手机号: DEMO_ACCOUNTS[account].phone, 密码: DEMO_PASSWORD });

/** At the login page, wherever that leads back to. */
export async function logIn(page: Page, account: Account): Promise<void> {
  await submitLogin(page, account);
  await confirmNotice(page, '欢迎归来');
  await expect(page).not.toHaveURL(/\/login/);
}

/** From the row in the settings. */
export async function signOut(page: Page): Promise<void> {
  await page.getByRole('button', { name: '退出登录' }).click();
  await page.getByRole('dialog').getByRole('button', { name: '退出登录' }).click();
  await expect(page).toHaveURL('/login');
}

/** Whoever is there leaves the browser to somebody who opens an address that asks for a login. */
export async function handOver(page: Page, path: string): Promise<void> {
  await page.goto('/guest/settings?panel=danger');
  await signOut(page);
  await page.goto(path);
}
