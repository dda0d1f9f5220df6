// The opening: a festival procession crosses the bridge below a mountain village at sunrise. A phone shows the
// middle of the picture in its full height, a desktop its full width between a quarter and three quarters of the
// height. The brand stands on the quiet water in the middle, so nothing but water and mist may lie there.
import { CELADON, GOLD, hills, INK, PAPER, RED, waves } from './landscape.mjs';
import * as motif from './motifs.mjs';
import { arc, band, blade, circle, curve, picture, place, polygon, ribbon, shadow, sheet } from './paper.mjs';

/**
 * Width, then height. The background sheet, the mist and the bridge repeat these measures as plain
 * numbers, so a new size has to be carried over to them.
 */
export const OPENING_SIZE = [1500, 2000];

function sun(x, y, radius) {
  // 352.5 degrees in 47 steps is 7.5 a step, so the last ray stops one step short of the first.
  const rays = arc(x, y, radius * 1.17, radius * 1.17, 0, 352.5, 47);
  const ring = rays.map(([px, py], index) => {
    // Long and short rays take turns. For a radius of 140 they start at about 164 and end at 183
    // or 175.
    const length = index % 2 ? 1.07 : 1.12;
    return blade([px, py], [x + (px - x) * length, y + (py - y) * length], 5);
  });
  const haze = [0.3, 0.48, 0.66].map((drop, row) => {
    // The root gives half the width of the disc at that depth, and 0.8 keeps the streaks inside
    // its edge. At a drop of 0.3 and a radius of 140 this is about 107.
    const half = Math.sqrt(1 - drop ** 2) * radius * 0.8;
    return blade(
      [x - half * (row % 2 ? 0.3 : 1), y + drop * radius],
      [x + half * (row % 2 ? 1 : 0.4), y + drop * radius],
      5 + row * 2,
    );
  });
  return (
    sheet({ color: GOLD, solid: ring }) +
    sheet({
      color: RED,
      solid: circle(x, y, radius),
      cuts: haze,
      lines: [{ d: circle(x, y, radius * 0.9), width: 4 }],
      lining: PAPER,
      shade: 'far',
    })
  );
}

/** A band of mist: curled above, open paper below. */
function mist(heads) {
  // The first head sets the upper edge of the paper for the whole band, so the other heads must
  // lie at a similar height. The sheet overlaps the picture by 60 on the sides and below, which
  // keeps its edges out of sight.
  const solid = [
    polygon([
      [-60, heads[0][1] + 10],
      [1560, heads[0][1] + 10],
      [1560, 2060],
      [-60, 2060],
    ]),
  ];
  const lines = [];
  for (const [x, y, radius] of heads) {
    solid.push(circle(x, y, radius));
    for (const inner of [0.8, 0.6, 0.4]) {
      // Inner curls are shorter and thinner: at 0.8 the arc spans 199 to 333 degrees with width 3,
      // at 0.4 it spans 207 to 309 with width 2.2.
      lines.push({
        d: curve(arc(x, y, radius * inner, radius * inner, 195 + 20 * (1 - inner), 345 - 60 * (1 - inner), 12)),
        width: 1.4 + inner * 2,
      });
    }
  }
  return sheet({ color: PAPER, solid, lines, lining: CELADON[0], shade: 'near' });
}

/** Ripples on quiet water. */
function ripples(rows, color) {
  return sheet({ color, solid: rows.map(([x, y, half]) => blade([x - half, y], [x + half, y], 3.4)) });
}

/**
 * The bridge and the height of the figures on it both come from these numbers, so the procession
 * follows when they change.
 */
const BRIDGE = { x: 750, y: 1866, half: 650, rise: 165 };

/**
 * This is the upper half of the ellipse that the deck is drawn from: 1701 in the middle, about
 * 1725 at x 412. Beyond the ends Math.max keeps the root from becoming NaN and gives the foot of
 * the bridge, 1866.
 */
const deckHeight = (x) => BRIDGE.y - BRIDGE.rise * Math.sqrt(Math.max(0, 1 - ((x - BRIDGE.x) / BRIDGE.half) ** 2));

