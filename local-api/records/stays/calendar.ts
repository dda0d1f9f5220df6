import { todayInChina } from '#core/calendarDay.ts';
import type { World } from '../../world.ts';
import { isHotel, type Night, type Room, type Stay } from './stays.ts';

export interface CalendarNight {
  date: string;
  state: Night['state'] | 'CLOSED' | 'BOOKED';
  priceCents: number;
}

export const basePriceOf = (stay: Stay, room: Room) => room.basePriceCents ?? stay.basePriceCents;

/** The nights of a room as they can be sold right now. */
export function roomCalendar(_world: World, stay: Stay, room: Room, days: string[]): CalendarNight[] {
  const today = todayInChina();
  const isOnSale = stay.status === 'AVAILABLE' && !isHotel(stay);
  return days.map((date) => {
    const night = isOnSale && date >= today ? room.nights[date] : undefined;
    if (!night) return { date, state: 'CLOSED', priceCents: basePriceOf(stay, room) };
    return { date, ...night };
  });
}
