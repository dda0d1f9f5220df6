/*
 * Drives the order page as a buyer would, through its buttons and dialogs, against a local API
 * whose stored orders can be read and altered. Each test starts with its own platform and a
 * signed-in traveller. Faults make a path fail, lose its answer or delay it, and a hold stops
 * matching requests until it is released. The tests compare what the page says with what was
 * stored or sent, above all where an answer is late, lost or refused, or the buyer has left
 * meanwhile.
 */
import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { beforeEach, expect, test, vi } from 'vitest';
import { raiseDoubt, useOrderFate } from '#core/orders/orderFate.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { completePayment, openPayment } from '#local-api/records/orders/payments.ts';
import { asTraveller } from '#testing/asTraveller.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { MyOrdersPage } from './MyOrdersPage.tsx';

const FILING = '/orders/*/after-sales';
const EVIDENCE = '/orders/*/after-sales/evidence';
/**
 * Fails a single reading, so the next one succeeds without any clearing up.
 */
const listFails = { path: '/me/orders', once: true, fail: { status: 500 } };

let platform: Awaited<ReturnType<typeof asTraveller>>;
beforeEach(async () => {
  platform = await asTraveller();
});

/**
 * Opens on the goods unless told otherwise; an empty state leaves the choice of the tab to the
 * page.
 */
const open = (state: object = { orderGroup: 'GOODS' }) =>
  renderScreen(<MyOrdersPage surface="IOS" />, { at: { pathname: '/guest/orders', state }, route: '/guest/orders' });

/** Each names its order's number, too. */
const card = (title: string) => screen.findByLabelText(new RegExp(`^${title} QT`), { selector: 'article' });
/**
 * Throws when two buttons in the place bear the label, which is why presses in a dialog are looked
 * up within it alone.
 */
const button = (label: string, place = document.body) => within(place).getByText(label, { selector: 'button' });
const pressOn = async (title: string, label: string) => userEvent.click(button(label, await card(title)));
/**
 * Above the top edge of the viewport, so the click falls outside a dialog that is in view.
 */
const BESIDE = { clientY: -1 };
const dialog = () => screen.getByRole('dialog');
const pressInDialog = (label: string) => userEvent.click(button(label, dialog()));
const dialogAlert = async () => (await within(dialog()).findByRole('alert')).textContent;
const dialogClosed = () => waitFor(() => expect(document.querySelector('dialog')).toBeNull());
/**
 * Matched by the end of the path, so uploads of evidence aren't counted as requests.
 */
const filings = () => platform.writes().filter((request) => request.endsWith('/after-sales')).length;

const picture = (type = 'image/png') => new File(['picture'], 'picture', { type });
/**
 * By default user-event drops files that the input's accept attribute rules out; switched off, a
 * wrong type reaches the page's own check.
 */
const attach = (...files: File[]) =>
  userEvent.upload(screen.getByLabelText(/^图片凭证/), files, { applyAccept: false });
const attached = () => screen.queryAllByAltText(/^凭证/).length;

/**
 * Leaves the form open with a reason typed and nothing sent.
 */
async function startRequest(title: string) {
  await pressOn(title, '申请售后');
  await userEvent.type(screen.getByLabelText('申请原因'), '破了');
}

test('a visitor is sent to the login page', () => {
  useAuthStore.getState().logout();
  expect(open().path()).toBe('/login?mode=login&next=%2Fguest%2Forders');
  expect(platform.requests).toEqual([]);
});

test('a list that could not be read confirms no payment, is not empty and lifts no lock', async () => {
  // Leaves one doubt in the shared store, which must outlast the failed reading and go with the
  // first that succeeds.
  raiseDoubt('GOODS')?.requestEnded();
  platform.api.faults.add(listFails);
  open({ paymentConfirmed: true, orderId: 'order-chorus' });
  expect(await screen.findByRole('alert')).toHaveTextContent('服务暂时不可用');
  expect(screen.queryByText(/^已付款|没有订单/)).toBeNull();
  expect(useOrderFate.getState().doubts.size).toBe(1);

  await userEvent.click(button('刷新状态'));
  expect(await card('鼓楼下的大歌')).toHaveTextContent('待演出');
  expect(screen.getByText(/^已付款，订单已进入待履约/)).toBeVisible();
  expect(useOrderFate.getState().doubts.size).toBe(0);

  // The greeting after a payment gives way once another action has been carried out.
  await pressOn('鼓楼下的大歌', '提醒履约');
  await screen.findByText('已提醒供应方');
  await card('鼓楼下的大歌');
  expect(screen.queryByText(/^已付款/)).toBeNull();
});

