/*
 * Checks the rules that the checkout applies without a page: which address texts count as remote,
 * which products as fresh, and how a chosen specification or address is found again among data
 * that was read anew. The first two run over tables of cases.
 */
import { expect, test } from 'vitest';
import { saleDataOf } from '#catalogue/products/model/productLines.ts';
import { buildAddressBook } from '#core/session/addressBook.ts';
import { buildOrderSpec, findAddressAgain, isFreshProduct, isRemoteDeliveryRegion, skuOfSpec } from './checkout.ts';

// A region counts at the start, after a space, digit or punctuation mark, or before a suffix:
// 李四海南省三亚市 passes by its 省 alone, while in 黄浦区 西藏中路268号 the street ending rules it out.
test.each([
  ['新疆喀什市解放路', true],
  ['中国西藏拉萨', true],
  ['李四 13800000000海南海口', true],
  ['李四，青海西宁', true],
  ['李四海南省三亚市', true],
  ['李四宁夏回族自治区固原市', true],
  ['浙江省舟山市某海岛', true],
  ['上海南京路 1 号', false],
  ['上海市黄浦区西藏中路 268 号', false],
  ['山东省青岛市香港中路', false],
  ['青岛市 市南区 香港中路 12 号', false],
  ['黄浦区 西藏中路268号', false],
  ['武汉市 青海路', false],
  ['西藏 拉萨市北京中路 1 号', true],
])('%s is remote: %s', (text, isRemote) => {
  expect(isRemoteDeliveryRegion(text)).toBe(isRemote);
});

// A payload that is cut short reads as not fresh and must not throw.
test.each([
  [{ intakeTemplate: { productCategory: 'fresh' } }, true],
  [{ intakeTemplate: {}, curationPayload: '{"intakeTemplate":{"productCategory":"FRESH"}}' }, true],
  [{ curationPayload: '{"intakeTemplate' }, false],
])('%j is fresh: %s', (product, isFresh) => {
  expect(isFreshProduct(product)).toBe(isFresh);
});

test('a specification is found in its own line, where another has one under the same id', () => {
  const { saleSkus } = saleDataOf({
    intakeTemplate: {
      productLines: ['饭碗', '茶碗'].map((name, place) => ({
        id: `line-${place}`,
        name,
        saleSkus: [{ name: `${name}一只`, retailPrice: 68 }],
      })),
    },
  });
  for (const sku of saleSkus) expect(skuOfSpec(saleSkus, buildOrderSpec(sku))).toBe(sku);
});

test('a chosen address survives a new id, and gives way to no other when it is gone', () => {
  const read = (...entries: string[]) => buildAddressBook(entries, null, { nickname: '远山' });
  const office = read('家', '公司').addresses[1] ?? null;
  expect(findAddressAgain(read('家', '公司'), office)?.shippingAddress).toBe('公司');
  expect(findAddressAgain(read('家'), office)).toBeNull();
});
