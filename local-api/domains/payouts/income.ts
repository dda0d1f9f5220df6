/*
 * Reports a user's income from their ledger: a summary of all entries, one per category, and the
 * first entries in ledgerOf's order. Only the recent list is cut short; the sums cover everything.
 */
import type { Hono } from 'hono';
import { type LedgerEntry, ledgerEntryView, ledgerOf, ledgerSummary } from '../../records/orders/ledger.ts';
import { requireUser } from '../../records/people/sessions.ts';
import { reply } from '../../replies.ts';
import type { World } from '../../world.ts';

const RECENT_ENTRIES = 20;

const CATEGORY_LABELS = { GOODS: '物产', HABITAT: '民宿', TRAVEL: '旅行', PERFORMANCE: '演出' };

function categoryOf({ order: { orderType } }: LedgerEntry): keyof typeof CATEGORY_LABELS {
  // The first word contained in orderType decides, so a type holding both PERFORMANCE and TRAVEL
  // counts as PERFORMANCE. A type with none of the words falls under GOODS.
  return (['HABITAT', 'PERFORMANCE', 'TRAVEL'] as const).find((word) => orderType.includes(word)) ?? 'GOODS';
}

export function addIncomeRoutes(api: Hono, world: World) {
  api.get('/me/operating-income', (c) => {
    const entries = ledgerOf(world, requireUser(c, world).id);
    return reply(c, {
      summary: ledgerSummary(entries),
      categories: Object.entries(CATEGORY_LABELS)
        .map(([key, label]) => ({ key, label, ...ledgerSummary(entries.filter((entry) => categoryOf(entry) === key)) }))
        .filter(({ ledgerCount }) => ledgerCount > 0),
      recentLedgers: entries.slice(0, RECENT_ENTRIES).map((entry) => ({
        ...ledgerEntryView(entry),
        categoryLabel: CATEGORY_LABELS[categoryOf(entry)],
      })),
    });
  });
}
