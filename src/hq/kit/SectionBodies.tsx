import {
  type ComponentType,
  createContext,
  memo,
  useContext,
  useDeferredValue,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';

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
  // The press only hides the section before: to drop a long one would keep the next waiting.
  const left = useDeferredValue(active);
  return opened.map((id) => {
    const { Body, stays }: SectionBody = table[id];
    if (id !== active && id !== left && !stays) return null;
    return <Section key={id} Body={Body} isShown={id === active} />;
  });
}

/**
 * A section that stayed is there with the press, as it was left: its body isn't drawn again for it. What it does on
 * being shown or hidden follows.
 */
const Section = memo(({ Body, isShown }: { Body: ComponentType; isShown: boolean }) => {
  const body = useMemo(() => <Body />, [Body]);
  return (
    <div className="kept-section" hidden={!isShown}>
      <IsShown value={useDeferredValue(isShown)}>{body}</IsShown>
    </div>
  );
});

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
