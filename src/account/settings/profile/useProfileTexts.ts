import { useState } from 'react';
import { buildSettingsProfile } from '#account/settings/settingsProfile.ts';
import { useProfileSave } from '#account/settings/useProfileSave.ts';
import { tellFailure } from '#account/tellFailure.ts';
import { useWrite } from '#core/data/useWrite.ts';
import { useInterruptedValues } from '#core/session/useInterruptedValues.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { loadSignature, SIGNATURE_NOT_SAVED, saveSignature } from './signature.ts';

export interface TextPrompt {
  field: 'nickname' | 'email' | 'signature';
  label: string;
  value: string;
  typed: string;
}

const OPEN_TEXT = {};

/** The one-line texts of the profile. Their dialog stays until the answer is saved, so a failure loses nothing. */
export function useProfileTexts(user: UserRecord | null) {
  const { loginRequired, updatePrompt, updateFailed } = useI18n().copy.settings.feedback;
  const { resumed } = useInterruptedValues(OPEN_TEXT, user?.id, (): TextPrompt | undefined => prompt ?? undefined);
  const [prompt, setPrompt] = useState<TextPrompt | null>(resumed ?? null);
  const text = useProfileSave(updateFailed);
  const signatureRead = useWrite(loadSignature, { failure: SIGNATURE_NOT_SAVED });
  const signatureWrite = useWrite(saveSignature, { failure: SIGNATURE_NOT_SAVED });

  function editProfileText(field: 'nickname' | 'email', label: string) {
    if (!user) return browserFeedback.alert(loginRequired);
    const value = field === 'email' ? (user.email ?? '') : buildSettingsProfile(user).nickname;
    setPrompt({ field, label: updatePrompt(label), value, typed: value });
  }

  async function editSignature() {
    if (!user) return browserFeedback.alert(loginRequired);
    const outcome = await tellFailure(signatureRead.submit());
    if (outcome.status !== 'done') return;
    const asked: TextPrompt = {
      field: 'signature',
      label: '一句话签名（最多40个字，可留空清除）',
      value: outcome.answer,
      typed: outcome.answer,
    };
    setPrompt((openedMeanwhile) => openedMeanwhile ?? asked);
  }

  async function isSettled({ field, value, typed }: TextPrompt): Promise<boolean> {
    if (field !== 'signature') return !typed.trim() || typed === value || text.save({ [field]: typed.trim() });
    const outcome = await tellFailure(signatureWrite.submit(typed));
    return outcome.status === 'done';
  }

  return {
    prompt,
    isSaving: text.isSaving || signatureWrite.isPending,
    isReadingSignature: signatureRead.isPending,
    editProfileText,
    editSignature,
    cancel: () => setPrompt(null),
    change: (typed: string) => setPrompt((before) => before && { ...before, typed }),
    async save(answered: TextPrompt) {
      if (await isSettled(answered)) setPrompt(null);
    },
  };
}

export type ProfileTexts = ReturnType<typeof useProfileTexts>;
