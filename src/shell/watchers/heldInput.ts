import { holdsTyped } from '#core/session/useTyped.ts';

/** What people write or pick a file for; a search or a choice is soon made again. */
const WRITTEN = 'textarea, input:not([type="search"], [type="checkbox"], [type="radio"], [type="range"])';
/** Weakly held, as a field that has left the page would keep the whole page in memory. */
const writtenFields = new WeakSet<Element>();

window.addEventListener('input', ({ target }) => {
  if (target instanceof Element && target.matches(WRITTEN)) writtenFields.add(target);
});

/** In a field that still stands there, or in a form that waits for its writer: a reload would lose it. */
export function holdsInput(): boolean {
  const fields = document.querySelectorAll<HTMLInputElement>(WRITTEN);
  const isInField = [...fields].some((field) => field.value !== '' && writtenFields.has(field));
  return isInField || holdsTyped();
}
