import type {
  AsiaMapGeoAtlas,
  ChinaProvinceGeoAtlas,
  CityLabel,
  CountryLabel,
  LngLat,
  ProvinceLabel,
} from '#data/regions/types.ts';
import { CHINA_LABEL_ANCHOR, CITY_LEVEL_ZOOM, COUNTRY_LABEL_MAX_ZOOM } from '#map/mapConstants.ts';
import { type Region, regionOf } from '#map/page/regionFeed.ts';
import type { CityCollection, LitCity } from '#map/regions/litCities.ts';
import { barePlaceName } from '#map/regions/regionRegistry.ts';

export interface MapLabel {
  /** "lit" is a lit city seen from afar, "active" the same among the cities of its province. */
  kind: 'china' | 'plain' | 'lit' | 'active';
  text: string;
  /** Of the type, in pixels. */
  size: number;
  anchor: LngLat;
  /** Only the labels of cities can be tapped. */
  cityCode?: string;
  /** What a tap opens, when the city is lit. */
  region?: Region;
}

export interface LabelledScene {
  zoom: number;
  countries: AsiaMapGeoAtlas['labels'];
  provinces: ChinaProvinceGeoAtlas['labels'];
  /** Of the province under the centre, once its atlas is there. */
  cities: readonly CityLabel[];
  litCities: ReadonlyMap<string, LitCity>;
  overviewCollection: CityCollection;
}

const countryLabel = ({ id, label, coordinates }: CountryLabel): MapLabel =>
  id === 'CHN'
    ? { kind: 'china', text: 'Quenlo中国', size: 14, anchor: CHINA_LABEL_ANCHOR }
    : { kind: 'plain', text: label, size: 12, anchor: coordinates };

const provinceLabel = ({ label, coordinates }: ProvinceLabel): MapLabel => ({
  kind: 'plain',
  text: label,
  size: 12,
  anchor: coordinates,
});

function cityLabel({ cityCode, shortLabel, coordinates }: CityLabel, city: LitCity | undefined): MapLabel {
  const label = { text: shortLabel, size: shortLabel.length >= 4 ? 11 : 12, anchor: coordinates, cityCode };
  return city ? { ...label, kind: 'active', region: regionOf(city) } : { ...label, kind: 'plain' };
}

function litLabels({ overviewCollection, litCities }: LabelledScene, size: number): MapLabel[] {
  return overviewCollection.features.flatMap(({ properties: { cityCode, shortLabel, center } }) => {
    const city = litCities.get(cityCode);
    const text = barePlaceName(shortLabel);
    return city ? { kind: 'lit', text, size, anchor: center, cityCode, region: regionOf(city, text) } : [];
  });
}

/** What the map names at a zoom: countries, provinces, or the cities of one province. */
export function regionLabels(scene: LabelledScene): MapLabel[] {
  const { zoom, countries, provinces, cities, litCities } = scene;
  if (zoom < COUNTRY_LABEL_MAX_ZOOM) return [...countries.map(countryLabel), ...litLabels(scene, 11)];
  if (zoom < CITY_LEVEL_ZOOM) return [...provinces.map(provinceLabel), ...litLabels(scene, 12)];
  if (cities.length === 0) return provinces.map(provinceLabel);
  return cities.map((label) => cityLabel(label, litCities.get(label.cityCode)));
}
