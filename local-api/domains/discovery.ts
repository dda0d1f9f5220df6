/*
 * Answers where creators are and who matches a search, reading the seeded CREATORS for both.
 * IDENTITY_GROUPS ties the two routes together: it turns a creator's roles into the groups that
 * cities count and searches filter by. Works matter only for telling whether a city has some.
 */
import type { Hono } from 'hono';
import { avatarOf } from '../pictures/addresses.ts';
import { invalid, reply } from '../replies.ts';
import { CREATORS, type Creator, type CreatorRole } from '../seed/creators.ts';
import type { World } from '../world.ts';
import { regionOf } from './regions.ts';
import { worksOf } from './works.ts';

const IDENTITY_GROUPS: Record<CreatorRole, { group: string; label: string }> = {
  ARTIST_BASIC: { group: 'QUENLOZHE', label: 'Quenlo' },
  ARTIST_HOST: { group: 'HOST', label: 'Tavrin' },
  PRINCIPAL: { group: 'PRINCIPAL', label: '主理人' },
};

const groupsOf = ({ roles }: Creator) => roles.map((role) => IDENTITY_GROUPS[role].group);

export function addDiscoveryRoutes(api: Hono, world: World) {
  api.get('/discovery/lit-cities', (c) => {
    // The Set keeps first appearances, so cities come in the order in which CREATORS first names
    // them, and a city without creators is not listed.
    const cityCodes = [...new Set(CREATORS.map(({ cityCode }) => cityCode))];
    const works = [...worksOf(world).values()];
    return reply(c, {
      cities: cityCodes.map((cityCode) => {
        const { provinceCode, provinceName, shortName } = regionOf(cityCode);
        const creators = CREATORS.filter((creator) => creator.cityCode === cityCode);
        // Counts people per group, not roles. Someone who is both host and principal counts in
        // both groups but once in creatorCount, so roleCounts can add up to more.
        const countOf = (group: string) => creators.filter((creator) => groupsOf(creator).includes(group)).length;
        return {
          provinceCode,
          provinceName,
          cityCode,
          cityName: shortName,
          roleCounts: { QUENLOZHE: countOf('QUENLOZHE'), HOST: countOf('HOST'), PRINCIPAL: countOf('PRINCIPAL') },
          creatorCount: creators.length,
          hasPublicWorks: works.some(({ creator }) => creator.cityCode === cityCode),
        };
      }),
    });
  });

  api.get('/discovery/search', (c) => {
    const { identityScope, identityGroup, provinceCode, cityCode } = c.req.query();
    // identityScope bounds what may be asked for and identityGroup picks one group within it. With
    // the scope 'HOST,PRINCIPAL', the group HOST searches hosts only, while QUENLOZHE is refused.
    // Without either, all groups are wanted.
    const scope = identityScope ? identityScope.split(',') : Object.values(IDENTITY_GROUPS).map(({ group }) => group);
    if (identityGroup && !scope.includes(identityGroup)) throw invalid('identityGroup', '没有这个身份');
    const wanted = identityGroup ? [identityGroup] : scope;
    const people = CREATORS.filter(
      (creator) =>
        groupsOf(creator).some((group) => wanted.includes(group)) &&
        (!provinceCode || regionOf(creator.cityCode).provinceCode === provinceCode) &&
        (!cityCode || creator.cityCode === cityCode),
    );
    return reply(c, {
      profiles: people.map((creator) => ({
        id: creator.id,
        name: creator.name,
        avatar: avatarOf(creator.id),
        roles: creator.roles,
        roleLabels: creator.roles.map((role) => IDENTITY_GROUPS[role].label),
        locationLabel: creator.place,
        territoryName: regionOf(creator.cityCode).cityName,
        defaultTab: creator.roles.includes('ARTIST_HOST') ? 'tours' : '',
      })),
    });
  });
}
