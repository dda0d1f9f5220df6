// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * The ten codes rise by 100 without a gap, from 610100 to 611000, and each short label is the name
 * less its final 市. Neither holds for every province, so shared code can't rely on it. 西安
 * [108.9396,34.3432] and 咸阳 [108.7088,34.3299] stand only 0.2308 degrees of longitude and 0.0133
 * of latitude apart, so their texts are the likeliest here to collide when the map is drawn small.
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-陕西","provinceName":"陕西","labels":[{"id":"610100","provinceCode":"CN-陕西","cityCode":"610100","name":"西安市","shortLabel":"西安","coordinates":[108.9396,34.3432]},
{"id":"610200","provinceCode":"CN-陕西","cityCode":"610200","name":"铜川市","shortLabel":"铜川","coordinates":[108.9451,34.8971]},
{"id":"610300","provinceCode":"CN-陕西","cityCode":"610300","name":"宝鸡市","shortLabel":"宝鸡","coordinates":[107.2377,34.3629]},
{"id":"610400","provinceCode":"CN-陕西","cityCode":"610400","name":"咸阳市","shortLabel":"咸阳","coordinates":[108.7088,34.3299]},
{"id":"610500","provinceCode":"CN-陕西","cityCode":"610500","name":"渭南市","shortLabel":"渭南","coordinates":[109.471,34.5206]},
{"id":"610600","provinceCode":"CN-陕西","cityCode":"610600","name":"延安市","shortLabel":"延安","coordinates":[109.4947,36.6501]},
{"id":"610700","provinceCode":"CN-陕西","cityCode":"610700","name":"汉中市","shortLabel":"汉中","coordinates":[107.0232,33.0664]},
{"id":"610800","provinceCode":"CN-陕西","cityCode":"610800","name":"榆林市","shortLabel":"榆林","coordinates":[109.7341,38.2858]},
{"id":"610900","provinceCode":"CN-陕西","cityCode":"610900","name":"安康市","shortLabel":"安康","coordinates":[109.029,32.6854]},
{"id":"611000","provinceCode":"CN-陕西","cityCode":"611000","name":"商洛市","shortLabel":"商洛","coordinates":[109.9186,33.8734]}]}`);

export default PROVINCE_CITY_LABEL_ATLAS;
