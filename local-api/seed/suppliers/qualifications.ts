/*
 * Assembles the qualification documents of the seeded suppliers from two sources that do not
 * overlap. Suppliers listed in APPROVED get one approved document for each category and type named
 * there; the remaining businesses get what qualificationsSentBy returns for their application,
 * with statuses that follow from the application and exceptions from DECIDED. One expired document
 * that combines several papers is added by hand. Expiry dates count from the day the module loads,
 * so they keep their distance from today.
 */
import { addDays, todayInChina } from '#core/calendarDay.ts';
import { paperOf } from '../../pictures/addresses.ts';
import type { Qualification } from '../../records/suppliers/qualifications.ts';
import { daysAgo } from '../daysAgo.ts';
import { OPERATORS } from '../published/operators.ts';
import { qualificationsSentBy } from './applications.ts';
import { BUSINESSES } from './businesses.ts';

/**
 * The one type without a paper: APPROVED_LONG_AGO gives it an empty documentUrls, where the other
 * types get one picture.
 */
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

/**
 * Walks OPERATORS, not APPROVED, because the holder's name and licence number come from there; an
 * operator without an entry contributes nothing. For 'user-supplier' the five categories give 5 +
 * 2 + 3 + 4 + 3 = 17 documents. Category and type are both part of the id, since a business
 * licence recurs in each category.
 */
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

/** Where a document stands otherwise than its application, by supplier and type. */
const DECIDED: Record<string, Record<string, Partial<Qualification>>> = {
  'user-supplier-reviewed': {
    BUSINESS_LICENSE: { status: 'APPROVED', reviewNote: '证照主体、原件和有效期核验一致。' },
    FOOD_PRODUCTION_LICENSE: { licenseNo: 'SC11433112500416', expiresAt: addDays(todayInChina(), 900) },
  },
  'user-supplier-refused': {
    TRAVEL_AGENCY_BUSINESS_LICENSE: {
      status: 'REJECTED',
      holderName: '桂林山水假期旅行社有限公司',
      licenseNo: 'L-GX-100482',
      reviewNote: '许可证上的主体与营业执照不一致。',
    },
  },
};

/** From before each type had its own slot: three documents handed in as one. */
const MIXED: Qualification = {
  id: 'qualification-user-supplier-reviewed-mixed',
  supplierId: 'user-supplier-reviewed',
  categoryCode: 'HABITAT_STAY',
  qualificationType: 'BUSINESS_LICENSE',
  status: 'EXPIRED',
  holderName: '云和梯田人家农旅有限公司',
  expiresAt: addDays(todayInChina(), -40),
  documentUrls: ['BUSINESS_LICENSE', 'PUBLIC_PLACE_HYGIENE_LICENSE', 'FIRE_SAFETY_MATERIAL'].map(paperOf),
  documentNames: ['营业执照.jpg', '卫生许可证.jpg', '消防检查意见.jpg'],
  createdAt: HANDED_IN,
  submittedAt: HANDED_IN,
  updatedAt: HANDED_IN,
};

/** The others have what their application brought. Of one that was sent back, the list of foods fell short. */
const APPLIED_WITH = BUSINESSES.filter(({ holderId }) => !APPROVED[holderId]).flatMap((business) => {
  const { holderId: supplierId, companyName, status, adminNotes } = business;
  // Only a pending or rejected application is recent. Null and undefined both fall back to the
  // fixed date.
  const handedIn = status ? daysAgo(3) : HANDED_IN;
  // The order of the spreads sets precedence. The status follows from the application first, then
  // a returned list of foods becomes 'CHANGES_REQUIRED' with the application's notes, then DECIDED
  // may replace either. So 'user-supplier-reviewed' has documents in 'PENDING_REVIEW' beside an
  // approved business licence. The dates come last and cannot be overridden by DECIDED.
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
      ...DECIDED[supplierId]?.[entry.qualificationType],
      createdAt: handedIn,
      submittedAt: handedIn,
      updatedAt: handedIn,
    }),
  );
});

export const QUALIFICATIONS = [MIXED, ...APPROVED_LONG_AGO, ...APPLIED_WITH];
