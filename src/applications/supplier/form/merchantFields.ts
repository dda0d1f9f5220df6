/*
 * Describes the merchant's form fields as data, in separate lists for the representative, the
 * settlement account and the beneficial owners. Shared constants carry the settings that several
 * entries have in common, and an entry's own settings are put around them. An entry with `when`
 * depends on the application's current values, such as the account type or the check box for the
 * same person.
 */
import type {
  BeneficialOwner,
  MerchantApplication,
} from '#applications/supplier/qualifications/merchantApplication.ts';
import type { Field } from '#ui/form/FieldTable.tsx';

type MerchantFields = Field<MerchantApplication>[];

/**
 * Spread into identity and bank account numbers; `off` asks the browser not to offer or remember
 * them.
 */
const SECRET = { autoComplete: 'off', required: true } as const;
const MOBILE = { kind: 'tel', autoComplete: 'tel', required: true } as const;

/** Without a limit, browsers take six digits for the year. */
export const DATE = { kind: 'date', max: '9999-12-31', required: true } as const;

/**
 * The date it tells users to enter for a document without an end is also the `max` of `DATE`; a
 * lower `max` would shut that entry out.
 */
const CARD_END = '证件有效期结束（长期填 9999-12-31）';

/**
 * `required` has to follow the spread of `DATE`, which sets it to true. Placed before it, both
 * dates would stay required even with `needsDates` false.
 */
export const representativeFields = (needsDates: boolean): MerchantFields => [
  { path: 'legalLicenceNo', label: '身份证号', ...SECRET },
  { path: 'legalMobile', label: '本人手机号', ...MOBILE },
  {
    path: 'legalStartDate',
    label: needsDates ? '证件有效期开始' : '证件有效期开始 （选填）',
    ...DATE,
    required: needsDates,
  },
  { path: 'legalExpired', label: CARD_END, ...DATE, required: needsDates },
];

export const isDebitCard = ({ bankAccountType }: MerchantApplication) => bankAccountType === 'DEBIT_CARD';

export const ACCOUNT_FIELDS: MerchantFields = [
  {
    path: 'bankAccountType',
    label: '账户类型',
    kind: 'select',
    required: true,
    options: [
      { value: 'ENTERPRISE_ACCOUNT', label: '对公账户' },
      { value: 'UNIT_SETTLEMENT_CARD', label: '单位结算卡' },
      { value: 'DEBIT_CARD', label: '借记卡（对私法人／经营者）' },
    ],
  },
  { path: 'bankCardNo', label: '银行账号', inputMode: 'numeric', ...SECRET },
  { path: 'bankCode', label: '开户总行编码（与联行号二选一）' },
  { path: 'cnapsCode', label: '12位联行号（对公／单位结算卡必填）', inputMode: 'numeric', required: true },
  { path: 'bankAccountName', label: '持卡人姓名', required: true, when: isDebitCard },
  { path: 'settlementLicenceNo', label: '持卡人身份证号', ...SECRET, when: isDebitCard },
  { path: 'settlementMobile', label: '银行预留手机号', ...MOBILE, when: isDebitCard },
];

/**
 * Has no empty choice. The representative's select puts one in front of these, while
 * `OWNER_FIELDS` takes the list as it stands.
 */
const OWNER_TYPES = [
  { value: 'OWNERSHIP_25_PERCENT', label: '持有25%以上股权／合伙权益' },
  { value: 'CONTROL_LEGAL_ENTITY', label: '实际控制法人组织' },
  { value: 'BENEFICIAL_25_PERCENT_SHARE', label: '享有25%以上收益权' },
  { value: 'SENIOR_MANAGEMENT', label: '高级管理人员' },
];

const isSamePerson = ({ uboSameAsLegal }: MerchantApplication) => uboSameAsLegal;

/**
 * Ticking the box asks only for what the representative's own fields lack: the type, the home
 * address and the time the right was formed.
 */
export const REPRESENTATIVE_AS_OWNER_FIELDS: MerchantFields = [
  { path: 'uboSameAsLegal', kind: 'check', label: '最终受益人与法定代表人／个体经营者是同一人（系统复用本页资料）' },
  {
    path: 'uboLegalType',
    label: '本人作为受益人时的类型',
    kind: 'select',
    required: true,
    options: [{ value: '', label: '请选择' }, ...OWNER_TYPES],
    when: isSamePerson,
  },
  {
    path: 'uboLegalAddress',
    label: '身份证住址',
    placeholder: '按身份证住址填写，不是公司注册地址',
    required: true,
    when: isSamePerson,
  },
  { path: 'uboLegalRightFormationTime', label: '受益权形成时间', ...DATE, when: isSamePerson },
];

/**
 * Such an owner is described in full, so the identity number and the document's dates are asked
 * for here too, and the dates are required without any condition.
 */
export const OWNER_FIELDS: Field<BeneficialOwner>[] = [
  { path: 'uboName', label: '最终受益人姓名', required: true },
  { path: 'uboType', label: '受益人类型', kind: 'select', required: true, options: OWNER_TYPES },
  { path: 'uboLicenceNo', label: '最终受益人身份证号', ...SECRET },
  { path: 'uboStartDate', label: '证件有效期开始', ...DATE },
  { path: 'uboExpired', label: CARD_END, ...DATE },
  { path: 'uboAddress', label: '最终受益人住址', required: true },
  { path: 'uboRightFormationTime', label: '受益权形成时间', ...DATE },
];
