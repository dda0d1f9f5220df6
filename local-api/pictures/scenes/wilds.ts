/*
 * Builds seven landscape scenes as strings of SVG markup, each joined from layers listed from back
 * to front, because SVG paints later elements over earlier ones. Moving an entry in a returned
 * array therefore changes what hides what. Each scene takes its size and colours from the sheet,
 * places things as fractions of width and height, and adds small offsets from `sway`. The animal
 * helpers draw around a local origin in units of about a hundred and are then moved and scaled
 * into place, with the hooves at the given `y`.
 */
import { lamp } from '../houses.ts';
import { bamboo, birds, mist, paper, range, ridge, ridgeLine, sky, sun, water } from '../land.ts';
import { at, mix, type Point, type Sheet } from '../Sheet.ts';
import { boat } from './villages.ts';

/** Steep green hills on both sides of a slow river. */
export function river(sheet: Sheet): string {
  const { width, height } = sheet;
  const shore = height * 0.64;
  // Held in one variable because the sun, the water and both boats are placed from it and must
  // stay in line. At 0.62 the far boat stands near 0.87 of the width, still on the sheet.
  const x = width * sheet.pick(0.34, 0.62);
  return [
    sky(sheet),
    sun(sheet, x + width * 0.05, height * 0.22, width * 0.06),
    range(sheet, { from: 0.6, to: 0.66, count: 5, rise: height * 0.5, hills: 5, sharpness: 1.9, octaves: 3 }),
    water(sheet, shore, x),
    mist(sheet, shore, 0.8, 2),
    boat(sheet, x + sheet.sway() * 12, height * 0.77, width * 0.12),
    boat(sheet, x + width * 0.25 + sheet.sway(0.4) * 8, height * 0.69, width * 0.05),
    bamboo(sheet, width * sheet.pick(0.02, 0.98), 6),
    birds(sheet, width * 0.6, height * 0.16, 6),
  ].join('');
}

/** Rolling waves, a batten-sailed junk and a low sun. */
export function sea(sheet: Sheet): string {
  const { width, height, light } = sheet;
  const horizon = height * 0.5;
  // Nine strips of water, far to near, so `share` runs from 0 to 1 and each strip covers the lower
  // part of the one before.
  const swells = Array.from({ length: 9 }, (_, row) => {
    const share = row / 8;
    // The power packs the rows towards the horizon for depth. Row 0 lies at 0.53 of the height,
    // row 4 at about 0.72 and row 8 at 1.03, just past the bottom edge.
    const y = horizon + height * (0.03 + share ** 1.4 * 0.5);
    const length = width * (0.16 + share * 0.2);
    // Odd rows shift by half a wave, which sets their crests roughly over the dips of their
    // neighbours. The match is loose because `length` grows from row to row.
    const drift = (row % 2 ? 0.5 : 0) * length + sheet.sway(row * 0.11) * length * 0.14;
    const line: Point[] = Array.from({ length: 61 }, (_, index) => {
      // The 61 points run from -30 to `width + 30`, keeping both ends of the strip outside the
      // picture.
      const x = (index / 60) * (width + 60) - 30;
      // The absolute value turns a sine into round humps with sharp dips between them and halves
      // its period, so one wave spans exactly `length`. The result is 0 to 1 and is subtracted
      // below because y grows downwards.
      const crest = Math.abs(Math.sin((Math.PI * (x + drift)) / length));
      return [x, y - crest * height * (0.008 + share * 0.028)];
    });
    const color = mix(mix(light.far, light.near, 0.25 + share * 0.7), '#3f7f86', 0.25);
    return paper(sheet, line, color, mix(color, light.mist, 0.18));
  });
  // The shorter side sets the size, so the junk keeps its proportion to the sheet in both upright
  // and wide formats.
  const [x, y, size] = [width * sheet.pick(0.33, 0.66), horizon + height * 0.1, Math.min(width, height) * 0.3];
  const tilt = sheet.sway(0.15) * 1.6;
  // Works in the junk's own coordinates, with the deck near y 0 and negative values going up.
  // `left` is the lower left corner. The battens shorten with height: at 0.2 of the rise one is
  // 0.93 of `reach` long, at 0.8 only 0.72.
  const sail = (left: number, rise: number, reach: number) => {
    const battens = [0.2, 0.4, 0.6, 0.8]
      .map(
        (share) => `M${at([left - reach * 0.1 * share, -rise * share])}l${reach * (1 - share * 0.35)} ${-rise * 0.06}`,
      )
      .join('');
    // The battens follow the sail so that they lie on top of it. Their path needs no fill setting,
    // since separate straight strokes enclose no area.
    return `<path d="M${at([left, 0])}Q${at([left - reach * 0.16, -rise * 0.6], [left + reach * 0.1, -rise])}L${at([left + reach * 0.5, -rise * 1.02])}Q${at([left + reach * 1.16, -rise * 0.5], [left + reach, -rise * 0.02])}Z" fill="${mix(light.accent, light.glow, 0.12)}"/><path d="${battens}" stroke="${mix(light.accent, light.ink, 0.5)}" stroke-width="3"/>`;
  };
  // The rotation is applied before the translation, so the junk tilts about its own origin at the
  // hull and not about the corner of the sheet. The hull comes last and covers the feet of the
  // sails.
  const junk = `<g transform="translate(${x.toFixed(1)} ${(y + sheet.sway() * 4).toFixed(1)}) rotate(${tilt.toFixed(2)})">${sail(-size * 0.34, size * 0.62, size * 0.28)}${sail(-size * 0.02, size * 0.86, size * 0.36)}<path d="M${at([-size * 0.6, -size * 0.08])}Q${at([0, size * 0.08], [size * 0.62, -size * 0.14])}L${at([size * 0.46, size * 0.16], [-size * 0.42, size * 0.16])}Z" fill="${light.ink}"/></g>`;
  // The junk goes between rows 2 and 3, whose base lines lie at about 0.60 and 0.66 of the height.
  // Its origin is at 0.60, so the nearer swells can wash over the bottom of the hull.
  return [
    sky(sheet),
    sun(sheet, width * 0.5, horizon - height * 0.08, width * 0.11),
    range(sheet, { from: 0.5, to: 0.515, count: 2, rise: height * 0.12, hills: 4 }),
    ...swells.slice(0, 3),
    junk,
    ...swells.slice(3),
    birds(sheet, width * 0.3, height * 0.2, 7),
  ].join('');
}

