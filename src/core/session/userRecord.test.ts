/*
 * Pins down how differing user records become one form, and how a patch is laid over a user
 * already in that form. Records go through `normalizeUser` and, in the patch tests, once more
 * through `patchUser`, which normalizes the merged result again. The tables compare with
 * `toMatchObject`, so a row speaks only for the members it lists. The last table covers
 * `isRealNameVerified`, which also takes records that were never normalized.
 */
import { describe, expect, it } from 'vitest';
import { canEnterConsole, resolveIdentity } from './identity.ts';
import { isRealNameVerified, normalizeUser, patchUser, type ServerUser } from './userRecord.ts';

/**
 * Throws on null, so that the tests can read members without checking, and a refused record fails
 * with a clear message instead of a type error.
 */
function user(record: ServerUser) {
  const normalized = normalizeUser(record);
  if (!normalized) throw new Error('No user came out.');
  return normalized;
}

describe('one record out of three generations', () => {
  // In the row on switches, the text 'false' leaves `systemPushEnabled` on and the text 'true'
  // leaves `marketingPushEnabled` off: the first goes off only for a real false, the second on
  // only for a real true. In the row with an identity system, SUPPLIER wins over the old PRINCIPAL
  // role, and the mode that was sent shows in `storefrontOperatingMode` while `storefrontMode`
  // stays null.
  it.each<[name: string, record: ServerUser, expected: object]>([
    [
      'roles as JSON text',
      { roles: '["ARTIST_HOST","PRINCIPAL"]' },
      { rawRoles: ['artist_host', 'principal'], role: 'artist_host', professionalRoleLabels: ['Tavrin', '主理人'] },
    ],
    ['one role of the oldest records', { role: 'TOURIST' }, { roles: ['user'], role: 'user', professionalRoles: [] }],
    ['a retired role', { roles: ['ARTIST_SELLER'] }, { roles: ['user'] }],
    ['an empty list written as text', { roles: '[]' }, { roles: ['user'] }],
    [
      'a principal who is a user too',
      { roles: ['USER', 'PRINCIPAL', 'principal'] },
      { roles: ['principal'], rawRoles: ['user', 'principal'] },
    ],
    [
      'an identity system beside old roles',
      {
        roles: ['PRINCIPAL'],
        identitySystem: { professionalRoles: ['SUPPLIER'], storefrontOperatingMode: 'PRINCIPAL_MANAGED' },
      },
      { roles: ['supplier'], storefrontOperatingMode: 'PRINCIPAL_MANAGED', storefrontMode: null },
    ],
    [
      'old and new names of one thing',
      { location: '贵州黔东南', bg: '/a.jpg' },
      { locationLabel: '贵州黔东南', location: '贵州黔东南', backgroundImage: '/a.jpg', bg: '/a.jpg' },
    ],
    [
      'switches, of which only booleans count',
      { orderPushEnabled: false, systemPushEnabled: 'false', marketingPushEnabled: 'true' },
      { orderPushEnabled: false, systemPushEnabled: true, directMessagePushEnabled: true, marketingPushEnabled: false },
    ],
    ['a verified status alone', { identityVerificationStatus: 'VERIFIED' }, { isRealNameVerified: true }],
    ['a verified status in other letters', { identityVerificationStatus: 'verified' }, { isRealNameVerified: false }],
    [
      'a flag against the status',
      { isRealNameVerified: false, identityVerificationStatus: 'VERIFIED' },
      { isRealNameVerified: false },
    ],
    [
      'types that nobody expects',
      {
        id: 7,
        nickname: { text: '阿旺' },
        roles: { PRINCIPAL: true },
        identitySystem: [],
        operatingSystemV2: 'none',
        managementEntrances: [null, 'HQ_TRADE', { key: 5 }],
        shippingAddresses: { id: 'a' },
        capabilityLocks: [],
        agreementChecklist: 1,
        terminatedRoles: 'none',
      },
      { id: '7', nickname: null, roles: ['user'], shippingAddresses: [], capabilityLocks: {}, terminatedRoles: [] },
    ],
  ])('%s', (_, record, expected) => {
    const normalized = user(record);
    expect(normalized).toMatchObject(expected);
    // A normalized user must come through a second pass unchanged, since `patchUser` feeds its own
    // output back in. `identityCompatibility` is taken out on both sides, so this rule is not
    // asserted for it.
    const { identityCompatibility: _first, ...once } = normalized;
    const { identityCompatibility: _second, ...twice } = user(normalized);
    expect(twice).toEqual(once);
  });

  // A list is refused even when it holds a proper user; nothing is unpacked from it.
  it.each([null, undefined, 'user', [{ id: 'u1' }]])('%j is no user', (record) => {
    expect(normalizeUser(record)).toBeNull();
  });
});

