/*
 * Renders rows of icon, title and text; with a heading above them the titles go from h2 to h3, so
 * they stay below it in the outline.
 */
import type { LucideIcon } from 'lucide-react';
import type { ReactNode } from 'react';
import './infoRows.css';

export type InfoRow = readonly [icon: LucideIcon, title: string, text: ReactNode];

/**
 * Titles are the React keys, so they must differ within a list.
 */
export function InfoRows({ heading, rows }: { heading?: string; rows: readonly InfoRow[] }) {
  const Title = heading ? 'h3' : 'h2';
  return (
    <section className="info-rows">
      {heading && <h2 className="info-heading">{heading}</h2>}
      {rows.map(([Icon, title, text]) => (
        <div key={title}>
          <Icon size={22} strokeWidth={1.4} aria-hidden="true" />
          <Title>{title}</Title>
          <p>{text}</p>
        </div>
      ))}
    </section>
  );
}
