/*
 * Asks for all that a ruling on an after-sales case needs and collects it in one
 * AfterSalesDecision. askRuling goes through note, amount, resolution and new time in turn. A part
 * that doesn't apply to the kind of request adds an empty object, while null from any part ends
 * the ruling. Answers that can't be used go through stopWith, which alerts and returns that null.
 * isRuledAs works the other way round and checks whether a case already holds a given ruling.
 */
import { serviceDay } from '#commerce/orders/orderList.ts';
import { type Day, dayInChina, daysBetween, isDay } from '#core/calendarDay.ts';
import { isSame } from '#core/isSame.ts';
import { orderTypeOf } from '#core/orders/orderTypes.ts';
import { joinParagraphs } from '#core/texts.ts';
import { afterSalesKindOf } from '#records/order/afterSalesKinds.ts';
import { answerNote } from '#supplier/console/afterSales/answerNote.ts';
import { formatShanghaiDateTime } from '#supplier/workspace/formatShanghaiDateTime.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { figure, note, requiredFigure } from '#ui/console/actions.tsx';
import { askInTurn } from '#ui/console/askInTurn.ts';
import { type ArbitrationCase, claimedAmountOf, purchaseOf } from './arbitrationCase.ts';

export interface AfterSalesDecision {
  adminNotes: string;
  resolutionNotes?: string;
  /** Yuan. */
  approvedRefundAmount?: number;
  /**
   * Never set together with the two dates below: askNewTime asks either for a session or for
   * dates.
   */
  rescheduledSessionId?: string;
  rescheduledStartAt?: string;
  rescheduledEndAt?: string;
}

/** The questions of one part of a ruling. Null ends it, and nothing is sent. */
type Asked = Partial<AfterSalesDecision> | null;

/** `Number` alone would take a slip such as "1e3" for a thousand. An emptied amount is 0. */
const DECIMAL = /^(\+?(\d+\.?\d*|\.\d+))?$/;

export function stopWith(message: string): null {
  browserFeedback.alert(message);
  return null;
}

/**
 * A request of 2 May for a start on 5 May is 3 days before; one of 7 May is 2 days after, with the
 * sign turned round.
 */
function askedWhen(day: Day, start: Day): string {
  const days = daysBetween(day, start);
  if (days === 0) return '当天';
  return days > 0 ? `前 ${days} 天` : `后 ${-days} 天`;
}

/** What a stay, a journey or a show gives back depends on how early it was cancelled. */
function termsOf({ createdAt, cancellationTerms, order: { times } }: ArbitrationCase): string[] {
  // A start that was moved before outranks the original one, so the days are counted to the date
  // now in force.
  const start = serviceDay(times.rescheduledStartAt || times.start);
  if (!isDay(start)) return [];
  return [
    createdAt && `申请在开始${askedWhen(dayInChina(createdAt), start)}提出（${start} 开始）。`,
    cancellationTerms ? `下单时的退改规则：\n${cancellationTerms}` : '订单没有留存退改规则，请先核对产品页面的规则。',
  ];
}

function askAmount(request: ArbitrationCase): Asked {
  // Compared with true because the value can also be 'whole', and that kind is ruled on without
  // asking for an amount.
  if (afterSalesKindOf(request.requestType).ruledByAmount !== true) return {};
  const question = joinParagraphs([purchaseOf(request), ...termsOf(request), '请输入裁定退款金额（履约争议可填 0）']);
  const answer = figure(question, String(claimedAmountOf(request) ?? 0))();
  if (answer === null) return null;
  // Number would read "0x10" as 16, so the pattern decides first. What it refuses becomes NaN, and
  // a run of digits too long for a number becomes Infinity; the finite check stops both.
  const amount = DECIMAL.test(answer.trim()) ? Number(answer) : Number.NaN;
  return Number.isFinite(amount) ? { approvedRefundAmount: amount } : stopWith('裁定退款金额格式不正确');
}

function resolutionQuestionOf({ requestType, order }: ArbitrationCase): [question: string, usual: string] {
  const { ruledByAmount } = afterSalesKindOf(requestType);
  if (!ruledByAmount) return ['请输入履约方案说明', '平台已核对证据，准许进入后续履约。'];
  // The buyer reads it: of a parcel that has left nobody says that it hasn't.
  return ruledByAmount === 'whole' && order.shipments.length === 0
    ? ['请输入裁定与执行说明', '平台已裁定通过未发货取消订单，退款已完成。']
    : ['请输入裁定与执行说明', '平台已完成责任金额裁定，等待支付机构执行与对账。'];
}

