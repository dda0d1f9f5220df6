// What the pictures are made of. Each motif stands on the origin and grows upwards; a person is about 200 high.
import { arc, blade, circle, curve, polygon, ribbon, sheet } from './paper.mjs';

/** Folds that fan out from the waist to the hem. */
const folds = (waist, hem, count, width = 2.6) =>
  Array.from({ length: count }, (_, index) => {
    // Each fold takes the middle of its share: with 7 folds t runs from 1/14 to 13/14, so none
    // falls on the side edges of the skirt.
    const t = (index + 0.5) / count;
    // Waist and hem are walked with the same t, so the folds keep their order and do not cross as
    // long as both pairs start from the same side.
    const at = ([x1, y1], [x2, y2]) => [x1 + (x2 - x1) * t, y1 + (y2 - y1) * t];
    return blade(at(...waist), at(...hem), width, 1.5);
  });

const dots = (points, radius) => points.map(([x, y]) => circle(x, y, radius));

/**
 * SVG's y axis points down, so heights are negative: the hem lies near 0 and the raised sleeve
 * near -212. Ribbons take their numbers in threes, x, y and a width; a last width of 1 lets a
 * sleeve run out to a point.
 */
export function sleeveDancer(color) {
  return sheet({
    color,
    solid: [
      ribbon([3, -172, 9, 1, -152, 15], false),
      ribbon([1, -156, 25, 7, -118, 17], false),
      'M-2 -120C-8 -84 -30 -36 -66 -14C-78 -7 -92 -8 -100 -18C-98 2 -76 8 -58 5C-28 0 10 6 30 0C22 -36 22 -86 16 -120Z',
      circle(7, -180, 12.5),
      circle(-5, -194, 8.5),
      ribbon([-20, -202, 1.5, 8, -188, 2.4]),
      ribbon([6, -152, 13, 36, -170, 13, 66, -204, 19, 104, -212, 22, 132, -182, 18, 128, -140, 13, 152, -110, 1]),
      ribbon([0, -150, 13, -30, -142, 13, -62, -158, 18, -96, -146, 18, -108, -112, 14, -90, -80, 1]),
    ],
    cuts: [
      blade([-3, -121], [17, -122], 3, 0.6),
      blade([-5, -112], [18, -113], 1.6, 0.6),
      ...folds(
        [
          [-4, -104],
          [14, -106],
        ],
        [
          [-62, -8],
          [20, -10],
        ],
        7,
        3,
      ),
      blade([6, -158], [0, -128], 1.8, -2),
      blade([70, -205], [124, -194], 3, -8),
      blade([-56, -152], [-101, -128], 2.8, 8),
      blade([-4, -186], [18, -187], 1.6, 2),
    ],
  });
}

/**
 * A stick and its knob are separate shapes and must be moved together: the right stick ends at
 * (72, -220) under a knob at (74, -222), the left one at (-26, -218) under a knob at (-24, -220).
 */
export function drummer(color) {
  return sheet({
    color,
    solid: [
      ribbon([-1, -166, 11, -4, -146, 16], false),
      'M-22 -150Q-4 -158 14 -150L10 -112Q14 -92 20 -78Q-4 -70 -30 -78Q-20 -96 -20 -112Z',
      ribbon([-12, -90, 26, -32, -54, 25, -42, -14, 14]),
      ribbon([2, -90, 26, 28, -58, 25, 24, -14, 14]),
      ribbon([-56, -5, 9, -40, -6, 11]),
      ribbon([24, -6, 11, 40, -5, 9]),
      circle(1, -175, 12.5),
      ribbon([-12, -181, 8, 1, -187, 12, 13, -182, 8]),
      ribbon([-9, -184, 7, -27, -192, 8, -44, -178, 1]),
      ribbon([8, -146, 15, 32, -158, 14, 46, -190, 8]),
      ribbon([42, -186, 4, 72, -220, 4]),
      circle(74, -222, 5.5),
      ribbon([-16, -146, 15, -44, -152, 14, -52, -186, 8]),
      ribbon([-54, -180, 4, -26, -218, 4]),
      circle(-24, -220, 5.5),
      ribbon([-20, -100, 8, -44, -90, 9, -60, -62, 1]),
    ],
    cuts: [
      blade([-20, -104], [12, -104], 3.4, 0.6),
      blade([-4, -148], [-5, -110], 2, 3),
      blade([-18, -74], [-36, -32], 3.2, 2),
      blade([12, -74], [25, -34], 3.2, -2),
      blade([-11, -179], [13, -180], 1.6, -1.5),
      blade([14, -148], [38, -166], 2.2, 1),
      blade([-46, -22], [-34, -20], 1.6),
      blade([17, -20], [31, -20], 1.6),
    ],
  });
}

