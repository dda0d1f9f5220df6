/*
 * Checks which reminders come out of raw server values, so the readers of profiles and
 * applications are exercised together with buildPayeeReminders. Small builders wrap a fragment
 * into a snapshot, and the large table compares action keys in order. The last table stops earlier
 * and looks at isWaiting, which readMerchantProfiles works out.
 */
import { expect, it } from 'vitest';
import { readRoleApplication } from '#applications/record/roleApplication.ts';
import type { PayoutProfile } from '#records/payee/payoutProfile.ts';
import { buildPayeeReminders, type PayeeStatusSnapshot } from './buildPayeeReminders.ts';
import { readMerchantProfiles } from './merchantProfiles.ts';

const merchant = (profile: object) => ({
  paymentMerchantProfiles: readMerchantProfiles([{ legalName: '窑火', profiles: [profile] }]),
});
const asked = (...requiredActions: object[]) => merchant({ requiredActions });
const applied = (materials: object) => ({ applications: [readRoleApplication({ targetRole: 'supplier', materials })] });
/**
 * The company side asks for nothing, so the state of the card alone decides. The cast covers the
 * profile fields left out.
 */
const card = (applicationStatus: string, externalRecipientId = '') => ({
  recipient: { required: false, actionableRoles: [] },
  natural: {
    required: true,
    profile: { payoutChannel: 'YEEPAY_BANK_CARD', applicationStatus, externalRecipientId } as PayoutProfile,
  },
});

const PAID_BY_COMPANY = {
  applications: [],
  recipient: { required: false, actionableRoles: [] },
  natural: { required: false, profile: null },
};
/**
 * Here applications is an empty list, which means read and nothing handed in; the {} in the table
 * means not read, and yields no reminder.
 */
const NOTHING = { ...PAID_BY_COMPANY, recipient: { required: true, actionableRoles: ['PRINCIPAL'] } };
/**
 * Version 3 is too old as well, which shows once an exemption lifts the authorization: that row
 * expects SUPPLIER_SUPPLEMENT.
 */
const AGENT = applied({ applicantRelationship: 'AUTHORIZED_AGENT', onboardingQualificationSchemaVersion: 3 });
const channel = (name: string) => ({ kind: 'AUTHENTICITY', key: `${name}_MERCHANT_AUTH_CONFIRM:1` });

// With OTHER, SIGNATURE and SUPPLEMENT the ranks are 3, 2 and 0, so the last one is returned
// alone. The version 'new' becomes NaN, which is not below the required number, so nothing is
// asked. Two keyed channels come out together, but an AUTHENTICITY without a key ahead of W comes
// out alone.
it.each<[string | string[], PayeeStatusSnapshot, string[]]>([
  ['tourist', NOTHING, []],
  [' artist_host ', NOTHING, ['SUPPLIER_SUPPLEMENT']],
  [['principal', 'supplier'], NOTHING, ['SUPPLIER_SUPPLEMENT', 'NATURAL_PAYOUT_SUPPLEMENT']],
  // Nothing has been read yet.
  [['principal', 'supplier'], {}, []],
  ['principal', PAID_BY_COMPANY, []],
  ['principal', { ...PAID_BY_COMPANY, natural: { required: true, profile: null } }, ['NATURAL_PAYOUT_SUPPLEMENT']],
  ['supplier', applied({ onboardingQualificationSchemaVersion: 4 }), []],
  ['supplier', applied({ onboardingQualificationSchemaVersion: 'new' }), []],
  ['supplier', AGENT, ['SUPPLIER_AUTHORIZATION_SUPPLEMENT']],
  ['supplier', { ...AGENT, ...merchant({ temporaryTestSupplierAuthorizationExempt: true }) }, ['SUPPLIER_SUPPLEMENT']],
  [
    'supplier',
    { ...AGENT, ...asked({ kind: 'OTHER' }, { kind: 'SIGNATURE' }, { kind: 'SUPPLEMENT' }) },
    ['YEEPAY_SUPPLEMENT'],
  ],
  ['supplier', merchant({ requiredActions: [], requiredAction: { kind: 'SIGNATURE', key: 'one' } }), ['one']],
  ['supplier', asked(channel('A'), { kind: 'AUTHENTICITY' }, channel('W')), [channel('A').key, channel('W').key]],
  ['supplier', asked({ kind: 'AUTHENTICITY' }, channel('W')), ['YEEPAY_AUTHENTICITY']],
  ['artist_basic', card('SUCCESS', 'YP1'), []],
  ['artist_basic', card('SUCCESS'), ['NATURAL_SUCCESS']],
  ['artist_basic', card(''), ['NATURAL_RECEIVE']],
  ['artist_basic', card('REJECTED'), ['NATURAL_PAYOUT_SUPPLEMENT']],
])('case %#: %j', (roles, state, actionKeys) => {
  expect(buildPayeeReminders(roles, state).map(({ actionKey }) => actionKey)).toEqual(actionKeys);
});

