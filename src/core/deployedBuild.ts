import { tabStorage } from '#platform/storage.ts';
import { writesSettled } from './api/apiClient.ts';

const RELOADED_KEY = 'brisel:reloaded-for-build';

const runningEntry = () => document.querySelector('script[src*="/assets/index-"]')?.getAttribute('src') ?? '';

export const entryAddressOf = (page: string): string =>
  /<script\b[^>]*?\ssrc="([^"]*\/assets\/index-[^"]*\.js)"/i.exec(page)?.[1] ?? '';

/** The build that the site serves now, by its entry script; empty for a page without one. Rejects without an answer. */
export async function readDeployedBuild(): Promise<string> {
  const address = `/?__shell_check=${Date.now()}`;
  const reply = await fetch(address, { cache: 'no-store', headers: { Accept: 'text/html' } });
  if (!reply.ok) throw new Error(`The site answers with ${reply.status}.`);
  return entryAddressOf(await reply.text());
}

/** A cache that keeps serving the old page would have it reload without end, so each build gets one reload. */
export function isNewBuild(build: string): boolean {
  const running = runningEntry();
  return Boolean(build && running) && build !== running && tabStorage.read(RELOADED_KEY) !== build;
}

/** False where it can't be remembered: then the page must not reload by itself. */
export const rememberReloadInto = (build: string): boolean => tabStorage.write(RELOADED_KEY, build);

/**
 * For a file that can't be fetched. A deployment removes the files of the build before it; a reload brings the new
 * page, and with it the new file. One that is asked for also helps a browser that remembers a file as failed. Without
 * network it would lose the page, so then this returns.
 */
export async function reloadForMissingFile(isAskedFor: boolean): Promise<void> {
  const { pathname } = window.location;
  const deployed = await readDeployedBuild().catch(() => null);
  await writesSettled();
  const hasMovedOn = window.location.pathname !== pathname;
  if (deployed === null || hasMovedOn) return;
  if (!isAskedFor && !(isNewBuild(deployed) && rememberReloadInto(deployed))) return;
  window.location.reload();
  await new Promise(() => {});
}
