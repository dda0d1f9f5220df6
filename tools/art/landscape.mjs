// Papers, hills and water that the opening and the app icon share.
import { arc, band, circle, curve, polygon, sheet } from './paper.mjs';

export const PAPER = '#f4f0e7';
export const RED = '#b32c1c';
export const GOLD = '#cf9440';
export const INK = '#17453a';
export const CELADON = ['#cfdac9', '#a3bda9', '#6b9783', '#3a6e5c'];

/**
 * A chain of hills from its summits and valleys, given in turn. Below each summit the knife follows the slope, a
 * shorter way each time.
 */
export function hills(line, color, lining, strokes = 5, gap = 24) {
  const turns = Array.from({ length: line.length / 2 }, (_, index) => line.slice(index * 2, index * 2 + 2));
  const height = (x) => {
    const next = Math.max(
      1,
      turns.findIndex(([turnX]) => turnX >= x),
    );
    const [[x1, y1], [x2, y2]] = [turns[next - 1], turns[next]];
    const t = (x - x1) / (x2 - x1);
    const [low, high] = y1 > y2 ? [t, 1 - t] : [1 - t, t];
    // Broad at the foot, steep above, round at the summit.
    const rise = low ** 2.1 / (low ** 2.1 + high ** 1.9 * 0.7);
    return Math.max(y1, y2) - rise * Math.abs(y2 - y1);
  };
  const [start, end] = [turns[0][0], turns.at(-1)[0]];
  const ridge = Array.from({ length: 221 }, (_, index) => start + ((end - start) * index) / 220);
  const cuts = turns.flatMap(([x, y], index) => {
    const [before, after] = [turns[index - 1], turns[index + 1]];
    if (!before || !after || before[1] < y) return [];
    const reach = Math.min(strokes, Math.floor((Math.min(before[1], after[1]) - y) / gap / 1.6));
    return Array.from({ length: reach }, (_, row) => {
      // Each row is a smaller hill inside the one before it.
      const size = 1 - (row + 1) * 0.17;
      const from = x - (x - before[0]) * (0.42 - row * 0.06);
      const to = x + (after[0] - x) * (0.78 - row * 0.07);
      const steps = Array.from({ length: 18 }, (_, step) => from + ((to - from) * step) / 17);
      return band(
        steps.map((px) => [x + (px - x) * size, height(px) + (row + 1) * gap]),
        (t) => 0.5 + 5 * Math.sin(Math.PI * t) ** 0.7,
      );
    });
  });
  const solid = polygon([...ridge.map((x) => [x, height(x)]), [end, 1300], [start, 1300]]);
  return sheet({ color, solid, cuts, lining, shade: 'far' });
}

/** Scales of water in rows, as robes and porcelain show the sea. */
export function waves(y, size, colors) {
  let drawn = '';
  for (const [row, color] of colors.entries()) {
    const top = y + row * size * 0.52;
    const solid = [];
    const lines = [];
    for (let x = row % 2 ? -size : 0; x < 1500 + size; x += size * 2) {
      solid.push(circle(x, top + size, size));
      for (const inner of [0.76, 0.5, 0.24])
        lines.push({ d: curve(arc(x, top + size, size * inner, size * inner, 185, 355, 12)), width: size * 0.05 });
    }
    drawn += sheet({ color, solid, lines, lining: PAPER, shade: 'far' });
  }
  return drawn;
}
