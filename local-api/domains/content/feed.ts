/*
 * Serves the home feed in pages: it filters the public works by text, place and the viewer's
 * blocks, arranges them by seed and cuts out one page. The seed goes back with the answer, and a
 * client must send it again for the next page; otherwise a new order is drawn and works may repeat
 * or be missed.
 */
import { createHash, randomUUID } from 'node:crypto';
import type { Hono } from 'hono';
import { livesIn, personOf } from '../../records/people/people.ts';
import { visitor } from '../../records/people/sessions.ts';
import { hasBlocked } from '../../records/social/blocks.ts';
import { workLists, workView } from '../../records/works/views.ts';
import { publicWorks, type Work } from '../../records/works/works.ts';
import { type Fields, reply } from '../../replies.ts';
import type { World } from '../../world.ts';

const PAGE_SIZE = 30;

/** The curated works first, then the others in an order that the seed keeps through all pages. */
function arrange(works: Work[], seed: string): Work[] {
  // Hashing seed and id together gives each work a place that looks random but is the same for the
  // same seed. It is computed once per work, not at each comparison.
  const places = new Map(works.map(({ id }) => [id, createHash('sha1').update(`${seed}:${id}`).digest('hex')]));
  // Padding makes text sort like numbers: 7 becomes "0007" and comes before "0012". The tilde
  // sorts after all digits, which puts the hashed places behind the curated ones.
  const placeOf = ({ id, feedOrder }: Work) => (feedOrder ? String(feedOrder).padStart(4, '0') : `~${places.get(id)}`);
  return works.toSorted((a, b) => (placeOf(a) < placeOf(b) ? -1 : 1));
}

const mentions = ({ title, author, location, region, authorEthnicityLabel }: Fields, text: string) =>
  [title, author, location, region, authorEthnicityLabel].join(' ').includes(text);

/**
 * Missing text, "abc" and "0" give the fallback, "-3" gives 1, "2.7" gives 2, and "500" with a
 * highest of 100 gives 100.
 */
const numberWithin = (value: string | undefined, fallback: number, highest: number) =>
  Math.min(highest, Math.max(1, Math.floor(Number(value)) || fallback));

export function addFeedRoutes(api: Hono, world: World) {
  api.get('/feed/home', (c) => {
    const viewer = visitor(c, world);
    const { filter = '', provinceCode, cityCode, seed = randomUUID(), ...paging } = c.req.query();
    const page = numberWithin(paging.page, 1, 10_000);
    const limit = numberWithin(paging.limit, PAGE_SIZE, 100);
    const works = publicWorks(world).filter(
      (work) =>
        (!filter || mentions(workView(world, work), filter)) &&
        livesIn(personOf(world, work.authorId), provinceCode, cityCode) &&
        !hasBlocked(world, viewer, work.authorId),
    );
    // Page 2 with a limit of 30 takes the places 30 to 59. With 60 works in all, that page reports
    // no next one.
    const shown = arrange(works, seed).slice((page - 1) * limit, page * limit);
    return reply(c, {
      ...workLists(world, shown, viewer),
      pagination: { page, limit, seed, hasNextPage: page * limit < works.length, total: works.length },
    });
  });
}
