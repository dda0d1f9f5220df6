/*
 * Highlights a tapped shape by swapping the data of two map sources, one for the selected city and
 * one for a short flash. Each has its own timer, so a flash can run while a selection fades. A new
 * highlight clears the timer of its own kind first, or the earlier one would cut it short.
 * `RegionMap` calls `stop` before it removes the map, so that neither timer fires afterwards.
 */
import type { Feature } from 'geojson';
import type { MapLibreMap } from 'maplibre-gl';
import { SELECTION_FADE_DELAY_MS, UNLIT_FLASH_MS } from '#map/mapConstants.ts';
import { prefersReducedMotion } from '#platform/prefersReducedMotion.ts';
import { SELECTION_LOOKS, setShapes } from './mapLayers.ts';

/** How a tapped shape answers the finger. */
export class ShapeFeedback {
  readonly #map: MapLibreMap;
  #fadeTimer?: number;
  #flashTimer?: number;

  constructor(map: MapLibreMap) {
    this.#map = map;
  }

  /** The outline lights up at once, then widens and fades. */
  selectCity(shape: Feature | undefined): void {
    clearTimeout(this.#fadeTimer);
    setShapes(this.#map, 'city-selection', shape ? [shape] : []);
    // No shape means the previous selection has just been emptied, so there is nothing left to
    // paint or fade.
    if (!shape) return;
    this.#paintSelection('bright');
    // With reduced motion no timer is set and the outline stays bright.
    if (prefersReducedMotion()) return;
    this.#fadeTimer = window.setTimeout(() => this.#paintSelection('faded'), SELECTION_FADE_DELAY_MS);
  }

  /**
   * Without a shape a flash that is still running is left to run out.
   */
  flashUnlitShape(shape: Feature | undefined): void {
    if (!shape) return;
    clearTimeout(this.#flashTimer);
    setShapes(this.#map, 'unlit-feedback', [shape]);
    this.#flashTimer = window.setTimeout(() => setShapes(this.#map, 'unlit-feedback', []), UNLIT_FLASH_MS);
  }

  stop(): void {
    clearTimeout(this.#fadeTimer);
    clearTimeout(this.#flashTimer);
  }

  #paintSelection(look: keyof typeof SELECTION_LOOKS): void {
    if (!this.#map.getLayer('city-selection-line')) return;
    const { duration, fillOpacity, lineOpacity, lineWidth } = SELECTION_LOOKS[look];
    const transition = { duration, delay: 0 };
    this.#map
      .setPaintProperty('city-selection-fill', 'fill-opacity-transition', transition)
      .setPaintProperty('city-selection-line', 'line-opacity-transition', transition)
      .setPaintProperty('city-selection-line', 'line-width-transition', transition)
      .setPaintProperty('city-selection-fill', 'fill-opacity', fillOpacity)
      .setPaintProperty('city-selection-line', 'line-opacity', lineOpacity)
      .setPaintProperty('city-selection-line', 'line-width', lineWidth);
  }
}
