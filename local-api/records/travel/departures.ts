import { addDays, type Day, daysBetween, monthOf, todayInChina, weekdayOf } from '#core/calendarDay.ts';
import { sumMoney } from '#core/money.ts';
import type { World } from '../../world.ts';
import { heldCount, heldKeys, type Order } from '../orders/orders.ts';
import { nightKey } from '../stays/calendar.ts';
import { isHotel, type Room, staysOf } from '../stays/stays.ts';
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

/**
 * A day as it can be sold right now, to somebody whose own orders may not count. Hosts need a day to prepare, so
 * tomorrow is the first.
 */
export function departureOn(
  world: World,
  route: TravelRoute,
  offer: RoutePackage,
  date: Day,
  isCounted?: (order: Order) => boolean,
): Departure {
  const { months, weekdays, places, weekendExtra } = route.departures;
  const daysAhead = daysBetween(todayInChina(), date);
  const weekday = weekdayOf(date);
  const isInSeason = !months || months.includes(Number(monthOf(date).slice(-2)));
  const departs = daysAhead >= 1 && daysAhead <= DAYS_ON_SALE && isInSeason && weekdays.includes(weekday);
  const remainingCapacity = departs ? Math.max(places - heldCount(world, placesKey(route, date), isCounted), 0) : 0;
  return {
    date,
    isBookable: remainingCapacity > 0,
    priceValue: sumMoney([offer.priceValue, weekday % 6 === 0 ? weekendExtra : 0]),
    remainingCapacity,
  };
}

/**
 * What a party takes off sale: its places, and the beds that the journey names, in rooms that are still free. Those kept
 * for journeys come first.
 */
export function partyHolds(
  world: World,
  route: TravelRoute,
  startDate: Day,
  people: number,
  isCounted?: (order: Order) => boolean,
): Order['holds'] {
  const held = heldKeys(world, isCounted);
  const beds = route.days.flatMap(({ habitatId = '' }, index) => {
    const stay = staysOf(world).get(habitatId);
    if (!stay || isHotel(stay)) return [];
    const night = addDays(startDate, index);
    const isIn = (state: string | undefined) => (room: Room) =>
      room.nights[night]?.state === state && !held.has(nightKey(room, night));
    return ['KEPT_FOR_ROUTE', 'OPEN', undefined]
      .flatMap((state) => stay.rooms.filter(isIn(state)))
      .slice(0, Math.ceil(people / stay.maxGuests))
      .map((room) => [nightKey(room, night), 1]);
  });
  return { [placesKey(route, startDate)]: people, ...Object.fromEntries(beds) };
}
