import { useEffect } from 'react';
import { writesSettled } from '#core/api/apiClient.ts';

/** What people take for the one thing that they are at. */
const RECORD = 'article:not(:has(h1)), li, tr';
const SECTION = 'section, form, fieldset, aside, [role="tabpanel"]';
const DIALOG = 'dialog, [role="dialog"], [role="alertdialog"]';
const SCREEN = 'main';
const HEADING = 'h1, h2, h3, h4, legend';
/** With the focus, these open a phone's keyboard. */
const TYPED = 'textarea, input:not([type="checkbox"], [type="radio"], [type="range"], [type="file"])';

interface Place {
  control: HTMLElement;
  /** The control and all that it stands in, up to its dialog or the page. */
  steps: readonly { element: Element; index: number; next: Element | null }[];
  /** What the dialog was opened from. */
  opener?: Place;
  /** The control stays disabled, as an empty form's does. */
  isOver?: boolean;
}

/** What waits behind `visibility: hidden`, as lists do that are read again, counts as drawn. */
const isDrawn = (element: Element) => element.isConnected && element.checkVisibility?.() !== false;

function stepsFrom(control: Element): Place['steps'] {
  const steps = [];
  for (let element: Element | null = control; element; element = element.parentElement) {
    const index = [...(element.parentElement?.children ?? [])].indexOf(element);
    steps.push({ element, index, next: element.nextElementSibling });
    if (element.matches(DIALOG)) break;
  }
  return steps;
}

const startOf = (area: HTMLElement | null) =>
  [...(area?.querySelectorAll<HTMLElement>(HEADING) ?? [])].find(isDrawn) ?? area;

/** Where somebody goes on who was there; null while the next screen is on its way. */
function nextAfter({ control, steps, opener, isOver }: Place): HTMLElement | null {
  if (isDrawn(control)) return isOver ? control.parentElement : control;
  const record = steps.find(({ element }) => element.matches(RECORD));
  // Decided on, it may also have been moved to where the finished ones stand. Then the next in turn is its old neighbour.
  const isGone = record?.element.nextElementSibling !== record?.next;
  if (isGone && record?.next?.matches(RECORD) && isDrawn(record.next)) return record.next as HTMLElement;
  const screen = startOf(document.querySelector<HTMLElement>(SCREEN));
  const left = steps.findIndex(({ element }) => isDrawn(element));
  const home = steps[left]?.element;
  if (!home) return opener ? nextAfter(opener) : screen;
  const gone = steps.slice(0, left);
  if (gone.some(({ element }) => element.matches(SCREEN))) return screen;

  if (gone.some(({ element }) => element.matches(RECORD))) {
    // What stands in its place in a list that was drawn anew; after the last, the one before.
    let heir: Element | undefined = home;
    for (const { index } of gone.toReversed()) {
      heir = heir?.children[index] ?? heir?.lastElementChild ?? undefined;
      if (heir?.matches(RECORD)) return heir as HTMLElement;
    }
  }
  const around = home.closest<HTMLElement>([RECORD, SECTION, DIALOG].join());
  return around?.matches(RECORD) ? around : (startOf(around) ?? screen);
}

/** So long a button may stay disabled once all that was sent is answered. */
const PATIENCE_MS = 1000;
const LONGEST_READ_MS = 10_000;
/** A new screen's heading often comes after the screen, and says more than the whole would. */
const HEADING_WAIT_MS = 3000;

const LOSES_FOCUS = ['disabled', 'hidden', 'inert', 'open', 'class', 'style'];

const isSeen = (element: Element) => element.checkVisibility?.({ visibilityProperty: true }) !== false;

/**
 * A button is disabled while it works, a list hidden while it is read again, a record gone once it is decided on: each
 * time the browser drops the focus, and whoever works without a mouse would begin again at the page's top. This gives it
 * back as soon as it can be taken, or to what comes next. Whatever people or the page do with the focus stands.
 */
function keepFocus(): () => void {
  let last: Place | undefined;
  let waited: Place | undefined;
  let usesKeys = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const openers = new WeakMap<Element, Place | undefined>();
  let lostAt = 0;
  const changes = new MutationObserver(look);
  const isLost = () => document.activeElement === document.body || !document.activeElement;

  function remember({ target }: FocusEvent) {
    if (!(target instanceof HTMLElement)) return;
    const steps = stepsFrom(target);
    const dialog = steps.at(-1)?.element;
    if (dialog?.matches(DIALOG) && !openers.has(dialog)) openers.set(dialog, last);
    last = { control: target, steps, opener: dialog && openers.get(dialog) };
    changes.observe(document.body, { subtree: true, childList: true, attributeFilter: LOSES_FOCUS });
  }

  /** Who scrolls with a finger has no focus to keep, and so nobody to watch the page. */
  function forget() {
    last = undefined;
    changes.disconnect();
  }

  function goOn() {
    timer = undefined;
    if (!last || !isLost()) return;
    const target = nextAfter(last);
    if (target?.matches(SCREEN) && performance.now() - lostAt < HEADING_WAIT_MS) {
      timer = setTimeout(goOn, 100);
      return;
    }
    const isTyped = target?.matches(TYPED);
    if (!target || (isTyped && window.matchMedia?.('(pointer: coarse)').matches)) return;
    const isPlain = target.tabIndex < 0 && !target.hasAttribute('tabindex');
    if (isPlain) target.tabIndex = -1;
    target.focus({ preventScroll: true, focusVisible: usesKeys || isTyped });
    // Left there, it would take the focus from every later press beside its controls.
    const restore = () => target.removeAttribute('tabindex');
    if (isPlain && isLost()) restore();
    else if (isPlain) target.addEventListener('blur', restore, { once: true });
    if (isLost() && target.matches(':disabled')) void waitFor(last);
  }

  async function waitFor(place: Place) {
    if (waited === place) return;
    waited = place;
    await writesSettled();
    await new Promise((resolve) => setTimeout(resolve, PATIENCE_MS));
    place.isOver = place.control.matches(':disabled');
    waited = undefined;
    look();
  }

  function look() {
    if (last && isLost()) timer ??= setTimeout(goOn);
  }

  /** A control that could have kept it was left on purpose: by a press beside all others, or to close the keyboard. */
  function leave({ target, relatedTarget }: FocusEvent) {
    if (relatedTarget || !(target instanceof HTMLElement)) return;
    queueMicrotask(() => {
      const couldKeep = target.isConnected && !target.matches(':disabled, [inert] *') && isSeen(target);
      if (isLost() && couldKeep) forget();
      lostAt = performance.now();
      look();
    });
  }

  function isBeingRead(): boolean {
    const target = last && nextAfter(last);
    return Boolean(target && !isSeen(target)) && performance.now() - lostAt < LONGEST_READ_MS;
  }

  function press(event: Event) {
    usesKeys = event.type === 'keydown';
    if (!last || !isLost()) return;
    // Who presses elsewhere while a button works has moved on.
    if (!usesKeys) forget();
    // From a list that is still hidden, Tab would lead to the page's top.
    else if ((event as KeyboardEvent).key === 'Tab' && isBeingRead()) event.preventDefault();
  }

  const listening = new AbortController();
  const options = { capture: true, signal: listening.signal };
  document.addEventListener('focusin', remember, options);
  document.addEventListener('focusout', leave, options);
  document.addEventListener('keydown', press, options);
  document.addEventListener('pointerdown', press, options);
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
