/*
 * Turns the description of a request into the one that the Android shell sends: two client headers
 * are set, and a surface already named in the params, the body or the address becomes ANDROID. Off
 * Android the same object comes back. A preview build throws for a write other than the login
 * before anything is rewritten.
 */
import { isRecord } from '#core/serverValues.ts';
import { WordedError } from '#core/WordedError.ts';
import type { Params } from './requestUrl.ts';
import { API_BASE_URL } from './uploadUrl.ts';

export interface RequestDescription {
  method: string;
  url: string;
  params?: Params;
  data?: unknown;
  headers: Record<string, string>;
}

const READ_METHODS = ['get', 'head', 'options'];

/** What the Android shell sends differently. The caller's description stays as it is. */
export function applyAndroidRequestRewrite(
  request: RequestDescription,
  { android, previewOnly }: { android: boolean; previewOnly: boolean },
): RequestDescription {
  if (!android) return request;
  if (previewOnly && !READ_METHODS.includes(request.method.toLowerCase()) && !isLogin(request)) {
    throw Object.assign(new WordedError('当前 Android 内测版仅支持浏览和登录，暂未开放提交与交易。'), {
      code: 'ANDROID_PREVIEW_WRITE_DISABLED',
    });
  }
  return {
    ...request,
    headers: { ...request.headers, 'X-BRISEL-Client': 'ANDROID_1.3', 'X-BR-Client-Surface': 'ANDROID_APP' },
    params:
      request.params instanceof URLSearchParams ? withAndroidQuery(request.params) : withAndroidSurface(request.params),
    data: withAndroidSurface(request.data),
    url: withAndroidAddress(request.url),
  };
}

function isLogin({ method, url }: RequestDescription): boolean {
  // Resolved first, so that a query doesn't count: `/api/auth/login?x=1` compares as
  // `/auth/login`. The lookahead leaves a path such as `/apis` whole.
  const path = new URL(url, API_BASE_URL).pathname.replace(/^\/api(?=\/)/i, '');
  return method.toLowerCase() === 'post' && path === '/auth/login';
}

function withAndroidSurface<T>(record: T): T {
  return isRecord(record) && record.surface ? { ...record, surface: 'ANDROID' } : record;
}

function withAndroidQuery(query: URLSearchParams): URLSearchParams {
  const changed = new URLSearchParams(query);
  if (changed.get('surface')) changed.set('surface', 'ANDROID');
  return changed;
}

function withAndroidAddress(url: string): string {
  const target = new URL(url, API_BASE_URL);
  // Presence is enough here, so an empty `surface=` is filled too. A path stays a path:
  // `/echo?surface=IOS&a=1` becomes `/echo?surface=ANDROID&a=1`.
  if (!target.searchParams.has('surface')) return url;
  target.searchParams.set('surface', 'ANDROID');
  return /^https?:/i.test(url) ? target.href : target.pathname + target.search + target.hash;
}
