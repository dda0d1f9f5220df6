import type { HttpBindings } from '@hono/node-server';
import { serve } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import { createLocalApi, type LocalApi } from './app.ts';
import { LostAnswer } from './faults.ts';

const port = Number(process.env.LOCAL_API_PORT ?? 8787);
const sendSms = (phone: string, code: string) => console.log(`短信验证码 ${phone}: ${code}`);

/** Browser tests run side by side; each names a world of its own in the cookie `world`. */
const worlds = new Map<string, LocalApi>();

function worldOf(request: Request): LocalApi {
  const name = /(?:^|;\s*)world=([\w-]{1,64})/.exec(request.headers.get('Cookie') ?? '')?.[1] ?? 'default';
  let api = worlds.get(name);
  if (!api) {
    api = createLocalApi({ name, sendSms });
    worlds.set(name, api);
  }
  return api;
}

serve(
  {
    port,
    fetch: async (request, env) => {
      try {
        return await worldOf(request).fetch(request, env);
      } catch (error) {
        if (!(error instanceof LostAnswer)) throw error;
        (env as HttpBindings).outgoing.destroy();
        return RESPONSE_ALREADY_SENT;
      }
    },
  },
  () => console.log(`Local API: http://localhost:${port}/api`),
);