test('the order just paid is in sight, also when the seller has moved it on already, and is greeted once', async () => {
  const { location, unmount } = open({ paymentConfirmed: true, orderId: 'order-tea' });
  expect(await card('苍山感通茶')).toHaveTextContent('待收货');
  expect(await card('苍山感通茶')).toHaveTextContent(`订单号：${platform.storedOrder('order-tea').orderNo}`);
  expect(screen.getByText(/^已付款/)).toBeVisible();
  // The state that the page left in the history is given to a second mount, as a reload would do;
  // the mark of the payment must be gone from it.
  const kept = location().state;
  unmount();
  open(kept);
  await card('苍山感通茶');
  expect(screen.queryByText(/^已付款/)).toBeNull();
});

test('what the buyer chooses after a payment stands, also when the list is read again', async () => {
  const { location } = open({ paymentConfirmed: true, orderId: 'order-tea' });
  await card('苍山感通茶');
  await userEvent.click(button('演出'));
  await userEvent.click(screen.getByRole('button', { name: '待演出' }));
  await userEvent.click(button('刷新状态'));
  // The button is disabled while the list is read, so this waits for the second reading to end.
  await waitFor(() => expect(button('刷新状态')).toBeEnabled());
  expect(await card('鼓楼下的大歌')).toBeVisible();
  // The mark of the payment is gone, while the order's id stays beside the chosen tab and filter.
  expect(location().state).toEqual({ orderId: 'order-tea', orderGroup: 'PERFORMANCE', orderFilter: 'TO_SHIP' });
});

test('an order that was refunded since is not greeted as paid', async () => {
  open({ paymentConfirmed: true, orderId: 'order-plums' });
  // Waiting for another order's card proves that the list has been read, so the missing greeting
  // isn't just a matter of time.
  await card('喜洲稻田边的小院');
  expect(screen.queryByText(/^已付款/)).toBeNull();
});

test('the list opens where an order in doubt would stand, whichever way the buyer came', async () => {
  // The doubt lies among the performances, and must win over the goods tab that is asked for
  // below.
  raiseDoubt('PERFORMANCE')?.requestEnded();
  open({ orderGroup: 'GOODS' });
  expect(await card('鼓楼下的大歌')).toBeVisible();
});

test('without a tab to open, the list opens on that of the newest order', async () => {
  // Far enough ahead to be the newest, whatever dates the other orders have.
  platform.storedOrder('order-tea').createdAt = '2099-01-01';
  const { location } = open({});
  expect(await card('苍山感通茶')).toBeVisible();
  await userEvent.click(button('演出'));
  expect(await card('鼓楼下的大歌')).toBeVisible();
  expect(location().state).toEqual({ orderGroup: 'PERFORMANCE' });
});

test('what lies in the bag is taken to the checkout', async () => {
  const { location } = open();
  await pressOn('三宝影青碗', '去结算');
  expect(location()).toMatchObject({ pathname: '/guest/checkout', state: { cartItems: [{ id: 'order-bowls' }] } });
});

test('a tap beside a form closes it only while nothing was typed', async () => {
  open();
  await pressOn('苍山感通茶', '申请售后');
  fireEvent.click(dialog(), BESIDE);
  await dialogClosed();
  // The same tap as before, but now with a reason in the form, which must keep it open.
  await startRequest('苍山感通茶');
  fireEvent.click(dialog(), BESIDE);
  expect(screen.getByLabelText('申请原因')).toHaveValue('破了');
});

