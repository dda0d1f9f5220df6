/** A moment counted from now, so that the demo never goes stale; a negative count lies ahead. */
export const daysAgo = (days: number) => new Date(Date.now() - days * 86_400_000).toISOString();
