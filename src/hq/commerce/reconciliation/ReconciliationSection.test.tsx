/*
 * Tests the money section of the commerce console through the whole headquarters page: settlements
 * and early release, reconciliation batches, channel records and the tax export. Each test opens
 * the section with openMoney, replacing the server answers it cares about, then clicks as a user
 * would. It checks the visible text, the dialogs and the requests sent. Confirm, alert and prompt
 * are mocks, so their wording and number of calls can be asserted too.
 */
import { screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import { atHeadquarters } from '#testing/atHeadquarters.tsx';
// Loaded ahead, so that no test waits for it to be compiled.
import './ReconciliationSection.tsx';

const BOARD = '/admin/commerce/reconciliation';
const BATCHES = '/admin/commerce/reconciliation-batches';
const OPERATIONS = '/admin/commerce/operations';

/**
 * The answers must be in place before the section is opened, because opening it starts the
 * reading. Paths not named here keep the test server's own data.
 */
async function openMoney(answers: Record<string, unknown> = {}) {
  const hq = await atHeadquarters();
  for (const [path, data] of Object.entries(answers)) hq.answerWith(path, () => data);
  hq.openCommerce('?section=reconciliation');
  // The section's end, which follows a long ledger's beginning.
  await screen.findByText('通道与审计');
  return hq;
}

/**
 * getByText matches the whole text, so '订单' finds the row with exactly that title and not 订单b.
 */
const rowOf = (title: string) => screen.getByText(title).closest('article') as HTMLElement;
const button = (label: string, place = document.body) => within(place).getByText(label, { selector: 'button' });
const many = (count: number) => Array.from({ length: count }, (_, index) => ({ id: `row-${index}` }));
/**
 * A settlement that offers the release button. Its title ends in the id, which lets a test find
 * its row, and an empty id gives plain 订单.
 */
const releasable = (id: string, orderType = '') => ({
  ...{ id, orderNo: 'YP7', totalAmount: 340.5, actualPayout: 306 },
  order: { snapshotTitle: `订单${id}`, orderType },
  manualReleaseEligible: true,
});

test('a settlement shows every amount in its place: totals as sent, shares with two decimals', async () => {
  // Mixes numbers and text on purpose: 88 and '0.9' must both come out with two decimals, as
  // ¥88.00 and ¥0.90, while the settlement's total of 100.5 stays ¥100.5.
  const share = { grossAmount: 88, withholdingAmount: '0.9', netPayoutAmount: 87.1 };
  const payee = {
    recipientLabel: '阿秀',
    ...share,
    operatingEntityType: 'PERSONAL',
    actualRecipientAccountMasked: '**12',
  };
  const settlements = [
    {
      ...{ id: 'a', status: 'FROZEN', totalAmount: 100.5, platformFee: '12.50', actualPayout: 88 },
      order: { snapshotTitle: '扎染', status: 'DELIVERED' },
      integrityIssues: [{ message: '分账合计不符' }, { message: '第二条' }],
      manualReleaseBlockedReason: '等待复核',
      billingSummary: {
        netPayoutTotal: 87.1,
        withholdingTotal: 0.9,
        payoutRecords: [
          { ...payee, roleAllocations: [{ recipientRole: 'HOST', ...share }, { recipientLabel: '主理人' }] },
          { recipientLabel: '合作社', aliasMode: true, roleAllocations: [{ recipientLabel: '唯一角色' }] },
        ],
      },
    },
    { id: 'b' },
  ];
  // The reversed platform fee is left out, and the page is expected to show it as ¥0.
  const summary = {
    frozenPool: 1,
    availablePool: 2,
    reversedPool: '3.00',
    frozenPlatformFee: 4,
    settledPlatformFee: 5,
  };
  await openMoney({ [BOARD]: { summary, settlements } });

  expect(document.body).toHaveTextContent('冻结池¥1可结算池¥2回冲池¥3.00冻结平台费¥4可结算平台费¥5回冲平台费¥0');
  for (const text of [
    '打款状态：FROZEN / 净打款 ¥87.1',
    '资金 · 待结算',
    '账本校验：分账合计不符',
    '待结算¥100.5平台费 ¥12.50实际可分配 ¥88代扣税额 ¥0.9净打款 ¥87.1提前结算条件：等待复核',
    '阿秀（实际 **12）毛收入 ¥88.00 / 代扣 ¥0.90 / 净打款 ¥87.10经营主体：阿秀（个人）',
    'HOST：毛收入 ¥88.00 / 代扣 ¥0.90 / 净额 ¥87.10主理人：毛收入 ¥0.00',
    '经营主体：合作社角色：--主体类型：--结算路径：--实际账号类型：--Alias 模式：是',
  ]) {
    expect(rowOf('扎染')).toHaveTextContent(text);
  }
  // A payee's single role is not listed separately, and of several integrity issues just the first
  // is told.
  expect(rowOf('扎染')).not.toHaveTextContent(/唯一角色|第二条/);
  // The settlement with nothing but an id gets the default title and none of the optional parts.
  expect(rowOf('标准品订单结算')).not.toHaveTextContent(/打款|代扣|提前/);
});

test.each([
  ['TRAVEL_HABITAT', '提前分润', '民宿订单执行提前分润'],
  ['TRAVEL_ROUTE', '提前分润', '旅行订单执行提前分润'],
  ['travel_habitat', '提前分润', '民宿订单执行提前分润'],
  ['PHASE1_PERFORMANCE_LIVE', '提前结算', '演出订单执行提前结算'],
  ['STANDARD_PRODUCT', '提前结算', '物产订单执行提前结算'],
])('an order of type %s offers %s, and a no sends nothing', async (orderType, label, question) => {
  const hq = await openMoney({ [BOARD]: { settlements: [releasable('a', orderType)] } });
  hq.confirm.mockReturnValue(false);
  await userEvent.click(button(label));
  expect(hq.confirm).toHaveBeenCalledWith(
    `订单a · YP7 · ¥340.5，实际可分配 ¥306\n\n确认对这笔${question}？这会立即释放当前冻结分润。`,
  );
  expect(hq.writes()).toEqual([]);
});

test('each release goes out once and keeps its own lock; one without an id is not even asked', async () => {
  // The slash in 'a/1' shows that ids are encoded in the path, where it becomes %2F.
  const hq = await openMoney({ [BOARD]: { settlements: ['a/1', 'b', ''].map((id) => releasable(id)) } });
  // Holds the first release open until the end of the test, so its lock can be watched while other
  // releases go through.
  const slow = Promise.withResolvers();
  hq.answerWith('/admin/commerce/settlements/a%2F1/release', () => slow.promise);
  // An answer with an unknown message but no success: false counts as a success, as the alert
  // below confirms.
  hq.api.faults.add({
    path: '/admin/commerce/settlements/b/release',
    fail: { status: 200, body: { message: '别的话' } },
  });

  // The second click of the pair must neither ask again nor send again.
  await userEvent.dblClick(button('提前结算', rowOf('订单a/1')));
  await userEvent.click(button('提前结算', rowOf('订单')));
  await userEvent.click(button('提前结算', rowOf('订单b')));
  await waitFor(() => expect(button('提前结算', rowOf('订单b'))).toBeEnabled());
  expect(hq.alert.mock.calls).toEqual([['结算已提前释放']]);
  // Leaving the section and coming back removes and redraws the rows. The lock has to outlast
  // that, or the pending release could be sent twice.
  await userEvent.click(screen.getByText('待办'));
  await userEvent.click(screen.getByText('对账与分账'));
  expect(button('处理中…', rowOf('订单a/1'))).toBeDisabled();
  // One question for a/1 and one for b; the row with the empty id asked nothing.
  expect(hq.confirm).toHaveBeenCalledTimes(2);
  expect(hq.writes()).toEqual([
    ['/admin/commerce/settlements/a%2F1/release', {}],
    ['/admin/commerce/settlements/b/release', {}],
  ]);
  slow.resolve({});
  await waitFor(() => expect(screen.queryByText('处理中…')).toBeNull());
});

test('a release refused with status 200 is a failure, and nothing is read anew', async () => {
  const hq = await openMoney({ [BOARD]: { settlements: [releasable('a')] } });
  hq.api.faults.add({ method: 'POST', path: '/admin/**', fail: { status: 200, body: { success: false } } });
  await userEvent.click(button('提前结算'));
  await waitFor(() => expect(hq.alert.mock.calls).toEqual([['提前结算失败']]));
  // The POST is still the latest request, which shows that no reload followed the refusal.
  expect(hq.requests.at(-1)).toMatch(/^POST/);
});

test('a release whose answer was lost, but which was carried out, ends like any other', async () => {
  const hq = await openMoney();
  // The test server carries the release out but its answer never arrives, so the page has to learn
  // the outcome in another way than from the reply.
  hq.api.faults.add({ method: 'POST', path: '/admin/**', answer: 'lost' });
  await userEvent.click(button('提前分润'));
  await waitFor(() => expect(hq.alert.mock.calls).toEqual([['结算已提前释放']]));
  await waitFor(() => expect(screen.queryByText(/提前分润|处理中…/)).toBeNull());
});

test('when the reload after a release fails, neither the old pools nor the old button stay', async () => {
  const hq = await openMoney();
  // The look at what is about to be released goes through.
  hq.api.faults.add({ path: BOARD, once: true });
  // Each fault is used up by one request. The first is spent on the read before the release, so
  // this one strikes the reload after it.
  hq.api.faults.add({ path: BOARD, once: true, fail: { status: 500 } });
  await userEvent.click(button('提前分润'));
  await screen.findByText(/^资金池未能读取/);
  // The text for an empty ledger must be absent as well, since a failed read does not mean that
  // there are no settlements.
  expect(document.body).not.toHaveTextContent(/冻结平台费|提前分润|当前还没有进入结算账本/);
  // The batches are read from a path of their own and stay visible when the board fails.
  expect(screen.getByText('差异 1 条')).toBeVisible();

  await userEvent.click(screen.getAllByText('重新读取')[0] as HTMLElement);
  await screen.findByText('冻结平台费');
  expect(screen.queryByText('提前分润')).toBeNull();
});

test('the proposed business day is counted in UTC, and a difference is closed with a trimmed conclusion', async () => {
  const hq = await openMoney();
  hq.prompt.mockReturnValueOnce(' 已补差 ');
  await userEvent.click(button('复核并关闭差异'));
  await screen.findByText('已复核：已补差');

  // 02:00 on 1 March at +08:00 is 18:00 UTC on 28 February, so the day before is the 27th;
  // counting in local time would propose the 28th. Only Date is faked, as the waiting helpers need
  // real timers.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-01T02:00:00+08:00') });
  // Registered as a hook so that the real clock returns even when an assertion below fails.
  onTestFinished(() => void vi.useRealTimers());
  await userEvent.click(button('生成机构日对账'));
  await screen.findByText('YEEPAY/MOCK · 2026-02-27');
  expect(hq.writes()).toEqual([
    ['/admin/commerce/reconciliation-differences/difference-amount/resolve', { resolutionNotes: '已补差' }],
    [BATCHES, { businessDate: '2026-02-27', provider: 'YEEPAY', providerMode: 'MOCK' }],
  ]);
});

// x and y are open and z is resolved, so the pill counts two while three are listed. The sent 0
// must show as ¥0 and the missing amount as ¥--.
test('a batch counts its open differences and lists them all; an amount of 0 is not a missing one', async () => {
  const differences = [
    { id: 'x', expectedAmount: 0 },
    { id: 'y' },
    { id: 'z', status: 'RESOLVED', resolutionNotes: '好' },
  ];
  const batch = { provider: 'YEEPAY', providerMode: 'LIVE', businessDate: '2026-01-02T00:00:00Z', differences };
  await openMoney({ [BATCHES]: [batch] });
  const row = rowOf('YEEPAY/LIVE · 2026-01-02');
  expect(row).toHaveTextContent(/机构手续费 ¥0.00差异 2 条.*预期 ¥0 \/ 实际 ¥--.*已复核：好$/);
  expect(within(row).getAllByText('复核并关闭差异')).toHaveLength(2);
});

// Each list is given more than it may show: 13 settlements and 13 batches are cut to 12, seven
// payments to six and nine audits to eight.
test('lists show their first entries, and channel records what is odd about them', async () => {
  await openMoney({
    [BOARD]: { settlements: many(13) },
    [BATCHES]: many(13),
    [OPERATIONS]: {
      payments: [{ status: 'FAILED', rawStatus: 'TIME_OUT' }, { status: 'PENDING', rawStatus: 'PENDING' }, ...many(5)],
      refunds: [{ amount: 9.9, status: 'FAILED', statusLabel: '通道未就绪' }],
      callbacks: [{ signatureValid: null }, { signatureValid: true }, {}],
      audits: many(9),
    },
  });
  const list = (name: string) => screen.getByLabelText(name);
  await screen.findByLabelText('最近审计轨迹');
  expect(['.money-settlement', '.money-batch'].map((rows) => document.querySelectorAll(rows).length)).toEqual([12, 12]);
  expect(['最近支付单', '最近审计轨迹'].map((name) => list(name).children.length)).toEqual([6, 8]);
  // Of the payments shown, just the first has a raw code that differs from its status.
  expect(list('最近支付单').textContent.match(/原始码 \w+/g)).toEqual(['原始码 TIME_OUT']);
  expect(list('最近退款单')).toHaveTextContent('金额：¥9.9 / 状态：通道未就绪');
  // A callback without the field reads as failed; only an explicit null means that the check is
  // still to come.
  expect(list('最近网关回调')).toHaveTextContent(/签名：待校验.*签名：通过.*签名：失败/);
});

// A refusal's own words are passed on, whether they stand in error or in message. Without words a
// default is told, and a page that is not JSON gets a different one.
test.each([
  ['a refusal', Response.json({ error: '没有导出权限' }, { status: 403 }), '没有导出权限'],
  ['a refusal with status 200', Response.json({ success: false, message: '账期未结束' }), '账期未结束'],
  ['a refusal without words', Response.json({ success: false }), '导出税务包失败'],
  ["a gateway's page", new Response('\n<!DOCTYPE html><title>维护中</title>'), '导出失败'],
])('an export answered with %s says so, and saves and reloads nothing', async (_, reply, told) => {
  const hq = await openMoney();
  const asked = hq.requests.length;
  const save = vi.spyOn(URL, 'createObjectURL');
  // Replaced after the section has loaded, so that the prepared reply goes to the export and not
  // to the first reads.
  vi.spyOn(globalThis, 'fetch').mockResolvedValue(reply);
  await userEvent.click(button('导出税务包'));
  await waitFor(() => expect(hq.alert.mock.calls).toEqual([[told]]));
  expect(save).not.toHaveBeenCalled();
  expect(hq.requests).toHaveLength(asked);
});
