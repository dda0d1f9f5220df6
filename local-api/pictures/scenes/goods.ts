/*
 * Composes still lifes as strings of SVG markup on a 1200 by 900 canvas. A scene builds its
 * objects around their own origin, moves and scales them with placed, and hands them to onTable,
 * which puts wall, light and table behind them; bracelet paints its own backdrop instead. SVG
 * paints in document order, so the order of the strings decides what covers what. Colours and
 * chance come from the sheet passed through: a value drawn once and reused keeps parts alike,
 * while a function called again draws afresh.
 */
import { mix, type Sheet } from '../Sheet.ts';
import { box, faint, line, oval, placed, shape, times } from '../shapes.ts';
import {
  basket,
  bowl,
  CREAM,
  INDIGO,
  lozenges,
  shadow,
  sprig,
  steam,
  teapot,
  tiedFlower,
  vase,
  vessel,
} from '../things.ts';

/** Things for sale, on a table before a wall. These are painted 1200 by 900, and what matters keeps to the middle. */

function onTable(sheet: Sheet, ...things: string[]): string {
  // The things are arguments, so their markup is built, and their draws from the sheet are made,
  // before this body picks the wood and the disc.
  const { sky, near, glow, isDark } = sheet.light;
  const wall = isDark ? mix(sky[0], near, 0.4) : mix(sky[1], CREAM, 0.45);
  const wood = mix(sheet.pick('#8a623c', '#6d4a2e', '#a07a4e'), near, 0.18);
  // With a radius of 300 the disc keeps between 220 and 1000 across. Its foot at 680 lies below
  // the table edge at 620 and is hidden by the table, which is painted after it.
  const discX = sheet.between(520, 700);
  const beam = sheet.wash({ color: '#fff6df', opacity: isDark ? 0.1 : 0.5 }, { color: '#fff6df', opacity: 0 });
  return [
    box(0, 0, 1200, 900, sheet.wash(wall, mix(wall, near, 0.32))),
    oval(discX, 380, 300, 300, mix(wall, isDark ? glow : '#ffffff', 0.2), faint(0.8)),
    times(3, (index) => shape(`M${index * 130 - 60} 0h100l380 640h-130z`, beam)),
    box(0, 620, 1200, 280, sheet.wash(wood, mix(wood, '#1a0f08', 0.4))),
    times(9, (index) =>
      line(`M-20 ${640 + index * 30}q600 ${sheet.between(-22, 22).toFixed()} 1240 0`, '#1a0f08', 1.5, faint(0.13)),
    ),
    line('M0 620H1200', mix(wood, '#ffffff', 0.4), 3),
    ...things,
  ].join('');
}

const seal = (color: string) =>
  box(-22, -22, 44, 44, color, 4) + line('M-11-10H11M-11 0H11M0-12V12M-11 11H11', CREAM, 3);

/**
 * The cloth widens from 600 at y 650 to 820 at the lower edge, so it seems to lie flat. The
 * flowers run from x 290 to 908 at y 852, where the cloth reaches from about 211 to 989.
 */
const runner = () =>
  shape('M300 650H900L1010 900H190Z', INDIGO) + times(7, (index) => tiedFlower(290 + index * 103, 852, 0.9));

