/*
 * Builds three festival pictures as strings of SVG elements, without the enclosing svg element.
 * Each exported function takes its dimensions and palette from the sheet, prepares its moving and
 * detailed pieces as strings, and joins them in a final array. The order of that array is the
 * painting order: the sky comes first, the landscape follows, and later entries cover earlier
 * ones. Movement comes from the sheet's phase and sway values, so a function draws one moment per
 * call and keeps no state of its own.
 */
import { village } from '../houses.ts';
import { birds, mist, paper, range, ridge, sky, sun } from '../land.ts';
import { at, mix, type Point, type Sheet } from '../Sheet.ts';

/** Molten iron thrown against the wall: a tree of sparks. */
export function ironFlowers(sheet: Sheet): string {
  const { width, height, light } = sheet;
  const [x, y] = [width * sheet.pick(0.46, 0.56), height * 0.3];
  const reach = Math.min(width, height) * 0.62;
  const sparks = Array.from({ length: 260 }, (_, index) => {
    // SVG's y axis points down, so negative angles throw upwards. The range covers the upper half
    // circle plus about 14 degrees below the horizontal on either side.
    const angle = sheet.between(-Math.PI * 1.08, Math.PI * 0.08);
    // Every third spark, starting with index 0, gets 0.55 of its drawn speed, which fills the
    // heart of the tree as well as its rim.
    const speed = reach * sheet.between(0.25, 1) * (index % 3 ? 1 : 0.55);
    // Phase is multiplied by 1 or 2, both whole numbers, so with the same random draws a phase
    // advance of exactly 1 returns each spark to its starting age. A fractional multiplier would
    // make the loop jump.
    const age = (sheet.random() + sheet.phase * (1 + (index % 2))) % 1;
    // Time runs from 0 at the burst to 1 at the end of a spark's life. The linear term carries it
    // outwards, flattened to 0.62 vertically, and the squared term pulls it down. A spark thrown
    // straight up at full reach ends 0.95 - 0.62 = 0.33 of reach below the burst.
    const place = (time: number): Point => [
      x + Math.cos(angle) * speed * time,
      y + Math.sin(angle) * speed * time * 0.62 + reach * 0.95 * time * time,
    ];
    // Opacity is 0 at both ends of life, which hides the jump when age wraps from 1 to 0. It
    // climbs over the first sixth, then decays: age 0.5 gives 1 * 0.5 ** 0.6, about 0.66.
    const fade = Math.min(1, age * 6) * (1 - age) ** 0.6;
    const color = mix('#fff2c2', index % 4 ? '#f2a53a' : '#e2582a', age);
    // The streak runs from where the spark was 0.13 earlier to where it is now, bending by way of
    // 0.06 earlier. Clamping at 0 keeps a newborn spark's tail at the burst instead of behind it.
    return `<path d="M${at(place(Math.max(0, age - 0.13)))}Q${at(place(Math.max(0, age - 0.06)), place(age))}" stroke="${color}" stroke-width="${(1.4 + 3.4 * (1 - age)).toFixed(1)}" opacity="${fade.toFixed(2)}"/>`;
  });
  const wall = height * 0.66;
  // Each tooth fills half of its twelfth of the width, so gaps and teeth are equal. Starting 2
  // units below the wall's top edge makes them overlap it, leaving no seam once both share one
  // path.
  const teeth = Array.from({ length: 12 }, (_, index) => {
    const left = (index / 12) * width;
    return `M${at([left, wall + 2])}v${-height * 0.045}h${width / 24}v${height * 0.045}z`;
  }).join('');
  const glow = sheet.halo(
    { color: '#ffd27a', opacity: 0.85 },
    { color: '#e2703f', opacity: 0.3 },
    { color: '#e2703f', opacity: 0 },
  );
  const stone = mix(light.ink, '#8a4a2c', 0.3);
  const size = height * 0.15;
  // The feet stand at 0.94 of the height, just under the ground's crest at about 0.935, and both
  // use the same dark fill, so figure and ground merge.
  const [px, py] = [x + width * 0.02, height * 0.94];
  const thrower = `<path d="M${at([px - size * 0.3, py])}l${size * 0.08} ${-size * 0.6}q${size * 0.2} ${-size * 0.3} ${size * 0.42} 0l${size * 0.1} ${size * 0.6}z" fill="#140f10"/><circle cx="${px}" cy="${py - size * 0.86}" r="${size * 0.12}" fill="#140f10"/><path d="M${at([px - size * 0.34, py - size * 0.9])}h${size * 0.68}l${-size * 0.34} ${-size * 0.2}z" fill="#140f10"/><path d="M${at([px + size * 0.1, py - size * 0.6], [px + size * 0.52, py - size * 1.1], [px + size * 0.7, py - size * 1.5])}" fill="none" stroke="#140f10" stroke-width="${size * 0.075}" stroke-linecap="round"/><circle cx="${px + size * 0.72}" cy="${py - size * 1.54}" r="${size * 0.08}" fill="#ffd27a"/>`;
  return [
    sky(sheet),
    range(sheet, { from: 0.56, to: 0.62, count: 2, rise: height * 0.16 }),
    `<path d="${teeth}M0 ${wall}H${width}V${height}H0z" fill="${sheet.wash(stone, light.ink)}"/>`,
    `<ellipse cx="${x}" cy="${y + reach * 0.12}" rx="${(reach * (1 + 0.06 * sheet.sway(0, 3))).toFixed(1)}" ry="${reach * 0.9}" fill="${glow}"/>`,
    `<g fill="none" stroke-linecap="round">${sparks.join('')}</g>`,
    `<path d="M${at([-10, height * 0.95])}Q${at([width * 0.5, height * 0.92], [width + 10, height * 0.95])}V${height + 10}H-10Z" fill="#140f10"/>`,
    thrower,
  ].join('');
}

