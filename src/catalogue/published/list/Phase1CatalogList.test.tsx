/*
 * Opens the catalogue list against a local API and checks what a visitor sees: the category taken
 * from the address, the way back, the price and time on a card, and the texts for failed,
 * malformed or empty answers. Special answers are registered as faults before the page opens,
 * since it loads at once.
 */
import { screen } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { startLocalApi } from '#testing/localApi.ts';
import { sentOffer, sentProduct, sentSession } from '#testing/publishedProducts.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { Phase1CatalogList } from './Phase1CatalogList.tsx';

const PRODUCTS = '/v2/catalog/products';
const MODES = '/v2/platform-commerce-capabilities';

const open = (query = '') =>
  renderScreen(<Phase1CatalogList />, { at: `/guest/catalog${query}`, route: '/guest/catalog' });

test('the address chooses the category, and a page opened from a link has a way out', async () => {
  startLocalApi();
  // The category is in lower case on purpose: the page has to raise it to match the code.
  const { path } = open('?category=performance_live&from=poster');
  await screen.findByRole('link', { name: /鼓楼下的大歌/ });
  expect(screen.getByRole('button', { name: '线下演出' })).toBePressed();
  expect(screen.getByText('当前可下单')).toBeVisible();
  expect(screen.queryByText('周城扎染方巾')).toBeNull();

  await userEvent.click(screen.getByRole('button', { name: '全部' }));
  await screen.findByText('周城扎染方巾');
  // Choosing a tab replaces the whole query, so `from` is gone as well.
  expect(path()).toBe('/guest/catalog');
  await userEvent.click(screen.getByRole('button', { name: '返回' }));
  expect(path()).toBe('/guest/feed');
});

test('a card tells the lowest price and the next time in China, if anything can be booked', async () => {
  // 16:30 UTC on 1 May is 00:30 on 2 May in China, eight hours ahead, so the card must show the
  // later day.
  const sessions = [sentSession('s', '2099-05-01T16:30:00Z')];
  const data = [
    sentProduct('PERFORMANCE_LIVE', {
      productId: 'a/b',
      title: '夜场',
      sessions,
      offers: [sentOffer('o', 's', 1280.5)],
    }),
    sentProduct('PERFORMANCE_LIVE', { title: '满场', sessions, offers: [sentOffer('o', 's', 1, { inventory: 0 })] }),
  ];
  startLocalApi().api.faults.add({ path: PRODUCTS, fail: { status: 200, body: { data } } });
  open();
  const card = await screen.findByRole('link', { name: /夜场/ });
  // The slash in the id `a/b` must be encoded, or it would split the path into two segments.
  expect(card).toHaveAttribute('href', '/guest/catalog/a%2Fb');
  expect(card).toHaveTextContent(/¥1,280\.50 起5月2日周六 00:30$/);
  expect(screen.getByRole('link', { name: /满场/ })).toHaveTextContent(/暂无可售报价$/);
});

// Each answer has status 200, so the failure has to be read from the body. The last row fails only
// the capabilities, and that alone keeps the products from showing.
test.each([
  [PRODUCTS, { success: false, message: '目录维护中' }, '目录维护中'],
  [PRODUCTS, { success: true, data: {} }, '产品目录暂时不可用'],
  [PRODUCTS, { success: true, data: [] }, '当前类目还没有完成审核并发布的产品。'],
  [MODES, { success: false }, '产品目录暂时不可用'],
])('%s answering %j', async (path, body, text) => {
  startLocalApi().api.faults.add({ path, fail: { status: 200, body } });
  open();
  expect(await screen.findByText(text)).toBeVisible();
  expect(screen.queryByRole('link')).toBeNull();
});
