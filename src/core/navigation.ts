import type { Location, NavigateFunction } from 'react-router';
import { codeOf, isRecord, recordOf, type ServerRecord, textOf } from './serverValues.ts';

/** Screens that open another one for a while get their user back to exactly where they came from. */

type Place = Pick<Location, 'pathname' | 'search' | 'hash'> & { state?: unknown };

const ACCOUNT_PATH = '/guest/me';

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
  return locationPath(new URL(path, 'https://client.invalid'));
}

/** The path itself when it stays inside this client; else null. */
export function pathInsideClient(path: unknown): string | null {
  // "/\evil.example" and "/<tab>/evil.example" are another site to a browser, "/.//evil.example" becomes one.
  if (typeof path !== 'string' || !/^\/(?![/\\])[^\t\r\n]*$/.test(path)) return null;
  return resolvePath(path).startsWith('//') ? null : path;
}

/** The place of the current entry among those that the router made in this run. */
export const historyIndex = (): number => Number(recordOf(window.history.state).idx) || 0;

function canGoBack(): boolean {
  if (typeof window === 'undefined') return false;
  // The router counts its own entries: other sites before it are nowhere to go back to.
  const { idx } = recordOf(window.history.state);
  return typeof idx === 'number' ? idx > 0 : window.history.length > 1;
}

export function goBackOrFallback(navigate: NavigateFunction, fallback = ACCOUNT_PATH): void {
  if (canGoBack()) navigate(-1);
  else navigate(fallback, { replace: true });
}

/** Where the screen at `location` was opened from, as far as its navigation state tells. */
export function returnTargetOf(location: Place): { returnTo: string | null; returnState?: ServerRecord } {
  const { returnTo, returnState } = recordOf(location.state);
  return { returnTo: pathInsideClient(textOf(returnTo).trim()), ...(isRecord(returnState) && { returnState }) };
}

export function goBackToReturnTarget(navigate: NavigateFunction, location: Place, fallback = ACCOUNT_PATH): void {
  const { returnTo, returnState } = returnTargetOf(location);
  if (returnTo && returnTo !== locationPath(location)) navigate(returnTo, { replace: true, state: returnState });
  else goBackOrFallback(navigate, fallback);
}

/**
 * For a screen that always lies right on top of its return target. Replacing it would leave that target in the history
 * twice, and the target's own back button would then lead to itself.
 */
export function stepBackToOpener(navigate: NavigateFunction, location: Place, fallback: string): void {
  if (historyIndex() > 0) navigate(-1);
  else goBackToReturnTarget(navigate, location, fallback);
}

// Real-name gate

export function isRealNameVerified(user: ServerRecord | null | undefined): boolean {
  return user?.isRealNameVerified === true || codeOf(user?.identityVerificationStatus) === 'VERIFIED';
}

/** Sends an unverified user to where verification starts; false is the result of what they wanted to do. */
export function requireRealNameVerification(
  navigate: NavigateFunction,
  purpose = '继续当前操作',
  target = '/guest/settings',
): false {
  if (typeof window !== 'undefined') {
    window.alert(`${purpose}前，请先完成三方实名认证。即将前往“设置”。`);
  }
  navigate(target, { replace: true });
  return false;
}
