/*
 * Checks shipping quotes, the code of each refusal and the summary sentence. The cases change
 * single fields of the valid policy `DELIVERY`, so a refusal can be traced to the field named in
 * its row.
 */
import { expect, test } from 'vitest';
import { DELIVERY } from '#testing/publishedProducts.ts';
import { physicalPolicySummary, quoteShipping } from './physicalTradePolicy.ts';

const quote = (policy: object, shippingAddress = '北京市东城区', amount: number | null = 128) =>
  quoteShipping({ ...DELIVERY, ...policy }, { shippingAddress }, amount);

// Plain addition of 0.1 and 0.2 gives 0.30000000000000004, so 0.3 shows that cents are summed. 内蒙古
// is not listed, but 大陆 covers it.
test('a quote is summed in cents, for the province that the address begins with', () => {
  expect(quote({ shippingFee: ' 0.2 ', deliveryProvinces: ['大陆', '北京'] }, ' 中国 内蒙古自治区', 0.1)).toMatchObject(
    {
      totalAmount: 0.3,
      province: '内蒙古',
      policy: { deliveryProvinces: '大陆、北京', temperature: 'AMBIENT' },
    },
  );
});

// The first case also has invalid hours, which fixes the order of the checks: the fee comes first.
// Likewise the address without a province is reported before the null amount. "constructor" is a
// property that plain objects inherit, so it must not pass as a rule.
test.each<[string, ...Parameters<typeof quote>]>([
  ['SHIPPING_FEE_INVALID', { shippingFee: ' ', shipWithinHours: 0 }],
  ['SHIPPING_FEE_INVALID', { shippingFee: 12.345 }],
  ['SHIPPING_FEE_INVALID', { shippingFee: 10000.01 }],
  ['DELIVERY_REGIONS_INVALID', { deliveryProvinces: '北京市' }],
  ['DELIVERY_REGIONS_INVALID', { deliveryProvinces: '、' }],
  ['SHIPMENT_PROMISE_INVALID', { shipWithinHours: '48.5' }],
  ['SHIPMENT_PROMISE_INVALID', { shipWithinHours: 721 }],
  ['RETURN_POLICY_INVALID', { noReasonReturn: 'constructor' }],
  ['RETURN_EXCEPTION_REASON_REQUIRED', { noReasonReturn: 'CUSTOM', exceptionReason: ' ' }],
  ['STORAGE_POLICY_INVALID', { temperature: 'COLD' }],
  ['DELIVERY_ADDRESS_REGION_REQUIRED', {}, '杭州市西湖区', null],
  ['DELIVERY_REGION_UNAVAILABLE', {}, '上海市'],
  ['GOODS_AMOUNT_INVALID', {}, '北京市', null],
])('%s for %j', (code, ...order) => {
  expect(() => quote(...order)).toThrow(expect.objectContaining({ code, statusCode: 409 }));
});

// Mixed separators and a repeated province come out as one clean list, and a missing policy gives
// a sentence instead of an error.
test.each([
  [
    { ...DELIVERY, deliveryProvinces: '北京，上海 北京' },
    '每单运费：¥12.00；配送：北京、上海；付款后 48 小时内发货；支持七日无理由退货。质量问题仍可申请售后。',
  ],
  [
    { ...DELIVERY, shippingFee: '0', noReasonReturn: 'SEALED', exceptionReason: ' 食品 ' },
    '每单运费：包邮；配送：北京、浙江；付款后 48 小时内发货；依法属于拆封后不宜退货的商品：食品。质量问题仍可申请售后。',
  ],
  [undefined, '配送与退货规则待商家补充，当前不可下单。'],
])('the summary, %#', (policy, summary) => {
  expect(physicalPolicySummary(policy)).toBe(summary);
});
