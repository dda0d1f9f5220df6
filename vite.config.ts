import react from '@vitejs/plugin-react';
import { defineConfig } from 'vitest/config';
import { SETTING_NAMES } from './src/platform/buildSettings.ts';
import { checkSettings } from './tools/vite/checkSettings.ts';
import { recognizerFiles } from './tools/vite/recognizerFiles.ts';
import { settingsOnly } from './tools/vite/settingsOnly.ts';
import { siteFonts } from './tools/vite/siteFonts.ts';
import { sitePage } from './tools/vite/sitePage.ts';
import { startFiles } from './tools/vite/startFiles.ts';
import { textSizes } from './tools/vite/textSizes.ts';

/** Where the local API listens; the client reaches it on its own origin, like behind the site's gateway. */
const localApi = { '/api': { target: `http://localhost:${process.env.LOCAL_API_PORT ?? 8787}` } };

/** These replace what a page shared by many test files can't: the time zone, `location`, or how bytes are sent. */
const IN_A_PROCESS_OF_THEIR_OWN = [
  'src/account/me/works/capture/WorkCapture.test.tsx',
  'src/account/publish/**/*.test.{ts,tsx}',
  'src/core/calendarDay.test.ts',
  'src/entry/prepareDocument.test.ts',
  'src/platform/surface.test.ts',
  'src/shell/ScreenErrorBoundary.test.tsx',
  'src/shell/watchers/watchers.test.tsx',
];

export default defineConfig({
  plugins: [
    settingsOnly(),
    checkSettings(),
    react(),
    sitePage(),
    siteFonts(),
    textSizes(),
    startFiles(),
    recognizerFiles(),
  ],
  envPrefix: SETTING_NAMES,
  // `.env` holds a release's settings: `npm start` and the tests, which set one of these two, go without it.
  envDir: process.env.VITE_CACHE || process.env.VITEST ? false : undefined,
  // No two builds or servers that run at the same time may share one.
  cacheDir: process.env.VITE_CACHE,
  server: { proxy: localApi, host: true },
  preview: { proxy: localApi },
  build: {
    // The oldest that the README names. `src/tsconfig.json` holds the sources to what their language has.
    target: ['chrome111', 'edge111', 'safari16.4', 'firefox121'],
    manifest: true,
    license: { fileName: 'licenses/packages.md' },
    assetsInlineLimit: 0,
    // The budget is `npm run size`'s; only the map's renderer and outlines are this large.
    chunkSizeWarningLimit: 1200,
    rolldownOptions: {
      output: {
        // Few servers know `.mjs`, and a browser starts no worker whose type isn't a script's.
        assetFileNames: ({ names: [name = ''] }) =>
          `assets/[name]-[hash]${name.endsWith('.mjs') ? '.js' : '[extname]'}`,
      },
    },
  },
  test: {
    environment: 'jsdom',
    environmentOptions: { jsdom: { url: 'http://localhost/' } },
    setupFiles: ['src/testing/setup.ts'],
    testTimeout: 60_000,
    // Some open a whole console before each test.
    hookTimeout: 60_000,
    restoreMocks: true,
    unstubGlobals: true,
    // To set up a simulated page anew costs more than most files' tests.
    projects: [
      {
        extends: true,
        test: {
          name: 'shared',
          pool: 'vmThreads',
          include: ['{src,local-api,tools}/**/*.test.{ts,tsx}'],
          exclude: ['**/node_modules/**', ...IN_A_PROCESS_OF_THEIR_OWN],
        },
      },
      { extends: true, test: { name: 'separate', include: IN_A_PROCESS_OF_THEIR_OWN } },
    ],
  },
});
