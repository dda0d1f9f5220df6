/*
 * Covers the path of a document code from any accepted spelling to its title and request address,
 * and how a preview is read and turned into acceptances. The last test runs against the local API
 * and compares the recorded requests.
 */
import { expect, it } from 'vitest';
import { startLocalApi } from '#testing/localApi.ts';
import {
  AGREEMENT_CODES,
  agreementDisplaySections,
  agreementTemplateVersion,
  agreementTitle,
  buildAgreementAcceptances,
  fetchAgreementPreview,
  findAgreementCatalogueEntry,
  normalizeAgreementCode,
  readAgreementPreview,
} from './agreementCodes.ts';

// Case and outer spaces do not matter for codes that lead to a current document. A code without a
// successor is titled only in its exact spelling, because the lookup then uses the code as given.
it.each([
  [' a01_user_service ', 'A01_USER_SERVICE', 'QuenloTavrin用户服务协议'],
  ['artist_ip', 'A04_QUENLO_CONTENT_COOP', 'QuenloTavrinQuenlo内容合作协议'],
  ['HOST_OFFLINE_FULFILLMENT', null, 'Tavrin履约与民宿合作协议'],
  ['host_offline_fulfillment', null, 'host_offline_fulfillment'],
  ['OTHER', null, 'OTHER'],
])('%j is the document %j, titled %j', (code, current, title) => {
  expect(normalizeAgreementCode(code)).toBe(current);
  expect(findAgreementCatalogueEntry(code)?.code ?? null).toBe(current);
  expect(agreementTitle(code)).toBe(title);
});

it('screens name documents by old and new codes', () => {
  // 19 current codes and 11 older names, with no name in both groups.
  expect(Object.keys(AGREEMENT_CODES)).toHaveLength(30);
  expect(AGREEMENT_CODES).toMatchObject({
    PLATFORM_TERMS_OF_SERVICE: 'A01_USER_SERVICE',
    PRINCIPAL_HOST_BINDING: 'PRINCIPAL_HOST_BINDING',
    A14_ACCOUNT_DELETION: 'A14_ACCOUNT_DELETION',
  });
});

it('what a preview leaves empty comes from its snapshot', () => {
  const sections = [{ title: '一', body: '第一行\n第二行' }];
  // The outer version and sections are empty, so both come from here; the number 3 is read as
  // text.
  const snapshot = { templateVersion: 3, displaySections: sections };
  const preview = readAgreementPreview({ templateVersion: '', displaySections: [], termsSnapshot: snapshot });
  expect(agreementDisplaySections(preview)).toEqual(sections);
  expect(agreementTemplateVersion(preview)).toBe('3');
  expect(agreementTemplateVersion()).toBe('');
});

it('only ticked documents of a known version are accepted', () => {
  // A is ticked and has a version, B is ticked without one, and C has a version but is not ticked.
  const items = [
    { agreementCode: 'A', preview: { templateVersion: 'v1' } },
    { agreementCode: 'B', preview: {} },
    { agreementCode: 'C', preview: { templateVersion: 'v1' } },
  ];
  expect(buildAgreementAcceptances(items, { A: true, B: true })).toEqual([
    { agreementCode: 'A', templateVersion: 'v1' },
  ]);
});

it('a code reaches the server as one segment of the address', async () => {
  const { requests } = startLocalApi();
  const answer = await fetchAgreementPreview(AGREEMENT_CODES.PLATFORM_PRIVACY_POLICY);
  expect(answer.data.agreement?.agreementCode).toBe('A02_PRIVACY_POLICY');
  // Only the recorded address matters here, so a failing answer is ignored.
  await fetchAgreementPreview('../../auth').catch(() => {});
  // Refused while the address is built, which is why the list below has no request for it.
  await expect(fetchAgreementPreview('..')).rejects.toThrow();
  expect(requests).toEqual([
    'GET /api/agreements/templates/A02_PRIVACY_POLICY/preview',
    'GET /api/agreements/templates/..%2F..%2Fauth/preview',
  ]);
});
