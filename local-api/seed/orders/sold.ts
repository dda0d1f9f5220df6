/*
 * Builds the orders that other travellers placed, as work for the suppliers. A sale starts as an
 * ordinary order, and sold then rewrites the buyer, recipient, numbering and payment ids. Amounts
 * are typed by hand and have to agree: the packed sale quotes 98 for goods plus 8 for shipping,
 * which is its total of 10,600 cents.
 */
import type { Order } from '../../records/orders/orders.ts';
import { daysAgo } from '../daysAgo.ts';
import { delivery } from '../published/goods.ts';
import { complaint, order, parcel, showOn, stayFrom } from './entries.ts';

/**
 * The position in a row carries the meaning: user id, recipient name, phone, address. The id can't
 * be derived from the key, since kanhai stands for user-zhoumo-kanhai, and it has to match an
 * entry in PEOPLE.
 */
const BUYERS = {
  xiaoman: ['user-xiaoman', '周小满', '13900002201', '浙江省杭州市拱墅区小河直街 41 号'],
  kanhai: ['user-zhoumo-kanhai', '陈望海', '13900002202', '浙江省杭州市滨江区江晖路 902 号 7 幢 1103 室'],
  banben: ['user-banben-shu', '许知秋', '13900002203', '浙江省杭州市上城区馒头山路 12 号'],
  mumian: ['user-mumian', '林木棉', '13900002204', '浙江省杭州市余杭区良渚文化村竹径云山 5 幢'],
} as const;

export function sold(id: string, buyer: keyof typeof BUYERS, ...[name, days, facts]: Parameters<typeof order>): Order {
  const [buyerId, recipientName, phone, address] = BUYERS[buyer];
  const made = order(name, days, facts);
  // The buyer's address is used just where order has produced a shipping address; otherwise the
  // empty result passes through and the sale stays without one.
  const shippingAddress = made.recipient?.shippingAddress && address;
  // Fields after the spread replace what order made. The last four characters of the order number
  // give way to 8000 plus ten times the days, so 0.3 becomes 8003 and 18.6 becomes 8186; sales in
  // the same tenth of a day would share an ending. facts.recipient is spread first, so special
  // requests survive while the blank name and phone are filled in.
  return {
    ...made,
    id: `order-sold-${id}`,
    orderNo: `${made.orderNo.slice(0, -4)}${8000 + Math.round(days * 10)}`,
    buyerId,
    recipient: { ...facts.recipient, name: recipientName, phone, shippingAddress },
    shipments: made.shipments.map((shipment) => ({ ...shipment, itemSummary: `${made.spec} × ${made.quantity}` })),
    payments: made.payments.map((payment) => ({ ...payment, id: `pay-sold-${id}` })),
  };
}

/**
 * Callers spread this and may override it afterwards, as the settled sale does with its stage,
 * which must come after the spread. With satisfies, the fields are checked against Order but
 * shipments keeps its definite type.
 */
export const delivered = (trackingNo: string, days: number, from = '大理') =>
  ({
    status: 'DELIVERED',
    stage: 'OBSERVATION_PERIOD',
    shipments: [parcel(trackingNo, days, from, 'DELIVERED')],
  }) satisfies Partial<Order>;

/** What other travellers have bought, so that the suppliers' desks have every kind of work. */
export const seedSales = (): Order[] => [
  sold('chorus', 'mumian', 'chorus', 0.3, {
    status: 'TO_SHIP',
    stage: 'PENDING_CONTACT_CONFIRMATION',
    metadata: showOn(1, 'gulou-grand-song-session-1'),
  }),
  sold('packed', 'xiaoman', 'plums', 0.9, {
    status: 'TO_SHIP',
    stage: 'READY_TO_SHIP',
    totalCents: 10_600,
    sellerCents: 7800,
    metadata: {
      deliveryQuote: { goodsAmount: 98, shippingFee: 8, policy: delivery({ shippingFee: '8' }).physicalCommerce },
    },
  }),
  sold('arriving', 'mumian', 'courtyard', 2.6, {
    status: 'TO_SHIP',
    stage: 'READY_FOR_FULFILLMENT',
    recipient: { name: '', phone: '', specialRequests: '晚上九点后到，请留门。' },
    metadata: stayFrom(0, 1),
  }),
  sold('stuck', 'kanhai', 'ham', 4.2, {
    status: 'SHIPPING',
    stage: 'SHIPPED',
    shipments: [{ ...parcel('SH7305006418', 3.8, '大理', 'EXCEPTION'), exceptionCode: 'STALLED' }],
  }),
  sold('cracked', 'banben', 'tea', 5.5, {
    ...delivered('SH7304977305', 5),
    afterSales: complaint('cracked', 0.4, {
      status: 'PENDING_SUPPLIER',
      requestType: 'RETURN_REFUND',
      reason: '陶罐罐身有一道裂纹，茶叶已受潮。',
      supplierDeadlineAt: daysAgo(-1.6),
    }),
  }),
  sold('pattern', 'xiaoman', 'zharan', 9.4, {
    ...delivered('SH7304855120', 8.8),
    afterSales: complaint('pattern', 2.7, {
      status: 'BUYER_SHIP_BACK',
      requestType: 'EXCHANGE',
      reason: '订的是蝴蝶纹，收到的是山茶纹。',
      supplierNotes: '是我们拿错了，请寄回，收到后当天换发。',
      logisticsCarrier: '山海速运',
      logisticsNo: 'SH7305120877',
    }),
  }),
  sold('travelling', 'kanhai', 'indigo', 15.3, {
    status: 'SHIPPING',
    stage: 'IN_FULFILLMENT',
    recipient: { name: '', phone: '', travelerName: '陈望海', specialRequests: '不吃辣。' },
    metadata: stayFrom(-2, 3),
  }),
  sold('settled', 'mumian', 'tea', 18.6, { ...delivered('SH7304120954', 18), stage: 'SETTLED' }),
];
