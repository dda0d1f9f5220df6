import { ChevronRight } from 'lucide-react';
import { type ReactNode, useDeferredValue } from 'react';

/** Closed at first. What it holds stays alive while it is folded, with what was typed there. */
export function Fold({ title, children }: { title: string; children: ReactNode }) {
  // It follows at once, but keeps no press waiting that opens the page.
  const isDrawn = useDeferredValue(true, false);
  return (
    <details className="trade-fold">
      <summary>
        <ChevronRight size={16} aria-hidden />
        {title}
      </summary>
      <div className="hq-stack">{isDrawn && children}</div>
    </details>
  );
}
