/*
 * Exercises a host's work with a stay, from offering nights and selling them to receiving guests
 * and letting them leave. The tests act through the API as demo accounts, and reach into api.world
 * to read state or to bring about what they need. The helpers read the shared api variable when
 * they are called, so they work on whichever instance is current. Tests that start on a fixed date
 * set the clock first, then replace api, and only then sell, so that the new world is built on
 * that date.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { addDays, daysFrom, todayInChina } from '#core/calendarDay.ts';
import { createLocalApi, type LocalApi } from '../../app.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '../../demoAccounts.ts';
import { decideOperatingAgreement, operatingAgreementOf } from '../../records/agreements/operatingAgreements.ts';
import { openPlatformThread } from '../../records/messages/threads.ts';
import { takeStep } from '../../records/orders/fulfilment.ts';
import { cancelOrder, type Order, ordersOf } from '../../records/orders/orders.ts';
import { completePayment, openPayment } from '../../records/orders/payments.ts';
import { personOf } from '../../records/people/people.ts';
import { endRole, grantRole } from '../../records/people/roles.ts';
import { roomCalendar } from '../../records/stays/calendar.ts';
import { decideStay } from '../../records/stays/review.ts';
import {
  checkInBooking,
  checkInOwnGuests,
  checkInTravellers,
  checkOut,
  lockNights,
  openNights,
} from '../../records/stays/roomState.ts';
import { type Room, type Stay, staysOf } from '../../records/stays/stays.ts';
import { routesOf } from '../../records/travel/routes.ts';
import { complaint } from '../../seed/orders/entries.ts';

let api: LocalApi;
beforeEach(() => {
  // Built anew for each test, because the tests change orders, stays, people and agreements in
  // place.
  api = createLocalApi();
});

/** Asks as somebody: with a body it posts. A refusal is answered by its code. */
async function signIn(account: keyof typeof DEMO_ACCOUNTS) {
  const headers = new Headers();
  // An empty object still posts, as it is truthy, which is how actions without details are sent.
  // Without a body the method stays undefined and the request is a GET; a PATCH has to be named.
  async function ask(path: string, body?: object, method = body && 'POST') {
    const response = await api.request(`/api${path}`, { method, body: JSON.stringify(body), headers });
    const { data, code } = await response.json();
    return code ?? data;
  }
  const { token } = await ask('/auth/login', { phone: DEMO_ACCOUNTS[account].phone, password: DEMO_PASSWORD });
  // The login itself goes out without a token. ask holds on to this same Headers object, so
  // setting the token here signs each later request of the returned function.
  headers.set('Authorization', `Bearer ${token}`);
  return ask;
}

/**
 * Names no room, so a stay whose rooms have ids of their own needs selectedHabitatId as well.
 * Tests that spread this into a journey put their own fields after it, so that a guestCount of 3
 * replaces the 1 given here.
 */
const bookingOf = (propertyId: string, checkInDate: string, checkOutDate: string) => ({
  propertyId,
  checkInDate,
  checkOutDate,
  guestCount: 1,
  contactName: '远山',
  contactPhone: '13800000001',
  specialRequests: '带一只小狗',
  policyConsentAccepted: true,
});

/** Books and pays as the traveller. */
async function sell(...booking: Parameters<typeof bookingOf>): Promise<Order> {
  const traveller = await signIn('traveller');
  // This stay's rooms are numbered, so one must be chosen. For other stays the value is undefined,
  // which JSON leaves out, and the booking falls back to the room with the stay's id.
  const selectedHabitatId = booking[0] === 'stay-duan-ruoxi' ? 'stay-duan-ruoxi-1' : undefined;
  const { orderId } = await traveller('/travel-bookings', { ...bookingOf(...booking), selectedHabitatId });
  const { paymentOrder } = await traveller(`/orders/${orderId}/pay`, {});
  const body = new URLSearchParams({ outcome: 'pay' });
  await api.request(`/api/cashier/${paymentOrder.id}`, { method: 'POST', body });
  // This is the object that the world itself holds, not a copy, so a test can keep it and watch
  // its stage change after a check-in or check-out.
  return ordersOf(api.world).get(orderId) as Order;
}

