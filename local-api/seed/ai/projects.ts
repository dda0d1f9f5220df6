/*
 * Seeds AI projects for travel, administration, commerce and content, in different states of
 * review. Small builders fill in the repeated parts: project gives the empty frame, pack wraps one
 * generated asset, chain lists the jobs that ran, and style describes the look. seedProjects puts
 * them together, so an entry holds only what is particular to it, down to the last one, which has
 * no packs or jobs yet.
 */
import type { Job, Pack, Project } from '../../records/ai/projects.ts';
import { daysAgo } from '../daysAgo.ts';

/**
 * Five members have to be given, as project has no default for them; any other member of Project
 * may be added to replace a default.
 */
type Sketch = Pick<Project, 'domainType' | 'domainRefId' | 'title' | 'summary' | 'reviewStatus'> & Partial<Project>;

/**
 * The id comes from domainRefId, so goods-sanbao-wan becomes ai-goods-sanbao-wan, and two projects
 * with the same domainRefId would share an id. The sketch is spread last and replaces whole
 * members, not parts of them: an entry that sets matrices has to give both TERRITORY and ETHNIC,
 * even when one is empty.
 */
const project = (days: number, sketch: Sketch): Project => ({
  id: `ai-${sketch.domainRefId}`,
  updatedAt: daysAgo(days),
  packs: [],
  selectedPackKeys: [],
  jobs: [],
  reviews: [],
  matrices: { TERRITORY: [], ETHNIC: [] },
  ...sketch,
});

/**
 * The modality is TEXT unless a fourth argument says otherwise, as IMAGE does for coverPack. The
 * payload is unknown because its members differ from pack to pack.
 */
const pack = (packKey: string, assetLayer: string, payload: unknown, modality = 'TEXT'): Pack => ({
  packKey,
  assetLayer,
  modality,
  payload,
});

/**
 * Jobs are listed from the earliest to the latest, and a larger number of days lies further back:
 * chain(2.1, …) gives 2.12, 2.11 and 2.1 days ago, steps of about 14 minutes. Only the last job,
 * TRUTH_GUARD, carries the risk level and note.
 */
const chain = (days: number, riskLevel: string, note: string): Job[] => [
  { jobType: 'KNOWLEDGE_RESEARCH', completedAt: daysAgo(days + 0.02) },
  { jobType: 'CREATIVE_COPY', completedAt: daysAgo(days + 0.01) },
  { jobType: 'TRUTH_GUARD', completedAt: daysAgo(days), aestheticDrift: { riskLevel, note } },
];

/**
 * Only the four arguments vary between projects; the camera, facade, intensity and both lists of
 * rules are the same for all. The inner object is spread, so its members stand beside fixedBone,
 * whereas the palette ends up inside visualParamsSnapshot.
 */
const style = (styleFamily: string, totem: string, timeClimate: string, palette: string[]) => ({
  ...{ styleFamily, totem, timeClimate, lensGrammar: '平视慢移', facadeStrategy: '实拍优先', contentIntensity: '克制' },
  fixedBone: ['真实地点', '真实人物', '不改动服饰与器物'],
  visualParamsSnapshot: { palette },
  negativeRulesSnapshot: ['不用“秘境”“神秘”', '不替当地人下结论'],
});

/**
 * A function instead of a constant: each call builds new projects with their own arrays and works
 * out the dates again, so changing the packs or reviews of one result leaves the next one
 * untouched.
 */
