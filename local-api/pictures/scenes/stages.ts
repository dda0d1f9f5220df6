/*
 * Paints dances, a stage and meetings in the open as SVG strings on a 1200 by 900 canvas. Most
 * scenes lie on the backdrop of meadow, while stage and riverMeadow lay their own sky and hills.
 * People come from robed, and ring sets them around a centre such as the fire, splitting them so
 * that the far half is painted before it and the near half after. Depth comes from paint order and
 * scale alone.
 */
import { lantern, roof } from '../houses.ts';
import { birds, range, ridge, sky, sun, water } from '../land.ts';
import { mix, type Sheet } from '../Sheet.ts';
import { box, faint, line, oval, placed, shape, times } from '../shapes.ts';
import { CREAM, dancer, INDIGO, lozenges, steam } from '../things.ts';

/** Shows and their audiences. These are painted 1200 by 900. */

const GOLD = '#e5b23a';

/**
 * Picks new colours with each call, so it has to be called once per person; reusing its result
 * would dress people alike.
 */
const robed = (sheet: Sheet) =>
  dancer(sheet.pick(INDIGO, sheet.light.accent, '#2f6b62', '#3d6a8f'), sheet.pick(GOLD, CREAM));

const warmth = (sheet: Sheet, opacity: number) =>
  sheet.halo({ color: '#ffc46b', opacity }, { color: '#ffc46b', opacity: 0 });

function meadow(sheet: Sheet): string {
  const { near, far } = sheet.light;
  return (
    sky(sheet) +
    sun(sheet, sheet.between(250, 950), 210, 44) +
    range(sheet, { from: 0.46, to: 0.56, count: 3, rise: 170, hills: 2 }) +
    ridge(sheet, { y: 570, rise: 50, hills: 1, color: mix(mix('#7f935c', far, 0.3), near, 0.35), foot: near })
  );
}

function fire(sheet: Sheet): string {
  // One outline is painted three times from the same base at y 0, at scales 1, 0.72 and 0.42, so
  // the paler flames sit inside the darker one.
  const flame = 'M-70 0C-110-70-40-110-44-180C-10-150-14-200 10-270C30-190 60-190 56-150C110-90 96-40 70 0Z';
  const sparks = times(50, () =>
    oval(sheet.between(-110, 130), sheet.between(-480, -200), 2.5, 2.5, '#ffdc9c', faint(sheet.between(0.3, 1))),
  );
  return [
    oval(0, -80, 480, 380, warmth(sheet, 0.55)),
    shape(flame, '#d9572e') + placed(0, 0, 0.72, shape(flame, '#f29a3c')) + placed(0, 0, 0.42, shape(flame, '#ffe6a6')),
    line('M-90 14L70-14M-70-14L90 14', '#2a1a10', 18) + sparks,
  ].join('');
}

/** People hand in hand around `middle`, the far ones behind it. */
function ring(sheet: Sheet, count: number, middle: string): string {
  // The half step keeps anyone from standing exactly in front of the middle: with 16 people the
  // first angle is 11.25 degrees, not 0.
  const places = Array.from({ length: count }, (_, index) => ((index + 0.5) / count) * 2 * Math.PI);
  // The cosine is the depth: -1 is farthest and 1 nearest. Sorting by it paints near people over
  // far ones, and it also sets height and size. With 16 people the scale runs from about 0.66 at
  // the back to 1.0 in front.
  const people = (angles: number[]) =>
    angles
      .toSorted((first, second) => Math.cos(first) - Math.cos(second))
      .map((angle) =>
        placed(
          Math.sin(angle) * 440,
          Math.cos(angle) * 100,
          (14 / count) * (0.95 + Math.cos(angle) * 0.2),
          robed(sheet),
          sheet.between(-4, 4),
        ),
      )
      .join('');
  // The two filters complement each other, so each person is painted exactly once, before or after
  // the middle.
  return (
    people(places.filter((angle) => Math.cos(angle) < 0)) +
    middle +
    people(places.filter((angle) => Math.cos(angle) >= 0))
  );
}

export const bonfire = (sheet: Sheet): string => meadow(sheet) + placed(600, 720, 1, ring(sheet, 16, fire(sheet)));

