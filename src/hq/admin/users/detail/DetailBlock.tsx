import { type ReactNode, useId } from 'react';

interface DetailBlockProps {
  title: string;
  badge?: ReactNode;
  isFlagged?: boolean;
  children?: ReactNode;
}

export function DetailBlock({ title, badge, isFlagged, children }: DetailBlockProps) {
  const titleId = useId();
  return (
    <section className={isFlagged ? 'user-block is-flagged' : 'user-block'} aria-labelledby={titleId}>
      <header>
        <h4 id={titleId}>{title}</h4>
        {badge}
      </header>
      {children}
    </section>
  );
}

/** A line of a short list: what it is, what is known of it, and how it stands. */
export function DetailRow({ title, badge, children }: { title: string; badge?: ReactNode; children?: ReactNode }) {
  return (
    <li className="user-row">
      <div>
        <strong>{title}</strong>
        {children}
      </div>
      {badge}
    </li>
  );
}
