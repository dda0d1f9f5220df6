import { expect, it } from 'vitest';
import { normalizeUser, type UserRecord } from '#core/session/userRecord.ts';
import { withDraft, without } from './addressChanges.ts';

const userWith = (ids: string[], defaultShippingAddressId?: string) =>
  normalizeUser({
    nickname: '远山',
    phone: '13800000001',
    shippingAddresses: ids.map((id) => ({ id, shippingAddress: id })),
    defaultShippingAddressId,
  }) as UserRecord;

const DRAFT = { label: ' ', recipientName: '', recipientPhone: '', shippingAddress: ' 新 ' };
const numbered = (count: number) => `地址 ${count}`;

it('fills in what the first address leaves out, and makes it the default', () => {
  const { shippingAddresses, defaultShippingAddressId: id } = withDraft(userWith([]), DRAFT, null, numbered);
  expect(shippingAddresses).toEqual([
    { id, label: '地址 1', recipientName: '远山', recipientPhone: '13800000001', shippingAddress: '新' },
  ]);
});

it.each([
  ['a new one goes to the top', null, ['新', 'a', 'b']],
  ['an edited one keeps its place', { id: 'b', place: 0 }, ['a', '新']],
  ['one whose id has changed is found by its place', { id: 'gone', place: 1 }, ['a', '新']],
  ['one that is gone with its place is added', { id: 'gone', place: 2 }, ['新', 'a', 'b']],
])('%s', (_, edited, texts) => {
  const book = withDraft(userWith(['a', 'b'], 'b'), DRAFT, edited, numbered);
  expect(book.shippingAddresses.map(({ shippingAddress }) => shippingAddress)).toEqual(texts);
  expect(book.defaultShippingAddressId).toBe('b');
});

it.each([
  [['a', 'b', 'c'], 'a', 'c'],
  [['a', 'b', 'c'], 'c', 'a'],
  [['c'], 'c', null],
])('of %j with the default c, deleting %s leaves the default %s', (ids, deleted, left) => {
  expect(without(userWith(ids, 'c'), deleted).defaultShippingAddressId).toBe(left);
});
