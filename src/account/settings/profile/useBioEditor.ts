import { useProfileSave } from '#account/settings/useProfileSave.ts';
import { mergeEdits } from '#core/data/expectUnchanged.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { useTypedEditor } from '#core/session/useTypedEditor.ts';
import { composeBio, type PersonBio, parseBio } from '#records/person/personBio.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { askAboutClashes } from '#ui/dialogs/askAboutClashes.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';

interface OpenBio {
  /** As it was stored when the editor was opened. */
  opened: PersonBio;
  draft: PersonBio;
}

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
  const { save } = useProfileSave(useI18n().copy.settings.feedback.updateFailed);
  const editor = useTypedEditor('bio', isTyped);
  return {
    draft: editor.draft?.draft,
    isSaving: editor.isSending,
    change: (draft: PersonBio) => editor.change({ draft }),
    openBioEditor() {
      const opened = parseBio(user?.bio);
      editor.open({ opened, draft: { ...opened, facts: opened.facts.length > 0 ? opened.facts : [''] } });
    },
    setAside: editor.setAside,
    cancel: editor.throwAway,
    async saveBio() {
      const { draft: open } = editor;
      if (!open?.draft.body.trim()) return browserFeedback.alert('请至少写入一段正文。');
      await editor.send(() =>
        save(async ({ bio }) => ({ bio: composeBio(await laidOverStored(open, parseBio(bio))) })),
      );
    },
  };
}
