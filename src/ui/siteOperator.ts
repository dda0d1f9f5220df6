/*
 * Takes the operator's identity, a lookup address and the brand's subtitle from the deployment's
 * settings. They are read once, when the module loads, and the grouped values are frozen.
 */
import { setting } from '#platform/buildSettings.ts';

/** The operator's public identity, as the deployment gives it. */
export const SITE_OPERATOR_INFO = Object.freeze({
  siteName: setting('OPERATOR_SITE_NAME'),
  englishName: setting('OPERATOR_ENGLISH_NAME'),
  companyName: setting('OPERATOR_COMPANY_NAME'),
  address: setting('OPERATOR_ADDRESS'),
  email: setting('OPERATOR_EMAIL'),
  phone: setting('OPERATOR_PHONE'),
  postalCode: setting('OPERATOR_POSTAL_CODE'),
  icpNo: setting('OPERATOR_ICP_NO'),
  policeRecordNo: setting('OPERATOR_POLICE_RECORD_NO'),
  policeRecordIcon: setting('OPERATOR_POLICE_RECORD_ICON'),
  ediNo: setting('OPERATOR_EDI_NO'),
});

/**
 * Derived from the object, so a field added above joins the type by itself.
 */
export type SiteOperatorInfo = typeof SITE_OPERATOR_INFO;

export const ICP_LOOKUP_URL = setting('ICP_LOOKUP_URL');

export const BRAND_TEXTS = Object.freeze({ brandSubtitle: setting('BRAND_TAGLINE') });
