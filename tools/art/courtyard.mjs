// The courtyard of the login page, at dusk: what the painter in painting.mjs paints from. It is built in metres, x to
// the right, y up, z away from the viewer, who stands just inside the gate.
import { lanternChild } from './motifs.mjs';
import { arc, band, circle, picture, place, polygon, randomFrom, ribbon } from './paper.mjs';

/**
 * The 600 in `see` is half this width, and `sky` and `ground` paint backgrounds 1200 wide, down to
 * 1600, so a new size has to be carried over to them by hand.
 */
export const COURTYARD_SIZE = [1200, 1600];

const EYE = { x: 0.25, y: 2.1 };
const HORIZON = 1010;
const FOCUS = 900;
const YARD = { half: 4.3, front: 3, back: 13 };

/**
 * Projects metres to picture pixels by dividing by the depth, so z must be above zero. The foot of
 * the hall's middle, [0, 0, 13], lands at about (583, 1155): 600 - 225 / 13 and 1010 + 1890 / 13.
 * Points at the height of EYE fall on HORIZON at whatever distance.
 */
const see = ([x, y, z]) => [600 + (FOCUS * (x - EYE.x)) / z, HORIZON - (FOCUS * (y - EYE.y)) / z];
const fill = (d, color, extra = '') => `<path d="${d}" fill="${color}" ${extra}/>`;
/**
 * The corners must follow one another round the shape, or its sides cross. Nothing is sorted by
 * depth: what is drawn later covers what came before.
 */
const face = (points, color, extra) => fill(polygon(points.map(see)), color, extra);

/** A rectangle that faces the viewer, one that lies on the ground, and one that runs along the side of the yard. */
const front = (x1, x2, y1, y2, z, color) =>
  face(
    [
      [x1, y1, z],
      [x2, y1, z],
      [x2, y2, z],
      [x1, y2, z],
    ],
    color,
  );
const floor = (x1, x2, z1, z2, color, extra) =>
  face(
    [
      [x1, 0, z1],
      [x2, 0, z1],
      [x2, 0, z2],
      [x1, 0, z2],
    ],
    color,
    extra,
  );
const along = (x, y1, y2, z1, z2, color) =>
  face(
    [
      [x, y1, z1],
      [x, y1, z2],
      [x, y2, z2],
      [x, y2, z1],
    ],
    color,
  );

