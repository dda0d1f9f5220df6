/*
 * Holds the operator's details that the compliance pages show. Contact details come from the build
 * alone, while registration and filings are defaults that the platform's runtime configuration can
 * override through resolveOperatorInfo.
 */
import type { PublicRuntimeConfig } from '#core/runtimeConfig.ts';
import { recordOf } from '#core/serverValues.ts';
import { cleanText } from '#core/texts.ts';
import { setting } from '#platform/buildSettings.ts';
import { SITE_OPERATOR_INFO } from '#ui/siteOperator.ts';

export const COMPLIANCE_CONTACT = Object.freeze({
  companyName: SITE_OPERATOR_INFO.companyName,
  supportEmail: SITE_OPERATOR_INFO.email,
  address: SITE_OPERATOR_INFO.address,
  /** Where the store's reviewers meet the iOS app. */
  iosWebHost: setting('IOS_WEB_HOST'),
});

/** The operator's registration and filings, as this build knows them. */
const OPERATOR_INFO_DEFAULTS = Object.freeze({
  companyName: SITE_OPERATOR_INFO.companyName,
  unifiedSocialCreditCode: setting('OPERATOR_CREDIT_CODE'),
  businessLicenseLabel: '营业执照',
  icpFilingNo: SITE_OPERATOR_INFO.icpNo,
  publicSecurityFilingNo: SITE_OPERATOR_INFO.policeRecordNo,
  telecomLicenseNo: SITE_OPERATOR_INFO.ediNo,
  telecomLicenseIssuedAt: setting('OPERATOR_EDI_ISSUED_AT'),
  telecomLicenseValidUntil: setting('OPERATOR_EDI_VALID_UNTIL'),
});

/**
 * Derived from the defaults, so a field added there becomes part of the type and can be overridden
 * without further code.
 */
export type OperatorInfo = Record<keyof typeof OPERATOR_INFO_DEFAULTS, string>;

/** What the platform publishes wins, field by field. */
export function resolveOperatorInfo(config?: PublicRuntimeConfig | null): OperatorInfo {
  // With no configuration at all this is meant to yield a record without values, so the defaults
  // apply throughout.
  const published = recordOf(config?.operator);
  // Goes through the default names, so published fields with unknown names are ignored. A
  // published ' ' is blank once cleaned and leaves the default in place; ' 浙ICP备1号 ' wins as
  // '浙ICP备1号'. The platform therefore can't blank out a default.
  const fields = Object.entries(OPERATOR_INFO_DEFAULTS).map(([name, own]) => [name, cleanText(published[name]) || own]);
  return Object.fromEntries(fields);
}
