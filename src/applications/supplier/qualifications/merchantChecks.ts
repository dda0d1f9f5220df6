/*
 * Checks a merchant application and returns a list of faults, each tied to the form field where it
 * is mended. Rules are written as tuples that `faultsOf` evaluates against a record, and `only`
 * switches groups of them on or off by account type, deployment mode and the like.
 * `validateYeepayMerchantApplication` tells the faults of the subject first, then those of the
 * settlement account, then those of the beneficial owners. Nothing is thrown, and an empty list
 * means that no rule was broken.
 */
import { isValidResidentIdNumber } from '#core/residentIdNumber.ts';
import {
  type BeneficialOwner,
  isPublicAccount,
  LONG_TERM,
  type MerchantApplication,
  needsOwners,
} from './merchantApplication.ts';

/** What is wrong, and the field of the form in which it is mended. */
export interface Fault {
  code: string;
  /**
   * A plain field name, or for a listed owner a path such as `owner1.uboName`.
   */
  field: string;
  message: string;
}

/** Without `isWrong`, a field is wrong when it is empty. */
export type Check<T> = [code: string, field: keyof T & string, message: string, isWrong?: boolean];

/**
 * Texts of blanks, empty lists and unset flags all count as empty, so the same default also serves
 * for confirmations that must be `true`.
 */
const isEmpty = (value: unknown) =>
  typeof value === 'string' ? !value.trim() : Array.isArray(value) ? !value.length : !value;

/**
 * `??` and not `||`: an explicit `false` means that the field is right and must not fall through
 * to the test for emptiness. Faults keep the order of the checks.
 */
export const faultsOf = <T>(record: T, checks: Check<T>[]): Fault[] =>
  checks.flatMap(([code, field, message, isWrong]) =>
    (isWrong ?? isEmpty(record[field])) ? [{ code, field, message }] : [],
  );

/**
 * Eleven digits beginning with 1; blanks are allowed at the ends but not between the digits.
 */
const isMobile = (text: string) => /^1\d{10}$/.test(text.trim());
/**
 * An empty number isn't mistyped. The check for a required number reports it, so the applicant
 * sees one fault and not two.
 */
const isMistypedId = (text: string) => !isEmpty(text) && !isValidResidentIdNumber(text);

type Checks = Check<MerchantApplication>[];

/**
 * Gives an empty list when the group doesn't apply, so that it can be spread among the other
 * checks.
 */
const only = (applies: boolean, checks: Checks) => (applies ? checks : []);

// biome-ignore format: one check a line
function subjectChecks(merchant: MerchantApplication): Checks {
  const { signType, nationalDeploymentMode, enterpriseCreditValidityType, legalLicenceNo, legalMobile } = merchant;
  // Finds the first gap from province to city; the check below falls back to the district. With a
  // province but no city, the single fault points at `businessCityCode`. With both filled, it
  // appears only if the district is empty.
  const areaGap = (['businessProvinceCode', 'businessCityCode'] as const).find((level) => isEmpty(merchant[level]));
  // The validity dates are asked for only in national deployment mode, and the end of the licence
  // only if it isn't valid for the long term.
  return [
    ['YEEPAY_SIGN_TYPE_REQUIRED', 'signType', '请选择与营业执照一致的易宝商户主体类型', !['ENTERPRISE', 'INDIVIDUAL'].includes(signType)],
    ...only(nationalDeploymentMode, [
      ['YEEPAY_ENTERPRISE_CREDIT_START_REQUIRED', 'enterpriseCreditStart', '请填写营业执照有效期开始时间'],
    ]),
    ...only(nationalDeploymentMode && enterpriseCreditValidityType !== LONG_TERM, [
      ['YEEPAY_ENTERPRISE_CREDIT_EXPIRED_REQUIRED', 'enterpriseCreditExpired', '请填写营业执照有效期结束时间，或选择长期有效'],
    ]),
    ['YEEPAY_LEGAL_LICENCE_NO_REQUIRED', 'legalLicenceNo', '请填写法定代表人或个体经营者身份证号'],
    ['YEEPAY_LEGAL_LICENCE_NO_INVALID', 'legalLicenceNo', '法定代表人或个体经营者身份证号格式或校验位不正确', isMistypedId(legalLicenceNo)],
    ['YEEPAY_LEGAL_LICENCE_FRONT_REQUIRED', 'legalLicenceFrontUrls', '请上传法定代表人或个体经营者身份证人像面'],
    ['YEEPAY_LEGAL_LICENCE_BACK_REQUIRED', 'legalLicenceBackUrls', '请上传法定代表人或个体经营者身份证国徽面'],
    ['YEEPAY_LEGAL_MOBILE_REQUIRED', 'legalMobile', '请填写法定代表人或个体经营者本人手机号', !isMobile(legalMobile)],
    ...only(nationalDeploymentMode, [
      ['YEEPAY_LEGAL_START_DATE_REQUIRED', 'legalStartDate', '请填写法定代表人或个体经营者证件有效期开始时间'],
      ['YEEPAY_LEGAL_EXPIRED_REQUIRED', 'legalExpired', '请填写法定代表人或个体经营者证件有效期结束时间；长期填 9999-12-31'],
    ]),
    ['YEEPAY_BUSINESS_AREA_REQUIRED', areaGap ?? 'businessDistrictCode', '请选择易宝经营地址对应的省、市、区'],
  ];
}

