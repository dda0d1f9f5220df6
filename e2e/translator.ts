import type { Page } from '@playwright/test';

/**
 * Has all that a page shows translated, as a browser does: neighbouring texts give way to one `<font>`, also those that
 * the page draws or changes later. The words stay the same, so that a test finds them. Call it before the first page is
 * opened.
 */
export async function translate(page: Page): Promise<void> {
  const session = await page.context().newCDPSession(page);
  await session.send('Page.enable');
  // Like a browser's own translator, it shares the page's elements, but none of its scripts' objects.
  await session.send('Page.addScriptToEvaluateOnNewDocument', {
    source: `(${translator})()`,
    worldName: 'translator',
  });
}

function translator() {
  setInterval(() => {
    const texts: Text[] = [];
    const walker = document.createTreeWalker(document, NodeFilter.SHOW_TEXT);
    while (walker.nextNode()) texts.push(walker.currentNode as Text);

    for (const text of texts) {
      if (!text.data.trim() || !text.parentElement?.matches(':not(font, head *, script, textarea)')) continue;
      const font = document.createElement('font');
      const words = font.appendChild(document.createElement('font'));
      words.append(text.data);
      text.replaceWith(font);
      for (let next = font.nextSibling; next instanceof Text; next = font.nextSibling) {
        words.append(next.data);
        next.remove();
      }
    }
  }, 50);
}
