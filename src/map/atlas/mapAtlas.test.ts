/*
 * Checks the generated geography against itself: labels must lie inside their own outlines, rings
 * must be closed, and the registries, label table and country levels must name the same units. The
 * helpers on top do the geometry on plain longitude and latitude: `crossings` counts for one ring,
 * `contains` judges a shape by it, and `stepsOf` measures the stretches. A failure here can stem
 * from the data as well as from the loaders.
 */
import type { Position } from 'geojson';
import { describe, expect, it } from 'vitest';
import { MAP_CITY_LABEL_TABLE } from '#data/regions/mapCityLabelTable.ts';
import type { RegionShape } from '#data/regions/types.ts';
import {
  ASIA_MAP_GEO_ATLAS,
  CHINA_PROVINCE_GEO_ATLAS,
  findChinaProvinceShape,
  loadProvinceCityAtlas,
  loadProvinceCityLabelAtlas,
  PROVINCE_CITY_ATLAS_REGISTRY,
  PROVINCE_CITY_LABEL_REGISTRY,
} from './mapAtlas.ts';

/**
 * Wraps a single polygon so that both kinds of shape become a list of polygons, each a list of
 * rings.
 */
const polygonsOf = (shape: RegionShape) => (shape.type === 'Polygon' ? [shape.coordinates] : shape.coordinates);

/** How often a line from the point to the east crosses the ring: an odd number of times from inside. */
function crossings(ring: Position[], [x = 0, y = 0]: Position): number {
  return ring.filter(([ax = 0, ay = 0], index) => {
    // The last point has no successor and is paired with itself, which can't count as a crossing.
    const [bx = 0, by = 0] = ring[index + 1] ?? [ax, ay];
    // The first half asks whether the stretch's ends lie on different sides of the point's height;
    // this also rules out level stretches, for which the division would be by 0. The second asks
    // whether the crossing lies to the east: for the point (1, 1) and a stretch from (2, 0) to (2,
    // 2) it is at x = 2, so it counts.
    return ay > y !== by > y && x < ((bx - ax) * (y - ay)) / (by - ay) + ax;
  }).length;
}

/**
 * Crossings are summed over a polygon's outer ring and holes: inside a hole they are 1 + 1 = 2,
 * which is even and so outside. Polygons are judged one by one.
 */
const contains = (shape: RegionShape, point: Position) =>
  polygonsOf(shape).some((rings) => rings.reduce((sum, ring) => sum + crossings(ring, point), 0) % 2 === 1);

const ringsOf = (features: { geometry: RegionShape }[]) =>
  features.flatMap(({ geometry }) => polygonsOf(geometry).flat());

/**
 * Compared as text, because two position arrays with equal numbers are still different objects.
 */
const isOpen = (ring: Position[]) => String(ring[0]) !== String(ring.at(-1));

/** The lengths of a ring's stretches, in degrees. */
const stepsOf = (ring: Position[]) =>
  ring.slice(1).map(([x = 0, y = 0], index) => {
    // `slice(1)` shifts the index by one, so `ring[index]` is the point before this one.
    const [fromX = x, fromY = y] = ring[index] ?? [];
    return Math.hypot(x - fromX, y - fromY);
  });

