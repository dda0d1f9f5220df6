/** The browser's own notice. Where there is no window, or a web view lacks it, nothing is said. */
export function showAlert(text = ''): void {
  if (typeof window !== 'undefined') window.alert?.(text);
}
