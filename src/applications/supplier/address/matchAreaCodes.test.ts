/*
 * Checks address matching against the real area catalogue, both for whole addresses and for
 * addresses that grow or change under codes already held. The first test walks the entire
 * catalogue; the two tables pin down single cases of shortened names, hints and choices made by
 * hand.
 */
import { expect, it } from 'vitest';
import type { BusinessArea } from '#applications/supplier/qualifications/merchantApplication.ts';
import { YeepayAreaCatalogue } from '#data/areas/areaCatalogue.generated.ts';
import { followHints, matchAreaCodes } from './matchAreaCodes.ts';

/**
 * Codes are joined by blanks, and trimming drops the empty levels at the end: a match without a
 * district reads '320000 320100'.
 */
const match = (addressText: string, provinceName = '', cityName = '') =>
  Object.values(matchAreaCodes(YeepayAreaCatalogue, { addressText, provinceName, cityName })).join(' ').trim();

const NOTHING = { businessProvinceCode: '', businessCityCode: '', businessDistrictCode: '' };
const hintsOf = (addressText: string) => ({ addressText, provinceName: '', cityName: '' });

it('every address, typed key by key, ends in its own three codes, and every city has a third level', () => {
  // Each key is one step from the old text to the new, so a wrong match on a half-typed name must
  // be put right by later keys.
  const type = (start: { text: string; area: BusinessArea }, keys: string) =>
    [...keys].reduce(({ text, area }, key) => {
      // Nothing returned means that no code changed, so the area held so far goes on.
      const followed = followHints(YeepayAreaCatalogue, area, hintsOf(text), hintsOf(text + key));
      return { text: text + key, area: followed ?? area };
    }, start);
  // Gathers the failing addresses and the cities without districts, so that one run names them
  // all.
  const wrong = YeepayAreaCatalogue.flatMap((province) =>
    province.children.flatMap((city) => {
      if (city.children.length === 0) return city.areaName;
      // Neither a municipality nor a group of counties without a city is named twice or at all.
      const isNamed = city.areaName !== province.areaName && !/^县$|直辖县级行政区划$/.test(city.areaName);
      const inCity = type({ text: '', area: NOTHING }, province.areaName + (isNamed ? city.areaName : ''));
      return city.children.flatMap((district) => {
        // The road carries the shortened name of another province, which must not outweigh the
        // whole names before it.
        const { text, area } = type(inCity, `${district.areaName}北京西路1号`);
        const codes = [province.areaCode, city.areaCode, district.areaCode];
        return Object.values(area).join() === codes.join() ? [] : text;
      });
    }),
  );
  expect(wrong).toEqual([]);
});

// In the second row the hint 江苏 settles the province before the shortened 北京 in the road name is
// tried. No district is named there, so two codes remain.
it.each<[Parameters<typeof match>, string]>([
  [['北京市 朝阳区'], '110000 110100 110105'],
  [['南京市北京西路', '江苏'], '320000 320100'],
  [['浙江杭州西湖边'], '330000 330100 330106'],
  [['', '广西壮族自治区', '桂林'], '450000 450300'],
  [[''], ''],
])('%j gives %j', (hints, codes) => {
  expect(match(...hints)).toBe(codes);
});

// The earlier address gives 110000, 110100, 110105. Held codes that differ from these count as
// chosen, as in the first two rows; in the third they are equal, so the new address replaces all
// three.
it.each<[string, string[], string, string[]]>([
  ['the levels above a chosen one stand', ['330000', '330200', ''], '浙江省杭州市西湖区', ['330000', '330200', '']],
  ['those below it follow', ['330000', '330200', ''], '浙江省宁波市海曙区', ['330000', '330200', '330203']],
  ['a corrected address takes all that it filled in', ['110000', '110100', '110105'], '浙江', ['330000', '', '']],
])('%s', (_, held, address, codes) => {
  const areaOf = ([businessProvinceCode = '', businessCityCode = '', businessDistrictCode = '']: string[]) => ({
    businessProvinceCode,
    businessCityCode,
    businessDistrictCode,
  });
  const area = followHints(YeepayAreaCatalogue, areaOf(held), hintsOf('北京市朝阳区'), hintsOf(address));
  expect(area ?? areaOf(held)).toEqual(areaOf(codes));
});
