// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * Holds the 14 city labels of 辽宁 as one object, parsed from JSON text when the module is first
 * loaded, so malformed text would throw at import and not at first use. JSON.parse returns any,
 * which means the annotation gives callers a type but checks nothing in the data. Codes run from
 * 210100 to 211400 in steps of 100, and id repeats cityCode in each label. Coordinates are
 * longitude first, then latitude: 沈阳 is [123.4647,41.6776].
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-辽宁","provinceName":"辽宁","labels":[{"id":"210100","provinceCode":"CN-辽宁","cityCode":"210100","name":"沈阳市","shortLabel":"沈阳","coordinates":[123.4647,41.6776]},
{"id":"210200","provinceCode":"CN-辽宁","cityCode":"210200","name":"大连市","shortLabel":"大连","coordinates":[121.6148,38.914]},
{"id":"210300","provinceCode":"CN-辽宁","cityCode":"210300","name":"鞍山市","shortLabel":"鞍山","coordinates":[122.9942,41.1082]},
{"id":"210400","provinceCode":"CN-辽宁","cityCode":"210400","name":"抚顺市","shortLabel":"抚顺","coordinates":[123.9571,41.8813]},
{"id":"210500","provinceCode":"CN-辽宁","cityCode":"210500","name":"本溪市","shortLabel":"本溪","coordinates":[123.685,41.4868]},
{"id":"210600","provinceCode":"CN-辽宁","cityCode":"210600","name":"丹东市","shortLabel":"丹东","coordinates":[124.3544,40.0006]},
{"id":"210700","provinceCode":"CN-辽宁","cityCode":"210700","name":"锦州市","shortLabel":"锦州","coordinates":[121.1269,41.0961]},
{"id":"210800","provinceCode":"CN-辽宁","cityCode":"210800","name":"营口市","shortLabel":"营口","coordinates":[122.2191,40.625]},
{"id":"210900","provinceCode":"CN-辽宁","cityCode":"210900","name":"阜新市","shortLabel":"阜新","coordinates":[121.6701,42.022]},
{"id":"211000","provinceCode":"CN-辽宁","cityCode":"211000","name":"辽阳市","shortLabel":"辽阳","coordinates":[123.2397,41.2674]},
{"id":"211100","provinceCode":"CN-辽宁","cityCode":"211100","name":"盘锦市","shortLabel":"盘锦","coordinates":[122.1707,40.7196]},
{"id":"211200","provinceCode":"CN-辽宁","cityCode":"211200","name":"铁岭市","shortLabel":"铁岭","coordinates":[123.726,42.2237]},
{"id":"211300","provinceCode":"CN-辽宁","cityCode":"211300","name":"朝阳市","shortLabel":"朝阳","coordinates":[120.4888,41.6019]},
{"id":"211400","provinceCode":"CN-辽宁","cityCode":"211400","name":"葫芦岛市","shortLabel":"葫芦岛","coordinates":[120.8368,40.711]}]}`);

/**
 * Both exports point to the same parsed object, so a change made through one import shows up
 * through the other.
 */
export default PROVINCE_CITY_LABEL_ATLAS;
