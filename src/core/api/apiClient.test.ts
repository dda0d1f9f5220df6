/*
 * Drives the API client against a local API that can be told to answer late, wrongly or not at
 * all, and checks what a caller gets: the shape of an answer or a failure, the end of a refused
 * session, and what a request carries. The session store and localStorage are shared state, which
 * the tests fill before they send. One test sends to a bare Node server instead, to see the raw
 * bytes.
 */
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { describe, expect, it, onTestFinished, vi } from 'vitest';
import { recordOf } from '#core/serverValues.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { nativeBridge } from '#platform/nativeBridge.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { apiClient, writesSettled } from './apiClient.ts';
import { GUEST_ACCESS_EVENT } from './guestAccess.ts';
import { transport } from './transport.ts';
import { API_BASE_URL } from './uploadUrl.ts';

/** A local API that answers every request of `path` with this status and body. */
function startAnswering(status: number, body: unknown) {
  const { api } = startLocalApi();
  api.faults.add({ path: '/answer', fail: { status, body } });
}

describe('an answer', () => {
  // A body whose `data` is null becomes the data itself, which keeps `total` within reach. The
  // error's text replaces a missing message but not an empty one, and `success: false` under
  // status 200 still resolves.
  it.each<[body: unknown, expected: object]>([
    [
      { data: { id: 1 }, trace: 't' },
      { success: true, data: { id: 1 }, message: '', meta: {}, trace: 't' },
    ],
    [{ data: null, total: 3 }, { data: { data: null, total: 3 } }],
    [
      { success: false, error: '库存不足' },
      { success: false, message: '库存不足' },
    ],
    [{ message: '', error: '未用' }, { message: '' }],
    [[1, 2], { success: true, data: [1, 2], message: '', meta: {} }],
    [null, { success: true, data: null }],
    ['OK', { success: true, data: 'OK' }],
  ])('with the body %j', async (body, expected) => {
    startAnswering(200, body);
    expect(await apiClient.post('/answer')).toMatchObject(expected);
  });

  it('that is a web page is no success', async () => {
    startLocalApi().api.faults.add({ path: '/auth/me', answer: 'malformed' });
    expect(await apiClient.get('/auth/me')).toMatchObject({ success: false, message: '网络请求故障' });
  });
});

describe('a failure', () => {
  // Unlike in an answer, an empty message gives way to the error's text here. A bare string has no
  // fields to quote, so the default words stand, and 413 has its own words whatever the server
  // wrote.
  it.each<[status: number, body: unknown, expected: object]>([
    [
      400,
      { message: '', error: '验证码错误', code: 'CODE_INVALID', issues: ['code'] },
      { message: '验证码错误', code: 'CODE_INVALID', issues: ['code'] },
    ],
    [500, 'oops', { message: '网络请求故障', issues: [] }],
    [413, { message: 'too large' }, { message: expect.stringContaining('当前上传分片体积过大') }],
  ])('with status %i and the body %j', async (status, body, expected) => {
    startAnswering(status, body);
    await expect(apiClient.get('/answer')).rejects.toMatchObject({ success: false, status, ...expected });
  });

  it('ends the wait for a server that takes too long', async () => {
    startLocalApi().api.faults.add({ path: '/auth/me', delay: 1000 });
    // The client's own timer ends the request after 5 ms, long before the answer due at 1000. The
    // caller passed no signal, so the abort can only count as a timeout.
    await expect(apiClient.get('/auth/me', { timeout: 5 })).rejects.toMatchObject({
      message: '请求超时，请稍后再试。',
    });
  });

  it('without an answer has no status', async () => {
    startLocalApi().api.faults.add({ path: '/auth/me', answer: 'lost' });
    const failure = await apiClient.get('/auth/me').catch((error) => error);
    expect(failure).toMatchObject({ success: false, message: '网络请求故障' });
    // The key is absent, not undefined: a caller can tell by it that no reply came.
    expect(failure).not.toHaveProperty('status');
  });
});

