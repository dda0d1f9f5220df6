import type { Context, Hono } from 'hono';
import { todayInChina } from '#core/calendarDay.ts';
import { SUPPLIER_CAPABILITY } from '#core/session/operatingSystem.ts';
import { requireSupplier } from '../../records/governance/suppliers.ts';
import { type LedgerEntry, ledgerEntryView, ledgerOf, reconciliationView } from '../../records/orders/ledger.ts';
import { reply } from '../../replies.ts';
import type { World } from '../../world.ts';

/** A spreadsheet would run a title that begins like a formula. */
const cell = (text: string) => `"${text.replace(/^[=+\-@\t\r]/, "'$&").replaceAll('"', '""')}"`;

function statementOf(entries: LedgerEntry[]): string {
  const rows = entries.map((entry) => {
    const { amount, statusLabel } = ledgerEntryView(entry);
    return [entry.order.orderNo, entry.order.title, amount, statusLabel, entry.updatedAt];
  });
  const lines = [['订单号', '商品', '金额（元）', '状态', '更新时间'], ...rows].map((row) => row.map(cell).join(','));
  // The mark tells spreadsheets that this is UTF-8.
  return `\uFEFF${lines.join('\r\n')}\r\n`;
}

export function addReconciliationRoutes(api: Hono, world: World) {
  const ownLedger = (c: Context) => ledgerOf(world, requireSupplier(c, world, SUPPLIER_CAPABILITY.SETTLEMENT).id);

  api.get('/supplier/reconciliation', (c) => reply(c, reconciliationView(ownLedger(c))));

  api.get('/supplier/reconciliation/export', (c) =>
    c.body(statementOf(ownLedger(c)), 200, {
      'Content-Type': 'text/csv; charset=utf-8',
      'Content-Disposition': `attachment; filename*=UTF-8''${encodeURIComponent(`供应商对账单-${todayInChina()}.csv`)}`,
    }),
  );
}
