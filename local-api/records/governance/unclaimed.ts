/*
 * Finds the people and pool entries that a governance batch may act on, and shapes them for the
 * replies. Nothing is kept between calls: candidates and unclaimed assets are filtered anew from
 * the world's records, so a changed role or owner shows in the next view. An asset counts as
 * unclaimed while its supplier is the custodian, and a handover ends that by writing the owner on
 * the record itself.
 */
import type { Fields } from '../../replies.ts';
import { CUSTODIAN_ID, ORPHANED_TRAVEL_PRODUCTS } from '../../seed/governance/unclaimed.ts';
import type { World } from '../../world.ts';
import { isRoute, isStay, type PoolEntry, poolEntries, supplierIdOf } from '../listings/pool.ts';
import { isPublicPerson, type Person, peopleOf, personOf } from '../people/people.ts';
import { activeRolesOf, grantedRolesOf, hasRole } from '../people/roles.ts';
import { operatorsOf } from '../published/operators.ts';
import { worksOf } from '../works/works.ts';

/** Who and what a governance batch can be about. */

/** A role that was ended is restored in the user's file, not granted anew. */
export const artistCandidates = (world: World) =>
  [...peopleOf(world).values()].filter(
    (person) => isPublicPerson(person) && person.isRealNameVerified && !grantedRolesOf(person).includes('ARTIST_BASIC'),
  );

export const unclaimedAssets = (world: World) =>
  poolEntries(world).filter((entry) => supplierIdOf(entry) === CUSTODIAN_ID);

/**
 * Goods and shows share `PRODUCT`, and `candidatesView` groups by these same three values.
 */
export function assetTypeOf(entry: PoolEntry) {
  if (isStay(entry)) return 'HABITAT_PROPERTY';
  return isRoute(entry) ? 'TRAVEL_ROUTE' : 'PRODUCT';
}

/**
 * Writes the very field that `supplierIdOf` reads for each kind; if the two disagreed, the entry
 * would stay among the unclaimed. The status is left as it is.
 */
export function handOver(entry: PoolEntry, supplierId: string): void {
  if (isStay(entry)) entry.hostId = supplierId;
  else if (isRoute(entry)) entry.principalId = supplierId;
  else entry.supplierId = supplierId;
}

export const supplierViews = (world: World) =>
  [...operatorsOf(world).values()].map(({ id, companyName, displayName = companyName }) => {
    const person = personOf(world, id);
    // An operator who misses one of the three conditions is still listed, as `PENDING` and not
    // assignable.
    const isEligible = isPublicPerson(person) && hasRole(person, 'SUPPLIER') && Boolean(person.supplierCapabilities);
    return { id, displayName, operatingStatus: isEligible ? 'ACTIVE' : 'PENDING', eligibleForAssignment: isEligible };
  });

export const userSnapshot = (person: Person) => ({
  phone: person.phone,
  realName: person.identity?.realName,
  nickname: person.profile.nickname,
  roles: ['TOURIST', ...activeRolesOf(person)],
});

export function assetSnapshot(entry: PoolEntry): Fields {
  const named = { name: entry.intake?.name };
  if (isStay(entry)) return { habitat: named };
  return isRoute(entry) ? { travelRoute: { product: named } } : { product: named };
}

function candidateView(world: World, person: Person): Fields {
  const works = [...worksOf(world).values()].filter(({ authorId }) => authorId === person.id);
  // Whatever isn't a video counts as an image story: of 5 works with 2 videos, 3 remain.
  const videoCount = works.filter(({ content }) => content.contentKind === 'VIDEO').length;
  const { id, createdAt } = person;
  return { id, createdAt, ...userSnapshot(person), videoCount, imageStoryCount: works.length - videoCount };
}

const assetView = (entry: PoolEntry): Fields => ({
  id: entry.id,
  name: entry.intake?.name,
  ...(isStay(entry) ? { commerceStatus: entry.commerceStatus } : { status: entry.status }),
  ...entry.formerKeepers,
});

export function candidatesView(world: World): Fields {
  const ofType = (type: ReturnType<typeof assetTypeOf>) =>
    unclaimedAssets(world)
      .filter((entry) => assetTypeOf(entry) === type)
      .map(assetView);
  // Dates are compared as text, newest first. The sort works on the fresh array that the filter
  // made, so the records keep their order.
  return {
    artistCandidates: artistCandidates(world)
      .sort((one, other) => other.createdAt.localeCompare(one.createdAt))
      .map((person) => candidateView(world, person)),
    suppliers: supplierViews(world),
    unassignedAssets: {
      products: ofType('PRODUCT'),
      habitats: ofType('HABITAT_PROPERTY'),
      travelRoutes: ofType('TRAVEL_ROUTE'),
    },
    blockedAssets: { orphanedTravelProducts: ORPHANED_TRAVEL_PRODUCTS },
  };
}
