// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * Contains 18 labels for 河南. The first 17 follow the regular pattern from 410100 to 411700, and
 * the last, 济源市, has the code 419001, which does not end in 00. Code that rounds a value down to a
 * multiple of 100 to reach its city would turn 419001 into 419000 and find no label. Short labels
 * keep everything before 市, so 平顶山, 三门峡 and 驻马店 have three characters and the others two. The
 * point for 郑州 is [113.6254,34.7463], longitude first.
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-河南","provinceName":"河南","labels":[{"id":"410100","provinceCode":"CN-河南","cityCode":"410100","name":"郑州市","shortLabel":"郑州","coordinates":[113.6254,34.7463]},
{"id":"410200","provinceCode":"CN-河南","cityCode":"410200","name":"开封市","shortLabel":"开封","coordinates":[114.3143,34.7981]},
{"id":"410300","provinceCode":"CN-河南","cityCode":"410300","name":"洛阳市","shortLabel":"洛阳","coordinates":[112.4539,34.6197]},
{"id":"410400","provinceCode":"CN-河南","cityCode":"410400","name":"平顶山市","shortLabel":"平顶山","coordinates":[113.1926,33.7666]},
{"id":"410500","provinceCode":"CN-河南","cityCode":"410500","name":"安阳市","shortLabel":"安阳","coordinates":[114.3925,36.0988]},
{"id":"410600","provinceCode":"CN-河南","cityCode":"410600","name":"鹤壁市","shortLabel":"鹤壁","coordinates":[114.2973,35.7483]},
{"id":"410700","provinceCode":"CN-河南","cityCode":"410700","name":"新乡市","shortLabel":"新乡","coordinates":[113.9268,35.3036]},
{"id":"410800","provinceCode":"CN-河南","cityCode":"410800","name":"焦作市","shortLabel":"焦作","coordinates":[113.2419,35.2157]},
{"id":"410900","provinceCode":"CN-河南","cityCode":"410900","name":"濮阳市","shortLabel":"濮阳","coordinates":[115.0292,35.7627]},
{"id":"411000","provinceCode":"CN-河南","cityCode":"411000","name":"许昌市","shortLabel":"许昌","coordinates":[113.852,34.0373]},
{"id":"411100","provinceCode":"CN-河南","cityCode":"411100","name":"漯河市","shortLabel":"漯河","coordinates":[114.0166,33.5804]},
{"id":"411200","provinceCode":"CN-河南","cityCode":"411200","name":"三门峡市","shortLabel":"三门峡","coordinates":[111.2005,34.7732]},
{"id":"411300","provinceCode":"CN-河南","cityCode":"411300","name":"南阳市","shortLabel":"南阳","coordinates":[112.5848,33.0161]},
{"id":"411400","provinceCode":"CN-河南","cityCode":"411400","name":"商丘市","shortLabel":"商丘","coordinates":[115.6564,34.4152]},
{"id":"411500","provinceCode":"CN-河南","cityCode":"411500","name":"信阳市","shortLabel":"信阳","coordinates":[114.0911,32.1486]},
{"id":"411600","provinceCode":"CN-河南","cityCode":"411600","name":"周口市","shortLabel":"周口","coordinates":[114.7012,33.6347]},
{"id":"411700","provinceCode":"CN-河南","cityCode":"411700","name":"驻马店市","shortLabel":"驻马店","coordinates":[114.022,33.014]},
{"id":"419001","provinceCode":"CN-河南","cityCode":"419001","name":"济源市","shortLabel":"济源","coordinates":[112.6023,35.0691]}]}`);

/**
 * Since the module parses its text as it is evaluated, a syntax error in the JSON would stop this
 * export from being available at all.
 */
export default PROVINCE_CITY_LABEL_ATLAS;