test('an action that is refused shows what has become of its order', async () => {
  open({ orderGroup: 'TRAVEL' });
  await pressOn('喜洲稻田边的小院', '取消订单');
  const order = platform.storedOrder('order-courtyard');
  // Paid behind the page's back while the dialog is open, so the page still offers a cancellation
  // that the server refuses.
  completePayment(order, openPayment(order));
  await pressInDialog('提交');
  expect(await dialogAlert()).toBe('只有待支付的订单可以取消');
  expect(await card('喜洲稻田边的小院')).toHaveTextContent('待服务');
});

test('a refused cancellation keeps its dialog; one that worked says so even when the list then fails', async () => {
  // A refusal can come with status 200 and is then told by the body alone.
  const refused = { status: 200, body: { success: false, error: '订单已付款' } };
  platform.api.faults.add({ path: '/v2/orders/*/cancel', once: true, fail: refused });
  open({});
  await pressOn('喜洲稻田边的小院', '取消订单');
  // An empty reason is stopped on the page: the fault works only once, and it is still there for
  // the next press.
  await userEvent.clear(screen.getByLabelText('取消原因'));
  await pressInDialog('提交');
  expect(await dialogAlert()).toBe('请填写取消原因');
  await userEvent.type(screen.getByLabelText('取消原因'), '改期了');
  await pressInDialog('提交');
  expect(await dialogAlert()).toBe('订单已付款');

  // The cancellation now goes through and only the reading after it fails, so the success and the
  // error must stand side by side.
  platform.api.faults.add(listFails);
  await pressInDialog('提交');
  await dialogClosed();
  expect(screen.getByText('订单已取消')).toBeVisible();
  expect(screen.getByRole('alert')).toHaveTextContent('服务暂时不可用');
  expect(platform.storedOrder('order-courtyard')).toMatchObject({ status: 'CANCELLED', cancelReason: '改期了' });
});

// Each row gives the order, the action, the fields to type into, the button that sends and what
// the card says afterwards. The address is added to what the field holds already, hence 301
// 室（放门口）.
test.each([
  [
    '周城扎染方巾',
    '修改收货信息',
    { '完整收货人、电话与地址': '（放门口）' },
    '提交',
    /收货信息：李远山 13800000001 [^·]*301 室（放门口）/,
  ],
  ['苍山感通茶', '确认收货', {}, '确认已完成', /资金保障：可结算/],
  ['诺邓三年火腿', '申请平台介入', {}, '提交', /部分退款 · 平台处理中/],
  ['喜德三色漆碗', '登记回寄物流', { 物流公司: '山海', 物流单号: '1' }, '确认提交', /等待寄回.*回寄物流：山海 · 1/],
])('%s: %s', async (title, label, fields, submit, outcome) => {
  open();
  await pressOn(title, label);
  for (const [field, text] of Object.entries(fields)) await userEvent.type(screen.getByLabelText(field), text);
  await pressInDialog(submit);
  await dialogClosed();
  expect(await card(title)).toHaveTextContent(outcome);
  // One write in all: the reading that follows an action must not send anything again.
  expect(platform.writes()).toHaveLength(1);
});

test('a request that runs stays locked through other actions, and its answer closes no other form', async () => {
  // The pattern covers uploads too, so the picture below hangs and locks the sending until its
  // form is cancelled.
  const release = platform.hold(/order-tea\/after-sales/);
  open();
  await pressOn('苍山感通茶', '申请售后');
  await attach(picture());
  expect(button('提交申请')).toBeDisabled();
  await pressInDialog('取消');
  await startRequest('苍山感通茶');
  await pressInDialog('提交申请');
  await pressInDialog('取消');

  // An action on another order must not lift the lock on the request that still runs.
  await pressOn('周城扎染方巾', '提醒履约');
  await screen.findByText('已提醒供应方');
  await pressOn('苍山感通茶', '申请售后');
  expect(button('提交申请')).toBeDisabled();
  await pressInDialog('取消');

  await startRequest('周城扎染方巾');
  // The answer arrives while the form of another order is open: it may change the card of its own
  // order, but must leave that form and its text alone.
  release();
  await screen.findByText('仅退款 · 待商家处理');
  expect(screen.getByLabelText('申请原因')).toHaveValue('破了');
  // The picture of the cancelled form turns up nowhere, and the request was sent once.
  expect([attached(), filings()]).toEqual([0, 1]);
});

