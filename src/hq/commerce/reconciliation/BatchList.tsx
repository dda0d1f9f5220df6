/*
 * Lists the daily reconciliation batches of the payment providers, each with its totals and its
 * differences. BatchList draws a Batch for each entry, and that draws a Difference for each
 * deviation. An open difference carries the button that closes it, while a resolved one shows its
 * conclusion instead.
 */
import { formatPlainYuan } from '#core/money.ts';
import { ActionButton } from '#ui/console/actions.tsx';
import { TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleNote } from '#ui/console/ConsolePanels.tsx';
import type { ReconciliationBatch, ReconciliationDifference } from './batches.ts';
import { resolveReconciliationDifference } from './moneyActions.ts';

export function BatchList({ batches }: { batches: readonly ReconciliationBatch[] }) {
  if (batches.length === 0) {
    return <ConsoleNote dashed>当前还没有支付机构日对账批次。易宝适配器到位前可用 MOCK 生成内部自检批次。</ConsoleNote>;
  }
  return (
    <div className="money-batches">
      {batches.map((batch, index) => (
        <Batch key={batch.id || index} batch={batch} />
      ))}
    </div>
  );
}

/**
 * The frame and the pill's colour follow isMatched, not the number of differences. Resolved
 * differences stay listed.
 */
function Batch({ batch }: { batch: ReconciliationBatch }) {
  const { provider, providerMode, businessDate, isMatched, differences } = batch;
  // With three differences, one of them resolved, the pill reads 差异 2 条. The count is shown only
  // for a batch that is not matched.
  const openCount = differences.filter(({ isResolved }) => !isResolved).length;
  return (
    <article
      className={isMatched ? 'money-batch' : 'money-batch is-disputed'}
      aria-label={`${provider}/${providerMode} ${businessDate}`}
    >
      <header>
        <h4>
          {provider}/{providerMode} · {businessDate}
        </h4>
        <p className="hq-muted">
          支付 {batch.paymentCount} / 退款 {batch.refundCount} / 分账 {batch.splitCount} · 机构手续费{' '}
          {formatPlainYuan(batch.providerFeeAmount)}
        </p>
        <TonePill label={isMatched ? '对账一致' : `差异 ${openCount} 条`} tone={isMatched ? 'green' : 'red'} />
      </header>
      {differences.map((difference, index) => (
        <Difference key={difference.id || index} difference={difference} />
      ))}
    </article>
  );
}

/**
 * The amounts have to arrive as text: '0' is truthy and shows as ¥0, whereas a number 0 would be
 * taken for a missing amount and show as '--'.
 */
function Difference({ difference }: { difference: ReconciliationDifference }) {
  const { differenceType, externalRef, expectedAmount, actualAmount, isResolved, resolutionNotes } = difference;
  return (
    <div className="console-inset money-difference is-red">
      <p>
        {differenceType} · {externalRef || '--'} · 预期 ¥{expectedAmount || '--'} / 实际 ¥{actualAmount || '--'}
      </p>
      {isResolved ? (
        <p className="is-resolved">已复核：{resolutionNotes}</p>
      ) : (
        <ActionButton action={resolveReconciliationDifference} on={difference} tone="red">
          复核并关闭差异
        </ActionButton>
      )}
    </div>
  );
}
