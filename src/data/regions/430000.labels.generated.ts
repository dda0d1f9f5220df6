// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * Yields the atlas of 湖南: 13 cities from 430100 to 431300, then 433100 for 湘西土家族苗族自治州. That last
 * short label, 湘西, shows that cutting one final character off the name is not enough to rebuild
 * the short form, so use the stored field. Every label carries the same provinceCode as the
 * header, CN-湖南, which is a string with Chinese characters and has to match exactly when compared.
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-湖南","provinceName":"湖南","labels":[{"id":"430100","provinceCode":"CN-湖南","cityCode":"430100","name":"长沙市","shortLabel":"长沙","coordinates":[112.9389,28.2283]},
{"id":"430200","provinceCode":"CN-湖南","cityCode":"430200","name":"株洲市","shortLabel":"株洲","coordinates":[113.1328,27.8289]},
{"id":"430300","provinceCode":"CN-湖南","cityCode":"430300","name":"湘潭市","shortLabel":"湘潭","coordinates":[112.9454,27.8314]},
{"id":"430400","provinceCode":"CN-湖南","cityCode":"430400","name":"衡阳市","shortLabel":"衡阳","coordinates":[112.572,26.8942]},
{"id":"430500","provinceCode":"CN-湖南","cityCode":"430500","name":"邵阳市","shortLabel":"邵阳","coordinates":[111.4679,27.2395]},
{"id":"430600","provinceCode":"CN-湖南","cityCode":"430600","name":"岳阳市","shortLabel":"岳阳","coordinates":[113.1289,29.3565]},
{"id":"430700","provinceCode":"CN-湖南","cityCode":"430700","name":"常德市","shortLabel":"常德","coordinates":[111.699,29.0314]},
{"id":"430800","provinceCode":"CN-湖南","cityCode":"430800","name":"张家界市","shortLabel":"张家界","coordinates":[110.4789,29.1173]},
{"id":"430900","provinceCode":"CN-湖南","cityCode":"430900","name":"益阳市","shortLabel":"益阳","coordinates":[112.356,28.5549]},
{"id":"431000","provinceCode":"CN-湖南","cityCode":"431000","name":"郴州市","shortLabel":"郴州","coordinates":[113.0155,25.7701]},
{"id":"431100","provinceCode":"CN-湖南","cityCode":"431100","name":"永州市","shortLabel":"永州","coordinates":[111.6135,26.4199]},
{"id":"431200","provinceCode":"CN-湖南","cityCode":"431200","name":"怀化市","shortLabel":"怀化","coordinates":[110.0016,27.5698]},
{"id":"431300","provinceCode":"CN-湖南","cityCode":"431300","name":"娄底市","shortLabel":"娄底","coordinates":[111.9945,27.6998]},
{"id":"433100","provinceCode":"CN-湖南","cityCode":"433100","name":"湘西土家族苗族自治州","shortLabel":"湘西","coordinates":[109.7374,28.3126]}]}`);

/**
 * The array order is the code order, with 湘西 last, and it stays so only while importers leave the
 * shared array unsorted.
 */
export default PROVINCE_CITY_LABEL_ATLAS;
