/*
 * Builds landscape pieces as strings of SVG markup, sized and coloured from a shared Sheet. The
 * hills run through a chain: hillNoise gives heights, ridgeLine turns them into points, paper
 * closes and paints them, and range repeats that through ridge with a bank of mist after each row.
 * Later markup paints over earlier markup, so callers must join the pieces from far to near.
 * Random numbers come from the sheet, so an added or moved draw can change what follows it.
 */
import { at, mix, type Point, type Sheet } from './Sheet.ts';

/** What most scenes share: sky, light, hills of cut paper, mist, water, birds and trees. */

export function sky(sheet: Sheet): string {
  const { width, height, light } = sheet;
  return `<path fill="${sheet.wash(...light.sky)}" d="M0 0h${width}v${height}H0z"/>`;
}

export function sun(sheet: Sheet, x: number, y: number, radius: number): string {
  const { glow, isDark } = sheet.light;
  // A radius of 50 gives a halo of 200 by day and 250 in the dark; a sway of 1 widens these by
  // three per cent.
  const reach = radius * (isDark ? 5 : 4) * (1 + 0.03 * sheet.sway());
  const halo = sheet.halo(
    { color: glow, opacity: isDark ? 0.5 : 0.35 },
    { color: glow, opacity: 0.12 },
    { color: glow, opacity: 0 },
  );
  return `<circle cx="${x}" cy="${y}" r="${reach.toFixed(1)}" fill="${halo}"/>
<circle cx="${x}" cy="${y}" r="${radius}" fill="${glow}" opacity=".94"/>`;
}

/** Smooth noise along a line: the same seed gives the same hills however finely they are drawn. */
function hillNoise(sheet: Sheet, octaves: number): (position: number) => number {
  // The whole table is drawn up front, 64 numbers per octave, so the returned function is
  // repeatable and takes no further draws. The method is handed over detached and must work
  // without its receiver.
  const rows = Array.from({ length: octaves }, () => Array.from({ length: 64 }, sheet.random));
  return (position) => {
    let sum = 0;
    // Weights run 0.5, 0.25, 0.125 and so on; four octaves add up to 0.9375, so table values below
    // 1 keep the sum below 1.
    let weight = 0.5;
    rows.forEach((row, octave) => {
      const place = position * 2 ** octave;
      const step = Math.floor(place);
      const share = place - step;
      // This easing is flat at both ends of a step, so neighbouring stretches join without a kink.
      const smooth = share * share * (3 - 2 * share);
      // Steps wrap after 64 entries. A negative position would miss the table and read 0, which is
      // why ridgeLine starts at 1.
      const low = row[step % 64] ?? 0;
      const high = row[(step + 1) % 64] ?? 0;
      sum += (low * (1 - smooth) + high * smooth) * weight;
      weight /= 2;
    });
    return sum;
  };
}

/**
 * Positions are in sheet units with y growing downwards, so a peak has a smaller y than its feet.
 */
export interface Ridge {
  /** Where its feet stand. */
  y: number;
  /** How far its peaks rise above them. */
  rise: number;
  color: string;
  /** What its feet fade into. */
  foot?: string;
  /** How many hills go across; more and sharper for karst. */
  hills?: number;
  /**
   * Each further octave adds detail twice as fine and half as strong.
   */
  octaves?: number;
  /**
   * Exponent on the noise: 2 turns a height of 0.5 into 0.25, so low ground sinks more than peaks
   * do.
   */
  sharpness?: number;
  /**
   * Sideways shift of the line. It overhangs the sheet by 20 on each side, so a larger shift bares
   * an edge.
   */
  drift?: number;
}

export function ridgeLine(sheet: Sheet, ridge: Ridge): Point[] {
  const { y, rise, hills = 3, octaves = 4, sharpness = 1, drift = 0 } = ridge;
  const noise = hillNoise(sheet, octaves);
  const count = 70;
  return Array.from({ length: count + 1 }, (_, index) => {
    const x = (index / count) * (sheet.width + 40) - 20;
    // The power applies before the multiplication: with y 400, rise 100, noise 0.5 and sharpness 2
    // the point lies at 375.
    return [x + drift, y - rise * noise((index / count) * hills + 1) ** sharpness];
  });
}