function askResolution(request: ArbitrationCase) {
  const [question, usual] = resolutionQuestionOf(request);
  return answerNote(request.requestType, question, request.resolutionNotes || usual)();
}

function askSession({ sessions, bookedSessionId }: ArbitrationCase): Asked {
  // A session without an id couldn't be named in the ruling, and the booked one would change
  // nothing.
  const candidates = sessions.filter(({ id, status }) => id && id !== bookedSessionId && status === 'ACTIVE');
  if (candidates.length === 0) return stopWith('当前订单没有可选择的其它已发布班期，请先由供应商维护可用班期。');
  const lines = candidates.map(
    ({ id, name, startsAt, remainingCapacity }, index) =>
      `${index + 1}. ${name || '班期'} · ${startsAt ? formatShanghaiDateTime(startsAt) : '--'} · 剩余 ${remainingCapacity || '--'} · ${id}`,
  );
  const answer = requiredFigure(['请输入新班期序号：', ...lines].join('\n'), '1')();
  if (answer === null) return null;
  // The position is tried first. An answer such as "late" makes the index NaN, which finds
  // nothing, and is then looked up as an id.
  const chosen = candidates[Number(answer) - 1] ?? candidates.find(({ id }) => id === answer);
  return chosen ? { rescheduledSessionId: chosen.id } : stopWith('未找到所选班期，请重新选择。');
}

const NIGHTS = ['请输入新入住日期（YYYY-MM-DD）', '请输入新离店日期（YYYY-MM-DD）'] as const;
const JOURNEY_DAYS = ['请输入新出发日期（YYYY-MM-DD）', '请输入新返程日期（YYYY-MM-DD）'] as const;

/**
 * A service other than a stay moves to another session. Stays and journeys are asked for two
 * dates, and an order that is neither gets no question.
 */
function askNewTime(request: ArbitrationCase): Asked {
  if (!afterSalesKindOf(request.requestType).getsNewTime) return {};
  const { purchase, isService, isTravel } = orderTypeOf(request.order.orderType);
  if (isService && purchase !== 'STAY') return askSession(request);
  if (!isTravel) return {};
  const [first, last] = purchase === 'STAY' ? NIGHTS : JOURNEY_DAYS;
  return askInTurn({ rescheduledStartAt: requiredFigure(first), rescheduledEndAt: requiredFigure(last) });
}

/** The case holds all that the ruling says. */
export function isRuledAs(request: ArbitrationCase, ruling: AfterSalesDecision): boolean {
  const { status, adminNotes, resolutionNotes, refundAmount, bookedSessionId, order } = request;
  const { rescheduledStartAt, rescheduledEndAt } = order.times;
  // Uses the field names of AfterSalesDecision, so that a ruling can be laid over it.
  const held = {
    ...{ adminNotes, resolutionNotes, rescheduledStartAt, rescheduledEndAt },
    approvedRefundAmount: refundAmount,
    rescheduledSessionId: bookedSessionId,
  };
  // Fields the ruling leaves out are compared with themselves and so always agree. A ruling of 540
  // matches a case with a refund of 540 but not one of 500, even if both were approved.
  return ['APPROVED', 'BUYER_SHIP_BACK', 'COMPLETED'].includes(status) && isSame({ ...held, ...ruling }, held);
}

export function askRuling(request: ArbitrationCase): AfterSalesDecision | null {
  // The order of these entries is the order of the dialogs. The last three are wrapped in
  // functions so that none opens before its turn.
  const answers = askInTurn({
    adminNotes: note(
      joinParagraphs([purchaseOf(request), '请输入平台裁定备注']),
      request.adminNotes || '平台已介入核对订单、证据与规则，准许进入下一步售后流程。',
    ),
    amount: () => askAmount(request),
    resolution: () => askResolution(request),
    newTime: () => askNewTime(request),
  });
  if (!answers) return null;
  const { adminNotes, amount, resolution, newTime } = answers;
  // The admin note is sent even when empty, but an empty resolution is left out. Parts that didn't
  // apply spread as empty objects and add no field.
  return { adminNotes, ...(resolution && { resolutionNotes: resolution }), ...amount, ...newTime };
}
