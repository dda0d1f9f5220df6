// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * Parses the nine labels of 吉林 at load time, in ascending code order. The codes go 220100 to
 * 220800 and then jump to 222400 for 延边朝鲜族自治州, whose short label is just 延边. The city 220200 has
 * the short label 吉林, which equals provinceName, so look places up by code and not by label text.
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-吉林","provinceName":"吉林","labels":[{"id":"220100","provinceCode":"CN-吉林","cityCode":"220100","name":"长春市","shortLabel":"长春","coordinates":[125.3236,43.817]},
{"id":"220200","provinceCode":"CN-吉林","cityCode":"220200","name":"吉林市","shortLabel":"吉林","coordinates":[126.5497,43.8381]},
{"id":"220300","provinceCode":"CN-吉林","cityCode":"220300","name":"四平市","shortLabel":"四平","coordinates":[124.3506,43.1668]},
{"id":"220400","provinceCode":"CN-吉林","cityCode":"220400","name":"辽源市","shortLabel":"辽源","coordinates":[125.1447,42.888]},
{"id":"220500","provinceCode":"CN-吉林","cityCode":"220500","name":"通化市","shortLabel":"通化","coordinates":[125.9397,41.7283]},
{"id":"220600","provinceCode":"CN-吉林","cityCode":"220600","name":"白山市","shortLabel":"白山","coordinates":[126.4143,41.9441]},
{"id":"220700","provinceCode":"CN-吉林","cityCode":"220700","name":"松原市","shortLabel":"松原","coordinates":[124.8253,45.1419]},
{"id":"220800","provinceCode":"CN-吉林","cityCode":"220800","name":"白城市","shortLabel":"白城","coordinates":[122.8381,45.6201]},
{"id":"222400","provinceCode":"CN-吉林","cityCode":"222400","name":"延边朝鲜族自治州","shortLabel":"延边","coordinates":[129.4706,42.9094]}]}`);

/**
 * Importing the default lets a caller pick its own local name, which helps because the sibling
 * atlases export the same constant name.
 */
export default PROVINCE_CITY_LABEL_ATLAS;
