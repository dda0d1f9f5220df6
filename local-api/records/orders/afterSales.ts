import { AFTER_SALES_KINDS, type AfterSalesType } from '#records/order/afterSalesKinds.ts';
import type { World } from '../../world.ts';
import { observedUntil } from './observation.ts';
import { isGoods, type Order } from './orders.ts';

export const CASE_STATUS_LABELS = {
  PENDING_SUPPLIER: '待商家处理',
  SUPPLIER_REJECTED: '商家未同意',
  PENDING_PLATFORM: '平台处理中',
  APPROVED: '售后已通过',
  BUYER_SHIP_BACK: '等待寄回',
  COMPLETED: '售后已完成',
  REJECTED: '平台已驳回',
};

export const TYPE_LABELS = {
  REFUND_ONLY: '仅退款',
  RETURN_REFUND: '退货退款',
  EXCHANGE: '换货',
  RESEND: '补发',
  PARTIAL_REFUND: '部分退款',
  CANCEL: '取消并退款',
  RESCHEDULE: '改期',
  FULFILLMENT_DISPUTE: '履约争议',
} satisfies Partial<Record<AfterSalesType, string>>;

type RequestType = keyof typeof TYPE_LABELS;

export const kindOf = ({ requestType }: Pick<AfterSalesCase, 'requestType'>) => AFTER_SALES_KINDS[requestType];

/** What a buyer asks for after paying, and what seller and platform have made of it. */
export interface AfterSalesCase {
  id: string;
  createdAt: string;
  updatedAt?: string;
  status: keyof typeof CASE_STATUS_LABELS;
  requestType: RequestType;
  reason: string;
  details: string;
  evidenceUrls: string[];
  requestedCents?: number;
  refundCents?: number;
  /** Why the payment provider turned down an earlier attempt at the refund. */
  refundFailure?: string;
  supplierNotes?: string;
  adminNotes?: string;
  resolutionNotes?: string;
  escalationNote?: string;
  supplierDeadlineAt?: string;
  platformDeadlineAt?: string;
  logisticsCarrier?: string;
  logisticsNo?: string;
  /** Headquarters has ended the case before the buyer sent anything. */
  neverCameBack?: boolean;
}

export const isRunning = ({ status }: AfterSalesCase) => status !== 'COMPLETED' && status !== 'REJECTED';

/** The cases whose money has gone back to the buyer, the oldest first. */
export const refundsOf = ({ afterSales }: Order) =>
  afterSales.filter(({ status, refundCents }) => status === 'COMPLETED' && refundCents);

function requestTypesOf(world: World, order: Order): RequestType[] {
  if (!['TO_SHIP', 'SHIPPING', 'DELIVERED'].includes(order.status) || order.afterSales.some(isRunning)) return [];
  if (isGoods(order)) {
    if (order.status === 'TO_SHIP') return ['REFUND_ONLY'];
    return ['REFUND_ONLY', 'RETURN_REFUND', 'EXCHANGE', 'RESEND', 'PARTIAL_REFUND'];
  }
  if (order.status === 'TO_SHIP') return ['CANCEL', 'RESCHEDULE'];
  // Money that was released early takes nothing from the buyer's time.
  const isOver =
    order.status === 'DELIVERED' && order.settlement?.status === 'SETTLED' && observedUntil(world, order) <= Date.now();
  return isOver ? [] : ['PARTIAL_REFUND', 'FULFILLMENT_DISPUTE'];
}

/** Whether the buyer wants back all that was paid, and so names no amount. */
export const asksForAll = (type: RequestType) => ['REFUND_ONLY', 'RETURN_REFUND', 'CANCEL'].includes(type);

/** What the buyer may ask for now. */
export const afterSalesOptionsOf = (world: World, order: Order) =>
  requestTypesOf(world, order).map((type) => ({
    type,
    label: TYPE_LABELS[type],
    amountRequired: type === 'PARTIAL_REFUND',
  }));
