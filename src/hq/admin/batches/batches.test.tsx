/*
 * Checks the path from composing a batch to executing it, first on the plain functions and then on
 * the whole panel against a local server. The panel tests change the server's records or add
 * faults to its routes, act through labels and button texts, and compare the writes that arrived.
 * They centre on what must not go wrong between steps: stale choices, repeated sends, replies that
 * are lost, and typed text that should or should not survive.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { describe, expect, test } from 'vitest';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { personOf } from '#local-api/records/people/people.ts';
import { endRole, grantRole } from '#local-api/records/people/roles.ts';
import { atHeadquarters } from '#testing/atHeadquarters.tsx';
import { renderScreen } from '#testing/renderScreen.tsx';
import { describeBatchItem } from './batch.ts';
import { readCandidates } from './candidates.ts';
import { buildBatchItems, FIRST_COMPOSITION, previewObstacle } from './composition.ts';
import { GovernanceBatchPanel } from './GovernanceBatchPanel.tsx';

describe('composing', () => {
  const candidates = readCandidates({
    artistCandidates: [{ id: 'a' }, { id: 'b' }],
    suppliers: [{ id: 's', eligibleForAssignment: true }],
    unassignedAssets: { travelRoutes: [{ id: '1' }], products: [{ id: '1' }], habitats: [{ id: '1' }] },
  });
  // The three assets share the id 1, so only the type in the key tells them apart. Of these four
  // entries two become items: the habitat has an empty choice, and PRODUCT:gone matches no
  // candidate.
  const supplierIds = { 'TRAVEL_ROUTE:1': 's', 'HABITAT_PROPERTY:1': '', 'PRODUCT:1': 's', 'PRODUCT:gone': 's' };

  test('users come in the order of ticking, then the chosen assets in their own', () => {
    const composition = { ...FIRST_COMPOSITION, userIds: ['b', 'a'], supplierIds, assetBasis: ' 已核验 ' };
    const asset = { actionType: 'ASSIGN_SUPPLIER', reason: '已核验', proposedChanges: { supplierProfileId: 's' } };
    // The product comes before the travel route although the choices and the sent lists name the
    // route first: the order is that of the asset types in candidates.ts. The basis arrives
    // trimmed.
    expect(buildBatchItems(composition, candidates)).toMatchObject([
      { targetType: 'USER', targetId: 'b', actionType: 'GRANT_ARTIST_BASIC' },
      { targetId: 'a' },
      { targetType: 'PRODUCT', ...asset },
      { targetType: 'TRAVEL_ROUTE', ...asset },
    ]);
  });

  // The rows follow the order of the checks. In the third both bases are blank and the one for
  // users is named, since grants stand first. The last two show that a blank basis does no harm
  // when nothing of its kind is chosen.
  test.each([
    [{ summary: '' }, '请填写批次摘要，说明本批名单或资产来源。'],
    [{}, '请至少选择一位实名候选或为一项未认领资产指定供应商。'],
    [{ userIds: ['a'], supplierIds, artistBasis: ' ', assetBasis: '' }, '请填写Quenlo身份认定依据。'],
    [{ userIds: ['a'], supplierIds, assetBasis: ' ' }, '请填写资产认领依据。'],
    [{ userIds: ['a'], assetBasis: '' }, null],
    [{ supplierIds, artistBasis: '' }, null],
  ])('%j meets %s', (chosen, obstacle) => {
    const composition = { ...FIRST_COMPOSITION, summary: '名单', ...chosen };
    expect(previewObstacle(composition.summary, buildBatchItems(composition, candidates))).toBe(obstacle);
  });
});

test.each([
  [{ targetType: 'USER', beforeSnapshot: { user: { nickname: '阿禾' } } }, '授予Quenlo身份 · 阿禾', '原身份 TOURIST →'],
  [
    {
      targetType: 'TRAVEL_ROUTE',
      beforeSnapshot: { travelRoute: { product: { name: '古道' } } },
      afterSnapshot: { supplier: { id: 's' } },
    },
    'TRAVEL_ROUTE · 古道',
    '未认领 → s；',
  ],
  [{ targetType: 'PRODUCT', targetId: 'p' }, 'PRODUCT · p', '未认领 → 待确认供应商；'],
])('an item is described with what its snapshots hold: %#', (item, title, detail) => {
  expect(describeBatchItem(item)).toEqual({ title, detail: expect.stringContaining(detail) });
});

const BATCHES = '/admin/governance-batches';

/**
 * Waits for the end of the first read as well as of a reload, which shows no spinner but marks the
 * fieldset as busy.
 */