test('a new stay goes on sale, is booked, and its guest comes and goes', async () => {
  const [host, traveller] = [await signIn('signedHost'), await signIn('traveller')];
  // Leaving two days after arrival makes two nights, today and tomorrow, which is why two locks
  // are counted below. Three nights are opened, so that the third shows what the booking leaves
  // untouched.
  const [startDate, checkoutDate] = [todayInChina(), addDays(todayInChina(), 2)];
  const intakeTemplate = {
    roomFacts: ['床'],
    environmentFacts: ['院'],
    arrivalNote: '步行',
    hostingBoundary: '早饭',
    bookingNotice: '带证件',
  };
  const facts = { name: '马店', summary: '老马店的一间房', status: 'AVAILABLE', basePrice: '300', intakeTemplate };
  const { id } = (await host('/host/habitats', facts)).property;
  const act = (action: string, body = {}) => host(`/host/habitats/${id}/${action}`, body);
  const locks = async () => (await host('/host/habitats')).myHabitats[0].lockSummary;
  const stage = async () => (await host('/me/operations/dashboard')).travelHabitatBookings[0].workflowSummary.stage;
  // The same host can't create a second stay with the same request. The first isn't ready for
  // review either, as it has only its facts so far: the pictures and the open nights follow below.
  expect(await host('/host/habitats', facts)).toBe('FORBIDDEN');
  expect(await act('submit-review')).toBe('NOT_READY');

  for (const slot of ['coverHero', 'exteriorOverview', 'roomInteriorMain']) {
    await act(`image-slots/${slot}/upload`, { sourceUrl: 'data:image/png;base64,AAAA' });
  }
  await act('open-window', { startDate, days: '3', price: '320.5' });
  await act('submit-review');
  expect(await host(`/host/habitats/${id}`, facts, 'PATCH')).toBe('UNDER_REVIEW');
  expect(await traveller(`/habitats/${id}`)).toBe('NOT_FOUND');
  decideStay(api.world, id, 'PUBLISHED');

  const { orderId } = await traveller('/travel-bookings', bookingOf(id, startDate, checkoutDate));
  expect(await locks()).toMatchObject({ pendingPaymentLocks: 2, confirmedStayLocks: 0 });
  // An unpaid booking already holds its nights, so the host can neither lock the first one nor put
  // guests into it.
  expect(await act('lock-window', { startDate, days: 1 })).toBe('ROOM_STATE_CONFLICT');
  expect(await act('check-in', { startDate, nights: '1' })).toBe('ROOM_STATE_CONFLICT');

  const order = ordersOf(api.world).get(orderId) as Order;
  // Settles the order directly in the records, without the cashier that sell goes through. The two
  // locks then move from pending to confirmed.
  completePayment(order, openPayment(order));
  expect(await locks()).toMatchObject({ pendingPaymentLocks: 0, confirmedStayLocks: 2 });
  // No host has a button to confirm it with.
  expect(await stage()).toBe('READY_FOR_FULFILLMENT');

  // Although one night is typed, the paid booking is received as a whole: both of its nights
  // become occupied, and the third open night stays available.
  const { calendarWindow } = (await act('check-in', { startDate, nights: '1' })).property;
  expect(calendarWindow.slice(0, 3)).toMatchObject(['OCCUPIED', 'OCCUPIED', 'AVAILABLE'].map((status) => ({ status })));
  await act('check-out', { checkoutDate });
  expect(await stage()).toBe('AWAITING_BUYER_CONFIRMATION');
  // Two nights at 320.5 make 641, and the ledger's amount is 88 percent of that: 641 × 0.88 =
  // 564.08.
  expect((await host('/host/habitats')).settlementSummary.ledgers).toMatchObject([{ amount: '564.08' }]);

  expect((await act('unpublish')).property.todayStatusLabel).toBe('今夜不可订');
  expect(await traveller(`/habitats/${id}`)).toBe('NOT_FOUND');
  // Going back on sale after unpublishing takes no second decideStay; the stay can be read
  // publicly at once.
  await act('republish');
  expect(await traveller(`/habitats/${id}`)).toMatchObject({ name: '马店' });
});

test.each([
  ['每间可住 4 人', 4],
  ['1 间大床房，最多住 3 人', 3],
  ['1.8 米床，可住 2 人', 2],
  ['2人独住 / 可加1位同伴', 3],
  ['每间 5 位', 5],
  ['两间大床房，可加 1 位', 2],
])('a host who writes "%s" lets %i travellers come', async (capacityLabel, maxGuests) => {
  // The label is free text, so not each number in it counts people. The 1 before the rooms and the
  // 1.8 of the bed are passed over, while a place that can be added counts on top: 2 and 1 make 3.
  const host = await signIn('host');
  const facts = { name: '六缸小院', status: 'AVAILABLE', basePrice: '368', capacityLabel };
  await host('/host/habitats/stay-duan-ruoxi', facts, 'PATCH');
  expect(await host('/habitats/stay-duan-ruoxi')).toMatchObject({ maxGuests });
});

