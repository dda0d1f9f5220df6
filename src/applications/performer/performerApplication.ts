/*
 * Defines the data side of the performer application: how form values are read from a draft,
 * completed from the application on file, checked, and turned into the payload. PERFORMER_FORM
 * gathers these steps with the messages of the form, and useContentRoleForm takes them from there.
 * Field names differ on the two sides: the form and its drafts say videoMaterials and
 * certMaterials, while the payload and filed applications say videoMediaUrls and certMediaUrls.
 * Older records are brought into the present shape while they are read, so the checks and the
 * payload deal with one shape.
 */
import {
  type ContentRoleValues,
  contentRoleDraftOf,
  contentRoleValuesOf,
  fillContentRole,
} from '#applications/contentRole/contentRole.ts';
import type { Confirmations, ContentRoleForm } from '#applications/contentRole/useContentRoleForm.ts';
import type { ApplicationBanner } from '#applications/frame/ApplicationPage.tsx';
import { hasTicks } from '#applications/frame/agreementItems.ts';
import { findingsWhere } from '#applications/frame/findingsWhere.ts';
import { statusBanner } from '#applications/frame/statusBanner.ts';
import { fillList, fillTexts } from '#applications/frame/storedValues.ts';
import type { OnFile } from '#applications/frame/useApplicationForm.ts';
import { loadPerformerApplication, type RoleApplication } from '#applications/record/roleApplication.ts';
import { AGREEMENT_CODES } from '#core/agreements/agreementCodes.ts';
import { type ServerRecord, textListOf, textsOf } from '#core/serverValues.ts';
import type { UserRecord } from '#core/session/userRecord.ts';
import { isKnownEthnicGroup } from '#records/person/ethnicLabels.ts';
import { formatDateTime } from '#ui/dateTime.ts';
import { ROLE_LABELS } from '#ui/labels.ts';

/**
 * Kept apart from OWN_TEXTS because fill passes the user along when it completes these two, and
 * not for the others.
 */
const ETHNIC_TEXTS = ['ethnicityLabel', 'ethnicCommunityLabel'] as const;
const OWN_TEXTS = ['agency', 'experience', 'portfolio', 'reason'] as const;
/**
 * Drives the value type, the reading of drafts and the payload. A name added to either list above
 * reaches all three, and fill as well.
 */
const TEXTS = [...ETHNIC_TEXTS, ...OWN_TEXTS];

/**
 * Limits the pickers in the form and also the number of addresses taken over from a filed
 * application.
 */
export const MATERIALS_CAP = 3;

export interface PerformerValues extends ContentRoleValues, Record<(typeof TEXTS)[number], string> {
  videoMaterials: string[];
  certMaterials: string[];
}

/**
 * The confirmations are part of the payload itself, not nested under a key of their own.
 */
interface ArtistApplicationPayload extends Confirmations, Record<(typeof TEXTS)[number], string> {
  realName: string;
  provinceName: string;
  cityName: string;
  territoryCode: string;
  videoMediaUrls: string[];
  certMediaUrls: string[];
  /**
   * Derived in payloadOf from the read acknowledgements, so it cannot disagree with them.
   */
  legalAgreementAccepted: boolean;
}

/** Early drafts and applications knew one agreement, and kept its tick by itself. */
const withEarlyTick = (values: PerformerValues, { legalAgreementAccepted }: ServerRecord): PerformerValues =>
  legalAgreementAccepted === true
    ? { ...values, agreementChecks: { ...values.agreementChecks, [AGREEMENT_CODES.ARTIST_IP]: true } }
    : values;

/** Early applications held one file of each kind. */
const materialUrlsFromRecord = (list: unknown, single: unknown) =>
  textListOf(Array.isArray(list) ? list : [single]).slice(0, MATERIALS_CAP);

/**
 * The older single tick counts just when the draft has no ticks in the present form; otherwise it
 * could add a tick to choices that were already recorded one by one.
 */
function valuesOf(draft: ServerRecord, user: UserRecord | null): PerformerValues {
  const values = {
    ...contentRoleValuesOf(draft, user),
    ...textsOf(draft, TEXTS),
    videoMaterials: textListOf(draft.videoMaterials),
    certMaterials: textListOf(draft.certMaterials),
  };
  return hasTicks(values) ? values : withEarlyTick(values, draft);
}

/**
 * Later spreads win, so what the fill helpers return replaces the entries of values.
 */
