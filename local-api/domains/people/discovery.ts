/*
 * Answers two public look-ups over the same pool of people: the places where creators live, and
 * the profiles that match a group and a place. Both narrow the world's people to those who are
 * public and hold a creator role in a wanted group, and then match them to a place with livesIn.
 * Neither route changes the world, and each request works its answer out afresh.
 */
import type { Hono } from 'hono';
import { homeRegionOf, isPublicPerson, livesIn, type Person, peopleOf } from '../../records/people/people.ts';
import { CREATOR_ROLES, creatorRolesOf } from '../../records/people/roles.ts';
import { searchView } from '../../records/people/views.ts';
import { publicWorks } from '../../records/works/works.ts';
import { invalid, reply } from '../../replies.ts';
import type { World } from '../../world.ts';

/**
 * One entry per role, so a group that two roles share stands here twice; as keys of roleCounts
 * such repeats fall together.
 */
const GROUPS = Object.values(CREATOR_ROLES).map(({ group }) => group);

/** Those that the public may find under one of the groups. */
const inGroups = (people: Iterable<Person>, groups: string[]) =>
  [...people].filter(
    (person) =>
      isPublicPerson(person) && creatorRolesOf(person).some((role) => groups.includes(CREATOR_ROLES[role].group)),
  );

export function addDiscoveryRoutes(api: Hono, world: World) {
  api.get('/discovery/lit-cities', (c) => {
    const creators = inGroups(peopleOf(world).values(), GROUPS);
    const authorIds = new Set(publicWorks(world).map(({ authorId }) => authorId));
    // A creator without a home region adds nothing, as flatMap drops the empty array. The Set
    // compares objects by identity, so a city comes out once as long as homeRegionOf hands out the
    // same object for it.
    const regions = new Set(creators.flatMap((creator) => homeRegionOf(creator) ?? []));
    return reply(c, {
      cities: [...regions].map(({ provinceCode, provinceName, cityCode, shortName }) => {
        const locals = creators.filter((creator) => livesIn(creator, provinceCode, cityCode));
        // Somebody with roles in two groups counts in both roleCounts but once in creatorCount, so
        // the counts may add up to more than the total.
        return {
          provinceCode,
          provinceName,
          cityCode,
          cityName: shortName,
          roleCounts: Object.fromEntries(GROUPS.map((group) => [group, inGroups(locals, [group]).length])),
          creatorCount: locals.length,
          hasPublicWorks: locals.some(({ id }) => authorIds.has(id)),
        };
      }),
    });
  });

  api.get('/discovery/search', (c) => {
    const { identityScope, identityGroup, provinceCode, cityCode } = c.req.query();
    const scope = identityScope ? identityScope.split(',') : GROUPS;
    // The group can only narrow the scope: with a scope of "a,b", the group "b" leaves b alone and
    // "c" is refused.
    if (identityGroup && !scope.includes(identityGroup)) throw invalid('identityGroup', '没有这个身份');
    const creators = inGroups(peopleOf(world).values(), identityGroup ? [identityGroup] : scope);
    return reply(c, { profiles: creators.filter((person) => livesIn(person, provinceCode, cityCode)).map(searchView) });
  });
}
