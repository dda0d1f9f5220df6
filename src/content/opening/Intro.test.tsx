/*
 * Runs the opening on a fake clock and plays the browser's part by hand: a test fires `load` or
 * `error` on a picture, or neither for one that hangs. `openApp` renders the screen and collects
 * the exit events, and `pass` moves the time on. The tests then compare the route, the exits and
 * the stored show counter. The last two cover the warm-up of the feed behind the opening.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { apiClient } from '#core/api/apiClient.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { feedPictures, firstFeedVideo } from './feedWarmUp.ts';
import { Intro } from './Intro.tsx';
import { OPENING_EXIT_EVENT, type OpeningExit } from './openingCampaign.ts';

/**
 * Has to equal the key that openingCampaign.ts keeps to itself. The show counter lies under the
 * same key with `:fair` added.
 */
const KEY = 'brisel-opening-campaign-v1';
/**
 * The wide dates keep it valid whatever the clock says, and 2000 ms lies inside the accepted 1800
 * to 5000, so it is used unchanged.
 */
const campaign = {
  enabled: true,
  kind: 'advertisement',
  id: 'fair',
  imageUrl: 'https://pictures.example/fair.webp',
  target: '/stories/12',
  alt: '春日庙会',
  startsAt: '2020-01-01',
  endsAt: '2999-01-01',
  durationMs: 2000,
};

function openApp() {
  const exits: OpeningExit[] = [];
  const note = (event: CustomEvent<OpeningExit>) => exits.push(event.detail);
  // Listens before rendering so that no exit is missed, and is removed after the test because the
  // window outlives it.
  window.addEventListener(OPENING_EXIT_EVENT, note);
  onTestFinished(() => window.removeEventListener(OPENING_EXIT_EVENT, note));
  const view = renderScreen(<Intro />, { route: '/' });
  // Looked up by class because its empty alt text gives no name to search for.
  const artwork = () => document.querySelector('.m31-opening-art') as HTMLImageElement;
  return { ...view, exits, artwork };
}

/**
 * The async variant lets promises settle between timers, and `act` applies the state changes
 * before the next check.
 */
const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));

beforeEach(() => {
  startLocalApi();
  vi.spyOn(HTMLMediaElement.prototype, 'load').mockReturnValue();
  // The campaign refresh stops at a failed reply, so what a test has stored stays as it is.
  vi.stubGlobal('fetch', async () => new Response('', { status: 503 }));
  // The fake clock also runs along with real time, which keeps `waitFor` polling. Checks therefore
  // leave some slack, such as 4900 and then 200 ms around a limit of 5000.
  vi.useFakeTimers({ shouldAdvanceTime: true });
  return () => vi.useRealTimers();
});

// Loaded at 3000, the brand is due to leave at 8000; the checks fall at 7900 and 8100. The picture
// timeout at 5000 lies in between and must not restart the countdown.
test('the brand stays five seconds from the moment its picture is there, then the feed opens', async () => {
  const { artwork, exits, path } = openApp();
  await pass(3000);
  fireEvent.load(artwork());
  await pass(4900);
  expect(path()).toBe('/');
  await pass(200);
  expect(path()).toBe('/guest/feed?intro=done');
  expect(exits).toEqual([{ from: '/', campaign: null }]);
});

test('skipping works before the picture is there, and only once', () => {
  const { exits, path } = openApp();
  const skip = screen.getByRole('button', { name: '跳过' });
  fireEvent.click(skip);
  fireEvent.click(skip);
  expect(path()).toBe('/guest/feed?intro=done');
  expect(exits).toHaveLength(1);
});

test('a campaign counts as shown when its picture is there and leads to its page', async () => {
  localStorage.setItem(KEY, JSON.stringify(campaign));
  const { artwork, exits, path } = openApp();
  expect(screen.queryByRole('heading')).toBeNull();
  // The artwork behind a campaign neither counts as a show nor starts the countdown.
  fireEvent.load(artwork());
  expect(localStorage.getItem(`${KEY}:fair`)).toBeNull();

  const picture = screen.getByAltText('春日庙会');
  fireEvent.load(picture);
  // A repeated load event must not use up another show of the day.
  fireEvent.load(picture);
  expect(JSON.parse(localStorage.getItem(`${KEY}:fair`) ?? '{}').count).toBe(1);

  fireEvent.click(screen.getByRole('button', { name: '查看广告：春日庙会' }));
  expect(path()).toBe('/stories/12');
  // Longer than the campaign's 2000 ms: the countdown must not raise an exit once the target has
  // been opened.
  await pass(3000);
  expect(exits).toEqual([]);
});