test.each([
  ['at once', 0],
  ['at the next press', 1],
])('a request whose answer was lost is found among the orders %s', async (_, failedReadings) => {
  open();
  await startRequest('苍山感通茶');
  // The request is carried out but its answer never arrives, so only the list can tell that it was
  // filed.
  platform.api.faults.add({ path: FILING, once: true, answer: 'lost' });
  if (failedReadings) platform.api.faults.add(listFails);
  await pressInDialog('提交申请');
  // The list failed too, so the form stays open with an error. The second press must find the
  // request among the orders and not file it again, which the count of 1 below proves.
  if (failedReadings) {
    await dialogAlert();
    await pressInDialog('提交申请');
  }
  await dialogClosed();
  expect(screen.getByText('售后申请已提交')).toBeVisible();
  expect(filings()).toBe(1);
});

test.each([
  ['TRAVEL', '喜洲稻田边的小院', '取消订单', '提交', '订单已取消'],
  ['GOODS', '苍山感通茶', '确认收货', '确认已完成', '已确认完成履约'],
  ['GOODS', '诺邓三年火腿', '申请平台介入', '提交', '已申请平台介入'],
  ['GOODS', '周城扎染方巾', '修改收货信息', '提交', '收货地址已更新'],
])('%s, %s: "%s" is seen to be done though its answer was lost', async (orderGroup, title, label, submit, told) => {
  // Hits whichever POST comes first; readings of the list aren't affected, and from them the page
  // learns that the action was done.
  platform.api.faults.add({ method: 'POST', path: '/**', once: true, answer: 'lost' });
  open({ orderGroup });
  await pressOn(title, label);
  await pressInDialog(submit);
  await dialogClosed();
  expect(screen.getByText(told)).toBeVisible();
});

test('a request that was written when the session ran out is there again after the login', async () => {
  // Kept because the 401 signs the buyer out; it is put back below in place of a real login.
  const session = useAuthStore.getState();
  const { unmount, path } = open();
  await startRequest('苍山感通茶');
  platform.api.faults.add({ path: FILING, once: true, fail: { status: 401 } });
  await pressInDialog('提交申请');
  await waitFor(() => expect(path()).toMatch(/^\/login/));
  unmount();
  useAuthStore.setState(session);
  open();
  await pressOn('苍山感通茶', '申请售后');
  expect(screen.getByLabelText('申请原因')).toHaveValue('破了');
});

test.each([
  ['苍山感通茶', '申请售后', '申请原因', '取消'],
  ['诺邓三年火腿', '申请平台介入', '平台介入原因', '返回'],
  ['周城扎染方巾', '修改收货信息', '完整收货人、电话与地址', '返回'],
  ['喜德三色漆碗', '登记回寄物流', '物流单号', '取消'],
])(
  '%s: what was typed for "%s" when the page was left is there again, unless it was cancelled',
  async (title, label, field, leave) => {
    const typed = '另请看第二张照片';
    const { unmount } = open();
    await pressOn(title, label);
    await userEvent.type(screen.getByLabelText(field), typed);
    unmount();
    open();
    await pressOn(title, label);
    // Contained, not equal, as a field may hold text of its own before anything is typed.
    expect(screen.getByLabelText<HTMLInputElement>(field).value).toContain(typed);
    await pressInDialog(leave);
    await pressOn(title, label);
    // Only the text for 申请平台介入 outlives its own leave button; the other three forms start anew.
    expect(screen.getByLabelText<HTMLInputElement>(field).value.includes(typed)).toBe(label === '申请平台介入');
  },
);

