/*
 * Moves an order to another time when a reschedule is ruled. Orders sold by session go to a
 * session that hasn't started yet; the others go to new calendar days, where a stay needs its
 * nights free and a journey needs a departure with enough places. Both paths do their refusing
 * first and write the order's holds, metadata and `rescheduled` last, so a throw leaves the order
 * as it was. The list of sessions to choose from is built by the same helper that later validates
 * the choice, so the two apply the same time filter.
 */
import { type Day, daysBetween, daysFrom, isDay, todayInChina } from '#core/calendarDay.ts';
import { recordsOf } from '#core/serverValues.ts';
import { conflict, type Fields, invalid, isFields, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';
import {
  type Publication,
  placesLeft,
  publications,
  requirePublication,
  sessionKey,
  skuKey,
  stockLeft,
} from '../published/products.ts';
import { nightKey, roomCalendar } from '../stays/calendar.ts';
import { staysOf } from '../stays/stays.ts';
import { departureOn, partyHolds } from '../travel/departures.ts';
import { requirePackage, routesOf } from '../travel/routes.ts';
import type { Order } from './orders.ts';

const hasSessions = ({ orderType }: Order) =>
  orderType === 'PHASE1_TRAVEL_DOMESTIC' || orderType === 'PHASE1_PERFORMANCE_LIVE';

/**
 * Sessions that have started are dropped, and so is one whose start can't be parsed, because NaN
 * is never greater than now. `approval` is taken out before the rest goes into a view or a
 * snapshot. The capacity is counted at the moment of the call.
 */
const sessionsAhead = (world: World, { product, version }: Publication) =>
  version.sessions
    .filter(({ startsAt }) => Date.parse(startsAt) > Date.now())
    .map(({ approval: _, ...session }) => ({ ...session, remainingCapacity: placesLeft(world, product, session) }));

const snapshotOf = ({ metadata }: Order) => (isFields(metadata?.snapshot) ? metadata.snapshot : {});

/** The order's snapshot with the session that was bought, and those that are published now to be moved to. */
export function snapshotToChooseFrom(world: World, order: Order): Fields {
  // `find` instead of `requirePublication`: when the product is no longer published, the list
  // shrinks to the bought session instead of throwing.
  const publication = publications(world).find(({ product }) => product.id === order.productId);
  const ahead = publication ? sessionsAhead(world, publication) : [];
  // The bought session is added from the snapshot only when it isn't among those ahead, so no id
  // is listed twice. Bought s1 with s2 ahead gives s1, s2; with s1 and s2 both ahead, nothing is
  // added.
  const bought = recordsOf(snapshotOf(order).sessions).filter(
    ({ id }) => id === order.metadata?.sessionId && ahead.every((session) => session.id !== id),
  );
  return { ...snapshotOf(order), sessions: [...bought, ...ahead] };
}

/**
 * All checks stand before the first assignment to `order`. Keep it so, since `upholdDispute`
 * relies on a refusal changing nothing.
 */
function moveToSession(world: World, order: Order, sessionId: string): void {
  const publication = requirePublication(world, order.productId);
  const { product, version } = publication;
  const sessions = sessionsAhead(world, publication);
  const session = sessions.find(({ id, status }) => id === sessionId && status === 'ACTIVE');
  if (!session || sessionId === order.metadata?.sessionId) {
    throw invalid('rescheduledSessionId', '请选择另一个可用的班期');
  }
  // Each session has its own SKUs, so the buyer's one is found again by name: `spec` is written
  // below as session name, dot, SKU name, and therefore ends with the name of what was bought.
  const sku = version.skus.find((offer) => offer.sessionId === sessionId && order.spec.endsWith(offer.name));
  if (sku?.status !== 'ACTIVE') throw conflict('OFFER_UNAVAILABLE', '所选班期没有买家购买的规格');
  // Session and SKU are limited separately and the smaller rest decides: with 5 places but 2 of
  // the SKU left, an order of 3 is refused.
  if (Math.min(session.remainingCapacity, stockLeft(world, product, sku)) < order.quantity) {
    throw conflict('SESSION_FULL', '所选班期的名额不足');
  }
  // Dates from an earlier booking would contradict the new session, so they are left out of the
  // metadata that is kept.
  const { startDate: _start, endDate: _end, ...kept } = order.metadata ?? {};
  order.spec = `${session.name} · ${sku.name}`;
  // Replaced as a whole, not merged, so that the order stops holding its old session and SKU.
  order.holds = { [skuKey(product, sku)]: order.quantity, [sessionKey(product, session)]: order.quantity };
  order.metadata = { ...kept, sessionId, skuId: sku.id, snapshot: { ...snapshotOf(order), sessions } };
  order.rescheduled = {
    rescheduledStartAt: session.startsAt,
    rescheduledEndAt: session.endsAt,
    rescheduledSessionName: session.name,
  };
}

/** What was ordered is moved also when its seller may sell nothing new. */
const IS_SELLING = true;

/** The nights of a host's stay, which must be free as for any other guest. */
function nightsFrom(world: World, order: Order, startDate: Day, nights: number): Order['holds'] {
  const stay = staysOf(world).get(order.productId);
  // An order without a `roomId` is for the room that carries the stay's own id.
  const room = stay?.rooms.find(({ id }) => id === (order.metadata?.roomId ?? stay.id));
  if (!stay || !room) throw conflict('ROOM_UNAVAILABLE', '买家预订的房间已不再接待');
  // The order itself is left out of the count, or its present nights would block a move that
  // overlaps them, such as from 10–13 August to 11–14 August.
  const calendar = roomCalendar(world, stay, room, daysFrom(startDate, nights), (other) => other !== order, IS_SELLING);
  const taken = calendar.find(({ state }) => state !== 'OPEN');
  if (taken) throw conflict('NIGHTS_TAKEN', `${taken.date} 不可预订，请另选日期`);
  // One hold for each night, whatever the order's quantity is.
  return Object.fromEntries(calendar.map(({ date }) => [nightKey(room, date), 1]));
}

/** The places and beds of a journey, on a day on which it departs. */
function placesOn(world: World, order: Order, startDate: Day): Order['holds'] {
  const route = routesOf(world).get(order.productId);
  if (!route) throw conflict('ROUTE_UNAVAILABLE', '买家预订的线路已不再出发');
  // The same exclusion serves the capacity check and `partyHolds`, so both count the day as if
  // this order had not been placed.
  const isCounted = (other: Order) => other !== order;
  const departure = departureOn(world, route, requirePackage(route), startDate, isCounted, IS_SELLING);
  if (!departure.isBookable) throw conflict('DEPARTURE_CLOSED', `${startDate} 不出发或已满，请另选日期`);
  if (departure.remainingCapacity < order.quantity) {
    throw conflict('NOT_ENOUGH_PLACES', `${startDate} 仅剩 ${departure.remainingCapacity} 个名额，请另选日期`);
  }
  return partyHolds(world, route, startDate, order.quantity, isCounted);
}

/**
 * The new period must be as long as the one that was bought. Journeys and habitat stays get new
 * holds; other order types keep theirs and change only their dates.
 */
function moveToDays(world: World, order: Order, startDate: string, endDate: string): void {
  if (!isDay(startDate) || !isDay(endDate)) throw invalid('rescheduledStartAt', '日期格式应如 2026-08-20');
  const isJourney = order.orderType === 'TRAVEL_ROUTE';
  const nights = daysBetween(startDate, endDate);
  // Days written as year-month-day sort correctly as plain strings. A journey may start and end on
  // the same day, while anything else needs at least one night.
  if (startDate < todayInChina() || nights < (isJourney ? 0 : 1)) {
    throw invalid('rescheduledEndAt', '开始日期不能早于今天，结束日期须晚于开始日期');
  }
  const { startDate: boughtFrom, endDate: boughtUntil } = order.metadata ?? {};
  // Without two valid dates on the order there is nothing to compare with, and the requested
  // length is accepted.
  const bought = isDay(boughtFrom) && isDay(boughtUntil) ? daysBetween(boughtFrom, boughtUntil) : nights;
  if (nights !== bought) {
    // A journey counts both its first and last day: 1 to 3 August are 2 nights but are told as 3
    // 天.
    const told = isJourney ? `${bought + 1} 天` : `${bought} 晚`;
    throw invalid('rescheduledEndAt', `买家购买的是 ${told}，改期后须同样是 ${told}`);
  }
  if (isJourney) order.holds = placesOn(world, order, startDate);
  else if (order.orderType === 'TRAVEL_HABITAT') order.holds = nightsFrom(world, order, startDate, nights);
  // The new days replace the old ones, so a later move is measured against them; the length stays
  // the same.
  order.metadata = { ...order.metadata, startDate, endDate };
  order.rescheduled = { rescheduledStartAt: startDate, rescheduledEndAt: endDate };
}

/** Refuses before it changes anything. */
export function reschedule(world: World, order: Order, ruling: Fields): void {
  if (hasSessions(order)) moveToSession(world, order, textOf(ruling, 'rescheduledSessionId'));
  else moveToDays(world, order, textOf(ruling, 'rescheduledStartAt'), textOf(ruling, 'rescheduledEndAt'));
}
