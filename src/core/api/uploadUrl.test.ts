/*
 * Checks that upload addresses on the site's own domain move to the API's host while others stay
 * as sent. The base addresses are worked out when `uploadUrl.ts` loads, so the settings are
 * stubbed and loaded modules dropped before each test, which then imports it itself.
 */
import { beforeEach, expect, it, vi } from 'vitest';

beforeEach(() => {
  vi.stubEnv('OFFICIAL_WEB_DOMAIN', 'brisel.example');
  vi.stubEnv('API_BASE_URL', 'https://api.brisel.example/api/');
  vi.resetModules();
  return () => vi.unstubAllEnvs();
});

it.each([
  ['/api/uploads/a.jpg', 'https://api.brisel.example/api/uploads/a.jpg'],
  ['https://www.brisel.example/API/uploads/a.jpg', 'https://api.brisel.example/api/uploads/a.jpg'],
  ['http://BRISEL.example/api/uploads/a.jpg', 'https://api.brisel.example/api/uploads/a.jpg'],
  ['https://cdn.brisel.example/api/uploads/a.jpg', 'https://cdn.brisel.example/api/uploads/a.jpg'],
  ['https://brisel.example.net/api/uploads/a.jpg', 'https://brisel.example.net/api/uploads/a.jpg'],
  ['https://brisel.example/news', 'https://brisel.example/news'],
])('%s is served from %s', async (sent, served) => {
  const { rewriteUploadUrls } = await import('./uploadUrl.ts');
  // The address serves as a key too, to show that only values are rewritten, also inside nested
  // lists.
  expect(rewriteUploadUrls({ [sent]: [{ url: sent }, 1, null] })).toEqual({ [sent]: [{ url: served }, 1, null] });
});

it('behind the site’s own address an upload names no host, which another site couldn’t load it from', async () => {
  vi.stubEnv('API_BASE_URL', '/api');
  const { rewriteUploadUrl } = await import('./uploadUrl.ts');
  expect(rewriteUploadUrl('https://www.brisel.example/api/uploads/a.jpg')).toBe('/api/uploads/a.jpg');
});
