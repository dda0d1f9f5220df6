/*
 * Stores follows in one direction only, as lists of ids per follower, and finds followers by
 * scanning all the lists. Ids become people at reading, where those who aren't public are left out
 * though their ids stay stored.
 */
import { FOLLOWS } from '../../seed/people/keepsakes.ts';
import { part, type World } from '../../world.ts';
import { isPublicPerson, type Person, personOf } from '../people/people.ts';

/** Whom each user follows, newest first, by their id. */
const followsOf = part(() => new Map(Object.entries(FOLLOWS)));

const publicPeople = (world: World, ids: string[]) => ids.map((id) => personOf(world, id)).filter(isPublicPerson);

export const followedBy = (world: World, { id }: Person) => publicPeople(world, followsOf(world).get(id) ?? []);

export const followersOf = (world: World, { id }: Person) =>
  publicPeople(
    world,
    [...followsOf(world)].flatMap(([followerId, followed]) => (followed.includes(id) ? followerId : [])),
  );

/** Whether the follower follows that person afterwards. */
export function toggleFollow(world: World, follower: Person, { id }: Person): boolean {
  const followed = followsOf(world).get(follower.id) ?? [];
  const isNew = !followed.includes(id);
  // Stores a new array: the map starts with the arrays of FOLLOWS itself, which a change in place
  // would alter.
  followsOf(world).set(follower.id, isNew ? [id, ...followed] : followed.filter((other) => other !== id));
  return isNew;
}
