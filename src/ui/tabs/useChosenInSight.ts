import { useEffect, useRef } from 'react';
import { prefersReducedMotion } from '#platform/prefersReducedMotion.ts';

/** The ref of what holds a row that scrolls sideways: whichever of its buttons is chosen comes to the row's middle. */
export function useChosenInSight<Holder extends HTMLElement>(choice: unknown) {
  const holder = useRef<Holder>(null);
  useEffect(() => {
    const chosen = choice ? holder.current?.querySelector('[aria-pressed="true"]') : null;
    const row = chosen?.parentElement;
    if (!chosen || !row?.scrollBy) return;
    const middleOf = (element: Element) => element.getBoundingClientRect().left + element.clientWidth / 2;
    // Not scrollIntoView: that would also move the page.
    row.scrollBy({ left: middleOf(chosen) - middleOf(row), behavior: prefersReducedMotion() ? 'auto' : 'smooth' });
  }, [choice]);
  return holder;
}
