/*
 * Checks what becomes of a buyer's choice and typed text through orders, payments, lost answers,
 * reloads and changes of user. Choices are written straight to the offer memory, while text goes
 * through a mounted order form, so both stores are tested side by side. The small helpers below
 * are the steps: the table strings them together after a filled-in form and then reads both
 * stores. The single tests after it cover visitors without a session, freshly loaded modules and
 * entries remembered without a redraw.
 */
import { act, renderHook } from '@testing-library/react';
import { useState } from 'react';
import { MemoryRouter } from 'react-router';
import { expect, test, vi } from 'vitest';
import {
  addressKey,
  endOrder,
  enterOffer,
  forgetOffers,
  keepChosen,
  leaveOrder,
  noteOrder,
  readChosen,
  reopenOrder,
} from '#core/orders/offerMemory.ts';
import { lookAtOrders, raiseDoubt } from '#core/orders/orderFate.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { forgetAllTyped, forgetTyped, restoreTyped } from '#core/session/useTyped.ts';
import { useOrderForm } from './useOrderForm.ts';

/**
 * Its last part, `song`, is also the `productId` of the orders that `seeOrder` lists.
 */
const SHOW = 'brisel:show:song';
const SEAT = { seat: 'by the fire' };
const NAME = { name: '远山' };
/**
 * What the form shows when nothing was kept for it, so an expected NOTHING means that the text is
 * gone.
 */
const NOTHING = {};

const signIn = (id: string) => act(() => useAuthStore.getState().login({ id }, `token of ${id}`));
const runOut = () => act(() => useAuthStore.getState().logout());
/**
 * `seeOrder` and `pay` use the same order id, which ties a later payment to this order.
 */
const order = () => noteOrder('order-1', [SHOW], '?hostUserId=h1');
const loseAnswer = () => raiseDoubt('PERFORMANCE')?.requestEnded();
/**
 * Without a status the list is empty, as if no order had ever arrived. With `hoursAgo` 1, the
 * order is dated 3,600,000 ms back.
 */
function seeOrder(status?: string, hoursAgo = 0) {
  const createdAt = new Date(Date.now() - hoursAgo * 3_600_000).toISOString();
  const orders = status ? [{ id: 'order-1', status, productId: 'song', createdAt }] : [];
  return lookAtOrders(async () => orders, new AbortController().signal);
}
const seeNone = () => seeOrder();
const seeUnpaid = () => seeOrder('PENDING_PAY');
const seePaid = () => seeOrder('TO_SHIP');
/**
 * An hour older than the lost answer, so it must not be taken for the order that answer was about.
 */
const seeEarlier = () => seeOrder('PENDING_PAY', 1);
/**
 * The flag tells a return from a fresh opening. After an order, returning still finds the entries,
 * while opening anew finds none.
 */
const comeBack = () => enterOffer(SHOW, true);
const openAnew = () => enterOffer(SHOW, false);
const pay = () => endOrder('order-1');
const chooseAgain = () => keepChosen(SHOW, SEAT);
const chooseOther = () => keepChosen(SHOW, NAME);
/**
 * The address has a key of its own, so changing it leaves the chosen seat as it was.
 */
const chooseAddress = () => keepChosen(addressKey(SHOW), 'home');
const changeText = () => leaveOrder(SHOW);

/**
 * Lets the clock move on, so that a later choice doesn't fall into the same millisecond as the
 * lost answer.
 */
const wait = () => new Promise((resolve) => setTimeout(resolve, 2));

function openForm() {
  function useContact() {
    const { kept, remember } = useOrderForm<{ contact: object }>(SHOW);
    const [contact, setContact] = useState(kept?.contact ?? NOTHING);
    remember({ contact });
    return [contact, setContact] as const;
  }
  return renderHook(useContact, { wrapper: MemoryRouter });
}
/**
 * The text is handed over when the form unmounts, so it must be closed before a step can follow.
 */
function fillIn() {
  keepChosen(SHOW, SEAT);
  const form = openForm();
  act(() => form.result.current[1](NAME));
  form.unmount();
}
/**
 * Opens and closes a whole form, so looking also hands back what that form held. One row uses it
 * as a step for just this reason.
 */
function look() {
  const form = openForm();
  const [contact] = form.result.current;
  form.unmount();
  return contact;
}

/**
 * The user's id has to be read before `runOut` ends the session. This is a deliberate sign-out
 * that forgets; `runOut` alone is a session that expires.
 */
function signOut() {
  forgetOffers();
  forgetTyped(useAuthStore.getState().user?.id ?? '');
  runOut();
}
function friendsVisit() {
  signIn('b');
  fillIn();
  signOut();
}
/**
 * A browser fires `pagehide` before it drops the page, so the event comes first; then the memory
 * is emptied and filled again from what was saved.
 */
function reload() {
  window.dispatchEvent(new Event('pagehide'));
  forgetAllTyped();
  restoreTyped();
}
const ownLogin = () => signIn('a');

