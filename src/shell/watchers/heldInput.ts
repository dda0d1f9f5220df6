import { holdsTyped } from '#core/session/useTyped.ts';

/** What people write or pick a file for; a search or a choice is soon made again. */
const WRITTEN = 'textarea, input:not([type="search"], [type="checkbox"], [type="radio"], [type="range"])';
const writtenFields = new Set<HTMLInputElement>();

window.addEventListener('input', ({ target }) => {
  if (target instanceof Element && target.matches(WRITTEN)) writtenFields.add(target as HTMLInputElement);
});

/**
 * In a field that still stands there, in a form that was left, or in one that keeps more than its fields show: a reload
 * would lose it.
 */
export function holdsInput(): boolean {
  for (const field of writtenFields) if (!field.isConnected || !field.value) writtenFields.delete(field);
  return writtenFields.size > 0 || holdsTyped() || document.querySelector('[data-holds-input]') !== null;
}
