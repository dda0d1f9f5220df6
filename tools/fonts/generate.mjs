// Writes the fonts that the site cuts for itself. Run `npm install && npm run generate` in this folder.
import { globSync } from 'node:fs';
import { mkdir, readFile, rm, writeFile } from 'node:fs/promises';
import ranges from '@fontsource/noto-sans-sc/unicode.json' with { type: 'json' };
import subsetFont from 'subset-font';
import { FACES } from '../vite/siteFonts.ts';
import { BASE_CHARACTERS } from './baseCharacters.ts';

const PROJECT = new URL('../../', import.meta.url);
const PIECES = new URL('src/ui/theme/pieces/', PROJECT);
const PIECE_LENGTH = 60;
/**
 * Texts are cut once, for the face that takes the most pieces; the others use the first of the
 * same ones.
 */
const MOST_PIECES = Math.max(...FACES.map((face) => face.pieces));

/** The consoles are opened at a desk; their words would crowd out what travellers read. */
const TEXTS = ['src/**/*.{ts,tsx}', 'local-api/**/*.ts'];
const OTHER_TEXTS = ['src/{hq,supplier,operating,applications}/**', '**/*.{test,generated}.*'];

/** The packages' ranges of the most common characters: names and titles to come are made of these, too. */
const EVERYDAY = [119, 118, 117, 116, 115, 114, 113, 112].flatMap((name) => ranges[`[${name}]`].split(','));

/**
 * The g flag is needed: without it match would give one character and matchAll would throw.
 */
const CHINESE = /[\p{Script=Han}\u3000-\u303f\uff00-\uffef]/gu;

/**
 * The ends are hexadecimal and both count: "U+4e00-4e02" gives three characters, and "U+4e00" one,
 * as its end falls back to its start.
 */
function charactersOf(range) {
  const [first, last = first] = range.replace('U+', '').split('-');
  const start = Number.parseInt(first, 16);
  return Array.from({ length: Number.parseInt(last, 16) - start + 1 }, (_, index) =>
    String.fromCodePoint(start + index),
  );
}

const wholeFace = ({ from, weight }) =>
  readFile(new URL(import.meta.resolve(`@fontsource/${from}/files/${from}-chinese-simplified-${weight}-normal.woff2`)));

async function writeSubset(face, characters, file) {
  const subset = await subsetFont(face, characters, { targetFormat: 'woff2' });
  await writeFile(file, subset);
  return subset.length;
}

/** Chinese characters and punctuation in pieces, the most used first. */
async function piecesOfTexts() {
  const everyday = EVERYDAY.flatMap(charactersOf).join('').match(CHINESE);
  // Starting at 1 keeps a place for everyday characters that no text holds. One found three times
  // ends at 4, a rarer one outside the ranges at 3.
  const counts = new Map(everyday.map((character) => [character, 1]));
  for (const file of globSync(TEXTS, { cwd: PROJECT, exclude: OTHER_TEXTS }).sort()) {
    const text = await readFile(new URL(file, PROJECT), 'utf8');
    for (const [character] of text.matchAll(CHINESE)) counts.set(character, (counts.get(character) ?? 0) + 1);
  }
  // The sort is stable, so equal counts stay in the order of first entry; that is why the files
  // are sorted before they are read.
  const characters = [...counts.keys()].sort((one, other) => counts.get(other) - counts.get(one));
  // With 60 to a piece, the second holds places 60 to 119. What lies beyond the last piece is
  // dropped. Sorting within a piece keeps its text the same when only ranks inside it change.
  return Array.from({ length: MOST_PIECES }, (_, index) =>
    characters
      .slice(index * PIECE_LENGTH, (index + 1) * PIECE_LENGTH)
      .sort()
      .join(''),
  );
}

const serif = await wholeFace({ from: 'noto-serif-sc', weight: 600 });
const base = await writeSubset(serif, BASE_CHARACTERS, new URL('public/fonts/brisel-serif-base.woff2', PROJECT));
console.log(`brisel-serif-base.woff2: ${BASE_CHARACTERS.length} characters, ${base} bytes`);

const pieces = await piecesOfTexts();
// Emptied first, or pieces of a face or count no longer in use would stay behind.
await rm(PIECES, { recursive: true, force: true });
await mkdir(PIECES);
// Line n lists the characters of the files whose names end in -n, both counted from 1.
await writeFile(new URL('characters.txt', PIECES), `${pieces.join('\n')}\n`);
for (const { from, weight, pieces: count } of FACES) {
  const face = await wholeFace({ from, weight });
  let size = 0;
  for (const [index, characters] of pieces.slice(0, count).entries()) {
    size += await writeSubset(face, characters, new URL(`${from}-${weight}-${index + 1}.woff2`, PIECES));
  }
  console.log(`${from} ${weight}: ${count} pieces, ${size} bytes`);
}
