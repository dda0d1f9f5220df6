/*
 * Puts together what headquarters reads about cities, hosts, principals and suppliers. Each view
 * is worked out from the world's records when it is asked for, and nothing is stored or changed
 * here. Most lists start from holdersOf, which keeps public people who hold a role, and then join
 * in bindings, stays or territories. governanceQueue gathers the decisions that are due, picking
 * the statuses that the deciding functions for territories and capabilities accept.
 */
import type { Fields } from '../../replies.ts';
import type { World } from '../../world.ts';
import { bindingInvitationsOf, effectiveBindingOf } from '../agreements/bindingInvitations.ts';
import { isPublicPerson, type Person, peopleOf } from '../people/people.ts';
import { creatorRolesOf, hasRole, type Role } from '../people/roles.ts';
import { supplierProfileView } from '../published/operators.ts';
import { stayOfHost } from '../stays/stays.ts';
import { personLine } from './audit.ts';
import { roleTerritoriesOf, roleTerritoryView, territoryNameOf } from './roleTerritories.ts';
import {
  capabilityRequestsOf,
  grantsOf,
  isReadyForActivation,
  supplierTerritoriesOf,
  territoriesView,
} from './suppliers.ts';

/**
 * Only reported as the target next to the number bound; nothing here stops a village from having
 * more or fewer.
 */
const HOSTS_OF_A_VILLAGE = 5;

const activePeople = (world: World) => [...peopleOf(world).values()].filter(isPublicPerson);

/**
 * Someone who holds the role but isn't a public person is left out of each list built on this.
 */
export const holdersOf = (world: World, role: Role) => activePeople(world).filter((person) => hasRole(person, role));

const contactOf = (world: World, { id, profile }: Person) => ({
  ...personLine(world, id),
  territoryCode: profile.territoryCode,
});

/** A city is active once a creator lives or somebody is confirmed to work there; until then it is only proposed. */
export function territoryLibrary(world: World) {
  // Claims are taken in whatever status, so a city whose only claim is PENDING or REVOKED is still
  // listed, as INACTIVE.
  const claims = [...roleTerritoriesOf(world).values(), ...supplierTerritoriesOf(world).values()];
  const creators = activePeople(world).filter((person) => creatorRolesOf(person).length > 0);
  // The empty array makes flatMap drop creators without a territory code. The set lets a city with
  // two creators and an ACTIVE claim count once.
  const active = new Set([
    ...creators.flatMap(({ profile }) => profile.territoryCode ?? []),
    ...claims.filter(({ status }) => status === 'ACTIVE').map(({ territoryCode }) => territoryCode),
  ]);
  return [...new Set([...active, ...claims.map(({ territoryCode }) => territoryCode)])].sort().map((code) => ({
    code,
    name: territoryNameOf(code),
    level: 'CITY',
    status: active.has(code) ? 'ACTIVE' : 'INACTIVE',
  }));
}

/** Hosts whom no principal has bound yet. What they offer is read from their stay. */
export const hostMatchPool = (world: World): Fields[] =>
  holdersOf(world, 'ARTIST_HOST')
    .filter(({ id }) => !effectiveBindingOf(world, id))
    .map((host) => {
      // A host without a stay stays in the pool with these capabilities undefined. For dining, the
      // room facts are searched before the hosting boundary, and the first text that mentions a
      // meal is taken.
      const facts = stayOfHost(world, host.id)?.facts;
      return {
        user: contactOf(world, host),
        hostProfile: {
          id: host.id,
          status: 'WAITING_MATCH',
          hostingCapability: facts?.summary,
          diningCapability: facts && [...facts.roomFacts, facts.hostingBoundary].find((fact) => /[餐饭]/.test(fact)),
          activityCapability: facts?.folkArtLabel,
          storyCapability: host.profile.bio,
        },
      };
    });

/** Invitations that are neither in force nor turned down. */
export const pendingMatches = (world: World) =>
  bindingInvitationsOf(world).filter(({ status }) => status.includes('PENDING'));

export const principalRecruitingPool = (world: World): Fields[] =>
  holdersOf(world, 'PRINCIPAL').map((principal) => {
    // Each effective invitation counts as one bound host, and the first one gives the village its
    // name. With 3 of them the view reads 3 of 5; with none, village is undefined.
    const bound = bindingInvitationsOf(world).filter(
      ({ principalId, status }) => principalId === principal.id && status === 'EFFECTIVE',
    );
    return {
      user: contactOf(world, principal),
      principalProfile: { id: principal.id, status: 'RECRUITING_HOSTS', routeDesignCapability: principal.profile.bio },
      village: bound[0] && {
        name: bound[0].villageName,
        boundHostsCount: bound.length,
        requiredHostCount: HOSTS_OF_A_VILLAGE,
      },
    };
  });

export function governanceQueue(world: World): Fields {
  const supplierOf = (id: string) => ({ ...supplierProfileView(world, id), user: personLine(world, id) });
  const ownerOf = (id: string) => ({ supplierProfileId: id, supplier: supplierOf(id) });
  // Capability and territory requests are shown only while their supplier is in this list, so
  // those of someone who has lost the role drop out of the queue although their records remain.
  const suppliers = holdersOf(world, 'SUPPLIER');
  // Role territories enter the queue once the person has confirmed them, which is the one status
  // that decideRoleTerritory takes. In the activation list, id is set after supplierOf is spread,
  // so it is the person's id, the one that activateSupplier looks up.
  return {
    roleTerritories: [...roleTerritoriesOf(world).values()]
      .filter(({ status }) => status === 'USER_CONFIRMED')
      .map((territory) => ({ ...roleTerritoryView(territory), user: personLine(world, territory.personId) })),
    supplierCapabilities: [...capabilityRequestsOf(world).values()]
      .filter(({ status, supplierId }) => status === 'PENDING' && suppliers.some(({ id }) => id === supplierId))
      .map(({ supplierId, ...request }) => ({ ...request, ...ownerOf(supplierId) })),
    supplierTerritories: suppliers.flatMap((supplier) =>
      territoriesView(world, supplier)
        .filter(({ status }) => status === 'PENDING')
        .map((territory) => ({ ...territory, ...ownerOf(supplier.id) })),
    ),
    supplierActivationReady: suppliers
      .filter((supplier) => isReadyForActivation(world, supplier))
      .map((supplier) => ({ ...supplierOf(supplier.id), id: supplier.id, ...grantsOf(world, supplier) })),
  };
}
