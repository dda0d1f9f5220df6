/*
 * Generates the texts that depend on the build's settings: two web manifests, a build record, and
 * the privacy page with its styles. The plugin keeps the resolved settings in a closure, which
 * Vite fills before it starts the server or writes the bundle. Both ways then go through the same
 * function, so development and build share names and wording.
 */
import { execFileSync } from 'node:child_process';
import { extname } from 'node:path';
import type { Plugin } from 'vite';
import { BUILD_ENV, type SettingName } from '#platform/buildSettings.ts';
import { PRIVACY_PAGE_STYLES, privacyPage } from './privacyPage.ts';

type Settings = Record<string, unknown>;

/**
 * Only a missing setting falls back to BUILD_ENV; an empty string counts as set and stays empty.
 */
const settingOf = (settings: Settings, name: SettingName) => String(settings[name] ?? BUILD_ENV[name]);

const json = (content: unknown) => `${JSON.stringify(content, null, 2)}\n`;

function manifest(name: string, description: string) {
  return json({
    name,
    short_name: 'QuenloTavrin',
    description,
    display: 'standalone',
    id: '/',
    scope: '/',
    start_url: '/?mobile=1',
    background_color: '#000000',
    theme_color: '#000000',
    icons: [120, 180, 192, 512, 1024].map((size) => ({
      src: `/assets/icons/brisel-app-icon-${size}.png`,
      sizes: `${size}x${size}`,
      type: 'image/png',
      purpose: 'any',
    })),
  });
}

/**
 * Without git or a repository the call throws, and the revision is empty instead of the build
 * failing. Git's own error output is dropped.
 */
function sourceRevision(): string {
  try {
    return execFileSync('git', ['rev-parse', 'HEAD'], { encoding: 'utf8', stdio: ['ignore', 'pipe', 'ignore'] }).trim();
  } catch {
    return '';
  }
}

/** The files beside the page that hold the deployment's values. */
export function siteFiles(settings: Settings): Record<string, string> {
  // It's joined to the next sentence without a separator, so it must bring its own full stop:
  // '山河有声。' gives '山河有声。浏览…'.
  const tagline = settingOf(settings, 'BRAND_TAGLINE');
  return {
    'manifest.json': manifest('QuenloTavrin', `${tagline}浏览民俗内容、Tavrin人物、在地旅行与风物。`),
    'manifest-ios.json': manifest(
      'QuenloTavrin iOS',
      `${tagline}以仿 App 界面浏览民俗内容、Tavrin人物、在地旅行与风物。`,
    ),
    'android-build.json': json({
      platform: 'ANDROID',
      versionName: '1.3',
      previewOnly: false,
      businessCandidate: true,
      hardened: true,
      sourceRevision: sourceRevision(),
      builtAt: new Date().toISOString(),
    }),
    'legal/privacy-policy.html': privacyPage({
      companyName: settingOf(settings, 'OPERATOR_COMPANY_NAME'),
      ediNo: settingOf(settings, 'OPERATOR_EDI_NO'),
      email: settingOf(settings, 'OPERATOR_EMAIL'),
      phone: settingOf(settings, 'OPERATOR_PHONE'),
      address: settingOf(settings, 'OPERATOR_ADDRESS'),
    }),
    'legal/privacy-policy.css': PRIVACY_PAGE_STYLES,
  };
}

/**
 * Needs an entry for each extension that siteFiles returns, or the header would read "undefined".
 */
const TYPES: Record<string, string> = { '.html': 'text/html', '.css': 'text/css', '.json': 'application/json' };

/** Serves and builds them. */
export function sitePage(): Plugin {
  let settings: Settings = {};
  return {
    name: 'site-page',
    configResolved(config) {
      settings = config.env;
    },
    configureServer(server) {
      // Made once as the server starts, so `builtAt` stays the same until a restart.
      const files = siteFiles(settings);
      server.middlewares.use((request, response, next) => {
        const name = request.url?.slice(1).split('?')[0] ?? '';
        // Own keys only: a path like /constructor would otherwise find an inherited member.
        // '/manifest.json?v=1' arrives here as 'manifest.json'.
        if (!Object.hasOwn(files, name)) return next();
        response.setHeader('Content-Type', `${TYPES[extname(name)]}; charset=utf-8`);
        response.end(files[name]);
      });
    },
    generateBundle() {
      for (const [fileName, source] of Object.entries(siteFiles(settings))) {
        // A given `fileName` is kept without a hash, so the addresses stay fixed.
        this.emitFile({ type: 'asset', fileName, source });
      }
    },
  };
}
