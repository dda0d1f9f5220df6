/*
 * Flattens one stay into the plain object that a list row draws. The rooms are built and sorted
 * first; the front one then lends its name, texts, picture and price, and values of the stay fill
 * what that room leaves blank.
 */
import { type Habitat, hostNameOf } from './habitat.ts';
import { buildRoomEntries, NOT_OPEN_LABEL, roomsSummary } from './roomEntries.ts';
import { uniqueImages } from './uniqueImages.ts';

/** A stay in a list. Plain data: it travels as `habitatPreview` to the page that it opens. */
export type HabitatCard = ReturnType<typeof buildHabitatCard>;

/**
 * `availableCount` adds up the open nights of all rooms, not calendar days: two rooms with 3 and 5
 * open nights give 8, even where the dates coincide.
 */
export function buildHabitatCard(habitat: Habitat, preferredDate = '') {
  const rooms = buildRoomEntries(habitat, preferredDate);
  const [first] = rooms;
  const { route, village } = habitat;
  return {
    ...roomsSummary(habitat, rooms),
    id: habitat.id || habitat.propertyId || habitat.habitatPropertyId,
    detailPath: habitat.detailPath,
    name: first.name,
    img: first.coverImage,
    heroImages: uniqueImages([...first.heroImages, habitat.coverImage, ...habitat.gallery]),
    tags: habitat.tags.slice(0, 4),
    subtitle: first.subtitle || habitat.copySlots.hero?.habitatSubtitle || '',
    intro: first.intro || habitat.copySlots.hero?.heroIntro || '',
    desc: first.summary,
    summary: first.summary,
    principalName: hostNameOf(habitat),
    principalSummary: habitat.principalSummary,
    location: village.location || route.regionLabel || route.title || '在地民宿',
    routeTitle: route.title,
    availableCount: rooms.reduce((count, room) => count + room.availableCount, 0),
    featuredHabitatEntries: rooms.slice(0, 3),
    todayStatusLabel: habitat.todayStatusLabel || NOT_OPEN_LABEL,
  };
}