/** The reed pipes of the mountain villages: played while dancing. */
export function piper(color) {
  // As step goes from 0 to 24, the foot moves from x 34 to 40, while the top moves from x 30 to 66
  // and climbs from -204 to -228. So the pipes fan out, and the outermost is the longest.
  const pipes = [0, 8, 16, 24].map((step) => ribbon([34 + step / 4, -144, 5, 30 + step * 1.5, -204 - step, 5]));
  // The feet of the pipes, at y -144, lie inside the short ribbon from (24, -152) to (46, -136),
  // which joins them to one another and to the hands.
  return sheet({
    color,
    solid: [
      ribbon([-6, -164, 11, -10, -146, 16], false),
      'M-28 -150Q-12 -158 4 -150L2 -112Q10 -90 14 -72Q-10 -64 -34 -72Q-24 -96 -26 -112Z',
      ribbon([-14, -84, 24, -20, -44, 22, -18, -14, 13]),
      ribbon([-2, -84, 24, 30, -70, 23, 20, -32, 13]),
      ribbon([-20, -6, 11, 0, -5, 9]),
      ribbon([18, -24, 11, 36, -20, 9]),
      circle(-4, -173, 12.5),
      ribbon([-17, -178, 10, -4, -186, 16, 9, -180, 9]),
      ribbon([-6, -190, 4, -16, -206, 9, -34, -210, 1]),
      ribbon([-2, -144, 15, 18, -126, 13, 36, -136, 9]),
      ribbon([8, -166, 4, 32, -150, 6]),
      ribbon([24, -152, 14, 46, -136, 14]),
      ...pipes,
    ],
    cuts: [
      blade([-26, -106], [2, -106], 3, 0.6),
      ...folds(
        [
          [-23, -98],
          [2, -98],
        ],
        [
          [-28, -70],
          [9, -70],
        ],
        5,
      ),
      blade([-16, -178], [8, -180], 1.6, -1.5),
      blade([-10, -150], [-15, -114], 2, 3),
      blade([28, -148], [42, -138], 1.8),
      blade([4, -78], [26, -66], 2.4, 1),
    ],
  });
}

/** In festive silver: a crown with two horns, a collar, a pleated skirt. */
export function silverDancer(color) {
  // From the skirt upwards the figure mirrors itself about x 0, so a change to a horn or an arm
  // needs its twin on the other side with the sign of x turned. The Z added to the collar's curve
  // closes the open arc, so that it encloses an area to cut out.
  return sheet({
    color,
    solid: [
      ribbon([0, -166, 10, 0, -146, 16], false),
      'M-16 -150Q0 -158 16 -150L12 -106L40 -44Q0 -32 -40 -44L-12 -106Z',
      ribbon([-12, -46, 15, -12, -14, 11]),
      ribbon([12, -46, 15, 14, -14, 11]),
      ribbon([-24, -5, 8, -10, -6, 11]),
      ribbon([14, -6, 11, 28, -5, 8]),
      circle(0, -174, 12.5),
      ribbon([-14, -183, 10, 0, -188, 13, 14, -183, 10]),
      ribbon([-4, -190, 8, -27, -208, 10, -20, -238, 1]),
      ribbon([4, -190, 8, 27, -208, 10, 20, -238, 1]),
      blade([0, -188], [0, -216], 4.5),
      ribbon([-10, -146, 15, -36, -138, 14, -50, -162, 8]),
      ribbon([10, -146, 15, 36, -138, 14, 50, -162, 8]),
      ribbon([-49, -160, 5, -66, -174, 10, -62, -198, 1]),
      ribbon([49, -160, 5, 66, -174, 10, 62, -198, 1]),
    ],
    cuts: [
      blade([-13, -106], [13, -106], 3, 0),
      ...folds(
        [
          [-12, -99],
          [12, -99],
        ],
        [
          [-35, -48],
          [35, -48],
        ],
        9,
        3,
      ),
      `${curve(arc(0, -152, 10, 16, 15, 165))}Z`,
      ...dots(
        [
          [-10, -183],
          [-3.5, -186],
          [3.5, -186],
          [10, -183],
        ],
        1.7,
      ),
      blade([-28, -140], [-42, -150], 2),
      blade([28, -140], [42, -150], 2),
    ],
  });
}

