/*
 * Works the map with mouse and keyboard in a desktop window: zooming between levels of names,
 * clicking a shape, and focusing a label off the screen. takeTurns sets the order and time for the
 * whole file, and half the scale in each direction lightens the drawing. Names that must be absent
 * are checked along with those that must appear.
 */
import { expectAccessible, test } from './fixtures.ts';
import { dragToCentre, expect, label, middleOf, openMap, takeTurns, zoom } from './mapSteps.ts';

takeTurns();
// The same layout with a quarter of the pixels to draw.
test.use({ deviceScaleFactor: 0.5 });

test('zooming leads from countries to provinces to the cities under the centre, and back', async ({ page }) => {
  const name = (text: string) => page.getByText(text, { exact: true });
  await openMap(page);
  await expect(name('蒙古')).toBeVisible();
  await expectAccessible(page);

  await zoom(page, '+', 1);
  await expect(name('浙江')).toBeAttached();
  await expect(name('蒙古')).toHaveCount(0);

  // Zooming keeps the centre, so the city has to be dragged there first, or the closer levels
  // would show another region.
  await dragToCentre(page, '丽水');
  await zoom(page, '+', 2);
  await expect(label(page, '杭州')).not.toHaveClass(/is-active/);
  await expect(label(page, '丽水')).toHaveClass(/is-active/);
  await expect(name('浙江')).toHaveCount(0);
  await expectAccessible(page);

  await page.locator('canvas').press('ArrowLeft');
  await page.locator('canvas').press('ArrowLeft');
  await expect(label(page, '南昌')).toBeVisible();
  await expect(label(page, '杭州')).toHaveCount(0);

  await zoom(page, '-', 2);
  await expect(name('浙江')).toBeVisible();
  await expect(label(page, '南昌')).toHaveCount(0);
  await expect(page).toHaveURL('/guest/map');
});

test('the shape of a lit place leads to the people there, like its label', async ({ page }) => {
  await openMap(page);
  // Aims 18 pixels right of the label's middle and 28 above it, to hit the coloured shape and not
  // the label.
  const { x, y } = await middleOf(label(page, '呼伦贝尔'));
  // The move is repeated until the cursor turns into a pointer, the sign that the map recognises
  // the shape under it.
  await expect(async () => {
    await page.mouse.move(x + 18, y - 28);
    await expect(page.locator('canvas')).toHaveCSS('cursor', 'pointer', { timeout: 200 });
  }).toPass();
  await page.mouse.click(x + 18, y - 28);
  await expect(page).toHaveURL(/provinceCode=150000&cityCode=150700/);
  await expect(page.getByRole('main').getByRole('listitem')).toHaveText(/^诺敏/);
});

test('the keyboard reaches a place beyond the screen and keeps it while the map moves', async ({ page }) => {
  await openMap(page);
  await zoom(page, '+', 2);
  await expect(label(page, '东城')).not.toBeInViewport();
  await label(page, '东城').focus();
  await expect(label(page, '东城')).toBeInViewport();
  // The arrow key moves the map while the label has the focus. Enter then works only if the label
  // was neither replaced nor robbed of its focus.
  await page.keyboard.press('ArrowUp');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('status').filter({ hasText: '东城已有Quenlo，暂无公开作品' })).toBeVisible();
});
