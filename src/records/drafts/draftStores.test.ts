/*
 * Checks that a draft survives when indexed storage refuses it, and that it goes with its account.
 * Drafts are written through the stores, while the spare copy is placed and looked for directly in
 * `localStorage`, under the same key. Refusals are staged by making a storage method throw.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { withIndexedStorage } from '#testing/withIndexedStorage.ts';
import {
  applicationDraftKey,
  applicationDraftStore,
  deleteDraftsOf,
  listingDraftKey,
  listingDraftStore,
} from './draftStores.ts';

withIndexedStorage();

const key = applicationDraftKey('u1', 'artist');

/**
 * Patches the prototype, so every instance refuses. The spy is returned for a test that lifts the
 * refusal early; otherwise it ends with the test, even a failed one.
 */
function refuse<T extends object>(prototype: T, method: keyof T) {
  const spy = vi.spyOn(prototype as Record<string, () => never>, method as string).mockImplementation(() => {
    throw new Error('The storage is full.');
  });
  onTestFinished(() => spy.mockRestore());
  return spy;
}

// The indexed copy is written during the test, so its time lies between the two years.
test.each([
  ['later', '2999-01-01T00:00:00.000Z', 'spare'],
  ['earlier', '2001-01-01T00:00:00.000Z', 'indexed'],
])('of two copies the later one is the draft: the spare one is %s', async (_, savedAt, name) => {
  await applicationDraftStore.write(key, { name: 'indexed' });
  localStorage.setItem(key, JSON.stringify({ name: 'spare', savedAt }));
  expect(await applicationDraftStore.read(key)).toMatchObject({ name });
});

test('a draft that indexed storage refuses is kept in local storage, and moves over when it is read', async () => {
  const refusal = refuse(IDBObjectStore.prototype, 'put');
  expect(await applicationDraftStore.write(key, { name: '阿禾' })).toBe(true);
  // Must come before the read, which can move the draft only once `put` works again.
  refusal.mockRestore();
  // Called for its effect: this read empties the local copy, and the next one shows that the draft
  // wasn't lost.
  await applicationDraftStore.read(key);
  expect(localStorage.getItem(key)).toBeNull();
  expect(await applicationDraftStore.read(key)).toMatchObject({ name: '阿禾' });
});

// With both places refusing, the write answers false instead of throwing.
test('a draft that fits nowhere is not reported as saved', async () => {
  refuse(IDBObjectStore.prototype, 'put');
  refuse(Storage.prototype, 'setItem');
  expect(await applicationDraftStore.write(key, {})).toBe(false);
});

test("a deleted account's drafts go, and those of others stay", async () => {
  // 'u10' begins with 'u1', so a deletion that compared only the start of the id would take these
  // drafts too.
  const others = applicationDraftKey('u10', 'artist');
  await Promise.all([key, others].map((own) => applicationDraftStore.write(own, {})));
  await listingDraftStore.write(listingDraftKey('u1'), {});
  await deleteDraftsOf('u1');
  expect(await applicationDraftStore.read(key)).toBeNull();
  expect(await listingDraftStore.read(listingDraftKey('u1'))).toBeNull();
  expect(await applicationDraftStore.read(others)).not.toBeNull();
});
