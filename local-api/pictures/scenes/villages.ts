/*
 * Paints whole landscapes with buildings as SVG strings, scaled to the width and height of the
 * sheet instead of a fixed canvas. A scene first derives its main measures, such as ground, deck
 * or quay, then builds its parts from them and joins the layers from far to near, starting with
 * the sky. Finished strings are often kept and used twice, for a reflection for example, so that
 * the copies match. Crests from ridgeLine are kept as points, because the same points shape the
 * ground and the details on it. Slight shifts come from sheet.sway.
 */
import { house, lamp, lantern, roof, village } from '../houses.ts';
import { bamboo, birds, mist, paper, pine, range, ridge, ridgeLine, sky, sun, water } from '../land.ts';
import { at, mix, type Point, type Sheet } from '../Sheet.ts';

/** A tower of many eaves over a village square, lit from within. */
export function drumTower(sheet: Sheet): string {
  const { width, height, light } = sheet;
  // A tall sheet centres the tower; a wide one sets it to one side and leaves room for the
  // village.
  const isTall = height > width;
  const x = width * (isTall ? 0.5 : sheet.pick(0.36, 0.62));
  const ground = height * 0.83;
  // The unit of the tower: storeys, pillars, glow and the gap in the village are shares of it, so
  // changing it scales them together.
  const size = height * (isTall ? 0.5 : 0.6);
  const tiers = 9;
  // Tier 0 is the lowest and widest, with its eave 0.2 of the size above the ground and a
  // half-width of 0.3. Tier 8 sits at 0.784 with a half-width of 0.108. Painting upward lets the
  // higher storeys cover the lower.
  const storeys = Array.from({ length: tiers }, (_, tier) => {
    const y = ground - size * (0.2 + tier * 0.073);
    const half = size * (0.3 - tier * 0.024);
    const body = `<path d="M${at([x - half * 0.7, y])}h${half * 1.4}v${-size * 0.06}h${-half * 1.4}z" fill="${mix(light.ink, light.accent, 0.25)}"/>`;
    return (
      lamp(sheet, x, y + 1, half * 1.1, size * 0.035) +
      body +
      lamp(sheet, x, y - size * 0.032, half * 1.3, size * 0.02) +
      roof(x, y, half, size * 0.055, light.ink, 0.7)
    );
  }).join('');
  // Where a tenth storey would sit, 0.857 of the size above the ground. The crowning roof and the
  // spire are measured from here, so they follow a change in the number of tiers.
  const top = ground - size * (0.2 + tiers * 0.073);
  // The pillars start at 0.21 of the size above the ground, slightly above the lowest eave at 0.2,
  // so no gap opens between them.
  const pillars = [-0.17, -0.07, 0.07, 0.17].map(
    (place) =>
      `<rect x="${(x + place * size - 5).toFixed(1)}" y="${(ground - size * 0.21).toFixed(1)}" width="10" height="${(size * 0.22).toFixed(1)}" fill="${light.ink}"/>`,
  );
  // The last two stops share one colour and differ in opacity alone, so the glow fades out without
  // a visible edge.
  const hearth = sheet.halo(
    { color: light.glow, opacity: 0.75 },
    { color: light.accent, opacity: 0.25 },
    { color: light.accent, opacity: 0 },
  );
  // The sun goes to the side away from the tower; when the tower is centred, it goes to the right.
  // The two villages stop 0.26 of the size short of the tower on either side and leave the square
  // free.
  return [
    sky(sheet),
    sun(sheet, width * (x > width / 2 ? 0.24 : 0.78), height * 0.2, width * 0.055),
    range(sheet, { from: 0.52, to: 0.74, count: 4, rise: height * 0.3 }),
    village(sheet, height * 0.79, -30, x - size * 0.26, size * 0.22),
    village(sheet, height * 0.79, x + size * 0.26, width + 30, size * 0.22),
    ridge(sheet, {
      y: height * 0.83,
      rise: height * 0.05,
      hills: 2,
      octaves: 1,
      color: mix(light.near, light.ink, 0.55),
    }),
    `<ellipse cx="${x}" cy="${ground - size * 0.06}" rx="${size * 0.42}" ry="${size * (0.2 + 0.012 * sheet.sway(0, 3))}" fill="${hearth}"/>`,
    pillars.join(''),
    storeys,
    roof(x, top + 6, size * 0.1, size * 0.11, light.ink, 0.06),
    `<path d="M${at([x, top - size * 0.09])}v${-size * 0.09}" stroke="${light.ink}" stroke-width="4"/><circle cx="${x}" cy="${top - size * 0.13}" r="5" fill="${light.ink}"/>`,
    people(sheet, x, ground + 8, size * 0.3, 11),
    paper(
      sheet,
      [
        [-20, height * 0.86],
        [width * 0.3, height * 0.845],
        [width * 0.7, height * 0.85],
        [width + 20, height * 0.865],
      ],
      light.ink,
    ),
  ].join('');
}

