import type { ReactNode } from 'react';
import './tabs.css';
import { useChosenInSight } from './useChosenInSight.ts';

interface PageTabsProps<Id extends string> {
  /** What is chosen here, for those who can't see it. */
  label: string;
  tabs: readonly { id: Id; label: ReactNode }[];
  active: Id;
  onChoose: (id: Id) => void;
}

/** The lists of a page, of which one is open. */
export function PageTabs<Id extends string>({ label, tabs, active, onChoose }: PageTabsProps<Id>) {
  return (
    <nav ref={useChosenInSight(active)} className="paper-tabs" aria-label={label}>
      {tabs.map((tab) => (
        <button key={tab.id} type="button" aria-pressed={tab.id === active} onClick={() => onChoose(tab.id)}>
          {tab.label}
        </button>
      ))}
    </nav>
  );
}
