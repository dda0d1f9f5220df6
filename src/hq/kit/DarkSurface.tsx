import type { ReactNode } from 'react';
import './kit.css';

/** Everything of the console kit inside it is drawn dark, dialogs included. */
export function DarkSurface({ children }: { children?: ReactNode }) {
  return <div className="console-surface console-dark">{children}</div>;
}
