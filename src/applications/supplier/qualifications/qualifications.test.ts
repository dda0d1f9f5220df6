/*
 * Pins down how qualifications are built, checked, labelled and merged, by comparing plain
 * results. The checks start from one complete merchant and override a member or two, so that an
 * issue stems from the override. An intake goes through normalizing, building the list that is
 * sent, and validating that list. The last group goes the other way: entries on file are merged
 * into what the applicant has entered.
 */
import { describe, expect, it } from 'vitest';
import {
  buildOnboardingQualifications,
  merchantOf,
  normalizeQualificationIntake,
  patchMerchantApplication,
  patchOwner,
} from './intake.ts';
import { mergeExistingQualifications } from './intakeOnFile.ts';
import { validateOnboardingQualifications } from './qualificationChecks.ts';
import { agentAuthorizationStatus, approvedQualifications, normalizeQualificationEntry } from './qualificationEntry.ts';
import { qualificationCategoryLabel } from './requirements.ts';

const CRAFTS = 'GOODS_CULTURAL_CREATIVE';
const FOOD = 'GOODS_PREPACKAGED_FOOD';
const WATER = 'GOODS_BOTTLED_WATER';
const STAY = 'HABITAT_STAY';
/**
 * The small x at the end has to pass as a check character, since the rows without an override
 * expect no issue about the number.
 */
const ID_NUMBER = '11010519491231002x';

/**
 * Complete enough for a crafts business to pass without an issue. Its forms vary: one picture list
 * is JSON text and the other a real list, the mobile number begins with a blank and the card
 * number has one inside.
 */
const MERCHANT = {
  enterpriseCreditStart: '2019-03-05',
  enterpriseCreditValidityType: 'long_term',
  legalLicenceNo: ID_NUMBER,
  legalLicenceFrontUrls: '["/front.jpg"]',
  legalLicenceBackUrls: ['/back.jpg'],
  legalMobile: ' 13800000001',
  legalStartDate: '2016-09-02',
  legalExpired: '9999-12-31',
  businessProvinceCode: '530000',
  businessCityCode: '532900',
  businessDistrictCode: '532901',
  bankCardNo: '1234 5678',
  cnapsCode: '1',
  openingAccountLicenceUrls: ['/account.jpg'],
  uboLegalType: 'SENIOR_MANAGEMENT',
  uboLegalAddress: '人民路',
  uboLegalRightFormationTime: '2019-03-05',
};

/**
 * Each argument overrides at its own depth: merchant within the application, facts beside it, rest
 * at the top. The spreads are shallow, so documents given in rest replace the shared licence
 * instead of joining it.
 */
const intakeWith = (merchant: object = {}, facts: object = {}, rest: object = {}) =>
  normalizeQualificationIntake({
    documents: { 'SHARED::BUSINESS_LICENSE': ['/licence.jpg'] },
    commonGovernance: {
      legalRepresentativeName: '李远明',
      registeredAddress: '文化路',
      actualOperatingAddress: '文化路',
      responsibleContact: '李远山',
      responsibleContactMobile: '座机',
      responsibleContactEmail: 'li',
      informationConfirmed: true,
      yeepayApplicationConsentConfirmed: true,
      yeepayMerchantApplication: { ...MERCHANT, ...merchant },
      ...facts,
    },
    ...rest,
  });

/**
 * Validates what building returns, not the intake itself, so a row fails when either step changes.
 * The relationship is left empty.
 */
const issuesOf = (scopes: string[], intake = intakeWith()) =>
  validateOnboardingQualifications(scopes, buildOnboardingQualifications(scopes, intake, ''));

