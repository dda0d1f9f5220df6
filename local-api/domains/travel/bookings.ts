/*
 * Turns a posted travel booking into an order. The body is checked first, then the seller, then
 * the chosen departure, and placeOrder runs only with a line that passed all three. One counting
 * rule, made for this route and buyer, goes to both the availability check and the holds.
 */
import type { Hono } from 'hono';
import { addDays, isDay } from '#core/calendarDay.ts';
import { toCents } from '#core/money.ts';
import { countsFor, type OrderLine } from '../../records/orders/orders.ts';
import { placeOrder } from '../../records/orders/placeOrder.ts';
import { orderView } from '../../records/orders/views.ts';
import type { Person } from '../../records/people/people.ts';
import { requireUser } from '../../records/people/sessions.ts';
import { clientSurfaceOf, requireSeller } from '../../records/trade/admission.ts';
import { departureOn, partyHolds } from '../../records/travel/departures.ts';
import { requirePackage, requirePublicRoute } from '../../records/travel/routes.ts';
import { type Fields, invalid, Refusal, readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';

function lineOf(world: World, buyer: Person, body: Fields): OrderLine {
  const route = requirePublicRoute(world, requireText(body, 'routeId', '缺少旅行线路'));
  const offer = requirePackage(route, requireText(body, 'packageCode', '请选择档位'));
  const { startDate, guestCount } = body;
  if (!isDay(startDate)) throw invalid('startDate', '请选择出发日期');
  // The typeof test refuses a numeric string such as "2", so the products below rest on a whole
  // number.
  if (typeof guestCount !== 'number' || !Number.isInteger(guestCount) || guestCount < 1) {
    throw invalid('guestCount', '旅人人数不正确');
  }
  const name = requireText(body, 'contactName', '请填写联系人姓名');
  const phone = textOf(body, 'contactPhone');
  if (!/^1\d{10}$/.test(phone)) throw invalid('contactPhone', '请填写正确的联系人手机号');

  requireSeller(world, { sellerId: route.principalId, orderType: 'TRAVEL_ROUTE' });
  const isCounted = countsFor(route.id, buyer);
  const { isBookable, remainingCapacity, priceValue } = departureOn(world, route, offer, startDate, isCounted);
  // A closed day is refused before places are compared, so the buyer hears that another day is
  // needed, not a smaller party.
  if (!isBookable) throw new Refusal(409, 'DEPARTURE_CLOSED', '该行期已满或暂不可订，请另选一天');
  // A party may take the last places: with 4 left, 4 guests pass and 5 are refused.
  if (guestCount > remainingCapacity) {
    throw new Refusal(409, 'NOT_ENOUGH_PLACES', `该行期仅剩 ${remainingCapacity} 个名额`);
  }
  // The seller's unit price is capped at the selling price: 12000 cents of supply against a price
  // of 10000 counts as 10000, so 3 guests give 30000. Without a supply price the product is 0 and
  // the member becomes undefined. The end date counts the start as day one, so 3 days from the
  // 10th end on the 12th.
  return {
    orderType: 'TRAVEL_ROUTE',
    sellerId: route.principalId,
    productId: route.id,
    title: route.title,
    cover: route.pictures[0],
    spec: offer.name,
    quantity: guestCount,
    totalCents: toCents(priceValue) * guestCount,
    sellerCents: Math.min(offer.supplyCents ?? 0, toCents(priceValue)) * guestCount || undefined,
    holds: partyHolds(world, route, startDate, guestCount, isCounted),
    recipient: { name, phone, specialRequests: textOf(body, 'specialRequests') },
    metadata: {
      startDate,
      endDate: addDays(startDate, route.days.length - 1),
      packageCode: offer.code,
      snapshot: { policies: { cancellation: offer.bookingPolicy } },
      ...(route.operatorName && { supplierName: route.operatorName }),
    },
  };
}

export function addRouteBookingRoutes(api: Hono, world: World) {
  api.post('/travel-route-bookings', async (c) => {
    const buyer = requireUser(c, world);
    const body = await readBody(c);
    // The surface is spread last, so it overrides one sent in the body.
    const order = placeOrder(world, buyer, lineOf(world, buyer, body), { ...body, surface: clientSurfaceOf(c) });
    return reply(c, { order: orderView(world, order) });
  });
}
