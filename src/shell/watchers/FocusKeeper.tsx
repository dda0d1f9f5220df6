import { useEffect } from 'react';
import { isWriting } from '#core/api/apiClient.ts';
import { isTextField } from '#ui/browser/isTextField.ts';
import { dialogOf, type FocusPlace, goOnFrom, SCREEN, stepsFrom } from './focusPlace.ts';

/** So long a button may stay disabled while nothing is being sent. Many a write begins with a read, or ends with one. */
const PATIENCE_MS = 1000;
const LONGEST_READ_MS = 10_000;
/** A new screen's heading often comes after the screen, and says more than the whole would. */
const HEADING_WAIT_MS = 3000;

const CHANGES: MutationObserverInit = {
  subtree: true,
  childList: true,
  attributeFilter: ['disabled', 'hidden', 'inert', 'open', 'class', 'style'],
};

const isSeen = (element: Element) => element.checkVisibility?.({ visibilityProperty: true }) !== false;

/** The page doesn't move, and nobody who uses a mouse sees a ring. */
function giveFocus(element: HTMLElement, hasRing: boolean) {
  const isText = element.tabIndex < 0 && !element.hasAttribute('tabindex');
  if (isText) element.tabIndex = -1;
  element.focus({ preventScroll: true, focusVisible: hasRing });
  // Left there, it would take the focus at every later press beside its controls.
  const restore = () => element.removeAttribute('tabindex');
  if (isText && document.activeElement !== element) restore();
  else if (isText) element.addEventListener('blur', restore, { once: true });
}

/**
 * A button is disabled while it works, a list hidden while it is read again, a record gone once it is decided on: each
 * time the browser drops the focus, and whoever works without a mouse would begin again at the page's top. This gives it
 * back as soon as it can be taken, or to what comes next. Whatever people or the page do with the focus stands.
 */
function keepFocus(): () => void {
  let last: FocusPlace | undefined;
  /** Has the focus until something better is there, as long as nobody goes on from it. */
  let standIn: Element | null = null;
  let usesKeys = false;
  /** Safari gives the focus to no button that is clicked, yet from a dialog one returns to it. */
  let clicked: FocusPlace | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const openers = new WeakMap<Element, FocusPlace | undefined>();
  const changes = new MutationObserver(look);

  const isLost = () => [null, document.body, standIn].includes(document.activeElement);

  function remember({ target }: Pick<FocusEvent, 'target'>) {
    if (!(target instanceof HTMLElement) || target === standIn) return;
    standIn = null;
    const steps = stepsFrom(target);
    const dialog = dialogOf({ steps });
    if (dialog && !openers.has(dialog)) openers.set(dialog, last ?? clicked);
    last = { control: target, steps, opener: dialog && openers.get(dialog) };
    changes.observe(document.body, CHANGES);
  }

  /** Who scrolls with a finger has no focus to keep, and so nobody watches the page. */
  function forget() {
    last = undefined;
    standIn = null;
    changes.disconnect();
  }

  /** From here on, somebody is where they were led. */
  function settle() {
    const target = standIn;
    standIn = null;
    remember({ target });
  }

  /** Soon, so that whoever else wants the focus has taken it. */
  function look() {
    if (!last || !isLost()) return;
    last.lostAt ??= performance.now();
    if (standIn === document.activeElement && isLostFor(LONGEST_READ_MS)) return settle();
    timer ??= setTimeout(goOn);
  }

  const isLostFor = (ms: number) => performance.now() - (last?.lostAt ?? 0) > ms;

  function goOn() {
    timer = undefined;
    const target = last && isLost() && goOnFrom(last);
    if (!last || !target || target === document.activeElement) return;
    if (target.matches(SCREEN) && !target.ariaLabel && !isLostFor(HEADING_WAIT_MS)) {
      timer = setTimeout(goOn, 100);
      return;
    }
    const isTyped = isTextField(target);
    if (isTyped && window.matchMedia?.('(pointer: coarse)').matches) return;
    standIn = target === last.control ? null : target;
    giveFocus(target, usesKeys || isTyped);
    if (target.matches(':disabled')) void waitFor(last);
  }

  async function waitFor(place: FocusPlace) {
    if (place.isOver !== undefined) return;
    place.isOver = false;
    for (let quietMs = 0; quietMs < PATIENCE_MS; quietMs = isWriting() ? 0 : quietMs + 100) {
      await new Promise((resolve) => setTimeout(resolve, 100));
    }
    place.isOver = true;
    look();
  }

  /**
   * A control that could have kept it was left on purpose: by a press beside all others, or to close the keyboard.
   * A stand-in never is, as any press there settles: the page has moved it.
   */
  function leave({ target, relatedTarget }: FocusEvent) {
    if (relatedTarget || target === standIn || !(target instanceof HTMLElement)) return;
    queueMicrotask(() => {
      const couldKeep = target.isConnected && !target.matches(':disabled, [inert] *') && isSeen(target);
      if (isLost() && couldKeep) forget();
      look();
    });
  }

  function press(event: Event) {
    usesKeys = event instanceof KeyboardEvent;
    if (standIn && standIn === document.activeElement) return settle();
    if (!last || !isLost()) return;
    // Who presses elsewhere while a button works has moved on.
    if (!(event instanceof KeyboardEvent)) return forget();
    // From a list that is still hidden, Tab would lead to the page's top.
    const target = event.key === 'Tab' && !isLostFor(LONGEST_READ_MS) && goOnFrom(last);
    if (target && !isSeen(target)) event.preventDefault();
  }

  function click({ target }: MouseEvent) {
    const control = target instanceof Element && target.closest<HTMLElement>('a[href], button, summary');
    clicked = control && isLost() ? { control, steps: stepsFrom(control) } : undefined;
  }

  const listening = new AbortController();
  const options = { capture: true, signal: listening.signal };
  document.addEventListener('focusin', remember, options);
  document.addEventListener('focusout', leave, options);
  document.addEventListener('keydown', press, options);
  document.addEventListener('pointerdown', press, options);
  document.addEventListener('click', click, options);
  // Somebody may have begun before this was fetched.
  if (!isLost()) remember({ target: document.activeElement });
  return () => {
    listening.abort();
    forget();
    clearTimeout(timer);
  };
}

export function FocusKeeper() {
  useEffect(keepFocus, []);
  return null;
}
