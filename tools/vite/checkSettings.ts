import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Plugin } from 'vite';
import { SETTING_NAMES, type SettingName } from '#platform/buildSettings.ts';

const HOST = /^[\w-]+(\.[\w-]+)*$/;
const HOST_WORDS = 'a host alone, without https:// and a path';

/** What a client with another value would be built with all the same, and fail on. An empty one is left out. */
const SHAPES: Partial<Record<SettingName, [RegExp, string]>> = {
  API_BASE_URL: [/^(https?:\/\/[^/\s]+)?(\/[^/\s]+)*\/api\/?$/, 'a path or an address with https://, ending in /api'],
  OFFICIAL_WEB_DOMAIN: [/^(?!(www|app)\.)[\w-]+(\.[\w-]+)*$/i, 'a domain alone, without https://, www. and a path'],
  IOS_WEB_HOST: [HOST, HOST_WORDS],
  TRACKING_MAP_HOST: [HOST, HOST_WORDS],
  OPENING_CAMPAIGN_URL: [/^https:\/\//, 'an address with https://'],
  WEB_APPLY_URL: [/^(https:\/\/|\/)/, 'a path or an address with https://'],
};

type Settings = Record<string, unknown>;

/** Each with its place. `files` are the setting files by name, those that count more behind the others. */
export function settingFaults(files: Record<string, string>, settings: Settings): string[] {
  const lines = Object.entries(files).flatMap(([file, text]) =>
    text.split('\n').map((line, index) => {
      const name = /^\s*(?:export\s+)?([\w.-]+)\s*=/.exec(line)?.[1];
      return { name, line, place: `${file}, line ${index + 1}` };
    }),
  );
  const names: readonly (string | undefined)[] = [undefined, ...SETTING_NAMES];
  const unknown = lines.filter(({ name }) => !names.includes(name));
  const misshapen = Object.entries(SHAPES).flatMap(([name, [shape, words]]) => {
    const value = String(settings[name] ?? '').trim();
    if (!value || shape.test(value)) return [];
    const source = lines.findLast((line) => line.name === name && line.line.includes(value));
    return `${source?.place ?? 'The environment'}: ${name} is "${value}", but must be ${words}.`;
  });
  return [...unknown.map(({ name, place }) => `${place}: there is no setting ${name}.`), ...misshapen];
}

/** A build with a mistake in its settings stops and says where it stands. */
export const checkSettings = (): Plugin => ({
  name: 'check-settings',
  apply: 'build',
  configResolved({ env, envDir, mode, logger }) {
    const names = ['.env', '.env.local', `.env.${mode}`, `.env.${mode}.local`];
    const found = names.filter((name) => envDir && existsSync(join(envDir, name)));
    const files = found.map((name) => [name, readFileSync(join(envDir || '', name), 'utf8')]);
    const faults = settingFaults(Object.fromEntries(files), env);
    if (mode === 'site' && !env.OFFICIAL_WEB_DOMAIN) {
      faults.push('OFFICIAL_WEB_DOMAIN is missing: only on its domain does the client run as the web site.');
    }
    if (faults.length > 0) throw new Error(`The settings hold mistakes.\n${faults.join('\n')}`);
    // To it everybody consents, so it has to say who is responsible.
    if (!env.OPERATOR_COMPANY_NAME || !env.OPERATOR_ADDRESS) {
      logger.warn('The privacy policy names no company and address: set OPERATOR_COMPANY_NAME and OPERATOR_ADDRESS.');
    }
  },
});
