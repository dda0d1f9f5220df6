/*
 * Takes a booking of one room for consecutive nights. readBooking checks the request against the
 * stay and refuses at the first field that is wrong. The route then checks that the seller may
 * sell and that each night is open, and turns room, nights and guests into an order line for
 * placeOrder.
 */
import type { Hono } from 'hono';
import { daysBetween, daysFrom, isDay } from '#core/calendarDay.ts';
import { countsFor, type OrderLine } from '../../records/orders/orders.ts';
import { placeOrder } from '../../records/orders/placeOrder.ts';
import { orderView } from '../../records/orders/views.ts';
import { requireUser } from '../../records/people/sessions.ts';
import { nightKey, roomCalendar } from '../../records/stays/calendar.ts';
import { requirePublicStay, type Stay, sellerIdOf } from '../../records/stays/stays.ts';
import { clientSurfaceOf, requireSeller } from '../../records/trade/admission.ts';
import { type Fields, invalid, Refusal, readBody, reply, requireText, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';

const MOST_NIGHTS = 366;

function readBooking(body: Fields, stay: Stay) {
  // A request that names no room means the one that has the stay's own id; a stay without such a
  // room needs the choice to be explicit.
  const roomId = textOf(body, 'selectedHabitatId') || stay.id;
  const room = stay.rooms.find(({ id }) => id === roomId);
  if (!room) throw invalid('selectedHabitatId', '请先在房态日历中选择房间');

  const startDate = textOf(body, 'checkInDate');
  const endDate = textOf(body, 'checkOutDate');
  // From 3 to 5 March is 2 nights, as the day of departure isn't slept. An invalid date counts as
  // 0 nights and so fails the same check.
  const nights = isDay(startDate) && isDay(endDate) ? daysBetween(startDate, endDate) : 0;
  if (nights < 1 || nights > MOST_NIGHTS) throw invalid('checkOutDate', '请选择有效的住宿区间');

  const guestCount = Number(body.guestCount);
  if (!Number.isInteger(guestCount) || guestCount < 1) throw invalid('guestCount', '请填写入住人数');
  if (guestCount > stay.maxGuests) throw invalid('guestCount', `该房间最多接待${stay.maxGuests}人`);
  // The field may be left out, but the text '1' is refused, as the comparison is strict.
  if ((body.roomCount ?? 1) !== 1) throw invalid('roomCount', '每笔订单只能预订一间');

  const name = requireText(body, 'contactName', '请填写联系人姓名');
  const phone = textOf(body, 'contactPhone');
  if (!/^1\d{10}$/.test(phone)) throw invalid('contactPhone', '联系人手机号不正确');
  const recipient = { name, phone, specialRequests: textOf(body, 'specialRequests') };
  return { room, startDate, endDate, nights, guestCount, recipient };
}

export function addStayBookingRoutes(api: Hono, world: World) {
  api.post('/travel-bookings', async (c) => {
    const buyer = requireUser(c, world);
    const body = await readBody(c);
    const stay = requirePublicStay(world, textOf(body, 'propertyId'));
    const { room, startDate, endDate, nights, guestCount, recipient } = readBooking(body, stay);

    requireSeller(world, { sellerId: sellerIdOf(stay), orderType: 'TRAVEL_HABITAT' });
    const calendar = roomCalendar(world, stay, room, daysFrom(startDate, nights), countsFor(stay.id, buyer));
    // A single closed night refuses the whole booking. No await stands between this check and
    // placeOrder, so no other request in this process can take a night in between.
    const taken = calendar.find(({ state }) => state !== 'OPEN');
    if (taken) throw new Refusal(409, 'NIGHT_UNAVAILABLE', `${taken.date} 已不可预订，请重新选择日期`);

    // The total adds up the nights' own prices: 36,800 and 46,800 cents make 83,600. Each night is
    // held once under its room's key.
    const line: OrderLine = {
      orderType: 'TRAVEL_HABITAT',
      sellerId: sellerIdOf(stay),
      productId: stay.id,
      title: room.name ?? stay.facts.name,
      cover: room.coverImage ?? stay.images.coverHero,
      spec: `${nights} 晚 · ${guestCount} 人`,
      quantity: 1,
      totalCents: calendar.reduce((cents, { priceCents }) => cents + priceCents, 0),
      holds: Object.fromEntries(calendar.map(({ date }) => [nightKey(room, date), 1])),
      recipient,
      metadata: {
        ...{ startDate, endDate, nights, guestCount, roomId: room.id },
        snapshot: { policies: { cancellation: stay.facts.cancellationPolicy } },
      },
    };
    // The surface comes after the body's fields, so a value that the client sends under that name
    // is replaced.
    const order = placeOrder(world, buyer, line, { ...body, surface: clientSurfaceOf(c) });
    const property = { id: stay.id, name: stay.facts.name };
    return reply(c, { orderId: order.id, order: orderView(world, order), property, nights }, '预订已提交');
  });
}
