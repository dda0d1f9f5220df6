import type { Page } from '@playwright/test';
import type { Address } from './addresses.ts';
import { expect, test } from './fixtures.ts';

const WAITING = /^正在.*(…|\.\.\.)$/m;

/** Something stands there to be read, and nothing is awaited any more. */
async function expectSettled(page: Page): Promise<void> {
  const text = page.locator('body');
  await expect(text).toHaveText(/\S{6}/, { useInnerText: true });
  await expect(text).not.toHaveText(WAITING, { useInnerText: true });
}

/** Every address opens, also while the platform can tell nothing but who is there. */
export function openEach(addresses: Address[]): void {
  for (const { path, as } of addresses) {
    test(`${path} opens for ${as ?? 'a visitor'}, and with the platform down`, async ({ page, platform }) => {
      if (as) await platform.signIn(as);
      await page.goto(path);
      await expectSettled(page);

      await platform.fault({ path: '/auth/me' });
      await platform.fault({ path: '/agreements/**' });
      await platform.fault({ method: 'GET', path: '/**', fail: { status: 503 } });
      await page.reload();
      await expectSettled(page);
    });
  }
}
