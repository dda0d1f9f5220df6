/*
 * Resolves a Vite build configuration with the plugin and checks which variables its env keeps.
 */
import { resolveConfig } from 'vite';
import { expect, it, vi } from 'vitest';
import { settingsOnly } from './settingsOnly.ts';

it('packs settings, and no other variable whose name begins like one', async () => {
  vi.stubEnv('OPERATOR_EMAIL', 'service@example.com');
  vi.stubEnv('OPERATOR_EMAIL_PASSWORD', 'secret');
  const { env } = await resolveConfig(
    { configFile: false, envPrefix: ['OPERATOR_EMAIL'], plugins: [settingsOnly()] },
    'build',
  );
  // Both names match the prefix, so the plugin has to drop the longer, yet leave Vite's own
  // BASE_URL.
  expect(env).toMatchObject({ BASE_URL: '/', OPERATOR_EMAIL: 'service@example.com' });
  expect(env).not.toHaveProperty('OPERATOR_EMAIL_PASSWORD');
});
