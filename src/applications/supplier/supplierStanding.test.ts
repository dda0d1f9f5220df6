/*
 * Checks the supplier's standing, the banner made from it and the business code. Applications and
 * merchants are given as raw records and pass through the real readers first, so a change in those
 * readers can fail these cases too. The table pairs each standing with a banner title and one of
 * three states of the form.
 */
import { expect, it } from 'vitest';
import { readMerchantProfiles } from '#applications/merchant/merchantProfiles.ts';
import { readRoleApplication } from '#applications/record/roleApplication.ts';
import { supplierBusinessCode } from './supplierBusinessCode.ts';
import { supplierStandingOf, supplierStatusBanner } from './supplierStanding.ts';

/**
 * Written as text on purpose of the comparison, which goes through Number(). It has to follow
 * SUPPLIER_INTAKE_SCHEMA_VERSION, or the cases built on it turn into outdated files.
 */
const CURRENT = { onboardingQualificationSchemaVersion: '4' };
const AGENT = { ...CURRENT, applicantRelationship: 'AUTHORIZED_AGENT' };
/**
 * One document is enough to move an agent from owing the proof to waiting for its approval.
 */
const PROOF = { qualificationType: 'CATEGORY_GOVERNANCE_DECLARATION', scope: { authorizationDocumentUrls: ['/a'] } };
/**
 * The supplement stands second, which shows that it is found by its kind and not by its place.
 */
const RETURNED = { requiredActions: [{ kind: 'SIGNATURE' }, { kind: 'SUPPLEMENT' }] };
/**
 * A single action instead of a list: the reader has to bring it into requiredActions, where
 * supplementActionOf looks.
 */
const HANDED_IN = { requiredAction: { kind: 'SUPPLEMENT', pendingPlatformReview: true } };

// biome-ignore format: one case a line
it.each<[boolean, string, object, object, string | undefined, string]>([
  [false, '', {}, {}, undefined, 'open'],
  [false, 'PENDING', CURRENT, {}, '供应商准入工单审核中', 'locked'],
  [false, 'PENDING', {}, {}, '供应商准入工单审核中', 'open'],
  [true, 'PENDING', CURRENT, {}, '供应商补件已送达平台', 'locked'],
  [true, 'APPROVED', CURRENT, {}, '平台供应商准入已通过', 'locked'],
  [true, 'REJECTED', CURRENT, {}, '需要重新提交', 'open'],
  [true, 'APPROVED', { onboardingQualificationSchemaVersion: 3 }, {}, '请补齐现有供应商入驻档案', 'supplement'],
  [true, 'APPROVED', CURRENT, RETURNED, '易宝已退回补件，请在这一页一次处理', 'supplement'],
  [true, 'PENDING', CURRENT, HANDED_IN, '易宝补件已提交，正在等待平台审核', 'locked'],
  [true, 'APPROVED', CURRENT, HANDED_IN, '易宝补件已提交，正在等待平台审核', 'locked'],
  [true, 'APPROVED', AGENT, {}, '真实交易还差经办授权证明', 'supplement'],
  [true, 'APPROVED', AGENT, { temporaryTestSupplierAuthorizationExempt: true }, '平台供应商准入已通过', 'locked'],
  [true, 'PENDING', { ...AGENT, onboardingQualifications: [PROOF] }, {}, '经办授权证明正在等待平台审核', 'locked'],
])('supplier %j, %j with %j and %j', (isExisting, status, materials, merchant, title, form) => {
  const profile = readMerchantProfiles([{ profiles: [merchant] }])[0]?.profiles[0] ?? null;
  const standing = supplierStandingOf(isExisting, readRoleApplication({ status, materials }), profile);
  // An undefined title stands for no banner at all.
  expect(supplierStatusBanner(standing)?.title).toBe(title);
  // Locked is asked first because a standing can be both: a pending answer to the provider is
  // still a supplement round, yet nothing can be edited.
  expect(standing.isLocked ? 'locked' : standing.isSupplementRound ? 'supplement' : 'open').toBe(form);
});

it('tells why headquarters has sent back an answer to the provider', () => {
  const profile = readMerchantProfiles([{ profiles: [RETURNED] }])[0]?.profiles[0] ?? null;
  const application = readRoleApplication({ status: 'REJECTED', adminNotes: '回单没有盖章', materials: CURRENT });
  const standing = supplierStandingOf(true, application, profile);
  expect(supplierStatusBanner(standing)?.description).toContain('回单没有盖章');
});

// One case for each outcome of merchantNewsOf. No statusLabel is given, so the words for ACTIVE
// come from the reader.
it.each([
  [{ applicationStatus: 'READY_TO_SUBMIT' }, '下一步由Quenlo发起易宝入网。'],
  [{ applicationStatus: 'ACTIVE' }, '易宝入网：易宝子商户已开通。'],
  [{ applicationStatus: 'SUSPENDED', failureReason: '执照已变更。' }, '易宝商户已暂停：执照已变更。'],
])('an admitted supplier whose merchant is %j reads "%s"', (merchant, news) => {
  const profile = readMerchantProfiles([{ profiles: [merchant] }])[0]?.profiles[0] ?? null;
  // Approved and with nothing owed, since only the last banner carries the merchant's news.
  const application = readRoleApplication({ status: 'APPROVED', materials: CURRENT });
  expect(supplierStatusBanner(supplierStandingOf(true, application, profile))?.description).toContain(news);
});

// Signs are dropped before cutting: 'cn-330100-01' becomes CN33010001, whose last eight are
// 33010001. Where nothing is left, GEN and USER0000 step in.
it.each([
  ['u7k2-m9p4x1', '330100', 'BRISEL-SUP-330100-U7K2M9P4'],
  ['--', '', 'BRISEL-SUP-GEN-USER0000'],
  ['u1', 'cn-330100-01', 'BRISEL-SUP-33010001-U1'],
])('%j in %j has the code %s', (userId, territoryCode, code) => {
  expect(supplierBusinessCode(userId, territoryCode)).toBe(code);
});
