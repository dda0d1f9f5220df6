/*
 * Gathers what the page of one stay shows. The rooms are built and sorted first, because the front
 * room's entry then serves as the override when the texts are resolved. Many fields fall from
 * written copy to values of the stay and at last to fixed or generated prose.
 */
import { tidyText } from '#core/texts.ts';
import {
  craftLeadFallback,
  craftNarrativeFallback,
  hostNarrativeFallback,
  landscapeNarrativeFallback,
} from './fallbackProse.ts';
import { type Habitat, hostNameOf } from './habitat.ts';
import { firstTidyText, resolveHabitatCopy } from './habitatCopy.ts';
import { buildRoomEntries, roomsSummary } from './roomEntries.ts';
import { uniqueImages } from './uniqueImages.ts';

export type HabitatDetailView = ReturnType<typeof buildHabitatDetail>;

export const DEFAULT_BOOKING_NOTICE = '预订成功后解锁更完整的抵达与停驻说明。';

export function buildHabitatDetail(habitat: Habitat, preferredDate = '') {
  const rooms = buildRoomEntries(habitat, preferredDate);
  const [first] = rooms;
  // The room entry carries no `copySlots`, so narrative, host and place texts come from the stay's
  // slots, while title, subtitle and intro start from what was already resolved for that room.
  const copy = resolveHabitatCopy(habitat, first);
  const { principal, village, route } = habitat;
  // These go before the rooms' pictures in `heroImages` but after the host's and the landscape's
  // in the galleries. The cut drops the end of a list: 2 own and 10 room pictures, all different,
  // leave 2 and 4.
  const ownImages = [habitat.coverImage, ...habitat.gallery];
  const craftLead = copy.subtitle || craftLeadFallback(habitat);
  // Filled for display-only hotels alone, where it outranks both the booking notice and the host's
  // boundary below.
  const hotelNotice = first.isDisplayOnlyHotel ? first.displayOnlyNotice : '';

  // Price and availability window at this level are the front room's; the other rooms keep theirs
  // in `bookableHabitats`.
  return {
    ...roomsSummary(habitat, rooms),
    id: habitat.id,
    name: copy.title,
    subtitle: copy.subtitle,
    location: village.location || route.title || '在地民宿',
    identity: hostNameOf(habitat),
    principalName: hostNameOf(habitat),
    principalAvatar: principal.avatar || village.chief.avatar,
    capacity: habitat.capacityLabel || '人数仍在补齐',
    coverImage: habitat.coverImage || first.coverImage,
    heroImages: uniqueImages([...ownImages, ...rooms.flatMap((room) => room.heroImages)]).slice(0, 6),
    intro: copy.intro || '当前正在补充更完整的民宿叙事。',
    quote: copy.quote || route.spiritTone || craftLead,
    hostBio: habitat.hostTouches[0] || habitat.principalSummary || '这里的接待节奏仍以真实供给与真实生活为准。',
    craftLead,
    craftNarrative: copy.narrative || craftNarrativeFallback(habitat),
    hostNarrative: copy.hostNarrative || hostNarrativeFallback(habitat),
    landscapeNarrative: copy.locationNarrative || landscapeNarrativeFallback(habitat),
    landscapeLead: firstTidyText(copy.locationLead, principal.localSceneryDescription),
    hostGalleryImages: uniqueImages([...principal.hostImages, ...ownImages]).slice(0, 12),
    landscapeGalleryImages: uniqueImages([...principal.landscapeImages, ...ownImages]).slice(0, 12),
    bookingStartPrice: first.price,
    bookingStartPriceValue: first.priceValue,
    tags: habitat.tags,
    bookingNotice: hotelNotice || copy.bookingNotice || DEFAULT_BOOKING_NOTICE,
    principalSummary: habitat.principalSummary || copy.hostLine,
    // What the host won't do or allow has to reach the guests, also where no text was written for them.
    principalRelation:
      hotelNotice || copy.hostBoundary || habitat.principalRelation || tidyText(habitat.intakeTemplate.hostingBoundary),
    routeTitle: route.title,
    routeIntro: route.intro,
    habitatStatement: copy.narrative || route.habitatStatement || habitat.summary || habitat.description,
    availabilityWindow: first.availabilityWindow,
    bookableHabitats: rooms,
  };
}

/** Some intake forms answer the question for a place with a bare "有". */
export const placeText = (text: string) => (text === '有' ? '' : text);
