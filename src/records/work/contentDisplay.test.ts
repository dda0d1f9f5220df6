/*
 * Checks the place, poster, frame, count and duration that cards show of a work.
 */
import { expect, it } from 'vitest';
import { buildWith } from '#testing/buildWith.ts';
import { cardAspectRatio, formatCount, formatDuration, lacksRealPoster, locationLabel } from './contentDisplay.ts';
import { readContentItem } from './contentItem.ts';

// In the third row null is read as an empty text, so the work location counts as present and the
// author's "贵阳" stays hidden.
it.each([
  [{ workLocationLabel: ' 从江 ', location: '贵阳' }, '从江'],
  [{ workLocationLabel: '', narrativeTerritoryAlias: '月亮山' }, '月亮山'],
  [{ workLocationLabel: null, location: '贵阳' }, ''],
  [{ location: '贵阳' }, '贵阳'],
])('%j was made in %j', (sent, expected) => {
  expect(locationLabel(readContentItem(sent))).toBe(expected);
});

// The host is compared whole and in any case, so "photos.example.org" is another host. A poster of
// one space still wins over `coverUrl` and then trims to nothing. Without a film there is no frame
// to wait for.
it.each([
  [{ poster: 'HTTPS://Photos.example/1', vid: 'film' }, true],
  [{ poster: 'https://photos.example.org/1', vid: 'film' }, false],
  [{ poster: 'https://photos.example/1', contentKind: 'IMAGE_STORY' }, false],
  [{ poster: ' ', coverUrl: 'cover', vid: 'film' }, true],
  [{}, false],
])('%j has to wait for its first frame: %s', (item, expected) => {
  // This works because the host is looked up after the import; `POSTERLESS_TITLES` is read once,
  // when contentDisplay.ts loads.
  buildWith({ PLACEHOLDER_IMAGE_HOST: 'photos.example' });
  expect(lacksRealPoster(item)).toBe(expected);
});

it('frames a work by its size, when it has one', () => {
  expect(cardAspectRatio({ mediaWidth: 9, mediaHeight: 16 })).toBe('3 / 4');
  // A square counts as landscape, since only a greater height makes a portrait.
  expect(cardAspectRatio({ mediaWidth: 9, mediaHeight: 9 }, '1')).toBe('4 / 3');
  expect(cardAspectRatio({ mediaWidth: 0, mediaHeight: 16 }, '1')).toBe('1');
});

it('shortens counts', () => {
  const counts = [null, 999, 1000, 1150, 1250, 9999, 12_345, 99_999, 155_000];
  // The unit is chosen before rounding: 9999 is below 10,000, so it becomes "10k" and not "1w".
  // From 100,000 on the decimal goes, and 15.5 rounds to "16w".
  expect(counts.map(formatCount)).toEqual(['0', '999', '1k', '1.2k', '1.3k', '10k', '1.2w', '10w', '16w']);
});

it('writes durations as a clock', () => {
  // 3725 is 1 hour, 2 minutes and 5 seconds; the hour appears only when there is one, and without
  // a leading zero.
  const seconds = [-5, Number.NaN, 59.9, 61, 3725, 36_000];
  expect(seconds.map(formatDuration)).toEqual(['00:00', '00:00', '00:59', '01:01', '1:02:05', '10:00:00']);
});