describe('the checks', () => {
  it.each<[string[], string[]]>([
    [[CRAFTS, 'goods_cultural_creative'], []],
    [['PERFORMANCE_LIVE'], ['请至少选择一个经营类目']],
    [
      ['TRAVEL_DOMESTIC', 'PERFORMANCE_LIVE'],
      ['申请中包含当前不开放的经营类目', '请上传旅行社业务经营许可证'],
    ],
    [[STAY], ['请在“民宿登记／备案材料／旅馆业特种行业许可证／当地依法适用的住宿经营依据”中至少上传一项']],
    [
      [FOOD, WATER],
      ['请上传食品生产许可证（许可范围需覆盖包装饮用水）', '请上传食品生产许可品种明细／许可范围（需覆盖包装饮用水）'],
    ],
  ])('of the scopes %j', (scopes, messages) => {
    // The order counts, too. The same code in two spellings raises nothing, and a scope that is
    // closed to applicants reads as no choice when it stands alone, but as an error of its own
    // beside an open one.
    expect(issuesOf(scopes).map(({ message }) => message)).toEqual(messages);
  });

  const OWNER = {
    uboLicenceNo: ID_NUMBER,
    uboStartDate: 'a',
    uboExpired: 'a',
    uboAddress: 'a',
    uboRightFormationTime: 'a',
  };
  // Has everything but a name. In the row with three owners the second and the third lack theirs,
  // yet only owner2 is expected: owners count from one, and the first gap ends the search.
  const nameless = { ...OWNER, uboLicenceFrontUrls: ['a'], uboLicenceBackUrls: ['b'] };

  it.each<[object, string[]]>([
    [{ enterpriseCreditValidityType: '' }, ['ENTERPRISE_CREDIT_EXPIRED_REQUIRED enterpriseCreditExpired']],
    [{ legalLicenceNo: '110105194912310021' }, ['LEGAL_LICENCE_NO_INVALID legalLicenceNo']],
    [{ legalMobile: '1380000000' }, ['LEGAL_MOBILE_REQUIRED legalMobile']],
    [{ businessCityCode: '', businessDistrictCode: '' }, ['BUSINESS_AREA_REQUIRED businessCityCode']],
    [{ bankCardNo: '123 4567' }, ['BANK_CARD_NO_REQUIRED bankCardNo']],
    [{ cnapsCode: ' ' }, ['BANK_ROUTING_REQUIRED bankCode', 'CNAPS_CODE_REQUIRED cnapsCode']],
    [{ openingAccountLicenceUrls: [' '] }, ['PUBLIC_SETTLEMENT_PROOF_REQUIRED openingAccountLicenceUrls']],
    [{ openingAccountLicenceUrls: [], requirePublicSettlementAccountProof: false }, []],
    [
      { bankAccountType: 'DEBIT_CARD', bankAccountName: '李', settlementLicenceNo: '1', openingAccountLicenceUrls: [] },
      [
        'SETTLEMENT_LICENCE_NO_INVALID settlementLicenceNo',
        'SETTLEMENT_MOBILE_REQUIRED settlementMobile',
        'BANK_CARD_IMAGE_REQUIRED bankCardUrls',
      ],
    ],
    [
      { nationalDeploymentMode: false, enterpriseCreditStart: '', legalStartDate: '' },
      ['UBO_START_DATE_REQUIRED legalStartDate'],
    ],
    [{ signType: 'individual', uboSameAsLegal: false }, []],
    [{ uboSameAsLegal: false }, ['UBO_REQUIRED owner1.uboName']],
    [
      { uboSameAsLegal: false, uboInfoList: [{ ...nameless, uboName: '李' }, nameless, nameless] },
      ['UBO_NAME_REQUIRED owner2.uboName'],
    ],
  ])('of a merchant with %j', (merchant, expected) => {
    // Crafts need only the licence and the declaration to apply, so no message about a missing
    // category document mixes with those about the merchant.
    const issues = issuesOf([CRAFTS], intakeWith(merchant));
    expect(issues.map(({ code, field }) => `${code.replace('YEEPAY_', '')} ${field}`)).toEqual(expected);
  });
});

it('every category is sent with the licence, its own documents and a declaration; only the chosen alternative counts', () => {
  // These documents replace the default ones, so there is no picture of the licence here. Both
  // alternatives of the stay have a file, but only one of them is chosen.
  const intake = intakeWith(
    { encryptedPayload: 'cipher' },
    { businessLicenseRegistrationNo: '91 53x' },
    {
      documents: { [`${STAY}::HABITAT_OPERATION_FILING`]: ['/a'], [`${STAY}::SPECIAL_INDUSTRY_LICENSE`]: ['/b', '/b'] },
      categories: { [STAY]: { alternativeType: 'SPECIAL_INDUSTRY_LICENSE' } },
    },
  );
  // An agent in small letters who has uploaded no authorization: that is why both declarations are
  // expected to be deferred.
  const sent = buildOnboardingQualifications([STAY, CRAFTS], intake, 'authorized_agent');
  const declaration = {
    qualificationType: 'CATEGORY_GOVERNANCE_DECLARATION',
    scope: { schemaVersion: 4, authorizationStatus: 'PENDING_SUPPLEMENT', authorizationDeferred: true },
  };
  // An array must match in length as well, so these five entries are all that is sent. The filing
  // with '/a' is left out because the other alternative was chosen, '/b' given twice is sent once,
  // and '91 53x' becomes '9153X'.
  expect(sent).toMatchObject([
    { categoryCode: STAY, qualificationType: 'BUSINESS_LICENSE', licenseNo: '9153X' },
    { qualificationType: 'SPECIAL_INDUSTRY_LICENSE', documentUrls: ['/b'] },
    declaration,
    { categoryCode: CRAFTS, qualificationType: 'BUSINESS_LICENSE' },
    declaration,
  ]);
  // Searches the whole text, since toMatchObject would pass over a member that it wasn't told
  // about.
  expect(JSON.stringify(sent)).not.toContain('cipher');
});

it.each([
  [[WATER], '瓶装水'],
  [[WATER, FOOD], '预包装食品／瓶装水'],
  [[STAY], FOOD],
])('with the scopes %j the food category is called %s', (scopes, label) => {
  // Bottled water is filed under the food category, so it names that category even when chosen
  // alone. A scope from elsewhere leaves no name, and the code itself is shown.
  expect(qualificationCategoryLabel(FOOD, scopes)).toBe(label);
});

