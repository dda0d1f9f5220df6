/*
 * Pins the booking rules to one fixed moment, so that no case depends on the real clock. The
 * `journey` helper builds a travel product with one session and one offer, and each case overrides
 * the few fields it is about. Most limits are tried at the exact boundary, where "equal" has to
 * count as too late.
 */
import { expect, test } from 'vitest';
import { productOf, sentOffer, sentSession } from '#testing/publishedProducts.ts';
import {
  bookableOffers,
  checkDepartureDate,
  nextBookableSession,
  resolveBookingState,
  validateSessionTimes,
} from './bookingRules.ts';

/**
 * Noon in China, which is eight hours ahead of UTC.
 */
const NOON = '2025-05-01T04:00:00.000Z';
const NOW = Date.parse(NOON);
/**
 * In China this is already 04:00 on 1 June, while in UTC it is still 31 May; the departure test
 * relies on that difference.
 */
const LATER = '2025-05-31T20:00:00Z';

const journey = (session: object = {}, offer: object = {}, more: object = {}) =>
  productOf('TRAVEL_DOMESTIC', {
    sessions: [sentSession('s', LATER, session)],
    offers: [sentOffer('o', 's', 128, offer)],
    ...more,
  });

// A blank and a null differ: blank stock or blank places mean none, whereas a null limit means no
// limit.
test.each([
  ['a price as text', {}, { retailPrice: '128' }, true],
  ['no price', {}, { retailPrice: ' ' }, false],
  ['a price of 0', {}, { retailPrice: 0 }, false],
  ['statuses in small letters', { status: 'active' }, { status: 'active' }, true],
  ['a paused offer', {}, { status: 'SUSPENDED' }, false],
  ['no stock', {}, { inventory: '' }, false],
  ['no session', {}, { sessionId: null }, false],
  ['a paused session', { status: 'SUSPENDED' }, {}, false],
  ['a start right now', { startsAt: NOON }, {}, false],
  ['a start in a millisecond', { startsAt: '2025-05-01T04:00:00.001Z' }, {}, true],
  ['a deadline right now', { bookingDeadlineAt: NOON }, {}, false],
  ['an unreadable deadline', { bookingDeadlineAt: 'soon' }, {}, false],
  ['an end at the start', { endsAt: LATER }, {}, false],
  ['no places', { remainingCapacity: '' }, {}, false],
  ['places in words', { remainingCapacity: 'many' }, {}, true],
])('a journey with %s', (_, session, offer, isBookable) => {
  expect(bookableOffers(journey(session, offer), NOW)).toHaveLength(isBookable ? 1 : 0);
});

// The session "past" starts exactly at NOW, so it is no longer open and takes the offer bound to
// it along, though goods as such need no session.
test('goods need no session, but follow one that they name', () => {
  const goods = productOf('GOODS_PREPACKAGED_FOOD', {
    sessions: [sentSession('past', NOON)],
    offers: [sentOffer('free', null, 10), sentOffer('bound', 'past', 5)],
  });
  expect(bookableOffers(goods, NOW).map(({ id }) => id)).toEqual(['free']);
});

// The sessions are listed latest first, and the earliest, may-2, has no offer, so neither the
// first in the list nor the first by date is the answer.
test('the next session is the earliest that has something to sell', () => {
  const sessions = [5, 3, 2].map((day) => sentSession(`may-${day}`, `2025-05-0${day}T00:00:00Z`));
  const show = productOf('PERFORMANCE_LIVE', {
    sessions,
    offers: [sentOffer('a', 'may-5', 1), sentOffer('b', 'may-3', 1)],
  });
  expect(nextBookableSession(show, NOW)?.id).toBe('may-3');
});

// In the third case nothing can be booked, so 128 comes back as a reference price. In the fourth
// the switch is the text "false", which must not count as on.
test.each([
  [journey(), { canBook: true, label: '可预订', priceLabel: '起价', price: 128 }],
  [journey({}, { status: 'active' }), { canBook: true, price: null }],
  [journey({ startsAt: NOON }), { canBook: false, label: '暂无开放班期', priceLabel: '参考价格', price: 128 }],
  [journey({}, {}, { commerce: { orderCreationEnabled: 'false' } }), { canBook: false, label: '预订未开放' }],
])('booking state %#', (product, state) => {
  expect(resolveBookingState(product, NOW)).toMatchObject(state);
});

// A blank start counts as left out, so the end beside it is not compared with anything. Unreadable
// times give one message each, without a second one about their order.
test.each([
  [{ startsAt: '', endsAt: NOON }, '', {}],
  [
    { startsAt: 'x', endsAt: 'x' },
    'PERFORMANCE_LIVE',
    { startsAt: '请选择有效的演出开始时间。', endsAt: '请选择有效的结束时间。' },
  ],
  [
    { startsAt: NOON, endsAt: NOON, bookingDeadlineAt: NOON },
    'TRAVEL_DOMESTIC',
    { endsAt: '结束时间必须晚于出发时间。', bookingDeadlineAt: '预约截止必须早于出发时间，不能晚于或等于出发时间。' },
  ],
])('the times of a session, %#', (times, category, errors) => {
  expect(validateSessionTimes(times, category)).toEqual(errors);
});

// The second case has two faults, and the missing day is the one reported. The last gives the UTC
// day of the start, which is refused.
test.each([
  ['2025-06-01', 's', ''],
  ['', 'other', '请明确选择出发日期。'],
  ['2025-06-01', 'other', '所选日期与旅行规格不一致，请重新选择。'],
  ['2025-05-31', 's', '该班期的出发日期已变化，请重新选择。'],
])('a departure goes by the day in China: "%s" with an offer of %s', (day, sessionId, fault) => {
  const { sessions, offers } = journey({}, { sessionId });
  expect(checkDepartureDate(sessions[0], offers[0], day)).toBe(fault);
});