export function teaCake(sheet: Sheet): string {
  const leaves = times(260, () => {
    const leaf = line(
      `M-12 0Q0 ${sheet.between(-9, 9).toFixed()} 14 0`,
      sheet.pick('#6b6a36', '#2c2a18', '#a8965a', '#4a4524'),
      5,
    );
    // The square root spreads the leaves evenly: a draw of 0.25 lands at radius 82.5, half of 165,
    // so a quarter of the leaves fall on a quarter of the area. Without it they would crowd the
    // middle. The outer call then turns the moved leaf about the centre of the cake.
    return placed(
      0,
      0,
      1,
      placed(0, -165 * Math.sqrt(sheet.random()), 1, leaf, sheet.between(0, 180)),
      sheet.between(0, 360),
    );
  });
  const wrapped = [
    oval(0, 0, 200, 200, CREAM),
    times(26, (fold) => placed(0, 0, 1, line('M0-198Q14-170 4-148', '#bfae8c', 2), fold * 13.85)),
    oval(0, 0, 132, 132, 'none', `stroke="${sheet.light.accent}" stroke-width="5"`),
    shape('M-104 50L-44-46-6 8 36-70 104 50Z', '#4d6b48'),
    oval(-66, -66, 17, 17, sheet.light.accent),
    placed(0, 88, 0.8, seal(sheet.light.accent)),
  ].join('');
  return onTable(
    sheet,
    placed(470, 700, 1, shadow(190)) + placed(470, 500, 1, wrapped, -6),
    placed(760, 750, 1, shadow(170)) +
      placed(
        760,
        575,
        1,
        oval(0, 0, 178, 178, '#38341d') + leaves + box(-34, -40, 68, 80, CREAM, 2) + seal('#4d6b48'),
        8,
      ),
    placed(370, 830, 0.75, bowl(sheet, '#a9c2b2', '#b5651d') + placed(0, -120, 1, steam())),
    placed(560, 850, 0.7, sprig(sheet, '#4d6b48'), 78),
  );
}

export function jars(sheet: Sheet): string {
  const content = sheet.light.isDark ? '#b0452a' : '#d9962b';
  // The foot stands at y 0, so placed takes the spot on the table. The cloth comes after the
  // vessel because it has to cover the neck, which ends at -226 under a cloth reaching from -246
  // to -174.
  const jar = (cloth: string) =>
    [
      shadow(96),
      vessel(
        sheet,
        'M-70 0Q-92 0-92-26V-160Q-92-190-58-204V-226H58V-204Q92-190 92-160V-26Q92 0 70 0Z',
        content,
        box(-95, -230, 190, 52, '#fff3d0', 0, faint(0.5)),
      ),
      box(-42, -140, 84, 104, CREAM, 3) + placed(0, -88, 1, seal(sheet.light.accent)),
      shape('M-60-246H60L66-214 92-180 46-192 14-174-22-192-88-178-66-214Z', cloth),
      line('M-64-214H64M20-214q22 30 8 52M20-214q34 16 42 44', '#d8bd8a', 5),
    ].join('');
  return onTable(
    sheet,
    placed(900, 690, 1, vase(sheet, '#a9c2b2')),
    placed(380, 720, 1.2, jar(sheet.light.accent)),
    placed(620, 790, 1.7, jar(INDIGO)),
    placed(860, 840, 0.8, bowl(sheet, CREAM, content)),
  );
}

export function riceSack(sheet: Sheet): string {
  // Picked once, so that the sack and the bowl hold the same grain.
  const grain = sheet.pick('#f3ead2', '#a5563c');
  const heap = (reach: number) => {
    const mound = shape(`M${-reach} 0Q0 ${-reach * 1.1} ${reach} 0Q0 ${reach * 0.3} ${-reach} 0Z`, grain);
    // The grains are scattered over a rectangle that is larger than the curved mound, so some fall
    // outside it and have to be trimmed to the mound afterwards. A reach of 96 gives 192 grains.
    const grains = times(reach * 2, () =>
      placed(
        sheet.between(-reach, reach),
        sheet.between(-0.6, 0.2) * reach,
        1,
        oval(0, 0, 4.5, 2, mix(grain, sheet.pick('#ffffff', '#6d4a2e'), 0.35)),
        sheet.between(0, 180),
      ),
    );
    return mound + sheet.inside(mound, grains);
  };
  // Odd grains sit 14 lower and lean by 20 instead of 70 degrees, so the two sides of the stalk
  // alternate. The sine lifts them from y -160 to about -238 and lets them droop towards the tip.
  const ear =
    line('M0 0Q0-250 110-230', '#b9953f', 3) +
    times(16, (index) =>
      placed(
        10 + index * 6.6,
        -160 - 78 * Math.sin(index / 7.5) + (index % 2) * 14,
        1,
        oval(0, 0, 5, 11, '#dcb95c'),
        index % 2 ? 20 : 70,
      ),
    );
  const sack = vessel(
    sheet,
    'M-96 0Q-132-10-122-90T-100-196H100Q112-170 122-90T96 0Z',
    '#cdb48a',
    box(-140, -58, 280, 34, INDIGO) + lozenges(-135, -41, 280, 14, CREAM, INDIGO),
  );
  // The ears go first, turned from -8 to 20 degrees, so that the sack hides the feet of their
  // stalks. The thick rim line follows the heap and covers its lower edge.
  return onTable(
    sheet,
    times(5, (index) => placed(690, 720, 1.7, ear, index * 7 - 8)),
    placed(
      520,
      770,
      1.7,
      shadow(130) +
        sack +
        placed(0, -204, 1, heap(96)) +
        line('M-100-198Q0-168 100-198', '#e2cfa8', 26) +
        placed(0, -112, 1.1, seal(sheet.light.accent), 45),
    ),
    placed(830, 830, 1.15, bowl(sheet, '#2f4f66', grain) + placed(0, -95, 1, heap(90))),
  );
}