/** People seen from behind, close together. */
function people(sheet: Sheet, x: number, y: number, reach: number, count: number): string {
  const { ink, accent, near } = sheet.light;
  return Array.from({ length: count }, (_, index) => {
    // Spreads people evenly from x minus reach to x plus reach. The count must be at least 2,
    // since 1 would divide zero by zero and put NaN into the path.
    const place = x + (index / (count - 1) - 0.5) * 2 * reach;
    const size = sheet.between(17, 23);
    const coat = sheet.pick(ink, mix(ink, accent, 0.5), mix(ink, near, 0.5));
    // The coat ends 14 below y and the head sits above it, so y marks the lower body and not the
    // feet. The sizes are fixed units and do not grow with the sheet.
    return `<path d="M${at([place - size * 0.5, y + 14])}Q${at([place - size * 0.5, y - size], [place, y - size])}Q${at([place + size * 0.5, y - size], [place + size * 0.5, y + 14])}Z" fill="${coat}"/><circle cx="${place.toFixed(1)}" cy="${(y - size * 1.25).toFixed(1)}" r="${(size * 0.32).toFixed(1)}" fill="${ink}"/>`;
  }).join('');
}

/** A roofed bridge across still water, doubled by its reflection. */
export function coveredBridge(sheet: Sheet): string {
  const { width, height, light } = sheet;
  const deck = height * 0.6;
  const shore = height * 0.66;
  const half = width * 0.4;
  // Three roofs to a pavilion, each 0.24 of the size narrower than the one below, painted upward.
  // The middle pavilion is a third larger than the outer two.
  const pavilions = [-0.72, 0, 0.72].map((place, index) => {
    const x = width / 2 + place * half;
    const size = width * (index === 1 ? 0.12 : 0.09);
    return [0, 1, 2]
      .map((tier) =>
        roof(
          x,
          deck - width * 0.05 - tier * size * 0.34,
          size * (1 - tier * 0.24),
          size * 0.36,
          light.ink,
          tier === 2 ? 0.1 : 0.6,
        ),
      )
      .join('');
  });
  // Index 0 gives -1, 12 gives 0 and 24 gives 1, so the 25 lit gaps span the deck symmetrically.
  const posts = Array.from({ length: 25 }, (_, index) => {
    const x = width / 2 + (index / 12 - 1) * half;
    return lamp(sheet, x, deck - width * 0.046, width * 0.018, width * 0.036);
  }).join('');
  // The same three shares as the pavilions, so a pier stands under each of them. The piers widen
  // downward and run 10 below the shore line.
  const piers = [-0.72, 0, 0.72]
    .map((place) => {
      const x = width / 2 + place * half;
      return `<path d="M${at([x - width * 0.032, deck], [x + width * 0.032, deck], [x + width * 0.045, shore + 10], [x - width * 0.045, shore + 10])}Z" fill="${mix(light.ink, light.near, 0.5)}"/>`;
    })
    .join('');
  // Kept as one string because it is painted twice, as reflection and as bridge. The long roof
  // follows the lamps, and the pavilions go on top of it.
  const bridge = `${piers}<path d="M${at([width / 2 - half * 1.12, deck - width * 0.052])}h${half * 2.24}v${width * 0.056}h${-half * 2.24}z" fill="${mix(light.ink, light.accent, 0.18)}"/>${posts}${roof(width / 2, deck - width * 0.045, half * 1.05, width * 0.042, light.ink, 0.94)}${pavilions.join('')}`;
  // The transform turns y into twice the shore minus y, so the deck at 0.6 of the height is
  // mirrored to 0.72. The reflection comes after the water, or the water would cover it, and
  // before the real bridge.
  return [
    sky(sheet),
    sun(sheet, width * sheet.pick(0.2, 0.8), height * 0.19, width * 0.05),
    range(sheet, { from: 0.44, to: 0.64, count: 4, rise: height * 0.26 }),
    water(sheet, shore, width * 0.5),
    `<g transform="translate(0 ${(shore * 2).toFixed(1)}) scale(1 -1)" opacity="${(0.2 + 0.02 * sheet.sway()).toFixed(3)}">${bridge}</g>`,
    bridge,
    mist(sheet, shore + 6, 0.55, 3),
    bamboo(sheet, width * 0.97, 4),
    birds(sheet, width * 0.35, height * 0.2, 5),
  ].join('');
}

