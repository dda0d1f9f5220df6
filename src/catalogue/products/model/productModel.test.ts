/*
 * Pins down the rules by which raw product records become SKUs, lines, texts, cards and details.
 * Most cases go in as small records and are checked with toMatchObject, which compares only the
 * fields named but does hold arrays to their exact length. That length is what proves that an
 * entry was dropped. No server is involved: the builders are plain functions of their input, and
 * overlays are passed in where a case needs one.
 */
import { describe, expect, it } from 'vitest';
import { leadSentence } from './defaultProse.ts';
import { goodsKind } from './goodsKind.ts';
import { buildProductCard, buildShowcaseImages } from './productCard.ts';
import { buildProductDetail } from './productDetail.ts';
import { buildProductEditorial } from './productEditorial.ts';
import { saleDataOf } from './productLines.ts';
import { entryPriceLabel, normalizeSaleSkus, stockWord } from './saleSkus.ts';

describe('SKUs', () => {
  // The default price of 20 keeps the rows without a price from being filtered out. A blank
  // stockQuantity isn't nullish, so inventory 7 is not consulted and the stock stays uncounted.
  // The string 'false' doesn't switch appointments off; only the boolean does. Stock of -4 is
  // raised to 0 but leaves available untouched, as the two are read apart.
  it.each([
    [{ price: '6.8E+1' }, { retailPrice: 68 }],
    [{ price: '¥1,299' }, { retailPrice: 1299, priceLabel: '1,299.00', supplyPriceLabel: '' }],
    [{}, { retailPrice: 20, stockQuantity: null, available: true, appointmentEnabled: true }],
    [{ stockQuantity: 12.8 }, { stockQuantity: 12 }],
    [{ stockQuantity: '-4' }, { stockQuantity: 0, available: true }],
    [{ inventory: 7 }, { stockQuantity: 7 }],
    [{ stockQuantity: ' ', inventory: 7 }, { stockQuantity: null }],
    [{ availability: 'sold_out' }, { available: false }],
    [{ available: false, availability: 'AVAILABLE' }, { available: false }],
    [{ appointmentEnabled: 'false' }, { appointmentEnabled: true }],
  ])('reads %j', (raw, expected) => {
    expect(normalizeSaleSkus([raw], 20)).toMatchObject([expected]);
  });

  // A retailPrice of 0 counts as sent, so price 5 doesn't replace it and the entry goes. A name of
  // blanks is truthy, so it wins over the numbered name and then collapses to nothing. The third
  // entry keeps its number 3, and the last has no price at all.
  it('drops those without a price or a name, and numbers the rest as they were sent', () => {
    const skus = normalizeSaleSkus([{ retailPrice: 0, price: 5 }, { name: '  ', price: 5 }, { price: 5 }, {}]);
    expect(skus).toMatchObject([{ id: 'sku-3', name: '规格 3' }]);
    // The null is skipped but still takes up position 1.
    expect(normalizeSaleSkus([null, {}], 20)).toMatchObject([{ id: 'sku-2' }]);
  });

  // 1.5 kg is 1500 g, and 2斤 at 500 g each is 1000 g. "2.5Kg" in mixed case isn't recognized and
  // 6瓶 is no weight, so both show the price alone.
  it.each([
    ['2500g', '318.00/2500g起'],
    ['1.5 kg', '318.00/1500g起'],
    ['约2斤', '318.00/1000g起'],
    ['2.5Kg', '318.00起'],
    ['6瓶', '318.00起'],
  ])('prices %s from %s', (spec, label) => {
    expect(entryPriceLabel(318, { spec, name: '' })).toBe(label);
  });

  // Three pieces are the upper edge of 少量, and four are 有货. In the last row the flag overrules a
  // stock of nine.
  it.each([
    [{ stockQuantity: null }, '有货'],
    [{ stockQuantity: 4 }, '有货'],
    [{ stockQuantity: 3 }, '少量'],
    [{ stockQuantity: 0 }, '售罄'],
    [{ stockQuantity: 9, available: false }, '售罄'],
  ])('calls the stock of %j %s', (sku, word) => {
    expect(stockWord(sku)).toBe(word);
  });
});

it("lays the operator's lines over the supplier's, and prefers lines to loose SKUs", () => {
  // The first line has neither name nor SKUs and is dropped, yet the second is still called "产品
  // 2". The third matches the overlay by name although the ids differ. Of the other two overlay
  // lines, the one with only an id is dropped and the named one is appended. The loose SKU at
  // price 1 must not turn up among the SKUs.
  const productLines = [{}, { skus: [{ price: 5 }] }, { id: 'birch', name: '桦树汁', saleSkus: [{ price: 9 }] }];
  const overlay = {
    productLines: [{ id: 'other', name: '桦树汁', description: '四月采' }, { id: 'unknown' }, { name: '蓝莓汁' }],
  };
  const sale = saleDataOf({ intakeTemplate: { productLines, saleSkus: [{ price: 1 }] } }, overlay);
  expect(sale.productLines).toMatchObject([
    { id: 'product-line-2', name: '产品 2' },
    { name: '桦树汁', description: '四月采' },
    { name: '蓝莓汁' },
  ]);
  expect(sale.saleSkus).toMatchObject([
    { priceValue: 5, productLineName: '' },
    { priceValue: 9, productLineName: '桦树汁' },
  ]);
});

