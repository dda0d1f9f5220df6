/*
 * Builds the account page's list of what a person keeps. Each favorite's target type picks a
 * lookup in one table, which reads the target as it stands now, and the fields found are laid over
 * those saved with the favorite. A lookup that gives nothing hides the favorite from this list but
 * doesn't delete it from the store.
 */
import type { Fields } from '../../replies.ts';
import type { World } from '../../world.ts';
import { publicListings } from '../listings/listings.ts';
import { type Person, peopleOf } from '../people/people.ts';
import { staysOf } from '../stays/stays.ts';
import { routesOf } from '../travel/routes.ts';
import { publicWorks } from '../works/works.ts';
import { keptBy } from './favorites.ts';

function workEntry(world: World, id: string): Fields | undefined {
  const content = publicWorks(world).find((work) => work.id === id)?.content;
  if (!content) return undefined;
  const { title } = content;
  // The kind comes from the content, not from the saved target type: both VIDEO and IMAGE_STORY
  // end up here.
  if (content.contentKind === 'IMAGE_STORY')
    return { type: 'imageStories', storyId: id, title, img: content.images[0] };
  const { mediaUrl: vid, poster, isVertical, caption } = content;
  return { type: 'media', videoId: id, isVideo: true, isVertical, vid, poster, title, caption };
}

function listingLook(world: World, id: string): Fields | undefined {
  const listing = publicListings(world).find((one) => one.id === id);
  return listing && { title: listing.name, img: listing.mediaUrls[0] };
}

/** How each kind is listed today. Works and goods that are gone leave the list; the others keep what was sent along. */
const ENTRIES: Record<string, (world: World, id: string) => Fields | undefined> = {
  VIDEO: workEntry,
  IMAGE_STORY: workEntry,
  PRODUCT(world, id) {
    const look = listingLook(world, id);
    return look && { type: 'products', productId: id, url: `/guest/product/${id}`, ...look };
  },
  // Spreading undefined adds nothing, so a performance without a public listing still gives an
  // entry, and its saved title and image show through.
  PERFORMANCE: (world, id) => ({ type: 'performances', ...listingLook(world, id) }),
  PROFILE(world, id) {
    const profile = peopleOf(world).get(id)?.profile;
    return { type: 'profiles', ...(profile && { title: profile.nickname, img: profile.avatar }) };
  },
  TRAVEL_ROUTE(world, id) {
    const route = routesOf(world).get(id);
    return { type: 'tours', ...(route && { title: route.title, img: route.pictures[0] }) };
  },
  HABITAT(world, id) {
    const stay = staysOf(world).get(id);
    return { type: 'habitats', ...(stay && { title: stay.facts.name, img: stay.images.coverHero }) };
  },
};

/** All that a person keeps, as their account page lists it. */
export const collectionsView = (world: World, person: Person): Fields[] =>
  keptBy(world, person).flatMap((favorite) => {
    const entry = ENTRIES[favorite.targetType]?.(world, favorite.targetId);
    // Later spreads win, so current fields replace saved ones. A type without a lookup gives no
    // entry either, and flatMap drops the empty array.
    return entry ? { ...favorite, id: favorite.targetId, ...entry } : [];
  });