/** The lantern is a fish; lit, it has a colour of its own. */
export function lanternChild(color, lanternColor = color) {
  // The rod leaves the hand near (34, -100), and its string ends at (84, -164), right on the back
  // of the fish. If the fish is moved, these last ribbons must follow.
  const child = sheet({
    color,
    solid: [
      ribbon([0, -112, 11, 0, -96, 18], false),
      'M-13 -102Q0 -108 13 -102L14 -70L22 -46Q0 -38 -22 -46L-14 -70Z',
      ribbon([-9, -50, 17, -12, -14, 12]),
      ribbon([9, -50, 17, 13, -14, 12]),
      ribbon([-22, -5, 9, -11, -6, 11]),
      ribbon([13, -6, 11, 26, -5, 9]),
      circle(0, -121, 14.5),
      circle(-11, -134, 5),
      circle(11, -134, 5),
      ribbon([6, -96, 13, 26, -94, 12, 36, -112, 8]),
      ribbon([-8, -96, 13, -26, -82, 12, -16, -62, 8]),
      ribbon([34, -100, 3.4, 44, -178, 2.6]),
      ribbon([44, -178, 2.6, 84, -180, 2]),
      ribbon([84, -180, 2, 84, -164, 2]),
    ],
    cuts: [blade([-14, -71], [14, -71], 2.8, 0.6), blade([0, -102], [0, -76], 1.6)],
  });
  // A sheet has one colour, so the fish needs its own. The three cuts at x 82, 91 and 100 shrink
  // towards the tail, to 21, 16.5 and 12 high, as the body narrows.
  const fish = sheet({
    color: lanternColor,
    solid:
      'M50 -146Q64 -172 94 -162Q108 -157 116 -147Q128 -162 140 -160Q133 -147 140 -132Q126 -131 116 -143Q104 -128 88 -127Q62 -126 50 -146Z',
    cuts: [
      circle(64, -149, 2.8),
      blade([72, -160], [72, -132], 2.4, -4),
      ...[82, 91, 100].map((x) => blade([x, -156 + (x - 82) / 4], [x, -135 - (x - 82) / 4], 2, -3)),
      blade([122, -148], [135, -155], 1.6),
      blade([122, -143], [135, -137], 1.6),
    ],
  });
  // SVG paints in the order of the text, so the fish comes second to cover the end of its string.
  return child + fish;
}

