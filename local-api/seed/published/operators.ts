import type { Operator } from '../../records/published/operators.ts';

/** Invented businesses. */
export const OPERATORS: Operator[] = [
  {
    id: 'user-supplier',
    companyName: '大理苍山物产文旅有限公司',
    displayName: '苍山物产',
    registrationNo: '91532901MA6K3C8W2D',
    territoryCode: '532900',
    contactPhone: '13800000005',
    businessCode: 'BRISEL-SUP-532900-USERSUPP',
  },
  {
    id: 'lan-caiyue',
    companyName: '景宁采月畲乡文化有限公司',
    registrationNo: '91331127MA2E4Y7H5B',
    territoryCode: '331100',
  },
  {
    id: 'user-gulou-troupe',
    companyName: '从江鼓楼歌队演艺有限公司',
    registrationNo: '91522633MA6H9G2L7R',
    territoryCode: '522600',
  },
];
