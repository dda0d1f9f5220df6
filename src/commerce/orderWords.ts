import { formatMoney, formatYuan, sumMoney } from '#core/money.ts';
import { dotted } from '#core/texts.ts';
import type { Order } from '#records/order/order.ts';

/** Paid orders that are under way are named by their group. */
export const ORDER_CARD_STATUS_LABELS: Readonly<Record<string, string>> = {
  CART: '待结算',
  PENDING_PAY: '待支付',
  DELIVERED: '已完成',
  CANCELLED: '已取消',
  REFUNDING: '售后中',
  REFUNDED: '已退款',
};

export const orderTitle = ({ title }: Order) => title || '平台订单';

const UNKNOWN_AMOUNT = '金额待确认';

export const formatOrderAmount = (yuan: number | null) => (yuan === null ? UNKNOWN_AMOUNT : `¥${formatMoney(yuan)}`);

/** In the bag and at the checkout whole yuan have no decimals. */
export function formatBagAmount(lines: readonly Order[]): string {
  const amounts = lines.map(({ totalAmount }) => totalAmount);
  return amounts.includes(null) ? UNKNOWN_AMOUNT : formatYuan(sumMoney(amounts));
}

export const describeGoodsLine = ({ snapshot, quantity }: Order) =>
  dotted(snapshot.spec || '标准规格', `数量 ${quantity}`);
