import { paperOf } from '../../pictures/addresses.ts';
import type { Qualification } from '../../records/suppliers/qualifications.ts';
import { OPERATORS } from '../published/operators.ts';

const DECLARATION = 'CATEGORY_GOVERNANCE_DECLARATION';
const DECLARED = ['BUSINESS_LICENSE', DECLARATION];
const TRAVEL = [...DECLARED, 'TRAVEL_AGENCY_BUSINESS_LICENSE'];
const SHOWS = ['BUSINESS_LICENSE', 'COMMERCIAL_PERFORMANCE_LICENSE'];
const CRAFTS = [...DECLARED, 'INTELLECTUAL_PROPERTY_RIGHTS'];
const LODGING = [...DECLARED, 'HABITAT_OPERATION_FILING'];

/** The types of document that headquarters has approved, by supplier and category. */
const APPROVED: Record<string, Record<string, string[]>> = {
  'user-supplier': {
    TRAVEL_DOMESTIC: [...TRAVEL, 'TRAVEL_AGENCY_LIABILITY_INSURANCE', 'SETTLEMENT_BANK_ACCOUNT_PROOF'],
    PERFORMANCE_LIVE: SHOWS,
    HABITAT_STAY: LODGING,
    GOODS_PREPACKAGED_FOOD: [...DECLARED, 'FOOD_PRODUCTION_LICENSE', 'FOOD_PRODUCTION_SCOPE'],
    GOODS_CULTURAL_CREATIVE: CRAFTS,
  },
  'lan-caiyue': { TRAVEL_DOMESTIC: TRAVEL, GOODS_CULTURAL_CREATIVE: CRAFTS },
  'user-gulou-troupe': { PERFORMANCE_LIVE: SHOWS },
};

const HANDED_IN = '2025-04-08T02:00:00.000Z';

export const QUALIFICATIONS: Qualification[] = OPERATORS.flatMap(({ id: supplierId, companyName, registrationNo }) =>
  Object.entries(APPROVED[supplierId] ?? {}).flatMap(([categoryCode, types]) =>
    types.map(
      (qualificationType): Qualification => ({
        id: `qualification-${supplierId}-${categoryCode}-${qualificationType}`.toLowerCase(),
        supplierId,
        categoryCode,
        qualificationType,
        status: 'APPROVED',
        holderName: companyName,
        licenseNo: qualificationType === 'BUSINESS_LICENSE' ? registrationNo : undefined,
        documentUrls: qualificationType === DECLARATION ? [] : [paperOf(qualificationType)],
        createdAt: HANDED_IN,
        submittedAt: HANDED_IN,
        updatedAt: '2025-04-10T07:30:00.000Z',
      }),
    ),
  ),
);
