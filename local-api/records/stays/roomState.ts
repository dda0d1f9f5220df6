import { addDays, type Day, dayInChina, todayInChina } from '#core/calendarDay.ts';
import { Refusal } from '../../replies.ts';
import type { World } from '../../world.ts';
import { takeStep } from '../orders/fulfilment.ts';
import { currentOrders, heldKeys, holdsOf, type Order, type Stage } from '../orders/orders.ts';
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

const hasGuests = (night: Night | undefined) => night?.state === 'OCCUPIED' || night?.state === 'BOOKED';

/** What a night is when nobody has it: its host may have locked it, or never offered it. */
function onceFreeOf(night: Night | undefined): Night['onceFree'] {
  if (!night) return 'CLOSED';
  return hasGuests(night) ? night.onceFree : night.state;
}

function occupy(stay: Stay, room: Room, day: Day) {
  const night = room.nights[day];
  const priceCents = night?.priceCents ?? basePriceOf(stay, room);
  room.nights[day] = { ...night, state: 'OCCUPIED', priceCents, onceFree: onceFreeOf(night) };
}

function giveBack({ nights }: Room, day: Day) {
  const { priceCents = 0, hasOwnPrice, onceFree: state = 'OPEN' } = nights[day] ?? {};
  if (state === 'CLOSED') delete nights[day];
  else nights[day] = { state, priceCents, hasOwnPrice };
}

/**
 * The price is that of a room without a surcharge; without one, nights keep theirs. The stay's usual one is named without
 * a thought, so it changes no night that is open at a price of its own, as weekends are. Tells which those are, which have
 * lost theirs, and which were locked before: the host may have forgotten.
 */
export function openNights(world: World, stay: Stay, days: Day[], priceCents?: number) {
  const isHosts = hostsOwnNights(world);
  const nights = stay.rooms.flatMap((room) => days.filter((day) => isHosts(room, day)).map((day) => ({ room, day })));
  if (nights.length === 0) throw refused('这些夜晚都已有安排，无法开放');
  const locked = nights.filter(({ room, day }) => room.nights[day]?.state === 'LOCKED');
  const isUsual = priceCents === stay.basePriceCents;
  const keepsPrice = (night?: Night) => night?.hasOwnPrice && (!priceCents || (isUsual && night.state !== 'LOCKED'));
  const ownPriced = nights.filter(({ room, day }) => keepsPrice(room.nights[day]));
  const repriced = locked.filter(({ room, day }) => isUsual && room.nights[day]?.hasOwnPrice);
  for (const room of stay.rooms) {
    for (const day of days) {
      const night = room.nights[day] ?? { state: 'OPEN', priceCents: basePriceOf(stay, room) };
      // Also a night that is taken: should it be given back, it is sold, and at this price.
      room.nights[day] = {
        ...night,
        state: night.state === 'LOCKED' ? 'OPEN' : night.state,
        onceFree: undefined,
        ...(priceCents &&
          !keepsPrice(night) && { priceCents: priceCents + (room.extraCents ?? 0), hasOwnPrice: !isUsual }),
      };
    }
  }
  const daysOf = (some: typeof nights) => [...new Set(some.map(({ day }) => day))].toSorted();
  return {
    opened: daysOf(nights),
    unlocked: daysOf(locked),
    ownPriced: daysOf(ownPriced),
    repriced: daysOf(repriced),
  };
}

export function lockNights(world: World, stay: Stay, days: Day[]): void {
  const isHosts = hostsOwnNights(world);
  const taken = days.find((day) => !stay.rooms.some((room) => isHosts(room, day)));
  if (taken) throw refused(`${taken} 已有客人或订单，无法锁房`);
  // Also a night that somebody has ordered or spends here: should they not pay, or leave, nobody else is to have it.
  for (const room of stay.rooms) {
    for (const day of days) {
      const night = room.nights[day] ?? { state: 'OPEN', priceCents: basePriceOf(stay, room) };
      if (hasGuests(night)) night.onceFree = 'LOCKED';
      else if (night.state !== 'KEPT_FOR_ROUTE') room.nights[day] = { ...night, state: 'LOCKED' };
    }
  }
}

