/*
 * Defines the operations behind the payout panel: submitting a profile, sending a real test
 * payment, querying an order and reading the balance. The test payment carries the most care,
 * since it moves money. Its reference is chosen and stored before the request goes out, and it is
 * cleared once the outcome is certain. If the answer is lost, the stored reference lets both the
 * follow-up check and a retry refer to the same payment.
 */
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { unlessRefused } from '#core/api/types.ts';
import { isUncertain } from '#core/data/uncertainOutcome.ts';
import { WordedError } from '#core/WordedError.ts';
import { decision } from '#hq/commerce/decision.ts';
import { tabStorage } from '#platform/storage.ts';
import { action, confirmation, figure } from '#ui/console/actions.tsx';
import { asShown } from '#ui/console/asShown.ts';
import { ifNow, ifSeen } from '#ui/console/findOut.ts';
import {
  loadPayoutAccount,
  loadPayoutOrders,
  loadPayoutProfiles,
  type NaturalPayoutOrder,
  type NaturalPayoutProfileEntry,
} from './naturalPayout.ts';
import { awaitsSubmission, isFinal, isTestFor, testReferenceOf } from './payoutRules.ts';

/**
 * Must be typed in full by the operator. The question quotes this constant, so the text shown and
 * the text compared stay the same.
 */
const TEST_PHRASE = '确认付款0.10元';

/**
 * Submission and test payment share this key for a payee, whereas different payees have different
 * keys.
 */
const key = ({ id }: NaturalPayoutProfileEntry) => `payee:${id}`;

const nameOf = ({ name }: NaturalPayoutProfileEntry) => name || '该自然人';

/** The payee may have registered another card since. */
const expectPayee = asShown<NaturalPayoutProfileEntry>(loadPayoutProfiles, {
  nameOf,
  // These are the facts compared between the row as shown and a new reading. The masked card
  // number is among them, so a changed card is noticed before money or data is sent to it.
  facts: ({ name, bankName, bankAccountMasked, applicationStatus, hqReviewComplete }) => [
    ...[name, bankName, bankAccountMasked],
    ...[applicationStatus, hqReviewComplete],
  ],
});

/**
 * The id in the path says which profile is meant, so the body is empty. If the outcome is unclear,
 * the profiles are read again: one that no longer awaits submission counts as submitted.
 */
export const submitStagedNaturalPayoutProfile = decision<NaturalPayoutProfileEntry, true>({
  ask: (profile) =>
    confirmation(
      `确认“${nameOf(profile)}”的主体与身份关系已完成总部审核，现在将其一次提交的收款资料提交易宝？本步建立收款档案，不入金、不付款。`,
    )(),
  path: ({ id }) => address`/admin/natural-payout-profiles/${id}/submit`,
  key,
  body: () => ({}),
  success: '已提交易宝，页面已刷新易宝返回状态',
  failure: '提交易宝自然人收款档案失败',
  subject: nameOf,
  expects: expectPayee,
  findOut: ifNow(loadPayoutProfiles, (profile) => !awaitsSubmission(profile)),
  reloads: 'always',
});

/** Keeps a test's reference until the answer: sent again under it, a payout can't leave twice. */
const unanswered = ({ id }: NaturalPayoutProfileEntry) => `brisel:payout-test:${id}`;

/** Throws while a test is under way: a colleague may have paid since the page was read. */
async function newReference(profile: NaturalPayoutProfileEntry) {
  // The loader requires a signal, and nothing aborts this one. A failed read stops the payment,
  // because without the records nobody can tell whether a test is already running.
  const orders = await loadPayoutOrders(new AbortController().signal).catch(() => {
    throw new WordedError('付款测试记录未能读取，本次没有付款。请稍后重试。');
  });
  // Looks at this payee's tests under any reference, including those started in other tabs or by
  // other people.
  if (orders.some((order) => isTestFor(profile, order) && !isFinal(order))) {
    throw new WordedError(`“${nameOf(profile)}”已有一笔付款测试正在处理，本次没有付款。请按原请求号查单。`);
  }
  const kept = tabStorage.read(unanswered(profile));
  // A kept reference is used again only if no order carries it. One that is found in the orders
  // belongs to a finished test, since the check above would have thrown otherwise, so a new test
  // needs a new reference.
  const isFree = kept && orders.every(({ testReference }) => testReference !== kept);
  const reference = isFree ? kept : testReferenceOf(profile.id, Date.now());
  // Must happen before the payment is posted: if the answer is lost, this is the only trace of the
  // reference in the tab.
  tabStorage.write(unanswered(profile), reference);
  return reference;
}

export const createNaturalPayoutRailTest = action({
  ask(profile: NaturalPayoutProfileEntry) {
    const question = `即将真实向“${nameOf(profile)}”的已登记借记卡付款 0.10 元。此操作会实际划出资金。请输入“${TEST_PHRASE}”继续。`;
    // A profile without an id, a dismissed prompt and a wrong phrase all give null instead of
    // true. Blanks around the phrase are forgiven.
    return profile.id && figure(question)()?.trim() === TEST_PHRASE ? true : null;
  },
  expects: expectPayee,
  async send(profile) {
    // Anything thrown here comes before the post, so no money has moved and a stored reference is
    // left as it was.
    const testReference = await newReference(profile);
    const body = { profileId: profile.id, amount: 0.1, confirmed: true, testReference };
    try {
      const reply = unlessRefused(await apiClient.post('/admin/natural-payouts/rail-test', body));
      // The answer has arrived, so the next test may start with a new reference.
      tabStorage.write(unanswered(profile), null);
      return reply;
    } catch (error) {
      // An uncertain error keeps the reference, because the payment may have left; findOut then
      // looks for it among the orders. Any other error settles the matter and frees it.
      if (!isUncertain(error)) tabStorage.write(unanswered(profile), null);
      throw error;
    }
  },
  findOut: ifSeen(loadPayoutOrders, (orders, profile) =>
    orders.some(({ testReference }) => testReference === tabStorage.read(unanswered(profile))),
  ),
  subject: (profile) => `${nameOf(profile)} · 付款测试 ¥0.10`,
  key,
  success: '自然人真实付款测试已发起；请继续查单并以银行卡实际入账为最终结果。',
  tellsAtOnce: true,
  failure: '自然人真实付款测试发起失败',
  reloads: 'always',
});

/**
 * Refers to an existing payout by its id and sends no amount. The key is per order, so querying
 * one order doesn't occupy the others.
 */
export const queryNaturalPayoutOrder = decision<NaturalPayoutOrder>({
  path: ({ id }) => address`/admin/natural-payouts/${id}/query`,
  key: ({ id }) => `payout:${id}`,
  body: () => ({}),
  success: '已按原请求号同步易宝付款状态',
  failure: '同步自然人付款终态失败',
  reloads: 'always',
});

/**
 * Exported because the panel looks it up among the busy keys to show that the query is running.
 */
export const BALANCE_LOCK = 'payout-balance';

export const queryNaturalPayoutBalance = action({
  send: loadPayoutAccount,
  key: () => BALANCE_LOCK,
  failure: '查询易宝付款账户失败',
  reloads: 'never',
});
