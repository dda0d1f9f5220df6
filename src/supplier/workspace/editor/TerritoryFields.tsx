/*
 * Shows the province and city selector with captions that depend on the product's category, and
 * writes each chosen code or name into the draft's territory.
 */
import type { CategoryCode } from '#core/phase1Categories.ts';
import { TerritorySelector } from '#ui/territory/TerritorySelector.tsx';
import type { DraftCopy } from './DraftCopy.ts';

type Captions = readonly [province: string, city: string, note: string];

const OF_GOODS: Captions = ['实际产地省份', '实际产地城市', '发布后将按实际产地进入同地区Quenlo账号与物产展示。'];
const OF_OTHERS: Captions = ['产品所在省份', '产品所在城市', '标准地区编码决定产品发布后的地区展示范围。'];

/**
 * `satisfies` demands captions for each known category, while the wider declared type lets any
 * string be looked up and makes the result possibly undefined.
 */
const TERRITORY_LABELS_BY_CATEGORY: Readonly<Partial<Record<string, Captions>>> = {
  TRAVEL_DOMESTIC: [
    '主要目的地省份',
    '主要目的地城市',
    '发布后将按目的地自动进入同地区Quenlo账号、旅行列表与旅行首页。',
  ],
  PERFORMANCE_LIVE: ['演出所在省份', '演出所在城市', '发布后将按实际演出地进入同地区Quenlo账号与演出展示。'],
  GOODS_PREPACKAGED_FOOD: OF_GOODS,
  GOODS_CULTURAL_CREATIVE: OF_GOODS,
  HABITAT_STAY: ['民宿所在省份', '民宿所在城市', '发布后将进入产品目录、民宿目录与产品详情。'],
} satisfies Record<CategoryCode, Captions>;

export function TerritoryFields({ values: { categoryCode, territory }, change }: DraftCopy) {
  // A code without captions of its own gets the general ones.
  const [provinceLabel, cityLabel, helperText] = TERRITORY_LABELS_BY_CATEGORY[categoryCode] ?? OF_OTHERS;
  // Returns a setter for one key. It spreads the latest territory, so a code and a name reported
  // one after the other both survive. The city code is kept under `territoryCode`.
  const writes = (key: keyof typeof territory) => (text: string) =>
    change((latest) => ({ territory: { ...latest.territory, [key]: text } }));
  return (
    <TerritorySelector
      {...{ provinceLabel, cityLabel, helperText }}
      provinceCode={territory.provinceCode}
      cityCode={territory.territoryCode}
      onProvinceCodeChange={writes('provinceCode')}
      onCityCodeChange={writes('territoryCode')}
      onProvinceNameChange={writes('provinceName')}
      onCityNameChange={writes('cityName')}
      gridColumns="repeat(var(--columns), minmax(0, 1fr))"
      isField
    />
  );
}
