/*
 * Turns agreements into the rows that headquarters reads, computed at each call and never stored.
 * The rows have three sources: operating agreements are copied with their party added, role
 * agreements are derived from the people who hold or held a role, and binding agreements come from
 * effective invitations. The latter two have no agreement number of their own, so `numberOf`
 * composes one.
 */
import { dayInChina } from '#core/calendarDay.ts';
import type { Fields } from '../../replies.ts';
import { PRINCIPAL_VILLAGES } from '../../seed/agreements/operatingAgreements.ts';
import type { World } from '../../world.ts';
import { personLine } from '../governance/audit.ts';
import { openOrdersOf } from '../orders/fulfilment.ts';
import { type Person, peopleOf, personOf } from '../people/people.ts';
import { hasRole, type Role } from '../people/roles.ts';
import { supplierProfileView } from '../published/operators.ts';
import { bindingInvitationView, effectiveBindingsOf } from './bindingInvitations.ts';
import { type AgreementFamily, type OperatingAgreement, operatingAgreementsOf } from './operatingAgreements.ts';
import { previewOf } from './templates.ts';

/** Signed agreements as headquarters keeps them. */

function partyOf(world: World, { family, holderId, agreementNo }: OperatingAgreement): Fields {
  // Each family names its party under a different key. What remains after supplier and host is the
  // principal, whose agreement number is repeated as the contract number.
  if (family === 'SUPPLIER') return { supplier: supplierProfileView(world, holderId) };
  const holder = personLine(world, holderId);
  if (family === 'HOST') return { hostUser: holder, territoryCode: personOf(world, holderId).profile.territoryCode };
  return { principalUser: holder, contractNo: agreementNo, village: { name: PRINCIPAL_VILLAGES[holderId] } };
}

function mirrorOf(world: World, agreement: OperatingAgreement) {
  // The default falls back from the end to the review to the signature, and can do so only because
  // those three are unpacked before it. `signedAt` is required, so the sort in `operatingMirrors`
  // finds a string in every row.
  const { terminatedAt, reviewedAt, signedAt, updatedAt = terminatedAt ?? reviewedAt ?? signedAt } = agreement;
  // Counts the holder's open orders as a whole, not those under this one agreement.
  const openOrderCount = openOrdersOf(world, personOf(world, agreement.holderId)).length;
  // `updatedAt` has to follow the spread, or the record's own undefined value could replace the
  // one worked out above.
  return { ...agreement, ...partyOf(world, agreement), updatedAt, openOrderCount };
}

/** The latest movement first. */
export const operatingMirrors = (world: World, family: AgreementFamily) =>
  operatingAgreementsOf(world)
    .filter((agreement) => agreement.family === family)
    .map((agreement) => mirrorOf(world, agreement))
    .sort((a, b) => b.updatedAt.localeCompare(a.updatedAt));

/**
 * The serial is the position in the list plus one, padded to four digits: index 0 ends in 0001 and
 * index 41 in 0042. It thus depends on the order and the filter of the list that is passed in.
 */
const numberOf = (prefix: string, at: string, index: number) =>
  `${prefix}-${dayInChina(at).replaceAll('-', '')}-${String(index + 1).padStart(4, '0')}`;

/** Some agreements come with a role and end with it. */
function roleMirrors(world: World, role: Role, code: string, prefix: string, facts: (holder: Person) => Fields) {
  // The template's own snapshot is taken off, so the rest can serve as the snapshot without
  // holding another one inside.
  const { termsSnapshot, ...template } = previewOf(code);
  // Any recorded state of the role is enough, an ended one included. `hasRole` then tells the two
  // apart, so former holders stay listed as TERMINATED.
  return [...peopleOf(world).values()]
    .filter(({ roles }) => roles[role])
    .map((holder, index) => ({
      id: `agreement-${prefix}-${holder.id}`,
      status: hasRole(holder, role) ? 'ACTIVE' : 'TERMINATED',
      agreementNo: numberOf(prefix, holder.createdAt, index),
      version: 1,
      signedAt: holder.createdAt,
      termsSnapshot: { ...template, territoryCode: holder.profile.territoryCode },
      ...facts(holder),
    }));
}

export const artistMirrors = (world: World) =>
  roleMirrors(world, 'ARTIST_BASIC', 'A04_QUENLO_CONTENT_COOP', 'SQ', ({ id }) => ({
    artistUser: personLine(world, id),
  }));

export const distributionMirrors = (world: World) =>
  roleMirrors(world, 'PRINCIPAL', 'A05_PRINCIPAL_CONTENT_MGMT', 'FX', ({ id }) => ({
    principalUser: personLine(world, id),
  }));

/**
 * The number takes its day from the invitation's creation, while `signedAt` is the moment of the
 * host's formal signature.
 */
export const bindingMirrors = (world: World) =>
  effectiveBindingsOf(world).map((binding, index) => ({
    id: binding.id,
    status: 'ACTIVE',
    agreementNo: numberOf('BA', binding.createdAt, index),
    version: 1,
    signedAt: binding.hostSignedAt,
    principalUser: personLine(world, binding.principalId),
    hostUser: personLine(world, binding.hostId),
    village: { name: binding.villageName },
    termsSnapshot: bindingInvitationView(world, binding).termsSnapshot,
    agreementTemplate: { templateVersion: previewOf('PRINCIPAL_HOST_BINDING').templateVersion },
  }));
