import { DEMO_ACCOUNTS } from '../../demoAccounts.ts';

export interface RequirementSeed {
  agreementCode: string;
  contextType: string;
  /** The account that signs first of all; for a relation the performer. */
  subjectId: string;
  /** For a relation the principal. */
  secondarySubjectId?: string;
  secondarySignedAt?: string;
  isSigned?: boolean;
  /** The list brings the document along instead of leaving it to a request of its own. */
  hasTextWithIt?: boolean;
  metadata?: { businessSnapshot: { principalName: string; quenloName: string } };
}

const { oneAgreement, fiveAgreements, principal } = DEMO_ACCOUNTS;

export const AGREEMENT_REQUIREMENTS: RequirementSeed[] = [
  { agreementCode: 'A02_PRIVACY_POLICY', contextType: 'EXISTING_USER_CONFIRMATION', subjectId: oneAgreement.id },
  {
    agreementCode: 'A01_USER_SERVICE',
    contextType: 'EXISTING_USER_CONFIRMATION',
    subjectId: oneAgreement.id,
    isSigned: true,
  },
  {
    agreementCode: 'A04_QUENLO_CONTENT_COOP',
    contextType: 'EXISTING_USER_CONFIRMATION',
    subjectId: fiveAgreements.id,
    hasTextWithIt: true,
  },
  {
    agreementCode: 'A06_QUENLO_PRINCIPAL_RELATION',
    contextType: 'QUENLO_PRINCIPAL_RELATION',
    subjectId: fiveAgreements.id,
    secondarySubjectId: principal.id,
    secondarySignedAt: '2026-01-16T06:20:00.000Z',
    metadata: { businessSnapshot: { principalName: principal.nickname, quenloName: fiveAgreements.nickname } },
  },
  { agreementCode: 'A08_SUPPLIER_COOP', contextType: 'EXISTING_USER_CONFIRMATION', subjectId: fiveAgreements.id },
  {
    agreementCode: 'A09_5_CULTURAL_GOODS_OPERATION',
    contextType: 'SUPPLIER_OPERATION_CATEGORY',
    subjectId: fiveAgreements.id,
    hasTextWithIt: true,
  },
  { agreementCode: 'A10_1_NATURAL_PAYOUT_AUTH', contextType: 'REVENUE_SETTLEMENT', subjectId: fiveAgreements.id },
];
