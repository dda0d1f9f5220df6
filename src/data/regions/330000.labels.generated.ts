// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * Turns the text below into the label set for 浙江 as the module loads: a header with the province
 * code and name, then 11 labels from 330100 to 331100. The codes are quoted, so they arrive as
 * strings, and comparing one with the number 330100 by === gives false. Each shortLabel is the
 * name without its final 市, as in 杭州市 to 杭州.
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-浙江","provinceName":"浙江","labels":[{"id":"330100","provinceCode":"CN-浙江","cityCode":"330100","name":"杭州市","shortLabel":"杭州","coordinates":[120.2108,30.246]},
{"id":"330200","provinceCode":"CN-浙江","cityCode":"330200","name":"宁波市","shortLabel":"宁波","coordinates":[121.6245,29.8603]},
{"id":"330300","provinceCode":"CN-浙江","cityCode":"330300","name":"温州市","shortLabel":"温州","coordinates":[120.6993,27.9938]},
{"id":"330400","provinceCode":"CN-浙江","cityCode":"330400","name":"嘉兴市","shortLabel":"嘉兴","coordinates":[120.7556,30.7468]},
{"id":"330500","provinceCode":"CN-浙江","cityCode":"330500","name":"湖州市","shortLabel":"湖州","coordinates":[120.0869,30.8942]},
{"id":"330600","provinceCode":"CN-浙江","cityCode":"330600","name":"绍兴市","shortLabel":"绍兴","coordinates":[120.5829,30.0515]},
{"id":"330700","provinceCode":"CN-浙江","cityCode":"330700","name":"金华市","shortLabel":"金华","coordinates":[119.6473,29.0792]},
{"id":"330800","provinceCode":"CN-浙江","cityCode":"330800","name":"衢州市","shortLabel":"衢州","coordinates":[118.8593,28.9702]},
{"id":"330900","provinceCode":"CN-浙江","cityCode":"330900","name":"舟山市","shortLabel":"舟山","coordinates":[122.2074,29.9856]},
{"id":"331000","provinceCode":"CN-浙江","cityCode":"331000","name":"台州市","shortLabel":"台州","coordinates":[121.4208,28.6557]},
{"id":"331100","provinceCode":"CN-浙江","cityCode":"331100","name":"丽水市","shortLabel":"丽水","coordinates":[119.9232,28.4677]}]}`);

/**
 * Later imports reuse the evaluated module, so the text is not parsed again for each importer.
 */
export default PROVINCE_CITY_LABEL_ATLAS;
