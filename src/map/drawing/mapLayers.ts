/*
 * Defines the look and stacking of the map's shapes, and feeds them. `addShapeLayers` first adds
 * the GeoJSON sources and then the layers that draw from them, matched by source name. From then
 * on the layers stay in place and `setShapes` only swaps the features behind them. Tints are
 * looked up by province code and most line widths grow with the zoom, both as expressions that the
 * renderer evaluates itself. The looks of a selection are kept apart as plain values, which
 * `ShapeFeedback` sets on the two selection layers.
 */
import type { Feature, FeatureCollection } from 'geojson';
import type {
  ExpressionSpecification,
  GeoJSONSource,
  LayerSpecification,
  MapLibreMap,
  RasterLayerSpecification,
} from 'maplibre-gl';
import type { AsiaMapGeoAtlas, ChinaProvinceGeoAtlas } from '#data/regions/types.ts';
import {
  CITY_LEVEL_ZOOM,
  LIT_CITY_TINTS,
  MAP_LAYER_MIN_ZOOM,
  PROVINCE_TINTS,
  SELECTION_FADE_MS,
  TERRAIN_FALLBACK_TINTS,
  type Tints,
} from '#map/mapConstants.ts';
import { NINE_DASH_LINE } from './nineDashLine.ts';

type WidthAtZoom = [zoom: number, width: number];

/** Grows evenly between the given zooms. */
const byZoom = (...stops: WidthAtZoom[]): ExpressionSpecification => [
  'interpolate',
  ['linear'],
  ['zoom'],
  ...stops.flat(),
];

/**
 * Looks up the feature's `provinceCode` in the tints and turns the string found into a colour. A
 * code that is not in the table gives null, and `coalesce` then takes `other`. That is why `other`
 * is split off first: it is the fallback, not a province.
 */
const byProvince = ({ other, ...tints }: Tints): ExpressionSpecification => [
  'to-color',
  ['coalesce', ['get', ['get', 'provinceCode'], ['literal', tints]], other],
];

/**
 * Between two stops the width is interpolated: at zoom 3.025, halfway from 1.35 to 4.7, it is 3.4,
 * halfway from 2.6 to 4.2. Below the first stop and above the last it stays at 2.6 and 5.2.
 */
const SELECTION_LINE_WIDTH = byZoom([1.35, 2.6], [4.7, 4.2], [6.8, 5.2]);
/**
 * Wider than the selection line at each of the same stops, so that the fade widens the outline at
 * every zoom.
 */
const SELECTION_RIPPLE_WIDTH = byZoom([1.35, 4.8], [4.7, 7.2], [6.8, 8.8]);

/**
 * The literal types are spelled out because an unannotated object would widen them to `string`,
 * which the layer types do not accept.
 */
const ROUND: { 'line-cap': 'round'; 'line-join': 'round' } = { 'line-cap': 'round', 'line-join': 'round' };
const FROM_PROVINCES = { minzoom: MAP_LAYER_MIN_ZOOM };
/**
 * `maxzoom` is exclusive and `minzoom` inclusive, so at exactly `CITY_LEVEL_ZOOM` the overview
 * layers have gone and the city layers are there. `RegionMap` compares with `>=` to switch its hit
 * layer at the same point.
 */
const UNTIL_CITIES = { minzoom: MAP_LAYER_MIN_ZOOM, maxzoom: CITY_LEVEL_ZOOM };
const FROM_CITIES = { minzoom: CITY_LEVEL_ZOOM };

/** Invisible, yet the renderer finds it under a finger. */
const TOUCH_TARGET = { 'fill-color': '#ffffff', 'fill-opacity': 0.001 };

/** The provinces carry the map alone, or step back behind the terrain imagery. */
export const TERRAIN_FALLBACK_OPACITIES = {
  shown: { fill: 1, line: 0.74, texture: 0.44 },
  dimmed: { fill: 0.24, line: 0.28, texture: 0.12 },
};

/**
 * The duration belongs to the change into a look: `bright` takes hold at once, even in the middle
 * of a fade, while `faded` is reached gradually. The opacities multiply the alpha of the layer's
 * colour, so the faded fill comes to 0.16 × 0.08, about 0.013. A faded selection is thus faint but
 * still in its source until `setShapes` replaces it.
 */
export const SELECTION_LOOKS = {
  bright: { duration: 0, fillOpacity: 1, lineOpacity: 0.98, lineWidth: SELECTION_LINE_WIDTH },
  faded: { duration: SELECTION_FADE_MS, fillOpacity: 0.08, lineOpacity: 0.06, lineWidth: SELECTION_RIPPLE_WIDTH },
};

