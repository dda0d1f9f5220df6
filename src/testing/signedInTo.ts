import type { LocalApi } from '#local-api/app.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { asStored } from '#local-api/replies.ts';

/** As it is stored: two answers are compared whole. */
export const answerOf = async (response: Response) => JSON.parse(asStored(await response.text()));

/** Asks the local API as one of the demo accounts, without the client; with a body it posts. */
export async function signedInTo(api: LocalApi, account: keyof typeof DEMO_ACCOUNTS) {
  const ask = async (path: string, body?: object, method = body ? 'POST' : 'GET', headers = {}) =>
    answerOf(await api.request(`/api${path}`, { method, body: JSON.stringify(body), headers }));
  const { data } = await ask('/auth/login', { phone: DEMO_ACCOUNTS[account].phone, password: DEMO_PASSWORD });
  return (path: string, body?: object, method?: string) =>
    ask(path, body, method, { Authorization: `Bearer ${data.token}` });
}

export type Ask = Awaited<ReturnType<typeof signedInTo>>;
