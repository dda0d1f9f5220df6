/*
 * Draws the supplier's settlement section: merchant admission on top, then the headline figures,
 * then the first rows of the ledger, with an export button in the header. The reconciliation
 * arrives as a prop that was read elsewhere, and nothing here fetches it. While it is undefined
 * the amounts show as '--' and an unread note stands where the ledger would be, so an answer that
 * did not arrive is not mistaken for an empty ledger.
 */
import { Download } from 'lucide-react';
import type { PaymentMerchantProfile } from '#applications/merchant/merchantProfiles.ts';
import type { TradeCapabilities } from '#core/suppliers/tradeCapabilities.ts';
import { UnreadNote } from '#supplier/console/CardSection.tsx';
import { ConsoleMetricGrid } from '#supplier/console/ConsoleMetricGrid.tsx';
import { supplierStatusTone } from '#supplier/console/supplierStatusTone.ts';
import { ActionButton, action } from '#ui/console/actions.tsx';
import { ConsoleSection, TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleNote } from '#ui/console/ConsolePanels.tsx';
import { formatDateTime } from '#ui/dateTime.ts';
import { MerchantAdmission } from './MerchantAdmission.tsx';
import {
  amountText,
  exportReconciliation,
  type SupplierLedgerEntry,
  type SupplierReconciliation,
} from './reconciliation.ts';

/** The export holds the rest. */
const LEDGER_ROWS = 12;

/**
 * The export has no target, hence the null type here and on={null} at the button. One constant key
 * is enough, as there is a single statement to download.
 */
const downloadStatement = action<null>({
  send: exportReconciliation,
  key: () => 'statement',
  failure: '导出供应商对账单失败',
  reloads: 'never',
});

interface ReconciliationSectionProps {
  reconciliation: SupplierReconciliation | undefined;
  merchants: readonly PaymentMerchantProfile[] | undefined;
  capabilities: TradeCapabilities | undefined;
}

export function ReconciliationSection({ reconciliation, merchants, capabilities }: ReconciliationSectionProps) {
  const summary = reconciliation?.summary;
  // The amounts go through amountText, which turns undefined into '--'. openSettlements is a
  // count, so it is handed over bare, undefined included.
  const reconciliationMetrics = [
    { id: 'frozen-amount', label: '冻结供货款', value: amountText(summary?.frozenAmount) },
    { id: 'available-amount', label: '可结算金额', value: amountText(summary?.availableAmount) },
    { id: 'reversed-amount', label: '回冲金额', value: amountText(summary?.reversedAmount) },
    { id: 'open-settlements', label: '冻结单数', value: summary?.openSettlements },
  ];
  return (
    <ConsoleSection
      title="结算冻结与对账"
      subtitle="订单支付后，供货款先进入冻结池；确认收货后转为可结算。退款或回冲会直接进入反向冲销，不允许继续结算。"
      action={
        <ActionButton action={downloadStatement} on={null} icon={Download}>
          导出对账单
        </ActionButton>
      }
    >
      <div className="desk-stack">
        <MerchantAdmission merchants={merchants} wording={capabilities?.supplierOnboarding} />
        <ConsoleMetricGrid metrics={reconciliationMetrics} />
        {reconciliation ? <Ledger entries={reconciliation.ledgers.slice(0, LEDGER_ROWS)} /> : <UnreadNote />}
      </div>
    </ConsoleSection>
  );
}

/**
 * An empty list here means that the reconciliation was read and holds no entries; the caller deals
 * with the unread case before drawing this.
 */
function Ledger({ entries }: { entries: readonly SupplierLedgerEntry[] }) {
  if (entries.length === 0) return <ConsoleNote dashed>当前还没有进入供应商账本的订单。</ConsoleNote>;
  return (
    <ul className="desk-ledger" aria-label="供应商账本">
      {entries.map(({ id, title, flowType, orderNo, updatedAt, amount, status, statusLabel }) => (
        <li key={id}>
          <div>
            <strong>{title || '标准品结算'}</strong>
            <p>
              <span>{flowType === 'SUPPLIER_INCOME' ? '供应商应收' : flowType}</span>
              <span>订单号：{orderNo || '--'}</span>
              <span>更新时间：{formatDateTime(updatedAt)}</span>
            </p>
          </div>
          <b>{amountText(amount)}</b>
          <TonePill label={statusLabel || status} tone={supplierStatusTone(status)} />
        </li>
      ))}
    </ul>
  );
}
