// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * Labels for 12 places in 河北, at the level of cities: the codes end in 00, where those of 北京 and
 * 天津 name single districts. They run from 130100 to 131100 in steps of 100 and then jump to 133100
 * for 雄安新区, so a position in the list can't be worked out from a code. That entry also drops two
 * characters for its `shortLabel`, 雄安, where the others drop only 市.
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-河北","provinceName":"河北","labels":[{"id":"130100","provinceCode":"CN-河北","cityCode":"130100","name":"石家庄市","shortLabel":"石家庄","coordinates":[114.515,38.042]},
{"id":"130200","provinceCode":"CN-河北","cityCode":"130200","name":"唐山市","shortLabel":"唐山","coordinates":[118.1801,39.6307]},
{"id":"130300","provinceCode":"CN-河北","cityCode":"130300","name":"秦皇岛市","shortLabel":"秦皇岛","coordinates":[119.5202,39.8882]},
{"id":"130400","provinceCode":"CN-河北","cityCode":"130400","name":"邯郸市","shortLabel":"邯郸","coordinates":[114.5392,36.6258]},
{"id":"130500","provinceCode":"CN-河北","cityCode":"130500","name":"邢台市","shortLabel":"邢台","coordinates":[114.4973,37.0588]},
{"id":"130600","provinceCode":"CN-河北","cityCode":"130600","name":"保定市","shortLabel":"保定","coordinates":[115.4645,38.8745]},
{"id":"130700","provinceCode":"CN-河北","cityCode":"130700","name":"张家口市","shortLabel":"张家口","coordinates":[114.8859,40.7689]},
{"id":"130800","provinceCode":"CN-河北","cityCode":"130800","name":"承德市","shortLabel":"承德","coordinates":[117.9629,40.9532]},
{"id":"130900","provinceCode":"CN-河北","cityCode":"130900","name":"沧州市","shortLabel":"沧州","coordinates":[116.8387,38.3047]},
{"id":"131000","provinceCode":"CN-河北","cityCode":"131000","name":"廊坊市","shortLabel":"廊坊","coordinates":[116.6835,39.5383]},
{"id":"131100","provinceCode":"CN-河北","cityCode":"131100","name":"衡水市","shortLabel":"衡水","coordinates":[115.669,37.7394]},
{"id":"133100","provinceCode":"CN-河北","cityCode":"133100","name":"雄安新区","shortLabel":"雄安","coordinates":[115.913,39.0494]}]}`);

/**
 * Importers share this one object: sorting or editing `labels` in place would change it for the
 * others too.
 */
export default PROVINCE_CITY_LABEL_ATLAS;
