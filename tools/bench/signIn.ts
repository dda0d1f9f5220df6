/*
 * Logs a demo account in over the API and plants the session in local storage.
 */
import type { Page } from '@playwright/test';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';

export type Account = keyof typeof DEMO_ACCOUNTS;

/** The page, not opened yet, will find this session on its device. */
export async function signIn(page: Page, origin: string, account: Account): Promise<void> {
  const data = { phone: DEMO_ACCOUNTS[account].phone, password: DEMO_PASSWORD };
  const { user, token } = (await (await page.request.post(`${origin}/api/auth/login`, { data })).json()).data;
  const session = JSON.stringify({ state: { user, token, isAuthenticated: true }, version: 0 });
  // Written again at each navigation, before the page's own scripts run; call this ahead of the
  // goto that needs the session.
  await page.addInitScript((session) => localStorage.setItem('brisel_auth', session), session);
}
