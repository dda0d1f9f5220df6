import { expect, test } from 'vitest';
import { signedInTo } from '#testing/signedInTo.ts';
import { createLocalApi } from '../../app.ts';
import { requirementsOf } from '../../records/agreements/requirements.ts';
import { previewOf } from '../../records/agreements/templates.ts';
import { TERMINATION_CODE, terminationOf } from '../../records/people/collaborations.ts';
import { personOf } from '../../records/people/people.ts';

test('a relation with a closed account ends without a signature that can no longer come', async () => {
  const api = createLocalApi();
  const principal = await signedInTo(api, 'principal');
  const relations = async () => (await principal('/me/principal-collaborators')).data.relations;
  const { id, targetUser } = (await relations()).find(({ canUnbind }: { canUnbind: boolean }) => canUnbind);
  const end = () =>
    principal(`/me/principal-collaborators/${id}/unbind`, {
      reason: '不再合作',
      agreementVersion: previewOf(TERMINATION_CODE).templateVersion,
      signMethod: 'CLICKWRAP_FULL_TEXT_MODAL',
    });
  const told = async () => (await relations()).find((relation: { id: string }) => relation.id === id);
  await end();
  expect(await told()).toMatchObject({ statusLabel: '协作中', canUnbind: false });

  personOf(api.world, targetUser.id).accountStatus = 'BANNED';
  expect(await told()).toMatchObject({ statusLabel: '对方账号已封禁', canSubmitMaterials: false, canUnbind: true });
  await end();
  const relation = requirementsOf(api.world).find((requirement) => requirement.id === id);
  expect(relation && terminationOf(api.world, relation)?.status).toBe('BOTH_SIGNED');
});
