import type { ReactNode } from 'react';
import './paper.css';

interface PageStatusProps {
  kind: 'loading' | 'failed' | 'empty';
  title?: string;
  text?: string;
  onRetry?: () => void;
  /** Further ways out, as `.paper-button`s. */
  children?: ReactNode;
}

/** Stands in place of what isn't there: not yet, not this time, or not at all. */
export function PageStatus({ kind, title, text, onRetry, children }: PageStatusProps) {
  return (
    <div className={`paper-status is-${kind}`} role={kind === 'failed' ? 'alert' : 'status'}>
      {title && <strong>{title}</strong>}
      {text && <p>{text}</p>}
      {(onRetry || children) && (
        <div>
          {onRetry && (
            <button type="button" className="paper-button is-primary" onClick={() => onRetry()}>
              重新加载
            </button>
          )}
          {children}
        </div>
      )}
    </div>
  );
}
