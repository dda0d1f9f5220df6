import { dayInChina } from '#core/calendarDay.ts';
import type { Ticket } from '../../records/orders/tickets.ts';
import { daysAgo } from '../daysAgo.ts';

type Facts = Omit<Ticket, 'id' | 'ticketNo' | 'sellerId' | 'createdAt' | 'updatedAt'>;

function ticket(serial: number, days: number, facts: Facts): Ticket {
  const createdAt = daysAgo(days);
  const ticketNo = `TK${dayInChina(createdAt).replaceAll('-', '')}${serial}`;
  return { id: `ticket-${serial}`, ticketNo, sellerId: 'user-supplier', createdAt, updatedAt: createdAt, ...facts };
}

export const seedTickets = (): Ticket[] => [
  ticket(901, 0.15, {
    buyerId: 'user-zhoumo-kanhai',
    orderId: 'order-sold-stuck',
    category: 'LOGISTICS',
    priority: 'URGENT',
    status: 'OPEN',
    subject: '包裹三天没有新动态',
    summary: '火腿是给老人过寿用的，物流停在昆明转运中心，买家希望周末前收到。',
    aiSuggestedAction: '联系承运方查件；若已丢失，另发一件并更正运单。',
  }),
  ticket(902, 0.4, {
    buyerId: 'user-banben-shu',
    orderId: 'order-sold-cracked',
    afterSalesId: 'after-sales-cracked',
    category: 'AFTER_SALES',
    priority: 'HIGH',
    status: 'OPEN',
    subject: '买家申请退货退款',
    summary: '陶罐罐身有一道裂纹，茶叶已受潮。',
    aiSuggestedAction: '核对订单与凭证，在首轮响应时限内答复售后单。',
  }),
  ticket(903, 1.3, {
    buyerId: 'user-beiwei-wushi',
    productName: '周城扎染方巾',
    category: 'PRE_SALES',
    priority: 'LOW',
    status: 'IN_PROGRESS',
    subject: '能否订四十条做婚礼回礼',
    summary: '买家想要同一种纹样，询问工期与包装。',
    aiSuggestedAction: '向染坊确认工期后答复。',
  }),
];
