/*
 * Draws scenes of craft work, each as one string of SVG markup built from the sheet's size, light
 * and random choices. Most of the work is plain geometry: around repeats a shape in a circle,
 * polar finds points on one, and shapes built round the origin are moved into place by a group
 * transform. Layers are joined from back to front, so their order decides what hides what. Several
 * layouts switch their counts when the sheet is taller than it is wide.
 */
import { roof } from '../houses.ts';
import { birds, range, ridge, sky, sun } from '../land.ts';
import { at, mix, type Point, type Sheet } from '../Sheet.ts';

/**
 * Turns start at 0 and stop one step short of 360, so the first shape is not drawn twice: a count
 * of 12 gives 0, 30 and so on to 330.
 */
const around = (count: number, draw: (turn: number, index: number) => string) =>
  Array.from({ length: count }, (_, index) => draw((index / count) * 360, index)).join('');

/**
 * Takes degrees. Because y grows downwards, 0 points right and 90 points down: polar(90, 10) is
 * about [0, 10].
 */
const polar = (angle: number, radius: number): Point => [
  Math.cos((angle * Math.PI) / 180) * radius,
  Math.sin((angle * Math.PI) / 180) * radius,
];

/** Dyed cloths drying in the yard, each with its own tied pattern. */
export function dyedCloths(sheet: Sheet): string {
  const { width, height, light } = sheet;
  const white = mix(light.mist, '#dfe9ee', 0.5);
  // Three motifs with one signature, centre and radius, so that a cloth can use whichever it
  // draws: dashed spokes, dashed rings or eight petals.
  const patterns = [
    (x: number, y: number, r: number) =>
      around(
        12,
        (turn) =>
          `<path d="M${at([x, y])}L${at([x + polar(turn, r)[0], y + polar(turn, r)[1]])}" stroke="${white}" stroke-width="${r * 0.09}" stroke-dasharray="${r * 0.12} ${r * 0.07}"/>`,
      ) +
      `<circle cx="${x}" cy="${y}" r="${r * 0.24}" fill="${white}"/><circle cx="${x}" cy="${y}" r="${r * 1.08}" fill="none" stroke="${white}" stroke-width="3" stroke-dasharray="3 7"/>`,
    (x: number, y: number, r: number) =>
      [0.3, 0.55, 0.8, 1.05]
        .map(
          (share) =>
            `<circle cx="${x}" cy="${y}" r="${(r * share).toFixed(1)}" fill="none" stroke="${white}" stroke-width="${(r * 0.08).toFixed(1)}" stroke-dasharray="${(r * 0.16).toFixed(1)} ${(r * 0.06).toFixed(1)}"/>`,
        )
        .join(''),
    (x: number, y: number, r: number) =>
      `${around(
        8,
        (turn) =>
          `<ellipse transform="translate(${x} ${y}) rotate(${turn}) translate(${r * 0.56} 0)" rx="${r * 0.4}" ry="${r * 0.15}" fill="${white}" opacity=".9"/>`,
      )}<circle cx="${x}" cy="${y}" r="${r * 0.13}" fill="${white}"/>`,
  ];
  // Top and size are shares of the sheet's height. A depth of 1 marks the rear row, which is
  // tinted towards the lowest sky colour and sways in another phase.
  const row = (top: number, size: number, count: number, depth: number) =>
    Array.from({ length: count }, (_, index) => {
      // The row is 12 per cent wider than the sheet and starts 6 per cent to the left. On a width
      // of 1000 with 7 cloths each gets 160, from -60 to 1060, so no end shows.
      const w = (width * 1.12) / count;
      const x = index * w - width * 0.06;
      const drop = height * size * sheet.between(0.82, 1.06);
      const sway = sheet.sway(index * 0.13 + depth * 0.3) * w * 0.07;
      const blue = mix(sheet.pick('#1f4468', '#2c5c86', '#17304c', '#4d7fa3'), light.sky[2], depth * 0.3);
      const y = height * top;
      // The top edge stays on the line while the lower corners take the full sway and the sides
      // bend with 0.4 of it. The cloth fills 0.93 of its place, which leaves a gap to the next.
      const shape = `M${at([x, y])}H${(x + w * 0.93).toFixed(1)}Q${at([x + w * 0.96 + sway * 0.4, y + drop * 0.5], [x + w * 0.93 + sway, y + drop])}Q${at([x + w * 0.5 + sway, y + drop + 14], [x + sway, y + drop])}Q${at([x + w * 0.03 + sway * 0.4, y + drop * 0.5], [x, y])}Z`;
      // The factor 3 matches the length of patterns; a fourth motif would not be drawn until it is
      // raised.
      const pattern = patterns[Math.floor(sheet.random() * 3)] ?? patterns[0];
      // One motif repeats three times down the cloth, each shifted by its share of the sway so
      // that the print leans with the fabric.
      const motif = [0.24, 0.56, 0.86]
        .map((share) => pattern?.(x + w * 0.46 + sway * share, y + drop * share, w * 0.3))
        .join('');
      const folds = [0.2, 0.5, 0.78].map(
        (share) =>
          `<path d="M${at([x + w * share, y])}Q${at([x + w * share + sway * 0.4 + 5, y + drop * 0.5], [x + w * share + sway, y + drop])}" stroke="#0a1a2a" stroke-width="${w * 0.07}" opacity=".13" fill="none"/>`,
      );
      return `<path d="${shape}" transform="translate(9 7)" opacity=".14"/>${sheet.inside(`<path d="${shape}"/>`, `<path d="${shape}" fill="${sheet.wash(mix(blue, '#ffffff', 0.1), blue)}"/>${motif}${folds.join('')}`)}`;
    }).join('') +
    `<path d="M${at([-10, height * top - 3], [width + 10, height * top - 3])}" stroke="${mix('#8a6a45', light.ink, 0.25)}" stroke-width="11"/>`;
  // The rear row is drawn before the front one, which hangs lower and longer and covers part of
  // it.
  return [
    sky(sheet),
    sun(sheet, width * 0.74, height * 0.13, width * 0.06),
    range(sheet, { from: 0.4, to: 0.55, count: 3, rise: height * 0.26 }),
    ridge(sheet, {
      y: height * 0.8,
      rise: height * 0.06,
      hills: 1,
      octaves: 1,
      color: mix(light.near, '#8f8467', 0.5),
    }),
    row(0.2, 0.42, 7, 1),
    row(0.34, 0.55, height > width ? 4 : 5, 0),
  ].join('');
}

