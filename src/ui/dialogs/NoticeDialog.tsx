import { useId } from 'react';
import { OverlayPanel } from '#ui/theme/layout.tsx';
import { DialogFailure } from './DialogFailure.tsx';
import './NoticeDialog.css';
import { useDialog } from './useDialog.ts';

export interface NoticeDialogProps {
  open: boolean;
  message: string;
  title?: string;
  confirmLabel?: string;
  /** With a label there is a cancel button. */
  cancelLabel?: string;
  inputLabel?: string;
  inputPlaceholder?: string;
  /** With a text and `onInputChange` the dialog asks for an answer. */
  inputValue?: string;
  onInputChange?: (text: string) => void;
  /** What the text is before somebody changes it. */
  proposal?: string;
  confirmDisabled?: boolean;
  /** Neither answer may be given by accident: Escape and the back button do nothing. */
  needsAnswer?: boolean;
  busy?: boolean;
  /** Why the last confirmation came to nothing. */
  failure?: string;
  /** What it shows has changed meanwhile, so it can decide nothing more. */
  isOutdated?: boolean;
  onConfirm?: () => void;
  onCancel?: () => void;
  /** Throws away what was typed: the cancel button's, while Escape and the back button only set it aside. */
  onDiscard?: () => void;
}

/** The product's own alert, confirmation and prompt. */
export function NoticeDialog({
  open,
  message,
  title = 'QuenloTavrin提示',
  confirmLabel = '确定',
  cancelLabel = '',
  inputLabel = '',
  inputPlaceholder = '',
  inputValue,
  onInputChange,
  proposal = '',
  confirmDisabled = false,
  needsAnswer = false,
  busy = false,
  failure,
  isOutdated = false,
  onConfirm,
  onCancel,
  onDiscard,
}: NoticeDialogProps) {
  const dialog = useDialog();
  // One may stand above another, as a failure does above the question that led to it.
  const id = useId();
  if (!open) return null;

  const isPrompt = typeof inputValue === 'string' && onInputChange !== undefined;
  const leavesByCancelling = Boolean(cancelLabel && onCancel);
  return (
    <OverlayPanel className="notice-dialog-backdrop">
      <div
        ref={dialog}
        role="dialog"
        aria-modal="true"
        aria-labelledby={`brisel-brand-prompt-title-${id}`}
        aria-describedby={`brisel-brand-prompt-message-${id}`}
        className="notice-dialog"
      >
        <h2 id={`brisel-brand-prompt-title-${id}`}>{title}</h2>
        <p id={`brisel-brand-prompt-message-${id}`}>{message}</p>
        {isPrompt && (
          <label>
            {inputLabel}
            <textarea
              rows={3}
              aria-label={inputLabel ? undefined : title}
              value={inputValue}
              placeholder={inputPlaceholder}
              disabled={busy}
              onChange={(event) => onInputChange(event.target.value)}
              data-autofocus
              data-proposed={inputValue === proposal || undefined}
            />
          </label>
        )}
        <DialogFailure text={isOutdated ? `${failure}关闭此窗口后即可核对。` : failure} />
        {onDiscard && <button type="button" hidden disabled={busy} onClick={onCancel} data-native-dismiss />}
        <div className="notice-dialog-buttons">
          {cancelLabel && (
            <button
              type="button"
              disabled={busy}
              onClick={() => {
                onDiscard?.();
                onCancel?.();
              }}
              data-native-dismiss={(!needsAnswer && leavesByCancelling && !onDiscard) || undefined}
            >
              {cancelLabel}
            </button>
          )}
          <button
            type="button"
            className="notice-dialog-confirm"
            disabled={confirmDisabled || isOutdated || busy}
            onClick={onConfirm}
            data-native-dismiss={(!needsAnswer && !leavesByCancelling) || undefined}
            data-autofocus={!isPrompt || undefined}
          >
            {busy ? '正在提交…' : confirmLabel}
          </button>
        </div>
      </div>
    </OverlayPanel>
  );
}
