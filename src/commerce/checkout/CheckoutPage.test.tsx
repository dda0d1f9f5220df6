/*
 * Plays whole purchases through the checkout page against a local platform, for a single product
 * and for orders from the bag. Each test gets a fresh signed-in traveller, hands the page its
 * purchase as location state and then acts as the buyer would. Several tests change the platform's
 * records or the session behind the page's back, to see that a press on the button notices.
 * Results are read from the screen, from the path and from the platform, whose list of writes
 * shows what was really sent.
 */
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { beforeEach, expect, test } from 'vitest';
import { useOrderFate } from '#core/orders/orderFate.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { requirePublicGoods, skusOf } from '#local-api/records/listings/listings.ts';
import { currentOrders, ordersOf } from '#local-api/records/orders/orders.ts';
import { personOf } from '#local-api/records/people/people.ts';
import { loadOrders } from '#records/order/orderApi.ts';
import { asTraveller } from '#testing/asTraveller.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { CheckoutPage } from './CheckoutPage.tsx';

/**
 * Three at 39.8 make 119.40, the amount on the screen and the 11940 cents of the order.
 */
const RICE = { productId: 'goods-xianghe-nuo', spec: { skuId: '1kg', skuPrice: 39.8 }, quantity: 3 };
const MUSHROOMS = { productId: 'goods-cangshan-jun', spec: { skuId: 'xianggu', skuPrice: 58 } };

/**
 * Replaced before each test, so records, faults and the list of writes do not carry over.
 */
let platform: Awaited<ReturnType<typeof asTraveller>>;
beforeEach(async () => {
  platform = await asTraveller();
});

const submitButton = () => screen.getByRole('button', { name: '确认本单并继续' });
/**
 * Reads aria-disabled because an unready button stays pressable: its press leads the buyer to what
 * is missing. A check for the disabled attribute would call it ready.
 */
const isReady = () => submitButton().ariaDisabled !== 'true';
const press = async (name: string | RegExp) => userEvent.click(await screen.findByRole('button', { name }));
const render = (state: object) =>
  renderScreen(<CheckoutPage />, { at: { pathname: '/guest/checkout', state }, route: '/guest/checkout' });

/**
 * Brings the page to the point where only the purchase itself can hold it up: consent is ticked
 * and the price check is over. Tests about missing consent or a failing product call render
 * directly.
 */
async function open(state: object) {
  const view = render(state);
  await userEvent.click(await screen.findByRole('checkbox'));
  await waitFor(() => expect(screen.queryByText(/正在重新核对/)).toBeNull());
  return view;
}

/**
 * Reads the bag from the platform at each call, so it also shows which orders have left the bag
 * since.
 */
const bag = async () => (await loadOrders()).filter(({ status }) => status === 'CART').map(({ raw }) => raw);

test('what was chosen is what is ordered', async () => {
  const { path } = await open(RICE);
  await press(/^爸妈家/);
  // The amount stands in the item total, in the payable line and in the action bar. The item
  // itself shows the price of one piece.
  expect(screen.getAllByText('¥119.40')).toHaveLength(3);
  await userEvent.click(submitButton());

  await waitFor(() => expect(path()).toMatch(/^\/guest\/payment-confirm/));
  const [order] = currentOrders(platform.api.world);
  expect(path()).toBe(`/guest/payment-confirm?orderId=${order?.id}`);
  expect(order).toMatchObject({ status: 'PENDING_PAY', totalCents: 11940, recipient: { name: '李国平' } });
});

test('a price that the buyer has not seen must be confirmed, anew after each choice', async () => {
  // The handed price is 50 and the platform asks 58, so the purchase cannot go on unconfirmed.
  await open({ ...MUSHROOMS, spec: { skuId: 'xianggu', skuPrice: 50 } });
  expect(screen.getByText('当前规格价格为 ¥58，请重新确认。')).toBeVisible();
  expect(isReady()).toBe(false);
  await press('确认当前规格与价格');
  expect(isReady()).toBe(true);

  // Confirming covers just the specification it was given for; another choice needs its own.
  await press(/^牛肝菌/);
  expect(isReady()).toBe(false);
  // A sold-out specification can still be chosen and its price confirmed, but neither makes the
  // order ready.
  await press(/^黑松露.*售罄/);
  await press('确认当前规格与价格');
  expect(isReady()).toBe(false);
});

