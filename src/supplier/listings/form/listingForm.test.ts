/*
 * Checks how words from an address or a stored record turn into a listing kind, how stored
 * products turn into forms, and what forms turn into: changed-field labels, a card summary, a
 * commission preview and a prompt text. Many cases are table rows that pair an input with its
 * expected reading. Partial edits are spread over one shared blank form, or over a form just read
 * from a stored product, so no case alters what another one starts from.
 */
import { describe, expect, test } from 'vitest';
import { commissionPreview } from '#supplier/listings/goods/commissionPreview.ts';
import { buildFengwuAiPrompt } from '#supplier/listings/goods/fengwuAiPrompt.ts';
import { readListingProduct } from '#supplier/listings/listingProduct.ts';
import { withOriginOf } from '#supplier/listings/workbenchState.ts';
import { diffChangedFields, normalizeListingForm, productBaseSnapshot } from './changedFields.ts';
import { createListingForm, formFromProduct, type ListingIntakeForm, switchListingKind } from './listingForm.ts';
import { LISTING_KINDS, linkedListingKind, listingKindOf, requestedListingKind } from './listingKinds.ts';
import { freshSaleSummary, normalizeListingSkus, normalizeProductLines } from './saleSkus.ts';
import { territoryFence } from './territoryFence.ts';

/**
 * The empty fence leaves the origin province, city and code empty, so no expected value below can
 * come from a territory by accident.
 */
const blank = createListingForm(territoryFence());

// The two readers part on purpose in these rows. An empty kind falls through to create, where
// travel-route matches only after the linked reader turns its hyphen into an underscore. The word
// product is an alias for links alone, and food, a goods category, is an alias for stored words
// alone. A word in neither table gives an empty text, not a default kind.
test.each([
  ['?kind=%20stay%20', 'HABITAT', 'HABITAT'],
  ['?kind=&create=travel-route', 'TRAVEL_ROUTE', ''],
  ['?productKind=product', 'FENGWU', ''],
  ['?kind=food', '', 'FENGWU'],
  ['?kind=constructor', '', ''],
])('%s opens "%s" and asks for drafts of "%s"', (search, linked, requested) => {
  expect([linkedListingKind(search), requestedListingKind(search)]).toEqual([linked, requested]);
});

describe('a stored listing', () => {
  // A stated kind wins over the others, so stay beats ROUTE. Without one, the template's category
  // is asked before productType, and a word that no alias knows ends as FENGWU.
  test.each([
    [{ supplierListingKind: 'stay', productKind: 'ROUTE' }, 'HABITAT'],
    [{ curationPayload: { intakeTemplate: { productCategory: 'EXPERIENCE' } }, productType: 'ROUTE' }, 'PERFORMANCE'],
    [{ productKind: 'SOMETHING' }, 'FENGWU'],
  ])('%j is of the kind %s', (sent, kind) => {
    expect(listingKindOf(readListingProduct(sent))).toBe(kind);
  });

  // An empty retailPrice stays empty although price holds 12, because only null or a missing
  // member passes on to the older name. A stock of 0 must stay '0', since an empty stock means no
  // limit. The last row shows that null becomes an empty text, while a member the form doesn't
  // know, such as weight, is kept.
  test.each([
    [{ price: 12 }, { retailPrice: '12', baseRetailPrice: '12' }],
    [{ retailPrice: '', price: 12 }, { retailPrice: '' }],
    [
      { available: false, inventory: 5 },
      { availability: 'SOLD_OUT', stockQuantity: '5' },
    ],
    [
      { availability: 'low_stock', stockQuantity: 0 },
      { availability: 'LOW_STOCK', stockQuantity: '0' },
    ],
    [
      { name: null, weight: 3 },
      { id: 'sale-sku-1', name: '', weight: 3 },
    ],
  ])('has its SKU %j read as %j', (sent, read) => {
    expect(normalizeListingSkus([sent])[0]).toMatchObject(read);
  });

  test('is read wherever an older platform put its parts', () => {
    // Each part here takes a fallback: the empty raw list gives way to mediaUrls, the empty
    // delivery methods to EXPRESS, and the missing city to the territory argument. The text 'true'
    // isn't taken for a switch, so the default false stays.
    const form = formFromProduct(
      readListingProduct({
        mediaUrls: ['/a.png'],
        rawMediaUrls: [],
        logisticsPolicyProfile: { deliveryMethods: [], carrier: '顺丰' },
        afterSalesPolicyProfile: { supportsSevenDayNoReason: 'true' },
        curationPayload: {
          evidenceNotes: { rawText: '实拍' },
          intakeTemplate: { productLines: [{ tabLabel: '原液' }] },
        },
      }),
      { cityName: '大理' },
    );
    expect(form).toMatchObject({
      fengwuTemplateMode: 'PRODUCT_FAMILY',
      productLines: [{ shortName: '原液' }],
      rawMediaUrls: ['/a.png', '', '', '', '', ''],
      rawMediaNote: '实拍',
      originCityName: '大理',
      logisticsPolicy: { deliveryMethods: ['EXPRESS'], carrier: '顺丰' },
      afterSalesPolicy: { supportsSevenDayNoReason: false },
    });
  });
});

