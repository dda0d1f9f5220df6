/*
 * Decides which buttons an order offers. Each entry of one table pairs a command and its label
 * with a condition on the order, and orderButtonsOf keeps the entries whose condition holds. The
 * conditions are independent of each other, so entries that must exclude one another do so by
 * testing opposite cases.
 */
import { hasActiveAfterSales } from '#records/order/afterSales.ts';
import type { Order } from '#records/order/order.ts';
import { canConfirmReceipt, goesByStages, isCancellablePendingOrder, isGoodsOrder } from '#records/order/orderKinds.ts';

export type OrderDialogType = 'CANCEL' | 'ADDRESS' | 'RECEIPT' | 'ESCALATE' | 'AFTER_SALES' | 'SHIP_BACK' | 'LOGISTICS';

/** The first four act at once; the others open a dialog. */
export type OrderCommand = 'CHECK_OUT' | 'PAY' | 'SUPPORT' | 'REMIND' | OrderDialogType;

interface OrderButton {
  command: OrderCommand;
  label: string;
  isPrimary?: boolean;
  isShown: (order: Order) => boolean;
}

/**
 * Empty for an order without a case, which equals none of the statuses tested below.
 */
const caseStatus = ({ latestAfterSales }: Order) => latestAfterSales?.status ?? '';

const awaitsReturn = (order: Order) => caseStatus(order) === 'BUYER_SHIP_BACK';

/**
 * The order of the entries is the order of the buttons, as filtering keeps it. A command may stand
 * here twice under different labels.
 */
const ORDER_BUTTONS: OrderButton[] = [
  { command: 'CHECK_OUT', label: '去结算', isPrimary: true, isShown: ({ status }) => status === 'CART' },
  { command: 'PAY', label: '继续支付', isPrimary: true, isShown: ({ status }) => status === 'PENDING_PAY' },
  { command: 'CANCEL', label: '取消订单', isShown: isCancellablePendingOrder },
  {
    command: 'SUPPORT',
    label: '取消或修改请联系订单服务',
    // The exact counterpart of the cancel button among orders awaiting payment: where the buyer
    // can't cancel alone, this one takes its place.
    isShown: (order) => order.status === 'PENDING_PAY' && !isCancellablePendingOrder(order),
  },
  { command: 'REMIND', label: '提醒履约', isShown: ({ status }) => status === 'TO_SHIP' },
  { command: 'ADDRESS', label: '修改收货信息', isShown: (order) => order.status === 'TO_SHIP' && isGoodsOrder(order) },
  {
    command: 'LOGISTICS',
    label: '查看全部物流',
    // A registered shipment is enough, so goods still in TO_SHIP already show this button once a
    // first package exists.
    isShown: (order) =>
      isGoodsOrder(order) && (['SHIPPING', 'DELIVERED'].includes(order.status) || order.shipments.length > 0),
  },
  {
    command: 'RECEIPT',
    label: '确认服务完成',
    isPrimary: true,
    // This entry and the next differ only in goesByStages, so an order whose receipt can be
    // confirmed gets one of the two wordings and never both.
    isShown: (order) => canConfirmReceipt(order) && goesByStages(order, order.fulfillmentStage),
  },
  {
    command: 'RECEIPT',
    label: '确认收货',
    isPrimary: true,
    isShown: (order) => canConfirmReceipt(order) && !goesByStages(order, order.fulfillmentStage),
  },
  {
    command: 'AFTER_SALES',
    label: '申请售后',
    // An active case hides this even when options are left; a finished one lets it return.
    isShown: (order) => !hasActiveAfterSales(order) && order.afterSalesOptions.length > 0,
  },
  {
    command: 'ESCALATE',
    label: '申请平台介入',
    isShown: (order) => ['PENDING_SUPPLIER', 'SUPPLIER_REJECTED', 'PENDING_REVIEW'].includes(caseStatus(order)),
  },
  {
    command: 'SHIP_BACK',
    label: '登记回寄物流',
    isPrimary: true,
    // Both entries open the same dialog. A stored return number turns the first registration into
    // a correction.
    isShown: (order) => awaitsReturn(order) && !order.latestAfterSales?.logisticsNo,
  },
  {
    command: 'SHIP_BACK',
    label: '修改回寄物流',
    isShown: (order) => awaitsReturn(order) && Boolean(order.latestAfterSales?.logisticsNo),
  },
];

export const orderButtonsOf = (order: Order) => ORDER_BUTTONS.filter(({ isShown }) => isShown(order));