describe.each(Object.keys(MAP_CITY_LABEL_TABLE))('the atlas of %s', (key) => {
  it('has the same units everywhere, each around its own label', async () => {
    const table = MAP_CITY_LABEL_TABLE[key]?.load().PROVINCE_CITY_LABEL_ATLAS;
    const atlas = await loadProvinceCityAtlas(key);
    expect(await loadProvinceCityLabelAtlas(key)).toEqual(table);
    expect(atlas).toMatchObject({
      ...table,
      provinceCode: key,
      provinceName: PROVINCE_CITY_ATLAS_REGISTRY[key]?.provinceName,
    });

    const features = atlas?.citiesGeo.features ?? [];
    const labels = atlas?.labels ?? [];
    // Units and labels must also come in the same order; the label's point is left out, as this
    // compares only the unit's data.
    expect(features.map(({ properties }) => properties)).toMatchObject(labels.map(({ coordinates, ...unit }) => unit));
    expect(labels.map(({ cityCode }) => cityCode)).toEqual(labels.map(({ cityCode }) => cityCode).toSorted());
    for (const { coordinates, cityCode } of labels) {
      const around = features.filter(({ geometry }) => contains(geometry, coordinates));
      // Exactly one match: an empty list means a label outside its outline, a longer one means
      // overlapping units.
      expect(around.map(({ properties }) => properties.cityCode)).toEqual([cityCode]);
    }

    const rings = ringsOf(features);
    expect(rings.filter(isOpen)).toEqual([]);
    // Thinned: the steps along an outline are two kilometres and more, islets aside.
    const steps = rings.filter((ring) => ring.length > 5).flatMap(stepsOf);
    // This is the mean, not a bound on each step: 0.021 degrees of latitude are about 2.3 km.
    // Without a start value `reduce` throws if no ring has more than five points.
    expect(steps.reduce((sum, step) => sum + step) / steps.length).toBeGreaterThan(0.021);
  });
});

describe('loading a province', () => {
  it('trims the key and hands out one record for all', async () => {
    const [first, second] = await Promise.all([loadProvinceCityAtlas('CN-北京'), loadProvinceCityAtlas(' CN-北京 ')]);
    expect(first?.provinceName).toBe('北京');
    expect(second).toBe(first);
  });

  // 'constructor' stands for names that every plain object inherits, which a bare lookup in the
  // registry would find.
  it.each(['110000', '北京', 'cn-北京', '', 'constructor', undefined, null])(
    'has nothing for the key %j',
    async (key) => {
      expect(await loadProvinceCityAtlas(key)).toBeNull();
      expect(await loadProvinceCityLabelAtlas(key)).toBeNull();
    },
  );
});

describe('the country levels', () => {
  const { provinces, labels } = CHINA_PROVINCE_GEO_ATLAS;
  const { countries } = ASIA_MAP_GEO_ATLAS;

  it('lists the provinces under the keys of the registries, in their order', () => {
    const keys = provinces.features.map(({ properties }) => properties.provinceCode);
    expect(keys).toEqual(Object.keys(PROVINCE_CITY_ATLAS_REGISTRY));
    expect(keys).toEqual(Object.keys(PROVINCE_CITY_LABEL_REGISTRY));
    expect(keys).toEqual(labels.map(({ id }) => id));
    expect(findChinaProvinceShape('CN-北京')).toMatchObject({ name: '北京' });
    // This search compares keys exactly, whereas the loaders trim them.
    expect(findChinaProvinceShape(' CN-北京')).toBeNull();
  });

  it('closes every outline along its border, never across a continent or round the world', () => {
    const rings = ringsOf([...countries.features, ...provinces.features]);
    expect(rings.filter(isOpen)).toEqual([]);
    // A ring that runs from longitude 179 to -179 would have a step of 358 degrees.
    expect(rings.flatMap(stepsOf).filter((step) => step > 10)).toEqual([]);
  });

  it('labels each country inside its own outline', () => {
    for (const { id, coordinates } of ASIA_MAP_GEO_ATLAS.labels) {
      const around = countries.features.filter(({ geometry }) => contains(geometry, coordinates));
      expect(around.map(({ properties }) => properties.countryCode)).toEqual([id]);
    }
  });

  it('gives each unit to its province and all of them to China alone', { timeout: 30_000 }, () => {
    const units = Object.values(MAP_CITY_LABEL_TABLE).flatMap(
      ({ load }) => load().PROVINCE_CITY_LABEL_ATLAS?.labels ?? [],
    );
    // Counted by distinct code, so a duplicate can't make up for a missing unit.
    expect(new Set(units.map(({ cityCode }) => cityCode)).size).toBe(492);
    for (const { provinceCode, coordinates } of units) {
      const around = provinces.features.filter(({ geometry }) => contains(geometry, coordinates));
      expect(around.map(({ properties }) => properties.provinceCode)).toEqual([provinceCode]);
      const owners = countries.features.filter(({ geometry }) => contains(geometry, coordinates));
      expect(owners.map(({ properties }) => properties)).toMatchObject([{ countryCode: 'CHN', isChina: true }]);
    }
  });
});
