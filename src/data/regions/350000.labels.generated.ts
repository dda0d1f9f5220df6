// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * Carries the nine labels of 福建, with codes 350100 to 350900 in order and id equal to cityCode
 * throughout. Parsing happens during import, so the atlas is complete before any importing
 * module's own body runs. A pair reads as longitude, latitude: 福州 at [119.2964,26.0743] is about
 * 119 degrees east and 26 north.
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-福建","provinceName":"福建","labels":[{"id":"350100","provinceCode":"CN-福建","cityCode":"350100","name":"福州市","shortLabel":"福州","coordinates":[119.2964,26.0743]},
{"id":"350200","provinceCode":"CN-福建","cityCode":"350200","name":"厦门市","shortLabel":"厦门","coordinates":[118.098,24.7427]},
{"id":"350300","provinceCode":"CN-福建","cityCode":"350300","name":"莆田市","shortLabel":"莆田","coordinates":[119.0077,25.4542]},
{"id":"350400","provinceCode":"CN-福建","cityCode":"350400","name":"三明市","shortLabel":"三明","coordinates":[117.6389,26.2635]},
{"id":"350500","provinceCode":"CN-福建","cityCode":"350500","name":"泉州市","shortLabel":"泉州","coordinates":[118.6757,24.8745]},
{"id":"350600","provinceCode":"CN-福建","cityCode":"350600","name":"漳州市","shortLabel":"漳州","coordinates":[117.6469,24.5151]},
{"id":"350700","provinceCode":"CN-福建","cityCode":"350700","name":"南平市","shortLabel":"南平","coordinates":[118.0806,27.3827]},
{"id":"350800","provinceCode":"CN-福建","cityCode":"350800","name":"龙岩市","shortLabel":"龙岩","coordinates":[117.0174,25.0759]},
{"id":"350900","provinceCode":"CN-福建","cityCode":"350900","name":"宁德市","shortLabel":"宁德","coordinates":[119.5477,26.6662]}]}`);

/**
 * Exported by reference: copy the labels array before sorting or filtering it in place.
 */
export default PROVINCE_CITY_LABEL_ATLAS;
