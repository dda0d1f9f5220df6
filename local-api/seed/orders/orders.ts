import { dayInChina } from '#core/calendarDay.ts';
import { pictureOf } from '../../pictures/addresses.ts';
import type { Order } from '../../records/orders/orders.ts';

export const seedOrders = (): Order[] => [
  {
    id: 'order-zharan',
    orderNo: `QT${dayInChina(Date.now()).replaceAll('-', '')}9001`,
    buyerId: 'user-traveller',
    sellerId: 'user-supplier',
    createdAt: new Date().toISOString(),
    orderType: 'PHASE1_GOODS_CULTURAL_CREATIVE',
    status: 'TO_SHIP',
    stage: 'PENDING_ACCEPTANCE',
    productId: 'zharan',
    title: '周城扎染方巾',
    cover: pictureOf('foldedCloth', 'indigo'),
    spec: '蝴蝶纹',
    quantity: 1,
    totalCents: 16800,
    holds: { 'offer:zharan:SKU-1': 1 },
    payments: [{ id: 'pay-zharan', status: 'SUCCEEDED' }],
    shipments: [],
    afterSales: [],
  },
];
