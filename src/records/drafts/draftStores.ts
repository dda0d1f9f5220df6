import { createStore, del, delMany, get, keys, promisifyRequest, type UseStore } from 'idb-keyval';
import { isRecord, type ServerRecord, textOf } from '#core/serverValues.ts';
import { deviceStorage } from '#platform/storage.ts';

/** Where unfinished forms are kept on the device. They hold pictures of papers, so they go with their user. */

/** A transaction that is left to commit itself is aborted with the page, and a last write comes as the page is left. */
const putAtOnce = (store: UseStore, key: string, draft: object) =>
  store('readwrite', (entries) => {
    entries.put(draft, key);
    entries.transaction.commit?.();
    return promisifyRequest(entries.transaction);
  });

/** Nothing here ever fails: a browser may refuse its storage at any moment. */
function indexedDrafts(database: string, storeName: string) {
  let store: UseStore | undefined;
  async function attempt<T>(access: (store: UseStore) => Promise<T>, otherwise: T): Promise<T> {
    try {
      store ??= createStore(database, storeName);
      return await access(store);
    } catch {
      // The next call opens the database anew.
      store = undefined;
      return otherwise;
    }
  }

  return {
    /** As it was stored, perhaps by an earlier release: read it like an answer of the server. */
    read: (key: string) =>
      attempt<ServerRecord | null>((store) => get(key, store).then((draft) => (isRecord(draft) ? draft : null)), null),
    /** False when it could not be kept. */
    write: (key: string, draft: object) => attempt((store) => putAtOnce(store, key, draft).then(() => true), false),
    /** False when it is still there. */
    clear: (key: string) => attempt((store) => del(key, store).then(() => true), false),
    clearAll: (isMeant: (key: string) => boolean) =>
      attempt(async (store) => delMany((await keys<string>(store)).filter(isMeant), store), undefined),
  };
}

export const listingDraftKey = (userId: string) => `supplier-product-workbench:${userId}`;

export const listingDraftStore = indexedDrafts('brisel-supplier-product-drafts', 'productWorkbenchDrafts');

export const applicationDraftKey = (userId: string, draftType: string) =>
  `brisel:application-draft:${userId}:${draftType}`;

const indexed = indexedDrafts('brisel-application-drafts', 'drafts');

/** Where indexed storage refuses a draft, local storage holds it under the same key, if it is small enough. */
export const applicationDraftStore = {
  async read(key: string): Promise<ServerRecord | null> {
    const stored = await indexed.read(key);
    const spare = deviceStorage.readJson(key);
    if (!isRecord(spare) || (stored && textOf(spare.savedAt) <= textOf(stored.savedAt))) return stored;
    if (await indexed.write(key, spare)) deviceStorage.write(key, null);
    return spare;
  },

  /** False when neither storage kept it. */
  async write(key: string, payload: object): Promise<boolean> {
    const draft = { ...payload, savedAt: new Date().toISOString() };
    if (!(await indexed.write(key, draft))) return deviceStorage.writeJson(key, draft);
    deviceStorage.write(key, null);
    return true;
  },

  async clear(key: string): Promise<void> {
    await indexed.clear(key);
    deviceStorage.write(key, null);
  },
};

/** Other users of the device keep theirs. */
export async function deleteDraftsOf(userId: string): Promise<void> {
  const isApplication = (key: string) => key.startsWith(applicationDraftKey(userId, ''));
  for (const key of deviceStorage.keys().filter(isApplication)) deviceStorage.write(key, null);
  await Promise.all([indexed.clearAll(isApplication), listingDraftStore.clear(listingDraftKey(userId))]);
}
