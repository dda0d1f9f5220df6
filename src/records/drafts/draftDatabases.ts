import { deviceStorage } from '#platform/storage.ts';

/** Where unfinished forms are kept on the device. They hold pictures of papers, so they go with their user. */

interface DraftDatabase {
  name: string;
  store: string;
}

/** Where indexed storage fails, local storage holds a draft under the same key. */
const APPLICATION_DRAFTS: DraftDatabase = { name: 'brisel-application-drafts', store: 'drafts' };
const LISTING_DRAFTS: DraftDatabase = { name: 'brisel-supplier-product-drafts', store: 'productWorkbenchDrafts' };

const applicationDraftKey = (userId: string, draftType: string) => `brisel:application-draft:${userId}:${draftType}`;
const listingDraftKey = (userId: string) => `supplier-product-workbench:${userId}`;

function openDatabase({ name, store }: DraftDatabase): Promise<IDBDatabase> {
  return new Promise((resolve, reject) => {
    const opening = indexedDB.open(name, 1);
    opening.onupgradeneeded = () => opening.result.createObjectStore(store);
    opening.onsuccess = () => resolve(opening.result);
    opening.onerror = () => reject(opening.error);
  });
}

async function deleteBetween(drafts: DraftDatabase, firstKey: string, lastKey: string): Promise<void> {
  const database = await openDatabase(drafts);
  database
    .transaction(drafts.store, 'readwrite')
    .objectStore(drafts.store)
    .delete(IDBKeyRange.bound(firstKey, lastKey));
  // Closing waits for the transaction.
  database.close();
}

/** Never fails. Other users of the device keep theirs. */
export async function deleteDraftsOf(userId: string): Promise<void> {
  const prefix = applicationDraftKey(userId, '');
  for (const key of deviceStorage.keys()) if (key.startsWith(prefix)) deviceStorage.write(key, null);
  await Promise.allSettled([
    deleteBetween(APPLICATION_DRAFTS, prefix, `${prefix}\uffff`),
    deleteBetween(LISTING_DRAFTS, listingDraftKey(userId), listingDraftKey(userId)),
  ]);
}
