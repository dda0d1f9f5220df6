/*
 * Finds and loads the generated data of one province on demand, with outlines and labels in
 * separate modules so that labels can be had without the heavier geometry. `registryOf` turns each
 * table of imports into entries, `entryOf` looks one up by key, and the two loaders call its
 * `load` and unwrap the module. Building the registries imports no province data; that starts with
 * `load()`. Repeated loads of a province resolve to the same module, so callers share one atlas
 * object and must not change it.
 */
import type {
  ProvinceCityAtlas,
  ProvinceCityLabelAtlas,
  ProvinceCityLabelModule,
  ProvinceCityModule,
  ProvinceRegistryEntry,
} from '#data/regions/types.ts';

type Registry<Module> = Readonly<Record<string, ProvinceRegistryEntry<Promise<Module>>>>;

// Written out one by one: a bundler splits only the imports whose addresses it can read.
const GEOMETRY_MODULES = {
  'CN-北京': () => import('#data/regions/110000.generated.ts'),
  'CN-天津': () => import('#data/regions/120000.generated.ts'),
  'CN-河北': () => import('#data/regions/130000.generated.ts'),
  'CN-山西': () => import('#data/regions/140000.generated.ts'),
  'CN-内蒙古': () => import('#data/regions/150000.generated.ts'),
  'CN-辽宁': () => import('#data/regions/210000.generated.ts'),
  'CN-吉林': () => import('#data/regions/220000.generated.ts'),
  'CN-黑龙江': () => import('#data/regions/230000.generated.ts'),
  'CN-上海': () => import('#data/regions/310000.generated.ts'),
  'CN-江苏': () => import('#data/regions/320000.generated.ts'),
  'CN-浙江': () => import('#data/regions/330000.generated.ts'),
  'CN-安徽': () => import('#data/regions/340000.generated.ts'),
  'CN-福建': () => import('#data/regions/350000.generated.ts'),
  'CN-江西': () => import('#data/regions/360000.generated.ts'),
  'CN-山东': () => import('#data/regions/370000.generated.ts'),
  'CN-河南': () => import('#data/regions/410000.generated.ts'),
  'CN-湖北': () => import('#data/regions/420000.generated.ts'),
  'CN-湖南': () => import('#data/regions/430000.generated.ts'),
  'CN-广东': () => import('#data/regions/440000.generated.ts'),
  'CN-广西': () => import('#data/regions/450000.generated.ts'),
  'CN-海南': () => import('#data/regions/460000.generated.ts'),
  'CN-重庆': () => import('#data/regions/500000.generated.ts'),
  'CN-四川': () => import('#data/regions/510000.generated.ts'),
  'CN-贵州': () => import('#data/regions/520000.generated.ts'),
  'CN-云南': () => import('#data/regions/530000.generated.ts'),
  'CN-西藏': () => import('#data/regions/540000.generated.ts'),
  'CN-陕西': () => import('#data/regions/610000.generated.ts'),
  'CN-甘肃': () => import('#data/regions/620000.generated.ts'),
  'CN-青海': () => import('#data/regions/630000.generated.ts'),
  'CN-宁夏': () => import('#data/regions/640000.generated.ts'),
  'CN-新疆': () => import('#data/regions/650000.generated.ts'),
  'CN-台湾': () => import('#data/regions/710000.generated.ts'),
  'CN-香港': () => import('#data/regions/810000.generated.ts'),
  'CN-澳门': () => import('#data/regions/820000.generated.ts'),
};

/**
 * Needs the same keys in the same order as `GEOMETRY_MODULES`: the tests compare both registries
 * with the list of provinces. A province that is added to one table only would load its outlines
 * but no labels, or the reverse.
 */
