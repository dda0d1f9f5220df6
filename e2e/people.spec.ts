/*
 * Follows visitors on the phone layout from a filter or a film to a person, on to their works and
 * goods, and back. What matters is the way back: the film's dialog must be open again, and the
 * list must stand where it was left. Locators are looked up anew at each use, so `film` and
 * `goods` still serve after the page has changed in between.
 */
import { expect, expectAccessible, FEED, test } from './fixtures.ts';
import { visitEveryOffer } from './peopleSteps.ts';

test('finds a person by place and identity, and opens their page', async ({ page }) => {
  await page.goto('/guest/filter');
  await page.getByRole('combobox', { name: '地区' }).selectOption('云南');
  await page.getByRole('combobox', { name: '地级市' }).selectOption('532900');
  await page.getByRole('combobox', { name: '身份' }).selectOption('Tavrin');
  // A list of one pattern demands exactly one item, so the three choices together must leave a
  // single person.
  await expect(page.getByRole('main').getByRole('listitem')).toHaveText([/段若溪.*Tavrin · 大理 · 周城/]);
  await expectAccessible(page);

  await page.getByRole('button', { name: /段若溪/ }).click();
  await expect(page.getByRole('heading', { name: '段若溪' })).toBeVisible();
  await page.getByRole('button', { name: '展开介绍' }).click();
  await expect(page.getByRole('button', { name: '收起介绍' })).toBeVisible();
  await expectAccessible(page);
});

test('goes from a film to its author and another of their works, and all the way back', async ({ page }) => {
  await page.goto(FEED);
  await page.getByText('鼓楼下的晚歌').click();
  const film = page.getByRole('dialog', { name: '视频详情' });
  await film.locator('[data-onboarding-target="video-author-card"]').click();
  await expect(page).toHaveURL('/profile/yang-wanqiu');

  await page.getByRole('button', { name: '阅读：歌师的旧账簿' }).click();
  const story = page.getByRole('dialog', { name: '图文详情' });
  await expect(story.getByRole('heading', { name: '歌师的旧账簿' })).toBeVisible();
  await story.getByRole('button', { name: '返回' }).click();
  await expect(page.getByRole('button', { name: '阅读：歌师的旧账簿' })).toBeInViewport();

  await page.getByRole('button', { name: '返回' }).click();
  await expect(page).toHaveURL(FEED);
  await expect(film.getByRole('heading', { name: '鼓楼下的晚歌' })).toBeVisible();
});

test('comes back to the last of the goods, and to the first once a reload has lost the place', async ({ page }) => {
  await page.goto('/profile/duan-ruoxi');
  await page.getByRole('button', { name: '展开介绍' }).click();
  await page.getByRole('tab', { name: /^物产/ }).click();
  const goods = page.getByRole('button', { name: /^查看详情：/ });
  await goods.last().click();
  await page.getByRole('button', { name: /^返回/ }).first().click();
  await expect(goods.last()).toBeInViewport();
  // Without this, a list short enough to fit the window would pass even if the place had been
  // lost.
  await expect(goods.first()).not.toBeInViewport();

  // The reload keeps the goods open but forgets how far down they were scrolled.
  await page.reload();
  await expect(goods.first()).toBeInViewport();
});

test("opens a journey, a stay, a show and a product from a host's page, and comes back to each", async ({ page }) => {
  await page.goto(FEED);
  await page.getByText('把苍山染进布里').click();
  const film = page.getByRole('dialog', { name: '视频详情' });
  await film.locator('[data-onboarding-target="video-author-card"]').click();
  // Ends on the person's page at exactly this address, so one more step back must lead to the
  // film.
  await visitEveryOffer(page, '/profile/duan-ruoxi');

  await page.getByRole('button', { name: '返回' }).click();
  await expect(film.getByRole('heading', { name: '把苍山染进布里' })).toBeVisible();
});
