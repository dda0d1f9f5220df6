/*
 * Builds a profile page from two sources that share one id, a creator and an account, of which
 * either is enough. The creator's portrait is laid down first and the account's public members are
 * spread over it, so a person's own changes win. Works are picked by their creator's id and sorted
 * into the page's lists by kind.
 */
import type { Hono } from 'hono';
import { notFound, reply } from '../replies.ts';
import type { World } from '../world.ts';
import { findAccount, requireUser, visitor } from './accounts.ts';
import { findCreator, selfPortrait } from './creators.ts';
import { presentWork, worksOf } from './works.ts';

/**
 * Of an account's record, only members named here reach the reply, so a new member stays private
 * until it is added.
 */
const PUBLIC_MEMBERS = ['nickname', 'avatar', 'backgroundImage', 'locationLabel', 'territoryCode', 'signature', 'bio'];

export function addProfileRoutes(api: Hono, world: World) {
  api.get('/profiles/:id', (c) => {
    const viewer = visitor(c, world);
    const id = c.req.param('id') === 'me' ? requireUser(c, world).id : c.req.param('id');
    const creator = findCreator(id);
    const account = findAccount(world, id);
    if (!creator && !account) throw notFound('人物不存在');
    // What somebody changed about themselves since stands on their account.
    const current = Object.entries(account?.record ?? {}).filter(([name]) => PUBLIC_MEMBERS.includes(name));

    const works = [...worksOf(world).values()].filter((work) => work.creator.id === id);
    // Work of a kind that isn't asked for below appears in no list.
    const itemsOf = (kind: string) =>
      works.filter((work) => work.kind === kind).map((work) => presentWork(world, work, viewer));
    return reply(c, {
      profile: {
        id,
        ...(creator && {
          ...selfPortrait(creator),
          location: creator.place,
          isArtist: true,
          roles: creator.roles,
          ethnicityLabel: creator.ethnicity ?? '',
          ethnicCommunityLabel: creator.community ?? '',
        }),
        ...Object.fromEntries(current),
      },
      videos: { blockbusters: itemsOf('landscape'), vlogs: itemsOf('portrait') },
      stories: itemsOf('story'),
      travelPage: [],
      performancePage: [],
      showcase: [],
    });
  });
}
