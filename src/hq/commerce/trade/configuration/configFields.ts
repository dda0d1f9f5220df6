/*
 * Describes the configuration form as data: each field has a path into the payload, a label and
 * the traits of its input. The groups serve more than layout, because configForm.ts picks its
 * rules for showing values by group and its rules for storing them by the first part of the path.
 * CONFIG_FIELDS joins the groups and is what the comparison of two versions walks through.
 */
import type { CategoryCode } from '#core/phase1Categories.ts';
import type { Field } from '#ui/form/FieldTable.tsx';
import { optionsOf } from '#ui/form/fields.tsx';

/** The payload of a version. Its records may hold anything beside what the fields below name. */
export interface TradeCapabilities {
  /**
   * The values are unknown because they stay as the server stored them: a mode may be in lower
   * case and a limit may be text.
   */
  runtimeMode: unknown;
  enabledSurfaces: unknown;
  transactionCategoryCodes: unknown;
  whitelist: Record<string, unknown>;
  limits: Record<string, unknown>;
  policies: Record<string, unknown>;
  provider: Record<string, unknown>;
  supplierOnboarding: Record<string, unknown>;
  naturalPersonPayout: Record<string, unknown>;
  /**
   * No field edits this one. It travels from the loaded payload into the draft, and a default
   * steps in when it is missing or 0.
   */
  clientContractVersion: unknown;
}

export type ConfigField = Field<TradeCapabilities>;

/**
 * Turns keys into fields of one record: limits with maxOrderAmount gives the path
 * "limits.maxOrderAmount". The cast and the plain string keys mean that the compiler doesn't
 * notice a misspelt key, which would read and write a different place in the payload.
 */
const fieldsOf = (record: keyof TradeCapabilities, traits: Partial<ConfigField>, labels: Record<string, string>) =>
  Object.entries(labels).map(([key, label]) => ({ ...traits, path: `${record}.${key}`, label }) as ConfigField);

const NUMBER = { kind: 'number', min: 0 } as const;
/**
 * The step admits two decimals, as in 1.05; plain NUMBER fields set no step.
 */
const AMOUNT = { ...NUMBER, step: 0.01 } as const;
const AREA = { kind: 'area', rows: 3, wide: false } as const;

/**
 * The satisfies clause makes a new CategoryCode fail to compile until it has a label here. Stored
 * codes beyond these are kept in the payload as long as the field isn't edited.
 */
export const TRANSACTION_CATEGORIES = optionsOf({
  TRAVEL_DOMESTIC: '境内旅行',
  PERFORMANCE_LIVE: '演出',
  HABITAT_STAY: '民宿',
  GOODS_PREPACKAGED_FOOD: '预包装食品',
  GOODS_CULTURAL_CREATIVE: '文创工艺品',
} satisfies Record<CategoryCode, string>);

/**
 * LIVE occurs in two selects: that of runtimeMode opens trade, that of provider.mode only names
 * the payment channel. Choosing WHITELIST also makes the limits mandatory in emptiedLabels. The
 * provider's name is put in upper case when it is stored.
 */
export const MODE_FIELDS: ConfigField[] = [
  {
    path: 'runtimeMode',
    label: '交易模式',
    kind: 'select',
    options: optionsOf({
      CONSULTATION: '咨询关闭',
      WHITELIST: '白名单验收',
      LIVE: '正式开放',
      PAUSED: '紧急暂停新交易',
    }),
  },
  { path: 'provider.name', label: '支付机构', placeholder: 'YEEPAY' },
  {
    path: 'provider.mode',
    label: '通道模式',
    kind: 'select',
    options: optionsOf({ MOCK: '本地模拟', SANDBOX: '支付机构沙箱', LIVE: '正式通道' }),
  },
  { path: 'provider.ready', label: '支付、退款、分账、对账适配器已全部验收', kind: 'check' },
  {
    path: 'enabledSurfaces',
    label: '开放端',
    kind: 'choices',
    options: optionsOf({ WEB: 'Web', IOS: 'iOS', ANDROID: 'Android' }),
  },
  { path: 'transactionCategoryCodes', label: '开放交易类目', kind: 'choices', options: TRANSACTION_CATEGORIES },
];

/**
 * An emptied one stops a draft in every mode. A key missing from a stored policies record shows as
 * 0, not as its default, since defaults replace only a whole missing record.
 */
export const POLICY_FIELDS = fieldsOf('policies', NUMBER, {
  paymentHoldMinutes: '待支付保留（分钟）',
  supplierAcceptanceHours: '供应商接单时限（小时）',
  physicalAutoConfirmDays: '实体商品自动确认（天）',
  settlementObservationDays: '结算观察期（天）',
  afterSalesResponseHours: '售后响应时限（小时）',
  refundExecutionHours: '退款执行时限（小时）',
});

/**
 * Stored as lists, but edited as text with one ID per line. Spaces, line breaks and both widths of
 * comma separate the IDs on the way back.
 */
