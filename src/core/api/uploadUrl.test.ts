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
  expect(rewriteUploadUrls({ [sent]: [{ url: sent }, 1, null] })).toEqual({ [sent]: [{ url: served }, 1, null] });
});

it('behind the site’s own address an upload names no host, which another site couldn’t load it from', async () => {
  vi.stubEnv('API_BASE_URL', '/api');
  const { rewriteUploadUrl } = await import('./uploadUrl.ts');
  expect(rewriteUploadUrl('https://www.brisel.example/api/uploads/a.jpg')).toBe('/api/uploads/a.jpg');
});

it('keeps a file at the address that was signed first, within one answer or what public answers share', async () => {
  const { rewriteUploadUrls } = await import('./uploadUrl.ts');
  const shared = new Map();
  const read = (...sent: string[]) => rewriteUploadUrls(sent, shared);
  const [first, second] = ['https://cdn.example/uploads/a.jpg?sig=1', 'https://cdn.example/uploads/a.jpg?sig=2'];
  expect(rewriteUploadUrls([first, second, '/uploads/b.jpg?sig=2'])).toEqual([first, first, '/uploads/b.jpg?sig=2']);
  expect(rewriteUploadUrls([second])).toEqual([second]);
  const stillAndFilm = ['/uploads/a.mp4?still=1s&sig=1', '/uploads/a.mp4?sig=2'];
  expect(rewriteUploadUrls([...stillAndFilm])).toEqual(stillAndFilm);
  expect([read(first), read(second)]).toEqual([[first], [first]]);
  vi.useFakeTimers({ now: Date.now() + 300_000 });
  expect(read(second)).toEqual([second]);
  vi.useRealTimers();
});
