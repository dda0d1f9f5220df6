/*
 * Renders a controlled dialog for the title, description and location of a work. The texts stay
 * with the parent: a change goes out through onChange as a complete new set and comes back as a
 * prop. The mode picks the heading and the words on the confirm button, and decides whether the
 * review notice is shown. Confirming and cancelling are reported to the parent, which has to save
 * and to take the dialog away.
 */
import type { ChangeEvent } from 'react';
import { AccountMedia } from '#account/me/AccountMedia.tsx';
import { useDialog } from '#ui/dialogs/useDialog.ts';
import { RECOMMENDED_LOCATIONS, REVIEW_NOTICE, type WorkTexts } from './myWork.ts';
import type { WorkEditorProps } from './workEditorProps.ts';
import './webWorkEditor.css';

const WORDS = {
  draft: { title: '提交作品', confirm: '提交作品' },
  edit: { title: '编辑专题', confirm: '保存修改' },
};

/** The web site's dialog for a work's title, text and place. */
export function WebWorkEditor({
  mode,
  media,
  texts,
  isPending,
  onChange,
  onConfirm,
  onCancel,
  onClose = onCancel,
}: WorkEditorProps) {
  const dialog = useDialog();
  const { title, confirm } = WORDS[mode];
  // Ties a field to its key in texts. The other two are copied along because onChange takes the
  // complete set: typing a title sends it with the current desc and location.
  const bind = (name: keyof WorkTexts) => ({
    value: texts[name],
    onChange: (event: ChangeEvent<HTMLInputElement | HTMLTextAreaElement>) =>
      onChange({ ...texts, [name]: event.target.value }),
  });

  // The close button calls onClose and the cancel button onCancel. A caller that passes no onClose
  // gets onCancel for both.
  return (
    <dialog ref={dialog} className="work-editor" aria-modal="true" aria-label={title}>
      <div className="work-editor-bar">
        <h2 className="paper-heading">{title}</h2>
        <button type="button" data-native-dismiss onClick={onClose}>
          关闭
        </button>
      </div>
      <AccountMedia item={media} />
      <div className="work-editor-fields">
        <label className="paper-field">
          标题
          <input placeholder="作品的名字" {...bind('title')} />
        </label>
        <label className="paper-field">
          简介
          <textarea rows={7} placeholder="介绍这部作品" {...bind('desc')} />
        </label>
        <label className="paper-field">
          地点
          <input list="account-work-locations" {...bind('location')} />
        </label>
        <datalist id="account-work-locations">
          {RECOMMENDED_LOCATIONS.map(({ name }) => (
            <option key={name} value={name} />
          ))}
        </datalist>
        {mode === 'edit' && <p className="work-editor-notice">{REVIEW_NOTICE}</p>}
        <div className="work-editor-actions">
          <button type="button" className="paper-button is-primary" disabled={isPending} onClick={onConfirm}>
            {isPending ? '处理中…' : confirm}
          </button>
          <button type="button" className="paper-button" disabled={isPending} onClick={onCancel}>
            取消
          </button>
        </div>
      </div>
    </dialog>
  );
}
