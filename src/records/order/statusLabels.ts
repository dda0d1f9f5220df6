/** The words and tones of the four axes on which an order's status is told. */

export type StatusTone = 'neutral' | 'gold' | 'blue' | 'green' | 'danger';

/**
 * Read by position, the words first and the tone second.
 */
export type StatusLabel = readonly [label: string, tone: StatusTone];

/** Keyed by codes, which are in capitals and so never name a member that every object has. */
type Labels = Readonly<Record<string, StatusLabel>>;

/**
 * Statuses missing here are shown in the words the server sent, so leaving one out shows raw text
 * rather than failing.
 */
export const TRANSACTION_AXIS_LABELS: Labels = {
  CART: ['待下单', 'neutral'],
  PENDING_PAY: ['待支付', 'gold'],
  TO_SHIP: ['已支付', 'blue'],
  SHIPPING: ['进行中', 'blue'],
  DELIVERED: ['已完成', 'green'],
  CANCELLED: ['已取消', 'neutral'],
  REFUNDING: ['售后中', 'danger'],
  REFUNDED: ['已退款', 'neutral'],
};

/**
 * The later key wins over the spread, so only the wording of TO_SHIP differs.
 */
export const TRAVEL_TRANSACTION_AXIS_LABELS: Labels = { ...TRANSACTION_AXIS_LABELS, TO_SHIP: ['已付款', 'blue'] };

export const FULFILLMENT_AXIS_LABELS: Labels = {
  CART: ['未开始履约', 'neutral'],
  PENDING_PAY: ['待支付', 'neutral'],
  TO_SHIP: ['待发货', 'gold'],
  SHIPPING: ['运输中', 'blue'],
  DELIVERED: ['已送达', 'green'],
  CANCELLED: ['已终止', 'neutral'],
  REFUNDED: ['已终止', 'neutral'],
};

/**
 * Checked with satisfies rather than typed as Labels, so the keys stay these four codes and
 * deliveryCodeOf can return no other.
 */
export const DELIVERY_LABELS = {
  LOGISTICS_EXCEPTION: ['物流异常，待处理', 'danger'],
  AWAITING_BUYER_CONFIRMATION: ['快递已签收，待确认', 'gold'],
  AWAITING_PICKUP: ['已登记，待揽收', 'blue'],
  IN_TRANSIT: ['运输中', 'blue'],
} satisfies Labels;

/**
 * These tones count only where the workflow's stage has none of its own.
 */
export const BOOKING_STATUS_LABELS: Labels = {
  PENDING_PAYMENT: ['待支付', 'gold'],
  CONFIRMED: ['已确认', 'blue'],
  CHECKED_IN: ['履约中', 'blue'],
  COMPLETED: ['已完成', 'green'],
  EXPIRED: ['已过期', 'neutral'],
  CANCELLED: ['已取消', 'neutral'],
};

/**
 * The keys matter beyond their tones: goesByStages takes an older travel order for a staged
 * service if its stage is found here. Adding a stage therefore also changes when receipt can be
 * confirmed.
 */
export const WORKFLOW_STAGE_TONES: Readonly<Record<string, StatusTone>> = {
  PENDING_PAYMENT: 'gold',
  PENDING_CONTACT_CONFIRMATION: 'gold',
  READY_FOR_FULFILLMENT: 'blue',
  IN_FULFILLMENT: 'blue',
  OBSERVATION_PERIOD: 'gold',
  AFTER_SALES_HOLD: 'danger',
  REVERSED: 'danger',
  SETTLED: 'green',
};

/**
 * UNSETTLED is absent because projectFundAxis words it itself, differently for travel.
 */
export const FUND_STATUS_LABELS: Labels = {
  FROZEN: ['待结算', 'gold'],
  AFTER_SALES_HOLD: ['售后处理中', 'danger'],
  SETTLED: ['可结算', 'green'],
  REVERSED: ['已扣回', 'danger'],
};

/**
 * NONE stands for an order without a request. The two first pending codes read the same to the
 * user.
 */
export const AFTER_SALES_AXIS_LABELS: Labels = {
  NONE: ['无售后', 'neutral'],
  PENDING_SUPPLIER: ['待商家处理', 'gold'],
  PENDING_REVIEW: ['待商家处理', 'gold'],
  PENDING_PLATFORM: ['平台处理中', 'danger'],
  SUPPLIER_REJECTED: ['商家未同意', 'danger'],
  APPROVED: ['售后已通过', 'blue'],
  BUYER_SHIP_BACK: ['等待寄回', 'gold'],
  COMPLETED: ['售后已完成', 'green'],
  REJECTED: ['平台已驳回', 'neutral'],
  CLOSED: ['售后已关闭', 'neutral'],
};