/** Brocade growing on the loom: finished cloth below, bare warp above. */
export function brocade(sheet: Sheet): string {
  const { width, height, light } = sheet;
  const colors = sheet.pick(
    ['#7c2a24', '#d9a441', '#f0e2c4', '#24435a', '#3f6b57'],
    ['#1d2f42', '#c9573c', '#efe3c8', '#d9a441', '#5f8a92'],
    ['#2b2422', '#b8432f', '#e9d7ae', '#4f7f73', '#d08a3c'],
  );
  // The first colour is the cloth itself and the other four are yarns, so an index into yarns is
  // one less than in colors.
  const [ground = '', ...yarns] = colors;
  // One stitch is a 42nd of the width on a tall sheet and a 60th otherwise: a width of 1200 on a
  // wide sheet gives 20.
  const cell = width / (height > width ? 42 : 60);
  // The line where weaving has got to. Cloth, warp ends, beam and shuttle are placed from it, so
  // they shift together as it sways.
  const edge = height * (0.36 + 0.006 * sheet.sway(0, 2));
  const unit = 14;
  const kind = Math.floor(sheet.between(0, 3));
  // Stitches are collected per yarn, so the pattern ends up as four path elements instead of one
  // for each stitch.
  const woven: string[][] = yarns.map(() => []);
  for (let row = 0; edge + row * cell < height; row++) {
    // Every 14 rows begin a new band, which changes the figure's outline and colour order.
    const band = Math.floor(row / unit);
    for (let column = 0; column * cell < width; column++) {
      // Distances from the middle of a 14 by 14 tile. Columns 6 and 7 both give 0.5 and columns 0
      // and 13 both give 6.5, so the figure mirrors itself.
      const [u, v] = [Math.abs((column % unit) - unit / 2 + 0.5), Math.abs((row % unit) - unit / 2 + 0.5)];
      // One band in three measures distance with eight-sided rings, the others with diamonds. At u
      // 6.5 and v 0.5 the first gives 8 and the second 7.
      const ring = band % 3 === kind % 3 ? Math.max(u, v) * 1.2 + Math.min(u, v) * 0.4 : u + v;
      const step = Math.floor(ring * (band % 2 ? 0.9 : 1.05));
      // Rings step through this list of eight, where -1 leaves the ground bare. Step 7 in band 0
      // with kind 1 wraps to entry 0, yarn 0. Entries must stay below the number of yarns.
      const yarn = [0, -1, 2, 1, -1, 3, 0, -1][(step + band + kind) % 8] ?? -1;
      if (yarn >= 0)
        woven[yarn]?.push(
          `M${(column * cell).toFixed(1)} ${(edge + row * cell).toFixed(1)}h${(cell * 0.92).toFixed(1)}v${(cell * 0.86).toFixed(1)}h-${(cell * 0.92).toFixed(1)}z`,
        );
    }
  }
  // Threads stand half a stitch apart at the cloth and draw in to 0.86 of that spread at the top:
  // one that ends at x 0 starts at 0.07 of the width.
  const warp = Array.from(
    { length: Math.ceil(width / (cell * 0.5)) },
    (_, index) => `M${at([width / 2 + (index * cell * 0.5 - width / 2) * 0.86, -10], [index * cell * 0.5, edge])}`,
  ).join('');
  const shuttleX = width * (0.5 + 0.3 * sheet.sway(0.25));
  // The beam is painted after cloth and warp and ends exactly at the edge, so it hides the place
  // where they meet. The shuttle lies over it, and a wash of light and shade closes the picture.
  return [
    `<path fill="${sheet.wash(mix(light.ink, '#3a2a1e', 0.6), '#6b5138')}" d="M0 0h${width}v${height}H0z"/>`,
    `<path d="${warp}" stroke="${mix(yarns[1] ?? '', '#ffffff', 0.2)}" stroke-width="${(cell * 0.2).toFixed(1)}" opacity=".8"/>`,
    [0.09, 0.17]
      .map(
        (share) =>
          `<rect y="${height * share}" width="${width}" height="${height * 0.022}" fill="#3d2a1a"/><rect y="${height * share}" width="${width}" height="4" fill="#a98258"/>`,
      )
      .join(''),
    `<path d="M0 ${edge.toFixed(1)}H${width}V${height}H0z" fill="${ground}"/>`,
    woven.map((cells, yarn) => `<path d="${cells.join('')}" fill="${yarns[yarn]}"/>`).join(''),
    `<rect y="${(edge - height * 0.03).toFixed(1)}" width="${width}" height="${height * 0.03}" fill="${sheet.wash('#b08a5a', '#6e4c2c')}"/>`,
    `<g transform="translate(${shuttleX.toFixed(1)} ${(edge - height * 0.06).toFixed(1)})"><path d="M${-width * 0.14} 0Q0 ${-height * 0.036} ${width * 0.14} 0Q0 ${height * 0.036} ${-width * 0.14} 0Z" fill="${sheet.wash('#d2a86c', '#8b6236')}"/><ellipse rx="${width * 0.06}" ry="${height * 0.01}" fill="${yarns[0]}"/></g>`,
    `<path fill="${sheet.wash({ color: '#fff3d6', opacity: 0.24 }, { color: '#fff3d6', opacity: 0 }, { color: '#140c08', opacity: 0.34 })}" d="M0 0h${width}v${height}H0z"/>`,
  ].join('');
}

/** The face of a bronze drum: a star, and ring upon ring around it. */
export function bronzeDrum(sheet: Sheet): string {
  const { width, height, light } = sheet;
  // More than half the shorter side, so the rim runs off the sheet: a short side of 1000 gives 620
  // each way from the centre.
  const radius = Math.min(width, height) * 0.62;
  const [bronze, patina, dark] = ['#c39a5a', '#5f8577', '#2f3a34'];
  const [x, y] = [width * 0.5, height * (height > width ? 0.54 : 0.6)];
  // Takes its limits as shares of the radius, draws the outer border, and hands on the band's
  // middle and thickness. With a radius of 600, limits 0.45 and 0.52 give 291 and 42.
  const ring = (inner: number, outer: number, draw: (r: number, size: number) => string) =>
    `<circle r="${(radius * outer).toFixed(1)}" fill="none" stroke="${mix(bronze, dark, 0.35)}" stroke-width="3"/>${draw(radius * (inner + outer) * 0.5, radius * (outer - inner))}`;
  // The points reach 0.26 of the radius and so stay just within the first band, which begins at
  // 0.27.
  const star = around(
    12,
    (turn) =>
      `<path transform="rotate(${turn})" d="M0 ${-radius * 0.05}L${radius * 0.045} ${-radius * 0.09}L0 ${-radius * 0.26}L${-radius * 0.045} ${-radius * 0.09}Z"/>`,
  );
  // Each band begins where the one before it ends, up to 1, so a changed limit must be changed in
  // its neighbour too. Shapes without a fill of their own take bronze from the group they are
  // placed in.
  const rings = [
    ring(0.27, 0.34, (r, size) =>
      around(36, (turn) => `<circle transform="rotate(${turn})" cy="${-r}" r="${size * 0.3}"/>`),
    ),
    ring(0.34, 0.45, (r, size) =>
      around(
        24,
        (turn) =>
          `<path transform="rotate(${turn})" d="M${-size * 0.34} ${-r - size * 0.3}h${size * 0.68}v${size * 0.6}h${-size * 0.5}v${-size * 0.34}h${size * 0.26}" fill="none" stroke="${bronze}" stroke-width="4"/>`,
      ),
    ),
    ring(0.45, 0.52, (r, size) =>
      around(
        60,
        (turn) =>
          `<path transform="rotate(${turn})" d="M0 ${-r - size * 0.36}v${size * 0.72}" stroke="${bronze}" stroke-width="4"/>`,
      ),
    ),
    ring(0.52, 0.7, (r, size) =>
      around(
        14,
        (turn) =>
          `<g transform="rotate(${turn}) translate(0 ${-r}) scale(${size / 100})"><path d="M-34 16C-20 2 -8 6 0 -2C6 -20 14 -30 30 -34L42 -32L30 -26C22 -14 24 0 12 12C4 22 -16 20 -34 16ZM-8 2C-22 -12 -34 -14 -46 -10C-34 -2 -22 6 -10 10Z"/></g>`,
      ),
    ),
    ring(0.7, 0.78, (r, size) =>
      around(
        48,
        (turn) =>
          `<path transform="rotate(${turn})" d="M0 ${-r - size * 0.36}L${size * 0.38} ${-r + size * 0.36}H${-size * 0.38}Z"/>`,
      ),
    ),
    ring(0.78, 0.92, (r, size) =>
      around(
        26,
        (turn) =>
          `<path transform="rotate(${turn})" d="M${-size * 0.4} ${-r}a${size * 0.32} ${size * 0.32} 0 1 1 ${size * 0.4} ${size * 0.28}" fill="none" stroke="${bronze}" stroke-width="4"/>`,
      ),
    ),
    ring(0.92, 1, (r, size) =>
      around(72, (turn) => `<circle transform="rotate(${turn})" cy="${-r}" r="${size * 0.2}"/>`),
    ),
  ];
  // The extra 45 degrees puts the four frogs on the diagonals, and the scale ties their size to
  // the drum's radius.
  const frogs = around(
    4,
    (turn) =>
      `<g transform="rotate(${turn + 45}) translate(0 ${-radius * 0.96}) scale(${radius / 420})" fill="${mix(bronze, '#ffffff', 0.2)}"><ellipse rx="20" ry="27"/><path d="M-14 -20l-14 -12M14 -20l14 -12M-14 18l-18 12M14 18l18 12" stroke="${mix(bronze, '#ffffff', 0.2)}" stroke-width="9" stroke-linecap="round"/><circle cx="-8" cy="-18" r="4" fill="${dark}"/><circle cx="8" cy="-18" r="4" fill="${dark}"/></g>`,
  );
  const gleam = sheet.halo({ color: '#ffe9b8', opacity: 0.5 }, { color: '#ffe9b8', opacity: 0 });
  // Only the gleam uses the sway. It slides across the metal while the drum beneath keeps still.
  return [
    `<path fill="${sheet.wash(mix(light.near, dark, 0.5), mix(light.ink, '#3a2416', 0.4))}" d="M0 0h${width}v${height}H0z"/>`,
    `<g transform="translate(${x} ${y})"><circle r="${radius * 1.05}" cy="${radius * 0.05}" opacity=".35"/><circle r="${radius * 1.03}" fill="${sheet.halo(patina, mix(patina, bronze, 0.25), mix(patina, dark, 0.45))}"/><g fill="${bronze}"><circle r="${radius * 0.09}"/>${star}${rings.join('')}</g>${frogs}</g>`,
    `<ellipse cx="${(x - radius * 0.3 + sheet.sway() * radius * 0.2).toFixed(1)}" cy="${y - radius * 0.4}" rx="${radius * 0.7}" ry="${radius * 0.5}" fill="${gleam}"/>`,
  ].join('');
}