/** White walls and dark tiles along a canal. */
export function waterTown(sheet: Sheet): string {
  const { width, height, light } = sheet;
  const quay = height * 0.62;
  const wall = mix(light.mist, '#ffffff', 0.3);
  const tile = mix(light.ink, light.near, 0.15);
  const row = (y: number, size: number, shade: number) => {
    const houses: string[] = [];
    // There is no fixed number of houses. The first starts left of the edge and is cut by it, and
    // the loop ends once a house would begin beyond the right edge. A positive size guarantees
    // progress, as each house is at least 0.8 of it wide.
    for (let left = -size * sheet.between(0.1, 0.5); left < width; ) {
      const reach = size * sheet.between(0.8, 1.25);
      const top = y - size * sheet.between(0.6, 1.05);
      const [x, right] = [left + reach / 2, left + reach];
      const color = mix(wall, light.near, shade + sheet.between(0, 0.12));
      const step = size * 0.1;
      // The stepped outline runs from the left eave to the right one. It is closed for the fill
      // but left open for the stroke, so no tile line is drawn along its base.
      const gable: Point[] = [
        [left - 4, top],
        [left - 4, top - step],
        [left + reach * 0.28, top - step],
        [left + reach * 0.28, top - step * 2.2],
        [right - reach * 0.28, top - step * 2.2],
        [right - reach * 0.28, top - step],
        [right + 4, top - step],
        [right + 4, top],
      ];
      const cap =
        sheet.random() > 0.5
          ? `<path d="M${at(...gable)}Z" fill="${color}"/><path d="M${at(...gable)}" fill="none" stroke="${tile}" stroke-width="${(size * 0.035).toFixed(1)}"/>`
          : roof(x, top + 2, reach * 0.52, size * 0.24, tile, 0.8);
      // Two windows per house at 28 and 72 percent of its width. Each draws on its own whether it
      // is lit, so a house may have one lit and one dark.
      const windows = [0.28, 0.72]
        .map((share) => {
          const [wx, wy] = [left + reach * share, top + size * 0.16];
          return sheet.random() > 0.45
            ? lamp(sheet, wx, wy, size * 0.11, size * 0.13)
            : `<rect x="${(wx - size * 0.055).toFixed(1)}" y="${wy.toFixed(1)}" width="${(size * 0.11).toFixed(1)}" height="${(size * 0.13).toFixed(1)}" fill="${tile}" opacity=".75"/>`;
        })
        .join('');
      houses.push(
        `<path d="M${at([left, y])}V${top.toFixed(1)}H${right.toFixed(1)}V${y}Z" fill="${sheet.wash(color, mix(color, light.near, 0.28))}"/><path d="M${at([right - 3, y])}V${top.toFixed(1)}" stroke="${light.near}" stroke-width="5" opacity=".22"/>${cap}${windows}`,
      );
      left = right + size * 0.02;
    }
    return houses.join('');
  };
  // The back row stands higher, is smaller and takes more of the near tone, and it is painted
  // first. Keeping the result matters: calling row again for the reflection would draw different
  // houses.
  const town = row(quay - height * 0.09, width * 0.15, 0.3) + row(quay, width * 0.24, 0.02);
  // The bridge stands left or right of the middle. Further down the boat goes to the other half,
  // and the willow to the edge nearest the bridge.
  const [bx, arch] = [width * sheet.pick(0.3, 0.68), width * 0.15];
  const bridge = `<path d="M${at([bx - arch * 1.9, quay + 30])}Q${at([bx, quay - arch * 1.15], [bx + arch * 1.9, quay + 30])}L${at([bx + arch * 0.86, quay + 30])}A${arch * 0.86} ${arch * 0.8} 0 0 0 ${at([bx - arch * 0.86, quay + 30])}Z" fill="${mix(light.near, light.mist, 0.3)}" stroke="${mix(light.ink, light.mist, 0.2)}" stroke-width="3"/>`;
  // The mirror line lies 13 below the quay, so a house foot at the quay is reflected 26 lower.
  return [
    sky(sheet),
    sun(sheet, width * 0.76, height * 0.17, width * 0.05),
    range(sheet, { from: 0.42, to: 0.5, count: 2, rise: height * 0.16, hills: 2 }),
    town,
    water(sheet, quay, bx),
    `<g transform="translate(0 ${quay * 2 + 26}) scale(1 -1)" opacity=".2">${town}${bridge}</g>`,
    bridge,
    boat(sheet, width * (bx > width / 2 ? 0.24 : 0.72) + sheet.sway() * 10, height * 0.8, width * 0.13),
    willow(sheet, width * (bx > width / 2 ? 0.98 : 0.02)),
  ].join('');
}

