import { addDays, daysBetween, isDay, todayInChina } from '#core/calendarDay.ts';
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
import { heldKeys, type Order } from './orders.ts';

const hasSessions = ({ orderType }: Order) =>
  orderType === 'PHASE1_TRAVEL_DOMESTIC' || orderType === 'PHASE1_PERFORMANCE_LIVE';

const sessionsAhead = (world: World, { product, version }: Publication) =>
  version.sessions
    .filter(({ startsAt }) => Date.parse(startsAt) > Date.now())
    .map(({ approval: _, ...session }) => ({ ...session, remainingCapacity: placesLeft(world, product, session) }));

const snapshotOf = ({ metadata }: Order) => (isFields(metadata?.snapshot) ? metadata.snapshot : {});

/** The order's snapshot with the sessions that are published now, not those of the day it was bought. */
export function snapshotToChooseFrom(world: World, order: Order): Fields {
  const publication = publications(world).find(({ product }) => product.id === order.productId);
  return { ...snapshotOf(order), sessions: publication ? sessionsAhead(world, publication) : [] };
}

function moveToSession(world: World, order: Order, sessionId: string): void {
  const publication = requirePublication(world, order.productId);
  const { product, version } = publication;
  const sessions = sessionsAhead(world, publication);
  const session = sessions.find(({ id, status }) => id === sessionId && status === 'ACTIVE');
  if (!session || sessionId === order.metadata?.sessionId) {
    throw invalid('rescheduledSessionId', '请选择另一个可用的班期');
  }
  const sku = version.skus.find((offer) => offer.sessionId === sessionId && order.spec.endsWith(offer.name));
  if (sku?.status !== 'ACTIVE') throw conflict('OFFER_UNAVAILABLE', '所选班期没有买家购买的规格');
  if (Math.min(session.remainingCapacity, stockLeft(world, product, sku)) < order.quantity) {
    throw conflict('SESSION_FULL', '所选班期的名额不足');
  }
  const { startDate: _start, endDate: _end, ...kept } = order.metadata ?? {};
  order.spec = `${session.name} · ${sku.name}`;
  order.holds = { [skuKey(product, sku)]: order.quantity, [sessionKey(product, session)]: order.quantity };
  order.metadata = { ...kept, sessionId, skuId: sku.id, snapshot: { ...snapshotOf(order), sessions } };
  order.rescheduled = {
    rescheduledStartAt: session.startsAt,
    rescheduledEndAt: session.endsAt,
    rescheduledSessionName: session.name,
  };
}

/** A stay's nights or a journey's departure, under the new days. */
function holdsOn({ holds }: Order, startDate: string, endDate: string) {
  const dated = /^(night|departure):(.*):[\d-]+$/;
  const kept = Object.entries(holds).flatMap(([key, count]): [string, number][] => {
    const [, kind, id] = dated.exec(key) ?? [];
    if (!kind) return [[key, count]];
    const days = kind === 'night' ? daysBetween(startDate, endDate) : 1;
    return Array.from({ length: days }, (_, day) => [`${kind}:${id}:${addDays(startDate, day)}`, count]);
  });
  return Object.fromEntries(kept);
}

function moveToDays(world: World, order: Order, startDate: string, endDate: string): void {
  if (!isDay(startDate) || !isDay(endDate)) throw invalid('rescheduledStartAt', '日期格式应如 2026-08-20');
  if (startDate < todayInChina() || daysBetween(startDate, endDate) < (order.orderType === 'TRAVEL_ROUTE' ? 0 : 1)) {
    throw invalid('rescheduledEndAt', '开始日期不能早于今天，结束日期须晚于开始日期');
  }
  const holds = holdsOn(order, startDate, endDate);
  const held = heldKeys(world);
  if (Object.keys(holds).some((key) => key.startsWith('night:') && held.has(key) && !Object.hasOwn(order.holds, key))) {
    throw conflict('NIGHTS_TAKEN', '所选日期已有其他预订，请另选日期');
  }
  order.holds = holds;
  order.metadata = { ...order.metadata, startDate, endDate };
  order.rescheduled = { rescheduledStartAt: startDate, rescheduledEndAt: endDate };
}

/** Refuses before it changes anything. */
export function reschedule(world: World, order: Order, ruling: Fields): void {
  if (hasSessions(order)) moveToSession(world, order, textOf(ruling, 'rescheduledSessionId'));
  else moveToDays(world, order, textOf(ruling, 'rescheduledStartAt'), textOf(ruling, 'rescheduledEndAt'));
}
