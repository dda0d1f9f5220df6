/*
 * Checks how trips built from raw routes and stays end up on the card: which price wording wins,
 * which texts and tags are dropped as repeats, and when a trip can't be opened. The fixtures go
 * through the real builders, so a change in trips.ts can fail these cases as well as one in the
 * card.
 */
import { render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { readHabitat } from '#catalogue/stays/habitat/habitat.ts';
import { TripCard } from './TripCard.tsx';
import { buildRouteTrip, buildStayTrip, type Trip } from './trips.ts';

const route = (fields: object) => buildRouteTrip({ id: 'r1', title: '走一程', ...fields });
const stay = (fields: object) => buildStayTrip(readHabitat({ id: 's1', name: '小院', ...fields }), '大理');

it.each<[Trip<unknown>, 'route' | 'stay', boolean, string]>([
  [route({ priceValue: 1280 }), 'route', false, '¥ 1,280 / 人起查看详情'],
  [route({ priceValue: '1280', referencePrice: true }), 'route', false, '参考价 ¥ 1,280查看详情'],
  [route({ priceValue: ' ' }), 'route', false, '价格待公布'],
  [route({ packages: [{ priceValue: 1980 }, { price: '1,580' }] }), 'route', false, '¥ 1,580 / 人起'],
  [route({ priceValue: 1280 }), 'route', true, '由主理人统筹安排'],
  [stay({}), 'stay', false, '价格待公布'],
  [stay({ basePriceValue: 0 }), 'stay', false, '¥ 0 起'],
  [stay({ basePriceValue: 300, isDisplayOnlyHotel: true }), 'stay', false, '由主理人统筹安排'],
])('prices trip %# truly', (card, kind, noCommerceMode, price) => {
  render(<TripCard card={card} kind={kind} noCommerceMode={noCommerceMode} onOpen={() => {}} />);
  // A string matches any part of the card's text. The rows ending in 查看详情 therefore also prove
  // that nothing stands between the price and that label, such as a unit after a reference price.
  expect(screen.getByRole('article')).toHaveTextContent(price);
});

it('says nothing twice, and opens nothing without an id', () => {
  const copySlots = { route: { routeIntro: '上山。\n下河。', routeSlogan: '下河。' } };
  expect(route({ id: '', copySlots })).toMatchObject({ description: '上山。 下河。', quote: '', navigable: false });
  expect(stay({ capacityLabel: '住 2 人', tags: ['民族知识已挂载', '住  2 人', '扎染'] }).tags).toEqual(['扎染']);
});
