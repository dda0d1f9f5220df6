import type { Locator, Page } from '@playwright/test';
import { test, expect as usualExpect } from './fixtures.ts';

/** Without a graphics card the processor draws every frame of the map. */
export const expect = usualExpect.configure({ timeout: 40_000 });

/** One map keeps several cores busy, so the tests of a file run one after another, and with thrice the time. */
export function takeTurns(): void {
  test.describe.configure({ mode: 'default' });
  test.slow();
}

export const label = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

export async function openMap(page: Page): Promise<void> {
  // Without motion the camera arrives at once, so that no step starts from the middle of another.
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await page.goto('/guest/map');
  await expect(page.locator('.m31-map')).toHaveAttribute('data-state', 'ready');
}

export async function zoom(page: Page, key: '+' | '-', levels: number): Promise<void> {
  const map = page.getByRole('region', { name: '中国地图' });
  for (let level = 0; level < levels; level++) await map.press(key);
}

export async function middleOf(element: Locator) {
  const box = await element.boundingBox();
  if (!box) throw new Error('Not on the screen.');
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
}

/** Drags the map by one of its labels, which must not count as a tap on it. */
export async function dragToCentre(page: Page, name: string) {
  const [from, to] = [await middleOf(label(page, name)), await middleOf(page.locator('canvas'))];
  await page.mouse.move(from.x, from.y);
  await page.mouse.down();
  await page.mouse.move(to.x, to.y, { steps: 2 });
  await page.mouse.up();
}
