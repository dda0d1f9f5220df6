/*
 * Follows accounts through bans, ended and restored roles, onboarding as a performer and deletion,
 * mostly by asking as headquarters and then looking as the person concerned or as a visitor. Every
 * test calls `openWorld` for its own API and takes from it the askers it needs. These shorten each
 * answer to its data or its refusal code, so one `toBe` can check a refusal. Where an endpoint
 * wouldn't show enough, a test reads or changes the records in `world` directly.
 */
import { expect, it } from 'vitest';
import { type Ask, signedInTo } from '#testing/signedInTo.ts';
import { createLocalApi } from '../../app.ts';
import { applicationsOf, fileApplication } from '../../records/applications/applications.ts';
import { openPlatformThread } from '../../records/messages/threads.ts';
import { personOf } from '../../records/people/people.ts';
import type { Fields } from '../../replies.ts';

const reason = '核实属实';
/**
 * The territory code and `ethnicityLabel` come back in the profile, and `agency` in the
 * application's materials, so the expectations below depend on these values.
 */
const ARCHIVE = { territoryCode: '451200', ethnicityLabel: '壮族', agency: '山歌队', reason };
const PRINCIPAL = { reason, applicationKind: 'PRINCIPAL_CONTENT', seedOnboardingConfirmed: true };

/** Everybody's requests resolve with the answer's data, or with the code of its refusal. */
async function openWorld() {
  const api = createLocalApi();
  // A refusal becomes a plain string such as 'NOT_FOUND'. Reading a field of an answer that was
  // unexpectedly refused therefore gives undefined or throws, and the test fails there.
  const gist = (answer: Awaited<ReturnType<Ask>>) => (answer.success ? answer.data : answer.code);
  async function as(account: Parameters<typeof signedInTo>[1]): Promise<Ask> {
    const ask = await signedInTo(api, account);
    return async (...request) => gist(await ask(...request));
  }
  // Goes to the API without signing in, so it sees what the public sees; the `/api` prefix is
  // added here and left out of the paths in the tests.
  const visitor = async (path: string) => gist(await (await api.request(`/api${path}`)).json());
  return { world: api.world, visitor, as, operator: await as('headquarters') };
}

it('shuts a banned performer out and hides her, until the ban is lifted', async () => {
  const { visitor, as, operator } = await openWorld();
  // She signs in before the ban, so the test shows that a session already open is shut out too.
  const performer = await as('performer');
  await operator('/admin/users/yang-wanqiu/ban', { reason });
  expect([await performer('/auth/me'), await visitor('/profiles/yang-wanqiu')]).toEqual([
    'ACCOUNT_BANNED',
    'NOT_FOUND',
  ]);

  await operator('/admin/users/yang-wanqiu/unban', { reason });
  expect((await performer('/auth/me')).user.accountStatus).toBe('ACTIVE');
  const log = await operator('/admin/users/yang-wanqiu/governance-log');
  // The log runs from newest to oldest: the lifting of the ban first, then the ban with its
  // reason.
  expect(log.slice(0, 2)).toMatchObject([{ actionType: 'UNBAN', operator: { nickname: '总部运营' } }, { reason }]);
});

it("takes a supplier's console and sales with the role, and gives them back", async () => {
  const { as, operator, visitor } = await openWorld();
  const supplier = await as('supplier');
  const isSold = async () => (await visitor('/v2/catalog/products/gantong-tea')).commerce.orderCreationEnabled;
  expect(await isSold()).toBe(true);
  await operator('/admin/users/user-supplier/terminate-all-pro-roles', { reason });
  // `roles` holds what is in force, while `rawRoles` still names the ended SUPPLIER, which
  // headquarters can restore.
  expect((await supplier('/auth/me')).user).toMatchObject({ roles: ['TOURIST'], rawRoles: ['TOURIST', 'SUPPLIER'] });
  expect(await supplier('/supplier/orders')).toBe('FORBIDDEN');
  expect(await isSold()).toBe(false);
  await operator('/admin/users/user-supplier/roles/SUPPLIER/restore', { reason });
  // Only the access matters here, so any answer other than FORBIDDEN will do.
  expect(await supplier('/supplier/orders')).not.toBe('FORBIDDEN');
  expect(await isSold()).toBe(true);
});

it.each(['roles/SUPPLIER/terminate', 'terminate-all-pro-roles'])(
  'after %s only headquarters brings the role back: neither a new application nor one that waits does',
  async (path) => {
    const { world, as, operator } = await openWorld();
    const supplier = await as('supplier');
    const person = personOf(world, 'user-supplier');
    // Filed before the role ends, so that an application is already waiting when it does.
    const { id } = fileApplication(world, person, 'SUPPLIER', {});
    await operator(`/admin/users/user-supplier/${path}`, { reason });
    expect(await operator(`/admin/role-applications/${id}/approve`, {})).toBe('ROLE_TERMINATED');
    // With the waiting application gone, the refusal of the new one can only come from the ended
    // role.
    applicationsOf(world).delete(id);
    expect(await supplier('/supplier/applications', {})).toBe('ROLE_TERMINATED');
    await operator('/admin/users/user-supplier/roles/SUPPLIER/restore', { reason });
    // The same empty application now gets as far as the check of its fields, which shows that the
    // ended role no longer stands in its way.
    expect(await supplier('/supplier/applications', {})).toBe('VALIDATION_FAILED');
  },
);

