import polygonClipping from 'polygon-clipping';
import type { AsiaMapGeoAtlas, CountryLabel, CountryProperties } from '../../src/data/regions/types.ts';
import { type Land, type Line, mapPoints, type Point, readRing, redraw, round, shapeOf, simplify } from './land.ts';
import { readJson, worldCountries } from './sources.ts';

type CountryFeature = AsiaMapGeoAtlas['countries']['features'][number];

const CODES: Record<string, string> = readJson('./data/countryCodes.json');

/** In degrees: a pixel and a half where China's cities appear. Abroad, no finer outline is drawn over this one. */
const TOLERANCE = 0.04;

const BOUNDS: AsiaMapGeoAtlas['bounds'] = [-180, -10.9226, 180, 81.8587];

/** Places that the source draws apart from the country around them. */
const PART_OF: Record<string, string> = {
  Akrotiri: 'Cyprus',
  Baikonur: 'Kazakhstan',
  'Cyprus U.N. Buffer Zone': 'Cyprus',
  Dhekelia: 'Cyprus',
  'N. Cyprus': 'Cyprus',
};

const LABELS: CountryLabel[] = [
  { id: 'IDN', label: '印度尼西亚', coordinates: [114.095, -0.9324] },
  { id: 'IND', label: '印度', coordinates: [79.2575, 22.2616] },
  { id: 'CHN', label: '中国', coordinates: [109.4712, 32.8865] },
  { id: 'KOR', label: '韩国', coordinates: [128.1422, 36.3901] },
  { id: 'KAZ', label: '哈萨克斯坦', coordinates: [69.0142, 48.2663] },
  { id: 'MNG', label: '蒙古', coordinates: [104.3743, 45.9544] },
  { id: 'RUS', label: '俄罗斯', coordinates: [95.7809, 63.8757] },
  { id: 'VNM', label: '越南', coordinates: [105.4159, 21.7935] },
  { id: 'TUR', label: '土耳其', coordinates: [33.1906, 39.0689] },
  { id: 'IRN', label: '伊朗', coordinates: [55.3314, 32.1785] },
  { id: 'SAU', label: '沙特', coordinates: [45.4872, 22.8987] },
  { id: 'PAK', label: '巴基斯坦', coordinates: [71.4612, 31.0719] },
  { id: 'THA', label: '泰国', coordinates: [101.3564, 15.3348] },
  { id: 'PHL', label: '菲律宾', coordinates: [121.4326, 16.9583] },
  { id: 'JPN', label: '日本', coordinates: [139.7454, 37.0813] },
];

const WORLD: Line = readRing('-180,-90 180,-90 180,90 -180,90');

/** The source draws on a globe. On a flat map a ring across the date line would run round the world the long way. */
function cutAtDateLine(land: Land): Land {
  return land.flatMap((polygon) => {
    const longitudes = polygon.flat().map(([longitude]) => longitude);
    if (Math.max(...longitudes) - Math.min(...longitudes) < 180) return [polygon];
    const east = mapPoints([polygon], ([longitude, latitude]) => [(longitude + 360) % 360, latitude]);
    const west = mapPoints(east, ([longitude, latitude]) => [longitude - 360, latitude]);
    return [east, west].flatMap((side) => polygonClipping.intersection(side, [WORLD]));
  });
}

/**
 * A neighbour up to China's own outline, whichever way the two sources differ along the border: it loses what it claims
 * of China, and gains what the other source takes for China.
 */
function borderOnChina(land: Land, china: Land, otherChina: Land): Land {
  if (polygonClipping.intersection(land, china).length === 0) return land;
  const own = new Set(land.flat(2).map(String));
  const reaching = polygonClipping.difference(polygonClipping.union(land, otherChina), china);
  return reaching.filter((polygon) => polygon.flat().some((point) => own.has(String(point))));
}

export function asiaAtlas(china: Land): AsiaMapGeoAtlas {
  const [, south, , north] = BOUNDS;
  const world = worldCountries();
  const places = new Map<string, Land>();
  for (const [name, land] of world) {
    if (!Object.hasOwn(CODES, PART_OF[name] ?? name)) continue;
    const kept = mapPoints(land, ([longitude, latitude]) => [longitude, Math.min(north, Math.max(south, latitude))]);
    places.set(name, borderOnChina(cutAtDateLine(kept), china, world.get('China') ?? []));
  }
  places.set('China', china);

  const onChina = new Set(china.flat(2).map(String));
  const isBorderOfChina = (line: Line) => line.every((point) => onChina.has(String(point)));
  const draw = redraw(places, (line) => {
    if (isBorderOfChina(line)) return line;
    const kept = simplify(line, TOLERANCE);
    const inner = kept.slice(1, -1).map(([longitude, latitude]): Point => [round(longitude, 3), round(latitude, 3)]);
    // The ends stay as they are: by them the lines of an outline find each other.
    return [...kept.slice(0, 1), ...inner, ...kept.slice(-1)];
  });

  const features = [...places.keys()].flatMap((name): CountryFeature[] => {
    const countryCode = CODES[name];
    if (!countryCode) return [];
    const label = LABELS.find(({ id }) => id === countryCode)?.label ?? name;
    const parts = Object.keys(PART_OF).filter((part) => PART_OF[part] === name);
    const properties: CountryProperties = { countryCode, name, label, isChina: countryCode === 'CHN' };
    return [{ type: 'Feature', properties, geometry: shapeOf(draw(name, ...parts)) }];
  });
  return { bounds: BOUNDS, countries: { type: 'FeatureCollection', features }, labels: LABELS };
}
