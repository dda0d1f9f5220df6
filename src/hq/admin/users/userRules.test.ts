/*
 * Checks the rules of the user pages without drawing anything: which grant a card offers, which
 * stars show, how audit entries are titled, and how the artist and operating dialogs open and
 * send. The cases build a raw answer with detailOf and application and pass it through
 * readUserDetail, so they cover the reading of server values as well. Expected texts are the
 * Chinese words that an operator sees.
 */
import { describe, expect, it } from 'vitest';
import { isReady, openArtistOnboarding, openArtistProfileEdit, withSimulation } from './artist/artistOnboarding.ts';
import { readUserDetail } from './governedUser.ts';
import { grantCardsOf } from './grants/grantCards.ts';
import { openOperatingProfileEdit, operatingProfileUpdateOf } from './operating/operatingProfile.ts';
import { governanceActionLabel, starMarksOf } from './userLabels.ts';

/**
 * A verified user with a phone by default; the given fields are spread last and override that.
 * Applications keep the order in which they are passed.
 */
const detailOf = (user: object, ...recentApplications: object[]) =>
  readUserDetail({ user: { id: 'u', phone: '138', isRealNameVerified: true, ...user }, recentApplications });

const application = (targetRole: string, status: string, materials: object = {}) => ({
  id: 'a',
  targetRole,
  status,
  materials,
});

/**
 * Sets an assisted invitation apart from a personal application. In the cards below, a pending one
 * with this source can be continued, and a rejected one can be created anew.
 */
const SEEDED = { submissionSource: 'HQ_ASSISTED_ONBOARDING' };
const UNVERIFIED = { isRealNameVerified: false };
const PERFORMER = { rawRoles: ['TOURIST', 'ARTIST_BASIC'] };
/**
 * Carries the role in both roles and rawRoles, because the tests need each: the star marks read
 * roles, while one card case empties rawRoles to show that the grant is then offered again.
 */
const COMPANION = { roles: ['SUPPLIER'], rawRoles: ['SUPPLIER'], supplierProfile: { supplierType: 'tavrin' } };

describe('the cards', () => {
  // Each row gives the card's label, the action it must offer, whether that action is enabled, and
  // the user. Pairs differ in little: the same performer may be edited when verified, but not when
  // unverified.
  it.each([
    ['Quenlo', '请使用恢复合作', false, detailOf({ ...PERFORMER, terminatedRoles: ['ARTIST_BASIC'] })],
    ['Quenlo', '编辑Quenlo档案', true, detailOf(PERFORMER, application('ARTIST_BASIC', 'PENDING'))],
    ['Quenlo', '编辑Quenlo档案', false, detailOf({ ...PERFORMER, ...UNVERIFIED })],
    ['Quenlo', '继续核对开通', true, detailOf({}, application('ARTIST_BASIC', 'pending', SEEDED))],
    ['Quenlo', '创建种子入驻并开通', true, detailOf({}, application('ARTIST_BASIC', 'REJECTED', SEEDED))],
    ['Quenlo', '未实名不可开通', false, detailOf(UNVERIFIED)],
    ['主理人', '前往审核队列', true, detailOf({}, application('PRINCIPAL', 'PENDING_FORMAL_SIGNATURES'))],
    ['主理人', '前往审核队列', false, detailOf(UNVERIFIED, application('PRINCIPAL', 'PENDING'))],
    ['主理人', '本人补正后重新提交', false, detailOf({}, application('PRINCIPAL', 'REJECTED'))],
    ['供应商', '申请已处理，检查状态', false, detailOf({}, application('SUPPLIER', 'APPROVED'))],
    [
      '供应商',
      '以种子邀请方式开通',
      true,
      detailOf({}, application('SUPPLIER', 'PENDING', { applicationKind: 'tavrin' })),
    ],
    ['供应商', '以种子邀请方式开通', true, detailOf({ ...COMPANION, rawRoles: [] })],
    ['历史Tavrin档案', '编辑历史Tavrin档案', true, detailOf(COMPANION)],
  ])('%s offers "%s" (enabled: %s), case %#', (label, actionLabel, canGrant, detail) => {
    const cards = grantCardsOf(detail);
    // The number of cards stays at three whatever the user holds, including the user whose
    // supplier card bears the historical label.
    expect(cards).toHaveLength(3);
    expect(cards.find((card) => card.label === label)).toMatchObject({ actionLabel, canGrant });
  });

  it('let the star of a running identity be changed, even unverified, and never that of a supplier', () => {
    const rawRoles = ['ARTIST_BASIC', 'PRINCIPAL', 'SUPPLIER'];
    // PRINCIPAL is starred but terminated, so its card must still show the star while refusing to
    // change it. The three expected pairs stand in card order: performer, principal, supplier.
    const user = { ...UNVERIFIED, rawRoles, terminatedRoles: ['PRINCIPAL'], identityStars: { PRINCIPAL: true } };
    expect(grantCardsOf(detailOf(user)).map((card) => [card.canManageIdentityStar, card.isIdentityStarred])).toEqual([
      [true, false],
      [false, true],
      [false, false],
    ]);
  });
});

