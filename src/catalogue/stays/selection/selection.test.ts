/*
 * Pins down the rules for a stay's selection: pricing its nights, splitting them into requests,
 * restoring what was stored, and reading house rules and guest limits. Most cases are rows of a
 * table, and raw records pass through readHabitat first, so its clean-up of odd values is tested
 * along with the rules.
 */
import { expect, it } from 'vitest';
import { readHabitat } from '#catalogue/stays/habitat/habitat.ts';
import { todayIs } from '#testing/todayIs.ts';
import { quoteStay, stayFetchWindows } from './stayQuote.ts';
import { resolveMaxGuests, stayRuleRows } from './stayRules.ts';
import { readStaySelection, staySelectionKey } from './staySelection.ts';

/**
 * Two of the messages name 2 May, so a quote that blames the wrong night fails as well.
 */
const INVALID = '请选择有效的住宿区间。';
const TAKEN = '2025-05-02 房态不可用，请重新选择日期。';
const UNPRICED = '2025-05-02 价格待确认，请重新选择日期。';

// The third row leaves on a locked 2 May and still costs 0.1, as the day of leaving is no night.
// 0.1 and 0.2 must give exactly 0.3, which plain addition of floats doesn't. 3 May 2026 lies 367
// nights on, one over the limit of 366.
it.each([
  ['2025-05-03', { priceValue: '0.2' }, 0.3, ''],
  ['2025-05-03', { priceValue: 0 }, 0.1, ''],
  ['2025-05-02', { status: 'LOCKED' }, 0.1, ''],
  ['', {}, null, '请选择入住和退房日期。'],
  ['2025-05-01', {}, null, INVALID],
  ['2025-06-31', {}, null, INVALID],
  ['2026-05-03', {}, null, INVALID],
  ['2025-05-09', { date: '2025-05-20' }, null, TAKEN],
  ['2025-05-03', { status: 'available', priceValue: 1 }, null, TAKEN],
  ['2025-05-03', { priceValue: ' ' }, null, UNPRICED],
  ['2025-05-03', { priceValue: -1 }, null, UNPRICED],
])('quotes 1 May to %j with a second night of %j', (checkOut, secondNight, total, error) => {
  const { calendarWindow } = readHabitat({
    calendarWindow: [
      { date: '2025-05-01', status: 'AVAILABLE', priceValue: 0.1 },
      { date: '2025-05-02', status: 'AVAILABLE', ...secondNight },
    ],
  });
  expect(quoteStay(calendarWindow, '2025-05-01', checkOut)).toMatchObject({ total, error });
});

// A check-out before the check-in still asks for one night. From 1 January to 1 March are 59
// nights: 30 from the first day, then 29 from 31 January.
it.each([
  ['', '', ['2025-07-01+30']],
  ['2025-01-01', '2024-12-01', ['2025-01-01+1']],
  ['2025-01-01', '2025-03-01', ['2025-01-01+30', '2025-01-31+29']],
])('reads the nights from %j to %j in the windows %j', (checkIn, checkOut, windows) => {
  expect(
    stayFetchWindows(checkIn, checkOut, '2025-07-01').map(({ startDate, days }) => `${startDate}+${days}`),
  ).toEqual(windows);
});

// A check-in on 30 April has passed, so the check-out and total go with it. A stored empty
// check-in still beats the one handed over. 2.5 guests become the usual 2, not a rounded figure,
// and unreadable text leaves the handed values standing.
it.each([
  [
    '{"checkInDate":"2025-04-30","checkOutDate":"2025-05-02","total":9}',
    { checkInDate: '', checkOutDate: '', total: null },
  ],
  ['{"checkInDate":"","guestCount":3}', { checkInDate: '', guestCount: 3, total: 100 }],
  ['{"total":" ","guestCount":2.5}', { checkInDate: '2025-05-01', guestCount: 2, total: null }],
  ['null', { checkInDate: '2025-05-01', guestCount: 2, total: 100 }],
  ['{', { checkInDate: '2025-05-01', guestCount: 2, total: 100 }],
])('lays the stored %s over what was handed', (stored, selection) => {
  todayIs('2025-05-01');
  // Written out by hand, with nothing between two colons for the empty principalId: a change in
  // the key's form would lose stored selections, and fails here.
  sessionStorage.setItem('brisel:stay:h1::u1:false', stored);
  const key = staySelectionKey('h1', { principalId: '', hostUserId: 'u1', disableSellerFallback: false });
  expect(readStaySelection(key, { checkInDate: '2025-05-01', total: 100 })).toMatchObject(selection);
});

// Departure has two sources and the stay's own 11:00 wins; arrival takes the fact 14:00 over the
// form's 15:00. The blank arrival note gives no row.
it("lists the rules that are known: the stay's own word, else a fact, else the intake form", () => {
  const stay = readHabitat({
    checkOutTime: '11:00',
    policies: { cancellation: '不退' },
    facts: { checkInTime: '14:00', checkOutTime: '12:00' },
    intakeTemplate: { checkInTime: '15:00', arrivalNote: ' ', cancellationPolicy: '可退' },
  });
  expect(stayRuleRows(stay).map((row) => row.join(' '))).toEqual([
    '入住时间 14:00',
    '退房时间 11:00',
    '取消、改期与退款 不退',
  ]);
});

// A fraction is no guest count, so the label decides. 4 people and 1 extra make 5, but an extra
// bed alone tells nothing.
it.each([
  [{ maxGuests: 3, capacityLabel: '2人' }, 3],
  [{ maxGuests: 2.5, capacityLabel: '2人' }, 2],
  [{ facts: { maxGuests: '4' } }, 4],
  [{ intakeTemplate: { capacityLabel: '最多 4 人，可加 1 位' } }, 5],
  [{ capacityLabel: '可加1位' }, null],
])('lets %j take %j guests', (stay, guests) => {
  expect(resolveMaxGuests(readHabitat(stay))).toBe(guests);
});
