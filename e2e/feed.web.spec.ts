/*
 * Holds back the feed's second page until a card near the end is being watched, then lets it in
 * and compares the card's position before and after.
 */
import { FEED_ORDER } from '#local-api/seed/works/feedOrder.ts';
import { expect, expectAccessible, test } from './fixtures.ts';

test.use({ viewport: { width: 560, height: 900 } });

test('the next page arrives without moving the card that is being watched', async ({ page }) => {
  const secondPage = Promise.withResolvers<void>();
  await page.route('**/api/feed/home?page=2*', (route) => secondPage.promise.then(() => route.continue()));
  await page.goto('/guest/feed');
  const cards = page.locator('.feed-video-card');
  await expect(cards).toHaveCount(FEED_ORDER.length);
  await expectAccessible(page);

  const nearTheEnd = cards.nth(-2);
  await nearTheEnd.evaluate((card) => void card.scrollIntoView({ block: 'center' }));
  await expect(nearTheEnd).toHaveAttribute('data-active', 'true');
  // Fixed by its id, because `nth(-2)` would mean another card once more have arrived.
  const watched = page.locator(`[data-video-id="${await nearTheEnd.getAttribute('data-video-id')}"]`);
  const top = () => watched.evaluate((card) => card.getBoundingClientRect().top);
  const before = await top();

  secondPage.resolve();
  await expect(cards).not.toHaveCount(FEED_ORDER.length);
  // Less than two pixels of difference leaves room for rounding.
  expect(Math.abs((await top()) - before)).toBeLessThan(2);
});
