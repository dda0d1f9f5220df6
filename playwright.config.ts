import { defineConfig } from '@playwright/test';
import { PHONE } from './e2e/phone.ts';
import { findBrowser } from './tools/findBrowser.ts';

// Chosen once; the workers read this file again and inherit it.
process.env.E2E_RUN ??= String(process.pid);

/** Journeys on production builds: the phone's release build, and the web site's. */
export default defineConfig({
  testDir: 'e2e',
  globalSetup: './e2e/startSites.ts',
  outputDir: `test-results/${process.env.E2E_RUN}`,
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  reporter: 'list',
  timeout: 120_000,
  // Without a graphics card, films and the map are drawn by the processor that other tests, and other runs, use too.
  expect: { timeout: 30_000 },
  use: {
    launchOptions: { executablePath: findBrowser(), args: ['--autoplay-policy=no-user-gesture-required'] },
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    trace: { mode: 'retain-on-failure', screenshots: false },
  },
  projects: [
    {
      name: 'phone',
      testIgnore: /\.web\.spec/,
      use: { ...PHONE, baseURL: process.env.E2E_PHONE_URL },
    },
    {
      name: 'web',
      testMatch: /\.web\.spec/,
      use: { viewport: { width: 1440, height: 900 }, baseURL: process.env.E2E_WEB_URL },
    },
  ],
});
