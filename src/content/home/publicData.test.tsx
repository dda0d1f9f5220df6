/*
 * Runs the hooks for the home data and the product list against the local API, whose answers can
 * be replaced one request at a time. Most cases go through `load`, which queues the answers,
 * starts the hook, waits for its end and hands back the request log. Comparing that log with the
 * queued answers shows how often a loader repeats a request.
 */
import { renderHook, waitFor } from '@testing-library/react';
import { describe, expect, it } from 'vitest';
import type { Fault } from '#local-api/faults.ts';
import { usePublicProducts } from '#records/product/usePublicProducts.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { usePublicHomeData } from './usePublicHomeData.ts';

type Answer = Pick<Fault, 'fail' | 'answer'>;

const status = (status: number): Answer => ({ fail: { status } });
const body = (body: unknown): Answer => ({ fail: { status: 200, body } });
/**
 * Without the second argument `hasNextPage` is undefined, which makes this the last page.
 */
const page = (lists: object, hasNextPage?: true) => body({ data: { ...lists, pagination: { hasNextPage } } });

/**
 * A loader that reports no `isComplete` counts as complete as soon as it stops loading.
 */
interface Loaded {
  loading: boolean;
  error: string;
  isComplete?: boolean;
}

/** Runs a loader until it has ended; `path` gives the answers in turn, then those of the local API. */
async function load<T extends Loaded>(useData: () => T, path: string, answers: Answer[] = []) {
  const { api, requests } = startLocalApi();
  // The answers must be queued before the hook starts, as its first request already takes one.
  // `once` uses each up after a single request.
  for (const answer of answers) api.faults.add({ path, once: true, ...answer });
  const { result } = renderHook(useData);
  await waitFor(() => {
    const { loading, error, isComplete = true } = result.current;
    // The home data stop loading after their first page, so `loading` alone would end the wait too
    // early.
    expect(!loading && (isComplete || error !== '')).toBe(true);
  });
  return { result, sent: (to: string) => requests.filter((request) => request.includes(to)) };
}

describe('the home data', () => {
  it('are three pages of one arrangement, then the profiles of twelve authors', async () => {
    const { result, sent } = await load(usePublicHomeData, '/feed/home');
    const seeds = sent('/feed/home').map((request) => request.split('seed=')[1]);
    // The first request carries no seed; the third must repeat the seed of the second, or the
    // pages would belong to different arrangements.
    expect(seeds).toEqual([undefined, expect.any(String), seeds[1]]);
    // The profiles may still be on their way when `load` returns, so they need a wait of their
    // own.
    await waitFor(() => expect(result.current.creatorProfiles.size).toBe(12));
    expect(sent('/profiles/')).toHaveLength(12);
  });

  const first = page({ vlogs: [{ id: 7 }] }, true);
  const lost: Answer = { answer: 'lost' };
  // The HTTP status is 200 here; only the body tells of the refusal.
  const refused = body({ success: false, data: {} });
  // Null and the blank id drop out, and "7" is the same work as the number 7 of the first page.
  // Works without a `feedOrder`, or with null, come between 1 and 100: blockbusters, then stories,
  // then vlogs.
  const mixed = page({
    vlogs: [{ id: 'vlog' }, { id: 'curated', feedOrder: 1 }, null, { id: ' ' }],
    stories: [{ id: 'story', feedOrder: null }, { id: '7' }],
    blockbusters: [{ id: 'late', feedOrder: 100 }, { id: 'film' }],
  });

  it('show the first page while the next are on their way', async () => {
    const { api } = startLocalApi();
    api.faults.add({ path: '/feed/home', once: true, ...first });
    // Holds back the second answer until `resolve`, so that the state in between can be looked at.
    const next = Promise.withResolvers<void>();
    api.faults.add({ path: '/feed/home', once: true, delay: next.promise });
    const { result } = renderHook(usePublicHomeData);
    await waitFor(() => expect(result.current.loading).toBe(false));
    expect(result.current).toMatchObject({ isComplete: false, feedItems: [{ id: 7 }] });
    next.resolve();
    await waitFor(() => expect(result.current.isComplete).toBe(true));
    expect(result.current.feedItems.length).toBeGreaterThan(1);
    expect(result.current.feedItems[0]?.id).toBe(7);
  });

  // Passing trouble, a lost answer and a refusal are each repeated once. A lost second page leaves
  // the first without an error, while a 404 there fails the whole home.
  it.each<[string, Answer[], (string | number)[] | 'failed']>([
    ['pages in their order, every work once', [first, mixed], [7, 'curated', 'film', 'story', 'vlog', 'late']],
    ['one repeat after passing trouble', [status(503), first, status(429), page({})], [7]],
    ['the first page kept when the second is lost', [first, lost, lost], [7]],
    ['no repeat of a wrong request', [first, status(404)], 'failed'],
    ['a refusal is no empty home', [refused, refused], 'failed'],
    ['nor is an answer without data', [body({ data: null }), body({ data: null })], 'failed'],
    ['nor is nonsense', [body([]), body([])], 'failed'],
  ])('%s', async (_, answers, outcome) => {
    const { result, sent } = await load(usePublicHomeData, '/feed/home', answers);
    const { error, feedItems } = result.current;
    expect(error ? 'failed' : feedItems.map(({ id }) => id)).toEqual(outcome);
    // One request more or less than the queued answers would mean a wrong number of repeats.
    expect(sent('/feed/home')).toHaveLength(answers.length);
  });
});

// The total is read from text, and the category `ALL` is sent as an empty one. The single logged
// request shows that a refusal is not repeated here.
it.each([
  [body({ data: { items: [{ id: 'tea' }], total: '1' } }), { error: '', items: [{ id: 'tea' }], total: 1 }],
  [body({ success: false }), { error: '商品暂时没加载出来，请刷新页面重试。', items: [], total: 0 }],
])('the product list of all categories reads %j', async (answer, list) => {
  const useTea = () => usePublicProducts({ category: 'ALL', keyword: 'tea' });
  const { result, sent } = await load(useTea, '/products', [answer]);
  expect(result.current).toMatchObject({ loading: false, categories: [], ...list });
  expect(sent('/products')).toEqual(['GET /api/products?category=&q=tea&limit=24']);
});
