/*
 * Shows the result of an action as a dismissible message and moves the focus to it. The tone of
 * the notice picks the title, the icon and the ARIA role.
 */
import { CircleAlert, CircleCheck, X } from 'lucide-react';
import { useEffect, useRef } from 'react';
import type { PayeeNotice } from './payeeState.ts';

/**
 * An alert interrupts a screen reader at once, while a status waits until it is idle.
 */
const TONES = {
  error: { role: 'alert', title: '请检查后再继续', Icon: CircleAlert },
  success: { role: 'status', title: '操作已完成', Icon: CircleCheck },
};

/** It takes the focus, as the button that led to it is often gone. */
export function PayeeNoticeToast({ notice, onClose }: { notice: PayeeNotice; onClose: () => void }) {
  const toast = useRef<HTMLDivElement>(null);
  // Depends on the notice object and not on its text, so a new notice with the same words takes
  // the focus again. The tabIndex of -1 makes the div focusable from code without adding a tab
  // stop.
  useEffect(() => {
    if (notice.text) toast.current?.focus();
  }, [notice]);

  const { role, title, Icon } = TONES[notice.tone];
  return (
    <div ref={toast} className={`payee-toast is-${notice.tone}`} role={role} tabIndex={-1}>
      <Icon size={20} aria-hidden="true" />
      <div>
        <strong>{title}</strong>
        <p>{notice.text}</p>
      </div>
      <button type="button" className="paper-icon-button" aria-label="关闭提示" onClick={onClose}>
        <X size={18} aria-hidden="true" />
      </button>
    </div>
  );
}
