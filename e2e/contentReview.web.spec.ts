/*
 * Stops the approval queue halfway through a change to see where a click lands. Both routes answer
 * from the test's own `titles` and `approvals`, so 甲 leaves exactly when the test wants it to.
 */
import { continueAs, expect, test } from './fixtures.ts';

test('a click aimed at one work does not approve the one that has just taken its place', async ({ page }) => {
  let titles = ['甲', '乙', '丙'];
  const approvals: string[] = [];
  await page.route('**/api/admin/review-queue', (route) =>
    route.fulfill({ json: { data: { videos: titles.map((title) => ({ id: title, title, hqReady: true })) } } }),
  );
  await page.route('**/api/admin/videos/*/approve', (route) => {
    // The id is the last part but one: ".../videos/%E4%B9%99/approve" gives "乙".
    approvals.push(decodeURIComponent(route.request().url().split('/').at(-2) ?? ''));
    return route.fulfill({ json: { success: true } });
  });
  const approve = (name: string) => page.getByRole('article', { name }).getByRole('button', { name: '通过' });
  await page.goto('/login');
  await continueAs(page, 'headquarters', '/admin/dashboard?section=approvals');
  await approve('甲').hover();

  // The moment lasts for as long as this test needs.
  const browser = await page.context().newCDPSession(page);
  await browser.send('Animation.setPlaybackRate', { playbackRate: 0 });
  titles = ['乙', '丙'];
  await page.evaluate(() => window.dispatchEvent(new Event('focus')));
  await expect(approve('甲')).toBeHidden();
  // The bare mouse presses where it already rests. A locator's click would first move to wherever
  // the button is now.
  await page.mouse.down();
  await page.mouse.up();
  await browser.send('Animation.setPlaybackRate', { playbackRate: 1 });

  await approve('丙').click();
  // 丙 alone in the list also proves that the earlier press approved nothing.
  await expect.poll(() => approvals).toEqual(['丙']);
});
