/*
 * Ties the life of a drawn map to the page and to one loading attempt. Each attempt fetches the
 * runtime and the tile settings, builds the map, and then lights the cities once their list has
 * come. Leaving the page or starting another attempt removes the map and makes the pending steps
 * stop.
 */
import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { reloadForMissingFile } from '#core/deployedBuild.ts';
import { RegionMap } from '#map/drawing/RegionMap.ts';
import { preloadMapRuntime } from '#map/preloadMap.ts';
import { loadLitCities } from '#map/regions/litCities.ts';
import { loadMapTileConfig } from '#map/tileConfig.ts';
import type { Region } from './regionFeed.ts';

/** "unreachable": the renderer or the atlas can't be fetched. "unsupported": the device can't draw the map. */
type MapState = 'loading' | 'ready' | 'unreachable' | 'unsupported';

/** Draws the map into `containerRef` for as long as the page is shown. */
export function useRegionMap(openRegion: (region: Region) => void) {
  const containerRef = useRef<HTMLDivElement>(null);
  const [state, setState] = useState<MapState>('loading');
  const [attempt, setAttempt] = useState(1);
  const [isPartlyLit, setPartlyLit] = useState(false);
  // `openRegion` is a new function at each render. As an effect event it is always the latest one,
  // without being a dependency that would rebuild the map.
  const onOpen = useEffectEvent(openRegion);

  useEffect(() => {
    let map: RegionMap | undefined;
    let hasLeft = false;

    async function mount(container: HTMLElement) {
      const [runtime, tileConfig] = await Promise.all([
        preloadMapRuntime().catch(() => reloadForMissingFile(attempt > 1)),
        loadMapTileConfig(),
      ]);
      if (hasLeft) return;
      if (!runtime) return setState('unreachable');
      // Started before the map is built, so that the request runs meanwhile. It never rejects, so
      // it can be left behind when the constructor throws.
      const litCities = loadLitCities(runtime.atlasModule);
      try {
        map = new RegionMap({ ...runtime, container, tileConfig, onOpen, onReady: () => setState('ready') });
      } catch {
        return setState('unsupported');
      }
      const answer = await litCities;
      // The page may have been left during this second wait too, and the map is then already
      // removed.
      if (hasLeft) return;
      map.applyLitCities(answer);
      setPartlyLit(!answer.isWhole);
    }

    if (containerRef.current) void mount(containerRef.current);
    return () => {
      hasLeft = true;
      map?.remove();
    };
  }, [attempt]);

  const loadAgain = useCallback(() => {
    // A failure took the container off the page. Both updates land in one render, so the container
    // is back when the effect looks for it.
    setState('loading');
    setAttempt((before) => before + 1);
  }, []);

  // Only a failed fetch is retried when the connection returns; a device that can't draw the map
  // gains nothing from it.
  useEffect(() => {
    if (state !== 'unreachable') return;
    window.addEventListener('online', loadAgain);
    return () => window.removeEventListener('online', loadAgain);
  }, [state, loadAgain]);

  return { containerRef, state, isPartlyLit, loadAgain };
}