/** One sheet of cut paper: its shadow on the sheet behind, itself, and the light on its cut edge. */
export function paper(sheet: Sheet, line: Point[], color: string, foot = color): string {
  const { height, light } = sheet;
  const [first = [0, 0]] = line;
  const last = line.at(-1) ?? first;
  // The outline drops from the last point to 20 below the sheet and returns under the first, which
  // keeps the bottom edge out of sight.
  const shape = `M${at(...line)}L${at([last[0], height + 20], [first[0], height + 20])}Z`;
  const edge = mix(color, light.isDark ? light.glow : '#ffffff', 0.45);
  // Both shadows are the same shape moved up, so they show only above the crest, and the nearest 4
  // units get both.
  return `<path d="${shape}" transform="translate(0 -9)" fill="#000" opacity=".05"/>
<path d="${shape}" transform="translate(0 -4)" fill="#000" opacity=".06"/>
<path d="${shape}" fill="${color === foot ? color : sheet.wash(color, foot)}"/>
<path d="M${at(...line)}" fill="none" stroke="${edge}" stroke-width="1.6" opacity=".5"/>`;
}

export function ridge(sheet: Sheet, options: Ridge): string {
  return paper(sheet, ridgeLine(sheet, options), options.color, options.foot);
}

/** Hills behind hills, each a little darker and lower than the one before it. */
export function range(
  sheet: Sheet,
  { from, to, count, rise, ...shape }: Partial<Ridge> & { from: number; to: number; count: number; rise: number },
): string {
  const { light, height } = sheet;
  return Array.from({ length: count }, (_, index) => {
    // A single row counts as the nearest one; without this case 0 / 0 would put NaN in its colour
    // and position. Three rows get 0, 0.5 and 1.
    const share = count === 1 ? 1 : index / (count - 1);
    const color = mix(light.far, light.near, share * 0.92);
    const y = height * (from + (to - from) * share);
    // The computed values come after the spread, so they win over a y, color or foot passed in by
    // the caller.
    const hills = ridge(sheet, {
      ...shape,
      y,
      rise: rise * (1 - share * 0.35),
      color,
      foot: mix(color, light.mist, 0.4),
    });
    // The mist follows its own row, so it veils those feet and is itself covered by the next row.
    // Its strength falls from 0.42 to 0.12.
    return hills + mist(sheet, y - rise * 0.12, 0.3 * (1 - share) + 0.12, index);
  }).join('');
}

/** A bank of mist that drifts and comes back. */
export function mist(sheet: Sheet, y: number, strength: number, seed = 0): string {
  const { width, light } = sheet;
  const veil = sheet.halo(
    { color: light.mist, opacity: strength },
    { color: light.mist, opacity: strength * 0.5 },
    {
      color: light.mist,
      opacity: 0,
    },
  );
  return [0, 1]
    .map((part) => {
      // The second ellipse sits half a width further right and sways half a phase apart, so the
      // two do not move in step.
      const x =
        sheet.between(0.05, 0.45) * width + part * width * 0.5 + sheet.sway(seed * 0.31 + part * 0.5) * width * 0.05;
      const reach = sheet.between(0.45, 0.7) * width;
      return `<ellipse cx="${x.toFixed(1)}" cy="${(y + part * 16).toFixed(1)}" rx="${reach.toFixed(1)}" ry="${(reach * 0.13).toFixed(1)}" fill="${veil}"/>`;
    })
    .join('');
}

/** Still water from `y` down, with the light lying on it in short strokes. */
export function water(sheet: Sheet, y: number, shineX = sheet.width / 2): string {
  const { width, height, light } = sheet;
  const depth = height - y;
  const strokes = Array.from({ length: 46 }, (_, index) => {
    // The power crowds strokes towards the far shore: index 23 of 46 lands at 0.35 of the depth,
    // not 0.5.
    const share = (index / 46) ** 1.5;
    const spread = width * (0.06 + share * 0.34);
    const length = sheet.between(0.04, 0.16) * width * (0.4 + share);
    const x = shineX + sheet.between(-1, 1) * spread - length / 2 + sheet.sway(index * 0.17) * (4 + 12 * share);
    const opacity = (0.5 - share * 0.32) * (0.7 + 0.3 * sheet.sway(index * 0.29, 2));
    return `<rect x="${x.toFixed(1)}" y="${(y + share * depth + 4).toFixed(1)}" width="${length.toFixed(1)}" height="${(1.5 + share * 3.5).toFixed(1)}" rx="2" opacity="${opacity.toFixed(2)}"/>`;
  }).join('');
  // The sky colours are used in reverse below, so the water starts with the tone that the sky ends
  // with.
  const [top, middle, low] = light.sky;
  return `<path fill="${sheet.wash(mix(low, light.mist, 0.3), mix(middle, light.near, 0.25), mix(top, light.near, 0.55))}" d="M0 ${y.toFixed(1)}H${width}V${height}H0z"/>
<g fill="${light.isDark ? light.glow : '#fff'}">${strokes}</g>`;
}

