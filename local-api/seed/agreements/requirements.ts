/*
 * Seeds what accounts have yet to sign or have signed. The waiting helper is the base; signed and
 * relation build on it by overriding the status and adding dates. The seeds get their ids by
 * position in NUMBERED, and the exported list then adds a termination that points back at one of
 * them by id.
 */
import { DEMO_ACCOUNTS } from '../../demoAccounts.ts';
import type { Requirement } from '../../records/agreements/requirements.ts';
import { daysAgo } from '../daysAgo.ts';

type Seed = Omit<Requirement, 'id'>;

const { oneAgreement, fiveAgreements, principal, supplier } = DEMO_ACCOUNTS;

const waiting = (agreementCode: string, contextType: string, subjectId: string): Seed => ({
  agreementCode,
  contextType,
  subjectId,
  status: 'REQUIRED',
});

const signed = (agreementCode: string, contextType: string, subjectId: string): Seed => ({
  ...waiting(agreementCode, contextType, subjectId),
  status: 'SIGNED',
  subjectSignedAt: daysAgo(200),
});

/**
 * The performer is the subject and the principal the secondary party, who signs first: with days
 * at 160, the principal signed 160 days ago and the performer 159. For SECONDARY_SIGNED the
 * condition is false, and spreading false adds nothing, so there is no subject date.
 */
const relation = (principalId: string, performerId: string, status: string, days: number): Seed => ({
  ...waiting('A06_QUENLO_PRINCIPAL_RELATION', 'QUENLO_PRINCIPAL_RELATION', performerId),
  status,
  secondarySubjectId: principalId,
  secondarySignedAt: daysAgo(days),
  ...(status !== 'SECONDARY_SIGNED' && { subjectSignedAt: daysAgo(days - 1) }),
});

const CATEGORY_ATTACHMENTS = [
  'A09_1_TRAVEL_OPERATION',
  'A09_2_LODGING_OPERATION',
  'A09_3_LIVE_EVENT_OPERATION',
  'A09_4_FOOD_OPERATION',
  'A09_5_CULTURAL_GOODS_OPERATION',
];

const SEEDS: Seed[] = [
  { ...waiting('A02_PRIVACY_POLICY', 'EXISTING_USER_CONFIRMATION', oneAgreement.id), isWithoutText: true },
  signed('A01_USER_SERVICE', 'EXISTING_USER_CONFIRMATION', oneAgreement.id),

  waiting('A04_QUENLO_CONTENT_COOP', 'EXISTING_USER_CONFIRMATION', fiveAgreements.id),
  relation(principal.id, fiveAgreements.id, 'SECONDARY_SIGNED', 2),
  waiting('A08_SUPPLIER_COOP', 'EXISTING_USER_CONFIRMATION', fiveAgreements.id),
  waiting('A09_5_CULTURAL_GOODS_OPERATION', 'SUPPLIER_OPERATION_CATEGORY', fiveAgreements.id),
  waiting('A10_1_NATURAL_PAYOUT_AUTH', 'REVENUE_SETTLEMENT', fiveAgreements.id),

  relation(principal.id, 'wang-shoudeng', 'EFFECTIVE', 160),
  relation(principal.id, 'gu-tingmei', 'EFFECTIVE', 95),
  relation(principal.id, 'yu-ciqing', 'BOTH_SIGNED', 4),
  relation(principal.id, 'tian-xilan', 'REJECTED', 40),
  relation('chen-chaosheng', 'fu-jinmei', 'EFFECTIVE', 120),

  ...CATEGORY_ATTACHMENTS.map((code) => signed(code, 'SUPPLIER_OPERATION_CATEGORY', supplier.id)),
  signed('A10_REVENUE_SETTLEMENT_TAX', 'REVENUE_SETTLEMENT', supplier.id),
];

/**
 * Ids follow the order of SEEDS, so an entry inserted in the middle renumbers those after it.
 */
const NUMBERED = SEEDS.map((seed, index) => ({ ...seed, id: `requirement-${index + 1}` }));

/**
 * The termination finds its relation only after numbering: the seed for fu-jinmei is twelfth, so
 * relationId is requirement-12. find takes the first match, so an earlier seed for the same
 * subject would be linked instead.
 */
export const AGREEMENT_REQUIREMENTS: Requirement[] = [
  ...NUMBERED,
  {
    ...relation('chen-chaosheng', 'fu-jinmei', 'BOTH_SIGNED', 3),
    id: 'requirement-ending',
    agreementCode: 'A12_RELATION_TERMINATION',
    contextType: 'QUENLO_PRINCIPAL_RELATION_TERMINATION',
    relationId: NUMBERED.find(({ subjectId }) => subjectId === 'fu-jinmei')?.id,
    reason: '明年起由村里的合作社统一安排拍摄，双方商定结束协作。',
  },
];
