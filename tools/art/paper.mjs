// Paper and scissors: every picture is a stack of coloured sheets, each with its outline and its cut-outs.

/** The same numbers at every run, so that a picture changes only when its drawing does. */
export function randomFrom(seed) {
  let state = seed;
  return (low = 0, high = 1) => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return low + (state / 2 ** 32) * (high - low);
  };
}

const round = (value) => Math.round(value * 10) / 10;
const pair = ([x, y]) => `${round(x)} ${round(y)}`;

export const polygon = (points) => `M${points.map(pair).join('L')}Z`;

/** A soft line through all points. */
export function curve(points, isClosed = false) {
  const count = points.length;
  const at = (index) => points[isClosed ? (index + count) % count : Math.min(Math.max(index, 0), count - 1)];
  let path = `M${pair(points[0])}`;
  for (let index = 0; index < count - (isClosed ? 0 : 1); index += 1) {
    const [before, from, to, after] = [at(index - 1), at(index), at(index + 1), at(index + 2)];
    const control = (a, b, c, sign) => [a[0] + (sign * (c[0] - b[0])) / 6, a[1] + (sign * (c[1] - b[1])) / 6];
    path += `C${pair(control(from, before, to, 1))} ${pair(control(to, from, after, -1))} ${pair(to)}`;
  }
  return isClosed ? `${path}Z` : path;
}

export const circle = (x, y, r) =>
  `M${round(x - r)} ${round(y)}a${round(r)} ${round(r)} 0 1 0 ${round(2 * r)} 0a${round(r)} ${round(r)} 0 1 0 ${round(-2 * r)} 0Z`;

/** The cut that a knife makes: pointed at both ends, `width` at its belly, bent to one side. */
export function blade([x1, y1], [x2, y2], width, bend = 0) {
  const [dx, dy] = [x2 - x1, y2 - y1];
  const length = Math.hypot(dx, dy) || 1;
  const [nx, ny] = [-dy / length, dx / length];
  const middle = (offset) => [(x1 + x2) / 2 + nx * offset, (y1 + y2) / 2 + ny * offset];
  return `M${pair([x1, y1])}Q${pair(middle(2 * bend + width))} ${pair([x2, y2])}Q${pair(middle(2 * bend - width))} ${pair([x1, y1])}Z`;
}

function splinePoint(before, from, to, after, t) {
  const blend = (axis) => {
    const [a, b, c, d] = [before[axis], from[axis], to[axis], after[axis]];
    return b + 0.5 * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));
  };
  return [blend(0), blend(1)];
}

/**
 * A ribbon along a soft line: limbs, sleeves, branches, rivers. `line` lists x, y and the width there, point by point.
 */
export function ribbon(line, isRound = true) {
  const points = Array.from({ length: line.length / 3 }, (_, index) => line.slice(index * 3, index * 3 + 3));
  const last = points.length - 1;
  const at = (index) => points[Math.min(Math.max(index, 0), last)];
  const middle = points.slice(0, -1).flatMap((from, index) =>
    Array.from({ length: 8 }, (_, step) => {
      const [t, to] = [step / 8, at(index + 1)];
      return [...splinePoint(at(index - 1), from, to, at(index + 2), t), from[2] + (to[2] - from[2]) * t];
    }),
  );
  middle.push(points[last]);
  const side = (sign) =>
    middle.map(([x, y, width], index) => {
      const [a, b] = [middle[Math.max(index - 1, 0)], middle[Math.min(index + 1, middle.length - 1)]];
      const length = Math.hypot(b[0] - a[0], b[1] - a[1]) || 1;
      return [x - (sign * width * (b[1] - a[1])) / length / 2, y + (sign * width * (b[0] - a[0])) / length / 2];
    });
  const cap = ([x, y], width, [fromX, fromY]) => {
    const angle = (Math.atan2(y - fromY, x - fromX) * 180) / Math.PI;
    return isRound && width > 2 ? arc(x, y, width / 2, width / 2, angle + 90, angle - 90, 6).slice(1, -1) : [];
  };
  const [left, right] = [side(1), side(-1).reverse()];
  const [start, end] = [cap(middle[0], middle[0][2], middle[1]), cap(middle.at(-1), middle.at(-1)[2], middle.at(-2))];
  return polygon([...left, ...end, ...right, ...start]);
}

/** The same along points that were computed; `width` is a number or depends on how far along (0 to 1) it is. */
export function band(points, width) {
  const widthAt = typeof width === 'function' ? width : () => width;
  return ribbon(points.flatMap(([x, y], index) => [x, y, widthAt(index / (points.length - 1))]));
}

/** Points along an arc; angles in degrees, 0 to the right, clockwise. */
export function arc(x, y, radiusX, radiusY, from, to, steps = 16) {
  return Array.from({ length: steps + 1 }, (_, index) => {
    const angle = ((from + ((to - from) * index) / steps) * Math.PI) / 180;
    return [x + radiusX * Math.cos(angle), y + radiusY * Math.sin(angle)];
  });
}

export const place = (x, y, scale, content, mirror = false) =>
  `<g transform="translate(${round(x)} ${round(y)}) scale(${mirror ? -scale : scale} ${scale})">${content}</g>`;

let masks = 0;

const paths = (shapes) =>
  [shapes]
    .flat(3)
    .map((d) => `<path d="${d}"/>`)
    .join('');

/**
 * One sheet of paper: its outlines, and what is cut out of them. `lines` are cuts of one width: { d, width }.
 * The cuts show the sheet behind, or the colour of `lining` where one is given.
 */
export function sheet({ color, solid, cuts = [], lines = [], lining = '', shade = '' }) {
  const filter = shade && ` filter="url(#${shade})"`;
  const strokes = lines.map(
    ({ d, width }) => `<path d="${d}" fill="none" stroke="currentColor" stroke-width="${width}"/>`,
  );
  const openings = paths(cuts) + strokes.join('');
  const paper = `<g fill="${color}"${filter}>${paths(solid)}</g>`;
  if (!openings) return paper;
  const knife = (ink) =>
    `<g color="${ink}" fill="${ink}" stroke-linecap="round" stroke-linejoin="round">${openings}</g>`;
  if (lining) return paper + knife(lining);
  masks += 1;
  const area = 'x="-4000" y="-4000" width="9000" height="9000"';
  const mask = `<mask id="cut${masks}" maskUnits="userSpaceOnUse" ${area}><rect ${area} fill="#fff"/>${knife('#000')}</mask>`;
  return `${mask}<g${filter}><g fill="${color}" mask="url(#cut${masks})">${paths(solid)}</g></g>`;
}

export const picture = (width, height, content, defs = '') =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}"><defs>${defs}</defs>${content}</svg>`;

/** The shadow that a sheet throws on the one below it. */
export const shadow = (id, drop, blur, opacity) =>
  `<filter id="${id}" x="-10%" y="-10%" width="120%" height="125%"><feDropShadow dx="${drop / 3}" dy="${drop}" stdDeviation="${blur}" flood-color="#2b2014" flood-opacity="${opacity}"/></filter>`;
