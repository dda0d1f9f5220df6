/*
 * Builds the privacy policy of an operator as one HTML string, with a checksum of its texts in the
 * footer. The page links its styles by a relative name, so they have to be served beside it as
 * privacy-policy.css.
 */
import { createHash } from 'node:crypto';
import type { LegalOperator } from '#data/legal/legalDocument.ts';
import { privacyPolicy } from '#data/legal/privacyPolicy.ts';

/**
 * The ampersand goes first, or "<" would end as "&amp;lt;".
 */
const asHtml = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;');

/**
 * A body goes into a single paragraph, where pre-line keeps its line breaks visible.
 */
export const PRIVACY_PAGE_STYLES = `body { max-width: 680px; margin: 0 auto; padding: 48px 24px; background: #f4f0e7; color: #30251d; font: 1rem/1.8 system-ui, sans-serif; }
h2 { margin-top: 40px; font-size: 1.125rem; }
p { white-space: pre-line; overflow-wrap: anywhere; }
footer { margin-top: 48px; border-top: 1px solid #d8d6cb; font-size: 0.8125rem; }
`;

/** The privacy policy as a page of its own, for app stores and whoever reads it without the client. */
export function privacyPage(operator: LegalOperator): string {
  const { displayTitle, version, displaySections } = privacyPolicy(operator);
  // The checksum covers this unescaped text, so changing these separators changes it too.
  const text = displaySections.map(({ title, body }) => `${title}\n${body}`).join('\n\n');
  return `<!doctype html>
<html lang="zh-CN">
<meta charset="UTF-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${displayTitle}</title>
<link rel="stylesheet" href="privacy-policy.css">
<main>
<h1>${displayTitle}</h1>
<p>版本：${version}</p>
${displaySections.map(({ title, body }) => `<h2>${asHtml(title)}</h2>\n<p>${asHtml(body)}</p>`).join('\n')}
</main>
<footer><p>协议代码：A02_PRIVACY_POLICY
正文校验：${createHash('sha256').update(text).digest('hex')}</p></footer>
</html>
`;
}
