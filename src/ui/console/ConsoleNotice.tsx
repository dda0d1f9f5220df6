import type { MouseEvent, ReactNode } from 'react';
import { toneStyle } from './CommercePrimitives.tsx';
import { ConsoleButton } from './ConsoleControls.tsx';
import './console.css';

interface ConsoleNoticeProps {
  /** As of a `TonePill`: red for failures, gold for what to mind, green for success. */
  tone?: string;
  children?: ReactNode;
  action?: ReactNode;
}

/** What the operator is to know before going on; a failure is read out at once. */
export function ConsoleNotice({ tone = 'gold', children, action }: ConsoleNoticeProps) {
  return (
    <div className="console-notice" role={tone === 'red' ? 'alert' : 'status'} style={toneStyle(tone)}>
      <div>{children}</div>
      {action}
    </div>
  );
}

/** It stays in view, as the button that led to it may be far down the page. */
export function StandingNotice({ onClose, ...notice }: Omit<ConsoleNoticeProps, 'action'> & { onClose: () => void }) {
  // It may come to lie under the pointer in the middle of a double click.
  const close = ({ detail: clickCount }: MouseEvent) => clickCount > 1 || onClose();
  return (
    <div className="console-action-notice">
      <ConsoleNotice {...notice} action={<ConsoleButton onClick={close}>知道了</ConsoleButton>} />
    </div>
  );
}

export function ConsoleLoading({ text = '正在加载…' }: { text?: string }) {
  return (
    <p className="console-loading" role="status">
      <span className="console-spinner" />
      {text}
    </p>
  );
}
