import { X } from 'lucide-react';
import type { ReactNode } from 'react';
import './topStrip.css';

interface TopStripProps {
  /** Names it to assistive technology. */
  label: string;
  action: string;
  onAct: () => unknown;
  onClose?: () => void;
  children: ReactNode;
}

/**
 * What the shell has to tell beside the page. It may cover one only for a task that was read, is this person's own, and
 * can be done where its button leads.
 */
export function TopStrip({ label, action, onAct, onClose, children }: TopStripProps) {
  return (
    <aside className="shell-strip" aria-label={label}>
      <span role="status">{children}</span>
      <button type="button" onClick={onAct}>
        {action}
      </button>
      {onClose && (
        <button type="button" aria-label="关闭提示" onClick={onClose}>
          <X size={18} strokeWidth={1.6} aria-hidden />
        </button>
      )}
    </aside>
  );
}