/** A carved opera mask against the dark of the stage. */
export function mask(sheet: Sheet): string {
  const { width, height, light } = sheet;
  // Each set is picked whole, so face, markings and lines keep colours that were chosen to go
  // together.
  const [face, mark, line] = sheet.pick(
    ['#a8382a', '#1c1a1c', '#e8b04a'],
    ['#2f5a58', '#101c1e', '#e6c078'],
    ['#d8a23c', '#7b241c', '#2a1710'],
    ['#e9dcc0', '#9c2f25', '#1f2a33'],
  );
  // The mask is drawn in its own units round the origin, with 620 of them to the shorter side: 930
  // gives a scale of 1.5.
  const size = Math.min(width, height) / 620;
  const tilt = sheet.sway() * 2;
  // Only the right half, with no x below 0. It is used again under scale(-1 1), so shapes that
  // touch the middle must begin or end at x 0 to meet their mirror image.
  const half = `<path d="M0 -250C90 -262 176 -214 196 -110C210 -20 178 90 128 160C94 206 44 236 0 240Z" fill="${face}"/>
<path d="M0 -250C60 -256 120 -236 150 -190C96 -196 56 -170 40 -120C28 -150 10 -160 0 -160Z" fill="${mark}"/>
<path d="M26 -84C60 -128 128 -132 172 -84C140 -96 84 -92 44 -66Z" fill="${mark}"/><path d="M30 -92C70 -140 138 -146 180 -100" fill="none" stroke="${line}" stroke-width="7"/>
<path d="M44 -36C66 -66 120 -66 146 -30C120 -10 70 -8 44 -36Z" fill="#f4ead4"/><circle cx="94" cy="-36" r="19" fill="#14100e"/><circle cx="100" cy="-42" r="5" fill="#fff"/>
<path d="M40 -34C66 -70 124 -70 152 -28" fill="none" stroke="${mark}" stroke-width="9"/><path d="M150 -20C176 10 168 66 120 84C142 50 140 10 116 2Z" fill="${mark}" opacity=".88"/>
<path d="M120 20C142 40 132 66 108 72" fill="none" stroke="${line}" stroke-width="7"/><path d="M0 -60C20 -50 22 0 44 40C52 62 26 70 0 66Z" fill="${mix(face, '#ffffff', 0.18)}"/><ellipse cx="22" cy="52" rx="11" ry="7" fill="${mark}"/>
<path d="M0 104C34 92 76 100 104 82C96 134 54 160 0 162Z" fill="${mark}"/><path d="M0 116C30 106 60 112 84 102L78 118C54 126 26 124 0 128Z" fill="#f4ead4"/><path d="M52 106L60 140L70 104Z" fill="#f4ead4"/>
<path d="M0 190C30 190 62 178 84 160" fill="none" stroke="${line}" stroke-width="7"/><path d="M184 -120C236 -150 250 -60 206 -20Z" fill="${mix(face, '#000000', 0.25)}"/><circle cx="214" cy="14" r="13" fill="${line}"/>
<path d="M150 -192C196 -246 178 -300 132 -326C140 -282 112 -256 86 -244Z" fill="${line}"/><path d="M0 -254C30 -300 26 -330 0 -362Z" fill="${line}"/><circle cx="72" cy="-292" r="17" fill="${mark}"/><circle cx="72" cy="-292" r="9" fill="${line}"/>`;
  // Thin wedges that start 300 from the centre and widen to 24 at 1200, well outside the face.
  const threads = around(
    34,
    (turn) =>
      `<path transform="rotate(${turn})" d="M0 ${-300}L${12} ${-1200}H-12Z" fill="${mix(face, light.glow, 0.4)}" opacity=".07"/>`,
  );
  // The rays and halo stay outside the tilted group, so only the mask and its shadow rock. The
  // brow line and forehead jewel cross the middle and are therefore drawn once, after both halves.
  return [
    `<path fill="${sheet.wash(mix(mark, light.near, 0.45), mix(mark, '#0c0a0a', 0.5))}" d="M0 0h${width}v${height}H0z"/>`,
    `<g transform="translate(${width / 2} ${height * 0.54}) scale(${size.toFixed(3)})">${threads}<circle r="470" fill="${sheet.halo({ color: light.glow, opacity: 0.42 }, { color: light.glow, opacity: 0 })}"/>
<g transform="rotate(${tilt.toFixed(2)})"><ellipse cx="10" cy="16" rx="200" ry="248" opacity=".3"/>${half}<g transform="scale(-1 1)">${half}</g><path d="M-60 -214Q0 -196 60 -214" fill="none" stroke="${line}" stroke-width="7"/><circle cy="-186" r="17" fill="${line}"/><circle cy="-186" r="9" fill="${mark}"/></g></g>`,
  ].join('');
}

