/*
 * Draws houses, villages and lanterns as SVG fragments for a scene to join. Larger shapes are made
 * of smaller ones: a village places houses, and a house stacks storeys with lamps under a roof.
 * Colours come mostly from the sheet's light. Random numbers are drawn from the sheet in sequence,
 * so an added or moved draw changes whatever is painted after it.
 */
import { at, mix, type Sheet } from './Sheet.ts';

/** A tiled roof with lifted eaves; `y` is where it rests on the house. */
export function roof(x: number, y: number, half: number, height: number, color: string, ridgeShare = 0.42): string {
  // With a half of 100 and the default share, the ridge reaches 42 to each side and the eaves 112.
  const ridge = half * ridgeShare;
  const shape = `M${at([x - half * 1.12, y - height * 0.28])}Q${at([x - half * 0.86, y + height * 0.06], [x - half * 0.6, y])}L${at([x + half * 0.6, y])}Q${at([x + half * 0.86, y + height * 0.06], [x + half * 1.12, y - height * 0.28])}Q${at([x + half * 0.55, y - height * 0.42], [x + ridge, y - height])}L${at([x - ridge, y - height])}Q${at([x - half * 0.55, y - height * 0.42], [x - half * 1.12, y - height * 0.28])}Z`;
  return `<path d="${shape}" fill="${color}"/><path d="M${at([x - ridge, y - height], [x + ridge, y - height])}" stroke="${mix(color, '#ffffff', 0.3)}" stroke-width="2" opacity=".6"/>`;
}

/** A window or doorway with somebody home. */
export function lamp(sheet: Sheet, x: number, y: number, width: number, height: number): string {
  const { glow, isDark } = sheet.light;
  const light = isDark ? glow : mix(glow, '#f0b35c', 0.7);
  // The place shifts the flicker, so lamps side by side are out of step. Two whole turns close
  // with the loop, and the opacity stays between 0.76 and 0.96.
  return `<rect x="${(x - width / 2).toFixed(1)}" y="${y.toFixed(1)}" width="${width.toFixed(1)}" height="${height.toFixed(1)}" fill="${light}" opacity="${(0.86 + 0.1 * sheet.sway(x * 0.013, 2)).toFixed(2)}"/>`;
}

export function house(sheet: Sheet, x: number, y: number, size: number, floors = 2): string {
  const { ink, near } = sheet.light;
  const wall = mix(ink, near, 0.35);
  const rise = size * 0.42;
  // Storeys go up from the ground, each narrower: at size 100 the half width is 42, then 37.
  const storeys = Array.from({ length: floors }, (_, floor) => {
    const foot = y - floor * rise;
    const half = size * (0.42 - floor * 0.05);
    // Each of the three places draws one number and keeps its window in about 65 of 100 cases, so
    // a storey may stay dark.
    const windows = [-0.5, 0, 0.5]
      .filter(() => sheet.random() > 0.35)
      .map((place) => lamp(sheet, x + place * half * 1.2, foot - rise * 0.72, size * 0.1, rise * 0.34))
      .join('');
    // The top storey gets no eaves, as the main roof covers it.
    const eaves = floor < floors - 1 ? roof(x, foot - rise * 0.86, half * 1.15, size * 0.1, ink, 0.8) : '';
    return `<path d="M${at([x - half, foot])}V${(foot - rise).toFixed(1)}H${(x + half).toFixed(1)}V${foot.toFixed(1)}Z" fill="${wall}"/>${windows}${eaves}`;
  }).join('');
  // Rests 2 below the top of the wall, so the two overlap without a gap.
  return storeys + roof(x, y - floors * rise + 2, size * 0.56, size * 0.4, ink);
}

/** Houses shoulder to shoulder up a slope. */
export function village(sheet: Sheet, y: number, from: number, to: number, size: number): string {
  // A stretch of 500 at size 100 gives 6.94, rounded to 7; a short one still gets 2.
  const houses = Math.max(2, Math.round((to - from) / (size * 0.72)));
  return Array.from({ length: houses }, (_, index) => {
    const x = from + ((index + 0.5) / houses) * (to - from) + sheet.between(-0.1, 0.1) * size;
    // The repeated 2 makes two floors twice as likely as one.
    return house(sheet, x, y + sheet.between(-0.16, 0.3) * size, size * sheet.between(0.8, 1.15), sheet.pick(1, 2, 2));
  }).join('');
}

export function lantern(sheet: Sheet, x: number, y: number, size: number, seed = x): string {
  const { accent, glow, isDark } = sheet.light;
  // Turns about the hanging point by at most 3 degrees; the seed sets where in the swing a lantern
  // starts.
  const swing = sheet.sway(seed * 0.0137) * 3;
  const halo = sheet.halo({ color: accent, opacity: isDark ? 0.55 : 0.25 }, { color: accent, opacity: 0 });
  const bright = mix(accent, glow, 0.55);
  const ribs = [0.33, 0.66].map(
    (share) =>
      `<ellipse rx="${(size * share).toFixed(1)}" ry="${(size * 0.82).toFixed(1)}" fill="none" stroke="#fff" stroke-opacity=".22" stroke-width="1.5"/>`,
  );
  // The body's centre hangs one size below the point (x, y).
  return `<g transform="translate(${x.toFixed(1)} ${y.toFixed(1)}) rotate(${swing.toFixed(2)})">
<circle cy="${size}" r="${(size * 2.6).toFixed(1)}" fill="${halo}"/><g transform="translate(0 ${size})">
<ellipse rx="${size}" ry="${(size * 0.82).toFixed(1)}" fill="${sheet.halo(bright, mix(accent, bright, 0.4), accent)}"/>${ribs.join('')}
<path d="M${-size * 0.42} ${-size * 0.84}h${size * 0.84}v${size * 0.14}h${-size * 0.84}zM${-size * 0.42} ${size * 0.7}h${size * 0.84}v${size * 0.14}h${-size * 0.84}z" fill="${mix(accent, '#2a1208', 0.5)}"/>
<path d="M0 ${size * 0.84}v${size * 0.8}M${-size * 0.14} ${size * 0.84}v${size * 0.62}M${size * 0.14} ${size * 0.84}v${size * 0.62}" stroke="${accent}" stroke-width="2"/></g></g>`;
}