/** A carp of paper and light, carried above the roofs. */
export function fishLantern(sheet: Sheet): string {
  const { width, height, light } = sheet;
  // The fish is drawn in fixed units around its own centre; this factor fits them to whichever
  // side is tighter, and 1000 by 900 gives 1.
  const size = Math.min(width / 1000, height / 900);
  const tail = sheet.sway(0.1, 2) * 9;
  // Four rows of eleven, with odd rows shifted by 19, half the column step of 38. Index 12 is
  // column 1, row 1, and starts at x -113, y -26.
  const scales = Array.from({ length: 44 }, (_, index) => {
    const [column, row] = [index % 11, Math.floor(index / 11)];
    return `<path d="M${-170 + column * 38 + (row % 2) * 19} ${-66 + row * 40}a24 24 0 0 1 0 44" fill="none" stroke="#fff0c8" stroke-width="4" opacity=".75"/>`;
  }).join('');
  // One outline serves both the painted body and the shape given to sheet.inside for the scales,
  // so the two stay aligned when it is edited.
  const body =
    'M-330 10C-260 -120 -60 -150 110 -104C180 -84 232 -46 262 0C232 50 170 92 100 108C-70 146 -250 120 -330 10Z';
  const glow = sheet.halo({ color: light.accent, opacity: 0.62 }, { color: light.accent, opacity: 0 });
  const paint = sheet.halo('#ffe6a0', '#f2a04a', mix(light.accent, '#d8432a', 0.5));
  // The tail turns about x 200, inside the body, whose end lies at 262. Because the body is
  // painted afterwards, it covers the joint while the tail swings.
  const fish = `<circle r="560" fill="${glow}"/><g transform="rotate(${tail.toFixed(2)} 200 0)"><path d="M226 0C300 -40 340 -130 430 -150C400 -70 404 -30 440 10C400 40 410 90 430 160C340 130 300 50 226 0Z" fill="${mix(light.accent, '#f2a04a', 0.4)}"/><path d="M260 0L410 -110M264 4L418 8M260 8L410 118" stroke="#fff0c8" stroke-width="4" opacity=".7"/></g>
<path d="M-80 -128C-40 -220 90 -220 150 -92Z" fill="${mix(light.accent, '#f2a04a', 0.3)}"/><path d="M-60 124C-30 190 50 190 80 112ZM-210 84C-190 150 -130 160 -110 116Z" fill="${mix(light.accent, '#f2a04a', 0.3)}"/><path d="${body}" fill="${paint}"/>${sheet.inside(`<path d="${body}"/>`, scales)}
<path d="M-200 -84C-160 -30 -160 50 -196 96" fill="none" stroke="${light.accent}" stroke-width="9"/><circle cx="-244" cy="-26" r="27" fill="#fff8e2"/><circle cx="-250" cy="-26" r="14" fill="#1a1210"/><path d="M-328 12q34 14 64 8" fill="none" stroke="#7b241c" stroke-width="7" stroke-linecap="round"/><path d="M-318 -8C-360 -30 -380 -20 -392 0M-318 22C-356 30 -372 46 -380 66" fill="none" stroke="#f2a04a" stroke-width="6"/>`;
  // The poles and the fish both take this height, so they rise and fall together.
  const y = height * 0.38 + sheet.sway() * height * 0.014;
  const bearers = [-230, -110, 20, 140].map((place, index) => {
    // Offsets scale with the fish, not the sheet's width, which keeps the bearers beneath it. On a
    // 1000 by 900 sheet, -230 lands at 500 - 264.5 = 235.5.
    const x = width / 2 + place * size * 1.15;
    const foot = height * 0.93;
    const head = height * 0.082;
    return `<path d="M${at([x, y + 90 * size], [x, foot - head * 0.8])}" stroke="#3a2416" stroke-width="6"/><path d="M${at([x - head * 0.42, foot + 40])}q0 ${-head * 1.5} ${head * 0.42} ${-head * 1.5}t${head * 0.42} ${head * 1.5}z" fill="${index % 2 ? mix(light.ink, light.accent, 0.5) : light.ink}"/><circle cx="${x}" cy="${foot - head * 0.92}" r="${head * 0.24}" fill="${light.ink}"/>`;
  });
  return [
    sky(sheet),
    range(sheet, { from: 0.54, to: 0.62, count: 2, rise: height * 0.18 }),
    village(sheet, height * 0.84, -40, width * 0.34, width * 0.24),
    village(sheet, height * 0.84, width * 0.66, width + 40, width * 0.24),
    paper(
      sheet,
      [
        [-20, height * 0.86],
        [width * 0.5, height * 0.84],
        [width + 20, height * 0.86],
      ],
      mix(light.ink, light.accent, 0.22),
      light.ink,
    ),
    bearers.join(''),
    `<g transform="translate(${width / 2} ${y.toFixed(1)}) scale(${(size * 1.05).toFixed(3)}) rotate(${(sheet.sway(0.3) * 3).toFixed(2)})">${fish}</g>`,
  ].join('');
}

