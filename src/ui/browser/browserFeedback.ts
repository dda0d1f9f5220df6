const hasWindow = () => typeof window !== 'undefined';

/** The browser's own dialogs; where there is no window the answer is no. */
export const browserFeedback = {
  alert(text = ''): void {
    if (hasWindow()) window.alert(text);
  },
  confirm: (text = ''): boolean => hasWindow() && window.confirm(text),
  prompt(text = '', preset = ''): string | null {
    if (!hasWindow()) return null;
    try {
      return window.prompt(text, preset);
    } catch {
      // Some web views refuse to ask.
      return preset || null;
    }
  },
};
