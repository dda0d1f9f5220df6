/*
 * Composes SVG markup for crockery, plants, textile patterns and a figure out of the primitives in
 * shapes.ts. Every function returns a string, and what comes later in that string is painted over
 * what came before, so the order of the parts is their stacking order. Y grows downward, which is
 * why heights above the origin are negative. The sheet adds what plain shapes lack: drawing inside
 * an outline, random choice and variation.
 */
import { mix, type Sheet } from './Sheet.ts';
import { box, faint, line, oval, placed, shape, times } from './shapes.ts';

/** What stands about in rooms and on tables. Each rests on its origin and is some 200 units wide. */

export const CREAM = '#f4ecdc';
export const INDIGO = '#24456b';

/**
 * `reach` is half the width. The centre moves right by 12% of it, away from the light: 84 gives a
 * centre at 10.1 and radii of 84 and 8.4. It has to come first in a drawing to lie beneath the
 * thing.
 */
export const shadow = (reach: number) => oval(reach * 0.12, 2, reach, reach * 0.1, '#1a0f08', faint(0.24));

/** A round thing, lit from the left. */
export function vessel(sheet: Sheet, outline: string, color: string, decor = ''): string {
  // The dark oval spans x 40 to 340, far beyond a bowl whose rim ends at 100. It is therefore
  // handed to `sheet.inside` with the outline instead of being drawn directly.
  const shade = oval(190, -90, 150, 260, '#120a06', faint(0.17)) + oval(-62, -95, 11, 46, '#fff', faint(0.2));
  return shape(outline, color) + sheet.inside(shape(outline, '#000'), decor + shade);
}

export function bowl(sheet: Sheet, color: string, inside: string, decor = ''): string {
  const body = vessel(sheet, 'M-100-96C-98-40-70-14-40-10V0H40V-10C70-14 98-40 100-96Z', color, decor);
  // The rim follows the body to cover its flat upper edge. The second oval is 8 units narrower on
  // either side, which leaves a lighter ring around the contents.
  return shadow(84) + body + oval(0, -96, 100, 20, mix(color, '#ffffff', 0.25)) + oval(0, -95, 92, 16, inside);
}

/**
 * Handle and spout come before the body so that it covers their joints; lid and knob come after it
 * and sit on top.
 */
export function teapot(sheet: Sheet, color: string, decor = ''): string {
  return [
    shadow(110),
    line('M88-112C170-132 168-30 84-38', mix(color, '#000000', 0.16), 15),
    shape('M-86-36C-140-44-128-104-168-128L-146-136C-116-118-122-92-86-96Z', color),
    vessel(sheet, 'M-58 0C-122-26-118-122-52-146H52C118-122 122-26 58 0Z', color, decor),
    shape('M-54-146Q0-184 54-146Z', mix(color, '#000000', 0.12)),
    oval(0, -174, 13, 12, color),
  ].join('');
}

export const steam = () => line('M-12 0C-44-44 22-66-6-116M20-8C0-44 52-70 30-104', '#fff', 6, faint(0.3));

/** A twig that grows upward, with leaves or with blossoms. */
export function sprig(sheet: Sheet, leaf: string, blossom = ''): string {
  // Growth follows the bend of the twig. Index 0 sits at 0, -60 and index 8 at 32, -276, just
  // below the tip at 34, -284.
  const growth = times(9, (index) => {
    // Even indexes lean left and odd ones right, since the sign is multiplied into the angle of
    // `placed`.
    const side = index % 2 ? 1 : -1;
    // An empty `blossom` selects leaves. Otherwise five petals turn around the end of a stalk in
    // steps of 72 degrees, a full circle.
    const bud = blossom
      ? line('M0 0V-50', '#4a3426', 3) + times(5, (petal) => placed(0, -54, 1, oval(0, -9, 7, 9, blossom), petal * 72))
      : shape('M0 0C-22-22-16-58 0-78C16-58 22-22 0 0Z', mix(leaf, '#e8e2b0', sheet.between(0, 0.3)));
    return placed(index * index * 0.5, -60 - index * 27, sheet.between(0.7, 1.05), bud, side * sheet.between(35, 65));
  });
  return line('M0 0Q-6-150 34-284', '#4a3426', 5) + growth;
}

