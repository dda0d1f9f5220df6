/*
 * Keeps the reconciliation batches, one per statement, and the differences found in them. A batch
 * is counted from the orders when it is made and its figures stay as they were, while its
 * differences can still be closed. Closing one changes the object inside the batch, which alters
 * both the batch's status and what the settlement code may release. Cents are kept inside and
 * become yuan only in the views.
 */
import { randomUUID } from 'node:crypto';
import { type Day, dayInChina } from '#core/calendarDay.ts';
import { conflict, type Fields, notFound } from '../../replies.ts';
import { seedStatements } from '../../seed/money/statements.ts';
import { part, type World } from '../../world.ts';
import { refundsOf } from '../orders/afterSales.ts';
import { yuanOf } from '../orders/ledger.ts';
import { currentOrders, type Order, setSettlement } from '../orders/orders.ts';

/**
 * Applied to each order and rounded there, not on the day's sum: 12345 cents give 74.07, so 74
 * cents.
 */
const PROVIDER_FEE_RATE = 0.006;

/** Where the payment provider's statement and the platform's books disagree. */
export interface Difference {
  id: string;
  differenceType: string;
  externalRef?: string;
  /** Its money stays frozen until somebody has looked into it. */
  orderId?: string;
  expectedCents?: number;
  actualCents?: number;
  /** With them it is closed. */
  resolutionNotes?: string;
}

export interface Statement {
  businessDate: Day;
  provider: string;
  /** "MOCK" is the platform's check of its own books, which no statement can contradict. */
  providerMode: string;
  differences: Difference[];
}

/** The day's figures are counted once, when the batch is made. */
function batchOf(world: World, statement: Statement) {
  const orders = currentOrders(world);
  // A missing moment belongs to no day. The day is China's, so 17:00 UTC already counts for the
  // next date.
  const isOfDay = (moment?: string) => moment !== undefined && dayInChina(moment) === statement.businessDate;
  // An order counts once however many of its payments fall on the day, and its whole total then
  // bears the fee.
  const paid = orders.filter(({ payments }) => payments.some(({ paidAt }) => isOfDay(paidAt)));
  return {
    ...statement,
    id: `batch-${randomUUID()}`,
    paymentCount: paid.length,
    refundCount: orders.flatMap(refundsOf).filter(({ updatedAt, createdAt }) => isOfDay(updatedAt ?? createdAt)).length,
    splitCount: orders.filter(({ settlement }) => settlement?.status === 'SETTLED' && isOfDay(settlement.updatedAt))
      .length,
    feeCents: paid.reduce((cents, { totalCents }) => cents + Math.round(totalCents * PROVIDER_FEE_RATE), 0),
  };
}

/** The newest first. */
export const batchesOf = part((world) =>
  seedStatements(currentOrders(world)).map((statement) => batchOf(world, statement)),
);

type Batch = ReturnType<typeof batchOf>;

export function addBatch(world: World, facts: Omit<Statement, 'differences'>): Batch {
  // Compares just the given facts, so the same day and provider under another mode makes a
  // separate batch.
  const isSame = (batch: Batch) => Object.entries(facts).every(([name, value]) => batch[name as keyof Batch] === value);
  if (batchesOf(world).some(isSame)) throw conflict('BATCH_EXISTS', `${facts.businessDate} 的对账批次已经生成`);
  const batch = batchOf(world, { ...facts, differences: [] });
  // Relies on batchesOf handing back the same array each time. The front is for the batch made
  // last, even if its business date is older.
  batchesOf(world).unshift(batch);
  return batch;
}

/**
 * Hands out the stored objects themselves, which is what lets resolveDifference write to them.
 */
const differencesOf = (world: World) => batchesOf(world).flatMap(({ differences }) => differences);

/**
 * Empty notes count as none, so such a difference remains open.
 */
const isOpen = ({ resolutionNotes }: Difference) => !resolutionNotes;

/**
 * A difference that names no order is never found here and so holds back no settlement.
 */
export const openDifferencesOf = (world: World, orderId: string) =>
  differencesOf(world).filter((difference) => difference.orderId === orderId && isOpen(difference));

/** Hands the seller what an order brought in; while the statement says otherwise, it stays frozen. */
export const settle = (world: World, order: Order) =>
  setSettlement(order, openDifferencesOf(world, order.id).length > 0 ? 'FROZEN' : 'SETTLED');

export function resolveDifference(world: World, id: string, resolutionNotes: string): void {
  const difference = differencesOf(world).find((candidate) => candidate.id === id);
  if (!difference) throw notFound('对账差异不存在');
  if (!isOpen(difference)) throw conflict('DIFFERENCE_RESOLVED', '这条差异已经复核关闭');
  // This only lifts the obstacle. The order's settlement stays as it is until settle or a release
  // runs for it.
  difference.resolutionNotes = resolutionNotes;
}

function differenceView(difference: Difference): Fields {
  const { expectedCents, actualCents, ...told } = difference;
  // An absent amount becomes null, while zero is still shown as an amount.
  return {
    ...told,
    status: isOpen(difference) ? 'OPEN' : 'RESOLVED',
    expectedAmount: expectedCents === undefined ? null : yuanOf(expectedCents),
    actualAmount: actualCents === undefined ? null : yuanOf(actualCents),
  };
}

/**
 * The status is worked out at each call: one open difference is enough for a mismatch, and a batch
 * without differences matches.
 */
export const batchView = ({ feeCents, differences, ...told }: Batch): Fields => ({
  ...told,
  providerFeeAmount: yuanOf(feeCents),
  status: differences.some(isOpen) ? 'MISMATCHED' : 'MATCHED',
  differences: differences.map(differenceView),
});
