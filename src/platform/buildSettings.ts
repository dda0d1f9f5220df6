/**
 * Everything that is fixed when the client is built. The release values are the defaults; a deployment
 * overrides them through the environment (see .env.example). Screens never read these: they ask the
 * switches and tests in surface.ts.
 */
export interface BuildSettings {
  readonly DEV: boolean;
  readonly PROD: boolean;
  readonly MODE: string;
  readonly BASE_URL: string;
  readonly SSR: boolean;
  readonly [setting: string]: unknown;
}

const RELEASE_VALUES = {
  API_BASE_URL: '/api',
  BRISEL_CLIENT_ID: 'ANDROID_1.3',
  CLIENT_SURFACE: '',
  ANDROID_PREVIEW_ONLY: '',
  FORCE_MOBILE_GUEST: '1',
  IOS_REVIEW_NO_UGC: 'true',
  DISABLE_UGC_SURFACES: 'true',
  IOS_REVIEW_NO_COMMERCE: 'false',
  IOS_REVIEW_GOODS_COMMERCE: 'true',
  PUBLIC_SITE_MODE: 'official',
  LOCAL_WEB_REVIEW: '',
  PUBLIC_FEATURED_CONTENT_ID: '',
  PUBLIC_FEATURED_CREATOR_ID: '',
  PUBLIC_RECOMMENDED_CONTENT_IDS: '',
  DEMO_CRAFT_CREATOR_ID: '',
  OFFICIAL_WEB_DOMAIN: '',
  IOS_WEB_HOST: '',
  OPENING_CAMPAIGN_URL: '',
  WEB_APPLY_URL: '/Apply',
  MAP_TILE_HOST: '',
  MAP_TILE_KEY: '',
  MAP_TILE_URLS: '',
  TRACKING_MAP_HOST: '',
  PLACEHOLDER_IMAGE_HOST: '',
  STOCK_PHOTO_HOST: '',
  POSTERLESS_TITLES: '',
  HQ_TEST_ACCOUNT_PHONE: '',
  DEFAULT_AVATAR_URL: '',
  DEFAULT_BACKGROUND_URL: '',
  DEFAULT_STORY_COVER_URL: '',
  OFFICIAL_AVATAR_URL: '',
  LISTING_PLACEHOLDER_URL: '',
  HIDDEN_STAY_ID: '',
  INBOX_AVATAR_URL: '/assets/quenlo-logo.png',
  PAYMENT_PROVIDER_LINK_DOMAINS:
    'YEEPAY:yeepay.com,ALIPAY:alipay.com,ALIPAY:alipayobjects.com,WECHAT:weixin.qq.com,WECHAT:qq.com,WECHAT:tenpay.com',
  ICP_LOOKUP_URL: 'https://beian.miit.gov.cn/',
  BRAND_TAGLINE: '循着乡音，去见山河里的人。',
  BRAND_SLOGAN: '看见民俗，走进生活',
  OPERATOR_SITE_NAME: 'QuenloTavrin',
  OPERATOR_ENGLISH_NAME: 'BRISEL',
  OPERATOR_COMPANY_NAME: '本平台运营方',
  OPERATOR_ADDRESS: '',
  OPERATOR_EMAIL: '',
  OPERATOR_PHONE: '',
  OPERATOR_POSTAL_CODE: '',
  OPERATOR_ICP_NO: '',
  OPERATOR_POLICE_RECORD_NO: '',
  OPERATOR_POLICE_RECORD_ICON: '',
  OPERATOR_EDI_NO: '',
  OPERATOR_EDI_ISSUED_AT: '',
  OPERATOR_EDI_VALID_UNTIL: '',
  OPERATOR_CREDIT_CODE: '',
} as const;

export type SettingName = keyof typeof RELEASE_VALUES;

/** The names that the build tool hands through from the environment. */
export const SETTING_NAMES = Object.keys(RELEASE_VALUES) as SettingName[];

const environment: Partial<BuildSettings> = import.meta.env ?? {};

export const BUILD_ENV: BuildSettings = {
  DEV: false,
  PROD: true,
  MODE: 'production',
  BASE_URL: '/',
  SSR: false,
  ...RELEASE_VALUES,
  ...environment,
};

/** One setting's text; an unset one has its release value, an empty one stays empty. */
export function setting(name: SettingName): string {
  return String(BUILD_ENV[name] ?? '');
}

const TRUTHY_SETTING_VALUES = ['1', 'true', 'yes', 'on'];

export function isTruthySetting(text: unknown): boolean {
  return TRUTHY_SETTING_VALUES.includes(
    String(text ?? '')
      .trim()
      .toLowerCase(),
  );
}
