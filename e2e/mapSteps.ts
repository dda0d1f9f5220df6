import type { Page } from '@playwright/test';
import { expect as usualExpect } from './fixtures.ts';

/** Without a graphics card the processor draws every frame of the map. */
export const expect = usualExpect.configure({ timeout: 20_000 });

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