// biome-ignore format: one check a line
function accountChecks(merchant: MerchantApplication): Checks {
  const { bankAccountType, bankCardNo, bankCode, cnapsCode, settlementLicenceNo, settlementMobile } = merchant;
  const isPublic = isPublicAccount(merchant);
  // A type that is neither public nor a debit card gets the fault about the type, and neither of
  // the groups tied to a kind of account.
  const isDebitCard = bankAccountType === 'DEBIT_CARD';
  // Spaces don't count towards the card number: `1234 567` has 7 characters and is refused, `1234
  // 5678` has 8 and passes. The two bank codes are joined, so either one satisfies the routing
  // check. A public account needs `cnapsCode` besides, so there `bankCode` alone isn't enough.
  return [
    ['YEEPAY_BANK_ACCOUNT_TYPE_REQUIRED', 'bankAccountType', '请选择易宝支持的结算银行账户类型', !isPublic && !isDebitCard],
    ['YEEPAY_BANK_CARD_NO_REQUIRED', 'bankCardNo', '请填写有效的结算银行账号', bankCardNo.replace(/\s/g, '').length <= 7],
    ['YEEPAY_BANK_ROUTING_REQUIRED', 'bankCode', '请填写开户总行编码或联行号；二选一', isEmpty(bankCode + cnapsCode)],
    ...only(isPublic, [
      ['YEEPAY_CNAPS_CODE_REQUIRED', 'cnapsCode', '对公账户或单位结算卡请填写12位联行号'],
    ]),
    ...only(isPublic && merchant.requirePublicSettlementAccountProof, [
      ['YEEPAY_PUBLIC_SETTLEMENT_PROOF_REQUIRED', 'openingAccountLicenceUrls', '请上传开户许可证、基本存款账户信息或可核验的对公账户证明'],
    ]),
    ...only(isDebitCard, [
      ['YEEPAY_BANK_ACCOUNT_NAME_REQUIRED', 'bankAccountName', '对私借记卡请填写持卡人姓名'],
      ['YEEPAY_SETTLEMENT_LICENCE_NO_REQUIRED', 'settlementLicenceNo', '对私借记卡请填写持卡人身份证号'],
      ['YEEPAY_SETTLEMENT_LICENCE_NO_INVALID', 'settlementLicenceNo', '持卡人身份证号格式或校验位不正确', isMistypedId(settlementLicenceNo)],
      ['YEEPAY_SETTLEMENT_MOBILE_REQUIRED', 'settlementMobile', '对私借记卡请填写银行预留手机号', !isMobile(settlementMobile)],
      ['YEEPAY_BANK_CARD_IMAGE_REQUIRED', 'bankCardUrls', '对私借记卡请上传银行卡照片'],
    ]),
  ];
}

