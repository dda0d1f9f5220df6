import { useEffectEvent, useLayoutEffect, useMemo, useRef } from 'react';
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

/** Opens the work that the address or the navigation state asks for, from the loaded feed or from the server. */
export function useRequestedWork(route: DetailRoute, lists: FeedLists, isEnabled: boolean, onWork: OnWork) {
  const { pathname, search, state, id, storyId } = route;
  const navigate = useNavigate();
  const lastOpened = useRef('');
  const request = useMemo(
    () => (isEnabled ? readOpenRequest({ search, state, id, storyId }) : null),
    [isEnabled, search, state, id, storyId],
  );

  const show = useEffectEvent((work: FoundWork, wanted: DetailOpenRequest) => {
    lastOpened.current = keyOf(wanted);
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
    let isCurrent = true;
    void loadRequested(request).then((work) => isCurrent && work && show(work, request));
    return () => {
      isCurrent = false;
    };
  }, [request, lists]);
}

const keyOf = ({ kind, id, source }: DetailOpenRequest) => `${kind}:${id}:${source}`;

function findWork({ blockbusters, vlogs, stories }: FeedLists, id: string): FoundWork | null {
  const item = dedupeContentItems([...blockbusters, ...vlogs, ...stories]).find((known) => sameId(known.id, id));
  return item ? { kind: isImageStory(item) ? 'story' : 'video', item } : null;
}

/** Nothing is said when the server doesn't have it either. */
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

  // Before the next drawing: the feed must not flash up between the notice and the work.
  const show = useEffectEvent(onWork);
  useLayoutEffect(() => {
    if (data) show(data);
  }, [data]);

  return isAwaited && status !== 'ready' ? { status, reload } : null;
}
