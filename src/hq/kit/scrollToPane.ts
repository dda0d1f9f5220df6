/** Scrolls to a pane whose head has been scrolled away, or stands far down, as under a list in a narrow window. */
export function scrollToPane(pane: HTMLElement | null, how?: ScrollIntoViewOptions): void {
  const top = pane?.getBoundingClientRect().top ?? 0;
  if (top < 0 || top > window.innerHeight / 2) pane?.scrollIntoView(how);
}
