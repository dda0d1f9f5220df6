import type { ReturnTarget } from '#core/navigation.ts';
import { recordOf, textOf } from '#core/serverValues.ts';
import type { WorkKind } from '#records/work/loadPublicContent.ts';
import { resolveReturnTarget, WORK_ORIGINS } from '#records/work/returnTarget.ts';

/** What the feed's address and navigation state say about the work to open, and where closing it leads. */

export interface DetailRoute {
  pathname: string;
  search: string;
  state: unknown;
  /** The path's own work, of either kind. */
  id?: string;
  /** The path's own picture story. */
  storyId?: string;
}

export interface DetailOpenRequest {
  id: string;
  /** "content" may be either. */
  kind: WorkKind | 'content';
  /** Asked for once: a reload doesn't open it again. */
  clearState: boolean;
  source: string;
}

export function readOpenRequest({
  search,
  state,
  id,
  storyId,
}: Omit<DetailRoute, 'pathname'>): DetailOpenRequest | null {
  const asked = recordOf(state);
  const candidates: [unknown, DetailOpenRequest['kind'], boolean, string][] = [
    [asked[WORK_ORIGINS.theater.restore], 'video', true, 'state-theater'],
    [asked[WORK_ORIGINS.reel.restore], 'video', true, 'state-reel'],
    [asked[WORK_ORIGINS.story.restore], 'story', true, 'state-story'],
    [new URLSearchParams(search).get('story'), 'story', false, 'query-story'],
    [storyId || id, id ? 'content' : 'story', false, id ? 'public-route-content' : 'route-story'],
  ];
  for (const [value, kind, clearState, source] of candidates) {
    const wanted = textOf(value).trim();
    if (wanted) return { id: wanted, kind, clearState, source };
  }
  return null;
}

const CREATOR_PAGE = /^\/creators\/[^/?#]+(\?[^#]*)?$/;

/** Where the feed goes when the open work closes, if no page below opened it; null where it simply stays. */
export function closingTarget(kind: WorkKind, route: DetailRoute, isManaged: boolean): ReturnTarget | null {
  const { pathname, search, state, id, storyId } = route;
  if (id && isManaged) return resolveReturnTarget(state);
  if (id) {
    const { returnTo, returnState } = recordOf(state);
    return CREATOR_PAGE.test(textOf(returnTo))
      ? { path: textOf(returnTo), state: recordOf(returnState) }
      : { path: `/shop?content=${encodeURIComponent(id)}`, state: {} };
  }
  if (kind === 'video') return null;
  if (storyId) return { path: '/guest/feed', state: {} };
  const query = new URLSearchParams(search);
  if (!query.get('story')) return null;
  query.delete('story');
  return { path: query.size > 0 ? `${pathname}?${query}` : pathname, state: {} };
}