test('guests who are expected are not in the house until they are checked in', async () => {
  const host = await signIn('boundHost');
  const labelsOf = ({ calendarWindow }: { calendarWindow: { statusLabel: string }[] }) =>
    calendarWindow.map(({ statusLabel }) => statusLabel);
  const labels = labelsOf((await host('/host/habitats')).myHabitats[0]);
  expect(labels).not.toContain('已入住');

  // The window starts today, so a label's position is also its distance in days: position 3 is
  // today plus 3. The seeded world must hold a confirmed booking, as a missing label would give -1
  // and ask for yesterday.
  const night = labels.indexOf('已确认待入住');
  const arrival = { startDate: addDays(todayInChina(), night), nights: '1' };
  expect(labelsOf((await host('/host/habitats/stay-li-zhema/check-in', arrival)).property)[night]).toBe('已入住');
});

test.each([
  ['a day late', '03-05', '03-03T18:00', '03-03', 'IN_FULFILLMENT'],
  ['late, under the first night', '03-05', '03-03T18:00', '03-02', 'IN_FULFILLMENT'],
  ['after midnight', '03-03', '03-03T00:30', '03-03', 'IN_FULFILLMENT'],
  ['never, when others come the next evening', '03-03', '03-03T18:00', '03-03', 'READY_FOR_FULFILLMENT'],
])('a guest who is expected on 2 March comes %s', async (_, endDay, arrivesAt, startDay, stage) => {
  // Only Date is faked, so timers go on running and awaited work can finish. The cleanup is
  // registered at once, so the real clock returns even if an expectation fails.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-02T10:00+08:00') });
  onTestFinished(() => void vi.useRealTimers());
  api = createLocalApi();
  const order = await sell('stay-duan-ruoxi', '2026-03-02', `2026-${endDay}`);

  // The booking starts on 2 March in each case. With nights until the 5th, a guest who comes on
  // the 3rd is found under either date. With a single night, half past midnight on the 3rd still
  // belongs to the night of the 2nd, but by 18:00 that booking is over, and its order must stay as
  // it was.
  vi.setSystemTime(`2026-${arrivesAt}+08:00`);
  await (await signIn('host'))('/host/habitats/stay-duan-ruoxi/check-in', {
    startDate: `2026-${startDay}`,
    nights: '1',
  });
  expect(order.stage).toBe(stage);
});

test('a host reads who comes, also when a principal has sold the stay', async () => {
  const [tonight, tomorrow] = daysFrom(todayInChina(), 2) as [string, string];
  await sell('stay-li-zhema', tonight, tomorrow);
  const host = await signIn('boundHost');
  // The same line about the guest has to appear in two places, on the calendar's first night and
  // in the latest message of the host's platform thread. The open part of the pattern skips what
  // stands between the dates and the request.
  const guest = new RegExp(`远山 13800000001 · ${tonight} 至 ${tomorrow} · .*带一只小狗`);
  expect((await host('/host/habitats')).myHabitats[0].calendarWindow[0].lockSourceLabel).toMatch(guest);
  expect(openPlatformThread(api.world, 'li-zhema').messages.at(-1)?.content).toMatch(guest);
});

test('the end of the agreement ends the sale, but guests who have paid are received', async () => {
  const [today, tomorrow] = daysFrom(todayInChina(), 2) as [string, string];
  await sell('stay-duan-ruoxi', today, tomorrow);
  const host = await signIn('host');
  const agreement = operatingAgreementOf(api.world, { id: 'duan-ruoxi' }, 'HOST');
  // The condition is there for the type. Without an agreement nothing would be ended, and the next
  // expectation would fail because the stay would still be public.
  if (agreement) decideOperatingAgreement(api.world, agreement, 'terminate');

  expect(await host('/habitats/stay-duan-ruoxi')).toBe('NOT_FOUND');
  const act = (action: string, body = {}) => host(`/host/habitats/stay-duan-ruoxi/${action}`, body);
  expect(await act('republish')).toBe('NOT_READY');
  // The booking was paid before the agreement ended, so its guest can still be checked in although
  // the stay can't be put back on sale.
  expect(await act('check-in', { startDate: today, nights: '1' })).toHaveProperty('property');
});

test("an agreement's end isn't answered with the words of its approval", async () => {
  const agreement = operatingAgreementOf(api.world, { id: 'duan-ruoxi' }, 'HOST');
  // Plants the note of an earlier approval. The request to terminate has to clear it, or the host
  // would read the old approval beside the new pending status.
  Object.assign(agreement ?? {}, { adminNotes: '准许协议生效' });
  const host = await signIn('host');
  await host('/host/agreement/terminate-request', { reason: '老屋翻修' });
  expect(agreement).toMatchObject({ status: 'TERMINATION_PENDING_REVIEW', adminNotes: undefined });
});

