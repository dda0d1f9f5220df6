import { useState } from 'react';
import { useNavigate } from 'react-router';
import { useList } from '#account/me/useList.ts';
import type { Viewer } from '#account/me/viewer.ts';
import { holdsCreatorRole } from '#account/publish/submitter.ts';
import { tellFailure } from '#account/tellFailure.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { amendLeft } from '#core/session/amendLeft.ts';
import { useInterruptedValues } from '#core/session/useInterruptedValues.ts';
import { useUnloadQuestion } from '#core/useUnloadQuestion.ts';
import { refreshFeed } from '#records/feed/refreshFeed.ts';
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

interface Editing {
  work: MyWorkItem;
  texts: WorkTexts;
  isTyped: boolean;
  /** Closed, but not cancelled: what was typed is there when the same work is edited again. */
  isAside?: boolean;
}

const UNSAVED = {};

export type MyWorks = ReturnType<typeof useMyWorks>;

export function useMyWorks({ user, isPreview, isHqOperator, noUgcMode }: Viewer) {
  const { copy, locale } = useI18n();
  const { feedback } = copy.me;
  const navigate = useNavigate();
  const hasList = !isPreview && !isHqOperator && (!noUgcMode || holdsCreatorRole(user.professionalRoles));
  const list = useList(
    [user.avatar, user.nickname, user.realName, locale],
    hasList ? (signal) => loadMyWorks(user, copy, signal) : null,
  );
  const [fullscreenWork, setFullscreenWork] = useState<MyWorkItem | null>(null);
  const [isFullscreenMuted, setFullscreenMuted] = useState(true);
  const { resumed } = useInterruptedValues(
    UNSAVED,
    user.id,
    (): Editing | undefined => (editing?.isTyped ? editing : undefined),
    { outlastsLeaving: true },
  );
  const [editing, setEditing] = useState<Editing | null>(resumed ?? null);
  useUnloadQuestion(editing?.isTyped === true);
  const [showWorkUpload, setShowWorkUpload] = useState(false);

  const deletion = useWrite(deleteWork, {
    key: ({ id }) => id,
    failure: feedback.deleteWorkFailed,
    findOut: async ({ id }) => (await list.reload())?.every((work) => work.id !== id) || undefined,
    subject: ({ title }) => title,
    onSuccess(_, { id }) {
      list.change((works) => works.filter((work) => work.id !== id));
      setFullscreenWork((open) => (open?.id === id ? null : open));
      refreshFeed();
    },
  });

  const readWork = async (id: string) => (await loadMyWorks(user, copy)).find((work) => work.id === id);
  const update = useWrite((work: MyWorkItem, typed: WorkTexts) => updateWork(work, typed, readWork), {
    key: ({ id }) => id,
    failure: feedback.updateWorkFailed,
    async findOut(work, typed) {
      const stored = await readWork(work.id);
      return stored && needsSaving(work, typed) && !needsSaving(stored, typed) ? stored : undefined;
    },
    subject: ({ title }) => title,
    onSuccess(changed, { id }, typed) {
      amendLeft<Editing>(UNSAVED, (left) => (left.texts === typed ? undefined : left));
      list.change((works) => works.map((work) => (work.id === id ? changed : work)));
      setFullscreenWork((open) => (open?.id === id ? changed : open));
      setEditing((edited) => (edited?.work.id === id ? null : edited));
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
    editing: editing?.isAside ? null : editing,
    startEditing(work: MyWorkItem) {
      if (!work.isImageStory) {
        const isKnown = editing?.work.id === work.id;
        return setEditing(
          isKnown ? { ...editing, isAside: false } : { work, texts: textsToEdit(work), isTyped: false },
        );
      }
      const statusLabel = work.status === 'ACTIVE' ? '' : workStatusBadge(work.status)?.label;
      void navigate(storyEditorPath(work.id), { state: { statusLabel } });
    },
    changeTexts: (texts: WorkTexts) => setEditing((edited) => edited && { ...edited, texts, isTyped: true }),
    closeEdit: () => setEditing((edited) => (edited?.isTyped ? { ...edited, isAside: true } : null)),
    cancelEdit: () => setEditing(null),
    save: ({ work, texts }: Editing) =>
      needsSaving(work, texts) ? tellFailure(update.submit(work, texts)) : setEditing(null),
    isSaving: ({ id }: MyWorkItem) => update.busyKeys.has(id),
    remove,
    isRemoving: ({ id }: MyWorkItem) => deletion.busyKeys.has(id),
    /** No control opens the sheet at present: works are handed in on the publishing screen. */
    showWorkUpload,
    setShowWorkUpload,
  };
}
