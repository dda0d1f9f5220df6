// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * Labels for the 16 districts of 天津; the codes jump from 120106 to 120110. `shortLabel` can't be
 * had by cutting the last character of `name`: 滨海新区 becomes 滨海, while 和平区 becomes 和平. Nor is it
 * unique beyond this province: district 120105 is 河北 for short, which is also the name of a
 * province, so match by `id` and not by label. The line breaks stand between the entries, where
 * JSON allows blanks; one inside a quoted name would make the parse throw, and with it the import
 * of this module.
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-天津","provinceName":"天津","labels":[{"id":"120101","provinceCode":"CN-天津","cityCode":"120101","name":"和平区","shortLabel":"和平","coordinates":[117.2147,39.1169]},
{"id":"120102","provinceCode":"CN-天津","cityCode":"120102","name":"河东区","shortLabel":"河东","coordinates":[117.2514,39.1285]},
{"id":"120103","provinceCode":"CN-天津","cityCode":"120103","name":"河西区","shortLabel":"河西","coordinates":[117.2234,39.1097]},
{"id":"120104","provinceCode":"CN-天津","cityCode":"120104","name":"南开区","shortLabel":"南开","coordinates":[117.1506,39.1386]},
{"id":"120105","provinceCode":"CN-天津","cityCode":"120105","name":"河北区","shortLabel":"河北","coordinates":[117.2125,39.1682]},
{"id":"120106","provinceCode":"CN-天津","cityCode":"120106","name":"红桥区","shortLabel":"红桥","coordinates":[117.1516,39.1673]},
{"id":"120110","provinceCode":"CN-天津","cityCode":"120110","name":"东丽区","shortLabel":"东丽","coordinates":[117.3136,39.0868]},
{"id":"120111","provinceCode":"CN-天津","cityCode":"120111","name":"西青区","shortLabel":"西青","coordinates":[117.009,39.1418]},
{"id":"120112","provinceCode":"CN-天津","cityCode":"120112","name":"津南区","shortLabel":"津南","coordinates":[117.3567,38.937]},
{"id":"120113","provinceCode":"CN-天津","cityCode":"120113","name":"北辰区","shortLabel":"北辰","coordinates":[117.1356,39.2246]},
{"id":"120114","provinceCode":"CN-天津","cityCode":"120114","name":"武清区","shortLabel":"武清","coordinates":[117.0446,39.3841]},
{"id":"120115","provinceCode":"CN-天津","cityCode":"120115","name":"宝坻区","shortLabel":"宝坻","coordinates":[117.3097,39.7171]},
{"id":"120116","provinceCode":"CN-天津","cityCode":"120116","name":"滨海新区","shortLabel":"滨海","coordinates":[117.6964,39.0178]},
{"id":"120117","provinceCode":"CN-天津","cityCode":"120117","name":"宁河区","shortLabel":"宁河","coordinates":[117.8267,39.3297]},
{"id":"120118","provinceCode":"CN-天津","cityCode":"120118","name":"静海区","shortLabel":"静海","coordinates":[116.9755,38.9478]},
{"id":"120119","provinceCode":"CN-天津","cityCode":"120119","name":"蓟州区","shortLabel":"蓟州","coordinates":[117.4084,40.0465]}]}`);

/**
 * Lets a dynamic import take the atlas as `default`, without knowing the constant's name. Both
 * names lead to one parsed object.
 */
export default PROVINCE_CITY_LABEL_ATLAS;
