/** One kind of request: what it is called, and what follows for its seller and for headquarters. */
export interface AfterSalesKind {
  label: string;
  /** How the seller agrees: the button, and the answer that is proposed. */
  approval: { button: string; note: string; noteBeforeSending?: string };
  /** Headquarters names the sum that goes back; "whole", all that was asked for does, and nobody names it. */
  ruledByAmount: boolean | 'whole';
  /** The buyer returns the goods first. */
  goodsGoBack: boolean;
  /** What the seller sends anew, by its word and its button. */
  sentAgain: { word: string; button: string } | null;
  /** The purchase is moved to another time. */
  getsNewTime: boolean;
}

const refund = { button: '同意处理', note: '同意退款，按原路退回。' };
const cancellation = { ...refund, note: '同意未发货取消订单，按原路退款。' };
const moneyOnly = { goodsGoBack: false, sentAgain: null, getsNewTime: false };

/** All that a buyer can ask for. A new kind is a row here, and the local API's words for it. */
export const AFTER_SALES_KINDS = {
  REFUND_ONLY: {
    label: '仅退款',
    approval: { ...refund, noteBeforeSending: cancellation.note },
    ruledByAmount: 'whole',
    ...moneyOnly,
  },
  CANCEL: { label: '取消订单', approval: cancellation, ruledByAmount: true, ...moneyOnly },
  PARTIAL_REFUND: { label: '部分退款', approval: refund, ruledByAmount: true, ...moneyOnly },
  PRICE_ADJUSTMENT: { label: '差价调整', approval: refund, ruledByAmount: true, ...moneyOnly },
  FULFILLMENT_DISPUTE: {
    label: '履约争议',
    approval: { button: '同意售后', note: '同意平台介入核对履约证据与责任金额。' },
    ruledByAmount: true,
    ...moneyOnly,
  },
  RETURN_REFUND: {
    label: '退货退款',
    approval: { button: '同意售后', note: '同意退货退款，请买家先寄回商品。' },
    ruledByAmount: false,
    goodsGoBack: true,
    sentAgain: null,
    getsNewTime: false,
  },
  EXCHANGE: {
    label: '换货',
    approval: { button: '同意换货', note: '同意换货，请买家先寄回原商品。' },
    ruledByAmount: false,
    goodsGoBack: true,
    sentAgain: { word: '换货', button: '补发换货' },
    getsNewTime: false,
  },
  RESEND: {
    label: '直接补发',
    approval: { button: '同意补发', note: '同意直接补发，核对库存后登记新的物流。' },
    ruledByAmount: false,
    goodsGoBack: false,
    sentAgain: { word: '补发', button: '登记补发' },
    getsNewTime: false,
  },
  RESCHEDULE: {
    label: '改期',
    approval: { button: '同意改期', note: '同意协商改期，并转平台留存最终方案。' },
    ruledByAmount: false,
    goodsGoBack: false,
    sentAgain: null,
    getsNewTime: true,
  },
} satisfies Record<string, AfterSalesKind>;

export type AfterSalesType = keyof typeof AFTER_SALES_KINDS;

const KINDS: ReadonlyMap<string, AfterSalesKind> = new Map(Object.entries(AFTER_SALES_KINDS));

/** A kind that this client doesn't know yet is called as the server sends it. */
export const afterSalesKindOf = (type: string): AfterSalesKind =>
  KINDS.get(type.toUpperCase()) ?? {
    ...AFTER_SALES_KINDS.RETURN_REFUND,
    label: type || '售后',
    goodsGoBack: false,
  };
