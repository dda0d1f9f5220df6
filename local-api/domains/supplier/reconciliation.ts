/*
 * Gives a supplier with the settlement capability their ledger, either as a view or as a sheet to
 * download. Both routes start from the same ledger lookup, so they cover the same entries.
 */
import type { Context, Hono } from 'hono';
import { SUPPLIER_CAPABILITY } from '#core/session/operatingSystem.ts';
import { requireSupplier } from '../../records/governance/suppliers.ts';
import { type LedgerEntry, ledgerEntryView, ledgerOf, reconciliationView } from '../../records/orders/ledger.ts';
import { reply } from '../../replies.ts';
import { replyWithSheet } from '../../sheets.ts';
import type { World } from '../../world.ts';

/**
 * Cells must follow the order of the headings. Amount and status come from the ledger view, so the
 * sheet words them alike; an empty ledger gives the heading row alone.
 */
function statementOf(entries: LedgerEntry[]): string[][] {
  const rows = entries.map((entry) => {
    const { amount, statusLabel } = ledgerEntryView(entry);
    return [entry.order.orderNo, entry.order.title, amount, statusLabel, entry.updatedAt];
  });
  return [['订单号', '商品', '金额（元）', '状态', '更新时间'], ...rows];
}

export function addReconciliationRoutes(api: Hono, world: World) {
  const ownLedger = (c: Context) => ledgerOf(world, requireSupplier(c, world, SUPPLIER_CAPABILITY.SETTLEMENT).id);

  api.get('/supplier/reconciliation', (c) => reply(c, reconciliationView(ownLedger(c))));

  api.get('/supplier/reconciliation/export', (c) => replyWithSheet(c, '供应商对账单', statementOf(ownLedger(c))));
}
