/*
 * Puts what a buyer has chosen and typed for an offer through the ways they can leave and come
 * back, with the real session store. Each step changes the signed-in user, an order's state or the
 * page's life, and the last read gives a pair: the choice, null when none stands, and the typed
 * entries, undefined when none stand.
 */
import { expect, test } from 'vitest';
import { useAuthStore } from '#core/session/sessionStore.ts';
import {
  endOrder,
  enterOffer,
  forgetOffers,
  keepChosen,
  keepTyped,
  noteOrder,
  readChosen,
  readTyped,
  reopenOrder,
  restoreTypedOrders,
} from './offerMemory.ts';

const SHOW = 'brisel:show';
const SEAT = { seat: 'by the fire' };
const NAME = { name: '远山' };

const signIn = (id: string) => useAuthStore.getState().login({ id }, `token of ${id}`);
const runOut = () => useAuthStore.getState().logout();
/**
 * Ordering sets `changedAt` to 0, so until something changes, the next `enterOffer` either reopens
 * the order or ends it.
 */
const order = () => noteOrder('order-1', [SHOW], '?hostUserId=h1');
const comeBack = () => enterOffer(SHOW, true);
const openAnew = () => enterOffer(SHOW, false);
/**
 * While b is signed in, `forgetOffers` removes the entries of b and of visitors, so those under
 * a's id outlast the visit.
 */
function friendsVisit() {
  signIn('b');
  left('b');
  forgetOffers();
  runOut();
}
const lookAsVisitor = () => keepTyped(SHOW, { writerId: '', entries: { contact: {} } });
/**
 * The modules stay loaded, so `latestOrders` still knows the order and `comeBack` reopens it
 * whatever the navigation type.
 */
function reload() {
  window.dispatchEvent(new Event('pagehide'));
  restoreTypedOrders();
}
const left = (writerId = '') => {
  keepChosen(SHOW, SEAT);
  keepTyped(SHOW, { writerId, entries: NAME });
};

test.each([
  ['a look at another page', [openAnew], [SEAT, NAME]],
  ['a reload', [reload, comeBack], [SEAT, NAME]],
  ['the way to the cashier and back', [order, reload, comeBack], [SEAT, NAME]],
  ['a sign-out and a reload', [forgetOffers, reload], [null, undefined]],
  ['the way back from the payment page', [order, comeBack], [SEAT, NAME]],
  ['that, and a way on to the next page of the offer', [order, comeBack, openAnew], [SEAT, NAME]],
  ['the way to the product from its payment page', [order, () => reopenOrder('order-1'), openAnew], [SEAT, NAME]],
  ['an order, where the offer is opened anew', [order, openAnew], [null, undefined]],
  ['paying', [order, comeBack, () => endOrder('order-1'), comeBack], [null, undefined]],
  ['a sign-out', [forgetOffers], [null, undefined]],
  ["somebody else's login", [runOut, () => signIn('b')], [null, undefined]],
  ['that, their sign-out and the next login of the first', [runOut, friendsVisit, () => signIn('a')], [SEAT, NAME]],
  ['a session that runs out', [runOut], [SEAT, undefined]],
  ['that, a look at the empty form, and their next login', [runOut, lookAsVisitor, () => signIn('a')], [SEAT, NAME]],
  ['that, and their next login', [runOut, () => signIn('a')], [SEAT, NAME]],
])('of what somebody has chosen and typed, after %s', (_, steps, stands) => {
  signIn('a');
  left('a');
  for (const step of steps) step();
  expect([readChosen(SHOW), readTyped(SHOW)]).toEqual(stands);
});

test('what a visitor has typed belongs to who signs in next, and to nobody after them', () => {
  left();
  // The login moves the visitor's choice from the empty id to a's, which leaves nothing for b to
  // take over below.
  signIn('a');
  runOut();
  expect(readTyped(SHOW)).toBeUndefined();
  signIn('b');
  expect(readTyped(SHOW)).toBeUndefined();
  signIn('a');
  expect([readChosen(SHOW), readTyped(SHOW)]).toEqual([SEAT, NAME]);
});
