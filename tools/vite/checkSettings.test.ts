/*
 * Passes setting texts to settingFaults as if they stood in a .env file, and checks how many
 * mistakes come back and which place each one names.
 */
import { readFileSync } from 'node:fs';
import { parseEnv } from 'node:util';
import { expect, test } from 'vitest';
import { settingFaults } from './checkSettings.ts';

/**
 * The text goes in twice: raw, to find names and line numbers, and parsed, for the values.
 */
const faultsIn = (text: string) => settingFaults({ '.env': text }, parseEnv(text));

test('the example passes as it stands, and with every line in use', () => {
  const example = readFileSync('.env.example', 'utf8');
  expect(faultsIn(example)).toEqual([]);
  // Only comments of the form "# NAME=" are opened; prose stays a comment.
  expect(faultsIn(example.replace(/^# (?=[A-Z_]+=)/gm, ''))).toEqual([]);
});

test.each([
  ['API_BASE_URL=/api', 0],
  ['API_BASE_URL=https://api.example.com/v2/api', 0],
  ['API_BASE_URL=http://192.168.1.5:8787/api', 0],
  ['API_BASE_URL=api.example.com/api', 1],
  ['API_BASE_URL=https://api.example.com', 1],
  ['OFFICIAL_WEB_DOMAIN=localhost', 0],
  ['OFFICIAL_WEB_DOMAIN=', 0],
  ['OFFICIAL_WEB_DOMAIN=www.example.com', 1],
  ['OFFICIAL_WEB_DOMAIN=https://example.com', 1],
  ['OFICIAL_WEB_DOMAIN=example.com', 1],
])('%s holds %i mistakes, told with their line', (line, count) => {
  const faults = faultsIn(`# Settings\n${line}`);
  expect(faults).toHaveLength(count);
  for (const fault of faults) expect(fault).toContain('.env, line 2: ');
});

test('what the environment sets is told as such', () => {
  // No line of the file holds the value in force, so the place falls back to the environment.
  const faults = settingFaults({ '.env': 'IOS_WEB_HOST=ios.example' }, { IOS_WEB_HOST: 'https://other.example' });
  expect(faults).toEqual([expect.stringMatching(/^The environment: IOS_WEB_HOST is "https:\/\/other.example"/)]);
});
