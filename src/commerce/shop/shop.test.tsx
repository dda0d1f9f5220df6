/*
 * Runs the product list and the bag as whole screens against a local API and checks what the buyer
 * sees and where navigation leads. The cases cover a filtered list, a build with goods closed, a
 * bag whose first read fails, and a visitor who isn't signed in.
 */
import { screen, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { asTraveller } from '#testing/asTraveller.ts';
import { buildWith } from '#testing/buildWith.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { CommerceCart } from './CommerceCart.tsx';
import { CommerceProducts } from './CommerceProducts.tsx';

test('the shop lists the category of its address, and a card leads to the checkout', async () => {
  startLocalApi();
  const { location } = renderScreen(<CommerceProducts />, { at: '/products?category=fresh', route: '/products' });
  const card = await screen.findByRole('article', { name: '苍山西坡鲜菌' });
  expect(screen.getByRole('heading', { level: 1 })).toHaveTextContent('生鲜肉类');
  // The 2 is the menu's count from the server's categories; the next check holds it against the
  // number of cards.
  expect(screen.getByRole('link', { current: 'page' })).toHaveTextContent('生鲜肉类 2');
  expect(screen.getAllByRole('article')).toHaveLength(2);

  await userEvent.click(within(card).getByRole('button', { name: '立即购买' }));
  expect(location()).toMatchObject({ pathname: '/guest/checkout', state: { productId: 'goods-cangshan-jun' } });
});

test('a build that closes goods, too, shows them without a price and a way to the checkout', async () => {
  // Set before rendering, because the card asks whether goods are closed while it renders.
  buildWith({ IOS_REVIEW_NO_COMMERCE: 'true', IOS_REVIEW_GOODS_COMMERCE: 'false' });
  startLocalApi();
  renderScreen(<CommerceProducts />, { at: '/products' });
  const card = within(await screen.findByRole('article', { name: '苍山西坡鲜菌' }));
  expect(card.getByRole('link', { name: '查看详情' })).toBeVisible();
  expect(card.queryByRole('button')).toBeNull();
  expect(card.queryByText(/¥/)).toBeNull();
});

test('a bag that could not be read is not empty; once read, it goes to the checkout whole', async () => {
  const { api } = await asTraveller();
  // The failure is in the body of an answer with status 200, and it happens once, so the refresh
  // below succeeds.
  api.faults.add({ path: '/me/orders', once: true, fail: { status: 200, body: { success: false } } });
  const { location } = renderScreen(<CommerceCart />, { at: '/cart', route: '/cart' });
  expect(await screen.findByRole('alert')).toHaveTextContent('购物车读取失败');
  // Neither the empty text nor a total may appear while the bag is unknown.
  expect(screen.queryByText(/暂无商品|合计/)).toBeNull();

  await userEvent.click(screen.getByRole('button', { name: '刷新' }));
  expect(await screen.findByText(/合计/)).toHaveTextContent('共 2 项商品，合计 ¥281');
  await userEvent.click(screen.getByRole('button', { name: '去结算' }));
  expect(location().state.cartItems).toMatchObject([{ id: 'order-rice' }, { id: 'order-bowls' }]);
});

test('a visitor is asked to sign in, and nothing is asked for them', () => {
  const { requests } = startLocalApi();
  renderScreen(<CommerceCart />, { at: '/cart' });
  expect(within(screen.getByRole('main')).getByRole('link', { name: '登录' })).toHaveAttribute(
    'href',
    '/login?mode=login&next=%2Fcart',
  );
  // The read must be held back entirely, not merely have its result hidden.
  expect(requests).toEqual([]);
});
