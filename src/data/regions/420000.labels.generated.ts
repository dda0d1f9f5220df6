// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * Makes the 17 labels of 湖北 available, mixing several kinds of unit in one flat list. After the
 * cities up to 421300 come 422800, the prefecture shortened to 恩施, and then 429004, 429005, 429006
 * and 429021. Those last four share the digits 4290, so a key cut to four digits would merge 仙桃,
 * 潜江, 天门 and 神农架. Keep all six digits. The code 420400 is absent between 十堰 and 宜昌.
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-湖北","provinceName":"湖北","labels":[{"id":"420100","provinceCode":"CN-湖北","cityCode":"420100","name":"武汉市","shortLabel":"武汉","coordinates":[114.3046,30.5934]},
{"id":"420200","provinceCode":"CN-湖北","cityCode":"420200","name":"黄石市","shortLabel":"黄石","coordinates":[115.039,30.2011]},
{"id":"420300","provinceCode":"CN-湖北","cityCode":"420300","name":"十堰市","shortLabel":"十堰","coordinates":[110.7989,32.6291]},
{"id":"420500","provinceCode":"CN-湖北","cityCode":"420500","name":"宜昌市","shortLabel":"宜昌","coordinates":[111.287,30.6922]},
{"id":"420600","provinceCode":"CN-湖北","cityCode":"420600","name":"襄阳市","shortLabel":"襄阳","coordinates":[112.1217,32.0102]},
{"id":"420700","provinceCode":"CN-湖北","cityCode":"420700","name":"鄂州市","shortLabel":"鄂州","coordinates":[114.895,30.3911]},
{"id":"420800","provinceCode":"CN-湖北","cityCode":"420800","name":"荆门市","shortLabel":"荆门","coordinates":[112.199,31.0354]},
{"id":"420900","provinceCode":"CN-湖北","cityCode":"420900","name":"孝感市","shortLabel":"孝感","coordinates":[113.957,30.9183]},
{"id":"421000","provinceCode":"CN-湖北","cityCode":"421000","name":"荆州市","shortLabel":"荆州","coordinates":[112.2414,30.3363]},
{"id":"421100","provinceCode":"CN-湖北","cityCode":"421100","name":"黄冈市","shortLabel":"黄冈","coordinates":[114.8724,30.4537]},
{"id":"421200","provinceCode":"CN-湖北","cityCode":"421200","name":"咸宁市","shortLabel":"咸宁","coordinates":[114.3226,29.8413]},
{"id":"421300","provinceCode":"CN-湖北","cityCode":"421300","name":"随州市","shortLabel":"随州","coordinates":[113.3823,31.6903]},
{"id":"422800","provinceCode":"CN-湖北","cityCode":"422800","name":"恩施土家族苗族自治州","shortLabel":"恩施","coordinates":[109.4881,30.2721]},
{"id":"429004","provinceCode":"CN-湖北","cityCode":"429004","name":"仙桃市","shortLabel":"仙桃","coordinates":[113.443,30.3284]},
{"id":"429005","provinceCode":"CN-湖北","cityCode":"429005","name":"潜江市","shortLabel":"潜江","coordinates":[112.9003,30.402]},
{"id":"429006","provinceCode":"CN-湖北","cityCode":"429006","name":"天门市","shortLabel":"天门","coordinates":[113.1665,30.6637]},
{"id":"429021","provinceCode":"CN-湖北","cityCode":"429021","name":"神农架林区","shortLabel":"神农架","coordinates":[110.6759,31.7451]}]}`);

/**
 * Nothing here marks which kind of unit a label stands for; callers that need to tell them apart
 * have only the code and the full name.
 */
export default PROVINCE_CITY_LABEL_ATLAS;
