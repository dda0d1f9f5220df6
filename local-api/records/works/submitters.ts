import type { Context } from 'hono';
import { Refusal } from '../../replies.ts';
import type { World } from '../../world.ts';
import { postNotice } from '../messages/threads.ts';
import { collaboratorsOf } from '../people/collaborations.ts';
import type { Person } from '../people/people.ts';
import { creatorRolesOf, hasRole } from '../people/roles.ts';
import { requireUser } from '../people/sessions.ts';
import type { Work } from './works.ts';

/** Creators and headquarters hand in works. */
export function requireSubmitter(c: Context, world: World): Person {
  const person = requireUser(c, world);
  if (creatorRolesOf(person).length === 0 && !hasRole(person, 'ADMIN')) {
    throw new Refusal(403, 'FORBIDDEN', '当前身份还不能提交作品');
  }
  return person;
}

/** In whose name: their own, and a principal also in that of each collaborator. */
export const possibleAuthors = (world: World, submitter: Person): Person[] => [
  submitter,
  ...(hasRole(submitter, 'PRINCIPAL') ? collaboratorsOf(world, submitter) : []),
];

/** What becomes of a work is told to its author, and to the principal who has handed it in for them. */
export function tellMakers(world: World, { authorId, submission, content }: Work, outcome: string): void {
  for (const id of new Set([authorId, submission?.submittedBy ?? authorId])) {
    postNotice(world, id, `作品「${content.title}」${outcome}`);
  }
}
