/*
 * Works out where each night of a route is spent, and turns a night into a card.
 * `buildRouteNightStops` uses the day plans with a lodging, else the intake form, else the
 * referenced stays, one night each. Plans from the first two go through `stopOfPlan`, which fills
 * gaps from the matching habitat and the public presentation. `buildNightStopCard` looks the
 * habitat up again from the stop, so it needs the same habitats to add pictures and dates.
 */
import { type Habitat, indexHabitats, readHostTouches } from '#catalogue/stays/habitat/habitat.ts';
import { buildHabitatCard } from '#catalogue/stays/habitat/habitatCard.ts';
import { uniqueImages } from '#catalogue/stays/habitat/uniqueImages.ts';
import { isRecord, listOf, recordOf, type ServerRecord } from '#core/serverValues.ts';
import { cleanText, firstCleanText, normalizeKey } from '#core/texts.ts';
import type { TravelRoute } from './travelRoute.ts';

/** One night of a route, and the stay in which it is spent. */
export interface NightStop {
  /**
   * Ends in the night number, so a stay used for two nights still gives two different ids.
   */
  id: string;
  habitatId: string | null;
  habitatPropertyId: string | null;
  dayPlanId: string | null;
  /**
   * The plan's own day where it has one, else the night. Lodgings on days 1 and 3 give nights 1
   * and 2, the second with day number 3.
   */
  dayNumber: number;
  /** Counts stops, not days. */
  nightNumber: number;
  name: string;
  summary: string;
  imageUrl: string;
  routeLabel: string;
  hostTouches: string[];
  transportMode: string;
  transportSummary: string;
}

/** A record that claims more is faulty, and must not freeze the page. */
const MOST_NIGHTS = 366;

const unnamedStay = (night: number) => `第 ${night} 夜民宿`;

function findHabitat(habitats: readonly Habitat[], lodging: { habitatPropertyId?: unknown; name?: unknown }) {
  // The property id is tried before the name, as two stays could share a name. Both are
  // normalized, so " yurt " finds "Yurt".
  const index = indexHabitats(habitats);
  return index.get(normalizeKey(lodging.habitatPropertyId)) ?? index.get(normalizeKey(lodging.name));
}

function findPresentation(route: TravelRoute, lodging: ServerRecord): ServerRecord {
  // Two missing values normalize to the same empty key; without the first check, an entry with no
  // name would match a lodging with no name.
  const isSame = (one: unknown, other: unknown) =>
    normalizeKey(one) !== '' && normalizeKey(one) === normalizeKey(other);
  const entries = listOf(recordOf(route.publicPresentation).habitats).map(recordOf);
  const fits = ({ habitatPropertyId, id, name }: ServerRecord) =>
    isSame(habitatPropertyId || id, lodging.habitatPropertyId) || isSame(name, lodging.name);
  return entries.find(fits) ?? {};
}

/**
 * Each field has its own order of sources: the name prefers the habitat and then the lodging,
 * while the summary prefers the narrative written for this route.
 */
function stopOfPlan(route: TravelRoute, habitats: readonly Habitat[], plan: ServerRecord, night: number): NightStop {
  const lodging = recordOf(plan.lodging);
  const transport = recordOf(plan.transport);
  const habitat = findHabitat(habitats, lodging);
  const shown = findPresentation(route, lodging);
  const dayPlanId = cleanText(plan.id);
  // The id of the stop is built on this: `h1-night-1` for a known stay, `d3-habitat-night-2` when
  // only the plan has an id, and `day-2-habitat-night-2` when neither has.
  const habitatId = firstCleanText(habitat?.id, lodging.habitatPropertyId, lodging.habitatKey);
  return {
    id: `${habitatId || `${dayPlanId || `day-${night}`}-habitat`}-night-${night}`,
    habitatId: habitatId || null,
    habitatPropertyId: firstCleanText(habitat?.habitatPropertyId, habitat?.id, lodging.habitatPropertyId) || null,
    dayPlanId: dayPlanId || null,
    dayNumber: Number(plan.dayNumber) || night,
    nightNumber: night,
    name: firstCleanText(habitat?.name, lodging.name, shown.name) || unnamedStay(night),
    summary: firstCleanText(shown.narrative, habitat?.summary, shown.summary, lodging.summary),
    imageUrl: firstCleanText(habitat?.coverImage, habitat?.gallery[0], lodging.imageUrl, shown.imageUrl),
    routeLabel: firstCleanText(plan.locationName, plan.routeLabel),
    hostTouches: readHostTouches(plan.hostTouches),
    transportMode: cleanText(transport.mode),
    transportSummary: cleanText(transport.summary),
  };
}

