/*
 * Drives the goods pages as a buyer would, through routes, buttons and fields, against a local API
 * whose answers can be delayed, refused or lost. The tests follow a choice of SKU and quantity
 * through previews, expired sessions and return visits into checkout, and cover favourites,
 * reservations, enquiries and the way back. Most check what the user sees together with the path,
 * the navigation state or the requests sent. One calls placePictures directly, without rendering a
 * page.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, it, vi } from 'vitest';
import { apiClient } from '#core/api/apiClient.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '#local-api/demoAccounts.ts';
import { readLocalFavorites } from '#social/localFavorites.ts';
import { asTraveller } from '#testing/asTraveller.ts';
import { buildWith } from '#testing/buildWith.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { CommerceProductDetail } from './CommerceProductDetail.tsx';
import { ProductDetail } from './detail/ProductDetail.tsx';
import { loadProduct } from './model/productApi.ts';
import { placePictures } from './presentation/goodsDetail.ts';

const CLOTH = 'goods-zhoucheng-zharan';
const SOLD_OUT_TEA = 'goods-gushu-puer';
/**
 * The localStorage key of the reservation list, written out so that the tests can fill and read it
 * directly.
 */
const RESERVATIONS = 'ql:fresh-reservations';

/**
 * The alert is replaced by a silent mock, since the page reports results through window.alert and
 * the tests read the calls.
 */
async function signedIn(account: keyof typeof DEMO_ACCOUNTS = 'traveller') {
  const platform = startLocalApi();
  await platform.signIn(DEMO_ACCOUNTS[account].phone, DEMO_PASSWORD);
  return { ...platform, alert: vi.spyOn(window, 'alert').mockImplementation(() => {}) };
}

/**
 * Mounts the page as if the user had just navigated there; state is what the previous page would
 * have handed over.
 */
const open = (id: string, state?: unknown, page = <CommerceProductDetail />) =>
  renderScreen(page, { at: { pathname: `/guest/product/${id}`, state }, route: '/guest/product/:id' });

/**
 * Presses one after another and waits for each button to appear, so a name may belong to a sheet
 * that the press before it opened.
 */
async function press(...names: (string | RegExp)[]) {
  for (const name of names) await userEvent.click(await screen.findByRole('button', { name }));
}

it('hands the checkout the chosen one of two SKUs that share a name, and keeps a preview that is not answered', async () => {
  await signedIn();
  // The names are equal on purpose: only the id and the price can tell which SKU was carried over.
  const saleSkus = [
    { id: 'small', name: '礼盒', price: 20 },
    { id: 'large', name: '礼盒', price: 59.9 },
  ];
  const productPreview = { id: 'gone', title: '果脯', seller: { id: 's1' }, intakeTemplate: { saleSkus } };
  const { path, location } = open('gone', { productPreview, storefrontHostUserId: 'h1' });
  await press('选择规格');
  await userEvent.click(screen.getAllByRole('radio')[1] as HTMLElement);
  // Clearing must leave the field empty. Were it to refill itself with 1, typing 3 would give 13.
  await userEvent.clear(screen.getByLabelText('购买数量'));
  await userEvent.keyboard('3');
  await press('立即购买');
  expect(path()).toBe('/guest/checkout');
  // The price travels both as the number 59.9 and as the two-digit text 59.90, and both must
  // belong to the second SKU.
  expect(location().state).toMatchObject({
    returnTo: '/guest/product/gone',
    productId: 'gone',
    sellerId: 's1',
    storefrontHostUserId: 'h1',
    quantity: 3,
    spec: { skuId: 'large', skuPrice: 59.9, skuPriceLabel: '59.90' },
    product: { price: '59.90', retailPrice: 59.9 },
  });
});

it('shows the quantity that a step gives while the cleared field still has the focus', async () => {
  startLocalApi();
  open(CLOTH);
  await press('选择规格');
  await userEvent.clear(screen.getByLabelText('购买数量'));
  // fireEvent sends the click without moving the focus, which userEvent would do. The field
  // therefore gets no blur, and the step itself has to end the cleared state: empty counts as 1,
  // plus one is 2.
  fireEvent.click(screen.getByRole('button', { name: '增加一件' }));
  expect(screen.getByLabelText('购买数量')).toHaveValue('2');
});

