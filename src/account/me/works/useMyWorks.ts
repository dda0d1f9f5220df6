/*
 * Holds the state behind a user's own works: the list, the work shown fullscreen, the text editor
 * and the two writes, deletion and update. Each write has a `findOut` that reads the list again to
 * tell whether its effect is there. On success the change is carried into every place that may
 * hold the work, so that list and fullscreen view agree without another read.
 */
import { useState } from 'react';
import { useNavigate } from 'react-router';
import { useList } from '#account/me/useList.ts';
import type { Viewer } from '#account/me/viewer.ts';
import { holdsCreatorRole } from '#account/publish/submitter.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { unsigned } from '#core/isSame.ts';
import { useTypedEditor } from '#core/session/useTypedEditor.ts';
import { refreshFeed } from '#records/feed/refreshFeed.ts';
import { tellFailure } from '#ui/browser/tellFailure.ts';
import { askConfirmation } from '#ui/dialogs/askConfirmation.tsx';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import {
  type MyWorkItem,
  needsSaving,
  storyEditorPath,
  textsToEdit,
  type WorkTexts,
  workStatusBadge,
} from './myWork.ts';
import { deleteWork, loadMyWorks, updateWork } from './myWorksApi.ts';

/**
 * `work` is the base that `texts` is compared with on saving, so both have to travel together in
 * the draft.
 */
interface Editing {
  work: MyWorkItem;
  texts: WorkTexts;
}

export type MyWorks = ReturnType<typeof useMyWorks>;

export function useMyWorks({ user, isPreview, isHqOperator, noUgcMode }: Viewer) {
  const { copy, locale } = useI18n();
  const { feedback } = copy.me;
  const navigate = useNavigate();
  // No list is read in a preview or for an HQ operator, and with `noUgcMode` only a holder of the
  // creator role gets one. Otherwise useList receives null in place of a loader.
  const hasList = !isPreview && !isHqOperator && (!noUgcMode || holdsCreatorRole(user.professionalRoles));
  // The loader hands `user` and `copy` to each work it builds, so the keys name the user's picture
  // and names, and the locale for the copy.
  const list = useList(
    [unsigned(user.avatar), user.nickname, user.realName, locale],
    hasList ? (signal) => loadMyWorks(user, copy, signal) : null,
  );
  const [fullscreenWork, setFullscreenWork] = useState<MyWorkItem | null>(null);
  const [isFullscreenMuted, setFullscreenMuted] = useState(true);
  const editor = useTypedEditor<Editing>('work texts', undefined, { outlastsReload: true });
  const [showWorkUpload, setShowWorkUpload] = useState(false);

  const deletion = useWrite(deleteWork, {
    key: ({ id }) => id,
    failure: feedback.deleteWorkFailed,
    // True once the reloaded list lacks the id, which includes an empty list. A list that still
    // holds it, or no list at all, gives undefined instead of false.
    findOut: async ({ id }) => (await list.reload())?.every((work) => work.id !== id) || undefined,
    subject: ({ title }) => title,
    onSuccess(_, { id }) {
      list.change((works) => works.filter((work) => work.id !== id));
      // Another work may have been opened while the request was under way, so the view closes only
      // if it still shows the deleted one.
      setFullscreenWork((open) => (open?.id === id ? null : open));
      editor.forget(id);
      refreshFeed();
    },
  });

  // Finds one work by reading the whole list afresh, past the state in `list`. The result is
  // undefined when the id isn't in it.
  const readWork = async (id: string) => (await loadMyWorks(user, copy)).find((work) => work.id === id);
  const update = useWrite((work: MyWorkItem, typed: WorkTexts) => updateWork(work, typed, readWork), {
    key: ({ id }) => id,
    failure: feedback.updateWorkFailed,
    async findOut(work, typed) {
      const stored = await readWork(work.id);
      // The stored work proves the update only if the typed texts were a change at all and are now
      // in place. Opened with title A and typed B, a stored B is returned, while a stored A gives
      // undefined.
      return stored && needsSaving(work, typed) && !needsSaving(stored, typed) ? stored : undefined;
    },
    subject: ({ title }) => title,
    onSuccess(changed, { id }) {
      // The list keeps its order: the changed work takes the place of the one with the same id.
      list.change((works) => works.map((work) => (work.id === id ? changed : work)));
      setFullscreenWork((open) => (open?.id === id ? changed : open));
    },
  });

  async function remove(work: MyWorkItem) {
    if (!(await askConfirmation(feedback.deleteWorkConfirm))) return;
    await tellFailure(deletion.submit(work));
  }

  return {
    list,
    fullscreenWork,
    setFullscreenWork,
    isFullscreenMuted,
    toggleFullscreenMuted: () => setFullscreenMuted(!isFullscreenMuted),
    editing: editor.draft,
    startEditing(work: MyWorkItem) {
      // The work's id is the name under which the draft is kept, and the same id is what a
      // deletion passes to `editor.forget`.
      if (!work.isImageStory) return editor.open({ work, texts: textsToEdit(work) }, work.id);
      // An image story is edited on its own route, and the label travels along in the navigation
      // state. An ACTIVE work sends an empty one.
      const statusLabel = work.status === 'ACTIVE' ? '' : workStatusBadge(work.status)?.label;
      void navigate(storyEditorPath(work.id), { state: { statusLabel } });
    },
    changeTexts: (texts: WorkTexts) => editor.change({ texts }),
    closeEdit: editor.setAside,
    cancelEdit: editor.throwAway,
    // Sets the draft aside and doesn't throw it away, unlike `cancelEdit`.
    closeAll() {
      setFullscreenWork(null);
      editor.setAside();
    },
    // Texts that equal the work's own need no request, so saving them just ends the edit.
    // Otherwise the saved work is handed back as the draft's new `work`, the base for the next
    // comparison.
    save: ({ work, texts }: Editing) =>
      needsSaving(work, texts)
        ? editor.send(
            () => tellFailure(update.submit(work, texts)),
            (saved) => ({ work: saved }),
          )
        : editor.throwAway(),
    isSaving: editor.isSending,
    remove,
    isRemoving: ({ id }: MyWorkItem) => deletion.busyKeys.has(id),
    /** No control opens the sheet at present: works are handed in on the publishing screen. */
    showWorkUpload,
    setShowWorkUpload,
  };
}