/** A hooded boat with its oarsman. */
export function boat(sheet: Sheet, x: number, y: number, size: number): string {
  const { ink, near, accent } = sheet.light;
  // The parts below are drawn around the origin, which the group then moves into place, so this
  // small angle rocks the boat about its own middle. The size is half the length of the hull.
  const rock = sheet.sway(0.2) * 1.2;
  return `<g transform="translate(${x.toFixed(1)} ${y.toFixed(1)}) rotate(${rock.toFixed(2)})">
<path d="M${at([-size, -size * 0.12])}Q${at([0, size * 0.26], [size, -size * 0.16])}Q${at([size * 0.5, size * 0.28], [0, size * 0.26])}Q${at([-size * 0.6, size * 0.26], [-size, -size * 0.12])}Z" fill="${ink}"/>
<path d="M${at([-size * 0.42, 0])}Q${at([-size * 0.36, -size * 0.42], [0, -size * 0.42])}Q${at([size * 0.34, -size * 0.42], [size * 0.36, 0])}Z" fill="${mix(ink, near, 0.45)}"/>
<path d="M${at([size * 0.62, -size * 0.02])}l${size * 0.05} ${-size * 0.36}h${size * 0.1}l${size * 0.05} ${size * 0.34}z" fill="${accent}"/><circle cx="${size * 0.72}" cy="${-size * 0.44}" r="${size * 0.06}" fill="${ink}"/>
<path d="M${at([size * 0.56, -size * 0.46], [size * 0.88, -size * 0.46])}L${at([size * 0.72, -size * 0.58])}Z" fill="${ink}"/>
<path d="M${at([size * 0.74, -size * 0.3], [size * 1.3, size * 0.3])}" stroke="${ink}" stroke-width="3"/></g>`;
}

