import { readHabitat } from '#catalogue/stays/habitat/habitat.ts';
import { buildHabitatCard, type HabitatCard } from '#catalogue/stays/habitat/habitatCard.ts';
import { readFirstOffer } from '#catalogue/stays/habitat/roomEntries.ts';
import type { ServerRecord } from '#core/serverValues.ts';

/**
 * Free on the wished night first, hotels last, then by the first free night. There may be hundreds, so each is a
 * function that reads its stay and builds the card once it is drawn.
 */
export function orderCards(stays: readonly ServerRecord[], preferredDate: string): (() => HabitatCard)[] {
  return stays
    .map((stay) => {
      const offer = readFirstOffer(stay, preferredDate);
      return { stay, ...offer, firstNight: offer.selectedStartDate || offer.nextAvailableDate };
    })
    .sort(
      (a, b) =>
        Number(b.matchedPreferredDate) - Number(a.matchedPreferredDate) ||
        Number(a.isDisplayOnlyHotel) - Number(b.isDisplayOnlyHotel) ||
        a.firstNight.localeCompare(b.firstNight),
    )
    .map(
      ({ stay }) =>
        () =>
          buildHabitatCard(readHabitat(stay), preferredDate),
    );
}
