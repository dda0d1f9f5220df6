// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * The short label 海南 stands for 海南藏族自治州, code 632500, and is also the name of another province. A
 * lookup by short label across provinces could therefore mix the two up, while the code keeps them
 * apart. 海东, 海北 and 海西 likewise differ from it by one character only. The codes skip 632400, so
 * counting on from 632300 does not give the next unit.
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-青海","provinceName":"青海","labels":[{"id":"630100","provinceCode":"CN-青海","cityCode":"630100","name":"西宁市","shortLabel":"西宁","coordinates":[101.7778,36.6166]},
{"id":"630200","provinceCode":"CN-青海","cityCode":"630200","name":"海东市","shortLabel":"海东","coordinates":[102.4103,36.4739]},
{"id":"632200","provinceCode":"CN-青海","cityCode":"632200","name":"海北藏族自治州","shortLabel":"海北","coordinates":[100.9009,36.9546]},
{"id":"632300","provinceCode":"CN-青海","cityCode":"632300","name":"黄南藏族自治州","shortLabel":"黄南","coordinates":[102.0154,35.5193]},
{"id":"632500","provinceCode":"CN-青海","cityCode":"632500","name":"海南藏族自治州","shortLabel":"海南","coordinates":[100.6226,36.2964]},
{"id":"632600","provinceCode":"CN-青海","cityCode":"632600","name":"果洛藏族自治州","shortLabel":"果洛","coordinates":[100.2452,34.4722]},
{"id":"632700","provinceCode":"CN-青海","cityCode":"632700","name":"玉树藏族自治州","shortLabel":"玉树","coordinates":[97.0062,33.0063]},
{"id":"632800","provinceCode":"CN-青海","cityCode":"632800","name":"海西蒙古族藏族自治州","shortLabel":"海西","coordinates":[97.3319,37.3481]}]}`);

export default PROVINCE_CITY_LABEL_ATLAS;
