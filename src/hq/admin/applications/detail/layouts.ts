/*
 * Decides what the detail shows for an application, as data that the components render. layoutOf
 * picks one builder by retirement, role and kind, and the builder assembles labelled fields and
 * galleries from the materials, the user and the summaries. Small helpers supply the parts that
 * several kinds share, such as name, place, prose and galleries. Values stay raw where they can,
 * because the field list itself marks blanks as unfilled.
 */
import { operatingEntityRelationshipLabel } from '#applications/entity/operatingEntitySettlement.ts';
import { agreementTitle } from '#core/agreements/agreementCodes.ts';
import { firstText, listOf, recordOf, recordsOf, type ServerRecord, textListOf, textOf } from '#core/serverValues.ts';
import { dotted, joinTexts, uniqueValues } from '#core/texts.ts';
import { isCurrentSchemaSupplier, isOfKind, isRetirementApplication } from '#hq/admin/applications/applicationRow.ts';
import type { QueuedApplication } from '#hq/admin/applications/queuedApplication.ts';
import { roleLabel } from '#hq/admin/formats.ts';
import { personNameOf } from '#records/person/personName.ts';
import { formatDateTime } from '#ui/dateTime.ts';
import { type Gallery, splitGalleries } from './galleries.ts';

/** A label and its value; "full" takes a whole row. */
export type DetailField = readonly [label: string, value: unknown, width?: 'full'];

/** What the detail shows of one kind of application. */
export interface Layout {
  /** A supplier's registration, base agreements and real name. */
  prerequisites?: DetailField[];
  /**
   * Rendered in this order; a label has to be unique within the list, as it is the React key.
   */
  fields: DetailField[];
  /**
   * Set for a principal whose invitations have been summarized, one line per invitation.
   */
  invitationLines?: string[];
  /**
   * Set when the supplier's qualifications are shown as a work order, which then takes the place
   * of the galleries.
   */
  hasWorkOrder?: boolean;
  /**
   * Empty when there is nothing to show; a title is the React key, so titles have to differ.
   */
  galleries: Gallery[];
}

/**
 * The name given in the application outranks the one on the user's account.
 */
const realNameOf = ({ materials, user }: QueuedApplication): DetailField => [
  '真实姓名',
  materials.realName || user.realName,
];

/**
 * Suppliers call the same code 地区编码, hence the label as a parameter.
 */
const territoryOf = ({ materials, user }: QueuedApplication, label = '地域编码'): DetailField => [
  label,
  materials.territoryCode || user.territoryCode,
];

/**
 * Shared by content principals and performers; the other layouts place these rows themselves.
 */
const personAndPlaceOf = (application: QueuedApplication): DetailField[] => [
  realNameOf(application),
  ['所在省', application.materials.provinceName],
  ['所在市', application.materials.cityName],
  territoryOf(application),
];

/** Materials that are prose, each with its label. */
const proseOf = (materials: ServerRecord, labels: Record<string, string>) =>
  Object.entries(labels).map(([name, label]): DetailField => [label, materials[name], 'full']);

/** The forms took up to three files for each. */
function galleryOfThree(name: string, list: unknown, kind: Gallery['kind'] = 'image'): Gallery {
  // Nothing is cut off here: the three appears in the title alone, and a longer list is shown
  // whole.
  const items = textListOf(list);
  // An empty list still gives a gallery, titled 0/3, so missing evidence is visible.
  // splitGalleries drops it instead.
  return { title: `${name}（${items.length}/3）`, items, kind };
}

/**
 * The count stands without a limit, unlike the galleries of three.
 */
const evidenceGalleries = (urls: string[]) =>
  splitGalleries(urls, (kind, count) => (kind === 'image' ? `图片证据（${count}）` : `视频证据（${count}）`));

/**
 * Tells who gives up which role and why. A missing submission time falls back to the creation
 * time, and a missing reason to a standard sentence.
 */
const retirement = ({ materials, user, targetRole, createdAt }: QueuedApplication): Layout => ({
  fields: [
    ['申请人', personNameOf(user)],
    ['申请停用身份', roleLabel(targetRole)],
    ['提交时间', materials.submittedAt || createdAt],
    ['历史记录保留确认', materials.preserveHistoricalRecords ? '已确认全部保留' : '未记录确认'],
    ['申请说明', materials.retirementReason || '本人不再以该身份开展新的经营与分润活动', 'full'],
  ],
  galleries: [],
});

