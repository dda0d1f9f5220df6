/*
 * Pins down how region codes and names are read and how the registry is searched. The first group
 * feeds the text helpers with untidy input; the second looks up provinces and units in the real
 * registry by code and by legacy key, so changed registry data can fail it as well as changed
 * code.
 */
import { describe, expect, it } from 'vitest';
import {
  barePlaceName,
  cityShortName,
  findCity,
  findProvince,
  legacyCityKeys,
  normalizeProvinceName,
  normalizeRegionCode,
  REGION_REGISTRY,
  regionProvinceCode,
} from './regionRegistry.ts';

describe('the codes and names of regions', () => {
  it.each([
    ['110101', '110101'],
    [' 110101\n', '110101'],
    [110101, '110101'],
    ['11010', ''],
    ['1101011', ''],
    ['11010A', ''],
    ['１１０１０１', ''],
    [undefined, ''],
  ])('reads %j as the code %j', (value, code) => {
    expect(normalizeRegionCode(value)).toBe(code);
    // Where no code can be read, `code &&` makes the expected province empty too.
    expect(regionProvinceCode(value)).toBe(code && '110000');
  });

  // A short label that is there wins and is only trimmed; otherwise the name loses its ending. "市"
  // alone stays, since nothing would be left of it.
  it.each([
    [' 东城 ', '东城区', '东城'],
    ['', '大兴安岭地区', '大兴安岭'],
    ['', '锡林郭勒盟', '锡林郭勒'],
    [undefined, ' 延边朝鲜族自治州 ', '延边朝鲜族'],
    ['', '市', '市'],
    ['', undefined, ''],
  ])('shortens %j, %j to %j', (shortLabel, name, short) => {
    expect(cityShortName(shortLabel, name)).toBe(short);
  });

  it.each([
    ['广西壮族自治区', '广西'],
    ['新疆维吾尔自治区', '新疆'],
    ['内蒙古自治区', '内蒙古'],
    [' 北京市 ', '北京'],
    ['香港特别行政区', '香港'],
    ['浙江', '浙江'],
    [null, ''],
  ])('takes %j for the province %j', (value, name) => {
    expect(normalizeProvinceName(value)).toBe(name);
  });

  // The ending is dropped only from a name that follows a dot, so "东城区" by itself stays whole. A
  // dot at the very end is ignored.
  it.each([
    ['云南 · 大理市', '大理'],
    ['内蒙古∙锡林郭勒盟·', '锡林郭勒'],
    ['东城区', '东城区'],
  ])('calls %j just %j', (name, bare) => {
    expect(barePlaceName(name)).toBe(bare);
  });

  // Names are trimmed before they are compared, so " 澳门半岛 " adds no second key. Without a province
  // there are no keys at all.
  it('makes legacy keys only of parts that are there, and each only once', () => {
    expect(legacyCityKeys('CN-北京', '东城', '东城区')).toEqual(['CN-北京-东城', 'CN-北京-东城区']);
    expect(legacyCityKeys('CN-澳门', '澳门半岛', ' 澳门半岛 ')).toEqual(['CN-澳门-澳门半岛']);
    expect(legacyCityKeys('CN-北京', '', '东城区')).toEqual(['CN-北京-东城区']);
    expect(legacyCityKeys('', '东城', '东城区')).toEqual([]);
  });
});

describe('the region registry', () => {
  it('knows every province and every unit, each under all its keys', () => {
    const { provinces, cities, provinceAliasMap, cityAliasMap } = REGION_REGISTRY;
    // Two keys for each province: 2 × 34 = 68.
    expect([provinces.length, provinceAliasMap.size]).toEqual([34, 68]);
    // Unit 110101 has three keys, its code and two legacy ones, but a unit whose short and full
    // names agree has fewer. The total therefore stays below 3 × 492 = 1476.
    expect([cities.length, cityAliasMap.size]).toEqual([492, 1453]);
    expect(cities.filter(({ parentCode }) => !findProvince(parentCode))).toEqual([]);
  });

  // Case and outer blanks don't matter, but a bare name is no key. "constructor" guards against
  // finding what every plain object inherits.
  it.each([
    ['CN-内蒙古', '150000'],
    [' cn-北京 ', '110000'],
    ['150000', '150000'],
    ['北京', undefined],
    ['constructor', undefined],
    [null, undefined],
  ])('finds by %j the province %j', (value, code) => {
    expect(findProvince(value)?.code).toBe(code);
  });

  // Some units share a short name: "嘉义" leads to 711800, while 712600 is reached by its full name
  // "嘉义县". A well-formed code such as 500105 still finds nothing when no unit has it.
  it.each([
    ['110101', '110101'],
    [' cn-北京-东城区 ', '110101'],
    ['CN-台湾-嘉义', '711800'],
    ['CN-台湾-嘉义县', '712600'],
    ['CN-台湾-新竹', '711900'],
    ['CN-台湾-新竹市', '712400'],
    ['133100', '133100'],
    ['500157', '500157'],
    ['500105', undefined],
    ['北京·东城', undefined],
  ])('finds by %j the unit %j', (value, code) => {
    expect(findCity(value)?.code).toBe(code);
  });

  it('tells of a unit all that the map shows', () => {
    expect(findCity('110101')).toEqual({
      code: '110101',
      legacyCodes: ['CN-北京-东城', 'CN-北京-东城区'],
      name: '北京·东城',
      level: 'CITY',
      parentCode: '110000',
      parentName: '北京',
      cityName: '东城',
    });
  });
});