/** Round tents and horses under a wide sky. */
export function grassland(sheet: Sheet): string {
  const { width, height, light } = sheet;
  const grass = mix(light.near, '#7f9a55', 0.45);
  const tents = [0.24, 0.42, 0.8].map((place, index) => {
    // Later tents are lower and larger, which brings them closer. `size` is half a tent's width:
    // the last one is 0.129 of the sheet, so it spans 0.258.
    const [x, y, size] = [width * place, height * (0.66 + index * 0.012), width * (0.085 + index * 0.022)];
    const felt = mix(light.mist, light.far, 0.15);
    // The wall rises 0.55 of `size`, two mirrored curves meet at the top at 1.16, and the band
    // drawn next runs along the joint between wall and roof.
    return `<path d="M${at([x - size, y])}v${-size * 0.55}Q${at([x - size * 0.6, y - size * 1.1], [x, y - size * 1.16])}Q${at([x + size * 0.6, y - size * 1.1], [x + size, y - size * 0.55])}v${size * 0.55}z" fill="${felt}"/>
<path d="M${at([x - size, y - size * 0.55])}h${size * 2}" stroke="${light.accent}" stroke-width="${size * 0.09}"/><path d="M${at([x - size * 0.3, y - size * 0.9])}q${size * 0.3} ${-size * 0.24} ${size * 0.6} 0" stroke="${light.accent}" stroke-width="3" fill="none"/>${lamp(sheet, x, y - size * 0.46, size * 0.4, size * 0.46)}`;
  });
  const clouds = Array.from({ length: 5 }, (_, index) => {
    const y = height * sheet.between(0.08, 0.36);
    const x = width * (index / 4) + sheet.sway(index * 0.2) * 16;
    const reach = width * sheet.between(0.12, 0.24);
    // Each cloud is five overlapping ellipses. The inner three are lifted by 10 and the outer two
    // stay low and narrower, with a half-width of about 0.35 of `reach` against 0.5 in the middle,
    // which gives a flat base and thin ends.
    return [0, 0.5, -0.5, 0.95, -0.9]
      .map(
        (side, puff) =>
          `<ellipse cx="${(x + side * reach * 0.6).toFixed(1)}" cy="${(y - (puff < 3 ? 10 : 0)).toFixed(1)}" rx="${(reach * (0.5 - Math.abs(side) * 0.16)).toFixed(1)}" ry="${(reach * 0.13).toFixed(1)}"/>`,
      )
      .join('');
  });
  // The clouds' opacity sits on their group and not on each ellipse, so overlapping puffs blend as
  // one shape without darker patches.
  return [
    sky(sheet),
    sun(sheet, width * 0.72, height * 0.26, width * 0.06),
    `<g fill="${light.mist}" opacity=".55">${clouds.join('')}</g>`,
    range(sheet, { from: 0.52, to: 0.6, count: 3, rise: height * 0.12, hills: 2, octaves: 2 }),
    ridge(sheet, { y: height * 0.68, rise: height * 0.08, hills: 1.5, octaves: 1, color: mix(grass, light.far, 0.4) }),
    ...tents,
    ridge(sheet, {
      y: height * 0.82,
      rise: height * 0.1,
      hills: 1.2,
      octaves: 1,
      color: mix(grass, light.far, 0.12),
      foot: grass,
    }),
    horse(sheet, width * 0.3, height * 0.82, width * 0.15, light.ink),
    horse(sheet, width * 0.6, height * 0.8, -width * 0.12, mix(light.ink, light.accent, 0.45)),
    horse(sheet, width * 0.74, height * 0.86, -width * 0.17, mix(light.mist, light.near, 0.2)),
    ridge(sheet, { y: height * 0.99, rise: height * 0.08, hills: 1, octaves: 1, color: mix(grass, light.ink, 0.35) }),
  ].join('');
}

