import { serveLocalApi } from '#local-api/server.ts';
import { buildSite, serveSite } from '#tools/builtSite.ts';
import { WEB_SETTINGS } from '#tools/webSettings.ts';

/** Builds and serves both sites for one run; the workers find their addresses in the environment. */
export default async function startSites() {
  const api = await serveLocalApi();
  const start = async (settings?: Record<string, string>) => serveSite(await buildSite(settings), api.origin);
  const [phone, web] = await Promise.all([start(), start(WEB_SETTINGS)]);
  process.env.E2E_PHONE_URL = phone.origin;
  process.env.E2E_WEB_URL = web.origin;
  return () => Promise.all([phone.close(), web.close(), api.close()]);
}
