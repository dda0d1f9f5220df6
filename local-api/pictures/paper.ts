/*
 * Draws a specimen certificate as a complete SVG document, with the title looked up from the
 * catalogue's qualification types and three extra entries.
 */
import { QUALIFICATION_TYPES_BY_CATEGORY } from '#catalogue/published/governance/qualifications.ts';

/**
 * The three literal pairs come last, so they replace catalogue rows with the same key.
 */
const TITLES = new Map<string, string>([
  ...Object.values(QUALIFICATION_TYPES_BY_CATEGORY).flatMap((rows = []) => rows),
  ['IDENTITY_CARD_FRONT', '身份证人像面'],
  ['IDENTITY_CARD_BACK', '身份证国徽面'],
  ['AUTHORIZATION', '经办授权书'],
]);

/** A framed sheet with a title, grey lines for text and a seal that calls it a specimen. */
export function paperPicture(type: string): string | undefined {
  // Cuts the title from the first full-width bracket on. An unknown type, or nothing left after
  // the cut, yields undefined.
  const title = TITLES.get(type)?.replace(/（.*/, '');
  if (!title) return undefined;
  const lines = [520, 440, 560, 380, 300].map(
    (width, row) => `<rect x="120" y="${220 + row * 52}" width="${width}" height="12" rx="6" fill="#d9d2c0"/>`,
  );
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 800 600" font-family="serif" text-anchor="middle">
<rect width="800" height="600" fill="#faf6ea"/>
<rect x="28" y="28" width="744" height="544" fill="none" stroke="#b79a5b" stroke-width="6"/>
<text x="400" y="150" font-size="40" fill="#4a3a22">${title}</text>${lines.join('')}
<circle cx="630" cy="460" r="64" fill="none" stroke="#b5453a" stroke-width="5"/>
<text x="630" y="473" font-size="36" fill="#b5453a">样本</text></svg>`;
}
