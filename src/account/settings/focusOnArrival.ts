/** The ref of an editor that opens inside the page: it comes into view with the focus, which returns when it closes. */
export function focusOnArrival(editor: HTMLElement | null) {
  const opener = document.activeElement;
  editor?.focus({ preventScroll: true });
  editor?.scrollIntoView?.({ block: 'nearest', behavior: 'smooth' });
  return () => {
    // What opened it may be hidden until this drawing is over.
    if (opener instanceof HTMLElement) queueMicrotask(() => document.activeElement === document.body && opener.focus());
  };
}