test.each([
  null,
  {
    productKind: 'FENGWU',
    name: '火腿',
    retailPrice: 79,
    rawMediaUrls: ['/ham.png'],
    sourceMode: 'NONSTANDARD_MANUAL',
  },
  { productKind: 'PERFORMANCE', name: '夜歌', inventory: 10, shippingOrigin: '鼓楼' },
  { productKind: 'TRAVEL_ROUTE', name: '收菌', description: '两天一晚' },
  { productKind: 'HABITAT', name: '小院', inventory: 3 },
])('the listing %j is the same after a look at the other kinds', (stored) => {
  const form = stored ? formFromProduct(readListingProduct(stored)) : blank;
  // Walks through the four kinds and ends on the listing's own, so its fields are put away and
  // fetched back. A step to the kind already open returns the form as it is.
  const looked = [...LISTING_KINDS.map(([kind]) => kind), form.productKind].reduce(
    (now, kind) => switchListingKind(now, kind, territoryFence()),
    form,
  );
  // The form that was switched carries otherKinds and the untouched one doesn't, so both are
  // compared in their normalized shape.
  expect(normalizeListingForm(looked)).toEqual(normalizeListingForm(form));
});

describe('what counts as changed', () => {
  // FOOD without a stated mode or product lines reads as SINGLE_SKU, which is why an edit of
  // productLines below counts as hidden.
  const stored = {
    name: '茶',
    inventory: 3,
    servicePolicyProfile: { notes: '', responseSlaHours: 24 },
    logisticsPolicyProfile: { deliveryMethods: ['EXPRESS', 'COLD_CHAIN'] },
    intakeTemplate: { productCategory: 'FOOD', brandEntityType: 'FARM', saleSkus: [{ name: '饼', retailPrice: 29 }] },
  };
  // Both sides come from the same product, so a label can only stem from the edit or from a
  // default that the form fills in.
  function changes(sent: object, edit: Partial<ListingIntakeForm>) {
    const product = readListingProduct(sent);
    return diffChangedFields(
      productBaseSnapshot(product),
      normalizeListingForm({ ...formFromProduct(product), ...edit }),
    );
  }

  // A city name edited alone is no change, but with another territory code both labels appear. The
  // last row expects the labels in a fixed order, not in the order of the edit's members.
  test.each<[string, Partial<ListingIntakeForm>, string[]]>([
    ['nothing', {}, []],
    ['blanks around a text', { name: ' 茶 ' }, []],
    [
      'the order of choosing',
      { logisticsPolicy: { ...blank.logisticsPolicy, deliveryMethods: ['COLD_CHAIN', 'EXPRESS'] } },
      [],
    ],
    ['rows that the mode hides', { productLines: normalizeProductLines([{ name: '别的' }]) }, []],
    ['the full name of the same region', { originCityName: '大理白族自治州' }, []],
    ['another region', { originTerritoryCode: '530100', originCityName: '昆明市' }, ['产地市级', '地域编码']],
    ['two fields', { retailPrice: '26', name: '新茶' }, ['商品名称', '建议零售价']],
  ])('%s', (_, edit, labels) => {
    expect(changes(stored, edit)).toEqual(labels);
  });

  test('a stock that the listing lacked', () => {
    // No edit is made: the form turns the missing stock into '0', and that already differs from
    // the base.
    expect(changes({ ...stored, inventory: undefined }, {})).toEqual(['库存']);
  });

  test('neither the order of members nor a number against its text', () => {
    const base = { servicePolicy: { notes: '', responseSlaHours: 24 } };
    expect(diffChangedFields(base, { servicePolicy: { responseSlaHours: '24', notes: '' } })).toEqual([]);
  });
});

const sku = (name: string, retailPrice: number, more = {}) => ({ name, retailPrice, ...more });
/**
 * Keeps a quantity of 9 so that a total which wrongly counted sold-out rows would show it.
 */
