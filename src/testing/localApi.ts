import { onTestFinished } from 'vitest';
import { http } from '#core/api/apiClient.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { createLocalApi } from '#local-api/app.ts';

/** Routes the client to a fresh local API in this process; `requests` lists what reached it. */
export function startLocalApi() {
  const api = createLocalApi();
  const requests: string[] = [];
  const { adapter, env } = http.defaults;
  http.defaults.adapter = 'fetch';
  http.defaults.env = {
    ...env,
    fetch: async (input: URL | Request | string, init?: RequestInit) => {
      const request = new Request(input, init);
      const { pathname, search } = new URL(request.url);
      requests.push(`${request.method} ${pathname}${search}`);
      return api.fetch(request);
    },
  };
  onTestFinished(() => {
    http.defaults.adapter = adapter;
    http.defaults.env = env;
  });

  /** Signs one of the demo accounts in, as the login page would. */
  async function signIn(phone: string, password: string) {
    const reply = await http.post('/auth/login', { mode: 'login', phone, password });
    const { user, token } = reply.data.data;
    useAuthStore.getState().login(user, token);
  }

  return { api, requests, signIn };
}
