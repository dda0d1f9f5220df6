/*
 * Drives the ordering hook against a local API, to show when a form may order again and when its
 * buyer has to look at their orders first. A test queues the shop's answers, presses one or more
 * forms, and counts the requests that arrived. The doubt about an order is kept by user in a store
 * that all forms share, so a failure in one form locks the others until `look` settles it.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { apiClient } from '#core/api/apiClient.ts';
import { recordOf, textOf } from '#core/serverValues.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { groupInDoubt, lookAtOrders } from './orderFate.ts';
import { type PlaceOrder, UNKNOWN_ORDER_MESSAGE, useOrder } from './useOrder.ts';

/**
 * A function, as the body of a response can be read only once.
 */
type Answer = () => Response | Promise<Response>;

const placed: Answer = () => Response.json({ data: { orderId: 'o1' } });
const text =
  (body: string, status = 200): Answer =>
  () =>
    new Response(body, { status });
const json =
  (body: object, status = 200): Answer =>
  () =>
    Response.json(body, { status });
const buy = (place: PlaceOrder) => place('/buy', {}, (data) => ({ id: textOf(recordOf(data).orderId) }));
const signIn = (id: string) => act(() => useAuthStore.getState().login({ id }, `token-${id}`));
/**
 * By default the list is empty and its screen still shown. That is enough to settle a doubt: the
 * look counts, not what it finds.
 */
const look = (load = async () => [], signal = new AbortController().signal) => act(() => lookAtOrders(load, signal));

let local: ReturnType<typeof startLocalApi>;
/** The shop gives these in turn, then places every order. */
let answers: Answer[];
const ordersSent = () => local.requests.filter((request) => request.endsWith('/buy')).length;

beforeEach(() => {
  local = startLocalApi();
  answers = [];
  // The queue is read when a request arrives, so a test can still add answers after this.
  local.api.post('/api/buy', () => (answers.shift() ?? placed)());
  signIn('u1');
});

function renderForm(steps: (place: PlaceOrder) => Promise<unknown> = buy) {
  const onSuccess = vi.fn();
  const { result, unmount } = renderHook(() => useOrder(steps, { group: 'GOODS', onSuccess }));
  // `current` reads the result anew at each call, as every render replaces it.
  return { onSuccess, leave: unmount, current: () => result.current, press: () => act(() => result.current.submit()) };
}

/** Holds the next order at the server until it is given its answer. */
function holdOrder() {
  // The request stays open until the returned function is called, so a test can act while the
  // order is under way.
  const held = Promise.withResolvers<Response>();
  answers.push(() => held.promise);
  return (answer: Answer) => act(async () => held.resolve(await answer()));
}

it.each<[name: string, answer: Answer | 'lost']>([
  ['a broken connection', 'lost'],
  ["a gateway's page", text('<html>', 524)],
  ["a firewall's page", text('<html>', 403)],
  ['a server that broke down', json({ success: false, message: '服务器错误' }, 500)],
  ['a page in place of an answer', text('<html>')],
  ['JSON that breaks off', text('{"success":true,"data":{"orderId":"o')],
  ['plain text', text('OK')],
  ['an empty answer', text('')],
  ['a success without an order', json({ success: true, data: null })],
])('after %s no form orders until the person has looked', async (_, answer) => {
  if (answer === 'lost') local.api.faults.add({ path: '/buy', once: true, answer });
  else answers.push(answer);
  const [first, second] = [renderForm(), renderForm()];
  // The first press sends the order. The second, and the one in the other form, fail before
  // sending, as `raiseDoubt` gives null while the doubt stands.
  for (const form of [first, first, second]) {
    await form.press();
    expect(form.current()).toMatchObject({ failure: { message: UNKNOWN_ORDER_MESSAGE }, isInDoubt: true });
  }
  expect(ordersSent()).toBe(1);

  await look();
  // The write did fail, but its message is hidden once the doubt behind it is settled.
  expect(first.current()).toMatchObject({ failure: null, isInDoubt: false });
  expect(await second.press()).toMatchObject({ answer: { id: 'o1' } });
});

// With 400 or 200, a body that says `success: false` is a definite refusal and settles the doubt
// at once. With 500, the same kind of body leaves it open, as the cases above show.
it.each([400, 200])('after a refusal with status %i the form is open at once', async (status) => {
  answers.push(json({ success: false, message: '库存不足' }, status));
  const { current, press } = renderForm();
  await press();
  expect(current()).toMatchObject({ failure: { message: '库存不足' }, isInDoubt: false });
  expect(await press()).toMatchObject({ status: 'done' });
});

// `place` was never reached, so no doubt was raised and the error is passed on in its own words.
it('a step that fails before the order leaves the form open', async () => {
  local.api.faults.add({ path: '/geo/provinces', once: true, answer: 'lost' });
  const { press } = renderForm((place) => apiClient.get('/geo/provinces').then(() => buy(place)));
  expect(await press()).toMatchObject({ failure: { message: '网络请求故障' } });
  expect(await press()).toMatchObject({ status: 'done' });
});

