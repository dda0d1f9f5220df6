/*
 * Works out the console's figures and its review queue from the world's records on each request,
 * with no counter to keep in step. Both routes only read. They draw on the same sources,
 * `waitingWorks` among them, as the decision routes do, so a decided work drops out of the figures
 * and the queue together.
 */
import type { Hono } from 'hono';
import { queuedApplicationsView, waitingApplications } from '../../records/applications/queue.ts';
import { holdersOf, pendingMatches, territoryLibrary } from '../../records/governance/cluster.ts';
import { peopleOf } from '../../records/people/people.ts';
import { waitingWorks } from '../../records/works/review.ts';
import { reviewView } from '../../records/works/reviewView.ts';
import { publicWorks } from '../../records/works/works.ts';
import { reply } from '../../replies.ts';
import type { World } from '../../world.ts';

/** What the administration console keeps fresh: the platform's figures and the review queue. */
export function addDashboardRoutes(api: Hono, world: World) {
  api.get('/admin/dashboard', (c) => {
    // Deleted accounts are left out here, banned ones are not. Of ten people with one deleted and
    // two banned, `usersCount` is 9 and `bannedUsersCount` 2.
    const people = [...peopleOf(world).values()].filter(({ accountStatus }) => accountStatus !== 'DELETED');
    // `terminatedCooperationsCount` counts roles, not people: someone with two terminated roles
    // adds two. The four holder counts come from `holdersOf` for each role, so they need not add
    // up to the number of users.
    return reply(c, {
      usersCount: people.length,
      activeVideos: publicWorks(world).length,
      pendingVideos: waitingWorks(world).length,
      pendingApplications: waitingApplications(world).length,
      bannedUsersCount: people.filter(({ accountStatus }) => accountStatus === 'BANNED').length,
      terminatedCooperationsCount: people
        .flatMap(({ roles }) => Object.values(roles))
        .filter((state) => state === 'TERMINATED').length,
      artistsCount: holdersOf(world, 'ARTIST_BASIC').length,
      sellersCount: holdersOf(world, 'SUPPLIER').length,
      hostsCount: holdersOf(world, 'ARTIST_HOST').length,
      principalsCount: holdersOf(world, 'PRINCIPAL').length,
      pendingMatchProposals: pendingMatches(world).length,
      activeTerritories: territoryLibrary(world).filter(({ status }) => status === 'ACTIVE').length,
    });
  });

  api.get('/admin/review-queue', (c) =>
    reply(c, {
      applications: queuedApplicationsView(world),
      videos: waitingWorks(world).map((work) => reviewView(world, work)),
    }),
  );
}
