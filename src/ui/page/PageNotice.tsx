import type { ReactNode } from 'react';
import './paper.css';

interface PageNoticeProps {
  tone?: 'error' | 'success' | 'info';
  /** A link or a button. */
  action?: ReactNode;
  children: ReactNode;
}

/** One line about what has just happened; nothing without words. */
export function PageNotice({ tone = 'error', action, children }: PageNoticeProps) {
  if (!children) return null;
  return (
    <div className={`paper-notice is-${tone}`} role={tone === 'error' ? 'alert' : 'status'}>
      <p>{children}</p>
      {action}
    </div>
  );
}