it('marks in the list only the stars of identities in force', () => {
  // The PRINCIPAL star is set although only SUPPLIER is held, so it must be dropped, while the
  // TAVRIN star stays.
  expect(starMarksOf(detailOf({ ...COMPANION, identityStars: { TAVRIN: true, PRINCIPAL: true } }).user)).toEqual([
    '★ S级Tavrin',
  ]);
});

// Without metadata, a star entry reads as a removal. "constructor" makes sure that an unknown
// action is not looked up among inherited properties, and an empty action falls back to the
// general title.
it.each([
  ['SET_IDENTITY_STAR', { starred: true }, '设为 S 级 · 主理人'],
  ['SET_IDENTITY_STAR', null, '取消 S 级 · 主理人'],
  ['constructor', null, 'constructor'],
  ['', null, '治理动作'],
])('titles the audit entry %j with %j "%s"', (actionType, metadata, title) => {
  expect(governanceActionLabel({ actionType, targetRole: 'PRINCIPAL', metadata })).toBe(title);
});

describe("a performer's dialog", () => {
  // A region library of a single city. An empty status does not keep the dialog shut in the tests
  // below, whereas SUSPENDED does.
  const library = (status: string) => [{ code: '530100', name: '昆明', level: 'CITY', status }];

  // The first two rows use an ACTIVE city, so the region cannot be what stops them.
  it.each([
    ['实名认证', detailOf(UNVERIFIED), 'ACTIVE'],
    ['审核原申请', detailOf({}, application('ARTIST_BASIC', 'PENDING')), 'ACTIVE'],
    ['没有可用地域', detailOf({}), 'SUSPENDED'],
  ])('stays closed over %s', (words, detail, status) => {
    // The call is wrapped in a function so that expect can catch the error; toThrow looks for the
    // words anywhere in its message.
    expect(() => openArtistOnboarding(detail, library(status))).toThrow(words);
  });

  it('opens a waiting invitation at its approval, which takes the exact phrase', () => {
    const waiting = application('ARTIST_BASIC', 'PENDING', { ...SEEDED, reason: '当面邀请' });
    const state = openArtistOnboarding(detailOf({ territoryCode: '530100' }, waiting), library(''));
    expect(state).toMatchObject({ step: 'APPROVE', territoryCode: '530100', reason: '当面邀请' });
    // The second phrase differs by a trailing space alone, which shows that the confirmation is
    // not trimmed.
    expect(
      ['确认开通Quenlo身份', '确认开通Quenlo身份 '].map((confirmation) => isReady({ ...state, confirmation })),
    ).toEqual([true, false]);
  });

  it("takes the server's values from a simulation, and keeps what it leaves out", () => {
    const typed = { ...openArtistOnboarding(detailOf({}), library('')), cityName: '昆明市', agency: '歌队' };
    // Only cityName is in the materials, so the typed 昆明市 must give way to 大理, while the agency,
    // on which the server is silent, stays as typed.
    const [filed] = detailOf({}, application('ARTIST_BASIC', 'PENDING', { cityName: '大理' })).recentApplications;
    expect(filed && withSimulation(typed, filed)).toMatchObject({ step: 'APPROVE', cityName: '大理', agency: '歌队' });
  });

  it("edits with the province of the user's city, and with the archive of a personal application", () => {
    // Two approved applications compete: the binding one comes first and has to be passed over, or
    // the agency would be missing. The province comes from the user's 530100, not from the
    // application's 520000, and the old reason is not carried over.
    const state = openArtistProfileEdit(
      detailOf(
        { ...PERFORMER, territoryCode: '530100', ethnicityLabel: '蒙古' },
        application('ARTIST_BASIC', 'APPROVED', { workflowType: 'OPERATING_ENTITY_BINDING' }),
        application('ARTIST_BASIC', 'APPROVED', { provinceCode: '520000', agency: '歌队', reason: '旧依据' }),
      ),
    );
    expect(state).toMatchObject({ provinceCode: '530000', agency: '歌队', reason: '' });
    // A reason alone is not enough while the label still reads 蒙古; with 蒙古族 the same form is
    // ready.
    const withReason = { ...state, reason: '更正' };
    expect([isReady(withReason), isReady({ ...withReason, ethnicityLabel: '蒙古族' })]).toEqual([false, true]);
  });
});

