/*
 * Decides which terrain tiles the map uses. A built-in configuration is put together once, at
 * load, from the hosting page and the build settings. It completes what the platform publishes and
 * replaces it when the request fails.
 */
import {
  buildDefaultTileUrls,
  fetchMobileRuntimeConfig,
  type MapTileConfig,
  resolveMapTileConfig,
} from '#core/runtimeConfig.ts';
import { firstText, textOf } from '#core/serverValues.ts';
import { setting } from '#platform/buildSettings.ts';
import { hostingPageConfig } from '#platform/hostingPageConfig.ts';
import { rememberUnlessRejected } from './rememberUnlessRejected.ts';

/**
 * Listed by precedence: the first name with a key that is not blank wins.
 */
const TILE_KEY_NAMES = ['terrainTileKey', 'mapTileKey', 'tiandituTileKey', 'tiandituKey'];

/** A key that the hosting page puts on the global object goes before the build's own. */
function readTileKey(): string {
  const pageConfig = hostingPageConfig();
  const keys = [...TILE_KEY_NAMES.map((name) => pageConfig[name]), setting('MAP_TILE_KEY')];
  return firstText(...keys.map((key) => textOf(key).trim())) ?? '';
}

function builtInTileConfig(): MapTileConfig {
  const tileKey = readTileKey();
  // The key is inserted by a function, since in a plain replacement text a "$&" within it would be
  // read as a pattern.
  const templates = setting('MAP_TILE_URLS')
    .split(',')
    .map((template) => template.trim().replaceAll(/\{(?:key|tk)\}/g, () => tileKey))
    .filter(Boolean);
  return {
    enabled: true,
    tileKey,
    tileUrls: templates.length > 0 ? templates : buildDefaultTileUrls(tileKey),
    attribution: tileKey ? '天地图' : '',
    revision: '',
    source: 'bundled-fallback',
  };
}

const BUILT_IN_TILE_CONFIG = builtInTileConfig();

/**
 * The fallback is caught outside the remembered promise. Caught inside, it would count as an
 * answer and the platform would not be asked again.
 */
const fetchTileConfig = rememberUnlessRejected(async () =>
  resolveMapTileConfig(await fetchMobileRuntimeConfig(), BUILT_IN_TILE_CONFIG),
);

/** The terrain tiles that the platform sets, else the client's own. Never rejects. */
export const loadMapTileConfig = (): Promise<MapTileConfig> => fetchTileConfig().catch(() => BUILT_IN_TILE_CONFIG);

/**
 * A copy, so that changing the list leaves the remembered configuration alone.
 */
export const terrainTileUrls = ({ enabled, tileUrls }: MapTileConfig): string[] => (enabled ? [...tileUrls] : []);