export const TERRAIN_ID = 'real-terrain-tiles';

/**
 * Source and layer share one id. The source has to be on the map before this layer is added.
 */
export const TERRAIN_LAYER: RasterLayerSpecification = {
  id: TERRAIN_ID,
  type: 'raster',
  source: TERRAIN_ID,
  paint: {
    'raster-opacity': 0.36,
    'raster-saturation': -0.55,
    'raster-contrast': -0.1,
    'raster-brightness-min': 0,
    'raster-brightness-max': 0.55,
    'raster-fade-duration': 160,
  },
};

/** From bottom to top, all above the terrain imagery. */
const MAP_LAYERS: readonly LayerSpecification[] = [
  {
    id: 'asia-fill',
    type: 'fill',
    source: 'asia-countries',
    paint: { 'fill-color': ['case', ['get', 'isChina'], 'rgba(216, 224, 197, 0.24)', 'rgba(0, 0, 0, 0)'] },
  },
  {
    id: 'asia-line',
    type: 'line',
    source: 'asia-countries',
    paint: { 'line-color': 'rgba(166, 190, 153, 0.5)', 'line-width': 0.92 },
  },
  {
    id: 'china-nine-dash-line-shadow',
    type: 'line',
    source: 'china-nine-dash-line',
    layout: ROUND,
    paint: {
      'line-color': 'rgba(0, 0, 0, 0.72)',
      'line-width': byZoom([1.66, 2.3], [4.7, 3.3], [6.8, 4.4]),
      'line-blur': 0.6,
      'line-opacity': 0.64,
    },
  },
  {
    id: 'china-nine-dash-line',
    type: 'line',
    source: 'china-nine-dash-line',
    layout: ROUND,
    paint: {
      'line-color': 'rgba(238, 128, 139, 0.82)',
      'line-width': byZoom([1.66, 1.22], [4.7, 1.78], [6.8, 2.4]),
      'line-dasharray': [2.2, 1.6],
      'line-opacity': 0.92,
    },
  },
  {
    id: 'terrain-fallback-province-fill',
    type: 'fill',
    source: 'china-provinces',
    ...FROM_PROVINCES,
    paint: { 'fill-color': byProvince(TERRAIN_FALLBACK_TINTS), 'fill-opacity': TERRAIN_FALLBACK_OPACITIES.shown.fill },
  },
  {
    id: 'terrain-fallback-province-texture',
    type: 'fill',
    source: 'china-provinces',
    ...FROM_PROVINCES,
    paint: { 'fill-color': 'rgba(112, 105, 71, 0.142)', 'fill-opacity': TERRAIN_FALLBACK_OPACITIES.shown.texture },
  },
  {
    id: 'terrain-fallback-province-line',
    type: 'line',
    source: 'china-provinces',
    ...FROM_PROVINCES,
    paint: {
      'line-color': 'rgba(164, 191, 143, 0.62)',
      'line-width': byZoom([1.35, 0.42], [4.7, 0.8], [6.8, 1.1]),
      'line-opacity': TERRAIN_FALLBACK_OPACITIES.shown.line,
    },
  },
  {
    id: 'province-fill',
    type: 'fill',
    source: 'china-provinces',
    ...FROM_PROVINCES,
    paint: { 'fill-color': byProvince(PROVINCE_TINTS) },
  },
  {
    id: 'lit-city-overview-fill',
    type: 'fill',
    source: 'lit-city-overview',
    ...UNTIL_CITIES,
    paint: { 'fill-color': byProvince(LIT_CITY_TINTS), 'fill-outline-color': 'rgba(0, 0, 0, 0)', 'fill-opacity': 0.86 },
  },
  {
    id: 'lit-city-overview-line',
    type: 'line',
    source: 'lit-city-overview',
    ...UNTIL_CITIES,
    paint: {
      'line-color': 'rgba(173, 206, 148, 0.88)',
      'line-width': byZoom([1.35, 1.05], [4.7, 1.55]),
      'line-opacity': 0.76,
    },
  },
  {
    id: 'province-line',
    type: 'line',
    source: 'china-provinces',
    ...FROM_PROVINCES,
    paint: { 'line-color': 'rgba(146, 199, 161, 0.32)', 'line-width': byZoom([1.35, 0.85], [4.7, 1.1], [6.8, 1.45]) },
  },
  { id: 'province-hit', type: 'fill', source: 'china-provinces', ...FROM_PROVINCES, paint: TOUCH_TARGET },
  {
    id: 'lit-city-fill',
    type: 'fill',
    source: 'lit-cities',
    ...FROM_CITIES,
    paint: { 'fill-color': byProvince(LIT_CITY_TINTS), 'fill-opacity': 0.86 },
  },
  {
    id: 'lit-city-line',
    type: 'line',
    source: 'lit-cities',
    ...FROM_CITIES,
    paint: {
      'line-color': 'rgba(173, 206, 148, 0.88)',
      'line-width': byZoom([4.7, 1.15], [6.8, 1.7]),
      'line-opacity': 0.76,
    },
  },
  {
    id: 'city-line',
    type: 'line',
    source: 'city-boundaries',
    ...FROM_CITIES,
    paint: {
      'line-color': 'rgba(132, 190, 154, 0.34)',
      'line-width': byZoom([4.7, 0.9], [6.8, 1.45]),
      'line-opacity': 0.9,
    },
  },
  { id: 'city-hit-fill', type: 'fill', source: 'city-boundaries', ...FROM_CITIES, paint: TOUCH_TARGET },
  {
    id: 'city-selection-fill',
    type: 'fill',
    source: 'city-selection',
    ...FROM_PROVINCES,
    paint: { 'fill-color': 'rgba(230, 244, 222, 0.16)' },
  },
  {
    id: 'city-selection-line',
    type: 'line',
    source: 'city-selection',
    ...FROM_PROVINCES,
    paint: {
      'line-color': 'rgba(246, 239, 204, 0.98)',
      'line-width': SELECTION_LINE_WIDTH,
      'line-opacity': 0.98,
    },
  },
  {
    id: 'unlit-feedback-fill',
    type: 'fill',
    source: 'unlit-feedback',
    ...FROM_PROVINCES,
    paint: { 'fill-color': 'rgba(230, 244, 222, 0.11)' },
  },
  {
    id: 'unlit-feedback-line',
    type: 'line',
    source: 'unlit-feedback',
    ...FROM_PROVINCES,
    paint: {
      'line-color': 'rgba(230, 244, 222, 0.78)',
      'line-width': byZoom([1.35, 1.8], [4.7, 2.7], [6.8, 3.5]),
      'line-opacity': 0.92,
    },
  },
];