const soldOut = { availability: 'SOLD_OUT', stockQuantity: 9 };

// In the first row the sample at 29 is passed over and 39 is sold out, so 58 leads, yet the total
// of 4 is the sample's stock. With samples only, the cheapest of them leads. When nothing can be
// sold, the cheapest row still gives a price, and a stock of -2 adds 0. A blank name or a zero
// price leaves no row at all.
test.each([
  [
    [sku('试吃装', 29, { stockQuantity: 4 }), sku('大', 58, { spec: '1kg' }), sku('中', 39, soldOut)],
    '¥58/1kg起',
    1,
    4,
  ],
  [[sku('Sample', 9.5), sku('小样', 12)], '¥9.5/Sample起', 2, 0],
  [[sku('大', 58, soldOut), sku('中', 39, { stockQuantity: '-2' })], '¥39/中起', 0, 0],
  [[sku(' ', 58), sku('中', 0)], '待填写', 0, 0],
])('the card of %j says %s', (skus, priceLabel, availableCount, totalStock) => {
  expect(freshSaleSummary(skus)).toMatchObject({ priceLabel, availableCount, totalStock });
});

// The first row is 100 - 60 - 20, the fee being 20% of the price. A rate of 0 gives the same 12%
// fee as no rate: 100 - 60 - 12 = 28. A loss shows as 0. For the SKU at 19.9 the amount 7.512 is
// rounded to 7.51 first, and 7.51 / 19.9 gives 37.74; the unrounded amount would give 37.75.
// Prices of SKUs come before the form's own, and blank rows are skipped.
test.each<[Partial<ListingIntakeForm>, number | undefined, number, number]>([
  [{ retailPrice: '100', supplyPrice: '60' }, 0.2, 20, 20],
  [{ retailPrice: '100', supplyPrice: '60' }, 0, 28, 28],
  [{ retailPrice: '100', supplyPrice: '95' }, undefined, 0, 0],
  [{ retailPrice: '1' }, 0.145, 0.85, 85],
  [
    { retailPrice: '1', saleSkus: normalizeListingSkus([sku('瓶', 19.9, { supplyPrice: 10 })]) },
    undefined,
    7.51,
    37.74,
  ],
  [
    { fengwuTemplateMode: 'PRODUCT_FAMILY', productLines: normalizeProductLines([{}, { saleSkus: [sku('箱', 50)] }]) },
    undefined,
    44,
    88,
  ],
])('the commission of %j at the rate %s is %s yuan', (edit, rate, amount, percent) => {
  expect(commissionPreview({ ...blank, ...edit }, rate)).toMatchObject({
    previewSellerCommissionAmount: amount,
    previewCommissionRate: percent,
  });
});

test.each([
  [{ originTerritoryCode: '110100' }, ['532900', '大理']],
  [{ originTerritoryCode: '150700', originCityName: '呼伦贝尔市' }, ['150700', '呼伦贝尔市']],
])("under an agreement for another city than the user's, the origin %j becomes %j", (origin, expected) => {
  // The agreement's code wins over the user's 110100. An origin that still equals the user's code
  // is moved to the agreement's city, while one of a third city is kept.
  const fence = territoryFence({ territoryCode: '532900', provinceName: '云南', cityName: '大理' }, '110100');
  const { originTerritoryCode, originCityName } = withOriginOf(fence, '110100')({ ...blank, ...origin });
  expect([originTerritoryCode, originCityName]).toEqual(expected);
});

test('the prompt names its gaps, and describes the rows of the mode', () => {
  // The blank first row is left out of the prompt, so the second is numbered 1. The two line
  // breaks at the pattern's end prove that no other row follows.
  const saleSkus = normalizeListingSkus([{}, { stockQuantity: 5 }]);
  expect(buildFengwuAiPrompt({ ...blank, saleSkus }, '未绑定地域')).toMatch(
    /真实产地：未绑定地域\n发货地：待生成\n.*当前规格事实：\n1\. 规格待补；规格=待补；售价=待补；底价=待补；库存=5；状态=AVAILABLE；说明=待补\n\n/s,
  );
  const productLines = normalizeProductLines([{}, { saleSkus: [{ retailPrice: 9 }] }]);
  expect(buildFengwuAiPrompt({ ...blank, fengwuTemplateMode: 'PRODUCT_FAMILY', productLines }, '')).toMatch(
    /产品族品类事实：\n1\. 品类=待补；标签=待补；说明=待补\n规格：\n1\. 规格待补；规格=待补；售价=9.*【产品族品类标签】/s,
  );
});
