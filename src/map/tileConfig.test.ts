/*
 * Checks where the terrain tiles come from: the hosting page's key, the build's settings or the
 * configuration that the platform publishes. Each case calls startRun for a fresh copy of the
 * module, publishes an answer if it needs one, and then loads the configuration.
 */
import { describe, expect, it, vi } from 'vitest';

const path = '/public/mobile-runtime-config';

/** The settings are read when the module loads and the answer is kept, so each case gets a run of its own. */
async function startRun(settings: Record<string, string> = {}) {
  // The order matters: the registry is emptied, then the settings are put in place, and tileConfig
  // is imported last, because it reads them while loading. The helpers are imported after the
  // reset too, so that they share module instances with it.
  vi.resetModules();
  (await import('#testing/buildWith.ts')).buildWith({ MAP_TILE_HOST: 't{n}.tiles.test', ...settings });
  const { api, requests } = (await import('#testing/localApi.ts')).startLocalApi();
  const { loadMapTileConfig } = await import('./tileConfig.ts');
  const publish = (map: unknown) => api.faults.add({ path, fail: { status: 200, body: { data: { map } } } });
  return { loadMapTileConfig, publish, api, requests };
}

/**
 * The text splits into three pieces at its commas. Two are blank and fall away; the first is
 * trimmed and gets the key in both places, while {z} stays for the map.
 */
const OWN = { MAP_TILE_KEY: 'own', MAP_TILE_URLS: ' https://own.test/{z}?k={key}&tk={tk} ,, ' };
const OWN_TILES = { tileUrls: ['https://own.test/{z}?k=own&tk=own'], source: 'bundled-fallback' };

describe('the terrain tiles', () => {
  it('are none without a key', async () => {
    const { loadMapTileConfig } = await startRun();
    expect(await loadMapTileConfig()).toMatchObject({ tileUrls: [], attribution: '' });
  });

  it("take the hosting page's key before the build's", async () => {
    // The blank first key is passed over, and the second wins over both the later name and the
    // build's key.
    vi.stubGlobal('BRISEL_RUNTIME_CONFIG', { terrainTileKey: ' ', mapTileKey: ' a&b ', tiandituKey: 'later' });
    const { loadMapTileConfig } = await startRun({ MAP_TILE_KEY: 'own' });
    const { tileUrls, attribution } = await loadMapTileConfig();
    // Reading the parameter back proves that the key was escaped: a bare "&" would cut it down to
    // "a".
    const servers = tileUrls.map((url) => new URL(url)).map((url) => `${url.host} ${url.searchParams.get('tk')}`);
    expect(servers).toEqual(['t0.tiles.test a&b', 't1.tiles.test a&b', 't2.tiles.test a&b', 't3.tiles.test a&b']);
    expect(attribution).toBe('天地图');
  });

  // "configured" must be true itself, so "yes" leaves the client's own tiles, as does a list with
  // nothing but a plain http address. In the fourth row the number is dropped and the blank in the
  // key becomes %20.
  it.each([
    [{ configured: 'yes', tileKey: 'sent' }, OWN_TILES],
    [{ configured: true, tileUrls: ['http://plain.test/{z}'] }, OWN_TILES],
    [
      { configured: true, enabled: false, tileKey: 'sent' },
      { enabled: false, tileUrls: [], source: 'remote-disabled' },
    ],
    [
      { configured: true, tileKey: 'a b', tileUrls: [' HTTPS://sent.test/{z}?tk={tk}', 7], attribution: ' 影像 ' },
      { tileUrls: ['HTTPS://sent.test/{z}?tk=a%20b'], attribution: '影像', source: 'remote-config' },
    ],
    [
      { configured: true, tileKey: 'sent' },
      { tileUrls: Array(4).fill(expect.stringMatching(/&tk=sent$/)), source: 'remote-config' },
    ],
  ])('follow the platform, which publishes %j', async (map, config) => {
    const { loadMapTileConfig, publish } = await startRun(OWN);
    // Early enough, although the module is loaded: the platform is first asked when the
    // configuration is.
    publish(map);
    expect(await loadMapTileConfig()).toMatchObject(config);
  });

  it("are the client's own while the platform can't be asked, and it is asked again", async () => {
    const { loadMapTileConfig, publish, api, requests } = await startRun(OWN);
    // The 503 is served first and once; the published answer takes over from the second request
    // on.
    api.faults.add({ path, fail: { status: 503 }, once: true });
    publish({ configured: true, enabled: false });
    expect(await loadMapTileConfig()).toMatchObject(OWN_TILES);
    expect(await loadMapTileConfig()).toMatchObject({ enabled: false });
    await loadMapTileConfig();
    // Three loads make two requests: the failure was not kept, the answer after it was.
    expect(requests).toHaveLength(2);
  });
});
