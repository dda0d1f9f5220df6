/*
 * Checks which addresses may be cached and under which key, then drives `apiClient` against a
 * local API to see how cached reads behave around users, expiry, writes and refusals. The second
 * group shares `local` and `stock`, set anew before each test. A read of `/products/tea` reports
 * the stock and `/api/buy` lowers it, so the number tells whether an answer dates from before or
 * after a write.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { apiClient } from './apiClient.ts';
import { getCacheKey, getCachePolicyFor } from './getCache.ts';

describe('what is cached', () => {
  // Host, leading `/api` and query are cut off before a pattern is tried, and case doesn't count:
  // `/api/VIDEOS/a?x=1` is looked up as `/VIDEOS/a`. Patterns cover the whole path, so
  // `/videos/a/comments` finds none.
  it.each([
    ['/feed/home', 120_000],
    ['/api/VIDEOS/a?x=1', 300_000],
    ['/videos/a/comments', undefined],
    ['/products', 300_000],
    ['/profiles/a', 180_000],
    ['/travel-routes/a/schedule', 300_000],
    ['/travel-routes/a/gallery', undefined],
    ['https://api.example/api/habitats/a', 300_000],
    ['/auth/me', undefined],
    ['', undefined],
  ])('%j for %j ms', (url, ttlMs) => {
    expect(getCachePolicyFor(url)?.ttlMs).toBe(ttlMs);
  });

  it('a caller may change the time of a cached path, or do without', () => {
    expect(getCachePolicyFor('/products', { cacheTtlMs: 5 })).toEqual({ ttlMs: 5 });
    expect(getCachePolicyFor('/products', { cacheTtl: -1 })).toEqual({ ttlMs: 300_000 });
    // A wished time only replaces the one in the table; it can't make another path cacheable.
    expect(getCachePolicyFor('/auth/me', { cacheTtlMs: 5 })).toBeNull();
    expect(getCachePolicyFor('/products', { skipCache: true })).toBeNull();
    expect(getCachePolicyFor('/products', { cache: false })).toBeNull();
  });

  it('one question has one key, however it is written, and no other question shares it', () => {
    const key = getCacheKey('/products', { params: { a: 1, b: 2, c: undefined } });
    expect(getCacheKey('/api/products', { params: new URLSearchParams('b=2&a=1') })).toBe(key);
    expect(getCacheKey('/products?b=2', { params: { a: '1' } })).toBe(key);
    expect(getCacheKey('/products?c=3', { params: { a: 1, b: 2 } })).not.toBe(key);
    // Sorting goes by name and drops no repeated one, so this stays `a=1&b=3&b=2` and differs from
    // `a=1&b=2`.
    expect(getCacheKey('/products', { params: new URLSearchParams('a=1&b=3&b=2') })).not.toBe(key);
  });
});

describe('cached reads', () => {
  let local: ReturnType<typeof startLocalApi>;
  let stock: number;

  beforeEach(() => {
    local = startLocalApi();
    stock = 3;
    local.answerWith('/products/tea', async () => {
      const data = { stock, tags: ['茶'] };
      // The wait leaves time for a second read or a write to start meanwhile. `stock` was read
      // before it, so the answer shows the state in which the request arrived.
      await new Promise((resolve) => setTimeout(resolve, 5));
      return data;
    });
    local.api.post('/api/buy', (c) => {
      stock -= 1;
      return c.json({ success: false }, 400);
    });
  });

  const readStock = async (options = {}) => (await apiClient.get('/products/tea', options)).data;

  it('share one request, and nobody can change what another one got', async () => {
    const [first, second] = await Promise.all([apiClient.get('/products/tea'), apiClient.get('/products/tea')]);
    first.data = 'changed';
    const third = apiClient.peekGetCache('/products/tea');
    expect(second.data).toEqual({ stock: 3, tags: ['茶'] });
    expect(third).toEqual(second);
    expect(local.requests).toHaveLength(1);
  });

  it('go on for the others when one screen is left', async () => {
    const left = new AbortController();
    const reads = [readStock({ signal: left.signal }), readStock()];
    left.abort();
    // The shared request is sent without a caller's signal, so even the read that was aborted
    // resolves.
    expect(await Promise.all(reads)).toEqual([expect.anything(), expect.objectContaining({ stock: 3 })]);
  });

  it('never reach another user', async () => {
    const { login, logout } = useAuthStore.getState();
    await readStock();
    login({ id: 'u1' }, 't1');
    expect(apiClient.peekGetCache('/products/tea')).toBeNull();
    await readStock();
    login({ id: 'u2' }, 't2');
    expect(apiClient.peekGetCache('/products/tea')).toBeNull();
    logout();
    // The entry of the first read is still held under the guest's key, which applies again after
    // the logout.
    expect(apiClient.peekGetCache('/products/tea')).not.toBeNull();
    localStorage.setItem('brisel.guest-access', 'guest-1');
    expect(apiClient.peekGetCache('/products/tea')).toBeNull();
  });

  it('end with their time', async () => {
    await readStock({ cacheTtlMs: 1000 });
    // The spy still passes the real time through while its argument is worked out; 1001 ms later
    // an entry kept for 1000 ms has expired.
    vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 1001);
    expect(apiClient.peekGetCache('/products/tea')).toBeNull();
  });

  it('are asked again after a write, even one that fails', async () => {
    await readStock();
    await apiClient.post('/buy').catch(() => {});
    expect(await readStock()).toMatchObject({ stock: 2 });
  });

  it('that were on their way during a write are not kept', async () => {
    const before = readStock();
    const write = apiClient.post('/buy').catch(() => {});
    const during = readStock();
    await Promise.all([before, write, during]);
    expect(await before).toMatchObject({ stock: 3 });
    expect(await readStock()).toMatchObject({ stock: 2 });
    // These are the read before, the write, the read during it and the last one: had the second
    // read joined the first, there would be three.
    expect(local.requests).toHaveLength(4);
  });

  it('that were refused are not kept', async () => {
    local.api.faults.add({ path: '/products/tea', once: true, fail: { status: 200, body: { success: false } } });
    expect(await apiClient.get('/products/tea')).toMatchObject({ success: false });
    expect(await readStock()).toMatchObject({ stock: 3 });
  });
});
