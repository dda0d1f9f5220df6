/*
 * Drives the local API in process, signed in as demo accounts, and checks what suppliers and the
 * public see as listings move through saving, submission and approval. Requests go through the
 * same routes a client uses, while headquarters' decisions are made by calling the records
 * functions on api.world. Stock, approvals and orders live in that world, so two accounts see each
 * other's work only when they share one api. Supplier answers are read with the client's own
 * product reader and form helpers, which ties both sides to one format.
 */
import { describe, expect, test } from 'vitest';
import { diffChangedFields, normalizeListingForm, productBaseSnapshot } from '#supplier/listings/form/changedFields.ts';
import { createListingForm, formFromProduct, type ListingIntakeForm } from '#supplier/listings/form/listingForm.ts';
import { normalizeListingSkus } from '#supplier/listings/form/saleSkus.ts';
import { territoryFence } from '#supplier/listings/form/territoryFence.ts';
import { type ListingProduct, readListingProduct } from '#supplier/listings/listingProduct.ts';
import { answerOf } from '#testing/signedInTo.ts';
import { createLocalApi } from '../../app.ts';
import { DEMO_ACCOUNTS, DEMO_PASSWORD } from '../../demoAccounts.ts';
import { previewOf } from '../../records/agreements/templates.ts';
import { approveArchive, approveListing, rejectListing } from '../../records/listings/pool.ts';
import { quoteSku } from '../../records/listings/stock.ts';
import { personOf } from '../../records/people/people.ts';
import { decideStay } from '../../records/stays/review.ts';

/**
 * The default is evaluated on each call, so a test gets an api of its own unless it hands one in.
 * A second account must be given the first one's api to find the same goods.
 */
async function as(account: keyof typeof DEMO_ACCOUNTS, api = createLocalApi()) {
  // Stays empty for the login request and is filled from its answer; call reads it anew each time,
  // so later requests carry the real token.
  let token = '';
  async function call(method: string, path: string, body?: object) {
    const headers = { Authorization: `Bearer ${token}` };
    // Without a body JSON.stringify gives undefined, which leaves the request bodiless, as GET
    // requires.
    return answerOf(await api.request(`/api${path}`, { method, headers, body: JSON.stringify(body) }));
  }
  token = (await call('POST', '/auth/login', { phone: DEMO_ACCOUNTS[account].phone, password: DEMO_PASSWORD })).data
    .token;
  // Parsing with readListingProduct makes these tests fail when the server's answer no longer
  // suits the client.
  const pool = async () => ((await call('GET', '/supplier/products')).data as unknown[]).map(readListingProduct);
  return { api, call, pool };
}

const blank = createListingForm(territoryFence({ territoryCode: '532900' }));