export function greatDrum(color) {
  // Eight steps of 45 degrees end at 315, so the petal at 0 is not cut a second time at 360.
  const petals = Array.from({ length: 8 }, (_, index) => {
    // Start and end angle are equal, so the arc shrinks to one spot and its first point is enough.
    // Tip and foot share the angle, which makes the petal point straight out from the centre.
    const [tip] = arc(0, -104, 37, 37, index * 45, index * 45, 1);
    const [foot] = arc(0, -104, 11, 11, index * 45, index * 45, 1);
    return blade(foot, tip, 12);
  });
  // The pattern is nested around (0, -104): hub to 6, petals from 11 to 37, ring line at 51, dots
  // at 62, edge of the drum at 72. A new radius has to keep these apart, or the cuts run into each
  // other.
  return sheet({
    color,
    solid: [
      circle(0, -104, 72),
      ribbon([-46, -60, 12, -62, -28, 13, -50, -4, 10]),
      ribbon([46, -60, 12, 62, -28, 13, 50, -4, 10]),
      ribbon([-58, -24, 9, 58, -24, 9]),
      ribbon([-66, -4, 8, -42, -4, 8]),
      ribbon([42, -4, 8, 66, -4, 8]),
      ribbon([0, -174, 22, 0, -190, 8]),
      ribbon([-2, -186, 6, -28, -198, 8, -32, -174, 1]),
      ribbon([2, -186, 6, 28, -198, 8, 32, -174, 1]),
    ],
    cuts: [...dots(arc(0, -104, 62, 62, 0, 345, 23), 2.8), ...petals, circle(0, -104, 6)],
    lines: [{ d: circle(0, -104, 51), width: 3.6 }],
  });
}

/** A roof with swept-up eaves over the origin: `half` its half width, `rise` its height. */
function roof(y, half, rise, ridge = half * 0.55) {
  // The eaves end above the roof's base line: for the house, with y -62 and rise 34, the tips lie
  // at about -76.3. They also reach 10 beyond `half` on either side.
  const tip = rise * 0.42;
  // The text starts with a bare point and no command letter, because the path below puts its own L
  // in front of it.
  const side = (sign) =>
    `${sign * ridge} ${y - rise}Q${sign * (ridge + half * 0.12)} ${y - rise * 0.3} ${sign * (half + 10)} ${y - tip}`;
  const right = side(1);
  // The outline runs along the ridge, down the right slope, back under the eaves and up the left
  // slope. The left slope is therefore written out from tip to ridge; side(-1) would run the wrong
  // way, from ridge to tip.
  return `M${-ridge} ${y - rise}L${right}Q${half * 0.8} ${y + rise * 0.1} ${half * 0.62} ${y}L${-half * 0.62} ${y}Q${-half * 0.8} ${y + rise * 0.1} ${-(half + 10)} ${y - tip}Q${-(ridge + half * 0.12)} ${y - rise * 0.3} ${-ridge} ${y - rise}Z`;
}

const tiles = (y, half, rise, count) =>
  Array.from({ length: count }, (_, index) => {
    // Here t is centred on 0: 11 tiles run from about -0.45 to 0.45, and the sixth stands upright
    // in the middle.
    const t = (index + 0.5) / count - 0.5;
    // The lower end spreads 1.36 times as far as the upper one, so the rows follow the slopes. On
    // the house the outermost tile goes from x 34.5 to x 47. The last value changes sign with t,
    // which bends the two halves in opposite ways.
    return blade([t * half * 1.0, y - rise * 0.86], [t * half * 1.36, y - rise * 0.14], 2, t * 3);
  });

/** A window of lattice work. */
const lattice = (x, y, width, height, columns = 3, rows = 2) => {
  const [cellWidth, cellHeight] = [width / columns, height / rows];
  // Panes are counted row by row: with 3 columns, index 4 gives column 1 of row 1.
  return Array.from({ length: columns * rows }, (_, index) => {
    // Each pane is drawn in by 1 on its four sides, which leaves bars 2 wide between neighbours. A
    // window of 20 by 24 gets panes of about 4.7 by 10; cells must stay larger than 2, or the
    // panes turn inside out.
    const left = x + (index % columns) * cellWidth + 1;
    const top = y + Math.floor(index / columns) * cellHeight + 1;
    return polygon([
      [left, top],
      [left + cellWidth - 2, top],
      [left + cellWidth - 2, top + cellHeight - 2],
      [left, top + cellHeight - 2],
    ]);
  });
};

/**
 * The corner given is the upper left one, and height runs downwards: a wall from y -64 with height
 * 64 ends on the ground at 0.
 */
const box = (x, y, width, height) =>
  polygon([
    [x, y],
    [x + width, y],
    [x + width, y + height],
    [x, y + height],
  ]);

