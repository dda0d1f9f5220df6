/*
 * Composes a head and shoulders from SVG fragments at fixed coordinates in a 400 by 400 square.
 * portrait first settles skin, hair and expression, then builds the parts that depend on age and
 * sex, and joins them from back to front. HEADWEAR supplies the one optional layer, chosen by the
 * look and drawn in the same coordinates. The sheet provides light, gradients and random choices.
 */
import { at, mix, type Point, type Sheet } from './Sheet.ts';

/** What somebody is recognised by. */
export interface Look {
  /**
   * Both age and sex are read from this one value: the prefix "old" gives grey hair and wrinkles,
   * and the two male values change jaw, hair and brows.
   */
  person: 'woman' | 'man' | 'oldWoman' | 'oldMan';
  /**
   * Left out, the head stays bare, and a young woman gets a bun on top.
   */
  wears?: 'scarf' | 'turban' | 'strawHat' | 'furHat' | 'cap' | 'comb' | 'flowers';
  coat: string;
  trim: string;
}

/**
 * Keyed by the full set of wears values, so a new value in Look does not compile until it has a
 * drawing here.
 */
const HEADWEAR: Record<NonNullable<Look['wears']>, (look: Look, bright: string) => string> = {
  // The outline runs down the outside and back up along the face, leaving an opening instead of
  // covering the features.
  scarf: ({ coat, trim }) =>
    `<path d="M104 190C96 92 148 62 200 62C252 62 304 92 296 190C300 240 292 268 280 282C286 220 276 150 250 136C220 126 180 126 150 136C124 150 114 220 120 282C108 268 100 240 104 190Z" fill="${mix(trim, coat, 0.15)}"/><path d="M148 138C180 124 220 124 252 138" stroke="#fff" stroke-opacity=".5" stroke-width="5" stroke-dasharray="2 8" stroke-linecap="round" fill="none"/>`,
  turban: ({ trim }) =>
    `<path d="M108 150C92 96 140 54 200 52C262 52 308 96 292 150C262 118 138 118 108 150Z" fill="${trim}"/><path d="M112 128C150 78 240 66 286 110M108 148C150 102 250 92 292 148M140 76C180 104 240 108 280 92" fill="none" stroke="#000" stroke-opacity=".2" stroke-width="6"/>`,
  strawHat: () =>
    `<path d="M60 150C100 122 130 120 140 112C150 72 170 50 200 50C230 50 250 72 260 112C270 120 300 122 340 150C290 140 110 140 60 150Z" fill="#d9b06a"/><path d="M139 112C170 124 230 124 261 112" stroke="#8a5a2c" stroke-width="9" fill="none"/><path d="M84 142C130 128 270 128 316 142M150 84C180 92 220 92 250 84" stroke="#a97c3e" stroke-width="3" fill="none"/>`,
  // The coat-coloured dome comes first, so the fur band hides its lower edge.
  furHat: ({ coat }) =>
    `<path d="M126 110C126 66 160 46 200 46C240 46 274 66 274 110Z" fill="${coat}"/><path d="M98 136C92 108 112 98 130 104C150 92 250 92 270 104C288 98 308 108 302 136C300 156 280 158 268 150C240 140 160 140 132 150C120 158 100 156 98 136Z" fill="#5a4030"/><path d="M110 124l10 10M134 114l8 12M160 110l6 12M188 108l3 12M214 108l-3 12M240 110l-6 12M266 114l-8 12M290 124l-10 10" stroke="#8f6c50" stroke-width="5" stroke-linecap="round"/>`,
  cap: ({ trim }, bright) =>
    `<path d="M124 134C126 88 150 62 200 62C250 62 274 88 276 134C240 122 160 122 124 134Z" fill="${trim}"/><path d="M160 112q14 -30 28 0q-14 12 -28 0zM212 112q14 -30 28 0q-14 12 -28 0z" fill="${bright}"/><path d="M126 128C160 116 240 116 274 128" stroke="${bright}" stroke-width="5" stroke-dasharray="9 5" fill="none"/>`,
  comb: (_look, bright) =>
    `<path d="M158 74C170 44 230 44 242 74L236 88C220 76 180 76 164 88Z" fill="${bright}"/><circle cx="180" cy="66" r="5" fill="#b8432f"/><circle cx="200" cy="61" r="6" fill="#b8432f"/><circle cx="220" cy="66" r="5" fill="#b8432f"/>`,
  flowers: ({ trim }, bright) =>
    [
      [134, 104],
      [152, 78],
      [178, 62],
      [208, 58],
      [238, 70],
      [260, 94],
    ]
      .map(([x = 0, y = 0], index) => {
        // Each petal is turned and then pushed 9 units along its own direction, so five of them,
        // 72 degrees apart, stand round the centre.
        const petals = [0, 72, 144, 216, 288].map(
          (turn) => `<ellipse transform="rotate(${turn}) translate(9 0)" rx="10" ry="7"/>`,
        );
        return `<g transform="translate(${x} ${y})" fill="${index % 2 ? trim : bright}">${petals.join('')}<circle r="5" fill="#e0a53a"/></g>`;
      })
      .join(''),
};

