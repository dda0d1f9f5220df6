/** Each reads anew what the page shows. */
export const shownReads = new Set<() => void>();

/** When something has changed that this page's own writes don't know of: one of a screen that was left, or of the gate. */
export function readPageAnew(): void {
  for (const readAnew of shownReads) readAnew();
}