/**
 * Without a plan, the position of the stay is both its day and its night, and transport stays
 * empty.
 */
function stopOfHabitat(habitat: Habitat, position: number): NightStop {
  const night = position + 1;
  return {
    id: `${habitat.id || `habitat-${night}`}-night-${night}`,
    habitatId: habitat.id || null,
    habitatPropertyId: habitat.habitatPropertyId || habitat.id || null,
    dayPlanId: null,
    dayNumber: night,
    nightNumber: night,
    name: habitat.name || unnamedStay(night),
    summary: habitat.summary || habitat.description,
    imageUrl: firstCleanText(habitat.coverImage, habitat.gallery[0]),
    routeLabel: habitat.route.title,
    hostTouches: habitat.hostTouches,
    transportMode: '',
    transportSummary: '',
  };
}

/** A day plan for each night of the intake form; its last lodging repeats for the nights that remain. */
function plansOfTemplate(route: TravelRoute): ServerRecord[] {
  const lodgings = listOf(recordOf(route.intakeTemplate).lodgings).filter(isRecord);
  if (lodgings.length === 0) return [];
  // Zero, a missing count or one that is no number falls back to the number of lodgings; the
  // result is then held between 1 and the limit. Two lodgings and `nights` 3 make three plans,
  // `nights` 1000 makes 366 and a negative count makes one.
  const nights = Math.min(Math.max(Number(route.nights) || lodgings.length, 1), MOST_NIGHTS);
  // These plans carry no `dayNumber`, so in `stopOfPlan` the day equals the night.
  return Array.from({ length: nights }, (_, position) => ({
    id: `fallback-day-${position + 1}`,
    lodging: lodgings[position] ?? lodgings.at(-1),
  }));
}

export function buildRouteNightStops(route: TravelRoute, habitats: readonly Habitat[] = []): NightStop[] {
  // Filtered before the nights are counted, so a day without a lodging takes no night number. If
  // no day is left, the intake form is used instead of an empty result.
  const dayPlans = listOf(route.dayPlans)
    .map(recordOf)
    .filter(({ lodging }) => recordOf(lodging).name || recordOf(lodging).habitatPropertyId);
  const plans = dayPlans.length > 0 ? dayPlans : plansOfTemplate(route);
  if (plans.length === 0) return habitats.map(stopOfHabitat);
  return plans.map((plan, position) => stopOfPlan(route, habitats, plan, position + 1));
}

/**
 * Works for a stop without a habitat too: texts and pictures then come from the stop, and the
 * dates stay empty.
 */
export function buildNightStopCard(stop: NightStop, habitats: readonly Habitat[] = [], preferredDate = '') {
  // A stop has the two fields that the search needs, so it can stand in for a lodging.
  const habitat = findHabitat(habitats, stop);
  const card = habitat && buildHabitatCard(habitat, preferredDate);
  // The order decides `img`, the first picture: the habitat's gallery, then its cover, then the
  // picture of the stop. The cut comes after repeats are removed, so they don't use up the eight
  // places.
  const gallery = uniqueImages([...(habitat?.gallery ?? []), habitat?.coverImage, stop.imageUrl]).slice(0, 8);
  const intro =
    firstCleanText(habitat?.description, habitat?.copySlots.hero?.heroIntro, habitat?.summary, stop.summary) ||
    '这处夜章仍在补充更完整的图文说明。';
  // The stop is spread first, so the fields below replace its own, such as `hostTouches` cut to
  // two.
  return {
    ...stop,
    habitatId: habitat?.id || stop.habitatId || stop.habitatPropertyId,
    habitatPropertyId: stop.habitatPropertyId || habitat?.habitatPropertyId || null,
    name: stop.name || habitat?.name || 'Quenlo民宿',
    gallery,
    img: gallery[0] ?? '',
    intro,
    desc: intro,
    hostTouches: stop.hostTouches.slice(0, 2),
    selectedStartDate: card?.selectedStartDate ?? '',
    nextAvailableDate: card?.nextAvailableDate ?? '',
    matchedPreferredDate: card?.matchedPreferredDate ?? false,
    statusLabel: card?.statusLabel ?? '待开放',
    isDisplayOnlyHotel: card?.isDisplayOnlyHotel ?? false,
    displayOnlyNotice: card?.displayOnlyNotice ?? '',
  };
}
