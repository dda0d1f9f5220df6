import { paperOf } from '../../pictures/addresses.ts';
import type { Qualification } from '../../records/suppliers/qualifications.ts';
import { daysAgo } from '../daysAgo.ts';
import { OPERATORS } from '../published/operators.ts';
import { qualificationsSentBy } from './applications.ts';
import { BUSINESSES } from './businesses.ts';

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
  'user-supplier-earlier': { TRAVEL_DOMESTIC: TRAVEL },
  'user-gulou-troupe': { PERFORMANCE_LIVE: SHOWS },
};

const HANDED_IN = '2025-04-08T02:00:00.000Z';

const APPROVED_LONG_AGO = OPERATORS.flatMap(({ id: supplierId, companyName, registrationNo }) =>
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

/** The others have what their application brought. Of one that was sent back, the list of foods fell short. */
const APPLIED_WITH = BUSINESSES.filter(({ holderId }) => !APPROVED[holderId]).flatMap((business) => {
  const { holderId: supplierId, companyName, status, adminNotes } = business;
  const handedIn = status ? daysAgo(3) : HANDED_IN;
  return qualificationsSentBy(business).map(
    (entry): Qualification => ({
      ...entry,
      id: `qualification-${supplierId}-${entry.categoryCode}-${entry.qualificationType}`.toLowerCase(),
      supplierId,
      applicationId: `application-${supplierId}-supplier`,
      holderName: companyName,
      status: status === 'PENDING' ? 'PENDING_REVIEW' : 'APPROVED',
      ...(status === 'REJECTED' &&
        entry.qualificationType === 'FOOD_PRODUCTION_SCOPE' && { status: 'CHANGES_REQUIRED', reviewNote: adminNotes }),
      createdAt: handedIn,
      submittedAt: handedIn,
      updatedAt: handedIn,
    }),
  );
});

export const QUALIFICATIONS = [...APPROVED_LONG_AGO, ...APPLIED_WITH];