it('makes a performer only of the latest simulation, and only at its approval, and tells them', async () => {
  const { world, visitor, as, operator } = await openWorld();
  const invitee = await as('invitee');
  const simulate = async (changes: Fields) =>
    (await operator('/admin/users/user-invitee/artist-onboarding/simulate', { ...ARCHIVE, ...changes })).application.id;
  const approve = (id: string, confirmation = '确认开通Quenlo身份') =>
    operator(`/admin/artist-onboarding/${id}/approve`, { confirmation, reason });

  // The two simulations differ only in the ethnicity, so the profile can show later which one was
  // used.
  const first = await simulate({ ethnicityLabel: '瑶族' });
  const second = await simulate({});
  // The second simulation replaces the first, which can no longer be found. The second is refused
  // for its confirmation, which has to be the full sentence.
  expect([await approve(first), await approve(second, '确认')]).toEqual(['NOT_FOUND', 'VALIDATION_FAILED']);
  // Neither simulating nor a refused approval gives a role.
  expect((await invitee('/auth/me')).user.roles).toEqual(['TOURIST']);

  await approve(second);
  expect(await approve(second)).toBe('ROLE_HELD');
  expect(await invitee('/role-applications/mine')).toMatchObject([{ status: 'APPROVED' }]);
  const { profile } = await visitor('/profiles/user-invitee');
  // 壮族 comes from the second simulation, where the first said 瑶族, and the city name follows from
  // territory code 451200.
  expect(profile).toMatchObject({ roles: ['ARTIST_BASIC'], ethnicityLabel: '壮族', geoFenceCityName: '河池市' });
  // The whole thread is compared, so the simulations and refused approvals must have sent nothing.
  expect(openPlatformThread(world, 'user-invitee').messages.map(({ content }) => content)).toEqual([
    '总部已为你开通Quenlo身份，可在“身份与经营申请”查看。',
  ]);
});

it('keeps the archive of a performer who never applied', async () => {
  const { operator } = await openWorld();
  await operator('/admin/users/user-free-performer/artist-profile/update', ARCHIVE);
  // Updating the archive leaves an approved application behind that holds its materials, though
  // this performer never filed one.
  expect(await operator('/admin/users/user-free-performer')).toMatchObject({
    user: { territoryCode: '451200' },
    recentApplications: [{ status: 'APPROVED', materials: { agency: '山歌队' } }],
  });
});

it('lets an operator delete any video, and nobody else, and tells its author', async () => {
  const { world, visitor, as, operator } = await openWorld();
  const film = '/videos/film-gulou-wange';
  // A traveller gets NOT_FOUND for the deletion, the same answer as for a film that doesn't exist.
  expect(await (await as('traveller'))(film, undefined, 'DELETE')).toBe('NOT_FOUND');
  await operator(film, undefined, 'DELETE');
  expect(await visitor(film)).toBe('NOT_FOUND');
  expect(openPlatformThread(world, 'yang-wanqiu').messages.at(-1)?.content).toContain('鼓楼下的晚歌');
});

it('completes a deletion once its roles have been ended', async () => {
  const { operator } = await openWorld();
  const user = '/admin/users/user-leaving-principal';
  // Deletion waits while a role is active; the same request goes through once PRINCIPAL has ended.
  expect(await operator(`${user}/account-deletion/finalize`, {})).toBe('ROLES_ACTIVE');
  await operator(`${user}/roles/PRINCIPAL/terminate`, { reason });
  await operator(`${user}/account-deletion/finalize`, {});
  expect((await operator(user)).user).toMatchObject({ accountStatus: 'DELETED', nickname: '已注销用户' });
});

// Each row runs in a world of its own. A reason of one space counts as none. The three PRINCIPAL
// grants send the same body, so the role or the account alone decides the refusal: ADMIN can't be
// granted this way, the newcomer lacks a verified name, and the returned applicant has an
// application of their own.
it.each([
  ['user-banned/ban', { reason }, 'ACCOUNT_NOT_ACTIVE'],
  ['user-leaving/unban', { reason }, 'ACCOUNT_NOT_BANNED'],
  ['user-traveller/ban', { reason: ' ' }, 'VALIDATION_FAILED'],
  ['user-headquarters/ban', { reason }, 'OPERATOR_ACCOUNT'],
  ['user-headquarters/roles/ADMIN/terminate', { reason }, 'ROLE_NOT_ACTIVE'],
  ['user-traveller/roles/PRINCIPAL/restore', { reason }, 'ROLE_NOT_TERMINATED'],
  ['user-traveller/roles/ADMIN/grant', PRINCIPAL, 'VALIDATION_FAILED'],
  ['user-newcomer/roles/PRINCIPAL/grant', PRINCIPAL, 'REAL_NAME_REQUIRED'],
  ['user-applicant-returned/roles/PRINCIPAL/grant', PRINCIPAL, 'OWN_APPLICATION'],
  ['user-supplier/identity-stars/TAVRIN', { reason, starred: true }, 'ROLE_NOT_ACTIVE'],
  ['user-terminated/artist-profile/update', ARCHIVE, 'ROLE_NOT_ACTIVE'],
  ['user-traveller/account-deletion/finalize', {}, 'NO_DELETION_PENDING'],
])('refuses %s', async (path, body, code) => {
  const { operator } = await openWorld();
  expect(await operator(`/admin/users/${path}`, body)).toBe(code);
});
