/*
 * Checks the pure changes to an address book without a server or a rendered page. Cases pair the
 * address as it was shown with the book as it is stored by now, and so play through what another
 * device may have done in between. They cover filled-in blanks, the place of a saved address,
 * merged edits, the choice of the next default and the refusal of stale cards.
 */
import { expect, it } from 'vitest';
import type { ShippingAddress } from '#core/session/addressBook.ts';
import { normalizeUser, type UserRecord } from '#core/session/userRecord.ts';
import { buildAddressDraft, withDefault, withDraft, without } from './addressChanges.ts';

/**
 * The id doubles as label and text, so { id: 'a' } reads 'a' throughout. The spread comes last and
 * lets a case override either.
 */
const userWith = (addresses: Partial<ShippingAddress>[], defaultShippingAddressId?: string) =>
  normalizeUser({
    nickname: '远山',
    phone: '13800000001',
    shippingAddresses: addresses.map((address) => ({ shippingAddress: address.id, label: address.id, ...address })),
    defaultShippingAddressId,
  }) as UserRecord;

const [a, b, c] = [{ id: 'a' }, { id: 'b' }, { id: 'c' }];
const cardOf = (user: UserRecord, place: number) => user.shippingAddresses[place] as ShippingAddress;
/**
 * The blank label falls back to the numbered one, and ' 新 ' is stored trimmed as '新'.
 */
const DRAFT = { label: ' ', recipientName: '', recipientPhone: '', shippingAddress: ' 新 ' };
const numbered = (count: number) => `地址 ${count}`;
const textsOf = ({ shippingAddresses }: { shippingAddresses: ShippingAddress[] }) =>
  shippingAddresses.map(({ shippingAddress }) => shippingAddress);

it('fills in what the first address leaves out, and makes it the default', () => {
  const book = withDraft(userWith([]), { edited: null, newId: 'new', draft: DRAFT }, numbered);
  expect(book).toEqual({
    shippingAddresses: [
      { id: 'new', label: '地址 1', recipientName: '远山', recipientPhone: '13800000001', shippingAddress: '新' },
    ],
    defaultShippingAddressId: 'new',
  });
});

// Columns: the name, the index of the edited card in the shown [a, b] or null for a new address,
// the stored book, and the texts expected after saving.
it.each([
  ['a new one goes to the top', null, [a, b], ['新', 'a', 'b']],
  ['a new one that had arrived all the same is there once', null, [{ id: 'new' }, a, b], ['新', 'a', 'b']],
  ['an edited one keeps its place', 1, [c, a, b], ['c', 'a', '新']],
  [
    'one that has got an id since is found by its words',
    1,
    [a, { id: 'given', label: 'b', shippingAddress: 'b' }],
    ['a', '新'],
  ],
  ['one that was deleted elsewhere is added, and replaces no other', 1, [a, c], ['新', 'a', 'c']],
])('%s', (_, edited, stored, texts) => {
  const shown = userWith([a, b]);
  const open = {
    edited: edited === null ? null : cardOf(shown, edited),
    newId: 'new',
    draft: { ...DRAFT, label: 'b' },
  };
  expect(textsOf(withDraft(userWith(stored), open, numbered))).toEqual(texts);
});

it('keeps what another device has corrected in an address of which something else is changed here', () => {
  const edited = cardOf(userWith([a]), 0);
  // Only the phone differs from the card as opened, so the merge takes the phone from the draft
  // and the corrected text from the stored address.
  const draft = { ...buildAddressDraft(null, edited), recipientPhone: '13900000000' };
  const book = withDraft(
    userWith([{ ...a, shippingAddress: '喜洲镇 2 号' }]),
    { edited, newId: 'new', draft },
    numbered,
  );
  expect(book.shippingAddresses).toMatchObject([{ shippingAddress: '喜洲镇 2 号', recipientPhone: '13900000000' }]);
});

// Deleting a leaves default c alone. Deleting c itself passes the default to the first one left,
// a, and an emptied book has null.
it.each([
  [[a, b, c], 0, 'c'],
  [[a, b, c], 2, 'a'],
  [[c], 0, null],
])('of %j with the default c, deleting number %i leaves the default %s', async (addresses, deleted, left) => {
  const user = userWith(addresses, 'c');
  expect((await without(user, cardOf(user, deleted))).defaultShippingAddressId).toBe(left);
});

it.each([withDefault, without])('%o takes no step on an address that reads otherwise by now', async (change) => {
  const shown = cardOf(userWith([a]), 0);
  await expect(change(userWith([{ ...a, shippingAddress: '别处' }]), shown)).rejects.toThrow('刚刚有了变化');
});
