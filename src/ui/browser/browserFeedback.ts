import { showAlert } from '#platform/showAlert.ts';

const hasWindow = () => typeof window !== 'undefined';

/** The browser's own dialogs. Where there is no window, or a web view lacks them, the answer is no. */
export const browserFeedback = {
  alert: showAlert,
  confirm: (text = ''): boolean => hasWindow() && window.confirm?.(text) === true,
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
