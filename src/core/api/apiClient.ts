import axios, { type AxiosProgressEvent } from 'axios';
import { firstText, isRecord, listOf, recordOf } from '#core/serverValues.ts';
import { isLocalPreviewToken, useAuthStore } from '#core/session/sessionStore.ts';
import { isTruthySetting, setting } from '#platform/buildSettings.ts';
import { isNativeAndroid, isNativePlatform } from '#platform/nativeBridge.ts';
import { applyAndroidRequestRewrite } from './androidRequest.ts';
import { resolveClientSurface } from './clientSurface.ts';
import { type CacheOptions, clearGetCache, getThroughCache, peekGetCache } from './getCache.ts';
import { clearGuestAccessToken, readGuestAccessToken } from './guestAccess.ts';
import { type ApiError, type ApiResponse, DEFAULT_FAILURE_MESSAGE, UNREADABLE_ANSWER } from './types.ts';
import { API_BASE_URL, rewriteUploadUrls } from './uploadUrl.ts';

export interface RequestOptions extends CacheOptions {
  /** Milliseconds until the request counts as failed. */
  timeout?: number;
  signal?: AbortSignal;
  onUploadProgress?: (event: AxiosProgressEvent) => void;
}

const CLIENT_ID = setting('BRISEL_CLIENT_ID').trim() || (isNativePlatform() ? 'IOS_BUILD29' : 'WEB_BUILD29');

const UPLOAD_TOO_LARGE_MESSAGE =
  '当前上传分片体积过大，或客户端仍在误走旧直传链路。请重试；若持续失败，请联系平台检查上传配置。';

/** The transport alone; only tests touch it. Everything else calls apiClient. */
export const http = axios.create({
  baseURL: API_BASE_URL,
  timeout: 200_000,
  headers: { 'Content-Type': 'application/json', 'X-BRISEL-Client': CLIENT_ID },
});

const writesUnderWay = new Set<Promise<unknown>>();

/** Resolves when no write is on its way: a page that reloads earlier loses the answer to an order. */
export async function writesSettled(): Promise<void> {
  while (writesUnderWay.size > 0) await Promise.allSettled(writesUnderWay);
}

async function write(method: string, url: string, data: unknown, options: RequestOptions = {}): Promise<ApiResponse> {
  const request = send(method, url, data, options);
  writesUnderWay.add(request);
  try {
    return await request;
  } finally {
    writesUnderWay.delete(request);
  }
}

async function send(method: string, url: string, data: unknown, options: RequestOptions): Promise<ApiResponse> {
  const { token } = useAuthStore.getState();
  try {
    const request = applyAndroidRequestRewrite(
      { method, url, data, params: options.params, headers: requestHeaders(token) },
      { android: isNativeAndroid(), previewOnly: isTruthySetting(setting('ANDROID_PREVIEW_ONLY')) },
    );
    const { baseURL = API_BASE_URL, timeout, signal, onUploadProgress } = options;
    const config = { ...request, baseURL, signal, onUploadProgress, ...(timeout && { timeout }) };
    const reply = await (method === 'get' ? http.request(config) : emptyingCache(() => http.request(config)));
    return isWebPage(reply.data) ? UNREADABLE_ANSWER : readEnvelope(reply.data);
  } catch (failure) {
    const error = readFailure(failure);
    endRefusedAccess(error, token);
    throw error;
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
    'X-BR-Client-Surface': resolveClientSurface(),
  };
}

/** A gateway, or the login page of a hotel's network, answered in the API's place. */
const isWebPage = (body: unknown) => typeof body === 'string' && body.trimStart().startsWith('<');

function readEnvelope(reply: unknown): ApiResponse {
  const body = rewriteUploadUrls(reply);
  if (!isRecord(body)) return { success: true, data: body, message: '', meta: {} };
  return {
    ...body,
    success: Boolean(body.success ?? true),
    data: body.data ?? body,
    message: firstText(body.message ?? body.error) ?? '',
    meta: recordOf(body.meta),
  };
}

function readFailure(failure: unknown): ApiError {
  const response = axios.isAxiosError(failure) ? failure.response : undefined;
  const body = recordOf(response?.data);
  return {
    success: false,
    message:
      response?.status === 413
        ? UPLOAD_TOO_LARGE_MESSAGE
        : (firstText(body.message, body.error, describeFailure(failure)) ?? DEFAULT_FAILURE_MESSAGE),
    code: firstText(body.code, recordOf(failure).code),
    ...(response && { status: response.status }),
    issues: listOf(body.issues),
    error: failure,
  };
}

/** The transport's own words are English and technical; people get ours. */
function describeFailure(failure: unknown): string {
  if (!axios.isAxiosError(failure)) return failure instanceof Error ? failure.message : '';
  return failure.code === 'ECONNABORTED' || failure.code === 'ETIMEDOUT' ? '请求超时，请稍后再试。' : '';
}

/** `token` is the one that the request was sent with: its refusal doesn't concern a session opened since. */
function endRefusedAccess({ status, code, error }: ApiError, token: string | null): void {
  const session = useAuthStore.getState();
  const isBanned = code === 'ACCOUNT_BANNED';
  if ((status === 401 || isBanned) && session.token === token && !isLocalPreviewToken(token)) {
    const reply = axios.isAxiosError(error) ? recordOf(error.response?.data) : {};
    if (isBanned) window.alert(firstText(reply.error) ?? '账号已被封禁');
    session.logout();
  }
  if (code === 'GUEST_GATE_REQUIRED' || code === 'GUEST_GATE_INVALID') clearGuestAccessToken();
}

/** The one road to the platform's API: resolves with an ApiResponse or rejects with an ApiError. */
export const apiClient = {
  get: (url: string, options: RequestOptions = {}) =>
    getThroughCache(url, options, (requestOptions) => send('get', url, undefined, requestOptions)),
  post: (url: string, body?: unknown, options?: RequestOptions) => write('post', url, body, options),
  put: (url: string, body?: unknown, options?: RequestOptions) => write('put', url, body, options),
  patch: (url: string, body?: unknown, options?: RequestOptions) => write('patch', url, body, options),
  delete: (url: string, options?: RequestOptions) => write('delete', url, undefined, options),
  peekGetCache,
  clearGetCache,
};

export type ApiClient = typeof apiClient;
