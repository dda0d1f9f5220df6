import { type RefObject, useEffect } from 'react';
import { prefersReducedMotion } from '#platform/prefersReducedMotion.ts';

const SETTLED_MS = 140;

/** Brings an element to the top of the screen whenever `wish` becomes another truthy value. */
export function useScrollAnchor(anchor: RefObject<HTMLElement | null>, wish: unknown) {
  useEffect(() => {
    if (!wish) return;
    const scroll = () => anchor.current?.scrollIntoView({ behavior: prefersReducedMotion() ? 'auto' : 'smooth' });
    // After the frame has put a new page at its top, and again when the chapter has taken its height.
    let frame = requestAnimationFrame(() => {
      frame = requestAnimationFrame(scroll);
    });
    const timer = setTimeout(scroll, SETTLED_MS);
    return () => {
      cancelAnimationFrame(frame);
      clearTimeout(timer);
    };
  }, [anchor, wish]);
}
