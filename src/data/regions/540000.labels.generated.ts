// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * Longitudes here all lie below 100, and two lie below 90: 日喀则 at 88.8804 and 阿里 at 80.1058. With
 * those two numbers swapped, the pair would still pass a plain range check for latitude, so the
 * order has to be kept by the data itself. 阿里地区 is a prefecture, coded 542500 after the run from
 * 540100 to 540600.
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-西藏","provinceName":"西藏","labels":[{"id":"540100","provinceCode":"CN-西藏","cityCode":"540100","name":"拉萨市","shortLabel":"拉萨","coordinates":[91.1719,29.6535]},
{"id":"540200","provinceCode":"CN-西藏","cityCode":"540200","name":"日喀则市","shortLabel":"日喀则","coordinates":[88.8804,29.2668]},
{"id":"540300","provinceCode":"CN-西藏","cityCode":"540300","name":"昌都市","shortLabel":"昌都","coordinates":[97.1704,31.1429]},
{"id":"540400","provinceCode":"CN-西藏","cityCode":"540400","name":"林芝市","shortLabel":"林芝","coordinates":[94.3614,29.6487]},
{"id":"540500","provinceCode":"CN-西藏","cityCode":"540500","name":"山南市","shortLabel":"山南","coordinates":[91.7714,29.2377]},
{"id":"540600","provinceCode":"CN-西藏","cityCode":"540600","name":"那曲市","shortLabel":"那曲","coordinates":[92.0515,31.4779]},
{"id":"542500","provinceCode":"CN-西藏","cityCode":"542500","name":"阿里地区","shortLabel":"阿里","coordinates":[80.1058,32.501]}]}`);

export default PROVINCE_CITY_LABEL_ATLAS;