test('a request that was set aside is there again after a look at another, and closes with the answer to its first sending', async () => {
  const { unmount } = open();
  await startRequest('苍山感通茶');
  // Escape sets the form aside with its text, unlike 取消, which discards it.
  await userEvent.keyboard('{Escape}');
  await pressOn('周城扎染方巾', '申请售后');
  expect(screen.getByLabelText('申请原因')).toHaveValue('');
  await pressInDialog('取消');
  await pressOn('苍山感通茶', '申请售后');
  expect(screen.getByLabelText('申请原因')).toHaveValue('破了');
  const release = platform.hold(/order-tea\/after-sales/);
  await pressInDialog('提交申请');
  // The page goes while the request is under way. The second mount must know of it: the form is
  // filled and locked, and the first answer closes it.
  unmount();
  open();
  await pressOn('苍山感通茶', '申请售后');
  expect(screen.getByLabelText('申请原因')).toHaveValue('破了');
  expect(button('提交申请')).toBeDisabled();
  release();
  await dialogClosed();
  await screen.findByText('仅退款 · 待商家处理');
  expect(filings()).toBe(1);
});

test('a request that fails after its buyer has left the page is told all the same', async () => {
  // With the page gone, a failure is told through the browser's alert, which is replaced here so
  // that it can be observed.
  const alert = vi.spyOn(window, 'alert').mockReturnValue();
  const release = platform.hold(/order-tea\/after-sales/);
  platform.api.faults.add({
    path: FILING,
    once: true,
    fail: { status: 200, body: { success: false, error: '已超期' } },
  });
  const { unmount } = open();
  await startRequest('苍山感通茶');
  await pressInDialog('提交申请');
  unmount();
  release();
  // The message names the order as well as the reason; the s flag lets the pattern run across line
  // breaks.
  await waitFor(() => expect(alert).toHaveBeenCalledExactlyOnceWith(expect.stringMatching(/^苍山感通茶.*已超期$/s)));
});

test('a request set aside asks for what its order allows by then', async () => {
  open({ orderGroup: 'PERFORMANCE' });
  await startRequest('鼓楼下的大歌');
  expect(screen.getByLabelText('售后类型')).toHaveDisplayValue('取消并退款');
  await userEvent.keyboard('{Escape}');
  // Sent by the seller in the meantime, so the kept form can no longer ask for 取消并退款. It falls
  // back to 部分退款, which needs an amount, and the empty one is refused.
  platform.storedOrder('order-chorus').status = 'SHIPPING';
  await userEvent.click(button('刷新状态'));
  await waitFor(() => expect(button('刷新状态')).toBeEnabled());
  await pressOn('鼓楼下的大歌', '申请售后');
  expect(screen.getByLabelText('售后类型')).toHaveDisplayValue('部分退款');
  await pressInDialog('提交申请');
  expect(await dialogAlert()).toBe('请填写本次申请金额');
});

test('what was sent after its buyer had left the page is not offered again', async () => {
  const { unmount } = open();
  await pressOn('周城扎染方巾', '修改收货信息');
  const field = '完整收货人、电话与地址';
  await userEvent.type(screen.getByLabelText(field), '二楼');
  const answer = Promise.withResolvers<void>();
  // Holds the answer back, so the page is left before the outcome is known.
  platform.api.faults.add({ path: '/orders/*/shipping-address', delay: answer.promise });
  await pressInDialog('提交');
  unmount();
  answer.resolve();
  const order = platform.storedOrder('order-zharan');
  await waitFor(() => expect(order.recipient?.shippingAddress).toContain('二楼'));
  // The stored address is changed once more, so a draft kept by mistake would show as 二楼 at the
  // end of the field.
  Object.assign(order.recipient ?? {}, { shippingAddress: '大理市周城村 3 号' });
  open();
  await pressOn('周城扎染方巾', '修改收货信息');
  expect(screen.getByLabelText(field)).toHaveDisplayValue(/大理市周城村 3 号$/);
});