describe('editorial values', () => {
  // A shipping origin counts as the place only if it has a dot between its parts: 云南∙大理 beats the
  // city, while 云南大理 gives way to it.
  it.each([
    [{ displayLocation: '内蒙古自治区呼伦贝尔市额尔古纳市' }, '呼伦贝尔 · 额尔古纳'],
    [{ shippingOrigin: '云南∙大理', originCityName: '昆明市' }, '云南 · 大理'],
    [{ shippingOrigin: '云南大理', originCityName: '大理白族自治州' }, '大理'],
    [{ originProvinceName: '内蒙古自治区' }, '内蒙古'],
    [{}, '此地'],
  ])('places %j in %s', (product, label) => {
    expect(buildProductEditorial(product).territoryLabel).toBe(label);
  });

  // Both 泉州 and 天水 hold a drink character but are places, which aren't searched. 椪柑 has no food
  // character and is food by category alone. The last row shows that archetype and kind are
  // decided separately.
  it.each([
    [{ title: '漆盒', originCityName: '泉州市' }, 'ARTISAN_OBJECT', 'craft'],
    [{ title: '风干肉', shippingOrigin: '天水' }, 'FOOD_PROVISION', 'goods'],
    [{ title: '米酒', styleProfile: { productCategory: 'food_wind' } }, 'DRINK_SOURCE', 'goods'],
    [{ title: '椪柑', styleProfile: { productCategory: 'FOOD_WIND' } }, 'FOOD_PROVISION', 'goods'],
    [{ title: '酒杯', aiPresentation: { styleProfile: { productCategory: 'CRAFT_WOOD' } } }, 'ARTISAN_OBJECT', 'craft'],
    [{ title: '茶席', categoryCode: 'GOODS_CULTURAL_CREATIVE' }, 'FOOD_PROVISION', 'craft'],
  ])('takes %j for %s, among the %s', (product, archetype, kind) => {
    const card = buildProductCard(product);
    expect([card.archetype, goodsKind(card)]).toEqual([archetype, kind]);
  });

  // The emoji takes two UTF-16 units, and a cut after five would keep half of it; the expected
  // lead leaves it out whole.
  it.each([
    ['。第一句！第二句。', '第一句！'],
    ['一二三四五六七', '一二三四五...'],
    ['一二三四🍵六', '一二三四...'],
  ])('leads %s with %s', (text, lead) => {
    expect(leadSentence(text, 5)).toBe(lead);
  });

  it('tells the origin from what is known', () => {
    const product = {
      title: '菌酱',
      originCityName: '大理市',
      shippingOrigin: '漾濞',
      supplier: { companyName: '苍山' },
    };
    expect(buildProductEditorial(product).originNarrative).toBe(
      '这件物产来自大理。原料、加工和发货都围绕当地供应条件来安排。发货地为漾濞。供应商是苍山。',
    );
  });

  it('lets an empty overlay list empty the raw pictures, but never the hero pictures', () => {
    // The empty heroImages list falls back on images and rawMediaUrls together, while the empty
    // rawImages list is kept as it is.
    const editorial = buildProductEditorial(
      { images: ['/a'], rawMediaUrls: ['/b'] },
      { rawImages: [], heroImages: [] },
    );
    expect(editorial).toMatchObject({ heroImages: ['/a', '/b'], rawImages: [] });
  });
});

// On the page leadingSku falls back on the first SKU when none is available, so the price stays
// visible while buying is off.
it('gives a sold-out product no price on its card, and the first on its page', () => {
  const product = { intakeTemplate: { saleSkus: [{ price: 380, availability: 'SOLD_OUT' }] } };
  expect(buildProductCard({ product })).toMatchObject({ priceValue: 0, priceLabel: '0.00' });
  expect(buildProductDetail({ product })).toMatchObject({ priceValue: 380, isPurchasable: false });
});

// Without SKUs the inventory decides, and the string '3' counts as a number. The shop name appears
// because no supplier company is known.
it('makes a whole detail of very little', () => {
  expect(buildProductDetail({}, 'p1')).toMatchObject({ id: 'p1', title: '未命名物产', isPurchasable: false });
  expect(buildProductDetail({ product: { inventory: '3', seller: { shopName: '小院' } } })).toMatchObject({
    isPurchasable: true,
    specs: { size: ['默认规格'], material: ['以商品说明为准'] },
    proofFacts: [['所属物产经营方', '小院']],
  });
});

// The fourth picture of the first product is left out, the product without pictures adds nothing,
// and '/a' may return for another product.
it('takes three pictures of each product at most for a showcase', () => {
  const cards = [{ images: ['/a', '/b', '/c', '/d'] }, {}, { images: ['/a'] }].map(buildProductCard);
  expect(buildShowcaseImages(cards).map(({ url, shape }) => `${url} ${shape}`)).toEqual([
    '/a portrait',
    '/b square',
    '/c wide',
    '/a portrait',
  ]);
});