/** A grazing horse; a negative size looks left. */
function horse(sheet: Sheet, x: number, y: number, size: number, color: string): string {
  // Feeding `x` into the sway gives each horse its own point in the swing, so the tails do not
  // move in step. Only the tip of the tail uses the value and the root stays fixed.
  const tail = sheet.sway(x * 0.01) * 3;
  // Only the horizontal scale keeps the sign: a size of -120 gives `scale(-1.200 1.200)`, which
  // mirrors the horse without turning it upside down.
  return `<g transform="translate(${x.toFixed(1)} ${y.toFixed(1)}) scale(${(size / 100).toFixed(3)} ${(Math.abs(size) / 100).toFixed(3)})" fill="${color}">
<path d="M-46 -52C-40 -66 -18 -64 0 -62C14 -61 24 -66 32 -70C42 -74 52 -58 62 -40C68 -30 74 -22 70 -16C66 -12 60 -16 56 -22C50 -30 44 -36 38 -38C34 -30 30 -28 28 -26L30 0H24L20 -26C4 -22 -14 -24 -28 -28L-32 0H-38L-40 -28C-46 -32 -48 -42 -46 -52Z"/>
<path d="M16 -26L12 0H6L10 -26ZM-24 -28L-20 0H-26L-32 -26Z" opacity=".8"/>
<path d="M-45 -54C-58 -50 -58 -30 ${-52 + tail} -18C-50 -30 -48 -38 -42 -46Z"/><path d="M30 -70C40 -66 50 -54 54 -42L44 -50Z" opacity=".6"/></g>`;
}

