/*
 * Sends requests to the platform's API and gives their outcomes one shape. Reads go through the
 * GET cache; writes empty it and are kept in a set until they settle. For both, send() takes the
 * session's token, prepare() builds the request or refuses it, and exchange() hands it to the
 * transport under a time limit. A 2xx status resolves, even if the body reports a failure; any
 * other throws an ApiError and may end the session or the guest access.
 */
import { firstText, isRecord, listOf, recordOf } from '#core/serverValues.ts';
import { isLocalPreviewToken, useAuthStore } from '#core/session/sessionStore.ts';
import { isTruthySetting, setting } from '#platform/buildSettings.ts';
import { isNativeAndroid, isNativePlatform } from '#platform/nativeBridge.ts';
import { showAlert } from '#platform/showAlert.ts';
import { applyAndroidRequestRewrite } from './androidRequest.ts';
import { resolveClientSurface } from './clientSurface.ts';
import { type CacheOptions, clearGetCache, getThroughCache, peekGetCache } from './getCache.ts';
import { clearGuestAccessToken, readGuestAccessToken } from './guestAccess.ts';
import { requestUrl } from './requestUrl.ts';
import { type Outgoing, type Reply, transport } from './transport.ts';
import {
  type ApiError,
  type ApiResponse,
  DEFAULT_FAILURE_MESSAGE,
  failureMessage,
  UNREADABLE_ANSWER,
} from './types.ts';
import { rewriteUploadUrls } from './uploadUrl.ts';

export interface RequestOptions extends CacheOptions {
  /** Milliseconds until the request counts as failed. */
  timeout?: number;
  signal?: AbortSignal;
  /** Beside the client's own, which they can't replace. */
  headers?: Record<string, string>;
  onUploadProgress?: Outgoing['onUploadProgress'];
}

const CLIENT_ID = setting('BRISEL_CLIENT_ID').trim() || (isNativePlatform() ? 'IOS_BUILD29' : 'WEB_BUILD29');

const DEFAULT_TIMEOUT_MS = 200_000;

const UPLOAD_TOO_LARGE_MESSAGE =
  '当前上传分片体积过大，或客户端仍在误走旧直传链路。请重试；若持续失败，请联系平台检查上传配置。';

const writesUnderWay = new Set<Promise<unknown>>();

export const isWriting = () => writesUnderWay.size > 0;

/** Resolves when no write is on its way: a page that reloads earlier loses the answer to an order. */
export async function writesSettled(): Promise<void> {
  // A loop, since another write may start during the wait. allSettled() keeps a failed write from
  // cutting it short.
  while (isWriting()) await Promise.allSettled(writesUnderWay);
}

async function write(method: string, url: string, data: unknown, options: RequestOptions = {}): Promise<ApiResponse> {
  const request = send(method, url, data, options);
  writesUnderWay.add(request);
  try {
    return (await request)();
  } finally {
    // Also after a failure: a settled promise left in the set would keep writesSettled() looping
    // for good.
    writesUnderWay.delete(request);
  }
}

/** Resolves with what reads the answer. */
async function send(method: string, url: string, data: unknown, options: RequestOptions): Promise<() => ApiResponse> {
  // Read once, before anything is awaited: the headers and endRefusedAccess() must speak of the
  // same token.
  const { token } = useAuthStore.getState();
  const request = prepare(method, url, data, options, token);
  const { status, text } = await (method === 'GET'
    ? exchange(request, options)
    : emptyingCache(() => exchange(request, options)));
  // Each call parses the text anew, so two readers of one JSON reply get separate objects.
  if (status >= 200 && status < 300) return () => readAnswer(text);
  const body = readBody(text);
  const failure = readFailure(status, body);
  endRefusedAccess(failure, body, token);
  throw failure;
}

type Prepared = Omit<Outgoing, 'signal'>;

/** What fails here has not been sent. */
function prepare(method: string, url: string, data: unknown, options: RequestOptions, token: string | null): Prepared {
  try {
    const request = applyAndroidRequestRewrite(
      { method, url, data, params: options.params, headers: requestHeaders(token) },
      { android: isNativeAndroid(), previewOnly: isTruthySetting(setting('ANDROID_PREVIEW_ONLY')) },
    );
    // The caller may replace the content type. The client's own headers are set last and
    // regardless of case, so a caller's `authorization` gives way to the session's token if there
    // is one.
    const headers = new Headers({ 'Content-Type': 'application/json', ...options.headers });
    for (const [name, value] of Object.entries(request.headers)) headers.set(name, value);
    // Bytes bypass JSON, which would spoil them. A GET's undefined data stays undefined, so it
    // gets no body.
    const body = isRawBody(data) ? data : JSON.stringify(request.data);
    return {
      method,
      url: requestUrl(request.url, request.params),
      headers,
      body,
      onUploadProgress: options.onUploadProgress,
    };
  } catch (error) {
    // Marked as a refusal because nothing has gone out: the server can't have done any of it.
    throw withoutReply(error, {
      message: failureMessage(error),
      code: firstText(recordOf(error).code),
      isRefusal: true,
    });
  }
}

const isRawBody = (data: unknown): data is Blob | BufferSource =>
  data instanceof Blob || data instanceof ArrayBuffer || ArrayBuffer.isView(data);

