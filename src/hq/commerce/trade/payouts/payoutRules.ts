/*
 * Holds the rules that the payout panel and its actions share, so that a button and the action
 * behind it judge a record alike. All of them are pure functions of the records passed in. The
 * test reference ties the two kinds of record together: it is built from a profile's id and later
 * recognized on an order.
 */
import type { NaturalPayoutCapability, NaturalPayoutOrder, NaturalPayoutProfileEntry } from './naturalPayout.ts';

/**
 * Works on the trimmed status. An unknown one is shown in brackets as still in progress.
 */
export function naturalPayoutProfileStatusLabel(profile: NaturalPayoutProfileEntry): string {
  const status = profile.applicationStatus.trim();
  if (status === 'HQ_REVIEWING') return profile.hqReviewComplete ? '总部已通过，待提交易宝' : '总部审核中';
  if (status === 'SUBMISSION_FAILED' || status === 'REJECT') return '提交易宝未成功，待处理';
  // SUCCESS alone isn't enough: without the recipient's id the label falls through to the one for
  // work in progress.
  if (status === 'SUCCESS' && profile.externalRecipientId) return '易宝个人收款档案已建立';
  return status ? `易宝处理中（${status}）` : '尚未提交易宝';
}

export const awaitsSubmission = ({ applicationStatus }: NaturalPayoutProfileEntry) =>
  ['HQ_REVIEWING', 'SUBMISSION_FAILED', 'REJECT'].includes(applicationStatus);

/** Never while the capability is unknown. */
export const canTestPayout = (profile: NaturalPayoutProfileEntry, capability: NaturalPayoutCapability | undefined) =>
  capability?.productAuthorizationConfirmed === true &&
  profile.applicationStatus === 'SUCCESS' &&
  profile.externalRecipientId !== '';

/**
 * An unknown or empty status counts as not final, so it blocks another test for the same payee and
 * keeps the query button visible.
 */
export const isFinal = ({ status }: NaturalPayoutOrder) =>
  ['SUCCEEDED', 'FAILED', 'CANCELED', 'REVERSED'].includes(status.toUpperCase());

export const isRailTest = ({ testReference }: NaturalPayoutOrder) => testReference !== undefined;

/**
 * Drops everything but ASCII letters, digits, '_' and '-', then keeps 24 characters. With '' for
 * now the result ends in '_', which is what isTestFor compares after cutting the digits:
 * 'HQ_payout-7_17' becomes 'HQ_payout-7_'. Changing this format would leave earlier tests
 * unrecognized.
 */
export const testReferenceOf = (profileId: string, now: number | '') =>
  `HQ_${profileId.replace(/[^\w-]/g, '').slice(0, 24)}_${now}`;

/** Two payees may share a name, and none has another's reference. */
export const isTestFor = ({ id }: NaturalPayoutProfileEntry, { testReference }: NaturalPayoutOrder) =>
  testReference?.replace(/\d+$/, '') === testReferenceOf(id, '');
