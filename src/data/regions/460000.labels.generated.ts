// Made by tools/atlas from its tables and sources: change those, not this file.
import type { ProvinceCityLabelAtlas } from './types.ts';

/**
 * Collects 19 labels for 海南, where cities and counties stand side by side. Four codes run from
 * 460100 to 460400; the other 15 begin with 4690, so a four-digit prefix does not identify them.
 * Short labels drop endings of different length: 定安县 becomes 定安, and 保亭黎族苗族自治县 becomes 保亭. 三沙 lies
 * at latitude 7.7303, far south of the rest. A box around all points spans 12.316 degrees of
 * latitude, up to 20.0463, but only 1.7934 without it.
 */
export const PROVINCE_CITY_LABEL_ATLAS: ProvinceCityLabelAtlas = JSON.parse(`{"provinceCode":"CN-海南","provinceName":"海南","labels":[{"id":"460100","provinceCode":"CN-海南","cityCode":"460100","name":"海口市","shortLabel":"海口","coordinates":[110.2002,20.0463]},
{"id":"460200","provinceCode":"CN-海南","cityCode":"460200","name":"三亚市","shortLabel":"三亚","coordinates":[109.5117,18.2529]},
{"id":"460300","provinceCode":"CN-海南","cityCode":"460300","name":"三沙市","shortLabel":"三沙","coordinates":[114.3055,7.7303]},
{"id":"460400","provinceCode":"CN-海南","cityCode":"460400","name":"儋州市","shortLabel":"儋州","coordinates":[109.5808,19.5209]},
{"id":"469001","provinceCode":"CN-海南","cityCode":"469001","name":"五指山市","shortLabel":"五指山","coordinates":[109.5168,18.7748]},
{"id":"469002","provinceCode":"CN-海南","cityCode":"469002","name":"琼海市","shortLabel":"琼海","coordinates":[110.4745,19.2591]},
{"id":"469005","provinceCode":"CN-海南","cityCode":"469005","name":"文昌市","shortLabel":"文昌","coordinates":[110.7975,19.5442]},
{"id":"469006","provinceCode":"CN-海南","cityCode":"469006","name":"万宁市","shortLabel":"万宁","coordinates":[110.3926,18.7937]},
{"id":"469007","provinceCode":"CN-海南","cityCode":"469007","name":"东方市","shortLabel":"东方","coordinates":[108.6518,19.0952]},
{"id":"469021","provinceCode":"CN-海南","cityCode":"469021","name":"定安县","shortLabel":"定安","coordinates":[110.358,19.6812]},
{"id":"469022","provinceCode":"CN-海南","cityCode":"469022","name":"屯昌县","shortLabel":"屯昌","coordinates":[110.1017,19.3517]},
{"id":"469023","provinceCode":"CN-海南","cityCode":"469023","name":"澄迈县","shortLabel":"澄迈","coordinates":[110.0075,19.7389]},
{"id":"469024","provinceCode":"CN-海南","cityCode":"469024","name":"临高县","shortLabel":"临高","coordinates":[109.6909,19.9133]},
{"id":"469025","provinceCode":"CN-海南","cityCode":"469025","name":"白沙黎族自治县","shortLabel":"白沙","coordinates":[109.4429,19.2216]},
{"id":"469026","provinceCode":"CN-海南","cityCode":"469026","name":"昌江黎族自治县","shortLabel":"昌江","coordinates":[109.0558,19.2981]},
{"id":"469027","provinceCode":"CN-海南","cityCode":"469027","name":"乐东黎族自治县","shortLabel":"乐东","coordinates":[109.1734,18.7501]},
{"id":"469028","provinceCode":"CN-海南","cityCode":"469028","name":"陵水黎族自治县","shortLabel":"陵水","coordinates":[110.0375,18.5067]},
{"id":"469029","provinceCode":"CN-海南","cityCode":"469029","name":"保亭黎族苗族自治县","shortLabel":"保亭","coordinates":[109.7003,18.6403]},
{"id":"469030","provinceCode":"CN-海南","cityCode":"469030","name":"琼中黎族苗族自治县","shortLabel":"琼中","coordinates":[109.8384,19.0333]}]}`);

/**
 * Callers that fit a view to these labels should decide how to treat 三沙 first, because that single
 * point stretches the box to the south and also to the east, from 110.7975 to 114.3055.
 */
export default PROVINCE_CITY_LABEL_ATLAS;
