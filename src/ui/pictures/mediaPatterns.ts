/** Four traditional ornaments, drawn as background layers, that stand in for pictures that are missing. */
export interface MediaPattern {
  /**
   * Enters the ornament's accessible name when the picture has no text of its own.
   */
  name: string;
  /** Stacked layers, the topmost first, in the form of the CSS property `background`. */
  background: string;
}

/**
 * Red, green and blue parted by spaces, without rgb(), so that ink can add an opacity: TEAL at
 * 0.18 becomes "rgb(85 214 206 / 0.18)".
 */
const TEAL = '85 214 206';
const GOLD = '199 163 90';
const RED = '168 55 36';
const OLIVE = '124 125 85';

const ink = (color: string, opacity: number) => `rgb(${color} / ${opacity})`;

/**
 * The rim is a colour together with its stop, such as "… 24%", and belongs between 0% and the end,
 * where the glow has faded out.
 */
const glow = (color: string, center: string, core: number, rim: string, end: string) =>
  `radial-gradient(circle at ${center}, ${ink(color, core)} 0%, ${rim}, transparent ${end})`;

/** Hairlines in the middle of each period, in square tiles of that size. */
const lines = (angle: number, color: string, opacity: number, period: number) => {
  // With a period of 36 the middle is 18: the line is full from 18px to 19px and fades over one
  // pixel on either side, from 17px and to 20px.
  const middle = period / 2;
  const line = `${ink(color, opacity)} ${middle}px ${middle + 1}px`;
  const gradient = `transparent 0 ${middle - 1}px, ${line}, transparent ${middle + 2}px ${period}px`;
  return `repeating-linear-gradient(${angle}deg, ${gradient}) 0 0 / ${period}px ${period}px`;
};

/**
 * Its colours are opaque, so it has to be the last layer; placed higher, it would hide those
 * beneath. The middle carries its own stop.
 */
const ground = (angle: number, from: string, middle: string, to: string) =>
  `linear-gradient(${angle}deg, ${from} 0%, ${middle}, ${to} 100%)`;

/**
 * The hash is reduced by the length of this list and used as an index. Adding, removing or moving
 * an entry therefore changes which ornament existing seeds show.
 */
export const PLATFORM_MEDIA_PATTERNS: readonly MediaPattern[] = [
  {
    name: '云雷',
    background: [
      glow(TEAL, '52% 46%', 0.18, `${ink(TEAL, 0.055)} 24%`, '52%'),
      lines(90, GOLD, 0.11, 36),
      lines(0, GOLD, 0.08, 36),
      ground(145, '#090705', '#020202 72%', '#060504'),
    ].join(', '),
  },
  {
    name: '窗棂',
    background: [
      glow(RED, '48% 52%', 0.2, `${ink(RED, 0.055)} 27%`, '54%'),
      lines(45, GOLD, 0.105, 48),
      lines(-45, OLIVE, 0.11, 48),
      ground(155, '#080604', '#010101 74%', '#070503'),
    ].join(', '),
  },
  {
    name: '水纹',
    background: [
      glow(OLIVE, '50% 44%', 0.2, `${ink(OLIVE, 0.05)} 28%`, '56%'),
      `repeating-radial-gradient(ellipse at 50% 76%, transparent 0 16px, ${ink(TEAL, 0.09)} 17px 18px, transparent 19px 31px)`,
      ground(145, '#050504', '#010101 68%', '#080604'),
    ].join(', '),
  },
  {
    name: '回纹',
    background: [
      glow(GOLD, '54% 48%', 0.16, `${ink(GOLD, 0.045)} 25%`, '52%'),
      `linear-gradient(90deg, ${ink(GOLD, 0.08)} 1px, transparent 1px) 0 0 / 32px 32px`,
      `linear-gradient(0deg, ${ink(GOLD, 0.065)} 1px, transparent 1px) 0 0 / 32px 32px`,
      `linear-gradient(135deg, transparent 46%, ${ink(RED, 0.09)} 47% 53%, transparent 54%) 0 0 / 64px 64px`,
      ground(150, '#080604', '#010101 70%', '#060503'),
    ].join(', '),
  },
];

/** Per code point, its first UTF-16 unit counts. */
export function mediaPatternHash(text: string): number {
  let hash = 2166136261;
  // Math.imul keeps 32 bits but may turn negative; the shift by 0 brings the sum back to an
  // unsigned number, so that a remainder taken from it can serve as an index. "a" gives
  // 2725714748, and an empty text returns the starting value.
  for (const character of text) hash = (Math.imul(hash, 31) + character.charCodeAt(0)) >>> 0;
  return hash;
}
