// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * Two short labels occur twice: 嘉义 for the city 711800 and the county 712600, and 新竹 for the
 * county 711900 and the city 712400. A map keyed by `shortLabel` would keep 18 of the 20 units,
 * with the later record replacing the earlier. The full names do differ, by 市 or 县. Which kind
 * comes first is not fixed: the city leads for 嘉义, the county for 新竹. Both texts of a pair can
 * show at once, since each has its own point, as 嘉义 has [120.4536,23.4815] and [120.2929,23.4586].
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-台湾","provinceName":"台湾","labels":[{"id":"711000","provinceCode":"CN-台湾","cityCode":"711000","name":"台北市","shortLabel":"台北","coordinates":[121.5636,25.0374]},
{"id":"711100","provinceCode":"CN-台湾","cityCode":"711100","name":"台中市","shortLabel":"台中","coordinates":[120.6482,24.1632]},
{"id":"711200","provinceCode":"CN-台湾","cityCode":"711200","name":"基隆市","shortLabel":"基隆","coordinates":[121.7448,25.1316]},
{"id":"711300","provinceCode":"CN-台湾","cityCode":"711300","name":"台南市","shortLabel":"台南","coordinates":[120.1848,22.9912]},
{"id":"711400","provinceCode":"CN-台湾","cityCode":"711400","name":"高雄市","shortLabel":"高雄","coordinates":[120.3123,22.6201]},
{"id":"711500","provinceCode":"CN-台湾","cityCode":"711500","name":"新北市","shortLabel":"新北","coordinates":[121.4657,25.0119]},
{"id":"711600","provinceCode":"CN-台湾","cityCode":"711600","name":"宜兰县","shortLabel":"宜兰","coordinates":[121.7631,24.7314]},
{"id":"711700","provinceCode":"CN-台湾","cityCode":"711700","name":"桃园市","shortLabel":"桃园","coordinates":[121.3011,24.9936]},
{"id":"711800","provinceCode":"CN-台湾","cityCode":"711800","name":"嘉义市","shortLabel":"嘉义","coordinates":[120.4536,23.4815]},
{"id":"711900","provinceCode":"CN-台湾","cityCode":"711900","name":"新竹县","shortLabel":"新竹","coordinates":[121.0129,24.8269]},
{"id":"712000","provinceCode":"CN-台湾","cityCode":"712000","name":"苗栗县","shortLabel":"苗栗","coordinates":[120.8206,24.5644]},
{"id":"712200","provinceCode":"CN-台湾","cityCode":"712200","name":"南投县","shortLabel":"南投","coordinates":[120.6905,23.9027]},
{"id":"712300","provinceCode":"CN-台湾","cityCode":"712300","name":"彰化县","shortLabel":"彰化","coordinates":[120.5446,24.0757]},
{"id":"712400","provinceCode":"CN-台湾","cityCode":"712400","name":"新竹市","shortLabel":"新竹","coordinates":[120.9689,24.8062]},
{"id":"712500","provinceCode":"CN-台湾","cityCode":"712500","name":"云林县","shortLabel":"云林","coordinates":[120.5301,23.6964]},
{"id":"712600","provinceCode":"CN-台湾","cityCode":"712600","name":"嘉义县","shortLabel":"嘉义","coordinates":[120.2929,23.4586]},
{"id":"712900","provinceCode":"CN-台湾","cityCode":"712900","name":"屏东县","shortLabel":"屏东","coordinates":[120.4877,22.6833]},
{"id":"713000","provinceCode":"CN-台湾","cityCode":"713000","name":"花莲县","shortLabel":"花莲","coordinates":[121.6206,23.9913]},
{"id":"713100","provinceCode":"CN-台湾","cityCode":"713100","name":"台东县","shortLabel":"台东","coordinates":[121.1506,22.7553]},
{"id":"713200","provinceCode":"CN-台湾","cityCode":"713200","name":"澎湖县","shortLabel":"澎湖","coordinates":[119.5707,23.5673]}]}`);

/**
 * Anyone searching `labels` by text should expect more than one match: `find` on 新竹 stops at
 * 711900 and never reaches 712400.
 */
export default PROVINCE_CITY_LABEL_ATLAS;
