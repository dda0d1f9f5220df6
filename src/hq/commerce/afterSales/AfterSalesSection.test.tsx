/*
 * Tests the after-sales section as staff at headquarters use it: the queue of cases to rule on,
 * the risk list and the service tickets. Most tests open the section, unfold its panels, press a
 * button and check the alert, the requests sent and what the cards show afterwards. Faults delay,
 * refuse or lose answers, and a second signed-in colleague changes records in between. They guard
 * two rules above all: nothing is told as done without proof, and a decided case does not come
 * back.
 */
import { act, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import { atHeadquarters } from '#testing/atHeadquarters.tsx';
import { signedInTo } from '#testing/signedInTo.ts';
import { cardOf, sectionOf } from '#testing/supplierDesk.tsx';

/**
 * The headings by which the tests find the three panels.
 */
const [QUEUE, RISKS, TICKETS] = ['平台介入售后队列', '售后风险面', '服务工单与仲裁'];

/**
 * Limited to button elements, since the same words may stand elsewhere in the place.
 */
const buttonIn = (place: HTMLElement, label: string) => within(place).getByText(label, { selector: 'button' });
const cardsIn = (title: string) => [...sectionOf(title).querySelectorAll('article')];
const buttonsOf = (card: HTMLElement) => [...card.querySelectorAll('button')].map(({ textContent }) => textContent);

const CASES = '/admin/after-sales';

/** The look at a case right before it is decided goes through. */
const lookFirst = ({ api }: Awaited<ReturnType<typeof atHeadquarters>>) => api.faults.add({ path: CASES, once: true });

/**
 * The risk list and the tickets start folded, and folded content is not in the document, so both
 * are opened before a test looks for cards.
 */
async function openUnfolded(hq: Awaited<ReturnType<typeof atHeadquarters>>) {
  hq.openCommerce('?section=aftersales');
  await screen.findByText(QUEUE);
  for (const title of [RISKS, TICKETS]) await userEvent.click(buttonIn(sectionOf(title), '展开'));
}

test('the first eight cases show, and any later one that waits to be paid or completed', async () => {
  // Each row gives status, ruled refund and expected buttons, with the request type as an optional
  // fourth. The ninth row lies beyond the first eight and waits only for a ruling, so it has no
  // card; the last three show because they wait for payment or completion.
  const table = [
    ['PENDING_PLATFORM', null, ['平台裁定通过', '平台裁定驳回']],
    ['pending_platform', null, []],
    [' PENDING_PLATFORM', null, []],
    ['APPROVED', 0, ['完结']],
    ['PENDING_REVIEW', null, []],
    ['COMPLETED', 9, []],
    ['REJECTED', null, []],
    ['CLOSED', null, []],
    ['PENDING_PLATFORM', null, 'cut off'],
    ['APPROVED', 12.5, ['送支付机构执行退款']],
    ['BUYER_SHIP_BACK', null, ['完结']],
    ['APPROVED', 0, ['完结'], 'RESEND'],
  ] as const;
  const hq = await atHeadquarters();
  // The row number becomes the id, so the first case has the id 0, which must not be taken for a
  // missing one.
  hq.answerWith('/admin/after-sales', () =>
    table.map(([status, refundAmount, , requestType], id) => ({ id, status, refundAmount, requestType })),
  );
  hq.answerWith('/admin/commerce/overview', () => ({ pendingAfterSales: 5 }));
  await openUnfolded(hq);

  // Keeps the rows with a list of buttons, an empty list included, and drops the one marked "cut
  // off": 8 + 3 = 11 cards.
  expect(cardsIn(RISKS).map(buttonsOf)).toEqual(table.map((row) => row[2]).filter(Array.isArray));
  expect(sectionOf(RISKS)).toHaveTextContent('总量 12 条');
  // The answer names no shares of responsibility, and they show as zero.
  expect(sectionOf(RISKS)).toHaveTextContent('裁定退款：¥12.50 · 供应方责任 ¥0.00 · 平台责任 ¥0.00');
  // The two cases counted are the first and the ninth row. A cut-off card still counts, while the
  // lower-case status and the one with a leading space do not.
  expect(sectionOf(QUEUE)).toHaveTextContent(/仍有 2 条待平台介入.*待审售后3商家处理中5已完结售后2/);
});

test('who rules on a case sees what was bought, and the pictures and reasons of both sides', async () => {
  const hq = await atHeadquarters();
  await openUnfolded(hq);
  // The same case must give the same grounds in both panels, because it can be ruled on from
  // either.
  for (const card of [cardOf(QUEUE, '三宝影青碗'), cardOf(RISKS, '三宝影青碗')]) {
    expect(card).toHaveTextContent(/碗沿缺了一角.*拆箱时录了像.*应是运输所致.*平台介入原因：快递说外箱完好/);
    expect(within(card).getByRole('button', { name: /点击查看大图/ })).toBeVisible();
  }
  expect(cardOf(QUEUE, '两次学歌')).toHaveTextContent(/订单内容：.*\d{4}-\d\d-\d\d — \d{4}-\d\d-\d\d/);
});

test('a case is locked in both its places until the reload has ended, while others stay usable', async () => {
  const hq = await atHeadquarters();
  await openUnfolded(hq);
  lookFirst(hq);
  const reload = Promise.withResolvers<void>();
  // Added after lookFirst, so the check before the ruling passes at once and only the reload hangs
  // until it is released.
  hq.api.faults.add({ path: CASES, delay: reload.promise });

  // A double click must lead to a single write, which the count of POST requests below confirms.
  await userEvent.dblClick(buttonIn(cardOf(QUEUE, '三宝影青碗'), '平台裁定通过'));
  await waitFor(() => expect(hq.alert).toHaveBeenCalledWith('售后已裁定通过，待执行退款 ¥96.00'));
  // Found by its amount in the other panel: the lock belongs to the case and not to the button
  // pressed.
  expect(buttonIn(cardOf(RISKS, '申请金额：¥96.00'), '平台裁定驳回')).toBeDisabled();
  expect(buttonIn(cardOf(QUEUE, '高铁停运'), '平台裁定驳回')).toBeEnabled();
  expect(hq.requests.filter((request) => request.startsWith('POST'))).toHaveLength(1);

  reload.resolve();
  await waitFor(() => expect(cardsIn(QUEUE)).toHaveLength(2));
});

test('a refund that is refused with status 200 is told as a failure, and nothing is read anew', async () => {
  const hq = await atHeadquarters();
  await openUnfolded(hq);
  // The body alone tells of the refusal, as the status is that of a success.
  hq.api.faults.add({ path: '/admin/after-sales/*/execute-refund', fail: { status: 200, body: { success: false } } });
  await userEvent.click(buttonIn(sectionOf(RISKS), '送支付机构执行退款'));
  await waitFor(() => expect(hq.alert.mock.calls).toEqual([['执行售后退款失败']]));
  // The write is still the last request, so no reload followed it.
  expect(hq.requests.at(-1)).toBe('POST /api/admin/after-sales/after-sales-peeling/execute-refund');
});

// In both cases the server has paid but the page cannot tell from the answer, and has to find out
// by reading the cases again.
test.each(['lost', 'malformed'] as const)(
  'a refund whose answer is %s, but which was carried out, ends like any other',
  async (answer) => {
    const hq = await atHeadquarters();
    await openUnfolded(hq);
    hq.api.faults.add({ path: '/admin/after-sales/*/execute-refund', answer });
    await userEvent.click(buttonIn(sectionOf(RISKS), '送支付机构执行退款'));
    await waitFor(() => expect(sectionOf(RISKS)).not.toHaveTextContent('送支付机构执行退款'));
    // One alert only, and a general one, since the answer that would have given the details never
    // arrived in a usable form.
    expect(hq.alert.mock.calls).toEqual([['操作已完成']]);
    expect(sectionOf(QUEUE)).toHaveTextContent('已完结售后3');
  },
);

// The colleague decides in the same direction, so the status alone would look like the user's own
// success. Only the amount of 60 instead of the proposed 96, or the different note, tells the two
// rulings apart.
test.each([
  ['平台裁定通过', 'approve', { adminNotes: '准', resolutionNotes: '照付', approvedRefundAmount: 60 }],
  ['平台裁定驳回', 'reject', { adminNotes: '证据不足' }],
])('%s is not told as done where a colleague has ruled otherwise meanwhile', async (label, verb, ruling) => {
  const hq = await atHeadquarters();
  const colleague = await signedInTo(hq.api, 'headquarters');
  await openUnfolded(hq);
  const ruled = Promise.withResolvers<void>();
  // Holds the user's write back and then fails it, which leaves time for the colleague to rule
  // first.
  hq.api.faults.add({ path: `${CASES}/*/${verb}`, once: true, delay: ruled.promise, fail: { status: 502 } });
  await userEvent.click(buttonIn(cardOf(QUEUE, '三宝影青碗'), label));
  // The held write must be out before the colleague sends, as it has to use up the once-only fault
  // that matches the colleague's path too.
  await waitFor(() => expect(hq.writes()).toHaveLength(1));
  await colleague(`${CASES}/after-sales-chipped/${verb}`, ruling);
  ruled.resolve();
  await waitFor(() =>
    expect(hq.alert).toHaveBeenCalledWith(expect.stringMatching(/没有收到「三宝影青碗.*」的处理结果/)),
  );
});

test('an amount that was given up is not proposed again', async () => {
  const hq = await atHeadquarters();
  await openUnfolded(hq);
  const amounts: unknown[] = [];
  // Answers the amount with 60 and then gives up at the question for the note. Other questions get
  // their preset back.
  hq.prompt.mockImplementation((question = '', preset = '') => {
    if (question === '请输入裁定与执行说明') return null;
    if (!question.includes('裁定退款金额')) return preset;
    amounts.push([question, preset]);
    return '60';
  });
  for (let presses = 0; presses < 2; presses += 1) {
    await userEvent.click(buttonIn(cardOf(QUEUE, '三宝影青碗'), '平台裁定通过'));
  }
  // The second press proposes 96 again and not the 60 typed before.
  expect(amounts).toEqual(Array(2).fill([expect.stringMatching(/^三宝影青碗.*\n\n请输入裁定退款金额/), '96']));
});

test('a read that never answers is given up and named, so it holds neither the page nor a lock', async () => {
  const hq = await atHeadquarters();
  // Only the two timer functions are replaced, and they keep moving with real time, so that
  // waitFor does not stall.
  vi.useFakeTimers({ shouldAdvanceTime: true, toFake: ['setTimeout', 'clearTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
  // Wrapped in act because the timeouts that fire here change what is drawn.
  const waitItOut = () => act(() => vi.advanceTimersByTimeAsync(30_000));
  // A promise that never settles stands for a hanging read; the page has to end the wait by
  // itself.
  hq.answerWith('/admin/commerce/operations', () => new Promise(() => {}));
  hq.answerWith('/admin/after-sales', () => [{ id: 'after-sales-chipped', status: 'PENDING_PLATFORM' }]);
  hq.openCommerce('?section=aftersales');
  await waitItOut();
  await screen.findByText(/控制台数据加载失败：.*通道与审计/);

  await userEvent.click(buttonIn(sectionOf(QUEUE), '平台裁定驳回'));
  await waitFor(() => expect(hq.alert).toHaveBeenCalled());
  // The reload after the decision hangs on the same read, so the lock opens only when that one is
  // given up as well.
  await waitItOut();
  await waitFor(() => expect(buttonIn(sectionOf(QUEUE), '平台裁定驳回')).toBeEnabled());
});

test('the time of the last refresh is that of a whole pass, not of one block that was read again', async () => {
  const hq = await atHeadquarters();
  // Only the date is faked and it stands still, so the text can change solely through the minute
  // added below.
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  hq.api.faults.add({ path: '/admin/commerce/tickets', once: true, fail: { status: 500 } });
  await openUnfolded(hq);
  const refreshed = () => screen.getByText(/上次刷新/).textContent;
  const first = refreshed();

  vi.setSystemTime(Date.now() + 60_000);
  // Reads the tickets alone after their failure; the other blocks keep their age, so the time
  // shown must stay.
  await userEvent.click(buttonIn(sectionOf(TICKETS), '重新读取'));
  await screen.findByText(/^工单 \d+ 条/);
  expect(refreshed()).toBe(first);
  await userEvent.click(buttonIn(sectionOf(QUEUE), '立即刷新'));
  await waitFor(() => expect(refreshed()).not.toBe(first));
});

test('a paid refund does not come back with its button when the reload fails or is tried again', async () => {
  const hq = await atHeadquarters();
  await openUnfolded(hq);
  lookFirst(hq);
  // Follows lookFirst, so the refund itself goes ahead and the reads after it fail.
  hq.api.faults.add({ path: CASES, fail: { status: 500 } });
  await userEvent.click(buttonIn(sectionOf(RISKS), '送支付机构执行退款'));
  await screen.findByText(/仍有 3 条待平台介入/);
  expect(sectionOf(QUEUE)).toHaveTextContent('当前有部分控制台数据加载失败：售后队列。');
  // Neither a count of closed cases nor the text for an empty queue may appear, as both would
  // claim knowledge that the failed read did not bring.
  expect(sectionOf(QUEUE)).not.toHaveTextContent(/已完结售后|当前没有等待/);
  expect(sectionOf(RISKS)).toHaveTextContent('数量未能读取');
  // The risk cards are gone while the tickets, read separately, remain.
  expect([cardsIn(RISKS).length, cardsIn(TICKETS).length > 0]).toEqual([0, true]);

  hq.api.faults.clear();
  // A new attempt that has not answered yet must not bring the old cards back either.
  hq.answerWith('/admin/after-sales', () => new Promise(() => {}));
  await userEvent.click(buttonIn(sectionOf(QUEUE), '立即刷新'));
  expect(cardsIn(RISKS)).toEqual([]);
});

test('a slow earlier pass does not bring a decided case back', async () => {
  const hq = await atHeadquarters();
  const waiting = [{ id: 'after-sales-chipped', status: 'PENDING_PLATFORM' }];
  hq.answerWith('/admin/after-sales', () => waiting);
  await openUnfolded(hq);
  const slow = Promise.withResolvers();
  // The refresh below takes this promise and is left hanging while newer reads answer at once.
  hq.answerWith('/admin/after-sales', () => slow.promise);
  await userEvent.click(buttonIn(sectionOf(QUEUE), '立即刷新'));

  hq.answerWith('/admin/after-sales', () => []);
  await userEvent.click(buttonIn(sectionOf(QUEUE), '平台裁定驳回'));
  await screen.findByText('当前没有等待平台介入的售后单。');
  slow.resolve(waiting);
  // Waits a short real time, because there is no visible sign to wait for when a late answer is
  // rightly ignored.
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(cardsIn(QUEUE)).toEqual([]);
});

test('a ticket is handed to the supplier with the usual note, and a closed one keeps all its buttons', async () => {
  const hq = await atHeadquarters();
  await openUnfolded(hq);
  await userEvent.click(buttonIn(cardOf(TICKETS, '专用发票'), '转供应商'));
  await waitFor(() => expect(cardOf(TICKETS, '专用发票')).toHaveTextContent('当前责任：供应商'));
  expect(hq.prompt).toHaveBeenCalledWith(
    '单位采购能否开专用发票 · TK20261226905\n\n请输入处理备注',
    '已转交供应商继续履约，请在 SLA 内处理。',
  );
  // The closed ticket still offers all six actions.
  expect(buttonsOf(cardOf(TICKETS, '已关闭'))).toHaveLength(6);
});

// The ticket already has the status that this button sets. Finding that status after the failed
// write proves nothing, so the page must say that no result was received.
test('a note that never arrived is not told as done because its ticket stood there already', async () => {
  const hq = await atHeadquarters();
  await openUnfolded(hq);
  hq.api.faults.add({ path: '/admin/commerce/tickets/*/status', fail: { status: 502 } });
  await userEvent.click(buttonIn(cardOf(TICKETS, '婚礼回礼'), '接管处理'));
  await waitFor(() => expect(hq.alert).toHaveBeenCalledWith(expect.stringContaining('没有收到「能否订四十条')));
});

test('a ticket that a colleague has closed meanwhile is not opened again', async () => {
  const hq = await atHeadquarters();
  await openUnfolded(hq);
  const colleague = await signedInTo(hq.api, 'headquarters');
  // The colleague reads the list to learn the id, then closes the ticket while the page still
  // shows it as open.
  const ticket = (await colleague('/admin/commerce/tickets')).data.find(({ subject }: { subject: string }) =>
    subject.includes('专用发票'),
  );
  await colleague(`/admin/commerce/tickets/${ticket.id}/status`, { status: 'CLOSED', note: '已电话联系买家' });
  await userEvent.click(buttonIn(cardOf(TICKETS, '专用发票'), '等待买家'));
  await waitFor(() => expect(cardOf(TICKETS, '专用发票')).toHaveTextContent('已关闭'));
  expect(hq.alert).toHaveBeenCalledWith(expect.stringContaining('刚刚有了变化，这次操作没有提交'));
  // Counts this page's writes only: the check before sending stopped the change, and the
  // colleague's own write is not among them.
  expect(hq.writes()).toEqual([]);
});

test('of thirty bare tickets twenty-four show', async () => {
  const hq = await atHeadquarters();
  // The tickets carry an id and nothing else, so the card has to fill each missing field with a
  // default or a dash.
  hq.answerWith('/admin/commerce/tickets', () => Array.from({ length: 30 }, (_, id) => ({ id })));
  await openUnfolded(hq);
  // The total names all 30, although the list below it stops at 24.
  expect(sectionOf(TICKETS)).toHaveTextContent('工单 30 条');
  expect(cardsIn(TICKETS)).toHaveLength(24);
  expect(cardsIn(TICKETS)[0]).toHaveTextContent(/^服务工单.*当前责任：平台买家：--供应商：--商品\/订单：--/);
});
