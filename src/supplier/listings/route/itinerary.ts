import { cutText, uniqueValues } from '#core/texts.ts';
import { leadingCount, resizeDayPlans, type TravelTemplateDayPlan } from './dayPlans.ts';

export interface ItineraryNode {
  name: string;
  summary: string;
  imageUrl: string;
}

/** A day as the platform keeps it for a route. */
export interface ListingItineraryDay {
  id: string;
  dayNumber: number;
  title: string;
  summary: string;
  routeLabel: string;
  locationName: string;
  startLocationName: string;
  endLocationName: string;
  transport: { mode: string; summary: string };
  sightseeing: ItineraryNode[];
  activities: ItineraryNode[];
  dining: ItineraryNode[];
  lodging: ItineraryNode | null;
  hostTouches: { note: string }[];
  staysOvernight: boolean;
}

interface PlannedRoute {
  days: string;
  nights: string;
  mediaUrls: readonly string[];
  dayPlans: readonly TravelTemplateDayPlan[];
}

const MOST_IMAGES = 12;

function splitRouteLabel(label: string) {
  const [startLocationName = '', ...further] = label.split(/[→－—\-＞>]/).flatMap((place) => place.trim() || []);
  return { startLocationName, endLocationName: further.at(-1) ?? '' };
}

function makeItineraryNode(name: string, summary: string, image: string, unnamed = '行程节点'): ItineraryNode {
  return {
    name: name.trim() || cutText(summary.trim(), 18) || unnamed,
    summary: summary.trim() || name.trim(),
    imageUrl: image.trim(),
  };
}

export function buildListingItinerary({ days, nights, mediaUrls, dayPlans }: PlannedRoute): ListingItineraryDay[] {
  // The pictures of meals and lodging only illustrate: they promise neither a dinner nor a night.
  const [cover = '', region = '', experience = '', meal = '', room = ''] = mediaUrls;
  return resizeDayPlans(days, dayPlans).map((plan, index) => {
    const { id, dayNumber, title, summary, transportation, lodging } = plan;
    const routeLabel = plan.routeLabel.trim();
    const evening = plan.eveningPlan.trim();
    const lunch = plan.lunch || plan.dining;
    const dinner = plan.dinner.trim() || evening;
    const hasLodging = [lodging.name, lodging.summary, lodging.imageUrl].some((part) => part.trim());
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

export function collectTravelImages({ mediaUrls }: PlannedRoute, itinerary: readonly ListingItineraryDay[]): string[] {
  const nodes = itinerary.flatMap((day) => [day.lodging, ...day.sightseeing, ...day.activities, ...day.dining]);
  return uniqueValues([...mediaUrls, ...nodes.map((node) => node?.imageUrl ?? '')]).slice(0, MOST_IMAGES);
}