test('a better room keeps its surcharge when the price of the stay is raised', async () => {
  const host = await signIn('host');
  await host('/host/habitats/stay-duan-ruoxi', { name: '六缸小院', status: 'AVAILABLE', basePrice: '568' }, 'PATCH');
  const startDate = todayInChina();
  // The price typed is that of the basic room. The second room costs 100 more, so a base of 568
  // gives it 668, and a night opened at 600 costs 700 there.
  await host('/host/habitats/stay-duan-ruoxi/open-window', { startDate, days: '1', price: '600' });
  const { bookableHabitats } = await host('/habitats/stay-duan-ruoxi?days=1');
  expect(bookableHabitats).toMatchObject([
    { basePriceValue: 568, calendarWindow: [{ priceValue: 600 }] },
    { basePriceValue: 668, calendarWindow: [{ priceValue: 700 }] },
  ]);
});

test.each([
  ['traveller', 'stay-duan-ruoxi', 'FORBIDDEN'],
  ['invitedHost', 'stay-duan-ruoxi', 'NOT_FOUND'],
  ['boundHost', 'stay-li-zhema', 'FORBIDDEN'],
] as const)('the %s cannot take %s off sale', async (account, id, code) => {
  // The refusals differ: an account that is no host is forbidden, a host asking for somebody
  // else's stay is told it doesn't exist, and a bound host is forbidden even for the stay that is
  // theirs to run.
  expect(await (await signIn(account))(`/host/habitats/${id}/unpublish`, {})).toBe(code);
});

test('a bound host puts the stay on sale, and sells it alone while the principal no longer is one', async () => {
  const host = await signIn('boundHost');
  const principal = personOf(api.world, 'shen-zhiyuan');
  // Ending the principal's role hands the sale to the bound host, so unpublishing works. Once the
  // role is granted again, the host may still put the stay on sale but no longer take it off, as
  // the last call shows.
  endRole(principal, 'PRINCIPAL');
  expect((await host('/host/habitats')).managementState).toMatchObject({ canManageCommerce: true });
  expect(await host('/host/habitats/stay-li-zhema/unpublish', {})).toHaveProperty('property');
  grantRole(principal, 'PRINCIPAL');
  expect(await host('/host/habitats/stay-li-zhema/republish', {})).toHaveProperty('property');
  expect(await host('/host/habitats/stay-li-zhema/unpublish', {})).toBe('FORBIDDEN');
});

test('a bound host, who sets no prices, opens nights at the price that they had', async () => {
  const host = await signIn('boundHost');
  const startDate = addDays(todayInChina(), 1);
  const [room] = (staysOf(api.world).get('stay-li-zhema') as Stay).rooms as [Room];
  // The night is locked at 488. The host then sends 428, which must be ignored without an error:
  // the night opens and still costs 48,800 cents.
  room.nights[startDate] = { state: 'LOCKED', priceCents: 48_800 };
  await host('/host/habitats/stay-li-zhema/open-window', { startDate, days: '1', price: 428 });
  expect(room.nights[startDate]).toEqual({ state: 'OPEN', priceCents: 48_800 });
});

test('own guests who don’t come give each night back as its host has left it', async () => {
  const host = await signIn('host');
  const act = (action: string, body: object) => host(`/host/habitats/stay-duan-ruoxi/${action}`, body);
  const days = daysFrom(addDays(todayInChina(), 1), 4) as [string, string, string, string];
  // Four nights start out differently: the first is open, the second gets locked before the guests
  // are entered, the third has no entry at all, and the fourth is locked only while they occupy
  // it.
  const [startDate, locked, neverOffered, lockedMeanwhile] = days;
  const [room] = (staysOf(api.world).get('stay-duan-ruoxi') as Stay).rooms as [Room];
  delete room.nights[neverOffered];
  await act('lock-window', { startDate: locked, days: 1 });
  await act('check-in', { startDate, nights: '4' });
  // The night goes on showing OCCUPIED, but the lock has to be remembered beneath it, so that the
  // check-out returns it as LOCKED and not as the OPEN it was before the guests.
  await act('lock-window', { startDate: lockedMeanwhile, days: 1 });
  expect(days.map((day) => room.nights[day]?.state)).toEqual(['OCCUPIED', 'OCCUPIED', 'OCCUPIED', 'OCCUPIED']);
  await act('check-out', { checkoutDate: addDays(startDate, 4) });
  expect(days.map((day) => room.nights[day]?.state)).toEqual(['OPEN', 'LOCKED', undefined, 'LOCKED']);
});

