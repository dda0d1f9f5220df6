import { defineConfig, devices } from '@playwright/test';
import { findBrowser } from './tools/findBrowser.ts';
import { WEB_SETTINGS } from './tools/webSettings.ts';

const PHONE_URL = 'http://localhost:4175';
const WEB_URL = 'http://localhost:4173';
const LOCAL_API_PORT = '8797';

const server = { reuseExistingServer: false, timeout: 120_000, env: { LOCAL_API_PORT } };

/** Journeys on production builds: the phone's release build, and the web site's. */
export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  reporter: 'list',
  timeout: 60_000,
  // Without a graphics card, films and the map are drawn by the processor that the other tests use too.
  expect: { timeout: 10_000 },
  use: {
    launchOptions: { executablePath: findBrowser(), args: ['--autoplay-policy=no-user-gesture-required'] },
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    trace: 'retain-on-failure',
  },
  projects: [
    {
      name: 'phone',
      testIgnore: /\.web\.spec/,
      use: { ...devices['Pixel 7'], viewport: { width: 390, height: 844 }, baseURL: PHONE_URL },
    },
    {
      name: 'web',
      testMatch: /\.web\.spec/,
      use: { viewport: { width: 1440, height: 900 }, baseURL: WEB_URL },
    },
  ],
  webServer: [
    { ...server, command: 'node local-api/server.ts', url: `http://localhost:${LOCAL_API_PORT}/api/geo/provinces` },
    // Vite runs one preview for each cache folder.
    { ...server, command: 'vite preview --port 4175 --strictPort', url: PHONE_URL },
    {
      ...server,
      command:
        'vite build --outDir dist-web --emptyOutDir --logLevel warn && vite preview --outDir dist-web --port 4173 --strictPort',
      url: WEB_URL,
      env: { LOCAL_API_PORT, VITE_CACHE: 'web-preview', ...WEB_SETTINGS },
    },
  ],
});
