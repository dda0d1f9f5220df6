import { Children, type ComponentPropsWithoutRef, useDeferredValue } from 'react';
import './console.css';

/** Enough for a first look. */
const FIRST_ENTRIES = 6;

interface LongListProps extends ComponentPropsWithoutRef<'div'> {
  as?: 'div' | 'ul' | 'tbody';
}

/** Its first entries are there with the press that opens it. The rest follows at once, but keeps no press or key waiting. */
export function LongList({ as: List = 'div', className = '', children, ...list }: LongListProps) {
  const isWhole = useDeferredValue(true, false);
  const entries = Children.toArray(children);
  return (
    <List {...(list as object)} className={`long-list ${className}`.trim()}>
      {isWhole ? entries : entries.slice(0, FIRST_ENTRIES)}
    </List>
  );
}
