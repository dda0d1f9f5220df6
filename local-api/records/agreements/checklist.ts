/*
 * Assembles the list of agreements a person sees, computed from their account, roles, operating
 * agreements and open invitations, without storing anything. `accepted` makes the basic item of a
 * confirmed document; the operating and invitation items spread it and override what differs, so
 * the order of keys matters. `agreementChecklistOf` decides which items apply, and
 * `agreementStatesOf` reduces the same list to its plain facts.
 */
import { operatingAgreementStatusLabel } from '#applications/agreements/operatingAgreement.ts';
import { findAgreementCatalogueEntry } from '#core/agreements/agreementCodes.ts';
import type { Fields } from '../../replies.ts';
import type { World } from '../../world.ts';
import type { Person } from '../people/people.ts';
import { hasRole } from '../people/roles.ts';
import { bindingInvitationView, mayTakeStep, openInvitationsFor } from './bindingInvitations.ts';
import { AGREEMENT_FAMILIES, type AgreementFamily, agreementSummary } from './operatingAgreements.ts';
import { currentPreviewOf } from './revisions.ts';
import { previewOf } from './templates.ts';

/** The agreements that follow from an account and its roles, beside those that a requirement asks for. */

function accepted(agreementCode: string, note: string) {
  const preview = previewOf(agreementCode);
  // A code that the catalogue doesn't list counts as belonging to a role.
  const layer: string = findAgreementCatalogueEntry(agreementCode)?.layer ?? 'ROLE';
  return { agreementCode, label: preview.displayTitle, layer, status: 'ACTIVE', statusLabel: '已确认', note, preview };
}

function operatingItem(world: World, person: Person, family: AgreementFamily, signEndpoint: string) {
  // `canSign` holds without any agreement and also after a rejected or ended one. In the latter
  // case the item keeps the old status and offers a new signature beside it.
  const { agreement, canSign } = agreementSummary(world, person, family);
  // Notes may be absent, for instance after a request for termination has cleared them; the empty
  // fallback keeps "undefined" out of the sentence.
  const note = agreement
    ? `协议编号 ${agreement.agreementNo}。${agreement.adminNotes ?? ''}`
    : '签署并经平台审核通过后，经营入口才会开放。';
  const { code } = AGREEMENT_FAMILIES[family];
  // The later keys replace the status, label and preview set by `accepted`. Whoever can sign gets
  // the current text and the endpoint; everybody else gets the text they signed and the id of its
  // record.
  return {
    ...accepted(code, note),
    status: agreement?.status ?? 'READY_TO_SIGN',
    statusLabel: agreement ? operatingAgreementStatusLabel(agreement.status) : '待签署',
    ...(canSign
      ? { canSign, signEndpoint, preview: currentPreviewOf(world, code) }
      : { currentRecordId: agreement?.id, preview: agreement?.termsSnapshot }),
  };
}

function invitationItems(world: World, host: Person) {
  const invitations = openInvitationsFor(world, host.id);
  // An empty array adds nothing when the checklist spreads the result.
  if (invitations.length === 0) return [];
  // All invitations share one item, which states their number, and each has its own entry with its
  // own permitted steps.
  const item = {
    ...accepted('PRINCIPAL_HOST_BINDING', '先确认合作意向，平台批准后再正式签署；各方签齐并由平台执行后生效。'),
    // Under the retired code it would be filed away as history.
    agreementCode: 'HOST_BINDING_INVITATION',
    label: '主理人合作邀请',
    layer: 'RELATION',
    status: 'PENDING_REVIEW',
    statusLabel: `${invitations.length} 份邀请`,
    bindingInvitationActions: invitations.map((invitation) => {
      const { id, statusLabel, canFormalSign, termsSnapshot } = bindingInvitationView(world, invitation);
      // The three endpoints are this path plus the name of a step, spelled as in `BINDING_STEPS`.
      const path = `/host/binding-invitations/${id}`;
      return {
        id,
        statusLabel,
        principalName: `${termsSnapshot.principalName}（${termsSnapshot.villageName}）`,
        partnerName: host.profile.nickname,
        canAccept: mayTakeStep(invitation, 'accept'),
        acceptEndpoint: `${path}/accept`,
        canFormalSign,
        formalSignEndpoint: `${path}/formal-sign`,
        canReject: mayTakeStep(invitation, 'reject'),
        rejectEndpoint: `${path}/reject`,
      };
    }),
  };
  return [item];
}

export function agreementChecklistOf(world: World, person: Person) {
  // A condition that fails leaves `false` in the list, and the final filter removes exactly that
  // value. New conditions must therefore yield a boolean, not undefined or null.
  return [
    accepted('A01_USER_SERVICE', '注册账号时确认。'),
    accepted('A02_PRIVACY_POLICY', '注册账号时确认。'),
    person.isRealNameVerified && accepted('A03_IDENTITY_DATA_AUTH', '实名认证时单独授权。'),
    hasRole(person, 'ARTIST_BASIC') && accepted('A04_QUENLO_CONTENT_COOP', '申请Quenlo身份时确认。'),
    hasRole(person, 'PRINCIPAL') && accepted('A05_PRINCIPAL_CONTENT_MGMT', '申请主理人身份时确认。'),
    hasRole(person, 'SUPPLIER') && operatingItem(world, person, 'SUPPLIER', '/supplier/agreement/sign'),
    hasRole(person, 'ARTIST_HOST') && operatingItem(world, person, 'HOST', '/host/agreement/sign'),
    ...invitationItems(world, person),
  ].filter((item) => item !== false);
}

/** As the user's own record carries them: without texts and steps. */
export const agreementStatesOf = (world: World, person: Person): Fields[] =>
  agreementChecklistOf(world, person).map(({ agreementCode, label, layer, status, note }) => ({
    agreementCode,
    label,
    layer,
    status,
    note,
  }));
