/*
 * Supplies the principal form with its rules and messages: reading a draft, completing it from the
 * application on file, finding gaps and building the payload. PRINCIPAL_TEXTS is the shared list
 * behind the value type, the draft, the completion and the payload, so the written accounts are
 * named in one place. The chosen business is not among the form values; it arrives with the
 * confirmations when the payload is built.
 */
import {
  type ContentRoleValues,
  contentRoleDraftOf,
  contentRoleValuesOf,
  fillContentRole,
} from '#applications/contentRole/contentRole.ts';
import type { Confirmations, ContentRoleForm } from '#applications/contentRole/useContentRoleForm.ts';
import { findingsWhere } from '#applications/frame/findingsWhere.ts';
import { statusBanner } from '#applications/frame/statusBanner.ts';
import { fillList, fillTexts } from '#applications/frame/storedValues.ts';
import { APPLICATION_KINDS } from '#applications/record/applicationFlow.ts';
import { loadPrincipalApplication, type RoleApplication } from '#applications/record/roleApplication.ts';
import { AGREEMENT_CODES } from '#core/agreements/agreementCodes.ts';
import { textListOf, textsOf } from '#core/serverValues.ts';
import { PRINCIPAL_TEXTS } from './principalTexts.ts';

type Accounts = Record<(typeof PRINCIPAL_TEXTS)[number], string>;

export interface PrincipalValues extends ContentRoleValues, Accounts {
  contentEvidenceUrls: string[];
}

interface PrincipalApplicationPayload extends Confirmations, Accounts {
  applicationKind: string;
  /** An individual business counts as "INDIVIDUAL" here. */
  principalEntityType: 'COMPANY' | 'INDIVIDUAL';
  /**
   * Holds the legal name for a company and null for an individual, so it always agrees with
   * principalEntityType.
   */
  companyName: string | null;
  realName: string;
  provinceName: string;
  cityName: string;
  territoryCode: string;
  contentEvidenceUrls: string[];
}

/**
 * Spaces alone count as missing in the accounts. The optional cooperationBoundary has no row, and
 * neither has the real name, which the form does not let anyone edit.
 */
const findingsOf = (values: PrincipalValues) =>
  findingsWhere<PrincipalValues>([
    [!values.territoryCode, 'territoryCode', '请选择主要内容协作地域'],
    [!values.contentExperience.trim(), 'contentExperience', '请填写内容工作经历'],
    [!values.artistCollaborationDescription.trim(), 'artistCollaborationDescription', '请填写Quenlo人物协作说明'],
    [!values.contentPlanningCapability.trim(), 'contentPlanningCapability', '请填写内容策划与提交能力'],
    [!values.localCoordinationCapability.trim(), 'localCoordinationCapability', '请填写协作协调能力'],
    [values.contentEvidenceUrls.length === 0, 'contentEvidenceUrls', '请至少上传 1 份内容案例或协作证明'],
  ]);

/**
 * The accounts are trimmed here, not while typing: ' 三年 ' is sent as 三年, and a boundary of two
 * spaces as ''. Confirmations come last and would win over a field of the same name.
 */
function payloadOf(values: PrincipalValues, confirmations: Confirmations): PrincipalApplicationPayload {
  const { entityType, legalName } = confirmations.operatingEntitySettlement;
  // Anything but ENTERPRISE, a missing type included, is sent as INDIVIDUAL with a null company
  // name.
  const isCompany = entityType === 'ENTERPRISE';
  return {
    applicationKind: APPLICATION_KINDS.PRINCIPAL_CONTENT,
    principalEntityType: isCompany ? 'COMPANY' : 'INDIVIDUAL',
    companyName: isCompany ? legalName : null,
    realName: values.realName.trim(),
    provinceName: values.provinceName,
    cityName: values.cityName,
    territoryCode: values.territoryCode,
    ...(Object.fromEntries(PRINCIPAL_TEXTS.map((name) => [name, values[name].trim()])) as Accounts),
    contentEvidenceUrls: values.contentEvidenceUrls,
    ...confirmations,
  };
}

/**
 * Passed to useContentRoleForm as a constant. Its functions work on their arguments alone and keep
 * nothing between calls.
 */
export const PRINCIPAL_FORM: ContentRoleForm<PrincipalValues> = {
  targetRole: 'PRINCIPAL',
  draftType: 'principal-content',
  agreementCode: AGREEMENT_CODES.PRINCIPAL_DISTRIBUTION,
  purpose: '申请主理人',
  draftSaved: '主理人申请草稿已保存。',
  draftFailure: '草稿暂未保存，请稍后再试。',
  agreementFailure: '请先阅读并同意《主理人内容协作与管理分润协议》。',
  submitted: '主理人申请已提交，请等待平台审核。',
  submitFailure: '主理人申请暂未提交成功。',
  // The || also catches an empty message, which ?? would let through as a blank alert.
  declined: (message) => message || '申请提交失败',
  valuesOf: (draft, user) => ({
    ...contentRoleValuesOf(draft, user),
    ...textsOf(draft, PRINCIPAL_TEXTS),
    contentEvidenceUrls: textListOf(draft.contentEvidenceUrls),
  }),
  draftOf: contentRoleDraftOf,
  loadOnFile: loadPrincipalApplication,
  // Works without an application too: the accounts are then filled from an empty record and the
  // evidence from undefined. The filed evidence is not cut to the picker's cap, so eight addresses
  // stay eight.
  fill: (values, { application }, user) => ({
    ...values,
    ...fillContentRole(values, application, user),
    ...fillTexts(values, PRINCIPAL_TEXTS, application?.materials ?? {}),
    contentEvidenceUrls: fillList(values.contentEvidenceUrls, textListOf(application?.materials.contentEvidenceUrls)),
  }),
  findingsOf,
  payloadOf,
};

/**
 * Sets the wording for each status and leaves the choice between them to statusBanner.
 */
export const principalApplicationBanner = (isRoleHeld: boolean, application: RoleApplication | null) =>
  statusBanner(isRoleHeld, application, {
    approved: '主理人内容协作身份已经开通。',
    pending: '资料已经提交，请等待平台审核。',
    rejected: { tone: 'warning', title: '待补充', description: '请根据审核意见补充材料后重新提交。' },
  });
