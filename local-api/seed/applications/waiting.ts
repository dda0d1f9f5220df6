/*
 * Holds further applications that still await a step, and ROLE_APPLICATIONS spreads them in among
 * the rest. They cover the cases that the plain artist and content forms don't: a travel route, a
 * homestay host, a supplier, a studio paid through its company, batches of collaborations, and a
 * performer giving up a role. The route, host and supplier entries set submissionSource to null,
 * which overrides the default that applicationOf would otherwise fill in. No status here counts as
 * decided, so updatedAt equals createdAt throughout.
 */
import { filmOf, paperOf, pictureOf } from '../../pictures/addresses.ts';
import type { RoleApplication } from '../../records/applications/applications.ts';
import { applicationOf, placeOf } from './sketch.ts';

/**
 * Marks a PRINCIPAL application as a batch of proposed collaborations. Such an entry must bring
 * its own id: chen-chaosheng has two of them and shen-zhiyuan already has an approved PRINCIPAL
 * application, so the id derived from applicant and role would be the same for different records.
 * They name no operating entity, so that field stays null, and they keep the default
 * submissionSource because this base doesn't set one.
 */
const BATCH = { workflowType: 'PRINCIPAL_COLLABORATION_BATCH' };

/**
 * Wraps each name in a slot of its own, in the order given: two names give two slots, and no names
 * give an empty list. A slot holds just the requested name and no person id, so nothing here ties
 * it to an account. The route application uses the same shape as the batches, with three slots,
 * although it has no workflowType.
 */
const hostSlots = (...names: string[]) => names.map((requestedName) => ({ requestedName }));

/** More for headquarters to decide, most of it from forms that no longer exist. */
export const WAITING_APPLICATIONS: RoleApplication[] = [
  applicationOf('user-applicant-route', 'PRINCIPAL', {
    daysAgo: 12,
    operatingEntityId: 'entity-user-applicant-route',
    materials: {
      submissionSource: null,
      ...placeOf('150700'),
      realName: '敖日格勒',
      routeDesignCapability: '带过九年草原和林区的小团，四天、七天两条线都自己踩过。',
      localResourceDescription: '陈巴尔虎旗的六户牧民，根河的两个驯鹿点。',
      localProductsDescription: '奶豆腐、风干牛肉、桦树皮盒。',
      localSceneryDescription: '莫日格勒河的夏营地，九月的大兴安岭。',
      folkCultureDescription: '长调、马头琴，六月祭敖包。',
      guestSpendingPower: '人均每天六百到九百元。',
      serviceCapability: '两辆七座车，一名随队急救员。',
      artistRecruitmentCapability: '和旗里乌兰牧骑的四位退休演员相熟。',
      localCoordinationCapability: '嘎查委员，会说蒙古语和鄂温克语。',
      hostSlots: hostSlots('诺敏', '叶尔兰', '泽仁央措'),
      localProductsMediaUrls: [pictureOf('driedMeat', 'autumn', 'applicant-route')],
      localSceneryMediaUrls: [
        pictureOf('grassland', 'dawn', 'applicant-route'),
        pictureOf('snowForest', 'dusk', 'applicant-route'),
        filmOf('film-xunlu'),
      ],
      folkCultureMediaUrls: [filmOf('film-matouqin')],
      experienceProofs: [paperOf('TRAVEL_AGENCY_BUSINESS_LICENSE')],
    },
  }),
  applicationOf('chen-chaosheng', 'PRINCIPAL', {
    id: 'application-batch-answered',
    daysAgo: 9,
    materials: { ...BATCH, ...placeOf('445100'), hostSlots: hostSlots('叶春兰') },
  }),
  applicationOf('shen-zhiyuan', 'PRINCIPAL', {
    id: 'application-batch-signing',
    daysAgo: 16,
    status: 'PENDING_FORMAL_SIGNATURES',
    materials: { ...BATCH, ...placeOf('331100'), hostSlots: hostSlots('叶春兰') },
  }),
  applicationOf('chen-chaosheng', 'PRINCIPAL', {
    id: 'application-batch-signed',
    daysAgo: 21,
    status: 'PENDING_FORMAL_SIGNATURES',
    materials: { ...BATCH, ...placeOf('445100'), hostSlots: hostSlots('黄阿簪') },
  }),
  applicationOf('user-applicant-host', 'ARTIST_HOST', {
    daysAgo: 18,
    operatingEntityId: 'entity-user-applicant-host',
    materials: {
      submissionSource: null,
      ...placeOf('450300'),
      realName: '潘秀珍',
      coordinateProof: '龙胜县龙脊镇大寨村二组，村口风雨桥往上第三栋木楼。',
      hostingCapability: '五间客房，最多住十人。',
      diningCapability: '竹筒饭、油茶，自家腊肉。',
      activityCapability: '插秧、收谷时可以下田；晚上有长发歌舞。',
      storyCapability: '能讲红瑶的迁徙和梯田的分水规矩。',
      matchNotes: '希望和做摄影线路的主理人合作。',
      landscapeMediaUrls: [
        pictureOf('terraces', 'dawn', 'applicant-host'),
        pictureOf('coveredBridge', 'dusk', 'applicant-host'),
      ],
      landscapeEvidence: { proofMediaUrls: [paperOf('HABITAT_OPERATION_FILING')] },
    },
  }),
  applicationOf('user-applicant-archive', 'SUPPLIER', {
    daysAgo: 26,
    materials: {
      submissionSource: null,
      applicationKind: 'TAVRIN',
      ...placeOf('610800'),
      displayName: '高家窑院',
      entityType: 'INDIVIDUAL',
      supplierType: 'TAVRIN',
      contactPhone: '13800006003',
      coordinateProof: '米脂县杨家沟镇寺沟村，坡顶一排六孔石窑。',
      hostingCapability: '四孔窑待客，冬天烧炕。',
      diningCapability: '黄馍馍、洋芋擦擦、小米粥。',
      storyCapability: '会唱信天游，也教剪窗花。',
      requestedCapabilities: ['SUPPLIER_HABITAT'],
      requestedBusinessScopes: ['HABITAT_STAY'],
      complianceDocs: [paperOf('HABITAT_OPERATION_FILING')],
      evidenceMediaUrls: [pictureOf('caveVillage', 'dusk', 'applicant-archive'), filmOf('film-chuanghua')],
    },
  }),
  applicationOf('user-applicant-studio', 'PRINCIPAL', {
    daysAgo: 4,
    operatingEntityId: 'entity-muyuan',
    materials: {
      applicationKind: 'PRINCIPAL_CONTENT',
      ...placeOf('370700'),
      realName: '杨牧原',
      contentExperience: '在杨家埠拍了五年风筝和年画作坊，出过两本图册。',
      artistCollaborationDescription: '三位扎风筝的师傅已经同意长期记录。',
      contentPlanningCapability: '两人团队，每月一部短片。',
      localCoordinationCapability: '是当地风筝协会的理事。',
      contentEvidenceUrls: [pictureOf('kites', 'dawn', 'applicant-studio')],
    },
  }),
  applicationOf('user-free-puppeteer', 'ARTIST_BASIC', {
    daysAgo: 5,
    materials: {
      workflowType: 'IDENTITY_ROLE_RETIREMENT',
      preserveHistoricalRecords: true,
      retirementReason: '手抖得提不稳线了，戏班交给了徒弟。',
    },
  }),
];
