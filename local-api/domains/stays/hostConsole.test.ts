import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { addDays, daysFrom, todayInChina } from '#core/calendarDay.ts';
import { createLocalApi, type LocalApi } from '../../app.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '../../demoAccounts.ts';
import { decideOperatingAgreement, operatingAgreementOf } from '../../records/agreements/operatingAgreements.ts';
import { openPlatformThread } from '../../records/messages/threads.ts';
import { type Order, ordersOf } from '../../records/orders/orders.ts';
import { completePayment, openPayment } from '../../records/orders/payments.ts';
import { decideStay } from '../../records/stays/review.ts';

let api: LocalApi;
beforeEach(() => {
  api = createLocalApi();
});

/** Asks as somebody: with a body it posts. A refusal is answered by its code. */
async function signIn(account: keyof typeof DEMO_ACCOUNTS) {
  const headers = new Headers();
  async function ask(path: string, body?: object, method = body && 'POST') {
    const response = await api.request(`/api${path}`, { method, body: JSON.stringify(body), headers });
    const { data, code } = await response.json();
    return code ?? data;
  }
  const { token } = await ask('/auth/login', { phone: DEMO_ACCOUNTS[account].phone, password: DEMO_PASSWORD });
  headers.set('Authorization', `Bearer ${token}`);
  return ask;
}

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
  const selectedHabitatId = booking[0] === 'stay-duan-ruoxi' ? 'stay-duan-ruoxi-1' : undefined;
  const { orderId } = await traveller('/travel-bookings', { ...bookingOf(...booking), selectedHabitatId });
  const { paymentOrder } = await traveller(`/orders/${orderId}/pay`, {});
  const body = new URLSearchParams({ outcome: 'pay' });
  await api.request(`/api/cashier/${paymentOrder.id}`, { method: 'POST', body });
  return ordersOf(api.world).get(orderId) as Order;
}

test('a new stay goes on sale, is booked, and its guest comes and goes', async () => {
  const [host, traveller] = [await signIn('signedHost'), await signIn('traveller')];
  const [startDate, checkoutDate] = [addDays(todayInChina(), 1), addDays(todayInChina(), 3)];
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
  expect(await act('lock-window', { startDate, days: 1 })).toBe('ROOM_STATE_CONFLICT');
  expect(await act('check-in', { startDate, nights: '1' })).toBe('ROOM_STATE_CONFLICT');

  const order = ordersOf(api.world).get(orderId) as Order;
  completePayment(order, openPayment(order));
  expect(await locks()).toMatchObject({ pendingPaymentLocks: 0, confirmedStayLocks: 2 });
  expect(await stage()).toBe('PENDING_CONTACT_CONFIRMATION');

  const { calendarWindow } = (await act('check-in', { startDate, nights: '1' })).property;
  expect(calendarWindow.slice(1, 4)).toMatchObject(['OCCUPIED', 'OCCUPIED', 'AVAILABLE'].map((status) => ({ status })));
  await act('check-out', { checkoutDate });
  expect(await stage()).toBe('AWAITING_BUYER_CONFIRMATION');
  expect((await host('/host/habitats')).settlementSummary.ledgers).toMatchObject([{ amount: '564.08' }]);

  expect((await act('unpublish')).property.todayStatusLabel).toBe('今夜不可订');
  expect(await traveller(`/habitats/${id}`)).toBe('NOT_FOUND');
  await act('republish');
  expect(await traveller(`/habitats/${id}`)).toMatchObject({ name: '马店' });
});

test('travellers may come in the number that the host has last written', async () => {
  const host = await signIn('host');
  const facts = { name: '六缸小院', status: 'AVAILABLE', basePrice: '368', capacityLabel: '每间可住 4 人' };
  await host('/host/habitats/stay-duan-ruoxi', facts, 'PATCH');
  expect(await host('/habitats/stay-duan-ruoxi')).toMatchObject({ maxGuests: 4 });
});

test('guests who are expected are not in the house until they are checked in', async () => {
  const host = await signIn('boundHost');
  const labelsOf = ({ calendarWindow }: { calendarWindow: { statusLabel: string }[] }) =>
    calendarWindow.map(({ statusLabel }) => statusLabel);
  const labels = labelsOf((await host('/host/habitats')).myHabitats[0]);
  expect(labels).not.toContain('已入住');

  const night = labels.indexOf('已确认待入住');
  const arrival = { startDate: addDays(todayInChina(), night), nights: '1' };
  expect(labelsOf((await host('/host/habitats/stay-li-zhema/check-in', arrival)).property)[night]).toBe('已入住');
});

test.each([
  ['a day late', '03-05', '03-03T18:00', '03-03', 'IN_FULFILLMENT'],
  ['late, under the first night', '03-05', '03-03T18:00', '03-02', 'IN_FULFILLMENT'],
  ['after midnight', '03-03', '03-03T00:30', '03-03', 'IN_FULFILLMENT'],
  ['never, when others come the next evening', '03-03', '03-03T18:00', '03-03', 'PENDING_CONTACT_CONFIRMATION'],
])('a guest who is expected on 2 March comes %s', async (_, endDay, arrivesAt, startDay, stage) => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-02T10:00+08:00') });
  onTestFinished(() => void vi.useRealTimers());
  api = createLocalApi();
  const order = await sell('stay-duan-ruoxi', '2026-03-02', `2026-${endDay}`);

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
  const guest = new RegExp(`远山 13800000001 · ${tonight} 至 ${tomorrow} · .*带一只小狗`);
  expect((await host('/host/habitats')).myHabitats[0].calendarWindow[0].lockSourceLabel).toMatch(guest);
  expect(openPlatformThread(api.world, 'li-zhema').messages.at(-1)?.content).toMatch(guest);
});

test('the end of the agreement ends the sale, but guests who have paid are received', async () => {
  const [today, tomorrow] = daysFrom(todayInChina(), 2) as [string, string];
  await sell('stay-duan-ruoxi', today, tomorrow);
  const host = await signIn('host');
  const agreement = operatingAgreementOf(api.world, { id: 'duan-ruoxi' }, 'HOST');
  if (agreement) decideOperatingAgreement(api.world, agreement, 'terminate');

  expect(await host('/habitats/stay-duan-ruoxi')).toBe('NOT_FOUND');
  const act = (action: string, body = {}) => host(`/host/habitats/stay-duan-ruoxi/${action}`, body);
  expect(await act('republish')).toBe('NOT_READY');
  expect(await act('check-in', { startDate: today, nights: '1' })).toHaveProperty('property');
});

test('a better room keeps its surcharge when the price of the stay is raised', async () => {
  const host = await signIn('host');
  await host('/host/habitats/stay-duan-ruoxi', { name: '六缸小院', status: 'AVAILABLE', basePrice: '568' }, 'PATCH');
  const startDate = todayInChina();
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
  expect(await (await signIn(account))(`/host/habitats/${id}/unpublish`, {})).toBe(code);
});