function willow(sheet: Sheet, x: number): string {
  const { near } = sheet.light;
  // Strands step inward from whichever edge is nearer. The last of the 26 hangs 0.275 of the width
  // away from the first.
  const side = x < sheet.width / 2 ? 1 : -1;
  return Array.from({ length: 26 }, (_, index) => {
    const top = x + side * index * sheet.width * 0.011;
    const length = sheet.height * sheet.between(0.2, 0.42) * (1 - index * 0.018);
    // The drift moves the tips alone; the roots stay put at -10, above the visible edge. The index
    // shifts the sway a little from strand to strand, so they do not swing as one.
    const drift = sheet.sway(index * 0.06) * 9;
    return `<path d="M${at([top, -10])}Q${at([top + side * 14, length * 0.5], [top + side * 8 + drift, length])}" fill="none" stroke="${mix(near, sheet.light.mist, sheet.between(0, 0.35))}" stroke-width="3.4" stroke-linecap="round" stroke-dasharray="13 5"/>`;
  }).join('');
}

/** Strings of lanterns over a street at night. */
export function lanternStreet(sheet: Sheet): string {
  const { width, height } = sheet;
  // The strings run from far to near: many small lanterns low in the picture, then fewer, larger
  // and higher ones painted over them.
  const rows = [
    { count: 11, y: 0.46, size: 0.014 },
    { count: 8, y: 0.36, size: 0.022 },
    { count: 6, y: 0.25, size: 0.032 },
    { count: 4, y: 0.12, size: 0.046 },
    { count: 3, y: 0.02, size: 0.066 },
  ].map(({ count, y, size }) =>
    Array.from({ length: count }, (_, index) => {
      const share = (index + 0.5) / count;
      // The string hangs lowest in the middle. With three lanterns the shares are 1/6, 1/2 and
      // 5/6, so the outer two sag by 0.025 of the height and the middle one by 0.05.
      const sag = Math.sin(share * Math.PI) * height * 0.05;
      // The size follows the larger of the width and 0.8 of the height, so the lanterns do not
      // become tiny on a narrow sheet. The last argument gives a different number for each
      // lantern.
      return lantern(
        sheet,
        width * share + sheet.between(-0.02, 0.02) * width,
        height * y + sag,
        Math.max(width, height * 0.8) * size,
        index * 37 + size * 999,
      );
    }).join(''),
  );
  const { light } = sheet;
  // The villages stop at 0.44 and 0.56 of the width, and the gap between them is the street. The
  // lanterns come last, over the crowd.
  return [
    sky(sheet),
    range(sheet, { from: 0.55, to: 0.62, count: 2, rise: height * 0.16 }),
    village(sheet, height * 0.78, -40, width * 0.44, width * 0.27),
    village(sheet, height * 0.78, width * 0.56, width + 40, width * 0.27),
    paper(
      sheet,
      [
        [-20, height * 0.82],
        [width * 0.5, height * 0.79],
        [width + 20, height * 0.82],
      ],
      light.ink,
      mix(light.ink, light.accent, 0.3),
    ),
    people(sheet, width * 0.5, height * 0.87, width * 0.4, 14),
    rows.join(''),
  ].join('');
}

