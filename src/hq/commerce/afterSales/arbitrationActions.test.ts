/*
 * Runs the decisions on an after-sales case from the first dialog to the request body, with the
 * browser's dialogs and the API's post replaced by spies. decide builds a case from a server
 * record, feeds the scripted answers to the dialogs in order, and returns what was asked, told and
 * sent. The tables then check amounts, terms, notes, sessions and parcels. Answers are matched by
 * position, so a change in the order of questions shifts them.
 */
import { expect, test, vi } from 'vitest';
import { apiClient } from '#core/api/apiClient.ts';
import type { ServerRecord } from '#core/serverValues.ts';
import type { Action } from '#ui/console/actions.tsx';
import {
  approveAfterSales,
  completeAfterSales,
  executeApprovedAfterSalesRefund,
  rejectAfterSales,
} from './arbitrationActions.ts';
import { type ArbitrationCase, readArbitrationCase } from './arbitrationCase.ts';

/** The answers in their order; undefined takes what is proposed, and null cancels. */
type Answers = (string | null | undefined)[];

function decide<Answer, Reply>(
  { ask, send }: Action<ArbitrationCase, Answer, Reply>,
  sent: ServerRecord,
  answers: Answers = [],
) {
  // Copied because shift empties the list, and the row's own array should stay whole.
  const left = [...answers];
  // Confirms and prompts share one list, so an index here is the place of a dialog in the whole
  // conversation.
  const questions: unknown[] = [];
  const alert = vi.spyOn(window, 'alert').mockImplementation(() => {});
  // Only null refuses. An empty string, or no answer left, confirms.
  vi.spyOn(window, 'confirm').mockImplementation((question) => {
    questions.push(question);
    return left.shift() !== null;
  });
  vi.spyOn(window, 'prompt').mockImplementation((question, preset = '') => {
    questions.push(question);
    const answer = left.shift();
    return answer === undefined ? preset : answer;
  });
  // Spying again on a spied method gives the same spy, so the first call read below belongs to
  // this decision only while spies are restored between tests.
  const post = vi.spyOn(apiClient, 'post').mockResolvedValue({ success: true, data: null, message: '', meta: {} });
  // The slash in the id shows whether the path escapes it. A record may bring its own id, as it is
  // spread last.
  const request = readArbitrationCase({ id: 'a/1', ...sent });
  const answer = ask?.(request) ?? null;
  // Not awaited: the post has to go out synchronously within send, because its calls are read on
  // the next line.
  if (answer !== null) void send(request, answer);
  const [path, body] = post.mock.calls[0] ?? [];
  // The round trip through JSON drops undefined fields, so the body looks as it would on the wire.
  return { path, body: body && JSON.parse(JSON.stringify(body)), told: alert.mock.calls[0]?.[0], questions };
}

/**
 * Names no requested amount, so the order's total of 640 is what gets proposed.
 */
const dispute = { requestType: 'FULFILLMENT_DISPUTE', order: { totalAmount: 640 } };

// The proposal is the smaller of the claim and what is still refundable: 540 out of 640. A
// requested 0 stays 0 and doesn't fall back to the total. Cancelling gives neither a body nor an
// alert.
test.each<[ServerRecord, Answers[number], number | string | undefined]>([
  [dispute, undefined, 640],
  [{ ...dispute, order: { totalAmount: 640, refundableAmount: 540 } }, undefined, 540],
  [{ ...dispute, requestedAmount: 0 }, undefined, 0],
  [{ requestType: 'PRICE_ADJUSTMENT', requestedAmount: '12.50' }, undefined, 12.5],
  [{ requestType: 'CANCEL' }, undefined, 0],
  [dispute, ' 99999.9 ', 99_999.9],
  [dispute, '', 0],
  [dispute, '-5', '裁定退款金额格式不正确'],
  [dispute, '1,000', '裁定退款金额格式不正确'],
  [dispute, '1e3', '裁定退款金额格式不正确'],
  [dispute, '0x10', '裁定退款金额格式不正确'],
  [dispute, 'Infinity', '裁定退款金额格式不正确'],
  [dispute, null, undefined],
])('a ruling on %j with the amount %j comes to %j', (sent, amount, outcome) => {
  // The first answer accepts the proposed note, so that the second one reaches the amount.
  const { body, told } = decide(approveAfterSales, sent, [undefined, amount]);
  expect(body ? body.approvedRefundAmount : told).toBe(outcome);
});

