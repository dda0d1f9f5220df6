/*
 * Reads a user's merchant profiles and brings untyped server values into fixed shapes. Loading and
 * syncing share readMerchantProfiles, so a caller can put one result in place of the other.
 * Reading goes down from entity to profile to action; on the way isWaiting is worked out from the
 * raw profile, because it treats an empty action list differently from the requiredActions kept
 * for reminders.
 */
import { providerPage } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { pathInsideClient } from '#core/navigation.ts';
import {
  codeOf,
  isRecord,
  listOf,
  recordOf,
  requireList,
  type ServerRecord,
  textListOf,
  textOf,
} from '#core/serverValues.ts';
import { isAwaitingVerificationLink, yeepaySubMerchantStatusLabel } from '#ui/console/subMerchantStatus.ts';

/** What the payment provider wants of a merchant next. */
export interface MerchantRequiredAction {
  /** "SUPPLEMENT", "AUTHENTICITY", "SIGNATURE" or another. */
  kind: string;
  key: string;
  dismissalKey: string;
  title: string;
  detail: string;
  items: string[];
  deadlineAt: string;
  pendingPlatformReview: boolean;
  actionLabel: string;
  /** Both are safe to open; one that wasn't counts as missing. */
  route: string | null;
  url: string | null;
}

/** An operating entity as the provider's sub-merchant. */
export interface MerchantProfile {
  id: string;
  provider: string;
  ready: boolean;
  applicationStatus: string;
  /**
   * Comes from providerPayload, unlike applicationStatus, which stands on the profile itself.
   */
  providerApplicationStatus: string;
  statusLabel: string;
  isAwaitingVerificationLink: boolean;
  /** The provider may have news of it at any moment. */
  isWaiting: boolean;
  failureReason: string;
  applicationNo: string;
  requestNo: string;
  requiredActions: MerchantRequiredAction[];
  temporaryTestSupplierAuthorizationExempt: boolean;
}

export interface PaymentMerchantProfile {
  operatingEntityId: string;
  legalName: string;
  verificationStatus: string;
  controlVerificationStatus: string;
  profiles: MerchantProfile[];
}

/**
 * The review flag must be the boolean true; a string or 1 counts as false.
 */
const readAction = (action: ServerRecord): MerchantRequiredAction => ({
  kind: codeOf(action.kind),
  key: textOf(action.key),
  dismissalKey: textOf(action.dismissalKey),
  title: textOf(action.title),
  detail: textOf(action.detail),
  items: textListOf(action.items),
  deadlineAt: textOf(action.deadlineAt),
  pendingPlatformReview: action.pendingPlatformReview === true,
  actionLabel: textOf(action.actionLabel),
  route: pathInsideClient(action.route),
  url: providerPage(action.url),
});

const ENDED_APPLYMENTS = ['REJECTED', 'CANCELED', 'APPLYMENT_STATE_REJECTED', 'APPLYMENT_STATE_CANCELED'];

/**
 * Matches what was sent to a channel with that channel's entry in the snapshot. WECHAT with
 * applymentId '1' waits; it no longer does once authorizationReady is true or the state is a
 * rejected or canceled one. With neither requestNo nor applymentId there is nothing to wait for.
 */
function awaitsChannel({ merchantChannelAuthorizations, merchantChannelAuthorizationSnapshot }: ServerRecord): boolean {
  const known = recordOf(recordOf(merchantChannelAuthorizationSnapshot).channels);
  return Object.entries(recordOf(merchantChannelAuthorizations)).some(([channel, sent]) => {
    const { requestNo, applymentId, applymentState } = recordOf(sent);
    const hasEnded =
      recordOf(known[channel]).authorizationReady === true || ENDED_APPLYMENTS.includes(codeOf(applymentState));
    return Boolean(requestNo || applymentId) && !hasEnded;
  });
}

function isWaiting({ applicationStatus, requiredActions, requiredAction, providerPayload }: ServerRecord): boolean {
  // Unlike for the reminders, an empty list stands: the single action beside it is no reason to keep asking.
  const actions = Array.isArray(requiredActions) ? requiredActions : [requiredAction];
  // One reason is enough. The list of kinds leaves out SUPPLEMENT, so a missing document by itself
  // doesn't keep the regular syncing going.
  return (
    codeOf(applicationStatus) === 'SUBMITTED' ||
    actions.some((action) => ['AUTHENTICITY', 'SIGNATURE'].includes(codeOf(recordOf(action).kind))) ||
    awaitsChannel(recordOf(providerPayload))
  );
}

function readProfile(profile: ServerRecord): MerchantProfile {
  const payload = recordOf(profile.providerPayload);
  // An empty list falls back to the single requiredAction, and isRecord drops that too when it is
  // absent. So [] beside a SIGNATURE gives one action here, while isWaiting finds none.
  const listed = listOf(profile.requiredActions);
  const requiredActions = (listed.length > 0 ? listed : [profile.requiredAction]).filter(isRecord).map(readAction);
  return {
    id: textOf(profile.id),
    provider: textOf(profile.provider),
    ready: profile.ready === true,
    applicationStatus: codeOf(profile.applicationStatus),
    providerApplicationStatus: codeOf(payload.providerApplicationStatus),
    statusLabel: yeepaySubMerchantStatusLabel(profile),
    isAwaitingVerificationLink: isAwaitingVerificationLink({ ...profile, requiredAction: requiredActions[0] }),
    isWaiting: isWaiting(profile),
    failureReason: textOf(profile.failureReason),
    applicationNo: textOf(payload.applicationNo),
    requestNo: textOf(payload.requestNo),
    requiredActions,
    temporaryTestSupplierAuthorizationExempt: profile.temporaryTestSupplierAuthorizationExempt === true,
  };
}

/**
 * Entries that are no records are skipped among entities and profiles alike, so one of them
 * doesn't spoil the rest.
 */
export const readMerchantProfiles = (data: unknown): PaymentMerchantProfile[] =>
  requireList(data)
    .filter(isRecord)
    .map((entity) => ({
      operatingEntityId: textOf(entity.operatingEntityId),
      legalName: textOf(entity.legalName),
      verificationStatus: textOf(entity.verificationStatus),
      controlVerificationStatus: textOf(entity.controlVerificationStatus),
      profiles: listOf(entity.profiles).filter(isRecord).map(readProfile),
    }));

const PATH = '/me/payment-merchant-profiles';

/**
 * The cache is skipped because this is read again in repeated rounds, where an earlier answer
 * could keep a finished action on the screen.
 */
export const loadMerchantProfiles = (signal?: AbortSignal, timeout?: number) =>
  dataOf(apiClient.get(PATH, { skipCache: true, signal, timeout }), readMerchantProfiles);

/** Has the platform ask the provider for news. */
export const syncMerchantProfiles = () =>
  dataOf(apiClient.post(`${PATH}/sync`, {}, { timeout: 20_000 }), readMerchantProfiles);
