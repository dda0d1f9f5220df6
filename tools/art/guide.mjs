// The coach marks of the first visit, drawn for a frame of 390 by 844. The client lays each so that its marked point
// falls on the element it speaks of: a ring leaves that point open, a paper label tells what it is for. The words are
// drawn as outlines, since a picture can't load the client's fonts.
import { readFileSync } from 'node:fs';
import opentype from 'opentype.js';
import { CELADON, INK, PAPER, RED } from './landscape.mjs';
import * as motif from './motifs.mjs';
import { arc, blade, circle, picture, place, ribbon, shadow, sheet } from './paper.mjs';

const face = (weight) => {
  const file = import.meta.resolve(
    `@fontsource/noto-serif-sc/files/noto-serif-sc-chinese-simplified-${weight}-normal.woff`,
  );
  const { buffer, byteOffset, byteLength } = readFileSync(new URL(file));
  return opentype.parse(buffer.slice(byteOffset, byteOffset + byteLength));
};
const [titleFace, noteFace] = [face(600), face(500)];

/**
 * `label` is the left and top edge of the paper label; the motif stands on its upper edge. People tap the label, so it
 * lies within the step's tap area (src/ui/guide/guideGeometry.ts).
 */
const STEPS = [
  {
    name: 'feed-map',
    point: [195, 760],
    label: [55, 552],
    title: '去地图上走一走',
    note: '哪里的山水，唱着哪里的歌',
    figure: motif.raft,
    scale: 0.62,
  },
  {
    name: 'feed-filter',
    point: [328, 118],
    label: [55, 206],
    title: '寻一位想见的人',
    note: '按地方和身份，找到他们',
    figure: motif.piper,
    scale: 0.44,
  },
  {
    name: 'feed-video',
    point: [195, 330],
    label: [55, 412],
    title: '轻触画面，细细看',
    note: '往下滑，还有更多人与故事',
    figure: motif.greatDrum,
    scale: 0.42,
  },
  {
    name: 'video-author-card',
    point: [195, 350],
    label: [104, 430],
    title: '认识画面里的人',
    note: '他的作品、旅途与风物都在这里',
    figure: motif.sleeveDancer,
    scale: 0.42,
  },
  {
    name: 'profile-travel',
    point: [151, 580],
    label: [55, 350],
    title: '跟着他，去一趟',
    note: '路线由熟悉这方水土的人带领',
    figure: motif.stiltHouse,
    scale: 0.56,
  },
  {
    name: 'profile-performance',
    point: [239, 580],
    label: [55, 350],
    title: '到现场，看一场',
    note: '鼓声要在台下听',
    figure: motif.drummer,
    scale: 0.44,
  },
  {
    name: 'profile-goods',
    point: [331, 580],
    label: [55, 350],
    title: '把手艺带回家',
    note: '每一件都说得出是谁做的',
    figure: motif.lanternChild,
    scale: 0.52,
  },
];
const LABEL = { width: 280, height: 112 };

function words(font, text, x, y, size, spacing, color) {
  const options = { letterSpacing: spacing };
  const width = font.getAdvanceWidth(text, size, options) - spacing * size;
  // The library's own way of writing a path turns some numbers into "NaN".
  const outline = font.getPath(text, x - width / 2, y, size, options).commands.map((line) => {
    const numbers = [line.x1, line.y1, line.x2, line.y2, line.x, line.y].filter((number) => number !== undefined);
    return line.type + numbers.map((number) => Number(number.toFixed(1))).join(' ');
  });
  return `<path fill="${color}" d="${outline.join('')}"/>`;
}

function ring([x, y]) {
  const rays = arc(x, y, 39, 39, 0, 345, 23).map(([px, py], index) => {
    const length = index % 2 ? 1.12 : 1.22;
    return blade([px, py], [x + (px - x) * length, y + (py - y) * length], 2);
  });
  return (
    `<path d="${circle(x, y, 33)}" fill="none" stroke="${PAPER}" stroke-width="7"/>` +
    `<path d="${circle(x, y, 33)}" fill="none" stroke="${RED}" stroke-width="3"/>` +
    sheet({ color: RED, solid: rays })
  );
}

/** A ribbon from the label to the ring. */
function lead([x, y], [left, top]) {
  const isBelow = y > top;
  const from = [Math.min(Math.max(x, left + 50), left + LABEL.width - 50), isBelow ? top + LABEL.height : top];
  const to = [x, isBelow ? y - 52 : y + 52];
  const bend = [(from[0] + to[0]) / 2 + Math.abs(to[1] - from[1]) / 7, (from[1] + to[1]) / 2];
  return sheet({ color: RED, solid: [ribbon([...from, 3.4, ...bend, 2.6, ...to, 1.2]), circle(...to, 3.4)] });
}

function step({ point, label, title, note, figure, scale }) {
  const [left, top] = label;
  const middle = left + LABEL.width / 2;
  const isBelow = point[1] > top;
  const awayFromRibbon = point[0] < middle ? left + LABEL.width - 62 : left + 62;
  const frame = `x="${left}" y="${top}" width="${LABEL.width}" height="${LABEL.height}" rx="14"`;
  return picture(
    390,
    844,
    [
      lead(point, label),
      `<rect ${frame} fill="${PAPER}" filter="url(#label)"/>`,
      `<rect x="${left + 6}" y="${top + 6}" width="${LABEL.width - 12}" height="${LABEL.height - 12}" rx="9" fill="none" stroke="${CELADON[1]}"/>`,
      place(isBelow ? middle : awayFromRibbon, top + 2, scale, figure(RED)),
      words(titleFace, title, middle, top + 53, 23, 0.08, INK),
      words(noteFace, note, middle, top + 83, 13, 0.06, '#56665c'),
      ring(point),
    ].join(''),
    shadow('label', 4, 7, 0.28),
  );
}

export const guide = () => STEPS.map((row) => [row.name, step(row)]);