/** Empty at first; `setShapes` fills them. */
const EMPTY_SOURCES = ['city-selection', 'unlit-feedback', 'city-boundaries', 'lit-cities'] as const;

const collectionOf = (features: Feature[]): FeatureCollection => ({ type: 'FeatureCollection', features });

/**
 * Meant for one call per map, once its style has loaded, since source and layer ids must be
 * unique. The terrain goes in before this call, because each layer added here lands on top of what
 * is already there.
 */
export function addShapeLayers(
  map: MapLibreMap,
  asia: AsiaMapGeoAtlas,
  china: ChinaProvinceGeoAtlas,
  overview: FeatureCollection,
): void {
  map.addSource('asia-countries', { type: 'geojson', data: asia.countries });
  map.addSource('china-provinces', { type: 'geojson', data: china.provinces });
  map.addSource('china-nine-dash-line', {
    type: 'geojson',
    data: NINE_DASH_LINE,
    attribution: 'OpenStreetMap contributors',
  });
  // Lit cities may have arrived before the style did. `RegionMap` keeps them until then and passes
  // them in here, so this source can start out filled.
  map.addSource('lit-city-overview', { type: 'geojson', data: overview });
  // These sources exist from the start, though empty, so that the layers have something to refer
  // to and `setShapes` finds them later.
  for (const source of EMPTY_SOURCES) map.addSource(source, { type: 'geojson', data: collectionOf([]) });
  // Without a layer to insert before, each one goes on top, so the order of the list is the order
  // of drawing.
  for (const layer of MAP_LAYERS) map.addLayer(layer);
}

/**
 * Replaces everything in the source, so a caller passes all shapes that are to remain, and an
 * empty list clears it. The type leaves out the countries, provinces and dash line, which stay as
 * they were added. If the source is not on the map, the call does nothing.
 */
export function setShapes(
  map: MapLibreMap,
  source: (typeof EMPTY_SOURCES)[number] | 'lit-city-overview',
  shapes: Feature[],
): void {
  void map.getSource<GeoJSONSource>(source)?.setData(collectionOf(shapes));
}
