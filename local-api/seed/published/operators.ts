import type { Operator } from '../../records/published/operators.ts';

const DECLARED = ['BUSINESS_LICENSE', 'CATEGORY_GOVERNANCE_DECLARATION'];
const TRAVEL = [...DECLARED, 'TRAVEL_AGENCY_BUSINESS_LICENSE'];
const SHOWS = ['BUSINESS_LICENSE', 'COMMERCIAL_PERFORMANCE_LICENSE'];
const CRAFTS = [...DECLARED, 'INTELLECTUAL_PROPERTY_RIGHTS'];

/** Invented businesses. */
export const OPERATORS: Operator[] = [
  {
    id: 'user-supplier',
    companyName: '大理苍山物产文旅有限公司',
    territoryCode: '532900',
    qualifications: {
      TRAVEL_DOMESTIC: [...TRAVEL, 'TRAVEL_AGENCY_LIABILITY_INSURANCE', 'SETTLEMENT_BANK_ACCOUNT_PROOF'],
      PERFORMANCE_LIVE: SHOWS,
      HABITAT_STAY: [...DECLARED, 'HABITAT_OPERATION_FILING'],
      GOODS_PREPACKAGED_FOOD: [...DECLARED, 'FOOD_PRODUCTION_LICENSE', 'FOOD_PRODUCTION_SCOPE'],
      GOODS_CULTURAL_CREATIVE: CRAFTS,
    },
  },
  {
    id: 'lan-caiyue',
    companyName: '景宁采月畲乡文化有限公司',
    territoryCode: '331100',
    qualifications: { TRAVEL_DOMESTIC: TRAVEL, GOODS_CULTURAL_CREATIVE: CRAFTS },
  },
  {
    id: 'user-gulou-troupe',
    companyName: '从江鼓楼歌队演艺有限公司',
    territoryCode: '522600',
    qualifications: { PERFORMANCE_LIVE: SHOWS },
  },
];