it.each([
  ['HQ_REVIEWING', '尚未提交易宝'],
  ['RECEIVE', '已提交易宝'],
])('a payee whose card is in %s reads "%s"', (status, words) => {
  expect(buildPayeeReminders('principal', card(status))).toMatchObject([{ detail: expect.stringContaining(words) }]);
});

it('names no deadline while the platform itself reviews', () => {
  // Either call yields one reminder, so flatMap gives exactly the pair to destructure.
  const [open, reviewed] = [false, true].flatMap((pendingPlatformReview) =>
    buildPayeeReminders('SUPPLIER', asked({ kind: 'SUPPLEMENT', pendingPlatformReview })),
  );
  expect(open).toMatchObject({ action: '现在处理', detail: expect.stringContaining('截止时间') });
  expect(reviewed).toMatchObject({
    kind: 'YEEPAY_SUPPLIER_REVIEWING',
    action: '查看审核状态',
    detail: expect.not.stringContaining('截止时间'),
  });
});

// A refused url becomes null, and a refused route falls back to the supplier form. The second
// route begins with a slash yet names another host.
it.each([
  ['https://pay.example/sign', '/account/settlement', 'https://pay.example/sign', '/account/settlement'],
  ['http://pay.example/sign', '//elsewhere.example', null, '/Apply/supplier'],
  ['javascript:alert(1)', 'https://elsewhere.example', null, '/Apply/supplier'],
])('the addresses %s and %s are opened as %s and %s', (sentUrl, sentRoute, url, route) => {
  expect(buildPayeeReminders('SUPPLIER', asked({ kind: 'SIGNATURE', url: sentUrl, route: sentRoute }))).toMatchObject([
    { url, route },
  ]);
});

const applying = (applyment: object, authorizationReady = false) => ({
  providerPayload: {
    merchantChannelAuthorizations: { WECHAT: applyment },
    merchantChannelAuthorizationSnapshot: { channels: { WECHAT: { authorizationReady } } },
  },
});

// The lower-case 'submitted' counts because codes are compared in upper case. An empty
// requiredActions overrides the single action here, though the same shape gives a reminder in the
// large table above.
it.each([
  [true, { applicationStatus: 'submitted' }],
  [true, { requiredAction: { kind: 'signature' } }],
  [false, { requiredActions: [], requiredAction: { kind: 'SIGNATURE' } }],
  [true, applying({ applymentId: '1' })],
  [false, applying({ applymentId: '1' }, true)],
  [false, applying({ requestNo: '1', applymentState: 'applyment_state_rejected' })],
  [false, applying({})],
])('a profile waits for the provider: %j with %j', (isWaiting, profile) => {
  expect(merchant(profile).paymentMerchantProfiles).toMatchObject([{ profiles: [{ isWaiting }] }]);
});
