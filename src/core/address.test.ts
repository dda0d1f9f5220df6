import { expect, it } from 'vitest';
import { address, addressOrNull } from './address.ts';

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
