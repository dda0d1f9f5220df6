import { address } from '#core/address.ts';
import { formatPlainYuan } from '#core/money.ts';
import { joinParagraphs } from '#core/texts.ts';
import { decision } from '#hq/commerce/decision.ts';
import { termsOfRequest } from '#records/order/afterSales.ts';
import { afterSalesKindOf } from '#records/order/afterSalesKinds.ts';
import { confirmation, figure, note, trimmedReason } from '#ui/console/actions.tsx';
import { asShown } from '#ui/console/asShown.ts';
import { ifNow } from '#ui/console/findOut.ts';
import { type ArbitrationCase, claimedAmountOf, loadArbitrationCases, purchaseOf } from './arbitrationCase.ts';
import { hasRefundToPay } from './nextStep.ts';
import { askRuling, isRuledAs, stopWith } from './ruling.ts';

/** What a decision on a case rests on; its parcels and sessions move on by themselves. */
const factsOf = ({ order, refunds, ...request }: ArbitrationCase) => [
  termsOfRequest(request),
  refunds.map(({ status }) => status),
  order.status,
  order.totalAmount,
  order.refundableAmount,
  order.times,
  order.shipments.length,
];

/** `isDone` tells a case that was ruled on in the very same way: a colleague may have decided otherwise meanwhile. */
const onCase = <Answer>(verb: string, isDone?: (now: ArbitrationCase, answer: Answer) => boolean) => ({
  key: ({ id }: ArbitrationCase) => `afterSales:${id}`,
  path: ({ id }: ArbitrationCase) => address`/admin/after-sales/${id}/${verb}`,
  subject: purchaseOf,
  expects: asShown(loadArbitrationCases, { nameOf: purchaseOf, facts: factsOf }),
  findOut: isDone && ifNow(loadArbitrationCases, (now, _, answer: Answer) => isDone(now, answer)),
});

export const approveAfterSales = decision({
  ...onCase('approve', isRuledAs),
  ask: askRuling,
  body: (ruling) => ruling,
  failure: '通过售后失败',
});

export const rejectAfterSales = decision({
  ...onCase('reject', (now, adminNotes) => now.status === 'REJECTED' && now.adminNotes === adminNotes),
  ask: (request) =>
    trimmedReason(
      joinParagraphs([purchaseOf(request), '请输入平台驳回原因']),
      request.adminNotes || '平台核对后当前证据不足，请补充凭证后重新发起。',
    )(),
  body: (adminNotes) => ({ adminNotes }),
  failure: '驳回售后失败',
});

export const executeApprovedAfterSalesRefund = decision({
  ...onCase('execute-refund', ({ status }) => status === 'COMPLETED'),
  ask(request) {
    if (!hasRefundToPay(request)) return stopWith('当前售后没有可执行的退款金额');
    const amount = formatPlainYuan(request.refundAmount);
    const question = `确认将退款 ${amount} 送至支付机构执行？系统会阻止重复退款，通道未就绪时资金保持冻结。`;
    return confirmation(joinParagraphs([purchaseOf(request), question]))();
  },
  body: () => ({}),
  failure: '执行售后退款失败',
});

/**
 * Nothing is proposed: the waybill that is known is that of what the buyer sent back. Cancelling one of these only leaves
 * it out. Without a number nothing is sent, which ends the case only on purpose.
 */
function askReplacementParcel(request: ArbitrationCase) {
  const parcel = {
    logisticsCarrier: note('如为换货，请填写补发物流公司', '顺丰速运')() || undefined,
    logisticsNo: figure('如为换货，请填写补发物流单号')() || undefined,
  };
  const question = '没有填写补发物流单号，买家不会收到换货商品。仍要完结吗？';
  return parcel.logisticsNo || confirmation(joinParagraphs([purchaseOf(request), question]))() ? parcel : null;
}

/** What ending a case skips, and what it pays. */
function effectOfCompleting(request: ArbitrationCase) {
  const { statusAsSent, requestType, logisticsNo } = request;
  const { goodsGoBack, sentAgain } = afterSalesKindOf(requestType);
  const isOnItsWay = statusAsSent === 'BUYER_SHIP_BACK';
  const parcel = logisticsNo ? '供应方还没有确认收到买家寄回的商品。' : '买家还没有寄回商品。';
  const refund = claimedAmountOf(request);
  return [
    isOnItsWay && parcel,
    !isOnItsWay && sentAgain && !goodsGoBack && '供应方还没有登记补发，完结后买家不会收到补发的商品。',
    isOnItsWay &&
      goodsGoBack &&
      !sentAgain &&
      `完结即向买家退款${refund === null ? '' : ` ${formatPlainYuan(refund)}`}。`,
  ];
}

export const completeAfterSales = decision({
  ...onCase('complete'),
  ask(request) {
    const question = joinParagraphs([purchaseOf(request), ...effectOfCompleting(request), '请输入完结备注']);
    const resolutionNotes = note(question, request.resolutionNotes || '总部已完成最终裁决并结案。')();
    if (resolutionNotes === null) return null;
    const { goodsGoBack, sentAgain } = afterSalesKindOf(request.requestType);
    const parcel = goodsGoBack && sentAgain ? askReplacementParcel(request) : {};
    return parcel && { resolutionNotes, ...parcel };
  },
  body: (completion) => completion,
  failure: '完结售后失败',
});