// Each row gives a name, the steps in order, and the choice and text expected at the end. For
// example, ordering, coming back, choosing NAME, paying and opening anew leaves [NAME, NAME]: the
// payment ends the order but spares what was chosen after it.
test.each([
  ['a look at another page', [openAnew], [SEAT, NAME]],
  ['a reload', [reload, comeBack], [SEAT, NAME]],
  ['the way to the cashier and back', [order, reload, comeBack], [SEAT, NAME]],
  ['the way back from the payment page', [order, comeBack], [SEAT, NAME]],
  ['that, and a way on to the next page of the offer', [order, comeBack, openAnew], [SEAT, NAME]],
  ['the way to the product from its payment page', [order, () => reopenOrder('order-1'), openAnew], [SEAT, NAME]],
  ['an order, where the offer is opened anew', [order, openAnew], [null, NOTHING]],
  ['paying', [order, comeBack, chooseAgain, pay, comeBack], [null, NOTHING]],
  ['another choice after the order, and paying that one', [order, comeBack, chooseOther, pay, openAnew], [NAME, NAME]],
  ['another address after it, and paying', [order, comeBack, chooseAddress, pay, openAnew], [SEAT, NAME]],
  ['another text after it, and paying', [order, comeBack, changeText, seePaid, openAnew], [SEAT, NAME]],
  ['that, ordering it, and paying', [order, comeBack, changeText, order, pay], [null, NOTHING]],
  ['paying on another device and a look at the orders', [order, comeBack, seePaid], [null, NOTHING]],
  ['an answer that was lost with the order', [loseAnswer, seeNone, openAnew], [SEAT, NAME]],
  ['one whose order turns up, and the way back', [loseAnswer, seeUnpaid, comeBack], [SEAT, NAME]],
  ['that, and paying', [loseAnswer, reload, seeUnpaid, pay], [null, NOTHING]],
  [
    'another choice after a lost answer, and paying',
    [loseAnswer, wait, chooseOther, seeUnpaid, pay, openAnew],
    [NAME, NAME],
  ],
  ['another text after a lost answer, and paying', [loseAnswer, wait, changeText, seePaid, openAnew], [SEAT, NAME]],
  ['one whose order was paid on another device', [loseAnswer, seePaid, openAnew], [null, NOTHING]],
  [
    'one that was lost with the order, while an earlier one is unpaid',
    [loseAnswer, seeEarlier, openAnew],
    [SEAT, NAME],
  ],
  ['a sign-out, a reload and the next login', [signOut, reload, ownLogin], [null, NOTHING]],
  ["somebody else's login", [runOut, () => signIn('b')], [null, NOTHING]],
  ['that, their sign-out and the next login of the first', [runOut, friendsVisit, ownLogin], [SEAT, NAME]],
  ['a session that runs out', [runOut], [SEAT, NOTHING]],
  ['that, a look at the empty form, and their next login', [runOut, reload, look, ownLogin], [SEAT, NAME]],
])('of what somebody has chosen and typed, after %s', async (_, steps, stands) => {
  signIn('a');
  fillIn();
  // One after the other, as the steps build on each other; some are asynchronous and the rest pass
  // straight through the `await`.
  for (const step of steps) await step();
  expect([readChosen(SHOW), look()]).toEqual(stands);
});

// The visitor's text goes to `a`, the first to sign in. Once that session has run out, neither a
// visitor nor `b` sees it, but `a` finds it again.
test('what a visitor has typed belongs to who signs in next, and to nobody after them', () => {
  fillIn();
  reload();
  signIn('a');
  runOut();
  expect(look()).toEqual(NOTHING);
  signIn('b');
  expect(look()).toEqual(NOTHING);
  signIn('a');
  expect([readChosen(SHOW), look()]).toEqual([SEAT, NAME]);
});

// `b` signs in first after the run-out and takes over NAME, so `a` still has SEAT. The second time
// `a` is the next to sign in, and NAME replaces SEAT.
test('what a visitor has chosen after a session ran out belongs to who signs in next, be it the same person', () => {
  signIn('a');
  keepChosen(SHOW, SEAT);
  runOut();
  keepChosen(SHOW, NAME);
  signIn('b');
  expect(readChosen(SHOW)).toEqual(NAME);
  signIn('a');
  expect(readChosen(SHOW)).toEqual(SEAT);
  runOut();
  keepChosen(SHOW, NAME);
  signIn('a');
  expect(readChosen(SHOW)).toEqual(NAME);
});

test('what was chosen waits for its buyer also while a friend is signed in and loads the page anew', async () => {
  signIn('a');
  keepChosen(SHOW, SEAT);
  runOut();
  // A page on which nothing is pressed keeps what it shows.
  chooseAgain();
  signIn('b');
  expect(readChosen(SHOW)).toBeNull();
  // Fresh modules start with empty memory, so the choice found below must have been stored outside
  // them.
  vi.resetModules();
  const page = await import('#core/orders/offerMemory.ts');
  const session = await import('#core/session/sessionStore.ts');
  // The new store has to be used here; `signIn` still holds the old one.
  session.useAuthStore.getState().login({ id: 'a' }, 'token of a');
  expect(page.readChosen(SHOW)).toEqual(SEAT);
});

test('a tick stands as it was last, though only a part of the page was drawn for it', () => {
  const open = () => renderHook(() => useOrderForm<{ tick: string }>(SHOW), { wrapper: MemoryRouter });
  const left = open();
  // Called outside a drawing, so no state changes and nothing is redrawn; closing the form must
  // still hand the tick over.
  left.result.current.remember({ tick: 'v1' });
  left.unmount();
  const again = open();
  expect(again.result.current.kept?.tick).toBe('v1');
  // An emptied tick has to overwrite `v1`, not count as nothing new.
  again.result.current.remember({ tick: '' });
  again.unmount();
  expect(open().result.current.kept?.tick).toBeFalsy();
});
