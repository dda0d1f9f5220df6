// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * The units are the 18 districts, so short labels mostly keep their 区: without it 东区 or 南区 would
 * be a single character. 九龙城区 is the exception, shortened to 九龙, so don't strip or add 区 by rule.
 * All the points fit within 0.3326 degrees of longitude and 0.2463 of latitude, which makes the
 * decimals matter: rounded to one place, 中西区 [114.1645,22.2762] and 湾仔区 [114.1774,22.2774] would
 * both become [114.2,22.3].
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-香港","provinceName":"香港","labels":[{"id":"811100","provinceCode":"CN-香港","cityCode":"811100","name":"中西区","shortLabel":"中西区","coordinates":[114.1645,22.2762]},
{"id":"811200","provinceCode":"CN-香港","cityCode":"811200","name":"湾仔区","shortLabel":"湾仔区","coordinates":[114.1774,22.2774]},
{"id":"811300","provinceCode":"CN-香港","cityCode":"811300","name":"东区","shortLabel":"东区","coordinates":[114.2291,22.2814]},
{"id":"811400","provinceCode":"CN-香港","cityCode":"811400","name":"南区","shortLabel":"南区","coordinates":[114.1609,22.2459]},
{"id":"812100","provinceCode":"CN-香港","cityCode":"812100","name":"油尖旺区","shortLabel":"油尖旺区","coordinates":[114.176,22.3067]},
{"id":"812200","provinceCode":"CN-香港","cityCode":"812200","name":"深水埗区","shortLabel":"深水埗区","coordinates":[114.1686,22.3292]},
{"id":"812300","provinceCode":"CN-香港","cityCode":"812300","name":"九龙城区","shortLabel":"九龙","coordinates":[114.1948,22.309]},
{"id":"812400","provinceCode":"CN-香港","cityCode":"812400","name":"黄大仙区","shortLabel":"黄大仙区","coordinates":[114.1976,22.3392]},
{"id":"812500","provinceCode":"CN-香港","cityCode":"812500","name":"观塘区","shortLabel":"观塘区","coordinates":[114.2347,22.3067]},
{"id":"813100","provinceCode":"CN-香港","cityCode":"813100","name":"葵青区","shortLabel":"葵青区","coordinates":[114.1366,22.3604]},
{"id":"813200","provinceCode":"CN-香港","cityCode":"813200","name":"荃湾区","shortLabel":"荃湾区","coordinates":[114.1202,22.3715]},
{"id":"813300","provinceCode":"CN-香港","cityCode":"813300","name":"屯门区","shortLabel":"屯门区","coordinates":[113.9813,22.3874]},
{"id":"813400","provinceCode":"CN-香港","cityCode":"813400","name":"元朗区","shortLabel":"元朗区","coordinates":[114.0322,22.4424]},
{"id":"813500","provinceCode":"CN-香港","cityCode":"813500","name":"北区","shortLabel":"北区","coordinates":[114.1433,22.4922]},
{"id":"813600","provinceCode":"CN-香港","cityCode":"813600","name":"大埔区","shortLabel":"大埔区","coordinates":[114.1696,22.4483]},
{"id":"813700","provinceCode":"CN-香港","cityCode":"813700","name":"沙田区","shortLabel":"沙田区","coordinates":[114.1919,22.3827]},
{"id":"813800","provinceCode":"CN-香港","cityCode":"813800","name":"西贡区","shortLabel":"西贡区","coordinates":[114.2766,22.379]},
{"id":"813900","provinceCode":"CN-香港","cityCode":"813900","name":"离岛区","shortLabel":"离岛区","coordinates":[113.944,22.2856]}]}`);

/**
 * The codes fall into three runs, from 811100, 812100 and 813100, with 4, 5 and 9 districts. Names
 * such as 东区 and 北区 are also used for districts elsewhere, so keep the code with the text.
 */
export default PROVINCE_CITY_LABEL_ATLAS;
