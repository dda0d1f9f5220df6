/*
 * Loads, files and rechecks the payout card of a natural person, and answers what state the filing
 * is in. All three requests share one path and turn the answer into the same profile shape, with
 * codes and texts already cleaned. The predicates at the end work on that profile alone and accept
 * a missing one, so a screen can call them before anything has loaded.
 */
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { codeOf, isRecord, requireRecord, textOf } from '#core/serverValues.ts';

/** The debit card through which a natural person is paid. Of its number only the mask ever comes back. */
export interface PayoutProfile {
  payoutChannel: string;
  applicationStatus: string;
  /** The provider's personal user id. */
  externalRecipientId: string;
  bankName: string;
  bankAccountMasked: string;
  failureReason: string;
  operatingEntityId: string;
}

export interface NaturalPayoutProfile {
  /**
   * Comes from the server and is independent of the profile, which may be null either way.
   */
  required: boolean;
  operatingEntityId: string;
  legalName: string;
  collectionStage: string;
  profile: PayoutProfile | null;
}

/**
 * What is typed into the card form. The fields are sent under these very names, so renaming one
 * changes the request.
 */
export interface PayoutCardForm {
  certificateType: string;
  certificateNo: string;
  phone: string;
  bankCardNo: string;
  consentAccepted: boolean;
}

/**
 * Anything but a record reads as null, meaning that no card has been filed.
 */
function readProfile(sent: unknown): PayoutProfile | null {
  if (!isRecord(sent)) return null;
  // The two compared fields go through codeOf, because the predicates below match them against
  // exact capitals.
  return {
    payoutChannel: codeOf(sent.payoutChannel),
    applicationStatus: codeOf(sent.applicationStatus),
    externalRecipientId: textOf(sent.externalRecipientId),
    bankName: textOf(sent.bankName),
    bankAccountMasked: textOf(sent.bankAccountMasked),
    failureReason: textOf(sent.failureReason),
    operatingEntityId: textOf(sent.operatingEntityId),
  };
}

const PATH = '/identity/natural-payout-profile';

/**
 * Bypasses the cache, so a status that has moved on since the last load is seen.
 */
export const loadNaturalPayoutProfile = (signal?: AbortSignal): Promise<NaturalPayoutProfile> =>
  dataOf(apiClient.get(PATH, { skipCache: true, signal }), (data) => {
    const sent = requireRecord(data);
    return {
      required: Boolean(sent.required),
      operatingEntityId: textOf(sent.operatingEntityId),
      legalName: textOf(sent.legalName),
      collectionStage: codeOf(sent.collectionStage),
      profile: readProfile(sent.profile),
    };
  });

/**
 * The entity and name stand after the spread and would win over fields of the same name in the
 * form. The answer is the new profile, or null if it holds none.
 */
export const submitPayoutProfile = (form: PayoutCardForm, operatingEntityId: string, name: string) =>
  dataOf(apiClient.post(PATH, { ...form, operatingEntityId, name }), readProfile);

/** The server looks the provider's request up again under its old number; nothing new is filed. */
export const queryPayoutProfile = (operatingEntityId: string) =>
  dataOf(apiClient.post(`${PATH}/query`, { operatingEntityId }), readProfile);

/**
 * Undefined is allowed for a profile that hasn't been loaded; each predicate answers false to it.
 */
type Profile = PayoutProfile | null | undefined;

export const isPayoutProfileInReview = (profile: Profile): boolean =>
  ['DRAFT', 'HQ_REVIEWING'].includes(profile?.applicationStatus ?? '');

/**
 * A missing status becomes an empty string, which is in neither list: such a profile is neither
 * refused nor in review.
 */
export const isPayoutProfileRefused = (profile: Profile): boolean =>
  ['SUBMISSION_FAILED', 'REJECT'].includes(profile?.applicationStatus ?? '');

/** The provider has it, finished or not. */
export const isPayoutProfileRegistered = (profile: Profile): boolean =>
  profile?.payoutChannel === 'YEEPAY_BANK_CARD' &&
  !isPayoutProfileInReview(profile) &&
  !isPayoutProfileRefused(profile);

export const hasRecipientRecord = (profile: Profile): boolean =>
  profile?.applicationStatus === 'SUCCESS' && profile.externalRecipientId !== '';

/**
 * Being registered isn't enough, as it only rules out the review and refusal statuses. A profile
 * with the right channel and SUCCESS but an empty recipient id is registered yet not complete.
 */
export const isPayoutProfileComplete = (profile: Profile): boolean =>
  isPayoutProfileRegistered(profile) && hasRecipientRecord(profile);

/**
 * Looks at the mask alone, so it holds whatever the status is, even for a refused filing.
 */
export const hasRegisteredCard = (profile: Profile): boolean => Boolean(profile?.bankAccountMasked);
