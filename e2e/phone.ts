import { devices } from '@playwright/test';

/** A phone's layout with a seventh of the pixels to draw. */
export const PHONE = { ...devices['Pixel 7'], viewport: { width: 390, height: 844 }, deviceScaleFactor: 1 };