export function vase(sheet: Sheet, color: string): string {
  // Picked once, before the twigs, so both carry the same blossom; the empty choice gives leaves.
  const blossom = sheet.pick('', '#f3d9d0', sheet.light.accent);
  // Both twigs start at -150, below the mouth at -176, and are drawn before the vessel, so the
  // neck hides their lower ends.
  const twigs = [-22, 10].map((turn) => placed(0, -150, 1, sprig(sheet, '#4d6b48', blossom), turn)).join('');
  return shadow(60) + twigs + vessel(sheet, 'M-34 0C-84-60-70-120-20-146V-176H20V-146C70-120 84-60 34 0Z', color);
}

/** A row of woven lozenges, `width` long from `x`. */
export const lozenges = (x: number, y: number, width: number, size: number, color: string, eye: string) =>
  times(Math.ceil(width / size / 2), (index) => {
    // Each lozenge takes `size * 2` of the row and the count is rounded up, so the last may run
    // past `width`: 100 with size 20 gives three, centred 20, 60 and 100 from `x`, the last ending
    // at 118.
    const lozenge = (reach: number, fill: string) => shape(`M${-reach} 0L0 ${-reach} ${reach} 0 0 ${reach}Z`, fill);
    return placed(x + size + index * size * 2, y, 1, lozenge(size * 0.9, color) + lozenge(size * 0.4, eye));
  });

/** A flower as tied cloth keeps it white. */
export const tiedFlower = (x: number, y: number, scale: number) =>
  placed(
    x,
    y,
    scale,
    times(10, (petal) => placed(0, 0, 1, oval(0, -20, 4, 11, CREAM, faint(0.85)), petal * 36)),
  );

/** A wide basket; `filling` is heaped around the origin of its rim. */
export function basket(sheet: Sheet, filling: string): string {
  const outline = 'M-150-80Q0-40 150-80C140-20 112 0 84 0H-84C-112 0-140-20-150-80Z';
  // The strands run from -160 to 160, wider than the basket, and are cut to its outline below. A
  // dash and its gap take 26 units, so the offset of 13 per row staggers neighbouring rows by half
  // a step.
  const weave = times(5, (row) =>
    line(
      `M-160 ${row * 15 - 70}Q0 ${row * 15 - 30} 160 ${row * 15 - 70}`,
      '#7d5526',
      8,
      `stroke-dasharray="9 17" stroke-dashoffset="${row * 13}" ${faint(0.5)}`,
    ),
  );
  // The filling lies over the dark opening but under the front wall, which hides the lower part of
  // the heap.
  return [
    shadow(140),
    oval(0, -80, 150, 24, '#6a471f'),
    placed(0, -80, 1, filling),
    shape(outline, '#c79a56'),
    sheet.inside(shape(outline, '#000'), weave + box(70, -90, 100, 100, '#120a06', 0, faint(0.12))),
    line('M-150-80Q0-40 150-80', '#dcb472', 9),
  ].join('');
}

/** Somebody in a long robe and a pointed hat, with both hands held out; 200 units tall. */
export function dancer(robe: string, trim: string, skin = '#dcae88'): string {
  // Legs and arms come before the robe, which covers where they join; the hat comes after the head
  // and overlaps its top.
  return [
    box(-18, -20, 12, 20, '#1b1512', 3) + box(6, -20, 12, 20, '#1b1512', 3),
    line('M-16-138Q-40-112-62-108M16-138Q40-112 62-108', robe, 14),
    shape('M-19-148H19L22-98 44-14Q0-4-44-14L-22-98Z', robe),
    line('M-21-98H21M-41-21Q0-11 41-21M-6-146L14-132V-104', trim, 6),
    oval(0, -163, 14, 16, skin),
    shape('M-19-168Q-10-176 0-202Q10-176 19-168Z', robe) + line('M-17-169H17', trim, 6),
  ].join('');
}
