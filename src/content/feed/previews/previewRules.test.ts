import { describe, expect, it } from 'vitest';
import {
  chooseActiveCard,
  isOutOfReach,
  measureFocus,
  type Pace,
  paceAfter,
  previewEnd,
  previewStart,
} from './previewRules.ts';

it('gives a card in the middle all the focus, and one far away none', () => {
  expect(measureFocus(200, 400, 800)).toEqual({ visibility: 1, progress: 1, score: 2.2 });
  expect(measureFocus(488, 400, 800)).toMatchObject({ visibility: 0.78, progress: 0.5 });
  expect(measureFocus(-900, 400, 800)).toMatchObject({ visibility: 0, progress: 0 });
  expect(measureFocus(0, 0, 0)).toMatchObject({ visibility: 0, progress: 0 });
});

describe('the active card', () => {
  const card = (visibility: number, progress: number, score: number) => ({ visibility, progress, score });

  it.each([
    ['stays while the other is only a little nearer', card(0.6, 0.5, 1), card(0.6, 0.55, 1.05), 0],
    ['yields to one that is clearly nearer', card(0.6, 0.5, 1), card(0.3, 0.65, 1.05), 1],
    ['yields to a clearly better score', card(0.6, 0.5, 1), card(0.8, 0.55, 1.2), 1],
    ['yields when less than half of it is left', card(0.45, 0.5, 1), card(0.6, 0.55, 1.05), 1],
    ['stays while the other is barely in sight', card(0.3, 0.2, 0.3), card(0.37, 0.25, 0.5), 0],
    ['stays when nothing is in sight', card(0, 0, -1), card(0.23, 0.9, 2), 0],
  ])('%s', (_, active, other, expected) => {
    expect(chooseActiveCard([active, other], 0)).toBe(expected);
  });
});

it('waits for the end of a flick, but not for the end of slow scrolling', () => {
  let pace: Pace = 'calm';
  const paces = [10, 80, 10, 1, 10].map((step) => {
    pace = paceAfter(pace, step);
    return pace;
  });
  expect(paces).toEqual(['calm', 'flying', 'gliding', 'calm', 'calm']);
});

it.each([
  [-10, 'down', false],
  [-11, 'down', true],
  [12, 'down', false],
  [11, 'up', true],
] as const)('a video %i cards away while scrolling %s is given back: %s', (offset, direction, expected) => {
  expect(isOutOfReach(offset, direction)).toBe(expected);
});

it.each([
  [0.6, 0, null],
  [5, 0.75, 4.9],
  [60, 0.75, 8.75],
])('a clip of %d s shows from %d to %s', (duration, start, end) => {
  expect([previewStart(duration), previewEnd(duration)]).toEqual([start, end]);
});
