/*
 * Checks through `readOrder` when the recipient's name is kept beside the address and when it is
 * dropped.
 */
import { expect, test } from 'vitest';
import { readOrder } from './order.ts';

const nameBeside = (shippingAddress: string) =>
  readOrder({ recipient: { name: '王建军', phone: '13900000032', shippingAddress } }).recipient.name;

// House numbers and a postcode have digits and dashes too, but mustn't pass for a telephone
// number.
test.each([
  '山东省济南市历下区阳光小区12-3-1502',
  '云南省大理市古城人民路 301 室，邮编 671000',
  '广东省深圳市福田区1栋2单元1503',
])('who gets the parcel stands beside the address %s', (address) => {
  expect(nameBeside(address)).toBe('王建军');
});

test.each([
  '王丽 13900000033 广东省深圳市福田区1503',
  '广东省深圳市福田区1503 王丽 139-0000-0033',
  '广东省深圳市福田区1503室，王丽+8613900000033',
  '杨婉秋 0872 2670000 云南省大理市古城',
])('a buyer who wrote %s has named somebody else', (text) => {
  expect(nameBeside(text)).toBe('');
});
