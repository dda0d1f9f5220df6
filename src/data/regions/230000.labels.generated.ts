// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * Supplies the 13 labels of 黑龙江, built once from the text below during module evaluation. Twelve
 * codes run from 230100 to 231200, and the last is 232700 for 大兴安岭地区, where the short label drops
 * 地区 and not 市. In each pair the first number is the longitude; swapping 哈尔滨 to [45.803,126.535]
 * would give a latitude beyond 90. Numbers carry at most four decimals, and 佳木斯 has 46.8 because
 * JSON numbers need no trailing zeros.
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-黑龙江","provinceName":"黑龙江","labels":[{"id":"230100","provinceCode":"CN-黑龙江","cityCode":"230100","name":"哈尔滨市","shortLabel":"哈尔滨","coordinates":[126.535,45.803]},
{"id":"230200","provinceCode":"CN-黑龙江","cityCode":"230200","name":"齐齐哈尔市","shortLabel":"齐齐哈尔","coordinates":[123.9182,47.3549]},
{"id":"230300","provinceCode":"CN-黑龙江","cityCode":"230300","name":"鸡西市","shortLabel":"鸡西","coordinates":[130.9694,45.2951]},
{"id":"230400","provinceCode":"CN-黑龙江","cityCode":"230400","name":"鹤岗市","shortLabel":"鹤岗","coordinates":[130.2977,47.3507]},
{"id":"230500","provinceCode":"CN-黑龙江","cityCode":"230500","name":"双鸭山市","shortLabel":"双鸭山","coordinates":[131.1416,46.6762]},
{"id":"230600","provinceCode":"CN-黑龙江","cityCode":"230600","name":"大庆市","shortLabel":"大庆","coordinates":[125.1041,46.5895]},
{"id":"230700","provinceCode":"CN-黑龙江","cityCode":"230700","name":"伊春市","shortLabel":"伊春","coordinates":[128.8409,47.7283]},
{"id":"230800","provinceCode":"CN-黑龙江","cityCode":"230800","name":"佳木斯市","shortLabel":"佳木斯","coordinates":[130.3189,46.8]},
{"id":"230900","provinceCode":"CN-黑龙江","cityCode":"230900","name":"七台河市","shortLabel":"七台河","coordinates":[131.003,45.7712]},
{"id":"231000","provinceCode":"CN-黑龙江","cityCode":"231000","name":"牡丹江市","shortLabel":"牡丹江","coordinates":[129.6329,44.5515]},
{"id":"231100","provinceCode":"CN-黑龙江","cityCode":"231100","name":"黑河市","shortLabel":"黑河","coordinates":[127.5282,50.2449]},
{"id":"231200","provinceCode":"CN-黑龙江","cityCode":"231200","name":"绥化市","shortLabel":"绥化","coordinates":[126.9687,46.6541]},
{"id":"232700","provinceCode":"CN-黑龙江","cityCode":"232700","name":"大兴安岭地区","shortLabel":"大兴安岭","coordinates":[123.8024,52.3705]}]}`);

/**
 * The object is not frozen, so code that sorts or edits labels in place changes them for the other
 * importers too.
 */
export default PROVINCE_CITY_LABEL_ATLAS;
