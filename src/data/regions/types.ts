import type { Feature, FeatureCollection, MultiPolygon, Polygon } from 'geojson';

export type LngLat = [longitude: number, latitude: number];

/** West, south, east, north. */
export type RegionBounds = [number, number, number, number];

/** Outlines may hold rings of two or three positions, and run either way round: only a ring's place tells a hole. */
export type RegionShape = Polygon | MultiPolygon;

/** What the map names in a province: its cities and prefectures, or its districts where it has no cities. */
interface RegionUnit {
  /** The same as `cityCode`. */
  id: string;
  /** "CN-" and the short name of the province, as in "CN-北京". */
  provinceCode: string;
  /** Six digits. The only key of a unit: short labels repeat, even within a province. */
  cityCode: string;
  name: string;
  shortLabel: string;
}

export interface CityLabel extends RegionUnit {
  /** Where the label stands: always inside the unit's outline. */
  coordinates: LngLat;
}

export interface CityProperties extends RegionUnit {
  /** Where the unit's seat is. A few lie in another part of the unit than the label, or just outside its outline. */
  center: LngLat;
  /** 2 for cities and prefectures, 3 for districts. */
  level: 2 | 3;
}

export type CityFeature = Feature<RegionShape, CityProperties>;

export interface ProvinceCityLabelAtlas {
  provinceCode: string;
  provinceName: string;
  labels: CityLabel[];
}

export interface ProvinceCityAtlas {
  provinceCode: string;
  provinceName: string;
  citiesGeo: FeatureCollection<RegionShape, CityProperties>;
  labels: CityLabel[];
}

interface ProvinceProperties {
  /** The key of the province's modules: "CN-" and its short name. */
  provinceCode: string;
  name: string;
  label: string;
  center: LngLat;
  /** Of the full outline, which the simplified one may not quite fill. */
  bounds: RegionBounds;
}

export interface ProvinceLabel {
  id: string;
  provinceCode: string;
  label: string;
  coordinates: LngLat;
}

export interface ChinaProvinceGeoAtlas {
  bounds: RegionBounds;
  provinces: FeatureCollection<RegionShape, ProvinceProperties>;
  labels: ProvinceLabel[];
}

export interface CountryProperties {
  /** Three letters, as in "IDN". */
  countryCode: string;
  name: string;
  label: string;
  isChina: boolean;
}

export interface CountryLabel {
  id: string;
  label: string;
  coordinates: LngLat;
}

export interface AsiaMapGeoAtlas {
  /** The whole width of the world, since Russia reaches across the date line. */
  bounds: RegionBounds;
  countries: FeatureCollection<RegionShape, CountryProperties>;
  labels: CountryLabel[];
}

/** An entry of a table that holds the provinces under their keys, such as "CN-北京". */
export interface ProvinceRegistryEntry<Module> {
  provinceCode: string;
  provinceName: string;
  load: () => Module;
}

export interface ProvinceCityModule {
  PROVINCE_CITY_ATLAS?: ProvinceCityAtlas;
  default?: ProvinceCityAtlas;
}

export interface ProvinceCityLabelModule {
  PROVINCE_CITY_LABEL_ATLAS?: ProvinceCityLabelAtlas;
  default?: ProvinceCityLabelAtlas;
}