export const WHITELIST_FIELDS = fieldsOf('whitelist', AREA, {
  userIds: '顾客用户 ID',
  supplierIds: '供应商 ID',
  productIds: '产品 ID',
  skuIds: 'SKU ID',
});

/**
 * The count sits between two amounts and takes no step of 0.01, hence the three calls.
 */
export const LIMIT_FIELDS = [
  ...fieldsOf('limits', AMOUNT, { maxOrderAmount: '单笔金额上限（元）' }),
  ...fieldsOf('limits', NUMBER, { dailyOrderCount: '单用户每日订单上限' }),
  ...fieldsOf('limits', AMOUNT, { dailyGrossAmount: '全平台每日金额上限（元）' }),
];

export const SUPPLIER_ONBOARDING_REVISION: ConfigField[] = [
  { path: 'supplierOnboarding.revision', label: '文案修订号', placeholder: '例如：2026-09-02' },
];

/**
 * hqOnboardingIntroOf reads hqOnboardingIntro by this very key, so the two must be renamed
 * together.
 */
export const SUPPLIER_ONBOARDING_TEXT_FIELDS = fieldsOf('supplierOnboarding', AREA, {
  applicationIntro: '供应商申请页总说明',
  qualificationIntro: '入驻资质区说明',
  travelQualificationHelp: '旅行类目材料说明',
  onboardingSectionIntro: '经营主体与易宝入网说明',
  confirmationText: '供应商本人确认文字',
  dashboardAdmissionIntro: '供应商中台准入说明',
  dashboardNoProfile: '供应商中台无档案提示',
  hqOnboardingIntro: '平台易宝入网说明',
});

/** JSON, kept and sent as the text that was typed. */
export const SUPPLIER_ONBOARDING_OVERRIDE_FIELDS = fieldsOf(
  'supplierOnboarding',
  { ...AREA, rows: 4 },
  {
    industryCategoryInfoByScopeJson: '按经营类目配置的易宝 industryCategoryInfo（JSON 对象）',
    productInfoJson: '易宝 productInfo（JSON）',
    functionServiceJson: '易宝 functionService（JSON，可空；申请分账时配置 SHARE）',
    businessSceneJson: '易宝 businessScene（JSON，可空；仅真实 POS／台牌线下收单）',
    businessConfigJson: '易宝 businessConfig（JSON，可空）',
  },
);

/**
 * uboRequired shows as on only if it is exactly true; the others show as on unless they are
 * exactly false, so a missing value ticks them. This concerns the display: an untouched flag isn't
 * written.
 */
export const SUPPLIER_ONBOARDING_FLAGS = fieldsOf(
  'supplierOnboarding',
  { kind: 'check' },
  {
    uboRequired: '当前已开产品要求个体商户也提交最终受益人信息；企业类商户始终必填，不受此开关影响',
    nationalDeploymentMode: '当前易宝商户入网为全国展业模式；要求营业执照及法人证件有效期',
    requirePublicSettlementAccountProof: '对公账户／单位结算卡要求开户或账户证明',
    platformServicePhoneAvailable: '平台已配置统一客服电话；供应商消费者服务电话保持选填',
  },
);

/**
 * An edit of any field under naturalPersonPayout, this one included, also sets the channel to
 * YEEPAY_BANK_CARD in the draft.
 */
export const NATURAL_PAYOUT_REVISION: ConfigField[] = [
  { path: 'naturalPersonPayout.revision', label: '文案修订号', placeholder: '例如：2026-09-04-bank-card-primary' },
];

export const NATURAL_PAYOUT_TEXT_FIELDS = fieldsOf('naturalPersonPayout', AREA, {
  pageIntro: '结算页总说明',
  combinedIntro: '身份与收款合并提交说明',
  combinedConfirmationText: '合并提交确认文字',
  formIntro: '借记卡收款表单说明',
  bankCardHelp: '借记卡填写提示',
  gateDetail: '经营功能门禁提示',
  consentText: 'A10-1 单独授权勾选文字',
  successText: '资料登记完成提示',
});

/**
 * A group left out here could still be edited, but changedLabels and the overtaken list would no
 * longer name its changes. Their labels come in this order.
 */
export const CONFIG_FIELDS: ConfigField[] = [
  ...MODE_FIELDS,
  ...POLICY_FIELDS,
  ...WHITELIST_FIELDS,
  ...LIMIT_FIELDS,
  ...SUPPLIER_ONBOARDING_REVISION,
  ...SUPPLIER_ONBOARDING_TEXT_FIELDS,
  ...SUPPLIER_ONBOARDING_OVERRIDE_FIELDS,
  ...SUPPLIER_ONBOARDING_FLAGS,
  ...NATURAL_PAYOUT_REVISION,
  ...NATURAL_PAYOUT_TEXT_FIELDS,
];
