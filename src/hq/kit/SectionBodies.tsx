import { type ComponentType, createContext, memo, useContext, useEffect, useRef, useState } from 'react';

export interface SectionBody {
  Body: ComponentType;
  /** Once opened it stays, hidden, with what was typed and chosen in it. */
  stays?: boolean;
}

const IsShown = createContext(true);

/** The section of the table that is open. */
export function SectionBodies<Id extends string>({ table, active }: { table: Record<Id, SectionBody>; active: Id }) {
  const [opened, setOpened] = useState<Id[]>([active]);
  if (!opened.includes(active)) setOpened([...opened, active]);
  return opened.map((id) => {
    const { Body, stays }: SectionBody = table[id];
    if (id !== active && !stays) return null;
    return <Section key={id} Body={Body} isShown={id === active} />;
  });
}

/** A `memo`, as a section that is and stays hidden may hold a long list. */
const Section = memo(({ Body, isShown }: { Body: ComponentType; isShown: boolean }) => (
  <div hidden={!isShown}>
    <IsShown value={isShown}>
      <Body />
    </IsShown>
  </div>
));

export const useIsSectionShown = () => useContext(IsShown);

/** For a section that stays: each time that the operator comes back to it. */
export function useOnReturn(work: () => unknown) {
  const isShown = useIsSectionShown();
  const wasShown = useRef(isShown);
  useEffect(() => {
    if (isShown && !wasShown.current) work();
    wasShown.current = isShown;
  });
}