/**
 * The walls begin at -64, 2 above the base line of the roof at -62, so that the two shapes overlap
 * and leave no slit.
 */
export function house(color) {
  return sheet({
    color,
    solid: [
      roof(-62, 76, 34),
      box(-46, -64, 92, 64),
      box(-48, -100, 96, 6),
      ribbon([-48, -97, 6, -56, -104, 3]),
      ribbon([48, -97, 6, 56, -104, 3]),
    ],
    cuts: [
      ...tiles(-62, 76, 34, 11),
      ...lattice(-37, -48, 20, 24),
      ...lattice(17, -48, 20, 24),
      'M-9 0V-38Q0 -50 9 -38V0Z',
      blade([-44, -56], [44, -56], 1.6),
    ],
  });
}

/** A house on stilts, as they stand on steep river banks. */
export function stiltHouse(color) {
  // The posts start at -60, within the platform that spans -64 to -57, and end at 2, a little
  // below the origin. The walls reach 2 up into the roof in the same way.
  return sheet({
    color,
    solid: [
      roof(-104, 72, 34),
      box(-44, -106, 88, 46),
      box(-54, -64, 108, 7),
      ...[-42, -15, 12, 38].map((x) => box(x, -60, 5, 62)),
      ribbon([-40, -8, 4, -12, -54, 4]),
      ribbon([40, -8, 4, 14, -54, 4]),
      box(-50, -142, 100, 6),
    ],
    cuts: [
      ...tiles(-104, 72, 34, 10),
      ...lattice(-35, -94, 18, 22),
      ...lattice(-9, -94, 18, 22),
      ...lattice(17, -94, 18, 22),
      blade([-50, -60.5], [50, -60.5], 1.4),
    ],
  });
}

/** The village's drum tower: where people meet, sing and are called together. */
export function drumTower(color) {
  // The eight roofs climb from y -92 to -323, while their half width falls from 86 to 25.8. The
  // spacing of 33 is tied to the rise of 25 and to the boxes below: a box spans y - 37 to y - 23,
  // so it reaches 2 into its own roof and 4 into the next.
  const storeys = Array.from({ length: 8 }, (_, index) => ({ y: -92 - index * 33, half: 86 - index * 8.6, rise: 25 }));
  // Tiles drop from 11 to 4 towards the top, and the dots from 6 to 3. Array.from hands its
  // callback two arguments, so `count` takes its default each time and serves to centre the row.
  // The top storey has no dots, as the spire starts in its box.
  return sheet({
    color,
    solid: [
      ...[-56, -20, 13, 49].map((x) => box(x, -96, 8, 96)),
      box(-62, -6, 124, 7),
      ...storeys.flatMap(({ y, half, rise }) => [
        roof(y, half, rise, half * 0.6),
        box(-half * 0.55, y - rise - 12, half * 1.1, 14),
      ]),
      ribbon([0, -346, 13, 0, -400, 3]),
      circle(0, -362, 9),
      circle(0, -380, 5.5),
    ],
    cuts: storeys.flatMap(({ y, half, rise }, index) => [
      ...tiles(y, half, rise, 11 - index),
      ...(index < 7
        ? dots(
            Array.from({ length: 6 - Math.floor(index / 2) }, (_, dot, count = 6 - Math.floor(index / 2)) => [
              (dot - (count - 1) / 2) * half * 0.17,
              y - rise - 4,
            ]),
            1.8,
          )
        : []),
    ]),
  });
}

