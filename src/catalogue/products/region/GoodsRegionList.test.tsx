/*
 * Checks the region's goods list through what a visitor sees and where a press leads. It covers
 * the sample crafts, the state that leads back from them, a failed load and the price wording
 * under two build flags.
 */
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, it, vi } from 'vitest';
import { buildProductCard } from '#catalogue/products/model/productCard.ts';
import { buildWebSite, buildWith } from '#testing/buildWith.ts';
import { renderScreen } from '#testing/renderScreen.tsx';
import { GoodsRegionList } from './GoodsRegionList.tsx';

/**
 * The one card is of the goods kind, so the craft view has no cards of its own and falls back to
 * the samples.
 */
const cards = [buildProductCard({ id: 'p1', title: '菌酱', images: ['/a.jpg'] })];
const press = (name: string) => userEvent.click(screen.getByRole('button', { name }));

it('shows samples where a region has no crafts, and opens one with the way back to them', async () => {
  const onOpenDetail = vi.fn();
  // The fromStory value stands for state that other screens left in the entry; it must survive
  // inside returnState.
  const { path, location } = renderScreen(<GoodsRegionList cards={cards} onOpenDetail={onOpenDetail} />, {
    at: { pathname: '/profile/p', state: { fromStory: 's1' } },
  });
  await press('查看详情：菌酱');
  expect(onOpenDetail).toHaveBeenCalledWith(cards[0], 'goods');

  await press('文创');
  expect(screen.getByText('3 件文创')).toBeVisible();
  await press('查看详情：纹样茶器');
  expect(path()).toBe('/guest/product/demo-craft-tea');
  expect(location().state).toEqual({
    returnTo: '/profile/p',
    returnState: {
      fromStory: 's1',
      activeTab: 'goods',
      goodsView: 'craft',
      scrollAnchor: 'chapterNav',
      leftEntry: expect.any(String),
    },
  });
});

it('opens a sample on a desktop at its public address, from where no redirect drops the way back', async () => {
  // The build is switched before rendering, because the list asks usePublicPages while it renders.
  buildWebSite();
  const at = { pathname: '/creators/p', state: { goodsView: 'craft' } };
  const { path } = renderScreen(<GoodsRegionList onOpenDetail={() => {}} />, { at });
  await press('查看详情：纹样茶器');
  expect(path()).toBe('/products/demo-craft-tea');
});

it('counts nothing that it could not read', () => {
  renderScreen(<GoodsRegionList error="读取失败" onOpenDetail={() => {}} />);
  expect(screen.getByRole('alert')).toHaveTextContent('读取失败');
  // Neither a zero count nor the empty text may appear beside the error, as both would claim a
  // result that was not read.
  expect(screen.queryByText(/0 件|还没有/)).toBeNull();
});

it.each([
  ['true', '¥46.00'],
  ['false', '可咨询'],
])('while other trade is off and goods being open is %s, a card says %s', (isOpen, price) => {
  // Both flags are set before the card is built and rendered, since priceOf asks at render time
  // whether goods are closed.
  buildWith({ IOS_REVIEW_NO_COMMERCE: 'true', IOS_REVIEW_GOODS_COMMERCE: isOpen });
  const intakeTemplate = { saleSkus: [{ id: 'jar', name: '一罐', price: 46 }] };
  const card = buildProductCard({ id: 'p1', title: '菌酱', intakeTemplate });
  renderScreen(<GoodsRegionList cards={[card]} onOpenDetail={vi.fn()} />);
  // The pattern finds either wording, so the comparison after it decides which one is right.
  expect(screen.getByText(/¥|可咨询/)).toHaveTextContent(price);
});
