// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * The text is parsed once, when the module is first evaluated, so malformed JSON throws a
 * SyntaxError at import and not at the first lookup. `JSON.parse` returns `any`: the annotation
 * gives importers a type but checks nothing, and a record with a missing field or a swapped pair
 * would still compile. Line breaks between records are plain JSON whitespace; inside a quoted
 * string one would be an error. The 21 codes ascend with gaps, 510200 and 511200 among them, so a
 * position can't be worked out from a code: 510300 sits at index 1, 510400 at index 2.
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-四川","provinceName":"四川","labels":[{"id":"510100","provinceCode":"CN-四川","cityCode":"510100","name":"成都市","shortLabel":"成都","coordinates":[104.0663,30.573]},
{"id":"510300","provinceCode":"CN-四川","cityCode":"510300","name":"自贡市","shortLabel":"自贡","coordinates":[104.7793,29.3392]},
{"id":"510400","provinceCode":"CN-四川","cityCode":"510400","name":"攀枝花市","shortLabel":"攀枝花","coordinates":[101.7185,26.5824]},
{"id":"510500","provinceCode":"CN-四川","cityCode":"510500","name":"泸州市","shortLabel":"泸州","coordinates":[105.4419,28.871]},
{"id":"510600","provinceCode":"CN-四川","cityCode":"510600","name":"德阳市","shortLabel":"德阳","coordinates":[104.3978,31.1274]},
{"id":"510700","provinceCode":"CN-四川","cityCode":"510700","name":"绵阳市","shortLabel":"绵阳","coordinates":[104.6791,31.4677]},
{"id":"510800","provinceCode":"CN-四川","cityCode":"510800","name":"广元市","shortLabel":"广元","coordinates":[105.844,32.4358]},
{"id":"510900","provinceCode":"CN-四川","cityCode":"510900","name":"遂宁市","shortLabel":"遂宁","coordinates":[105.5926,30.5327]},
{"id":"511000","provinceCode":"CN-四川","cityCode":"511000","name":"内江市","shortLabel":"内江","coordinates":[105.058,29.5802]},
{"id":"511100","provinceCode":"CN-四川","cityCode":"511100","name":"乐山市","shortLabel":"乐山","coordinates":[103.7661,29.5523]},
{"id":"511300","provinceCode":"CN-四川","cityCode":"511300","name":"南充市","shortLabel":"南充","coordinates":[106.1106,30.8372]},
{"id":"511400","provinceCode":"CN-四川","cityCode":"511400","name":"眉山市","shortLabel":"眉山","coordinates":[103.8484,30.0771]},
{"id":"511500","provinceCode":"CN-四川","cityCode":"511500","name":"宜宾市","shortLabel":"宜宾","coordinates":[104.6428,28.7524]},
{"id":"511600","provinceCode":"CN-四川","cityCode":"511600","name":"广安市","shortLabel":"广安","coordinates":[106.6326,30.4564]},
{"id":"511700","provinceCode":"CN-四川","cityCode":"511700","name":"达州市","shortLabel":"达州","coordinates":[107.4678,31.2093]},
{"id":"511800","provinceCode":"CN-四川","cityCode":"511800","name":"雅安市","shortLabel":"雅安","coordinates":[103.0415,30.01]},
{"id":"511900","provinceCode":"CN-四川","cityCode":"511900","name":"巴中市","shortLabel":"巴中","coordinates":[106.7475,31.8679]},
{"id":"512000","provinceCode":"CN-四川","cityCode":"512000","name":"资阳市","shortLabel":"资阳","coordinates":[104.6273,30.1292]},
{"id":"513200","provinceCode":"CN-四川","cityCode":"513200","name":"阿坝藏族羌族自治州","shortLabel":"阿坝","coordinates":[102.2245,31.8994]},
{"id":"513300","provinceCode":"CN-四川","cityCode":"513300","name":"甘孜藏族自治州","shortLabel":"甘孜","coordinates":[101.9623,30.0495]},
{"id":"513400","provinceCode":"CN-四川","cityCode":"513400","name":"凉山彝族自治州","shortLabel":"凉山","coordinates":[102.2677,27.8814]}]}`);

/**
 * The default export is the same object as the named one, not a copy, so a change made through
 * either shows in both. `ProvinceCityLabelModule` marks both names optional, and this module fills
 * both.
 */
export default PROVINCE_CITY_LABEL_ATLAS;
