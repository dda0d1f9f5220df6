/*
 * Checks the way back in two places of a signed-in traveller: from a creator's page to a
 * half-written message and on to the inbox, and from a kept work to the favourites. Both compare
 * what was there before leaving with what is there on return.
 */
import { expect, test } from './fixtures.ts';

test('finds a half-written message and its place in the inbox again', async ({ page, platform }) => {
  const back = () => page.getByRole('button', { name: '返回', exact: true }).first().click();
  await platform.signIn('traveller');
  await page.goto('/guest/messages');
  await page.getByRole('button', { name: /^私信/ }).click();
  await page.getByRole('link', { name: /^杨晚秋：/ }).click();
  await page.getByLabel('消息内容').fill('大歌几时开唱');
  await page.getByRole('link', { name: '杨晚秋的主页' }).click();
  await expect(page.getByRole('heading', { name: '杨晚秋' }).first()).toBeVisible();
  await expect(page).toHaveURL('/creators/yang-wanqiu');

  await back();
  // The message was never sent, so the draft itself must have been kept while another page was
  // open.
  await expect(page.getByLabel('消息内容')).toHaveValue('大歌几时开唱');
  await back();
  await expect(page.getByRole('link', { name: /^杨晚秋：/ })).toBeVisible();
});

test('reads a kept work, and is back among the favourites', async ({ page, platform }) => {
  await platform.signIn('traveller');
  await page.goto('/guest/me?section=favorites');
  const kept = page.getByRole('listitem').first().getByRole('button').first();
  // Read before the click, while the list is still there to give the title that the opened work
  // must show.
  const title = await kept.locator('strong').innerText();
  await kept.click();
  await expect(page).toHaveURL(/\/stories\//);
  await expect(page.getByRole('heading', { name: title }).first()).toBeVisible();
  await page.getByRole('button', { name: '返回', exact: true }).click();
  await expect(page).toHaveURL('/guest/me?section=favorites');
});