/** A painted head and shoulders, 400 by 400. */
export function portrait(sheet: Sheet, look: Look): string {
  const { light } = sheet;
  const { person, wears, coat, trim } = look;
  const isOld = person.startsWith('old');
  const isMan = person === 'man' || person === 'oldMan';
  const skin = sheet.pick('#e2b596', '#d39f7c', '#c98f6b', '#dcaa85');
  // One darker skin tone serves neck, ears, nose, wrinkles and the shadowed cheek, so they stay
  // matched to the picked skin.
  const shade = mix(skin, '#7a3a26', 0.32);
  const hair = isOld ? sheet.pick('#c9c7c1', '#a6a49f', '#dddad2') : sheet.pick('#17151a', '#241c1c');
  const bright = '#f1e7d2';
  // Sets how far the chin's control points stand from the middle: 70 * 0.7 puts them at 151 and
  // 249, while 60 gives 158 and 242.
  const jaw = isMan ? 70 : 60;
  // Hair behind the head, painted before coat and face. The bun is left out under headwear, where
  // it would poke through.
  const back = isMan
    ? `<path d="M124 190C112 110 150 70 200 70C250 70 288 110 276 190Z" fill="${hair}"/>`
    : `<path d="M112 210C100 104 150 64 200 64C250 64 300 104 288 210C290 250 276 276 262 282H138C124 276 110 250 112 210Z" fill="${hair}"/>${isOld || wears ? '' : `<ellipse cx="200" cy="62" rx="40" ry="30" fill="${hair}"/>`}`;
  const fringe = isMan
    ? `<path d="M130 172C126 112 160 84 206 84C250 84 278 116 270 172C262 146 246 128 226 124C196 134 158 130 142 140C136 150 132 160 130 172Z" fill="${hair}"/>`
    : `<path d="M128 186C122 116 160 84 204 84C250 84 280 118 272 186C262 142 236 120 196 112C176 134 142 146 128 186Z" fill="${hair}"/>`;
  // The old smile without a draw, because the check stops at isOld; the young smile only when the
  // number exceeds 0.55.
  const isSmiling = isOld || sheet.random() > 0.55;
  // A smiling eye is a single arc; an open one stacks white, pupil and upper lid. Both are built
  // around x, so one function serves either side.
  const eye = (x: number) =>
    isSmiling
      ? `<path d="M${x - 14} 190Q${x} 179 ${x + 14} 190" fill="none" stroke="#2a1c18" stroke-width="4.6" stroke-linecap="round"/>`
      : `<path d="M${x - 14} 189Q${x} 176 ${x + 14} 189Q${x} 195 ${x - 14} 189Z" fill="#fbf4e6"/><circle cx="${x}" cy="186.5" r="6" fill="#2a1c18"/><path d="M${x - 15} 188Q${x} 175 ${x + 15} 188" fill="none" stroke="#2a1c18" stroke-width="3.6" stroke-linecap="round"/>`;
  const age = isOld
    ? `<path d="M152 200q6 6 12 7M248 200q-6 6 -12 7M170 226q-8 8 -8 18M230 226q8 8 8 18M176 140q24 -7 48 0" fill="none" stroke="${shade}" stroke-width="2.6" opacity=".7"/>`
    : '';
  const beard =
    person === 'oldMan'
      ? `<path d="M172 238Q200 228 228 238Q236 262 214 298Q200 320 186 298Q164 262 172 238Z" fill="${hair}" opacity=".94"/>`
      : '';
  // One line stroked twice below: a wide band in trim, then a thin dashed stitch along its middle.
  const collar: Point[] = [
    [158, 300],
    [200, 352],
    [242, 300],
  ];
  const halo = sheet.halo({ color: light.glow, opacity: 0.7 }, { color: light.glow, opacity: 0 });
  // Order is depth here. Ears precede the face, which covers their inner halves; the beard
  // precedes the mouth, so the lips stay visible; the fringe follows brows and wrinkles, and
  // headwear covers the hair. Earrings come last so that a scarf does not hide them.
  return [
    `<path fill="${sheet.wash(light.sky[0], light.sky[1], light.sky[2])}" d="M0 0h400v400H0z"/>`,
    `<circle cx="${sheet.pick(110, 290)}" cy="120" r="190" fill="${halo}"/>`,
    `<path d="M0 300Q90 ${sheet.between(210, 270).toFixed(0)} 190 290T400 270V400H0z" fill="${mix(light.far, light.near, 0.3)}" opacity=".6"/>`,
    back,
    `<path d="M30 420C36 338 96 312 160 300H240C304 312 364 338 370 420Z" fill="${sheet.wash(mix(coat, '#ffffff', 0.08), coat)}"/>`,
    `<path d="M166 250h68v56q-34 36 -68 0z" fill="${shade}"/>`,
    `<path d="M${at(...collar)}" fill="none" stroke="${trim}" stroke-width="21" stroke-linejoin="round"/><path d="M${at(...collar)}" fill="none" stroke="${bright}" stroke-width="3" stroke-dasharray="3 7"/><path d="M200 356V400" stroke="${trim}" stroke-width="9"/>`,
    `<ellipse cx="131" cy="196" rx="11" ry="18" fill="${shade}"/><ellipse cx="269" cy="196" rx="11" ry="18" fill="${shade}"/>`,
    `<path d="M132 178C130 120 160 98 200 98C240 98 270 120 268 178C268 226 ${200 + jaw * 0.7} 274 200 276C${200 - jaw * 0.7} 274 132 226 132 178Z" fill="${skin}"/>`,
    `<path d="M200 98C240 98 270 120 268 178C268 226 ${200 + jaw * 0.7} 274 200 276C232 250 244 190 232 130Z" fill="${shade}" opacity=".2"/>`,
    `<circle cx="158" cy="216" r="15" fill="#c8553a" opacity=".16"/><circle cx="242" cy="216" r="15" fill="#c8553a" opacity=".16"/>`,
    eye(170),
    eye(230),
    `<path d="M152 ${isMan ? 166 : 168}Q170 ${isMan ? 154 : 158} 188 166M212 166Q230 ${isMan ? 154 : 158} 248 ${isMan ? 166 : 168}" fill="none" stroke="${isOld ? mix(hair, '#5a5048', 0.4) : hair}" stroke-width="${isMan ? 7 : 4.5}" stroke-linecap="round"/>`,
    `<path d="M200 186Q209 210 196 215" fill="none" stroke="${shade}" stroke-width="4" stroke-linecap="round"/>`,
    beard,
    `<path d="M181 238Q200 ${isMan ? 248 : 252} 219 238Q200 ${isMan ? 243 : 241} 181 238Z" fill="#a8402f" stroke="#a8402f" stroke-width="2.5" stroke-linejoin="round"/>`,
    age,
    fringe,
    wears ? HEADWEAR[wears](look, bright) : '',
    !isMan && sheet.random() > 0.3
      ? `<circle cx="130" cy="222" r="6" fill="${bright}"/><circle cx="270" cy="222" r="6" fill="${bright}"/>`
      : '',
  ].join('');
}
