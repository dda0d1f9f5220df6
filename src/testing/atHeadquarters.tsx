/*
 * Signs the demo headquarters account in to a fresh local API, then lets a test open the commerce
 * dashboard or the admin console. The session is in place before either screen renders. The dialog
 * spies are returned so that a test can change their answers or inspect their calls.
 */
import { vi } from 'vitest';
import { AdminConsole } from '#hq/admin/AdminConsole.tsx';
import { CommerceDashboardPage } from '#hq/commerce/CommerceDashboardPage.tsx';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { startLocalApi } from './localApi.ts';
import { renderScreen } from './renderScreen.tsx';

/** An operator is signed in. The browser's questions get their preset or a yes, unless a test answers otherwise. */
export async function atHeadquarters() {
  const local = startLocalApi();
  await local.signIn(DEMO_ACCOUNTS.headquarters.phone, DEMO_PASSWORD);
  vi.spyOn(window, 'scrollTo').mockImplementation(() => {});
  return {
    ...local,
    alert: vi.spyOn(window, 'alert').mockImplementation(() => {}),
    confirm: vi.spyOn(window, 'confirm').mockReturnValue(true),
    prompt: vi.spyOn(window, 'prompt').mockImplementation((_, preset) => preset ?? ''),
    // The search text is appended as it is, so it needs its leading question mark.
    openCommerce: (search = '') => renderScreen(<CommerceDashboardPage />, { at: `/web/platform/commerce${search}` }),
    openAdmin: (search = '') => renderScreen(<AdminConsole />, { at: `/admin/dashboard${search}` }),
  };
}
