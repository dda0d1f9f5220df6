/*
 * Holds the rules and wording of the payout card, without any state or request. A form starts
 * empty, is cleaned, and is then checked for gaps; once the server has answered, a refusal is
 * thrown and anything else becomes a notice.
 */
import { WordedError } from '#core/WordedError.ts';
import { isWebSiteMode } from '#platform/surface.ts';
import {
  hasRecipientRecord,
  isPayoutProfileInReview,
  isPayoutProfileRefused,
  type PayoutCardForm,
  type PayoutProfile,
} from '#records/payee/payoutProfile.ts';

/** The site's settings have a row for it; the phone's have none. */
export const progressPlace = () =>
  isWebSiteMode() ? '“账号与设置 → 收款与结算 → 个人收款与申请进度”' : '“身份与经营申请 → 经营主体与易宝收款状态”';

export const CARD_FAILURE = '自然人收款资料提交失败';

/**
 * A user without a phone gets an empty text, which the check then reports as a gap.
 */
export const emptyPayoutCard = (phone: string | null | undefined): PayoutCardForm => ({
  certificateType: 'IDCARD',
  certificateNo: '',
  phone: phone ?? '',
  bankCardNo: '',
  consentAccepted: false,
});

const digitsOf = (typed: string) => typed.replace(/\D/g, '');

/**
 * Extra phone digits are cut off, but a card number keeps its full length so that one that is too
 * long is reported.
 */
export const cleanPayoutCard = (form: PayoutCardForm): PayoutCardForm => ({
  ...form,
  certificateNo: form.certificateNo.replace(/\s/g, '').toUpperCase(),
  phone: digitsOf(form.phone).slice(0, 11),
  bankCardNo: digitsOf(form.bankCardNo),
});

/** What keeps the card from being sent, in the order of the fields. */
export function payoutCardGaps({ certificateNo, phone, bankCardNo, consentAccepted }: PayoutCardForm): string[] {
  // Expects cleaned values: a space left in the card number would count as a gap.
  return [
    !/^[\da-z()]{6,40}$/i.test(certificateNo) && '证件号码',
    !/^1\d{10}$/.test(phone) && '手机号',
    !/^\d{12,30}$/.test(bankCardNo) && '借记卡号',
    !consentAccepted && '单独授权',
  ].flatMap((gap) => gap || []);
}

/** The server answers a card that was turned down like any other. */
export function throwIfRefused(profile: PayoutProfile | null): void {
  // `||` also replaces an empty reason.
  if (isPayoutProfileRefused(profile)) throw new WordedError(profile?.failureReason || CARD_FAILURE);
}

/**
 * Refused profiles must have been thrown out before, or they would be told as submitted.
 */
export function submissionNotice(profile: PayoutProfile | null): string {
  if (isPayoutProfileInReview(profile)) {
    return '提交成功。收款资料已加密保存，正在等待总部审核；尚未提交易宝，后续无需再填。';
  }
  return hasRecipientRecord(profile)
    ? `提交成功。总部审核已通过，易宝个人用户记录已建立，本人借记卡已加密登记。稍后可从${progressPlace()}查看；登记不等于到账。`
    : `总部审核已通过，资料现已提交易宝。稍后可从${progressPlace()}查看，并按原请求号查询；请勿重复申请。`;
}

export const queryNotice = (profile: PayoutProfile | null): string =>
  hasRecipientRecord(profile)
    ? '易宝个人用户记录已建立，个人分润收款资料卡已完成。'
    : '已按原请求号查询；易宝尚未返回 SUCCESS 和个人用户 ID，请稍后再查。';
