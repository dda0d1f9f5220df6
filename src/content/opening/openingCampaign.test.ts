/*
 * Checks the rules for campaigns with a fixed time passed in, so that no result depends on the day
 * of the run. `accept` validates one valid campaign with a few fields changed. The later tests put
 * campaigns into local storage and follow them through reading, counting and refreshing. The last
 * one covers the address that the opening leaves for.
 */
import { describe, expect, test, vi } from 'vitest';
import { deviceStorage } from '#platform/storage.ts';
import {
  openingExitPath,
  readOpeningCampaign,
  recordOpeningShow,
  refreshOpeningCampaign,
  validateOpeningCampaign,
} from './openingCampaign.ts';

/**
 * Exactly the start of the campaign below, which shows that the first moment already counts.
 */
const NOON = Date.parse('2026-05-01T12:00:00Z');
const HOUR = 3_600_000;
const KEY = 'brisel-opening-campaign-v1';

const sent = {
  enabled: true,
  kind: 'advertisement',
  id: 'spring-fair',
  imageUrl: 'https://pictures.example/fair.webp',
  target: '/stories/12?from=ad',
  startsAt: '2026-05-01T12:00:00Z',
  endsAt: '2026-05-02T12:00:00Z',
};
/**
 * Changes win over the valid fields, so a refusal can only come from what a row changes.
 */
const accept = (changes: object, now = NOON) => validateOpeningCampaign({ ...sent, ...changes }, now);

describe('a campaign', () => {
  // The time limits are tight on purpose: a start one second after now is too early, and an end
  // equal to now is already over. An id may have 100 characters, so 101 are too many.
  test.each([
    ['not switched on', { enabled: 'true' }],
    ['of another kind', { kind: 'brand' }],
    ['not begun', { startsAt: '2026-05-01T12:00:01Z' }],
    ['over since this moment', { startsAt: '2026-04-01', endsAt: '2026-05-01T12:00:00Z' }],
    ['without an end', { endsAt: undefined }],
    ['with an unprotected picture', { imageUrl: 'http://pictures.example/fair.webp' }],
    ['with a login in its picture address', { imageUrl: 'https://me@pictures.example/fair.webp' }],
    ['with a picture path of its own', { imageUrl: '/fair.webp' }],
    ['without an id', { id: undefined }],
    ['with a blank inside its id', { id: 'spring fair' }],
    ['with an endless id', { id: 'x'.repeat(101) }],
  ])('%s does not count', (_, changes) => {
    expect(accept(changes)).toBeNull();
  });

  // Only the listed fields are compared. Numbers are pulled into range rather than refused: 100 ms
  // becomes 1800, 10000 becomes 5000, and a limit of 9 becomes 5. A limit of 0 counts as not given
  // and falls back to 1.
  test.each([
    [{}, { version: '1', alt: '开屏广告', durationMs: 3000, dailyLimit: 1, target: '/stories/12?from=ad' }],
    [
      { id: ' spring-fair ', alt: '山'.repeat(101) },
      { id: 'spring-fair', alt: '山'.repeat(100) },
    ],
    [
      { durationMs: '2500', dailyLimit: 9 },
      { durationMs: 2500, dailyLimit: 5 },
    ],
    [
      { durationMs: 100, dailyLimit: 0 },
      { durationMs: 1800, dailyLimit: 1 },
    ],
    [
      { durationMs: 10000, dailyLimit: -1 },
      { durationMs: 5000, dailyLimit: 1 },
    ],
  ])('%j reads as %j', (changes, expected) => {
    expect(accept(changes)).toMatchObject(expected);
  });

  // A target is one detail page with a single segment and perhaps a query. `..x` passes because
  // only a segment made up entirely of dots, plain or encoded, is refused.
  test.each([
    ['/products/a%20b', true],
    ['/travel/1.2_3-x', true],
    ['/creators/..x', true],
    ['/stories/12#top', false],
    ['/stories/12/gallery', false],
    ['/guest/feed', false],
    ['https://elsewhere.example/stories/12', false],
    ['/stories/..', false],
    ['/stories/.?x=1', false],
    ['/stories/%2E%2e', false],
    ['/stories/.%2e?x=1', false],
    [12, false],
  ])('leads to %s: %s', (target, isKept) => {
    // A refused target leaves the campaign valid and merely empties the field, hence '' and not
    // undefined.
    expect(accept({ target })?.target).toBe(isKept ? target : '');
  });
});

