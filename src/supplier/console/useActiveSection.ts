import { useState } from 'react';
import { useLocation } from 'react-router';
import { type Section, type SectionId, sectionAskedBy } from './supplierConsoleView.ts';

/** The section in view: the one that the address or the supplier chose last, or the first where that one is closed. */
export function useActiveSection(sections: readonly Section[]) {
  const { key, search } = useLocation();
  const ids = sections.map(({ id }) => id);
  const occasion = [key, ...ids].join();
  const [choice, setChoice] = useState({ id: sectionAskedBy(search) ?? 'orders', occasion });

  // While drawing, not in an effect: the workbench's effects then come later, and a listing's kind wins over the tab.
  const wanted = (choice.occasion !== occasion && sectionAskedBy(search)) || choice.id;
  const first = ids[0] ?? 'agreement';
  const active = ids.includes(wanted) ? wanted : first;
  if (choice.occasion !== occasion || choice.id !== active) setChoice({ id: active, occasion });

  const choose = (id: SectionId | 'first') => setChoice((last) => ({ ...last, id: id === 'first' ? first : id }));
  return [active, choose] as const;
}
