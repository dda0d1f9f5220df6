import { addDays, dayInChina, todayInChina } from '#core/calendarDay.ts';
import { toCents } from '#core/money.ts';
import { pictureOf } from '../../pictures/addresses.ts';
import type { AfterSalesCase } from '../../records/orders/afterSales.ts';
import type { Order, OrderLine, Settlement } from '../../records/orders/orders.ts';
import type { Shipment } from '../../records/orders/shipments.ts';
import { guestBookings } from '../stays/guestBookings.ts';
import { BOUGHT, type Bought } from './bought.ts';

const DAY_MS = 86_400_000;

const daysAgo = (days: number) => new Date(Date.now() - days * DAY_MS).toISOString();
const inDays = (days: number) => addDays(todayInChina(), days);

const CONTACT = { name: '李远山', phone: '13800000001' };
const HOME = { ...CONTACT, shippingAddress: '浙江省杭州市西湖区桂花巷 18 号 2 幢 301 室' };

const stayFrom = (days: number, nights: number) => ({ startDate: inDays(days), endDate: inDays(days + nights) });

function showOn(days: number) {
  const session = { id: 'session-1', name: '夜场', startsAt: `${inDays(days)}T19:30:00+08:00` };
  return { sessionId: session.id, snapshot: { sessions: [session] } };
}

/** Posted `days` ago; one that has arrived took two days. */
function parcel(trackingNo: string, days: number, from: string, status: Shipment['status']): Shipment {
  const way = [
    ['已揽收', `${from}营业点已收取快件`],
    ['运输中', `快件已离开${from}转运中心，发往杭州`],
    ['派送中', '杭州西湖营业点正在派送'],
    ['已签收', '本人已签收'],
  ] as const;
  const hasArrived = status === 'DELIVERED';
  return {
    id: `shipment-${trackingNo}`,
    shipmentScope: 'ORDER_FULFILLMENT',
    status,
    carrier: '山海速运',
    trackingNo,
    estimatedDeliveryAt: hasArrived ? undefined : daysAgo(days - 3),
    events: way
      .slice(0, hasArrived ? 4 : 2)
      .map(([eventLabel, description], step) => ({ eventAt: daysAgo(days - step * 0.63), eventLabel, description })),
  };
}

function complaint(
  id: string,
  days: number,
  facts: Pick<AfterSalesCase, 'status' | 'requestType' | 'reason'> & Partial<AfterSalesCase>,
) {
  return [{ id: `after-sales-${id}`, createdAt: daysAgo(days), details: '', evidenceUrls: [], ...facts }];
}

function settlementOf({ stage, afterSales = [] }: Partial<Order>): Settlement['status'] {
  if (stage === 'SETTLED' || stage === 'REVERSED') return stage;
  return afterSales.some(({ status }) => status !== 'COMPLETED') ? 'AFTER_SALES_HOLD' : 'FROZEN';
}

/** An order with a stage has been paid. These hold nothing, so that no offer depends on them. */
function order(name: keyof typeof BOUGHT, days: number, facts: Pick<Order, 'status'> & Partial<Order>): Order {
  const { price, picture, quantity = 1, company, ...line }: Bought = BOUGHT[name];
  const createdAt = daysAgo(days);
  const isParcel = /GOODS|STANDARD/.test(line.orderType);
  const offered: OrderLine = {
    ...line,
    cover: pictureOf(...picture),
    quantity,
    totalCents: toCents(price) * quantity,
    holds: {},
    recipient: isParcel ? HOME : CONTACT,
  };
  return {
    ...offered,
    id: `order-${name}`,
    orderNo: `QT${dayInChina(createdAt).replaceAll('-', '')}${9001 + Object.keys(BOUGHT).indexOf(name)}`,
    buyerId: 'user-traveller',
    createdAt,
    payBy: daysAgo(days - 1),
    payments: facts.stage ? [{ id: `pay-${name}`, status: 'SUCCEEDED', paidAt: createdAt }] : [],
    settlement: facts.stage && { status: settlementOf(facts), updatedAt: createdAt },
    shipments: [],
    afterSales: [],
    ...facts,
    metadata: { ...(company && { supplierName: company }), ...facts.metadata },
  };
}

/** The demo traveller's: one for each state that is worth looking at. Only the scarf waits for the demo supplier. */
export const seedOrders = (): Order[] => [
  order('courtyard', 0.01, { status: 'PENDING_PAY', metadata: stayFrom(20, 1) }),
  order('songs', 2.2, { status: 'TO_SHIP', stage: 'READY_FOR_FULFILLMENT', metadata: stayFrom(32, 3) }),
  order('indigo', 21.1, { status: 'SHIPPING', stage: 'AWAITING_BUYER_CONFIRMATION', metadata: stayFrom(-4, 3) }),
  order('terraces', 48.3, { status: 'DELIVERED', stage: 'SETTLED', metadata: stayFrom(-40, 2) }),

  order('chorus', 1.4, { status: 'TO_SHIP', stage: 'READY_FOR_FULFILLMENT', metadata: showOn(9) }),
  order('ballad', 12.2, { status: 'CANCELLED', cancelReason: '暂不购买', metadata: showOn(-6) }),

  order('rice', 0.02, { status: 'CART', recipient: undefined, metadata: { skuId: '2500g' } }),
  order('bowls', 0.03, { status: 'CART', recipient: undefined, metadata: { skuId: 'fan' } }),
  order('roses', 0.04, { status: 'PENDING_PAY' }),
  order('zharan', 0.2, { status: 'TO_SHIP', stage: 'PENDING_ACCEPTANCE' }),
  order('tea', 3.1, {
    status: 'SHIPPING',
    stage: 'SHIPPED',
    shipments: [
      { ...parcel('SH7305118246', 2.5, '大理', 'DELIVERED'), itemSummary: '陶罐装 1 罐' },
      { ...parcel('SH7305119032', 1.2, '大理', 'IN_TRANSIT'), itemSummary: '陶罐装 1 罐' },
    ],
  }),
  order('ham', 8.3, {
    status: 'DELIVERED',
    stage: 'OBSERVATION_PERIOD',
    shipments: [parcel('SH7304902771', 7.4, '大理', 'DELIVERED')],
    afterSales: complaint('ham', 3, {
      status: 'SUPPLIER_REJECTED',
      requestType: 'PARTIAL_REFUND',
      reason: '有一袋真空包装漏气了。',
      requestedCents: 7900,
      supplierNotes: '出库前逐袋检查过，照片上看不出漏气，请补充说明。',
    }),
  }),
  order('lacquer', 10.1, {
    status: 'DELIVERED',
    stage: 'OBSERVATION_PERIOD',
    shipments: [parcel('SH7304810563', 9.2, '西昌', 'DELIVERED')],
    afterSales: complaint('lacquer', 4, {
      status: 'BUYER_SHIP_BACK',
      requestType: 'RETURN_REFUND',
      reason: '碗口有一处磕掉了漆。',
      supplierNotes: '对不住，请连同原包装寄回，运费由我们承担。',
    }),
  }),
  order('ribbon', 26.2, {
    status: 'DELIVERED',
    stage: 'SETTLED',
    shipments: [parcel('SH7303266190', 19.3, '丽水', 'DELIVERED')],
  }),
  order('plums', 35.4, {
    status: 'REFUNDED',
    stage: 'REVERSED',
    afterSales: complaint('plums', 31, {
      status: 'COMPLETED',
      requestType: 'REFUND_ONLY',
      reason: '过了约定的时间还没有发货。',
      refundCents: 9800,
      adminNotes: '供应方未按时发货，全额退款。',
    }),
  }),

  ...guestBookings(),
];