describe('address book', () => {
  // Of five entries three come out: the blank one goes, and so does the second with the id 'b',
  // the first one being kept. The bare text becomes an entry of its own with a generated id, hence
  // the pattern instead of a fixed value.
  it('reads old names, drops what has no address and marks the default', () => {
    const { shippingAddresses, defaultShippingAddressId, shippingAddress } = user({
      realName: '  ',
      nickname: '阿旺',
      phone: '13800000000',
      defaultShippingAddressId: 'b',
      shippingAddresses: [
        { id: 'x', detail: '  ' },
        { id: 'a', address: ' 西江千户苗寨 1 号 ', name: '李四', isDefault: true },
        { id: 'b', detail: '凯里市北京西路', tag: '家', phone: '139' },
        { id: 'b', detail: '重复' },
        '肇兴侗寨',
      ],
    });
    // Generated labels count places in the list as sent, dropped entries included: 'a' stood
    // second and the bare text fifth, so they are 2 and 5. Missing recipients come from the user:
    // 'a' borrows the phone, 'b' the nickname, because `realName` is blank.
    // `defaultShippingAddressId` beats the `isDefault` that 'a' brought along.
    expect(shippingAddresses).toEqual([
      {
        id: 'a',
        label: '收货地址 2',
        recipientName: '李四',
        recipientPhone: '13800000000',
        shippingAddress: '西江千户苗寨 1 号',
        isDefault: false,
      },
      {
        id: 'b',
        label: '家',
        recipientName: '阿旺',
        recipientPhone: '139',
        shippingAddress: '凯里市北京西路',
        isDefault: true,
      },
      expect.objectContaining({ id: expect.stringMatching(/^addr_[0-9a-z]+_[0-9a-z]{6}$/), label: '收货地址 5' }),
    ]);
    expect([defaultShippingAddressId, shippingAddress]).toEqual(['b', '凯里市北京西路']);
  });

  it('has the one address of older users, and none for a blank one', () => {
    // A lone `shippingAddress` becomes a book of one entry under a fixed id, so normalizing again
    // finds the same entry. Without a name of any kind the recipient gets a general word.
    expect(user({ shippingAddress: '肇兴侗寨' })).toMatchObject({
      shippingAddresses: [{ id: 'legacy-default', recipientName: '旅人', recipientPhone: null, isDefault: true }],
    });
    expect(user({ shippingAddresses: [' '] })).toMatchObject({
      shippingAddresses: [],
      defaultShippingAddressId: null,
      shippingAddress: null,
    });
  });
});

describe('a patched user', () => {
  // Each record is normalized first, so the patch meets members already derived from it. With bg
  // '/new.jpg' the old `backgroundImage` has to go first, or it would win as the preferred name.
  // Emptying the addresses must also drop the old `shippingAddress`, from which a book of one
  // would be built again. The last two rows differ in who made the identity system: a derived one
  // gives way to new roles, a sent one stays.
  it.each<[name: string, record: ServerUser, patch: ServerUser, expected: object]>([
    [
      'keeps what the patch leaves out',
      { roles: ['PRINCIPAL'] },
      { bio: '歌师' },
      { bio: '歌师', roles: ['principal'] },
    ],
    [
      'has a new picture under both names',
      { backgroundImage: '/old.jpg' },
      { bg: '/new.jpg' },
      { backgroundImage: '/new.jpg' },
    ],
    [
      'has no address left after the last one',
      { shippingAddresses: ['寨门口'] },
      { shippingAddresses: [] },
      { shippingAddresses: [] },
    ],
    [
      'gains a role',
      { roles: ['ARTIST_BASIC'] },
      { id: 'u', roles: ['ARTIST_BASIC', 'PRINCIPAL'] },
      { roles: ['artist_basic', 'principal'] },
    ],
    [
      'keeps the identity system that the server sent before',
      { roles: ['USER'], identitySystem: { professionalRoles: ['SUPPLIER'] } },
      { id: 'u', roles: ['USER'] },
      { roles: ['supplier'] },
    ],
  ])('%s', (_, record, patch, expected) => {
    expect(patchUser(user(record), patch)).toMatchObject(expected);
  });

  it('opens the console that a new operating system record grants', () => {
    // The patch brings no roles, so the console has to open through the entrance alone.
    const patched = patchUser(user({ roles: ['USER'] }), {
      operatingSystemV2: { version: 2, managementEntrances: [{ key: 'SUPPLIER_CENTER' }] },
    });
    expect(canEnterConsole(resolveIdentity(patched), 'SUPPLIER_CONSOLE')).toBe(true);
  });
});

// Either sign is enough here, and the status counts in small letters too, whereas `normalizeUser`
// lets a false flag win and compares the status exactly.
it.each([
  [{ isRealNameVerified: true, identityVerificationStatus: 'UNVERIFIED' }, true],
  [{ isRealNameVerified: false, identityVerificationStatus: 'verified' }, true],
  [{ isRealNameVerified: false }, false],
  [null, false],
])('the real name of %j is verified: %j', (user, isVerified) => {
  expect(isRealNameVerified(user)).toBe(isVerified);
});
