/*
 * Turns server records into the one item shape that the centre shows, whether they come from the
 * checklist, a requirement or the catalogue. Checklist entries keep the status and offers that the
 * server sent, while for a requirement both are worked out here from its status, its parties and
 * their signatures. Catalogue entries go through the checklist reader with a marked record id.
 * That mark and the HISTORY layer later decide whether today's template may stand in for a missing
 * text.
 */
import { FULL_TEXT_SIGN_METHOD, RELATION_CODE, TERMINATION_CODE } from '#applications/agreements/relationDocuments.ts';
import { address, addressOrNull } from '#core/address.ts';
import {
  type AgreementPreview,
  findAgreementCatalogueEntry,
  readAgreementPreview,
} from '#core/agreements/agreementCodes.ts';
import { type AgreementRequirement, requirementSignPath } from '#core/agreements/agreementRequirements.ts';
import {
  REDO_AGREEMENT_STATUSES,
  RELATION_IN_FORCE,
  SIGNED_AGREEMENT_STATUSES,
} from '#core/agreements/agreementStates.ts';
import { codeOf, isRecord, listOf, recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';

/** One open invitation of a principal, with the steps that the host may take. */
export interface BindingInvitationAction {
  id: string;
  principalName: string;
  partnerName: string;
  statusLabel: string;
  canAccept: boolean;
  acceptEndpoint: string;
  canFormalSign: boolean;
  formalSignEndpoint: string;
  canReject: boolean;
  rejectEndpoint: string;
}

/** One row of the centre: from the server's checklist, a requirement or the published catalogue. */
export interface AgreementCenterItem {
  agreementCode: string;
  label: string;
  layer: string;
  status: string;
  statusLabel: string;
  preview?: AgreementPreview;
  version: string;
  note: string;
  dependencyBlockedReason: string;
  /**
   * Empty if the server sent none. Catalogue entries get a made-up id with the prefix of
   * CATALOGUE_RECORD instead of a record's own.
   */
  currentRecordId: string;
  /** Of a requirement: its own status. */
  sourceStatus: string;
  /**
   * Always true unless the item comes from a requirement, which brings its own value.
   */
  isCurrentVersion: boolean;
  canSign: boolean;
  signEndpoint: string;
  /** Travels back as it came. */
  signPayload: ServerRecord;
  signActionLabel: string;
  confirmLabel: string;
  canReject: boolean;
  rejectEndpoint: string;
  /**
   * Set for a relation in force, and withdrawn while a request to end it is open between the same
   * two parties.
   */
  canRequestTermination: boolean;
  terminationEndpoint: string;
  bindingInvitationActions: BindingInvitationAction[];
}

const readBindingAction = (sent: ServerRecord): BindingInvitationAction => ({
  id: textOf(sent.id),
  principalName: textOf(sent.principalName),
  partnerName: textOf(sent.partnerName),
  statusLabel: textOf(sent.statusLabel),
  canAccept: Boolean(sent.canAccept),
  acceptEndpoint: textOf(sent.acceptEndpoint),
  canFormalSign: Boolean(sent.canFormalSign),
  formalSignEndpoint: textOf(sent.formalSignEndpoint),
  canReject: Boolean(sent.canReject),
  rejectEndpoint: textOf(sent.rejectEndpoint),
});

/**
 * Every field gets a value of its type except the preview, which may be missing. An entry without
 * a layer falls under ROLE, and entries of the invitation list that are not records are dropped.
 */
export const readCenterItem = (sent: ServerRecord): AgreementCenterItem => ({
  agreementCode: textOf(sent.agreementCode),
  label: textOf(sent.label),
  layer: textOf(sent.layer) || 'ROLE',
  status: codeOf(sent.status),
  statusLabel: textOf(sent.statusLabel),
  preview: readAgreementPreview(sent.preview),
  version: textOf(sent.version),
  note: textOf(sent.note),
  dependencyBlockedReason: textOf(sent.dependencyBlockedReason),
  currentRecordId: textOf(sent.currentRecordId),
  sourceStatus: '',
  isCurrentVersion: true,
  canSign: Boolean(sent.canSign),
  signEndpoint: textOf(sent.signEndpoint),
  signPayload: recordOf(sent.signPayload),
  signActionLabel: textOf(sent.signActionLabel),
  confirmLabel: textOf(sent.confirmLabel),
  canReject: Boolean(sent.canReject),
  rejectEndpoint: textOf(sent.rejectEndpoint),
  canRequestTermination: Boolean(sent.canRequestTermination),
  terminationEndpoint: textOf(sent.terminationEndpoint),
  bindingInvitationActions: listOf(sent.bindingInvitationActions).filter(isRecord).map(readBindingAction),
});

/**
 * Supplies the fields that a requirement does not have. Spreading it copies only the top level, so
 * the items built from it share one empty bindingInvitationActions array, which must not be
 * changed in place.
 */
const BLANK_ITEM = readCenterItem({});

export const SIGN_BUTTON_TEXT = '我已阅读并同意，确认签署';

const IN_FORCE_LABELS = new Map([
  [RELATION_CODE, '关系已生效'],
  [TERMINATION_CODE, '已正式解除'],
]);

/**
 * The order of the checks matters. Being in force or ended comes first, so that nobody is asked to
 * sign a closed matter. The missing signature comes before the review, so that BOTH_SIGNED without
 * the user's own timestamp gives READY_TO_SIGN and not PENDING_REVIEW.
 */
function standingOf(requirement: AgreementRequirement, userId: string): [status: string, statusLabel: string] {
  const { agreementCode, status } = requirement;
  // Type and id must both match. A requirement of an OPERATING_ENTITY is not the user's to sign
  // here, even under the same id, and ends up as '处理中'.
  const isSubject = requirement.subjectType === 'USER' && requirement.subjectId === userId;
  const isSecondary = requirement.secondarySubjectType === 'USER' && requirement.secondarySubjectId === userId;
  // Each side counts only its own timestamp, so the other party's signature never passes for the
  // user's.
  const hasSigned = (isSubject && requirement.subjectSignedAt) || (isSecondary && requirement.secondarySignedAt);
  const relationInForce = RELATION_IN_FORCE.get(agreementCode);

  // A code listed in RELATION_IN_FORCE is active at exactly one status; for the others any signed
  // status will do. BOTH_SIGNED therefore makes a supplier agreement active but leaves a relation
  // waiting for the platform.
  if (relationInForce ? status === relationInForce : SIGNED_AGREEMENT_STATUSES.includes(status)) {
    return ['ACTIVE', IN_FORCE_LABELS.get(agreementCode) ?? '已签署生效'];
  }
  if (REDO_AGREEMENT_STATUSES.includes(status)) return ['TERMINATED', status === 'REJECTED' ? '未通过' : '已终止'];
  if ((isSubject || isSecondary) && !hasSigned) {
    return ['READY_TO_SIGN', agreementCode === TERMINATION_CODE ? '待您确认解除' : '待您确认邀请'];
  }
  if (relationInForce && ['BOTH_SIGNED', 'PLATFORM_REVIEWED'].includes(status)) {
    return ['PENDING_REVIEW', '双方已确认，等待平台审核'];
  }
  // Needs the user's signature as well as a one-sided status; without both, the neutral '处理中' is
  // shown.
  const awaitsOtherSide = relationInForce && hasSigned && ['SUBJECT_SIGNED', 'SECONDARY_SIGNED'].includes(status);
  return ['PENDING_REVIEW', awaitsOtherSide ? '已确认，等待对方' : '处理中'];
}

function toAgreementCenterItem(requirement: AgreementRequirement, userId: string): AgreementCenterItem {
  const { id, agreementCode, agreementVersion } = requirement;
  const entry = findAgreementCatalogueEntry(agreementCode);
  const [status, statusLabel] = standingOf(requirement, userId);
  // Signing, and with it rejecting, is offered at this one standing, so a change in standingOf
  // also changes which buttons appear.
  const canSign = status === 'READY_TO_SIGN';
  // An id that cannot form an address, such as '..', gives an empty endpoint instead of an
  // exception that would cost the user the whole list.
  const endpoint = (build: () => string) => addressOrNull(build) ?? '';
  return {
    ...BLANK_ITEM,
    agreementCode,
    label: requirement.label || entry?.title || agreementCode,
    layer: entry?.layer ?? 'ROLE',
    status,
    statusLabel,
    preview: readAgreementPreview(requirement.agreement),
    note: requirement.limitedAction || '本协议与当前业务事项绑定，签署后按平台流程生效。',
    currentRecordId: id,
    sourceStatus: requirement.status || 'REQUIRED',
    isCurrentVersion: requirement.isCurrentVersion,
    canSign,
    signEndpoint: endpoint(() => requirementSignPath(id)),
    signPayload: { agreementVersion, buttonText: SIGN_BUTTON_TEXT, signMethod: FULL_TEXT_SIGN_METHOD },
    signActionLabel: '确认签署',
    canReject: canSign && RELATION_IN_FORCE.has(agreementCode),
    rejectEndpoint: endpoint(() => address`/agreements/requirements/${id}/reject`),
    canRequestTermination: agreementCode === RELATION_CODE && status === 'ACTIVE',
    terminationEndpoint: endpoint(() => address`/agreements/relations/${id}/termination`),
  };
}

/**
 * An end that has taken effect is no longer under way, and neither is a rejected one. After
 * either, a relation that is in force may be ended again.
 */
const isEndUnderWay = ({ agreementCode, status }: AgreementRequirement) =>
  agreementCode === TERMINATION_CODE &&
  status !== RELATION_IN_FORCE.get(TERMINATION_CODE) &&
  !REDO_AGREEMENT_STATUSES.includes(status);

/** The end of a relation is asked for once. */
export function toAgreementCenterItems(requirements: readonly AgreementRequirement[], userId: string) {
  // The order of the two ids counts: 'me/partner' and 'partner/me' are different pairs.
  const pairOf = ({ subjectId, secondarySubjectId }: AgreementRequirement) => `${subjectId}/${secondarySubjectId}`;
  // Collected over the whole list first, because the request may stand before or after the
  // relation that it ends.
  const ending = requirements.filter(isEndUnderWay).map(pairOf);
  return requirements.map((requirement) => {
    const item = toAgreementCenterItem(requirement, userId);
    return ending.includes(pairOf(requirement)) ? { ...item, canRequestTermination: false } : item;
  });
}

/**
 * mayShowTemplate recognises catalogue entries by this prefix, so the ids built with it and the
 * check there must stay in step.
 */
const CATALOGUE_RECORD = 'catalog:';

/**
 * Sends no offers and no endpoints, so the reader leaves them false and empty: the entry can be
 * read but not signed.
 */
export const toCatalogueCenterItem = ({ agreementCode, displayTitle, layer, version }: ServerRecord) =>
  readCenterItem({
    agreementCode,
    label: displayTitle,
    layer,
    version,
    status: 'AVAILABLE',
    statusLabel: '可查看',
    currentRecordId: CATALOGUE_RECORD + textOf(agreementCode),
    note: `正式版本 ${textOf(version)}，具体签署或系统留证在对应业务节点完成。`,
  });

/**
 * Looks at the item's standing, not its sourceStatus: ACTIVE becomes '历史已签署记录', while
 * READY_TO_SIGN becomes '历史版本 · 仅供查阅'. The original layer and note are lost, but the record id,
 * the preview and the status stay.
 */
export const toHistoryCenterItem = (item: AgreementCenterItem): AgreementCenterItem => ({
  ...item,
  layer: 'HISTORY',
  canSign: false,
  canReject: false,
  canRequestTermination: false,
  statusLabel: ['ACTIVE', 'SIGNED', 'EFFECTIVE'].includes(item.status) ? '历史已签署记录' : '历史版本 · 仅供查阅',
  note: '此项为历史留档，不再提示重复签署。当前适用协议及办理状态请查看上方各项。',
});

/**
 * The layer is the only mark of history, so an item given this layer by any route also loses the
 * template and sorts last.
 */
export const isHistory = ({ layer }: Pick<AgreementCenterItem, 'layer'>) => layer === 'HISTORY';

/** Today's template may not pass for the text of something that was signed, or is to be. */
export const mayShowTemplate = (item: AgreementCenterItem) =>
  !isHistory(item) && (item.currentRecordId === '' || item.currentRecordId.startsWith(CATALOGUE_RECORD));

const STATUS_TONES = new Map([
  ['ACTIVE', 'success'],
  ['READY_TO_SIGN', 'accent'],
  ['PENDING_REVIEW', 'secondary'],
  ['READ_ACKED', 'secondary'],
  ['SUSPENDED', 'danger'],
  ['TERMINATED', 'danger'],
]);

/**
 * A status without a tone, such as the catalogue's AVAILABLE, is neutral.
 */
export const agreementStatusTone = (status: string) => STATUS_TONES.get(status) ?? 'neutral';
