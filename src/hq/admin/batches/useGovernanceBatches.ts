/*
 * Holds the state of the governance desk: the two sources, the selected batch, three typed forms
 * and the runner that sends them. After a step the runner hands its reply to reload, which selects
 * the batch found in it and reads the sources again. The approval and execution forms are tied to
 * the selected batch, while the composition belongs to none.
 */
import { useEffect, useState } from 'react';
import { useSources } from '#core/data/useSources.ts';
import { recordOf } from '#core/serverValues.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { useActionRunner } from '#ui/console/actions.tsx';
import { EMPTY_APPROVAL, EMPTY_EXECUTION, type GovernanceBatch, loadBatches, readBatch } from './batch.ts';
import type { FoundBatch } from './batchActions.ts';
import { loadCandidates } from './candidates.ts';
import { FIRST_COMPOSITION, NOTHING_CHOSEN } from './composition.ts';

const failure = '治理批次数据读取失败。';

const SOURCES = {
  candidates: { label: '治理候选', load: loadCandidates, failure },
  batches: { label: '批次记录', load: loadBatches, failure },
};

export type GovernanceDesk = ReturnType<typeof useGovernanceBatches>;

export function useGovernanceBatches() {
  const sources = useSources(SOURCES);
  const list = sources.batches.data;

  // A batch that a step answered with is newer than the list, until the list has been read again.
  const [picked, setPicked] = useState<{ batch: GovernanceBatch; list: typeof list }>();
  // As long as the list is the one seen at the pick, the picked copy counts. Once new data has
  // come the batch is looked up by id, so its fresh status shows, and a batch missing from the new
  // list is no longer selected.
  const selected = picked?.list === list ? picked?.batch : list?.find(({ id }) => id === picked?.batch.id);
  const about = selected?.id;
  const ofBatch = { about, outlastsReload: true };
  const [composition, setComposition, previewing] = useTyped('batch', FIRST_COMPOSITION, { outlastsReload: true });
  const [approval, setApproval, approving] = useTyped('batch approval', EMPTY_APPROVAL, ofBatch);
  const [execution, setExecution, executing] = useTyped('batch execution', EMPTY_EXECUTION, ofBatch);
  // A phrase says that somebody has just checked this batch: unlike the rest, it is typed anew each time.
  useEffect(() => {
    if (!about) return;
    setApproval((latest) => ({ ...latest, approvalPhrase: '' }));
    setExecution((latest) => ({ ...latest, confirmationPhrase: '' }));
  }, [about, setApproval, setExecution]);
  const select = (batch: GovernanceBatch) => setPicked({ batch, list });

  const runner = useActionRunner({
    tellsBy: 'notice',
    reload(reply) {
      // A found batch is already in shape; an ordinary reply still has to be read. Without an id
      // in it the selection stays as it is.
      const batch = (reply as Partial<FoundBatch> | undefined)?.batch ?? readBatch(recordOf(reply).data);
      // Selected before the reload starts, and so with the old list, which lets the reply's status
      // hold until a new list arrives.
      if (batch.id) select(batch);
      return sources.reload();
    },
  });

  const afterPreview = () => setComposition({ ...composition, ...NOTHING_CHOSEN });

  // Spares retyping the hash: " ABAB " in the approval becomes "abab" in the execution form.
  const afterApproval = () =>
    setExecution({ ...execution, preBackupSha256: approval.preBackupSha256.trim().toLowerCase() });

  return {
    sources,
    runner,
    selected,
    select,
    isSending: [previewing, approving, executing].some(({ isSending }) => isSending),
    composing: { values: composition, change: setComposition, typed: previewing, onDone: afterPreview, batches: list },
    approving: { values: approval, change: setApproval, typed: approving, onDone: afterApproval },
    executing: { values: execution, change: setExecution, typed: executing },
  };
}
