import sansRanges from '@fontsource/noto-sans-sc/unicode.json' with { type: 'json' };
import type { Plugin } from 'vite';
import { BASE_CHARACTERS } from '../fonts/baseCharacters.ts';

const STYLE_SHEET = 'virtual:brisel-fonts.css';

/** The system's own copy of a face saves Android phones the download. */
const FACES = [
  { family: 'Brisel Sans', from: 'noto-sans-sc', weight: 400, local: ['Noto Sans CJK SC', 'NotoSansCJKsc-Regular'] },
  { family: 'Brisel Sans', from: 'noto-sans-sc', weight: 600, local: [] },
  {
    family: 'Brisel Serif',
    from: 'noto-serif-sc',
    weight: 400,
    local: ['Noto Serif CJK SC', 'NotoSerifCJKsc-Regular'],
  },
  { family: 'Brisel Serif', from: 'noto-serif-sc', weight: 600, local: [] },
];

const LEFT_TO_THE_SYSTEM = ['vietnamese', 'cyrillic', 'latin-ext'];

function fontFace(family: string, weight: number, sources: string[], range: string): string {
  return `@font-face{font-family:'${family}';font-weight:${weight};font-display:swap;src:${sources.join()};unicode-range:${range}}`;
}

/**
 * The four faces in the ranges that their packages are cut into, so that a page loads only what it shows.
 * The faces of one range stand together, which lets compression fold their long lists of characters into one.
 */
function styleSheet(): string {
  const ranges = Object.entries(sansRanges).filter(([name]) => !LEFT_TO_THE_SYSTEM.includes(name));
  const faces = ranges.flatMap(([name, range]) =>
    FACES.map(({ family, from, weight, local }) => {
      const file = `@fontsource/${from}/files/${from}-${name.replace(/[[\]]/g, '')}-${weight}-normal.woff2`;
      return fontFace(family, weight, [...local.map((font) => `local('${font}')`), `url('${file}')`], range);
    }),
  );
  // Named last, the base subset keeps its characters: the first screen doesn't load them a second time.
  const baseRange = [...BASE_CHARACTERS].map((character) => `U+${character.codePointAt(0)?.toString(16)}`).join();
  faces.push(fontFace('Brisel Serif', 600, ["url('/fonts/brisel-serif-base.woff2')"], baseRange));
  // The sans' own middle dot is as wide as a Chinese character, and tears "泉州 · 蟳埔" apart.
  for (const weight of [400, 600]) {
    faces.push(fontFace('Brisel Sans', weight, ["url('/fonts/brisel-serif-base.woff2')"], 'U+b7'));
  }
  return faces.join('\n');
}

/** Serves "Brisel Sans" and "Brisel Serif" as one style sheet; src/ui/theme/fonts.ts loads it. */
export function siteFonts(): Plugin {
  return {
    name: 'site-fonts',
    resolveId: (id) => (id === STYLE_SHEET ? id : undefined),
    load: (id) => (id === STYLE_SHEET ? styleSheet() : undefined),
  };
}
