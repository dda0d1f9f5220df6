/*
 * Loads the operating income and turns the loosely typed answer into the `OperatingIncome` that
 * the page draws. `loadOperatingIncome` passes `readIncome` to `dataOf`, and that reads totals,
 * categories and ledgers with a default for each absent field. The page can thus print values
 * without checking them.
 */
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { amountOf } from '#core/money.ts';
import { firstText, isRecord, listOf, recordOf, requireRecord, type ServerRecord, textOf } from '#core/serverValues.ts';
import { orderOfEntry } from '#records/order/orderReference.ts';
import { formatDateTime } from '#ui/dateTime.ts';

/** Amounts are yuan. */
interface Totals {
  availableAmount: number;
  frozenAmount: number;
  grossAmount: number;
  /**
   * A number of entries, unlike the other fields, which are money.
   */
  ledgerCount: number;
}

interface IncomeLedger {
  id: string;
  categoryLabel: string;
  title: string;
  amount: number;
  statusLabel: string;
  date: string;
  orderNo: string;
}

export interface OperatingIncome {
  summary: Totals & { reversedAmount: number };
  categories: (Totals & { key: string; label: string })[];
  recentLedgers: IncomeLedger[];
}

/**
 * Takes null for a record without a time; the page then shows --.
 */
const formatIncomeDate = (time: string | null) => formatDateTime(time, { options: { dateStyle: 'short' } });

/**
 * Shared by the summary and the categories, which name these fields alike. An amount that can't be
 * read counts as 0.
 */
const readTotals = (sent: ServerRecord): Totals => ({
  availableAmount: amountOf(sent.availableAmount) ?? 0,
  frozenAmount: amountOf(sent.frozenAmount) ?? 0,
  grossAmount: amountOf(sent.grossAmount) ?? 0,
  ledgerCount: amountOf(sent.ledgerCount) ?? 0,
});

/**
 * The first amount present wins, and `??` keeps a 0: `displayAmount` 0 with `netAmount` 50 gives
 * 0. The order number uses `||`, so an empty one also gets its placeholder.
 */
function readLedger(sent: ServerRecord): IncomeLedger {
  const { title, orderNo } = orderOfEntry(sent);
  return {
    id: textOf(sent.id),
    categoryLabel: firstText(sent.categoryLabel) ?? '经营收益',
    title: firstText(title, orderNo, sent.note) ?? '经营收益入账',
    amount: amountOf(sent.displayAmount) ?? amountOf(sent.netAmount) ?? amountOf(sent.amount) ?? 0,
    statusLabel: firstText(sent.statusLabel, sent.status) ?? '--',
    date: formatIncomeDate(firstText(sent.availableAt, sent.createdAt)),
    orderNo: orderNo || '无订单号',
  };
}

/**
 * The answer as a whole must be a record, while its parts may be absent: no summary gives zeros,
 * no lists give empty ones. Entries that aren't records are dropped before they are read.
 */
function readIncome(data: unknown): OperatingIncome {
  const sent = requireRecord(data);
  const summary = recordOf(sent.summary);
  return {
    summary: { ...readTotals(summary), reversedAmount: amountOf(summary.reversedAmount) ?? 0 },
    categories: listOf(sent.categories)
      .filter(isRecord)
      .map((category) => ({ ...readTotals(category), key: textOf(category.key), label: textOf(category.label) })),
    recentLedgers: listOf(sent.recentLedgers).filter(isRecord).map(readLedger),
  };
}

/**
 * The signal lets the caller cancel the request.
 */
export const loadOperatingIncome = (signal: AbortSignal) =>
  dataOf(apiClient.get('/me/operating-income', { signal }), readIncome);
