// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * Longitude comes first in each pair. 安顺 [105.9476,26.2531] and 黔南 [107.5223,26.2531] have exactly
 * the same latitude, so the second number alone can't tell units apart. The codes run from 520100
 * to 520600, then jump to 522300, 522600 and 522700 for the autonomous prefectures. Their short
 * labels cut more than one character: 黔西南布依族苗族自治州 becomes 黔西南.
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-贵州","provinceName":"贵州","labels":[{"id":"520100","provinceCode":"CN-贵州","cityCode":"520100","name":"贵阳市","shortLabel":"贵阳","coordinates":[106.6282,26.6467]},
{"id":"520200","provinceCode":"CN-贵州","cityCode":"520200","name":"六盘水市","shortLabel":"六盘水","coordinates":[104.8304,26.5925]},
{"id":"520300","provinceCode":"CN-贵州","cityCode":"520300","name":"遵义市","shortLabel":"遵义","coordinates":[107.0319,27.7219]},
{"id":"520400","provinceCode":"CN-贵州","cityCode":"520400","name":"安顺市","shortLabel":"安顺","coordinates":[105.9476,26.2531]},
{"id":"520500","provinceCode":"CN-贵州","cityCode":"520500","name":"毕节市","shortLabel":"毕节","coordinates":[105.2915,27.2836]},
{"id":"520600","provinceCode":"CN-贵州","cityCode":"520600","name":"铜仁市","shortLabel":"铜仁","coordinates":[109.1895,27.7316]},
{"id":"522300","provinceCode":"CN-贵州","cityCode":"522300","name":"黔西南布依族苗族自治州","shortLabel":"黔西南","coordinates":[104.9064,25.0877]},
{"id":"522600","provinceCode":"CN-贵州","cityCode":"522600","name":"黔东南苗族侗族自治州","shortLabel":"黔东南","coordinates":[107.9828,26.5838]},
{"id":"522700","provinceCode":"CN-贵州","cityCode":"522700","name":"黔南布依族苗族自治州","shortLabel":"黔南","coordinates":[107.5223,26.2531]}]}`);

/**
 * Refers to the atlas parsed above, so importing both names still costs one parse.
 */
export default PROVINCE_CITY_LABEL_ATLAS;
