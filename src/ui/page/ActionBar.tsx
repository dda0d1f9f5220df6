import type { ReactNode } from 'react';
import './paper.css';

/** The last row of a `.paper-page`: it stays in reach of the thumb, as wide as the page's column. */
export function ActionBar({ className = '', children }: { className?: string; children: ReactNode }) {
  return <div className={`paper-action-bar ${className}`.trim()}>{children}</div>;
}
