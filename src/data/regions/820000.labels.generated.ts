// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-澳门","provinceName":"澳门","labels":[{"id":"820100","provinceCode":"CN-澳门","cityCode":"820100","name":"澳门半岛","shortLabel":"澳门半岛","coordinates":[113.5528,22.1953]},
{"id":"820200","provinceCode":"CN-澳门","cityCode":"820200","name":"氹仔岛","shortLabel":"氹仔岛","coordinates":[113.5616,22.154]},
{"id":"820300","provinceCode":"CN-澳门","cityCode":"820300","name":"路环岛","shortLabel":"路环岛","coordinates":[113.5727,22.1235]}]}`);

export default PROVINCE_CITY_LABEL_ATLAS;
