/** The CSS backgrounds of one page: its field, and what lies behind the site header and footer. */
export interface PageAtmosphere {
  readonly background: string;
  readonly repeatBackground: string;
  readonly header: string;
  readonly footer: string;
}

interface Glow {
  size: string;
  centre: string;
  /** The strength and place of the glow's inner, middle and outer tint. */
  tints: readonly [alpha: number, place: string][];
}

const TOP_GLOW: Glow = {
  size: '1040px 480px',
  centre: '12% -36px',
  tints: [
    [0.25, '32%'],
    [0.15, '58%'],
    [0.055, '80%'],
  ],
};

const lowerGlow = (size: string, centre: string, inner: string, middle: string): Glow => ({
  size,
  centre,
  tints: [
    [0.25, inner],
    [0.16, middle],
    [0.06, '82%'],
  ],
});

const LOWER_GLOWS = [
  lowerGlow('1100px 36vh', '14% 38vh', '34%', '60%'),
  lowerGlow('1040px 42vh', '82% 124vh', '33%', '59%'),
  lowerGlow('1120px 44vh', '30% 203vh', '35%', '60%'),
  lowerGlow('1040px 43vh', '86% 292vh', '33%', '59%'),
  lowerGlow('1100px 44vh', '10% 367vh', '35%', '60%'),
  lowerGlow('1000px 45vh', '70% 454vh', '34%', '60%'),
];

/** Soft glows of one colour ("36,101,72") down the whole page, over a base that fades to near-black. */
export function buildAtmosphere(triplet: string, topColor: string, secondColor: string): PageAtmosphere {
  const tint = (alpha: number) => `rgba(${triplet},${alpha})`;
  const glow = ({ size, centre, tints }: Glow) => {
    const stops = tints.map(([alpha, place]) => `${tint(alpha)} ${place}`).join(', ');
    return `radial-gradient(ellipse ${size} at ${centre}, ${tint(0.29)} 0%, ${stops}, transparent 100%)`;
  };
  const background = [
    `${glow(TOP_GLOW)} 0 0 / 100% 620px no-repeat`,
    ...LOWER_GLOWS.map((lower) => `${glow(lower)} 0 0 / 100% 512vh repeat-y`),
    `linear-gradient(180deg, ${topColor} 0, ${secondColor} 520px, #020202 1040px, #020202 100%)`,
  ].join(', ');

  return Object.freeze({
    background,
    repeatBackground: background,
    header:
      `radial-gradient(ellipse 560px 150px at 18% -52px, ${tint(0.18)} 0%, ${tint(0.055)} 60%, transparent 80%), ` +
      'rgba(2,2,2,0.95)',
    footer:
      `radial-gradient(ellipse 500px 220px at 16% 0%, ${tint(0.08)} 0%, transparent 74%), ` +
      `linear-gradient(180deg, ${secondColor} 0%, #020202 100%)`,
  });
}

const RED_ATMOSPHERE = buildAtmosphere('132,39,36', '#060303', '#030202');
const TRAVEL_ATMOSPHERE = buildAtmosphere('36,101,72', '#030604', '#020403');
const OLIVE_ATMOSPHERE = buildAtmosphere('108,130,52', '#050604', '#030403');
const GRAPHITE_ATMOSPHERE = buildAtmosphere('58,66,65', '#050606', '#030404');

export const HOME_MOOD_BACKGROUND =
  'radial-gradient(ellipse 72% 54% at 24% 20%, rgba(141,115,54,0.2) 0%, rgba(141,115,54,0.07) 42%, transparent 76%), ' +
  'radial-gradient(ellipse 68% 58% at 78% 72%, rgba(20,91,68,0.2) 0%, rgba(20,91,68,0.06) 48%, transparent 78%), ' +
  '#090A07';

const HOME_MOOD: PageAtmosphere = Object.freeze({
  ...OLIVE_ATMOSPHERE,
  background: HOME_MOOD_BACKGROUND,
  repeatBackground: HOME_MOOD_BACKGROUND,
});

export const PAGE_MOODS = Object.freeze({
  HOME: HOME_MOOD,
  STORY: RED_ATMOSPHERE,
  CREATOR: RED_ATMOSPHERE,
  TRAVEL: TRAVEL_ATMOSPHERE,
  HABITAT: OLIVE_ATMOSPHERE,
  PERFORMANCE: RED_ATMOSPHERE,
  GOODS: OLIVE_ATMOSPHERE,
  ACCOUNT: OLIVE_ATMOSPHERE,
  GRAPHITE: GRAPHITE_ATMOSPHERE,
});

export type PageMoodKey = keyof typeof PAGE_MOODS;

/** The mood of each section of the official web site. */
export const OFFICIAL_SECTION_MOODS: Readonly<Record<string, PageMoodKey | undefined>> = Object.freeze({
  home: 'HOME',
  products: 'GOODS',
  cart: 'GOODS',
  service: 'ACCOUNT',
  merchant: 'GOODS',
  news: 'STORY',
  travel: 'TRAVEL',
  performance: 'PERFORMANCE',
});

/** The mood of a detail page by the kind of content it shows. */
export const CONTENT_MOODS: Readonly<Record<string, PageMoodKey | undefined>> = Object.freeze({
  WORK: 'STORY',
  CREATOR: 'CREATOR',
  TRAVEL: 'TRAVEL',
  HABITAT: 'HABITAT',
  PERFORMANCE: 'PERFORMANCE',
  GOODS: 'GOODS',
  GRAPHITE: 'GRAPHITE',
});

const isPageMoodKey = (key: string): key is PageMoodKey => Object.hasOwn(PAGE_MOODS, key);

/** A mood by its key in any letter case; on a public display every known key shows the home mood. */
export function pageMood(key: unknown, { publicDisplay = false } = {}): PageAtmosphere | null {
  const name = String(key ?? '')
    .trim()
    .toUpperCase();
  if (!isPageMoodKey(name)) return null;
  return publicDisplay ? HOME_MOOD : PAGE_MOODS[name];
}
