/*
 * Runs inside the page and returns a list of sentences, empty if nothing is in the way. It scrolls
 * to each visible control in turn, so the page's scroll position is changed afterwards.
 */
import type { Page } from '@playwright/test';

/** What can't be read or pressed on the page as it lies there. */
export const findHindrances = (page: Page) =>
  page.evaluate(() => {
    const found: string[] = [];
    const { clientWidth, clientHeight, scrollWidth } = document.documentElement;
    if (scrollWidth > clientWidth) found.push(`The page is ${scrollWidth} pixels wide.`);

    // While an overlay is open, only its own controls are examined.
    const top = document.querySelector('.mobile-content-overlay') ?? document.body;
    for (const control of top.querySelectorAll<HTMLElement>('a[href], button, input, select, textarea')) {
      if (!control.checkVisibility({ visibilityProperty: true, opacityProperty: true })) continue;
      // `elementFromPoint` sees only the viewport, so the control has to be there at once, without
      // a smooth scroll.
      control.scrollIntoView({ block: 'center', inline: 'center', behavior: 'instant' });
      const { left, right, top, bottom } = control.getBoundingClientRect();
      const name = control.ariaLabel ?? control.textContent;
      const hit = document.elementFromPoint((left + right) / 2, (top + bottom) / 2);
      // A hit on an icon inside a button counts, and so does one on an element around the control.
      if (!hit || !(control.contains(hit) || hit.contains(control))) found.push(`"${name}" is covered.`);
      if (left < -1 || right > clientWidth + 1) found.push(`"${name}" is cut off.`);
    }
    const { scrollPaddingBottom } = getComputedStyle(document.documentElement);
    for (const bar of top.querySelectorAll('.paper-action-bar')) {
      if (bar.clientHeight > parseFloat(scrollPaddingBottom)) found.push('What has the focus stops behind the bar.');
      if (bar.clientHeight > clientHeight / 3) found.push('The bar at the bottom hides the page.');
    }
    return found;
  });
