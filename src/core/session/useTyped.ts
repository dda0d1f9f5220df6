import { useCallback, useEffect, useMemo, useReducer, useState } from 'react';
import type { WriteOutcome } from '#core/data/useWrite.ts';
import { isSame } from '#core/isSame.ts';
import { isRecord, listOf, recordOf, textOf } from '#core/serverValues.ts';
import { tabStorage } from '#platform/storage.ts';
import { currentUserId } from './ownState.ts';
import { useAuthStore } from './sessionStore.ts';

/** What one person has typed into one form about one record. It stands beside the page. */
interface Sheet<Value> {
  initial: Value;
  value: Value;
  isUnsaved(value: Value): boolean;
  isKept?(value: Value): boolean;
  outlastsReload?: boolean;
  textsOf?(value: Value): Value;
  /** It comes from the page before, and no form has shown it yet. */
  isRestored?: boolean;
  isSending: boolean;
  /** Each draws a form anew that shows it. */
  shownBy: Set<() => void>;
}

/** By writer, form and record, a line for each. A visitor's writer is empty. */
const sheets = new Map<string, Sheet<unknown>>();

type Place = [] | [form: string, about: string];

const isAt = (key: string, place: Place) => key.endsWith(['', ...place].join('\n'));

/** When its writer signs out. What a visitor has typed goes, too; what waits for somebody else's next login stays. */
export function forgetTyped(writerId: string): void {
  for (const key of sheets.keys()) if (key.startsWith(`${writerId}\n`) || key.startsWith('\n')) sheets.delete(key);
}

/** When an order was paid, or a record is gone: what was typed about it means nothing any more. */
export const dropTyped = (writerId: string, form: string, about: string) =>
  void sheets.delete([writerId, form, about].join('\n'));

/** As a page that is loaded anew. */
export const forgetAllTyped = () => sheets.clear();

/**
 * Whether a reload of any page would lose something; with a form and a record, something that was typed there. While
 * nobody is signed in, its writer may be about to be.
 */
export function holdsTyped(...place: Place): boolean {
  const writer = currentUserId() && `${currentUserId()}\n`;
  const isMeant = (sheet: Sheet<unknown>) => place.length > 0 || !sheet.outlastsReload;
  return [...sheets].some(
    ([key, sheet]) => key.startsWith(writer) && isAt(key, place) && isMeant(sheet) && sheet.isUnsaved(sheet.value),
  );
}

const TAB_KEY = 'brisel:typed';
/** Until it is loaded anew, or woken by a step back. Meanwhile others go on with what the tab holds. */
let isLeft = false;

/** Only while nobody sees the page: it may be on its way to the cashier, be reloaded, or be dropped by a phone. */
function keepInTab({ type }: Event) {
  if (isLeft) return;
  isLeft = type === 'pagehide';
  const isUnseen = type !== 'visibilitychange' || document.visibilityState === 'hidden';
  const kept = [...sheets]
    .filter(([, sheet]) => isUnseen && (sheet.outlastsReload || sheet.textsOf) && isWaiting(sheet))
    .map(([key, { value, initial, textsOf }]) => [key, textsOf ? textsOf(value) : value, initial]);
  tabStorage.write(TAB_KEY, kept.length > 0 ? JSON.stringify(kept) : null);
}

export function restoreTyped(): void {
  isLeft = false;
  for (const [key, sheet] of sheets) if (sheet.outlastsReload && !sheet.shownBy.size) sheets.delete(key);
  for (const [name, value, initial] of listOf(tabStorage.readJson(TAB_KEY)).map(listOf)) {
    const key = textOf(name);
    // A form on a woken page stands as it was left, and an application's files are in no tab.
    if (sheets.has(key)) continue;
    const restored = { outlastsReload: true, isRestored: true, isSending: false };
    sheets.set(key, { initial, value, isUnsaved: () => true, shownBy: new Set(), ...restored });
  }
  tabStorage.write(TAB_KEY, null);
}

/** Lets the browser ask before a reload. */
function holdPage(event: BeforeUnloadEvent): void {
  event.preventDefault();
  // Chromium before 119 asks for this alone.
  event.returnValue = true;
}

const askBeforeReload = (event: BeforeUnloadEvent) => holdsTyped() && holdPage(event);

/** Whether somebody whose session has run out finds something in that form after the login. */
export const waitsForLogin = (form: string): boolean =>
  !currentUserId() && [...sheets.keys()].some((key) => !key.startsWith('\n') && isAt(key, [form, '']));

const isWaiting = (sheet: Sheet<unknown>) => (sheet.isKept ?? sheet.isUnsaved)(sheet.value);
const isNeeded = (sheet: Sheet<unknown>) => sheet.shownBy.size > 0 || sheet.isSending || isWaiting(sheet);

function letGo(key: string, sheet: Sheet<unknown>): void {
  if (!isNeeded(sheet) && sheets.get(key) === sheet) sheets.delete(key);
}

/** The third that `useTyped` gives. */
export type Sending = ReturnType<typeof useTyped>[2];

interface TypedOptions<Value> {
  /** The record that it is typed about. */
  about?: string;
  /** What is worth keeping, and a question before a reload. Without it, all that doesn't read like `initial`. */
  isUnsaved?: (value: Value) => boolean;
  /** What is there again, where that is more than is unsaved. */
  isKept?: (value: Value) => boolean;
  /** For plain texts without a secret: they wait in the tab's own storage meanwhile, and need no question. */
  outlastsReload?: boolean;
  /** Where there is more than that: what of it may wait there. */
  textsOf?: (value: Value) => Value;
}

