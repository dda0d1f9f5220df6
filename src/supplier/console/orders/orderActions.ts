/*
 * Defines what happens when a supplier presses a button on an order or a parcel. Each action first
 * asks its questions, and a null answer ends it with nothing sent; otherwise the answers go to
 * send, which calls the matching request in supplierOrder. Before sending, the orders are loaded
 * again and compared with what the card showed, by the facts listed under expects. Where an action
 * has findOut, it judges from fresh data whether a step whose answer was lost was taken after all.
 */
import { hasActiveAfterSales } from '#records/order/afterSales.ts';
import { afterSalesKindOf } from '#records/order/afterSalesKinds.ts';
import { waitingNoteOf } from '#supplier/console/afterSales/afterSalesCase.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { action, confirmation, note, reason } from '#ui/console/actions.tsx';
import { askInTurn } from '#ui/console/askInTurn.ts';
import { asShown } from '#ui/console/asShown.ts';
import { ifNow } from '#ui/console/findOut.ts';
import {
  advanceOrder,
  correctShipment,
  loadSupplierOrders,
  type OrderPackage,
  type ShipmentRequest,
  type SupplierOrder,
  shipOrder,
  type Waybill,
} from './supplierOrder.ts';

export const USUAL_CARRIER = '顺丰速运';

/**
 * Trimming keeps a missing title or number from leaving a stray space in the questions and
 * messages.
 */
const subject = ({ title, orderNo }: SupplierOrder) => `${title} ${orderNo}`.trim();

/** The cards offer the same buttons: nobody may take one order's number or step for another's. */
const asking = (question: string, order: SupplierOrder) => `${question}\n「${subject(order)}」`;

/** What the buyer has asked for and nobody has settled yet; empty without it. */
export function openRequestOf(order: SupplierOrder): string {
  // Returns an empty string unless the after-sales case is still active, so callers can use the
  // text itself as the condition.
  const { latestAfterSales: request } = order;
  if (!request || !hasActiveAfterSales(order)) return '';
  // Closing stops and spaces are cut because the sentence adds its own: "买错花色了。" ends with one
  // stop, not two. A reason made up of nothing else counts as not given.
  const reason = request.reason.replace(/[。.\s]+$/, '') || '未填写原因';
  return `买家已申请${afterSalesKindOf(request.requestType).label}：${reason}。`;
}

/**
 * Gives true at once when there is no open request, so the question appears only when there is
 * something to weigh. Declining gives null, not false, because null is what ends the questions.
 */
const despiteRequest = (order: SupplierOrder) => () => {
  const request = openRequestOf(order);
  const advice = waitingNoteOf(order.latestAfterSales) || '建议先处理售后，';
  return !request || browserFeedback.confirm(`${request}\n${advice}仍要继续吗？`) ? true : null;
};

/**
 * Since the page was loaded the buyer may have moved or asked for the money, and a colleague have sent the parcel. What
 * the courier reports isn't compared: it changes by itself.
 */
const ON_ORDER = {
  subject,
  expects: asShown(loadSupplierOrders, {
    nameOf: subject,
    // Only a change in what is listed here stops a step. Anything a supplier relies on when
    // deciding has to be in this list, or its change goes unnoticed.
    facts: (order: SupplierOrder) => [
      order.statusAsSent,
      order.stage,
      order.recipient,
      order.travelerName,
      order.specialRequests,
      order.times,
      openRequestOf(order),
      // What has become of the request: a refund may have been granted since.
      order.latestAfterSales?.status,
      order.latestRefund,
      order.packages.map(({ carrier, trackingNo }) => [carrier, trackingNo]),
    ],
  }),
};

/**
 * The single question is called at once here instead of going through askInTurn, so send receives
 * the bare text and not an object of answers.
 */
export const handleConfirmServiceOrderContact = action({
  ask: (order: SupplierOrder) =>
    note(asking('请填写本次联系确认摘要', order), '已与顾客确认联系人、日期、人数及履约注意事项。')(),
  send: ({ id }, note) => advanceOrder(id, 'confirm-contact', { note }),
  ...ON_ORDER,
  failure: '确认联系失败',
});

/**
 * The answers only decide whether to go on; none of them is sent. If the reply is lost, the stage
 * IN_FULFILLMENT proves that the start was recorded.
 */
export const handleStartServiceOrderFulfillment = action({
  ask: (order: SupplierOrder) =>
    askInTurn({
      isMeant: despiteRequest(order),
      isSure: confirmation(asking('确认该订单已经开始旅行或住宿服务履约吗？', order)),
    }),
  send: ({ id }) => advanceOrder(id, 'start-fulfillment'),
  ...ON_ORDER,
  findOut: ifNow(loadSupplierOrders, ({ stage }) => stage === 'IN_FULFILLMENT'),
  failure: '开始履约失败',
});

export const handleCompleteServiceOrderFulfillment = action({
  ask: (order: SupplierOrder) =>
    askInTurn({
      note: note(asking('请填写履约完成摘要', order), '已按订单约定完成服务。'),
      isSure: confirmation('确认服务已经真实完成吗？提交后将等待买家确认；买家确认后才进入订单约定的无争议观察期。'),
    }),
  send: ({ id }, { note }) => advanceOrder(id, 'complete-fulfillment', { note }),
  ...ON_ORDER,
  failure: '完成履约失败',
});

