import { addDays, type Day, daysBetween, monthOf, todayInChina, weekdayOf } from '#core/calendarDay.ts';
import { sumMoney } from '#core/money.ts';
import type { World } from '../../world.ts';
import { publicVersionOf } from '../listings/intake.ts';
import { heldCount, heldKeys, type Order } from '../orders/orders.ts';
import { isPublicPerson, personOf } from '../people/people.ts';
import { nightKey } from '../stays/calendar.ts';
import { isHotel, type Room, staysOf } from '../stays/stays.ts';
import { isClosedBusiness, maySell } from '../trade/admission.ts';
import type { RoutePackage, TravelRoute } from './routes.ts';

/** Far enough for the whole of next summer to be on sale from November on. */
const DAYS_ON_SALE = 370;

export interface Departure {
  date: Day;
  isBookable: boolean;
  /** Yuan per person. */
  priceValue: number;
  remainingCapacity: number;
}

/** What an order holds of a departure. */
export const placesKey = (route: TravelRoute, date: Day) => `departure:${route.id}:${date}`;

export type IsCounted = (order: Order) => boolean;

/** Night by night, the rooms that are free for a journey at the stays that it names. Those kept for journeys come first. */
function lodgingsOf(world: World, route: TravelRoute, startDate: Day, isCounted?: IsCounted) {
  const held = heldKeys(world, isCounted);
  return route.days.flatMap(({ habitatId = '' }, index) => {
    const stay = staysOf(world).get(habitatId);
    if (!stay || isHotel(stay)) return [];
    const night = addDays(startDate, index);
    // Without its host, or closed by them or with their agreement, a house has no beds for new parties.
    const { commerceStatus, status } = publicVersionOf(stay);
    const hasHost =
      isPublicPerson(personOf(world, stay.hostId)) &&
      !isClosedBusiness(world, { sellerId: stay.hostId, orderType: 'TRAVEL_HABITAT' });
    const isOpen = hasHost && commerceStatus === 'PUBLISHED' && status === 'AVAILABLE';
    const isIn = (state: string | undefined) => (room: Room) =>
      isOpen && room.nights[night]?.state === state && !held.has(nightKey(room, night));
    const rooms = ['KEPT_FOR_ROUTE', 'OPEN', undefined].flatMap((state) => stay.rooms.filter(isIn(state)));
    return [{ night, rooms, guestsPerRoom: stay.maxGuests }];
  });
}

/**
 * A day as it can be sold right now, to somebody whose own orders may not count. Hosts need a day to prepare, so
 * tomorrow is the first. Nobody is taken along who would find no bed.
 */
export function departureOn(
  world: World,
  route: TravelRoute,
  offer: RoutePackage,
  date: Day,
  isCounted?: IsCounted,
  isSelling = maySell(world, { sellerId: route.principalId, orderType: 'TRAVEL_ROUTE' }),
): Departure {
  const { months, weekdays, places, weekendExtra } = route.departures;
  const daysAhead = daysBetween(todayInChina(), date);
  const weekday = weekdayOf(date);
  const isInSeason = !months || months.includes(Number(monthOf(date).slice(-2)));
  const departs = isSelling && daysAhead >= 1 && daysAhead <= DAYS_ON_SALE && isInSeason && weekdays.includes(weekday);
  const limits = () => [
    places - heldCount(world, placesKey(route, date), isCounted),
    ...lodgingsOf(world, route, date, isCounted).map(({ rooms, guestsPerRoom }) => rooms.length * guestsPerRoom),
  ];
  const remainingCapacity = departs ? Math.max(Math.min(...limits()), 0) : 0;
  return {
    date,
    isBookable: remainingCapacity > 0,
    priceValue: sumMoney([offer.priceValue, weekday % 6 === 0 ? weekendExtra : 0]),
    remainingCapacity,
  };
}

/** What a party takes off sale: its places, and its beds at the stays that the journey names. */
export function partyHolds(
  world: World,
  route: TravelRoute,
  startDate: Day,
  people: number,
  isCounted?: IsCounted,
): Order['holds'] {
  const beds = lodgingsOf(world, route, startDate, isCounted).flatMap(({ night, rooms, guestsPerRoom }) =>
    rooms.slice(0, Math.ceil(people / guestsPerRoom)).map((room) => [nightKey(room, night), 1]),
  );
  return { [placesKey(route, startDate)]: people, ...Object.fromEntries(beds) };
}
