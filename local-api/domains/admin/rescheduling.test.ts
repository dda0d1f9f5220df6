/*
 * Checks that orders can be moved to other days, for a stay booked by the night and for a journey
 * with set departures. The cases start from a fresh local API, overwrite the seeded calendar and
 * holds with known ones, and send the move through one helper. That helper returns either the days
 * held afterwards or the refusal's code, so a table row can state both kinds of outcome. Days are
 * counted from today, so the tests do not age.
 */
import { expect, test } from 'vitest';
import { addDays, daysBetween, daysFrom, todayInChina, weekdayOf } from '#core/calendarDay.ts';
import { createLocalApi } from '../../app.ts';
import { operatingAgreementsOf } from '../../records/agreements/operatingAgreements.ts';
import { type Order, ordersOf } from '../../records/orders/orders.ts';
import { reschedule } from '../../records/orders/rescheduling.ts';
import { nightKey } from '../../records/stays/calendar.ts';
import { staysOf } from '../../records/stays/stays.ts';
import { placesKey } from '../../records/travel/departures.ts';
import { routesOf } from '../../records/travel/routes.ts';
import type { Refusal } from '../../replies.ts';

const inDays = (days: number) => addDays(todayInChina(), days);

/** Gives the order's days after the ruling, or why it was refused; then nothing may have changed. */
function outcomeOf(world: ReturnType<typeof createLocalApi>['world'], order: Order, from: number, until: number) {
  // A deep copy, since holds and metadata are nested and a shallow one would change along with the
  // order.
  const before = structuredClone(order);
  try {
    reschedule(world, order, { rescheduledStartAt: inDays(from), rescheduledEndAt: inDays(until) });
    expect(order.metadata).toMatchObject({ startDate: inDays(from), endDate: inDays(until) });
    // The keys of holds end in the day as YYYY-MM-DD, so their last ten characters give it.
    return Object.keys(order.holds).map((key) => key.slice(-10));
  } catch (error) {
    // A refused move must be all or nothing: holds released before the refusal would show up here.
    expect(order).toEqual(before);
    return (error as Refusal).code;
  }
}

/** Two nights from the 10th day on; the 14th is promised, the 17th locked, the 20th another guest's, the 23rd closed. */
test.each([
  [18, 20, ['+18', '+19']],
  [11, 13, ['+11', '+12']],
  [13, 15, 'NIGHTS_TAKEN'],
  [16, 18, 'NIGHTS_TAKEN'],
  [19, 21, 'NIGHTS_TAKEN'],
  [22, 24, 'NIGHTS_TAKEN'],
  [18, 19, 'VALIDATION_FAILED'],
  [18, 49, 'VALIDATION_FAILED'],
  [20, 18, 'VALIDATION_FAILED'],
  [-2, 0, 'VALIDATION_FAILED'],
] as const)('guests with two nights are moved to day %i to %i: %j', (from, until, outcome) => {
  const { world } = createLocalApi();
  const stay = staysOf(world).get('stay-duan-ruoxi');
  const room = stay?.rooms[0];
  const [guest, other] = ['order-guest-1', 'order-guest-2'].map((id) => ordersOf(world).get(id) as Order);
  // Fails with a clear message when the seeded records are gone, instead of with a type error
  // further on.
  if (!room || !guest || !other) throw new Error('The seed has changed');
  const night = (state: 'OPEN' | 'BOOKED' | 'LOCKED') => ({ state, priceCents: 36_800 });
  // Opens 60 nights, more than the furthest case needs, so a refusal comes from the nights changed
  // below or from the request itself. The end day is not slept in: 18 to 20 takes nights 18 and
  // 19, while 19 to 21 runs into night 20, held by the other guest.
  room.nights = Object.fromEntries(daysFrom(todayInChina(), 60).map((day) => [day, night('OPEN')]));
  room.nights[inDays(14)] = night('BOOKED');
  room.nights[inDays(17)] = night('LOCKED');
  delete room.nights[inDays(23)];
  other.holds = { [nightKey(room, inDays(20))]: 1 };
  // The guest's own night 11 is also part of the move to 11 to 13, which has to succeed: an
  // order's own holds must not stand in its way.
  guest.holds = { [nightKey(room, inDays(10))]: 1, [nightKey(room, inDays(11))]: 1 };
  guest.metadata = { startDate: inDays(10), endDate: inDays(12), roomId: room.id };

  const days = typeof outcome === 'string' ? outcome : outcome.map((day) => inDays(Number(day)));
  expect(outcomeOf(world, guest, from, until)).toEqual(days);
});

/** It leaves on one weekday, has four places, and two of them are taken a fortnight on. */
test.each([
  ['the next week', 7, 2, ['+7']],
  ['a day without a departure', 8, 2, 'DEPARTURE_CLOSED'],
  ['a week with too few places', 14, 2, 'NOT_ENOUGH_PLACES'],
  ['a longer journey', 7, 3, 'VALIDATION_FAILED'],
] as const)('three travellers are moved to %s', (_, from, days, outcome) => {
  const { world } = createLocalApi();
  const order = ordersOf(world).get('order-songs') as Order;
  const other = ordersOf(world).get('order-sold-shortened') as Order;
  const route = routesOf(world).get(order.productId);
  if (!route) throw new Error('The seed has changed');
  // Leaving on today's weekday makes days 7, 14 and 21 departures, and day 8 none.
  route.departures = { weekdays: [weekdayOf(todayInChina())], places: 4, weekendExtra: 0 };
  // Leaves 4 - 2 = 2 places on day 14, too few for the three travellers.
  other.holds = { [placesKey(route, inDays(14))]: 2 };
  // The journey runs from day 21 to 23, a span of two days. Moving it with a span of two therefore
  // keeps its length, and a span of three is refused.
  Object.assign(order, {
    quantity: 3,
    holds: { [placesKey(route, inDays(21))]: 3 },
    metadata: { startDate: inDays(21), endDate: inDays(23) },
  });
  const expected = typeof outcome === 'string' ? outcome : outcome.map((day) => inDays(Number(day)));
  expect(outcomeOf(world, order, from, from + days)).toEqual(expected);
});

test.each(['order-guest-1', 'order-songs'])('%s can be moved also when its seller may sell nothing new', (id) => {
  const { world } = createLocalApi();
  const order = ordersOf(world).get(id) as Order;
  const { startDate, endDate } = order.metadata as Record<'startDate' | 'endDate', string>;
  // Ends all of the seller's agreements, so that the seller may no longer sell while the order
  // already made remains.
  for (const agreement of operatingAgreementsOf(world)) {
    if (agreement.holderId === order.sellerId) agreement.status = 'TERMINATED';
  }
  // Tries 30 start days, since the seeded calendar is left as it is and may be full on some of
  // them. The length is taken from the dates read before the loop, so it stays the same even after
  // a move has succeeded.
  const outcomes = Array.from({ length: 30 }, (_, day) =>
    outcomeOf(world, order, day + 1, day + 1 + daysBetween(startDate, endDate)),
  );
  // A move that worked gives an array of days and a refusal gives a code, so one array among the
  // outcomes is enough.
  expect(outcomes).toContainEqual(expect.any(Array));
});
