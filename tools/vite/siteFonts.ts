import { readFileSync } from 'node:fs';
import sansRanges from '@fontsource/noto-sans-sc/unicode.json' with { type: 'json' };
import type { Plugin } from 'vite';
import { BASE_CHARACTERS } from '../fonts/baseCharacters.ts';

const STYLE_SHEET = 'virtual:brisel-fonts.css';

interface Face {
  family: string;
  from: string;
  weight: number;
  /** The system's own copies, which save the download. */
  local: string[];
  /** How many of the pieces it is cut into; the characters of the others are rare at this weight. */
  pieces: number;
}

/** Apple's sans stands first, in both weights, so that no page is set in two hands. Android has no bold of its own. */
export const FACES: Face[] = [
  {
    family: 'Brisel Sans',
    from: 'noto-sans-sc',
    weight: 400,
    local: ['PingFangSC-Regular', 'Noto Sans CJK SC', 'NotoSansCJKsc-Regular'],
    pieces: 40,
  },
  {
    family: 'Brisel Sans',
    from: 'noto-sans-sc',
    weight: 600,
    local: ['PingFangSC-Semibold', 'Noto Sans CJK SC Bold', 'NotoSansCJKsc-Bold'],
    pieces: 24,
  },
  {
    family: 'Brisel Serif',
    from: 'noto-serif-sc',
    weight: 400,
    local: ['Noto Serif CJK SC', 'NotoSerifCJKsc-Regular'],
    pieces: 26,
  },
  { family: 'Brisel Serif', from: 'noto-serif-sc', weight: 600, local: [], pieces: 40 },
];

/** What travellers read most, a line for each piece. tools/fonts writes it, and the pieces beside it: run it after many new texts. */
const PIECES = '/src/ui/theme/pieces';
const PIECE_CHARACTERS = new URL(`../..${PIECES}/characters.txt`, import.meta.url);

const LEFT_TO_THE_SYSTEM = ['vietnamese', 'cyrillic', 'latin-ext'];

const BASE_FILE = '/fonts/brisel-serif-base.woff2';

function fontFace(
  { family, weight, local }: Pick<Face, 'family' | 'weight' | 'local'>,
  file: string,
  range: string,
): string {
  const sources = [...local.map((font) => `local('${font}')`), `url('${file}')`];
  return `@font-face{font-family:'${family}';font-weight:${weight};font-display:swap;src:${sources.join()};unicode-range:${range}}`;
}

const rangeOf = (characters: string) =>
  [...characters].map((character) => `U+${character.codePointAt(0)?.toString(16)}`).join();

/**
 * The four faces in ranges, so that a page loads only what it shows: what it is likely to show in small pieces, the
 * rest as the packages are cut. The faces of one range stand together, which lets compression fold their long lists of
 * characters into one. Of two that hold a character, the later one serves it.
 */
function styleSheet(): string {
  const ranges = Object.entries(sansRanges).filter(([name]) => !LEFT_TO_THE_SYSTEM.includes(name));
  const pieces = readFileSync(PIECE_CHARACTERS, 'utf8').trim().split('\n');
  return [
    ...ranges.flatMap(([name, range]) =>
      FACES.map((face) => {
        const file = `${face.from}-${name.replace(/[[\]]/g, '')}-${face.weight}-normal.woff2`;
        return fontFace(face, `@fontsource/${face.from}/files/${file}`, range);
      }),
    ),
    ...pieces.flatMap((characters, index) =>
      FACES.filter((face) => index < face.pieces).map((face) =>
        fontFace(face, `${PIECES}/${face.from}-${face.weight}-${index + 1}.woff2`, rangeOf(characters)),
      ),
    ),
    // The first screen has loaded this one already, as the page's own "Brisel Brand".
    fontFace({ family: 'Brisel Serif', weight: 600, local: [] }, BASE_FILE, rangeOf(BASE_CHARACTERS)),
    // The sans' own middle dot is as wide as a Chinese character, and tears "泉州 · 蟳埔" apart.
    ...[400, 600].map((weight) => fontFace({ family: 'Brisel Sans', weight, local: [] }, BASE_FILE, 'U+b7')),
  ].join('\n');
}

/** Serves "Brisel Sans" and "Brisel Serif" as one style sheet; src/ui/theme/fonts.ts loads it. */
export function siteFonts(): Plugin {
  return {
    name: 'site-fonts',
    resolveId: (id) => (id === STYLE_SHEET ? id : undefined),
    load: (id) => (id === STYLE_SHEET ? styleSheet() : undefined),
  };
}
