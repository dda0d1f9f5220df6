/*
 * Seeds three lists that headquarters governs: where people hold their roles, what suppliers may
 * do, and where suppliers work. The lists refer to people and suppliers by id and to places by
 * territory code, and are built once when the module loads. A supplier's standing is read from the
 * last two together, so a change to one should be checked against the other.
 */
import type { RoleTerritory } from '../../records/governance/roleTerritories.ts';
import type { CapabilityRequest, SupplierTerritory } from '../../records/governance/suppliers.ts';

/**
 * One entry is still a proposal and the other is already confirmed by the person, so both stages
 * can be seen.
 */
export const ROLE_TERRITORIES: RoleTerritory[] = [
  {
    id: 'role-territory-yang-wanqiu',
    personId: 'yang-wanqiu',
    roleCode: 'ARTIST_BASIC',
    territoryCode: '522600',
    status: 'PROPOSED',
    evidence: '近一年的作品都在从江拍摄，歌队也常驻当地。',
  },
  {
    id: 'role-territory-shen-zhiyuan',
    personId: 'shen-zhiyuan',
    roleCode: 'PRINCIPAL',
    territoryCode: '331100',
    status: 'USER_CONFIRMED',
    evidence: '工作室与长期协作的村落都在松阳。',
  },
];

/**
 * An id is the supplier and the capability joined by a colon, which allows one entry for each
 * pair. The troupe has one capability in each of PENDING and SUSPENDED besides two ACTIVE ones.
 * Inside the map calls, as const keeps the status from widening to string, which the declared type
 * might not accept.
 */
export const CAPABILITY_REQUESTS: CapabilityRequest[] = [
  {
    id: 'user-gulou-troupe:SUPPLIER_TRAVEL_PERFORMANCE',
    supplierId: 'user-gulou-troupe',
    capabilityCode: 'SUPPLIER_TRAVEL_PERFORMANCE',
    status: 'PENDING',
    reason: '歌队持有营业性演出许可证，每周在鼓楼演出两场。',
  },
  {
    id: 'user-gulou-troupe:SUPPLIER_GOODS',
    supplierId: 'user-gulou-troupe',
    capabilityCode: 'SUPPLIER_GOODS',
    status: 'SUSPENDED',
    reason: '演出现场代售寨子里的侗布与油茶。',
  },
  ...['SUPPLIER_FULFILLMENT', 'SUPPLIER_SETTLEMENT'].map((capabilityCode) => ({
    id: `user-gulou-troupe:${capabilityCode}`,
    supplierId: 'user-gulou-troupe',
    capabilityCode,
    status: 'ACTIVE' as const,
    reason: '歌队自己接待观众，票款由歌队结算。',
  })),
  // With the territory below, this supplier only waits for the end of its migration.
  ...['SUPPLIER_GOODS', 'SUPPLIER_FULFILLMENT', 'SUPPLIER_SETTLEMENT'].map((capabilityCode) => ({
    id: `user-merchant-channels:${capabilityCode}`,
    supplierId: 'user-merchant-channels',
    capabilityCode,
    status: 'ACTIVE' as const,
    reason: '伞坊自产自销，由作坊直接发货。',
  })),
];

/**
 * An entry may name a capabilityCode to narrow it to one capability, as the Lijiang one does for
 * goods; the others name none. The troupe's territory is still PENDING although two of its
 * capabilities are ACTIVE.
 */
export const SUPPLIER_TERRITORIES: SupplierTerritory[] = [
  {
    id: 'supplier-territory-dali',
    supplierId: 'user-supplier',
    territoryCode: '532900',
    status: 'ACTIVE',
    reason: '仓库、小院与合作农户都在苍山两坡。',
  },
  {
    id: 'supplier-territory-lijiang',
    supplierId: 'user-supplier',
    territoryCode: '530700',
    capabilityCode: 'SUPPLIER_GOODS',
    status: 'PENDING',
    reason: '今年起在玉龙收松茸，已租下冷库。',
  },
  {
    id: 'supplier-territory-qiandongnan',
    supplierId: 'user-gulou-troupe',
    territoryCode: '522600',
    status: 'PENDING',
    reason: '演出场地是从江本寨的鼓楼。',
  },
  {
    id: 'supplier-territory-luzhou',
    supplierId: 'user-merchant-channels',
    territoryCode: '510500',
    status: 'ACTIVE',
    reason: '作坊和晒场都在分水岭镇。',
  },
];
