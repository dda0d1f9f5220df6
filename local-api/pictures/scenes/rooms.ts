/*
 * Paints guest rooms, a courtyard and a tent camp as SVG strings on a 1200 by 900 canvas. The two
 * indoor scenes start from room, which lays the landscape of outlook into a window shape, and then
 * set furniture in front of it. All four scenes end in eitherWay, which may flip the finished
 * picture left to right. Positions are therefore written for one side only, and things that belong
 * together, such as a lamp above its cabinet, stay together.
 */
import { lamp, lantern, roof } from '../houses.ts';
import { birds, pine, range, ridge, sky, sun } from '../land.ts';
import { mix, type Sheet } from '../Sheet.ts';
import { box, faint, line, oval, placed, shape, times } from '../shapes.ts';
import { bowl, CREAM, INDIGO, lozenges, shadow, steam, teapot, tiedFlower, vase } from '../things.ts';

/** Where guests sleep and sit. These are painted 1200 by 900. */

const TIMBER = '#5d3f28';

/**
 * The sun's centre stays within 180 of the middle at y 220, so it is at most about 216 from the
 * centre of the round window, whose radius is 250. It therefore shows there as well as in the wide
 * window.
 */
const outlook = (sheet: Sheet) =>
  sky(sheet) +
  sun(sheet, sheet.between(420, 780), 220, 38) +
  range(sheet, { from: 0.44, to: 0.62, count: 4, rise: 190 }) +
  birds(sheet, 620, 200, 4);

/** Wall, beam and floor; `opening` is cut out of the wall. */
function room(sheet: Sheet, opening: string): string {
  const { near, isDark } = sheet.light;
  const wall = mix(sheet.pick('#eadfc8', '#dcc39a', '#e6dccb'), isDark ? '#6b4526' : near, isDark ? 0.42 : 0.08);
  // The wall is painted whole, and the view goes on top of it within the opening, before beams and
  // floor. The board lines fan out from the middle to give depth: board 7 runs from x 602 to 600,
  // board 14 from 1204 to 1580.
  return [
    box(0, 0, 1200, 900, sheet.wash(mix(wall, TIMBER, 0.2), wall, mix(wall, TIMBER, 0.14))),
    sheet.inside(opening, outlook(sheet)),
    box(0, 0, 1200, 44, TIMBER) + box(0, 0, 46, 700, TIMBER) + box(1154, 0, 46, 700, TIMBER),
    box(0, 690, 1200, 210, sheet.wash('#9a744a', '#5f4228')) + box(0, 680, 1200, 14, TIMBER),
    times(15, (board) => line(`M${board * 86} 694L${board * 140 - 380} 900`, '#2a1a0e', 2, faint(0.25))),
  ].join('');
}

/** Both sides of a room are as good as each other. */
const eitherWay = (sheet: Sheet, content: string) =>
  sheet.random() < 0.5 ? content : `<g transform="matrix(-1 0 0 1 1200 0)">${content}</g>`;

function paperLamp(sheet: Sheet, x: number, y: number): string {
  const halo = sheet.halo(
    { color: '#ffd98e', opacity: sheet.light.isDark ? 0.6 : 0.3 },
    { color: '#ffd98e', opacity: 0 },
  );
  // The ribs shorten by 6 a step away from the middle one, from a half-width of 44 down to 32, so
  // they stay within the oval of the lamp.
  const ribs = times(5, (rib) =>
    line(`M${-44 + Math.abs(rib - 2) * 6} ${rib * 17 - 34}H${44 - Math.abs(rib - 2) * 6}`, '#c99a56', 1.5),
  );
  return (
    line(`M${x} 44V${y}`, TIMBER, 3) +
    placed(x, y, 1, oval(0, 0, 220, 220, halo) + oval(0, 0, 48, 56, '#fdeec6') + ribs)
  );
}

