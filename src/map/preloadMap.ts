/** Importing this file loads nothing of the map: all that weighs anything is fetched by `import()`. */
import { rememberUnlessRejected } from './rememberUnlessRejected.ts';

export type MapRuntime = Awaited<ReturnType<typeof preloadMapRuntime>>;

/** The renderer and the outlines of Asia and of China's provinces. */
export const preloadMapRuntime = rememberUnlessRejected(async () => {
  const [renderer, atlasModule] = await Promise.all([import('./drawing/maplibre.ts'), import('./atlas/mapAtlas.ts')]);
  return { renderer, atlasModule };
});

/** Everything the map needs to open at once. Rejects only when a file of the client can't be fetched. */
export async function preloadMapExperience() {
  const [runtime, terrainRuntimeConfig, { loadLitCities }] = await Promise.all([
    preloadMapRuntime(),
    import('./tileConfig.ts').then(({ loadMapTileConfig }) => loadMapTileConfig()),
    import('./regions/litCities.ts'),
  ]);
  return { ...runtime, ...(await loadLitCities(runtime.atlasModule)), terrainRuntimeConfig };
}