/**
 * Chosen by the role ARTIST_HOST. An archive filed under SUPPLIER goes through the supplier
 * layout, which has its own archive labels.
 */
function historicTavrin(application: QueuedApplication): Layout {
  const { materials } = application;
  return {
    fields: [
      realNameOf(application),
      territoryOf(application),
      ...proseOf(materials, {
        coordinateProof: '景观坐标/核查说明',
        hostingCapability: '接待/落位能力',
        diningCapability: '在地饮食能力',
        activityCapability: '活动/节目能力',
        storyCapability: '讲述/风土能力',
        serviceNotes: '服务能力补充',
        matchNotes: '匹配偏好',
      }),
    ],
    galleries: [
      galleryOfThree('在地景观图', materials.landscapeMediaUrls),
      galleryOfThree('可核查证明', recordOf(materials.landscapeEvidence).proofMediaUrls),
    ],
  };
}

/**
 * Has no invitation or signature rows, which belong to the ordinary principal.
 */
const contentPrincipal = (application: QueuedApplication): Layout => ({
  fields: [
    ...personAndPlaceOf(application),
    ...proseOf(application.materials, {
      contentExperience: '内容工作经历',
      artistCollaborationDescription: 'Quenlo人物协作说明',
      contentPlanningCapability: '内容策划与提交能力',
      localCoordinationCapability: '协作协调能力',
      cooperationBoundary: '合作边界',
    }),
  ],
  galleries: evidenceGalleries(textListOf(application.materials.contentEvidenceUrls)),
});

/**
 * Follows the collaborators through three steps: the slots the principal filled in, the replies to
 * the invitations and the signatures. The signature row is added once there is a summary of it.
 */
function collaborationFields(application: QueuedApplication): DetailField[] {
  const { materials, invitationSummary: invited, formalSignatureSummary: signed } = application;
  // Slots are numbered from 1 by their place in the list. Each is named by the requested name,
  // else the phone, else the candidate's id.
  const slots = recordsOf(materials.hostSlots).map(
    (slot, index) =>
      `${index + 1}. ${firstText(slot.requestedName, slot.requestedPhone, slot.candidateUserId) ?? '未填写'}`,
  );
  // No summary is a state of its own and gets a sentence, since zeros would read as if nobody had
  // been invited.
  const replies = invited
    ? `已邀请 ${invited.total} 人 / 已确认 ${invited.acceptedCount} / 待正式签约 ${invited.formalSignCount} / 已拒绝 ${invited.rejectedCount} / 待回复 ${invited.pendingCount}`
    : '尚未生成邀请摘要';
  const fields: DetailField[] = [
    ['意向Tavrin绑定框', slots.join('\n'), 'full'],
    ['邀请确认概况', replies, 'full'],
  ];
  if (!signed) return fields;
  // The fully signed count stands against the total, as "2/3", followed by those still waiting for
  // either side.
  const signatures = `已全签 ${signed.fullySignedCount}/${signed.total} / 待协作对象签 ${signed.pendingHostCount} / 待主理人签 ${signed.pendingPrincipalCount}`;
  return [...fields, ['三方正式签约进度', signatures, 'full']];
}

/**
 * Here the number is the slotIndex of the record, not the place in the list.
 */
function invitationLine({ slotIndex, hostUser, termsSnapshot, hostUserId, statusLabel }: ServerRecord) {
  // The invited user's own name comes first, then the name from the terms, then the id, so an
  // invitation without a known user can still be told apart.
  const name = firstText(personNameOf(hostUser), recordOf(termsSnapshot).requestedName, hostUserId) ?? '';
  return `第 ${textOf(slotIndex)} 位 · ${name} · ${textOf(statusLabel)}`;
}

/**
 * Each list may mix pictures and films, so it needs a title for either kind. The keys are the
 * names of the lists in the materials.
 */
const PRINCIPAL_MEDIA = {
  localProductsMediaUrls: { image: '在地物产图像', video: '在地物产视频' },
  localSceneryMediaUrls: { image: '景观图像', video: '景观视频' },
  folkCultureMediaUrls: { image: '民俗民艺图像', video: '民俗民艺视频' },
};

