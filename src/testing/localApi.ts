import { vi } from 'vitest';
import { transport } from '#core/api/transport.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { createLocalApi } from '#local-api/app.ts';

const whenAborted = (signal: AbortSignal) =>
  new Promise<never>((_, reject) => signal.addEventListener('abort', () => reject(signal.reason)));

/** Routes the client to a fresh local API in this process; `requests` lists what reached it. */
export function startLocalApi() {
  const api = createLocalApi();
  const requests: string[] = [];
  const ownAnswers = new Map<string, () => unknown>();
  function answer(request: Request) {
    const data = ownAnswers.get(new URL(request.url).pathname)?.();
    if (data === undefined) return api.fetch(request);
    return api.faults.apply(request, async () => Response.json({ data: await data }));
  }
  vi.spyOn(transport, 'send').mockImplementation(async ({ url, method, headers, body, signal }) => {
    signal.throwIfAborted();
    const { pathname, search } = new URL(url);
    requests.push(`${method} ${pathname}${search}`);
    const response = await Promise.race([answer(new Request(url, { method, headers, body })), whenAborted(signal)]);
    return { status: response.status, text: await response.text() };
  });

  /** Signs one of the demo accounts in, as the login page would. */
  async function signIn(phone: string, password: string) {
    const reply = await api.request('/api/auth/login', { method: 'POST', body: JSON.stringify({ phone, password }) });
    const { user, token } = (await reply.json()).data;
    useAuthStore.getState().login(user, token);
  }

  /** Answers a path in the platform's place, unless with undefined: that only tells that the request has come. */
  const answerWith = (path: string, dataOf: () => unknown) => void ownAnswers.set(`/api${path}`, dataOf);

  /** What was sent to change something, each as its path and body. */
  const writes = () =>
    vi
      .mocked(transport.send)
      .mock.calls.filter(([{ method }]) => method !== 'GET')
      .map(([{ url, body }]) => [new URL(url).pathname.slice('/api'.length), body && JSON.parse(String(body))]);

  return { api, requests, writes, signIn, answerWith };
}