/** Dunes in hard light and shade, a caravan on the crest. */
export function desert(sheet: Sheet): string {
  const { width, height, light } = sheet;
  const sand = mix(light.far, '#d9a45c', 0.6);
  // Four dunes from back to front. The rise grows from 0.13 to 0.19 of the height, and each step
  // mixes in 0.09 more ink.
  const dunes = [0.5, 0.64, 0.8, 0.98].map((foot, index) => {
    const crest = width * sheet.between(0.25, 0.75);
    const y = height * foot;
    const rise = height * (0.13 + index * 0.02);
    const [top, color]: [Point, string] = [[crest, y - rise], mix(sand, light.ink, index * 0.09)];
    // The outline runs past both sides and below the bottom edge, so a dune also fills the ground
    // beneath it.
    const slope = `M${at([-20, y])}Q${at([crest * 0.55, y - rise * 0.2], top)}Q${at([crest + (width - crest) * 0.4, y - rise * 0.55], [width + 20, y - rise * 0.2])}V${height + 10}H-20Z`;
    // The right-hand curve repeats the one in `slope` point for point. Change both together, or
    // the shade will leave the edge of the dune.
    const shade = `M${at(top)}Q${at([crest + (width - crest) * 0.4, y - rise * 0.55], [width + 20, y - rise * 0.2])}V${height + 10}H${crest - width * 0.12}Q${at([crest + width * 0.12, y - rise * 0.2], top)}Z`;
    return `<path d="${slope}" fill="${sheet.wash(mix(color, light.glow, 0.28), color)}"/><path d="${shade}" fill="${mix(color, light.near, 0.5)}" opacity=".72"/>`;
  });
  // The spacing of 0.13 of the width is more than the roughly 0.11 one camel takes up, so the
  // animals do not overlap.
  const camels = [0, 1, 2, 3].map((index) =>
    camel(sheet, width * (0.28 + index * 0.13), height * (0.655 - index * 0.004), width * 0.09, index),
  );
  // The caravan walks between the second and third dune. The third one peaks at 0.63 of the
  // height, above the camels' feet, so it can hide their legs near its crest.
  return [
    sky(sheet),
    sun(sheet, width * 0.7, height * 0.24, width * 0.085),
    range(sheet, { from: 0.42, to: 0.45, count: 2, rise: height * 0.1 }),
    ...dunes.slice(0, 2),
    `<path d="M${at([-20, height * 0.66])}Q${at([width * 0.5, height * 0.64], [width + 20, height * 0.655])}V${height}H-20Z" fill="${mix(sand, light.ink, 0.14)}"/>`,
    ...camels,
    ...dunes.slice(2),
  ].join('');
}

/**
 * Draws one camel facing right with its feet on `y`. `seed` shifts the gait so that the animals in
 * a row are out of step.
 */
function camel(sheet: Sheet, x: number, y: number, size: number, seed: number): string {
  // Added to the front leg and taken from the hind leg, with the signs swapped for the second
  // pair, so the legs open and close like scissors. Both corners of a hoof move together, which
  // keeps its width, while the tops of the legs stay still.
  const step = sheet.sway(seed * 0.25, 3) * 3;
  const { ink, accent } = sheet.light;
  return `<g transform="translate(${x.toFixed(1)} ${y.toFixed(1)}) scale(${(size / 100).toFixed(3)})" fill="${ink}">
<path d="M-42 -46C-36 -58 -28 -72 -20 -70C-12 -68 -10 -56 -4 -56C2 -56 6 -72 14 -72C22 -70 26 -56 32 -50C42 -46 46 -62 50 -74C52 -82 62 -86 72 -80C76 -76 70 -72 62 -72C58 -58 54 -40 42 -34C36 -32 32 -32 30 -32L${32 + step} 0H${26 + step}L22 -30C6 -26 -12 -28 -26 -30L${-28 - step} 0H${-34 - step}L-36 -32C-42 -36 -44 -42 -42 -46Z"/>
<path d="M14 -30L${10 - step} 0H${4 - step}L8 -30ZM-18 -30L${-14 + step} 0H${-20 + step}L-26 -30Z"/><path d="M-14 -60H8L10 -38H-16Z" fill="${accent}"/></g>`;
}

