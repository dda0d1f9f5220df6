/** Plain shapes, each as one element. `more` are further attributes. */

const n = (value: number) => Math.round(value * 10) / 10;

/**
 * The index starts at 0 and the pieces are joined without a separator. A count of 0 gives an empty
 * string, which can be added to other markup without a check.
 */
export const times = (count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, index) => draw(index)).join('');

/**
 * Position and size are rounded to one decimal by `n`, so 12.34 is written as 12.3, while `radius`
 * goes out as given.
 */
export const box = (x: number, y: number, width: number, height: number, fill: string, radius = 0, more = '') =>
  `<rect x="${n(x)}" y="${n(y)}" width="${n(width)}" height="${n(height)}" rx="${radius}" fill="${fill}" ${more}/>`;

export const oval = (x: number, y: number, rx: number, ry: number, fill: string, more = '') =>
  `<ellipse cx="${n(x)}" cy="${n(y)}" rx="${n(rx)}" ry="${n(ry)}" fill="${fill}" ${more}/>`;

export const shape = (outline: string, fill: string, more = '') => `<path d="${outline}" fill="${fill}" ${more}/>`;

/**
 * An open path would be filled black by default, hence the explicit `none`.
 */
export const line = (course: string, color: string, width: number, more = '') =>
  `<path d="${course}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" ${more}/>`;

/** Draws around its own origin, then stands it somewhere. */
export const placed = (x: number, y: number, scale: number, content: string, turn = 0) =>
  `<g transform="translate(${n(x)} ${n(y)}) rotate(${n(turn)}) scale(${scale.toFixed(3)})">${content}</g>`;

/**
 * Two decimals are kept, so 0.3 becomes `opacity="0.30"`, ready to be passed as `more`.
 */
export const faint = (opacity: number) => `opacity="${opacity.toFixed(2)}"`;
