import { expectUnchanged } from '#core/data/expectUnchanged.ts';
import { hasActiveAfterSales } from '#records/order/afterSales.ts';
import { afterSalesTypeLabel } from '#supplier/console/afterSales/afterSalesCase.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { action, confirmation, note, reason } from '#ui/console/actions.tsx';
import { askInTurn } from '#ui/console/askInTurn.ts';
import { ifChanged, ifNow } from '#ui/console/findOut.ts';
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

const subject = ({ title, orderNo }: SupplierOrder) => `${title} ${orderNo}`.trim();

/** What the buyer has asked for and nobody has settled yet; empty without it. */
export function openRequestOf(order: SupplierOrder): string {
  const { latestAfterSales: request } = order;
  if (!request || !hasActiveAfterSales(order)) return '';
  return `买家已申请${afterSalesTypeLabel(request.requestType)}：${request.reason || '未填写原因'}。`;
}

const despiteRequest = (order: SupplierOrder) => () => {
  const request = openRequestOf(order);
  return !request || browserFeedback.confirm(`${request}\n建议先处理售后，仍要继续吗？`) ? true : null;
};

/** A buyer may have asked for the money since the page was loaded. */
const expectNoNewRequest = (order: SupplierOrder) =>
  expectUnchanged(order, {
    name: subject(order),
    load: async () => (await loadSupplierOrders()).find(({ id }) => id === order.id),
    facts: openRequestOf,
  });

/** What the steps of a fulfilment have in common. */
const step = {
  subject,
  findOut: ifChanged(loadSupplierOrders, ({ stage }) => stage),
};

export const handleConfirmServiceOrderContact = action({
  ask: note('请填写本次联系确认摘要', '已与顾客确认联系人、日期、人数及履约注意事项。'),
  send: ({ id }: SupplierOrder, note) => advanceOrder(id, 'confirm-contact', { note }),
  ...step,
  failure: '确认联系失败',
});

export const handleStartServiceOrderFulfillment = action({
  ask: (order: SupplierOrder) =>
    askInTurn({
      isMeant: despiteRequest(order),
      isSure: confirmation('确认该订单已经开始旅行或住宿服务履约吗？'),
    }),
  async send(order) {
    await expectNoNewRequest(order);
    return advanceOrder(order.id, 'start-fulfillment');
  },
  ...step,
  failure: '开始履约失败',
});

export const handleCompleteServiceOrderFulfillment = action({
  ask: () =>
    askInTurn({
      note: note('请填写履约完成摘要', '已按订单约定完成服务。'),
      isSure: confirmation('确认服务已经真实完成吗？提交后将等待买家确认；买家确认后才进入订单约定的无争议观察期。'),
    }),
  send: ({ id }: SupplierOrder, { note }) => advanceOrder(id, 'complete-fulfillment', { note }),
  ...step,
  failure: '完成履约失败',
});

export const handleAcceptPhysicalOrder = action({
  ask: (order: SupplierOrder) =>
    askInTurn({
      isMeant: despiteRequest(order),
      note: note('请填写接单确认摘要', '已核对库存、规格、收货信息与预计发货安排，可以履约。'),
      isSure: confirmation('确认已核对库存与履约能力并接单吗？接单后请按订单时限登记发货。'),
    }),
  async send(order, { note }) {
    await expectNoNewRequest(order);
    return advanceOrder(order.id, 'accept', { note });
  },
  ...step,
  failure: '确认接单失败',
});

function askQuantity(preset: string): number | null {
  const quantity = Number(browserFeedback.prompt('本包裹实际包含多少件商品？', preset));
  if (Number.isSafeInteger(quantity) && quantity > 0) return quantity;
  browserFeedback.alert('请输入正整数数量');
  return null;
}

function askShipment(order: SupplierOrder): ShipmentRequest | null {
  const { logistics, packages, snapshot, quantity: ordered } = order;
  // Nobody can tell what of it a further parcel holds.
  const isFirst = packages.length === 0;
  const answers = askInTurn({
    isMeant: despiteRequest(order),
    logisticsCarrier: reason('请输入物流公司', logistics.carrier || USUAL_CARRIER),
    logisticsNo: reason('请输入物流单号', logistics.trackingNo),
    packageLabel: reason('请输入包裹名称', `包裹 ${packages.length + 1}`),
    summary: reason('请输入本包裹所含商品/数量', isFirst ? `${snapshot.title || '商品'} × ${ordered}` : ''),
    quantity: () => askQuantity(isFirst ? String(ordered) : ''),
  });
  if (!answers) return null;
  const { isMeant: _, summary, quantity, ...parcel } = answers;
  const estimatedDeliveryAt = browserFeedback.prompt('预计送达时间（可留空，格式如 2026-08-20）') || null;
  return { ...parcel, items: [{ summary, quantity }], estimatedDeliveryAt };
}

const holds = ({ packages }: SupplierOrder, { logisticsNo }: Waybill) =>
  packages.some(({ trackingNo }) => trackingNo === logisticsNo.trim());

export const handleShipOrder = action({
  ask: askShipment,
  async send(order, request) {
    await expectNoNewRequest(order);
    return shipOrder(order.id, request);
  },
  subject,
  findOut: ifNow(loadSupplierOrders, (now, before, sent: Waybill) => holds(now, sent) && !holds(before, sent)),
  failure: '发货失败',
});

export const handleCorrectShipment = action({
  ask: ({ carrier, trackingNo }: OrderPackage) =>
    askInTurn({
      logisticsCarrier: reason('请输入更正后的物流公司', carrier || USUAL_CARRIER),
      logisticsNo: reason('请输入更正后的物流单号', trackingNo),
      reason: reason('请输入更正原因（将永久留档）', '录入时运单号填写有误，现按承运凭证更正。'),
    }),
  send: ({ id }, correction) => correctShipment(id, correction),
  subject: ({ packageLabel, trackingNo }) => `${packageLabel} ${trackingNo}`.trim(),
  findOut: ifChanged(
    async (signal) => (await loadSupplierOrders(signal)).flatMap(({ packages }) => packages),
    ({ correctedAt }) => correctedAt,
  ),
  failure: '更正运单失败',
});
