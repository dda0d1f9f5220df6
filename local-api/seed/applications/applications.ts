/*
 * Builds the full list of role applications that the demo starts with, joining the supplier,
 * governed and waiting lists to the ones written here. Each local entry goes through
 * applicationOf, which adds the defaults and turns daysAgo into timestamps when the module loads.
 * Materials are layered: a shared base for the kind of applicant, then the place fields from
 * placeOf, then the applicant's own answers, with later keys winning. An operatingEntityId must
 * match an id in entities.ts, where the payee itself is kept.
 */
import { filmOf, pictureOf } from '../../pictures/addresses.ts';
import { previewOf } from '../../records/agreements/templates.ts';
import type { RoleApplication } from '../../records/applications/applications.ts';
import { GOVERNED_APPLICATIONS } from '../people/governed.ts';
import { SUPPLIER_APPLICATIONS } from '../suppliers/applications.ts';
import { applicationOf, placeOf } from './sketch.ts';
import { WAITING_APPLICATIONS } from './waiting.ts';

/**
 * Gives three acknowledgements in a fixed order, the role's own agreement first and then the two
 * A10 ones that both kinds of applicant share. The version is read from the template through
 * previewOf instead of being written out, so the seed follows when a template's version changes.
 */
const acksOf = (code: string) =>
  [code, 'A10_REVENUE_SETTLEMENT_TAX', 'A10_1_NATURAL_PAYOUT_AUTH'].map((agreementCode) => ({
    agreementCode,
    templateVersion: previewOf(agreementCode).templateVersion,
  }));

/**
 * Spread first into a performer's materials, so that an entry can override any key. The spread is
 * shallow: the three applications that use it share the same acknowledgement array and settlement
 * object, and changing either in place would show in all of them.
 */
const PERFORMER = {
  applicationKind: 'ARTIST',
  legalAgreementAccepted: true,
  agreementReadAcks: acksOf('A04_QUENLO_CONTENT_COOP'),
  operatingEntitySettlementSnapshot: { entityType: 'PERSONAL' },
};

/**
 * The same kind of base for content principals, with A05 in place of A04. The returned applicant
 * replaces the settlement snapshot with INDIVIDUAL_BUSINESS, to agree with the type of
 * entity-yushui.
 */
const PRINCIPAL = {
  applicationKind: 'PRINCIPAL_CONTENT',
  principalEntityType: 'INDIVIDUAL',
  agreementReadAcks: acksOf('A05_PRINCIPAL_CONTENT_MGMT'),
  operatingEntitySettlementSnapshot: { entityType: 'PERSONAL' },
};

/**
 * The order is by group and not by date. An id is derived from applicant and role, so one person
 * may apply for two roles without a clash, as user-applicant-waiting does with ids ending in
 * artist_basic and principal. A second application for the same role needs an id of its own. The
 * OPERATING_ENTITY_BINDING entry leaves out the PERFORMER base, because it only ties a payee to a
 * role.
 */
