import { fromCents } from '#core/money.ts';
import type { Fields } from '../../replies.ts';
import { PAYOUTS } from '../../seed/payouts/payouts.ts';
import { part, type World } from '../../world.ts';
import { personOf } from '../people/people.ts';

/** Money on its way from the platform's account at the provider to a person's card. */
export interface Payout {
  id: string;
  recipientId: string;
  netCents: number;
  status: 'PROCESSING' | 'SUCCEEDED' | 'FAILED';
  requestNo: string;
  providerOrderNo?: string;
  failureReason?: string;
  /** What it pays for; each is paid once. */
  sourceRecordKeys: string[];
}

/** The latest first. */
export const payoutsOf = part((): Payout[] => PAYOUTS);

const FUNDED_CENTS = 500_000;

export const payoutBalanceCents = (world: World) =>
  payoutsOf(world).reduce((left, { status, netCents }) => (status === 'FAILED' ? left : left - netCents), FUNDED_CENTS);

export function payeeView(world: World, id: string): Fields {
  const { identity, profile } = personOf(world, id);
  return { id, realName: identity?.realName, nickname: profile.nickname };
}

export const payoutView = (world: World, { recipientId, netCents, ...payout }: Payout): Fields => ({
  ...payout,
  recipientUser: payeeView(world, recipientId),
  netAmount: fromCents(netCents),
});
