/*
 * Lays out the moments of a day as an ordered list: Timeline is the list and Moment one entry, so
 * a Moment belongs inside a Timeline.
 */
import type { ReactNode } from 'react';
import { splitNodeTitle } from '#catalogue/travel/route/itinerary.ts';
import './timeline.css';

export function Timeline({ children }: { children: ReactNode }) {
  return <ol className="travel-timeline">{children}</ol>;
}

interface MomentProps {
  time: string;
  title: string;
  text: string;
  children?: ReactNode;
}

/** One moment of a day; nothing without a text. */
export function Moment({ time, title, text, children }: MomentProps) {
  // Without a text the children are dropped as well, not just the title and time.
  if (!text) return null;
  // The second half of the title gets its own element only when the split yields one.
  const [primary, secondary] = splitNodeTitle(title);
  return (
    <li>
      <p className="paper-eyebrow">{time}</p>
      <p className="travel-moment-title">
        <b>{primary}</b>
        {secondary && <span>{secondary}</span>}
      </p>
      <p className="travel-prose">{text}</p>
      {children}
    </li>
  );
}