/** Oil-paper umbrellas seen from above, drying side by side. */
export function umbrellas(sheet: Sheet): string {
  const { width, height, light } = sheet;
  const colors = ['#b8432f', '#e2b05a', '#f1e4c8', '#2f5a70', '#6f8f6a', '#d98a5a', '#7c2a32'];
  const size = Math.min(width, height) * 0.27;
  const open: string[] = [];
  // The extra row covers the lower edge. On a square of 1000 the size is 270, which gives 4 rows,
  // the last centred near 1102 before its random shift.
  const rows = Math.ceil(height / (size * 1.35)) + 1;
  for (let row = 0; row < rows; row++) {
    // Starting at -1 fills the left edge, and the extra column at the end does the same on the
    // right.
    for (let column = -1; column < width / (size * 1.55) + 1; column++) {
      // Odd rows move by half a step, like bricks. Steps of 1.62 sizes are less than two mean
      // radii, so neighbours overlap and later ones lie on top.
      const x = (column + (row % 2) * 0.5) * size * 1.62 + sheet.between(-0.12, 0.12) * size;
      const y = row * size * 1.36 + sheet.between(-0.12, 0.12) * size;
      const r = size * sheet.between(0.82, 1.04);
      const color = mix(sheet.pick('', ...colors) || '#b8432f', light.sky[1], 0.08);
      const turn = sheet.between(0, 30) + sheet.sway(row * 0.2 + column * 0.13) * 5;
      // Points 15 degrees apart, every second one pulled in to 0.965 of the radius, which gives
      // the rim its shallow scallops.
      const rim = Array.from({ length: 24 }, (_, index) => polar(index * 15, r * (index % 2 ? 0.965 : 1)));
      const ribs = Array.from({ length: 24 }, (_, index) => `M0 0L${at(polar(index * 15, r))}`).join('');
      // Twelve triangles, each from an even rim point to the next odd one, darken every second
      // panel.
      const shades = Array.from(
        { length: 12 },
        (_, index) => `M0 0L${at(polar(index * 30, r), polar(index * 30 + 15, r * 0.965))}Z`,
      ).join('');
      // Either seven pale petals or a plain ring, decided by one draw for each umbrella.
      const bloom =
        sheet.random() > 0.5
          ? around(
              7,
              (angle) =>
                `<ellipse transform="rotate(${angle}) translate(${r * 0.5} 0)" rx="${r * 0.15}" ry="${r * 0.08}" fill="${mix(color, '#ffffff', 0.6)}" opacity=".7"/>`,
            )
          : `<circle r="${r * 0.66}" fill="none" stroke="${mix(color, '#ffffff', 0.55)}" stroke-width="${r * 0.05}" opacity=".7"/>`;
      open.push(
        `<g transform="translate(${x.toFixed(1)} ${y.toFixed(1)}) rotate(${turn.toFixed(1)})"><circle cx="8" cy="15" r="${r.toFixed(1)}" opacity=".2"/><path d="M${at(...rim)}Z" fill="${color}"/><path d="${shades}" opacity=".1"/><path d="${ribs}" stroke="${mix(color, '#2a1a10', 0.5)}" stroke-width="2" opacity=".55"/>${bloom}<circle r="${(r * 0.07).toFixed(1)}" fill="${mix(color, '#2a1a10', 0.6)}"/></g>`,
      );
    }
  }
  const ray = sheet.wash(
    { color: '#fff1cf', opacity: 0.34 },
    { color: '#fff1cf', opacity: 0 },
    { color: light.ink, opacity: 0.3 },
  );
  // The light goes over the finished umbrellas as a single wash, so it runs across the whole yard
  // and not over each one separately.
  return `<path fill="${mix(light.near, '#6b5a44', 0.5)}" d="M0 0h${width}v${height}H0z"/>${open.join('')}<path fill="${ray}" d="M0 0h${width}v${height}H0z"/>`;
}

/** Red paper, folded eight times and cut: a window flower. */
export function windowFlower(sheet: Sheet): string {
  const { width, height, light } = sheet;
  const red = mix('#b3291f', light.accent, 0.35);
  const r = Math.min(width, height) * 0.43;
  // The number of repeats is picked for each picture; 8, 10 or 12 folds make wedges of 45, 36 or
  // 30 degrees.
  const folds = sheet.pick(8, 10, 12);
  const wedge = 360 / folds;
  // Distance and size are shares of the radius, and the hole is drawn straight above the centre
  // for the caller to turn. Shape works as a range: below 1 a leaf, below 2 a crescent, otherwise
  // a dot over an arc.
  const hole = (distance: number, size: number, shape: number) => {
    const y = -r * distance;
    const s = r * size;
    if (shape < 1) return `<path d="M0 ${y - s}Q${s} ${y} 0 ${y + s}Q${-s} ${y} 0 ${y - s}Z"/>`;
    if (shape < 2) return `<path d="M${-s} ${y}Q0 ${y - s * 1.4} ${s} ${y}Q0 ${y - s * 0.4} ${-s} ${y}Z"/>`;
    return `<circle cy="${y}" r="${s * 0.6}"/><path d="M${-s * 1.2} ${y + s * 0.9}Q0 ${y + s * 0.1} ${s * 1.2} ${y + s * 0.9}" fill="none" stroke="#fff" stroke-width="${r * 0.016}"/>`;
  };
  // Shapes are chosen once per ring, before the repeats, which is what keeps the flower
  // symmetrical. Holes grow outwards from 0.045 to 0.089 of the radius.
  const cuts = [0.2, 0.36, 0.54, 0.72, 0.87].map((distance, index) => ({
    distance,
    shape: sheet.between(0, 3),
    size: 0.045 + index * 0.011,
    shift: index % 2,
  }));
  const holes = cuts
    .map(({ distance, shape, size, shift }) =>
      around(
        folds,
        (turn) => `<g transform="rotate(${turn + (shift * wedge) / 2})">${hole(distance, size, shape)}</g>`,
      ),
    )
    .join('');
  // Five small notches per fold, pointing inwards just short of the rim.
  const teeth = around(
    folds * 5,
    (turn) =>
      `<path transform="rotate(${turn})" d="M${-r * 0.018} ${-r * 0.95}L0 ${-r * 0.905}L${r * 0.018} ${-r * 0.95}Z"/>`,
  );
  const rim = Array.from({ length: folds * 16 + 1 }, (_, index): Point => {
    const angle = (index / (folds * 16)) * 360;
    // The cosine without its sign peaks once per fold, so 8 folds make 8 lobes between 0.965 and
    // 1.015 of the radius. Taking off 90 degrees starts at the top, in line with the unshifted
    // holes.
    return polar(angle - 90, r * (0.965 + 0.05 * Math.abs(Math.cos((angle * folds * Math.PI) / 360))));
  });
  const paperColor = mix(light.mist, light.sky[2], 0.5);
  const flower = (color: string) => `<path d="M${at(...rim)}Z" fill="${color}"/>`;
  const lattice = Array.from(
    { length: 9 },
    (_, index) => `M${(width * (index + 0.5)) / 9} 0V${height}M0 ${(height * (index + 0.5)) / 9}H${width}`,
  ).join('');
  const glow = sheet.halo({ color: '#fff3d0', opacity: 0.85 }, { color: '#fff3d0', opacity: 0 });
  const lift = 10 + sheet.sway() * 2;
  // Nothing is really cut: holes and teeth are painted over the red in a lighter tone of the
  // window paper. A change to paperColor therefore changes background and holes together.
  return [
    `<path fill="${sheet.wash(paperColor, mix(paperColor, light.far, 0.4))}" d="M0 0h${width}v${height}H0z"/>`,
    `<circle cx="${width * 0.5}" cy="${height * 0.42}" r="${r * 1.7}" fill="${glow}"/>`,
    `<path d="${lattice}" stroke="${mix(light.near, '#7a5a3a', 0.5)}" stroke-width="9" opacity=".3"/>`,
    `<g transform="translate(${width / 2} ${height * 0.5}) rotate(${(sheet.sway() * 1.5).toFixed(2)})"><g transform="translate(${lift.toFixed(1)} ${(lift * 1.4).toFixed(1)})" opacity=".16">${flower('#000')}</g>${flower(red)}<g fill="${mix(paperColor, '#ffffff', 0.25)}">${holes}${teeth}<circle r="${r * 0.05}"/></g></g>`,
  ].join('');
}

