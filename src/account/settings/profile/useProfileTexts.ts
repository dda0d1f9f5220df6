/*
 * Runs the prompt for nickname, email and signature from opening to saving. Nickname and email
 * start from the user at hand and are saved with the profile; the signature is first read from the
 * server and has its own write. One editor serves all three, so an open prompt is set aside before
 * the next begins.
 */
import { buildSettingsProfile } from '#account/settings/settingsProfile.ts';
import { useProfileSave } from '#account/settings/useProfileSave.ts';
import { useWrite } from '#core/data/useWrite.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { useTypedEditor } from '#core/session/useTypedEditor.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { tellFailure } from '#ui/browser/tellFailure.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { loadSignature, SIGNATURE_NOT_SAVED, saveSignature } from './signature.ts';

/**
 * value is the text at opening and typed the current one; their difference tells whether there is
 * something to lose.
 */
export interface TextPrompt {
  field: 'nickname' | 'email' | 'signature';
  label: string;
  value: string;
  typed: string;
}

/** The one-line texts of the profile. Their dialog stays until the answer is saved, so a failure loses nothing. */
export function useProfileTexts(user: UserRecord | null) {
  const { loginRequired, updatePrompt, updateFailed } = useI18n().copy.settings.feedback;
  const editor = useTypedEditor<TextPrompt>('profile text', ({ value, typed }) => typed !== value, {
    outlastsReload: true,
  });
  const text = useProfileSave(updateFailed);
  const signatureRead = useWrite(loadSignature, { failure: SIGNATURE_NOT_SAVED, isSilent: true });
  const signatureWrite = useWrite(saveSignature, { failure: SIGNATURE_NOT_SAVED });
  // typed starts equal to value, so a prompt just opened counts as untouched.
  const ask = (field: TextPrompt['field'], label: string, value: string) =>
    editor.open({ field, label, value, typed: value }, field);

  function editProfileText(field: 'nickname' | 'email', label: string) {
    if (!user) return browserFeedback.alert(loginRequired);
    // The other may still be open in its own panel.
    editor.setAside();
    ask(field, updatePrompt(label), field === 'email' ? (user.email ?? '') : buildSettingsProfile(user).nickname);
  }

  async function editSignature() {
    if (!user) return browserFeedback.alert(loginRequired);
    editor.setAside();
    // A failed read opens no prompt, so an unknown signature is not edited as if it were empty.
    const outcome = await tellFailure(signatureRead.submit());
    if (outcome.status === 'done') ask('signature', '一句话签名（最多40个字，可留空清除）', outcome.answer);
  }

  return {
    prompt: editor.draft,
    isSaving: editor.isSending,
    isReadingSignature: signatureRead.isPending,
    editProfileText,
    editSignature,
    setAside: editor.setAside,
    cancel: editor.throwAway,
    change: (typed: string) => editor.change({ typed }),
    // A blank or unchanged nickname or email closes without a request; 'Lin ' over 'Lin' counts as
    // changed and sends 'Lin'. The signature has to be tested first, because a blank one is sent
    // in order to clear it.
    async save({ field, value, typed }: TextPrompt) {
      if (field === 'signature') await editor.send(() => tellFailure(signatureWrite.submit(typed)));
      else if (!typed.trim() || typed === value) editor.throwAway();
      else await editor.send(() => text.save({ [field]: typed.trim() }));
    },
  };
}

export type ProfileTexts = ReturnType<typeof useProfileTexts>;
