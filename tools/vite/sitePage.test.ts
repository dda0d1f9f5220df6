/*
 * Calls siteFiles directly, without a server or a build, and checks that the given settings reach
 * the manifest and the privacy page.
 */
import { expect, test } from 'vitest';
import { siteFiles } from './sitePage.ts';

test('the manifests carry the tagline of the deployment', () => {
  expect(JSON.parse(siteFiles({ BRAND_TAGLINE: '山河有声。' })['manifest-ios.json'] ?? '')).toMatchObject({
    name: 'QuenloTavrin iOS',
    description: '山河有声。以仿 App 界面浏览民俗内容、Tavrin人物、在地旅行与风物。',
    start_url: '/?mobile=1',
  });
});

test('the privacy page names the operator as plain text, and its checksum follows the wording', () => {
  const [one, other] = ['山河<b>文化', '别家公司'].map((OPERATOR_COMPANY_NAME) => {
    const html = siteFiles({ OPERATOR_COMPANY_NAME })['legal/privacy-policy.html'] ?? '';
    return new DOMParser().parseFromString(html, 'text/html');
  });
  // Text content holds the tag's letters only if the name was escaped; parsed as markup, `<b>`
  // would be an element and drop out of this string.
  expect(one?.body.textContent).toContain('个人信息处理者：山河<b>文化');
  expect(one?.querySelector('footer')?.textContent).toMatch(/协议代码：A02_PRIVACY_POLICY\s+正文校验：[0-9a-f]{64}/);
  expect(one?.querySelector('footer')?.textContent).not.toBe(other?.querySelector('footer')?.textContent);
});
