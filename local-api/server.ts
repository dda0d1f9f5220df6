import { once } from 'node:events';
import type { AddressInfo } from 'node:net';
import { type HttpBindings, serve } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import { createLocalApi, type LocalApi } from './app.ts';
import { LostAnswer } from './faults.ts';

type Platform = Pick<LocalApi, 'fetch'>;

/** Listens on `port`, or on a free one. Browser tests run side by side; each names its world in the cookie `world`. */
export async function serveLocalApi(port = 0, createWorld = (name: string): Platform => createLocalApi({ name })) {
  const worlds = new Map<string, Platform>();

  function worldOf(request: Request): Platform {
    const name = /(?:^|;\s*)world=([\w-]{1,64})/.exec(request.headers.get('Cookie') ?? '')?.[1] ?? 'default';
    const api = worlds.get(name) ?? createWorld(name);
    worlds.set(name, api);
    return api;
  }

  const server = serve({
    port,
    fetch: async (request, env) => {
      try {
        const answer = await worldOf(request).fetch(request, env);
        // A proxy takes it for a broken connection when the answer overtakes the request.
        if (request.body && !request.bodyUsed) await request.arrayBuffer();
        return answer;
      } catch (error) {
        if (!(error instanceof LostAnswer)) throw error;
        (env as HttpBindings).outgoing.destroy();
        return RESPONSE_ALREADY_SENT;
      }
    },
  });
  await once(server, 'listening');
  return { origin: `http://localhost:${(server.address() as AddressInfo).port}`, close: () => void server.close() };
}

if (import.meta.main) {
  const sendSms = (phone: string, code: string) => console.log(`短信验证码 ${phone}: ${code}`);
  const port = Number(process.env.LOCAL_API_PORT ?? 8787);
  const { origin } = await serveLocalApi(port, (name) => createLocalApi({ name, sendSms }));
  console.log(`Local API: ${origin}/api`);
}