test('a campaign whose picture fails gives way to the brand and is not counted', async () => {
  localStorage.setItem(KEY, JSON.stringify(campaign));
  const { exits } = openApp();
  fireEvent.error(screen.getByAltText('春日庙会'));
  expect(screen.getByRole('heading', { name: 'QuenloTavrin' })).toBeInTheDocument();
  expect(localStorage.getItem(`${KEY}:fair`)).toBeNull();
  // The brand's five seconds run from the failure, without waiting for the artwork to load.
  await pass(4900);
  expect(exits).toEqual([]);
  await pass(200);
  expect(exits).toEqual([{ from: '/', campaign: null }]);
});

// A stored `null` means no campaign. Either way the picture is given up at 5000 and the brand gets
// its full 5000 after that, so nothing leaves at 9000 and the exit comes at 10000.
test.each([
  ['the artwork', null],
  ["a campaign's picture", campaign],
])('%s that hangs counts as failed after five seconds', async (_, stored) => {
  localStorage.setItem(KEY, JSON.stringify(stored));
  const { exits } = openApp();
  await pass(5000);
  expect(screen.getByRole('heading', { name: 'QuenloTavrin' })).toBeInTheDocument();
  await pass(4000);
  expect(exits).toEqual([]);
  await pass(1000);
  expect(exits).toEqual([{ from: '/', campaign: null }]);
  expect(localStorage.getItem(`${KEY}:fair`)).toBeNull();
});

// Loaded at 4000, the campaign leaves at 6000. The picture timeout at 5000 finds the show counted
// and keeps the campaign, which the exit then names.
test('a campaign whose picture comes late still gets its whole time', async () => {
  localStorage.setItem(KEY, JSON.stringify(campaign));
  const { exits } = openApp();
  await pass(4000);
  fireEvent.load(screen.getByAltText('春日庙会'));
  await pass(2000);
  expect(exits).toMatchObject([{ campaign: { id: 'fair' } }]);
});

test('the first page of the feed is there before the feed is, and nothing goes on loading afterwards', async () => {
  const { unmount } = openApp();
  await waitFor(() => expect(apiClient.peekGetCache('/feed/home', { params: { page: 1 } })).not.toBeNull());
  const { contexts } = vi.mocked(HTMLMediaElement.prototype.load).mock;
  await waitFor(() => expect(contexts).toHaveLength(1));
  expect(contexts[0]).toHaveAttribute('src');
  unmount();
  // The mock adds to this same array, so the second entry is the `load` call that unmounting makes
  // after taking the address away.
  expect(contexts[1]).toBe(contexts[0]);
  expect(contexts[0]).not.toHaveAttribute('src');
});

test('the warm-up takes ten different pictures and the first video', () => {
  // `/a.jpg` appears twice and counts once, and only the first of `images` is taken. That gives 3
  // + 12 = 15 addresses, cut to ten. Videos go item by item, so the second item's `hlsUrl` beats
  // the third's `playbackUrl`, and the blank `videoUrl` is skipped.
  const items = [
    { coverUrl: ' /a.jpg ', poster: '/b.jpg', images: [{ url: '/c.jpg' }, '/never.jpg'] },
    { image: '/a.jpg', videoUrl: ' ', hlsUrl: '/first.m3u8' },
    { playbackUrl: '/second.mp4' },
    ...Array.from({ length: 12 }, (_, index) => ({ img: `/${index}.jpg` })),
  ];
  const pictures = feedPictures(items);
  expect(pictures.slice(0, 4)).toEqual(['/a.jpg', '/b.jpg', '/c.jpg', '/0.jpg']);
  expect(pictures).toHaveLength(10);
  expect(firstFeedVideo(items)).toBe('/first.m3u8');
});