export const seedProjects = (): Project[] => [
  project(0.2, {
    domainType: 'TRAVEL',
    domainRefId: 'route-cangshan-lan',
    title: '住进染坊，等风变蓝',
    summary: '周城扎染线路的固定文案与封面方案，待核对两处地名。',
    reviewStatus: 'HQ_REVIEWING',
    territoryCode: '532900',
    ethnicGroupKey: 'BAI',
    knowledge: {
      backgroundSummary: '周城在苍山云弄峰下，村里多数人家会扎花。染料用板蓝根沤成，一块布要反复浸染、晾晒十余次。',
      places: ['周城', '喜洲', '苍山'],
      unresolvedLocations: ['龙泉寺后山', '北登水井'],
      citations: [{ title: '周城村志 · 手工业', page: 112 }],
      researchStatus: 'PENDING_HQ_COMPLETION',
    },
    style: style('靛蓝手作', '蝴蝶纹', '晴日有风', ['靛蓝', '本白', '苍山青']),
    packs: [
      pack('copySlotPack', 'COPY', {
        factSignature: '8d41c07be2a95f36d1048c7e5ab3926f0c7d14e8',
        generatedAt: daysAgo(0.2),
        heroTitle: '住进染坊，等风变蓝',
        heroIntro: '布从缸里捞出来是绿的，见了风，才慢慢变蓝。',
        dayLeads: ['先认一缸水', '学三种针法', '把自己的布晒上竹竿'],
      }),
      pack('coverPack', 'VISUAL', { subject: '院里晾着的长布', ratio: '3:4', retouch: '只调曝光' }, 'IMAGE'),
    ],
    selectedPackKeys: ['copySlotPack'],
    jobs: chain(0.2, 'MEDIUM', '封面方案的蓝色比实拍更艳。'),
    matrices: { TERRITORY: ['PROVINCE_530000'], ETHNIC: [] },
  }),
  project(1, {
    domainType: 'ADMIN',
    domainRefId: 'daily-operations',
    title: '总部每日运营建议',
    summary: '先处理等待最久的身份申请，再看即将超时的售后。以下建议只供参考，不会自动执行。',
    reviewStatus: 'HQ_REVIEWING',
    packs: [
      pack('reviewPriorityPack', 'ADVICE', { first: '等待超过 3 天的身份申请', next: '已完成转码的视频' }),
      pack('serviceRiskPack', 'ADVICE', { watch: '易碎品破损售后', suggestion: '请供应商补充包装照片' }),
      pack('territoryGapPack', 'ADVICE', { territory: '丽江市', gap: '已有民宿主人，尚无主理人' }),
    ],
    selectedPackKeys: ['reviewPriorityPack'],
  }),
  project(2, {
    domainType: 'COMMERCE',
    domainRefId: 'goods-leishan-yin',
    title: '雷山手打银饰',
    summary: '商品详情页的导语与工艺说明。',
    reviewStatus: 'REJECTED',
    territoryCode: '522600',
    ethnicGroupKey: 'MIAO',
    knowledge: {
      backgroundSummary: '雷山的银匠多是父子相传，一件银饰要经过熔、锻、錾、焊、洗。',
      places: ['雷山'],
      unresolvedLocations: [],
      citations: [],
      researchStatus: 'TIMEOUT',
    },
    style: style('火与银', '牛角纹', '冬日炉边', ['银白', '炭黑']),
    packs: [pack('facadePack', 'COPY', { lead: '千年秘境里的神秘银光。', craft: '三十道工序，全凭一把小锤。' })],
    selectedPackKeys: ['facadePack'],
    jobs: chain(2.1, 'HIGH', '导语用了禁用词，“千年”没有出处。'),
    reviews: [
      { id: 'review-yin', reviewStatus: 'REJECTED', decisionNote: '导语空泛，请回到匠人本人。', updatedAt: daysAgo(2) },
    ],
  }),
  project(5, {
    domainType: 'CONTENT',
    domainRefId: 'film-gulou-wange',
    title: '鼓楼下的晚歌',
    summary: '侗族大歌影片的标题、导语与注释。',
    reviewStatus: 'APPROVED',
    territoryCode: '522600',
    ethnicGroupKey: 'DONG',
    knowledge: {
      backgroundSummary: '侗族大歌多声部、无指挥、无伴奏，歌队按年龄结成，晚饭后在鼓楼里练歌。',
      places: ['从江', '小黄'],
      unresolvedLocations: [],
      citations: [{ title: '歌师口述记录' }, { title: '从江县文化馆普查资料' }],
      researchStatus: 'SUCCEEDED',
      cacheHit: true,
    },
    style: style('木楼灯火', '鼓楼', '入夜', ['杉木褐', '火塘橙']),
    packs: [pack('captionPack', 'COPY', { title: '鼓楼下的晚歌', deck: '没有人起头，歌自己就来了。' })],
    selectedPackKeys: ['knowledgePack', 'captionPack'],
    jobs: chain(5.1, 'LOW', ''),
    reviews: [{ id: 'review-wange', reviewStatus: 'APPROVED', decisionNote: '已请歌师核对。', updatedAt: daysAgo(5) }],
    matrices: { TERRITORY: ['CITY_522600'], ETHNIC: ['ETHNIC_DONG'] },
  }),
  project(6, {
    domainType: 'COMMERCE',
    domainRefId: 'goods-sanbao-wan',
    title: '三宝村青白瓷碗',
    summary: '新上架的商品，尚未生成草案。',
    reviewStatus: 'PENDING',
    territoryCode: '360200',
  }),
];
