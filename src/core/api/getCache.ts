import { useAuthStore } from '#core/session/sessionStore.ts';
import { isLocalWebReview } from '#platform/surface.ts';
import { readGuestAccessToken } from './guestAccess.ts';
import { type Params, queryOf } from './requestUrl.ts';
import type { ApiResponse } from './types.ts';

/** Repeated public reads cost no request while they are fresh; identical reads in flight share one answer. */

export interface CacheOptions {
  params?: Params;
  /** true: neither read nor fill the cache. */
  skipCache?: boolean;
  /** false: the same. */
  cache?: boolean;
  cacheTtlMs?: number;
  cacheTtl?: number;
  cacheKeyExtra?: Record<string, unknown>;
}

const SECONDS = 1000;

type GetCachePolicy = readonly (readonly [pattern: RegExp, ttlMs: number])[];

const CACHEABLE_PATHS: GetCachePolicy = [
  [/^\/feed\/home$/i, 120 * SECONDS],
  [/^\/videos\/[^/]+$/i, 300 * SECONDS],
  [/^\/products(\/[^/]+)?$/i, 300 * SECONDS],
  [/^\/profiles\/[^/]+$/i, 180 * SECONDS],
  [/^\/travel-home$/i, 300 * SECONDS],
  [/^\/travel-routes(\/[^/]+(\/schedule)?)?$/i, 300 * SECONDS],
  [/^\/travel-volumes\/[^/]+$/i, 300 * SECONDS],
  [/^\/habitats(\/[^/]+)?$/i, 300 * SECONDS],
];

/** Reads the answer from what was sent, anew each time: whoever changes it changes nobody else's. */
type ReadAnswer = () => ApiResponse;

interface CacheEntry {
  read: ReadAnswer;
  expiresAt: number;
}

const entries = new Map<string, CacheEntry>();
const inFlight = new Map<string, Promise<ReadAnswer>>();

/** Asked for before the screen was there that reads them, and handed over once, also where nothing is cached. */
const askedAhead = new Map<string, Promise<ApiResponse>>();
const AHEAD_MS = 30 * SECONDS;

export function keepForScreen(url: string, answer: Promise<ApiResponse>): void {
  const key = getCacheKey(url);
  answer.catch(() => undefined);
  askedAhead.set(key, answer);
  setTimeout(() => askedAhead.delete(key), AHEAD_MS);
}

export function clearGetCache(): void {
  entries.clear();
  inFlight.clear();
  askedAhead.clear();
}

function cachePath(url: string): string | null {
  const text = url.trim();
  if (!text) return null;
  const [path = ''] = text.replace(/^https?:\/\/[^/?#]*/i, '').split('?');
  return path.replace(/^\/api(?=\/)/i, '') || '/';
}

export function getCachePolicyFor(url: string, options: CacheOptions = {}): { ttlMs: number } | null {
  if (isLocalWebReview() || options.skipCache === true || options.cache === false) return null;
  const path = cachePath(url);
  const row = path && CACHEABLE_PATHS.find(([pattern]) => pattern.test(path));
  if (!row) return null;
  const wished = Number(options.cacheTtlMs ?? options.cacheTtl);
  return { ttlMs: Number.isFinite(wished) && wished > 0 ? wished : row[1] };
}

function canonicalize(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(canonicalize);
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(
    Object.entries(value)
      .filter(([, member]) => member !== undefined)
      .sort(([a], [b]) => a.localeCompare(b))
      .map(([name, member]) => [name, canonicalize(member)]),
  );
}

function canonicalJson(value: unknown): string {
  try {
    return JSON.stringify(canonicalize(value)) ?? '';
  } catch {
    return String(value ?? '');
  }
}

export function getCacheKey(url: string, options: CacheOptions = {}): string {
  const { token, user } = useAuthStore.getState();
  const guestToken = readGuestAccessToken();
  const query = queryOf(url, options.params);
  query.sort();
  return [
    cachePath(url),
    query,
    token ? `user:${user?.id || token.slice(-16)}` : 'guest',
    `guest-token:${guestToken ? guestToken.slice(-16) : 'none'}`,
    canonicalJson(options.cacheKeyExtra ?? {}),
  ].join('|');
}

function readFresh(key: string): ApiResponse | null {
  const entry = entries.get(key);
  if (!entry) return null;
  if (entry.expiresAt > Date.now()) return entry.read();
  entries.delete(key);
  return null;
}

export function peekGetCache(url: string, options: CacheOptions = {}): ApiResponse | null {
  return getCachePolicyFor(url, options) ? readFresh(getCacheKey(url, options)) : null;
}

export async function getThroughCache<Options extends CacheOptions & { signal?: AbortSignal }>(
  url: string,
  options: Options,
  send: (options: Options) => Promise<ReadAnswer>,
): Promise<ApiResponse> {
  const key = getCacheKey(url, options);
  const ahead = askedAhead.get(key);
  if (ahead && askedAhead.delete(key)) return ahead;
  const policy = getCachePolicyFor(url, options);
  if (!policy) return (await send(options))();
  const cached = readFresh(key);
  if (cached) return cached;

  let request = inFlight.get(key);
  if (!request) {
    // Other screens may be waiting for it too: the one that is left doesn't abort it.
    request = send({ ...options, signal: undefined });
    inFlight.set(key, request);
  }
  try {
    const read = await request;
    const answer = read();
    // A write that emptied the cache meanwhile also took this request off the map: its answer shows
    // the state before the write and is not kept.
    if (inFlight.get(key) === request && answer.success !== false) {
      entries.set(key, { read, expiresAt: Date.now() + policy.ttlMs });
    }
    return answer;
  } finally {
    if (inFlight.get(key) === request) inFlight.delete(key);
  }
}
