import { useEffect, useState } from 'react';
import { isTextField } from '#ui/browser/isTextField.ts';

const LOOK_EVERY_MS = 500;

const isWriting = () => isTextField(document.activeElement);

/**
 * For a dialog that comes up by itself, and would take the next characters from who is writing then. It waits until
 * the second look at which nobody is: a press on the button beside the field must still arrive there.
 */
export function useWaitForWriter() {
  const [isWaiting, setWaiting] = useState(isWriting);
  useEffect(() => {
    if (!isWaiting) return;
    let hasLeft = false;
    const timer = setInterval(() => {
      if (hasLeft && !isWriting()) setWaiting(false);
      hasLeft = !isWriting();
    }, LOOK_EVERY_MS);
    return () => clearInterval(timer);
  }, [isWaiting]);
  return { isWaiting, stopWaiting: () => setWaiting(false) };
}
