import { setting } from '#platform/buildSettings.ts';
import { apiClient } from './api/apiClient.ts';
import { firstText, isRecord, listOf, recordOf, type ServerRecord, textOf } from './serverValues.ts';
import { WordedError } from './WordedError.ts';

/** What the platform publishes for its clients; every member may be missing. */
export type PublicRuntimeConfig = ServerRecord;

export interface MapTileConfig {
  enabled: boolean;
  tileKey: string;
  /** Raster tiles; the map fills {z}, {y} and {x}. */
  tileUrls: readonly string[];
  attribution: string;
  revision: string;
  /** Where the addresses come from: the client's own settings, or the platform, which may also switch them off. */
  source: 'bundled-fallback' | 'remote-disabled' | 'remote-config';
}

const RUNTIME_CONFIG_TTL_MS = 300_000;
const TILE_SERVERS = [0, 1, 2, 3];

let stored: { config: PublicRuntimeConfig; at: number } | null = null;
let underWay: Promise<PublicRuntimeConfig> | null = null;

/** One request in five minutes serves every reader; `force` asks the platform again. */
export function fetchMobileRuntimeConfig({ force = false } = {}): Promise<PublicRuntimeConfig> {
  if (!force && stored && Date.now() - stored.at < RUNTIME_CONFIG_TTL_MS) return Promise.resolve(stored.config);
  if (!force && underWay) return underWay;
  const request = requestConfig().finally(() => {
    if (underWay === request) underWay = null;
  });
  underWay = request;
  return request;
}

async function requestConfig(): Promise<PublicRuntimeConfig> {
  const response = await apiClient.get('/public/mobile-runtime-config', { timeout: 1800, skipCache: true });
  if (!response.success || !isRecord(response.data)) {
    throw new WordedError(firstText(response.error, response.message) ?? '公开运行配置不可用');
  }
  stored = { config: response.data, at: Date.now() };
  return stored.config;
}

/** The tiles that the platform sets, else those of the client's own settings. */
export function resolveMapTileConfig(
  config?: PublicRuntimeConfig | null,
  fallback?: Partial<MapTileConfig> | null,
): MapTileConfig {
  const own: MapTileConfig = {
    enabled: true,
    tileKey: '',
    tileUrls: [],
    attribution: '',
    revision: '',
    source: 'bundled-fallback',
    ...fallback,
  };
  const map = recordOf(config?.map);
  if (map.configured !== true) return own;

  const sent = {
    attribution: textOf(map.attribution).trim() || own.attribution,
    revision: textOf(map.revision).trim(),
  };
  if (map.enabled === false) return { ...sent, enabled: false, tileKey: '', tileUrls: [], source: 'remote-disabled' };

  const tileKey = textOf(map.tileKey).trim();
  const sentUrls = secureTileUrls(map.tileUrls, tileKey);
  const tileUrls = sentUrls.length > 0 ? sentUrls : buildDefaultTileUrls(tileKey);
  return tileUrls.length > 0 ? { ...sent, enabled: true, tileKey, tileUrls, source: 'remote-config' } : own;
}

function secureTileUrls(sent: unknown, key: string): string[] {
  return listOf(sent)
    .map((url) => textOf(url).trim())
    .filter((url) => /^https:\/\//i.test(url))
    .map((url) => url.replaceAll(/\{(?:key|tk)\}/g, () => encodeURIComponent(key)));
}

/** The imagery of the national map service, spread over its four servers. */
export function buildDefaultTileUrls(key: string): string[] {
  const tk = encodeURIComponent(key.trim());
  const host = setting('MAP_TILE_HOST').trim();
  if (!tk || !host) return [];
  const query =
    'SERVICE=WMTS&REQUEST=GetTile&VERSION=1.0.0&LAYER=img&STYLE=default&TILEMATRIXSET=w&FORMAT=tiles' +
    `&TILEMATRIX={z}&TILEROW={y}&TILECOL={x}&tk=${tk}`;
  return TILE_SERVERS.map((server) => `https://${host.replace('{n}', String(server))}/img_w/wmts?${query}`);
}
