/*
 * Turns the server's loosely typed answers about collaborators into the state that the panels
 * render, and sends the three requests that can follow from it. Loading and replies to actions
 * pass through the same reader, stateOf, so both give the same shape. The signed requests take the
 * agreement that was shown and derive the version from it.
 */
import { FULL_TEXT_SIGN_METHOD, TERMINATION_SIGNATURE } from '#applications/agreements/relationDocuments.ts';
import { address } from '#core/address.ts';
import { type AgreementPreview, agreementTemplateVersion } from '#core/agreements/agreementCodes.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { codeOf, firstText, isRecord, listOf, recordOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { uniqueValues } from '#core/texts.ts';
import { personNameOrPhone } from '#records/person/personName.ts';
import { toneRule } from '#ui/console/toneRule.ts';

/** A certified performer of the principal's territory who has no relation yet. */
export interface CollaboratorCandidate {
  userId: string;
  displayName: string;
  roleLabels: string[];
  description: string;
}

/**
 * The id names the relation itself and goes into an unbinding, while target.id names the person
 * and goes into a territory proposal. Mixing them up would address the wrong thing.
 */
export interface CollaboratorRelation {
  id: string;
  relationType: string;
  status: string;
  statusLabel: string;
  agreementStatusLabel: string;
  requiresAgreementResign: boolean;
  canSubmitMaterials: boolean;
  canUnbind: boolean;
  target: { id: string; name: string; roleLine: string; locationLabel: string };
}

export interface PrincipalCollaboratorState {
  /** Empty while the principal has no recognised territory. */
  territoryCode: string;
  canInvite: boolean;
  blockedReason: string;
  candidates: CollaboratorCandidate[];
  relations: CollaboratorRelation[];
  /** Of the current batch of bindings. */
  workflowStatus: string | null;
}

const collaboratorName = (user: ServerRecord): string => personNameOrPhone(user) || '未命名Quenlo人物';

const ROLE_NAMES = new Map([
  ['ARTIST_BASIC', 'Quenlo'],
  ['ARTIST_HOST', 'Tavrin'],
]);

/**
 * A user with both known roles reads "Quenlo / Tavrin". Without a known role the joined text is
 * empty and the general 协作艺人 takes its place.
 */
const collaboratorRoleLine = ({ roles }: ServerRecord): string =>
  uniqueValues(listOf(roles).map((role) => ROLE_NAMES.get(codeOf(role)) ?? '')).join(' / ') || '协作艺人';

export const relationTone = toneRule(
  { green: 'ACTIVE EFFECTIVE', red: 'HOST_REJECTED EXPIRED_BY_HQ_REJECTED' },
  'gold',
);

/**
 * When firstText finds nothing in either field, a fixed sentence fills the description, so the
 * tile under the select isn't left blank.
 */
const readCandidate = (sent: ServerRecord): CollaboratorCandidate => ({
  userId: textOf(sent.userId),
  displayName: textOf(sent.displayName),
  roleLabels: listOf(sent.roleLabels).map(textOf),
  description: firstText(sent.hostingCapability, sent.serviceNotes) ?? '已完成平台专业身份认证。',
});

/**
 * Flags count only when they are exactly true. A missing flag, or the string "true", becomes
 * false, so an incomplete answer offers fewer actions rather than more.
 */
function readRelation(sent: ServerRecord): CollaboratorRelation {
  const user = recordOf(sent.targetUser);
  return {
    id: textOf(sent.id),
    relationType: textOf(sent.relationType),
    status: textOf(sent.status),
    statusLabel: textOf(sent.statusLabel),
    agreementStatusLabel: textOf(sent.agreementStatusLabel),
    requiresAgreementResign: sent.requiresAgreementResign === true,
    canSubmitMaterials: sent.canSubmitMaterials === true,
    canUnbind: sent.canUnbind === true,
    target: {
      id: textOf(user.id),
      name: collaboratorName(user),
      roleLine: collaboratorRoleLine(user),
      locationLabel: textOf(user.locationLabel),
    },
  };
}

/**
 * Entries that aren't records are dropped instead of failing the whole list. Without a
 * workflowApplication the status is null, which is how the invitation panel knows to leave that
 * line out.
 */
const stateOf = (sent: ServerRecord): PrincipalCollaboratorState => ({
  territoryCode: textOf(sent.territoryCode),
  canInvite: sent.canInvite === true,
  blockedReason: textOf(sent.blockedReason),
  candidates: listOf(sent.candidates).filter(isRecord).map(readCandidate),
  relations: listOf(sent.relations).filter(isRecord).map(readRelation),
  workflowStatus: isRecord(sent.workflowApplication) ? textOf(sent.workflowApplication.status) : null,
});

/** The whole state that the reply to an invitation or an unbinding brings, if it does. */
export function stateInReply(reply: unknown): PrincipalCollaboratorState | null {
  const sent = recordOf(recordOf(reply).data);
  // Both fields are required before the reply is taken for a state. With data such as { message:
  // "ok" } the result is null and the page loads again; reading it as a state would show empty
  // lists in place of the real ones.
  return Array.isArray(sent.relations) && 'canInvite' in sent ? stateOf(sent) : null;
}

export const loadCollaborators = (signal?: AbortSignal) =>
  dataOf(apiClient.get('/me/principal-collaborators', { signal }), (data) => {
    // An answer that isn't a record is an error. Passing it on as an empty state would look like a
    // principal without any collaborators.
    if (!isRecord(data)) throw new TypeError('Unreadable answer: the collaborators are missing.');
    return stateOf(data);
  });

/**
 * Used both as the dialog's confirm label and as the buttonText sent with the invitation, so the
 * request reports the label that was on the button.
 */
export const INVITATION_BUTTON_TEXT = '确认协议并发出邀请';

/**
 * The version comes from the document the principal had open, not from a constant, so the request
 * names the text that was actually displayed.
 */
export const sendInvitation = (targetUserId: string, shown: AgreementPreview) =>
  apiClient.post('/me/principal-collaborators/invitations', {
    targetUserId,
    agreementVersion: agreementTemplateVersion(shown),
    checkboxText: '我已阅读并同意《Quenlo—主理人协作关系确认书》，确认与所列对象建立协作关系。',
    buttonText: INVITATION_BUTTON_TEXT,
    signMethod: FULL_TEXT_SIGN_METHOD,
  });

/**
 * The signature's fields are spread last, so they would win over a field of the same name above
 * them. The reason is trimmed here as well, since the dialog trims only for its check.
 */
export const sendUnbind = (relationId: string, reason: string, shown: AgreementPreview) =>
  apiClient.post(address`/me/principal-collaborators/${relationId}/unbind`, {
    reason: reason.trim(),
    agreementVersion: agreementTemplateVersion(shown),
    ...TERMINATION_SIGNATURE,
  });

/**
 * The request is addressed by the person's id and the role is fixed, so a proposal concerns the
 * ARTIST_BASIC role whatever other roles the person has.
 */
export const sendTerritoryProposal = (userId: string, territoryCode: string, reason: string) =>
  apiClient.post(address`/me/principal-collaborators/${userId}/role-territories/propose`, {
    roleCode: 'ARTIST_BASIC',
    territoryCode,
    scopeType: 'PRIMARY_OPERATION',
    reason: reason.trim(),
  });