/** What was typed last goes first, field by field; what its form began with wasn't typed. */
export function laidOver(before: unknown, last: unknown, initial: unknown): unknown {
  if (isSame(last || null, initial || null)) return before;
  if (!isRecord(before) || !isRecord(last) || last.constructor !== Object) return last;
  const members = Object.entries(last).map(([name, value]) => [
    name,
    laidOver(before[name], value, recordOf(initial)[name]),
  ]);
  return { ...before, ...Object.fromEntries(members) };
}

/** What a visitor has typed belongs to who signs in next. */
function handOver(userId: string) {
  for (const [key, sheet] of [...sheets]) {
    if (!userId || !key.startsWith('\n')) continue;
    sheets.delete(key);
    if (!isWaiting(sheet)) continue;
    const own = sheets.get(userId + key);
    if (own) own.value = laidOver(own.value, sheet.value, sheet.initial);
    else sheets.set(userId + key, sheet);
  }
}

useAuthStore.subscribe((_, before) => before.user || handOver(currentUserId()));

if (typeof window !== 'undefined') {
  restoreTyped();
  // Its writer may have signed in in another tab.
  handOver(currentUserId());
  // A step back wakes the other page before this one hears that it is left.
  window.addEventListener('beforeunload', keepInTab);
  window.addEventListener('pagehide', keepInTab);
  window.addEventListener('pageshow', () => isLeft && restoreTyped());
  document.addEventListener('visibilitychange', keepInTab);
}

/**
 * As `useState`, for what somebody types into `form`. It is there again for who comes back, be it that the form was
 * closed, its page was left or the session ran out, until it was sent or is set back, or its writer signs out. An answer
 * that arrives late can still change it.
 *
 * For texts: what decides money, dates or who somebody is goes with its page, in a `useState`. What one press sends
 * waits as a whole or not at all.
 *
 * `send` takes the write that sends it. After a success the form begins afresh, unless somebody has typed on meanwhile.
 */
export function useTyped<Value>(form: string, initial: Value, options: TypedOptions<Value> = {}) {
  const { about = '', isUnsaved, isKept, outlastsReload, textsOf } = options;
  const userId = useAuthStore(({ user }) => user?.id);
  // A session that runs out leaves the text where it stands.
  const [ownerId, setOwnerId] = useState(userId ?? '');
  if (userId && userId !== ownerId) setOwnerId(userId);

  const key = [ownerId, form, about].join('\n');
  // Like a state, it begins with the first `initial`.
  const sheet = useMemo(() => {
    const isChanged = (value: Value) => !isSame(value, initial);
    const blank = { initial, value: initial, isUnsaved: isChanged };
    const known = sheets.get(key) as Sheet<Value> | undefined;
    const sheet = known ?? { ...blank, isSending: false, shownBy: new Set() };
    sheets.set(key, sheet);
    if (sheet.isRestored) {
      // A newer build's form may hold more.
      const value = laidOver(initial, sheet.value, sheet.initial);
      return Object.assign(sheet, blank, { value, isRestored: false });
    }
    // One that a late answer has emptied may begin with what was stored long ago.
    return isNeeded(sheet) ? sheet : Object.assign(sheet, blank);
  }, [key]);
  if (isUnsaved) sheet.isUnsaved = isUnsaved;
  Object.assign(sheet, { isKept, outlastsReload, textsOf });

  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const { value: drawn, isSending } = sheet;
  useEffect(() => {
    window.addEventListener('beforeunload', askBeforeReload);
    // While it is developed, React closes each form once and opens it again.
    sheets.set(key, sheet);
    sheet.shownBy.add(redraw);
    // An answer may have come since the form was drawn.
    if (sheet.value !== drawn || sheet.isSending !== isSending) redraw();
    return () => {
      sheet.shownBy.delete(redraw);
      letGo(key, sheet);
    };
  }, [key, sheet]);

  const change = useCallback(
    (next: Value | ((value: Value) => Value)) => {
      const value = typeof next === 'function' ? (next as (value: Value) => Value)(sheet.value) : next;
      if (Object.is(value, sheet.value)) return;
      sheet.value = value;
      // This form may set it while it is drawn, for the first time even.
      for (const draw of new Set([redraw, ...sheet.shownBy])) draw();
    },
    [sheet],
  );

  const send = useCallback(
    async <R>(write: () => Promise<WriteOutcome<R>>): Promise<WriteOutcome<R>> => {
      if (sheet.isSending) return { status: 'locked' };
      const mark = (isSending: boolean) => {
        sheet.isSending = isSending;
        for (const draw of sheet.shownBy) draw();
      };
      const sent = sheet.value;
      mark(true);
      const outcome = await write().finally(() => mark(false));
      if (outcome.status === 'done' && sheet.value === sent) change(sheet.initial);
      letGo(key, sheet);
      return outcome;
    },
    [key, sheet, change],
  );

  return [
    drawn,
    change,
    {
      /** Also for who has left the form meanwhile and opens it again. */
      isSending,
      /** As of this moment, not of the last drawing, as is whether it is unsaved. */
      latest: () => sheet.value,
      isUnsaved: () => sheet.isUnsaved(sheet.value),
      send,
      /** For who throws away what they have typed. */
      reset: () => change(sheet.initial),
      /** What the same writer has typed in another form, about a record that is there no more. */
      forget: (form: string, about: string) => dropTyped(ownerId, form, about),
    },
  ] as const;
}
