import { randomUUID } from 'node:crypto';
import AxeBuilder from '@axe-core/playwright';
import { test as base, expect, type Page } from '@playwright/test';
import { consentKey } from '#data/legal/privacyConsent.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import type { Fault } from '#local-api/faults.ts';
import { PHONE } from './phone.ts';

export { expect };

/** The feed, with the opening already seen. */
export const FEED = '/guest/feed?mobile=1&intro=done';

/** The local API as one test sees it: a world of its own, which no other test touches. */
interface Platform {
  fault: (fault: Fault) => Promise<void>;
  clearFaults: () => Promise<void>;
  smsCode: (phone: string) => Promise<string>;
  /** Call it before the first page is opened. */
  signIn: (account: keyof typeof DEMO_ACCOUNTS) => Promise<void>;
}

interface Fixtures {
  /** The name of the test's world in the local API. */
  world: string;
  /** A phone beside the desktop of a web site's test, in the same world. */
  phone: Page;
  /** False: a device that has never been asked. */
  hasConsented: boolean;
  /** Console errors that the test brings about on purpose; any other fails it. */
  expectedErrors: RegExp[];
  platform: Platform;
}

const FAILED_REQUEST = /^Failed to load resource/;
const UNREADABLE_ANSWER = /Unreadable answer/;

/** Prepares a page that has not been opened yet. The answer tells at the end whether its console stayed clean. */
async function enterWorld(page: Page, world: string, url: string | undefined, hasConsented: boolean) {
  await page.context().addCookies([{ name: 'world', value: world, url }]);
  if (hasConsented) {
    await page.context().addInitScript((key) => localStorage.setItem(key, 'accepted'), consentKey());
  }
  const errors: string[] = [];
  page.on('pageerror', (error) => errors.push(error.message));
  page.on('console', (message) => {
    if (message.type() !== 'error') return;
    const [text, { url }] = [message.text(), message.location()];
    // The recorder of traces reads the page's pictures, which the site's policy refuses; what a file does has its address.
    if (url || !text.startsWith("Connecting to 'blob:")) errors.push(`${text} ${url}`);
  });
  return (expectedErrors: RegExp[]) =>
    expect(errors.filter((error) => !expectedErrors.some((expected) => expected.test(error)))).toEqual([]);
}

export const test = base.extend<Fixtures>({
  hasConsented: [true, { option: true }],
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads a fixture's needs from this pattern.
  expectedErrors: ({}, use) => use([]),

  // biome-ignore lint/correctness/noEmptyPattern: As above.
  world: async ({}, use) => use(randomUUID()),

  page: async ({ page, baseURL, world, hasConsented, expectedErrors }, use) => {
    const expectNoErrors = await enterWorld(page, world, baseURL, hasConsented);
    await use(page);
    expectNoErrors(expectedErrors);
  },

  phone: async ({ browser, world, hasConsented, expectedErrors }, use) => {
    const context = await browser.newContext({ ...PHONE, baseURL: process.env.E2E_PHONE_URL });
    const phone = await context.newPage();
    const expectNoErrors = await enterWorld(phone, world, process.env.E2E_PHONE_URL, hasConsented);
    await use(phone);
    await context.close();
    expectNoErrors(expectedErrors);
  },

  platform: async ({ page, expectedErrors }, use) => {
    const { request } = page;
    await use({
      async fault(fault) {
        expectedErrors.push(FAILED_REQUEST, UNREADABLE_ANSWER);
        await request.post('/api/__local/faults', { data: fault });
      },
      async clearFaults() {
        await request.delete('/api/__local/faults');
      },
      async smsCode(phone) {
        const reply = await request.get(`/api/__local/sms-codes/${phone}`);
        return (await reply.json()).data.code;
      },
      async signIn(account) {
        const data = { phone: DEMO_ACCOUNTS[account].phone, password: DEMO_PASSWORD };
        const { user, token } = (await (await request.post('/api/auth/login', { data })).json()).data;
        const session = JSON.stringify({ state: { user, token, isAuthenticated: true }, version: 0 });
        await page.addInitScript((session) => {
          if (!localStorage.getItem('brisel_auth')) localStorage.setItem('brisel_auth', session);
        }, session);
      },
    });
  },
});

/** People take turns at one browser, and so in one world. */
export async function continueAs(page: Page, account: keyof typeof DEMO_ACCOUNTS, path: string) {
  const data = { phone: DEMO_ACCOUNTS[account].phone, password: DEMO_PASSWORD };
  const { user, token } = (await (await page.request.post('/api/auth/login', { data })).json()).data;
  const session = JSON.stringify({ state: { user, token, isAuthenticated: true }, version: 0 });
  await page.waitForLoadState('networkidle');
  await page.evaluate((session) => localStorage.setItem('brisel_auth', session), session);
  await page.goto(path);
}

/** So do Safari and, until lately, Chrome: what failed is asked for again only by a new page. */
export async function remembersFailedImports(page: Page): Promise<boolean> {
  let requests = 0;
  await page.route('**/assets/failing.js', (route) => {
    requests++;
    return route.abort();
  });
  const tryIt = "import('/assets/failing.js')";
  await page.evaluate(`${tryIt}.catch(() => ${tryIt}).catch(() => {})`);
  return requests === 1;
}

export async function expectAccessible(page: Page): Promise<void> {
  // Colours are judged as they stand, so whatever fades in has to arrive first.
  await page.waitForFunction(() =>
    document
      .getAnimations()
      .every((motion) => motion.playState !== 'running' || motion.effect?.getTiming().iterations === Infinity),
  );
  const { violations } = await new AxeBuilder({ page }).analyze();
  // A calendar's square shows "5" and is named by its whole date, "2026-05-05", which this rule takes for another word.
  const isDayName = (rule: string, html: string) =>
    rule === 'label-content-name-mismatch' && html.includes('data-day=');
  const faults = violations.flatMap(({ id, nodes }) =>
    nodes.filter(({ html }) => !isDayName(id, html)).map(({ target }) => `${id}: ${target}`),
  );
  expect(faults).toEqual([]);
}
