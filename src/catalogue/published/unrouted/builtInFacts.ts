/*
 * Decides which facts the built-in product page shows and under which labels. `keyFacts` gathers
 * the few at the top of the page; the two exported tables serve the food label and the grouped
 * facts of a stay.
 */
import { nextBookableSession } from '#catalogue/published/product/bookingRules.ts';
import { type FactLabels, pickFactRows } from '#catalogue/published/product/factRows.ts';
import type { ProductSnapshot } from '#catalogue/published/product/productSnapshot.ts';

/**
 * `roomsAndBeds` is put together in `keyFacts`, which also supplies the venue fields.
 */
const KEY_FACTS: Record<string, FactLabels> = {
  PERFORMANCE_LIVE: { organizerName: '举办单位', venueName: '场地', venueAddress: '地址' },
  GOODS_PREPACKAGED_FOOD: {
    netContent: '净含量',
    shelfLife: '保质期',
    productionPlace: '产地',
    storageConditions: '贮存',
  },
  HABITAT_STAY: { spaceType: '空间', guestCapacity: '接待', roomsAndBeds: '房间／床位', locationLabel: '位置' },
};

const CRAFT_FACTS = { materials: '材料', dimensions: '尺寸', productionPlace: '生产地', handmadeVariation: '手作差异' };

export function keyFacts(product: ProductSnapshot) {
  const { facts } = product;
  // The venue belongs to a session, not to the product: the next bookable one supplies it, and
  // overrides fields of the same name in `facts`.
  const { venueName = '', venueAddress = '' } = nextBookableSession(product) ?? {};
  // 2 rooms and 3 beds give "2／3"; if one count is missing or 0, the other stands without the
  // slash.
  const roomsAndBeds = [facts.roomCount, facts.bedCount].filter(Boolean).join('／');
  return pickFactRows(
    { ...facts, venueName, venueAddress, roomsAndBeds },
    KEY_FACTS[product.categoryCode] ?? CRAFT_FACTS,
  );
}

export const FOOD_LABEL_FACTS = {
  ingredients: '配料：',
  nutritionFacts: '营养成分：',
  foodProductionLicenseNo: '食品生产许可证编号：',
  productStandardCode: '产品标准代号：',
};

/** They carry the labels that they have on every product page. */
export const STAY_FACT_GROUPS = {
  空间与设施: ['roomDescription', 'environmentFacilities', 'area', 'floor', 'network', 'accessibility'],
  入住与接待: [
    'detailedAddress',
    'navigation',
    'arrivalNote',
    'checkInTime',
    'checkOutTime',
    'realNameRules',
    'minorRules',
    'hostingBoundary',
    'guestFit',
  ],
  '服务、费用与安全': ['parking', 'meals', 'pets', 'smoking', 'taxesAndFees', 'deposit', 'invoice', 'emergencySafety'],
};