/** Kites over the old town. */
export function kites(sheet: Sheet): string {
  const { width, height, light } = sheet;
  // Drawn round the origin with a span of 300, so that the kite can be moved, turned and scaled as
  // a group. The second colour fills the inner pattern.
  const swallow = (color: string, line: string) =>
    `<path d="M0 -46C26 -60 92 -66 150 -34C104 -26 62 -8 30 10L64 96L14 52L0 62L-14 52L-64 96L-30 10C-62 -8 -104 -26 -150 -34C-92 -66 -26 -60 0 -46Z" fill="${color}"/><path d="M0 -34C26 -46 82 -52 122 -32C82 -26 46 -10 20 4L0 -12L-20 4C-46 -10 -82 -26 -122 -32C-82 -52 -26 -46 0 -34Z" fill="${line}"/><circle cx="-14" cy="-32" r="6" fill="#fff"/><circle cx="14" cy="-32" r="6" fill="#fff"/><path d="M-60 -36q20 -10 34 2M60 -36q-20 -10 -34 2M0 6v40" stroke="${color}" stroke-width="6" fill="none"/>`;
  const flock = Array.from({ length: 7 }, (_, index) => {
    const share = index / 6;
    // The remainder scatters the kites without a draw: shares of the width run 0.16, 0.53, 0.18,
    // 0.55 and so on, which swaps sides from one to the next.
    const x = width * (0.16 + ((index * 0.37) % 0.72)) + sheet.sway(index * 0.17) * 14;
    const y = height * (0.12 + share * 0.4) + sheet.sway(index * 0.23 + 0.25) * 10;
    // The factor falls from 1.5 to 0.45 while y goes down the sheet, so lower kites look further
    // away.
    const size = (Math.min(width, height) / 900) * (1.5 - share * 1.05) * sheet.between(0.9, 1.1);
    // The tuple type is spelled out so that both colours come back as strings and not as possibly
    // undefined entries.
    const [color, line] = sheet.pick<[string, string]>(
      ['#a8352a', '#f2d8a0'],
      ['#24465f', '#e9e0c8'],
      ['#2c2a2e', '#d25a3c'],
      ['#d89a3a', '#7b241c'],
      ['#3f7468', '#f2e4c4'],
    );
    // The string begins at the kite's swaying position and so stays tied to it. The lower ends are
    // fixed, from 0.35 to 0.65 of the width.
    const string = `<path d="M${at([x, y])}Q${at([x + width * 0.06, height * 0.66], [width * 0.5 + (index - 3) * width * 0.05, height * 0.9])}" fill="none" stroke="${light.ink}" stroke-width="1.4" opacity=".35"/>`;
    return `${string}<g transform="translate(${x.toFixed(1)} ${y.toFixed(1)}) rotate(${(sheet.between(-24, 24) + sheet.sway(index * 0.3) * 5).toFixed(1)}) scale(${size.toFixed(3)})">${swallow(color, line)}</g>`;
  });
  // Eight houses from edge to edge, with the first and last centred on the sheet's sides and so
  // half cut off.
  const town = Array.from({ length: 8 }, (_, index) => {
    const x = (index / 7) * width;
    const size = width * sheet.between(0.09, 0.13);
    const y = height - size * sheet.between(0.3, 0.8);
    return `<path d="M${at([x - size * 0.7, y])}H${(x + size * 0.7).toFixed(1)}V${height}H${(x - size * 0.7).toFixed(1)}Z" fill="${mix(light.ink, light.near, 0.4)}"/>${roof(x, y + 2, size, size * 0.46, light.ink)}`;
  });
  // Kites are joined in reverse, so the small distant ones are painted first and the large ones
  // cover them. The town follows and hides any string behind it.
  return [
    sky(sheet),
    sun(sheet, width * 0.8, height * 0.24, width * 0.06),
    range(sheet, { from: 0.8, to: 0.86, count: 3, rise: height * 0.16 }),
    ...flock.toReversed(),
    ...town,
    birds(sheet, width * 0.4, height * 0.66, 5),
  ].join('');
}

/** Bowls and vases on the drying boards. */
export function ceramics(sheet: Sheet): string {
  const { width, height, light } = sheet;
  // One set of glazes serves the whole picture, so the pots look like a single batch.
  const glazes = sheet.pick(
    ['#8fb5a6', '#b9d0c0', '#6f978a'],
    ['#e9e4d6', '#3d6690', '#f3efe4'],
    ['#a65f3a', '#c98a54', '#7a3f28'],
  );
  // Each outline is the right-hand profile from foot to lip, in multiples of s. It begins at
  // height 0, so the pot stands on its board, and negative heights go up.
  const outlines: ((s: number) => Point[])[] = [
    (s) => [
      [0.14 * s, 0],
      [0.5 * s, -0.34 * s],
      [0.56 * s, -0.44 * s],
    ],
    (s) => [
      [0.18 * s, 0],
      [0.44 * s, -0.34 * s],
      [0.4 * s, -0.74 * s],
      [0.13 * s, -0.98 * s],
      [0.15 * s, -1.22 * s],
      [0.24 * s, -1.3 * s],
    ],
    (s) => [
      [0.2 * s, 0],
      [0.16 * s, -0.24 * s],
      [0.4 * s, -0.8 * s],
      [0.3 * s, -1.04 * s],
      [0.14 * s, -1.1 * s],
      [0.17 * s, -1.18 * s],
    ],
    (s) => [
      [0.24 * s, 0],
      [0.36 * s, -0.16 * s],
      [0.34 * s, -0.52 * s],
      [0.26 * s, -0.6 * s],
    ],
  ];
  const pot = (x: number, y: number, s: number) => {
    const side = (outlines[Math.floor(sheet.random() * outlines.length)] ?? outlines[0])?.(s) ?? [];
    const [foot = [0, 0]] = side;
    const lip = side.at(-1) ?? foot;
    // Because the first point is dropped, the index in the map names the point before the current
    // one. Both control points lie at 0.55 of the height step, straight above one end and straight
    // below the other, so pieces meet upright and without a kink.
    const curve = (sign: 1 | -1, points: Point[]) =>
      points
        .slice(1)
        .map(([px, py], index) => {
          const [qx, qy] = points[index] ?? foot;
          return `C${at([x + sign * qx, y + qy * 0.45 + py * 0.55], [x + sign * px, y + py * 0.55 + qy * 0.45], [x + sign * px, y + py])}`;
        })
        .join('');
    // Up the right side, across the lip, then down the left with the sign turned and the points
    // reversed; without the reversal the outline would cross itself.
    const shape = `M${at([x + foot[0], y])}${curve(1, side)}L${at([x - lip[0], y + lip[1]])}${curve(-1, side.toReversed())}Z`;
    const color = glazes[Math.floor(sheet.random() * 3)] ?? '#8fb5a6';
    // The painted band runs a full s to each side, wider than the widest outline at 0.56 s, so it
    // depends on sheet.inside below, which is given the pot's outline.
    const band =
      sheet.random() > 0.4
        ? `<path d="M${at([x - s, y - s * 0.3])}q${s} ${s * 0.12} ${s * 2} 0M${at([x - s, y - s * 0.36])}q${s} ${s * 0.12} ${s * 2} 0" stroke="${mix(color, light.ink, 0.55)}" stroke-width="${s * 0.02}" fill="none"/>`
        : '';
    // Heights are negative here, so the radius needs the absolute value; a negative radius would
    // not be drawn.
    const gleam = `<ellipse cx="${(x - s * 0.2 + sheet.sway() * s * 0.03).toFixed(1)}" cy="${(y + lip[1] * 0.55).toFixed(1)}" rx="${s * 0.06}" ry="${(Math.abs(lip[1]) * 0.26).toFixed(1)}" fill="#fff" opacity=".42"/>`;
    // The mouth is drawn last and outside the clipped part, so the whole ellipse shows at the lip.
    return `<ellipse cx="${x + s * 0.14}" cy="${y + 2}" rx="${s * 0.5}" ry="${s * 0.06}" opacity=".22"/>${sheet.inside(`<path d="${shape}"/>`, `<path d="${shape}" fill="${color}"/>${band}<rect x="${x + s * 0.1}" y="${y - s * 1.4}" width="${s}" height="${s * 1.5}" fill="${light.ink}" opacity=".16"/>${gleam}`)}<ellipse cx="${x}" cy="${(y + lip[1]).toFixed(1)}" rx="${lip[0].toFixed(1)}" ry="${(lip[0] * 0.16).toFixed(1)}" fill="${mix(color, light.ink, 0.6)}"/>`;
  };
  const boards = height > width ? 4 : 3;
  // On a tall sheet of 1660 the gap is 400, with boards at 380, 780, 1180 and 1580, which leaves
  // room for the lowest board's thickness.
  const gap = height / (boards + 0.15);
  const shelves = Array.from({ length: boards }, (_, board) => {
    const y = gap * (board + 0.95);
    const size = gap * 0.66;
    // The count follows from pot size: a gap of 400 gives a size of 264, so a width of 1080 holds
    // 4.
    const count = Math.round(width / (size * 1.02));
    const pots = Array.from({ length: count }, (_, index) =>
      pot(((index + 0.5) / count) * width + sheet.between(-8, 8), y, size * sheet.between(0.86, 1.08)),
    );
    return `${pots.join('')}<path d="M0 ${y}H${width}v${gap * 0.06}H0z" fill="#9a744a"/><path d="M0 ${y + gap * 0.06}H${width}v${gap * 0.05}H0z" opacity=".3"/>`;
  });
  const wall = mix(light.sky[1], '#d8c3a2', 0.4);
  const window = sheet.wash({ color: '#fff4d8', opacity: 0.7 }, { color: '#fff4d8', opacity: 0 });
  // The slanting beams are painted on the wall before the shelves, so the pots stand in front of
  // them.
  return [
    `<path fill="${sheet.wash(wall, mix(wall, light.near, 0.4))}" d="M0 0h${width}v${height}H0z"/>`,
    [0.08, 0.3, 0.52]
      .map(
        (share) =>
          `<path d="M${at([width * share, 0])}h${width * 0.15}l${width * 0.3} ${height}h${-width * 0.22}z" fill="${window}"/>`,
      )
      .join(''),
    ...shelves,
  ].join('');
}

