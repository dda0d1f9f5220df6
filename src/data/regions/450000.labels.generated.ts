// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * Parses to the province header of 广西 and 14 city labels, with codes that rise evenly from 450100
 * to 451400. The header uses the short province name, and the same text follows the CN- prefix in
 * provinceCode. All names end in 市, and removing it gives the short label, as in 防城港市 to 防城港. The
 * characters are written directly, not as escapes, so the source has to be read and saved as UTF-8
 * for names and province codes to survive.
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-广西","provinceName":"广西","labels":[{"id":"450100","provinceCode":"CN-广西","cityCode":"450100","name":"南宁市","shortLabel":"南宁","coordinates":[108.3664,22.8177]},
{"id":"450200","provinceCode":"CN-广西","cityCode":"450200","name":"柳州市","shortLabel":"柳州","coordinates":[109.4281,24.3264]},
{"id":"450300","provinceCode":"CN-广西","cityCode":"450300","name":"桂林市","shortLabel":"桂林","coordinates":[110.1798,25.2356]},
{"id":"450400","provinceCode":"CN-广西","cityCode":"450400","name":"梧州市","shortLabel":"梧州","coordinates":[111.279,23.4767]},
{"id":"450500","provinceCode":"CN-广西","cityCode":"450500","name":"北海市","shortLabel":"北海","coordinates":[109.1205,21.4819]},
{"id":"450600","provinceCode":"CN-广西","cityCode":"450600","name":"防城港市","shortLabel":"防城港","coordinates":[108.3547,21.6867]},
{"id":"450700","provinceCode":"CN-广西","cityCode":"450700","name":"钦州市","shortLabel":"钦州","coordinates":[108.6544,21.9809]},
{"id":"450800","provinceCode":"CN-广西","cityCode":"450800","name":"贵港市","shortLabel":"贵港","coordinates":[109.5989,23.1118]},
{"id":"450900","provinceCode":"CN-广西","cityCode":"450900","name":"玉林市","shortLabel":"玉林","coordinates":[110.181,22.654]},
{"id":"451000","provinceCode":"CN-广西","cityCode":"451000","name":"百色市","shortLabel":"百色","coordinates":[106.6187,23.9031]},
{"id":"451100","provinceCode":"CN-广西","cityCode":"451100","name":"贺州市","shortLabel":"贺州","coordinates":[111.5672,24.4042]},
{"id":"451200","provinceCode":"CN-广西","cityCode":"451200","name":"河池市","shortLabel":"河池","coordinates":[108.6365,24.485]},
{"id":"451300","provinceCode":"CN-广西","cityCode":"451300","name":"来宾市","shortLabel":"来宾","coordinates":[109.2212,23.7501]},
{"id":"451400","provinceCode":"CN-广西","cityCode":"451400","name":"崇左市","shortLabel":"崇左","coordinates":[107.365,22.3771]}]}`);

/**
 * Type-only imports vanish when compiled, so at run time this module needs just its own text to
 * produce the exported object.
 */
export default PROVINCE_CITY_LABEL_ATLAS;