test('goods reach the shop with what their mode uses, and nothing that is private', async () => {
  const { api, call } = await as('supplier');
  // Carries one thing of each sort that must not come out: a private note, a supply price and a
  // second sale row that buyers should not see.
  const form: ListingIntakeForm = {
    ...blank,
    name: '苍山蜂蜜',
    brandOriginFacts: { ...blank.brandOriginFacts, privateNotes: '不公开' },
    rawMediaUrls: ['data:image/png;base64,eA=='],
    saleSkus: normalizeListingSkus([
      { name: '500g', retailPrice: 88, supplyPrice: 61.7 },
      { name: '隐藏的一行', retailPrice: 5 },
    ]),
  };
  const { id, retailPrice } = (await call('POST', '/supplier/products', form)).data.product;
  // The supplier is given the price as text; the public product below gives the same 88 as a
  // number.
  expect(retailPrice).toBe('88');
  await call('POST', `/supplier/products/${id}/submit`, {});
  // Submitting alone publishes nothing: the public address answers as if the goods did not exist.
  expect((await call('GET', `/products/${id}`)).code).toBe('NOT_FOUND');

  approveListing(api.world, id);
  const { product } = (await call('GET', `/products/${id}`)).data;
  // The data URL that was sent in has become an upload address by now.
  expect(product).toMatchObject({ price: 88, images: [expect.stringMatching(/^\/api\/uploads\//)] });
  // Searching the whole product as text catches a leak at any depth, whatever field it sits in.
  expect(JSON.stringify(product)).not.toMatch(/不公开|61\.7|隐藏|performanceTemplate/);
});

describe('goods on sale', () => {
  const HONEY = { name: '500g', retailPrice: 88, supplyPrice: 60, stockQuantity: 3 };

  // Version and hash come from the template preview, so an order accepts exactly the text the
  // server holds, and a changed template does not break these tests.
  const agreementCode = 'A11_TRANSACTION_ORDER_CONTRACT';
  const { templateVersion: agreementVersion, documentHash } = previewOf(agreementCode);
  const orderAgreement = { accepted: true, agreementCode, agreementVersion, documentHash };

  // Takes goods all the way to approval, then signs a traveller in on the same api. Because fields
  // is spread last, a test can replace any default, saleSkus included.
  async function onSale(fields: object, sku = HONEY) {
    const { api, call, pool } = await as('supplier');
    const body = { ...blank, name: '苍山蜂蜜', saleSkus: [sku], ...fields };
    const { id } = (await call('POST', '/supplier/products', body)).data.product;
    await call('POST', `/supplier/products/${id}/submit`, {});
    approveListing(api.world, id);
    const buyer = await as('traveller', api);
    return {
      quote: () => quoteSku(api.world, { productId: id, skuId: 'sale-sku-1', quantity: 1 }),
      buy: (quantity: number) =>
        buyer.call('POST', '/orders', { productId: id, quantity, spec: { size: '500g' }, orderAgreement }),
      asBuyer: async () => (await buyer.call('GET', `/products/${id}`)).data.product,
      asSupplier: async () => (await pool()).find((product) => product.id === id),
      // Sends the full original body with the changes laid over it. Whatever a test does not name
      // is therefore sent again with its first value, the stock of 3 among them.
      update: (changes: object) => call('PATCH', `/supplier/products/${id}`, { ...body, ...changes }),
      submit: () => call('POST', `/supplier/products/${id}/submit`, {}),
      approve: () => approveListing(api.world, id),
    };
  }

  test('show their supplier the stock that is left, and a new figure is what buyers can get', async () => {
    const { buy, asBuyer, asSupplier, update } = await onSale({});
    // Buys all 3 in stock, so the supplier must read 0, as text. In toMatchObject arrays must have
    // equal length, so the two empty objects also state that the form shows three sale rows.
    expect(await buy(3)).toMatchObject({ success: true });
    expect(await asSupplier()).toMatchObject({
      inventory: '0',
      intakeTemplate: { saleSkus: [{ stockQuantity: '0' }, {}, {}] },
    });
    // No review is asked for here, so the figure counts at once, and it replaces the stock instead
    // of adding to it: 0 left becomes 2.
    await update({ saleSkus: [{ ...HONEY, stockQuantity: 2 }] });
    expect((await asBuyer()).intakeTemplate.saleSkus).toMatchObject([{ stockQuantity: 2 }]);
    expect(await asSupplier()).toMatchObject({ inventory: '2' });
  });

  test('stay on sale as they were approved, until a change has been reviewed', async () => {
    const { buy, asBuyer, update, submit, approve } = await onSale({});
    // The flag sends the new name to review. Until approve runs, buyers read the old name and can
    // still order.
    await update({ name: '苍山野蜂蜜', freshPriceReviewMode: true });
    await submit();
    expect(await asBuyer()).toMatchObject({ name: '苍山蜂蜜' });
    expect(await buy(1)).toMatchObject({ success: true });
    approve();
    // One of 3 was sold while the change waited. The change itself carried a stock of 3, yet
    // approval must leave 2, or the sold piece would be offered again.
    expect(await asBuyer()).toMatchObject({ name: '苍山野蜂蜜', intakeTemplate: { saleSkus: [{ stockQuantity: 2 }] } });
  });

  test('promise buyers what their supplier chose', async () => {
    const { asBuyer } = await onSale({
      usageNotice: '开罐后请冷藏。',
      servicePolicy: { invoiceSupport: 'NONE' },
      logisticsPolicy: { deliveryScope: 'LOCAL_ONLY', deliveryMethods: ['COLD_CHAIN'] },
      afterSalesPolicy: {
        supportsSevenDayNoReason: true,
        nonQualityReturnFreightBearer: 'SUPPLIER',
        supportsReturnRefund: false,
        qualityIssueFreightBearer: 'BUYER',
      },
    });
    // Each choice has to surface in the buyer's wording. With supportsReturnRefund false, for
    // instance, the sentence on quality faults offers an exchange and no refund.
    expect(await asBuyer()).toMatchObject({
      aiPresentation: { disclosure: '开罐后请冷藏。' },
      servicePolicy: expect.stringContaining('不支持开票'),
      logisticsPolicy: expect.stringContaining('冷链运输。仅限本地'),
      afterSalesPolicy: '支持七日无理由退货，运费由商家承担。质量问题可换，运费由买家承担。',
    });
  });

  test('stop saying what their supplier has taken back', async () => {
    const { asBuyer, update } = await onSale({ coreSpec: '冬蜜', brandOriginFacts: { publicNotes: '杨家供货' } });
    // An empty brandOriginFacts must clear the earlier note, not leave it standing. This update
    // skips review, so buyers should see it directly.
    await update({ coreSpec: '春蜜', brandOriginFacts: {} });
    expect(JSON.stringify(await asBuyer())).not.toMatch(/冬蜜|杨家/);
  });

  test('never cost their supplier money', async () => {
    const { quote } = await onSale({}, { ...HONEY, supplyPrice: -60 });
    // A supply price of -60 must give no seller amount at all, as a negative one would charge the
    // supplier for the sale.
    expect(quote().sellerCents).toBeUndefined();
  });
});

test('whatever is in the pool opens unchanged, and is the same after a save', async () => {
  const { api, call, pool } = await as('supplier');
  // This account lacks the travel capability at first, as the refusal table at the end shows.
  // Saving checks the capability for the kind of each listing, so travel entries could not be
  // saved without it.
  personOf(api.world, 'user-supplier').supplierCapabilities?.push('SUPPLIER_TRAVEL_PERFORMANCE');
  const before = await pool();
  for (const product of before) await call('PATCH', `/supplier/products/${product.id}`, formFromProduct(product));
  // Entries are paired by position, so this relies on the pool keeping its order across saves. The
  // comparison uses the form's own diff, and a failure lists the fields that moved.
  const changes = (await pool()).flatMap((product, index) =>
    diffChangedFields(productBaseSnapshot(before[index] ?? product), normalizeListingForm(formFromProduct(product))),
  );
  expect(changes).toEqual([]);
});

test.each([
  ['stay-xipo-yuanzi', '/habitats/stay-xipo-yuanzi'],
  ['route-cangshan-shoujun', '/travel-routes/route-cangshan-shoujun'],
])('%s is public once it is approved', async (id, path) => {
  const { api, call } = await as('supplier');
  personOf(api.world, 'user-supplier').supplierCapabilities?.push('SUPPLIER_TRAVEL_PERFORMANCE');
  // Submission comes first, and the public page must still refuse at that point; only approval
  // opens it.
  await call('POST', `/supplier/products/${id}/submit`, {});
  expect((await call('GET', path)).message).toMatch(/已下架/);
  approveListing(api.world, id);
  expect((await call('GET', path)).success).toBe(true);
});

test('travellers read a stay as it was approved last', async () => {
  const { api, call, pool } = await as('supplier');
  const id = 'stay-xipo-yuanzi';
  // One full round of review: load the current form, change the price, submit, publish, and read
  // the price as the public does. Loading the form anew lets the second round build on the first.
  async function approvedAt(basePrice: string) {
    const form = formFromProduct((await pool()).find((product) => product.id === id) as ListingProduct);
    await call('PATCH', `/supplier/products/${id}`, {
      ...form,
      ...{ freshPriceReviewMode: true, habitatTemplate: { ...form.habitatTemplate, basePrice } },
    });
    await call('POST', `/supplier/products/${id}/submit`, {});
    decideStay(api.world, id, 'PUBLISHED');
    return (await call('GET', `/habitats/${id}`)).data.basePriceValue;
  }
  // Array elements are awaited from left to right, so 466 is approved after 420. A single round
  // would not show that a later approval replaces an earlier one.
  expect([await approvedAt('420'), await approvedAt('466')]).toEqual([420, 466]);
});

test("guests of a supplier's stay learn its address and its rules", async () => {
  const { api, call } = await as('supplier');
  // The address and the pet rule are entered in fields of their own, and the capacity only as a
  // sentence holding two numbers.
  const habitatTemplate = {
    ...blank.habitatTemplate,
    ...{ name: '小院', basePrice: '300', arrivalNote: '到了来电', detailedAddress: '喜洲镇城北村 12 号' },
    ...{ bookingNotice: '带证件', petPolicy: '不可携带宠物', capacityLabel: '2 间房，最多 4 位成人' },
  };
  const { id } = (
    await call('POST', '/supplier/products', { ...blank, productKind: 'HABITAT', name: '小院', habitatTemplate })
  ).data.product;
  await call('POST', `/supplier/products/${id}/submit`, {});
  approveListing(api.world, id);
  const { intakeTemplate, maxGuests } = (await call('GET', `/habitats/${id}`)).data;
  // Address and pet rule are appended to the neighbouring texts under bracketed headings, each on
  // a new line.
  expect(intakeTemplate.arrivalNote).toBe('到了来电\n【详细地址】\n喜洲镇城北村 12 号');
  expect(intakeTemplate.bookingNotice).toBe('带证件\n【宠物规则】\n不可携带宠物');
  // Of the 2 rooms and 4 adults in the label, the number of adults must be taken.
  expect(maxGuests).toBe(4);
});

// Both decisions are made directly in the world and read back through the supplier's own list.
test("headquarters' other decisions show in the pool", async () => {
  const { api, pool } = await as('supplier');
  rejectListing(api.world, 'goods-gantong-cha', '请补标签');
  approveArchive(api.world, 'goods-zhongqiu-lihe');
  const byId = Object.fromEntries((await pool()).map((product) => [product.id, product]));
  expect(byId).toMatchObject({
    'goods-gantong-cha': { status: 'REJECTED', review: { note: '请补标签' } },
    'goods-zhongqiu-lihe': { status: 'ARCHIVED', review: { isArchivePending: false } },
  });
});

// Each row gives account, method, path, body and expected code, and several pin the order of
// checks. A listing the account does not own is reported as not found. The change of kind to
// HABITAT passes the capability check and fails only later, as a conflict with the stored listing.
test.each([
  ['traveller', 'GET', '', undefined, 'FORBIDDEN'],
  ['migratingSupplier', 'PATCH', '/goods-diaomei', blank, 'NOT_FOUND'],
  ['supplier', 'POST', '', { ...blank, productKind: 'TRAVEL_ROUTE' }, 'CAPABILITY_REQUIRED'],
  ['supplier', 'PATCH', '/goods-diaomei', { ...blank, productKind: 'HABITAT' }, 'LISTING_CONFLICT'],
  ['supplier', 'PATCH', '/goods-nuodeng-huotui', blank, 'VALIDATION_FAILED'],
  ['supplier', 'POST', '/goods-diaomei/deactivate', {}, 'LISTING_CONFLICT'],
] as const)('the %s may not %s /supplier/products%s', async (account, method, path, body, code) => {
  const { call } = await as(account);
  expect((await call(method, `/supplier/products${path}`, body)).code).toBe(code);
});
