import { execFile } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { preview } from 'vite';

/** Every run builds into a folder of its own and listens on a free port, so that many can share a machine. */

/** A production build with these settings; its folder goes when this process ends. */
export async function buildSite(settings: Record<string, string> = {}): Promise<string> {
  const folder = mkdtempSync(join(tmpdir(), 'brisel-site-'));
  process.once('exit', () => rmSync(folder, { recursive: true, force: true }));
  const command = ['node_modules/vite/bin/vite.js', 'build', '--outDir', folder, '--logLevel', 'warn'];
  // Vite runs one build for each cache folder.
  const env = { ...process.env, ...settings, VITE_CACHE: join(folder, '.vite') };
  await promisify(execFile)(process.execPath, command, { env });
  return folder;
}

/** Serves a build as the site's gateway would: compressed, with the API on the same origin. */
export async function serveSite(folder: string, apiOrigin: string) {
  const server = await preview({
    configFile: false,
    cacheDir: join(folder, '.vite'),
    build: { outDir: folder },
    preview: { port: 0, proxy: { '/api': apiOrigin } },
    logLevel: 'silent',
  });
  return { origin: new URL(server.resolvedUrls?.local[0] ?? '').origin, close: () => server.close() };
}
