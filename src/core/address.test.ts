/*
 * Checks that values placed in a path cannot change its structure, and that outside addresses open
 * only as http or https.
 */
import { expect, it } from 'vitest';
import { address, addressOrNull, outsideAddress } from './address.ts';

// An encoded slash no longer separates segments, so the dots in `../auth/me` are plain text within
// one segment.
it.each([
  ['a1', '/videos/a1/comments'],
  [7, '/videos/7/comments'],
  ['../auth/me', '/videos/..%2Fauth%2Fme/comments'],
  ['a?b#c', '/videos/a%3Fb%23c/comments'],
  ['苗年', '/videos/%E8%8B%97%E5%B9%B4/comments'],
])('%j stays one segment of the address', (id, expected) => {
  expect(address`/videos/${id}/comments`).toBe(expected);
});

it.each(['', '.', '..'])('%j is refused: it would lead elsewhere', (id) => {
  expect(() => address`/videos/${id}`).toThrow('这个地址无效。');
  expect(addressOrNull(() => address`/videos/${id}`)).toBeNull();
});

// Addresses without a scheme take the page's own. The URL parser drops the tab inside
// `JaVa\tScript:`, so the scheme is recognised and refused.
it.each([
  [' HTTPS://Pay.example/cashier?o=1 ', 'https://pay.example/cashier?o=1'],
  ['/api/cashier/1', 'http://localhost/api/cashier/1'],
  ['//pay.example/1', 'http://pay.example/1'],
  ['\u0001 JaVa\tScript:alert(1)', null],
  ['data:text/html,<script>1</script>', null],
  ['blob:https://pay.example/1', null],
  ['wallet://pay', null],
  ['https://', null],
  [' ', null],
  [{ url: 'https://pay.example' }, null],
])('the outside address %j opens %j', (sent, expected) => {
  expect(outsideAddress(sent)).toBe(expected);
});
