// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * Twelve of the 26 units, 659001 to 659012, have codes that don't end in 00. Cutting a code to its
 * first four digits would fold them all into 6590, so compare the full six. Short labels can't be
 * worked out from names either: 昌吉 opens 昌吉回族自治州, but 博州, 巴州 and 克州 join the first character of a
 * long name to its last, as in 博尔塔拉蒙古自治州. 哈密 [93.5151,42.8193] and 新星 [93.7483,42.797] stand
 * 0.2332 degrees of longitude and 0.0223 of latitude apart, yet are units of their own, 650500 and
 * 659011.
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-新疆","provinceName":"新疆","labels":[{"id":"650100","provinceCode":"CN-新疆","cityCode":"650100","name":"乌鲁木齐市","shortLabel":"乌鲁木齐","coordinates":[87.6168,43.8254]},
{"id":"650200","provinceCode":"CN-新疆","cityCode":"650200","name":"克拉玛依市","shortLabel":"克拉玛依","coordinates":[84.8892,45.5777]},
{"id":"650400","provinceCode":"CN-新疆","cityCode":"650400","name":"吐鲁番市","shortLabel":"吐鲁番","coordinates":[89.1904,42.9507]},
{"id":"650500","provinceCode":"CN-新疆","cityCode":"650500","name":"哈密市","shortLabel":"哈密","coordinates":[93.5151,42.8193]},
{"id":"652300","provinceCode":"CN-新疆","cityCode":"652300","name":"昌吉回族自治州","shortLabel":"昌吉","coordinates":[90.5169,44.27]},
{"id":"652700","provinceCode":"CN-新疆","cityCode":"652700","name":"博尔塔拉蒙古自治州","shortLabel":"博州","coordinates":[82.0664,44.906]},
{"id":"652800","provinceCode":"CN-新疆","cityCode":"652800","name":"巴音郭楞蒙古自治州","shortLabel":"巴州","coordinates":[86.1453,41.7641]},
{"id":"652900","provinceCode":"CN-新疆","cityCode":"652900","name":"阿克苏地区","shortLabel":"阿克苏","coordinates":[80.2567,41.1744]},
{"id":"653000","provinceCode":"CN-新疆","cityCode":"653000","name":"克孜勒苏柯尔克孜自治州","shortLabel":"克州","coordinates":[76.1682,39.7162]},
{"id":"653100","provinceCode":"CN-新疆","cityCode":"653100","name":"喀什地区","shortLabel":"喀什","coordinates":[75.9906,39.4702]},
{"id":"653200","provinceCode":"CN-新疆","cityCode":"653200","name":"和田地区","shortLabel":"和田","coordinates":[79.9217,37.1144]},
{"id":"654000","provinceCode":"CN-新疆","cityCode":"654000","name":"伊犁哈萨克自治州","shortLabel":"伊犁","coordinates":[81.3237,43.9171]},
{"id":"654200","provinceCode":"CN-新疆","cityCode":"654200","name":"塔城地区","shortLabel":"塔城","coordinates":[82.9803,46.7454]},
{"id":"654300","provinceCode":"CN-新疆","cityCode":"654300","name":"阿勒泰地区","shortLabel":"阿勒泰","coordinates":[88.1409,47.8452]},
{"id":"659001","provinceCode":"CN-新疆","cityCode":"659001","name":"石河子市","shortLabel":"石河子","coordinates":[86.0804,44.3054]},
{"id":"659002","provinceCode":"CN-新疆","cityCode":"659002","name":"阿拉尔市","shortLabel":"阿拉尔","coordinates":[81.2805,40.5472]},
{"id":"659003","provinceCode":"CN-新疆","cityCode":"659003","name":"图木舒克市","shortLabel":"图木舒克","coordinates":[79.075,39.8678]},
{"id":"659004","provinceCode":"CN-新疆","cityCode":"659004","name":"五家渠市","shortLabel":"五家渠","coordinates":[87.5429,44.1665]},
{"id":"659005","provinceCode":"CN-新疆","cityCode":"659005","name":"北屯市","shortLabel":"北屯","coordinates":[87.8344,47.3267]},
{"id":"659006","provinceCode":"CN-新疆","cityCode":"659006","name":"铁门关市","shortLabel":"铁门关","coordinates":[85.6703,41.863]},
{"id":"659007","provinceCode":"CN-新疆","cityCode":"659007","name":"双河市","shortLabel":"双河","coordinates":[82.3676,44.8301]},
{"id":"659008","provinceCode":"CN-新疆","cityCode":"659008","name":"可克达拉市","shortLabel":"可克达拉","coordinates":[80.606,43.9132]},
{"id":"659009","provinceCode":"CN-新疆","cityCode":"659009","name":"昆玉市","shortLabel":"昆玉","coordinates":[78.4718,37.7178]},
{"id":"659010","provinceCode":"CN-新疆","cityCode":"659010","name":"胡杨河市","shortLabel":"胡杨河","coordinates":[84.8276,44.6929]},
{"id":"659011","provinceCode":"CN-新疆","cityCode":"659011","name":"新星市","shortLabel":"新星","coordinates":[93.7483,42.797]},
{"id":"659012","provinceCode":"CN-新疆","cityCode":"659012","name":"白杨市","shortLabel":"白杨","coordinates":[82.4572,45.8545]}]}`);

/**
 * The order of the array is that of the codes, not of size, kind or place: the prefecture 654300
 * is followed directly by the city 659001, whose label lies more than three degrees further south.
 * Code that draws labels in array order and drops those that collide would thus favour low codes,
 * keeping 哈密 over 新星.
 */
export default PROVINCE_CITY_LABEL_ATLAS;
