/*
 * Serves a screen with the queue of product versions, the one pending decision on it, the note
 * typed for that decision and the lines that tell of success or failure. A decision goes from
 * openDecision through confirmDecision to send, which compares the item with what the server holds
 * now before it hands over the note. After a success the queue is read again first, and only then
 * is the decision closed. The warning about unread data depends on which queue object was decided
 * on last.
 */
import { useState } from 'react';
import { termsOfProduct } from '#catalogue/published/product/termsOfProduct.ts';
import { isOutdated, OutdatedError } from '#core/data/expectUnchanged.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { CARRIED_OUT } from '#ui/console/actions.tsx';
import { asShown } from '#ui/console/asShown.ts';
import type { PendingDecision } from './admissionDecisions.ts';
import { type AdmissionQueue, loadAdmissionQueue, type QueueStatus, unreadLabels } from './admissionQueue.ts';
import { loadProductVersions, type ProductVersionReviewItem } from './productVersion.ts';

/** A supplier may have withdrawn the version meanwhile, and handed in another text and price under its id. */
const requireAsShown = (item: ProductVersionReviewItem) =>
  asShown<ProductVersionReviewItem>((signal) => loadProductVersions(item.status as QueueStatus, signal), {
    // The last fact is the snapshot's content hash, or the product's terms where the hash is
    // empty. Without a snapshot it is the missing value itself.
    facts: ({ status, lifecycleAction, lifecycleReason, lowestPrice, qualificationsComplete, snapshot }) => [
      ...[status, lifecycleAction, lifecycleReason, lowestPrice, qualificationsComplete],
      snapshot && (snapshot.contentHash || termsOfProduct(snapshot)),
    ],
  })(item);

/**
 * Another item, title or preset gives another key, and with it another note. A decision without a
 * note field joins as an empty last part.
 */
const noteKeyOf = ({ item, title, noteField }: PendingDecision) => [item.id, title, noteField?.preset].join(' ');

/** The queue of product versions and the one decision that is open on it. */
export function useAdmission() {
  const source = useServerData([], loadAdmissionQueue);
  const queue = source.data;
  // Counts as loading in every state but a settled, ready one, so a failed first load does too.
  const isLoading = source.status !== 'ready' || source.isReloading;

  const [successLine, setSuccessLine] = useState('');
  // A decision empties both lines; the next load may bring the warning back.
  const [decidedOn, setDecidedOn] = useState<AdmissionQueue>();
  // Compares by identity: the warning stays away while the very queue that was decided on is still
  // held, and a newly loaded object lets it show again. Before the first load both sides are
  // undefined.
  const unread = isLoading || queue === decidedOn ? '' : unreadLabels(source.data.unread);

  const [pending, setPending] = useState<PendingDecision | null>(null);
  const preset = pending?.noteField?.preset ?? '';
  const about = pending ? noteKeyOf(pending) : '';
  const [note, setNote, typed] = useTyped('product decision', preset, { about, outlastsReload: true });

  async function send(decision: PendingDecision, text: string) {
    // Must come first: if the check rejects, the decision is never sent.
    await requireAsShown(decision.item);
    return decision.send(text);
  }
  const write = useWrite(send, {
    failure: (decision) => decision.failure,
    // Claims success only if the reload left nothing unread and isDone finds the result among its
    // items. With a part unread, a missing item would prove nothing, so the outcome stays
    // undefined.
    async findOut({ isDone }) {
      const latest = await source.reload();
      return latest?.unread.length === 0 && isDone(latest.items) ? CARRIED_OUT : undefined;
    },
    subject: ({ item }) => item.title,
    // Only an outdated item calls for a new queue; after other failures the shown one is kept.
    onFailure: ({ error }) => isOutdated(error) && source.reload(),
    async onSuccess(reply, decision) {
      setSuccessLine(decision.success(reply));
      // Awaited before the decision is closed, so it stays open until the queue has been read
      // again.
      await source.reload();
      setPending(null);
    },
  });

  return {
    queue,
    isLoading,
    reload: source.reload,
    successLine,
    forgetSuccess: () => setSuccessLine(''),
    errorLine: unread && `有数据未成功加载：${unread}。请刷新；加载失败不代表没有待办。`,
    pending,
    note,
    setNote,
    isBusy: typed.isSending,
    failure: write.failure?.message,
    isOutdated: write.failure?.error instanceof OutdatedError,
    openDecision(decision: PendingDecision) {
      write.reset();
      setPending(decision);
    },
    confirmDecision() {
      if (!pending) return;
      setSuccessLine('');
      setDecidedOn(queue);
      void typed.send(() => write.submit(pending, note));
    },
    closeDecision: () => setPending(null),
    discardNote() {
      // After a failure the product is looked at again, and what was written is still needed.
      if (!write.failure) setNote(preset);
    },
  };
}
