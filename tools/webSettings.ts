/** The second set of build settings: the official web site with its desktop pages, served from localhost. */
export const WEB_SETTINGS = {
  FORCE_MOBILE_GUEST: '',
  IOS_REVIEW_NO_UGC: 'false',
  DISABLE_UGC_SURFACES: 'false',
  OFFICIAL_WEB_DOMAIN: 'localhost',

  // Works of the local API. The home page opens on the third of them.
  PUBLIC_FEATURED_CONTENT_ID: 'film-changdiao',
  PUBLIC_RECOMMENDED_CONTENT_IDS: 'image-story-xunlu,film-gulou-wange,film-cangshan-lan,film-shuixiang',

  // An operator that doesn't exist.
  OPERATOR_COMPANY_NAME: '示例山河文化传播有限公司',
  OPERATOR_ADDRESS: '示例省示例市乡音路 1 号',
  OPERATOR_EMAIL: 'service@example.com',
  OPERATOR_PHONE: '400-000-0000',
  OPERATOR_POSTAL_CODE: '000000',
  OPERATOR_ICP_NO: '示ICP备00000000号',
  OPERATOR_POLICE_RECORD_NO: '示公网安备00000000000000号',
  OPERATOR_EDI_NO: '示B2-00000000',
  OPERATOR_CREDIT_CODE: '91000000000000000X',
};