test('a specification that is gone is not replaced by its namesake', async () => {
  // The id matches nothing, while the size text equals the name of a specification on sale. The
  // name must not be enough.
  await open({ ...RICE, spec: { skuId: 'retired', size: '尝鲜装 1kg', skuPrice: 39.8 } });
  expect(screen.getByText('原规格已不可用，请明确选择新的规格。')).toBeVisible();
  expect(isReady()).toBe(false);
});

test('a specification that its supplier replaces on the way is asked for again', async () => {
  await open({ ...RICE, spec: { skuId: '1kg', size: '尝鲜装 1kg', skuPrice: 39.8 } });
  const [small] = skusOf(requirePublicGoods(platform.api.world, RICE.productId));
  // Only the name changes and the id stays. The page must treat this as another specification,
  // although a lookup by id would succeed.
  if (small) small.name = '试吃装 500g';
  await userEvent.click(submitButton());
  expect(await screen.findByText('原规格已不可用，请明确选择新的规格。')).toBeVisible();
  expect(screen.getByRole('alert')).toHaveTextContent('所选规格已不可用，请重新选择');
  expect(isReady()).toBe(false);
  await press(/^试吃装/);
  expect(isReady()).toBe(true);
});

test('a product that cannot be read is not sold at its handed price, and can be asked for again', async () => {
  // The fault applies once, so the reload that follows gets the real product.
  platform.api.faults.add({ path: '/products/*', once: true, fail: { status: 500 } });
  // A title and a price of 1 are at hand when the read fails. They must not make the order ready.
  render({ ...RICE, product: { title: '从江香禾糯', price: 1 } });
  await userEvent.click(await screen.findByRole('checkbox'));
  expect(await screen.findByRole('alert')).toHaveTextContent('服务暂时不可用');
  expect(isReady()).toBe(false);
  await press('重新加载');
  await waitFor(() => expect(isReady()).toBe(true));
});

test('fresh goods do not go to a remote region, and an unverified buyer goes to the settings', async () => {
  const { updateUser } = useAuthStore.getState();
  // Leaves the buyer a single address in the remote region, so no choice of address is needed
  // before the press.
  updateUser({ shippingAddresses: [{ id: 'far', shippingAddress: '新疆喀什市' }] });
  const { path } = await open(MUSHROOMS);
  await userEvent.click(submitButton());
  expect(await screen.findByRole('alert')).toHaveTextContent(
    '下单未完成：当前收货地区暂不支持本批次配送，请更换地址。',
  );

  // The store changes outside of React's events, so act lets the mounted page take in the new user
  // before the next press.
  act(() => updateUser({ isRealNameVerified: false, identityVerificationStatus: 'UNVERIFIED' }));
  await userEvent.click(submitButton());
  expect(path()).toBe('/guest/settings?panel=security');
  // Both presses were stopped before anything was sent.
  expect(platform.writes()).toEqual([]);
});

test('what was chosen is still there after a reload or a look at the settings', async () => {
  const { location, unmount } = await open(RICE);
  await press(/^爸妈家/);
  await press('减少一件');
  await press(/^家常装/);
  // Taken before unmounting, as a reload would find it: the page has written its choices into the
  // history entry.
  const { state } = location();
  unmount();
  await open(state);
  // Three less one. The quantity also survives the change of specification that came after it.
  expect(screen.getByLabelText('购买数量')).toHaveValue('2');
  expect(screen.getByRole('button', { name: /^爸妈家/, pressed: true })).toBeVisible();
  expect(screen.getByRole('button', { name: /^家常装/, pressed: true })).toBeVisible();
});

test('an order of the bag keeps its address while the buyer looks at the bag again', async () => {
  const { unmount } = await open({ cartItems: await bag() });
  await press(/^爸妈家/);
  unmount();
  // A newly read bag is handed over here, not the old location state, so the address cannot come
  // from the history entry.
  await open({ cartItems: await bag() });
  expect(screen.getByRole('button', { name: /^爸妈家/, pressed: true })).toBeVisible();
});

