/*
 * Works out what a moment of the itinerary can lead to. One function turns the night stops of a
 * route into stay references; the other sorts a moment into a kind, which callers match against
 * those references.
 */
import { type ItineraryNode, QUOTED_SLOTS, type QuoteKind } from '#catalogue/travel/route/itinerary.ts';
import { buildNightStopCard } from '#catalogue/travel/route/nightStops.ts';
import type { RouteDetailModel } from '#catalogue/travel/route/routeDetail.ts';
import { resolveSlotKey } from '#catalogue/travel/route/timeSlots.ts';

/** What the moments of the itinerary lead to: the stay of a night, or a quote. */

export interface HabitatReference {
  id: string;
  anchorId: string;
  dayNumber: number;
  name: string;
  intro: string;
  gallery: string[];
}

export function habitatReferencesOf({ habitatChapter, referencedHabitats }: RouteDetailModel): HabitatReference[] {
  return habitatChapter.map((stop) => {
    const { id, habitatId, dayNumber, name, intro, gallery } = buildNightStopCard(stop, referencedHabitats);
    // Two nights in one habitat share its habitatId as id, while anchorId keeps the card's own id.
    // A stop without a habitatId uses the card's id for both.
    return { id: habitatId || id, anchorId: id, dayNumber, name, intro, gallery };
  });
}

/**
 * Order matters, as the first word found in the title decides: a title with both 寻味 and 漫游 becomes
 * DINING.
 */
const KIND_WORDS = [
  ['寻味', 'DINING'],
  ['漫游', 'SCENERY'],
  ['Quenlo', 'PERFORMANCE'],
] as const;

export function nodeKindOf({ time, title }: Pick<ItineraryNode, 'time' | 'title'>): QuoteKind | 'HABITAT' | undefined {
  const slot = resolveSlotKey(time);
  // Night is settled before the title is looked at, so a night moment titled 寻味 still counts as a
  // stay.
  if (slot === 'night') return 'HABITAT';
  // The time slot outranks the title; words are searched when the slot has no quote kind. With no
  // match either, the kind is undefined and the moment leads nowhere.
  return QUOTED_SLOTS.get(slot) ?? KIND_WORDS.find(([word]) => title.includes(word))?.[1];
}
