/*
 * Decides what a supplier may do and where. Capabilities live in two places: the
 * supplierCapabilities list on the person, which is missing while the supplier is being migrated,
 * and the request records kept here. requestCapability and proposeSupplierTerritory file PENDING
 * records, and the grant, reject and decide functions settle them. grantsOf gathers what is
 * ACTIVE; once that is enough for isReadyForActivation, activateSupplier copies the granted
 * capabilities into the list, and from then on requireSupplier enforces it.
 */
import { randomUUID } from 'node:crypto';
import type { Context } from 'hono';
import { SUPPLIER_CAPABILITY } from '#core/session/operatingSystem.ts';
import { type Fields, invalid, notFound, Refusal } from '../../replies.ts';
import { CAPABILITY_REQUESTS, SUPPLIER_TERRITORIES } from '../../seed/governance/governance.ts';
import { byId, part, type World } from '../../world.ts';
import { type Person, peopleOf, personOf } from '../people/people.ts';
import { hasRole } from '../people/roles.ts';
import { requireUser } from '../people/sessions.ts';
import { operatorsOf } from '../published/operators.ts';
import { requireTerritoryCode, territoryNameOf } from './roleTerritories.ts';

type GrantStatus = 'PENDING' | 'ACTIVE' | 'SUSPENDED' | 'REVOKED';

/** A supplier's latest request for one capability. */
export interface CapabilityRequest {
  /**
   * The supplier's id and the capability code joined by a colon. waitingRequest finds a request by
   * this key, so a seeded record needs the same form.
   */
  id: string;
  supplierId: string;
  capabilityCode: string;
  status: GrantStatus;
  reason: string;
}

/** Where a supplier supplies, receives guests or fulfils. */
export interface SupplierTerritory {
  id: string;
  supplierId: string;
  territoryCode: string;
  /** Without one it holds for the whole business. */
  capabilityCode?: string;
  status: GrantStatus;
  reason: string;
}

export const capabilityRequestsOf = part(() => byId(CAPABILITY_REQUESTS));
export const supplierTerritoriesOf = part(() => byId(SUPPLIER_TERRITORIES));

const ownedBy = <T extends { supplierId: string }>(records: Map<string, T>, { id }: Person) =>
  [...records.values()].filter(({ supplierId }) => supplierId === id);

/** Who asks, if they supply. A supplier whose older data are still being migrated has every capability. */
export function requireSupplier(c: Context, world: World, capabilityCode?: string): Person {
  const person = requireUser(c, world);
  if (!hasRole(person, 'SUPPLIER')) throw new Refusal(403, 'FORBIDDEN', '当前账号没有供应商身份');
  // The comparison with false matters: a missing list gives undefined and lets the supplier
  // through, while an empty list gives false and refuses. Without a capabilityCode only the role
  // is checked.
  if (capabilityCode && person.supplierCapabilities?.includes(capabilityCode) === false) {
    throw new Refusal(403, 'CAPABILITY_REQUIRED', '总部尚未开通这项经营能力');
  }
  return person;
}

/** What is open, then what was asked for. */
export function capabilitiesView(world: World, supplier: Person) {
  // A request whose code is already open is left out below, so no capability shows twice. During
  // migration there is no list, and even granted capabilities come from their requests.
  const opened = supplier.supplierCapabilities ?? [];
  return [
    ...opened.map((capabilityCode) => ({ capabilityCode, status: 'ACTIVE', reason: '' })),
    ...ownedBy(capabilityRequestsOf(world), supplier)
      .filter(({ capabilityCode }) => !opened.includes(capabilityCode))
      .map(({ capabilityCode, status, reason }) => ({ capabilityCode, status, reason })),
  ];
}

export const territoriesView = (world: World, supplier: Person) =>
  ownedBy(supplierTerritoriesOf(world), supplier).map(({ id, territoryCode, capabilityCode, status, reason }) => ({
    id,
    territoryCode,
    territoryName: territoryNameOf(territoryCode),
    scopeType: 'PRIMARY',
    capabilityCode,
    status,
    reason,
  }));

export function supplierIdentityView(world: World, supplier: Person): Fields {
  const operator = operatorsOf(world).get(supplier.id);
  // Territories are those in force only, whereas capabilities also show pending and suspended
  // ones. An empty capability list counts as CURRENT, since only a missing one means migration.
  return {
    ...(operator && { displayName: operator.displayName ?? operator.companyName, entityType: 'ENTERPRISE' }),
    operatingStatus: 'ACTIVE',
    migrationState: supplier.supplierCapabilities ? 'CURRENT' : 'MIGRATION_PENDING',
    territories: grantsOf(world, supplier).territories,
    capabilities: capabilitiesView(world, supplier).filter(({ status }) => status !== 'REVOKED'),
  };
}

function requireCapabilityCode(code: string): void {
  if (!Object.values<string>(SUPPLIER_CAPABILITY).includes(code)) throw invalid('capabilityCode', '没有这项经营能力');
}

/**
 * What is suspended or revoked doesn't count, so it can be asked for again.
 */
const isLive = ({ status }: { status: string }) => status === 'PENDING' || status === 'ACTIVE';

