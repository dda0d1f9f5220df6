import { daysBetween, isDay, todayInChina } from '#core/calendarDay.ts';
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
import type { Order } from './orders.ts';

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

function moveToDays(order: Order, startDate: string, endDate: string): void {
  if (!isDay(startDate) || !isDay(endDate)) throw invalid('rescheduledStartAt', '日期格式应如 2026-08-20');
  if (startDate < todayInChina() || daysBetween(startDate, endDate) < 1) {
    throw invalid('rescheduledEndAt', '入住日期不能早于今天，离店日期须晚于入住日期');
  }
  order.metadata = { ...order.metadata, startDate, endDate };
  order.rescheduled = { rescheduledStartAt: startDate, rescheduledEndAt: endDate };
}

/** Refuses before it changes anything. The older stays and routes are moved by hand, as the ruling's note says. */
export function reschedule(world: World, order: Order, ruling: Fields): void {
  if (hasSessions(order)) moveToSession(world, order, textOf(ruling, 'rescheduledSessionId'));
  else if (order.orderType === 'PHASE1_HABITAT_STAY') {
    moveToDays(order, textOf(ruling, 'rescheduledStartAt'), textOf(ruling, 'rescheduledEndAt'));
  }
}
