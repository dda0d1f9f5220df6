/*
 * Claims the user's draft for this tab, offers it or applies it, and from then on has the
 * workbench's changes written. The order matters: first the claim, then reading the entry for the
 * current address, then the supplier's answer, and only after that the following of the store,
 * which could otherwise overwrite a draft nobody has decided on. Leaving the page writes what is
 * pending and hands the lock on.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { onEveryReturn } from '#platform/onEveryReturn.ts';
import { requestedListingKind } from '#supplier/listings/form/listingKinds.ts';
import type { Workbench } from '#supplier/listings/useWorkbench.ts';
import { freshWorkbench, restored } from '#supplier/listings/workbenchState.ts';
import { draftMatchesRequestedKind, hasDraftContent, type ListingDraft } from './listingDraft.ts';

/** Whether the draft is this tab's: undefined until that is known. From `isWanted` on, each return asks again. */
function useOwnDraft({ drafts, store }: Workbench, isWanted: boolean) {
  const [isOwn, setOwn] = useState<boolean>();
  useEffect(() => {
    if (!isWanted) return;
    const open = new AbortController();
    let claimed: ReturnType<typeof drafts.claim> | undefined;
    async function claim() {
      // Returns share one claim while it runs and after it has succeeded. A second request would
      // be refused because of the lock this page holds itself, and the draft would seem to be
      // another tab's. A refused claim is forgotten below, so the next return asks anew.
      claimed ??= drafts.claim(store.getState);
      const handOn = await claimed;
      if (!handOn) claimed = undefined;
      // A claim that ends after the page has gone gives the lock straight back. The cleanup may do
      // so too, which does no harm, since resolving a promise twice has no effect.
      if (open.signal.aborted) handOn?.();
      else setOwn(handOn !== null);
    }
    void claim();
    onEveryReturn(claim, open.signal);
    return () => {
      open.abort();
      // The release waits behind promises, so the flush in the cleanup further down starts its
      // write before the lock is free.
      void claimed?.then((handOn) => handOn?.());
    };
  }, [drafts, store, isWanted]);
  return isOwn;
}

/** Offers the stored draft at each address, once it is wanted, and keeps the supplier's work when that is settled. */
export function useListingDraft(bench: Workbench, search: string, isWanted: boolean) {
  const { store, apply, drafts, fence } = bench;
  const isOwn = useOwnDraft(bench, isWanted);
  const [checkedSearch, setCheckedSearch] = useState<string | null>(null);
  const [offer, setOffer] = useState<ListingDraft | null>(null);
  const [isBusy, setBusy] = useState(false);
  const isReady = checkedSearch !== null && !offer;

  // As an effect event it sees the current address and fence without making the reading effect
  // depend on them.
  const consider = useEffectEvent((draft: ListingDraft | null) => {
    // Work that is on the workbench already is newer than any draft.
    if (draft && draftMatchesRequestedKind(draft, requestedListingKind(search)) && !hasDraftContent(store.getState())) {
      if (draft.recoveryDecision) apply(restored(draft, fence));
      else setOffer(draft);
    }
    setCheckedSearch(search);
  });
  useEffect(() => {
    if (!isOwn) return;
    // A slow read for an earlier address is dropped once the address has changed.
    let isLatest = true;
    void drafts.read().then((draft) => isLatest && consider(draft));
    return () => {
      isLatest = false;
    };
  }, [drafts, search, isOwn]);

  useEffect(() => {
    if (!isReady || !isOwn) return;
    // The subscription reports only later changes, so work typed before it is handed over first.
    drafts.follow(store.getState());
    const stopFollowing = store.subscribe(drafts.follow);
    const keepNow = () => drafts.keepNow(store.getState());
    window.addEventListener('pagehide', keepNow);
    document.addEventListener('visibilitychange', keepNow);
    return () => {
      stopFollowing();
      window.removeEventListener('pagehide', keepNow);
      document.removeEventListener('visibilitychange', keepNow);
      // Comes after the unsubscribing and forces out the write that still waits for its pause.
      drafts.flush();
    };
  }, [isReady, isOwn, store, drafts]);

  /** The question stays open until the device has taken the answer. */
  async function answer(storing: Promise<boolean>, carryOut: () => void) {
    setBusy(true);
    if (await storing) {
      carryOut();
      setOffer(null);
    }
    setBusy(false);
  }

  function restoreListingDraft() {
    if (!offer) return;
    // The decision is stored before the form is filled, so a page left right afterwards restores
    // without asking again.
    const draft = { ...offer, recoveryDecision: 'RESTORE' } as const;
    void answer(drafts.write(draft), () => apply(restored(draft, fence)));
  }

  // The raised number gives the blank form a key of its own, so it isn't taken for the form before
  // it.
  const discardListingDraft = () =>
    answer(drafts.clear(), () => apply(({ isOpen, formKey }) => freshWorkbench(fence, isOpen, formKey.number + 1)));

  // A draft that another tab has settles the matter at once. Otherwise a new address is unsettled
  // until the entry has been considered for it.
  return {
    isSettled: isOwn === false || (isReady && checkedSearch === search),
    offer,
    isBusy,
    restoreListingDraft,
    discardListingDraft,
  };
}
