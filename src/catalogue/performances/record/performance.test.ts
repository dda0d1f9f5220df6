/*
 * Pins down how loose show records become complete views, how a snapshot restores them, and how
 * tickets are priced and labelled. The modules run unmocked, so the price expectations need a
 * surface where commerce is enabled: with it disabled, priceTiers returns nothing and
 * ticketPriceLabel answers 可咨询.
 */
import { expect, it } from 'vitest';
import { BUILT_IN_PERFORMANCE_ID, ticketTierFor } from './builtInShow.ts';
import { featureIconFor, normalizePerformance, performanceMatchesTerritory } from './performance.ts';
import { buildPerformanceSnapshot } from './performanceSnapshot.ts';
import { priceTiers, ticketPriceLabel } from './ticketPrices.ts';

// Each row pairs a sent record with members that must come out. Together they cover the built-in
// against the generic defaults, the id order of productId, product.id and id, and a section with
// nothing but a copy, which is dropped.
it.each([
  [undefined, { id: BUILT_IN_PERFORMANCE_ID, price: '¥328起', eyebrow: '呼伦贝尔现场 · 6月起逢周末' }],
  [
    { id: BUILT_IN_PERFORMANCE_ID, title: '加场' },
    { title: '加场', capacityLabel: '限定500座' },
  ],
  [{ id: 'a' }, { title: '演出', price: '预约', img: '', galleryFrames: [], noticeItems: [], priceStrategy: {} }],
  [{ id: 'a', product: { id: 'b' }, productId: 'c' }, { id: 'c' }],
  [
    { id: 'a', product: { id: 'b', name: '夜歌', images: ['/a'], originProvinceName: '贵州', originCityName: '从江' } },
    { id: 'b', title: '夜歌', img: '/a', locationLabel: '贵州 从江' },
  ],
  [
    {
      id: 'a',
      performanceExperience: { heroIntro: '一\n\n 二', programSections: [{ copy: '只有正文' }, { image: '/a' }] },
    },
    { heroIntro: ['一', '二'], programSections: [{ image: '/a' }] },
  ],
])('fills the gaps of %j', (item, expected) => {
  expect(normalizePerformance(item)).toMatchObject(expected);
});

it('shows the same after a snapshot, which keeps the sale and the owner', () => {
  const performanceExperience = { featureItems: ['篝火'], template: { includedLabel: '油茶' } };
  // raw is set aside because the second pass has the snapshot's item as its raw, which differs
  // from the first.
  const { raw, ...shown } = normalizePerformance({
    product: { id: 'a', publishedProductId: 'sale', hostUserId: 'host', performanceExperience },
  });
  const item = buildPerformanceSnapshot({ raw, ...shown })?.performanceItem;
  expect(normalizePerformance(item)).toMatchObject({ ...shown, includedLabel: '油茶' });
  expect(item).toMatchObject({ publishedProductId: 'sale', supplierId: 'host' });
});

it.each([
  ['演后酒水续场', 'drinks'],
  ['限定500座', 'seats'],
  ['长调', 'highlight'],
])('marks %s as %s', (label, icon) => {
  expect(featureIconFor(label)).toBe(icon);
});

// The product's code outranks the item's, the CN- prefix is ignored in either case, and two empty
// codes don't match.
it.each([
  [{ product: { originTerritoryCode: '522600' }, originTerritoryCode: '1' }, 'cn-522600', true],
  [{ performanceExperience: { originTerritoryCode: '522600' } }, '532900', false],
  [{}, '', false],
])('matches %j with the territory %j: %s', (item, code, matches) => {
  expect(performanceMatchesTerritory(item, code)).toBe(matches);
});

it('lists only the tiers that have a price', () => {
  // The 0 is left out, while the text '528' counts like a number.
  const strategy = { base: { early: 328, regular: 0, onsite: '528' } };
  expect(priceTiers(strategy, 'base').map(([label, price]) => label + price)).toEqual(['早鸟票328', '现场票528']);
  expect(priceTiers(strategy, 'peak')).toEqual([]);
  expect(['¥328起', '预约', '1.2.3'].map(ticketPriceLabel)).toEqual(['¥328起', '票价待公布', '票价待公布']);
});

// The first three rows buy 15, 14 and 0 days before a peak show, on both sides of the early limit
// and on the day itself. The last buys 19 days ahead in June and gets the base price.
it.each([
  ['2027-08-15', '2027-07-31', 398],
  ['2027-08-15', '2027-08-01', 568],
  ['2027-08-15', '2027-08-15', 638],
  ['2027-06-20', '2027-06-01', 328],
])('prices a show on %s, bought on %s, at %i', (show, today, price) => {
  expect(ticketTierFor(show, today).price).toBe(price);
});
