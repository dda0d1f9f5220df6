/*
 * Wraps a title and a fragment of markup in a complete HTML page with its styles inline. The html
 * tag escapes the title in both places; the content keeps its markup because it was itself made
 * with html.
 */
import { html, raw } from 'hono/html';

/**
 * Inserted with raw, so nothing in it is escaped: keep it a constant and put no request data into
 * it.
 */
const STYLE = `
  body { margin: 0; background: #eef1f4; color: #1d2733; font: 16px/1.6 system-ui, sans-serif; }
  main { max-width: 360px; margin: 0 auto; padding: 14vh 24px 40px; text-align: center; }
  h1 { margin: 0; font-size: 18px; }
  h2 { margin: 36px 0 8px; font-size: 22px; }
  p { margin: 4px 0; color: #4d5a68; font-size: 14px; }
  strong { display: block; margin: 36px 0 8px; font-size: 40px; }
  form { margin-top: 40px; display: grid; gap: 12px; }
  button { min-height: 48px; border: 1px solid #aab4bf; border-radius: 8px; background: #fff; color: inherit; font: inherit; }
  button.main { border-color: transparent; background: #1f5fa8; color: #fff; font-weight: 600; }
`;

/** Stands in for a page of the payment provider's: it looks like somebody else's. */
export const standInPage = (title: string, content: ReturnType<typeof html>) => html`<!doctype html>
  <html lang="zh-CN">
    <head>
      <meta charset="utf-8" />
      <meta name="viewport" content="width=device-width, initial-scale=1" />
      <link rel="icon" href="data:," />
      <title>${title}</title>
      <style>${raw(STYLE)}</style>
    </head>
    <body>
      <main>
        <h1>${title}</h1>
        ${content}
      </main>
    </body>
  </html>`;
