// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityAtlas } from './types.ts';

/**
 * Each unit appears twice, as an outline in `citiesGeo` and as a point in `labels`, joined by
 * `cityCode`. Here the label is the feature's `center` rounded to four decimals:
 * [113.56157,22.15402] becomes [113.5616,22.154]. Every polygon has a single ring, so no holes,
 * and the ring ends on the position it began with, as GeoJSON asks. Neighbours repeat corner
 * points, such as [113.5833,22.1523] in 820200 and 820300; moving it in one alone would pull the
 * outlines apart.
 */
export const PROVINCE_CITY_ATLAS: ProvinceCityAtlas = JSON.parse(`{"provinceCode":"CN-澳门","provinceName":"澳门","citiesGeo":{"type":"FeatureCollection","features":[{"type":"Feature","properties":{"id":"820100","provinceCode":"CN-澳门","cityCode":"820100","name":"澳门半岛","shortLabel":"澳门半岛","center":[113.552825,22.195328],"level":3},"geometry":{"type":"Polygon","coordinates":[[[113.625,22.1798],[113.6039,22.1778],[113.58,22.1829],[113.5371,22.1699],[113.5387,22.1916],[113.5495,22.214],[113.5732,22.2072],[113.6094,22.202],[113.625,22.1798]]]}},
{"type":"Feature","properties":{"id":"820200","provinceCode":"CN-澳门","cityCode":"820200","name":"氹仔岛","shortLabel":"氹仔岛","center":[113.56157,22.15402],"level":3},"geometry":{"type":"Polygon","coordinates":[[[113.5371,22.1699],[113.57,22.1831],[113.6039,22.1778],[113.625,22.1798],[113.5833,22.1523],[113.5606,22.148],[113.5371,22.1699]]]}},
{"type":"Feature","properties":{"id":"820300","provinceCode":"CN-澳门","cityCode":"820300","name":"路环岛","shortLabel":"路环岛","center":[113.572705,22.123469],"level":3},"geometry":{"type":"Polygon","coordinates":[[[113.6331,22.1659],[113.6304,22.1086],[113.6138,22.0748],[113.5736,22.0753],[113.5732,22.097],[113.5551,22.1055],[113.5547,22.1424],[113.5833,22.1523],[113.6331,22.1659]]]}}]},"labels":[{"id":"820100","provinceCode":"CN-澳门","cityCode":"820100","name":"澳门半岛","shortLabel":"澳门半岛","coordinates":[113.5528,22.1953]},
{"id":"820200","provinceCode":"CN-澳门","cityCode":"820200","name":"氹仔岛","shortLabel":"氹仔岛","coordinates":[113.5616,22.154]},
{"id":"820300","provinceCode":"CN-澳门","cityCode":"820300","name":"路环岛","shortLabel":"路环岛","coordinates":[113.5727,22.1235]}]}`);

export default PROVINCE_CITY_ATLAS;
