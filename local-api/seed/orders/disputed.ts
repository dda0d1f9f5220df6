import { pictureOf } from '../../pictures/addresses.ts';
import type { Order } from '../../records/orders/orders.ts';
import { daysAgo } from '../daysAgo.ts';
import { BOUGHT } from './bought.ts';
import { complaint, showOn, stayFrom } from './entries.ts';
import { delivered, sold } from './sold.ts';

/** Cases that have come as far as headquarters: three to rule on, a refund to send again, and one dismissed. */
export const seedDisputed = (): Order[] => [
  sold('chipped', 'mumian', 'bowls', 11.2, {
    ...delivered('SH7304766218', 10.5, '景德镇'),
    afterSales: complaint('chipped', 2.1, {
      status: 'PENDING_PLATFORM',
      requestType: 'PARTIAL_REFUND',
      reason: '两只碗里有一只碗沿缺了一角。',
      details: '外箱完好，拆箱时录了像。另一只想留下。',
      evidenceUrls: [pictureOf(...BOUGHT.bowls.picture)],
      escalationNote: '快递说外箱完好，不予理赔，请平台定责。',
      requestedCents: 9600,
      supplierNotes: '装箱前验过，应是运输所致，请买家向快递索赔。',
      platformDeadlineAt: daysAgo(-1.4),
    }),
  }),
  sold('postponed', 'kanhai', 'chorus', 3.4, {
    status: 'TO_SHIP',
    stage: 'READY_FOR_FULFILLMENT',
    metadata: showOn(1, 'gulou-grand-song-session-1'),
    afterSales: complaint('postponed', 0.7, {
      status: 'PENDING_PLATFORM',
      requestType: 'RESCHEDULE',
      reason: '去从江的高铁停运，想改到之后的周六。',
      supplierNotes: '可以改，火塘席给客人留着。',
      platformDeadlineAt: daysAgo(-2.6),
    }),
  }),
  sold('shortened', 'banben', 'songs', 24.7, {
    status: 'SHIPPING',
    stage: 'AWAITING_BUYER_CONFIRMATION',
    metadata: stayFrom(-8, 3),
    afterSales: complaint('shortened', 3.6, {
      status: 'PENDING_PLATFORM',
      requestType: 'FULFILLMENT_DISPUTE',
      reason: '行程里写的两次学歌只安排了一次。',
      details: '第三天下午歌师没有到场，改成了自由活动，事先没有告知。',
      supplierNotes: '歌师家中有白事，当晚加了一顿长桌宴作为补偿。',
      platformDeadlineAt: daysAgo(-0.5),
    }),
  }),
  sold('peeling', 'xiaoman', 'lacquer', 16.4, {
    ...delivered('SH7304390127', 15.6, '西昌'),
    afterSales: complaint('peeling', 6.2, {
      status: 'APPROVED',
      requestType: 'PARTIAL_REFUND',
      reason: '用了三天，碗底的漆起了皮。',
      requestedCents: 10_000,
      refundCents: 8400,
      refundFailure: '支付机构响应超时，资金保持冻结',
      supplierNotes: '漆器不能用洗碗机，说明卡上写了。',
      adminNotes: '商品页未写明保养禁忌，退还一半货款。',
    }),
  }),
  sold('glaze', 'kanhai', 'bowls', 29.8, {
    ...delivered('SH7303104455', 29, '景德镇'),
    stage: 'SETTLED',
    afterSales: complaint('glaze', 17, {
      status: 'REJECTED',
      requestType: 'REFUND_ONLY',
      reason: '釉色比图片上浅。',
      supplierNotes: '柴窑每一窑的釉色都有深浅，商品页有说明。',
      adminNotes: '色差在商品页说明的范围之内，不支持仅退款。',
    }),
  }),
];
