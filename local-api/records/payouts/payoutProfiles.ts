import { randomInt } from 'node:crypto';
import { type Fields, Refusal } from '../../replies.ts';
import { PAYOUT_PROFILES } from '../../seed/payouts/payoutProfiles.ts';
import { byId, part, type World } from '../../world.ts';
import { entitiesOf, type OperatingEntity } from '../applications/entities.ts';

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

/** By the first digits of a card. */
const BANKS = { 6228: '中国农业银行', 6222: '中国工商银行', 6217: '中国建设银行', 6221: '中国邮政储蓄银行' };

/** Only a card that was turned down can be replaced. */
export function fileCard(world: World, { id, holderId }: OperatingEntity, cardNo: string): PayoutProfile {
  const before = findPayoutProfile(world, holderId);
  if (before && !['SUBMISSION_FAILED', 'REJECT'].includes(before.applicationStatus)) {
    throw new Refusal(409, 'PAYOUT_PROFILE_EXISTS', '收款资料已经提交，请勿重复申请');
  }
  const profile: PayoutProfile = {
    id: `payout-${holderId}`,
    ownerId: holderId,
    operatingEntityId: id,
    applicationStatus: 'HQ_REVIEWING',
    bankName: Object.entries(BANKS).find(([start]) => cardNo.startsWith(start))?.[1] ?? '农村商业银行',
    bankAccountMasked: `**** ${cardNo.slice(-4)}`,
  };
  payoutProfilesOf(world).set(profile.id, profile);
  return profile;
}

const waitingCardOf = (world: World, { id, holderId }: OperatingEntity) => {
  const profile = findPayoutProfile(world, holderId);
  return profile?.operatingEntityId === id && profile.applicationStatus === 'HQ_REVIEWING' ? profile : undefined;
};

/** A card waits until headquarters has decided on all roles that are to be paid to it, and approved any. */
export function releaseCard(world: World, entity: OperatingEntity): void {
  const profile = waitingCardOf(world, entity);
  const standings = Object.values(entity.roles);
  if (profile && standings.includes('ACTIVE') && !standings.includes('PENDING')) submitToProvider(profile);
}

const GIVEN_BACK = { applicationStatus: 'REJECT', bankName: '', bankAccountMasked: '' };

/** Once nothing is to be paid to it, its holder can name another. */
export function giveCardBack(world: World, entity: OperatingEntity, failureReason: string): void {
  const profile = waitingCardOf(world, entity);
  if (profile && Object.keys(entity.roles).length === 0) Object.assign(profile, GIVEN_BACK, { failureReason });
}

export function submitToProvider(profile: PayoutProfile): void {
  profile.applicationStatus = 'RECEIVE';
  profile.failureReason = undefined;
  profile.submittedAt = new Date().toISOString();
}

/** In the provider's place: it has decided by the first query, and takes any card that doesn't end in 0000. */
export function askProvider(world: World, profile: PayoutProfile): void {
  if (profile.applicationStatus !== 'RECEIVE') return;
  if (profile.bankAccountMasked.endsWith('0000')) {
    profile.applicationStatus = 'REJECT';
    profile.failureReason = '银行卡开户名与实名认证姓名不一致';
  } else {
    profile.applicationStatus = 'SUCCESS';
    profile.externalRecipientId = `YP${randomInt(1e9, 1e10)}`;
  }
  const entity = entitiesOf(world).get(profile.operatingEntityId);
  if (entity) entity.recipientReference = profile.externalRecipientId;
}

export const payoutProfileView = ({ ownerId: _, ...profile }: PayoutProfile): Fields => ({
  ...profile,
  payoutChannel: 'YEEPAY_BANK_CARD',
});
