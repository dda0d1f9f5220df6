import { useEffectEvent, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { useNavigate } from 'react-router';
import { type ApiClient, apiClient } from '#core/api/apiClient.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { dedupeContentItems, type FeedLists, isImageStory, sameId } from '#records/work/contentItem.ts';
import { type LoadedContent, loadWork } from '#records/work/loadPublicContent.ts';
import { type DetailOpenRequest, type DetailRoute, readOpenRequest } from './detailRoute.ts';
import { emptiedState } from './useCoverEntry.ts';

export type DirectContentLoader = (client: ApiClient, id: string) => Promise<LoadedContent>;

/** Without comments it is what the feed knew of the work. */
export type FoundWork = Pick<LoadedContent, 'kind' | 'item'> & Partial<LoadedContent>;

type OnWork = (work: FoundWork) => void;

/**
 * Opens the work that the address or the navigation state asks for, from the loaded feed or from the server. Tells of one
 * that the address names and nobody has; null while there is nothing to tell.
 */
export function useRequestedWork(route: DetailRoute, lists: FeedLists, isEnabled: boolean, onWork: OnWork) {
  const { pathname, search, state, id, storyId } = route;
  const navigate = useNavigate();
  const lastOpened = useRef('');
  const request = useMemo(
    () => (isEnabled ? readOpenRequest({ search, state, id, storyId }) : null),
    [isEnabled, search, state, id, storyId],
  );

  const [missing, setMissing] = useState<{ key: string; status: 'failed' | 'loading' } | null>(null);
  const missingStatus = request && missing?.key === keyOf(request) ? missing.status : null;

  const show = useEffectEvent((work: FoundWork, wanted: DetailOpenRequest) => {
    lastOpened.current = keyOf(wanted);
    setMissing(null);
    onWork(work);
    if (wanted.clearState) navigate(pathname + search, { replace: true, state: emptiedState(state) });
  });

  // Before the next drawing: the feed must not flash up on the way back to a work.
  useLayoutEffect(() => {
    if (request && keyOf(request) === lastOpened.current) return;
    lastOpened.current = '';
    if (!request) return;
    const known = findWork(lists, request.id);
    if (known) {
      show(known, request);
      return;
    }
    if (missingStatus === 'failed') return;
    let isCurrent = true;
    void loadRequested(request).then((work) => {
      if (!isCurrent) return;
      if (work) show(work, request);
      // A page that leads back to a work is there without it, too.
      else if (!request.clearState) setMissing({ key: keyOf(request), status: 'failed' });
    });
    return () => {
      isCurrent = false;
    };
  }, [request, lists, missingStatus]);

  return (
    missingStatus && { status: missingStatus, reload: () => setMissing(missing && { ...missing, status: 'loading' }) }
  );
}

const keyOf = ({ kind, id, source }: DetailOpenRequest) => `${kind}:${id}:${source}`;

function findWork({ blockbusters, vlogs, stories }: FeedLists, id: string): FoundWork | null {
  const item = dedupeContentItems([...blockbusters, ...vlogs, ...stories]).find((known) => sameId(known.id, id));
  return item ? { kind: isImageStory(item) ? 'story' : 'video', item } : null;
}

async function loadRequested({ kind, id }: DetailOpenRequest): Promise<FoundWork | null> {
  for (const candidate of kind === 'content' ? (['story', 'video'] as const) : [kind]) {
    const work = await loadWork(apiClient, candidate, id).catch(() => null);
    if (work) return work;
  }
  return null;
}

/** Opens the work that the address is made for. Tells how its loading goes; null once nothing is awaited. */
export function useDirectWork(loader: DirectContentLoader | undefined, id: string | undefined, onWork: OnWork) {
  const isAwaited = Boolean(loader && id);
  const { status, data, reload } = useServerData([id], async () => loader?.(apiClient, id ?? '') ?? null, {
    enabled: isAwaited,
  });

  // Before the next drawing: the feed must not flash up between the notice and the work. Read again, it stays as it is,
  // also in its small window.
  const show = useEffectEvent(() => data && onWork(data));
  useLayoutEffect(() => void show(), [data?.item.id]);

  return isAwaited && status !== 'ready' ? { status, reload } : null;
}
