import polygonClipping from 'polygon-clipping';
import { labelAtlasOf, provinceKey } from '../../src/data/regions/mapCityLabelTable.ts';
import { PROVINCE_UNITS, type ProvinceUnits } from '../../src/data/regions/provinceUnits.ts';
import type {
  ChinaProvinceGeoAtlas,
  LngLat,
  ProvinceCityAtlas,
  ProvinceLabel,
  RegionBounds,
} from '../../src/data/regions/types.ts';
import { boundsOf, type Land, redraw, round, shapeOf, simplify, thin } from './land.ts';
import { diaoyuIslands, readJson } from './sources.ts';
import { arrange, fullOutlines, SEA_DISTRICTS } from './units.ts';

/** In degrees: the positions along a border lie at least so far apart, but where three units meet. */
const SPACING = 0.02;

/** In degrees: a province's outline may run so far from its units', under two pixels where the map is largest. */
const TOLERANCE = 0.01;

const BOUNDS: RegionBounds = [73.5024, 3.8598, 135.0872, 53.5636];

/** Provinces that are divided into districts right away. */
const WITHOUT_CITIES = ['110000', '120000', '310000', '500000', '810000', '820000'];

/** Where the seats of the units are. Without one here, a unit has its seat at its label. */
const CENTERS: Record<string, LngLat> = readJson('./data/centers.json');

/** The provinces' seats, and bounds that differ from those of the outlines drawn here. */
const PROVINCES: Record<string, { center: LngLat; bounds?: RegionBounds }> = readJson('./data/provinces.json');

const fullUnits = fullOutlines();
const drawUnits = redraw(fullUnits, (line) => thin(line, SPACING));

export function provinceCityAtlas(province: ProvinceUnits): ProvinceCityAtlas {
  const { provinceCode, provinceName, labels } = labelAtlasOf(province);
  const features = labels.map(({ coordinates, ...unit }): ProvinceCityAtlas['citiesGeo']['features'][number] => {
    const land = SEA_DISTRICTS.get(unit.cityCode) ?? arrange(unit.cityCode, drawUnits(unit.cityCode));
    const center = CENTERS[unit.cityCode] ?? coordinates;
    const level = WITHOUT_CITIES.includes(province.code) ? 3 : 2;
    const isPlain = land.flat().length === 1;
    return { type: 'Feature', properties: { ...unit, center, level }, geometry: shapeOf(land, isPlain) };
  });
  return { provinceCode, provinceName, citiesGeo: { type: 'FeatureCollection', features }, labels };
}

const unitCodes = (province: ProvinceUnits) => province.units.map(([code]) => code);

function provinceOutlines(): Map<string, Land> {
  const onLand = PROVINCE_UNITS.filter(({ code }) => !SEA_DISTRICTS.has(code));
  const unitOutlines = new Map(onLand.map((province) => [province.code, drawUnits(...unitCodes(province))]));
  unitOutlines.set('710000', [...(unitOutlines.get('710000') ?? []), ...diaoyuIslands()]);
  const draw = redraw(unitOutlines, (line) => simplify(line, TOLERANCE));
  return new Map(PROVINCE_UNITS.map(({ code }) => [code, SEA_DISTRICTS.get(code) ?? draw(code)]));
}

const outlines = provinceOutlines();

/** The whole country without its inner borders. */
export const chinaLand = (): Land => polygonClipping.union([], ...outlines.values()).map(([outline = []]) => [outline]);

export function chinaProvinceGeoAtlas(): ChinaProvinceGeoAtlas {
  const features = PROVINCE_UNITS.map((province): ChinaProvinceGeoAtlas['provinces']['features'][number] => {
    const { code, name } = province;
    const outline = outlines.get(code) ?? [];
    const fullOutline = unitCodes(province).flatMap((unit) => fullUnits.get(unit) ?? []);
    const { center = [0, 0], bounds = boundsOf([...fullOutline, ...outline]) } = PROVINCES[code] ?? {};
    const properties = { provinceCode: provinceKey(name), name, label: name, center, bounds };
    return { type: 'Feature', properties, geometry: shapeOf(outline) };
  });
  const labels = features.map(({ properties: { provinceCode, label, center } }): ProvinceLabel => {
    const [longitude, latitude] = center;
    return { id: provinceCode, provinceCode, label, coordinates: [round(longitude), round(latitude)] };
  });
  return { bounds: BOUNDS, provinces: { type: 'FeatureCollection', features }, labels };
}