test('an address that was deleted on the way is chosen anew, not replaced', async () => {
  const { location, unmount } = await open(RICE);
  await press(/^爸妈家/);
  const { state } = location();
  unmount();
  const { user, updateUser } = useAuthStore.getState();
  // The history entry still names this address, but the user no longer has it. Falling back to the
  // default would send the parcel somewhere the buyer did not choose.
  updateUser({ shippingAddresses: user?.shippingAddresses.filter(({ label }) => label !== '爸妈家') });
  await open(state);
  expect(screen.getByText('请选择收货地址')).toBeVisible();
  expect(isReady()).toBe(false);
  // The pattern starts at the label, so it cannot match 爸妈家, and it allows for a gap before the
  // badge.
  await press(/^家\s*默认地址/);
  expect(isReady()).toBe(true);
});

test("nobody finds another person's bag in the history", async () => {
  // The owner noted in the state is not the signed-in user, so the page must act as if nothing had
  // been handed over.
  render({ cartItems: await bag(), ownerId: 'somebody-else' });
  expect(await screen.findByText('没有可结算的商品。')).toBeVisible();
  expect(screen.queryByRole('combobox', { name: '本次订单' })).toBeNull();
});

test('who is not signed in any more is led to the login, not to the settings', async () => {
  const { path } = await open(RICE);
  // Ends the session while the page is open. The identity notice must go as well, since login
  // comes first.
  act(() => useAuthStore.getState().logout());
  expect(screen.queryByText('请先完成实名认证')).toBeNull();
  await userEvent.click(submitButton());
  expect(path()).toBe('/login');
});

test('a press that can order nothing yet leads to what is missing', async () => {
  // Two things are open here: the price of 1 differs from the real one, and consent is not ticked
  // because render is used.
  render({ ...RICE, spec: { skuId: '1kg', skuPrice: 1 } });
  const confirm = await screen.findByRole('button', { name: '确认当前规格与价格' });
  // The first press moves the focus to the price. Once that is confirmed, the next one moves it to
  // the consent.
  await userEvent.click(submitButton());
  expect(confirm).toHaveFocus();
  await userEvent.click(confirm);
  await userEvent.click(submitButton());
  expect(screen.getByRole('checkbox')).toHaveFocus();
  expect(platform.writes()).toEqual([]);
});

test('an address that is stored without an id is saved with one before it is ordered to', async () => {
  const { user, updateUser } = useAuthStore.getState();
  const stored = { shippingAddresses: [{ recipientName: '阿秀', shippingAddress: '贵州省从江县' }] };
  // The platform and the session get the same address. If they differed, the press would stop to
  // show the change, as another test here checks.
  Object.assign(personOf(platform.api.world, user?.id ?? '').settings, stored);
  updateUser(stored);
  const { path } = await open(RICE);
  await userEvent.click(submitButton());
  await waitFor(() => expect(path()).toMatch(/^\/guest\/payment-confirm/));
  expect(currentOrders(platform.api.world)[0]?.recipient).toMatchObject({ name: '阿秀' });
  // The profile is written first, so that the address has its id by the time the order is sent.
  expect(platform.writes()).toEqual(['PUT /api/user/profile', 'POST /api/orders']);
});

test('an address that another device has changed on the way is shown before anything is sent there', async () => {
  const { path } = await open(RICE);
  await press(/^爸妈家/);
  const { settings } = personOf(platform.api.world, 'user-traveller');
  const cards = settings.shippingAddresses as { label: string; recipientName: string }[];
  // Only the platform's copy changes; the page still shows the old recipient until the press.
  settings.shippingAddresses = cards.map((card) =>
    card.label === '爸妈家' ? { ...card, recipientName: '张素珍' } : card,
  );
  await userEvent.click(submitButton());
  expect(await screen.findByRole('alert')).toHaveTextContent('收货地址刚刚在别处改过，请核对后再提交。');
  expect(screen.getByRole('button', { name: /^爸妈家.*张素珍/ })).toBeVisible();
  expect(platform.writes()).toEqual([]);

  // The changed card has now been on the screen, so the same press goes through with the new name.
  await userEvent.click(submitButton());
  await waitFor(() => expect(path()).toMatch(/^\/guest\/payment-confirm/));
  expect(currentOrders(platform.api.world)[0]?.recipient?.name).toBe('张素珍');
});

