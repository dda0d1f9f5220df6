/*
 * Draws one settlement of the ledger: the order with its status and payouts, then the sums and the
 * early release. The pills, the notice and the fund label come from projectOrderStatus, which gets
 * the order, the settlement and the travel workflow together, while the totals are printed as the
 * entry has them. Payouts appear only where the entry has a billing summary. The row and its
 * release button are tied by one lock key, through which the row knows that its own release is
 * running.
 */
import { formatPlainYuan } from '#core/money.ts';
import { StatusAxisPills } from '#hq/commerce/StatusAxisPills.tsx';
import { projectOrderStatus } from '#records/order/orderStatusProjection.ts';
import { ActionButton, useActions } from '#ui/console/actions.tsx';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { formatDateTime } from '#ui/dateTime.ts';
import { releaseLabel, releaseLock, releaseSettlementEarly } from './moneyActions.ts';
import type { PayoutRecord, SettlementEntry } from './settlements.ts';

export function SettlementRow({ entry }: { entry: SettlementEntry }) {
  const { order, settlement, travelWorkflowSummary: workflowSummary, billingSummary: billing } = entry;
  // The order is null when the server sent no order record with the settlement. The projection is
  // called all the same, and the sums below do not need the order.
  const { axes, fund, workflowNotice } = projectOrderStatus({ order, settlement, workflowSummary, audience: 'hq' });
  // releaseLock has to be the key that releaseSettlementEarly runs under, otherwise the label
  // would not change to 处理中…. For the id 's1' both use 'settlement:s1'.
  const isReleasing = useActions().busyKeys.has(releaseLock(entry));
  // Only the first issue is shown. An empty list and a missing settlement both give undefined, so
  // one test covers the two.
  const finding = settlement?.integrityIssues[0];
  // Without billing, the payout status, the tax, the net sum and the payout list all drop out
  // together. An entry that may not be released shows the reason for it, or nothing if that text
  // is empty.
  return (
    <article className="money-settlement" aria-label={`${entry.title || '标准品订单结算'} ${entry.orderNo}`}>
      <div className="money-order">
        <header>
          <h4>{entry.title || '标准品订单结算'}</h4>
          <p className="hq-muted money-facts">
            <span>订单号：{entry.orderNo || '--'}</span>
            <span>更新时间：{formatDateTime(entry.movedAt)}</span>
            {billing && (
              <span>
                打款状态：{billing.payoutStatus} / 净打款 ¥{billing.netPayoutTotal}
              </span>
            )}
          </p>
        </header>
        <StatusAxisPills axes={axes} />
        {workflowNotice && <p className="console-inset is-gold">{workflowNotice}</p>}
        {finding !== undefined && <p className="console-inset is-red">账本校验：{finding}</p>}
        {billing?.payoutRecords.map((record, index) => (
          <Payout key={record.recordKey || index} record={record} />
        ))}
      </div>

      <div className="money-sums">
        <p className="money-total">
          <TonePill label={fund.valueLabel} tone={fund.tone} />
          <strong>¥{entry.totalAmount}</strong>
        </p>
        <div>
          <Sum label="平台费" amount={entry.platformFee} />
          <Sum label="实际可分配" amount={entry.actualPayout} />
          {billing && <Sum label="代扣税额" amount={billing.withholdingTotal} />}
          {billing && <Sum label="净打款" amount={billing.netPayoutTotal} />}
        </div>
        {entry.observationAutoReleaseAt && (
          <p className="hq-muted">预计自动结算：{formatDateTime(entry.observationAutoReleaseAt)}</p>
        )}
        {entry.manualReleaseEligible ? (
          <ActionButton action={releaseSettlementEarly} on={entry} tone="gold" solid>
            {isReleasing ? '处理中…' : releaseLabel(entry)}
          </ActionButton>
        ) : (
          entry.manualReleaseBlockedReason && (
            <p className="hq-muted">提前结算条件：{entry.manualReleaseBlockedReason}</p>
          )
        )}
      </div>
    </article>
  );
}

/**
 * Expects the amount as text without a currency sign, because the ¥ is added here.
 */
function Sum({ label, amount }: { label: string; amount: string }) {
  return (
    <p className="hq-muted money-sum">
      {label} <span>¥{amount}</span>
    </p>
  );
}

/**
 * Takes a whole payout record as well as one of its role shares, since readShare gives both the
 * same three amounts. These go through formatPlainYuan, unlike the texts in Sum.
 */
const afterTax = (share: PayoutRecord['roleAllocations'][number], netLabel: string) =>
  `毛收入 ${formatPlainYuan(share.grossAmount)} / 代扣 ${formatPlainYuan(share.withholdingAmount)} / ${netLabel} ${formatPlainYuan(share.netPayoutAmount)}`;

function Payout({ record }: { record: PayoutRecord }) {
  const { recipientLabel, actualRecipientAccountMasked: account, operatingEntityType, roleAllocations } = record;
  // An empty type stays an empty string and draws nothing. Each other value that is not ENTERPRISE
  // reads 个人.
  const entityKind = operatingEntityType && `（${operatingEntityType === 'ENTERPRISE' ? '企业' : '个人'}）`;
  // Two roles 'A' and 'B' read 'A、B'. An empty list joins to an empty string, so the single role
  // takes over, then '--'. The split by role is listed from two shares on.
  return (
    <div className="console-inset money-payout">
      <p className="money-payee">
        <strong>
          {recipientLabel}
          {account && `（实际 ${account}）`}
        </strong>
        <span>{afterTax(record, '净打款')}</span>
      </p>
      <p className="money-facts">
        <span>
          经营主体：{record.operatingEntityName || recipientLabel || '--'}
          {entityKind}
        </span>
        <span>角色：{record.recipientRoles.join('、') || record.recipientRole || '--'}</span>
        <span>主体类型：{record.recipientTypeLabel ?? '--'}</span>
        <span>结算路径：{record.settlementRouteLabel ?? '--'}</span>
        <span>实际账号类型：{record.actualRecipientAccountType || '--'}</span>
        <span>Alias 模式：{record.aliasMode ? '是' : '否'}</span>
      </p>
      {roleAllocations.length > 1 && (
        <ul>
          {roleAllocations.map((share, index) => (
            <li key={share.recordKey || index}>
              {share.recipientLabel || share.recipientRole}：{afterTax(share, '净额')}
            </li>
          ))}
        </ul>
      )}
    </div>
  );
}
