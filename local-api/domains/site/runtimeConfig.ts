import type { Hono } from 'hono';
import { reply } from '../../replies.ts';

/** What the platform publishes for its clients; here the map's tiles, the operator and the addresses come from the client's own settings. */
export function addRuntimeConfigRoutes(api: Hono) {
  api.get('/public/mobile-runtime-config', (c) => reply(c, { map: { configured: false }, operator: {} }));
  api.get('/public/identity-application-config', (c) => reply(c, { enabled: true, displayUrl: '', targetUrl: '' }));
}
