/*
 * Checks the compliance pages against a local API: what they show when the server answers, when it
 * fails and when it sends just a part. The tests set up the answer before rendering, as the pages
 * read as soon as they are mounted.
 */
import { screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import {
  AppAccountDeletionGuide,
  AppBusinessIdentityPage,
  AppLicenseDisclosure,
  AppPrivacyPolicy,
  AppTermsOfService,
} from './AppCompliancePages.tsx';

test('the privacy page shows the published text, and no other when that fails', async () => {
  const { api } = startLocalApi();
  // Fails one request and no more, so the second render below gets the real answer from the same
  // API.
  api.faults.add({ path: '/agreements/**', fail: { status: 503 }, once: true });
  const { unmount } = renderScreen(<AppPrivacyPolicy />);
  // Checked before anything is awaited: while loading, the page mustn't yet claim that the text is
  // unavailable.
  expect(screen.getByRole('main')).not.toHaveTextContent('请检查网络');
  expect(await screen.findByRole('alert')).toHaveTextContent('正式正文加载失败：服务暂时不可用');
  // getByRole throws on more than one match, so this also proves that no other section stands
  // beside the notice.
  expect(screen.getByRole('heading', { level: 2 })).toHaveTextContent('正式正文暂未载入');

  // The first page has to go, or its main and headings would be found along with those of the
  // second.
  unmount();
  renderScreen(<AppPrivacyPolicy />);
  expect(await screen.findByRole('heading', { name: '特别提示' })).toBeInTheDocument();
});

test('a document is shown from its snapshot, under whichever names its sections come', async () => {
  // One section uses heading and content, the other has text and no title at all. The second must
  // therefore be numbered by its place, as 第 2 条.
  const displaySections = [{ heading: '总则', content: '正文一' }, { text: '正文二' }];
  const termsSnapshot = { displayTitle: '新条款', templateVersion: '9', displaySections };
  startLocalApi().answerWith('/agreements/templates/A01_USER_SERVICE/preview', () => ({
    agreement: { termsSnapshot },
  }));
  renderScreen(<AppTermsOfService />);
  await screen.findByRole('heading', { name: '新条款' });
  // Text content joins neighbouring elements without a space, hence the unbroken string.
  expect(screen.getByRole('main')).toHaveTextContent('协议版本：9。总则正文一第 2 条正文二');
});

test("the platform's operator data win field by field", async () => {
  // The blank company name must lose to the build's own, while the padded filing number must win
  // and come out trimmed.
  startLocalApi().answerWith('/public/mobile-runtime-config', () => ({
    operator: { companyName: ' ', icpFilingNo: ' 浙ICP备1号 ' },
  }));
  renderScreen(<AppLicenseDisclosure />);
  // The link bears the published number, so waiting for it also waits for the configuration to
  // arrive.
  expect(await screen.findByRole('link', { name: '浙ICP备1号' })).toHaveAttribute('target', '_blank');
  expect(screen.getByRole('main')).toHaveTextContent('本平台运营方营业执照统一社会信用代码');
});

// The second row has an address that may not be opened: the link falls back to /Apply on the
// page's own origin, while the published label stays.
test.each([
  ['https://apply.example/Apply', 'https://apply.example/Apply'],
  ['javascript:alert(1)', `${window.location.origin}/Apply`],
])('the web application at %s is linked as %s', async (targetUrl, href) => {
  startLocalApi().answerWith('/public/identity-application-config', () => ({ displayUrl: '申请入口', targetUrl }));
  renderScreen(<AppBusinessIdentityPage />);
  expect(await screen.findByRole('link', { name: '申请入口' })).toHaveAttribute('href', href);
});

// The sentence must close up around the missing address, with neither a space nor a placeholder
// between 邮箱 and 联系.
test('a support address that is not set leaves no gap', () => {
  renderScreen(<AppAccountDeletionGuide />);
  expect(screen.getByRole('main')).toHaveTextContent('请通过支持邮箱联系平台');
});