/**
 * Also serves collaboration batches, because layoutOf separates just the content kind from the
 * principals.
 */
function principal(application: QueuedApplication): Layout {
  // Without an invitation summary invitationLines stays undefined, and the detail then leaves that
  // section out.
  const { materials, invitationSummary } = application;
  return {
    fields: [
      realNameOf(application),
      territoryOf(application),
      ...proseOf(materials, {
        routeDesignCapability: '路线设计能力',
        localResourceDescription: '在地资源总述',
        localProductsDescription: '在地物产介绍',
        localSceneryDescription: '核心景观介绍',
        folkCultureDescription: '民风民俗/民歌/民间艺术',
        guestSpendingPower: '游客在地消费能力',
        serviceCapability: '服务能力',
        artistRecruitmentCapability: '招集艺人能力',
        localCoordinationCapability: '公关协调能力',
      }),
      ...collaborationFields(application),
    ],
    invitationLines: invitationSummary?.items.map(invitationLine),
    galleries: [
      ...Object.entries(PRINCIPAL_MEDIA).flatMap(([list, names]) =>
        splitGalleries(textListOf(materials[list]), (kind, count) => `${names[kind]}（${count}/3）`),
      ),
      galleryOfThree('经验证明', materials.experienceProofs),
    ],
  };
}

/**
 * The version is added when it is recorded; an acceptance without one still counts as recorded.
 */
function acceptanceText({ accepted, templateVersion }: ServerRecord): string {
  if (!accepted) return '缺失';
  return templateVersion ? `已留痕（${textOf(templateVersion)}）` : '已留痕';
}

/**
 * Gathers what must be in place before admission: registration, base agreements and the
 * applicant's verified identity.
 */
function prerequisitesOf({ applicantPrerequisites: facts, user }: QueuedApplication): DetailField[] {
  // These facts come first, and the user's own status and time fill in where they are missing.
  const { status, provider, verifiedAt } = recordOf(facts.identityVerification);
  // One line per agreement, such as its label followed by 缺失 when it was not accepted.
  const agreements = recordsOf(facts.baseAgreements).map((one) => `${textOf(one.label)}：${acceptanceText(one)}`);
  // With no status in either place the identity reads UNVERIFIED, not blank.
  return [
    ['账号注册来源', facts.registrationSourceLabel || facts.registrationSource],
    ['A01／A02 基础协议', agreements.join('\n')],
    ['A03 实名与敏感信息授权', acceptanceText(recordOf(facts.identityAuthorization))],
    ['申请人实名认证', dotted(status || user.identityVerificationStatus || 'UNVERIFIED', provider)],
    ['实名完成时间', formatDateTime(firstText(verifiedAt, user.identityVerifiedAt))],
  ];
}

/**
 * Older materials use the same names as the historic host's, under labels of their own.
 */
const ARCHIVE_PROSE = {
  coordinateProof: '在地坐标 / 核查说明',
  hostingCapability: '接待 / 民宿能力',
  diningCapability: '在地饮食能力',
  activityCapability: '活动能力',
  storyCapability: '风土讲述能力',
  serviceNotes: '服务补充',
};

/**
 * Builds one field list for archives, older applications and current ones. They differ in a few
 * labels, in the archive's extra prose and in how the documents are shown at the end.
 */
