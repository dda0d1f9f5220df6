/*
 * Produces the downloadable tables as rows of text, computed from the paid orders when a table is
 * asked for. The reconciliation table covers paid orders in any settlement state, while the two
 * payout tables share one builder and cover only settled ones. The builder takes a map from
 * heading to field, so a column is added or moved in one place.
 */
import type { World } from '../../world.ts';
import { yuanOf } from '../orders/ledger.ts';
import { SETTLEMENT_LABELS } from '../orders/views.ts';
import { payoutRecordView } from './payees.ts';
import { feeCentsOf, paidOrdersOf, sharesOf } from './settlements.ts';

/** The tables that headquarters downloads, each with its heading as the first row. */

function reconciliationRows(world: World): string[][] {
  const rows = paidOrdersOf(world).map((order) => {
    const { kept, reversed } = sharesOf(order);
    // Must keep the order of the headings below. An order of 10000 cents with 9000 for the seller
    // and no refund gives 10000, 0, 1000 and 9000.
    const amounts = [order.totalCents, reversed.cents, feeCentsOf(kept), kept.sellerCents].map(yuanOf);
    const { status, updatedAt } = order.settlement;
    return [order.orderNo, order.title, ...amounts, SETTLEMENT_LABELS[status], updatedAt];
  });
  return [['订单号', '商品', '订单金额', '已回冲', '平台费', '实际可分配', '状态', '更新时间'], ...rows];
}

/**
 * One record per order, not per seller, so tax is rounded order by order. The gross is the
 * seller's part after refunds and without the platform's fee.
 */
const releasedPayoutsOf = (world: World) =>
  paidOrdersOf(world)
    .filter(({ settlement }) => settlement.status === 'SETTLED')
    .map((order) => ({
      ...payoutRecordView(world, order.sellerId, sharesOf(order).kept.sellerCents),
      orderNo: order.orderNo,
      releasedAt: order.settlement.updatedAt,
    }));

type Payout = ReturnType<typeof releasedPayoutsOf>[number];

/**
 * Keys and values of the same map give heading and cells, which keeps them aligned. A missing
 * value becomes an empty cell, and without payouts the heading stands alone.
 */
const payoutRows = (columns: Record<string, keyof Payout>) => (world: World) => [
  Object.keys(columns),
  ...releasedPayoutsOf(world).map((payout) => Object.values(columns).map((name) => String(payout[name] ?? ''))),
];

export const PACKS = {
  reconciliation: { name: '平台对账单', rowsOf: reconciliationRows },
  'settlement-pack': {
    name: '结算包',
    rowsOf: payoutRows({
      订单号: 'orderNo',
      收款方: 'recipientLabel',
      结算路径: 'settlementRouteLabel',
      净打款: 'netPayoutAmount',
      释放时间: 'releasedAt',
    }),
  },
  'tax-pack': {
    name: '税务包',
    rowsOf: payoutRows({
      订单号: 'orderNo',
      经营主体: 'operatingEntityName',
      主体类型: 'recipientTypeLabel',
      毛收入: 'grossAmount',
      代扣税额: 'withholdingAmount',
      净打款: 'netPayoutAmount',
    }),
  },
};
