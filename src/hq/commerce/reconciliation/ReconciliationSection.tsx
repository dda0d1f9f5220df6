/*
 * Renders the money page of the headquarters console from three dashboard reads: the settlement
 * board, the provider batches and the channel operations. The board feeds two blocks, the pools
 * and the ledger, while the batches and the operations feed one each. Each block names its own
 * source, so it depends on that read alone. The batch list and the ledger are cut to the same
 * number of rows, and the buttons in the header create a batch or download an export.
 */
import { CircleCheck, Download, Percent, Snowflake, Undo2 } from 'lucide-react';
import { useDashboard } from '#hq/commerce/dashboard.ts';
import { StatTileGrid } from '#hq/kit/StatTileGrid.tsx';
import { ActionButton } from '#ui/console/actions.tsx';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleNote } from '#ui/console/ConsolePanels.tsx';
import { freshData } from '#ui/console/freshData.ts';
import { ReadBlock } from '#ui/console/ReadBlock.tsx';
import { LongList } from '#ui/list/LongList.tsx';
import { Rest } from '#ui/list/Rest.tsx';
import { BatchList } from './BatchList.tsx';
import { ChannelRecords } from './ChannelRecords.tsx';
import { EXPORTS, generateReconciliationBatch } from './moneyActions.ts';
import './reconciliation.css';
import { SettlementRow } from './SettlementRow.tsx';
import type { ReconciliationBoard } from './settlements.ts';

/** The exports hold the rest. */
const SHOWN_ROWS = 12;

export function ReconciliationSection() {
  const { reconciliation, reconciliationBatches, operations } = useDashboard();
  // Batches and settlements together, handed to both Rest wrappers. A read without data adds
  // nothing, so the spread never meets undefined. The list itself is not cut: 30 batches and 40
  // settlements make 70 records here, though at most 12 of each are drawn.
  const records = [...(reconciliationBatches.data ?? []), ...(reconciliation.data?.settlements ?? [])];
  // The batch action gets undefined while there are no fresh batches, which its type allows. The
  // exports need no record and act on null.
  const actions = (
    <>
      <ActionButton action={generateReconciliationBatch} on={freshData(reconciliationBatches)} tone="gold" solid>
        生成机构日对账
      </ActionButton>
      {EXPORTS.map(({ label, action }) => (
        <ActionButton key={label} action={action} on={null} icon={Download}>
          {label}
        </ActionButton>
      ))}
    </>
  );
  // The note for an empty ledger is chosen from settlements that were really handed over, not from
  // missing data. A row whose id is empty falls back to its index as key.
  return (
    <div className="hq-money">
      <ConsoleSection
        title="结算冻结与对账"
        subtitle="正常成功链由系统自动分账：付款后冻结，收货 / 履约后释放。总部先看冻结池，再看可结算池，最后追踪回冲池与异常明细。"
        action={actions}
      >
        <div className="hq-stack">
          <ReadBlock source={reconciliation} label="资金池" onlyFresh>
            {({ summary }) => <Pools summary={summary} />}
          </ReadBlock>

          <h3>机构日对账</h3>
          <ReadBlock source={reconciliationBatches} label="支付机构对账批次" onlyFresh>
            {(batches) => <BatchList batches={batches.slice(0, SHOWN_ROWS)} />}
          </ReadBlock>

          <Rest after={records}>
            <h3>结算账本</h3>
            <ReadBlock source={reconciliation} label="结算账本" onlyFresh>
              {({ settlements }) =>
                settlements.length === 0 ? (
                  <ConsoleNote dashed>当前还没有进入结算账本的标准品订单。</ConsoleNote>
                ) : (
                  <LongList>
                    {settlements.slice(0, SHOWN_ROWS).map((entry, index) => (
                      <SettlementRow key={entry.id || index} entry={entry} />
                    ))}
                  </LongList>
                )
              }
            </ReadBlock>
          </Rest>
        </div>
      </ConsoleSection>

      <Rest after={records}>
        <ConsoleSection
          title="通道与审计"
          subtitle="进入招商与真实联调前，平台需要直接看到支付单、退款单、运单、出站任务和审计轨迹，而不是只看页面状态。"
        >
          <ReadBlock source={operations} label="通道与审计" onlyFresh>
            {(read) => <ChannelRecords operations={read} />}
          </ReadBlock>
        </ConsoleSection>
      </Rest>
    </div>
  );
}

/** Two rows, so that each fee stands under the pool that holds it. */
function Pools({ summary }: Pick<ReconciliationBoard, 'summary'>) {
  // The figures are texts already, with '0' put in by readBoard for a missing one, so nothing is
  // calculated here. A tile moved in one grid has to move in the other too.
  return (
    <>
      <StatTileGrid
        items={[
          { icon: Snowflake, label: '冻结池', value: `¥${summary.frozenPool}` },
          { icon: CircleCheck, label: '可结算池', value: `¥${summary.availablePool}` },
          { icon: Undo2, label: '回冲池', value: `¥${summary.reversedPool}` },
        ]}
      />
      <StatTileGrid
        items={[
          { icon: Percent, label: '冻结平台费', value: `¥${summary.frozenPlatformFee}` },
          { icon: Percent, label: '可结算平台费', value: `¥${summary.settledPlatformFee}` },
          { icon: Percent, label: '回冲平台费', value: `¥${summary.reversedPlatformFee}` },
        ]}
      />
    </>
  );
}