/** Rice terraces holding the sky in their water. */
export function terraces(sheet: Sheet): string {
  const { width, height, light } = sheet;
  const steps = 15;
  const slopes = Array.from({ length: steps }, (_, step) => {
    const share = step / (steps - 1);
    // The exponent above 1 packs the far steps closely and widens the near ones: step 0 lies at
    // 0.44 of the height, step 7 at about 0.68, and step 14 at 1.02, past the lower edge.
    const y = height * (0.44 + share ** 1.25 * 0.58);
    const line = ridgeLine(sheet, { y, rise: height * (0.05 + 0.05 * share), color: '', hills: 2.2, octaves: 2 });
    // Cycles through shares 0, 0.5 and 1, so neighbouring ponds always differ in their mix.
    const pond = mix(light.sky[1], light.sky[2], (step % 3) / 2);
    const bank = mix(mix(light.far, light.near, 0.3 + share * 0.6), '#6f8f4f', 0.2);
    const shine = (0.34 + 0.14 * sheet.sway(step * 0.13)).toFixed(2);
    // The pond starts 7 to 17 below the crest, which leaves a strip of bank showing, and the next
    // step covers its lower part. The glint follows 14 points of the crest from a start that
    // shifts with the step. The latest start is 44, so a full glint on every step needs at least
    // 58 points.
    return `${paper(sheet, line, bank)}<path d="M${at(...line.map(([x, top]): [number, number] => [x, top + 7 + share * 10]))}L${at([width + 20, y + height * 0.07], [-20, y + height * 0.07])}Z" fill="${pond}"/>
<path d="M${at(...line.slice(20 + ((step * 7) % 25), 34 + ((step * 7) % 25)).map(([x, top]): [number, number] => [x, top + 14 + share * 14]))}" fill="none" stroke="#fff" stroke-width="${(2 + share * 3).toFixed(1)}" stroke-linecap="round" opacity="${shine}"/>`;
  }).join('');
  return [
    sky(sheet),
    sun(sheet, width * sheet.pick(0.24, 0.7), height * 0.17, width * 0.055),
    range(sheet, { from: 0.38, to: 0.48, count: 3, rise: height * 0.2 }),
    slopes,
    mist(sheet, height * 0.5, 0.7, 1),
    mist(sheet, height * 0.66, 0.35, 2),
    house(sheet, width * 0.82, height * 0.63, width * 0.1, 1),
    pine(sheet, width * 0.89, height * 0.645, width * 0.15),
    farmer(sheet, width * 0.3, height * 0.82, width * 0.075),
  ].join('');
}

/** Somebody with a carrying pole. */
function farmer(sheet: Sheet, x: number, y: number, size: number): string {
  const { ink, accent } = sheet.light;
  // Feet stand at y, and the body rises 0.8 of the size. The loads hang outside the body at both
  // ends of the pole, so the figure spans a full size to either side of x.
  return `<path d="M${at([x - size * 0.16, y])}l${size * 0.05} ${-size * 0.8}h${size * 0.22}l${size * 0.05} ${size * 0.8}z" fill="${ink}"/>
<path d="M${at([x - size * 0.3, y - size * 0.86])}h${size * 0.6}l${-size * 0.3} ${-size * 0.26}z" fill="${accent}"/>
<path d="M${at([x - size * 0.8, y - size * 0.62])}Q${at([x, y - size * 0.86], [x + size * 0.8, y - size * 0.62])}" fill="none" stroke="${ink}" stroke-width="3"/>
<path d="M${at([x - size * 0.8, y - size * 0.62])}v${size * 0.3}M${at([x + size * 0.8, y - size * 0.62])}v${size * 0.3}" stroke="${ink}" stroke-width="2"/>
<path d="M${at([x - size, y - size * 0.32])}h${size * 0.4}l${-size * 0.06} ${size * 0.24}h${-size * 0.28}zM${at([x + size * 0.6, y - size * 0.32])}h${size * 0.4}l${-size * 0.06} ${size * 0.24}h${-size * 0.28}z" fill="${ink}"/>`;
}

