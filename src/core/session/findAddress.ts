import type { ShippingAddress } from './addressBook.ts';

/** Where a parcel goes. The label may only count the cards. */
export const wordsOf = ({ recipientName, recipientPhone, shippingAddress }: ShippingAddress) =>
  [recipientName, recipientPhone, shippingAddress].join('\n');

/** The address of a card in a list that was read since. One without an id on the platform has got another meanwhile. */
export const findAddress = <Address extends ShippingAddress>(addresses: readonly Address[], shown: ShippingAddress) =>
  addresses.find(({ id }) => id === shown.id) ?? addresses.find((address) => wordsOf(address) === wordsOf(shown));
