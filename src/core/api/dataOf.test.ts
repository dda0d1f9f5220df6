/*
 * Runs `dataOf` against a local API that answers with status 200 and a chosen body, and checks
 * what the reader gets to see: data it can read, or a rejection with 'Unreadable'.
 */
import { expect, test } from 'vitest';
import { requireList, requireRecord } from '#core/serverValues.ts';
import { startLocalApi } from '#testing/localApi.ts';
import { apiClient } from './apiClient.ts';
import { dataOf } from './dataOf.ts';

const listed = requireList;
const itemsIn = (data: unknown) => requireList(requireRecord(data).items);

test.each([
  [{ success: true, data: null }, listed, []],
  [{ success: true, message: '暂无' }, listed, []],
  [{ success: true, data: null }, itemsIn, []],
  [{ success: true, data: {} }, itemsIn, []],
  [{ success: true, items: ['tea'] }, itemsIn, ['tea']],
  [{ success: true, data: { total: 3 } }, listed, null],
  [{ status: 'down for maintenance' }, listed, null],
  [{ success: true, data: { items: 'none' } }, itemsIn, null],
  [{ success: true, data: 'none' }, itemsIn, null],
  ['OK', itemsIn, null],
])('in the answer %j, %o finds %j', async (body, read, found) => {
  startLocalApi().api.faults.add({ path: '/answer', fail: { status: 200, body } });
  const answer = dataOf(apiClient.get('/answer'), read);
  // An empty array is truthy, so a row with `[]` still expects a result; only `null` marks a body
  // that must be rejected.
  await (found ? expect(answer).resolves.toEqual(found) : expect(answer).rejects.toThrow('Unreadable'));
});
