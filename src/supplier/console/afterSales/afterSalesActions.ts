import { formatPlainYuan } from '#core/money.ts';
import { afterSalesKindOf } from '#records/order/afterSalesKinds.ts';
import { escalateAfterSales } from '#records/order/orderApi.ts';
import { USUAL_CARRIER } from '#supplier/console/orders/orderActions.ts';
import { action, note, reason } from '#ui/console/actions.tsx';
import { askInTurn } from '#ui/console/askInTurn.ts';
import { ifChanged } from '#ui/console/findOut.ts';
import { type AfterSalesCase, answerAfterSales, loadSupplierAfterSales, shipExchange } from './afterSalesCase.ts';

/** Which money it is about. */
const subject = ({ orderTitle, requestType, requestedAmount }: AfterSalesCase) =>
  [orderTitle, afterSalesKindOf(requestType).label, requestedAmount !== null && formatPlainYuan(requestedAmount)]
    .filter(Boolean)
    .join(' ');

/** What the answers to a case have in common. */
const answering = {
  subject,
  findOut: ifChanged(loadSupplierAfterSales, ({ status }) => status),
};

export const handleApproveAfterSales = action({
  ask: (request: AfterSalesCase) =>
    note(
      `请输入商家处理说明\n「${subject(request)}」`,
      request.supplierNotes || afterSalesKindOf(request.requestType).approval.note,
    )(),
  send: ({ id }, notes) => answerAfterSales(id, 'approve', notes),
  ...answering,
  failure: '处理售后失败',
});

export const handleRejectAfterSales = action({
  ask: ({ supplierNotes }: AfterSalesCase) =>
    reason('请输入驳回原因', supplierNotes || '当前证据不足或不符合售后条件，请补充说明后再处理。')(),
  send: ({ id }, notes) => answerAfterSales(id, 'reject', notes),
  ...answering,
  failure: '驳回售后失败',
});

export const handleEscalateAfterSales = action({
  ask: ({ adminNotes }: AfterSalesCase) =>
    reason('请输入申请平台介入原因', adminNotes || '双方已出现争议，请平台介入裁决。')(),
  send: ({ id }, note) => escalateAfterSales(id, note),
  ...answering,
  failure: '申请平台介入失败',
});

export const handleConfirmReturn = action({
  ask(request: AfterSalesCase) {
    const { supplierNotes, requestType } = request;
    const { sentAgain } = afterSalesKindOf(requestType);
    const usual = sentAgain ? '已收到回寄商品，可继续安排换货补发。' : '已收到回寄商品，检查无误。';
    return note(`请输入处理备注\n「${subject(request)}」`, supplierNotes || usual)();
  },
  send: ({ id }, notes) => answerAfterSales(id, 'confirm-return', notes),
  ...answering,
  failure: '确认退货失败',
});

export const handleShipExchange = action({
  ask({ supplierNotes, requestType }: AfterSalesCase) {
    const word = afterSalesKindOf(requestType).sentAgain?.word ?? '换货';
    return askInTurn({
      logisticsCarrier: reason(`请输入${word}物流公司`, USUAL_CARRIER),
      logisticsNo: reason(`请输入${word}物流单号`),
      supplierNotes: note(`请输入${word}备注`, supplierNotes || '补发新件，已再次质检。'),
    });
  },
  send: ({ id }, request) => shipExchange(id, request),
  ...answering,
  failure: '换货补发失败',
});
