/*
 * Takes governance batches through preview, approval and execution over the API, and looks at the
 * result through the eyes of the people concerned: the traveller's roles and the supplier's
 * products. `openWorld` builds a new API for each test and returns helpers that share its
 * sessions. One test covers the conditions for an execution, the other that a batch takes effect
 * as a whole or not at all.
 */
import { expect, test } from 'vitest';
import { signedInTo } from '#testing/signedInTo.ts';
import { createLocalApi } from '../../app.ts';
import { DEMO_ACCOUNTS } from '../../demoAccounts.ts';

const BATCHES = '/admin/governance-batches';
/**
 * Two characters repeated 32 times give the 64 hexadecimal digits that the routes demand.
 */
const preBackupSha256 = 'ab'.repeat(32);
const APPROVAL = { preBackupPath: '/b', preBackupSha256, reason: '已核对', approvalPhrase: '我已核对并批准此批次' };
const EXECUTION = { preBackupSha256, confirmationPhrase: '执行已批准治理批次' };

const GRANT = { targetType: 'USER', targetId: DEMO_ACCOUNTS.traveller.id, actionType: 'GRANT_ARTIST_BASIC' };
const ASSETS = {
  PRODUCT: 'goods-duanwu-cha',
  HABITAT_PROPERTY: 'stay-lao-youfang',
  TRAVEL_ROUTE: 'route-xianggu-gudao',
};
const ASSIGNMENTS = Object.entries(ASSETS).map(([targetType, targetId]) => ({
  targetType,
  targetId,
  actionType: 'ASSIGN_SUPPLIER',
  proposedChanges: { supplierProfileId: DEMO_ACCOUNTS.supplier.id },
}));

async function openWorld() {
  const api = createLocalApi();
  const operator = await signedInTo(api, 'headquarters');
  const traveller = await signedInTo(api, 'traveller');
  const supplier = await signedInTo(api, 'supplier');
  return {
    operator,
    // Previews and approves a batch, then returns the function that executes it. Approval and
    // execution are kept apart so that a test can change the world, or run another batch, in
    // between.
    async approved(changes: object[]) {
      const items = changes.map((change) => ({ ...change, reason: '已核实' }));
      const batchType = 'BUILD29_STAGE5_GOVERNANCE';
      const { data } = await operator(`${BATCHES}/preview`, { batchType, summary: '名单', items });
      await operator(`${BATCHES}/${data.id}/approve`, APPROVAL);
      // `changed` is spread last and so replaces single fields of a valid execution, such as a
      // wrong digest or phrase.
      return (changed = {}) => operator(`${BATCHES}/${data.id}/execute`, { ...EXECUTION, ...changed });
    },
    isPerformer: async () => (await traveller('/auth/me')).data.user.roles.includes('ARTIST_BASIC'),
    async suppliersAssets() {
      const ids = (await supplier('/supplier/products')).data.map(({ id }: { id: string }) => id);
      // Filtering `ASSETS`, rather than the supplier's list, keeps the order of `ASSETS`, so the
      // result can be compared without sorting.
      return Object.values(ASSETS).filter((id) => ids.includes(id));
    },
  };
}

test('only an execution with the approved digest and its phrase gives the role and hands the assets over', async () => {
  const { operator, approved, isPerformer, suppliersAssets } = await openWorld();
  const execute = await approved([GRANT, ...ASSIGNMENTS]);
  // Neither wrong attempt may use up the batch: the correct execution further down still finds it
  // approved.
  await execute({ preBackupSha256: 'cd'.repeat(32) });
  await execute({ confirmationPhrase: '执行' });
  expect([await isPerformer(), await suppliersAssets()]).toEqual([false, []]);

  expect(await execute()).toMatchObject({ data: { status: 'COMPLETED' } });
  expect([await isPerformer(), await suppliersAssets()]).toEqual([true, Object.values(ASSETS)]);
  expect(Object.values((await operator(`${BATCHES}/candidates`)).data.unassignedAssets).flat()).toEqual([]);
  expect(await execute()).toMatchObject({ code: 'BATCH_STATE_CONFLICT' });
});

test('one item that has changed since the preview fails the whole batch', async () => {
  const { operator, approved, suppliersAssets } = await openWorld();
  const executeFirst = await approved([GRANT]);
  // Both batches are approved while the grant is still due; running the first makes the grant in
  // the second stale. The grant stands last in the second batch, so assignments applied one by one
  // would already have happened when it fails.
  const executeSecond = await approved([...ASSIGNMENTS, GRANT]);
  await executeFirst();
  expect(await executeSecond()).toMatchObject({ code: 'BATCH_ITEM_STALE' });
  expect(await suppliersAssets()).toEqual([]);
  // The list has the newest batch first, so index 0 is the second batch.
  expect((await operator(BATCHES)).data[0].status).toBe('FAILED');
});
