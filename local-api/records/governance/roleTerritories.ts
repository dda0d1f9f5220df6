/*
 * Keeps the main working city of performers and principals, from proposal to decision.
 * proposeRoleTerritory stores a record, confirmRoleTerritory lets the person concerned agree, and
 * decideRoleTerritory puts it in force or turns it down. Each step accepts only the status that
 * the step before it leaves, and changes the stored record in place.
 */
import { randomUUID } from 'node:crypto';
import { type Fields, invalid, notFound, Refusal } from '../../replies.ts';
import { ROLE_TERRITORIES } from '../../seed/governance/governance.ts';
import { byId, part, type World } from '../../world.ts';
import type { Person } from '../people/people.ts';
import { findRegion } from '../regions.ts';

/** Where a performer or principal mainly works: proposed by somebody, confirmed by them, decided by headquarters. */
export interface RoleTerritory {
  id: string;
  personId: string;
  roleCode: 'ARTIST_BASIC' | 'PRINCIPAL';
  territoryCode: string;
  /**
   * Moves from PROPOSED to USER_CONFIRMED, then to ACTIVE or REVOKED. An ACTIVE one becomes
   * REVOKED when another takes its place.
   */
  status: 'PROPOSED' | 'USER_CONFIRMED' | 'ACTIVE' | 'REVOKED';
  evidence: string;
  proposedById?: string;
}

export const roleTerritoriesOf = part(() => byId(ROLE_TERRITORIES));

/**
 * Includes revoked ones, so callers check the status themselves.
 */
export const roleTerritoriesHeldBy = (world: World, personId: string) =>
  [...roleTerritoriesOf(world).values()].filter((territory) => territory.personId === personId);

/**
 * Empty for a code that findRegion doesn't know, so views still work with it.
 */
export function territoryNameOf(territoryCode: string): string {
  const region = findRegion(territoryCode);
  return region ? `${region.provinceName} · ${region.cityName}` : '';
}

export function requireTerritoryCode(territoryCode: string): string {
  if (!findRegion(territoryCode)) throw invalid('territoryCode', '请选择有效的城市');
  return territoryCode;
}

export function proposeRoleTerritory(world: World, proposal: Omit<RoleTerritory, 'id' | 'status'>): RoleTerritory {
  const { personId, roleCode, territoryCode } = proposal;
  requireTerritoryCode(territoryCode);
  // A revoked record doesn't block a new proposal, which gets a record of its own. The same city
  // for the other role isn't a duplicate.
  const isKnown = roleTerritoriesHeldBy(world, personId).some(
    (known) => known.roleCode === roleCode && known.territoryCode === territoryCode && known.status !== 'REVOKED',
  );
  if (isKnown) throw new Refusal(409, 'TERRITORY_EXISTS', '该地域已在确认中或已认定');
  const territory: RoleTerritory = { ...proposal, id: `role-territory-${randomUUID()}`, status: 'PROPOSED' };
  roleTerritoriesOf(world).set(territory.id, territory);
  return territory;
}

export function confirmRoleTerritory(world: World, person: Person, id: string): RoleTerritory {
  const territory = roleTerritoriesOf(world).get(id);
  // An unknown id and somebody else's proposal get the same answer, so the reply doesn't tell
  // whether the id exists.
  if (territory?.personId !== person.id) throw notFound('地域建议不存在');
  if (territory.status !== 'PROPOSED') throw new Refusal(409, 'TERRITORY_CONFLICT', '该地域建议已处理');
  territory.status = 'USER_CONFIRMED';
  return territory;
}

/** Headquarters' decision. A role has one main territory, so a new one takes the place of the one before. */
export function decideRoleTerritory(world: World, id: string, verdict: 'ACTIVE' | 'REVOKED'): RoleTerritory {
  const territory = roleTerritoriesOf(world).get(id);
  if (!territory) throw notFound('地域建议不存在');
  if (territory.status !== 'USER_CONFIRMED')
    throw new Refusal(409, 'TERRITORY_CONFLICT', '该地域未经本人确认，或已处理');
  if (verdict === 'ACTIVE') {
    // Runs before the new status is set: the territory is still USER_CONFIRMED here, so the loop
    // can't revoke it. If city A is ACTIVE for PRINCIPAL and B is approved for PRINCIPAL, A is
    // revoked, while an ACTIVE city for ARTIST_BASIC stays.
    for (const held of roleTerritoriesHeldBy(world, territory.personId)) {
      if (held.roleCode === territory.roleCode && held.status === 'ACTIVE') held.status = 'REVOKED';
    }
  }
  territory.status = verdict;
  return territory;
}

/**
 * Leaves out whose territory it is; governanceQueue adds the person beside it.
 */
export const roleTerritoryView = ({ id, roleCode, territoryCode, status, evidence }: RoleTerritory): Fields => ({
  id,
  roleCode,
  territoryCode,
  territoryName: territoryNameOf(territoryCode),
  scopeType: 'PRIMARY_OPERATION',
  status,
  evidence,
});
