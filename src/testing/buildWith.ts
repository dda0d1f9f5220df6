import { onTestFinished } from 'vitest';
import { BUILD_ENV, type BuildSettings } from '#platform/buildSettings.ts';
import { WEB_SETTINGS } from '#tools/webSettings.ts';

/** Lets one test run as if the client had been built with other settings. */
export function buildWith(settings: Partial<BuildSettings>): void {
  const before = { ...BUILD_ENV };
  Object.assign(BUILD_ENV, settings);
  onTestFinished(() => void Object.assign(BUILD_ENV, before));
}

/** The official web site in a desktop browser. */
export const buildWebSite = () => buildWith(WEB_SETTINGS);
