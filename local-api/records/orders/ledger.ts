import { fromCents } from '#core/money.ts';
import type { Fields } from '../../replies.ts';
import type { World } from '../../world.ts';
import { refundsOf } from './afterSales.ts';
import { currentOrders, type Order } from './orders.ts';
import { sellerCentsOf, sellerRefundCentsOf } from './shares.ts';

const STATUS_LABELS = { FROZEN: '冻结中', AFTER_SALES_HOLD: '售后冻结', AVAILABLE: '可结算', REVERSED: '已回冲' };

/** Money of one order on its way to the seller. Nothing of it is stored: it follows from the order. */
export interface LedgerEntry {
  id: string;
  order: Order;
  status: keyof typeof STATUS_LABELS;
  cents: number;
  updatedAt: string;
}

/** What stays with the seller, and an entry for each part that went back to the buyer, less the fee on that part. */
function entriesOf(order: Order): LedgerEntry[] {
  if (!order.settlement) return [];
  const { status, updatedAt } = order.settlement;
  const whole = { id: `ledger-${order.id}`, order, cents: sellerCentsOf(order), updatedAt };
  if (status === 'REVERSED') return [{ ...whole, status }];
  const reversals = refundsOf(order).map(
    (refund): LedgerEntry => ({
      id: `ledger-${refund.id}`,
      order,
      status: 'REVERSED',
      cents: sellerRefundCentsOf(order, refund),
      updatedAt: refund.updatedAt ?? refund.createdAt,
    }),
  );
  const cents = whole.cents - centsOf(reversals);
  return [{ ...whole, cents, status: status === 'SETTLED' ? 'AVAILABLE' : status }, ...reversals];
}

const centsOf = (entries: LedgerEntry[]) => entries.reduce((sum, { cents }) => sum + cents, 0);

/** The latest movement first. */
export const ledgerOf = (world: World, sellerId: string): LedgerEntry[] =>
  currentOrders(world)
    .filter((order) => order.sellerId === sellerId)
    .flatMap(entriesOf)
    .sort((a, b) => b.updatedAt.localeCompare(a.updatedAt));

/** Consoles show an amount as it is sent, so it is sent with both its decimals. */
export const yuanOf = (cents: number) => fromCents(cents).toFixed(2);

export function ledgerSummary(entries: LedgerEntry[]) {
  const having = (...statuses: LedgerEntry['status'][]) => entries.filter(({ status }) => statuses.includes(status));
  const frozen = having('FROZEN', 'AFTER_SALES_HOLD');
  return {
    frozenAmount: yuanOf(centsOf(frozen)),
    availableAmount: yuanOf(centsOf(having('AVAILABLE'))),
    reversedAmount: yuanOf(centsOf(having('REVERSED'))),
    grossAmount: yuanOf(centsOf(entries)),
    openSettlements: frozen.length,
    ledgerCount: entries.length,
  };
}

const MOMENT_NAMES = {
  FROZEN: 'frozenAt',
  AFTER_SALES_HOLD: 'frozenAt',
  AVAILABLE: 'availableAt',
  REVERSED: 'reversedAt',
};

export const ledgerEntryView = ({ id, order, status, cents, updatedAt }: LedgerEntry) => ({
  id,
  flowType: 'SUPPLIER_INCOME',
  amount: yuanOf(cents),
  status,
  statusLabel: STATUS_LABELS[status],
  createdAt: order.createdAt,
  [MOMENT_NAMES[status]]: updatedAt,
  settlement: { order: { snapshotTitle: order.title, orderNo: order.orderNo } },
});

export const reconciliationView = (entries: LedgerEntry[]): Fields => ({
  summary: ledgerSummary(entries),
  ledgers: entries.map(ledgerEntryView),
});
