import { buildSettingsProfile } from '#account/settings/settingsProfile.ts';
import { newAddressId, type ShippingAddress } from '#core/session/addressBook.ts';
import type { UserRecord } from '#core/session/userRecord.ts';

/** The server keeps the book as a whole, so every change is the whole list with its default. */

export const MOST_ADDRESSES = 8;

export type AddressDraft = Record<'label' | 'recipientName' | 'recipientPhone' | 'shippingAddress', string>;

/** Entries that were stored without an id get a new one with every reading, so the place is remembered too. */
export interface EditedAddress {
  id: string;
  place: number;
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

/** -1 for a new address, and for an edited one that is no longer there at all. */
function placeOf(addresses: ShippingAddress[], edited: EditedAddress | null): number {
  if (!edited) return -1;
  const place = addresses.findIndex(({ id }) => id === edited.id);
  return place < 0 && edited.place < addresses.length ? edited.place : place;
}

export function withDraft(
  user: UserRecord,
  draft: AddressDraft,
  edited: EditedAddress | null,
  fallbackLabel: (count: number) => string,
) {
  const held = user.shippingAddresses;
  const replaced = held[placeOf(held, edited)];
  const own = buildAddressDraft(user);
  const address: ShippingAddress = {
    id: replaced?.id ?? newAddressId(),
    label: draft.label.trim() || fallbackLabel(replaced ? held.length : held.length + 1),
    recipientName: draft.recipientName.trim() || own.recipientName,
    recipientPhone: draft.recipientPhone.trim() || own.recipientPhone,
    shippingAddress: draft.shippingAddress.trim(),
  };
  const addresses = replaced ? held.map((entry) => (entry === replaced ? address : entry)) : [address, ...held];
  return book(addresses, user.defaultShippingAddressId);
}

export const withDefault = (user: UserRecord, id: string) => book(user.shippingAddresses, id);

export const without = (user: UserRecord, id: string) =>
  book(
    user.shippingAddresses.filter((address) => address.id !== id),
    user.defaultShippingAddressId,
  );