/** A horse-headed fiddle before the evening hills. */
export function fiddle(sheet: Sheet): string {
  const { width, height, light } = sheet;
  // Scale follows height alone, so a wider sheet adds landscape around the fiddle without
  // enlarging it.
  const size = height / 1000;
  const grass = mix(light.near, '#7f9a55', 0.35);
  const [wood, dark] = ['#8a4a26', '#2a1a14'];
  // Measured in the fiddle's own units, hence the multiplication by size when the bow is placed.
  const bow = sheet.sway(0.1, 2) * 60;
  // The origin is the middle of the body's lower edge and y grows more negative towards the carved
  // head, so the 7 degree tilt pivots at the base.
  const instrument = `<g transform="translate(${width * 0.5} ${height * 0.96}) scale(${size.toFixed(3)}) rotate(7)">
<path d="M-17 -330L-12 -770H12L17 -330Z" fill="${dark}"/><path d="M-14 -760C-20 -800 -6 -830 -14 -866C-30 -860 -56 -838 -84 -824C-100 -816 -108 -832 -98 -846C-76 -880 -44 -918 -6 -926L-10 -958L14 -926C50 -900 50 -820 20 -760Z" fill="${wood}"/><path d="M8 -926C40 -900 44 -830 18 -766" fill="none" stroke="${dark}" stroke-width="13" stroke-dasharray="15 6"/><circle cx="-40" cy="-880" r="5" fill="${dark}"/>
<path d="M-62 -716h124M-62 -676h124" stroke="${wood}" stroke-width="17" stroke-linecap="round"/>
<path d="M-126 -350H126L168 0H-168Z" fill="${sheet.wash(mix(wood, '#e0a060', 0.35), wood)}"/><path d="M-126 -350H126L168 0H-168Z" fill="none" stroke="${dark}" stroke-width="11"/><path d="M-108 -330H108L146 -20H-146Z" fill="none" stroke="#e8c078" stroke-width="4" stroke-dasharray="12 7"/>
<path d="M-72 -216c-18 24 12 44 -6 76M72 -216c18 24 -12 44 6 76" fill="none" stroke="${dark}" stroke-width="11" stroke-linecap="round"/><path d="M-34 -66h68l-8 -22h-52z" fill="#e8d3a8"/>
<path d="M-6 -720L-13 -76M6 -680L13 -76" stroke="#f6ead0" stroke-width="4"/></g>`;
  // At 0.73 of the height the bow sits 230 units above the base, within the 350 unit tall body.
  // Sway moves it sideways only, and it is painted last so that it crosses over the strings.
  const bowLine = `<g transform="translate(${(width * 0.5 + bow * size).toFixed(1)} ${height * 0.73}) scale(${size.toFixed(3)}) rotate(-8)"><path d="M-300 0Q0 -74 320 -6" fill="none" stroke="${wood}" stroke-width="13" stroke-linecap="round"/><path d="M-300 0L320 -6" stroke="#f6ead0" stroke-width="5"/></g>`;
  return [
    sky(sheet),
    sun(sheet, width * 0.5, height * 0.34, Math.min(width, height) * 0.17),
    range(sheet, { from: 0.58, to: 0.7, count: 3, rise: height * 0.14, hills: 2, octaves: 2 }),
    birds(sheet, width * 0.2, height * 0.2, 5),
    ridge(sheet, { y: height * 0.86, rise: height * 0.08, hills: 1.3, octaves: 1, color: grass }),
    mist(sheet, height * 0.7, 0.3, 2),
    instrument,
    bowLine,
  ].join('');
}
