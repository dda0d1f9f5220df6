/*
 * Checks the labels for known, unknown and blank codes. The labels are computed while the table is
 * built, and each serves as its test's title.
 */
import { expect, it } from 'vitest';
import {
  audienceLabel,
  consoleName,
  orderStatusLabel,
  paymentStatusLabel,
  refundStatusLabel,
  shipmentStatusLabel,
} from './labels.ts';

it.each([
  [orderStatusLabel(' pending_pay '), '待支付'],
  [orderStatusLabel('Completed'), '未知订单状态（COMPLETED）'],
  [orderStatusLabel('  '), '--'],
  [paymentStatusLabel('PENDING'), '待支付'],
  [refundStatusLabel('PENDING'), '退款处理中'],
  [shipmentStatusLabel(undefined), '--'],
  [audienceLabel('hq'), '平台'],
  [audienceLabel('nobody'), '平台'],
  [consoleName('hq_trade'), '总部商务中台'],
  [consoleName(' HQ_TRADE'), '经营中台'],
])('%s', (label, expected) => {
  expect(label).toBe(expected);
});
