/*
 * Translates codes into the Chinese words that people see. Status, audience and console codes each
 * have their own table with upper-case keys, and the lookups raise the code to upper case before
 * reading it. An unknown status stays visible in its label, while an unknown audience or console
 * falls back to a general name.
 */
import { codeOf } from '#core/serverValues.ts';

export const ROLE_LABELS = {
  user: '旅人',
  admin: '总部',
  artist_basic: 'Quenlo',
  artist_host: 'Tavrin',
  principal: '主理人',
  supplier: '供应商',
} as const;

export const SURFACE_NAMES = {
  habitat: '民宿',
  travel: '旅行',
  travelWorkbench: '旅行线路',
  principalConsole: '主理人内容中台',
  hostConsole: '民宿控制台',
  supplierConsole: '供应商中台',
  hqTradeConsole: '总部商务中台',
  operatingHub: '经营中台',
  sellerWindow: '物产',
} as const;

type Labels = Readonly<Record<string, string>>;

/**
 * Several keys may lead to one name: PRINCIPAL_CONSOLE and PRINCIPAL_CONTENT_CENTER read the same.
 */
const CONSOLE_NAMES: Labels = {
  OPERATING_CENTER: SURFACE_NAMES.operatingHub,
  PRINCIPAL_CONSOLE: SURFACE_NAMES.principalConsole,
  HOST_CONSOLE: SURFACE_NAMES.hostConsole,
  SUPPLIER_CONSOLE: SURFACE_NAMES.supplierConsole,
  PRINCIPAL_CONTENT_CENTER: SURFACE_NAMES.principalConsole,
  SUPPLIER_CENTER: SURFACE_NAMES.supplierConsole,
  HQ_TRADE: SURFACE_NAMES.hqTradeConsole,
};

const AUDIENCE_LABELS: Labels = {
  PLATFORM: '平台',
  HQ: '平台',
  SUPPLIER: '供应商',
  BUYER: '买家',
  PRINCIPAL: '主理人',
  HOST: 'Tavrin',
  SELLER: 'Quenlo',
};

const ORDER_STATUS_LABELS: Labels = {
  CART: '购物袋',
  PENDING_PAY: '待支付',
  TO_SHIP: '待发货',
  SHIPPING: '运输中',
  DELIVERED: '已签收',
  CANCELLED: '已取消',
  REFUNDED: '已退款',
};

const PAYMENT_STATUS_LABELS: Labels = {
  INITIATED: '已发起',
  PENDING: '待支付',
  SUCCEEDED: '支付成功',
  FAILED: '支付失败',
  CLOSED: '已关闭',
};

/**
 * Kept apart from the payment table because the same code reads differently: PENDING is 待支付 for a
 * payment but 退款处理中 for a refund.
 */
const REFUND_STATUS_LABELS: Labels = {
  INITIATED: '已发起',
  PENDING: '退款处理中',
  SUCCEEDED: '已退款',
  FAILED: '退款失败',
};

const SHIPMENT_STATUS_LABELS: Labels = {
  CREATED: '已建运单',
  SHIPPED: '已发出',
  IN_TRANSIT: '运输中',
  DELIVERED: '已送达',
  EXCEPTION: '运输异常',
  RETURNING: '退回中',
  RETURNED: '已退回',
};

/**
 * Missing values become an empty string first, which the status labels show as "--".
 */
const normalizeLabelCode = (value: unknown) => codeOf(value || '');

/**
 * Binds a table and a prefix once and returns the function that labels a status. With the order
 * table, " pending_pay " gives 待支付, and "Completed", which has no entry, gives 未知订单状态（COMPLETED）.
 */
const statusLabel = (table: Labels, unknownPrefix: string) => (status: unknown) => {
  const code = normalizeLabelCode(status);
  return code ? (table[code] ?? `${unknownPrefix}（${code}）`) : '--';
};

export const orderStatusLabel = statusLabel(ORDER_STATUS_LABELS, '未知订单状态');
export const paymentStatusLabel = statusLabel(PAYMENT_STATUS_LABELS, '未知支付状态');
export const refundStatusLabel = statusLabel(REFUND_STATUS_LABELS, '未知退款状态');
export const shipmentStatusLabel = statusLabel(SHIPMENT_STATUS_LABELS, '未知运单状态');

/** The party that acts or is responsible. */
export const audienceLabel = (party: unknown): string => AUDIENCE_LABELS[normalizeLabelCode(party)] ?? '平台';

/**
 * Only raises the case; spaces around the key are kept and lead to the fallback.
 */
export const consoleName = (key: unknown): string =>
  CONSOLE_NAMES[String(key || '').toUpperCase()] ?? SURFACE_NAMES.operatingHub;
