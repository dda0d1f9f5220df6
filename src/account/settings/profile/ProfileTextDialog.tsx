import { useState } from 'react';
import { SettingsDialog } from '#account/settings/SettingsDialog.tsx';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import type { TextPrompt } from './useProfileTexts.ts';

interface ProfileTextDialogProps {
  prompt: TextPrompt;
  isSaving: boolean;
  onAnswer: (typed: string) => void;
  onCancel: () => void;
}

export function ProfileTextDialog({ prompt, isSaving, onAnswer, onCancel }: ProfileTextDialogProps) {
  const { cancelLabel } = useI18n().copy.settings;
  const [typed, setTyped] = useState(prompt.value);
  return (
    <SettingsDialog label={prompt.label} onSubmit={() => onAnswer(typed)}>
      <h2 className="paper-heading">{prompt.label}</h2>
      <input
        className="paper-input"
        aria-label={prompt.label}
        inputMode={prompt.field === 'email' ? 'email' : 'text'}
        value={typed}
        readOnly={isSaving}
        data-autofocus
        onChange={(event) => setTyped(event.target.value)}
      />
      <div className="settings-buttons">
        <button type="submit" className="paper-button is-primary" disabled={isSaving}>
          {isSaving ? '保存中…' : '保存'}
        </button>
        <button type="button" className="paper-button" disabled={isSaving} data-native-dismiss onClick={onCancel}>
          {cancelLabel}
        </button>
      </div>
    </SettingsDialog>
  );
}