function supplier(application: QueuedApplication): Layout {
  const { materials, user } = application;
  const isArchive = isOfKind(application, 'TAVRIN');
  // The current schema alone is not enough: with an empty list of qualifications there would be no
  // slots to show, so such an application falls back to galleries.
  const hasWorkOrder = isCurrentSchemaSupplier(application) && listOf(materials.onboardingQualifications).length > 0;
  const contacts = [materials.businessContactName, materials.businessContactMobile, materials.businessContactEmail];
  // Acknowledged agreements are stored by code and shown by title, one to a line.
  const agreements = recordsOf(materials.agreementReadAcks).map(({ agreementCode }) =>
    agreementTitle(textOf(agreementCode)),
  );
  // A person is named in Chinese; any other entity type appears as stored.
  const fields: DetailField[] = [
    [isArchive ? '历史供应商姓名 / 展示名' : '主体名称', materials.displayName || materials.companyName],
    ['主体类型', materials.entityType === 'INDIVIDUAL' ? '个人' : materials.entityType],
    [isArchive ? '历史资料类型' : '主体分类', materials.supplierType],
    ['平台统一编码', materials.businessCode],
    ['联系电话', materials.contactPhone],
    ['申请办理人', materials.applicantName || user.realName],
    ['申请人与主体关系', operatingEntityRelationshipLabel(materials.applicantRelationship)],
    ['法定代表人／个体经营者', materials.legalRepresentativeName],
    ['统一社会信用代码', materials.registrationNo],
    ['营业执照登记地址', materials.registeredAddress],
    ['实际经营地址', materials.actualOperatingAddress],
    ['经营联系人', dotted(...contacts)],
    ['消费者服务联系方式', materials.customerServiceContact],
    ['所在省 / 自治区 / 直辖市', materials.provinceName],
    ['所在市 / 地区', materials.cityName],
    territoryOf(application, '地区编码'),
    ...(isArchive ? proseOf(materials, ARCHIVE_PROSE) : []),
    ['申请经营能力', textListOf(materials.requestedCapabilities).join('、'), 'full'],
    ['本次签署协议', joinTexts(agreements, '\n'), 'full'],
  ];
  const prerequisites = prerequisitesOf(application);
  // The work order shows the business scopes and documents itself, so both are left out here.
  // Otherwise the scopes become a last field and the two evidence lists are merged, with a file
  // named in both shown once.
  if (hasWorkOrder) return { prerequisites, fields, hasWorkOrder, galleries: [] };
  return {
    prerequisites,
    fields: [...fields, ['申请经营类目', textListOf(materials.requestedBusinessScopes).join('、'), 'full']],
    galleries: evidenceGalleries(
      uniqueValues([materials.complianceDocs, materials.evidenceMediaUrls].flatMap(textListOf)),
    ),
  };
}

/** The earliest applications hold one file where later ones hold a list. */
const listElse = (list: unknown, single: unknown) => (Array.isArray(list) ? list : [single]);

/**
 * The layout for any role that layoutOf does not name, unknown ones included, and not just for
 * performers.
 */
function performer(application: QueuedApplication): Layout {
  const { materials } = application;
  // The display text from the application is preferred; without it the two labels are joined,
  // community first.
  const { ethnicityLabel, ethnicCommunityLabel } = materials;
  return {
    fields: [
      ...personAndPlaceOf(application),
      ['民族', ethnicityLabel],
      ['族群 / 地方称谓', ethnicCommunityLabel],
      ['组合展示', materials.ethnicIdentityDisplay || joinTexts([ethnicCommunityLabel, ethnicityLabel], '·')],
      ['所属机构/厂牌', materials.agency],
      ...proseOf(materials, { experience: '从艺经历', portfolio: '作品或背景补充', reason: '入驻依据' }),
      [
        '协议授权',
        materials.legalAgreementAccepted ? '已同意《QuenloTavrin艺人内容授权与共创协议》' : '未同意',
        'full',
      ],
      ['材料说明', '证明材料可包含机构证明、获奖证书、外站艺人认证截图等图片', 'full'],
    ],
    galleries: [
      galleryOfThree('表演样片', listElse(materials.videoMediaUrls, materials.videoMediaUrl), 'video'),
      galleryOfThree('资质证明', listElse(materials.certMediaUrls, materials.certMediaUrl)),
    ],
  };
}

/**
 * The order of the checks matters: a retirement keeps its role, so it has to be caught before the
 * roles are looked at.
 */
export function layoutOf(application: QueuedApplication): Layout {
  const { targetRole } = application;
  if (isRetirementApplication(application)) return retirement(application);
  if (targetRole === 'ARTIST_HOST') return historicTavrin(application);
  if (targetRole === 'PRINCIPAL') {
    // The content kind is asked for within PRINCIPAL alone, so the same kind under another role
    // does not change that role's layout.
    return isOfKind(application, 'PRINCIPAL_CONTENT') ? contentPrincipal(application) : principal(application);
  }
  return targetRole === 'SUPPLIER' ? supplier(application) : performer(application);
}