/** A long table from above, set for the whole village. */
export function feast(sheet: Sheet): string {
  const { width, height, light } = sheet;
  const wood = mix('#6d4527', light.ink, 0.25);
  // Each plank is 4 units narrower than its seventh of the width, and the dark ground shows
  // through as the joint.
  const planks = Array.from(
    { length: 7 },
    (_, index) =>
      `<path d="M${(index / 7) * width} 0h${width / 7 - 4}v${height}h${-width / 7 + 4}z" fill="${mix(wood, sheet.pick('#000000', '#c99a64', '#a87444'), sheet.between(0.04, 0.16))}"/>`,
  );
  const placed: { x: number; y: number; r: number }[] = [];
  // Tries random places and keeps those that fit. Only the first 30 tries may be large, so big
  // dishes settle while there is room and small ones fill the gaps. The fixed number of tries ends
  // the loop even on a full table.
  for (let attempt = 0; attempt < 500; attempt++) {
    const r = Math.min(width, height) * sheet.between(0.055, attempt < 30 ? 0.19 : 0.1);
    const [x, y] = [sheet.random() * width, sheet.random() * height];
    // Rims keep more than 10 units apart. The first dish fits without a test, as every is true for
    // an empty list.
    if (placed.every((other) => Math.hypot(other.x - x, other.y - y) > other.r + r + 10)) placed.push({ x, y, r });
  }
  const dishes = placed.map(({ x, y, r }, index) => {
    const rim = sheet.pick('#f0e8d6', '#2f4f66', '#3a2a22', '#a8b9a2', '#f0e8d6');
    const food = sheet.pick('#b8432f', '#e0a53a', '#f6efe0', '#5f8347', '#8a3b24', '#d98a4a');
    const bits = Array.from({ length: 16 }, () => {
      // The square root spreads the bits evenly over the disc; without it they would crowd in the
      // middle. They reach 0.76 of r at most, within the food at 0.78.
      const [px, py] = polar(sheet.between(0, 360), r * 0.6 * Math.sqrt(sheet.random()));
      const size = r * sheet.between(0.07, 0.16);
      return `<ellipse cx="${px.toFixed(1)}" cy="${py.toFixed(1)}" rx="${size.toFixed(1)}" ry="${(size * sheet.between(0.45, 1)).toFixed(1)}" transform="rotate(${Math.round(px * 9)} ${px.toFixed(1)} ${py.toFixed(1)})" fill="${mix(food, sheet.pick('#ffffff', '#7a1f14', '#3f6b34', '#f2c14e'), sheet.between(0.15, 0.6))}"/>`;
    }).join('');
    // Only the first five dishes steam. These come from the early tries, where the large sizes are
    // allowed.
    const steam =
      index < 5
        ? `<ellipse cx="${(sheet.sway(index * 0.2) * r * 0.3).toFixed(1)}" cy="${(-r * 0.3).toFixed(1)}" rx="${r.toFixed(1)}" ry="${(r * 0.8).toFixed(1)}" fill="${sheet.halo({ color: '#ffffff', opacity: 0.3 }, { color: '#ffffff', opacity: 0 })}"/>`
        : '';
    // Shadow, rim, ring, food, bits and steam are stacked round the origin, so the group's
    // translation places a dish as one piece.
    return `<g transform="translate(${x.toFixed(1)} ${y.toFixed(1)})"><circle cx="6" cy="10" r="${r.toFixed(1)}" opacity=".34"/><circle r="${r.toFixed(1)}" fill="${rim}"/><circle r="${(r * 0.9).toFixed(1)}" fill="none" stroke="${mix(rim, '#24405a', 0.5)}" stroke-width="2"/><circle r="${(r * 0.78).toFixed(1)}" fill="${sheet.halo(food, mix(food, '#000000', 0.28))}"/>${bits}${steam}</g>`;
  });
  const glow = sheet.wash(
    { color: '#ffdf9e', opacity: 0.3 },
    { color: '#ffdf9e', opacity: 0 },
    { color: '#120a06', opacity: 0.34 },
  );
  return `<path fill="#24150c" d="M0 0h${width}v${height}H0z"/>${planks.join('')}${dishes.join('')}<path fill="${glow}" d="M0 0h${width}v${height}H0z"/>`;
}

