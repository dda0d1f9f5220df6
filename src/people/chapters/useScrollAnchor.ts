import { useEffect, useRef } from 'react';
import { prefersReducedMotion } from '#platform/prefersReducedMotion.ts';

const SETTLED_MS = 140;

/** The ref of an element that is brought to the top of the screen whenever `wish` becomes another truthy value. */
export function useScrollAnchor(wish: unknown) {
  const anchor = useRef<HTMLDivElement>(null);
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
  }, [wish]);
  return anchor;
}
