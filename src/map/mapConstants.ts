import type { MapOptions, StyleSpecification } from 'maplibre-gl';
import type { LngLat } from '#data/regions/types.ts';

/* Camera */

const MAP_CENTER: LngLat = [105.4, 24.6];
/** The renderer starts closer wherever the screen would otherwise show more than the bounds. */
const MAP_START_ZOOM = 1.66;
const MAP_MAX_BOUNDS: [southWest: LngLat, northEast: LngLat] = [
  [0, -20],
  [180, 70],
];

const MAP_BASE_STYLE: StyleSpecification = {
  version: 8,
  sources: {},
  layers: [{ id: 'background', type: 'background', paint: { 'background-color': '#10251f' } }],
};

/** A flat map with north at the top. */
export const MAP_OPTIONS: Omit<MapOptions, 'container'> = {
  style: MAP_BASE_STYLE,
  center: MAP_CENTER,
  zoom: MAP_START_ZOOM,
  minZoom: 1.3,
  maxZoom: 6.8,
  maxBounds: MAP_MAX_BOUNDS,
  dragRotate: false,
  pitchWithRotate: false,
  touchPitch: false,
  renderWorldCopies: false,
  attributionControl: false,
  // The layers are fixed and typed; checking them again at every start keeps a slow phone waiting.
  validateStyle: false,
  canvasContextAttributes: { antialias: true },
  locale: { 'Map.Title': '中国地图', 'AttributionControl.ToggleAttribution': '地图数据来源' },
};

export const CHINA_LABEL_ANCHOR: LngLat = [105.2, 34.3];

/** The provinces show from here. */
export const MAP_LAYER_MIN_ZOOM = 1.35;
/** Countries are named below it, provinces from it. */
export const COUNTRY_LABEL_MAX_ZOOM = 3.45;
/** From here the province under the centre shows its cities. */
export const CITY_LEVEL_ZOOM = 4.7;

/* Milliseconds */

/** From a tap to what it leads to: the selected outline ripples first. */
export const NAVIGATE_DELAY_MS = 520;
export const UNLIT_FLASH_MS = 520;
export const NOTICE_MS = 2600;
export const SELECTION_FADE_DELAY_MS = 32;
export const SELECTION_FADE_MS = 440;

/* Colours */

/** Colours by province key; `other` is for the provinces that a table leaves out. */
export interface Tints {
  readonly [provinceKey: string]: string;
  readonly other: string;
}

/** The ground of the provinces, where no terrain imagery lies under them. */
export const TERRAIN_FALLBACK_TINTS: Tints = {
  'CN-山西': 'rgba(151, 118, 76, 0.18)',
  'CN-贵州': 'rgba(45, 104, 82, 0.19)',
  'CN-甘肃': 'rgba(172, 126, 72, 0.18)',
  'CN-西藏': 'rgba(156, 171, 162, 0.14)',
  'CN-江苏': 'rgba(54, 118, 116, 0.14)',
  'CN-浙江': 'rgba(45, 110, 113, 0.15)',
  'CN-辽宁': 'rgba(96, 76, 57, 0.14)',
  'CN-吉林': 'rgba(82, 72, 58, 0.14)',
  'CN-黑龙江': 'rgba(70, 69, 58, 0.14)',
  'CN-内蒙古': 'rgba(59, 132, 82, 0.17)',
  other: 'rgba(50, 92, 74, 0.12)',
};

/** A breath of colour over every province, with imagery or without. */
export const PROVINCE_TINTS: Tints = {
  'CN-山西': 'rgba(134, 111, 78, 0.04)',
  'CN-贵州': 'rgba(45, 87, 68, 0.04)',
  'CN-甘肃': 'rgba(166, 121, 69, 0.04)',
  'CN-西藏': 'rgba(169, 178, 168, 0.03)',
  'CN-江苏': 'rgba(50, 103, 103, 0.03)',
  'CN-浙江': 'rgba(42, 96, 99, 0.03)',
  'CN-辽宁': 'rgba(85, 67, 51, 0.03)',
  'CN-吉林': 'rgba(74, 61, 50, 0.03)',
  'CN-黑龙江': 'rgba(66, 55, 47, 0.03)',
  'CN-内蒙古': 'rgba(56, 112, 77, 0.03)',
  other: 'rgba(54, 78, 66, 0)',
};

export const LIT_CITY_TINTS: Tints = {
  'CN-山西': 'rgba(183, 148, 92, 0.16)',
  'CN-贵州': 'rgba(47, 105, 82, 0.16)',
  'CN-甘肃': 'rgba(199, 129, 66, 0.17)',
  'CN-西藏': 'rgba(210, 214, 203, 0.14)',
  'CN-江苏': 'rgba(53, 125, 128, 0.15)',
  'CN-浙江': 'rgba(45, 111, 118, 0.15)',
  'CN-辽宁': 'rgba(111, 76, 54, 0.15)',
  'CN-吉林': 'rgba(101, 73, 54, 0.15)',
  'CN-黑龙江': 'rgba(86, 64, 52, 0.16)',
  'CN-内蒙古': 'rgba(78, 151, 102, 0.26)',
  other: 'rgba(88, 132, 119, 0.16)',
};
