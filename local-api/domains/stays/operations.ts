/*
 * Builds the signed-in seller's dashboard from their current orders. Orders that have a stage are
 * split into stays and routes, and each list is then mapped to bookings, open risks and cleaning
 * work. Nothing is stored: every request derives the entries anew, so they vanish once the order
 * or its after-sales case moves on.
 */
import type { Hono } from 'hono';
import { isRunning } from '../../records/orders/afterSales.ts';
import { currentOrders, type Order, type OrderType } from '../../records/orders/orders.ts';
import { requireUser } from '../../records/people/sessions.ts';
import { reply } from '../../replies.ts';
import type { World } from '../../world.ts';

/**
 * The product appears as `route` with a `title` or as `property` with a `name`, depending on the
 * order type; the other key is left out.
 */
const bookingView = ({ id, orderNo, orderType, productId, title, stage, createdAt, metadata }: Order) => ({
  id,
  createdAt,
  startDate: metadata?.startDate,
  endDate: metadata?.endDate,
  workflowSummary: { stage },
  order: { id, orderNo },
  ...(orderType === 'TRAVEL_ROUTE'
    ? { route: { id: productId, title } }
    : { property: { id: productId, name: title } }),
});

/**
 * Gives one entry per running case, so an order with two of them appears twice and one without
 * adds nothing.
 */
const risksOf = ({ title, afterSales }: Order) =>
  afterSales.filter(isRunning).map(({ id, reason, createdAt }) => ({
    id,
    status: 'OPEN',
    title: `${title}：客人提出了售后`,
    summary: reason,
    createdAt,
  }));

/** A room waits to be cleaned from its guests' leaving until they have confirmed their stay. */
const cleaningOf = ({ id, productId, title, stage, createdAt }: Order) =>
  stage === 'AWAITING_BUYER_CONFIRMATION'
    ? [
        {
          id: `cleaning-${id}`,
          status: 'PENDING',
          title: '退房保洁',
          property: { id: productId, name: title },
          createdAt,
        },
      ]
    : [];

export function addOperationsRoutes(api: Hono, world: World) {
  api.get('/me/operations/dashboard', (c) => {
    const { id } = requireUser(c, world);
    // An order without a stage is left out, even when this person is its seller.
    const paid = currentOrders(world).filter(({ sellerId, stage }) => sellerId === id && stage);
    // Order types other than the two asked for below don't reach the dashboard.
    const ofType = (type: OrderType) => paid.filter(({ orderType }) => orderType === type);
    const stays = ofType('TRAVEL_HABITAT');
    const journeys = ofType('TRAVEL_ROUTE');
    return reply(c, {
      riskEvents: [...stays, ...journeys].flatMap(risksOf),
      cleaningTickets: stays.flatMap(cleaningOf),
      travelHabitatBookings: stays.map(bookingView),
      travelRouteBookings: journeys.map(bookingView),
    });
  });
}