/**
 * For the case in which the representative is the owner, so the checks read the merchant's own
 * fields. The two dates are asked for here only outside national mode, because `subjectChecks`
 * already asks for them within it; either way each is reported once.
 */
function representativeAsOwnerChecks({ nationalDeploymentMode }: MerchantApplication): Checks {
  return [
    ['YEEPAY_UBO_TYPE_REQUIRED', 'uboLegalType', '请选择法定代表人或个体经营者的最终受益人类型'],
    ...only(!nationalDeploymentMode, [
      ['YEEPAY_UBO_START_DATE_REQUIRED', 'legalStartDate', '请填写最终受益人证件有效期开始时间'],
      ['YEEPAY_UBO_EXPIRED_REQUIRED', 'legalExpired', '请填写最终受益人证件有效期结束时间'],
    ]),
    ['YEEPAY_UBO_ADDRESS_REQUIRED', 'uboLegalAddress', '请填写最终受益人身份证住址'],
    ['YEEPAY_UBO_RIGHT_FORMATION_TIME_REQUIRED', 'uboLegalRightFormationTime', '请填写最终受益权形成时间'],
  ];
}

/**
 * Places count from 0 and names from 1: index 0 gives `owner1`. `ownerFaults` puts this before the
 * field, so faults of different owners lead to different fields.
 */
export const ownerField = (index: number) => `owner${index + 1}`;
export const ownerTitle = (index: number) => `第${index + 1}名最终受益人`;

// biome-ignore format: one check a line
function ownerFaults(owner: BeneficialOwner, index: number): Fault[] {
  const who = ownerTitle(index);
  // The checks name fields of the owner; the path with the owner's place is added afterwards,
  // since `Check` accepts only keys of the record.
  return faultsOf(owner, [
    ['YEEPAY_UBO_NAME_REQUIRED', 'uboName', `请填写${who}姓名`],
    ['YEEPAY_UBO_LICENCE_NO_REQUIRED', 'uboLicenceNo', `请填写${who}身份证号`],
    ['YEEPAY_UBO_LICENCE_NO_INVALID', 'uboLicenceNo', `${who}身份证号格式或校验位不正确`, isMistypedId(owner.uboLicenceNo)],
    ['YEEPAY_UBO_START_DATE_REQUIRED', 'uboStartDate', `请填写${who}身份证有效期开始时间`],
    ['YEEPAY_UBO_EXPIRED_REQUIRED', 'uboExpired', `请填写${who}身份证有效期结束时间`],
    ['YEEPAY_UBO_ADDRESS_REQUIRED', 'uboAddress', `请填写${who}住址`],
    ['YEEPAY_UBO_RIGHT_FORMATION_TIME_REQUIRED', 'uboRightFormationTime', `请填写${who}受益权形成时间`],
    ['YEEPAY_UBO_LICENCE_FRONT_REQUIRED', 'uboLicenceFrontUrls', `请上传${who}身份证人像面`],
    ['YEEPAY_UBO_LICENCE_BACK_REQUIRED', 'uboLicenceBackUrls', `请上传${who}身份证国徽面`],
  ]).map((fault) => ({ ...fault, field: `${ownerField(index)}.${fault.field}` }));
}

/**
 * The order decides. Owners that aren't needed raise nothing, whatever the list holds, and a
 * representative who is the owner makes the list irrelevant.
 */
function beneficialOwnerFaults(merchant: MerchantApplication): Fault[] {
  if (!needsOwners(merchant)) return [];
  if (merchant.uboSameAsLegal) return faultsOf(merchant, representativeAsOwnerChecks(merchant));
  if (merchant.uboInfoList.length > 0) return merchant.uboInfoList.flatMap(ownerFaults);
  // No owner exists yet, so the fault points at the name of the first one, `owner1.uboName`.
  return [
    { code: 'YEEPAY_UBO_REQUIRED', field: `${ownerField(0)}.uboName`, message: '企业主体请至少填写一名最终受益人' },
  ];
}

export const validateYeepayMerchantApplication = (merchant: MerchantApplication): Fault[] => [
  ...faultsOf(merchant, [...subjectChecks(merchant), ...accountChecks(merchant)]),
  ...beneficialOwnerFaults(merchant),
];
