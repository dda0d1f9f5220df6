import { globSync, readFileSync } from 'node:fs';

/** The folders of src/, the lowest first. Each imports only from those before it. */
const FOLDERS = [
  'data',
  'platform',
  'core',
  'ui',
  'records',
  'access',
  'social',
  'site',
  'map',
  'catalogue',
  'people',
  'commerce',
  'account',
  'content',
  'applications',
  'supplier',
  'operating',
  'hq',
  'shell',
  'entry',
  'testing',
];

/** Holds what is built and tested, but shown by no route. */
const UNROUTED = /[\\/]unrouted[\\/]/;

const IMPORT = /(?:\bfrom|\bimport)\s*(\(?)\s*['`]((?:#|\.\.?\/)[^'`]+)['`]/g;

/** What is wrong with the imports of one file; `path` is its place below src/. */
export function importFaults(path: string, source: string): string[] {
  const [folder = ''] = path.split(/[\\/]/);
  if (!FOLDERS.includes(folder)) return [`"${folder}" has no place in tools/folders.ts`];
  const servesTests = folder === 'testing' || /\.test\.tsx?$/.test(path);
  const mayHoldUnrouted = servesTests || UNROUTED.test(path);
  const reachable = FOLDERS.slice(0, FOLDERS.indexOf(folder) + 1);

  return [...source.matchAll(IMPORT)].flatMap(([, isLazy, target = '']) => {
    if (target.includes('../')) return `${target}: other folders go by name, as in "#core/address.ts"`;
    if (!mayHoldUnrouted && !isLazy && UNROUTED.test(target)) return `${target}: no route shows it, so load it lazily`;
    if (servesTests || !target.startsWith('#') || reachable.some((name) => target.startsWith(`#${name}/`))) return [];
    return `${target}: "${folder}" imports only from the folders before it in tools/folders.ts`;
  });
}

if (import.meta.main) {
  const faults = globSync('**/*.{ts,tsx}', { cwd: 'src' }).flatMap((path) =>
    importFaults(path, readFileSync(`src/${path}`, 'utf8')).map((fault) => `src/${path}: ${fault}`),
  );
  for (const fault of faults) console.error(fault);
  process.exitCode = faults.length > 0 ? 1 : 0;
}
