/*
 * Reads the user's entities and the state of licence verification from the server, and starts a
 * verification session. Replies come in as unknown values and pass through the readers of
 * `serverValues`, so that the rest of the program works with one fixed record shape. The
 * predicates then judge such a record: whether its account can be paid, and whether a business
 * still waits to be verified.
 */
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { codeOf, isRecord, listOf, recordOf, requireRecord, textOf } from '#core/serverValues.ts';
import { uniqueValues } from '#core/texts.ts';
import { isRegisteredEntityType, type OperatingEntitySettlement } from './operatingEntitySettlement.ts';

/** A person or a business that the platform holds for the user, and pays through the payment provider. */
export interface OperatingEntityRecord {
  id: string;
  entityType: string;
  legalName: string;
  registrationNoMasked: string;
  relationship: { relationshipType: string };
  account: { onboardingStatus: string; recipientReferenceMasked: string; recipientName: string };
  /**
   * In `isUnverifiedBusiness` the empty text counts no more as unverified than 'VERIFIED' does.
   */
  verificationStatus: string;
  /** The roles whose income goes to it. */
  roles: { role: string; status: string }[];
}

/**
 * Entries that are not records are dropped, and so are such entries among the roles. A missing
 * account or relationship doesn't drop its entity: `recordOf` stands in front of the nested reads.
 * `recipientRequirement.ts` reads its payees through this too.
 */
export function readOperatingEntities(sent: unknown): OperatingEntityRecord[] {
  return listOf(sent)
    .filter(isRecord)
    .map((entity) => {
      const account = recordOf(entity.account);
      return {
        id: textOf(entity.id),
        entityType: codeOf(entity.entityType),
        legalName: textOf(entity.legalName),
        registrationNoMasked: textOf(entity.registrationNoMasked),
        relationship: { relationshipType: codeOf(recordOf(entity.relationship).relationshipType) },
        account: {
          onboardingStatus: codeOf(account.onboardingStatus),
          recipientReferenceMasked: textOf(account.recipientReferenceMasked),
          recipientName: textOf(account.recipientName),
        },
        verificationStatus: codeOf(entity.verificationStatus),
        roles: listOf(entity.roles)
          .filter(isRecord)
          .map(({ role, status }) => ({ role: codeOf(role), status: codeOf(status) })),
      };
    });
}

/**
 * Judged by the onboarding of the account alone, apart from `verificationStatus`. An entity whose
 * account is 'VERIFIED' is therefore no unverified business, whatever its other status says.
 */
export const hasPayeeAccount = ({ account }: OperatingEntityRecord) => account.onboardingStatus === 'VERIFIED';

/** What was declared of it can still be put right. One that is in use was checked, whatever else is known of it. */
export const isUnverifiedBusiness = (entity: OperatingEntityRecord) =>
  isRegisteredEntityType(entity.entityType) &&
  !['', 'VERIFIED'].includes(entity.verificationStatus) &&
  !hasPayeeAccount(entity) &&
  !entity.roles.some(({ status }) => status === 'ACTIVE');

/**
 * Takes just the entities out of the reply; `loadRecipientRequirement` asks the same address and
 * reads the roles as well. The cache is skipped because statuses can change on the server between
 * two reads.
 */
export const loadOperatingEntities = (): Promise<OperatingEntityRecord[]> =>
  dataOf(apiClient.get('/identity/yeepay-recipient/requirement', { skipCache: true }), (data) =>
    readOperatingEntities(requireRecord(data).operatingEntities),
  );

/** Whether a business can be verified through its electronic licence. */
export interface OperatingEntityVerificationCapability {
  ready: boolean;
  blockers: string[];
}

export const loadVerificationCapability = (): Promise<OperatingEntityVerificationCapability> =>
  dataOf(apiClient.get('/identity/operating-entity-verification/capability', { skipCache: true }), (data) => {
    const { ready, blockers } = recordOf(data);
    // Anything but a true boolean counts as not ready, so a reply without the field, or with the
    // text 'true', keeps verification closed.
    return { ready: ready === true, blockers: uniqueValues(listOf(blockers).map(textOf)) };
  });

export interface OperatingEntityVerificationSession {
  /** As the server sent it: not yet checked. */
  authorizationUrl: string;
}

export function startEntityLicenceVerification({
  entityType,
  legalName,
  registrationNo,
  relationshipType,
}: OperatingEntitySettlement): Promise<OperatingEntityVerificationSession> {
  // Just these four fields are sent; the mode, the id and the confirmation stay behind. They go
  // out as the caller holds them, since nothing here normalises or checks them.
  const business = { entityType, legalName, registrationNo, relationshipType };
  return dataOf(apiClient.post('/identity/operating-entity-verification/sessions', business), (data) => ({
    authorizationUrl: textOf(recordOf(data).authorizationUrl),
  }));
}