/** Rows of tea bushes over round hills. */
export function teaHills(sheet: Sheet): string {
  const { width, height, light } = sheet;
  // The far hill comes first. The hills stay separate strings so that the house and the pine can
  // be slipped in behind the two nearer ones.
  const hills = [0.58, 0.72, 0.9].map((foot, hill) => {
    const line = ridgeLine(sheet, { y: height * foot, rise: height * 0.22, color: '', hills: 1.6, octaves: 1 });
    const color = mix(mix(light.far, light.near, 0.45 + hill * 0.25), '#5f7f45', 0.35);
    const rows = Array.from({ length: 16 }, (_, row) => {
      // Rows lie farther apart on nearer hills: the last row drops 209 on the first hill and 359
      // on the third.
      const drop = 14 + row * (13 + hill * 5);
      // Every third crest point is enough for a smooth row. The sine loosens the rows from the
      // exact crest, and the dashes break them into bushes.
      return `<path d="M${at(...line.filter((_, index) => index % 3 === 0).map(([x, y]): [number, number] => [x + row * 5, y + drop + Math.sin(x * 0.011 + hill) * 10]))}" fill="none" stroke="${mix(color, row % 2 ? light.mist : light.ink, 0.22)}" stroke-width="${7 + hill * 3}" stroke-linecap="round" stroke-dasharray="${9 + hill * 4} 4"/>`;
    }).join('');
    // The rows sink below the crest and lean to the right, so they are trimmed to the same crest
    // closed along the bottom of the sheet.
    const clip = `<path d="M${at(...line)}L${at([width + 20, height], [-20, height])}Z"/>`;
    return paper(sheet, line, color) + sheet.inside(clip, rows) + mist(sheet, height * (foot - 0.02), 0.3, hill);
  });
  return [
    sky(sheet),
    sun(sheet, width * 0.7, height * 0.18, width * 0.05),
    range(sheet, { from: 0.4, to: 0.48, count: 3, rise: height * 0.24 }),
    hills[0],
    house(sheet, width * 0.28, height * 0.53, width * 0.12, 1),
    pine(sheet, width * 0.19, height * 0.54, width * 0.2),
    hills.slice(1).join(''),
    people(sheet, width * 0.66, height * 0.79, width * 0.1, 3),
    birds(sheet, width * 0.4, height * 0.18, 4),
  ].join('');
}

/** Cave dwellings cut into loess, red paper in their windows. */
export function caveVillage(sheet: Sheet): string {
  const { width, height, light } = sheet;
  const earth = mix(light.far, '#c99a5b', 0.55);
  const rows = [0.56, 0.73, 0.93].map((foot, row) => {
    const y = height * foot;
    const size = width * (0.1 + row * 0.045);
    // The crest lies 1.25 sizes above the foot. A cave is 0.92 high, 0.5 of wall and 0.42 of
    // vault, so about a third of a size of earth remains above it before the ridge rises or dips.
    const line = ridgeLine(sheet, { y: y - size * 1.25, rise: height * 0.05, color: '', hills: 3, octaves: 3 });
    const color = mix(earth, light.ink, row * 0.1);
    const arches = Array.from({ length: Math.ceil(width / (size * 1.5)) }, (_, index) => {
      // Caves stand 1.5 sizes apart, and the middle row moves over by half a size so that its
      // doors do not line up with the others.
      const x = (index + 0.55) * size * 1.5 + (row % 2) * size * 0.5;
      const half = size * 0.42;
      const arch = `M${at([x - half, y])}v${-size * 0.5}A${half} ${half} 0 0 1 ${at([x + half, y - size * 0.5])}V${y}Z`;
      const flower = `<path d="M${at([x, y - size * 0.78])}l${size * 0.1} ${size * 0.1}l${-size * 0.1} ${size * 0.1}l${-size * 0.1} ${-size * 0.1}z" fill="${light.accent}"/>`;
      // The layers matter: dark hollow, lit window in the vault, paper diamond on it, and last the
      // door, set right of the centre.
      return `<path d="${arch}" fill="${mix(color, light.ink, 0.62)}"/><path d="M${at([x - half * 0.8, y - size * 0.5])}A${half * 0.8} ${half * 0.8} 0 0 1 ${at([x + half * 0.8, y - size * 0.5])}Z" fill="${mix(light.glow, '#f3c987', 0.6)}" opacity=".92"/>${flower}<rect x="${x + half * 0.14}" y="${y - size * 0.44}" width="${half * 0.6}" height="${size * 0.44}" fill="${light.accent}"/>`;
    }).join('');
    return paper(sheet, line, color, mix(color, light.mist, 0.14)) + arches;
  });
  // The rows go in from far to near, so the earth of a nearer bank covers whatever of the one
  // behind reaches below its crest.
  return [
    sky(sheet),
    sun(sheet, width * 0.25, height * 0.16, width * 0.06),
    range(sheet, { from: 0.36, to: 0.46, count: 3, rise: height * 0.16, hills: 5 }),
    ...rows,
    people(sheet, width * 0.5, height * 0.95, width * 0.16, 4),
  ].join('');
}