/** A silver crown with its horns and its hundred small birds. */
export function silver(sheet: Sheet): string {
  const { width, height, light } = sheet;
  const [bright, shade] = ['#eef1ee', '#8b9aa0'];
  const metal = sheet.wash(bright, '#c6d0d2', shade);
  // The figure is designed in a space of 720 by 820, and the smaller ratio keeps its proportions:
  // a sheet of 1440 by 820 gives 1.
  const scale = Math.min(width / 720, height / 820);
  // The right horn only; it is drawn a second time mirrored, so a change here alters both.
  const horn = `<path d="M34 -96C120 -130 196 -230 190 -372C262 -250 226 -90 60 -36Z" fill="${metal}"/><path d="M60 -74C140 -112 206 -200 204 -318" fill="none" stroke="${shade}" stroke-width="5" stroke-dasharray="3 10" stroke-linecap="round"/>`;
  const blossoms = Array.from({ length: 13 }, (_, index) => {
    // Thirteen steps of 15 degrees from -180 to 0, which is the upper half circle because negative
    // y is up.
    const angle = -180 + (index / 12) * 180;
    const [x, y] = polar(angle, 150);
    const quiver = sheet.sway(index * 0.19, 3) * 4;
    // The blossom stands 1.42 times as far out as its foot. The middle one, at -90 degrees, has
    // its foot at height -180 and its flower at -243.
    const [tx, ty] = [x * 1.42 + quiver, y * 1.42 - 30];
    return `<path d="M${at([x, y - 30])}Q${at([x * 1.2, y * 1.3 - 30], [tx, ty])}" stroke="${shade}" stroke-width="2.5" fill="none"/>${around(6, (turn) => `<ellipse transform="translate(${tx.toFixed(1)} ${ty.toFixed(1)}) rotate(${turn}) translate(10 0)" rx="9" ry="5" fill="${bright}"/>`)}<circle cx="${tx.toFixed(1)}" cy="${ty.toFixed(1)}" r="5" fill="${light.accent}"/>`;
  }).join('');
  const fringe = Array.from({ length: 25 }, (_, index) => {
    const x = -180 + index * 15;
    // The cosine shortens the middle strands: 44 units at x 0 and about 66 at either end, so the
    // fringe leaves the face open.
    const drop = 70 + Math.cos((x / 180) * 1.4) * -26;
    // Added to the lower end and its pendant but not to the top, so each strand swings from the
    // crown.
    const swing = sheet.sway(index * 0.08, 2) * 4;
    return `<path d="M${at([x, 52])}L${at([x + swing, 52 + drop])}" stroke="${bright}" stroke-width="3" stroke-dasharray="5 3"/><path d="M${at([x + swing, 50 + drop])}l7 17h-14z" fill="${bright}"/>`;
  }).join('');
  const hair = '#15151b';
  const face = mix('#d9a988', light.sky[1], 0.2);
  const coat = '#1d2940';
  // Three neck rings, each 24 wider on both sides and starting 12 lower than the one before, so
  // that they lie below one another.
  const collar = [0, 1, 2]
    .map(
      (ring) =>
        `<path d="M${-150 - ring * 24} ${330 + ring * 12}Q0 ${500 + ring * 46} ${150 + ring * 24} ${330 + ring * 12}" fill="none" stroke="${metal}" stroke-width="17"/>`,
    )
    .join('');
  // Clothes, collar, hair and face come before the horns, because the crown must cover the horns'
  // roots and the top of the hair. Blossoms and fringe follow, in front of the silver.
  return [
    `<path fill="${sheet.wash(mix(light.near, coat, 0.4), mix(light.ink, '#5a1f1c', 0.35))}" d="M0 0h${width}v${height}H0z"/>`,
    `<g transform="translate(${width / 2} ${height * 0.48}) scale(${scale.toFixed(3)})"><circle r="560" cy="-80" fill="${sheet.halo({ color: light.glow, opacity: 0.5 }, { color: light.glow, opacity: 0 })}"/>
<path d="M-420 700C-400 420 -240 340 -110 320H110C240 340 400 420 420 700Z" fill="${coat}"/><path d="M-64 220h128v130q-64 50 -128 0z" fill="${mix(face, '#8a4a34', 0.3)}"/>${collar}
<path d="M-168 60C-176 -60 176 -60 168 60C172 200 130 250 100 262H-100C-130 250 -172 200 -168 60Z" fill="${hair}"/><path d="M-122 50C-126 190 -62 272 0 274C62 272 126 190 122 50Z" fill="${face}"/>
<path d="M-76 148q26 -13 48 1M28 149q22 -14 48 -1" stroke="${hair}" stroke-width="6" fill="none" stroke-linecap="round"/><path d="M-80 122q28 -14 54 -3M26 119q26 -11 54 3" stroke="${hair}" stroke-width="5" fill="none" opacity=".75"/><path d="M0 150q9 30 -3 40" stroke="${mix(face, '#7a3a26', 0.5)}" stroke-width="4" fill="none"/><path d="M-23 222q23 12 46 0q-23 -13 -46 0z" fill="${light.accent}"/>
${horn}<g transform="scale(-1 1)">${horn}</g><path d="M-186 56C-176 -150 176 -150 186 56Q0 14 -186 56Z" fill="${metal}"/>${blossoms}
<path d="M-186 56Q0 14 186 56" fill="none" stroke="${shade}" stroke-width="7"/>${around(1, () => [-120, -60, 0, 60, 120].map((x) => `<circle cx="${x}" cy="${-6 - Math.cos(x / 90) * 24}" r="19" fill="none" stroke="${shade}" stroke-width="4"/><circle cx="${x}" cy="${-6 - Math.cos(x / 90) * 24}" r="7" fill="${light.accent}"/>`).join(''))}${fringe}</g>`,
  ].join('');
}

/** Strings over a sounding board, one of them still trembling. */
export function strings(sheet: Sheet): string {
  const { width, height, light } = sheet;
  const wood = sheet.pick('#7a3f24', '#4a2a1c', '#9a6234');
  const lines = Array.from({ length: 34 }, (_, index) => {
    // The grain runs from 0.1 of the height above the sheet to 0.1 below it, so bent lines leave
    // no bare strip at top or bottom.
    const y = (index / 33) * height * 1.2 - height * 0.1;
    return `<path d="M-10 ${y.toFixed(1)}Q${at([width * 0.5, y + sheet.between(-46, 46)], [width + 10, y + sheet.between(-30, 30)])}" fill="none" stroke="${mix(wood, sheet.pick('#000000', '#e8b878'), 0.3)}" stroke-width="${sheet.between(2, 16).toFixed(1)}" opacity=".28"/>`;
  });
  const count = 13;
  const tones = Array.from({ length: count }, (_, index) => {
    const y = height * (0.1 + (index / (count - 1)) * 0.8);
    // Bridges move from 0.24 to 0.74 of the width as the strings go down, which forms a slanting
    // row.
    const bridge = width * (0.24 + (index / (count - 1)) * 0.5);
    // The strings at index 4 and 8 tremble; the others get 0 and stand still.
    const tremble = index === 4 || index === 8 ? sheet.sway(index * 0.1, 12) * 7 : 0;
    // The tremble enters only the control point, so both ends stay fixed. A curve's middle moves
    // half as far as its control point, hence the doubling: a tremble of 7 shifts the middle by 7.
    const string = `M-10 ${y + 26}L${at([bridge, y])}Q${at([bridge + (width - bridge) * 0.5, y + 4 + tremble * 2], [width + 10, y + 10])}`;
    // The shadow is the same path 20 units lower and comes first. The bridge follows, and the
    // string goes last so that it lies across the top.
    return `<path d="${string}" transform="translate(0 20)" fill="none" stroke="#000" stroke-width="4" opacity=".3"/><path d="M${at([bridge - 24, y + 44])}Q${at([bridge - 6, y + 30], [bridge, y - 4])}Q${at([bridge + 6, y + 30], [bridge + 24, y + 44])}Z" fill="#efe3c8"/><path d="M${at([bridge - 24, y + 44])}h48" stroke="#000" stroke-width="5" opacity=".25"/><path d="${string}" fill="none" stroke="#f4ead2" stroke-width="3.4"/>`;
  });
  const glow = sheet.halo({ color: light.glow, opacity: 0.6 }, { color: light.glow, opacity: 0 });
  return [
    `<path fill="${sheet.wash(mix(wood, '#e0a060', 0.25), wood, mix(wood, '#000000', 0.4))}" d="M0 0h${width}v${height}H0z"/>`,
    ...lines,
    `<ellipse cx="${width * 0.66}" cy="${height * 0.24}" rx="${width * 0.7}" ry="${height * 0.4}" fill="${glow}"/>`,
    ...tones,
  ].join('');
}