function fill(values: PerformerValues, { application }: OnFile, user: UserRecord): PerformerValues {
  // Without an application the helpers get an empty record, and the same path serves a first-time
  // applicant.
  const filed = application?.materials ?? {};
  const filled = {
    ...values,
    ...fillContentRole(values, application, user),
    ...fillTexts(values, ETHNIC_TEXTS, filed, user),
    ...fillTexts(values, OWN_TEXTS, filed),
    videoMaterials: fillList(values.videoMaterials, materialUrlsFromRecord(filed.videoMediaUrls, filed.videoMediaUrl)),
    certMaterials: fillList(values.certMaterials, materialUrlsFromRecord(filed.certMediaUrls, filed.certMediaUrl)),
  };
  // Asks values, not filled: what matters is whether ticks existed before the filed application
  // was merged in. If they did, its older tick is left out.
  return hasTicks(values) ? filled : withEarlyTick(filled, filed);
}

/**
 * The real name has two rows, for blank and for different from the verified one. A user without a
 * name on record fails the second row whatever is typed, since text never equals undefined. Both
 * names are trimmed, so outer spaces make no difference.
 */
const findingsOf = (values: PerformerValues, user: UserRecord) =>
  findingsWhere<PerformerValues>([
    [!values.realName.trim(), 'realName', '请填写真实姓名'],
    [!isKnownEthnicGroup(values.ethnicityLabel), 'ethnicityLabel', '请从下拉列表选择标准民族'],
    [!values.reason.trim(), 'reason', '请填写入驻依据'],
    [!values.territoryCode.trim(), 'territoryCode', '请选择长期从事内容活动的主要城市'],
    [values.videoMaterials.length === 0, 'videoMaterials', '请至少上传 1 份演唱/演奏样片。'],
    [values.certMaterials.length === 0, 'certMaterials', '请至少上传 1 份机构/获奖/平台认证证明。'],
    [values.realName.trim() !== user.realName?.trim(), 'realName', '申请资料中的真实姓名必须与实名认证一致'],
  ]);

/**
 * Confirmations are spread last and win over a field of the same name. The acceptance flag is true
 * if one acknowledgement carries the ARTIST_IP code; an empty list gives false.
 */
const payloadOf = (values: PerformerValues, confirmations: Confirmations): ArtistApplicationPayload => ({
  ...textsOf({ ...values }, ['realName', ...TEXTS, 'provinceName', 'cityName', 'territoryCode']),
  videoMediaUrls: values.videoMaterials,
  certMediaUrls: values.certMaterials,
  legalAgreementAccepted: confirmations.agreementReadAcks.some(
    ({ agreementCode }) => agreementCode === AGREEMENT_CODES.ARTIST_IP,
  ),
  ...confirmations,
});

/**
 * The keys are the contract with useContentRoleForm. The functions here keep no state, so the one
 * object can serve each mount of the form.
 */
export const PERFORMER_FORM: ContentRoleForm<PerformerValues> = {
  targetRole: 'ARTIST_BASIC',
  draftType: 'artist',
  agreementCode: AGREEMENT_CODES.ARTIST_IP,
  purpose: '申请Quenlo身份',
  draftSaved: 'Quenlo身份申请草稿已存入卷册。',
  draftFailure: '草稿暂未存稳，请稍后再试。',
  agreementFailure: '请先阅读并确认《Quenlo内容合作协议》。',
  mayLackAgreements: true,
  submitted: `申请已提交，审核通过后开通${ROLE_LABELS.artist_basic}身份。`,
  submitFailure: 'Quenlo身份申请暂未提交成功。',
  declined: (message) => `这份申请暂未顺利送达总部：${message}`,
  lockedText: (isRoleHeld) =>
    isRoleHeld ? '你已经开通Quenlo身份，无需再次递交。' : '这份申请已在平台审核中，请等待结果回传后再补充。',
  valuesOf,
  draftOf: contentRoleDraftOf,
  loadOnFile: loadPerformerApplication,
  fill,
  findingsOf,
  payloadOf,
};

/**
 * The footnote needs both a banner and a creation time. Without a banner the result stays null,
 * even if the application has a date.
 */
export function performerApplicationBanner(
  isRoleHeld: boolean,
  application: RoleApplication | null,
): ApplicationBanner | null {
  const banner = statusBanner(isRoleHeld, application, {
    approved: `${ROLE_LABELS.artist_basic}身份已开通，可继续申请后续身份。`,
    pending: '申请已提交，请等待审核结果。',
    rejected: { tone: 'alert', title: '未通过', description: '请补齐样片、证明材料或实名信息后重新提交。' },
  });
  if (!banner || !application?.createdAt) return banner;
  return { ...banner, footnote: `最近提交时间：${formatDateTime(application.createdAt, { locale: '' })}` };
}