const settled = () => waitFor(() => expect(document.querySelector('.console-loading, [aria-busy="true"]')).toBeNull());
/**
 * Sets the whole value in one change event, which also serves to pick an option of a select by its
 * value.
 */
const type = (label: string, value: string) => fireEvent.change(screen.getByLabelText(label), { target: { value } });

async function press(text: string | RegExp) {
  fireEvent.click(screen.getByText(text));
  await settled();
}

async function open() {
  renderScreen(<GovernanceBatchPanel />);
  await settled();
}

test('choices that a refresh has taken off the screen are neither counted nor sent', async () => {
  const { api, writes } = await atHeadquarters();
  await open();
  await press(/孙巧云/);
  await press(/莫阿保/);
  type('松阳端午茶的供应商', 'user-supplier');
  await press('生成治理批次预览');
  expect(screen.getByRole('alert')).toHaveTextContent('请填写批次摘要');
  type('批次摘要', ' 第二批 ');
  expect(screen.getByText('已指定 1')).toBeVisible();

  // The records change behind the screen: one ticked user now holds the role, and the chosen
  // supplier is no longer one. After the refresh one of two ticks still counts, and none of the
  // one assignment.
  grantRole(personOf(api.world, 'user-flute-maker'), 'ARTIST_BASIC');
  endRole(personOf(api.world, 'user-supplier'), 'SUPPLIER');
  await press('刷新');
  expect(screen.getByText('已选 1')).toBeVisible();
  expect(screen.getByText('已指定 0')).toBeVisible();

  // Found out after a lost answer, the batch is chosen like any other.
  api.faults.add({ path: `${BATCHES}/preview`, answer: 'lost' });
  await press('生成治理批次预览');
  expect(writes()).toMatchObject([
    [`${BATCHES}/preview`, { summary: '第二批', items: [{ targetId: 'user-paper-cutter' }] }],
  ]);
  expect(screen.getByRole('button', { pressed: true })).toHaveTextContent('第二批DRAFT');
  // A batch that was found out empties the composer just as an answered one does, so the same
  // choices are not offered for a second preview.
  expect(screen.getByText('已选 0')).toBeVisible();
  expect(screen.getByLabelText('批次摘要')).toHaveValue('');
});

test('an approval goes once and as typed, and its answer leads on even when the reload fails', async () => {
  const { api, writes } = await atHeadquarters();
  await open();
  await press('雷山芦笙匠人名单');
  // 64 hex digits in capitals with a space at each end: the approval must send them untouched,
  // while the execution form below gets them trimmed and in lower case.
  const preBackupSha256 = ` ${'AB'.repeat(32)} `;
  type('备份目录', '/backup');
  type('备份 SHA-256', preBackupSha256);
  type('审批说明', ' 已核对 ');
  type('批准短语', '我已核对并批准此批次');
  // With the list failing after the approval, the new status can only come from the approval's own
  // reply.
  api.faults.add({ method: 'GET', path: BATCHES, fail: { status: 503 } });
  fireEvent.click(screen.getByText('批准但暂不执行'));
  expect(screen.getByText('生成治理批次预览')).toBeDisabled();
  // Presses the button again under the label it bears while sending. The single entry in writes()
  // shows that no second approval went out.
  await press('批准中…');

  expect(writes()).toMatchObject([[`${BATCHES}/batch-flute-makers/approve`, { preBackupSha256, reason: ' 已核对 ' }]]);
  expect(screen.getByText(/批次记录未能刷新/)).toBeVisible();
  expect(screen.getByLabelText('核对 SHA-256')).toHaveValue('ab'.repeat(32));
});