export function bedroom(sheet: Sheet): string {
  // Indigo stands in the list twice to give it more weight than either other colour.
  const cloth = sheet.pick(INDIGO, INDIGO, sheet.light.accent, '#46685a');
  // The panels at 210 and 800 screen the two ends of the window, which is 700 wide, and leave 480
  // of open view between them.
  const lattice = (x: number) =>
    box(x, 120, 110, 380, 'none', 0, `stroke="${TIMBER}" stroke-width="12"`) +
    times(2, (bar) => line(`M${x + 37 + bar * 37} 120v380`, TIMBER, 4)) +
    times(9, (bar) => line(`M${x} ${158 + bar * 38}h110`, TIMBER, 4));
  const bed = (width: number) => {
    const half = width / 2;
    // A bed wider than 400 gets two pillows: at 480 they run from -210 to -14 and from 14 to 210.
    // A bed of 260 gets one, from -86 to 86.
    const pillows = width > 400 ? [-half + 30, 14] : [-half + 44];
    return [
      placed(0, 0, 1, shadow(half + 90)),
      box(-half - 10, -330, width + 20, 160, '#7a5434', 12),
      box(-half - 60, -50, 26, 50, TIMBER) + box(half + 34, -50, 26, 50, TIMBER),
      shape(`M${-half} -220H${half}L${half + 70}-110V-44H${-half - 70}V-110Z`, '#f7f1e4'),
      pillows
        .map(
          (x) =>
            box(x, -286, width > 400 ? half - 44 : width - 88, 80, '#fffaf0', 26) +
            line(`M${x + 20}-208h${width > 400 ? half - 84 : width - 128}`, '#cfc2a8', 4),
        )
        .join(''),
      shape(`M${-half - 34}-168H${half + 34}L${half + 74}-110V-34H${-half - 74}V-110Z`, cloth),
      box(-half - 74, -110, width + 148, 76, '#000', 0, faint(0.14)),
      times(Math.round(width / 80) + 1, (flower) =>
        tiedFlower(-half + (flower * width) / Math.round(width / 80), -72, 0.9),
      ),
    ].join('');
  };
  // One wide bed or two narrow ones. Both layouts must end left of x 970, where the cabinet
  // stands: the wide bed reaches 874 and the second narrow one about 928.
  const beds =
    sheet.random() < 0.65
      ? placed(560, 850, 1, bed(480))
      : placed(330, 840, 0.92, bed(260)) + placed(740, 840, 0.92, bed(260));
  return eitherWay(
    sheet,
    [
      room(sheet, box(210, 120, 700, 380, '#000')),
      box(210, 120, 700, 380, 'none', 0, `stroke="${TIMBER}" stroke-width="18"`) + lattice(210) + lattice(800),
      box(970, 620, 140, 130, '#7a5434', 6) + line('M986 680h108', TIMBER, 4) + oval(1040, 652, 6, 6, '#dcb472'),
      placed(1040, 620, 0.55, vase(sheet, '#a9c2b2')),
      paperLamp(sheet, 1040, 220),
      beds,
    ].join(''),
  );
}

export function teaRoom(sheet: Sheet): string {
  const cushion = (x: number) =>
    placed(
      x,
      840,
      1,
      shadow(110) +
        oval(0, -14, 104, 34, '#a9844a') +
        oval(0, -28, 104, 32, '#d3b172') +
        times(3, (ring) => oval(0, -28, 80 - ring * 26, 24 - ring * 8, 'none', 'stroke="#a9844a" stroke-width="3"')),
    );
  // The round window is used twice, first as the opening for the view and then as an outline 20
  // wide that covers the edge of it. The table legs come before the top, which hides their upper
  // ends.
  return eitherWay(
    sheet,
    [
      room(sheet, oval(600, 340, 250, 250, '#000')),
      oval(600, 340, 250, 250, 'none', `stroke="${TIMBER}" stroke-width="20"`),
      box(130, 130, 120, 380, INDIGO) +
        times(4, (flower) => tiedFlower(190, 185 + flower * 90, 1.2)) +
        line('M118 130h144', TIMBER, 10),
      placed(1030, 730, 1.05, vase(sheet, sheet.pick('#3a2a22', '#a9c2b2'))),
      paperLamp(sheet, 960, 170),
      placed(600, 830, 1, shadow(300)) + box(370, 730, 30, 100, TIMBER) + box(800, 730, 30, 100, TIMBER),
      shape('M380 660H820L880 724V746H320V724Z', '#7a5434') + box(320, 724, 560, 22, TIMBER),
      placed(600, 700, 0.55, teapot(sheet, '#9a5a3a') + placed(-160, -150, 1.3, steam())),
      [450, 740].map((x) => placed(x, 710, 0.3, bowl(sheet, CREAM, '#c98a2e'))).join(''),
      cushion(190) + cushion(1010),
    ].join(''),
  );
}

