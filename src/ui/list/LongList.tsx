import { Children, type ComponentPropsWithoutRef, useDeferredValue } from 'react';
import './longList.css';

interface LongListProps extends ComponentPropsWithoutRef<'div'> {
  as?: 'div' | 'ul' | 'tbody';
  /** About as many entries as a window shows. */
  first?: number;
}

/** Its first entries are there with the press that opens it. The rest follows at once, but keeps no press or key waiting. */
export function LongList({ as: List = 'div', first = 12, className = '', children, ...list }: LongListProps) {
  const isWhole = useDeferredValue(true, false);
  const entries = Children.toArray(children);
  return (
    <List {...(list as object)} className={`long-list ${className}`.trim()}>
      {isWhole ? entries : entries.slice(0, first)}
    </List>
  );
}
