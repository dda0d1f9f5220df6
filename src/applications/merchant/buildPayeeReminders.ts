/*
 * Turns what has been read about a payee into the list of reminders to show, without loading or
 * storing anything. The roles choose the supplier branch, the natural-person branch or both, and
 * supplier reminders come first. In the supplier branch an action of the payment provider takes
 * precedence over the platform's own requests; in the other the card's status separates a form to
 * fill in from a review to wait for. A part of the snapshot that is undefined leads to no request
 * based on it.
 */
import { asksForDecisions, type YeepayRecipientRequirement } from '#applications/entity/recipientRequirement.ts';
import { pickLatestApplication, type RoleApplication } from '#applications/record/roleApplication.ts';
import { agentAuthorizationStatus } from '#applications/supplier/qualifications/qualificationEntry.ts';
import { SUPPLIER_INTAKE_SCHEMA_VERSION } from '#core/suppliers/businessScopes.ts';
import { CONTENT_PAYEE_ROLES, MERCHANT_PAYEE_ROLES } from '#core/suppliers/payeeAudience.ts';
import {
  isMerchantAuthentication,
  type PayeeReminder,
  providerDeadlineText,
  upperCaseSet,
} from '#core/suppliers/payeeReminders.ts';
import { hasRecipientRecord, type NaturalPayoutProfile } from '#records/payee/payoutProfile.ts';
import type { MerchantRequiredAction, PaymentMerchantProfile } from './merchantProfiles.ts';

/** What is missing hasn't been read, which is not the same as nothing having been handed in. */
export interface PayeeStatusSnapshot {
  recipient?: Pick<YeepayRecipientRequirement, 'required' | 'actionableRoles'>;
  natural?: Pick<NaturalPayoutProfile, 'required' | 'profile'>;
  /**
   * An empty list counts as version 0 of the form and so asks for it; undefined asks for nothing.
   */
  applications?: readonly RoleApplication[];
  paymentMerchantProfiles?: readonly PaymentMerchantProfile[];
}

const SUPPLIER_FORM = '/Apply/supplier';
const SUPPLIER_TITLE = '供应商入网与经营收入结算信息';

/**
 * With url null, a reminder built on this leads to its route inside the client.
 */
const NO_DETAILS = {
  dismissalKey: null,
  items: [],
  operatingEntityName: '',
  merchantActionDetail: '',
  deadlineAt: null,
  url: null,
};

const AGENT_AUTHORIZATION: PayeeReminder = {
  ...NO_DETAILS,
  category: 'SUPPLIER',
  kind: 'SUPPLIER_AUTHORIZATION_SUPPLEMENT',
  actionKey: 'SUPPLIER_AUTHORIZATION_SUPPLEMENT',
  title: '真实交易还差经办授权证明',
  detail:
    '当前供应商身份和易宝入网状态继续保留，但申请账号登记为“授权经办人”，尚未提交其代表经营主体办理平台交易的授权证明。补交并经平台审核通过后，才可开放下单、结算和分账。',
  items: ['上传加盖经营主体公章或依法有效的经办授权证明', '平台只审核本项补件，不要求重做已经通过的入驻和易宝流程'],
  route: SUPPLIER_FORM,
  action: '补交经办授权证明',
};

const SUPPLIER_SUPPLEMENT: PayeeReminder = {
  ...NO_DETAILS,
  category: 'SUPPLIER',
  kind: 'SUPPLIER_SUPPLEMENT',
  actionKey: 'SUPPLIER_SUPPLEMENT',
  title: SUPPLIER_TITLE,
  detail:
    '这里补充的是供应商经营主体、资质及经营收入结算资料。易宝支付是Quenlo合作的第三方持牌支付／资金清分机构，负责供应商入网、交易资金清分与结算；本卡不收集自然人分润收款资料。',
  route: SUPPLIER_FORM,
  action: '补齐供应商资料',
};

const NATURAL_SUPPLEMENT: PayeeReminder = {
  ...NO_DETAILS,
  category: 'NATURAL',
  kind: 'NATURAL_PAYOUT_SUPPLEMENT',
  actionKey: 'NATURAL_PAYOUT_SUPPLEMENT',
  title: '个人分润与收款信息',
  detail:
    '这里补充的是Quenlo或主理人的个人分润收款资料。易宝支付是Quenlo合作的第三方持牌支付／资金清分机构，负责建立个人收款记录并执行税后付款；本卡不收集供应商经营资料。',
  route: '/account/settlement',
  action: '补齐个人收款资料',
};

/**
 * Empty texts fall back through ||, a null route through ??. For a SUPPLEMENT without a key under
 * platform review, kind becomes YEEPAY_SUPPLIER_REVIEWING while actionKey stays YEEPAY_SUPPLEMENT,
 * and the deadline is left out of the detail.
 */
function providerReminder(action: MerchantRequiredAction, operatingEntityName: string): PayeeReminder {
  const { pendingPlatformReview: isInReview, detail } = action;
  const kind = `YEEPAY_${action.kind}`;
  return {
    category: 'SUPPLIER',
    kind: isInReview ? 'YEEPAY_SUPPLIER_REVIEWING' : kind,
    actionKey: action.key || kind,
    dismissalKey: action.dismissalKey || null,
    title: isMerchantAuthentication(action.key) ? action.title : SUPPLIER_TITLE,
    detail: isInReview
      ? `${detail} 易宝支付是Quenlo合作的第三方持牌支付／资金清分机构。`
      : `${detail} ${providerDeadlineText(action.deadlineAt)}易宝支付是Quenlo合作的第三方持牌支付／资金清分机构，负责供应商入网、交易资金清分与经营收入结算。`,
    items: action.items,
    operatingEntityName,
    merchantActionDetail: detail,
    deadlineAt: action.deadlineAt || null,
    route: action.route ?? SUPPLIER_FORM,
    url: action.url,
    action: action.actionLabel || (isInReview ? '查看审核状态' : '现在处理'),
  };
}