const NOON_MS = 12 * 3_600_000;

/** Who has paid and is expected on that day: those who begin then, told apart by their nights, else those who are late. */
function expectedOn(world: World, stay: Stay, day: Day, nights?: number): Order | undefined {
  const expected = bookingsOf(world, stay).filter(({ stage }) => BEFORE_ARRIVAL.includes(stage));
  const holding = (night: Day) => (order: Order) =>
    stay.rooms.some((room) => Object.hasOwn(order.holds, nightKey(room, night)));
  // Who comes after midnight comes for the night before, which runs until noon.
  const nightUnderWay = day === todayInChina() ? dayInChina(Date.now() - NOON_MS) : day;
  const arriving = expected.filter(({ metadata }) => metadata?.startDate === day);
  return (
    arriving.find(({ metadata }) => metadata?.nights === nights) ??
    arriving[0] ??
    expected.find(holding(day)) ??
    expected.find(holding(nightUnderWay))
  );
}

/** For the nights that they have paid for. Gives their booking, or nothing when nobody is expected on that day. */
export function checkInBooking(world: World, stay: Stay, day: Day, nights?: number): Order | undefined {
  const booking = expectedOn(world, stay, day, nights);
  const room = booking && roomOf(stay, booking);
  if (!room) return undefined;
  for (const night of Object.keys(room.nights)) {
    if (Object.hasOwn(booking.holds, nightKey(room, night))) occupy(stay, room, night);
  }
  if (booking.stage === 'PENDING_CONTACT_CONFIRMATION') takeStep(booking, 'confirm-contact');
  takeStep(booking, 'start-fulfillment');
  return booking;
}

const paidJourneys = (world: World, stay: Stay) =>
  currentOrders(world).filter(({ productId, status }) => productId !== stay.id && status !== 'PENDING_PAY');

/** The travellers of a journey that spends its nights here. The order is for its organiser to move on. */
export function checkInTravellers(world: World, stay: Stay, day: Day): Order | undefined {
  const keeps = (order: Order, room: Room, night: Day) => Object.hasOwn(holdsOf(order), nightKey(room, night));
  const journey = paidJourneys(world, stay).find((order) =>
    stay.rooms.some((room) => room.nights[day]?.state !== 'OCCUPIED' && keeps(order, room, day)),
  );
  if (!journey) return undefined;
  for (const room of stay.rooms) {
    for (let night = day; keeps(journey, room, night); night = addDays(night, 1)) {
      occupy(stay, room, night);
    }
  }
  return journey;
}

/** The host's own guests, expected or not. */
export function checkInOwnGuests(world: World, stay: Stay, days: Day[]): void {
  const isHosts = hostsOwnNights(world);
  const isPromised = (room: Room, day: Day) => room.nights[day]?.state === 'BOOKED';
  const room =
    stay.rooms.find((candidate) => days.every((day) => isPromised(candidate, day))) ??
    stay.rooms.find((candidate) => days.every((day) => isHosts(candidate, day)));
  if (!room) throw refused('这几夜没有空房，无法办理入住');
  for (const day of days) occupy(stay, room, day);
}

/** Whoever is in the house, in one room. Without a booking of the stay they are travellers or the host's own guests. */
interface Party {
  room: Room;
  /** The day on which they are to leave. */
  until: Day;
  booking?: Order;
}

/** The nights that bookings of the stay itself hold. */
const bookedNights = (world: World, stay: Stay) => heldKeys(world, ({ productId }) => productId === stay.id);

function partiesIn(world: World, stay: Stay, day: Day): Party[] {
  const held = bookedNights(world, stay);
  const booked = bookingsOf(world, stay).flatMap((booking) => {
    const room = roomOf(stay, booking);
    const { startDate, endDate } = booking.metadata ?? {};
    const isIn = booking.stage === 'IN_FULFILLMENT' && String(startDate) <= day;
    return room && isIn ? [{ room, until: String(endDate), booking }] : [];
  });
  const own = stay.rooms.flatMap((room) => {
    const isTheirs = (night: Day) => room.nights[night]?.state === 'OCCUPIED' && !held.has(nightKey(room, night));
    if (!isTheirs(day) && !isTheirs(addDays(day, -1))) return [];
    let until = day;
    while (isTheirs(until)) until = addDays(until, 1);
    return [{ room, until }];
  });
  return [...booked, ...own];
}

