/*
 * Checks which preview of the feed runs, and when. Most tests feed the page a list of their own
 * through `openFeedOf`, whose ids equal the positions that `cardAt` counts; the last one uses the
 * local API's works. They then scroll or send events and compare the running videos, read from the
 * elements themselves, with the ids expected.
 */
import { readFileSync } from 'node:fs';
import type { Locator, Page } from '@playwright/test';
import { filmOf } from '#local-api/pictures/addresses.ts';
import { expect, expectAccessible, FEED, test } from './fixtures.ts';

const CLIP = filmOf('film-xunlu');

const cardAt = (page: Page, index: number) => page.locator('.feed-video-card').nth(index);
const scrollTo = (card: Locator) => card.evaluate((element) => void element.scrollIntoView({ block: 'center' }));
const timeOf = (card: Locator) => card.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime);

/** The ids of the cards whose video runs and has a picture. */
const playing = (page: Page) =>
  page
    .locator('.feed-video-card video')
    .evaluateAll((videos: HTMLVideoElement[]) =>
      videos.filter((video) => !video.paused && video.readyState >= 2).map((video) => video.dataset.feedAttachedCardId),
    );
/**
 * The list has to match exactly, so a second running video fails it too. Called without ids, it
 * waits until nothing plays.
 */
const expectPlaying = (page: Page, ...ids: string[]) =>
  expect.poll(() => playing(page), { timeout: 15_000 }).toEqual(ids);

/** Opens a feed of portrait videos with the ids "0", "1", … */
async function openFeedOf(page: Page, videos: object[]) {
  // The id comes first, so an entry that brought its own would override the number.
  const vlogs = videos.map((video, index) => ({ id: String(index), ...video }));
  await page.route('**/api/feed/home?*', (route) => route.fulfill({ json: { data: { vlogs } } }));
  await page.goto(FEED);
}

/**
 * The part after "#" is not sent to the server: each card gets an address of its own, yet all load
 * the same film.
 */
const clips = (count: number) => Array.from({ length: count }, (_, index) => ({ vid: `${CLIP}#${index}` }));

test('the card in the middle plays, once, and from its start when it comes back', async ({ page }) => {
  await openFeedOf(page, clips(4));
  const first = cardAt(page, 0);
  await expectPlaying(page, '0');
  await first.locator('video').evaluate((video: HTMLVideoElement) => {
    // Jumping to half a second before the end saves waiting for the whole clip.
    video.currentTime = video.duration - 0.5;
  });
  await expect(first.locator('video')).toHaveAttribute('data-feed-preview-complete', 'true');
  await expectPlaying(page);

  await scrollTo(cardAt(page, 2));
  await expectPlaying(page, '2');
  await expect(page.getByRole('button', { pressed: true })).toHaveAttribute('data-video-id', '2');
  await expect(first.locator('video')).toHaveCSS('filter', 'grayscale(1)');
  await expect(cardAt(page, 2).locator('video')).toHaveCSS('filter', /^grayscale\(0(\.0\d*)?\)$/);
  // The next card already stands at 0.75 seconds although it does not run; the check above allowed
  // only card 2 to play.
  await expect.poll(() => timeOf(cardAt(page, 3))).toBeCloseTo(0.75);

  await scrollTo(first);
  await expectPlaying(page, '0');
  // The video was left at its end, so a small position shows that it was rewound.
  expect(await timeOf(first)).toBeLessThan(7);
});

test('previews are silent until the screen is touched', async ({ page }) => {
  await openFeedOf(page, clips(2));
  const video = cardAt(page, 0).locator('video');
  await expectPlaying(page, '0');
  await expect(video).toHaveJSProperty('muted', true);
  // A real tap counts as a user's gesture, without which browsers may refuse to play sound.
  await page.touchscreen.tap(290, 26);
  await expect(video).toHaveJSProperty('muted', false);
  await expect(video).toHaveJSProperty('volume', 0.82);
});