/** A stone bridge with three arches; its deck rises to the middle. */
function bridge() {
  const { x, y, half, rise } = BRIDGE;
  const deck = (offset) => arc(x, y, half, rise, 180, 360, 44).map(([px, py]) => [px, py + offset]);
  const posts = deck(0).filter((_, index) => index % 2 === 0);
  const arches = [
    [x, y + 40, 168],
    [x - 330, y + 60, 118],
    [x + 330, y + 60, 118],
  ];
  // Dividing 18 by the radius makes the joints equally long, about 19, around large and small
  // arches. They begin at 1.06 of the radius, which leaves a rim of paper around the opening.
  const stones = arches.flatMap(([ax, ay, radius]) =>
    arc(ax, ay, radius * 1.06, radius * 1.06, 186, 354, Math.round(radius / 10)).map(([px, py]) =>
      blade([px, py], [ax + (px - ax) * (1 + 18 / radius), ay + (py - ay) * (1 + 18 / radius)], 2),
    ),
  );
  return sheet({
    color: INK,
    solid: [
      polygon([...deck(0), [x + half, y + 240], [x - half, y + 240]]),
      ...posts.map(([px, py]) => ribbon([px, py, 7, px, py - 34, 7])),
      ...posts.map(([px, py]) => circle(px, py - 38, 5.5)),
      band(deck(-25), 5),
      band(deck(-12), 3),
    ],
    cuts: [...arches.map(([ax, ay, radius]) => polygon(arc(ax, ay, radius, radius, 180, 360, 40))), ...stones],
    lines: [{ d: curve(deck(13)), width: 3.4 }],
  });
}

export function opening() {
  // Figures are placed by x alone; the curve of the deck supplies y, less 1.
  const cross = (x, scale, figure, mirror) => place(x, deckHeight(x) - 1, scale, figure(RED), mirror);
  // Later entries cover earlier ones. The mist must follow the hills and houses to hide their
  // feet, the procession follows the bridge, and the waves come last to cover the foot of the
  // bridge.
  const content = [
    `<rect width="1500" height="2000" fill="${PAPER}"/>`,
    sun(912, 728, 140),
    place(250, 215, 1.1, motif.cloud(CELADON[0])),
    place(1120, 420, 0.72, motif.cloud(CELADON[0]), true),
    hills(
      [
        -80, 940, 70, 590, 230, 860, 455, 455, 640, 900, 800, 980, 1000, 960, 1210, 540, 1360, 830, 1480, 640, 1620,
        900,
      ],
      CELADON[0],
      PAPER,
    ),
    hills(
      [
        -60, 1000, 20, 780, 170, 960, 318, 640, 500, 1000, 690, 880, 900, 1060, 1110, 800, 1240, 950, 1370, 700, 1560,
        1000,
      ],
      CELADON[1],
      PAPER,
    ),
    hills(
      [-60, 900, 130, 850, 330, 1030, 480, 930, 740, 1110, 1060, 1100, 1240, 900, 1400, 1020, 1560, 820],
      CELADON[2],
      CELADON[0],
    ),
    place(540, 985, 0.8, motif.drumTower(INK)),
    place(418, 985, 0.9, motif.house(RED)),
    place(662, 1005, 0.8, motif.house(RED)),
    place(1090, 1010, 0.85, motif.stiltHouse(RED)),
    place(1296, 990, 0.8, motif.stiltHouse(INK)),
    mist([
      [-20, 1060, 80],
      [90, 1050, 62],
      [190, 1056, 84],
      [310, 1052, 58],
      [400, 1058, 76],
      [520, 1054, 60],
      [620, 1060, 82],
      [740, 1058, 56],
      [840, 1062, 78],
      [960, 1056, 62],
      [1060, 1062, 80],
      [1180, 1054, 58],
      [1280, 1060, 84],
      [1400, 1052, 62],
      [1500, 1060, 80],
    ]),
    ripples(
      [
        [400, 1140, 70],
        [1120, 1152, 130],
        [880, 1424, 150],
        [600, 1452, 80],
        [1330, 1216, 90],
        [160, 1230, 110],
      ],
      CELADON[1],
    ),
    place(1118, 1148, 0.78, motif.raft(INK)),
    place(470, 330, 1, motif.crane(INK)),
    place(640, 250, 0.7, motif.crane(INK)),
    place(700, 390, 0.55, motif.crane(INK)),
    place(62, 1860, 2.3, motif.pine(CELADON[3])),
    place(1530, 1440, 1.15, motif.blossom(INK, RED)),
    bridge(),
    cross(745, 0.95, motif.greatDrum),
    cross(630, 0.95, motif.drummer),
    cross(910, 0.95, motif.sleeveDancer),
    cross(515, 0.9, motif.piper),
    cross(412, 0.9, motif.silverDancer),
    cross(1080, 0.84, motif.lanternChild),
    waves(1868, 52, [CELADON[1], CELADON[2], CELADON[3], INK]),
  ];
  // The names of the two shadows are those that the sheets ask for as their shade, so they have to
  // match.
  return picture(...OPENING_SIZE, content.join(''), shadow('far', 7, 9, 0.22) + shadow('near', -5, 12, 0.22));
}
