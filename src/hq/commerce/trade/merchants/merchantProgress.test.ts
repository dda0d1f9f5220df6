/*
 * Pins what merchantProgress.ts derives from an onboarding profile: the note, the offered steps
 * and the state of a channel. The cases go through the real reader first, so they cover how a raw
 * server record is read as well as the rules applied to it. Expected labels are the Chinese texts
 * on screen, so rewording one means changing it here too.
 */
import { expect, test } from 'vitest';
import { readMerchantOnboardingProfile as read } from './merchantOnboarding.ts';
import { channelAuthorizationState, nextSteps, progressNote } from './merchantProgress.ts';

/**
 * The two base records build on each other: the merchant is active first, then its web collection
 * product is ready as well.
 */
const ACTIVE = { applicationStatus: 'ACTIVE', merchantActive: true };
const COLLECTING = { ...ACTIVE, webCollectionProductReady: true };

/**
 * Puts one channel's application and its snapshot where the reader looks for them, on a merchant
 * that already has the web product. WECHAT is left out, so it counts as not applied for.
 */
const alipay = (application: object, snapshot: object = {}) => ({
  ...COLLECTING,
  providerPayload: {
    merchantChannelAuthorizations: { ALIPAY: application },
    merchantChannelAuthorizationSnapshot: { channels: { ALIPAY: snapshot } },
  },
});

// The rows follow the order of the checks in progressNote. The first one has both a failure reason
// and a required action, and the reason must win.
test.each([
  [{ failureReason: '缺照片', requiredAction: { title: '补充' } }, /^易宝要求处理：缺照片$/],
  [{ ready: true, requiredAction: { title: '签约', detail: '请本人完成' } }, /^签约：请本人完成$/],
  [{ ready: true, authorizedPaymentChannels: ['WECHAT'] }, /^当前只开放微信支付收款/],
  [{ ready: true, authorizedPaymentChannels: [] }, /^易宝子商户已开通；Quenlo交易功能待平台验收开启。$/],
  [COLLECTING, /^Web 收款产品已经开通/],
  [
    { ...ACTIVE, providerPayload: { merchantProductChange: { providerApplicationStatus: 'REVIEWING' } } },
    /：REVIEWING。/,
  ],
  [ACTIVE, /平台需补办/],
  [{ providerPayload: { providerApplicationStatus: 'AUTHENTICITY_VERIFYING' } }, /尚未返回办理入口/],
  [{ providerPayload: { providerApplicationStatus: 'BUSINESS_OPENING' } }, /^电子签约已经完成/],
  [{ applicationStatus: 'SUBMITTED' }, /^易宝已受理/],
  [{ applicationStatus: 'PRECHECK' }, /^$/],
  [{ applicationStatus: 'READY_TO_SUBMIT' }, /^$/],
])('the note of %j', (sent, note) => {
  expect(progressNote(read(sent))).toMatch(note);
});

// Labels are compared in order, so moving an entry of STEPS breaks these rows. The lower-case
// status gets no step, because statuses are compared exactly.
test.each([
  [{ applicationStatus: 'PRECHECK', purpose: 'YEEPAY_PAYMENT_RAIL_TEST' }, []],
  [{ applicationStatus: 'SUPPLEMENT_REQUIRED' }, ['重新执行平台审核收口', '同步易宝状态']],
  [
    { applicationStatus: 'APPROVED', providerPayload: { applicationNo: 'A1' } },
    ['同步易宝状态', '请易宝重发电子签约通知'],
  ],
  [{ applicationStatus: 'ready_to_submit' }, []],
  [{ applicationStatus: 'SUSPENDED' }, []],
  [{ ...ACTIVE, providerPayload: { merchantProductChange: { requestNo: 'R1' } } }, ['暂停商户', '同步 Web 收款产品']],
  [
    alipay({ applymentId: '1', applymentState: 'REJECTED' }),
    ['暂停商户', '同步支付宝商家认证', '申请微信支付商家认证'],
  ],
  [alipay({}, { authorizationReady: true }), ['暂停商户', '申请微信支付商家认证']],
])('the steps of %j', (sent, labels) => {
  expect(nextSteps(read(sent)).map(({ label }) => label)).toEqual(labels);
});

// Each pair of facts competes: a ready snapshot beats a rejected application, and an application
// under way beats a failed check.
test.each([
  [{ applymentState: 'REJECTED' }, { authorizationReady: true }, '已完成商家认证'],
  [{ requestNo: '1', applymentState: 'APPLYMENT_STATE_REJECTED' }, {}, '申请被退回'],
  [{ requestNo: '1' }, { queryStatus: 'CHECK_FAILED' }, '认证办理中'],
  [{}, { queryStatus: 'CHECK_FAILED' }, '状态暂无法核验'],
])('a channel with %j and %j', (application, snapshot, label) => {
  expect(channelAuthorizationState(read(alipay(application, snapshot)), 'ALIPAY')).toBe(label);
});

test('an address that could run as script is no link', () => {
  // A missing action would give undefined and fail toBeNull, so the action itself must survive
  // with its url emptied.
  expect(read({ requiredAction: { url: 'javascript:alert(1)' } }).requiredAction?.url).toBeNull();
});
