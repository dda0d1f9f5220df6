// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * Gives the 13 city labels of 江苏, coded 320100 to 321300 without a gap, to whatever imports the
 * module. The backtick string lets each record sit on its own row: the line breaks become part of
 * the text, and JSON.parse skips them as whitespace between array items. A break inside a quoted
 * value would instead make the parse throw. Each label repeats the province code CN-江苏, so it can
 * be used on its own, away from the enclosing object.
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-江苏","provinceName":"江苏","labels":[{"id":"320100","provinceCode":"CN-江苏","cityCode":"320100","name":"南京市","shortLabel":"南京","coordinates":[118.7966,32.0593]},
{"id":"320200","provinceCode":"CN-江苏","cityCode":"320200","name":"无锡市","shortLabel":"无锡","coordinates":[120.3119,31.4911]},
{"id":"320300","provinceCode":"CN-江苏","cityCode":"320300","name":"徐州市","shortLabel":"徐州","coordinates":[117.2838,34.2042]},
{"id":"320400","provinceCode":"CN-江苏","cityCode":"320400","name":"常州市","shortLabel":"常州","coordinates":[119.9741,31.8113]},
{"id":"320500","provinceCode":"CN-江苏","cityCode":"320500","name":"苏州市","shortLabel":"苏州","coordinates":[120.5853,31.2998]},
{"id":"320600","provinceCode":"CN-江苏","cityCode":"320600","name":"南通市","shortLabel":"南通","coordinates":[120.8945,31.9813]},
{"id":"320700","provinceCode":"CN-江苏","cityCode":"320700","name":"连云港市","shortLabel":"连云港","coordinates":[119.2215,34.5966]},
{"id":"320800","provinceCode":"CN-江苏","cityCode":"320800","name":"淮安市","shortLabel":"淮安","coordinates":[119.1132,33.5515]},
{"id":"320900","provinceCode":"CN-江苏","cityCode":"320900","name":"盐城市","shortLabel":"盐城","coordinates":[120.1626,33.3482]},
{"id":"321000","provinceCode":"CN-江苏","cityCode":"321000","name":"扬州市","shortLabel":"扬州","coordinates":[119.4128,32.3944]},
{"id":"321100","provinceCode":"CN-江苏","cityCode":"321100","name":"镇江市","shortLabel":"镇江","coordinates":[119.4244,32.1881]},
{"id":"321200","provinceCode":"CN-江苏","cityCode":"321200","name":"泰州市","shortLabel":"泰州","coordinates":[119.9229,32.4567]},
{"id":"321300","provinceCode":"CN-江苏","cityCode":"321300","name":"宿迁市","shortLabel":"宿迁","coordinates":[118.2752,33.9632]}]}`);

/**
 * Default and named import give one identical reference, so comparing them with === yields true.
 */
export default PROVINCE_CITY_LABEL_ATLAS;