test('a broken and a silent address give way to the next, which stays through scrolling', async ({ page }) => {
  await page.route('**/broken.webm', (route) => route.fulfill({ body: 'no film' }));
  // A handler that does nothing leaves the request open for good: no answer and no error either.
  await page.route('**/silent.webm', () => {});
  // Of the three addresses only the last can be played. The other clips are there to scroll away
  // to.
  await openFeedOf(page, [{ previewUrl: '/broken.webm', vid: '/silent.webm', mediaUrl: CLIP }, ...clips(3)]);
  const first = cardAt(page, 0);
  await expect(first).toHaveAttribute('data-feed-playback-fallback', '1');
  await expectPlaying(page, '0');

  await scrollTo(cardAt(page, 2));
  await expectPlaying(page, '2');
  await scrollTo(first);
  await expect(first).toHaveAttribute('data-active', 'true');
  // After the return the working address must still be in place, rather than the broken one being
  // tried again.
  await expect(first.locator('video')).toHaveAttribute('src', new RegExp(CLIP));
  await expectPlaying(page, '0');
});

test('a clip plays from a server that sends no ranges', async ({ page }) => {
  const body = readFileSync('local-api/media/film-xunlu.webm');
  // `fulfill` sends the whole body with status 200, even if the video asked for a range.
  await page.route('**/whole.webm', (route) => route.fulfill({ body, contentType: 'video/webm' }));
  await openFeedOf(page, [{ vid: '/whole.webm' }]);
  await expect.poll(() => timeOf(cardAt(page, 0))).toBeGreaterThan(1);
});

test('far cards give their videos back', async ({ page }) => {
  await openFeedOf(page, clips(30));
  // Cards 0 to 5 hold a video at the start. With card 20 in the middle the last one is 25, again
  // five further on.
  await expect(page.locator('.feed-video-card video')).toHaveCount(6);
  await scrollTo(cardAt(page, 20));
  await expect(cardAt(page, 0).locator('video')).toHaveCount(0);
  await expect(cardAt(page, 25).locator('video')).toHaveCount(1);
  await expect(cardAt(page, 26).locator('video')).toHaveCount(0);
  await scrollTo(cardAt(page, 0));
  await expectPlaying(page, '0');
});

test('nothing plays in the background, nor after the feed was told to stop', async ({ page }) => {
  const setHidden = (value: boolean) =>
    page.evaluate((value) => {
      // The page stays in front during the test, so the property is covered by one of the test's
      // own. It has to be configurable, because the second call defines it again.
      Object.defineProperty(document, 'hidden', { value, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }, value);
  await openFeedOf(page, clips(4));
  await expectPlaying(page, '0');
  await setHidden(true);
  // Read once without polling: the videos must have stopped by the time the event has been
  // handled.
  expect(await playing(page)).toEqual([]);
  await setHidden(false);
  await expectPlaying(page, '0');

  await page.evaluate(() => window.dispatchEvent(new Event('brisel-feed-stop-media')));
  await scrollTo(cardAt(page, 2));
  // Waiting for the card to become active comes first; otherwise the empty list could merely mean
  // that the feed had not reacted yet.
  await expect(cardAt(page, 2)).toHaveAttribute('data-active', 'true');
  expect(await playing(page)).toEqual([]);
});

test('the about sheet stills the feed, and gives playback and focus back', async ({ page }) => {
  await page.goto(FEED);
  await scrollTo(page.locator('[data-video-id="film-cangshan-lan"]'));
  await expectPlaying(page, 'film-cangshan-lan');
  await expectAccessible(page);

  const brand = page.getByRole('button', { name: 'Open feed intro' });
  await brand.press('Enter');
  await expect(page.getByRole('dialog', { name: '关于我们' })).toBeVisible();
  await expectPlaying(page);
  await page.keyboard.press('Tab');
  await expect(page.getByRole('button', { name: '关闭关于我们' })).toBeFocused();
  await expectAccessible(page);

  await page.keyboard.press('Escape');
  // The sheet was opened from the keyboard, so the focus belongs back on the button that opened
  // it.
  await expect(brand).toBeFocused();
  await expectPlaying(page, 'film-cangshan-lan');
});