export function courtyard(sheet: Sheet): string {
  const { ink, near, far, accent, isDark } = sheet.light;
  const wall = mix(CREAM, near, isDark ? 0.55 : 0.08);
  const bays = (y: number, height: number) =>
    times(5, (bay) => {
      // The middle of the bay, so the bays centre on 360 to 840. The number of crossbars follows
      // from the height: 76 gives three and 120 gives five.
      const x = 360 + bay * 120;
      return (
        lamp(sheet, x, y, 84, height) +
        times(3, (bar) => line(`M${x - 21 + bar * 21} ${y}v${height}`, TIMBER, 3)) +
        times(Math.floor(height / 24), (bar) => line(`M${x - 42} ${y + 12 + bar * 24}h84`, TIMBER, 3))
      );
    });
  // Drawn for the left edge only. The scene repeats it through a matrix that turns x into 1200
  // minus x, so a change here shows on both sides.
  const wing =
    shape('M0 330L250 450V690L0 830Z', wall) +
    shape('M0 260L290 440 270 468 0 350Z', ink) +
    shape('M0 740L250 640V690L0 830Z', mix(wall, ink, 0.3)) +
    shape('M80 470L170 500V590L80 590Z', TIMBER);
  const blossom = sheet.pick(accent, '#e6a9a0', '#d9b04a');
  // The crown fans out up to 125 degrees to either side of straight up, which leaves the underside
  // open for the trunk. The square root keeps the blossoms from crowding the centre.
  const tree =
    line('M0 0Q-20-170 30-300M0-140Q-60-220-130-250M14-230Q70-280 130-290', '#3b2a1e', 14) +
    times(150, () =>
      placed(
        0,
        -310,
        1,
        oval(
          0,
          -150 * Math.sqrt(sheet.random()),
          15,
          10,
          mix(sheet.pick(blossom, blossom, '#5f8347'), near, sheet.between(0, 0.35)),
        ),
        sheet.between(-125, 125),
      ),
    );
  // The paving lines fall at 700, 726, 768, 826 and 900. Their growing gaps make the near stones
  // look larger.
  return eitherWay(
    sheet,
    [
      sky(sheet) + sun(sheet, 330, 120, 36) + range(sheet, { from: 0.34, to: 0.5, count: 3, rise: 220 }),
      box(0, 670, 1200, 230, sheet.wash(mix(far, near, 0.3), mix(far, near, 0.7))),
      times(5, (row) => line(`M0 ${700 + row * row * 8 + row * 18}h1200`, ink, 2, faint(0.15))) +
        times(11, (joint) => line(`M${100 + joint * 100} 680L${joint * 200 - 400} 900`, ink, 2, faint(0.15))),
      box(240, 340, 720, 340, wall) + box(296, 340, 608, 340, TIMBER) + bays(368, 76) + bays(540, 120),
      roof(600, 516, 380, 56, ink, 0.86) +
        roof(600, 350, 400, 130, ink, 0.72) +
        box(270, 672, 660, 20, mix(wall, ink, 0.25)),
      `${wing}<g transform="matrix(-1 0 0 1 1200 0)">${wing}</g>`,
      lantern(sheet, 420, 520, 20) + lantern(sheet, 780, 520, 20),
      placed(980, 840, 1.25, shadow(90) + tree),
      placed(330, 830, 0.8, bowl(sheet, '#4a3a30', '#6f95ab')),
    ].join(''),
  );
}

export function feltTent(sheet: Sheet): string {
  const { near, far, accent, isDark } = sheet.light;
  const felt = mix('#f7f1e4', near, isDark ? 0.35 : 0.03);
  // Built once around a foot at y 0 and placed twice, small in the distance and then large in
  // front. The two tents differ in nothing but place and size.
  const tent = [
    shadow(240),
    box(-210, -140, 420, 140, felt, 10) +
      shape('M-222-134Q-130-220-40-250H40Q130-220 222-134Z', mix(felt, '#ffffff', 0.3)),
    shape('M-44-248Q0-284 44-248Z', accent) +
      line('M-36-246L-130-138M36-246L130-138M-210-50H210', mix(felt, TIMBER, 0.5), 3),
    box(-210, -136, 420, 34, INDIGO) +
      lozenges(-210, -119, 420, 15, felt, accent) +
      box(120, -136, 90, 136, '#000', 0, faint(0.1)),
    box(-46, -112, 92, 112, accent, 4) + lamp(sheet, 0, -100, 66, 100) + placed(20, -280, 1.2, steam()),
  ].join('');
  const sheep = oval(0, -18, 22, 14, felt) + oval(22, -24, 8, 7, '#2a211b') + line('M-11-6V3M11-6V3', '#2a211b', 3);
  return eitherWay(
    sheet,
    [
      sky(sheet) + sun(sheet, 880, 200, 46) + range(sheet, { from: 0.52, to: 0.62, count: 3, rise: 200, hills: 2 }),
      ridge(sheet, {
        y: 660,
        rise: 80,
        hills: 1,
        color: mix('#8fa066', far, 0.3),
        foot: mix('#5f7a48', near, isDark ? 0.8 : 0.35),
      }),
      pine(sheet, 110, 680, 260) + placed(950, 670, 0.55, tent) + placed(540, 780, 1.35, tent),
      times(7, () => placed(sheet.between(900, 1160), sheet.between(740, 860), 1.1, sheep)),
      birds(sheet, 420, 220, 5),
    ].join(''),
  );
}
