/** Calls `work` whenever the user comes back to the window, until `signal` ends it. */
export function onEveryReturn(work: () => unknown, signal: AbortSignal): void {
  window.addEventListener('focus', work, { signal });
  document.addEventListener('visibilitychange', () => document.visibilityState === 'visible' && work(), { signal });
}
