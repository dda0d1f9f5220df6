// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * Labels for the 16 districts of 北京, in ascending order of `id`, with gaps in the codes: 110102 is
 * followed by 110105. The districts stand at city level here, so `cityCode` repeats `id` instead
 * of naming a parent. `provinceCode` is "CN-北京", not the 110000 of the file's name, so a lookup by
 * number finds nothing. Coordinates are longitude first, then latitude: 东城 is [116.4163,39.9284].
 * `JSON.parse` returns `any`, so the type annotation isn't checked against the text: a misspelt
 * key would compile and reach the reader as undefined.
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-北京","provinceName":"北京","labels":[{"id":"110101","provinceCode":"CN-北京","cityCode":"110101","name":"东城区","shortLabel":"东城","coordinates":[116.4163,39.9284]},
{"id":"110102","provinceCode":"CN-北京","cityCode":"110102","name":"西城区","shortLabel":"西城","coordinates":[116.3658,39.9126]},
{"id":"110105","provinceCode":"CN-北京","cityCode":"110105","name":"朝阳区","shortLabel":"朝阳","coordinates":[116.4431,39.9214]},
{"id":"110106","provinceCode":"CN-北京","cityCode":"110106","name":"丰台区","shortLabel":"丰台","coordinates":[116.2867,39.8585]},
{"id":"110107","provinceCode":"CN-北京","cityCode":"110107","name":"石景山区","shortLabel":"石景山","coordinates":[116.223,39.9063]},
{"id":"110108","provinceCode":"CN-北京","cityCode":"110108","name":"海淀区","shortLabel":"海淀","coordinates":[116.2977,39.9599]},
{"id":"110109","provinceCode":"CN-北京","cityCode":"110109","name":"门头沟区","shortLabel":"门头沟","coordinates":[116.1017,39.9408]},
{"id":"110111","provinceCode":"CN-北京","cityCode":"110111","name":"房山区","shortLabel":"房山","coordinates":[116.1434,39.7489]},
{"id":"110112","provinceCode":"CN-北京","cityCode":"110112","name":"通州区","shortLabel":"通州","coordinates":[116.7292,39.9164]},
{"id":"110113","provinceCode":"CN-北京","cityCode":"110113","name":"顺义区","shortLabel":"顺义","coordinates":[116.6615,40.1499]},
{"id":"110114","provinceCode":"CN-北京","cityCode":"110114","name":"昌平区","shortLabel":"昌平","coordinates":[116.231,40.221]},
{"id":"110115","provinceCode":"CN-北京","cityCode":"110115","name":"大兴区","shortLabel":"大兴","coordinates":[116.3415,39.7269]},
{"id":"110116","provinceCode":"CN-北京","cityCode":"110116","name":"怀柔区","shortLabel":"怀柔","coordinates":[116.632,40.317]},
{"id":"110117","provinceCode":"CN-北京","cityCode":"110117","name":"平谷区","shortLabel":"平谷","coordinates":[117.1216,40.1408]},
{"id":"110118","provinceCode":"CN-北京","cityCode":"110118","name":"密云区","shortLabel":"密云","coordinates":[116.8434,40.3771]},
{"id":"110119","provinceCode":"CN-北京","cityCode":"110119","name":"延庆区","shortLabel":"延庆","coordinates":[115.9746,40.457]}]}`);

/**
 * The same object as the named export, so a change made through one name shows through the other.
 * The text is parsed once, when the module is first loaded.
 */
export default PROVINCE_CITY_LABEL_ATLAS;
