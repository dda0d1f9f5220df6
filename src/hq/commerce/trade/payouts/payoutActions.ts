import { address } from '#core/address.ts';
import { decision } from '#hq/commerce/decision.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { action, confirmation } from '#ui/console/actions.tsx';
import { loadPayoutAccount, type NaturalPayoutOrder, type NaturalPayoutProfileEntry } from './naturalPayout.ts';
import { testReferenceOf } from './payoutRules.ts';

const TEST_PHRASE = '确认付款0.10元';

const key = ({ id }: NaturalPayoutProfileEntry) => `payee:${id}`;

const nameOf = ({ name }: NaturalPayoutProfileEntry) => name || '该自然人';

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
  reloads: 'always',
});

export const createNaturalPayoutRailTest = decision<NaturalPayoutProfileEntry, true>({
  ask(profile) {
    const question = `即将真实向“${nameOf(profile)}”的已登记借记卡付款 0.10 元。此操作会实际划出资金。请输入“${TEST_PHRASE}”继续。`;
    // No question of the usual kind: after a failure those offer what was typed.
    return profile.id && browserFeedback.prompt(question)?.trim() === TEST_PHRASE ? true : null;
  },
  path: () => '/admin/natural-payouts/rail-test',
  key,
  body: (confirmed, { id }) => ({
    profileId: id,
    amount: 0.1,
    confirmed,
    testReference: testReferenceOf(id, Date.now()),
  }),
  success: '自然人真实付款测试已发起；请继续查单并以银行卡实际入账为最终结果。',
  failure: '自然人真实付款测试发起失败',
  reloads: 'always',
});

export const queryNaturalPayoutOrder = decision<NaturalPayoutOrder>({
  path: ({ id }) => address`/admin/natural-payouts/${id}/query`,
  key: ({ id }) => `payout:${id}`,
  body: () => ({}),
  success: '已按原请求号同步易宝付款状态',
  failure: '同步自然人付款终态失败',
  reloads: 'always',
});

export const BALANCE_LOCK = 'payout-balance';

export const queryNaturalPayoutBalance = action({
  send: loadPayoutAccount,
  key: () => BALANCE_LOCK,
  failure: '查询易宝付款账户失败',
  reloads: 'never',
});
