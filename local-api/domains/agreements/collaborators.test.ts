/*
 * Checks how working relations between principals and performers begin, are declined and end, and
 * who is told. Each test creates its own API and signs in through it, then acts by requests. Where
 * a request can't bring about a state, or a result isn't in a reply, the test reaches into
 * api.world directly.
 */
import { expect, test } from 'vitest';
import { signedInTo } from '#testing/signedInTo.ts';
import { createLocalApi } from '../../app.ts';
import { requirementsOf } from '../../records/agreements/requirements.ts';
import { previewOf } from '../../records/agreements/templates.ts';
import { openPlatformThread } from '../../records/messages/threads.ts';
import { addRelation, RELATION_CODE, TERMINATION_CODE, terminationOf } from '../../records/people/collaborations.ts';
import { type Person, personOf } from '../../records/people/people.ts';
import { endRole } from '../../records/people/roles.ts';

test('a relation with a closed account ends without a signature that can no longer come', async () => {
  const api = createLocalApi();
  const principal = await signedInTo(api, 'principal');
  // Fetched anew at each call, so that later expectations see the state after the request before
  // them.
  const relations = async () => (await principal('/me/principal-collaborators')).data.relations;
  const { id, targetUser } = (await relations()).find(({ canUnbind }: { canUnbind: boolean }) => canUnbind);
  // Used twice below: first while the performer can still sign, then after their account is
  // banned.
  const end = () =>
    principal(`/me/principal-collaborators/${id}/unbind`, {
      reason: '不再合作',
      agreementVersion: previewOf(TERMINATION_CODE).templateVersion,
      signMethod: 'CLICKWRAP_FULL_TEXT_MODAL',
    });
  const told = async () => (await relations()).find((relation: { id: string }) => relation.id === id);
  await end();
  // One signature doesn't end the relation: it still counts as active, but the principal can't ask
  // a second time while the performer's answer is due.
  expect(await told()).toMatchObject({ statusLabel: '协作中', canUnbind: false });
  expect(openPlatformThread(api.world, targetUser.id).messages.at(-1)?.content).toContain('不再合作');

  // Changed in the world and not by a request, so nothing but the account status differs when the
  // relation is read again.
  personOf(api.world, targetUser.id).accountStatus = 'BANNED';
  // With the performer unable to sign, the principal may ask again, and that second request
  // completes the termination.
  expect(await told()).toMatchObject({ statusLabel: '对方账号已封禁', canSubmitMaterials: false, canUnbind: true });
  await end();
  const relation = requirementsOf(api.world).find((requirement) => requirement.id === id);
  expect(relation && terminationOf(api.world, relation)?.status).toBe('BOTH_SIGNED');
});

// The two rows differ only in how the principal becomes unable to sign. The first value of each
// row fills the test's title, which is why the callback ignores it.
test.each([
  ['account is closed', (principal: Person) => Object.assign(principal, { accountStatus: 'DELETED' })],
  ['role has ended', (principal: Person) => endRole(principal, 'PRINCIPAL')],
])('a performer leaves a principal whose %s, without a signature that can no longer come', async (_, end) => {
  const api = createLocalApi();
  const performer = await signedInTo(api, 'performer');
  const relation = addRelation(api.world, 'shen-zhiyuan', 'yang-wanqiu');
  // Set by hand to skip the confirmation and registration that would otherwise come first.
  relation.status = 'EFFECTIVE';
  end(personOf(api.world, 'shen-zhiyuan'));
  const { requirement } = (
    await performer(`/agreements/relations/${relation.id}/termination`, {
      reason: '对方已注销',
      agreementVersion: previewOf(TERMINATION_CODE).templateVersion,
      signMethod: 'CLICKWRAP_FULL_TEXT_MODAL',
    })
  ).data;
  // The performer's single request is enough for both sides.
  expect(requirement).toMatchObject({ relationId: relation.id, status: 'BOTH_SIGNED' });
});

test("with a principal's role go the invitations, and who works with them is told", async () => {
  const api = createLocalApi();
  const [headquarters, invited] = [await signedInTo(api, 'headquarters'), await signedInTo(api, 'fiveAgreements')];
  const told = (id: string) => openPlatformThread(api.world, id).messages.at(-1)?.content;
  const invitation = async () =>
    (await invited('/agreements/requirements/mine')).data.items.find(
      ({ agreementCode }: { agreementCode: string }) => agreementCode === RELATION_CODE,
    );
  // The principal has signed and the performer hasn't answered, so the invitation is still open
  // when the role ends.
  expect(await invitation()).toMatchObject({ status: 'SECONDARY_SIGNED' });
  await headquarters('/admin/users/shen-zhiyuan/roles/PRINCIPAL/terminate', { reason: '合作到期' });
  expect(await invitation()).toMatchObject({ status: 'REJECTED' });
  // The first of them held only an invitation, which lapses; the second has a relation, whose end
  // needs no confirmation from the other side.
  expect([told('lan-caiyue'), told('wang-shoudeng')]).toEqual([
    '“沈知远”的主理人身份已解除，协作邀约已失效。',
    expect.stringContaining('无需对方确认'),
  ]);
});

test('a principal reads why a performer declines', async () => {
  const api = createLocalApi();
  const invited = await signedInTo(api, 'fiveAgreements');
  const { id } = (await invited('/agreements/requirements/mine')).data.items.find(
    ({ agreementCode }: { agreementCode: string }) => agreementCode === RELATION_CODE,
  );
  // Declining is done from the performer's side, and the reason has to arrive in the principal's
  // thread.
  await invited(`/agreements/requirements/${id}/reject`, { reason: '今年排满了' });
  expect(openPlatformThread(api.world, 'shen-zhiyuan').messages.at(-1)?.content).toContain('今年排满了');
});

test('a performer is told of a territory that waits for their word', async () => {
  const api = createLocalApi();
  const principal = await signedInTo(api, 'principal');
  const { territoryCode, relations } = (await principal('/me/principal-collaborators')).data;
  // A proposal is accepted only for a performer whose relation is in force, so an active one is
  // picked.
  const { targetUser } = relations.find(({ status }: { status: string }) => status === 'ACTIVE');
  const path = `/me/principal-collaborators/${targetUser.id}/role-territories/propose`;
  expect(await principal(path, { territoryCode, reason: '常年在松阳' })).toMatchObject({ success: true });
  expect(openPlatformThread(api.world, targetUser.id).messages.at(-1)?.content).toContain('常年在松阳');
});
