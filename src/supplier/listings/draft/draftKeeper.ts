import { listingDraftKey, listingDraftStore } from '#records/drafts/draftStores.ts';
import type { WorkbenchState } from '#supplier/listings/workbenchState.ts';
import { hasDraftContent, type ListingDraft, readListingDraft } from './listingDraft.ts';

const PAUSE_MS = 500;

/** A page of this tab that was just left may still hold the draft for a moment. */
const LETTING_GO_MS = 300;

type HandOn = () => void;

/**
 * Gives what releases the lock, which is held until then, or null while another page has it. A browser without locks
 * gives it to everybody.
 */
const takeLock = (key: string) =>
  new Promise<HandOn | null>((answer) => {
    if (!navigator.locks) return answer(() => {});
    const hold = (lock: Lock | null) => (lock ? new Promise<void>(answer) : answer(null));
    navigator.locks.request(key, { ifAvailable: true }, hold).catch(() => answer(null));
  });

/** By draft: the save that is under way, perhaps of a page that was left. Its success ends the draft. */
const saves = new Map<string, Promise<unknown>>();

export type DraftKeeper = ReturnType<typeof createDraftKeeper>;

/** One user's draft on this device, written when the typing pauses. */
export function createDraftKeeper(userId: string) {
  const key = listingDraftKey(userId);
  let timer: ReturnType<typeof setTimeout> | undefined;
  let pending: (() => unknown) | undefined;
  /** The form whose work the entry holds. Any other leaves the entry alone until it has work of its own. */
  let keptForm: object | undefined;
  /** As far as this page knows; it stays so when the page is left, since a save may end later. */
  let isOwn = false;

  function cancel() {
    clearTimeout(timer);
    pending = undefined;
  }

  function flush() {
    pending?.();
    cancel();
  }

  /**
   * Two tabs that work on one draft would undo or double it, so it belongs to one at a time, and to none before a save
   * of it has ended. Resolves with what hands it on, or with null while another tab has it.
   */
  async function claim(getState: () => WorkbenchState): Promise<HandOn | null> {
    await saved();
    let handOn = await takeLock(key);
    if (!handOn) {
      await new Promise((resolve) => setTimeout(resolve, LETTING_GO_MS));
      handOn = await takeLock(key);
    }
    // What the other tab has left waits until this one's work is saved or cleared.
    const state = getState();
    if (handOn && hasDraftContent(state) && keptForm !== state.formKey && (await read())) {
      handOn();
      handOn = null;
    }
    isOwn = handOn !== null;
    return handOn && (() => void saved().then(handOn));
  }

  const write = (draft: ListingDraft) => listingDraftStore.write(key, draft);

  function clear() {
    cancel();
    return isOwn ? listingDraftStore.clear(key) : Promise.resolve(true);
  }

  function follow(state: WorkbenchState) {
    cancel();
    if (hasDraftContent(state)) {
      const draft = { ...state.work, untouched: state.untouched, savedAt: new Date().toISOString() };
      pending = () => {
        keptForm = state.formKey;
        return write(draft);
      };
    } else if (keptForm === state.formKey) {
      pending = clear;
    }
    timer = pending && setTimeout(flush, PAUSE_MS);
  }

  /** For a page that may be gone in a moment, or is already. */
  function keepNow(state: WorkbenchState) {
    if (!isOwn) return;
    follow(state);
    flush();
  }

  const read = async () => readListingDraft(await listingDraftStore.read(key));

  const saved = async () => void (await saves.get(key)?.catch(() => {}));

  function saving<T>(save: Promise<T>): Promise<T> {
    saves.set(key, save);
    return save;
  }

  return { isOwn: () => isOwn, claim, read, write, clear, follow, flush, keepNow, saving };
}