/** In the house since 1 March: 远山 until the 4th, and the host's own guests in 望海阁 until the 6th. */
test.each([
  ['2026-03-04', '2026-03-04', '远山'],
  ['2026-03-05', '2026-03-05', '远山'],
  ['2026-03-02', '2026-03-06', '望海阁的客人'],
  ['2026-03-02', '2026-03-02', 'refused, as nobody is due'],
])('on %s, a check-out on %s is that of %s', async (today, day, leaving) => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-01T15:00+08:00') });
  onTestFinished(() => void vi.useRealTimers());
  api = createLocalApi();
  const order = await sell('stay-duan-ruoxi', '2026-03-01', '2026-03-04');
  const stay = staysOf(api.world).get('stay-duan-ruoxi') as Stay;
  checkInBooking(api.world, stay, '2026-03-01');
  // Five nights from 1 March run to the 5th, so these guests are due to leave on the 6th. They get
  // the second room, as the paid booking has the first.
  checkInOwnGuests(api.world, stay, daysFrom('2026-03-01', 5));

  vi.setSystemTime(`${today}T10:00+08:00`);
  // A deep copy, because checkOut changes the rooms in place; comparing with stay.rooms itself
  // would prove nothing. A refused check-out has to leave each night as it was.
  const rooms = structuredClone(stay.rooms);
  if (leaving.startsWith('refused')) {
    expect(() => checkOut(api.world, stay, day)).toThrow('远山（2026-03-04）、望海阁的客人（2026-03-06）');
    expect(stay.rooms).toEqual(rooms);
  } else {
    // On the 5th the paying guest is a day overdue and still the one meant. A check-out for the
    // 6th entered on the 2nd picks the host's guests by their due date, and frees the night of the
    // 2nd in their room.
    expect(checkOut(api.world, stay, day)).toBe(leaving);
    expect(order.stage).toBe(leaving === '远山' ? 'AWAITING_BUYER_CONFIRMATION' : 'IN_FULFILLMENT');
    expect(stay.rooms[1]?.nights['2026-03-02']?.state).toBe(leaving === '远山' ? 'OCCUPIED' : 'OPEN');
  }
});

test('nobody guesses which of two parties leaves early when both are to leave on one day', async () => {
  const [today, tomorrow, last] = daysFrom(todayInChina(), 3) as [string, string, string];
  const order = await sell('stay-duan-ruoxi', today, last);
  const stay = staysOf(api.world).get('stay-duan-ruoxi') as Stay;
  checkInBooking(api.world, stay, today);
  // Today and tomorrow are the nights, so this party is due on the same last day as the paid
  // booking. Neither today's date nor the due date can then tell the two apart.
  checkInOwnGuests(api.world, stay, [today, tomorrow]);
  for (const day of [today, last]) {
    expect(() => checkOut(api.world, stay, day)).toThrow(`远山、望海阁的客人都在 ${last} 退房`);
  }

  vi.useFakeTimers({ toFake: ['Date'], now: new Date(`${last}T10:00+08:00`) });
  onTestFinished(() => void vi.useRealTimers());
  // Once the day has come, both are due and no guess is needed: the first call lets the paying
  // guest go, the second the host's own party.
  expect([checkOut(api.world, stay, last), checkOut(api.world, stay, last)]).toEqual(['远山', '望海阁的客人']);
  expect(order.stage).toBe('AWAITING_BUYER_CONFIRMATION');
});

test('a room that the host keeps for later leaves the stay of a guest who has paid for that day alone', async () => {
  const [night, next] = daysFrom(addDays(todayInChina(), 5), 2) as [string, string];
  const order = await sell('stay-duan-ruoxi', night, next);
  const host = await signIn('host');
  // The night is five days ahead, so this keeps a room for the host's own use and isn't the
  // arrival of the paid guest. It falls on the second room, as the first is sold, and the order
  // keeps its stage.
  await host('/host/habitats/stay-duan-ruoxi/check-in', { startDate: night, nights: '1' });
  expect(order.stage).toBe('READY_FOR_FULFILLMENT');
  const { rooms } = staysOf(api.world).get('stay-duan-ruoxi') as Stay;
  expect(rooms[1]?.nights[night]?.state).toBe('OCCUPIED');
  await host('/host/habitats/stay-duan-ruoxi/check-out', { checkoutDate: next });
  expect(rooms[1]?.nights[night]?.state).toBe('OPEN');

  // The order can't be started by hand before its first night either.
  expect(() => takeStep(order, 'start-fulfillment')).toThrow(`${night} 才开始`);
});

test('of two parties that arrive on one day, the host receives the one with the nights that were typed', async () => {
  const [today, , last] = daysFrom(todayInChina(), 3) as [string, string, string];
  const longer = await sell('stay-duan-ruoxi', today, last);
  const metadata = { ...longer.metadata, nights: 1, roomId: 'stay-duan-ruoxi-2' };
  // The second order is a deep copy under another id, with one night in the other room, so
  // receiving one doesn't change the other. Both calls below ask for 2 nights: the first finds the
  // longer booking, and the second takes the shorter as the only one left.
  const shorter = structuredClone({ ...longer, id: 'shorter', metadata });
  ordersOf(api.world).set(shorter.id, shorter);
  const stay = staysOf(api.world).get('stay-duan-ruoxi') as Stay;
  expect([checkInBooking(api.world, stay, today, 2), checkInBooking(api.world, stay, today, 2)]).toEqual([
    longer,
    shorter,
  ]);
});