// Days are counted in China: 17:00 UTC on 1 May is already 2 May there, hence 3 days before 5 May
// and not 4. Without a start date the question carries no terms.
test.each([
  [
    '2031-05-01T17:00:00Z',
    { startDate: '2031-05-05' },
    /在开始前 3 天提出（2031-05-05 开始）。\n\n订单没有留存退改规则/,
  ],
  [
    '2031-05-05T01:00:00Z',
    { startDate: '2031-05-05', snapshot: { policies: { cancellation: '七天以内收取 20%' } } },
    /在开始当天提出.*\n\n下单时的退改规则：\n七天以内收取 20%\n\n请输入裁定退款金额/,
  ],
  ['2031-05-05T01:00:00Z', {}, /^QT1\n\n请输入裁定退款金额/],
])('a cancellation of %s for %j is asked about with its terms', (createdAt, metadata, question) => {
  const order = { orderNo: 'QT1', totalAmount: 10_720, metadata };
  expect(decide(approveAfterSales, { requestType: 'CANCEL', createdAt, order }).questions[1]).toMatch(question);
});

// With no answers each note keeps its proposal, and an earlier note goes before the usual one. An
// empty resolution is left out of the body, while an empty admin note is sent. Null at any
// question, or an empty date, sends nothing.
test.each<[ServerRecord, Answers, object | undefined]>([
  [
    { requestType: 'REFUND_ONLY', requestedAmount: 5, adminNotes: '旧备注' },
    [],
    { adminNotes: '旧备注', resolutionNotes: '平台已裁定通过未发货取消订单，退款已完成。' },
  ],
  [
    { requestType: 'REFUND_ONLY', requestedAmount: 96, order: { shipments: [{}] } },
    [''],
    { adminNotes: '', resolutionNotes: '平台已完成责任金额裁定，等待支付机构执行与对账。' },
  ],
  [
    { requestType: 'RETURN_REFUND' },
    [' 准 '],
    { adminNotes: ' 准 ', resolutionNotes: '平台已核对证据，准许进入后续履约。' },
  ],
  [
    { requestType: 'RESCHEDULE', order: { orderType: 'TRAVEL_ROUTE' } },
    ['', '', '2027-05-01', '2027-05-04'],
    { adminNotes: '', rescheduledStartAt: '2027-05-01', rescheduledEndAt: '2027-05-04' },
  ],
  [
    { requestType: 'RESCHEDULE', order: { orderType: 'PHASE1_HABITAT_STAY' } },
    ['', '', ' 5月1日 ', '2027-05-02'],
    { adminNotes: '', rescheduledStartAt: '5月1日', rescheduledEndAt: '2027-05-02' },
  ],
  [{ requestType: 'RESCHEDULE', order: { orderType: 'PHASE1_HABITAT_STAY' } }, ['', '', '2027-05-01', ''], undefined],
  [dispute, [null], undefined],
  [dispute, ['', '1', null], undefined],
])('a ruling on %j answered with %j sends %j', (sent, answers, body) => {
  expect(decide(approveAfterSales, sent, answers).body).toEqual(body);
});

const showWith = (...sessions: object[]) => ({
  requestType: 'RESCHEDULE',
  order: { orderType: 'phase1_performance_live', metadata: { sessionId: 'booked', snapshot: { sessions } } },
});
/**
 * Each is ruled out for another reason: already booked, not active, without an id. They stand
 * first in the list, so the numbering shows that they are gone before it starts.
 */
const CLOSED_TO_IT = [{ id: 'booked' }, { id: 'off', status: 'SUSPENDED' }, { name: '无编号' }];

// The proposed "1" picks the first line, "late", although the other session has the id "1": a
// position goes before an id. "0" and "1.5" match neither.
test.each([
  [undefined, 'late'],
  ['2', '1'],
  ['late', 'late'],
  ['0', '未找到所选班期，请重新选择。'],
  ['1.5', '未找到所选班期，请重新选择。'],
  ['off', '未找到所选班期，请重新选择。'],
])('the session answered with %j is %j', (answer, outcome) => {
  const open = [{ id: 'late', name: '夜场', startsAt: '2027-05-01T07:30:00+08:00', remainingCapacity: 0 }, { id: '1' }];
  const { body, told, questions } = decide(approveAfterSales, showWith(...CLOSED_TO_IT, ...open), ['', '', answer]);
  // A capacity of 0 is shown as 0 and not as "--", since it is read as text and "0" is truthy.
  expect(questions.at(-1)).toBe(
    '请输入新班期序号：\n1. 夜场 · 2027/05/01 07:30 · 剩余 0 · late\n2. 班期 · -- · 剩余 -- · 1',
  );
  expect(body?.rescheduledSessionId ?? told).toBe(outcome);
});

