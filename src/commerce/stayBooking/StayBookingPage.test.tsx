/*
 * Exercises the booking screen end to end against a local API: what it shows, what it sends, and
 * what stays in session storage and navigation state. Most cases sign in through signIn, open the
 * screen with openBooking, which first stores a choice under KEY, and then press through agree.
 * The stored choice and the history state passed to openBooking are the two inputs that the screen
 * reads when it mounts, so a case sets up its situation by changing one of them. A few cases
 * replace transport.send to control the calendar, or post to the API directly to see its own
 * refusals.
 */
import { cleanup, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { beforeEach, expect, it, vi } from 'vitest';
import { apiClient } from '#core/api/apiClient.ts';
import { transport } from '#core/api/transport.ts';
import { daysFrom } from '#core/calendarDay.ts';
import { endOrder, noteOrder } from '#core/orders/offerMemory.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import type { Fault } from '#local-api/faults.ts';
import * as surface from '#platform/surface.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { todayIs } from '#testing/todayIs.ts';
import { StayBookingPage } from './StayBookingPage.tsx';

// Pins today to a Monday, two days before the shared check-in. The case that starts on 2026-05-03
// counts as past only because of this.
beforeEach(() => todayIs('2026-05-04'));

const STAY = 'stay-huang-azan';
/**
 * Has to match what staySelectionKey builds for this stay and the scope of the screen, or the page
 * would not find the choice that openBooking stores.
 */
const KEY = `brisel:stay:${STAY}:::false`;
/** Wednesday to Saturday in the dearest room: 398.50 twice and 438.50. The stay's own calendar says 318. */
const CHOICE = { checkInDate: '2026-05-06', checkOutDate: '2026-05-09', selectedHabitatId: `${STAY}-3`, total: 1235.5 };
/**
 * A direct post skips the checks of the form, so this body carries what a booking needs; each case
 * then overrides the part it is about.
 */
const REQUEST = {
  ...CHOICE,
  propertyId: STAY,
  guestCount: 2,
  contactName: '阿禾',
  contactPhone: '13900000000',
  policyConsentAccepted: true,
};

/**
 * Adds bookings() to the local API: it filters the recorded requests when called, so it counts
 * those sent up to that moment.
 */
async function signIn() {
  const platform = startLocalApi();
  await platform.signIn(DEMO_ACCOUNTS.performer.phone, DEMO_PASSWORD);
  return { ...platform, bookings: () => platform.requests.filter((request) => request.includes('/travel-bookings')) };
}

async function openBooking(choice: object = {}, state?: unknown) {
  sessionStorage.setItem(KEY, JSON.stringify({ ...CHOICE, ...choice }));
  const view = renderScreen(<StayBookingPage />, {
    at: { pathname: `/guest/booking/${STAY}`, state },
    route: '/guest/booking/:id',
  });
  // This heading is drawn once the stay has loaded, in either layout, so callers can query the
  // form straight away. The optional characters cover the longer heading of the wide layout.
  await screen.findByText(/^房间与(住宿)?日期$/);
  return view;
}
const press = (text: string | RegExp) => userEvent.click(screen.getByText(text));
/**
 * Two steps, as for a buyer: the first press runs the checks and opens the rules, the second sends
 * the booking. If a check fails, the second text is not there to press.
 */
async function agree() {
  await press('确认预订');
  await press('同意并去支付');
}

it("shows and owes the price of the chosen room's nights, and takes them off sale", async () => {
  const { signIn: signInAs } = await signIn();
  // Stands for a calendar of another stay that led here. The order has to be noted under its key
  // too, or its choice would outlive the booking.
  const keyOfCalendar = KEY.replace(STAY, 'calendar');
  sessionStorage.setItem(keyOfCalendar, JSON.stringify(CHOICE));
  const { path, location } = await openBooking({}, { calendarStayId: 'calendar' });
  expect(screen.getAllByText('¥1,235.50')).toHaveLength(2);
  await agree();
  await waitFor(() => expect(path()).toMatch(/^\/guest\/payment-confirm\?orderId=order-/));
  expect(location().state).toMatchObject({
    title: '蚵壳厝 · 3 晚民宿订单',
    order: { totalAmount: 1235.5 },
    agreedTotal: 1235.5,
  });
  // Ending the order is what forgets the choices: both keys were handed to noteOrder when the
  // booking succeeded.
  endOrder(location().state.orderId);
  for (const key of [KEY, keyOfCalendar]) expect(sessionStorage.getItem(key)).toBeNull();

  await signInAs(DEMO_ACCOUNTS.traveller.phone, DEMO_PASSWORD);
  const book = (change: object) => apiClient.post('/travel-bookings', { ...REQUEST, ...change });
  // The 8th is the last night of the first booking, so one shared night is enough for a refusal.
  // Another room of the same stay is still free for the same dates.
  await expect(book({ checkInDate: '2026-05-08' })).rejects.toMatchObject({ code: 'NIGHT_UNAVAILABLE' });
  await expect(book({ selectedHabitatId: `${STAY}-1` })).resolves.toMatchObject({ success: true });
});

// Each row spoils one aspect of a complete request: a check-in before today, too many guests, the
// stay's id in place of a room's, and a property of another kind without a room.
it.each([
  { checkInDate: '2026-05-03' },
  { guestCount: 3 },
  { selectedHabitatId: STAY },
  { propertyId: 'hotel-dali', selectedHabitatId: '' },
])('the platform refuses a booking with %j', async (change) => {
  await signIn();
  await expect(apiClient.post('/travel-bookings', { ...REQUEST, ...change })).rejects.toMatchObject({
    isRefusal: true,
  });
});

it('waits until a changed price is confirmed, and only then remembers it', async () => {
  await signIn();
  // The calendar promised 1200 but the nights now add up to 1235.50. Until that is accepted the
  // stored total has to stay 1200, or a reload would pass off the new price as one the buyer had
  // seen.
  await openBooking({ total: 1200 });
  const storedTotal = () => JSON.parse(sessionStorage.getItem(KEY) ?? '').total;
  expect(screen.getByText('确认预订')).toBeDisabled();
  expect(storedTotal()).toBe(1200);
  await press('确认新价格');
  expect(screen.getByText('确认预订')).toBeEnabled();
  expect(storedTotal()).toBe(1235.5);
});

it.each([
  ['2026-05-04', '2026-06-18', '共 45 晚 · 2 人', false],
  ['2026-05-03', '2026-05-05', '请选择入住和退房日期。', true],
])('where every night is offered, %s to %s reads %j', async (checkInDate, checkOutDate, text, isDisabled) => {
  // Answers whichever window is asked for with that many free nights. A stay of 45 nights can thus
  // be put together from several reads, and the past date fails for being past, not for being
  // taken.
  vi.spyOn(transport, 'send').mockImplementation(async ({ url }) => {
    const { startDate = '', days } = Object.fromEntries(new URL(url).searchParams);
    const calendarWindow = daysFrom(startDate, Number(days)).map((date) => ({
      date,
      status: 'AVAILABLE',
      priceValue: 10,
    }));
    return { status: 200, text: JSON.stringify({ data: { id: STAY, calendarWindow } }) };
  });
  // A null total means that no price was seen before, so no price change can dim the button; here
  // just the dates decide.
  await openBooking({ checkInDate, checkOutDate, total: null });
  expect(screen.getByText(text)).toBeVisible();
  expect(screen.getByText('登录后继续')).toHaveProperty('disabled', isDisabled);
});

it('checks guests and contact before it shows the rules', async () => {
  await signIn();
  // Three guests exceed this room's limit by one, which dims the button. One step down lifts that,
  // and the contact is then checked in order: the emptied name first, the short phone second.
  await openBooking({ guestCount: 3 }, { bookingDraft: { contactPhone: '12345' } });
  expect(screen.getByText('确认预订')).toBeDisabled();
  await userEvent.click(screen.getByLabelText('减少入住人数'));
  await userEvent.clear(screen.getByLabelText('联系人姓名'));
  await press('确认预订');
  expect(screen.getByRole('alert')).toHaveTextContent('请先写下联系人姓名');
  await userEvent.type(screen.getByLabelText('联系人姓名'), '阿禾');
  await press('确认预订');
  expect(screen.getByRole('alert')).toHaveTextContent('请写入正确的 11 位联系人手机号');
  expect(screen.queryByRole('dialog')).toBeNull();
});

it("shows nothing of what another person's entry of the history holds", async () => {
  await signIn();
  // The history entry names another owner, so its draft is dropped: the name falls back to the
  // signed-in account and the note stays empty.
  await openBooking({}, { ownerId: 'somebody-else', bookingDraft: { contactName: '王小明', specialRequests: '晚到' } });
  expect(screen.getByLabelText('联系人姓名')).toHaveValue('杨晚秋');
  expect(screen.getByLabelText('到达备注')).toHaveValue('');
});

it('takes what was typed along to the room of another stay, but not into the next order', async () => {
  await signIn();
  const typed = await openBooking();
  await userEvent.type(screen.getByLabelText('到达备注'), '晚到');
  typed.unmount();
  // Opens the second stay with the same history state both times. What differs is whether the form
  // of the first stay still holds what was typed, and that decides if the handed draft counts.
  async function openOther() {
    const state = { calendarStayId: STAY, bookingDraft: { specialRequests: '晚到' } };
    const at = { pathname: '/guest/booking/stay-li-zhema', state };
    const view = renderScreen(<StayBookingPage />, { at, route: '/guest/booking/:id' });
    const note = await screen.findByLabelText('到达备注');
    expect(note.closest('details')).toHaveProperty('open', note.textContent !== '');
    view.unmount();
    // The element keeps its value after the unmount, so the caller can still read it.
    return note;
  }
  expect(await openOther()).toHaveValue('晚到');
  // Both forms are noted under the order, since the second one has remembered the draft by now as
  // well. Ending the order clears both, and the draft left in the history no longer counts.
  noteOrder('order', [KEY, KEY.replace(STAY, 'stay-li-zhema')], '');
  endOrder('order');
  expect(await openOther()).toHaveValue('');
});

// A plain refusal may be sent again, hence two requests. A lost answer, or a success without any
// id, may have booked already, so the second try sends nothing and points to the orders.
it.each<[Omit<Fault, 'path'>, string, number]>([
  [{ fail: { status: 200, body: { success: false } } }, '预订失败，请稍后重试', 2],
  [{ answer: 'lost' }, '查看我的订单', 1],
  [{ fail: { status: 200, body: { success: true, data: {} } } }, '查看我的订单', 1],
])('after %j says %j, and a second try makes it %i requests', async (fault, text, count) => {
  const { api, bookings } = await signIn();
  api.faults.add({ path: '/travel-bookings', ...fault });
  await openBooking({}, { bookingDraft: { specialRequests: '晚到' } });
  await agree();
  await screen.findByText(text);
  await agree();
  await screen.findByText(text);
  expect(bookings()).toHaveLength(count);
  expect(screen.getByLabelText('到达备注')).toHaveValue('晚到');
});

it('opened again after a lost answer, still points to the orders', async () => {
  (await signIn()).api.faults.add({ path: '/travel-bookings', answer: 'lost' });
  await openBooking();
  await agree();
  await screen.findByText('查看我的订单');
  // Unmounts the screen, so that the pointer to the orders has to come from what is kept outside
  // the component.
  cleanup();
  await openBooking();
  expect(screen.getByText('查看我的订单')).toBeVisible();
});

it('prices the nights of a room that came without an id, as the calendar did', async () => {
  const nightsAt = (priceValue: number) =>
    daysFrom(CHOICE.checkInDate, 3).map((date) => ({ date, status: 'AVAILABLE', priceValue }));
  // The stay's own nights would come to 300 and the room's to 600. Seeing 600 shows that a room
  // without an id is found under the id of the stay.
  const data = { id: STAY, calendarWindow: nightsAt(100), bookableHabitats: [{ calendarWindow: nightsAt(200) }] };
  vi.spyOn(transport, 'send').mockResolvedValue({ status: 200, text: JSON.stringify({ data }) });
  await openBooking({ selectedHabitatId: STAY, total: 600 });
  expect(screen.getAllByText('¥600')).toHaveLength(2);
});

// The rules can be opened here before any check, so their button carries the lock: signed out, or
// a phone of ten digits, keeps it dimmed. A prefix, spaces and a dash do no harm.
it.each([
  [false, '13900000000', true],
  [true, '1390000000', true],
  [true, '+86 139-0000 0000', false],
])(
  'in the wide layout, signed in %s with phone %s, the rules are locked: %s',
  async (isSignedIn, contactPhone, isLocked) => {
    vi.spyOn(surface, 'isMobileLayout').mockReturnValue(false);
    if (isSignedIn) await signIn();
    else startLocalApi();
    await openBooking({}, { bookingDraft: { contactName: '阿禾', contactPhone } });
    await press('查看须知');
    expect(screen.getByText('同意并去支付')).toHaveProperty('disabled', isLocked);
  },
);

it('sums up a booking that came without an order', async () => {
  // Has a booking number but no order, so there is nothing to pay for and the summary takes the
  // place of the payment page.
  const data = { bookingNo: 'B-7', priceSnapshot: { totalAmount: 1235.5 }, ...CHOICE, nights: 3, guestCount: 2 };
  (await signIn()).api.faults.add({ path: '/travel-bookings', fail: { status: 200, body: { success: true, data } } });
  await openBooking();
  await agree();
  await screen.findByText('预订已提交');
  // Text content runs together without gaps: the amount 1,235.50 is followed directly by the date
  // 5/6.
  expect(screen.getByRole('main')).toHaveTextContent('B-7¥1,235.505/6 至 5/9 3 晚 · 2 位旅人');
});

it('has the calendar read anew once its nights turn out to be taken or to cost something else', async () => {
  startLocalApi();
  const month = [`/habitats/${STAY}`, { params: { startDate: '2026-05-01', days: 35 } }] as const;
  await apiClient.get(...month);
  const { unmount } = await openBooking();
  // Opening with a matching price leaves the cached month alone; it is the mismatch below that
  // drops it.
  expect(apiClient.peekGetCache(...month)).not.toBeNull();
  unmount();
  await openBooking({ total: 1200 });
  await waitFor(() => expect(apiClient.peekGetCache(...month)).toBeNull());
});

it('gives the calendar its own earlier state back, with what was typed', async () => {
  await signIn();
  const calendar = `/guest/habitat/${STAY}/schedule`;
  // The entry being returned to is the calendar itself, so its state is taken from returnState;
  // its own way back, /before, must survive the round trip.
  const { path, location } = await openBooking({}, { returnTo: calendar, returnState: { returnTo: '/before' } });
  await userEvent.type(screen.getByLabelText('到达备注'), '晚到');
  await press(/修改日期与房间/);
  expect(path()).toBe(calendar);
  expect(location().state).toMatchObject({ returnTo: '/before', bookingDraft: { specialRequests: '晚到' } });
});
