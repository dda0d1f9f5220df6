/*
 * Shows a full-page form for a work's texts, with a second dialog for choosing the place. The
 * parent holds the texts: the inputs and the picker both answer with a complete new set through
 * onChange. The form itself remembers just whether the picker is open. A place comes either from
 * the recommended list or from a typed answer, and both take the same way back through onSelect.
 */
import { Check, ChevronRight, MapPin, X } from 'lucide-react';
import { useState } from 'react';
import { AccountMedia } from '#account/me/AccountMedia.tsx';
import { UNKNOWN_LOCATION } from '#account/publish/submitter.ts';
import { askText } from '#ui/dialogs/askText.tsx';
import { useDialog } from '#ui/dialogs/useDialog.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { RECOMMENDED_LOCATIONS, REVIEW_NOTICE } from './myWork.ts';
import type { WorkEditorProps } from './workEditorProps.ts';
import './workForm.css';

/** The phone's page for a work's title, text and place. */
export function WorkForm({
  mode,
  media,
  texts,
  isPending,
  onChange,
  onConfirm,
  onCancel,
  onClose = onCancel,
}: WorkEditorProps) {
  const { feedback } = useI18n().copy.me;
  const dialog = useDialog();
  // Kept here and not in the parent, since an open picker changes nothing in the texts until a
  // place is selected.
  const [isPickingLocation, setPickingLocation] = useState(false);
  // Both sets of words are built on each render, because they depend on the current language and
  // on isPending, and then the mode picks one. While pending, the draft's confirm button changes
  // its words; in edit mode it is merely disabled.
  const words = {
    draft: {
      title: '起草旷野手记',
      confirm: isPending ? '📡 封包加密上云中...' : '发  布',
      desc: '记录在这片旷野深处的感悟与体验...',
      noLocation: '添加地理羁绊 (Location)',
      picker: feedback.addLocationTitle,
    },
    edit: {
      title: '编辑旷野手记',
      confirm: '更 新',
      desc: '修改您对这片土地的感受...',
      noLocation: feedback.editLocationLabel,
      picker: feedback.updateLocationTitle,
    },
  }[mode];

  // The picker is rendered beside the form's dialog, not inside it, and after it. The location row
  // shows an invitation while the place is UNKNOWN_LOCATION, and otherwise the place itself.
  return (
    <>
      <dialog ref={dialog} className="paper-screen work-form" aria-modal="true" aria-label={words.title}>
        <div className="work-form-bar">
          <button type="button" onClick={onCancel}>
            取消
          </button>
          {/* For Escape and a phone's back button, which throw nothing away. */}
          <button type="button" hidden data-native-dismiss onClick={onClose} />
          <h2>{words.title}</h2>
          <button type="button" className="paper-button is-primary" disabled={isPending} onClick={onConfirm}>
            {words.confirm}
          </button>
        </div>
        <input
          className="paper-input"
          aria-label="标题"
          placeholder="起个能够吸引旅人的好标题..."
          value={texts.title}
          onChange={(event) => onChange({ ...texts, title: event.target.value })}
        />
        <div className="work-form-text">
          <AccountMedia item={media} plays={mode === 'draft'} />
          <textarea
            className="paper-input"
            aria-label="简介"
            placeholder={words.desc}
            value={texts.desc}
            onChange={(event) => onChange({ ...texts, desc: event.target.value })}
          />
        </div>
        <button type="button" className="me-row" onClick={() => setPickingLocation(true)}>
          <MapPin size={18} aria-hidden="true" />
          <span>{texts.location === UNKNOWN_LOCATION ? words.noLocation : texts.location}</span>
          <ChevronRight size={16} aria-hidden="true" />
        </button>
        {mode === 'edit' && <p className="work-form-notice">{REVIEW_NOTICE}</p>}
      </dialog>
      {isPickingLocation && (
        <LocationPicker
          title={words.picker}
          location={texts.location}
          onClose={() => setPickingLocation(false)}
          onSelect={(location) => {
            // Spreading texts keeps a title or description already typed; sending the location
            // alone would lose both.
            onChange({ ...texts, location });
            setPickingLocation(false);
          }}
        />
      )}
    </>
  );
}

/**
 * The contract between the form and its picker; the picker holds no selection of its own.
 */
interface LocationPickerProps {
  title: string;
  /**
   * The current place. It marks the matching row and is handed to the prompt for manual input.
   */
  location: string;
  /**
   * Receives a recommended name or a typed place without surrounding spaces. The caller is
   * expected to close the picker afterwards, as the picker doesn't call onClose itself after a
   * selection.
   */
  onSelect: (location: string) => void;
  onClose: () => void;
}

/**
 * Offers the recommended places as buttons and a prompt for any other. A row is marked when its
 * name equals the current location exactly, so a place typed by hand that isn't in the list leaves
 * every row unmarked.
 */
function LocationPicker({ title, location, onSelect, onClose }: LocationPickerProps) {
  const { feedback } = useI18n().copy.me;
  const dialog = useDialog();

  async function askForLocation() {
    // The answer may be missing, hence the optional call. Trimming turns " 从江 " into "从江" and a
    // blank answer into an empty string.
    const typed = (await askText(feedback.manualLocationPrompt, location))?.trim();
    // A missing or blank answer changes nothing: the old place stays and the picker remains open.
    if (typed) onSelect(typed);
  }

  return (
    <dialog ref={dialog} className="paper-screen work-form" aria-modal="true" aria-label={title}>
      <div className="work-form-bar">
        <button type="button" aria-label="关闭" onClick={onClose}>
          <X size={20} aria-hidden="true" />
        </button>
        <h2>{title}</h2>
        <button type="button" onClick={askForLocation}>
          手动输入
        </button>
      </div>
      <p className="work-form-signal">
        <MapPin size={28} strokeWidth={1.3} aria-hidden="true" />
        {feedback.signalHint}
      </p>
      <h3 className="paper-eyebrow">{feedback.recommendedLocations}</h3>
      <div>
        {RECOMMENDED_LOCATIONS.map(({ name, desc }) => (
          <button
            key={name}
            type="button"
            className="me-row"
            aria-pressed={name === location}
            onClick={() => onSelect(name)}
          >
            <MapPin size={18} aria-hidden="true" />
            <span>
              {name}
              <small>{desc}</small>
            </span>
            {name === location && <Check size={18} aria-hidden="true" />}
          </button>
        ))}
      </div>
    </dialog>
  );
}
