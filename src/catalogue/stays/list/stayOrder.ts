import type { HabitatCard } from '#catalogue/stays/habitat/habitatCard.ts';

const firstNight = (card: HabitatCard) => card.selectedStartDate || card.nextAvailableDate;

/** Free on the wished night first, hotels last, then by the first free night. */
export const byAvailability = (a: HabitatCard, b: HabitatCard) =>
  Number(b.matchedPreferredDate) - Number(a.matchedPreferredDate) ||
  Number(a.isDisplayOnlyHotel) - Number(b.isDisplayOnlyHotel) ||
  firstNight(a).localeCompare(firstNight(b));