test('a success without an order is not sent again', async () => {
  // The platform reports success but names no order. One may exist all the same, so sending again
  // could order twice.
  platform.api.faults.add({ path: '/orders', once: true, fail: { status: 200, body: { data: { order: {} } } } });
  await open(RICE);
  await userEvent.click(submitButton());
  expect(await screen.findByRole('alert')).toHaveTextContent(/未取得订单编号.*查看我的订单/);
  await userEvent.click(submitButton());
  expect(platform.writes()).toHaveLength(1);
});

test('an entry that has led to an order leads to that order again', async () => {
  // The state already names an order. The press goes straight to its payment although no consent
  // was ticked, and the space in the id becomes a plus sign in the query.
  const { path } = render({ ...RICE, checkoutOrderId: 'order 1' });
  await userEvent.click(submitButton());
  expect(path()).toBe('/guest/payment-confirm?orderId=order+1');
  expect(platform.writes()).toEqual([]);
});

test('a buyer who leaves before the answer stays where they went, and must look before ordering again', async () => {
  // Holds back the answer to the order until release is called, which leaves time to go away from
  // the page.
  const release = platform.hold(/\/orders$/);
  const { path } = await open({ ...RICE, returnTo: '/guest/feed' });
  await userEvent.click(submitButton());
  await press('返回');
  release();

  // The answer has arrived, but the entry stays in doubt: it is no longer under way and not yet
  // settled by the buyer.
  await waitFor(() => expect([...useOrderFate.getState().doubts.values()]).toMatchObject([{ isUnderWay: false }]));
  // Lets pending callbacks run, so that a late navigation would have happened before the path is
  // checked.
  await act(async () => {});
  expect(path()).toBe('/guest/feed');
  expect(useOrderFate.getState().doubts.size).toBe(1);
});

test('a bag order that was paid in another tab keeps its address', async () => {
  await open({ cartItems: await bag() });
  // Changes the order on the platform only. The page still holds it as an unpaid bag order.
  Object.assign(ordersOf(platform.api.world).get('order-rice') ?? {}, { status: 'TO_SHIP' });
  await press(/^爸妈家/);
  await userEvent.click(submitButton());
  expect(await screen.findByRole('alert')).toHaveTextContent('这笔订单已付款或已取消');
  expect(platform.writes()).toEqual([]);
  // The failure belonged to the other order, so choosing this one clears it.
  await userEvent.selectOptions(screen.getByLabelText('本次订单'), '三宝影青碗 · ¥192');
  expect(screen.queryByRole('alert')).toBeNull();
});

test('of the bag, only the chosen order is paid, and not before its address was accepted', async () => {
  // The refusal is in the body of an answer with status 200, so the status alone does not tell
  // whether the address was accepted.
  const refused = { status: 200, body: { success: false, error: '该地址不在配送范围' } };
  platform.api.faults.add({ path: '/orders/*/shipping-address', once: true, fail: refused });
  const { location } = await open({ cartItems: await bag() });
  await userEvent.selectOptions(screen.getByLabelText('本次订单'), '三宝影青碗 · ¥192');
  await userEvent.click(submitButton());
  expect(await screen.findByRole('alert')).toHaveTextContent('该地址不在配送范围');
  // The refused address ends the attempt: no payment follows, and the other bag order is left
  // alone.
  expect(platform.writes()).toEqual(['PATCH /api/orders/order-bowls/shipping-address']);

  await userEvent.click(submitButton());
  await waitFor(() => expect(location().state).toMatchObject({ orderId: 'order-bowls', returnPath: '/cart' }));
  // The paid-for order has left the bag, and the one that was not chosen is still there.
  expect(await bag()).toMatchObject([{ id: 'order-rice' }]);
});
