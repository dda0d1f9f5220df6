import { useState } from 'react';
import { useProfileSave } from '#account/settings/useProfileSave.ts';
import { mergeEdits } from '#core/data/expectUnchanged.ts';
import { amendLeft } from '#core/session/amendLeft.ts';
import { useInterruptedValues } from '#core/session/useInterruptedValues.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { useUnloadQuestion } from '#core/useUnloadQuestion.ts';
import { composeBio, type PersonBio, parseBio } from '#records/person/personBio.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { askAboutClashes } from '#ui/dialogs/askAboutClashes.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';

interface OpenBio {
  /** As it was stored when the editor was opened. */
  opened: PersonBio;
  draft: PersonBio;
  /** Its writer looks at other settings. What was typed is there when the editor is opened again. */
  isAside?: boolean;
}

const OPEN_BIO = {};

const isTyped = ({ opened, draft }: OpenBio) => composeBio(draft) !== composeBio(opened);

/** Another device may have saved the other part meanwhile; the same part, only its author can decide on. */
async function laidOverStored({ opened, draft }: OpenBio, stored: PersonBio): Promise<PersonBio> {
  const facts = draft.facts.map((fact) => fact.trim()).filter(Boolean);
  const { merged, clashes } = mergeEdits(opened, { body: draft.body.trim(), facts }, stored);
  await askAboutClashes(clashes.map((part) => ({ body: '正文', facts: '履历词条' })[part]));
  return merged;
}

/** Without a draft the editor is closed. */
export function useBioEditor(user: UserRecord | null) {
  const { save, isSaving } = useProfileSave(useI18n().copy.settings.feedback.updateFailed);
  const { resumed } = useInterruptedValues(
    OPEN_BIO,
    user?.id,
    (): OpenBio | undefined => (open && isTyped(open) ? open : undefined),
    { outlastsLeaving: true },
  );
  const [open, setOpen] = useState<OpenBio | null>(resumed ?? null);
  useUnloadQuestion(open !== null && isTyped(open));
  return {
    draft: open?.isAside ? undefined : open?.draft,
    isSaving,
    change: (draft: PersonBio) => setOpen((before) => before && { ...before, draft }),
    openBioEditor() {
      if (open) return setOpen({ ...open, isAside: false });
      const opened = parseBio(user?.bio);
      setOpen({ opened, draft: { ...opened, facts: opened.facts.length > 0 ? opened.facts : [''] } });
    },
    close() {
      if (!isSaving) setOpen(null);
    },
    setAside() {
      if (!isSaving) setOpen(open && isTyped(open) ? { ...open, isAside: true } : null);
    },
    async saveBio() {
      if (!open?.draft.body.trim()) return browserFeedback.alert('请至少写入一段正文。');
      const isSaved = await save(async ({ bio }) => ({ bio: composeBio(await laidOverStored(open, parseBio(bio))) }));
      if (!isSaved) return;
      setOpen(null);
      amendLeft<OpenBio>(OPEN_BIO, (left) => (left.draft === open.draft ? undefined : left));
    },
  };
}
