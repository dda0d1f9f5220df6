/*
 * Drives the trade section as headquarters would, against a local API whose records can be read
 * and changed from the test. The helpers open the page, wait until its reads have ended, and press
 * or fill what is on it; faults and replaced answers stand in for refusals, slow replies and lost
 * ones. Tests then compare what the page says with the requests sent and the records held. Much of
 * it guards two things: edits must survive a failure, and money must not leave twice.
 */
import { cleanup, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { recordOf, textOf } from '#core/serverValues.ts';
import { holdsTyped } from '#core/session/useTyped.ts';
import { type Payout, payoutsOf } from '#local-api/records/payouts/payouts.ts';
import { capabilitiesOf, configurationsOf } from '#local-api/records/trade/configuration.ts';
import { atHeadquarters } from '#testing/atHeadquarters.tsx';
import { signedInTo } from '#testing/signedInTo.ts';

const CONFIGS = '/admin/commerce/capability-configs';
const REASON = '变更原因（至少8个字）';
/**
 * A refusal arrives with status 200 and says so in the body, so checking the HTTP status alone
 * would miss it.
 */
const REFUSED = { status: 200, body: { success: false, message: '暂时无法处理' } };
const TEST_PAYOUT = '真实付款测试 0.10 元';

type Headquarters = Awaited<ReturnType<typeof atHeadquarters>>;

/** All has been read, and what is folded is drawn. */
const settled = () =>
  waitFor(() => expect(document.querySelector('.hq-trade :is(.console-spinner, .trade-fold > :empty)')).toBeNull());

/**
 * `prepare` runs before the section is opened, so its faults and answers already apply to the
 * first reads. `posts` filters the requests anew at each call and leaves out reads.
 */
async function open(prepare?: (hq: Headquarters) => void) {
  const hq = await atHeadquarters();
  prepare?.(hq);
  hq.openCommerce('?section=overview');
  await screen.findByText('高级配置与历史版本');
  await settled();
  return { ...hq, posts: () => hq.requests.filter((request) => request.startsWith('POST /api/admin')) };
}

/**
 * The reference is carried inside the source record key, which is how a payout can be matched to
 * the press that caused it. The amount is in cents: 10 is ¥0.10.
 */
const testPayout = (reference: string, status: Payout['status']): Payout => ({
  ...{ id: 'test', recipientId: 'yang-wanqiu', netCents: 10, requestNo: 'NP1' },
  ...{ status, sourceRecordKeys: [`RAIL_TEST:${reference}`] },
});

const rowOf = (title: RegExp) => screen.getByText(title).closest('li') as HTMLElement;
const button = (label: string, place = document.body) => within(place).getByText(label, { selector: 'button' });

async function press(label: string, place?: HTMLElement) {
  await userEvent.click(button(label, place));
  await settled();
}

/**
 * The triple click selects the present text, so that the paste replaces it instead of adding to
 * it.
 */
async function fill(label: string, text: string) {
  await userEvent.tripleClick(screen.getByLabelText(label));
  await userEvent.paste(text);
}

test('a refused draft keeps its reason; a created one keeps the edits, also over another version in force', async () => {
  const { api, alert } = await open();
  await fill(REASON, '给顾客多留一些付款时间');
  // The emptied field stops the draft before anything is sent, which is why the alert names the
  // field and not a server message.
  await userEvent.clear(screen.getByLabelText('待支付保留（分钟）'));
  await press('创建配置草稿');
  expect(alert).toHaveBeenLastCalledWith('请填写：待支付保留（分钟）');
  await fill('待支付保留（分钟）', '45');
  expect(holdsTyped()).toBe(true);
  api.faults.add({ path: CONFIGS, method: 'POST', fail: REFUSED, once: true });
  await press('创建配置草稿');
  expect(alert).toHaveBeenLastCalledWith('暂时无法处理');
  expect(screen.getByLabelText(REASON)).toHaveValue('给顾客多留一些付款时间');

  // The delay keeps the first request open while the second click lands, so a button without a
  // guard would create two drafts.
  api.faults.add({ path: CONFIGS, method: 'POST', delay: 500 });
  await userEvent.dblClick(button('创建配置草稿'));
  await settled();
  // Five versions exist at the start. The refused attempt and the second click must add none,
  // which leaves six.
  expect(configurationsOf(api.world)).toHaveLength(6);
  expect(configurationsOf(api.world)[0]?.payload.policies.paymentHoldMinutes).toBe(45);
  expect(screen.getByLabelText(REASON)).toHaveValue('');
  // The edits stay in the form after the draft is created, since the version in force still has
  // the old value; they merely no longer count as unsaved.
  expect(screen.getByLabelText('待支付保留（分钟）')).toHaveValue('45');
  expect(holdsTyped()).toBe(false);

  // This publishes the approved v4, not the new draft. The form has to move to another base
  // version and still keep the 45.
  await press('发布生效');
  expect(screen.getByText('生效 v4 · LIVE')).toBeInTheDocument();
  expect(screen.getByLabelText('待支付保留（分钟）')).toHaveValue('45');
  expect(screen.getByText(/刚刚有了更新，您填写的部分已保留/)).toBeInTheDocument();
  expect(screen.getByText(/^当前环境已满足/)).toBeInTheDocument();
});

test('a stop of all trade outlasts a change of wording, and is not lifted unannounced', async () => {
  const { api, alert, confirm, posts } = await open();
  const colleague = await signedInTo(api, 'headquarters');
  // The colleague closes trade after the page has read its configuration, so the page now works
  // from an outdated state.
  await colleague('/admin/commerce/transaction-switch', { enabled: false });
  await fill('供应商申请页总说明', '新的说明');
  await fill(REASON, '更新供应商申请说明');
  await press('创建配置草稿');
  expect(alert).toHaveBeenLastCalledWith(expect.stringMatching(/^「服务器交易配置」刚刚有了变化，这次操作没有提交/));
  expect(posts()).toEqual([]);
  // The first press noticed the change and sent nothing. The second starts from the state as
  // re-read, so the draft keeps PAUSED beside the new wording.
  await press('创建配置草稿');
  expect(configurationsOf(api.world)[0]?.payload).toMatchObject({
    runtimeMode: 'PAUSED',
    supplierOnboarding: { applicationIntro: '新的说明' },
  });

  // Publishing the older approved version would reopen trade, so the question has to say that, and
  // declining it leaves the switch as it was.
  confirm.mockReturnValueOnce(false);
  await press('发布生效');
  expect(confirm).toHaveBeenLastCalledWith(expect.stringContaining('交易已关闭将变为交易已开放！'));
});

test('a rollback needs its reason, and comes into force as a new version', async () => {
  const { api, prompt, posts } = await open();
  // A reason of blanks counts as none: nothing is sent.
  prompt.mockReturnValueOnce('  ');
  await press('回滚到此版本', rowOf(/^v2 · /));
  expect(posts()).toEqual([]);
  await press('回滚到此版本', rowOf(/^v2 · /));
  // Rolling back does not revive v2 itself. Its content returns as v6, whose reason names the
  // version it came from.
  expect(rowOf(/^v6 · PUBLISHED · WHITELIST/)).toHaveTextContent('紧急回滚到 v2');
  expect(screen.getByText('仅指定账号可交易')).toBeInTheDocument();
  expect(screen.getByLabelText('顾客用户 ID')).toHaveValue('user-traveller');
  await press('向所有用户开放交易');
  expect(capabilitiesOf(api.world)).toMatchObject({ runtimeMode: 'LIVE', enabledSurfaces: ['WEB'] });
});

test('while the configuration is unread it offers nothing, and the edits wait for it', async () => {
  const { api } = await open();
  await fill('结算页总说明', '新的说明');
  // The fault is set after the page has loaded and used up by one read, so it strikes the reload
  // that follows the approval.
  api.faults.add({ path: CONFIGS, method: 'GET', fail: { status: 503 }, once: true });
  await press('独立批准');
  expect(screen.queryByText(/交易已开放|交易已关闭|关闭新交易|创建配置草稿|发布生效/)).toBeNull();
  expect(holdsTyped()).toBe(true);
  // The label is searched within the notice of this one block, since other blocks may offer the
  // same button.
  await press('重新读取', screen.getByText(/^服务器交易配置未能读取/).parentElement as HTMLElement);
  expect(screen.getByLabelText('结算页总说明')).toHaveValue('新的说明');
});

test('a server without a configuration is closed, and offers the defaults', async () => {
  // A null answer is a successful read without a configuration, unlike a failed read, so the
  // defaults may be offered.
  await open(({ answerWith }) => answerWith(CONFIGS, () => null));
  expect(screen.getByText('交易已关闭')).toBeInTheDocument();
  expect(screen.getByText('尚无数据库配置')).toBeInTheDocument();
  expect(screen.getByLabelText('交易模式')).toHaveValue('CONSULTATION');
});

test('what could not be read is not shown as fact, and permits no payout', async () => {
  // These three and the payout capability make four failed reads, matched by the four messages
  // expected below.
  const unread = ['commerce/launch-readiness', 'commerce/overview', 'payment-merchant-profiles'];
  await open(({ api }) => {
    for (const path of [...unread, 'natural-payout-capability'])
      api.faults.add({ path: `/admin/${path}`, fail: REFUSED });
  });
  await press('展开');
  expect(screen.getAllByText(/未能读取：暂时无法处理/)).toHaveLength(4);
  expect(screen.queryByText(/阻塞|BLOCKED|待审核商品|当前还没有|等待易宝确认/)).toBeNull();
  // The payee is listed, but without a known capability the button must stay shut.
  expect(button(TEST_PAYOUT, rowOf(/^杨晚秋 · Quenlo/))).toBeDisabled();
});

test('a test payout needs the exact phrase, leaves once, and is followed to its end', async () => {
  const { api, prompt, posts, answerWith } = await open();
  const payee = rowOf(/^杨晚秋 · Quenlo/);
  // The one-time answer is used first: 0.1 is the same amount as 0.10 but not the same phrase, so
  // it is refused. Blanks around the right phrase do no harm.
  prompt.mockReturnValue(' 确认付款0.10元 ').mockReturnValueOnce('确认付款0.1元');
  await press(TEST_PAYOUT, payee);
  expect(posts()).toEqual([]);

  // Holding back this read keeps the first payout unfinished on the page, although its record
  // already shows.
  const slowRead = Promise.withResolvers<[]>();
  answerWith('/admin/natural-payout-candidates', () => slowRead.promise);
  await userEvent.click(button(TEST_PAYOUT, payee));
  await screen.findByText(/^杨晚秋 · ¥0.10 · PROCESSING/);
  // Pressed again in that gap, the button must send nothing, while the other payee's button stays
  // usable.
  await userEvent.click(button(TEST_PAYOUT, payee));
  expect(button(TEST_PAYOUT, rowOf(/^沈知远 · 主理人/))).toBeEnabled();
  slowRead.resolve([]);
  await settled();
  expect(posts()).toHaveLength(1);

  // The query asks about the existing payout and brings its record to an end; it does not start
  // another.
  await press('按原请求号查单', rowOf(/^杨晚秋 · ¥0.10 · PROCESSING/));
  expect(payoutsOf(api.world)[0]).toMatchObject({ recipientId: 'yang-wanqiu', status: 'SUCCEEDED' });
  expect(screen.queryByText(/¥864/)).toBeNull();
});

test('after a lost answer no payout leaves until the records show what became of it', async () => {
  const { api, prompt, posts } = await open();
  prompt.mockReturnValue('确认付款0.10元');
  const sent = Promise.withResolvers<void>();
  // The server carries out the request but its answer gets lost, at a moment the test chooses
  // through `sent`.
  api.faults.add({ path: '/admin/natural-payouts/rail-test', answer: 'lost', delay: sent.promise });
  await userEvent.click(button(TEST_PAYOUT, rowOf(/^杨晚秋 · Quenlo/)));
  await waitFor(() => expect(posts()).toHaveLength(1));
  // The fault is added once the request is out, so the read meant to clear up the outcome fails as
  // well. With both unknown, the button must stay disabled and the page may not claim that there
  // was no payout.
  api.faults.add({ path: '/admin/natural-payouts', method: 'GET', fail: { status: 503 } });
  sent.resolve();
  await settled();
  expect(button(TEST_PAYOUT, rowOf(/^杨晚秋 · Quenlo/))).toBeDisabled();
  expect(screen.queryByText(/尚未发起真实付款测试|¥0.10/)).toBeNull();
  api.faults.clear();

  await press('重新读取');
  expect(rowOf(/^杨晚秋 · ¥0.10 · PROCESSING/)).toBeInTheDocument();
});

test('a payout that never arrived is sent again under its first reference', async () => {
  const { alert, prompt, writes, api } = await open();
  prompt.mockReturnValue('确认付款0.10元');
  api.faults.add({ path: '/admin/natural-payouts/rail-test', fail: { status: 502 }, once: true });
  // The first press meets the 502 and reports a missing result; the second goes through. Both must
  // send the same body, or the server could not tell a repeat from a new payout.
  for (const told of [/^.*没有收到「杨晚秋 · 付款测试 ¥0.10」的处理结果/, /^自然人真实付款测试已发起/]) {
    await press(TEST_PAYOUT, rowOf(/^杨晚秋 · Quenlo/));
    expect(alert).toHaveBeenLastCalledWith(expect.stringMatching(told));
  }
  const [first, second] = writes();
  expect(second).toEqual(first);
});

test.each([
  ['never arrived is sent again under its first reference', false],
  ['has ended since makes room for a new one', true],
])('a payout whose page was left before its answer came and which %s', async (_, hasEnded) => {
  const { api, prompt, writes, openCommerce } = await open();
  prompt.mockReturnValue('确认付款0.10元');
  // This answer never comes, so the page is left while the outcome is still open.
  api.faults.add({ path: '/admin/natural-payouts/rail-test', delay: new Promise(() => {}) });
  await userEvent.click(button(TEST_PAYOUT, rowOf(/^杨晚秋 · Quenlo/)));
  await waitFor(() => expect(writes()).toHaveLength(1));
  const references = () => writes().map(([, body]) => textOf(recordOf(body).testReference));
  const [first = ''] = references();
  // The record placed here carries the first reference and has ended. That reference is used up,
  // so the next press needs a new one.
  if (hasEnded) payoutsOf(api.world).unshift(testPayout(first, 'SUCCEEDED'));
  // Unmounting drops the component state; a reference that is still reused afterwards must have
  // been kept elsewhere.
  cleanup();
  openCommerce('?section=overview');
  await screen.findByText('高级配置与历史版本');
  await settled();
  await userEvent.click(button(TEST_PAYOUT, rowOf(/^杨晚秋 · Quenlo/)));
  await waitFor(() => expect(writes()).toHaveLength(2));
  expect(references()[1] === first).toBe(!hasEnded);
});

test('nothing is paid to whom a colleague has just paid the same test', async () => {
  const { api, alert, prompt, posts } = await open();
  prompt.mockReturnValue('确认付款0.10元');
  // Added after the page has loaded, so the list on screen does not show it and the press itself
  // has to find it.
  payoutsOf(api.world).unshift(testPayout('HQ_payout-yang-wanqiu_1', 'PROCESSING'));
  await press(TEST_PAYOUT, rowOf(/^杨晚秋 · Quenlo/));
  expect(alert).toHaveBeenLastCalledWith('“杨晚秋”已有一笔付款测试正在处理，本次没有付款。请按原请求号查单。');
  expect(posts()).toEqual([]);
  expect(rowOf(/^杨晚秋 · ¥0.10 · PROCESSING/)).toBeInTheDocument();
});

test('a refused balance query takes the balance away', async () => {
  const { api, alert } = await open();
  await press('查询易宝付款账户');
  expect(screen.getByText('状态：AVAILABLE · 可用余额：¥4135.80')).toBeInTheDocument();
  // The second query is refused. The old figure must go, since it would otherwise read as the
  // answer to the latest query.
  api.faults.add({ path: '/admin/natural-payout-capability/balance', fail: REFUSED });
  await press('查询易宝付款账户');
  expect(alert.mock.calls).toEqual([['暂时无法处理']]);
  expect(screen.queryByText(/可用余额/)).toBeNull();
});

// A balance of 0 is a real amount and shows as ¥0.00; a missing one shows as dashes.
test.each([
  [{ balance: 0 }, '¥0.00'],
  [{}, '--'],
])('the account %j has the balance %s', async (account, shown) => {
  await open(({ answerWith }) => answerWith('/admin/natural-payout-capability/balance', () => account));
  await press('查询易宝付款账户');
  expect(screen.getByText(`状态：-- · 可用余额：${shown}`)).toBeInTheDocument();
});

test("a merchant's id is one path segment, and without one nothing is asked", async () => {
  // The slash in the first id would split the path if it were not encoded. The second id is empty,
  // so its button must neither ask nor send: two clicks, one question, one request.
  const profiles = ['a/b', ''].map((id) => ({ id, applicationStatus: 'READY_TO_SUBMIT' }));
  const { confirm, posts } = await open(({ answerWith }) =>
    answerWith('/admin/payment-merchant-profiles', () => ({ profiles })),
  );
  for (const submit of screen.getAllByText('向易宝发起正式入网')) await userEvent.click(submit);
  await settled();
  expect(confirm).toHaveBeenCalledOnce();
  expect(posts()).toEqual(['POST /api/admin/payment-merchant-profiles/a%2Fb/submit']);
});
