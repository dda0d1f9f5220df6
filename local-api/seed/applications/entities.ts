/*
 * Lists the payees behind the seeded roles: applicants, supplier businesses, then performers and
 * principals. A person paid in their own name goes through personalEntity, which derives the id
 * from the holder and starts unverified with no roles; businesses are written out or mapped by
 * entityOf. Applications point here by id, so renaming a holder also changes the id they must use.
 * A holder may own several entities, as user-applicant-returned does.
 */
import type { OperatingEntity } from '../../records/applications/entities.ts';
import type { Role } from '../../records/people/roles.ts';
import { BUSINESSES, entityOf } from '../suppliers/businesses.ts';

/** A natural person as their own payee. */
const personalEntity = (
  holderId: string,
  legalName: string,
  facts: Partial<OperatingEntity> = {},
): OperatingEntity => ({
  id: `entity-${holderId}`,
  holderId,
  entityType: 'PERSONAL',
  relationshipType: 'SELF',
  legalName,
  registrationNo: '',
  verificationStatus: 'PENDING',
  roles: {},
  ...facts,
});

/**
 * Facts for a payee already in use: paidAs('PRINCIPAL') gives VERIFIED and { PRINCIPAL: 'ACTIVE'
 * }. Spread over the defaults, its roles object replaces the whole map and is not merged, so two
 * calls spread together would keep only the last role.
 */
const paidAs = (role: Role): Partial<OperatingEntity> => ({
  verificationStatus: 'VERIFIED',
  roles: { [role]: 'ACTIVE' },
});

/**
 * The roles set to PENDING belong to applications still waiting for a decision; the returned
 * applicant's two entities carry no role.
 */
export const OPERATING_ENTITIES: OperatingEntity[] = [
  // Applicants
  personalEntity('user-applicant-waiting', '吴春兰', { roles: { ARTIST_BASIC: 'PENDING', PRINCIPAL: 'PENDING' } }),
  personalEntity('user-applicant-returned', '和丽芳'),
  {
    id: 'entity-yushui',
    holderId: 'user-applicant-returned',
    entityType: 'INDIVIDUAL_BUSINESS',
    relationshipType: 'INDIVIDUAL_OPERATOR',
    legalName: '丽江市古城区玉水口弦工作室',
    registrationNo: '92530702MA6K3T8W1D',
    verificationStatus: 'PENDING',
    roles: {},
  },
  personalEntity('user-applicant-route', '敖日格勒', { roles: { PRINCIPAL: 'PENDING' } }),
  personalEntity('user-applicant-host', '潘秀珍', { roles: { ARTIST_HOST: 'PENDING' } }),
  {
    id: 'entity-muyuan',
    holderId: 'user-applicant-studio',
    entityType: 'ENTERPRISE',
    relationshipType: 'LEGAL_REPRESENTATIVE',
    legalName: '潍坊牧原影像文化有限公司',
    registrationNo: '91370703MA3T5K8R2N',
    verificationStatus: 'PENDING',
    roles: { PRINCIPAL: 'PENDING' },
  },

  // Suppliers
  ...BUSINESSES.map(entityOf),

  // Performers and principals
  personalEntity('yang-wanqiu', '杨晚秋', { ...paidAs('ARTIST_BASIC'), recipientReference: 'YP2035813816' }),
  personalEntity('shen-zhiyuan', '沈知远', { ...paidAs('PRINCIPAL'), recipientReference: 'YP2035810527' }),
  personalEntity('lan-caiyue', '蓝采月', { ...paidAs('ARTIST_BASIC'), recipientReference: 'YP2035817742' }),
  personalEntity('ma-shihua', '马拾花', { roles: { ARTIST_BASIC: 'PENDING' } }),
  personalEntity('hou-qiaozhi', '侯巧枝', paidAs('ARTIST_BASIC')),
  personalEntity('tian-xilan', '田西兰', paidAs('ARTIST_BASIC')),
  personalEntity('han-tieshu', '韩铁树', paidAs('ARTIST_BASIC')),
];
