import type { Plugin } from 'vite';
import { SETTING_NAMES } from '#platform/buildSettings.ts';

const PACKED = new Set(['BASE_URL', 'MODE', 'DEV', 'PROD', 'SSR', ...SETTING_NAMES]);

/** Vite takes each variable whose name begins like a setting; one that is none may be a secret of the building machine. */
export const settingsOnly = (): Plugin => ({
  name: 'settings-only',
  configResolved({ env }) {
    for (const name of Object.keys(env)) if (!PACKED.has(name)) delete env[name];
  },
});
