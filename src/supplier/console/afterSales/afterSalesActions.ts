/*
 * Defines what the buttons on an after-sales case do: ask the supplier for a text, send it, and
 * name the failure. All of them share `ON_CASE`, which ties an action to the case as its card
 * showed it. Approving, rejecting and confirming a return also share a check that reads the case
 * again to learn whether an answer took effect. The texts proposed depend on the type of case and
 * on notes already given.
 */
import { formatPlainYuan } from '#core/money.ts';
import { joinTexts } from '#core/texts.ts';
import { termsOfRequest } from '#records/order/afterSales.ts';
import { afterSalesKindOf } from '#records/order/afterSalesKinds.ts';
import { escalateAfterSales } from '#records/order/orderApi.ts';
import { USUAL_CARRIER } from '#supplier/console/orders/orderActions.ts';
import { action, note, reason } from '#ui/console/actions.tsx';
import { askInTurn } from '#ui/console/askInTurn.ts';
import { asShown } from '#ui/console/asShown.ts';
import { ifNow } from '#ui/console/findOut.ts';
import { type AfterSalesCase, answerAfterSales, loadSupplierAfterSales, shipExchange } from './afterSalesCase.ts';
import { answerNote } from './answerNote.ts';

/** Which parcel and which money it is about: one buyer may complain of two alike. */
const subject = ({ orderTitle, orderNo, requestType, requestedAmount }: AfterSalesCase) =>
  joinTexts(
    [
      orderTitle,
      orderNo,
      afterSalesKindOf(requestType).label,
      requestedAmount === null ? '' : formatPlainYuan(requestedAmount),
    ],
    ' ',
  );

/**
 * Puts the case on a second line beneath the question. A requested amount of `null` is left out
 * there, while 0 would still be written.
 */
const asking = (question: string, request: AfterSalesCase) => `${question}\n「${subject(request)}」`;

/**
 * Compares the terms of the case on the card with those freshly loaded, so a complaint changed
 * meanwhile is not answered unseen.
 */
const ON_CASE = { subject, expects: asShown(loadSupplierAfterSales, { nameOf: subject, facts: termsOfRequest }) };

/** What the answers to a case have in common. Only a case that has got the very note was moved by this one. */
const answering = {
  ...ON_CASE,
  findOut: ifNow(
    loadSupplierAfterSales,
    (now, before, notes: string) =>
      now.supplierNotes !== before.supplierNotes && now.supplierNotes.trim() === notes.trim(),
  ),
};

/**
 * The function built by `answerNote` is called at once, because its wording depends on the case,
 * known only when the button is pressed.
 */
export const handleApproveAfterSales = action({
  ask(request: AfterSalesCase) {
    const { requestType, supplierNotes, isUnsent } = request;
    const { noteBeforeSending, note: usual } = afterSalesKindOf(requestType).approval;
    // A note given earlier comes first, then the wording for unsent goods, then the usual one. A
    // refund on an unshipped order thus proposes 同意未发货取消订单; once shipped, `isUnsent` is false and
    // the usual text is used.
    const proposed = supplierNotes || (isUnsent && noteBeforeSending) || usual;
    return answerNote(requestType, asking('请输入商家处理说明', request), proposed)();
  },
  send: ({ id }, notes) => answerAfterSales(id, 'approve', notes),
  ...answering,
  failure: '处理售后失败',
});

/**
 * Asks through `reason`, which does not let an empty text through: the buyer is owed a ground for
 * the refusal.
 */
export const handleRejectAfterSales = action({
  ask: (request: AfterSalesCase) =>
    reason(
      asking('请输入驳回原因', request),
      request.supplierNotes || '当前证据不足或不符合售后条件，请补充说明后再处理。',
    )(),
  send: ({ id }, notes) => answerAfterSales(id, 'reject', notes),
  ...answering,
  failure: '驳回售后失败',
});

/**
 * Proposes the platform's notes, not the supplier's, and takes `ON_CASE` alone, as the shared
 * check looks for the text in `supplierNotes`.
 */
export const handleEscalateAfterSales = action({
  ask: (request: AfterSalesCase) =>
    reason(asking('请输入申请平台介入原因', request), request.adminNotes || '双方已出现争议，请平台介入裁决。')(),
  send: ({ id }, note) => escalateAfterSales(id, note),
  ...ON_CASE,
  failure: '申请平台介入失败',
});

/**
 * Asks through `note`, so the remark may stay empty. Where goods are sent again the proposed text
 * announces the next parcel; otherwise it only confirms the goods.
 */
export const handleConfirmReturn = action({
  ask(request: AfterSalesCase) {
    const { supplierNotes, requestType } = request;
    const { sentAgain } = afterSalesKindOf(requestType);
    const usual = sentAgain ? '已收到回寄商品，可继续安排换货补发。' : '已收到回寄商品，检查无误。';
    return note(asking('请输入处理备注', request), supplierNotes || usual)();
  },
  send: ({ id }, notes) => answerAfterSales(id, 'confirm-return', notes),
  ...answering,
  failure: '确认退货失败',
});

/**
 * The questions come one after another, and only the first names the case. Carrier and parcel
 * number are required, the remark is not.
 */
export const handleShipExchange = action({
  ask(request: AfterSalesCase) {
    // Falls back to the exchange wording for a type that has no `sentAgain`.
    const word = afterSalesKindOf(request.requestType).sentAgain?.word ?? '换货';
    return askInTurn({
      logisticsCarrier: reason(asking(`请输入${word}物流公司`, request), USUAL_CARRIER),
      logisticsNo: reason(`请输入${word}物流单号`),
      supplierNotes: note(`请输入${word}备注`, request.supplierNotes || '补发新件，已再次质检。'),
    });
  },
  send: ({ id }, request) => shipExchange(id, request),
  ...ON_CASE,
  failure: '换货补发失败',
});
