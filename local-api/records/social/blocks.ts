import { part, type World } from '../../world.ts';
import type { Person } from '../people/people.ts';

/** The authors that a user no longer wants to see, by their id. */
const blocksOf = part(() => new Map<string, Set<string>>());

export const hasBlocked = (world: World, viewer: Person | undefined, authorId: string) =>
  viewer !== undefined && blocksOf(world).get(viewer.id)?.has(authorId) === true;

export function block(world: World, { id }: Person, authorId: string): void {
  const blocked = blocksOf(world).get(id) ?? new Set();
  blocksOf(world).set(id, blocked.add(authorId));
}
