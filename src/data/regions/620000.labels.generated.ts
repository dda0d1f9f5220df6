// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * 嘉峪关 [98.2882,39.7732] and 酒泉 [98.4943,39.7334] are separate units although their labels stand
 * just 0.2061 degrees of longitude and 0.0398 of latitude apart; merging near points would lose
 * one. Their codes, 620200 and 620900, are far apart in the list, so neighbours in the array are
 * not neighbours on the map. The twelve cities run from 620100 to 621200, and the two autonomous
 * prefectures follow as 622900 and 623000.
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-甘肃","provinceName":"甘肃","labels":[{"id":"620100","provinceCode":"CN-甘肃","cityCode":"620100","name":"兰州市","shortLabel":"兰州","coordinates":[103.8342,36.0608]},
{"id":"620200","provinceCode":"CN-甘肃","cityCode":"620200","name":"嘉峪关市","shortLabel":"嘉峪关","coordinates":[98.2882,39.7732]},
{"id":"620300","provinceCode":"CN-甘肃","cityCode":"620300","name":"金昌市","shortLabel":"金昌","coordinates":[102.188,38.5215]},
{"id":"620400","provinceCode":"CN-甘肃","cityCode":"620400","name":"白银市","shortLabel":"白银","coordinates":[104.1389,36.5451]},
{"id":"620500","provinceCode":"CN-甘肃","cityCode":"620500","name":"天水市","shortLabel":"天水","coordinates":[105.7248,34.5815]},
{"id":"620600","provinceCode":"CN-甘肃","cityCode":"620600","name":"武威市","shortLabel":"武威","coordinates":[102.6378,37.929]},
{"id":"620700","provinceCode":"CN-甘肃","cityCode":"620700","name":"张掖市","shortLabel":"张掖","coordinates":[100.4499,38.9248]},
{"id":"620800","provinceCode":"CN-甘肃","cityCode":"620800","name":"平凉市","shortLabel":"平凉","coordinates":[106.6649,35.5424]},
{"id":"620900","provinceCode":"CN-甘肃","cityCode":"620900","name":"酒泉市","shortLabel":"酒泉","coordinates":[98.4943,39.7334]},
{"id":"621000","provinceCode":"CN-甘肃","cityCode":"621000","name":"庆阳市","shortLabel":"庆阳","coordinates":[107.6434,35.7095]},
{"id":"621100","provinceCode":"CN-甘肃","cityCode":"621100","name":"定西市","shortLabel":"定西","coordinates":[104.5923,35.6079]},
{"id":"621200","provinceCode":"CN-甘肃","cityCode":"621200","name":"陇南市","shortLabel":"陇南","coordinates":[104.9603,33.3702]},
{"id":"622900","provinceCode":"CN-甘肃","cityCode":"622900","name":"临夏回族自治州","shortLabel":"临夏","coordinates":[103.2104,35.6018]},
{"id":"623000","provinceCode":"CN-甘肃","cityCode":"623000","name":"甘南藏族自治州","shortLabel":"甘南","coordinates":[102.9117,34.9833]}]}`);

/**
 * Importers share this one array, and its type is not readonly: sorting `labels` in place, say by
 * longitude, would reorder it for all of them. Copy it first.
 */
export default PROVINCE_CITY_LABEL_ATLAS;
