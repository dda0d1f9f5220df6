/*
 * Reads the payout records of the admin API into plain objects that the panel, the rules and the
 * actions share. Each loader pairs one address with the reader for its answer, and the exported
 * types are derived from those readers, so a field is added in one place. The same loaders serve
 * the actions, which read profiles and orders again around a payment. Missing nested records are
 * passed through recordOf before a field is taken from them.
 */
import { amountOf } from '#core/money.ts';
import { recordOf, type ServerRecord, textListOf, textOf } from '#core/serverValues.ts';
import { asList, asRecord, asRecordOrEmpty, readAdmin } from '#hq/kit/requests.ts';

/**
 * These follow the readers below: changing what a reader returns changes the type everywhere it is
 * used.
 */
export type NaturalPayoutCapability = ReturnType<typeof readCapability>;
export type NaturalPayoutProfileEntry = ReturnType<typeof readPayoutProfile>;
export type NaturalPayoutOrder = ReturnType<typeof readOrder>;
export type PayoutAccountState = ReturnType<typeof readAccount>;

/**
 * Flags must be exactly true. A text 'true' or a 1 counts as not confirmed, which keeps test
 * payments disabled.
 */
const readCapability = (sent: ServerRecord) => ({
  productAuthorizationConfirmed: sent.productAuthorizationConfirmed === true,
  productAuthorizationNotice: textOf(sent.productAuthorizationNotice),
  cardBinPath: textOf(sent.cardBinPath),
  payoutPath: textOf(sent.payoutPath),
  queryPath: textOf(sent.queryPath),
  balancePath: textOf(sent.balancePath),
  alipayFallback: {
    enabled: recordOf(sent.alipayFallback).enabled === true,
    notice: textOf(recordOf(sent.alipayFallback).notice),
  },
  fundingNotice: textOf(sent.fundingNotice),
});

/**
 * The person's real name wins over the legal name of the operating entity. The nickname stays
 * separate, because the confirmation questions use only name.
 */
export const readPayoutProfile = (sent: ServerRecord) => ({
  id: textOf(sent.id),
  name: textOf(recordOf(sent.user).realName) || textOf(recordOf(sent.operatingEntity).legalName),
  nickname: textOf(recordOf(sent.user).nickname),
  roles: textListOf(sent.roles),
  /** In capitals, with its blanks: only its label overlooks them. */
  applicationStatus: textOf(sent.applicationStatus).toUpperCase(),
  hqReviewComplete: sent.hqReviewComplete === true,
  bankName: textOf(sent.bankName),
  bankAccountMasked: textOf(sent.bankAccountMasked),
  submittedAt: textOf(sent.submittedAt),
  failureReason: textOf(sent.failureReason),
  externalRecipientId: textOf(sent.externalRecipientId),
});

/**
 * Marks the one source key, among those of an order, that carries a test's reference.
 */
const TEST_KEY = 'RAIL_TEST:';

/**
 * Takes the first source key with the prefix and cuts the prefix off: 'RAIL_TEST:HQ_payout-7_17'
 * gives 'HQ_payout-7_17'. Without such a key testReference is undefined, and that is how
 * isRailTest tells ordinary payouts from tests.
 */
const readOrder = (sent: ServerRecord) => ({
  id: textOf(sent.id),
  name: textOf(recordOf(sent.recipientUser).realName) || textOf(recordOf(sent.recipientUser).nickname),
  netAmount: amountOf(sent.netAmount),
  status: textOf(sent.status),
  requestNo: textOf(sent.requestNo),
  providerOrderNo: textOf(sent.providerOrderNo),
  failureReason: textOf(sent.failureReason),
  testReference: textListOf(sent.sourceRecordKeys)
    .find((key) => key.startsWith(TEST_KEY))
    ?.slice(TEST_KEY.length),
});

/**
 * A balance may come out as null, which the panel shows as '--' and not as zero.
 */
const readAccount = (sent: ServerRecord) => ({
  accountStatus: textOf(sent.accountStatus),
  balance: amountOf(sent.balance),
  accountNo: textOf(sent.accountNo),
});

export const loadPayoutCapability = (signal: AbortSignal) =>
  readAdmin('/admin/natural-payout-capability', asRecordOrEmpty(readCapability), { signal });

/** Shown nowhere, but a failure to read them is among the console's warnings. */
export const loadPayoutCandidates = (signal: AbortSignal) =>
  readAdmin('/admin/natural-payout-candidates', asList(recordOf), { signal });

export const loadPayoutProfiles = (signal: AbortSignal) =>
  readAdmin('/admin/natural-payout-profiles', asList(readPayoutProfile), { signal });

export const loadPayoutOrders = (signal: AbortSignal) =>
  readAdmin('/admin/natural-payouts', asList(readOrder), { signal });

/**
 * Takes no signal, unlike the loaders above, as it runs from a button press.
 */
export const loadPayoutAccount = () => readAdmin('/admin/natural-payout-capability/balance', asRecord(readAccount));