const RANKS = ['SUPPLEMENT', 'AUTHENTICITY', 'SIGNATURE'];
/**
 * An unknown kind gets 3 and goes last; the -1 of indexOf would have put it first.
 */
const rankOf = ({ kind }: MerchantRequiredAction) => (RANKS.includes(kind) ? RANKS.indexOf(kind) : RANKS.length);

/** The provider's most pressing action. The payment channels authenticate a merchant side by side. */
function providerReminders(entities: readonly PaymentMerchantProfile[]): PayeeReminder[] {
  const reminders = entities
    .flatMap(({ legalName, profiles }) =>
      profiles.flatMap(({ requiredActions }) => requiredActions.map((action) => ({ action, legalName }))),
    )
    .sort((a, b) => rankOf(a.action) - rankOf(b.action))
    .map(({ action, legalName }) => providerReminder(action, legalName));
  const authentications = reminders.filter(({ actionKey }) => isMerchantAuthentication(actionKey));
  // The filter keeps the order, so both first elements are the same object just when the top
  // reminder is a channel authentication; then all of those are returned. With no reminders both
  // are undefined and the empty list results. Otherwise the top one stands alone, even if
  // authentications follow it.
  return reminders[0] === authentications[0] ? authentications : reminders.slice(0, 1);
}

function supplierReminders(state: PayeeStatusSnapshot, schemaVersion: number): PayeeReminder[] {
  const { applications, paymentMerchantProfiles: entities = [] } = state;
  const ofProvider = providerReminders(entities);
  // The platform's own requests wait until the provider wants nothing and the applications have
  // been read.
  if (ofProvider.length > 0 || !applications) return ofProvider;

  const materials = pickLatestApplication(applications, 'SUPPLIER')?.materials;
  const isExempt = entities.some(({ profiles }) =>
    profiles.some((own) => own.temporaryTestSupplierAuthorizationExempt),
  );
  // One exempt profile in any entity is enough. The exemption lifts this request alone: the
  // version check below still runs.
  if (agentAuthorizationStatus(materials).pending && !isExempt) return [AGENT_AUTHORIZATION];
  // Missing materials count as version 0. A version that isn't a number gives NaN, and NaN <
  // schemaVersion is false, so it asks for nothing.
  return Number(materials?.onboardingQualificationSchemaVersion ?? 0) < schemaVersion ? [SUPPLIER_SUPPLEMENT] : [];
}

const AT_PROVIDER = {
  detail:
    '个人资料已提交易宝，正在审核。只有易宝返回 SUCCESS 且生成个人用户 ID 后，本卡才会完成；供应商资料状态不影响这里。',
  action: '查询易宝审核状态',
};
const AT_HEADQUARTERS = {
  detail: '收款资料已加密保存，正在等待总部审核；尚未提交易宝，无需再填。供应商资料状态不影响这里。',
  action: '查看审核状态',
};

const NOT_UNDER_REVIEW = ['DRAFT', 'SUBMISSION_FAILED', 'FAIL', 'FAILED', 'REJECT', 'REJECTED'];

function naturalReminders({ natural, recipient }: PayeeStatusSnapshot): PayeeReminder[] {
  // A person with a recipient record is done, whatever the status of the card says.
  if (!natural || !recipient || hasRecipientRecord(natural.profile)) return [];
  // Who is paid through a company has no card to hand in, and the payee page no form for them.
  if (!natural.required && !asksForDecisions(recipient)) return [];
  const { payoutChannel, applicationStatus = '' } = natural.profile ?? {};
  // A missing profile leaves payoutChannel undefined and so asks for the form. For a bank card,
  // any status not in the list counts as under review, including an empty one and SUCCESS while
  // the recipient record is missing.
  if (payoutChannel !== 'YEEPAY_BANK_CARD' || NOT_UNDER_REVIEW.includes(applicationStatus)) return [NATURAL_SUPPLEMENT];
  return [
    {
      ...NATURAL_SUPPLEMENT,
      kind: 'NATURAL_PAYOUT_REVIEWING',
      actionKey: `NATURAL_${applicationStatus || 'RECEIVE'}`,
      ...(applicationStatus === 'HQ_REVIEWING' ? AT_HEADQUARTERS : AT_PROVIDER),
    },
  ];
}

/** What a role holder still has to do to be paid, in the order in which it is shown. */
export function buildPayeeReminders(
  roles: string | readonly string[],
  state: PayeeStatusSnapshot = {},
  supplierSchemaVersion: number = SUPPLIER_INTAKE_SCHEMA_VERSION,
): PayeeReminder[] {
  const held = upperCaseSet(roles);
  const holdsOneOf = (wanted: readonly string[]) => wanted.some((role) => held.has(role));
  return [
    ...(holdsOneOf(MERCHANT_PAYEE_ROLES) ? supplierReminders(state, supplierSchemaVersion) : []),
    ...(holdsOneOf(CONTENT_PAYEE_ROLES) ? naturalReminders(state) : []),
  ];
}
