import { listingDraftKey, listingDraftStore } from '#records/drafts/draftStores.ts';
import type { WorkbenchState } from '#supplier/listings/workbenchState.ts';
import { hasDraftContent, type ListingDraft, readListingDraft } from './listingDraft.ts';

const PAUSE_MS = 500;

/** By draft: the save that is under way, perhaps of a page that was left. Its success ends the draft. */
const saves = new Map<string, Promise<unknown>>();

/** One user's draft on this device, written when the typing pauses. */
export function createDraftKeeper(userId: string) {
  const key = listingDraftKey(userId);
  let timer: ReturnType<typeof setTimeout> | undefined;
  let pending: (() => unknown) | undefined;
  /** The form whose work the entry holds. Any other leaves the entry alone until it has work of its own. */
  let keptFormNumber: number | undefined;

  function cancel() {
    clearTimeout(timer);
    pending = undefined;
  }

  function flush() {
    pending?.();
    cancel();
  }

  const write = (draft: ListingDraft) => listingDraftStore.write(key, draft);

  function clear() {
    cancel();
    return listingDraftStore.clear(key);
  }

  function follow(state: WorkbenchState) {
    cancel();
    if (hasDraftContent(state)) {
      const draft = { ...state.work, untouched: state.untouched, savedAt: new Date().toISOString() };
      pending = () => {
        keptFormNumber = state.formNumber;
        return write(draft);
      };
    } else if (keptFormNumber === state.formNumber) {
      pending = clear;
    }
    timer = pending && setTimeout(flush, PAUSE_MS);
  }

  async function read() {
    await saves.get(key)?.catch(() => {});
    return readListingDraft(await listingDraftStore.read(key));
  }

  function saving<T>(save: Promise<T>): Promise<T> {
    saves.set(key, save);
    return save;
  }

  return { read, write, clear, follow, flush, saving };
}