it('a step that is refused after the order says that the order stands, and leads to no second one', async () => {
  local.api.post('/api/address', json({ success: false, message: '地址不可达' }));
  const { current, press } = renderForm((place) => buy(place).then(() => apiClient.post('/address')));
  // The order's fate is "placed" when the address fails, so the reason is wrapped in a message
  // that the order stands. The doubt is settled only after all steps succeed, and so it blocks the
  // next press.
  expect((await press()).failure?.message).toMatch(/订单已提交.*地址不可达/);
  await press();
  expect([ordersSent(), current().isInDoubt]).toEqual([1, true]);
});

it('an order that the form gave up waiting for stays in doubt, also once it is placed', async () => {
  const answerWith = holdOrder();
  const tooLate = () => apiClient.get('/nothing');
  const { press } = renderForm((place) => Promise.race([buy(place), tooLate()]));
  expect(await press()).toMatchObject({ failure: { message: UNKNOWN_ORDER_MESSAGE } });
  // This look can't settle anything, as the order's request is still under way and the list may
  // lack it.
  await look();
  // The steps have already ended, so even a good answer no longer settles the doubt.
  await answerWith(placed);
  await press();
  expect(ordersSent()).toBe(1);
});

it('steps that were given up on before the order no longer place it', async () => {
  let placeLate: PlaceOrder | undefined;
  await renderForm((place) => {
    placeLate = place;
    return apiClient.get('/nothing');
  }).press();
  // Once the steps have ended, `place` throws before it raises a doubt or sends anything.
  await expect(placeLate && buy(placeLate)).rejects.toThrow();
  expect(ordersSent()).toBe(0);
});

it('a look counts only if it began after the answer was lost, and its list is shown', async () => {
  const answerWith = holdOrder();
  const { current, press } = renderForm();
  act(() => void current().submit());
  const list = Promise.withResolvers<never[]>();
  // Whether a look may settle the doubt is decided before its list is loaded. This one begins
  // while the order is under way, so it doesn't count, although its list arrives after the answer.
  const earlyLook = lookAtOrders(() => list.promise, new AbortController().signal);
  await answerWith(text('<html>', 504));
  await waitFor(() => expect(current().isInDoubt).toBe(true));
  list.resolve([]);
  await earlyLook;

  // Neither a list that fails to load nor one whose screen was left shows the buyer anything, so
  // the doubt outlasts both.
  await lookAtOrders(() => Promise.reject(), new AbortController().signal).catch(() => {});
  await look(undefined, AbortSignal.abort());
  await press();
  expect(ordersSent()).toBe(1);
});

it("a doubt is its user's alone: another neither meets it nor lifts it", async () => {
  answers.push(text('<html>', 502));
  await renderForm().press();
  signIn('u2');
  // Looks up the doubt of u2, who has none, and leaves that of u1 alone.
  await look();
  expect(await renderForm().press()).toMatchObject({ status: 'done' });
  signIn('u1');
  expect(await renderForm().press()).toMatchObject({ failure: { message: UNKNOWN_ORDER_MESSAGE } });
});

it('a placed order is not placed again while the next screen is on its way', async () => {
  const { current, press } = renderForm();
  await press();
  // Success leaves the write locked and pending, so this press sends nothing. Only `reset` opens
  // the form again, and as the doubt was settled by the success, the next order goes through.
  expect(await press()).toEqual({ status: 'locked' });
  expect([ordersSent(), current().isPending]).toEqual([1, true]);
  act(() => current().reset());
  expect(await press()).toMatchObject({ status: 'done' });
});

it.each<[name: string, answer: Answer, doubt: string | undefined]>([
  ['an order', placed, 'GOODS'],
  ['a refusal', json({ success: false, message: '库存不足' }), undefined],
])('%s that comes after the form was left neither leads on nor is told', async (_, answer, doubt) => {
  const answerWith = holdOrder();
  const { current, leave, onSuccess } = renderForm();
  // Not awaited, as the form has to be left before the answer comes.
  const outcome = current().submit();
  leave();
  await answerWith(answer);
  expect(await outcome).toEqual({ status: 'left' });
  expect(onSuccess).not.toHaveBeenCalled();
  // The order stays in doubt because its buyer never heard of it, while a refusal settles the
  // doubt even with the form gone.
  expect(groupInDoubt()).toBe(doubt);
});

it('a page that is reloaded in the middle of an order starts in doubt, until the person has looked', async () => {
  holdOrder();
  const { current } = renderForm();
  act(() => void current().submit());
  // The next import evaluates the module again, so its doubts come from the tab's storage, as
  // after a reload.
  vi.resetModules();
  const reloaded = await import('./orderFate.ts');
  expect(reloaded.raiseDoubt('TRAVEL')).toBeNull();
  expect(reloaded.groupInDoubt()).toBe('GOODS');
  // A stored doubt is read back as no longer under way, since the request of the old page can't
  // report its end. Otherwise no look could ever settle it.
  await reloaded.lookAtOrders(async () => [], new AbortController().signal);
  expect(reloaded.raiseDoubt('TRAVEL')).not.toBeNull();
});
