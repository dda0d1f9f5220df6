/*
 * Manages the introduction's editor from opening to saving. The open state pairs the bio as it was
 * at opening with the draft being typed. Saving hands both, together with the stored record it is
 * given, to overStored, which can ask the user through askConfirmation before the result is
 * composed.
 */
import { useProfileSave } from '#account/settings/useProfileSave.ts';
import { overStored } from '#core/data/overStored.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { useTypedEditor } from '#core/session/useTypedEditor.ts';
import { composeBio, type PersonBio, parseBio } from '#records/person/personBio.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { askConfirmation } from '#ui/dialogs/askConfirmation.tsx';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';

interface OpenBio {
  /** As it was stored when the editor was opened. */
  opened: PersonBio;
  draft: PersonBio;
}

/**
 * Compared in composed form, since the parsed objects differ by identity.
 */
const isTyped = ({ opened, draft }: OpenBio) => composeBio(draft) !== composeBio(opened);

const PART_LABELS = { body: '正文', facts: '履历词条' };

/** Without a draft the editor is closed. */
export function useBioEditor(user: UserRecord | null) {
  const { save } = useProfileSave(useI18n().copy.settings.feedback.updateFailed);
  const editor = useTypedEditor('bio', isTyped, { outlastsReload: true });
  return {
    draft: editor.draft?.draft,
    isSaving: editor.isSending,
    // Hands over only draft, so opened stays the basis for the comparison at save.
    change: (draft: PersonBio) => editor.change({ draft }),
    openBioEditor() {
      const opened = parseBio(user?.bio);
      // An empty list becomes one blank entry, so the form has a field to fill; saveBio filters it
      // out again if it stays blank.
      editor.open({ opened, draft: { ...opened, facts: opened.facts.length > 0 ? opened.facts : [''] } });
    },
    setAside: editor.setAside,
    cancel: editor.throwAway,
    async saveBio() {
      const { draft: open } = editor;
      if (!open?.draft.body.trim()) return browserFeedback.alert('请至少写入一段正文。');
      const { opened, draft } = open;
      const typed = { body: draft.body.trim(), facts: draft.facts.map((fact) => fact.trim()).filter(Boolean) };
      // Built from the record that save passes in, not from user, which may be older than the
      // stored one.
      const changed = async ({ bio }: UserRecord) => ({
        bio: composeBio(
          await overStored({ opened, typed }, parseBio(bio), (part) => PART_LABELS[part], askConfirmation),
        ),
      });
      await editor.send(() => save(changed));
    },
  };
}