it('keeps a choice that was made on the preview when the answer comes', async () => {
  const { hold } = await asTraveller();
  const { product } = await loadProduct(CLOTH);
  // Held only after loadProduct has its answer, so that the page's own request is the one that
  // waits.
  const answer = hold(/\/products\//);
  open(CLOTH, { sellerId: 'duan-ruoxi', productPayloadPreview: { product: { ...product, title: '预览' } } });
  await press('选择规格', '桌旗');
  answer();
  // The preview is titled 预览, so this heading proves that the real answer has replaced it before
  // the choice is checked.
  await screen.findByRole('heading', { name: '周城板蓝根扎染', level: 1 });
  expect(screen.getByRole('radio', { name: /四人桌/ })).toBeChecked();
});

it('keeps a choice through a session that runs out and the login after it, and drops the favourite meanwhile', async () => {
  const { api, signIn } = await signedIn();
  const visit = open(CLOTH);
  await press('收藏', '选择规格', '桌旗', '增加一件');
  await screen.findByRole('button', { name: '已收藏' });
  // Checked twice: right after the session fails, and again on a fresh page after the new login.
  const expectChoice = () => {
    expect(screen.getByRole('button', { name: '桌旗' })).toBePressed();
    expect(screen.getByLabelText('购买数量')).toHaveValue('2');
  };
  // A single 401 on the order plays the expired session; later requests are answered normally
  // again.
  api.faults.add({ path: '/orders', once: true, fail: { status: 401, body: { success: false } } });
  await press('加入购物袋');
  await waitFor(() => expect(screen.getByRole('button', { name: '收藏' })).not.toBePressed());
  expectChoice();

  window.history.replaceState(null, '', '/login');
  visit.unmount();
  await signIn(DEMO_ACCOUNTS.traveller.phone, DEMO_PASSWORD);
  open(CLOTH);
  await press('选择规格');
  expectChoice();
});

it('has the choice for who comes back, and asks again for what is no longer on sale', async () => {
  const { api } = await signedIn();
  const visit = open(CLOTH);
  await press('选择规格', '桌旗', '增加一件', '立即购买');
  visit.unmount();
  const again = open(CLOTH);
  // One press of 增加一件 raises the quantity from 1 to 2, and the new visit shows both parts of the
  // choice without opening the sheet.
  expect(await screen.findByText('四人桌 · 2 件')).toBeVisible();
  again.unmount();

  const { product } = await loadProduct(CLOTH);
  // Replacing the name throughout the serialized product leaves the rest of the answer intact, yet
  // the remembered 四人桌 no longer exists in it.
  const sold = JSON.stringify({ data: { product } }).replaceAll('四人桌', '八人桌');
  api.faults.add({ path: '/products/*', fail: { status: 200, body: JSON.parse(sold) } });
  // The earlier visits have loaded this product, so a cached answer could otherwise hide the
  // changed one.
  apiClient.clearGetCache();
  open(CLOTH);
  await press('选择规格');
  expect(screen.getByText('所选规格已不可订，请重新选择。')).toBeVisible();
  expect(screen.getByRole('button', { name: '请重新选择' })).toBeDisabled();
});

it('reserves the next batch of what is sold out, and remembers the latest fifty', async () => {
  const { alert } = await signedIn();
  // The list starts full. The new reservation has to go to the front and push one entry out, which
  // leaves the length at 50.
  localStorage.setItem(RESERVATIONS, JSON.stringify(Array(50).fill({})));
  open(SOLD_OUT_TEA);
  await press('选择规格', '预约下一批');
  await waitFor(() => expect(alert).toHaveBeenCalledWith('预约成功。到货后会通知你。但不做保留。'));
  const kept = JSON.parse(localStorage.getItem(RESERVATIONS) ?? '');
  expect([kept.length, kept[0]]).toMatchObject([50, { productId: SOLD_OUT_TEA, skuId: 'bing' }]);
  expect(screen.queryByRole('button', { name: '加入购物袋' })).toBeNull();

  // The other SKU of the same tea can be neither bought nor reserved, so its button is disabled.
  await userEvent.click(screen.getByRole('radio', { name: /一提七饼/ }));
  expect(screen.getByRole('button', { name: '暂不可购买' })).toBeDisabled();
});

it.each([
  ['预约下一批', `/products/${SOLD_OUT_TEA}/fresh-reservations`, '下一批预约暂时失败，请稍后再试。', SOLD_OUT_TEA],
  ['加入购物袋', '/orders', '加入购物车失败', CLOTH],
  ['收藏', '/social/product-collections/toggle', '收藏失败', CLOTH],
  ['咨询', '/support/threads/product/open', '咨询通道暂时不可用', CLOTH],
])('sends %s once however often it is pressed, and tells of a refusal', async (name, path, told, id) => {
  const { api, requests, alert } = await signedIn();
  // The refusal arrives with status 200, so the page must read success in the body. The delay
  // keeps the first request open while the second click comes.
  api.faults.add({ path, delay: 50, fail: { status: 200, body: { success: false } } });
  open(id);
  await press('选择规格');
  const button = screen.getByRole('button', { name });
  // Native clicks follow each other with no await between them, unlike userEvent, so the second
  // cannot wait for the first to finish.
  button.click();
  button.click();
  await waitFor(() => expect(alert.mock.calls).toEqual([[told]]));
  expect(requests.filter((request) => request === `POST /api${path}`)).toHaveLength(1);
  // A refused reservation must leave no entry on the device.
  expect(localStorage.getItem(RESERVATIONS)).toBeNull();
});

it('keeps a favourite on the platform, also when the answer got lost', async () => {
  const { api } = await signedIn();
  // The toggle's answer is lost once, yet the page must end up as 已收藏, and a fresh visit must
  // agree.
  api.faults.add({ path: '/social/product-collections/toggle', answer: 'lost', once: true });
  const first = open(CLOTH);
  await press('收藏');
  await screen.findByRole('button', { name: '已收藏' });
  first.unmount();
  open(CLOTH);
  await press('已收藏');
  await screen.findByRole('button', { name: '收藏' });
});

it('keeps the favourite of a preview session on the device', async () => {
  startLocalApi();
  // This login goes straight into the store with a preview token, without signIn, and the
  // favourite is then expected in local storage.
  useAuthStore.getState().login({ id: 'previewer' }, 'local-preview-token:1');
  open(CLOTH);
  await press('收藏');
  await screen.findByRole('button', { name: '已收藏' });
  expect(readLocalFavorites()).toMatchObject([{ id: `product_${CLOTH}`, type: 'products', price: '68.00' }]);
});

it('sends a buyer without a verified name to the settings', async () => {
  const { alert } = await signedIn('oneAgreement');
  const { path } = open(CLOTH);
  await press('选择规格', '立即购买');
  expect([path(), alert.mock.calls]).toEqual([
    '/guest/settings?panel=security',
    [['购买前请先完成三方实名认证。即将前往“设置”。']],
  ]);
});

it('sells goods that stay open while other trade is off', async () => {
  buildWith({ IOS_REVIEW_NO_COMMERCE: 'true' });
  await signedIn();
  const { path } = open(CLOTH);
  await press('选择规格', '立即购买');
  expect(path()).toBe('/guest/checkout');
});

it('asks the seller instead of selling while goods are closed, too', async () => {
  // Goods have a switch of their own: with the first setting alone they stay on sale, as the test
  // above shows, and it takes both to close them.
  buildWith({ IOS_REVIEW_NO_COMMERCE: 'true', IOS_REVIEW_GOODS_COMMERCE: 'false' });
  await signedIn();
  const { path } = open(CLOTH);
  await press('查看详情');
  expect(screen.getByRole('dialog')).not.toHaveTextContent(/¥|购物袋/);
  // Several buttons may be called 咨询 while the dialog is open; the last in the document is
  // pressed.
  await userEvent.click(screen.getAllByRole('button', { name: '咨询' }).at(-1) as HTMLElement);
  await waitFor(() => expect(path()).toMatch(/^\/guest\/messages\/./));
});

// The first case returns to the given path with its state. The other two fall back to the seller's
// goods chapter: one target is the product page itself, which would lead nowhere, and the other
// begins with two slashes, which a browser reads as another host.
it.each([
  [{ returnTo: '/products?q=布', returnState: { from: 1 } }, '/products?q=布', { from: 1 }],
  [
    { returnTo: `/guest/product/${CLOTH}` },
    '/profile/user-supplier',
    { activeTab: 'goods', scrollAnchor: 'chapterNav' },
  ],
  [{ returnTo: '//elsewhere.example' }, '/profile/user-supplier', { activeTab: 'goods', scrollAnchor: 'chapterNav' }],
])('goes back from %j to %s', async (state, target, targetState) => {
  startLocalApi();
  const { path, location } = open(CLOTH, state);
  await screen.findByRole('heading', { level: 1 });
  await press('返回');
  expect([path(), location().state]).toEqual([target, targetState]);
});

// With no product there is no seller to go back to, so the way back ends at the feed.
it('tells why a product cannot be shown, and leads to the feed', async () => {
  startLocalApi();
  const { path } = open('gone');
  expect(await screen.findByRole('alert')).toHaveTextContent('商品不存在或已下架');
  await press('返回');
  expect(path()).toBe('/guest/feed');
});

it('shows a sample without asking the platform', async () => {
  const { requests } = startLocalApi();
  // No returnState is given, so the craft view expected below comes from the page's default.
  const { path, location } = open('demo-craft-tea', { returnTo: '/profile/li-zhema' });
  expect(screen.getByText('样品尚未销售，暂无交易评价。')).toBeVisible();
  await press('返回文创');
  expect([path(), location().state.goodsView]).toEqual(['/profile/li-zhema', 'craft']);
  expect(requests.join()).not.toContain('/products');
});

// Expected placement: /a stays in the carousel, so the third story loses it; /b leaves the
// carousel for the first story, and the second story goes without; /d moves to the proofs; /c,
// used nowhere else, stays in the carousel.
it('shows every picture once: in the carousel, else with its story, else among the proofs', () => {
  const stories = ['/b', '/b', '/a'].map((image) => ({ id: '', text: '', image }));
  expect(
    placePictures({ heroImages: ['/a', '/b', '/c', '/d'], proofImages: ['/a', '/b', '/d'] }, stories),
  ).toMatchObject({
    carousel: ['/a', '/c'],
    narrative: [{ image: '/b' }, { image: '' }, { image: '' }],
    proofImages: ['/d'],
  });
});

it('without a presentation, puts a choice from its own sheet into the bag', async () => {
  const { alert } = await signedIn();
  open(CLOTH, undefined, <ProductDetail />);
  await press('加入购物车', /^大方巾/, '确认规格和数量');
  await waitFor(() => expect(alert).toHaveBeenCalledWith('已加入购物车'));
  expect(screen.queryByRole('dialog')).toBeNull();
});