test('a night that the host locks while somebody is paying for it is sold to nobody else', async () => {
  const [host, traveller] = [await signIn('host'), await signIn('traveller')];
  const [startDate, next] = daysFrom(todayInChina(), 2) as [string, string];
  const selectedHabitatId = 'stay-duan-ruoxi-1';
  const booking = { ...bookingOf('stay-duan-ruoxi', startDate, next), selectedHabitatId };
  const { orderId } = await traveller('/travel-bookings', booking);
  // The unpaid order holds the first room at this moment. The lock must still reach the night
  // beneath it, or cancelling the order would put the night back on sale.
  await host('/host/habitats/stay-duan-ruoxi/lock-window', { startDate, days: 1 });
  cancelOrder(ordersOf(api.world).get(orderId) as Order, '超时未支付');
  expect(await traveller('/travel-bookings', booking)).toBe('NIGHT_UNAVAILABLE');
  // Opening the night makes the same booking succeed, which shows that the lock had refused it and
  // not a leftover of the cancelled order.
  await host('/host/habitats/stay-duan-ruoxi/open-window', { startDate, days: 1, price: 368 });
  expect(await traveller('/travel-bookings', booking)).toHaveProperty('orderId');
});

test('a night that is given back is sold at the price that its host has set meanwhile', async () => {
  const [host, traveller] = [await signIn('host'), await signIn('traveller')];
  const [startDate, next] = daysFrom(todayInChina(), 2) as [string, string];
  const booking = { ...bookingOf('stay-duan-ruoxi', startDate, next), selectedHabitatId: 'stay-duan-ruoxi-2' };
  const order = async () => ordersOf(api.world).get((await traveller('/travel-bookings', booking)).orderId) as Order;
  const first = await order();
  await host('/host/habitats/stay-duan-ruoxi/open-window', { startDate, days: 1, price: 900 });
  cancelOrder(first, '超时未支付');
  // The night was reopened at 900 while the first order held it. This is the second room, which
  // costs 100 more, so the new order comes to 1,000, or 100,000 cents.
  expect((await order()).totalCents).toBe(100_000);
});

test('a journey keeps the beds that it names, and its host reads for whom', async () => {
  const [host, traveller, other] = [await signIn('host'), await signIn('traveller'), await signIn('performer')];
  const [startDate, next] = daysFrom(addDays(todayInChina(), 2), 2) as [string, string];
  // Three travellers fill both rooms of the house. That is why neither room can be booked by
  // somebody else for that night, and why even a party of one is refused the same departure.
  const party = { routeId: 'route-cangshan-lan', packageCode: 'A', startDate, guestCount: 3 };
  const { order } = await traveller('/travel-route-bookings', { ...bookingOf('', startDate, next), ...party });
  completePayment(ordersOf(api.world).get(order.id) as Order, openPayment(ordersOf(api.world).get(order.id) as Order));
  for (const selectedHabitatId of ['stay-duan-ruoxi-1', 'stay-duan-ruoxi-2']) {
    const booking = { ...bookingOf('stay-duan-ruoxi', startDate, next), selectedHabitatId };
    expect(await other('/travel-bookings', booking)).toBe('NIGHT_UNAVAILABLE');
  }
  const secondParty = { ...bookingOf('', startDate, next), ...party, guestCount: 1 };
  expect(await other('/travel-route-bookings', secondParty)).toBe('DEPARTURE_CLOSED');
  const { calendarWindow } = (await host('/host/habitats')).myHabitats[0];
  const lockSourceLabel = expect.stringContaining('远山 13800000001');
  expect(calendarWindow[2]).toMatchObject({ date: startDate, statusLabel: '已留给旅行', lockSourceLabel });

  // They are received also after the host's agreement has ended, though nobody else is expected.
  for (const { id, productId } of ordersOf(api.world).values()) {
    // Removes the direct bookings of this stay, so that the journey is what remains to be
    // received. A Map allows entries to be deleted while it is being walked.
    if (productId === 'stay-duan-ruoxi') ordersOf(api.world).delete(id);
  }
  const agreement = operatingAgreementOf(api.world, { id: 'duan-ruoxi' }, 'HOST');
  if (agreement) decideOperatingAgreement(api.world, agreement, 'terminate');
  expect((await host('/host/habitats')).managementState).toMatchObject({ canManageRoomState: true });

  vi.useFakeTimers({ toFake: ['Date'], now: new Date(`${startDate}T15:00+08:00`) });
  onTestFinished(() => void vi.useRealTimers());
  const stay = staysOf(api.world).get('stay-duan-ruoxi') as Stay;
  // Reads the night after the arrival: a party that arrives on startDate sleeps here for that
  // night too, and leaves a day later.
  const states = () => stay.rooms.map(({ nights }) => nights[next]?.state);
  expect(checkInTravellers(api.world, stay, startDate)?.id).toBe(order.id);
  // A party is received once. The second call finds nobody left to check in and returns undefined,
  // while both rooms stay occupied.
  expect([states(), checkInTravellers(api.world, stay, startDate)]).toEqual([['OCCUPIED', 'OCCUPIED'], undefined]);
  vi.setSystemTime(`${addDays(next, 1)}T10:00+08:00`);
  const leave = () => checkOut(api.world, stay, addDays(next, 1));
  // The journey's rooms are emptied one at a time, each under its room's name, so two calls are
  // needed before the house has no guests.
  expect([leave(), leave()]).toEqual(['石榴屋的客人', '望海阁的客人']);
  expect(leave).toThrow('没有在住的客人');
});

