/*
 * Serves the page behind a provider link: GET shows the button for the page's step, and POST marks
 * the page as done and shows it again. The page record is the shared state, and its id is all that
 * a request needs.
 */
import type { Hono } from 'hono';
import { html } from 'hono/html';
import { PROVIDER_STEPS, providerPagesOf } from '../../records/applications/providerPages.ts';
import { notFound } from '../../replies.ts';
import { standInPage } from '../../standInPage.ts';
import type { World } from '../../world.ts';

/** Plays the payment provider, who knows its pages and no sessions. */
export function addProviderRoutes(api: Hono, world: World) {
  api.on(['GET', 'POST'], '/provider/:id', (c) => {
    const page = providerPagesOf(world).find(({ id }) => id === c.req.param('id'));
    if (!page) throw notFound('链接已失效');
    // Set before the content is built, so the answer to the POST already shows the closing text.
    // Posting twice changes nothing more.
    if (c.req.method === 'POST') page.isDone = true;
    const { title, action } = PROVIDER_STEPS[page.step];
    const content = html`
      <p>仅供演示，不会传输任何资料</p>
      <h2>${page.subjectName}</h2>
      <form method="post">
        ${page.isDone ? html`<p>已完成。请关闭本页，回到原来的页面继续。</p>` : html`<button class="main">${action}</button>`}
      </form>
    `;
    return c.html(standInPage(title, content), 200, { 'Cache-Control': 'no-store' });
  });
}
