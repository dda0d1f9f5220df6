import { beforeEach, expect, test } from 'vitest';
import { addDays, todayInChina } from '#core/calendarDay.ts';
import { createLocalApi, type LocalApi } from '../../app.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '../../demoAccounts.ts';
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
  expect(await traveller(`/habitats/${id}`)).toBe('NOT_FOUND');
  decideStay(api.world, id, 'PUBLISHED');

  const { orderId } = await traveller('/travel-bookings', {
    propertyId: id,
    checkInDate: startDate,
    checkOutDate: checkoutDate,
    guestCount: 1,
    contactName: '远山',
    contactPhone: '13800000001',
    policyConsentAccepted: true,
  });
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
  ['traveller', 'stay-duan-ruoxi', 'FORBIDDEN'],
  ['invitedHost', 'stay-duan-ruoxi', 'NOT_FOUND'],
  ['boundHost', 'stay-li-zhema', 'FORBIDDEN'],
] as const)('the %s cannot take %s off sale', async (account, id, code) => {
  expect(await (await signIn(account))(`/host/habitats/${id}/unpublish`, {})).toBe(code);
});
