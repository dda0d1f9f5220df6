import { useState } from 'react';
import { useProfileSave } from '#account/settings/useProfileSave.ts';
import { useInterruptedValues } from '#core/session/useInterruptedValues.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { composeBio, type PersonBio, parseBio } from '#records/person/personBio.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';

const OPEN_BIO = {};

/** Without a draft the editor is closed. */
export function useBioEditor(user: UserRecord | null) {
  const { save, isSaving } = useProfileSave(useI18n().copy.settings.feedback.updateFailed);
  const { resumed } = useInterruptedValues(OPEN_BIO, user?.id, (): PersonBio | undefined => draft ?? undefined);
  const [draft, setDraft] = useState<PersonBio | null>(resumed ?? null);
  return {
    draft,
    isSaving,
    change: setDraft,
    openBioEditor() {
      const { body, facts } = parseBio(user?.bio);
      setDraft({ body, facts: facts.length > 0 ? facts : [''] });
    },
    close() {
      if (!isSaving) setDraft(null);
    },
    async saveBio() {
      if (!draft?.body.trim()) return browserFeedback.alert('请至少写入一段正文。');
      if (await save({ bio: composeBio(draft) })) setDraft(null);
    },
  };
}