/** Silk whose pattern was dyed into the threads before they were woven, so that every edge flows. */
export function flowingSilk(sheet: Sheet): string {
  const { width, height } = sheet;
  // The first colour is the ground; the others run from the outer ring of a figure to its core.
  const [ground = '', ...colors] = sheet.pick(
    ['#f0e2c4', '#b8352a', '#1d3a5c', '#e0a53a'],
    ['#7c2440', '#f0e2c4', '#2f6f73', '#e0a53a'],
    ['#1f3b56', '#e9dcc0', '#c8432a', '#d9a441'],
  );
  const thread = 5;
  const columns = height > width ? 3 : 4;
  // Half the width of a column: a wide sheet of 1200 has 4 columns and a reach of 150.
  const reach = width / columns / 2;
  const rise = height / (height > width ? 6.4 : 4.6);
  const woven: string[][] = colors.map(() => []);
  for (let x = 0; x < width; x += thread) {
    const column = Math.floor(x / (reach * 2));
    // Distance from the middle of the column, as a share: 0 at the centre thread and 1 at the
    // border between two columns.
    const side = Math.abs(x - (column * 2 + 1) * reach) / reach;
    const drift = sheet.sway(x / width, 1) * 7;
    // Begins above the sheet, because odd columns sit half a row lower and would otherwise leave a
    // gap at the top.
    for (let row = -1; row < 5; row++) {
      const middle = (row + (column % 2) * 0.5 + 0.5) * rise * 1.9 + drift;
      colors.forEach((_, ring) => {
        // Each ring is narrower than the last, with limits 0.98, 0.71 and 0.44. A thread at 0.6
        // crosses the first two and skips the third, without taking draws for it.
        const share = side / (0.98 - ring * 0.27);
        if (share >= 1) return;
        // The length tapers to nothing at the ring's border, forming a lozenge. The random extra,
        // up to a tenth of the rise, and the shift below give each thread its own end, and that
        // makes the edges ragged.
        const half = rise * (0.95 - ring * 0.28) * (1 - share ** 1.6) + sheet.between(0, rise * 0.1);
        const shift = sheet.between(-0.05, 0.05) * rise;
        woven[ring]?.push(`M${x} ${(middle - half + shift).toFixed(0)}v${(half * 2).toFixed(0)}`);
      });
    }
  }
  const folds = Array.from({ length: 7 }, (_, index) => {
    const x = ((index + 0.5) / 7) * width + sheet.sway(index * 0.21) * 16;
    return `<path d="M${at([x, -10])}C${at([x + 40, height * 0.3], [x - 40, height * 0.7], [x + 14, height + 10])}" stroke="${index % 2 ? '#fff' : '#000'}" stroke-width="${(width / 11).toFixed(0)}" fill="none" opacity=".07"/>`;
  });
  const sheen = sheet.wash(
    { color: '#fff3d6', opacity: 0.3 },
    { color: '#fff3d6', opacity: 0 },
    { color: '#140c08', opacity: 0.3 },
  );
  // Rings are painted from outer to inner, so the cores stay visible. Strokes are 0.6 wider than
  // their spacing, which closes the seams between threads.
  return `<path fill="${ground}" d="M0 0h${width}v${height}H0z"/>${woven.map((lines, ring) => `<path d="${lines.join('')}" stroke="${colors[ring]}" stroke-width="${thread + 0.6}"/>`).join('')}${folds.join('')}<path fill="${sheen}" d="M0 0h${width}v${height}H0z"/>`;
}

/** A round fan of woven silk, a magnolia branch across it. */
export function silkFan(sheet: Sheet): string {
  const { width, height, light } = sheet;
  const r = Math.min(width, height) * 0.36;
  const [x, y] = [width * 0.5, height * 0.42];
  const wall = mix(light.mist, light.sky[1], 0.5);
  // The petal grows upwards from the origin, so turning it swings the tip while the base stays in
  // the flower's centre.
  const petal = (turn: number, length: number, spread: number, color: string) =>
    `<path transform="rotate(${turn})" d="M0 0C${-spread} ${-length * 0.4} ${-spread * 0.8} ${-length * 0.85} 0 ${-length}C${spread * 0.8} ${-length * 0.85} ${spread} ${-length * 0.4} 0 0Z" fill="${color}" stroke="${mix('#c98a8a', light.near, 0.3)}" stroke-opacity=".4" stroke-width="2"/>`;
  // Outer petals are listed first and the upright one last, so it lies on top. They range from
  // 79.6 long at 62 degrees to 92 in the middle, and the mix shifts a little with each.
  const magnolia = (px: number, py: number, size: number, turn: number) =>
    `<g transform="translate(${px.toFixed(1)} ${py.toFixed(1)}) rotate(${turn}) scale(${(size / 100).toFixed(3)})">${[-62, 62, -34, 34, 0].map((angle, index) => petal(angle, 92 - Math.abs(angle) * 0.2, 30, mix('#fffaf0', '#e3a9a0', index * 0.07))).join('')}<path d="M-16 4q16 14 32 0l-6 -20h-20z" fill="#6b4a34"/></g>`;
  const branch = `<path d="M${at([-r * 0.95, r * 0.75])}C${at([-r * 0.5, r * 0.5], [-r * 0.2, r * 0.3], [r * 0.1, -r * 0.12])}S${at([r * 0.4, -r * 0.5], [r * 0.62, -r * 0.62])}M${at([-r * 0.3, r * 0.36])}Q${at([0, r * 0.34], [r * 0.34, r * 0.2])}M${at([-r * 0.02, 0])}Q${at([-r * 0.2, -r * 0.3], [-r * 0.3, -r * 0.5])}" fill="none" stroke="#5a3d2c" stroke-width="${(r * 0.03).toFixed(1)}" stroke-linecap="round"/>`;
  // Slightly transparent, so that a trace of the shadow and handle beneath can show through.
  const silk = sheet.halo(
    { color: '#fffdf4', opacity: 0.97 },
    { color: mix('#fffdf4', light.sky[1], 0.35), opacity: 0.94 },
  );
  const swing = (sheet.sway() * 1.8).toFixed(2);
  const shadow = `<g transform="translate(${r * 0.14} ${r * 0.2})" opacity=".12"><circle r="${r}"/><rect x="${-r * 0.03}" y="${r}" width="${r * 0.06}" height="${r * 0.72}"/></g>`;
  // Nine threads leave one point and spread from -16 to 16 at their ends. The ends sway by 10 and
  // the bends by 6, so the tips swing furthest.
  const tassel = Array.from(
    { length: 9 },
    (_, index) =>
      `M0 ${r * 1.8}q${(index - 4) * 3 + sheet.sway(index * 0.05, 2) * 6} ${r * 0.2} ${(index - 4) * 4 + sheet.sway(index * 0.05, 2) * 10} ${r * 0.42}`,
  ).join('');
  // One swing turns fan, shadow, handle and tassel together. The handle reaches up to 0.9 r and is
  // painted before the silk, which covers its end. The upper flower sits 0.82 r from the middle
  // with petals about 0.39 r long, so the picture on the silk is passed through sheet.inside with
  // the fan's circle; the frame follows and covers that edge.
  return [
    `<path fill="${sheet.wash(wall, mix(wall, light.near, 0.3))}" d="M0 0h${width}v${height}H0z"/>`,
    [0, 1, 2, 3]
      .map(
        (bar) =>
          `<path d="M${at([width * (bar * 0.24 - 0.1), 0])}h${width * 0.15}l${width * 0.24} ${height}h${-width * 0.15}z" fill="#fffbe8" opacity=".22"/>`,
      )
      .join(''),
    `<g transform="translate(${x} ${y}) rotate(${swing})">${shadow}<rect x="${-r * 0.03}" y="${r * 0.9}" width="${r * 0.06}" height="${r * 0.86}" rx="6" fill="#4a3022"/><path d="${tassel}" fill="none" stroke="${light.accent}" stroke-width="3.4"/><circle cy="${r * 1.78}" r="${r * 0.05}" fill="${light.accent}"/><circle r="${r}" fill="${silk}"/>${sheet.inside(`<circle r="${r}"/>`, branch + magnolia(r * 0.6, -r * 0.56, r * 0.42, 24) + magnolia(r * 0.3, r * 0.2, r * 0.36, 62) + magnolia(-r * 0.3, -r * 0.46, r * 0.32, -16))}<circle r="${r}" fill="none" stroke="#4a3022" stroke-width="${r * 0.035}"/><circle r="${r * 0.965}" fill="none" stroke="#c9a05a" stroke-width="3"/></g>`,
  ].join('');
}
