/*
 * Draws the desk at which an operator composes a governance batch, looks at its preview and takes
 * it through approval and execution. State and requests come from one hook: the candidates go to
 * the composer, the batches to the list, and the selected batch is shown with its next step. The
 * composer and the steps share the runner given down by context. A single fieldset around both
 * columns locks them together while sources are read anew or something is being sent.
 */
import { DarkSection } from '#hq/admin/DarkSection.tsx';
import { ActionNotice, ActionsContext } from '#ui/console/actions.tsx';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleNotice } from '#ui/console/ConsoleNotice.tsx';
import { ReadBlock } from '#ui/console/ReadBlock.tsx';
import { BatchComposer } from './BatchComposer.tsx';
import { BatchList, BatchPreview } from './BatchRecords.tsx';
import { BatchStep } from './BatchStep.tsx';
import { useGovernanceBatches } from './useGovernanceBatches.ts';
import './batches.css';

/**
 * Used for the page as a whole and for both blocks, so the words stay the same when the single
 * spinner gives way to the columns.
 */
const LOADING = '正在读取治理候选与批次…';

export function GovernanceBatchPanel() {
  const desk = useGovernanceBatches();
  const { sources, runner, selected } = desk;
  // One source that has answered, even with a failure, is enough to draw the columns. If the
  // candidates fail while the batches are there, the list stays usable and the failure is told in
  // the candidates' own block.
  const hasAnswer = [sources.candidates, sources.batches].some(({ status }) => status !== 'loading');

  return (
    <DarkSection
      className="governance-batches"
      title="正式数据治理批次"
      note="先逐项选择、生成不可变预览，再记录新备份证据并审批。候选不等于已确认；地域、历史关系和已有供应商归属不会自动改变。"
      refreshDisabled={sources.isLoading || sources.isReloading}
      onRefresh={sources.reload}
    >
      <ConsoleNotice tone="danger">
        当前生产迁移门仍关闭。只有 Ludrak 明确批准，并由运维完成新的全量备份、SHA-256
        与隔离恢复验证后，才可填写审批区；不得把旧 S0 备份当作本批新备份。
      </ConsoleNotice>
      <ActionsContext value={runner}>
        {hasAnswer ? (
          <fieldset
            className="console-data batch-columns"
            aria-busy={sources.isReloading}
            disabled={sources.isReloading || runner.isPending || desk.isSending}
          >
            <div>
              <ReadBlock source={sources.candidates} label="治理候选" loadingText={LOADING}>
                {(candidates) => <BatchComposer candidates={candidates} {...desk.composing} />}
              </ReadBlock>
            </div>
            <div className="batch-side">
              <ConsoleSection title="批次记录">
                <ReadBlock source={sources.batches} label="批次记录" loadingText={LOADING}>
                  {(batches) => <BatchList batches={batches} selectedId={selected?.id} onSelect={desk.select} />}
                </ReadBlock>
              </ConsoleSection>
              {selected && (
                <BatchPreview batch={selected}>
                  <BatchStep batch={selected} approving={desk.approving} executing={desk.executing} />
                </BatchPreview>
              )}
            </div>
          </fieldset>
        ) : (
          <p className="console-loading" role="status">
            <span className="console-spinner" />
            {LOADING}
          </p>
        )}
        <ActionNotice />
      </ActionsContext>
    </DarkSection>
  );
}
