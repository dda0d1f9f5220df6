/*
 * Follows two offers through approval by headquarters: a product from the admission page to the
 * public catalog, and an older stay from its review queue to the published section. Both tests
 * start signed in as headquarters and check the state before as well as after the decision.
 */
import { expect, expectAccessible, test } from './fixtures.ts';

// The promise is returned, so the tests start only after the sign-in is done.
test.beforeEach(({ platform }) => platform.signIn('headquarters'));

test('a product that was handed in is looked at and published, and a traveller finds it', async ({ page }) => {
  test.slow();
  // A locator is looked up anew at each use, so this one serves for the absence now and for the
  // link after publishing.
  const offer = page.getByRole('link', { name: /白族窗花/ });
  await page.goto('/catalog');
  // A product known to be public is awaited first; without it, the count of zero would also hold
  // for a catalog that has not loaded.
  await expect(page.getByRole('link', { name: /苍山感通茶/ })).toBeVisible();
  await expect(offer).toHaveCount(0);

  await page.goto('/web/platform/products/admission');
  const card = page.getByRole('article', { name: '白族窗花' });
  await expect(card).toContainText('¥35 起');
  await expectAccessible(page);
  await card.getByRole('button', { name: '查看白族窗花的消费者页面' }).click();
  const preview = page.getByRole('dialog', { name: '消费者页面预览' });
  await expect(preview.getByText('宣纸')).toBeVisible();
  await expect(preview).not.toContainText('草稿预览');
  await expectAccessible(page);
  await page.keyboard.press('Escape');

  await card.getByRole('button', { name: '审核并发布' }).click();
  await page.getByRole('dialog').getByRole('button', { name: '审核并发布' }).click();
  await expect(page.getByText('「白族窗花」已审核并发布，消费者现在可以看到。')).toBeInViewport();

  await page.goto('/catalog');
  await offer.click();
  await expect(page.getByRole('link', { name: '选择规格' })).toBeVisible();
});

test('a stay of the older flow is read in full, approved, and is then among the public ones', async ({ page }) => {
  test.slow();
  // Native dialogs are accepted with the text they propose, so the approval goes through with its
  // default wording.
  page.on('dialog', (dialog) => dialog.accept(dialog.defaultValue()));
  const openSection = (name: string) => page.getByRole('navigation').getByRole('button', { name }).click();
  const card = page.getByRole('article', { name: '半塘 · 西厢' });
  await page.goto('/web/platform/commerce');
  await openSection('历史商品审核');
  await expect(card).toBeVisible();
  await expectAccessible(page);
  await card.getByRole('button', { name: '查看详情' }).click();
  await expectAccessible(page);
  await page.getByRole('dialog').getByRole('button', { name: '通过并公开' }).click();
  // The stay has to leave the review queue; the same locator then finds it in the section opened
  // next.
  await expect(card).toHaveCount(0);

  await openSection('民宿资料');
  await expect(card).toContainText('已上架');
  await expectAccessible(page);
});
