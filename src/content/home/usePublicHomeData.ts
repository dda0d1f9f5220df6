import { useState } from 'react';
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { isApiError } from '#core/api/types.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { isRecord, recordOf, textOf } from '#core/serverValues.ts';
import { requireFeedPage } from '#records/feed/feedPage.ts';
import { type PersonProfile, readPersonProfile } from '#records/person/personProfile.ts';
import type { ContentItem } from '#records/work/contentItem.ts';
import { HOME_CREATORS, homeAuthorIds, readHomeItems } from './home.ts';

export interface PublicHomeData {
  /** Until the first works are there. */
  loading: boolean;
  /** Empty unless the load failed. */
  error: string;
  feedItems: readonly ContentItem[];
  /** False while more works may follow. */
  isComplete: boolean;
  /** By author id; filled after the works. */
  creatorProfiles: ReadonlyMap<string, PersonProfile>;
  reload: () => void;
}

const FAILURE = '首页内容暂时没加载出来，请刷新页面重试。';
const PAGES = 3;
const PAGE_LIMIT = 24;
const NO_WORKS: readonly ContentItem[] = [];
const NO_PROFILES: ReadonlyMap<string, PersonProfile> = new Map();

/** The works of the home page, as they arrive, then the people who made them. */
export function usePublicHomeData(): PublicHomeData {
  const [arrived, setArrived] = useState(NO_WORKS);
  const works = useServerData(['works'], (signal) =>
    loadHomeFeed((items) => {
      if (!signal.aborted) setArrived(items);
    }),
  );
  const complete = works.status === 'ready' && !works.isReloading ? works.data : undefined;
  const feedItems = works.message ? NO_WORKS : (complete ?? arrived);
  const authorIds = homeAuthorIds(feedItems);
  const profiles = useServerData(['people', ...authorIds], () => loadHomeCreatorProfiles(authorIds), {
    // Later works add no one to a full row.
    enabled: authorIds.length === HOME_CREATORS || (complete !== undefined && authorIds.length > 0),
  });
  return {
    loading: !complete && !works.message && feedItems.length === 0,
    error: works.message && FAILURE,
    feedItems,
    isComplete: complete !== undefined,
    creatorProfiles: profiles.data ?? NO_PROFILES,
    reload: works.reload,
  };
}

/** Every work once, in the order of the home page; each page is told as soon as it is there. */
async function loadHomeFeed(onArrival: (items: readonly ContentItem[]) => void) {
  const works = new Map<string, ContentItem>();
  let arrived = NO_WORKS;
  let seed = '';
  onArrival(arrived);
  for (let page = 1; page <= PAGES; page += 1) {
    const answer = await loadPage(page, seed).catch((error) => {
      // Half a home is better than none while the server has trouble.
      if (works.size > 0 && isPassing(error)) return null;
      throw error;
    });
    if (!answer) break;
    for (const item of answer.items) {
      const id = String(item.id ?? '').trim();
      if (id && !works.has(id)) works.set(id, item);
    }
    arrived = [...works.values()];
    onArrival(arrived);
    seed = answer.seed || seed;
    if (!answer.hasNextPage) break;
  }
  return arrived;
}

async function loadPage(page: number, seed: string) {
  try {
    return await requestPage(page, seed);
  } catch (error) {
    if (!isPassing(error)) throw error;
    return requestPage(page, seed, { skipCache: true });
  }
}

/** Worth a second try: everything but a request that the server finds wrong. */
function isPassing(error: unknown): boolean {
  const status = (isApiError(error) && error.status) || 0;
  return status < 400 || status >= 500 || status === 408 || status === 429;
}

async function requestPage(page: number, seed: string, { skipCache = false } = {}) {
  const params = { limit: PAGE_LIMIT, page, ...(seed && { seed }) };
  const request = apiClient.get('/feed/home', { params, timeout: 15_000, skipCache });
  const { blockbusters, stories, vlogs, pagination } = await dataOf(request, requireFeedPage);
  const { seed: nextSeed, hasNextPage } = recordOf(pagination);
  const place = ({ feedOrder = 99 }: ContentItem) => feedOrder;
  return {
    items: [blockbusters, stories, vlogs].flatMap(readHomeItems).sort((a, b) => place(a) - place(b)),
    seed: textOf(nextSeed).trim(),
    hasNextPage: hasNextPage === true,
  };
}

/** An author whose profile can't be had is left out. */
async function loadHomeCreatorProfiles(authorIds: readonly string[]): Promise<Map<string, PersonProfile>> {
  const profiles = new Map<string, PersonProfile>();
  await Promise.allSettled(
    authorIds.map(async (id) => {
      const data = await dataOf(apiClient.get(address`/profiles/${id}`), recordOf);
      const profile = data.profile ?? recordOf(data.data).profile;
      if (isRecord(profile)) profiles.set(id, readPersonProfile(profile));
    }),
  );
  return profiles;
}