async function exchange(request: Prepared, { timeout, signal }: RequestOptions): Promise<Reply> {
  const ending = new AbortController();
  const end = () => ending.abort();
  // A timeout of 0 gets the default too, not an immediate end.
  const timer = setTimeout(end, timeout || DEFAULT_TIMEOUT_MS);
  // A signal that is already aborted fires no further event, so the listener alone would miss it.
  if (signal?.aborted) end();
  signal?.addEventListener('abort', end);
  try {
    return await transport.send({ ...request, signal: ending.signal });
  } catch (error) {
    // Asked first, since the caller's abort also aborts `ending`: the other way round it would be
    // reported as a timeout.
    if (signal?.aborted) throw withoutReply(error, { code: 'ABORTED' });
    if (ending.signal.aborted) throw withoutReply(error, { code: 'TIMEOUT', message: '请求超时，请稍后再试。' });
    // Not a refusal: the request may have arrived although no reply came back.
    throw withoutReply(error, { code: 'NETWORK' });
  } finally {
    clearTimeout(timer);
    signal?.removeEventListener('abort', end);
  }
}

/** Emptied before and after a write: what was read while it was under way may show the state before it. */
async function emptyingCache<T>(write: () => Promise<T>): Promise<T> {
  clearGetCache();
  try {
    return await write();
  } finally {
    clearGetCache();
  }
}

function requestHeaders(token: string | null): Record<string, string> {
  const guestToken = readGuestAccessToken();
  return {
    ...(token && !isLocalPreviewToken(token) && { Authorization: `Bearer ${token}` }),
    ...(guestToken && { 'X-BR-Guest-Access': guestToken }),
    'X-BRISEL-Client': CLIENT_ID,
    'X-BR-Client-Surface': resolveClientSurface(),
  };
}

/**
 * Never throws: `oops` comes back as that text and an empty body as an empty string, while
 * `<html>` becomes UNREADABLE_ANSWER.
 */
function readBody(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    // JSON that broke off, or a page: a gateway, or the login of a hotel's network, answered in the API's place.
    return /^\s*[<{[]/.test(text) ? UNREADABLE_ANSWER : text;
  }
}

function readAnswer(text: string): ApiResponse {
  const sent = readBody(text);
  if (sent === UNREADABLE_ANSWER) return UNREADABLE_ANSWER;
  const body = rewriteUploadUrls(sent);
  if (!isRecord(body)) return { success: true, data: body, message: '', meta: {} };
  // The body's own fields stay at the top level. Without `data`, or with null there, the body is
  // its own data: `{ total: 3 }` has its total in both places.
  return {
    ...body,
    success: Boolean(body.success ?? true),
    data: body.data ?? body,
    message: firstText(body.message ?? body.error) ?? '',
    meta: recordOf(body.meta),
  };
}

function readFailure(status: number, sent: unknown): ApiError {
  const body = recordOf(sent);
  const words = firstText(body.message, body.error);
  // Plain text or a page may come from something in between, so it isn't taken for the API's word:
  // a 400 with a code is a refusal, a 404 with bare text isn't.
  const isOwnAnswer = sent !== UNREADABLE_ANSWER && (body.success === false || firstText(words, body.code) !== null);
  return {
    success: false,
    message: status === 413 ? UPLOAD_TOO_LARGE_MESSAGE : (words ?? DEFAULT_FAILURE_MESSAGE),
    code: firstText(body.code),
    status,
    issues: listOf(body.issues),
    // A server that broke down, or gave up waiting, may have done the work before.
    isRefusal: isOwnAnswer && status >= 400 && status < 500 && status !== 408,
    error: { response: { status, data: sent } },
  };
}

function withoutReply(error: unknown, details: Partial<ApiError>): ApiError {
  return {
    success: false,
    message: DEFAULT_FAILURE_MESSAGE,
    code: null,
    issues: [],
    isRefusal: false,
    error,
    ...details,
  };
}

/** `token` is the one that the request was sent with: its refusal doesn't concern a session opened since. */
function endRefusedAccess({ status, code }: ApiError, body: unknown, token: string | null): void {
  // Read again, because the session may have changed while the request was away.
  const session = useAuthStore.getState();
  const isBanned = code === 'ACCOUNT_BANNED';
  if ((status === 401 || isBanned) && session.token === token && !isLocalPreviewToken(token)) {
    // Told before the logout. Once the session's token has changed, later refusals of the old one
    // skip this branch and don't repeat the alert.
    if (isBanned) showAlert(firstText(recordOf(body).error) ?? '账号已被封禁');
    session.logout();
  }
  // Stands apart from the token check: guest access has its own token and ends whether or not a
  // session is open.
  if (code === 'GUEST_GATE_REQUIRED' || code === 'GUEST_GATE_INVALID') clearGuestAccessToken();
}

/** The one road to the platform's API: resolves with an ApiResponse or rejects with an ApiError. */
export const apiClient = {
  get: (url: string, options: RequestOptions = {}) =>
    getThroughCache(url, options, (requestOptions) => send('GET', url, undefined, requestOptions)),
  post: (url: string, body?: unknown, options?: RequestOptions) => write('POST', url, body, options),
  put: (url: string, body?: unknown, options?: RequestOptions) => write('PUT', url, body, options),
  patch: (url: string, body?: unknown, options?: RequestOptions) => write('PATCH', url, body, options),
  delete: (url: string, options?: RequestOptions) => write('DELETE', url, undefined, options),
  peekGetCache,
  clearGetCache,
};

export type ApiClient = typeof apiClient;
