// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * The backquotes make this a template literal, which is evaluated before `JSON.parse` sees it: a
 * backslash in a record would need doubling, and a dollar sign followed by a brace would start an
 * expression. The records hold neither. Each one repeats the province's code, so a label taken out
 * of the array still tells where it belongs; "CN-云南" is also what `provinceKey('云南')` returns.
 * Numbers carry at most four decimals, and JSON drops closing zeros, so 西双版纳 has [100.797,22.009].
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-云南","provinceName":"云南","labels":[{"id":"530100","provinceCode":"CN-云南","cityCode":"530100","name":"昆明市","shortLabel":"昆明","coordinates":[102.8337,24.8815]},
{"id":"530300","provinceCode":"CN-云南","cityCode":"530300","name":"曲靖市","shortLabel":"曲靖","coordinates":[103.7963,25.4909]},
{"id":"530400","provinceCode":"CN-云南","cityCode":"530400","name":"玉溪市","shortLabel":"玉溪","coordinates":[102.5267,24.3468]},
{"id":"530500","provinceCode":"CN-云南","cityCode":"530500","name":"保山市","shortLabel":"保山","coordinates":[99.1615,25.112]},
{"id":"530600","provinceCode":"CN-云南","cityCode":"530600","name":"昭通市","shortLabel":"昭通","coordinates":[103.7171,27.3382]},
{"id":"530700","provinceCode":"CN-云南","cityCode":"530700","name":"丽江市","shortLabel":"丽江","coordinates":[100.2259,26.8552]},
{"id":"530800","provinceCode":"CN-云南","cityCode":"530800","name":"普洱市","shortLabel":"普洱","coordinates":[100.966,22.8252]},
{"id":"530900","provinceCode":"CN-云南","cityCode":"530900","name":"临沧市","shortLabel":"临沧","coordinates":[100.0888,23.8842]},
{"id":"532300","provinceCode":"CN-云南","cityCode":"532300","name":"楚雄彝族自治州","shortLabel":"楚雄","coordinates":[101.5283,25.0457]},
{"id":"532500","provinceCode":"CN-云南","cityCode":"532500","name":"红河哈尼族彝族自治州","shortLabel":"红河","coordinates":[103.3749,23.3631]},
{"id":"532600","provinceCode":"CN-云南","cityCode":"532600","name":"文山壮族苗族自治州","shortLabel":"文山","coordinates":[104.2157,23.401]},
{"id":"532800","provinceCode":"CN-云南","cityCode":"532800","name":"西双版纳傣族自治州","shortLabel":"西双版纳","coordinates":[100.797,22.009]},
{"id":"532900","provinceCode":"CN-云南","cityCode":"532900","name":"大理白族自治州","shortLabel":"大理","coordinates":[100.2676,25.6065]},
{"id":"533100","provinceCode":"CN-云南","cityCode":"533100","name":"德宏傣族景颇族自治州","shortLabel":"德宏","coordinates":[98.5856,24.4331]},
{"id":"533300","provinceCode":"CN-云南","cityCode":"533300","name":"怒江傈僳族自治州","shortLabel":"怒江","coordinates":[98.8566,25.8176]},
{"id":"533400","provinceCode":"CN-云南","cityCode":"533400","name":"迪庆藏族自治州","shortLabel":"迪庆","coordinates":[99.7021,27.8191]}]}`);

/**
 * Sixteen labels reach an importer by this name, in ascending order of code, from 530100 to 533400
 * with 530200 absent.
 */
export default PROVINCE_CITY_LABEL_ATLAS;
