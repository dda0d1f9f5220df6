/** Each reads anew what the page shows, when a write has ended whose own screen was left. */
export const lateWriteListeners = new Set<() => void>();
