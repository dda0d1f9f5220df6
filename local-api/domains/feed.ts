/*
 * Builds the home feed one page at a time: it filters the works, arranges them, cuts out a page
 * and sorts that page into three lists by kind. The order depends on the seed, which is sent back
 * with the page; a client has to return it, or the next page is cut from a different order.
 */
import { createHash, randomUUID } from 'node:crypto';
import type { Hono } from 'hono';
import { reply } from '../replies.ts';
import { FEED_ORDER } from '../seed/feedOrder.ts';
import type { World } from '../world.ts';
import { visitor } from './accounts.ts';
import { regionOf } from './regions.ts';
import { hasBlocked } from './social.ts';
import { presentWork, type Work, worksOf } from './works.ts';

/** The curated works first, then the others in an order that the seed keeps through all pages. */
function arrange(works: Work[], seed: string): Work[] {
  const places = new Map(works.map(({ id }) => [id, createHash('sha1').update(`${seed}:${id}`).digest('hex')]));
  const placeOf = ({ id }: Work) => {
    const position = FEED_ORDER.indexOf(id);
    // Keys are compared as text. Padding puts '0002' before '0010', and '~' sorts after the
    // digits, so works outside FEED_ORDER follow the curated ones.
    return position < 0 ? `~${places.get(id)}` : String(position).padStart(4, '0');
  };
  return works.toSorted((a, b) => (placeOf(a) < placeOf(b) ? -1 : 1));
}

/**
 * Missing, unreadable and zero values take the fallback, while negatives rise to 1. For a highest
 * of 100, '2.7' gives 2 and '500' gives 100.
 */
const numberWithin = (value: string | undefined, fallback: number, highest: number) =>
  Math.min(highest, Math.max(1, Math.floor(Number(value)) || fallback));

export function addFeedRoutes(api: Hono, world: World) {
  api.get('/feed/home', (c) => {
    const viewer = visitor(c, world);
    const { filter = '', provinceCode, cityCode, seed = randomUUID(), ...paging } = c.req.query();
    const page = numberWithin(paging.page, 1, 10_000);
    const limit = numberWithin(paging.limit, FEED_ORDER.length, 100);
    const works = [...worksOf(world).values()].filter(
      ({ creator, item }) =>
        [item.title, item.author, item.location, item.region, item.authorEthnicityLabel].join(' ').includes(filter) &&
        (!cityCode || creator.cityCode === cityCode) &&
        (!provinceCode || regionOf(creator.cityCode).provinceCode === provinceCode) &&
        !hasBlocked(world, viewer, creator.id),
    );
    // The page is cut before the split by kind, so limit covers the three lists together and one
    // of them may be empty.
    const shown = arrange(works, seed).slice((page - 1) * limit, page * limit);
    const itemsOf = (kind: Work['kind']) =>
      shown.filter((work) => work.kind === kind).map((work) => presentWork(world, work, viewer));
    return reply(c, {
      blockbusters: itemsOf('landscape'),
      vlogs: itemsOf('portrait'),
      stories: itemsOf('story'),
      pagination: { page, limit, seed, hasNextPage: page * limit < works.length, total: works.length },
    });
  });
}
