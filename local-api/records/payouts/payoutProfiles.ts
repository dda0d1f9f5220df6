import { randomInt } from 'node:crypto';
import type { Fields } from '../../replies.ts';
import { PAYOUT_PROFILES } from '../../seed/payouts/payoutProfiles.ts';
import { byId, part, type World } from '../../world.ts';

/** A natural person's debit card, one for each. The whole card and certificate numbers are never kept. */
export interface PayoutProfile {
  id: string;
  ownerId: string;
  operatingEntityId: string;
  applicationStatus: 'HQ_REVIEWING' | 'SUBMISSION_FAILED' | 'RECEIVE' | 'REJECT' | 'SUCCESS';
  bankName: string;
  bankAccountMasked: string;
  externalRecipientId?: string;
  failureReason?: string;
  /** When it went to the provider. */
  submittedAt?: string;
}

export const payoutProfilesOf = part(() => byId(PAYOUT_PROFILES));

export const findPayoutProfile = (world: World, ownerId: string) =>
  [...payoutProfilesOf(world).values()].find((profile) => profile.ownerId === ownerId);

export function submitToProvider(profile: PayoutProfile): void {
  profile.applicationStatus = 'RECEIVE';
  profile.failureReason = undefined;
  profile.submittedAt = new Date().toISOString();
}

/** In the provider's place: it has decided by the first query, and takes any card that doesn't end in 0000. */
export function askProvider(profile: PayoutProfile): void {
  if (profile.applicationStatus !== 'RECEIVE') return;
  if (profile.bankAccountMasked.endsWith('0000')) {
    profile.applicationStatus = 'REJECT';
    profile.failureReason = '银行卡开户名与实名认证姓名不一致';
  } else {
    profile.applicationStatus = 'SUCCESS';
    profile.externalRecipientId = `YP${randomInt(1e9, 1e10)}`;
  }
}

export const payoutProfileView = ({ ownerId: _, ...profile }: PayoutProfile): Fields => ({
  ...profile,
  payoutChannel: 'YEEPAY_BANK_CARD',
});
