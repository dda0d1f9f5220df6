/*
 * Creates people in unusual account states, together with an operator and the role applications
 * that belong to some of them. The governed helper fills in an active, verified account, and the
 * entries override what differs. People, operator, applications and the governance log are tied by
 * id alone, so a changed id has to be changed in each of them.
 */
import { paperOf, pictureOf } from '../../pictures/addresses.ts';
import type { RoleApplication } from '../../records/applications/applications.ts';
import type { Person } from '../../records/people/people.ts';
import type { Operator } from '../../records/published/operators.ts';
import { applicationOf, placeOf } from '../applications/sketch.ts';
import { daysAgo } from '../daysAgo.ts';

/** People in every state that user governance knows. None of them is found by the public. */

function governed(id: string, serial: number, realName: string, days: number, facts: Partial<Person>): Person {
  // The serial is appended to ten digits, so it must be a single digit to give an eleven-digit
  // phone. The last login falls at a third of the account's age: 420 days gives 140. Because facts
  // replaces whole fields, an entry with its own profile must repeat the nickname, and the deleted
  // account clears phone and identity by passing undefined.
  return {
    id,
    phone: `1380000700${serial}`,
    createdAt: daysAgo(days),
    registrationSource: '手机号注册',
    lastLoginAt: daysAgo(days / 3),
    accountStatus: 'ACTIVE',
    isRealNameVerified: true,
    identity: { realName, idNumberMasked: `5226**********700${serial}` },
    roles: {},
    profile: { nickname: realName },
    settings: {},
    ...facts,
  };
}

export const GOVERNED_PEOPLE: Person[] = [
  governed('user-invitee', 1, '韦月娥', 4, { profile: { nickname: '月娥', locationLabel: '河池 · 宜州' } }),
  governed('user-invited-performer', 2, '巴图', 9, {
    profile: { nickname: '巴图', locationLabel: '呼伦贝尔 · 锡尼河' },
  }),
  governed('user-companion', 3, '格桑卓玛', 420, {
    roles: { SUPPLIER: 'ACTIVE' },
    supplierCapabilities: ['SUPPLIER_HABITAT'],
    identityStars: { TAVRIN: true },
    ethnicityLabel: '藏族',
    profile: { nickname: '卓玛家', locationLabel: '迪庆 · 尼西', territoryCode: '533400' },
  }),
  governed('user-terminated', 4, '罗金宝', 200, {
    roles: { ARTIST_BASIC: 'TERMINATED' },
    ethnicityLabel: '布依族',
    profile: { nickname: '金宝八音', locationLabel: '黔西南 · 兴义', territoryCode: '522300' },
  }),
  governed('user-leaving', 5, '何静', 90, { accountStatus: 'DELETION_PENDING', profile: { nickname: '何处秋风' } }),
  governed('user-leaving-principal', 6, '唐远舟', 160, {
    accountStatus: 'DELETION_PENDING',
    roles: { PRINCIPAL: 'ACTIVE' },
  }),
  governed('user-deleted', 7, '', 300, {
    accountStatus: 'DELETED',
    phone: undefined,
    identity: undefined,
    isRealNameVerified: false,
    profile: { nickname: '已注销用户' },
  }),
];

/**
 * Shared by the operator and the application, so both show the same names and phone. The phone
 * repeats by hand what governed derives from serial 3; change them together.
 */
const COMPANION = { companyName: '尼西汤堆卓玛家藏居', displayName: '卓玛家', contactPhone: '13800007003' };

export const COMPANION_OPERATOR: Operator = {
  ...COMPANION,
  id: 'user-companion',
  supplierType: 'TAVRIN',
  territoryCode: '533400',
};

/**
 * Here daysAgo is a field holding a number, not the imported function. It stays below the age of
 * the account: 410 against 420, and 1 against 9. Fields written after the placeOf spread win over
 * what it returns, which is why provinceCode follows it.
 */
export const GOVERNED_APPLICATIONS: RoleApplication[] = [
  applicationOf('user-invited-performer', 'ARTIST_BASIC', {
    daysAgo: 1,
    materials: {
      ...placeOf('150700'),
      provinceCode: '150000',
      submissionSource: 'HQ_SEED_ONBOARDING',
      applicationKind: 'ARTIST',
      realName: '巴图',
      ethnicityLabel: '蒙古族',
      ethnicCommunityLabel: '布里亚特',
      agency: '锡尼河牧民合唱队',
      experience: '唱布里亚特民歌三十年，常在婚礼上领唱。',
      portfolio: '《敖嫩河》《雕花的马鞍》的现场录音。',
      reason: '总部采风时当面邀请，已核对身份证和旗文化馆的推荐信。',
    },
  }),
  applicationOf('user-companion', 'SUPPLIER', {
    daysAgo: 410,
    status: 'APPROVED',
    materials: {
      ...placeOf('533400'),
      ...COMPANION,
      applicationKind: 'TAVRIN',
      coordinateProof: '尼西乡汤堆村 17 号，村口黑陶作坊往北第三户，村委会可以核实。',
      hostingCapability: '二楼四间客房，最多住八人。',
      diningCapability: '早晚两餐，黑陶锅炖土鸡、青稞饼和酥油茶。',
      activityCapability: '可以带客人去作坊学做黑陶。',
      landscapeMediaUrls: [pictureOf('plateau', 'dawn', 'user-companion')],
      complianceDocs: [{ name: '民宿经营备案', url: paperOf('HABITAT_OPERATION_FILING') }, '健康证原件已当面核验'],
    },
  }),
];