export function stage(sheet: Sheet): string {
  const { ink, accent } = sheet.light;
  // Smaller people need more seats to fill the width. At 0.8 there are 19 seats about 70 apart, at
  // 1.1 there are 14 about 97 apart, and both rows run past the right edge at 1200.
  const audience = (y: number, size: number) =>
    times(Math.ceil(15 / size), (seat) =>
      placed(
        seat * 88 * size + sheet.between(-14, 14),
        y + sheet.between(-10, 10),
        size,
        oval(0, -66, 21, 25, ink) + box(-44, -42, 88, 120, ink, 36),
      ),
    );
  // The dancers stand at y 664 and the floor board, painted after them, starts at 660, so it
  // covers the soles of their feet. The audience comes last because it sits nearest.
  return [
    sky(sheet) + range(sheet, { from: 0.5, to: 0.7, count: 3, rise: 260 }),
    box(220, 290, 760, 380, sheet.halo('#f6d08c', '#b9743c')) + oval(600, 460, 140, 140, '#fbe9bd', faint(0.7)),
    box(220, 290, 760, 50, accent) + lozenges(220, 316, 760, 19, GOLD, accent),
    box(200, 280, 34, 400, '#7a2a1c') + box(966, 280, 34, 400, '#7a2a1c'),
    roof(600, 296, 480, 130, ink, 0.66) + roof(600, 176, 260, 100, ink, 0.5),
    times(5, (place) => placed(360 + place * 120, 664, place === 2 ? 1.25 : 1.08, robed(sheet), sheet.between(-4, 4))),
    box(160, 660, 880, 26, '#8a623c') + box(180, 686, 840, 220, mix('#5d3f28', ink, 0.4)),
    lantern(sheet, 140, 290, 36) + lantern(sheet, 1060, 290, 36),
    `<g ${faint(0.8)}>${audience(830, 0.8)}</g>${audience(910, 1.1)}`,
  ].join('');
}

/** The arena of a meadow show, seen from the hill. */
export function meadowArena(sheet: Sheet): string {
  const rows = times(4, (row) =>
    oval(
      0,
      0,
      330 + row * 50,
      84 + row * 17,
      'none',
      `stroke="${row % 2 ? '#a9844a' : '#d3b172'}" stroke-width="11" stroke-dasharray="150 16"`,
    ),
  );
  // 28 steps of 0.2244 make about 6.283, one full turn. The radii 520 and 152 lie outside the last
  // row of seats, at 480 and 135.
  const lights = times(28, (index) =>
    placed(
      Math.sin(index * 0.2244) * 520,
      Math.cos(index * 0.2244) * 152,
      1,
      oval(0, -30, 30, 30, warmth(sheet, 0.7)) + line('M0 0V-28', '#2a1a10', 3) + oval(0, -30, 5, 5, '#fff0c4'),
    ),
  );
  return (
    meadow(sheet) +
    birds(sheet, 600, 240, 6) +
    placed(
      600,
      710,
      1,
      oval(0, 0, 280, 66, '#c9a56a') + rows + placed(0, 0, 0.46, ring(sheet, 18, fire(sheet))) + lights,
    )
  );
}

export function cauldron(sheet: Sheet): string {
  // The fire comes before the pot: its flames reach about -152, behind a belly that hangs down to
  // about -107.
  const pot =
    line('M-210 30L0-470 210 30M0-470V-270', '#2a1a10', 12) +
    placed(0, 10, 0.6, fire(sheet)) +
    shape('M-150-250C-160-60 160-60 150-250Z', '#231c1a') +
    oval(0, -250, 156, 30, '#3a302c') +
    oval(0, -250, 138, 21, '#e6cf9f') +
    placed(-50, -270, 1.5, steam()) +
    placed(60, -270, 1.3, steam());
  return (
    meadow(sheet) +
    placed(240, 790, 1.5, robed(sheet)) +
    placed(970, 780, 1.4, robed(sheet)) +
    placed(600, 800, 1.15, pot)
  );
}

/** Two who meet with the blue scarf of greeting between them. */
export function scarfGreeting(sheet: Sheet): string {
  // The guests leave a gap after the fourth, from x 306 to 888, for the pair in front. The scarf
  // is painted last, over both of them.
  return [
    meadow(sheet),
    times(8, (guest) => placed((guest < 4 ? 60 : 560) + guest * 82, 660, 0.7, robed(sheet))),
    placed(400, 840, 2.3, dancer(INDIGO, GOLD)) + placed(800, 840, 2.2, dancer(sheet.light.accent, GOLD)),
    line('M528 760Q556 670 540 592Q600 680 664 602Q650 680 676 760', '#8fc6e8', 24),
  ].join('');
}

export function riverMeadow(sheet: Sheet): string {
  const { near } = sheet.light;
  // The bank is laid over the water and falls away to the right, so the river shows widest there.
  return [
    sky(sheet) + sun(sheet, 760, 250, 52) + range(sheet, { from: 0.48, to: 0.58, count: 3, rise: 200, hills: 2 }),
    water(sheet, 530, 760) + birds(sheet, 520, 250, 9) + birds(sheet, 760, 380, 5),
    shape('M0 690Q300 640 560 780T1200 860V900H0Z', mix('#5f7a48', near, 0.5)),
    placed(300, 740, 1.3, robed(sheet)),
  ].join('');
}
