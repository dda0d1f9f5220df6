import { useLayoutEffect } from 'react';

/**
 * A pressed button loses the focus while it is disabled. It is given back in the clean-up, which runs before
 * a dialog with the outcome opens; that dialog then returns it in turn.
 */
export function useFocusAfterWait(isWaiting: boolean): void {
  useLayoutEffect(() => {
    if (!isWaiting) return;
    const pressed = document.activeElement;
    return () => {
      if (pressed instanceof HTMLElement && document.activeElement === document.body) pressed.focus();
    };
  }, [isWaiting]);
}
