import { Children, type ComponentPropsWithoutRef, useDeferredValue } from 'react';
import { useOldPlace } from './useOldPlace.ts';

interface PlacedListProps extends ComponentPropsWithoutRef<'div'> {
  as?: 'div' | 'ul';
  /** At least as many entries as a window shows. */
  first?: number;
}

/**
 * A `LongList` for a page to which people come back: each entry has its true height, so that they find their place.
 * Draw it once its entries are known.
 */
export function PlacedList({ as: List = 'div', first = 8, children, ...list }: PlacedListProps) {
  const isWhole = useDeferredValue(true, useOldPlace());
  const entries = Children.toArray(children);
  return <List {...(list as object)}>{isWhole ? entries : entries.slice(0, first)}</List>;
}