/** Birches in snow, and somebody who stands very still. */
export function snowForest(sheet: Sheet): string {
  const { width, height, light } = sheet;
  // Draws one row of birches ending at `foot`, a fraction of the height. `places` can pin trunks
  // to fixed positions; without it they spread over the width.
  const trunks = (count: number, foot: number, thickness: number, shade: number, places: number[] = []) =>
    Array.from({ length: count }, (_, index) => {
      // Each free trunk gets its own slot and stays in the middle part of it, which prevents
      // clumps. Trunk 3 of 8 with a draw of 0.5 lands at 3.5 / 8, or 0.4375 of the width.
      const x = (places[index] ?? (index + sheet.between(0.2, 0.8)) / count) * width;
      const thick = thickness * sheet.between(0.7, 1.2);
      const color = mix(mix(light.mist, light.far, 0.15), light.near, shade);
      // Scars start at the left edge of the trunk and span at most 0.8 of its thickness, so they
      // stay on the bark. The height range needs a `foot` well above 0.1.
      const scars = Array.from({ length: 9 }, () => {
        const y = sheet.between(0.05, foot - 0.05) * height;
        return `<path d="M${at([x - thick * 0.5, y])}h${(thick * sheet.between(0.3, 0.8)).toFixed(1)}" stroke="${light.ink}" stroke-width="${(thick * 0.16).toFixed(1)}" opacity=".55"/>`;
      }).join('');
      const twigs = Array.from({ length: 4 }, () => {
        const y = sheet.between(0.02, 0.4) * height;
        const side = sheet.pick(-1, 1);
        return `M${at([x, y])}q${side * thick * 2} ${-thick} ${side * thick * 4} ${-thick * 4}`;
      }).join('');
      // The twigs start at the centre of the trunk, so they are drawn first and the trunk covers
      // their roots. It begins above the sheet and ends 10 units below `foot`, where the ridge
      // drawn next can cover the cut end.
      return `<path d="${twigs}" fill="none" stroke="${mix(light.ink, color, 0.4)}" stroke-width="${(thick * 0.16).toFixed(1)}"/><rect x="${(x - thick / 2).toFixed(1)}" y="-10" width="${thick.toFixed(1)}" height="${(foot * height + 20).toFixed(1)}" fill="${color}"/>${scars}`;
    }).join('');
  const flakes = Array.from({ length: 70 }, (_, index) => {
    // Every third flake falls twice as fast. The factors must be whole numbers: then a `phase`
    // raised by 1 gives the same position, and the snowfall can loop without a jump. A start of
    // 0.7 with phase 0.6 and factor 2 gives 1.9, which wraps to 0.9.
    const fall = (sheet.random() + sheet.phase * (index % 3 ? 1 : 2)) % 1;
    const x = sheet.random() * width + sheet.sway(index * 0.07) * 14;
    return `<circle cx="${x.toFixed(1)}" cy="${(fall * height).toFixed(1)}" r="${sheet.between(1.6, 5).toFixed(1)}"/>`;
  }).join('');
  // The three rows of trunks get fewer, thicker and paler towards the front. The nearest are
  // pinned at 0.1, 0.72 and 0.93 because the reindeer fills about 0.32 to 0.58 of the width and
  // should not stand behind a trunk.
  return [
    sky(sheet),
    sun(sheet, width * 0.66, height * 0.3, width * 0.07),
    range(sheet, { from: 0.5, to: 0.58, count: 3, rise: height * 0.2 }),
    trunks(16, 0.62, width * 0.012, 0.35),
    ridge(sheet, {
      y: height * 0.7,
      rise: height * 0.08,
      hills: 2,
      octaves: 1,
      color: mix(light.mist, light.far, 0.45),
    }),
    trunks(8, 0.72, width * 0.022, 0.16),
    ridge(sheet, {
      y: height * 0.84,
      rise: height * 0.1,
      hills: 1.4,
      octaves: 1,
      color: mix(light.mist, light.far, 0.22),
    }),
    reindeer(sheet, width * 0.42, height * 0.84, width * 0.24),
    trunks(3, 0.92, width * 0.045, 0.02, [0.1, 0.72, 0.93]),
    ridge(sheet, { y: height * 0.98, rise: height * 0.09, hills: 1, octaves: 1, color: light.mist }),
    `<g fill="#fff" opacity=".85">${flakes}</g>`,
  ].join('');
}

/**
 * Draws the reindeer facing right with its hooves on `y`. Only the antlers move: they turn by a
 * few degrees at most about the point 40, -76, where they join the head, so they stay attached.
 */
function reindeer(sheet: Sheet, x: number, y: number, size: number): string {
  const { ink, accent, near } = sheet.light;
  const nod = sheet.sway(0.3) * 1.5;
  return `<g transform="translate(${x.toFixed(1)} ${y.toFixed(1)}) scale(${(size / 100).toFixed(3)})"><path fill="${mix(ink, near, 0.25)}" d="M-40 -48C-36 -58 -10 -58 10 -56C20 -56 24 -62 30 -70L42 -78C50 -80 58 -72 56 -68L44 -64C40 -56 36 -44 28 -38L30 0H25L21 -34C4 -30 -12 -30 -26 -34L-29 0H-34L-36 -34C-42 -38 -42 -44 -40 -48Z"/><path fill="${mix(ink, near, 0.45)}" d="M15 -34L12 0H7L10 -34ZM-20 -33L-17 0H-22L-27 -32Z"/>
<path transform="rotate(${nod.toFixed(2)} 40 -76)" d="M40 -77C34 -92 20 -98 12 -112M30 -92C30 -100 28 -108 30 -116M22 -99C16 -100 10 -100 6 -98M44 -78C46 -92 58 -98 62 -112M49 -91C54 -92 62 -90 66 -94M46 -86C44 -96 46 -106 44 -114" fill="none" stroke="${ink}" stroke-width="2.6" stroke-linecap="round"/><path d="M24 -62L34 -50L30 -44L20 -54Z" fill="${accent}"/></g>`;
}

