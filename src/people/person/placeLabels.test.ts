/*
 * Pins down how place names are shortened for a person's location and for the headings of journeys
 * and goods. Several rows guard names that must stay whole, such as 歙县, 芒市 or a bare 市, where
 * cutting the ending would leave one character or none.
 */
import { expect, it } from 'vitest';
import { buildLocationLabel, goodsRegionLabel, tourRegionLabel, tourRegionTitle } from './placeLabels.ts';

const OF_THE_GRASSLAND = { geoFenceProvinceName: '内蒙古自治区', cityLabel: '呼伦贝尔市' };

it.each([
  ['', OF_THE_GRASSLAND, '内蒙古·呼伦贝尔'],
  ['呼伦贝尔市', OF_THE_GRASSLAND, '内蒙古·呼伦贝尔'],
  ['呼伦贝尔 · 锡尼河', OF_THE_GRASSLAND, '呼伦贝尔 · 锡尼河'],
  ['广西壮族自治区 桂林市', undefined, '广西·桂林'],
  ['大理白族自治州', undefined, '大理'],
  ['北京 海淀', undefined, '北京 海淀'],
  ['黄山 · 歙县', undefined, '黄山 · 歙县'],
  ['市', undefined, '市'],
])('shows the place %j of %j as %j', (label, person, shown) => {
  expect(buildLocationLabel(label, person)).toBe(shown);
});

it.each([
  [['内蒙古自治区·呼伦贝尔市'], '呼伦贝尔'],
  [[' ', '锡林郭勒盟'], '锡林郭勒'],
  [['滇西/ 大理长歌'], '大理'],
  [['黔东南苗族侗族自治州'], '黔东南'],
  [['景宁畲族自治县'], '景宁'],
  [['芒市'], '芒市'],
  [['市'], '市'],
  [['', ''], '在地'],
])('heads the journeys from %j with %j', (places, title) => {
  // Both steps run in a row: the label doesn't split 滇西/ 大理长歌 at the slash, so the title takes the
  // last part and drops 长歌.
  expect(tourRegionTitle(tourRegionLabel(...places))).toBe(title);
});

it.each([
  ['内蒙古·呼伦贝尔市', '大理', '', '呼伦贝尔'],
  ['', '大理 · 周城', '云南', '大理'],
  ['巴音郭楞蒙古自治州', '', '', '巴音郭楞'],
  ['', '中国·内蒙古', '喀什地区｜疏附', '喀什'],
  ['', '中国·内蒙古', '', '此地'],
])('heads the goods from %j, %j and %j with %j', (city, location, origin, title) => {
  expect(goodsRegionLabel(city, location, origin)).toBe(title);
});