/**
 * The open request comes first, so that a supplier who decides to settle it hasn't written a
 * summary for nothing.
 */
export const handleAcceptPhysicalOrder = action({
  ask: (order: SupplierOrder) =>
    askInTurn({
      isMeant: despiteRequest(order),
      note: note(asking('请填写接单确认摘要', order), '已核对库存、规格、收货信息与预计发货安排，可以履约。'),
      isSure: confirmation('确认已核对库存与履约能力并接单吗？接单后请按订单时限登记发货。'),
    }),
  send: ({ id }, { note }) => advanceOrder(id, 'accept', { note }),
  ...ON_ORDER,
  failure: '确认接单失败',
});

function askQuantity(preset: string): number | null {
  // Cancelling gives null and Number(null) is 0, so a cancelled prompt gets the same message as
  // "0", "1.5" or "两".
  const quantity = Number(browserFeedback.prompt('本包裹实际包含多少件商品？', preset));
  if (Number.isSafeInteger(quantity) && quantity > 0) return quantity;
  browserFeedback.alert('请输入正整数数量');
  return null;
}

function askShipment(order: SupplierOrder): ShipmentRequest | null {
  const { logistics, snapshot, packages, quantity: ordered } = order;
  // Nobody can tell what of it a further parcel holds.
  const isFirst = packages.length === 0;
  // The first package is offered the whole order, such as "洱源雕梅 × 2" and 2. For a further one both
  // presets are empty and must be typed, and its name counts on, as in "包裹 2". The number offered
  // is the one the order already carries.
  const answers = askInTurn({
    isMeant: despiteRequest(order),
    logisticsCarrier: reason(asking('请输入物流公司', order), logistics.carrier || USUAL_CARRIER),
    logisticsNo: reason(asking('请输入物流单号', order), logistics.trackingNo),
    packageLabel: reason('请输入包裹名称', `包裹 ${packages.length + 1}`),
    summary: reason('请输入本包裹所含商品/数量', isFirst ? `${snapshot.title || '商品'} × ${ordered}` : ''),
    quantity: () => askQuantity(isFirst ? String(ordered) : ''),
  });
  if (!answers) return null;
  // The consent is taken out so that it doesn't end up in the request. Summary and quantity become
  // its one item, and the remaining answers go along under their own names.
  const { isMeant: _, summary, quantity, ...parcel } = answers;
  // Unlike the questions before it, this one can be cancelled without stopping the shipment:
  // cancelled or left empty, it sends null.
  const estimatedDeliveryAt = browserFeedback.prompt('预计送达时间（可留空，格式如 2026-08-20）') || null;
  return { ...parcel, items: [{ summary, quantity }], estimatedDeliveryAt };
}

/**
 * The number is sent as it was typed, so it is trimmed only for comparing: " SF1 " matches a
 * parcel recorded as "SF1".
 */
const isSentAs = ({ trackingNo }: OrderPackage, { logisticsNo }: Waybill) => trackingNo === logisticsNo.trim();

const holds = ({ packages }: SupplierOrder, sent: Waybill) => packages.some((parcel) => isSentAs(parcel, sent));

/**
 * After a lost answer, finding the number isn't enough: it must not have been on the order before.
 * Otherwise retyping the number of an earlier package would pass for a new shipment.
 */
export const handleShipOrder = action({
  ask: askShipment,
  send: ({ id }, request) => shipOrder(id, request),
  ...ON_ORDER,
  findOut: ifNow(loadSupplierOrders, (now, before, sent: Waybill) => holds(now, sent) && !holds(before, sent)),
  failure: '发货失败',
});

/**
 * A correction concerns a parcel, so the packages of all orders are put into one list in which it
 * can be found again.
 */
const loadPackages = async (signal: AbortSignal) =>
  (await loadSupplierOrders(signal)).flatMap(({ packages }) => packages);

const packageName = ({ packageLabel, trackingNo }: OrderPackage) => `${packageLabel} ${trackingNo}`.trim();

/**
 * The number alone can't prove a correction, since it stays the same when only the carrier was
 * wrong. So correctedAt must have changed as well.
 */
export const handleCorrectShipment = action({
  ask: ({ carrier, trackingNo }: OrderPackage) =>
    askInTurn({
      logisticsCarrier: reason('请输入更正后的物流公司', carrier || USUAL_CARRIER),
      logisticsNo: reason('请输入更正后的物流单号', trackingNo),
      reason: reason('请输入更正原因（将永久留档）', '录入时运单号填写有误，现按承运凭证更正。'),
    }),
  send: ({ id }, correction) => correctShipment(id, correction),
  subject: packageName,
  expects: asShown(loadPackages, {
    nameOf: packageName,
    facts: ({ carrier, trackingNo }: OrderPackage) => [carrier, trackingNo],
  }),
  findOut: ifNow(
    loadPackages,
    (now, before, sent: Waybill) => now.correctedAt !== before.correctedAt && isSentAs(now, sent),
  ),
  failure: '更正运单失败',
});