const nameOf = ({ booking, room }: Party) =>
  booking?.recipient?.name || `${room.name?.split(' · ').at(-1) ?? '自己'}的客人`;

/** A paid stay that was ended can't be taken up again, so nobody guesses which of them leaves before their common day. */
function refuseToGuess(parties: Party[]): void {
  const [first, ...others] = parties;
  if (!first || others.length === 0 || first.until <= todayInChina()) return;
  if (others.some(({ until }) => until !== first.until) || !parties.some(({ booking }) => booking)) return;
  const names = parties.map(nameOf).join('、');
  throw refused(`${names}都在 ${first.until} 退房，分不清是谁提前离开，请到当天再办理`);
}

/**
 * Who leaves on that day: those who are to, or are late. Others leave early by the day on which they were to, so that a
 * second press ends nobody's stay.
 */
function leavingOn(parties: Party[], day: Day): Party {
  if (parties.length === 0) throw refused(`${day} 没有在住的客人`);
  const dueThen = parties.filter(({ until }) => until === day);
  refuseToGuess(dueThen);
  const due = dueThen[0] ?? parties.find(({ until }) => until < day);
  if (due) return due;
  refuseToGuess(parties);
  const told = parties.map((party) => `${nameOf(party)}（${party.until}）`).join('、');
  throw refused(`${day} 没有客人应退房。有人提前离开时，请把日期选为这位客人原定的退房日：${told}`);
}

/**
 * Whoever leaves early gives the remaining nights back, though an order goes on holding those it has paid for. Gives the
 * name of those who left.
 */
export function checkOut(world: World, stay: Stay, day: Day): string {
  const party = leavingOn(partiesIn(world, stay, day), day);
  const { room, until, booking } = party;
  const held = bookedNights(world, stay);
  const isTheirs = (night: Day) =>
    room.nights[night]?.state === 'OCCUPIED' &&
    (booking ? Object.hasOwn(booking.holds, nightKey(room, night)) : !held.has(nightKey(room, night)));
  const today = todayInChina();
  let leftOn = day;
  // Who is named by a later day leaves now, or doesn't come at all.
  if (day === until) while (leftOn > today && isTheirs(addDays(leftOn, -1))) leftOn = addDays(leftOn, -1);
  for (let night = leftOn; isTheirs(night); night = addDays(night, 1)) giveBack(room, night);
  // By their last night they would still be in the house, before others who leave today.
  const lastNight = addDays(leftOn, -1);
  if (lastNight < today && isTheirs(lastNight)) giveBack(room, lastNight);
  if (booking) {
    takeStep(booking, 'complete-fulfillment');
    booking.leftOn = leftOn;
  }
  return nameOf(party);
}

/** Somebody has paid for nights here, alone or with a journey, and hasn't left yet. */
export function hasGuestsAhead(world: World, stay: Stay): boolean {
  const isAhead = ({ stage }: Order) => stage === 'IN_FULFILLMENT' || BEFORE_ARRIVAL.includes(stage);
  // Who was here last night leaves today.
  const lastNight = addDays(todayInChina(), -1);
  const isNightHere = (key: string) =>
    stay.rooms.some((room) => key.startsWith(nightKey(room, '')) && key >= nightKey(room, lastNight));
  return (
    bookingsOf(world, stay).some(isAhead) ||
    paidJourneys(world, stay).some((order) => Object.keys(holdsOf(order)).some(isNightHere))
  );
}

export const hasOpenNight = ({ rooms }: Stay) =>
  rooms.some(({ nights }) =>
    Object.entries(nights).some(([day, { state }]) => day >= todayInChina() && state === 'OPEN'),
  );
