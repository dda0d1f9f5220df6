import { loadThreads } from '#account/messages/threadApi.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { useEveryReturn } from '#core/useEveryReturn.ts';

const loadInboxUnreadCount = async (signal: AbortSignal) =>
  (await loadThreads(signal)).reduce((sum, { unreadCount }) => sum + unreadCount, 0);

/** 0 also while it is unknown: the page then names no number. */
export function useInboxUnreadCount(enabled: boolean): number {
  const { data = 0, message, reload } = useServerData([], loadInboxUnreadCount, { enabled });
  useEveryReturn(reload);
  return message ? 0 : data;
}
