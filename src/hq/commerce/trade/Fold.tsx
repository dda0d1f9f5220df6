import { ChevronRight } from 'lucide-react';
import type { ReactNode } from 'react';

/** Closed at first. What it holds stays alive while it is folded, with what was typed there. */
export function Fold({ title, children }: { title: string; children: ReactNode }) {
  return (
    <details className="trade-fold">
      <summary>
        <ChevronRight size={16} aria-hidden />
        {title}
      </summary>
      <div className="hq-stack">{children}</div>
    </details>
  );
}