/** A heap of five, four and three. */
const heapOf = (sheet: Sheet, one: () => string) =>
  [3, 4, 5]
    .map((count, row) =>
      times(count, (index) =>
        placed((index - (count - 1) / 2) * 55, row * 34 - 70, sheet.between(0.9, 1.1), one(), sheet.between(-32, 32)),
      ),
    )
    .join('');

export function mushrooms(sheet: Sheet): string {
  // Handed to heapOf as a function and not as finished markup, so each of the twelve in the basket
  // picks its own cap.
  const mushroom = () => {
    const cap = sheet.pick('#7a4a2a', '#96602f', '#b07a3c', '#5e3a24');
    return (
      shape('M-10-14L-15 34Q0 44 15 34L10-14Z', '#eadcbd') +
      oval(0, -12, 35, 8, '#d6bf94') +
      shape('M-37-13C-34-54 34-54 37-13Q0-22-37-13Z', cap) +
      line('M-22-28Q-14-38-2-39', '#fff', 3, faint(0.3))
    );
  };
  return onTable(
    sheet,
    placed(760, 600, 1.3, sprig(sheet, '#3f5f44'), 28),
    placed(590, 770, 2, basket(sheet, heapOf(sheet, mushroom))),
    placed(300, 800, 1.8, mushroom(), -70) + placed(880, 810, 2, mushroom(), 64),
  );
}

export function fruit(sheet: Sheet): string {
  // Picked outside the function below, so the fruits share one colour, while the darker tone mixed
  // in differs from call to call.
  const color = sheet.pick('#e58a2a', '#d2532f', '#dcae3a');
  const one = () =>
    oval(0, 0, 33, 30, mix(color, '#8a2a14', sheet.between(0, 0.28))) +
    oval(-9, -8, 17, 14, '#fff3c8', faint(0.22)) +
    shape('M0-27C8-48 26-46 34-42C26-28 12-24 0-27Z', '#4d6b48') +
    oval(0, -26, 3, 3, '#3b2416');
  return onTable(
    sheet,
    runner(),
    placed(590, 770, 2, basket(sheet, heapOf(sheet, one))),
    placed(850, 830, 1, shadow(60)) + placed(850, 772, 2, one(), 20),
  );
}

export function driedMeat(sheet: Sheet): string {
  // The length counts down from the string, and the tip curves about 11 further. The longest, 380,
  // hangs from 170 and so ends near 561, clear of the table edge at 620.
  const strip = (length: number) =>
    shape(
      `M-20 0H20Q44 ${length / 2} 28 ${length}Q0 ${length + 22}-30 ${length}Q-40 ${length / 2}-20 0Z`,
      sheet.pick('#7a2e1e', '#63271b', '#8d3d22'),
    ) +
    line(
      `M-6 16Q-18 ${length / 2}-10 ${length - 8}M10 24Q22 ${length / 2} 13 ${length - 18}`,
      '#e8c898',
      6,
      faint(0.75),
    );
  const slice = oval(0, 0, 62, 26, '#a8402c') + line('M-52-8Q0-30 52-8M-36 6Q0-6 40 8', '#f1d9b4', 6);
  return onTable(
    sheet,
    box(0, 96, 1200, 20, '#b9955a', 10),
    times(6, (index) =>
      placed(
        290 + index * 124,
        170,
        1,
        line('M0-74V6', '#d8bd8a', 5) + strip(Math.round(sheet.between(280, 380))),
        sheet.between(-3, 3),
      ),
    ),
    oval(612, 790, 310, 76, '#1a0f08', faint(0.25)) + oval(600, 768, 306, 80, '#d3ae74'),
    times(7, (index) => placed(420 + index * 60, 764, 1.15, slice, -38)),
  );
}

