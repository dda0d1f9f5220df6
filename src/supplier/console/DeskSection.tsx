import { type ComponentPropsWithoutRef, useDeferredValue } from 'react';

/** The press that leaves a section only hides it: to drop a long list would keep the next section waiting. */
export function DeskSection({ isShown, children, ...box }: ComponentPropsWithoutRef<'div'> & { isShown: boolean }) {
  const left = useDeferredValue(isShown && children);
  return (
    <div {...box} hidden={!isShown}>
      {isShown ? children : left}
    </div>
  );
}