export function birds(sheet: Sheet, x: number, y: number, count: number): string {
  const flock = Array.from({ length: count }, (_, index) => {
    const size = sheet.between(7, 13);
    // The same sway(0) moves each bird, so the flock drifts as one; only the wing beat below has a
    // phase per bird.
    const [left, top] = [x + sheet.between(-90, 90) + sheet.sway(0) * 14, y + sheet.between(-40, 40)];
    const lift = size * (0.55 + 0.3 * sheet.sway(index * 0.21, 4));
    return `M${at([left - size, top - lift])}Q${at([left - size * 0.4, top - lift], [left, top])}Q${at([left + size * 0.4, top - lift], [left + size, top - lift])}`;
  }).join('');
  return `<path d="${flock}" fill="none" stroke="${sheet.light.ink}" stroke-width="2" stroke-linecap="round" opacity=".55"/>`;
}

/** A slender pine: a trunk and flat clouds of needles. */
export function pine(sheet: Sheet, x: number, y: number, size: number): string {
  const { ink, near } = sheet.light;
  const lean = sheet.between(-0.18, 0.18) * size;
  const clouds = Array.from({ length: 5 }, (_, index) => {
    const height = size * (0.42 + index * 0.13);
    // Clouds alternate left and right, and the top one stays centred on the trunk.
    const side = index === 4 ? 0 : (index % 2 ? 1 : -1) * size * sheet.between(0.1, 0.24);
    const reach = size * (0.3 - index * 0.035);
    // The shift grows with height, so the clouds follow the leaning trunk: at 0.42 of the size
    // they take 0.42 of the lean.
    const cx = x + lean * (height / size) + side;
    return `<ellipse cx="${cx.toFixed(1)}" cy="${(y - height).toFixed(1)}" rx="${reach.toFixed(1)}" ry="${(reach * 0.3).toFixed(1)}" fill="${index % 2 ? ink : mix(ink, near, 0.4)}"/>`;
  }).join('');
  return `<path d="M${at([x, y])}Q${at([x + lean * 0.2, y - size * 0.5], [x + lean, y - size * 0.95])}" stroke="${ink}" stroke-width="${(size * 0.035).toFixed(1)}" fill="none"/>${clouds}`;
}

/** A stand of bamboo leaning in from the side. */
export function bamboo(sheet: Sheet, x: number, count: number): string {
  const { height, light } = sheet;
  return Array.from({ length: count }, (_, index) => {
    const foot = x + sheet.between(-40, 40);
    // Stems in the left half lean right and the others lean left. The sway moves only the top, so
    // the foot stays planted.
    const top = foot + sheet.between(20, 110) * (x < sheet.width / 2 ? 1 : -1) + sheet.sway(index * 0.2) * 6;
    const reach = height * sheet.between(0.45, 0.85);
    const color = mix(light.ink, light.near, sheet.between(0, 0.5));
    const leaves = Array.from({ length: 9 }, (_, leaf) => {
      const share = 0.45 + leaf * 0.06;
      // The stem's curve has its control point straight above the foot, so its sideways shift
      // grows with the square; the leaves use the same square to stay on it.
      const [lx, ly] = [foot + (top - foot) * share ** 2, height - reach * share];
      const [dx, dy] = [sheet.between(-46, 46), sheet.between(10, 34)];
      return `M${at([lx, ly])}Q${at([lx + dx * 0.5, ly - 4], [lx + dx, ly + dy])}Q${at([lx + dx * 0.4, ly + 12], [lx, ly])}`;
    }).join('');
    return `<path d="M${at([foot, height + 10])}Q${at([foot, height - reach * 0.6], [top, height - reach])}" stroke="${color}" stroke-width="${sheet.between(4, 8).toFixed(1)}" fill="none"/><path d="${leaves}" fill="${color}"/>`;
  }).join('');
}
