/*
 * Edits one short profile text in a dialog that owns no state: the typed text comes from the
 * prompt, each keystroke goes back through change, and submitting hands the prompt to save.
 * Leaving has two routes, cancel for the visible button and setAside for the hidden one.
 */
import { SettingsDialog } from '#account/settings/SettingsDialog.tsx';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import type { ProfileTexts, TextPrompt } from './useProfileTexts.ts';

/**
 * The email field only changes the on-screen keyboard; the input's type stays text, so the browser
 * does not validate the address.
 */
export function ProfileTextDialog({ texts, prompt }: { texts: ProfileTexts; prompt: TextPrompt }) {
  const { isSaving, change, save, setAside, cancel } = texts;
  const { cancelLabel } = useI18n().copy.settings;
  return (
    <SettingsDialog label={prompt.label} onSubmit={() => save(prompt)}>
      <h2 className="paper-heading">{prompt.label}</h2>
      <input
        className="paper-input"
        aria-label={prompt.label}
        inputMode={prompt.field === 'email' ? 'email' : 'text'}
        value={prompt.typed}
        readOnly={isSaving}
        data-autofocus
        onChange={(event) => change(event.target.value)}
      />
      <div className="settings-buttons">
        <button type="submit" className="paper-button is-primary" disabled={isSaving}>
          {isSaving ? '保存中…' : '保存'}
        </button>
        <button type="button" className="paper-button" disabled={isSaving} onClick={cancel}>
          {cancelLabel}
        </button>
        {/* For Escape and a phone's back button, which throw nothing away. */}
        <button type="button" hidden data-native-dismiss onClick={setAside} />
      </div>
    </SettingsDialog>
  );
}
