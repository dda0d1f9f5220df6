/*
 * Gathers people and works into one list of link targets that share the same fields, whatever
 * their kind.
 */
import type { World } from '../../world.ts';
import { isPublicPerson, peopleOf, personOf } from '../people/people.ts';
import { creatorRolesOf } from '../people/roles.ts';
import { publicWorks } from './works.ts';

/** All that a story may mention: creators and public works. */
export function referenceTargets(world: World) {
  // Being public isn't enough: a person without any creator role is left out.
  const creators = [...peopleOf(world).values()]
    .filter((person) => isPublicPerson(person) && creatorRolesOf(person).length > 0)
    .map(({ id, profile }) => ({
      targetType: 'ARTIST',
      targetId: id,
      displayText: profile.nickname,
      subtitle: profile.locationLabel,
      coverUrl: profile.avatar,
      href: `/profile/${id}`,
    }));
  // The kind decides both cover and link: a video shows its poster and leads to its content page,
  // anything else shows its first image and leads to a story page.
  const works = publicWorks(world).map(({ id, authorId, content }) => ({
    targetType: content.contentKind,
    targetId: id,
    displayText: content.title,
    subtitle: personOf(world, authorId).profile.nickname,
    ...(content.contentKind === 'VIDEO'
      ? { coverUrl: content.poster, href: `/guest/content/${id}` }
      : { coverUrl: content.images[0], href: `/guest/story/${id}` }),
  }));
  return [...creators, ...works];
}
