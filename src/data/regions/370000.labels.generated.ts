// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * Lists 16 cities of 山东 by ascending code, from 370100 to 371700. There is no entry for 371200, so
 * 371100 日照 is followed directly by 371300 临沂, and a loop that counts codes up by 100 must cope
 * with a lookup that finds nothing. The string is a template literal, so a backtick, a backslash
 * or a dollar sign followed by an opening brace inside a value would be handled by TypeScript
 * before JSON.parse sees the text. None of these occurs in the present rows.
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-山东","provinceName":"山东","labels":[{"id":"370100","provinceCode":"CN-山东","cityCode":"370100","name":"济南市","shortLabel":"济南","coordinates":[117.1201,36.6521]},
{"id":"370200","provinceCode":"CN-山东","cityCode":"370200","name":"青岛市","shortLabel":"青岛","coordinates":[120.3827,36.0669]},
{"id":"370300","provinceCode":"CN-山东","cityCode":"370300","name":"淄博市","shortLabel":"淄博","coordinates":[118.055,36.8138]},
{"id":"370400","provinceCode":"CN-山东","cityCode":"370400","name":"枣庄市","shortLabel":"枣庄","coordinates":[117.3238,34.8109]},
{"id":"370500","provinceCode":"CN-山东","cityCode":"370500","name":"东营市","shortLabel":"东营","coordinates":[118.6745,37.4338]},
{"id":"370600","provinceCode":"CN-山东","cityCode":"370600","name":"烟台市","shortLabel":"烟台","coordinates":[121.4478,37.4646]},
{"id":"370700","provinceCode":"CN-山东","cityCode":"370700","name":"潍坊市","shortLabel":"潍坊","coordinates":[119.1617,36.7077]},
{"id":"370800","provinceCode":"CN-山东","cityCode":"370800","name":"济宁市","shortLabel":"济宁","coordinates":[116.5871,35.4151]},
{"id":"370900","provinceCode":"CN-山东","cityCode":"370900","name":"泰安市","shortLabel":"泰安","coordinates":[117.087,36.2018]},
{"id":"371000","provinceCode":"CN-山东","cityCode":"371000","name":"威海市","shortLabel":"威海","coordinates":[122.1205,37.5133]},
{"id":"371100","provinceCode":"CN-山东","cityCode":"371100","name":"日照市","shortLabel":"日照","coordinates":[119.5268,35.4169]},
{"id":"371300","provinceCode":"CN-山东","cityCode":"371300","name":"临沂市","shortLabel":"临沂","coordinates":[118.3565,35.1038]},
{"id":"371400","provinceCode":"CN-山东","cityCode":"371400","name":"德州市","shortLabel":"德州","coordinates":[116.3592,37.4365]},
{"id":"371500","provinceCode":"CN-山东","cityCode":"371500","name":"聊城市","shortLabel":"聊城","coordinates":[115.9852,36.4559]},
{"id":"371600","provinceCode":"CN-山东","cityCode":"371600","name":"滨州市","shortLabel":"滨州","coordinates":[117.9707,37.3827]},
{"id":"371700","provinceCode":"CN-山东","cityCode":"371700","name":"菏泽市","shortLabel":"菏泽","coordinates":[115.4796,35.2343]}]}`);

/**
 * A caller can search labels with find on cityCode; for a code such as 371200 that gives
 * undefined, not an error.
 */
export default PROVINCE_CITY_LABEL_ATLAS;