describe('a refused session', () => {
  const session = () => useAuthStore.getState();

  // The preview token isn't sent as authorization, so a 401 says nothing about it and its session
  // stays.
  it.each([
    ['token', null],
    ['local-preview-token:1', 'local-preview-token:1'],
  ])('held by %j ends in %j', async (token, left) => {
    startLocalApi();
    session().login({ id: 'u1' }, token);
    await expect(apiClient.get('/auth/me')).rejects.toMatchObject({ status: 401 });
    expect(session().token).toBe(left);
  });

  it('leaves alone the one that was opened since', async () => {
    startLocalApi().api.faults.add({ path: '/auth/me', delay: 10 });
    session().login({ id: 'u1' }, 'expired');
    const refused = apiClient.get('/auth/me').catch(() => {});
    // Opened within the 10 ms that the refusal takes. The request was sent with `expired`, which
    // is no longer the session's token, so nothing is ended.
    session().login({ id: 'u2' }, 'new');
    await refused;
    expect(session().token).toBe('new');
  });

  it('of a banned account is told once', async () => {
    const alert = vi.spyOn(window, 'alert').mockReturnValue();
    startAnswering(403, { code: 'ACCOUNT_BANNED' });
    session().login({ id: 'u1' }, 'token');
    // Should both be refused, the first refusal alerts and logs out; the second then finds its
    // token gone from the session and stays quiet.
    await Promise.allSettled([apiClient.get('/answer'), apiClient.get('/answer')]);
    expect(alert.mock.calls).toEqual([['账号已被封禁']]);
    expect(session().user).toBeNull();
  });

  it('of a banned account ends also where a web view has no dialogs', async () => {
    // The alert comes before the logout, so if it threw here, the banned session would stay open.
    vi.stubGlobal('alert', undefined);
    startAnswering(403, { code: 'ACCOUNT_BANNED' });
    session().login({ id: 'u1' }, 'token');
    await expect(apiClient.get('/answer')).rejects.toMatchObject({ code: 'ACCOUNT_BANNED' });
    expect(session().user).toBeNull();
  });

  it('of a guest is forgotten', async () => {
    const heard = vi.fn();
    // With `once`, the listener leaves the shared window as soon as it has heard the event.
    window.addEventListener(GUEST_ACCESS_EVENT, heard, { once: true });
    localStorage.setItem('brisel.guest-access', 'guest-1');
    startAnswering(403, { code: 'GUEST_GATE_INVALID' });
    await apiClient.get('/answer').catch(() => {});
    expect(localStorage.getItem('brisel.guest-access')).toBeNull();
    expect(heard).toHaveBeenCalledOnce();
  });
});

