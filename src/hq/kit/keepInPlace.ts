import { flushSync } from 'react-dom';

/** For a change that may close something tall above the pressed control, which stays under the pointer. */
export function keepInPlace(control: HTMLElement, change: () => void): void {
  const { top } = control.getBoundingClientRect();
  flushSync(change);
  const moved = control.getBoundingClientRect().top - top;
  if (moved) window.scrollBy({ top: moved, behavior: 'instant' });
}
