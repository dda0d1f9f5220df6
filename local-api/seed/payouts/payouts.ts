/*
 * Lists demo payouts in the states processing, failed and succeeded, with request numbers derived
 * from their times.
 */
import type { Payout } from '../../records/payouts/payouts.ts';
import { daysAgo } from '../daysAgo.ts';

function payout(recipientId: string, days: number, status: Payout['status'], facts: Partial<Payout> = {}): Payout {
  const time = Date.parse(daysAgo(days));
  // The id joins recipient and days, so one recipient needs different days for each payout, such
  // as 20 and 45. A facts entry replaces its default entirely, including sourceRecordKeys.
  return {
    id: `payout-order-${recipientId}-${days}`,
    recipientId,
    netCents: 10,
    status,
    requestNo: `NP${time}`,
    providerOrderNo: status === 'PROCESSING' ? undefined : `YPRM${time + 1730}`,
    sourceRecordKeys: [`RAIL_TEST:HQ_payout-${recipientId}_${time}`],
    ...facts,
  };
}

export const PAYOUTS: Payout[] = [
  payout('shen-zhiyuan', 0, 'PROCESSING'),
  payout('lan-caiyue', 6, 'FAILED', { failureReason: '收款银行系统维护，款项已退回付款账户' }),
  payout('yang-wanqiu', 20, 'SUCCEEDED', { netCents: 86_400, sourceRecordKeys: ['MONTHLY_SHARE:yang-wanqiu'] }),
  payout('yang-wanqiu', 45, 'SUCCEEDED'),
];