/** A fan of needles, cut along its ribs. */
function needles(x, y, width, height) {
  // Angles from 180 to 360 give the upper half, since y points down. Odd points are drawn in to 93
  // percent, which makes the rim jagged, while both ends of the fan keep the full width.
  const rim = arc(x, y, width, height, 180, 360, 20).map(([px, py], index) =>
    index % 2 ? [x + (px - x) * 0.93, y + (py - y) * 0.93] : [px, py],
  );
  // Ribs run from 30 to 84 percent of the way out, so they end short of the notches at 93 percent.
  // Starting at 194 and stopping at 346 degrees keeps them off the flat foot of the fan.
  const ribs = arc(x, y, width * 0.84, height * 0.84, 194, 346, 8).map((tip) =>
    blade([x + (tip[0] - x) * 0.3, y + (tip[1] - y) * 0.3 - 1], tip, 2.2),
  );
  // Shape and cuts are handed back apart, so that the pine can join its fans with the trunk in a
  // single sheet.
  return { solid: `${polygon(rim)}`, cuts: ribs };
}

export function pine(color) {
  // Each row gives the middle of a fan's foot, its half width and its height.
  const fans = [
    [-66, -150, 50, 27],
    [50, -176, 56, 29],
    [-32, -214, 52, 28],
    [34, -244, 44, 25],
    [-6, -282, 42, 27],
    [86, -126, 36, 20],
  ].map((fan) => needles(...fan));
  // A branch, or the trunk for the topmost fan, ends within a few units of each fan's foot: the
  // one to (-66, -152) carries the fan at (-66, -150). Move a fan and its branch together.
  return sheet({
    color,
    solid: [
      ribbon([0, 4, 26, -10, -70, 19, 8, -140, 15, -8, -210, 11, 0, -284, 5]),
      ribbon([-4, -96, 11, -34, -130, 8, -66, -152, 4]),
      ribbon([6, -130, 10, 30, -160, 7, 50, -178, 4]),
      ribbon([2, -90, 10, 46, -108, 7, 86, -128, 3]),
      ribbon([4, -180, 8, -12, -206, 6, -32, -216, 3]),
      ribbon([-4, -210, 7, 16, -232, 5, 34, -246, 3]),
      ...fans.map((fan) => fan.solid),
    ],
    cuts: [...fans.flatMap((fan) => fan.cuts), blade([-2, -10], [-8, -80], 3, 2), blade([0, -96], [4, -150], 2.4, -2)],
  });
}

/** A branch in blossom that reaches in from the right. */
export function blossom(color, flowerColor) {
  // The origin is the thick end of the branch and x falls towards the tips. Side twigs start on or
  // close to the wood they grow from, so that it stays in one piece.
  const twigs = [
    ribbon([0, 0, 20, -70, -46, 14, -150, -52, 9, -236, -92, 2]),
    ribbon([-60, -42, 10, -96, -96, 7, -92, -150, 2]),
    ribbon([-140, -52, 8, -186, -20, 5, -240, -14, 2]),
    ribbon([-96, -94, 6, -140, -124, 4, -160, -166, 1.5]),
    ribbon([-20, -12, 9, -64, 26, 6, -120, 40, 2]),
  ];
  const flowers = [
    [-236, -92, 17],
    [-196, -64, 21],
    [-92, -154, 19],
    [-160, -168, 15],
    [-120, -108, 22],
    [-240, -12, 16],
    [-190, -22, 13],
    [-66, -64, 18],
    [-122, 42, 18],
    [-76, 30, 12],
    [-150, -48, 14],
  ];
  // From 18 to 306 degrees in 4 steps is 72 degrees a step, hence five petals. Their centres lie
  // 0.56 r out and their radius is 0.5 r, so neighbours overlap but leave a tiny gap in the
  // middle, which the heart's cut of 0.17 r takes in.
  const petals = flowers.flatMap(([x, y, r]) =>
    arc(x, y, r * 0.56, r * 0.56, 18, 306, 4).map(([px, py]) => circle(px, py, r * 0.5)),
  );
  // The small dots start at 54 degrees, half a step after the petals' 18, so they fall where two
  // petals overlap.
  const hearts = flowers.flatMap(([x, y, r]) => [
    circle(x, y, r * 0.17),
    ...dots(arc(x, y, r * 0.42, r * 0.42, 54, 342, 4), r * 0.07),
  ]);
  // Flowers follow the twigs so that they lie on top of the wood.
  return sheet({ color, solid: twigs }) + sheet({ color: flowerColor, solid: petals, cuts: hearts, lining: '#f4f0e7' });
}