/** A white tower below the snow line, strings of flags in the wind. */
export function plateau(sheet: Sheet): string {
  const { width, height, light } = sheet;
  // The points are kept because both the rock and the snow use them, which makes the top of the
  // snow follow the ridge exactly.
  const peaks = ridgeLine(sheet, {
    y: height * 0.56,
    rise: height * 0.5,
    color: '',
    hills: 2.6,
    octaves: 5,
    sharpness: 1.5,
  });
  // Runs along the ridge and back along a lowered copy, reversed so that the outline does not
  // cross itself. Each point drops by a varying share of its distance to the base line, so high
  // peaks carry deep snow and low ones little: at index 0 a peak at 0.26 of the height has snow
  // down to 0.362. `reverse` works on the new array from `map` and leaves `peaks` in order for the
  // rock.
  const snow = `M${at(...peaks)}L${at(...peaks.map(([x, y], index): Point => [x, y + (height * 0.56 - y) * (0.34 + 0.2 * Math.sin(index * 1.7) + 0.16 * Math.sin(index * 0.6))]).reverse())}Z`;
  const colors = ['#3f6f93', '#f3efe2', '#b8432f', '#4f7f5a', '#d9a441'];
  const [x, y, size] = [width * sheet.pick(0.34, 0.66), height * 0.8, Math.min(width, height) * 0.26];
  const white = mix(light.mist, '#ffffff', 0.5);
  const gold = mix(light.glow, '#c8963c', 0.65);
  // Three steps, each inset by 0.1 of `size`, reach 0.42 above the ground, exactly where the dome
  // begins. The parts share these fractions, so a changed step height must be carried through to
  // everything above it.
  const tower = `<path d="M${at([x - size * 0.62, y])}v${-size * 0.16}h${size * 0.1}v${-size * 0.14}h${size * 0.1}v${-size * 0.12}h${size * 0.84}v${size * 0.12}h${size * 0.1}v${size * 0.14}h${size * 0.1}v${size * 0.16}z" fill="${mix(white, light.far, 0.15)}"/>
<path d="M${at([x - size * 0.36, y - size * 0.42])}C${at([x - size * 0.5, y - size * 0.86], [x - size * 0.3, y - size * 0.98], [x, y - size * 0.98])}C${at([x + size * 0.3, y - size * 0.98], [x + size * 0.5, y - size * 0.86], [x + size * 0.36, y - size * 0.42])}Z" fill="${white}"/>
<path d="M${at([x - size * 0.12, y - size * 0.5])}v${-size * 0.22}a${size * 0.12} ${size * 0.12} 0 0 1 ${size * 0.24} 0v${size * 0.22}z" fill="${light.accent}"/>
<path d="M${at([x - size * 0.16, y - size * 0.98])}h${size * 0.32}v${-size * 0.12}h${-size * 0.32}z" fill="${white}"/><path d="M${at([x - size * 0.1, y - size * 1.1])}h${size * 0.2}L${at([x + size * 0.03, y - size * 1.7])}h${-size * 0.06}z" fill="${gold}"/><circle cx="${x}" cy="${y - size * 1.76}" r="${size * 0.06}" fill="${gold}"/>`;
  // Each row holds the outer end of a string, its height as a fraction, and a value for the sag.
  // The ends lie 20 units outside the sheet so that they are not seen.
  const strings = [
    [-20, 0.2, 0.62],
    [width + 20, 0.14, 0.6],
    [width + 20, 0.42, 0.74],
    [-20, 0.46, 0.76],
  ].map(([endX = 0, endY = 0, low = 0], string) => {
    const flags = Array.from({ length: 22 }, (_, index) => {
      // The half step keeps flags off both ends of the string: the first sits at about 0.02 of the
      // way and the last at 0.98.
      const share = (index + 0.5) / 22;
      const px = x + (endX - x) * share;
      // A straight line from the tip of the spire to the outer end, plus a half sine that is zero
      // at both ends and deepest in the middle. `low` must be above 0.5 for the string to hang:
      // 0.62 lowers the middle by 0.06 of the height, 0.76 by 0.13.
      const py =
        (y - size * 1.7) * (1 - share) + height * endY * share + Math.sin(share * Math.PI) * height * (low - 0.5) * 0.5;
      // Flags grow from about 0.72 to 1.68 times the base size along the string, as if it came
      // towards the viewer.
      const [w, h] = [width * 0.022 * (0.7 + share), width * 0.026 * (0.7 + share)];
      const flutter = sheet.sway(index * 0.12 + string * 0.3, 2) * w * 0.28;
      // The way back up uses -0.6 of the flutter because it is measured from the lower corner.
      // That is the same bend as 0.4 from the top, so both sides of the flag stay parallel.
      return `<path d="M${at([px, py])}h${w.toFixed(1)}q${(flutter * 0.4).toFixed(1)} ${(h * 0.5).toFixed(1)} ${flutter.toFixed(1)} ${h.toFixed(1)}h${(-w).toFixed(1)}q${(-flutter * 0.6).toFixed(1)} ${(-h * 0.5).toFixed(1)} ${(-flutter).toFixed(1)} ${(-h).toFixed(1)}z" fill="${mix(colors[index % 5] ?? '#ffffff', light.sky[1], 0.12)}"/>`;
    });
    return flags.join('');
  });
  return [
    sky(sheet),
    paper(sheet, peaks, mix(light.far, light.near, 0.45), light.far),
    `<path d="${snow}" fill="${white}" opacity=".9"/>`,
    mist(sheet, height * 0.5, 0.5, 1),
    range(sheet, { from: 0.64, to: 0.78, count: 3, rise: height * 0.14, hills: 2 }),
    tower,
    ...strings,
    ridge(sheet, {
      y: height * 0.92,
      rise: height * 0.12,
      hills: 1.2,
      octaves: 2,
      color: mix(light.near, light.ink, 0.5),
    }),
  ].join('');
}

