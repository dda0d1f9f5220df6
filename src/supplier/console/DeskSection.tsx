import { type ComponentPropsWithoutRef, type ReactNode, useRef } from 'react';

interface DeskSectionProps extends ComponentPropsWithoutRef<'div'> {
  isShown: boolean;
  /** The long lists in it. */
  of?: unknown;
}

/**
 * Left, a section stays as it was, hidden: to drop a long list, or to build it anew, would keep the next press waiting.
 * It goes only when one of its lists has been read again.
 */
export function DeskSection({ isShown, of, children, ...box }: DeskSectionProps) {
  const kept = useRef<{ of: unknown; body: ReactNode }>({ of, body: null });
  if (isShown || kept.current.of !== of) kept.current = { of, body: isShown && children };
  return (
    <div {...box} className="kept-section" hidden={!isShown}>
      {kept.current.body}
    </div>
  );
}
