// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * Delivers the 11 labels of 江西 as ready-made data, coded 360100 to 361100 in steps of 100. A short
 * label is not always two characters: 景德镇市 loses only its last character and gives 景德镇, so layout
 * code has to allow for three here. The short form is stored beside the full name, and readers of
 * the atlas don't have to derive it.
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-江西","provinceName":"江西","labels":[{"id":"360100","provinceCode":"CN-江西","cityCode":"360100","name":"南昌市","shortLabel":"南昌","coordinates":[115.858,28.683]},
{"id":"360200","provinceCode":"CN-江西","cityCode":"360200","name":"景德镇市","shortLabel":"景德镇","coordinates":[117.1849,29.2744]},
{"id":"360300","provinceCode":"CN-江西","cityCode":"360300","name":"萍乡市","shortLabel":"萍乡","coordinates":[113.8871,27.6587]},
{"id":"360400","provinceCode":"CN-江西","cityCode":"360400","name":"九江市","shortLabel":"九江","coordinates":[115.9536,29.6612]},
{"id":"360500","provinceCode":"CN-江西","cityCode":"360500","name":"新余市","shortLabel":"新余","coordinates":[114.9171,27.8189]},
{"id":"360600","provinceCode":"CN-江西","cityCode":"360600","name":"鹰潭市","shortLabel":"鹰潭","coordinates":[117.0395,28.2721]},
{"id":"360700","provinceCode":"CN-江西","cityCode":"360700","name":"赣州市","shortLabel":"赣州","coordinates":[114.9335,25.8311]},
{"id":"360800","provinceCode":"CN-江西","cityCode":"360800","name":"吉安市","shortLabel":"吉安","coordinates":[114.9668,27.0912]},
{"id":"360900","provinceCode":"CN-江西","cityCode":"360900","name":"宜春市","shortLabel":"宜春","coordinates":[114.4168,27.8162]},
{"id":"361000","provinceCode":"CN-江西","cityCode":"361000","name":"抚州市","shortLabel":"抚州","coordinates":[116.3581,27.949]},
{"id":"361100","provinceCode":"CN-江西","cityCode":"361100","name":"上饶市","shortLabel":"上饶","coordinates":[117.9431,28.4551]}]}`);

/**
 * Either import style works; pick the default when several provinces are loaded together, to avoid
 * renaming equal constants.
 */
export default PROVINCE_CITY_LABEL_ATLAS;
