import type { ServerData } from '#core/data/useServerData.ts';
import { PageStatus } from '#ui/page/PageStatus.tsx';

/** Why a list shows nothing: it hasn't come, couldn't be read, or is empty (said only with `empty`). */
export function ListStatus({ list, empty }: { list: ServerData<unknown[]>; empty: string | false }) {
  if (list.status === 'loading') return <PageStatus kind="loading" text="正在加载…" />;
  if (list.status === 'failed') return <PageStatus kind="failed" text={list.message} onRetry={list.reload} />;
  return empty ? <PageStatus kind="empty" text={empty} /> : null;
}