test.each([
  ['taken off sale', { commerceStatus: 'OFFLINE' }, {}],
  ['under repair', { status: 'MAINTENANCE' }, {}],
  ['whose host was banned', {}, { accountStatus: 'BANNED' }],
  ['whose host no longer is one', {}, { roles: { ARTIST_HOST: 'TERMINATED' } }],
])('no journey is sold that sleeps in a house %s', async (_, ofStay, ofHost) => {
  const traveller = await signIn('traveller');
  const startDate = addDays(todayInChina(), 2);
  const party = { ...bookingOf('', startDate, startDate), routeId: 'route-cangshan-lan', packageCode: 'A', startDate };
  // Gives the route a principal other than duan-ruoxi, whose account and roles are changed below.
  Object.assign(routesOf(api.world).get('route-cangshan-lan') ?? {}, { principalId: 'shen-zhiyuan' });
  // The same request succeeds before the change, so the refusal afterwards can only come from the
  // house or its host.
  expect(await traveller('/travel-route-bookings', party)).toHaveProperty('order');
  Object.assign(staysOf(api.world).get('stay-duan-ruoxi') as Stay, ofStay);
  Object.assign(personOf(api.world, 'duan-ruoxi'), ofHost);
  expect(await traveller('/travel-route-bookings', party)).toBe('DEPARTURE_CLOSED');
});

test('a journey leaves its buyer’s unpaid room alone, and is replaced by its own correction', async () => {
  const [traveller, other] = [await signIn('traveller'), await signIn('performer')];
  const [startDate, next] = daysFrom(addDays(todayInChina(), 2), 2) as [string, string];
  const roomOf = (number: number) => ({
    ...bookingOf('stay-duan-ruoxi', startDate, next),
    selectedHabitatId: `stay-duan-ruoxi-${number}`,
  });
  const party = { ...bookingOf('', startDate, next), routeId: 'route-cangshan-lan', packageCode: 'A', startDate };
  const statusOf = (id: string) => ordersOf(api.world).get(id)?.status;

  const { orderId } = await traveller('/travel-bookings', roomOf(1));
  const { order } = await traveller('/travel-route-bookings', party);
  expect([statusOf(orderId), statusOf(order.id)]).toEqual(['PENDING_PAY', 'PENDING_PAY']);
  // The buyer's own unpaid order has the first room, so the journey had to take the second. Both
  // orders stay payable side by side.
  expect(await other('/travel-bookings', roomOf(2))).toBe('NIGHT_UNAVAILABLE');
  const offeredTo = async (visitor: typeof other) =>
    (await visitor('/travel-routes/route-cangshan-lan/schedule?packageCode=A')).preview.map(
      ({ date }: { date: string }) => date,
    );
  // Nights held by one's own unpaid journey still count as free, since booking again would replace
  // it. For anybody else the date is gone.
  expect(await offeredTo(traveller)).toContain(startDate);
  expect(await offeredTo(other)).not.toContain(startDate);
  // The new request for two travellers cancels the earlier journey, but not the separate order for
  // a room.
  expect(await traveller('/travel-route-bookings', { ...party, guestCount: 2 })).toHaveProperty('order');
  expect([statusOf(orderId), statusOf(order.id)]).toEqual(['PENDING_PAY', 'CANCELLED']);
});

test('nights that were paid back after an early departure are on sale again', async () => {
  const [today, tomorrow, last] = daysFrom(todayInChina(), 3) as [string, string, string];
  const order = await sell('stay-duan-ruoxi', today, last);
  const stay = staysOf(api.world).get('stay-duan-ruoxi') as Stay;
  checkInBooking(api.world, stay, today);
  // As a second press for somebody else would be.
  expect(() => checkOut(api.world, stay, tomorrow)).toThrow(`远山（${last}）`);
  checkOut(api.world, stay, last);
  const stateOfTomorrow = () => roomCalendar(api.world, stay, stay.rooms[0] as Room, [tomorrow])[0]?.state;
  // An empty bed isn't enough to sell the night again, as the guest has still paid for it. It
  // opens once a partial refund of 36,800 cents is completed, the price of one night at 368.
  expect(stateOfTomorrow()).toBe('BOOKED');
  order.afterSales = complaint('left', 0, {
    status: 'COMPLETED',
    requestType: 'PARTIAL_REFUND',
    reason: '提前离开',
    refundCents: 36_800,
  });
  expect(stateOfTomorrow()).toBe('OPEN');
});