describe('a request', () => {
  // Sends back what reached the server, so that headers, query and body are checked after all
  // rewriting. A GET has no body to parse.
  function startEcho() {
    const { api } = startLocalApi();
    api.all('/api/echo', async (c) => {
      const body = c.req.method === 'GET' ? null : await c.req.json();
      return c.json({ data: { headers: c.req.header(), query: c.req.query(), body } });
    });
  }

  it.each<[token: string, authorization: string | undefined]>([
    ['t1', 'Bearer t1'],
    ['local-preview-token:1', undefined],
    ['', undefined],
  ])('of a session with the token %j', async (token, authorization) => {
    startEcho();
    useAuthStore.getState().login({ id: 'u1' }, token);
    localStorage.setItem('brisel.guest-access', 'guest-1');
    const { data } = await apiClient.get('/echo');
    const headers = {
      'content-type': 'application/json',
      'x-br-guest-access': 'guest-1',
      'x-br-client-surface': 'FORMAL_WEB',
      'x-brisel-client': 'ANDROID_1.3',
    };
    expect(data).toMatchObject({ headers });
    expect(recordOf(recordOf(data).headers).authorization).toBe(authorization);
  });

  // Another host, a host without a scheme, an address that merely begins like the API's, dot
  // segments and a backslash, which URL parsing takes for a slash. `/a/%2e%2e/../echo` climbs out
  // of `a` and then once more, out of the base.
  it.each([
    'https://elsewhere.example/api/echo',
    '//elsewhere.example/echo',
    `${API_BASE_URL}.example/echo`,
    '/a/%2e%2e/../echo',
    '/..\\echo',
  ])('to %s is not sent: it would take the token outside the API', async (url) => {
    const { requests } = startLocalApi();
    await expect(apiClient.post(url)).rejects.toMatchObject({ message: '这个地址无效。', isRefusal: true });
    expect(requests).toEqual([]);
  });

  it("carries bytes as they are, under the caller's content type and with progress, but with our token", async () => {
    // Lists the bytes as numbers beside the request's headers. There is no `data` field, so the
    // client hands the whole body over as data.
    const server = createServer(async (request, response) => {
      const bytes = [...Buffer.concat(await request.toArray())];
      // The server's port makes it another origin, so a preflight may come first: it needs PUT and
      // the headers it asks for allowed.
      response.writeHead(200, {
        'Access-Control-Allow-Origin': '*',
        'Access-Control-Allow-Methods': 'PUT',
        'Access-Control-Allow-Headers': request.headers['access-control-request-headers'] ?? '',
      });
      response.end(JSON.stringify({ bytes, ...request.headers }));
    }).listen(0);
    onTestFinished(() => void server.close());
    await once(server, 'listening');
    const url = `http://localhost:${(server.address() as AddressInfo).port}/`;
    // Taken before the spy is set, else the mock would call itself. Only the address changes, and
    // only after the client has checked its own.
    const { send } = transport;
    vi.spyOn(transport, 'send').mockImplementation((request) => send({ ...request, url }));

    useAuthStore.getState().login({ id: 'u1' }, 't1');
    // Written in lower case on purpose: header names ignore case, so the session's token must
    // still replace this one.
    const headers = { 'Content-Type': 'application/octet-stream', authorization: 'other' };
    const onUploadProgress = vi.fn();
    const { data } = await apiClient.put('/chunks/0', new Blob([new Uint8Array([0, 255])]), {
      headers,
      onUploadProgress,
    });
    expect(data).toMatchObject({
      bytes: [0, 255],
      'content-type': 'application/octet-stream',
      authorization: 'Bearer t1',
    });
    expect(onUploadProgress).toHaveBeenLastCalledWith({ loaded: 2, total: 2 });
  });

  it('of the Android shell says so wherever it names a surface', async () => {
    startEcho();
    vi.spyOn(nativeBridge, 'isNativePlatform').mockReturnValue(true);
    vi.spyOn(nativeBridge, 'getPlatform').mockReturnValue('android');
    const order = { surface: 'WEB', note: 'x' };
    // The surface stands in the address and in the body, and both must change, while the params
    // join the query that is already there.
    const { data } = await apiClient.post('/echo?surface=IOS&a=1', order, { params: { b: 2 } });
    expect(data).toMatchObject({
      headers: { 'x-br-client-surface': 'ANDROID_APP' },
      query: { surface: 'ANDROID', a: '1', b: '2' },
      body: { surface: 'ANDROID', note: 'x' },
    });
    // The rewrite works on a copy, so the caller's order keeps its surface.
    expect(order.surface).toBe('WEB');
  });
});

it('a page that reloads can wait for the writes under way', async () => {
  startLocalApi().api.faults.add({ path: '/user/profile', delay: 10 });
  let isAnswered = false;
  // The flag is set in a rejection handler: the wait must also cover a write that fails.
  apiClient.put('/user/profile', {}).catch(() => {
    isAnswered = true;
  });
  await writesSettled();
  expect(isAnswered).toBe(true);
});
