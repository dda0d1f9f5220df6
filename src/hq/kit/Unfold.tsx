import { type ReactNode, useState } from 'react';
import './kit.css';

interface UnfoldProps {
  title: string;
  children: ReactNode;
}

/** What must be read before a decision, and is too long for a card. It is drawn once it has been opened. */
export function Unfold({ title, children }: UnfoldProps) {
  const [isOpened, setOpened] = useState(false);
  return (
    <details className="hq-unfold" onToggle={({ currentTarget }) => currentTarget.open && setOpened(true)}>
      <summary>{title}</summary>
      {isOpened && <div className="console-inset">{children}</div>}
    </details>
  );
}