test('who books again before paying corrects the booking, and anybody else finds the nights taken', async () => {
  const [traveller, other] = [await signIn('traveller'), await signIn('performer')];
  const days = daysFrom(todayInChina(), 4) as [string, string, string, string];
  const book = (ask: typeof traveller, from: string, until: string) =>
    ask('/travel-bookings', { ...bookingOf('stay-duan-ruoxi', from, until), selectedHabitatId: 'stay-duan-ruoxi-1' });
  const first = await book(traveller, days[0], days[2]);
  expect(await book(other, days[1], days[3])).toBe('NIGHT_UNAVAILABLE');
  // The second booking shares the night of days[1] with the first. The buyer's own unpaid hold
  // doesn't stand in its way, and the first order is cancelled, whereas the other traveller was
  // refused that same night.
  const second = await book(traveller, days[1], days[3]);
  const statusOf = ({ orderId }: { orderId: string }) => ordersOf(api.world).get(orderId)?.status;
  expect([statusOf(first), statusOf(second)]).toEqual(['CANCELLED', 'PENDING_PAY']);
});

test.each([
  ['the usual price', 368, [468, 468]],
  ['another price', 400, [400, 400]],
])('weekends open at %s keep theirs only if nothing else was meant', async (_, price, expected) => {
  const host = await signIn('host');
  const startDate = addDays(todayInChina(), 50);
  const [room] = (staysOf(api.world).get('stay-duan-ruoxi') as Stay).rooms as [Room];
  const open = (days: number, at: number) =>
    host('/host/habitats/stay-duan-ruoxi/open-window', { startDate, days, price: at });
  await open(2, 468);
  // The two nights were first opened at 468. Opening them again at the usual 368 says nothing
  // about them in particular, so they keep 468; a price of 400 is a deliberate choice and replaces
  // it.
  await open(3, price);
  expect(daysFrom(startDate, 2).map((day) => (room.nights[day]?.priceCents ?? 0) / 100)).toEqual(expected);
});

test('opening nights tells which keep a price of their own, and which lose it as they were locked', () => {
  const stay = staysOf(api.world).get('stay-duan-ruoxi') as Stay;
  const days = daysFrom(addDays(todayInChina(), 50), 2) as [string, string];
  const [locked, open] = days;
  openNights(api.world, stay, days, 188_800);
  lockNights(api.world, stay, [locked]);
  // Both nights had 188,800 cents. Opened again at the usual price, the night that stayed open
  // keeps its own, while the one that had been locked loses it and is reported as repriced.
  expect(openNights(api.world, stay, days, stay.basePriceCents)).toEqual({
    ...{ opened: days, unlocked: [locked], ownPriced: [open], repriced: [locked] },
  });
  lockNights(api.world, stay, [open]);
  // With no price given, the locked night is opened without being repriced.
  expect(openNights(api.world, stay, days)).toMatchObject({ ownPriced: [open], repriced: [] });
});

test('a host who opens nights anew at a new usual price changes those that had the old one, and sees all that guests can book', async () => {
  const host = await signIn('host');
  const { rooms } = staysOf(api.world).get('stay-duan-ruoxi') as Stay;
  const far = addDays(todayInChina(), 200);
  const [usual, special] = daysFrom(far, 2) as [string, string];
  // Clears the nights of each room, so that the two opened below are the only ones on offer.
  for (const room of rooms) room.nights = {};
  const act = (startDate: string, price: number) =>
    host('/host/habitats/stay-duan-ruoxi/open-window', { startDate, days: 1, price });
  await act(usual, 368);
  await act(special, 500);
  const facts = { name: '六缸小院', status: 'AVAILABLE', basePrice: '400' };
  await host('/host/habitats/stay-duan-ruoxi', facts, 'PATCH');
  // This night had the old usual price of 368, so it follows the new one to 400. The other was
  // opened at 500, a price of its own, and keeps it under the same request.
  await act(usual, 400);
  const { calendarWindow } = (await act(special, 400)).property;
  // The window has to reach the last night on offer, however far ahead. Position 200 is the first
  // of the two nights, and the comparison also requires that nothing comes after the second.
  expect(calendarWindow.slice(200)).toMatchObject([
    { date: usual, price: '¥400' },
    { date: special, price: '¥500' },
  ]);
});