it.each([
  ['AUTHORIZED_AGENT', { authorizationDocumentUrls: ['/a'] }, false],
  ['AUTHORIZED_AGENT', { authorizationDocumentUrls: ['/a'], authorizationStatus: 'pending_supplement' }, true],
  ['AUTHORIZED_AGENT', { authorizationDocumentUrls: '/a' }, true],
  ['LEGAL_REPRESENTATIVE', { authorizationDeferred: true }, false],
])('%s who declared %j owes a proof: %j', (applicantRelationship, scope, isPending) => {
  const onboardingQualifications = [{ qualificationType: 'CATEGORY_GOVERNANCE_DECLARATION', scope }];
  // Materials may arrive as JSON text. Among the rows, a document given as bare text instead of a
  // list doesn't count, a supplement status outweighs a document that is there, and a legal
  // representative owes nothing even when deferred.
  const materials = JSON.stringify({ applicantRelationship, onboardingQualifications });
  expect(agentAuthorizationStatus(materials).pending).toBe(isPending);
});

describe('what is on file', () => {
  const entry = (qualificationType: string, document: string, rest: object = {}) => ({
    categoryCode: STAY,
    qualificationType,
    documentUrls: [document],
    ...rest,
  });
  // Puts the scope in as JSON text under scopePayload, which normalizing reads only when there is
  // no scope object.
  const declared = (merchant: object) =>
    normalizeQualificationEntry({
      ...entry('CATEGORY_GOVERNANCE_DECLARATION', ''),
      scopePayload: JSON.stringify(intakeWith(merchant).commonGovernance),
    });

  it('gives the approved licence and the latest other documents, and never replaces what was entered', () => {
    // Status is compared without regard to case or outer blanks, so ' approved ' counts. The
    // pending licence is dropped before slots are compared and can't take the place of the
    // approved one; of the two filings the earlier in the list stays.
    const approved = approvedQualifications([
      entry('BUSINESS_LICENSE', '/pending', { status: 'PENDING_REVIEW' }),
      entry('business_license', '/approved', { status: ' approved ' }),
      entry('HABITAT_OPERATION_FILING', '/filing', { status: 'APPROVED' }),
      entry('HABITAT_OPERATION_FILING', '/older', { status: 'APPROVED' }),
    ]);
    const submitted = [
      entry('BUSINESS_LICENSE', '/later'),
      entry('SPECIAL_INDUSTRY_LICENSE', '/special'),
      declared({}),
    ];
    const typed = normalizeQualificationIntake({
      commonGovernance: { registeredAddress: '新址' },
      categories: { OTHER: { alternativeType: 'KEPT' } },
    });
    // Approved entries stand first in the list, so '/later' loses to '/approved'. The typed
    // address stays while the operating address, left empty, comes from the declaration. The
    // stay's alternative is derived from the file, and the choice under OTHER is untouched.
    expect(mergeExistingQualifications(typed, [...approved, ...submitted])).toMatchObject({
      documents: {
        'SHARED::BUSINESS_LICENSE': ['/approved'],
        [`${STAY}::HABITAT_OPERATION_FILING`]: ['/filing'],
        [`${STAY}::SPECIAL_INDUSTRY_LICENSE`]: ['/special'],
      },
      commonGovernance: { registeredAddress: '新址', actualOperatingAddress: '文化路', informationConfirmed: true },
      categories: { [STAY]: { alternativeType: 'SPECIAL_INDUSTRY_LICENSE' }, OTHER: { alternativeType: 'KEPT' } },
    });
  });

  const ON_FILE = { bankAccountType: 'DEBIT_CARD', uboSameAsLegal: false };
  const CHOSEN = { bankAccountType: 'ENTERPRISE_ACCOUNT', uboSameAsLegal: true };

  // Some answers belong together. With another province entered, the city and district on file
  // would lie in the wrong one and stay empty; with the same province they are taken. An entered
  // end date likewise keeps out the long term on file.
  it.each([
    [{ legalMobile: '13900000000' }, ON_FILE],
    [CHOSEN, CHOSEN],
    [{ businessProvinceCode: '330000' }, { businessCityCode: '', businessDistrictCode: '' }],
    [{ businessProvinceCode: '530000' }, { businessDistrictCode: '532901' }],
    [{ enterpriseCreditExpired: '2039-03-04' }, { enterpriseCreditValidityType: '' }],
  ])('after %j was entered and kept in a draft, the merchant has %j', (entered, expected) => {
    // Normalized a second time, as when a draft is read back: what was entered must still be told
    // apart from a mere default, even where CHOSEN may look like one.
    const draft = normalizeQualificationIntake(patchMerchantApplication(normalizeQualificationIntake(), entered));
    expect(merchantOf(mergeExistingQualifications(draft, [declared(ON_FILE)]))).toMatchObject({
      ...entered,
      ...expected,
    });
  });

  it('keeps its further owners when the first is edited', () => {
    // Owners are patched by position, counted from zero here.
    const intake = intakeWith({ uboInfoList: [{ uboName: '甲' }, { uboName: '乙' }] });
    expect(merchantOf(patchOwner(intake, 0, { uboName: '丙' })).uboInfoList).toMatchObject([
      { uboName: '丙' },
      { uboName: '乙' },
    ]);
  });
});
