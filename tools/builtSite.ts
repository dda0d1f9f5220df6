import { execFile } from 'node:child_process';
import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { type Plugin, preview } from 'vite';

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

const EXAMPLE = readFileSync(new URL('../docs/nginx.conf', import.meta.url), 'utf8');

/** What the example for nginx sends with files whose paths begin so, for a site whose tests play the others. */
function policyFor(path: string): string {
  const policy = EXAMPLE.split('\n').find((line) => line.trimStart().startsWith(`${path} "default-src`));
  if (!policy) throw new Error(`docs/nginx.conf has no policy for ${path}.`);
  return policy.split('"')[1]?.replaceAll('OTHERS', 'https://*.test').replace(' CASHIER', '') ?? '';
}

const PAGE_POLICY = policyFor('default');
const RECOGNIZER_POLICY = policyFor('~^/ocr/');
/** Of the build's kinds of file, those whose types nginx knows. */
const KNOWN_FILE = /\.(css|html|jpg|js|json|png|svg|txt|webp|woff2)$/;

/** A strict server: what the browser tests pass on works on any. */
const asInTheExample: Plugin = {
  name: 'as-in-the-example',
  configurePreviewServer({ middlewares, config }) {
    middlewares.use(({ url = '' }, response, next) => {
      const [path = ''] = url.split('?');
      response.setHeader('X-Content-Type-Options', 'nosniff');
      if (!path.startsWith('/api/')) {
        response.setHeader('Content-Security-Policy', path.startsWith('/ocr/') ? RECOGNIZER_POLICY : PAGE_POLICY);
      }
      if (!/^\/(assets|ocr)\//.test(path)) return next();
      if (!existsSync(join(config.build.outDir, path))) return void response.writeHead(404).end();
      if (!KNOWN_FILE.test(path)) response.setHeader('Content-Type', 'application/octet-stream');
      next();
    });
  },
};

/** Serves a build as the site's gateway would: compressed, with the API on the same origin. */
export async function serveSite(folder: string, apiOrigin: string) {
  const server = await preview({
    configFile: false,
    plugins: [asInTheExample],
    cacheDir: join(folder, '.vite'),
    build: { outDir: folder },
    preview: { port: 0, proxy: { '/api': apiOrigin } },
    logLevel: 'silent',
  });
  return { origin: new URL(server.resolvedUrls?.local[0] ?? '').origin, close: () => server.close() };
}
