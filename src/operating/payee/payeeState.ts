import {
  loadRecipientRequirement,
  type YeepayRecipientRequirement,
} from '#applications/entity/recipientRequirement.ts';
import { loadNaturalPayoutProfile, type NaturalPayoutProfile } from '#records/payee/payoutProfile.ts';

export interface PayeeState {
  requirement: YeepayRecipientRequirement;
  payout: NaturalPayoutProfile;
}

/** Both or neither: whether a card is asked for follows from the two together. */
export async function loadPayeeState(signal?: AbortSignal): Promise<PayeeState> {
  const [requirement, payout] = await Promise.all([loadRecipientRequirement(signal), loadNaturalPayoutProfile(signal)]);
  return { requirement, payout };
}

/** What the page has to say about the last thing that happened. */
export interface PayeeNotice {
  tone: 'error' | 'success';
  text: string;
}
