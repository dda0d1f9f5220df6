/*
 * Checks a traveller's favourites: one film is kept, found, opened and removed, and one favourite
 * of each other kind is opened and left again. The counts tie the steps of the first test
 * together: 6 items after keeping the film, 5 after letting it go.
 */
import { expect, expectAccessible, test } from './fixtures.ts';

const TITLE = '鼓楼下的晚歌';

test('a traveller keeps a film, finds it on the account page, opens it and lets it go', async ({ page, platform }) => {
  const button = (name: string | RegExp) => page.getByRole('button', { name });
  const kept = page.getByRole('button', { name: TITLE, exact: true });
  await platform.signIn('traveller');
  await page.goto('/guest/content/film-gulou-wange');
  // The wait is set up before the click and finished before leaving, so that the page change can't
  // cut off the saving.
  const keeping = page.waitForResponse('**/social/collections/toggle');
  await button(/^收藏/).click();
  await keeping;

  await page.goto('/guest/me');
  await expect(page.getByRole('heading', { name: '远山' })).toBeVisible();
  await expectAccessible(page);
  await page.getByRole('link', { name: '我的收藏' }).click();
  await expect(page.getByText('共 6 项内容')).toBeVisible();
  await expectAccessible(page);
  await kept.click();
  await expect(button(/^已收藏/)).toBeVisible();

  await page.goto('/guest/me?section=favorites');
  await button('管理').click();
  // Playwright dismisses dialogs nobody listens for, which would cancel the removal.
  page.once('dialog', (question) => question.accept());
  await button(`取消收藏${TITLE}`).click();
  await expect(kept).toBeHidden();
  // Reading the page anew shows that the removal was stored and not just hidden from the list.
  await page.reload();
  await expect(page.getByText('共 5 项内容')).toBeVisible();
});

test('a favourite of every other kind opens its own page, which leads back to those of its kind', async ({
  page,
  platform,
}) => {
  await platform.signIn('traveller');
  await page.goto('/guest/me?section=favorites');
  for (const category of ['人物', '线路', '民宿', '演出', '物产']) {
    await page.getByRole('button', { name: category, exact: true }).click();
    const first = page.getByRole('listitem').first().getByRole('button');
    // The title is taken from the list before the click, to be compared with the opened page and,
    // after the return, with the list.
    const title = await first.locator('strong').innerText();
    await first.click();
    await expect(page.getByRole('heading', { name: title }).first()).toBeVisible();
    await page.getByRole('button', { name: '返回', exact: true }).click();
    await expect(page).toHaveURL('/guest/me?section=favorites');
    // The address doesn't name the category, so the first item has to show that the same kind is
    // still chosen.
    await expect(page.getByRole('listitem').first()).toContainText(title);
  }
});