/** Golden poplars beside a pool. */
export function poplars(sheet: Sheet): string {
  const { width, height, light } = sheet;
  const shore = height * 0.68;
  // Built once as a string and used twice below, so the reflection matches the trees leaf for
  // leaf.
  const grove = Array.from({ length: 9 }, (_, index) => {
    const x = width * ((index + 0.5) / 9) + sheet.between(-20, 20);
    const size = height * sheet.between(0.24, 0.42);
    const crown = Array.from({ length: 13 }, (_, leaf) => {
      const share = leaf / 12;
      // The sine makes the crown widest at 0.4 of its height and narrow at the top, where about
      // 0.16 of the full reach is left. The 7 units added to the radius below keep the tip from
      // becoming too thin.
      const reach = size * 0.16 * Math.sin(Math.PI * (0.2 + share * 0.75));
      // Ink is mixed into the lowest five ellipses only, which puts the foot of the crown in
      // shade.
      const color = mix(mix('#e0a53a', light.accent, sheet.between(0, 0.45)), light.ink, share < 0.4 ? 0.15 : 0);
      return `<ellipse cx="${(x + sheet.between(-0.5, 0.5) * reach + sheet.sway(leaf * 0.1 + index) * 2).toFixed(1)}" cy="${(shore - size * (0.22 + share * 0.78)).toFixed(1)}" rx="${(reach + 7).toFixed(1)}" ry="${(size * 0.085).toFixed(1)}" fill="${color}"/>`;
    }).join('');
    return `<path d="M${at([x - 5, shore + 4])}L${at([x, shore - size * 0.5])}L${at([x + 5, shore + 4])}Z" fill="${light.ink}"/>${crown}`;
  }).join('');
  // The flip maps y to twice the shore minus y, so the shoreline stays where it is: with the shore
  // at 680, a leaf at 400 appears at 960. The copy must follow the water, which would otherwise be
  // painted over it.
  return [
    sky(sheet),
    sun(sheet, width * 0.3, height * 0.2, width * 0.06),
    range(sheet, { from: 0.56, to: 0.66, count: 3, rise: height * 0.24, hills: 2 }),
    grove,
    water(sheet, shore, width * 0.3),
    `<g transform="translate(0 ${(shore * 2).toFixed(1)}) scale(1 -1)" opacity=".34">${grove}</g>`,
    mist(sheet, shore, 0.4, 1),
  ].join('');
}
