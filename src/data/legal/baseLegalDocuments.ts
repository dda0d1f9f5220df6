import type { LegalDocument, LegalOperator } from './legalDocument.ts';
import { privacyPolicy } from './privacyPolicy.ts';
import { userServiceAgreement } from './userServiceAgreement.ts';

export interface BaseLegalDocuments {
  readonly A01_USER_SERVICE: LegalDocument;
  readonly A02_PRIVACY_POLICY: LegalDocument;
}

/** The two documents that everyone can read before anything of the platform is reached. */
export const baseLegalDocuments = (operator: LegalOperator): BaseLegalDocuments => ({
  A01_USER_SERVICE: userServiceAgreement(operator),
  A02_PRIVACY_POLICY: privacyPolicy(operator),
});
