import { codeOf, listOf, recordOf, type ServerRecord, textOf, textsOf } from '#core/serverValues.ts';
import { uniqueTextList } from '#core/texts.ts';

/** What the payment provider wants to know of a sub-merchant. */

export const LONG_TERM = 'LONG_TERM';

const AREA_CODES = ['businessProvinceCode', 'businessCityCode', 'businessDistrictCode'] as const;

const MERCHANT_TEXTS = [
  'enterpriseCreditStart',
  'enterpriseCreditExpired',
  'legalLicenceNo',
  'legalMobile',
  'legalStartDate',
  'legalExpired',
  ...AREA_CODES,
  'bankCardNo',
  'bankCode',
  'cnapsCode',
  'bankAccountName',
  'settlementLicenceNo',
  'settlementMobile',
  'uboLegalAddress',
  'uboLegalRightFormationTime',
] as const;

const OWNER_TEXTS = [
  'uboName',
  'uboLicenceNo',
  'uboStartDate',
  'uboExpired',
  'uboAddress',
  'uboRightFormationTime',
] as const;

export function normalizeBeneficialOwner(value?: unknown) {
  const owner = recordOf(value);
  return {
    ...textsOf(owner, OWNER_TEXTS),
    uboType: codeOf(owner.uboType) || 'OWNERSHIP_25_PERCENT',
    uboLicenceFrontUrls: uniqueTextList(owner.uboLicenceFrontUrls),
    uboLicenceBackUrls: uniqueTextList(owner.uboLicenceBackUrls),
  };
}

/**
 * Only the form's own fields survive. What the server keeps in their place (`encryptedPayload`, masked numbers,
 * readiness flags) is never sent back, so enciphered numbers are typed again.
 */
export function normalizeMerchantApplication(value?: unknown) {
  const merchant = recordOf(value);
  return {
    signType: codeOf(merchant.signType) || 'ENTERPRISE',
    nationalDeploymentMode: merchant.nationalDeploymentMode !== false,
    requirePublicSettlementAccountProof: merchant.requirePublicSettlementAccountProof !== false,
    platformServicePhoneAvailable: merchant.platformServicePhoneAvailable !== false,
    ...textsOf(merchant, MERCHANT_TEXTS),
    enterpriseCreditValidityType: codeOf(merchant.enterpriseCreditValidityType),
    openingAccountLicenceUrls: uniqueTextList(merchant.openingAccountLicenceUrls),
    legalLicenceFrontUrls: uniqueTextList(merchant.legalLicenceFrontUrls),
    legalLicenceBackUrls: uniqueTextList(merchant.legalLicenceBackUrls),
    settlementDirection: 'BANKCARD',
    bankAccountType: codeOf(merchant.bankAccountType) || 'ENTERPRISE_ACCOUNT',
    bankCardUrls: uniqueTextList(merchant.bankCardUrls),
    uboRequired: merchant.uboRequired === true,
    uboSameAsLegal: merchant.uboSameAsLegal !== false,
    uboLegalType: codeOf(merchant.uboLegalType),
    uboInfoList: listOf(merchant.uboInfoList).map(normalizeBeneficialOwner),
  };
}

export type BeneficialOwner = ReturnType<typeof normalizeBeneficialOwner>;
export type MerchantApplication = ReturnType<typeof normalizeMerchantApplication>;
export type BusinessArea = Pick<MerchantApplication, (typeof AREA_CODES)[number]>;

export const isPublicAccount = ({ bankAccountType }: MerchantApplication) =>
  bankAccountType === 'ENTERPRISE_ACCOUNT' || bankAccountType === 'UNIT_SETTLEMENT_CARD';

export const needsOwners = ({ signType, uboRequired }: MerchantApplication) => signType === 'ENTERPRISE' || uboRequired;

/** The members that hold something: a flag, a list with entries, a text with more than blanks. */
export const filledOf = <T extends object>(record: T) =>
  Object.fromEntries(
    Object.entries(record).filter(([, value]) => (Array.isArray(value) ? value.length > 0 : textOf(value).trim())),
  ) as Partial<T>;

/** Fields that say one thing together: half of one side and half of the other would be nobody's statement. */
const SAID_TOGETHER = [AREA_CODES, ['enterpriseCreditExpired', 'enterpriseCreditValidityType']] as const;

/** What was entered, completed by what is stored. */
export function mergeYeepayMerchantApplication(entered: ServerRecord, stored: MerchantApplication) {
  const filled = filledOf(entered);
  const contradicted = SAID_TOGETHER.filter((names) =>
    names.some((name) => name in filled && filled[name] !== stored[name]),
  );
  return normalizeMerchantApplication({ ...stored, ...filled, ...textsOf(entered, contradicted.flat()) });
}

/** The switches of headquarters' configuration. */
export type MerchantSwitches = Pick<
  MerchantApplication,
  'uboRequired' | 'nationalDeploymentMode' | 'requirePublicSettlementAccountProof' | 'platformServicePhoneAvailable'
>;

/** The five fields that nobody enters: they follow from the entity's kind and the configuration in force. */
export function merchantTermsFor(entityType: string | null, switches: MerchantSwitches) {
  const signType = codeOf(entityType) === 'INDIVIDUAL_BUSINESS' ? 'INDIVIDUAL' : 'ENTERPRISE';
  return {
    signType,
    uboRequired: signType === 'ENTERPRISE' || switches.uboRequired,
    nationalDeploymentMode: switches.nationalDeploymentMode,
    requirePublicSettlementAccountProof: switches.requirePublicSettlementAccountProof,
    platformServicePhoneAvailable: switches.platformServicePhoneAvailable,
  };
}