test('pictures are attached by the batch or not at all, five at most; an amount is asked where it is needed', async () => {
  open();
  await startRequest('苍山感通茶');
  // One of the two has a supported type, yet neither is attached.
  await attach(picture(), picture('image/gif'));
  expect(await dialogAlert()).toBe('凭证仅支持 JPG、PNG、WebP，且单张不超过 5MB');
  // An answer without an address for the picture counts as a failed upload, in spite of its status
  // 200.
  platform.api.faults.add({ path: EVIDENCE, once: true, fail: { status: 200, body: { data: {} } } });
  await attach(picture());
  expect(await dialogAlert()).toBe('凭证上传失败');
  expect(attached()).toBe(0);

  // Of six pictures five are kept, and the input is then disabled.
  await attach(...Array.from({ length: 6 }, () => picture()));
  await waitFor(() => expect(attached()).toBe(5));
  expect(screen.getByLabelText(/^图片凭证/)).toBeDisabled();
  // A click on a picture removes it, so four of the five are filed.
  await userEvent.click(screen.getByAltText('凭证 2'));

  await userEvent.selectOptions(screen.getByLabelText('售后类型'), '部分退款');
  await pressInDialog('提交申请');
  expect(await dialogAlert()).toBe('请填写本次申请金额');
  await userEvent.type(screen.getByLabelText('申请金额（不高于订单实付 ¥476.00）'), '19.9');
  await pressInDialog('提交申请');
  await dialogClosed();
  const [filed] = platform.storedOrder('order-tea').afterSales;
  // The typed 19.9 yuan must be stored as 1990 cents.
  expect([filed?.requestedCents, filed?.evidenceUrls.length]).toEqual([1990, 4]);
});

// A form that was merely left still receives its late picture, which makes two with the next; a
// cancelled one must not, so only the new one counts.
test.each([
  ['left', 2],
  ['cancelled', 1],
])('with a picture that arrives once its form was %s, and another, there are %i', async (way, count) => {
  const { unmount } = open();
  await pressOn('苍山感通茶', '申请售后');
  const answer = Promise.withResolvers<void>();
  // The delay applies to both uploads, but the second meets a promise that is settled already and
  // doesn't wait.
  platform.api.faults.add({ path: EVIDENCE, delay: answer.promise });
  await attach(picture());
  if (way === 'cancelled') await pressInDialog('取消');
  unmount();
  open();
  await pressOn('苍山感通茶', '申请售后');
  answer.resolve();
  await waitFor(() => expect(button('提交申请')).toBeEnabled());
  await attach(picture());
  await waitFor(() => expect(attached()).toBe(count));
});

test('what was refunded before is no longer offered', async () => {
  const refund = { createdAt: '', status: 'COMPLETED', requestType: 'PARTIAL_REFUND' } as const;
  const told = { reason: '少了一饼', details: '', evidenceUrls: [] };
  const refunded = (id: string, refundCents: number) => ({ id, ...refund, ...told, refundCents });
  // 10,000 and 1990 cents make ¥119.90 refunded, and ¥476.00 − ¥119.90 leaves ¥356.10.
  platform.storedOrder('order-tea').afterSales = [refunded('first', 10_000), refunded('second', 1990)];
  open();
  await startRequest('苍山感通茶');
  await userEvent.selectOptions(screen.getByLabelText('售后类型'), '部分退款');
  expect(screen.getByLabelText('申请金额（不高于订单实付减去已退款 ¥356.10）')).toBeInTheDocument();
});

test('packages that were read stay when their maps cannot be refreshed', async () => {
  // Without once, each reading of the map fails, so the parcels shown can't come from a second
  // try.
  platform.api.faults.add({ path: '/orders/*/logistics/map', fail: { status: 500 } });
  open();
  await pressOn('苍山感通茶', '查看全部物流');
  expect(await dialogAlert()).toBe('服务暂时不可用');
  expect(dialog()).toHaveTextContent(/第 2 个包裹山海速运 · SH7305119032.*第 1 个包裹.*本人已签收/);
});

test('who confirms the receipt is told what has not been sent yet', async () => {
  const order = platform.storedOrder('order-tea');
  // Leaves one parcel with one piece in it, so the dialog has to count one piece as not yet sent.
  order.shipments = order.shipments.slice(0, 1).map((parcel) => ({ ...parcel, itemCount: 1 }));
  open();
  await pressOn('苍山感通茶', '确认收货');
  expect(await dialogAlert()).toContain('还缺 1 件');
});

test('an order that its buyer cannot cancel leads to the support', async () => {
  const { path } = open();
  await pressOn('小院玫瑰糖', '取消或修改请联系订单服务');
  // The dot asks for something after the slash: a certain conversation is opened, not the list of
  // them.
  await waitFor(() => expect(path()).toMatch(/^\/guest\/messages\/./));
});