export const ROLE_APPLICATIONS: RoleApplication[] = [
  ...SUPPLIER_APPLICATIONS,
  ...GOVERNED_APPLICATIONS,
  ...WAITING_APPLICATIONS,
  applicationOf('user-applicant-waiting', 'ARTIST_BASIC', {
    daysAgo: 2,
    operatingEntityId: 'entity-user-applicant-waiting',
    materials: {
      ...PERFORMER,
      ...placeOf('522600'),
      realName: '吴春兰',
      agency: '小黄村侗歌队',
      ethnicityLabel: '侗族',
      ethnicCommunityLabel: '小黄',
      experience: '七岁跟外婆学大歌，在寨里的歌队唱了二十二年高声部。',
      portfolio: '《蝉之歌》《布谷催春》；州侗族大歌比赛一等奖。',
      reason: '寨里还有三十多首老歌没有录过，想一首一首唱给外面的人听。',
      videoMediaUrls: [filmOf('film-chan-ge')],
      certMediaUrls: [pictureOf('stage', 'dusk', 'applicant-waiting')],
    },
  }),
  applicationOf('user-applicant-waiting', 'PRINCIPAL', {
    daysAgo: 1,
    operatingEntityId: 'entity-user-applicant-waiting',
    materials: {
      ...PRINCIPAL,
      ...placeOf('522600'),
      realName: '吴春兰',
      contentExperience: '给县文化馆整理过四年歌本，带队录过两张专辑。',
      artistCollaborationDescription: '本寨和邻寨的五位歌师已经口头答应一起录歌。',
      contentPlanningCapability: '能按节令排拍摄，自己记词、译词。',
      localCoordinationCapability: '在歌队管事六年，和寨老、文化馆都说得上话。',
      cooperationBoundary: '祭萨的歌不拍。',
      contentEvidenceUrls: [pictureOf('drumTower', 'night', 'applicant-waiting'), filmOf('film-gulou-wange')],
    },
  }),
  applicationOf('user-applicant-returned', 'ARTIST_BASIC', {
    daysAgo: 6,
    status: 'REJECTED',
    adminNotes: '证书照片看不清姓名和发证单位，请重新拍一张完整的。',
    operatingEntityId: 'entity-user-applicant-returned',
    materials: {
      ...PERFORMER,
      ...placeOf('530700'),
      realName: '和丽芳',
      ethnicityLabel: '纳西族',
      experience: '弹口弦十五年，也自己削竹做弦。',
      reason: '会三片口弦老调的人不多了，想把调子和做法都留下来。',
      videoMediaUrls: [filmOf('film-huoba')],
      certMediaUrls: [pictureOf('stage', 'dusk', 'applicant-returned')],
    },
  }),
  applicationOf('user-applicant-returned', 'PRINCIPAL', {
    daysAgo: 9,
    status: 'REJECTED',
    adminNotes: '请写明已经在合作的人物，并补一份对方同意协作的证明。',
    operatingEntityId: 'entity-yushui',
    materials: {
      ...PRINCIPAL,
      ...placeOf('530700'),
      operatingEntitySettlementSnapshot: { entityType: 'INDIVIDUAL_BUSINESS' },
      realName: '和丽芳',
      contentExperience: '在古城办过三年口弦体验课，每期都有图文记录。',
      artistCollaborationDescription: '计划联系玉龙县的几位老艺人。',
      contentPlanningCapability: '能拍摄、剪短片、写说明。',
      localCoordinationCapability: '会说纳西话，熟悉周边村子。',
      contentEvidenceUrls: [pictureOf('drumTower', 'night', 'applicant-returned')],
    },
  }),
  applicationOf('ma-shihua', 'ARTIST_BASIC', {
    daysAgo: 1,
    operatingEntityId: 'entity-ma-shihua',
    materials: {
      workflowType: 'OPERATING_ENTITY_BINDING',
      operatingEntitySettlementSnapshot: { entityType: 'PERSONAL', legalName: '马拾花', relationshipType: 'SELF' },
    },
  }),
  applicationOf('yang-wanqiu', 'ARTIST_BASIC', {
    daysAgo: 280,
    status: 'APPROVED',
    operatingEntityId: 'entity-yang-wanqiu',
    materials: {
      ...PERFORMER,
      ...placeOf('522600'),
      realName: '杨晚秋',
      ethnicityLabel: '侗族',
      reason: '想把账簿上记的歌，原原本本地留下来。',
      videoMediaUrls: [filmOf('film-gulou-wange')],
      certMediaUrls: [pictureOf('stage', 'dusk', 'yang-wanqiu')],
    },
  }),
  applicationOf('shen-zhiyuan', 'PRINCIPAL', {
    daysAgo: 310,
    status: 'APPROVED',
    operatingEntityId: 'entity-shen-zhiyuan',
    materials: {
      ...PRINCIPAL,
      ...placeOf('331100'),
      realName: '沈知远',
      contentExperience: '在松阳住了八年，替十几位手艺人和歌手整理过影像与文字。',
      artistCollaborationDescription: '和景宁织彩带的蓝采月合作三年，她的作品都由我记录。',
      contentPlanningCapability: '采访、拍摄、撰稿都自己做，每月能交两篇长文。',
      localCoordinationCapability: '常年和县文化馆、各村村委打交道。',
      cooperationBoundary: '每篇文章发布前，先念给当事人听。',
      contentEvidenceUrls: [pictureOf('teaHills', 'dawn', 'shen-zhiyuan')],
    },
  }),
];
