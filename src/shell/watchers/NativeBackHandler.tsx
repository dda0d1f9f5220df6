/*
 * Turns a back press into the first step that applies: leave a text field, leave full screen,
 * dismiss the topmost dialog, offer the press to the screen, and only then navigate or minimize.
 * It also pauses media when the app goes into the background and raises a window focus event when
 * it returns. The listeners are registered anew whenever the path or query changes, because goBack
 * keeps the values of its render; focus and history are read at the press.
 */
import { useEffect } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { historyIndex } from '#core/navigation.ts';
import { isNativeAndroid, NATIVE_BACK_EVENT } from '#platform/nativeBridge.ts';
import { GUEST_FEED_PATH } from '#platform/surface.ts';
import { isTextField } from '#ui/browser/isTextField.ts';
import { DISMISS_CONTROLS, dialogOnTop } from '#ui/dialogs/useDialog.ts';

const ROOT_PATHS = ['/', '/guest/feed', '/guest/me', '/guest/map'];

/** With one of these the feed shows a region, and the account page a section, which were opened from elsewhere. */
const OPENED_VIEW = /[?&](provinceCode|section)=/;

interface BackKeySituation {
  pathname?: string;
  search?: string;
  historyIndex?: number;
  keyboardFocused?: boolean;
}

/**
 * A root path wins over the history: /guest/me minimizes even at index 3. With ?section=x it
 * counts as an opened view, which gives back at index 3 and home at index 0.
 */
export function backKeyAction({
  pathname = '/',
  search = '',
  historyIndex = 0,
  keyboardFocused = false,
}: BackKeySituation = {}) {
  if (keyboardFocused) return 'dismissKeyboard';
  if (ROOT_PATHS.includes(pathname) && !OPENED_VIEW.test(search)) return 'minimize';
  return historyIndex > 0 ? 'back' : 'home';
}

/** The shell's own dialogs don't stand in the document in the order in which they are drawn. */
function topmostDialog(): Element | undefined {
  const drawn = [...document.querySelectorAll('[role="dialog"], [aria-modal="true"]')].filter(
    (dialog) => dialog.getClientRects().length > 0,
  );
  // The layer on top counts only if it is drawn; otherwise the last drawn dialog in the document
  // is taken.
  return drawn.find((dialog) => dialog === dialogOnTop()) ?? drawn.at(-1);
}

/** In the Android shell each back press takes one step; elsewhere nothing is registered. */
export function NativeBackHandler() {
  const { pathname, search } = useLocation();
  const navigate = useNavigate();

  useEffect(() => {
    if (!isNativeAndroid()) return;
    let isTornDown = false;
    const handles: { remove: () => Promise<void> }[] = [];

    async function register() {
      const { App } = await import('@capacitor/app');

      function goBack() {
        const field = isTextField(document.activeElement) ? document.activeElement : null;
        const action = backKeyAction({
          pathname,
          search,
          historyIndex: historyIndex(),
          keyboardFocused: field !== null,
        });
        if (action === 'dismissKeyboard') return field?.blur();
        if (document.fullscreenElement) return void document.exitFullscreen();
        const dialog = topmostDialog();
        // A dialog uses up the press even if it has no dismiss control, so the page below never
        // moves.
        if (dialog) return dialog.querySelector<HTMLElement>(DISMISS_CONTROLS)?.click();
        // False means that a listener called preventDefault and has dealt with the press itself.
        if (!window.dispatchEvent(new Event(NATIVE_BACK_EVENT, { cancelable: true }))) return;
        if (action === 'back') navigate(-1);
        else if (action === 'home') navigate(GUEST_FEED_PATH, { replace: true });
        else void App.minimizeApp();
      }

      function followAppState({ isActive }: { isActive: boolean }) {
        if (isActive) return void window.dispatchEvent(new Event('focus'));
        for (const media of document.querySelectorAll<HTMLMediaElement>('video, audio')) media.pause();
      }

      for (const registration of [
        App.addListener('backButton', goBack),
        App.addListener('appStateChange', followAppState),
      ]) {
        const handle = await registration;
        // The effect may be cleaned up while a handle is still awaited. The cleanup can't see that
        // handle, so it is removed here.
        if (isTornDown) void handle.remove();
        else handles.push(handle);
      }
    }

    // Without the plugin the shell keeps its own back behaviour.
    register().catch(() => {});
    return () => {
      isTornDown = true;
      for (const handle of handles) void handle.remove();
    };
  }, [pathname, search, navigate]);

  return null;
}
