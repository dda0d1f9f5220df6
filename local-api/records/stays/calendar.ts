import { todayInChina } from '#core/calendarDay.ts';
import type { World } from '../../world.ts';
import { heldKeys, type Order } from '../orders/orders.ts';
import { maySell } from '../trade/admission.ts';
import { isHotel, type Night, type Room, type Stay, sellerIdOf } from './stays.ts';

export interface CalendarNight {
  date: string;
  state: Night['state'] | 'CLOSED';
  priceCents: number;
}

export const basePriceOf = (stay: Stay, room: Room) => stay.basePriceCents + (room.extraCents ?? 0);

/** What an order holds for one night of a room. */
export const nightKey = (room: Room, date: string) => `night:${room.id}:${date}`;

/** The nights of a room as they can be sold right now, to somebody whose own orders may not count. */
export function roomCalendar(
  world: World,
  stay: Stay,
  room: Room,
  days: string[],
  isCounted?: (order: Order) => boolean,
  isSelling = maySell(world, { sellerId: sellerIdOf(stay), orderType: 'TRAVEL_HABITAT' }),
): CalendarNight[] {
  const today = todayInChina();
  const held = heldKeys(world, isCounted);
  const isOnSale = stay.status === 'AVAILABLE' && !isHotel(stay) && isSelling;
  return days.map((date) => {
    const night = isOnSale && date >= today ? room.nights[date] : undefined;
    if (!night) return { date, state: 'CLOSED', priceCents: basePriceOf(stay, room) };
    const isBooked = night.state === 'OPEN' && held.has(nightKey(room, date));
    return { date, priceCents: night.priceCents, state: isBooked ? 'BOOKED' : night.state };
  });
}
