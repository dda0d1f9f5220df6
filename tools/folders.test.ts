/*
 * Feeds importFaults made-up paths and sources and compares only the number of faults, so
 * rewording a message breaks nothing here.
 */
import { expect, it } from 'vitest';
import { importFaults } from './folders.ts';

// In the third row both targets fail: ui comes after core in the folder list, and local-api is not
// in it.
it.each([
  ['people/kit/a.ts', "import { b } from '#core/b.ts';\nimport '#people/c.css';\nimport './d/e.ts';", 0],
  ['people/a.ts', "import type {\n  B,\n} from '#content/feed/b.ts';", 1],
  ['core/a.ts', "const b = () => import(\n  '#ui/b.ts');\nexport * from '#local-api/app.ts';", 2],
  ['core/a.test.ts', "import '#testing/b.ts';\nimport '../ui/c.ts';", 1],
  ['people/a.ts', "import { b } from './unrouted/b.ts';\nconst c = () => import('./unrouted/c.ts');", 1],
  ['people/unrouted/a.ts', "import { b } from '#ui/unrouted/b.ts';", 0],
  ['utils/a.ts', '', 1],
])('%s with %j has %i faults', (path, source, count) => {
  expect(importFaults(path, source)).toHaveLength(count);
});