test('without another session nothing is sent', () => {
  const { path, told } = decide(approveAfterSales, showWith(...CLOSED_TO_IT));
  expect([path, told]).toEqual([undefined, '当前订单没有可选择的其它已发布班期，请先由供应商维护可用班期。']);
});

// The reason is trimmed, and a blank one sends nothing. A case without an id isn't even asked
// about.
test.each<[ServerRecord, Answers, object]>([
  [{}, [' 证据不足 '], { path: '/admin/after-sales/a%2F1/reject', body: { adminNotes: '证据不足' } }],
  [{}, ['  '], { path: undefined }],
  [{ id: '' }, [], { path: undefined, questions: [] }],
])('a rejection of %j answered with %j', (sent, answers, outcome) => {
  expect(decide(rejectAfterSales, sent, answers)).toMatchObject(outcome);
});

// An amount sent as text counts like a number. Zero and unreadable text both end in the alert,
// before any question.
test.each<[unknown, Answers, object]>([
  ['12.5', [], { body: {}, questions: [expect.stringContaining('退款 ¥12.50 送至')] }],
  [12.5, [null], { path: undefined, told: undefined }],
  [0, [], { path: undefined, told: '当前售后没有可执行的退款金额' }],
  ['abc', [], { path: undefined, told: '当前售后没有可执行的退款金额' }],
])('the refund of %j, answered with %j', (refundAmount, answers, outcome) => {
  expect(decide(executeApprovedAfterSalesRefund, { refundAmount }, answers)).toMatchObject(outcome);
});

// The refund named is the claim of 476, or the total of 500 where no claim was sent. An exchange
// mentions no refund, since goods go out again.
test.each<[ServerRecord, RegExp]>([
  [
    { requestType: 'RETURN_REFUND', requestedAmount: 476 },
    /^茶 · QT1\n\n买家还没有寄回商品。\n\n.*退款 ¥476.00。\n\n请输入完结备注$/,
  ],
  [{ requestType: 'RETURN_REFUND', logisticsNo: 'SF1' }, /供应方还没有确认收到.*\n\n.*退款 ¥500.00。/],
  [{ requestType: 'EXCHANGE' }, /买家还没有寄回商品。\n\n请输入完结备注$/],
  [{ requestType: 'RESEND', status: 'APPROVED' }, /供应方还没有登记补发.*\n\n请输入完结备注$/],
])('completing %j, for which a parcel is still missing, says what that does', (sent, question) => {
  // The record is spread last below, so the resend row replaces the shipped-back status with its
  // own.
  const order = { orderNo: 'QT1', totalAmount: 500, snapshot: { title: '茶' } };
  const { questions } = decide(completeAfterSales, { status: 'BUYER_SHIP_BACK', order, ...sent });
  expect(questions[0]).toMatch(question);
});

// For an exchange the answers are note, carrier, number and, only without a number, a
// confirmation. Null for carrier or number leaves out that field; null for the note or the
// confirmation stops everything.
test.each<[string, Answers, object | undefined]>([
  ['RETURN_REFUND', [], { resolutionNotes: '总部已完成最终裁决并结案。' }],
  // SH1 is what the buyer sent back.
  ['EXCHANGE', [''], { resolutionNotes: '', logisticsCarrier: '顺丰速运' }],
  ['EXCHANGE', ['', null, 'SF2'], { resolutionNotes: '', logisticsNo: 'SF2' }],
  ['EXCHANGE', ['', null, null], { resolutionNotes: '' }],
  ['EXCHANGE', ['', null, null, null], undefined],
  ['EXCHANGE', [null], undefined],
])('completing a %s answered with %j sends %j', (requestType, answers, body) => {
  expect(decide(completeAfterSales, { requestType, logisticsNo: 'SH1' }, answers).body).toEqual(body);
});
