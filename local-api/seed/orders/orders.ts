/*
 * Assembles the demo orders by writing out the demo traveller's purchases and joining them with
 * the sales, disputed orders and guest bookings built elsewhere. A purchase is one call to order
 * with a product key, a number of days and the fields that set it apart, so its state, parcels and
 * complaint stand together. The day numbers fall from order to parcel to complaint, as in 8.3, 7.4
 * and 3 for the ham; keep that order when editing. Both cart purchases state recipient as
 * undefined instead of leaving it out.
 */
import type { Order } from '../../records/orders/orders.ts';
import { guestBookings } from '../stays/guestBookings.ts';
import { seedDisputed } from './disputed.ts';
import { complaint, order, parcel, showOn, stayFrom } from './entries.ts';
import { seedSales } from './sold.ts';

/** The demo traveller's: one for each state that is worth looking at. Only the scarf waits for the demo supplier. */
const seedPurchases = (): Order[] => [
  order('courtyard', 0.01, { status: 'PENDING_PAY', metadata: stayFrom(20, 1) }),
  order('songs', 2.2, { status: 'TO_SHIP', stage: 'READY_FOR_FULFILLMENT', metadata: stayFrom(32, 3) }),
  order('indigo', 21.1, { status: 'SHIPPING', stage: 'AWAITING_BUYER_CONFIRMATION', metadata: stayFrom(-4, 3) }),
  order('terraces', 48.3, { status: 'DELIVERED', stage: 'SETTLED', metadata: stayFrom(-40, 2) }),

  order('chorus', 1.4, {
    status: 'TO_SHIP',
    stage: 'READY_FOR_FULFILLMENT',
    metadata: showOn(8, 'gulou-grand-song-session-2'),
  }),
  order('ballad', 12.2, { status: 'CANCELLED', cancelReason: '暂不购买', metadata: showOn(-7) }),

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
];

/**
 * Joins the four lists in this order, without sorting them or checking for duplicate ids, so a new
 * entry needs an id that the other lists don't use. Sales made through sold get an order-sold- id,
 * which lets them reuse product keys such as 'ham' or 'tea' that the purchases also use.
 */
export const seedOrders = (): Order[] => [...seedPurchases(), ...seedSales(), ...seedDisputed(), ...guestBookings()];
