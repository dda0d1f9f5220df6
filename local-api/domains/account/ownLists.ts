/*
 * Serves the signed-in person's collections, the people they follow and their followers, and
 * switches a follow on or off. Both lists of people share one handler and one view, and so have
 * the same shape.
 */
import type { Context, Hono } from 'hono';
import { type Person, peopleOf } from '../../records/people/people.ts';
import { requireUser } from '../../records/people/sessions.ts';
import { collectionsView } from '../../records/social/collections.ts';
import { followedBy, followersOf, toggleFollow } from '../../records/social/follows.ts';
import { publicWorks } from '../../records/works/works.ts';
import { notFound, Refusal, readBody, reply, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';

export function addOwnListRoutes(api: Hono, world: World) {
  const listedView = (person: Person) => ({
    id: person.id,
    name: person.profile.nickname,
    avatar: person.profile.avatar,
    followers: followersOf(world, person).length,
    worksCount: publicWorks(world).filter(({ authorId }) => authorId === person.id).length,
  });
  // Takes the function that finds the people, so each list needs only its own route line.
  const people = (list: typeof followedBy) => (c: Context) =>
    reply(c, list(world, requireUser(c, world)).map(listedView));

  api.get('/me/collections', (c) => reply(c, collectionsView(world, requireUser(c, world))));
  api.get('/me/follows', people(followedBy));
  api.get('/me/followers', people(followersOf));

  api.post('/social/follow', async (c) => {
    const follower = requireUser(c, world);
    const body = await readBody(c);
    // The session decides who follows; the id in the body must agree with it.
    if (textOf(body, 'followerId') !== follower.id) throw new Refusal(403, 'FORBIDDEN', '只能更改自己的关注');
    const followed = peopleOf(world).get(textOf(body, 'followingId'));
    // Following oneself gets the same 404 as an unknown person.
    if (!followed || followed === follower) throw notFound('人物不存在');
    // Sending the same request again reverses it, so the client must go by the `isFollowing`
    // returned.
    return reply(c, { isFollowing: toggleFollow(world, follower, followed) });
  });
}
