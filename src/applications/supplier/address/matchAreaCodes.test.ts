import { expect, it } from 'vitest';
import { YeepayAreaCatalogue } from '#data/areas/areaCatalogue.generated.ts';
import { completeArea, matchAreaCodes } from './matchAreaCodes.ts';

const match = (addressText: string, provinceName = '', cityName = '') =>
  Object.values(matchAreaCodes(YeepayAreaCatalogue, { addressText, provinceName, cityName })).join(' ').trim();

it('every full address finds its own three codes, and every city has a third level', () => {
  // No address names these groups of counties.
  const isPlaceholder = (name: string) => name === '县' || name.endsWith('直辖县级行政区划');
  const wrong = YeepayAreaCatalogue.flatMap((province) =>
    province.children.flatMap((city) => {
      if (city.children.length === 0) return city.areaName;
      if (isPlaceholder(city.areaName)) return [];
      return city.children.flatMap((district) => {
        const address = `${province.areaName}${city.areaName}${district.areaName}北京西路 1 号`;
        return match(address) === `${province.areaCode} ${city.areaCode} ${district.areaCode}` ? [] : address;
      });
    }),
  );
  expect(wrong).toEqual([]);
});

it.each<[Parameters<typeof match>, string]>([
  [['北京市 朝阳区'], '110000 110100 110105'],
  [['南京市北京西路', '江苏'], '320000 320100'],
  [['浙江杭州西湖边'], '330000 330100 330106'],
  [['', '广西壮族自治区', '桂林'], '450000 450300'],
  [[''], ''],
])('%j gives %j', (hints, codes) => {
  expect(match(...hints)).toBe(codes);
});

it.each([
  ['330000', '', '330106'],
  ['330000', '330200', undefined],
  ['320000', '', undefined],
])('a level chosen by hand stays: %j %j is completed to %j', (businessProvinceCode, businessCityCode, district) => {
  const chosen = { businessProvinceCode, businessCityCode, businessDistrictCode: '' };
  const hints = { addressText: '浙江省杭州市西湖区', provinceName: '', cityName: '' };
  expect(completeArea(YeepayAreaCatalogue, chosen, hints)?.businessDistrictCode).toBe(district);
});
