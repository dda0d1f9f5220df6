// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * Provides 16 labels for 安徽, in ascending code order but with holes: 340800 is followed by 341000,
 * and 341300 by 341500. An array position therefore cannot be worked out from the code. 黄山市,
 * 341000, sits at index 8, while (341000 - 340100) / 100 gives 9. Find a city by comparing
 * cityCode instead. The type annotation would not catch a misspelled key or a missing pair in the
 * text, since the result of JSON.parse is any and is accepted as it comes.
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-安徽","provinceName":"安徽","labels":[{"id":"340100","provinceCode":"CN-安徽","cityCode":"340100","name":"合肥市","shortLabel":"合肥","coordinates":[117.2273,31.8206]},
{"id":"340200","provinceCode":"CN-安徽","cityCode":"340200","name":"芜湖市","shortLabel":"芜湖","coordinates":[118.4331,31.3526]},
{"id":"340300","provinceCode":"CN-安徽","cityCode":"340300","name":"蚌埠市","shortLabel":"蚌埠","coordinates":[117.3886,32.9168]},
{"id":"340400","provinceCode":"CN-安徽","cityCode":"340400","name":"淮南市","shortLabel":"淮南","coordinates":[117.0186,32.5854]},
{"id":"340500","provinceCode":"CN-安徽","cityCode":"340500","name":"马鞍山市","shortLabel":"马鞍山","coordinates":[118.5069,31.6688]},
{"id":"340600","provinceCode":"CN-安徽","cityCode":"340600","name":"淮北市","shortLabel":"淮北","coordinates":[116.7984,33.9563]},
{"id":"340700","provinceCode":"CN-安徽","cityCode":"340700","name":"铜陵市","shortLabel":"铜陵","coordinates":[117.8113,30.9452]},
{"id":"340800","provinceCode":"CN-安徽","cityCode":"340800","name":"安庆市","shortLabel":"安庆","coordinates":[117.1153,30.5318]},
{"id":"341000","provinceCode":"CN-安徽","cityCode":"341000","name":"黄山市","shortLabel":"黄山","coordinates":[118.3376,29.7149]},
{"id":"341100","provinceCode":"CN-安徽","cityCode":"341100","name":"滁州市","shortLabel":"滁州","coordinates":[118.3334,32.2559]},
{"id":"341200","provinceCode":"CN-安徽","cityCode":"341200","name":"阜阳市","shortLabel":"阜阳","coordinates":[115.8143,32.891]},
{"id":"341300","provinceCode":"CN-安徽","cityCode":"341300","name":"宿州市","shortLabel":"宿州","coordinates":[116.9642,33.6477]},
{"id":"341500","provinceCode":"CN-安徽","cityCode":"341500","name":"六安市","shortLabel":"六安","coordinates":[116.5197,31.7359]},
{"id":"341600","provinceCode":"CN-安徽","cityCode":"341600","name":"亳州市","shortLabel":"亳州","coordinates":[115.7786,33.8463]},
{"id":"341700","provinceCode":"CN-安徽","cityCode":"341700","name":"池州市","shortLabel":"池州","coordinates":[117.4957,30.6743]},
{"id":"341800","provinceCode":"CN-安徽","cityCode":"341800","name":"宣城市","shortLabel":"宣城","coordinates":[118.7591,30.9393]}]}`);

/**
 * This hands out the whole atlas with its province header; the list of cities is one level down,
 * under labels.
 */
export default PROVINCE_CITY_LABEL_ATLAS;
