/** The ref of a message that appears far from what was pressed: on a small phone it would go unseen. */
export function bringIntoView(message: HTMLElement | null): void {
  message?.scrollIntoView?.({ block: 'nearest', behavior: 'smooth' });
}
