// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * Labels for the 11 cities of 山西, from 140100 to 141100 without a gap, each `shortLabel` being the
 * name without 市. The text is a template literal, which JavaScript reads before `JSON.parse` does:
 * a backslash, a backtick or a dollar sign with a brace in a name would need escaping first.
 * Coordinates are plain numbers without closing zeros, so 晋中 has the latitude 37.688 beside others
 * with four decimals.
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-山西","provinceName":"山西","labels":[{"id":"140100","provinceCode":"CN-山西","cityCode":"140100","name":"太原市","shortLabel":"太原","coordinates":[112.5497,37.8705]},
{"id":"140200","provinceCode":"CN-山西","cityCode":"140200","name":"大同市","shortLabel":"大同","coordinates":[113.3667,40.0971]},
{"id":"140300","provinceCode":"CN-山西","cityCode":"140300","name":"阳泉市","shortLabel":"阳泉","coordinates":[113.5804,37.8571]},
{"id":"140400","provinceCode":"CN-山西","cityCode":"140400","name":"长治市","shortLabel":"长治","coordinates":[113.1174,36.1951]},
{"id":"140500","provinceCode":"CN-山西","cityCode":"140500","name":"晋城市","shortLabel":"晋城","coordinates":[112.852,35.4913]},
{"id":"140600","provinceCode":"CN-山西","cityCode":"140600","name":"朔州市","shortLabel":"朔州","coordinates":[112.4329,39.3317]},
{"id":"140700","provinceCode":"CN-山西","cityCode":"140700","name":"晋中市","shortLabel":"晋中","coordinates":[112.7526,37.688]},
{"id":"140800","provinceCode":"CN-山西","cityCode":"140800","name":"运城市","shortLabel":"运城","coordinates":[111.0071,35.0267]},
{"id":"140900","provinceCode":"CN-山西","cityCode":"140900","name":"忻州市","shortLabel":"忻州","coordinates":[112.7341,38.416]},
{"id":"141000","provinceCode":"CN-山西","cityCode":"141000","name":"临汾市","shortLabel":"临汾","coordinates":[111.5193,36.0886]},
{"id":"141100","provinceCode":"CN-山西","cityCode":"141100","name":"吕梁市","shortLabel":"吕梁","coordinates":[111.1445,37.519]}]}`);

/**
 * The parsed object itself, not a copy, so comparing it by identity with the named export holds.
 */
export default PROVINCE_CITY_LABEL_ATLAS;