describe('an operating profile', () => {
  it('prefers the application to the profile, and sends the fields of every kind', () => {
    const principalProfile = {
      localResourceDescription: '旧经历',
      serviceCapability: '旧策划',
      experienceProofs: ['旧'],
    };
    // The kind is in lower case, one text has blanks around it, and the evidence list is empty on
    // purpose, so that each has to be handled on the way through.
    const materials = {
      applicationKind: 'principal_content',
      territoryCode: '530100',
      contentPlanningCapability: ' 策划 ',
      contentEvidenceUrls: [],
    };
    const detail = detailOf(
      { principalProfile, territoryCode: '330100' },
      application('PRINCIPAL', 'APPROVED', materials),
    );
    // 旧经历 comes from the profile because the application lacks it, while 策划 wins over 旧策划. The
    // supplier fields are sent too, although the principal's form does not show them: the phone
    // comes from the user, and the missing company name becomes null.
    expect(operatingProfileUpdateOf(openOperatingProfileEdit(detail, 'PRINCIPAL_CONTENT'))).toMatchObject({
      provinceCode: '530000',
      contentExperience: '旧经历',
      contentPlanningCapability: '策划',
      contentEvidenceUrls: [],
      contactPhone: '138',
      companyName: null,
      landscapeMediaUrls: [],
    });
  });

  it('sends a line that was left unchanged as the entry that it came from', () => {
    // Alike up to the "?", so a loose comparison could confuse them. As plain strings they must be
    // matched exactly.
    const links = ['https://wiki.example/s?page=1', 'https://wiki.example/s?page=2'];
    const complianceDocs = [{ name: '备案', url: '/a.pdf?sig=2' }, '两行\n记录', { name: '删去' }, ...links];
    const state = openOperatingProfileEdit(detailOf({ supplierProfile: { complianceDocs } }), 'SUPPLIER');
    // The first line is the JSON of the record, the second the two-line note folded into one.
    const [record, note] = state.texts.complianceDocsText.split('\n');
    // Adds a line, reorders the rest and leaves out 删去. The record's link gets another signature,
    // as if read at another time, and must still lead back to the stored object.
    const typed = [' 新的\r\n', note, record?.replace('sig=2', 'sig=1'), ...links.toReversed()].join('\n');
    const texts = { ...state.texts, complianceDocsText: typed };
    // The note regains its line break because the stored entry is sent, not the line. The removed
    // record stays away, and the links keep their reversed order.
    expect(operatingProfileUpdateOf({ ...state, texts }).complianceDocs).toEqual([
      '新的',
      '两行\n记录',
      complianceDocs[0],
      ...links.toReversed(),
    ]);
  });
});
