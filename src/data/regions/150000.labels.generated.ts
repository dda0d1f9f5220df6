// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * Labels for the 12 divisions of 内蒙古: nine cities, 150100 to 150900, then three leagues, 152200,
 * 152500 and 152900. Names therefore end in 市 or 盟, and `shortLabel` drops either, as 兴安盟 becomes
 * 兴安. The points lie far apart, with longitudes from 105.7291 to 122.2433 and latitudes from
 * 38.8516 to 49.1665, so a map view sized for 北京, where the longitudes span little more than one
 * degree, would miss most of them.
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-内蒙古","provinceName":"内蒙古","labels":[{"id":"150100","provinceCode":"CN-内蒙古","cityCode":"150100","name":"呼和浩特市","shortLabel":"呼和浩特","coordinates":[111.7488,40.8421]},
{"id":"150200","provinceCode":"CN-内蒙古","cityCode":"150200","name":"包头市","shortLabel":"包头","coordinates":[109.9531,40.6213]},
{"id":"150300","provinceCode":"CN-内蒙古","cityCode":"150300","name":"乌海市","shortLabel":"乌海","coordinates":[106.7942,39.655]},
{"id":"150400","provinceCode":"CN-内蒙古","cityCode":"150400","name":"赤峰市","shortLabel":"赤峰","coordinates":[118.8876,42.2569]},
{"id":"150500","provinceCode":"CN-内蒙古","cityCode":"150500","name":"通辽市","shortLabel":"通辽","coordinates":[122.2433,43.6536]},
{"id":"150600","provinceCode":"CN-内蒙古","cityCode":"150600","name":"鄂尔多斯市","shortLabel":"鄂尔多斯","coordinates":[109.7825,39.6087]},
{"id":"150700","provinceCode":"CN-内蒙古","cityCode":"150700","name":"呼伦贝尔市","shortLabel":"呼伦贝尔","coordinates":[119.7785,49.1665]},
{"id":"150800","provinceCode":"CN-内蒙古","cityCode":"150800","name":"巴彦淖尔市","shortLabel":"巴彦淖尔","coordinates":[107.3878,40.743]},
{"id":"150900","provinceCode":"CN-内蒙古","cityCode":"150900","name":"乌兰察布市","shortLabel":"乌兰察布","coordinates":[113.1322,40.9945]},
{"id":"152200","provinceCode":"CN-内蒙古","cityCode":"152200","name":"兴安盟","shortLabel":"兴安","coordinates":[122.0378,46.0824]},
{"id":"152500","provinceCode":"CN-内蒙古","cityCode":"152500","name":"锡林郭勒盟","shortLabel":"锡林郭勒","coordinates":[116.0474,43.9332]},
{"id":"152900","provinceCode":"CN-内蒙古","cityCode":"152900","name":"阿拉善盟","shortLabel":"阿拉善","coordinates":[105.7291,38.8516]}]}`);

/**
 * Available only after the parse above has succeeded: if the text were malformed, loading the
 * module would fail and neither export could be used.
 */
export default PROVINCE_CITY_LABEL_ATLAS;
