import type { Location, NavigateFunction, NavigateOptions } from 'react-router';
import { isRecord, listOf, recordOf, type ServerRecord, textOf } from './serverValues.ts';

/** Screens that open another one for a while get their user back to exactly where they came from. */

type Place = Pick<Location, 'pathname' | 'search' | 'hash'> & { state?: unknown };

const ACCOUNT_PATH = '/guest/me';
/** Stands in where the browser only takes whole addresses. */
const ANY_SITE = 'https://client.invalid';

export function locationPath(location: Place | null | undefined, fallback = ''): string {
  if (!location) return fallback;
  const { pathname = '', search = '', hash = '' } = location;
  return pathname.trim() + search + hash || fallback;
}

/** The navigation state that leads back to the screen at `location`. */
export function buildReturnState(location: Place | null | undefined, extra: ServerRecord = {}): ServerRecord {
  const returnTo = locationPath(location);
  const returnState = location?.state;
  return { ...(returnTo && { returnTo }), ...(isRecord(returnState) && { returnState }), ...extra };
}

/** A path as the browser will read it: dots resolved, backslashes taken for slashes. */
export function resolvePath(path: string): string {
  return locationPath(new URL(path, ANY_SITE));
}

/** The path itself when it stays inside this client; else null. */
export function pathInsideClient(path: unknown): string | null {
  // "/\evil.example" and "/<tab>/evil.example" are another site to a browser, "/.//evil.example" becomes one.
  if (typeof path !== 'string' || !/^\/(?![/\\])[^\t\r\n]*$/.test(path)) return null;
  return resolvePath(path).startsWith('//') ? null : path;
}

/** The place of the current entry among those that the router made in this run. */
export const historyIndex = (): number => Number(recordOf(window.history.state).idx) || 0;

/** Where the entries up to the current one lead, which the browser doesn't tell. Each entry holds it for a reload. */
let addresses: readonly unknown[] | undefined;

/** To be told of every location before its screen can be used. */
export function noteEntry(location: Place): void {
  const entry = recordOf(window.history.state);
  const known = (addresses ?? listOf(entry.addresses)).slice(0, historyIndex());
  known[historyIndex()] = locationPath(location);
  addresses = known;
  try {
    window.history.replaceState({ ...entry, addresses }, '');
  } catch {
    // Safari takes only so many changes in half a minute. Then a reload alone forgets what lies below.
  }
}

/** The address may say more in its query than the path does. */
function isAt(address: unknown, path: string): boolean {
  if (typeof address !== 'string') return false;
  const [there, wanted] = [new URL(address, ANY_SITE), new URL(path, ANY_SITE)];
  const isQueried = [...wanted.searchParams].every(([name, value]) => there.searchParams.get(name) === value);
  return there.pathname === wanted.pathname && isQueried;
}

/** How far below the current entry the nearest one of a page lies; 0 without any. */
function stepsBackTo(...paths: string[]): number {
  const below = (addresses ?? []).slice(0, historyIndex());
  const index = below.findLastIndex((address) => paths.some((path) => isAt(address, path)));
  return index < 0 ? 0 : historyIndex() - index;
}

/**
 * Leads to a page that is named, not just "back". When it lies below in the history, that is a step back to it, as its
 * own back button would otherwise lead here again. It finds `state` in its entry either way. Of a page that has
 * several addresses, the first is the one to open.
 */
export function returnToPage(
  navigate: NavigateFunction,
  page: string | readonly [string, ...string[]],
  options: NavigateOptions = {},
): void {
  const [path, ...others] = typeof page === 'string' ? [page] : page;
  const steps = stepsBackTo(path, ...others);
  if (steps && options.state) addOnArrival(navigate, recordOf(options.state));
  if (steps) navigate(-steps);
  else navigate(path, options);
}

/** The entry's own state is only known once the step has been taken. */
function addOnArrival(navigate: NavigateFunction, state: ServerRecord): void {
  const add = () => {
    const { usr } = recordOf(window.history.state);
    navigate(locationPath(window.location), { replace: true, state: { ...recordOf(usr), ...state } });
  };
  window.addEventListener('popstate', add, { once: true });
}

function canGoBack(): boolean {
  if (typeof window === 'undefined') return false;
  // The router counts its own entries: other sites before it are nowhere to go back to.
  const { idx } = recordOf(window.history.state);
  return typeof idx === 'number' ? idx > 0 : window.history.length > 1;
}

export interface ReturnTarget {
  path: string;
  state?: ServerRecord;
}

/** "Back" is where one came from: the page below in the history. Only without one does it lead to `fallback`. */
export function goBackOrFallback(navigate: NavigateFunction, fallback: string | ReturnTarget = ACCOUNT_PATH): void {
  const { path, state } = typeof fallback === 'string' ? { path: fallback } : fallback;
  if (canGoBack()) navigate(-1);
  else navigate(path, { replace: true, state });
}

/** Where the screen at `location` was opened from, as far as its navigation state tells. */
export function returnTargetOf(location: Place): { returnTo: string | null; returnState?: ServerRecord } {
  const { returnTo, returnState } = recordOf(location.state);
  return { returnTo: pathInsideClient(textOf(returnTo).trim()), ...(isRecord(returnState) && { returnState }) };
}

/** As `goBackOrFallback`, for a page that may have been told where it leads back to: a chain to where that began. */
export function goBackToReturnTarget(
  navigate: NavigateFunction,
  location: Place,
  fallback?: string | ReturnTarget,
): void {
  const { returnTo, returnState } = returnTargetOf(location);
  const isElsewhere = returnTo !== null && returnTo !== locationPath(location);
  const steps = isElsewhere ? stepsBackTo(returnTo) : 0;
  if (steps) navigate(-steps);
  else goBackOrFallback(navigate, isElsewhere ? { path: returnTo, state: returnState } : fallback);
}

/** The settings that an order may ask for: the verified name, and the addresses. */
export const IDENTITY_PATH = '/guest/settings?panel=security';
export const ADDRESSES_PATH = '/guest/settings?panel=address';
