/*
 * Keeps the inbox's threads, sorted into tabs, with the actions to delete one or clear a whole
 * category. A success isn't followed by a new read: the ids go into a list of removed threads,
 * which every count and every row is filtered by. If the outcome of a write is in doubt, `findOut`
 * reads the inbox again and looks for what should be gone.
 */
import { useState } from 'react';
import { type MessageThread, type ThreadCategory, threadCategory } from '#account/messages/thread.ts';
import { clearThreadCategory, loadThreads, removeThread } from '#account/messages/threadApi.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { useEntryChoice } from '#core/useEntryChoice.ts';
import { isUgcDisabled } from '#platform/surface.ts';
import { tellFailure } from '#ui/browser/tellFailure.ts';
import { askConfirmation } from '#ui/dialogs/askConfirmation.tsx';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';

/**
 * `as const` keeps the names literal, so they can serve as keys of the labels and of the empty
 * texts.
 */
const TABS = [
  { category: 'SYSTEM', name: 'system' },
  { category: 'PRODUCT', name: 'product' },
  { category: 'DIRECT', name: 'direct' },
] as const;

const CATEGORIES = TABS.map(({ category }) => category);

export function useInbox() {
  const { tabs: labels, empty, clearConfirm, clearFailed, deleteFailed } = useI18n().copy.messages;
  const inbox = useServerData([], loadThreads);
  const [chosen, setChosen] = useEntryChoice<ThreadCategory>('inbox', CATEGORIES, 'SYSTEM');
  const [removedIds, setRemovedIds] = useState<string[]>([]);
  const [uncoveredId, setUncoveredId] = useState<string | null>(null);
  const [deletedId, setDeletedId] = useState<string | null>(null);

  // Undefined, not empty, while there is no data, which is how a tab can tell "not read" from 0.
  const threadsOf = (category: ThreadCategory) =>
    inbox.data?.filter((thread) => threadCategory(thread) === category && !removedIds.includes(thread.id));
  const tabs = TABS.filter(({ category }) => category !== 'DIRECT' || !isUgcDisabled());
  // A kept choice of DIRECT has no tab when UGC is disabled, and the first tab takes its place.
  const active = tabs.find(({ category }) => category === chosen) ?? TABS[0];

  // The default covers a category whose threads were never read. The uncovered row is covered too,
  // as it may be among those removed.
  function forget(threads: MessageThread[] = []) {
    setRemovedIds((before) => [...before, ...threads.map(({ id }) => id)]);
    setUncoveredId(null);
  }

  const deletion = useWrite(
    ({ id }: MessageThread) => {
      // Never cleared afterwards: `deletingId` passes it on only while the deletion is pending.
      setDeletedId(id);
      return removeThread(id);
    },
    {
      failure: deleteFailed,
      // Gives true or undefined, never false: a thread that is still there proves nothing was
      // deleted.
      findOut: async ({ id }) => (await inbox.reload())?.every((thread) => thread.id !== id) || undefined,
      subject: ({ displayTitle, counterpart }) => displayTitle || counterpart?.name || '',
      onSuccess: (_, thread) => forget([thread]),
    },
  );
  const clearing = useWrite(({ category }: typeof active) => clearThreadCategory(category), {
    failure: clearFailed,
    // Looks at the list as just read, without the filter of removed ids, and an empty inbox counts
    // as cleared.
    findOut: async ({ category }) =>
      (await inbox.reload())?.every((thread) => threadCategory(thread) !== category) || undefined,
    subject: ({ name }) => labels[name],
    onSuccess: (_, { category }) => forget(threadsOf(category)),
  });

  return {
    inbox,
    /** A list that wasn't read has no number. */
    tabs: tabs.map(({ category, name }) => ({ category, label: labels[name], count: threadsOf(category)?.length })),
    activeCategory: active.category,
    chooseCategory: setChosen,
    threads: threadsOf(active.category) ?? [],
    emptyTexts: { title: empty[`${active.name}Title`], text: empty[`${active.name}Subtitle`] },
    uncoveredId,
    uncover: setUncoveredId,
    deletingId: deletion.isPending ? deletedId : null,
    isClearing: clearing.isPending,
    // A thread without an id sends no request.
    async deleteThread(thread: MessageThread) {
      if (thread.id) await tellFailure(deletion.submit(thread));
    },
    async clearActiveTab() {
      // `active` is the tab of the render in which the button was pressed, so the question and the
      // clearing concern the same category even if the tab changes in between.
      if (!(await askConfirmation(clearConfirm(labels[active.name])))) return;
      await tellFailure(clearing.submit(active));
    },
  };
}
