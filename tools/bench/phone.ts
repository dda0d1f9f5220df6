/*
 * Gives the benches a phone-sized page; callers apply the slowdown themselves, through the
 * returned session.
 */
import type { Browser } from '@playwright/test';
import { consentKey } from '#data/legal/privacyConsent.ts';

export const CPU_SLOWDOWN = 4;
export const FEED = '/guest/feed?mobile=1&intro=done';

/** A phone with an empty cache that has consented before. */
export async function openPhone(browser: Browser) {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true });
  // Init scripts run before the page's own, so consent stands from the first load.
  await page.addInitScript((key) => localStorage.setItem(key, 'accepted'), consentKey());
  return { page, session: await page.context().newCDPSession(page) };
}