export function requestCapability(world: World, supplier: Person, capabilityCode: string, reason: string): void {
  requireCapabilityCode(capabilityCode);
  if (capabilitiesView(world, supplier).some((known) => known.capabilityCode === capabilityCode && isLive(known))) {
    throw new Refusal(409, 'CAPABILITY_EXISTS', '该经营能力已开通或正在审核');
  }
  // The key is the same each time, so asking again after a refusal replaces the old request and
  // its reason.
  const id = `${supplier.id}:${capabilityCode}`;
  capabilityRequestsOf(world).set(id, { id, supplierId: supplier.id, capabilityCode, status: 'PENDING', reason });
}

/**
 * Returns the stored record itself, which callers settle by setting its status. A request that
 * doesn't exist gets the same conflict as one already settled.
 */
function waitingRequest(world: World, supplierId: string, capabilityCode: string): CapabilityRequest {
  const request = capabilityRequestsOf(world).get(`${supplierId}:${capabilityCode}`);
  if (request?.status !== 'PENDING') throw new Refusal(409, 'CAPABILITY_CONFLICT', '没有待审核的能力申请');
  return request;
}

export function grantCapability(world: World, supplierId: string, capabilityCode: string): void {
  // This throws unless the request is pending, so granting twice can't add the code to the list
  // twice.
  waitingRequest(world, supplierId, capabilityCode).status = 'ACTIVE';
  // During migration there is no list to add to; the grant then stays on the request until
  // activateSupplier collects it. Creating the list here would end the migration early and close
  // everything not yet granted.
  personOf(world, supplierId).supplierCapabilities?.push(capabilityCode);
}

export function rejectCapability(world: World, supplierId: string, capabilityCode: string): void {
  waitingRequest(world, supplierId, capabilityCode).status = 'REVOKED';
}

export function proposeSupplierTerritory(
  world: World,
  supplier: Person,
  proposal: Pick<SupplierTerritory, 'territoryCode' | 'capabilityCode' | 'reason'>,
): void {
  const { territoryCode, capabilityCode } = proposal;
  requireTerritoryCode(territoryCode);
  if (capabilityCode) requireCapabilityCode(capabilityCode);
  // Two claims without a capability match each other, but a claim for the whole business and one
  // for a single capability in the same city are separate.
  const isKnown = ownedBy(supplierTerritoriesOf(world), supplier).some(
    (known) => known.territoryCode === territoryCode && known.capabilityCode === capabilityCode && isLive(known),
  );
  if (isKnown) throw new Refusal(409, 'TERRITORY_EXISTS', '该经营地域已认定或正在审核');
  // Unlike a capability request, each proposal has an id of its own, so a revoked one is kept next
  // to its successor.
  const id = `supplier-territory-${randomUUID()}`;
  supplierTerritoriesOf(world).set(id, { ...proposal, id, supplierId: supplier.id, status: 'PENDING' });
}

export function decideSupplierTerritory(
  world: World,
  supplierId: string,
  id: string,
  verdict: 'ACTIVE' | 'REVOKED',
): SupplierTerritory {
  const territory = supplierTerritoriesOf(world).get(id);
  // The id has to belong to the supplier named in the call; otherwise it counts as not found.
  if (territory?.supplierId !== supplierId) throw notFound('经营地域申请不存在');
  if (territory.status !== 'PENDING') throw new Refusal(409, 'TERRITORY_CONFLICT', '该经营地域申请已处理');
  territory.status = verdict;
  return territory;
}

/** What headquarters has confirmed of a supplier. */
export const grantsOf = (world: World, supplier: Person) => ({
  capabilities: capabilitiesView(world, supplier).filter(({ status }) => status === 'ACTIVE'),
  territories: territoriesView(world, supplier).filter(({ status }) => status === 'ACTIVE'),
});

/** Without these, nobody could send what is sold or see what it brings in. */
const NEEDED_TO_SERVE = [SUPPLIER_CAPABILITY.FULFILLMENT, SUPPLIER_CAPABILITY.SETTLEMENT] as const;

/** Still being migrated, with something to sell, all that it takes to serve its buyers, and a territory. */
export function isReadyForActivation(world: World, supplier: Person): boolean {
  // A supplier who already has a list, even an empty one, is past migration and is never ready
  // again.
  if (!hasRole(supplier, 'SUPPLIER') || supplier.supplierCapabilities) return false;
  const { capabilities, territories } = grantsOf(world, supplier);
  const codes = new Set<string>(capabilities.map(({ capabilityCode }) => capabilityCode));
  const servesBuyers = NEEDED_TO_SERVE.every((code) => codes.has(code));
  // With both needed codes present, a size above 2 means at least one further capability, taken as
  // something to sell. Fulfilment and settlement alone give 2 and aren't enough; one more gives 3.
  // A territory has to be ACTIVE to count.
  return servesBuyers && codes.size > NEEDED_TO_SERVE.length && territories.length > 0;
}

/** Ends the migration: from now on only what was granted is open. */
export function activateSupplier(world: World, supplierId: string): void {
  const supplier = peopleOf(world).get(supplierId);
  if (!supplier) throw notFound('供应商不存在');
  if (!isReadyForActivation(world, supplier)) {
    throw new Refusal(409, 'NOT_READY', '该供应商已启用正式权限，或能力与经营地域尚未认定');
  }
  // Setting the list is what ends the migration, so a second call is refused as not ready.
  // Requests still pending aren't copied; grantCapability adds them to the list later.
  supplier.supplierCapabilities = grantsOf(world, supplier).capabilities.map(({ capabilityCode }) => capabilityCode);
}
