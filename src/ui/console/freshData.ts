import type { ServerData } from '#core/data/useServerData.ts';

/** What the latest read brought; data from before a failed one don't count. */
export const freshData = <T>(source: ServerData<T>): T | undefined =>
  source.status === 'ready' && !source.isStale ? source.data : undefined;
