import { useCallback } from 'react';
import { addAnnouncer } from '#core/announce.ts';

/** What closes the dialog it stands in, for Escape and for the Android back button. */
export const DISMISS_CONTROLS =
  '[data-native-dismiss], button[aria-label="返回"], button[aria-label^="关闭"], button[aria-label^="Close "]';

const TABBABLE = 'a[href], button, input, select, textarea, video[controls], audio[controls], summary, [tabindex]';

/** The shell's dialogs come up whenever their answers arrive; the keyboard belongs to the one that is drawn on top. */
const LAYERS = { payeeTasks: -3, agreementGate: -2, urgentTasks: -1, page: 0, orderAlert: 1 };

export type DialogLayer = keyof typeof LAYERS;

interface OpenDialog {
  element: HTMLElement;
  layer: number;
  /** What had the focus before, and gets it back. */
  opener: HTMLElement | null;
}

/** By layer, then in the order of opening; the last one is on top. */
const openDialogs: OpenDialog[] = [];

export const dialogOnTop = () => openDialogs.at(-1)?.element;

/**
 * The ref that makes an element a modal dialog for as long as it is rendered:
 * `<div ref={useDialog()} role="dialog" aria-modal="true" aria-label="…">`.
 *
 * The focus goes in (to the control marked `data-autofocus`, or the first field of an area so marked, else to
 * the dialog as a whole), stays in and comes back. Escape presses the first of its `DISMISS_CONTROLS`, as the
 * Android back button does: every dialog that may be left needs one, and while that is disabled the dialog stays.
 * A `<dialog>` element is also lifted above everything else, which becomes inert.
 */
export function useDialog(layer: DialogLayer = 'page') {
  return useCallback((element: HTMLElement | null) => (element ? open(element, LAYERS[layer]) : undefined), [layer]);
}

function open(element: HTMLElement, layer: number) {
  element.tabIndex = -1;
  const focused = document.activeElement;
  const dialog: OpenDialog = { element, layer, opener: focused instanceof HTMLElement ? focused : null };
  // One that opens together with its own inner dialog is reported after it, and belongs below.
  const above = openDialogs.findIndex((other) => other.layer > layer || element.contains(other.element));
  openDialogs.splice(above < 0 ? openDialogs.length : above, 0, dialog);
  if (openDialogs.length === 1) {
    lockPage(true);
    window.addEventListener('keydown', handleKey, true);
  }
  const lower = element instanceof HTMLDialogElement ? lift(element) : undefined;
  if (!lower) answerBack();
  if (openDialogs.at(-1) === dialog) focusInside(element);
  return () => {
    lower?.();
    close(dialog);
  };
}

const dismiss = (dialog: HTMLElement | undefined) => dialog?.querySelector<HTMLElement>(DISMISS_CONTROLS)?.click();

let backWatcher: CloseWatcher | undefined;

/**
 * A phone's browser asks this before its back button leaves the page, and all that was typed on it. One stands for all
 * dialogs: a single press ends every watcher that was made since the last touch.
 */
function answerBack(): void {
  if (!window.CloseWatcher || backWatcher) return;
  backWatcher = new CloseWatcher();
  backWatcher.onclose = () => {
    backWatcher = undefined;
    const top = dialogOnTop();
    // Where nothing may be dismissed, the next press leaves.
    if (top?.querySelector(DISMISS_CONTROLS)) answerBack();
    dismiss(top);
  };
}

/** Returns what ends it. */
function lift(element: HTMLDialogElement) {
  const lifted = new AbortController();
  // A browser's back gesture closes the element and can't be refused for ever. Only its owner may close it.
  const showAgain = () => {
    if (element.open || !element.isConnected) return;
    element.showModal();
    dismiss(dialogOnTop());
  };
  element.addEventListener('close', showAgain, { signal: lifted.signal });
  element.showModal();
  const removeAnnouncer = addAnnouncer(element);
  return () => {
    removeAnnouncer();
    lifted.abort();
    element.close();
  };
}

const ENTRANCES = [
  '[data-autofocus]:is(button, input, select, textarea), [data-autofocus] :is(input, select, textarea)',
  // A long panel takes the focus itself, so that the arrow keys scroll it.
  '[data-overlay-panel]',
];

function focusInside(dialog: HTMLElement) {
  const entrance = ENTRANCES.map((selector) => dialog.querySelector<HTMLElement>(selector)).find(Boolean);
  entrance?.focus({ preventScroll: true });
  // What is proposed gives way to the first key, as in the browser's own question. What somebody has typed never does.
  if (entrance instanceof HTMLTextAreaElement && 'proposed' in entrance.dataset) entrance.select();
  if (!dialog.contains(document.activeElement)) dialog.focus({ preventScroll: true });
}

function close(dialog: OpenDialog) {
  const wasOnTop = openDialogs.at(-1) === dialog;
  const place = openDialogs.indexOf(dialog);
  openDialogs.splice(place, 1);
  for (const [index, other] of openDialogs.entries()) {
    // The button that led to one above was disabled by then, and had lost the focus to the page.
    const hasLostOpener = index >= place && other.opener === document.body;
    if (hasLostOpener || dialog.element.contains(other.opener)) other.opener = dialog.opener;
  }
  if (openDialogs.length === 0) {
    lockPage(false);
    window.removeEventListener('keydown', handleKey, true);
    backWatcher?.destroy();
    backWatcher = undefined;
  }
  if (!wasOnTop) return;
  dialog.opener?.focus({ preventScroll: true });
  const below = dialogOnTop();
  if (below && !below.contains(document.activeElement)) focusInside(below);
}

/** Before everything else on the page: what lies below must not act on the same key. */
function handleKey(event: KeyboardEvent) {
  const top = dialogOnTop();
  if (!top) return;
  if (event.key === 'Escape' && !isComposing(event)) {
    event.preventDefault();
    event.stopImmediatePropagation();
    dismiss(top);
  }
  if (event.key === 'Tab') keepFocusIn(top, event);
}

/** Then Escape belongs to the input method. Safari tells it only by the key code. */
const isComposing = (event: KeyboardEvent) => event.isComposing || event.keyCode === 229;

/** Where the focus was last. The place stays when its control is disabled or removed. */
const focusPlace = new Range();

document.addEventListener('focusin', ({ target, relatedTarget }) => {
  // A heading that takes the focus after such a loss only stands in: people go on from where they were.
  if ((target as HTMLElement).tabIndex < 0 && !relatedTarget) return;
  focusPlace.setStart(target as HTMLElement, 0);
  focusPlace.collapse(true);
});

function keepFocusIn(dialog: HTMLElement, event: KeyboardEvent) {
  const stops = [...dialog.querySelectorAll<HTMLElement>(TABBABLE)].filter(
    (element) => element.tabIndex >= 0 && !element.matches(':disabled') && element.checkVisibility?.() !== false,
  );
  const ahead = stops.filter((stop) => focusPlace.comparePoint(stop, 0) === (event.shiftKey ? -1 : 1));
  // From there the browser goes on by itself, also through the parts of a date.
  if (ahead.length > 0 && stops.some((stop) => stop === document.activeElement)) return;
  event.preventDefault();
  (ahead.length > 0 ? ahead : stops).at(event.shiftKey ? -1 : 0)?.focus();
}

/** Holds the page still; the room of its scroll bar stays, so that nothing jumps. */
function lockPage(isLocked: boolean) {
  const root = document.documentElement;
  const scrollBar = window.innerWidth - root.clientWidth;
  root.toggleAttribute('data-dialog-open', isLocked);
  root.style.paddingRight = isLocked && scrollBar > 0 ? `${scrollBar}px` : '';
}
