// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * 银川 [106.231,38.4878] and 固原 [106.2427,36.0163] differ by just 0.0117 degrees of longitude but by
 * 2.4715 of latitude, so ordering by the first number says little about how close two labels are.
 * The five codes run without a gap from 640100 to 640500.
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-宁夏","provinceName":"宁夏","labels":[{"id":"640100","provinceCode":"CN-宁夏","cityCode":"640100","name":"银川市","shortLabel":"银川","coordinates":[106.231,38.4878]},
{"id":"640200","provinceCode":"CN-宁夏","cityCode":"640200","name":"石嘴山市","shortLabel":"石嘴山","coordinates":[106.3828,38.9846]},
{"id":"640300","provinceCode":"CN-宁夏","cityCode":"640300","name":"吴忠市","shortLabel":"吴忠","coordinates":[106.1986,37.9978]},
{"id":"640400","provinceCode":"CN-宁夏","cityCode":"640400","name":"固原市","shortLabel":"固原","coordinates":[106.2427,36.0163]},
{"id":"640500","provinceCode":"CN-宁夏","cityCode":"640500","name":"中卫市","shortLabel":"中卫","coordinates":[105.1968,37.5002]}]}`);

export default PROVINCE_CITY_LABEL_ATLAS;
