/*
 * Checks how a person's works are merged, which picture stands behind them and how the grid is
 * ordered. Each case compares short texts built from ids, so a failure shows the order at once.
 */
import { expect, it } from 'vitest';
import { buildWith } from '#testing/buildWith.ts';
import { arrangeWorkGrid, heroBackground, mergeWorks } from './creatorWorks.ts';

it('lists each work once, the newest first and the undated last', () => {
  // The number 7 and the text '7' are one id. Videos are added first, so the video stays although
  // the story is newer. 'soon' is no date and counts as 0.
  const works = mergeWorks({
    blockbusters: [{ id: 'undated', createdAt: 'soon' }, { title: 'no id' }],
    vlogs: [{ id: 7, createdAt: '2024-05-01' }],
    stories: [
      { id: '7', createdAt: '2026-01-01' },
      { id: 'new', createdAt: '2025-05-01' },
    ],
  });
  expect(works.map(({ kind, item }) => `${kind} ${item.id}`)).toEqual(['story new', 'video 7', 'video undated']);
});

it.each([
  ['/own.jpg', '/own.jpg'],
  ['https://stock.example/1.jpg', '/page.jpg'],
  ['', '/page.jpg'],
])('shows behind a person with the picture "%s": %s', (bg, shown) => {
  buildWith({ STOCK_PHOTO_HOST: 'stock.example', PLACEHOLDER_IMAGE_HOST: 'filler.example' });
  const works = [{ poster: 'https://filler.example/2.jpg' }, { images: ['/page.jpg'] }];
  expect(heroBackground({ bg }, works)).toBe(shown);
});

// For PPPPPLL, places 0 and 1 take the landscape works 5 and 6. Place 2 finds none left and takes
// the first remaining, 0; place 3 takes the portrait 1, and the rest follow in order.
it.each([
  ['PPPPPLL', '5601234'],
  ['LLLLLPP', '0125346'],
])('arranges the shapes %s as three landscape works, then a portrait one', (shapes, order) => {
  const works = [...shapes].map((shape, id) => ({
    kind: 'video' as const,
    item: { id, mediaAspectRatio: shape === 'P' ? 0.75 : 1.5 },
  }));
  const ids = arrangeWorkGrid(works).map(({ item }) => item.id);
  expect(ids.join('')).toBe(order);
});
