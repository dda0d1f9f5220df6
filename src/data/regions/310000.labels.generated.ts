// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * Here the label level is the district: cityCode holds codes such as 310101 for 黄浦区, so code that
 * expects it to end in 00 would not match any of these 16 entries. The codes have gaps, for
 * instance 310101 is followed by 310104, and 310151 comes last. Short labels drop 区, except that
 * 浦东新区 loses 新区 and becomes 浦东. Points lie close together: 静安 and 长宁 differ by 0.0226 degrees of
 * longitude and 0.0071 of latitude, so labels can crowd at small scales.
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-上海","provinceName":"上海","labels":[{"id":"310101","provinceCode":"CN-上海","cityCode":"310101","name":"黄浦区","shortLabel":"黄浦","coordinates":[121.4844,31.2317]},
{"id":"310104","provinceCode":"CN-上海","cityCode":"310104","name":"徐汇区","shortLabel":"徐汇","coordinates":[121.4363,31.1883]},
{"id":"310105","provinceCode":"CN-上海","cityCode":"310105","name":"长宁区","shortLabel":"长宁","coordinates":[121.4247,31.2206]},
{"id":"310106","provinceCode":"CN-上海","cityCode":"310106","name":"静安区","shortLabel":"静安","coordinates":[121.4473,31.2277]},
{"id":"310107","provinceCode":"CN-上海","cityCode":"310107","name":"普陀区","shortLabel":"普陀","coordinates":[121.3955,31.2496]},
{"id":"310109","provinceCode":"CN-上海","cityCode":"310109","name":"虹口区","shortLabel":"虹口","coordinates":[121.505,31.2649]},
{"id":"310110","provinceCode":"CN-上海","cityCode":"310110","name":"杨浦区","shortLabel":"杨浦","coordinates":[121.5254,31.2596]},
{"id":"310112","provinceCode":"CN-上海","cityCode":"310112","name":"闵行区","shortLabel":"闵行","coordinates":[121.3809,31.1128]},
{"id":"310113","provinceCode":"CN-上海","cityCode":"310113","name":"宝山区","shortLabel":"宝山","coordinates":[121.4894,31.4052]},
{"id":"310114","provinceCode":"CN-上海","cityCode":"310114","name":"嘉定区","shortLabel":"嘉定","coordinates":[121.2653,31.3756]},
{"id":"310115","provinceCode":"CN-上海","cityCode":"310115","name":"浦东新区","shortLabel":"浦东","coordinates":[121.5443,31.2215]},
{"id":"310116","provinceCode":"CN-上海","cityCode":"310116","name":"金山区","shortLabel":"金山","coordinates":[121.3418,30.7428]},
{"id":"310117","provinceCode":"CN-上海","cityCode":"310117","name":"松江区","shortLabel":"松江","coordinates":[121.2277,31.0326]},
{"id":"310118","provinceCode":"CN-上海","cityCode":"310118","name":"青浦区","shortLabel":"青浦","coordinates":[121.1242,31.151]},
{"id":"310120","provinceCode":"CN-上海","cityCode":"310120","name":"奉贤区","shortLabel":"奉贤","coordinates":[121.4739,30.9184]},
{"id":"310151","provinceCode":"CN-上海","cityCode":"310151","name":"崇明区","shortLabel":"崇明","coordinates":[121.3977,31.6239]}]}`);

/**
 * The value exported here is the finished object, already parsed, so importers need no await or
 * parse step of their own.
 */
export default PROVINCE_CITY_LABEL_ATLAS;
