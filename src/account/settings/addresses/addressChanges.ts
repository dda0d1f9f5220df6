import { buildSettingsProfile } from '#account/settings/settingsProfile.ts';
import { expectUnchanged, mergeEdits } from '#core/data/expectUnchanged.ts';
import type { ShippingAddress } from '#core/session/addressBook.ts';
import { findAddress, wordsOf } from '#core/session/findAddress.ts';
import type { UserRecord } from '#core/session/userRecord.ts';

/** The server keeps the book as a whole, so every change is the whole list with its default. */

export const MOST_ADDRESSES = 8;

export type AddressDraft = Record<'label' | 'recipientName' | 'recipientPhone' | 'shippingAddress', string>;

export interface AddressEditor {
  /** The card as it was opened; null for a new address. */
  edited: ShippingAddress | null;
  /** Of a new address. Given before it is sent, so that it isn't there twice when it is sent again. */
  newId: string;
  draft: AddressDraft;
}

const book = (addresses: ShippingAddress[], wishedId: string | null) => ({
  shippingAddresses: addresses,
  defaultShippingAddressId: (addresses.find(({ id }) => id === wishedId) ?? addresses[0])?.id ?? null,
});

export function buildAddressDraft(user: UserRecord | null, address?: ShippingAddress): AddressDraft {
  if (address) {
    const { label, recipientName, recipientPhone, shippingAddress } = address;
    return { label, recipientName, recipientPhone: recipientPhone ?? '', shippingAddress };
  }
  const { realName, nickname } = buildSettingsProfile(user);
  return { label: '', recipientName: realName || nickname, recipientPhone: user?.phone ?? '', shippingAddress: '' };
}

/** An edited address that was deleted elsewhere is added again: what was typed isn't lost. */
export function withDraft(
  user: UserRecord,
  { edited, newId, draft }: AddressEditor,
  fallbackLabel: (count: number) => string,
) {
  const held = user.shippingAddresses;
  const replaced = edited ? findAddress(held, edited) : held.find(({ id }) => id === newId);
  const typed =
    replaced && edited
      ? mergeEdits(buildAddressDraft(user, edited), draft, buildAddressDraft(user, replaced)).merged
      : draft;
  const own = buildAddressDraft(user);
  const address: ShippingAddress = {
    id: replaced?.id ?? newId,
    label: typed.label.trim() || fallbackLabel(replaced ? held.length : held.length + 1),
    recipientName: typed.recipientName.trim() || own.recipientName,
    recipientPhone: typed.recipientPhone.trim() || own.recipientPhone,
    shippingAddress: typed.shippingAddress.trim(),
  };
  const addresses = replaced ? held.map((entry) => (entry === replaced ? address : entry)) : [address, ...held];
  return book(addresses, user.defaultShippingAddressId);
}

/** Somebody may have corrected the address since its card was drawn. */
const expectShown = (shown: ShippingAddress, stored: ShippingAddress | undefined) =>
  expectUnchanged(shown, { name: shown.label, load: async () => stored, facts: wordsOf });

export async function withDefault(user: UserRecord, shown: ShippingAddress) {
  const stored = findAddress(user.shippingAddresses, shown);
  await expectShown(shown, stored);
  return book(user.shippingAddresses, stored?.id ?? null);
}

export async function without(user: UserRecord, shown: ShippingAddress) {
  const stored = findAddress(user.shippingAddresses, shown);
  if (stored) await expectShown(shown, stored);
  return book(
    user.shippingAddresses.filter((address) => address !== stored),
    user.defaultShippingAddressId,
  );
}
