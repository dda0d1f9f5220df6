/*
 * Shows the form for a person's introduction, with a body and a list of facts, beside a preview of
 * the same draft. The draft lives with the caller: each edit goes out through onChange as a whole
 * new draft and comes back as a prop, which updates form and preview together. The only state kept
 * here is whether the preview is unfolded. While saving, the fields are read-only and the buttons
 * that change, save or cancel are disabled, but closing stays possible.
 */
import { Plus, X } from 'lucide-react';
import { useId, useState } from 'react';
import { Avatar } from '#account/Avatar.tsx';
import { focusOnArrival } from '#account/settings/focusOnArrival.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import type { PersonBio } from '#records/person/personBio.ts';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import './bioEditor.css';

/**
 * Counted in UTF-16 units by both maxLength and the counter below it, so a character such as 𠮷
 * takes two of the 1000.
 */
const BODY_LIMIT = 1000;

/**
 * onClose belongs to the cross in the head and works during a save; onCancel belongs to the button
 * beside save and does not.
 */
interface BioEditorProps {
  user: UserRecord | null;
  draft: PersonBio;
  isSaving: boolean;
  onChange: (draft: PersonBio) => void;
  onSave: () => void;
  onClose: () => void;
  onCancel: () => void;
}

export function BioEditorModal({ user, draft, isSaving, onChange, onSave, onClose, onCancel }: BioEditorProps) {
  const { body, facts } = draft;
  // Keeps the body and swaps the list. The handlers below build a new array by map, filter or
  // spread, so the draft in hand is not mutated: removing index 1 of three facts leaves the first
  // and third, which become indexes 0 and 1.
  const changeFacts = (changed: string[]) => onChange({ body, facts: changed });
  const { bioLabel, cancelLabel } = useI18n().copy.settings;
  // Ties the form to its heading, so a screen reader can announce the title when focus arrives on
  // the section.
  const id = useId();
  return (
    <div className="bio-editor">
      <section ref={focusOnArrival} className="bio-editor-form" tabIndex={-1} aria-labelledby={id}>
        <div className="bio-editor-head">
          <div>
            <h2 id={id} className="paper-heading">
              {bioLabel}
            </h2>
            <p className="settings-hint">写下你的故事，也可以补充几条履历。</p>
          </div>
          <button type="button" className="paper-icon-button" aria-label="关闭人物介绍" onClick={onClose}>
            <X size={20} strokeWidth={1.6} aria-hidden="true" />
          </button>
        </div>
        <label className="paper-field">
          正文
          <textarea
            rows={12}
            maxLength={BODY_LIMIT}
            placeholder="你来自哪里，又在做着什么？"
            value={body}
            readOnly={isSaving}
            onChange={(event) => onChange({ body: event.target.value, facts })}
          />
        </label>
        <p className="bio-editor-count">
          {body.length}/{BODY_LIMIT}
        </p>

        <h3>
          履历词条 <small>选填</small>
        </h3>
        {facts.map((fact, index) => (
          <div key={index} className="bio-editor-fact">
            <input
              className="paper-input"
              aria-label={`履历词条${index + 1}`}
              maxLength={200}
              placeholder="一条经历，一件值得记下的事"
              value={fact}
              readOnly={isSaving}
              onChange={(event) => changeFacts(facts.map((other, at) => (at === index ? event.target.value : other)))}
            />
            <button
              type="button"
              className="paper-icon-button"
              aria-label={`删除词条${index + 1}`}
              disabled={isSaving}
              onClick={() => changeFacts(facts.filter((_, at) => at !== index))}
            >
              <X size={18} strokeWidth={1.6} aria-hidden="true" />
            </button>
          </div>
        ))}
        <button
          type="button"
          className="settings-text-button"
          disabled={isSaving}
          onClick={() => changeFacts([...facts, ''])}
        >
          <Plus size={16} aria-hidden="true" />
          添加词条
        </button>

        <div className="settings-buttons">
          <button type="button" className="paper-button is-primary" disabled={isSaving} onClick={onSave}>
            {isSaving ? '保存中…' : '保存介绍'}
          </button>
          <button type="button" className="paper-button" disabled={isSaving} onClick={onCancel}>
            {cancelLabel}
          </button>
        </div>
      </section>
      <BioPreview user={user} draft={draft} />
    </div>
  );
}

/**
 * Blank facts are skipped here but stay in the draft, so a freshly added entry shows nothing until
 * it is filled. The text is trimmed only for this test; the list item shows it as typed.
 */
function BioPreview({ user, draft: { body, facts } }: Pick<BioEditorProps, 'user' | 'draft'>) {
  const [isShown, setIsShown] = useState(true);
  return (
    <section className="bio-editor-preview paper-card" aria-label="展示预览">
      <div className="bio-editor-head">
        <h3>展示预览</h3>
        <button
          type="button"
          className="settings-text-button"
          aria-expanded={isShown}
          onClick={() => setIsShown(!isShown)}
        >
          {isShown ? '收起' : '展开'}
        </button>
      </div>
      {isShown && (
        <>
          <div className="bio-editor-person">
            <Avatar src={user?.avatar} />
            <strong className="paper-heading">{user?.nickname || user?.realName || '人物介绍'}</strong>
          </div>
          <p className="bio-editor-body">{body || '写下正文后，会在这里展示。'}</p>
          <ul>{facts.map((fact, index) => fact.trim() && <li key={index}>{fact}</li>)}</ul>
        </>
      )}
    </section>
  );
}