const LABEL_MODULES = {
  'CN-北京': () => import('#data/regions/110000.labels.generated.ts'),
  'CN-天津': () => import('#data/regions/120000.labels.generated.ts'),
  'CN-河北': () => import('#data/regions/130000.labels.generated.ts'),
  'CN-山西': () => import('#data/regions/140000.labels.generated.ts'),
  'CN-内蒙古': () => import('#data/regions/150000.labels.generated.ts'),
  'CN-辽宁': () => import('#data/regions/210000.labels.generated.ts'),
  'CN-吉林': () => import('#data/regions/220000.labels.generated.ts'),
  'CN-黑龙江': () => import('#data/regions/230000.labels.generated.ts'),
  'CN-上海': () => import('#data/regions/310000.labels.generated.ts'),
  'CN-江苏': () => import('#data/regions/320000.labels.generated.ts'),
  'CN-浙江': () => import('#data/regions/330000.labels.generated.ts'),
  'CN-安徽': () => import('#data/regions/340000.labels.generated.ts'),
  'CN-福建': () => import('#data/regions/350000.labels.generated.ts'),
  'CN-江西': () => import('#data/regions/360000.labels.generated.ts'),
  'CN-山东': () => import('#data/regions/370000.labels.generated.ts'),
  'CN-河南': () => import('#data/regions/410000.labels.generated.ts'),
  'CN-湖北': () => import('#data/regions/420000.labels.generated.ts'),
  'CN-湖南': () => import('#data/regions/430000.labels.generated.ts'),
  'CN-广东': () => import('#data/regions/440000.labels.generated.ts'),
  'CN-广西': () => import('#data/regions/450000.labels.generated.ts'),
  'CN-海南': () => import('#data/regions/460000.labels.generated.ts'),
  'CN-重庆': () => import('#data/regions/500000.labels.generated.ts'),
  'CN-四川': () => import('#data/regions/510000.labels.generated.ts'),
  'CN-贵州': () => import('#data/regions/520000.labels.generated.ts'),
  'CN-云南': () => import('#data/regions/530000.labels.generated.ts'),
  'CN-西藏': () => import('#data/regions/540000.labels.generated.ts'),
  'CN-陕西': () => import('#data/regions/610000.labels.generated.ts'),
  'CN-甘肃': () => import('#data/regions/620000.labels.generated.ts'),
  'CN-青海': () => import('#data/regions/630000.labels.generated.ts'),
  'CN-宁夏': () => import('#data/regions/640000.labels.generated.ts'),
  'CN-新疆': () => import('#data/regions/650000.labels.generated.ts'),
  'CN-台湾': () => import('#data/regions/710000.labels.generated.ts'),
  'CN-香港': () => import('#data/regions/810000.labels.generated.ts'),
  'CN-澳门': () => import('#data/regions/820000.labels.generated.ts'),
};

/**
 * 'CN-北京' becomes an entry with that `provinceCode`, the `provinceName` '北京' and the import
 * function, which is passed on without being called. The order of the table survives because its
 * keys are not integer-like; keys such as '110000' would be moved to the front in ascending order.
 */
const registryOf = <Module>(modules: Record<string, () => Promise<Module>>): Registry<Module> =>
  Object.fromEntries(
    Object.entries(modules).map(([provinceCode, load]) => [
      provinceCode,
      { provinceCode, provinceName: provinceCode.replace('CN-', ''), load },
    ]),
  );

/**
 * Typed by plain strings, so the compiler accepts any key here, even one that has no entry. Look
 * up keys from outside through `entryOf`, which can answer undefined.
 */
export const PROVINCE_CITY_ATLAS_REGISTRY: Registry<ProvinceCityModule> = registryOf(GEOMETRY_MODULES);
export const PROVINCE_CITY_LABEL_REGISTRY: Registry<ProvinceCityLabelModule> = registryOf(LABEL_MODULES);

function entryOf<Module>(registry: Registry<Module>, provinceKey: string | null | undefined) {
  // Null and undefined become the empty string, which is no key in either table, and spaces around
  // a key are dropped: ' CN-北京 ' finds the same entry as 'CN-北京'. Case and prefix must match, so
  // 'cn-北京' and '北京' find nothing.
  const key = (provinceKey ?? '').trim();
  // The registry is a plain object and inherits members such as `constructor`. Without the check
  // for own keys that name would yield a function instead of an entry, and calling its missing
  // `load` would throw.
  return Object.hasOwn(registry, key) ? registry[key] : undefined;
}

/** The outlines and labels of a province's units, by the province's key; null for a key that no province has. */
export async function loadProvinceCityAtlas(provinceKey?: string | null): Promise<ProvinceCityAtlas | null> {
  // For an unknown key `?.` skips the call as well, so nothing is imported and `module` is
  // undefined. A failed import is not caught: the promise rejects, which keeps a loading error
  // apart from the null for an unknown key.
  const module = await entryOf(PROVINCE_CITY_ATLAS_REGISTRY, provinceKey)?.load();
  // The named export comes first, then the default one; a module with neither also gives null.
  return module?.PROVINCE_CITY_ATLAS ?? module?.default ?? null;
}

/** The labels alone. */
export async function loadProvinceCityLabelAtlas(provinceKey?: string | null): Promise<ProvinceCityLabelAtlas | null> {
  // Goes through the label registry, so the province's outlines are not requested. Keys and
  // failures are treated as in `loadProvinceCityAtlas`.
  const module = await entryOf(PROVINCE_CITY_LABEL_REGISTRY, provinceKey)?.load();
  return module?.PROVINCE_CITY_LABEL_ATLAS ?? module?.default ?? null;
}
