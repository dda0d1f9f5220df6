/*
 * Builds the support tickets of the demo, with questions before a sale as well as trouble with an
 * order. The ticket helper derives ids, numbers and times, and the entries supply the rest. Links
 * are plain strings: order-sold-stuck and order-sold-cracked come from the ids given to sold, so
 * renaming a sale there means changing its ticket here.
 */
import { dayInChina } from '#core/calendarDay.ts';
import type { Ticket } from '../../records/orders/tickets.ts';
import { daysAgo } from '../daysAgo.ts';

/**
 * Takes out what ticket generates itself and puts sellerId back as optional, so an entry can name
 * another seller but can't set its own times.
 */
type Facts = Omit<Ticket, 'id' | 'ticketNo' | 'sellerId' | 'createdAt' | 'updatedAt'> & { sellerId?: string };

function ticket(serial: number, days: number, facts: Facts): Ticket {
  const createdAt = daysAgo(days);
  // Uses the calendar day in China, so a ticket with serial 901 created there on 2025-03-09 is
  // numbered TK20250309901.
  const ticketNo = `TK${dayInChina(createdAt).replaceAll('-', '')}${serial}`;
  // The id rests on the serial alone, so serials must be unique. Since facts comes last, the
  // sellerId of ticket 905 replaces the default.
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
  ticket(904, 2.1, {
    buyerId: 'user-mumian',
    orderId: 'order-sold-chipped',
    afterSalesId: 'after-sales-chipped',
    category: 'AFTER_SALES',
    priority: 'HIGH',
    status: 'ESCALATED',
    subject: '买家申请部分退款',
    summary: '一只影青碗碗沿缺角。买家有拆箱录像，供应商认为应由快递赔付。',
    aiSuggestedAction: '核对双方说明与凭证，在平台时限内裁定售后单。',
  }),
  ticket(905, 1.8, {
    sellerId: 'jimu-aluo',
    buyerId: 'user-shanli-laixin',
    productName: '喜德三色漆碗',
    category: 'PRE_SALES',
    priority: 'MEDIUM',
    status: 'WAITING_PLATFORM',
    subject: '单位采购能否开专用发票',
    summary: '买家要订六十只漆碗作年礼。供应商是个体工商户，询问平台能否代开。',
    aiSuggestedAction: '向财务确认开票方式后转回供应商。',
  }),
  ticket(906, 17, {
    buyerId: 'user-zhoumo-kanhai',
    orderId: 'order-sold-glaze',
    afterSalesId: 'after-sales-glaze',
    category: 'AFTER_SALES',
    priority: 'MEDIUM',
    status: 'CLOSED',
    subject: '买家申请仅退款',
    summary: '釉色比图片上浅。平台核对商品页后未予支持。',
  }),
];