const glow = ([x, y], radius, color, opacity) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="${color}" opacity="${opacity}" filter="url(#glow)"/>`;

/**
 * Gives count + 1 values with both ends included: steps(0, 1, 4) is 0, 0.25, 0.5, 0.75, 1. A count
 * of 0 would divide 0 by 0 and put NaN into a path.
 */
const steps = (from, to, count) =>
  Array.from({ length: count + 1 }, (_, index) => from + ((to - from) * index) / count);

function sky() {
  const random = randomFrom(11);
  const colors = ['#e79a6d', '#c97a6b', '#8a6a86', '#f0b583', '#6b6388'];
  const clouds = steps(330, 755, 25).map((height, index) => {
    const [x, y, half] = [random(-100, 1300), height + random(-20, 20), random(120, 360)];
    const shape = ribbon([x - half, y + 8, 2, x, y, random(10, 30), x + half, y + random(-12, 12), 2]);
    return fill(shape, colors[index % 5], `opacity="${random(0.25, 0.6).toFixed(2)}" filter="url(#soft)"`);
  });
  const stars = steps(0, 1200, 25).map((x) =>
    fill(circle(x + random(-30, 30), random(0, 330), random(1, 2.4)), '#e9dcc0'),
  );
  // A crescent from two arcs between the same two points, of radius 40 and 33. Its place is
  // written into the path, so the glow at [905, 190] has to be moved with it by hand.
  const moon = fill('M905 152a40 40 0 1 0 36 58a33 33 0 0 1 -36 -58Z', '#f8ecca');
  return `<rect width="1200" height="1100" fill="url(#sky)"/>${clouds.join('')}${stars.join('')}${glow([905, 190], 60, '#f4e3bd', 0.35)}${moon}`;
}

/** Lattice with the light of the room behind it; `at` leads from the pane's own square into the yard. */
function litWindow(at, columns, rows, color = 'url(#lamp)') {
  // The edges count as bars too, so 5 columns take 6 upright bars. Projecting just the two ends of
  // a bar is enough, because a straight line stays straight in perspective.
  const bars = [
    ...steps(0, 1, columns).map((u) => [at(u, 0), at(u, 1)]),
    ...steps(0, 1, rows).map((v) => [at(0, v), at(1, v)]),
  ];
  const pane = face([at(0, 0), at(1, 0), at(1, 1), at(0, 1)], color);
  return pane + bars.map((bar) => fill(band(bar.map(see), 2.4), '#4a2416')).join('');
}

/** The main hall across the end of the yard; its middle door stands open on a lit room. */
function hall() {
  const z = YARD.back;
  const windows = [-5.1, -3.05, 1.2, 3.25].flatMap((left) => [
    front(left, left + 1.85, 0.6, 1.45, z, '#3f2a2a'),
    litWindow((u, v) => [left + u * 1.85, 1.5 + v * 1.5, z], 7, 4),
  ]);
  const columns = [-5.2, -3.1, -1.1, 1.1, 3.1, 5.2].flatMap((x) => [
    front(x - 0.13, x + 0.13, 0.5, 3.6, z - 1, '#7c2f22'),
    front(x + 0.04, x + 0.13, 0.5, 3.6, z - 1, '#b5573a'),
  ]);
  // This is the order of painting: the wall before the windows and the doorway, the doorway before
  // what is seen in it, the columns over them. The two narrow lattices reach in to 0.63 on either
  // side and leave 1.26 metres of the doorway open.
  return [
    front(-7, 7, 0, 0.55, z, '#4d4650'),
    front(-1.5, 1.5, 0, 0.2, z - 0.9, '#6d5f5f'),
    front(-1.4, 1.4, 0.2, 0.38, z - 0.6, '#776460'),
    front(-7, 7, 0.55, 3.7, z, '#5b2a22'),
    ...windows,
    front(-1, 1, 0.55, 3.1, z, 'url(#room)'),
    front(-0.35, 0.35, 1.6, 2.6, z, '#c9502f'),
    front(-0.75, 0.75, 0.95, 1.15, z, '#6b341d'),
    litWindow((u, v) => [-1.05 + u * 0.42, 0.6 + v * 2.5, z - 0.02], 2, 6, '#d98a3c'),
    litWindow((u, v) => [0.63 + u * 0.42, 0.6 + v * 2.5, z - 0.02], 2, 6, '#d98a3c'),
    ...columns,
    front(-6, 6, 3.3, 3.75, z - 1, '#2f4a4c'),
    ...steps(-5.8, 5.4, 27).map((x) => front(x, x + 0.24, 3.4, 3.64, z - 1.01, '#b98a4a')),
  ].join('');
}

/** The hall's tiled roof, rising towards both ends of its eaves. */
function hallRoof() {
  const [eave, ridge] = [
    { y: 3.7, z: YARD.back - 1.7, half: 6.3 },
    { y: 6.3, z: YARD.back + 2.6, half: 5.4 },
  ];
  /** From one end (u = -1) to the other, from the eaves (t = 0) to the ridge. */
  const at = (u, t) => [
    u * (eave.half + (ridge.half - eave.half) * t),
    eave.y + (ridge.y - eave.y) * t ** 1.35 + 0.75 * u ** 6 * (1 - t),
    eave.z + (ridge.z - eave.z) * t,
  ];
  // At the eaves the sixth power keeps the middle almost flat and lifts the corners: the rise is
  // about 0.01 metres at u = 0.5 and 0.75 at the ends. At the ridge the factor 1 - t is 0, so the
  // crest is level at 6.3.
  const eaves = steps(-1, 1, 40).map((u) => at(u, 0));
  const crest = steps(-1, 1, 40).map((u) => at(u, 1));
  const tiles = steps(-1, 1, 62).map((u, row) => {
    const line = steps(0, 1, 4).map((t) => see(at(u, t)));
    return fill(
      band(line, (t) => 6 - 2.4 * t),
      row % 3 ? '#2c3a4c' : '#4b5a6c',
    );
  });
  // On the crest x / ridge.half is u again, so these lines rise by a further 0.45 metres at both
  // ends and hardly at all in the middle, which gives the level crest its upturned tips.
  const above = (height) => crest.map(([x, y, z]) => see([x, y + height + 0.45 * (x / ridge.half) ** 6, z]));
  return [
    fill(polygon([...eaves, ...crest.toReversed()].map(see)), 'url(#roof)'),
    ...tiles,
    fill(band(eaves.map(see), 9), '#1f2632'),
    fill(
      band(
        eaves.map(([x, y, z]) => see([x, y - 0.09, z])),
        4,
      ),
      '#c07a45',
    ),
    fill(band(above(0.16), 18), '#232c3a'),
    fill(band(above(0.3), 4), '#7f7186'),
  ].join('');
}

/** A wing along one side of the yard; `side` is -1 for the left. */
function wing(side) {
  const x = side * YARD.half;
  // `front` is renamed because it would otherwise hide the function `front`, which draws the posts
  // below.
  const { front: near, back } = YARD;
  const far = back - 0.3;
  const [gutter, ridge] = [x - side * 1.25, x + side * 3.4];
  const windows = [4.4, 6.5, 8.6, 10.7].map((z) => {
    // The near end of the right wall is on the right of the picture, so u is turned round there.
    // That way u runs from left to right on both walls.
    const pane = (u, v) => [x, 1.15 + v * 1.45, z + 1.5 * (side < 0 ? u : 1 - u)];
    return litWindow(pane, 5, 4, side < 0 && z === 6.5 ? '#31404f' : '#f0a94d');
  });
  const tiles = steps(near + 0.2, far, 33).map((z) => {
    const line = [
      [gutter, 3.05, z],
      [(gutter + ridge) / 2, 4.2, z],
      [ridge, 5.5, z],
    ];
    return fill(band(line.map(see), 30 / z), '#435064', 'opacity=".75"');
  });
  return [
    along(x, 0, 0.35, near, back, '#463f4a'),
    along(x, 0.35, 3.2, near, back, side < 0 ? '#41323a' : '#54363a'),
    ...windows,
    ...[4.1, 6.2, 8.3, 10.4, 12.5].map((z) => front(x - side * 0.9, x - side * 0.72, 0.3, 3, z, '#6e2b22')),
    face(
      [
        [gutter, 3.05, near],
        [gutter, 3.05, far],
        [ridge, 5.5, far],
        [ridge, 5.5, near],
      ],
      '#293141',
    ),
    ...tiles,
    along(gutter, 2.9, 3.08, near, far, '#15191f'),
    along(gutter, 2.84, 2.92, near, far, '#c07a45'),
  ].join('');
}

/** Stone slabs, still wet, with the light of the rooms on them. */
function ground() {
  const random = randomFrom(4);
  const slabs = [];
  // Rows get 9 percent deeper as they recede. The first starts at z = 2.6, which is below the
  // picture's lower edge, so the slabs fill the foreground. The last reaches a little past the
  // hall's wall, which is painted later and covers its end.
  for (let z = 2.6, row = 0; z < YARD.back; z *= 1.09, row += 1) {
    for (let x = -YARD.half - (row % 2) * 0.43; x < YARD.half; x += 0.86) {
      // The share of the hall's light that a slab gets: full in the middle from 9 metres on, about
      // 37 percent of that at 2.1 metres to either side, and less towards the viewer.
      const warmth = Math.exp(-((x / 2.1) ** 2)) * Math.min(1, z / 9);
      const tone = random(-9, 9);
      const color = [64 + warmth * 118 + tone, 70 + warmth * 46 + tone, 86 - warmth * 26 + tone].map(Math.round);
      // A slab is drawn slightly smaller than its cell, so that the dark rectangle painted first
      // shows through as joints.
      slabs.push(floor(x + 0.02, x + 0.84, z * 1.015, z * 1.09, `rgb(${color})`));
    }
  }
  // What falls out of the door and the windows spreads and fades towards the viewer.
  const spill = (x, half, length, opacity) => {
    const [near, far] = [YARD.back - length, YARD.back - 0.9];
    // The near edge is a quarter wider than the far one and drawn in towards the middle of the
    // yard: light that starts at x = 4.1 ends around 3.53.
    const shape = [
      [x - half, 0, far],
      [x + half, 0, far],
      [x * 0.86 + half * 1.25, 0, near],
      [x * 0.86 - half * 1.25, 0, near],
    ];
    return face(shape, 'url(#spill)', `opacity="${opacity}" filter="url(#haze)"`);
  };
  return [
    '<rect y="1000" width="1200" height="600" fill="#3d4452"/>',
    ...slabs,
    spill(0, 0.8, 9.3, 0.75),
    ...[-4.1, -2.1, 2.1, 4.1].map((x) => spill(x, 0.6, 6, 0.32)),
  ].join('');
}

function lantern(position, size) {
  const [x, y] = see(position);
  // `size` is a radius in metres: 0.27 at a depth of 11.5 becomes about 21 pixels. The shapes
  // below are multiples of r, so the lantern scales as a whole.
  const r = (size * FOCUS) / position[2];
  const ribs = [-0.6, -0.2, 0.2, 0.6].map((t) =>
    fill(
      ribbon([x + t * r, y - r * 0.86, r * 0.07, x + t * r * 1.6, y, r * 0.07, x + t * r, y + r * 0.86, r * 0.07]),
      '#a52d1a',
    ),
  );
  return [
    glow([x, y], r * 3.4, '#ff7a3a', 0.4),
    fill(ribbon([x, y - r * 2.2, r * 0.1, x, y + r * 2.4, r * 0.1]), '#5a1d14'),
    `<ellipse cx="${x}" cy="${y}" rx="${r * 1.12}" ry="${r * 0.92}" fill="url(#lantern)"/>`,
    ...ribs,
    ...[-0.9, 0.9].map((t) =>
      fill(ribbon([x - r * 0.4, y + t * r, r * 0.2, x + r * 0.4, y + t * r, r * 0.2]), '#d9a24a'),
    ),
    fill(ribbon([x, y + r, r * 0.3, x, y + r * 2, r * 0.44]), '#c8402a'),
  ].join('');
}

/** Strings of maize and chillies, drying under the eaves. */
function harvest(x, z, colors) {
  // Rounding makes this a whole number, 83 for z = 8.3, whatever floating point leaves over. The
  // strings left and right at one depth pass the same number.
  const random = randomFrom(Math.round(z * 10));
  const scale = FOCUS / z;
  const [left, top] = see([x, 2.72, z]);
  const ears = steps(0, 0.95, 25).map((drop, index) => {
    const y = top + drop * scale;
    const reach = scale * random(0.05, 0.1) * (index % 2 ? 1 : -1);
    const ear = ribbon([left, y, scale * 0.035, left + reach, y + scale * random(0.03, 0.08), scale * 0.05]);
    return fill(ear, colors[index % colors.length]);
  });
  return ears.join('');
}

/** Someone at the table: a dark shape with the light of the hall behind it. */
const sitter = (color) =>
  [
    ribbon([0, -88, 26, 4, -60, 32, 2, -34, 38]),
    ribbon([4, -38, 22, 34, -40, 19, 36, -6, 12]),
    ribbon([34, -4, 8, 48, -4, 7]),
    ribbon([4, -80, 11, 26, -62, 10, 42, -66, 7]),
    circle(4, -106, 12),
    ribbon([-8, -112, 5, 2, -119, 8, 14, -113, 4]),
    ribbon([-14, -32, 6, 18, -32, 6]),
    ribbon([-12, -30, 5, -14, 0, 5]),
    ribbon([14, -30, 5, 16, 0, 5]),
  ]
    .map((shape) => fill(shape, color))
    .join('');

/**
 * Motif units, not metres: the feet are at y = 0 and upwards is negative, so `household` can set
 * the table down by a point on the ground.
 */
const teaTable = [
  fill(ribbon([-52, -56, 9, 52, -56, 9]), '#5e2f1d'),
  fill(ribbon([-50, -60, 3, 50, -60, 3]), '#e0985a'),
  fill(ribbon([-42, -54, 7, -42, 0, 7]), '#41211a'),
  fill(ribbon([42, -54, 7, 42, 0, 7]), '#41211a'),
  fill(ribbon([-8, -66, 16, 8, -66, 16]), '#7fa79b'),
  fill(ribbon([12, -66, 4, 22, -74, 3]), '#7fa79b'),
  fill(ribbon([-31, -63, 7, -25, -63, 7]), '#e9e0cd'),
  fill(ribbon([29, -63, 7, 35, -63, 7]), '#e9e0cd'),
].join('');

const lotusVat = [
  fill('M-58 -84Q-78 -40 -40 0H40Q78 -40 58 -84Z', '#2c363e'),
  fill('M-58 -84Q-78 -40 -40 0H-26Q-56 -40 -40 -84Z', '#6b5a4e'),
  fill('M-62 -92H62V-80H-62Z', '#4c555b'),
  fill(ribbon([-60, -104, 3, -30, -110, 15, 0, -104, 3]), '#34563f'),
  fill(ribbon([-12, -112, 3, 20, -120, 16, 50, -112, 3]), '#47704f'),
  fill(ribbon([26, -100, 3, 48, -106, 13, 70, -100, 3]), '#2d4c3b'),
  fill(ribbon([-26, -98, 3, -4, -103, 13, 20, -98, 3]), '#557a50'),
  fill(ribbon([2, -100, 3, 8, -150, 3]), '#47704f'),
  ...[-12, 0, 12].map((x) => fill(ribbon([8, -146, 11, 8 + x, -172, 3]), '#d98f92')),
].join('');

function household() {
  // A person is 200 high as a motif and 1.7 metres here.
  const at = (x, z, content, size = 1, mirror = false) =>
    place(...see([x, 0, z]), (FOCUS / z) * 0.0085 * size, content, mirror);
  // The shadow stretches from z towards the viewer, twice `half` deep, since the light comes from
  // the hall behind.
  const shade = (x, z, half) =>
    floor(x - half, x + half, z - half * 2, z, '#1d222d', 'opacity=".5" filter="url(#soft)"');
  const [maize, chillies] = [
    ['#e2a63c', '#f0c15c', '#c98a2c'],
    ['#c2361f', '#e0512c', '#96281c'],
  ];
  return [
    harvest(-3.5, 8.3, chillies),
    harvest(-3.5, 10.4, maize),
    harvest(3.5, 8.3, maize),
    harvest(3.5, 10.4, chillies),
    shade(2.2, 8.6, 0.9),
    at(1.45, 8.7, sitter('#2a2230'), 1.3),
    at(2.2, 8.6, teaTable, 1.3),
    at(2.95, 8.7, sitter('#332433'), 1.3, true),
    shade(-1.7, 7.6, 0.3),
    glow(see([-0.85, 1.3, 7.6]), 42, '#ff9a3c', 0.8),
    at(-1.75, 7.6, lanternChild('#2b2029', '#f2642c')),
    shade(3.3, 6.4, 0.5),
    at(3.3, 6.4, lotusVat, 0.8),
  ].join('');
}

/** The old persimmon tree in its ring of stones; the last fruits catch the light. */
function tree() {
  const random = randomFrom(21);
  const branches = [];
  const tips = [];
  // Draws one branch, then calls itself for the branches that grow from its end, with `depth`
  // counting down to 0. It works in picture pixels and radians; y grows downwards, so -1.42 points
  // almost straight up. From depth 5 the generations number 1, 2, 4, 12, 36 and 108 branches.
  const grow = (x, y, angle, length, width, depth) => {
    const bend = angle + random(-0.25, 0.25);
    const middle = [x + Math.cos(angle) * length * 0.5, y + Math.sin(angle) * length * 0.5];
    const end = [middle[0] + Math.cos(bend) * length * 0.5, middle[1] + Math.sin(bend) * length * 0.5];
    branches.push(fill(ribbon([x, y, width, ...middle, width * 0.84, ...end, width * 0.68]), '#1c1a22'));
    // The last three generations carry the leaves, which makes 12 + 36 + 108 = 156 places.
    // Branches that go on growing use their middle, as their end is where the next ones start.
    if (depth < 3) tips.push(depth ? middle : end);
    if (!depth) return;
    const count = depth > 3 ? 2 : 3;
    for (let index = 0; index < count; index += 1) {
      const spread = (index - (count - 1) / 2) * random(0.5, 0.85) + random(-0.14, 0.14);
      grow(...end, bend + spread - 0.03, length * random(0.68, 0.84), width * 0.62, depth - 1);
    }
  };
  // The trunk's foot is set in pixels to match the centre of the stone ring, which `see` puts at
  // about (151, 1328). A change to EYE, FOCUS or HORIZON moves the ring but not the trunk. The
  // call must precede `leaves` and `fruits`, which read the tips it collects.
  grow(150, 1330, -1.42, 330, 54, 5);

  const ring = (radius, y) => arc(-2.72, 5.95, radius, radius, 0, 360, 30).map(([x, z]) => [x, y, z]);
  const colors = ['#7a3322', '#a44b27', '#57323a', '#c4682e', '#3f3040'];
  const leaves = tips.map(([x, y]) =>
    fill(ribbon([x, y, random(5, 11), x + random(-12, 12), y + random(4, 18), 2]), colors[Math.floor(random(0, 5))]),
  );
  // About 16 in 100 tips bear a fruit, so some 25 of the 156. The small second circle, up and to
  // the left, is its highlight.
  const fruits = tips
    .filter(() => random() < 0.16)
    .map(([x, y]) => fill(circle(x, y + 8, random(6, 9)), '#f2792b') + fill(circle(x - 2, y + 5, 2.4), '#ffd08a'));
  return [
    face(ring(0.95, 0), '#3b3840'),
    face(ring(0.92, 0.14), '#676169'),
    face(ring(0.74, 0.14), '#1e1a1e'),
    ...branches,
    ...leaves,
    ...fruits,
  ].join('');
}

/**
 * The shapes name these ids inside strings, so renaming one here alone raises no error; the shape
 * is just no longer painted as meant. The filter regions reach well beyond their shapes because a
 * blur is cut off at the region's edge, and a deviation of 26 spreads some 78 pixels.
 */
const DEFS = `
  <linearGradient id="sky" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#18243f"/><stop offset=".28" stop-color="#33406a"/><stop offset=".5" stop-color="#775f86"/><stop offset=".66" stop-color="#cf8071"/><stop offset=".8" stop-color="#f2b377"/></linearGradient>
  <linearGradient id="roof" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#56627a"/><stop offset="1" stop-color="#28323f"/></linearGradient>
  <linearGradient id="lamp" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#ffd27a"/><stop offset="1" stop-color="#ee9c40"/></linearGradient>
  <radialGradient id="room"><stop offset="0" stop-color="#fff0b8"/><stop offset="1" stop-color="#f5a94a"/></radialGradient>
  <radialGradient id="lantern"><stop offset="0" stop-color="#ffd38a"/><stop offset=".45" stop-color="#f4692f"/><stop offset="1" stop-color="#b92a18"/></radialGradient>
  <linearGradient id="spill" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#ffc777"/><stop offset=".45" stop-color="#f3a052" stop-opacity=".7"/><stop offset="1" stop-color="#d97b3c" stop-opacity="0"/></linearGradient>
  <filter id="glow" x="-100%" y="-100%" width="300%" height="300%"><feGaussianBlur stdDeviation="26"/></filter>
  <filter id="soft" x="-30%" y="-60%" width="160%" height="220%"><feGaussianBlur stdDeviation="7"/></filter>
  <filter id="haze" x="-30%" y="-30%" width="160%" height="160%"><feGaussianBlur stdDeviation="16"/></filter>`;

export function courtyard() {
  const lanterns = [-3.1, -1.1, 1.1, 3.1].map((x) => lantern([x, 2.85, YARD.back - 1.5], 0.27));
  const light = glow(see([0, 2, YARD.back]), 150, '#ffb255', 0.35);
  // Listed from back to front. The light lies over the hall but under its roof, and the wings come
  // after both to cover their ends. The functions share no random generator, so a new order
  // changes what overlaps, not the shapes.
  const scene = [sky(), ground(), hall(), light, hallRoof(), wing(-1), wing(1), ...lanterns, household(), tree()];
  return picture(...COURTYARD_SIZE, scene.join(''), DEFS);
}
