import type { MapLibreMap } from 'maplibre-gl';
import { recordOf } from '#core/serverValues.ts';
import { TERRAIN_FALLBACK_OPACITIES, TERRAIN_ID, TERRAIN_LAYER } from './mapLayers.ts';

function setTerrainFallbackVisible(map: MapLibreMap, isShown: boolean): void {
  const { fill, line, texture } = TERRAIN_FALLBACK_OPACITIES[isShown ? 'shown' : 'dimmed'];
  map.setPaintProperty('terrain-fallback-province-fill', 'fill-opacity', fill);
  map.setPaintProperty('terrain-fallback-province-line', 'line-opacity', line);
  map.setPaintProperty('terrain-fallback-province-texture', 'fill-opacity', texture);
}

/**
 * Adds the imagery. The tinted provinces keep their full strength until a tile has really come, and get it back
 * when one fails.
 */
export function addTerrain(map: MapLibreMap, tiles: string[]): void {
  if (tiles.length === 0) return;
  map.addSource(TERRAIN_ID, { type: 'raster', tiles, tileSize: 256 });
  map.addLayer(TERRAIN_LAYER);

  // The source also reports data when it has merely been set up, whether the service answers or not.
  const firstTile = map.on('sourcedata', ({ sourceId, tile }) => {
    if (sourceId !== TERRAIN_ID || tile?.state !== 'loaded') return;
    firstTile.unsubscribe();
    setTerrainFallbackVisible(map, false);
  });
  map.on('error', (event) => {
    if (recordOf(event).sourceId === TERRAIN_ID) setTerrainFallbackVisible(map, true);
    // With a listener the renderer no longer logs any error by itself.
    else console.error(event.error);
  });
}
