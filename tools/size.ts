import { readFileSync } from 'node:fs';
import { gzipSync } from 'node:zlib';
import { FIRST_VIEW_BUDGET_KB, SCREEN_BUDGET_KB } from './budgets.ts';
import { buildSite } from './builtSite.ts';

/** Builds for production, prints what each view loads, compressed, and fails over budget. */

/** All that the page fetches of its own before the feed's first picture, beside the files that these import. */
const START_CHUNKS = ['index', 'headStart', 'application'];
const START_FILES = ['index.html', 'fonts/brisel-serif-base.woff2'];

/** Loaded on demand by the map alone. */
const UNBUDGETED = /maplibre|mapAtlas|\.generated\./;

interface Chunk {
  file: string;
  name?: string;
  css?: string[];
  imports?: string[];
  dynamicImports?: string[];
  isDynamicEntry?: boolean;
}

const site = await buildSite();
const manifest: Record<string, Chunk> = JSON.parse(readFileSync(`${site}/.vite/manifest.json`, 'utf8'));

function filesOf(name: string, seen = new Set<string>()): Set<string> {
  const chunk = manifest[name];
  if (!chunk) throw new Error(`The build has no ${name}.`);
  if (seen.has(chunk.file)) return seen;
  seen.add(chunk.file);
  for (const sheet of chunk.css ?? []) seen.add(sheet);
  for (const imported of chunk.imports ?? []) filesOf(imported, seen);
  return seen;
}

const compressedKb = (files: Iterable<string>) =>
  [...files].reduce((sum, file) => sum + gzipSync(readFileSync(`${site}/${file}`), { level: 9 }).length, 0) / 1024;

const isOfStart = (name: string) => START_CHUNKS.includes(manifest[name]?.name ?? '');
const firstView = new Set(START_FILES);
for (const name of Object.keys(manifest).filter(isOfStart)) filesOf(name, firstView);
const rows = [{ name: 'first view of the feed', kb: compressedKb(firstView), budget: FIRST_VIEW_BUDGET_KB }];

/** What is there already when a late part is fetched: the files that all who fetch it have. */
function filesBefore(name: string): Set<string> {
  const fetchers = Object.keys(manifest).filter((other) => manifest[other]?.dynamicImports?.includes(name));
  const [first = new Set<string>(), ...others] = fetchers.map((fetcher) => filesOf(fetcher));
  return others.reduce((shared, files) => shared.intersection(files), first).union(firstView);
}

for (const [name, chunk] of Object.entries(manifest)) {
  if (!chunk.isDynamicEntry || isOfStart(name) || UNBUDGETED.test(name)) continue;
  rows.push({ name, kb: compressedKb(filesOf(name).difference(filesBefore(name))), budget: SCREEN_BUDGET_KB });
}

for (const { name, kb, budget } of rows) {
  console.log(`${kb.toFixed(1).padStart(7)} KB of ${budget}${kb > budget ? '  OVER BUDGET' : ''}  ${name}`);
}
if (rows.some(({ kb, budget }) => kb > budget)) process.exit(1);