test('a double click on the approval does not execute the batch with a phrase typed for another', async () => {
  const { writes } = await atHeadquarters();
  await open();
  await press('华阴皮影艺人补录');
  // A complete phrase, but for the batch that is left again in the next step.
  type('执行短语', '执行已批准治理批次');
  await press('雷山芦笙匠人名单');
  type('备份目录', '/backup');
  type('备份 SHA-256', 'ab'.repeat(32));
  type('审批说明', '已核对');
  type('批准短语', '我已核对并批准此批次');
  const approval = screen.getByText('批准但暂不执行');
  await press('批准但暂不执行');
  await waitFor(() => expect(screen.getByText('执行已批准批次')).toBeEnabled());
  // The execution button has to be a new element: a relabelled approval button would still be
  // under the pointer for the second click.
  expect(approval).not.toBeInTheDocument();
  // A detail of 2 marks the second click of a double click, which must not execute.
  fireEvent.click(screen.getByText('执行已批准批次'), { detail: 2 });
  await settled();
  expect(writes().map(([path]) => path)).toEqual([`${BATCHES}/batch-flute-makers/approve`]);
});

test('the evidence typed for an approval is there again after a session that ran out', async () => {
  await atHeadquarters();
  const session = useAuthStore.getState();
  const { unmount } = renderScreen(<GovernanceBatchPanel />);
  await settled();
  await press('雷山芦笙匠人名单');
  type('备份目录', '/backup');
  act(() => session.logout());
  unmount();
  // The same session is put back, so the text is looked for under the user who typed it.
  useAuthStore.setState(session);
  await open();
  await press('雷山芦笙匠人名单');
  expect(screen.getByLabelText('备份目录')).toHaveValue('/backup');
});

// A refusal without words gets the action's own failure text, and one with a message shows that
// message.
test.each([
  [{ fail: { status: 200, body: { success: false } } }, '执行治理批次失败；事务没有提交，请刷新核对。'],
  [{ fail: { status: 200, body: { success: false, message: '迁移门关闭' } } }, '迁移门关闭'],
  // Whether it was committed is unknown.
  [{ answer: 'lost' }, '没有收到「华阴皮影艺人补录」的处理结果，请先核对，再决定是否重新操作。'],
] as const)('an execution that meets %j says %s and keeps the form', async (fault, told) => {
  const { api } = await atHeadquarters();
  await open();
  await press('华阴皮影艺人补录');
  type('执行短语', '执行');
  api.faults.add({ path: `${BATCHES}/*/execute`, ...fault });
  await press('执行已批准批次');
  expect(screen.getByRole('alert')).toHaveTextContent(told);
  expect(screen.getByLabelText('执行短语')).toHaveValue('执行');
});

test('candidates that could not be read are not shown as none, and the batches stay usable', async () => {
  const { api } = await atHeadquarters();
  // The fault strikes once, so the reading asked for at the end succeeds.
  api.faults.add({ path: `${BATCHES}/candidates`, once: true, fail: { status: 200, body: { success: false } } });
  await open();
  expect(screen.getByRole('alert')).toHaveTextContent('治理批次数据读取失败。');
  // A count of 0 would claim that there is nobody, though nothing is known.
  expect(screen.queryByText(/共 \d+ 人/)).toBeNull();
  expect(screen.getByText('雷山芦笙匠人名单').closest('button')).toBeEnabled();
  await press('重新读取');
  expect(screen.getByText(/孙巧云/)).toBeVisible();
});
