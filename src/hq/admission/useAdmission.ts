import { useState } from 'react';
import { useServerData } from '#core/data/useServerData.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { CARRIED_OUT } from '#ui/console/actions.tsx';
import type { PendingDecision } from './admissionDecisions.ts';
import { type AdmissionQueue, loadAdmissionQueue, unreadLabels } from './admissionQueue.ts';

/** The queue of product versions and the one decision that is open on it. */
export function useAdmission() {
  const source = useServerData([], loadAdmissionQueue);
  const queue = source.data;
  const isLoading = source.status !== 'ready' || source.isReloading;

  const [successLine, setSuccessLine] = useState('');
  // A decision empties both lines; the next load may bring the warning back.
  const [decidedOn, setDecidedOn] = useState<AdmissionQueue>();
  const unread = isLoading || queue === decidedOn ? '' : unreadLabels(source.data.unread);

  const [pending, setPending] = useState<PendingDecision | null>(null);
  const [note, setNote] = useState('');
  const write = useWrite((decision: PendingDecision, text: string) => decision.send(text), {
    failure: (decision) => decision.failure,
    async findOut({ isDone }) {
      const latest = await source.reload();
      return latest?.unread.length === 0 && isDone(latest.items) ? CARRIED_OUT : undefined;
    },
    subject: ({ subject }) => subject,
    async onSuccess(reply, decision) {
      setSuccessLine(decision.success(reply));
      await source.reload();
      setPending(null);
    },
  });

  return {
    queue,
    isLoading,
    reload: source.reload,
    successLine,
    errorLine: unread && `有数据未成功加载：${unread}。请刷新；加载失败不代表没有待办。`,
    pending,
    note,
    setNote,
    isBusy: write.isPending,
    failure: write.failure?.message,
    openDecision(decision: PendingDecision) {
      write.reset();
      setPending(decision);
      setNote(decision.noteField?.preset ?? '');
    },
    confirmDecision() {
      if (!pending) return;
      setSuccessLine('');
      setDecidedOn(queue);
      void write.submit(pending, note);
    },
    cancelDecision: () => setPending(null),
  };
}