test('a campaign shows as often a day as it may, and again after midnight UTC', () => {
  const campaign = accept({ dailyLimit: 2 });
  localStorage.setItem(KEY, JSON.stringify(campaign));
  // Counts a show only if the campaign was given out, as the opening does.
  const show = (now: number) => {
    const shown = readOpeningCampaign(deviceStorage, now);
    if (shown) recordOpeningShow(deviceStorage, shown, now);
    return shown !== null;
  };
  // At 12:00 and 13:00 the two shows are used up, so 14:00 and 23:00 get none.
  expect([NOON, NOON + HOUR, NOON + 2 * HOUR, NOON + 11 * HOUR].map(show)).toEqual([true, true, false, false]);
  // Twelve hours after noon a new UTC day begins and the count starts again. At 24 hours only one
  // show of that day is used, but the campaign itself has just ended.
  expect([NOON + 12 * HOUR, NOON + 24 * HOUR].map(show)).toEqual([true, false]);
});

test('unreadable storage shows the brand', () => {
  localStorage.setItem(KEY, '{');
  expect(readOpeningCampaign(deviceStorage, NOON)).toBeNull();
  for (const field of ['startsAt', 'id', 'alt', 'durationMs']) {
    // An object whose `toString` is no function throws when turned into a string, so this shows
    // that reading copes with such a field.
    localStorage.setItem(KEY, JSON.stringify({ ...sent, [field]: { toString: 1 } }));
    expect(() => readOpeningCampaign(deviceStorage, NOON)).not.toThrow();
  }
  localStorage.setItem(KEY, JSON.stringify(sent));
  // The campaign is readable here but its counter isn't. That counts as unlimited shows, so the
  // campaign stays hidden.
  localStorage.setItem(`${KEY}:spring-fair`, '{');
  expect(readOpeningCampaign(deviceStorage, NOON)).toBeNull();
});

describe('a refresh', () => {
  const picture = (type: string, status = 200) => new Response('…', { status, headers: { 'Content-Type': type } });
  const stored = () => localStorage.getItem(KEY);

  // `Image/WebP` shows that the type is compared without regard to case. Rows without a picture
  // end before one is requested.
  test.each([
    ['keeps a campaign whose picture arrived', () => Response.json(sent), () => picture('Image/WebP'), 'spring-fair'],
    ['leaves the old one when the picture is none', () => Response.json(sent), () => picture('text/html'), 'old'],
    ['leaves the old one when the picture fails', () => Response.json(sent), () => picture('image/png', 404), 'old'],
    ['leaves the old one when the file fails', () => new Response('', { status: 500 }), undefined, 'old'],
    ['removes it for a file without a campaign', () => Response.json({ enabled: false }), undefined, null],
  ])('%s', async (_, file, image, expected) => {
    localStorage.setItem(KEY, JSON.stringify({ id: 'old' }));
    vi.stubGlobal('fetch', async (address: string) => (address === '/mobile-opening.json' ? file() : image?.()));
    // Needs the fixed time, because the sent campaign is valid for one day only.
    await refreshOpeningCampaign('/mobile-opening.json', deviceStorage, new AbortController().signal, NOON);
    expect(JSON.parse(stored() ?? 'null')?.id ?? null).toBe(expected);
  });
});

// The target's own query comes first and the opening's parameters are set over it, so `intro=x`
// turns into `intro=done` while the hash stays. `/guest/../login` resolves to `/login`, which is
// no entry page, and `//` can't be parsed; both fall back to the home path.
test.each([
  ['', '/guest/feed?intro=done'],
  ['?mobile=yes', '/guest/feed?mobile=1&intro=done'],
  ['?mobile=1&introTarget=%2Fguest%2Ffeed%3FprovinceCode%3D11', '/guest/feed?provinceCode=11&mobile=1&intro=done'],
  ['?introTarget=%2Fguest%2Fmap%3Fintro%3Dx%23here', '/guest/map?intro=done#here'],
  ['?introTarget=https%3A%2F%2Felsewhere.example%2Fguest%2Ffeed', '/guest/feed?intro=done'],
  ['?introTarget=%2Fguest%2F..%2Flogin', '/guest/feed?intro=done'],
  ['?introTarget=%2F%2F', '/guest/feed?intro=done'],
  ['?introTarget=%2Fshop', '/guest/feed?intro=done'],
])('the opening at "/%s" leaves for %s', (search, expected) => {
  expect(openingExitPath({ search, origin: 'https://app.example' })).toBe(expected);
});
