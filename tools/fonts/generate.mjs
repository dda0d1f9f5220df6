// Writes the serif subset that the page preloads. Run `npm install && npm run generate` in this folder.
import { readFile, writeFile } from 'node:fs/promises';
import subsetFont from 'subset-font';
import { BASE_CHARACTERS } from './baseCharacters.ts';

const fullFace = new URL(
  import.meta.resolve('@fontsource/noto-serif-sc/files/noto-serif-sc-chinese-simplified-600-normal.woff2'),
);
const subset = await subsetFont(await readFile(fullFace), BASE_CHARACTERS, { targetFormat: 'woff2' });
await writeFile(new URL('../../public/fonts/brisel-serif-base.woff2', import.meta.url), subset);
console.log(`brisel-serif-base.woff2: ${BASE_CHARACTERS.length} characters, ${subset.length} bytes`);