export function foldedCloth(sheet: Sheet): string {
  // Index 0 is the bottom cloth, and painting runs upward from there. The foot rises by 80 and the
  // scale falls by 0.035 a step, so index 4 lies at y 470 at 0.86 of the full size.
  const fold = (index: number) => {
    const color = [INDIGO, CREAM, '#3d6a8f', sheet.light.accent, '#1a3150'][index] ?? INDIGO;
    // Painted as the cloth and used again as the bounds of its pattern, so that flowers and
    // lozenges stop at the rounded corners.
    const piece = box(-280, -84, 560, 84, color, 36);
    const pattern =
      index % 2
        ? lozenges(-280, -46, 560, 20, index === 1 ? INDIGO : CREAM, color)
        : times(7, (flower) => tiedFlower(flower * 84 - 250, -44, 0.95));
    return placed(
      590 + sheet.between(-22, 22),
      790 - index * 80,
      1 - index * 0.035,
      piece + sheet.inside(piece, pattern + box(-280, -16, 560, 16, '#000', 0, faint(0.18))),
    );
  };
  return onTable(
    sheet,
    placed(970, 690, 1.1, vase(sheet, '#c9b08a')),
    placed(590, 790, 1, shadow(310)),
    times(5, fold),
  );
}

export function bracelet(sheet: Sheet): string {
  const silver = sheet.wash('#ffffff', '#a9b2b8', '#eef1f2', '#7d878e');
  // Thirty marks at 12 degrees close the circle, and five bells hang below from -26 to 26 degrees.
  // The band is 40 wide on a radius of 150, so it ends at 170, where the bell cords start.
  const ring = [
    oval(0, 0, 150, 150, 'none', `stroke="${silver}" stroke-width="40"`),
    times(30, (mark) =>
      placed(0, 0, 1, line('M-7-164Q9-150-7-136', '#59636b', 2.5) + oval(9, -150, 2.5, 2.5, '#59636b'), mark * 12),
    ),
    times(5, (bell) =>
      placed(0, 0, 1, line('M0 170V196', '#c9d0d4', 3) + oval(0, 208, 12, 14, silver), bell * 13 - 26),
    ),
  ].join('');
  // The dark ring beneath the large bracelet is its shadow: a radius of 188 is 150 at the scale of
  // 1.25, moved by 10 and 16.
  return [
    box(0, 0, 1200, 900, sheet.halo(mix(INDIGO, sheet.light.near, 0.35), '#101d2e')),
    times(12, (index) =>
      line(`M${index * 130 - 200} -20q${sheet.between(120, 260).toFixed()} 460 120 940`, '#000', 34, faint(0.07)),
    ),
    lozenges(0, 60, 1200, 24, '#3d6a8f', CREAM) + lozenges(0, 840, 1200, 24, '#3d6a8f', CREAM),
    oval(510, 420, 188, 188, 'none', `stroke="#000" stroke-width="52" ${faint(0.25)}`),
    placed(500, 404, 1.25, ring, 14) + placed(740, 500, 1, ring, -18),
  ].join('');
}

