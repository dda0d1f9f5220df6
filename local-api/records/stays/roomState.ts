import { addDays, type Day, todayInChina } from '#core/calendarDay.ts';
import { Refusal } from '../../replies.ts';
import type { World } from '../../world.ts';
import { takeStep } from '../orders/fulfilment.ts';
import { currentOrders, heldKeys, type Order, type Stage } from '../orders/orders.ts';
import { basePriceOf, nightKey } from './calendar.ts';
import type { Night, Room, Stay } from './stays.ts';

/** What a host does to the calendar. It concerns every room of the stay, and never a night that is somebody else's. */

export const BEFORE_ARRIVAL: (Stage | undefined)[] = ['PENDING_CONTACT_CONFIRMATION', 'READY_FOR_FULFILLMENT'];

const refused = (message: string) => new Refusal(409, 'ROOM_STATE_CONFLICT', message);

/** The orders of a stay that still hold their nights. */
export const bookingsOf = (world: World, stay: Stay) =>
  currentOrders(world).filter(
    ({ productId, status }) => productId === stay.id && !['CART', 'CANCELLED', 'REFUNDED'].includes(status),
  );

const roomOf = (stay: Stay, { metadata }: Order) => stay.rooms.find(({ id }) => id === metadata?.roomId);

function hostsOwnNights(world: World) {
  const held = heldKeys(world);
  return (room: Room, day: Day) =>
    !held.has(nightKey(room, day)) && ['OPEN', 'LOCKED', undefined].includes(room.nights[day]?.state);
}

function setNight(stay: Stay, room: Room, day: Day, state: Night['state']) {
  room.nights[day] = { state, priceCents: room.nights[day]?.priceCents ?? basePriceOf(stay, room) };
}

/** A room that costs more than the stay's base price keeps that distance. Gives the number of nights opened. */
export function openNights(world: World, stay: Stay, days: Day[], priceCents: number): number {
  const isHosts = hostsOwnNights(world);
  const opened = new Set<Day>();
  for (const room of stay.rooms) {
    const extraCents = Math.max(0, basePriceOf(stay, room) - stay.basePriceCents);
    for (const day of days.filter((day) => isHosts(room, day))) {
      room.nights[day] = { state: 'OPEN', priceCents: priceCents + extraCents };
      opened.add(day);
    }
  }
  if (opened.size === 0) throw refused('这些夜晚都已有安排，无法开放');
  return opened.size;
}

export function lockNights(world: World, stay: Stay, days: Day[]): void {
  const isHosts = hostsOwnNights(world);
  const taken = days.find((day) => !stay.rooms.some((room) => isHosts(room, day)));
  if (taken) throw refused(`${taken} 已有客人或订单，无法锁房`);
  for (const room of stay.rooms) for (const day of days) if (isHosts(room, day)) setNight(stay, room, day, 'LOCKED');
}

/** The party that has paid for that day, for the nights they have paid for; else the host's own guests, expected or not. */
export function checkIn(world: World, stay: Stay, days: Day[]): void {
  const booking = bookingsOf(world, stay).find(
    ({ stage, metadata }) => BEFORE_ARRIVAL.includes(stage) && metadata?.startDate === days[0],
  );
  const bookedRoom = booking && roomOf(stay, booking);
  if (booking && bookedRoom) {
    for (const day of Object.keys(bookedRoom.nights)) {
      if (Object.hasOwn(booking.holds, nightKey(bookedRoom, day))) setNight(stay, bookedRoom, day, 'OCCUPIED');
    }
    if (booking.stage === 'PENDING_CONTACT_CONFIRMATION') takeStep(booking, 'confirm-contact');
    takeStep(booking, 'start-fulfillment');
    return;
  }
  const isHosts = hostsOwnNights(world);
  const isPromised = (room: Room, day: Day) => room.nights[day]?.state === 'BOOKED';
  const room =
    stay.rooms.find((candidate) => days.every((day) => isPromised(candidate, day))) ??
    stay.rooms.find((candidate) => days.every((day) => isHosts(candidate, day)));
  if (!room) throw refused('这几夜没有空房，无法办理入住');
  for (const day of days) setNight(stay, room, day, 'OCCUPIED');
}

/** Whoever leaves early gives the remaining nights back, though an order goes on holding those it has paid for. */
export function checkOut(world: World, stay: Stay, leavingDay: Day): void {
  const [booking] = bookingsOf(world, stay)
    .filter(({ stage, metadata }) => stage === 'IN_FULFILLMENT' && String(metadata?.startDate) <= leavingDay)
    .sort((a, b) => String(a.metadata?.endDate).localeCompare(String(b.metadata?.endDate)));
  const held = heldKeys(world);
  const isTheirs = (room: Room, day: Day) =>
    room.nights[day]?.state === 'OCCUPIED' &&
    (booking ? Object.hasOwn(booking.holds, nightKey(room, day)) : !held.has(nightKey(room, day)));
  const room = booking
    ? roomOf(stay, booking)
    : stay.rooms.find((candidate) => isTheirs(candidate, addDays(leavingDay, -1)) || isTheirs(candidate, leavingDay));
  if (!room) throw refused(`${leavingDay} 没有在住的客人`);

  for (let day = leavingDay; isTheirs(room, day); day = addDays(day, 1)) setNight(stay, room, day, 'OPEN');
  if (booking) takeStep(booking, 'complete-fulfillment');
}

export const hasOpenNight = ({ rooms }: Stay) =>
  rooms.some(({ nights }) =>
    Object.entries(nights).some(([day, { state }]) => day >= todayInChina() && state === 'OPEN'),
  );
