import { useEffect, useEffectEvent, useState } from 'react';
import { requestedListingKind } from '#supplier/listings/form/listingKinds.ts';
import type { Workbench } from '#supplier/listings/useWorkbench.ts';
import { freshWorkbench, restored } from '#supplier/listings/workbenchState.ts';
import { draftMatchesRequestedKind, hasDraftContent, type ListingDraft } from './listingDraft.ts';

/** Offers the stored draft at each address, and keeps the supplier's work once that is settled. */
export function useListingDraft({ store, apply, drafts, fence }: Workbench, search: string) {
  const [checkedSearch, setCheckedSearch] = useState<string | null>(null);
  const [offer, setOffer] = useState<ListingDraft | null>(null);
  const [isBusy, setBusy] = useState(false);
  const isReady = checkedSearch !== null && !offer;

  const consider = useEffectEvent((draft: ListingDraft | null) => {
    // Work that is on the workbench already is newer than any draft.
    if (draft && draftMatchesRequestedKind(draft, requestedListingKind(search)) && !hasDraftContent(store.getState())) {
      if (draft.recoveryDecision) apply(restored(draft, fence));
      else setOffer(draft);
    }
    setCheckedSearch(search);
  });
  useEffect(() => {
    let isLatest = true;
    void drafts.read().then((draft) => isLatest && consider(draft));
    return () => {
      isLatest = false;
    };
  }, [drafts, search]);

  useEffect(() => {
    if (!isReady) return;
    drafts.follow(store.getState());
    const stopFollowing = store.subscribe(drafts.follow);
    window.addEventListener('pagehide', drafts.flush);
    document.addEventListener('visibilitychange', drafts.flush);
    return () => {
      stopFollowing();
      window.removeEventListener('pagehide', drafts.flush);
      document.removeEventListener('visibilitychange', drafts.flush);
      drafts.flush();
    };
  }, [isReady, store, drafts]);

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
    const draft = { ...offer, recoveryDecision: 'RESTORE' } as const;
    void answer(drafts.write(draft), () => apply(restored(draft, fence)));
  }

  const discardListingDraft = () =>
    answer(drafts.clear(), () => apply(({ isOpen, formNumber }) => freshWorkbench(fence, isOpen, formNumber + 1)));

  return { isSettled: isReady && checkedSearch === search, offer, isBusy, restoreListingDraft, discardListingDraft };
}