export function lacquerBowls(sheet: Sheet): string {
  const [black, red, yellow] = ['#1c1412', '#b8321f', '#e5b23a'];
  // The parts are measured from the middle line y and keep their width of about 260 at any height.
  // The neck of the flask is far narrower, so the drawing relies on vessel to trim the band.
  const band = (y: number) =>
    box(-130, y - 19, 260, 38, red) +
    lozenges(-132, y, 264, 12, yellow, black) +
    line(`M-130 ${y - 23}h260M-130 ${y + 23}h260`, yellow, 2);
  const flask = vessel(
    sheet,
    'M-56 0L-24-44C-130-70-130-190-26-214L-14-290 0-322 14-290 26-214C130-190 130-70 24-44L56 0Z',
    black,
    band(-130) + band(-250) + band(-6),
  );
  return onTable(
    sheet,
    placed(600, 730, 1.7, shadow(80) + flask),
    placed(380, 810, 1.2, bowl(sheet, black, red, band(-50))),
    placed(820, 830, 1.05, bowl(sheet, black, red, band(-50))),
  );
}

export function teaSet(sheet: Sheet): string {
  const clay = sheet.pick('#9a5a3a', '#a8744c');
  const band = (y: number) => lozenges(-132, y, 264, 11, CREAM, clay);
  return onTable(
    sheet,
    runner(),
    placed(930, 670, 1, vase(sheet, '#a9c2b2')),
    placed(600, 740, 1.8, teapot(sheet, clay, band(-76))),
    placed(380, 820, 0.7, bowl(sheet, clay, '#c98a2e', band(-54)) + placed(0, -120, 1.2, steam())),
    placed(790, 830, 0.7, bowl(sheet, clay, '#c98a2e', band(-54))),
  );
}

export function shawl(sheet: Sheet): string {
  const { accent } = sheet.light;
  // Stripes are placed from the lower hem upward, so both ends of the shawl finish alike: at a
  // length of 500 they centre on 440, 330 and 220. A length under 314 would push the highest
  // stripe past the top edge.
  const end = (length: number, wool: string) =>
    box(-130, 0, 260, length, wool, 10) +
    times(12, (thread) => line(`M${thread * 22 - 121} 8V${length}`, '#000', 2, faint(0.06))) +
    [60, 170, 280]
      .map(
        (up, row) =>
          box(-130, length - up - 34, 260, 68, row === 1 ? INDIGO : accent) +
          lozenges(-130, length - up, 260, 26, CREAM, row === 1 ? accent : INDIGO),
      )
      .join('') +
    times(22, (thread) => line(`M${thread * 12 - 126} ${length}l${sheet.between(-5, 5).toFixed()} 48`, wool, 5));
  return onTable(
    sheet,
    placed(960, 720, 1.1, vase(sheet, '#a9c2b2')),
    box(250, 112, 700, 22, '#6d4a2e', 11),
    placed(690, 102, 1, end(500, '#cdb994')) + placed(510, 100, 1.05, end(590, '#eadcbd')),
  );
}

export function satchel(sheet: Sheet): string {
  const { accent } = sheet.light;
  const flower = (color: string) =>
    times(8, (petal) =>
      placed(
        0,
        0,
        1,
        shape('M0-10C-22-30-12-58 0-66C12-58 22-30 0-10Z', color) + line('M0-18V-52', CREAM, 2),
        petal * 45,
      ),
    ) + oval(0, 0, 12, 12, '#e5b23a');
  // The strap has to come first: its ends at -320 disappear behind the body, which starts at -340.
  const bag = [
    shadow(220),
    line('M-170-320C-190-700 190-700 170-320', accent, 24) +
      line('M-170-320C-190-700 190-700 170-320', CREAM, 4, 'stroke-dasharray="4 14"'),
    box(-200, -340, 400, 340, INDIGO, 34) +
      box(-200, -340, 400, 70, '#1a3150', 14) +
      lozenges(-198, -305, 390, 22, accent, CREAM),
    box(-176, -248, 352, 224, 'none', 18, `stroke="${CREAM}" stroke-width="3" stroke-dasharray="9 8"`),
    [-1, 1]
      .map(
        (side) =>
          placed(0, -110, 0.5, sprig(sheet, '#6f9a78'), side * 84 - 6) +
          placed(side * 118, -186, 0.52, flower('#e5b23a')),
      )
      .join(''),
    placed(0, -138, 1.25, flower(accent)),
  ].join('');
  return onTable(sheet, placed(950, 700, 1, vase(sheet, '#c9b08a')), placed(590, 780, 1.08, bag));
}