/**
 * The origin lies in the body, not under the feet: the wings rise to -92 and the legs trail down
 * to 22. The bird flies to the right, with its beak ending at x 104.
 */
export function crane(color) {
  return sheet({
    color,
    solid: [
      ribbon([-58, 10, 3, -20, 4, 14, 10, 2, 20, 34, -4, 8]),
      ribbon([30, -2, 8, 52, -14, 5, 72, -10, 5, 84, -16, 6]),
      blade([84, -17], [104, -15], 3),
      ribbon([-50, 10, 3, -92, 16, 1.4]),
      ribbon([-50, 12, 3, -90, 22, 1.4]),
      'M16 0C8 -34 -22 -70 -66 -84C-58 -74 -56 -70 -52 -64C-62 -66 -66 -66 -72 -66C-58 -58 -54 -54 -50 -48C-58 -48 -62 -48 -66 -46C-46 -38 -34 -16 -24 4Z',
      'M12 4C22 -26 16 -62 40 -92C40 -82 40 -78 42 -70C46 -76 50 -80 56 -82C52 -70 52 -66 52 -58C56 -62 60 -64 64 -64C56 -46 44 -22 28 2Z',
    ],
    cuts: [
      blade([4, -10], [-44, -62], 3, -4),
      blade([-4, -4], [-46, -44], 3, -3),
      blade([20, -8], [38, -66], 2.6, -4),
      blade([27, -6], [50, -56], 2.4, -3),
      circle(84, -17, 1.2),
    ],
  });
}

const spiral = (x, y, radius, turn) =>
  curve(
    Array.from({ length: 20 }, (_, step) => {
      // Twenty points 0.42 radians apart turn through about 8 radians, roughly one and a quarter
      // turns.
      const angle = turn + step * 0.42;
      // Dividing by 21 rather than 19 stops the curl at about a tenth of its radius, before it
      // closes up in the centre.
      const reach = radius * (1 - step / 21);
      return [x + Math.cos(angle) * reach, y + Math.sin(angle) * reach];
    }),
  );

/** A cloud with curled heads; its foot lies on the origin. */
export function cloud(color, shade = '') {
  const heads = [
    [-72, -12, 27],
    [-28, -32, 39],
    [28, -26, 33],
    [72, -10, 25],
  ];
  // The long ribbon ties the four heads together at the foot. Curls and line widths scale with the
  // head: a radius of 39 gives a curl of 26.5 and a line of 3.9.
  return sheet({
    color,
    shade,
    solid: [
      ...heads.map(([x, y, r]) => circle(x, y, r)),
      ribbon([-190, 8, 1, -90, 2, 22, 0, -2, 34, 90, 4, 22, 220, 8, 1]),
    ],
    lines: heads.map(([x, y, r]) => ({ d: spiral(x, y, r * 0.68, 2.5), width: r * 0.1 })),
  });
}

/** A fisherman poling his raft of bamboo. */
export function raft(color) {
  // The pole runs from (52, -104) to (28, 10), past the hand near (40, -58) and on below the logs,
  // so it seems to dip into the water.
  return sheet({
    color,
    solid: [
      ribbon([-96, -10, 4, -60, -2, 8, 60, -2, 8, 100, -12, 3]),
      ribbon([10, -60, 17, 8, -34, 17, 12, -4, 25], false),
      circle(12, -70, 7.5),
      'M-10 -70L12 -88L35 -70Q12 -76 -10 -70Z',
      ribbon([14, -54, 7, 32, -48, 6, 40, -58, 4]),
      ribbon([52, -104, 3, 28, 10, 3]),
      ribbon([-64, -6, 18, -64, -18, 22], false),
      ribbon([-38, -8, 9, -42, -22, 8, -34, -30, 4]),
      blade([-36, -30], [-26, -28], 2.4),
    ],
    cuts: [blade([2, -30], [20, -30], 2), blade([-72, -12], [-56, -12], 2), blade([-80, -4], [80, -4], 1.4)],
  });
}
