/**
 * Scrolls to a pane whose head has been scrolled away, or stands far down, as under a list in a narrow window. One with a
 * `tabIndex` gets the focus: by keyboard it lies behind all of the list.
 */
export function scrollToPane(pane: HTMLElement | null, how?: ScrollIntoViewOptions): void {
  const top = pane?.getBoundingClientRect().top ?? 0;
  if (top < 0 || top > window.innerHeight / 2) pane?.scrollIntoView(how);
  pane?.focus({ preventScroll: true });
}
