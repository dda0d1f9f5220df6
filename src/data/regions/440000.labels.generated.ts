// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * Brings together 21 labels for 广东, the codes falling into three runs: 440100 to 440900, 441200 to
 * 442000, and 445100 to 445300. That makes 9 + 9 + 3 entries, and subtracting the first code from
 * the last says nothing about the count. Some neighbours are near each other: 广州 at
 * [113.2645,23.1301] and 佛山 at [113.1216,23.0214] are 0.1429 degrees apart in longitude and 0.1087
 * in latitude, so their texts may overlap on a map drawn at a small scale. Each pair is a plain
 * two-number array.
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-广东","provinceName":"广东","labels":[{"id":"440100","provinceCode":"CN-广东","cityCode":"440100","name":"广州市","shortLabel":"广州","coordinates":[113.2645,23.1301]},
{"id":"440200","provinceCode":"CN-广东","cityCode":"440200","name":"韶关市","shortLabel":"韶关","coordinates":[113.5973,24.811]},
{"id":"440300","provinceCode":"CN-广东","cityCode":"440300","name":"深圳市","shortLabel":"深圳","coordinates":[114.0579,22.5435]},
{"id":"440400","provinceCode":"CN-广东","cityCode":"440400","name":"珠海市","shortLabel":"珠海","coordinates":[113.2607,22.1607]},
{"id":"440500","provinceCode":"CN-广东","cityCode":"440500","name":"汕头市","shortLabel":"汕头","coordinates":[116.682,23.3542]},
{"id":"440600","provinceCode":"CN-广东","cityCode":"440600","name":"佛山市","shortLabel":"佛山","coordinates":[113.1216,23.0214]},
{"id":"440700","provinceCode":"CN-广东","cityCode":"440700","name":"江门市","shortLabel":"江门","coordinates":[113.0815,22.5789]},
{"id":"440800","provinceCode":"CN-广东","cityCode":"440800","name":"湛江市","shortLabel":"湛江","coordinates":[110.3575,21.2701]},
{"id":"440900","provinceCode":"CN-广东","cityCode":"440900","name":"茂名市","shortLabel":"茂名","coordinates":[110.9255,21.6627]},
{"id":"441200","provinceCode":"CN-广东","cityCode":"441200","name":"肇庆市","shortLabel":"肇庆","coordinates":[112.4652,23.0477]},
{"id":"441300","provinceCode":"CN-广东","cityCode":"441300","name":"惠州市","shortLabel":"惠州","coordinates":[114.4156,23.1124]},
{"id":"441400","provinceCode":"CN-广东","cityCode":"441400","name":"梅州市","shortLabel":"梅州","coordinates":[116.122,24.2888]},
{"id":"441500","provinceCode":"CN-广东","cityCode":"441500","name":"汕尾市","shortLabel":"汕尾","coordinates":[115.3756,22.7872]},
{"id":"441600","provinceCode":"CN-广东","cityCode":"441600","name":"河源市","shortLabel":"河源","coordinates":[114.7002,23.7443]},
{"id":"441700","provinceCode":"CN-广东","cityCode":"441700","name":"阳江市","shortLabel":"阳江","coordinates":[111.9834,21.8569]},
{"id":"441800","provinceCode":"CN-广东","cityCode":"441800","name":"清远市","shortLabel":"清远","coordinates":[113.0561,23.6821]},
{"id":"441900","provinceCode":"CN-广东","cityCode":"441900","name":"东莞市","shortLabel":"东莞","coordinates":[113.7519,23.021]},
{"id":"442000","provinceCode":"CN-广东","cityCode":"442000","name":"中山市","shortLabel":"中山","coordinates":[113.3925,22.517]},
{"id":"445100","provinceCode":"CN-广东","cityCode":"445100","name":"潮州市","shortLabel":"潮州","coordinates":[116.6219,23.6577]},
{"id":"445200","provinceCode":"CN-广东","cityCode":"445200","name":"揭阳市","shortLabel":"揭阳","coordinates":[116.3727,23.551]},
{"id":"445300","provinceCode":"CN-广东","cityCode":"445300","name":"云浮市","shortLabel":"云浮","coordinates":[112.0448,22.9146]}]}`);

/**
 * Use labels.length for the number of entries, 21 here, and go through the array itself rather
 * than through a range of codes, because 441000 and 441100 have no label.
 */
export default PROVINCE_CITY_LABEL_ATLAS;
