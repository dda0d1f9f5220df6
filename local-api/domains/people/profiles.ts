/*
 * Puts a person's page together from their works, travels, performances and goods, and answers for
 * a creator's subscription. The id "me" stands for whoever is signed in; any other id has to
 * belong to a public person. Works are picked by author before workLists arranges them for the
 * viewer, and the chapter flags follow from the lists that were gathered.
 */
import type { Hono } from 'hono';
import { performancePageOf, showcaseOf } from '../../records/listings/views.ts';
import { isPublicPerson, peopleOf } from '../../records/people/people.ts';
import { requireUser, visitor } from '../../records/people/sessions.ts';
import { profileView } from '../../records/people/views.ts';
import { publishedGoodsOf, publishedJourneysOf } from '../../records/published/personPage.ts';
import { travelPageOf } from '../../records/travel/views.ts';
import { workLists } from '../../records/works/views.ts';
import { publicWorks } from '../../records/works/works.ts';
import { notFound, reply } from '../../replies.ts';
import type { World } from '../../world.ts';

export function addProfileRoutes(api: Hono, world: World) {
  function requirePublicPerson(id: string) {
    const person = peopleOf(world).get(id);
    // An unknown id and a person who isn't public get the same answer, so the reply doesn't give
    // away that somebody hidden exists.
    if (!person || !isPublicPerson(person)) throw notFound('人物不存在');
    return person;
  }

  api.get('/profiles/:id', (c) => {
    const viewer = visitor(c, world);
    const id = c.req.param('id');
    const person = id === 'me' ? requireUser(c, world) : requirePublicPerson(id);
    const works = publicWorks(world).filter(({ authorId }) => authorId === person.id);
    // Whatever workLists returns besides stories goes out under videos, so a list added there
    // would turn up in videos too.
    const { stories, ...videos } = workLists(world, works, viewer);
    const travelPage = [...travelPageOf(world, person.id), ...publishedJourneysOf(world, person)];
    const showcase = [...showcaseOf(world, person, viewer), ...publishedGoodsOf(world, person)];
    // The two flags come after the spread of profileView, so they win over members of the same
    // name.
    return reply(c, {
      // A supplier has no public role that would open these chapters.
      profile: {
        ...profileView(person),
        hasTravelChapter: travelPage.length > 0,
        hasGoodsChapter: showcase.length > 0,
      },
      videos,
      stories,
      travelPage,
      performancePage: performancePageOf(world, person),
      showcase,
    });
  });

  // No creator offers a plan yet.
  api.get('/creators/:id/subscription-status', (c) => {
    // Called only for its refusal; the answer is the same for every public person.
    requirePublicPerson(c.req.param('id'));
    return reply(c, { activeSubscription: null, plan: null });
  });
}
