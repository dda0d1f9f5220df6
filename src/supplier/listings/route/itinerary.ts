/*
 * Turns the days a supplier typed into the day records kept with the listing, and gathers the
 * pictures of the route. Gaps in a day are filled from its other texts and from the uploaded
 * pictures, which are told apart by position. The itinerary has to be built first, because
 * collectTravelImages reads the pictures out of its nodes.
 */
import { cutText, uniqueValues } from '#core/texts.ts';
import { leadingCount, resizeDayPlans, type TravelTemplateDayPlan } from './dayPlans.ts';

interface PlannedRoute {
  days: string;
  nights: string;
  mediaUrls: readonly string[];
  dayPlans: readonly TravelTemplateDayPlan[];
}

const MOST_IMAGES = 12;

/**
 * Only the two ends are kept: 海拉尔 → 恩和-室韦 gives 海拉尔 and 室韦. A single place is a start with an
 * empty end, and blank parts between separators are dropped.
 */
function splitRouteLabel(label: string) {
  const [startLocationName = '', ...further] = label.split(/[→－—\-＞>]/).flatMap((place) => place.trim() || []);
  return { startLocationName, endLocationName: further.at(-1) ?? '' };
}

/**
 * Name and summary stand in for each other. Without a name, the summary cut to 18 serves as one,
 * and `unnamed` is used only when both are blank.
 */
function makeItineraryNode(name: string, summary: string, image: string, unnamed = '行程节点') {
  return {
    name: name.trim() || cutText(summary.trim(), 18) || unnamed,
    summary: summary.trim() || name.trim(),
    imageUrl: image.trim(),
  };
}

export type ItineraryNode = ReturnType<typeof makeItineraryNode>;

export function buildListingItinerary({ days, nights, mediaUrls, dayPlans }: PlannedRoute) {
  // The pictures of meals and lodging only illustrate: they promise neither a dinner nor a night.
  const [cover = '', region = '', experience = '', meal = '', room = ''] = mediaUrls;
  return resizeDayPlans(days, dayPlans).map((plan, index) => {
    const { id, dayNumber, title, summary, transportation, lodging } = plan;
    const routeLabel = plan.routeLabel.trim();
    const evening = plan.eveningPlan.trim();
    const lunch = plan.lunch || plan.dining;
    // An evening plan counts as dinner when none is given, and it is also listed as a host touch.
    // With neither, the day has just its lunch node.
    const dinner = plan.dinner.trim() || evening;
    const hasLodging = [lodging.name, lodging.summary, lodging.imageUrl].some((part) => part.trim());
    // Nights fill the days from the first one: with 2 days and 1 night, index 0 stays overnight
    // and index 1 does not. Lodging details of its own make any day an overnight one, even beyond
    // that count.
    const staysOvernight = hasLodging || index < leadingCount(nights);
    return {
      id,
      dayNumber,
      title,
      summary,
      routeLabel,
      locationName: routeLabel,
      ...splitRouteLabel(routeLabel),
      transport: { mode: transportation, summary: transportation },
      sightseeing: [makeItineraryNode(title || `第 ${dayNumber} 天上午`, plan.morningPlan || summary, region || cover)],
      activities: [
        makeItineraryNode(title || `第 ${dayNumber} 天下午`, plan.afternoonPlan || summary, experience || region),
      ],
      dining: [
        makeItineraryNode(lunch || '午餐', lunch, meal),
        ...(dinner ? [makeItineraryNode(dinner, dinner, meal)] : []),
      ],
      lodging: staysOvernight
        ? makeItineraryNode(lodging.name, lodging.summary, lodging.imageUrl || room, '住宿待确认')
        : null,
      hostTouches: evening ? [{ note: evening }] : [],
      staysOvernight,
    };
  });
}

/** A day as the platform keeps it for a route. */
export type ListingItineraryDay = ReturnType<typeof buildListingItinerary>[number];

export function collectTravelImages({ mediaUrls }: PlannedRoute, itinerary: readonly ListingItineraryDay[]): string[] {
  const nodes = itinerary.flatMap((day) => [day.lodging, ...day.sightseeing, ...day.activities, ...day.dining]);
  // Uploaded pictures go first, so they are the last to fall to the limit of 12.
  return uniqueValues([...mediaUrls, ...nodes.map((node) => node?.imageUrl ?? '')]).slice(0, MOST_IMAGES);
}
