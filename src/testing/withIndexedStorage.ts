import 'fake-indexeddb/auto';
import { beforeEach } from 'vitest';

function empty(name: string) {
  return new Promise((resolve) => {
    const opening = indexedDB.open(name);
    opening.onsuccess = () => {
      const stores = [...opening.result.objectStoreNames];
      const emptying = opening.result.transaction(stores, 'readwrite');
      for (const store of stores) emptying.objectStore(store).clear();
      emptying.oncomplete = resolve;
      opening.result.close();
    };
  });
}

/** The simulated browser has no indexed storage. This gives the file's tests one, empty at the start of each. */
export function withIndexedStorage(): void {
  beforeEach(async () => {
    for (const { name = '' } of await indexedDB.databases()) await empty(name);
  });
}
