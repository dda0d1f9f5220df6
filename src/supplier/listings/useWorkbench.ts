import { useEffect, useMemo, useState } from 'react';
import { createStore, type StoreApi, useStore } from 'zustand';
import { isUnanswered } from '#core/data/createOnce.ts';
import type { SupplierCapabilityAccess } from '#core/session/operatingSystem.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { useTyped } from '#core/session/useTyped.ts';
import { browserFeedback } from '#ui/browser/browserFeedback.ts';
import { useCompactLayout } from '#ui/console/useCompactLayout.ts';
import { createDraftKeeper, type DraftKeeper } from './draft/draftKeeper.ts';
import type { FormChange } from './form/kindTemplate.ts';
import { allowedListingKinds, type ListingKind } from './form/listingKinds.ts';
import { type TerritoryProfile, territoryFence } from './form/territoryFence.ts';
import type { ListingProduct } from './listingProduct.ts';
import {
  changed,
  enforceAllowedListingKind,
  freshWorkbench,
  hasUnsavedWork,
  holdsStoredListing,
  opened,
  prefilled,
  startedAs,
  switchedTo,
  type Transition,
  type WorkbenchState,
  withOriginOf,
  withShowFence,
} from './workbenchState.ts';

const mayOverwrite = (losesWork: boolean) =>
  !losesWork || browserFeedback.confirm('当前录入尚未保存，继续将覆盖这些内容。是否继续？');

/**
 * Another tab has the draft, so what is typed here is in this page alone; or a save has no answer yet, and nobody could
 * tell from the draft whether it has made the listing.
 */
function isAtRisk({ store, drafts }: { store: StoreApi<WorkbenchState>; drafts: DraftKeeper }): boolean {
  const now = store.getState();
  return (now.isSaving || isUnanswered(now.formKey) || !drafts.isOwn()) && hasUnsavedWork(now);
}

export type Workbench = ReturnType<typeof useWorkbench>;

/** The one listing that a supplier is working on. It outlives the console's sections and reloads. */
export function useWorkbench(access: SupplierCapabilityAccess, territory?: TerritoryProfile | null) {
  const user = useAuthStore((session) => session.user);
  const isCompact = useCompactLayout();
  const userTerritoryCode = user?.territoryCode ?? '';
  const { territoryCode, provinceName, cityName } = territory ?? {};
  const fence = useMemo(
    () => territoryFence({ territoryCode, provinceName, cityName }, userTerritoryCode),
    [territoryCode, provinceName, cityName, userTerritoryCode],
  );

  // A store, so that an answer which arrives late can look at the workbench as it is then.
  const [fresh] = useState(() => ({
    store: createStore(() => freshWorkbench(fence, !isCompact)),
    drafts: createDraftKeeper(user?.id || user?.phone || 'anonymous'),
  }));
  const [{ store, drafts }] = useTyped('listing', fresh, { isUnsaved: isAtRisk });
  const apply: (transition: Transition) => void = store.setState;
  const state = useStore(store);
  const { formKey } = state;
  const { form, editingId } = state.work;
  const kinds = allowedListingKinds(access);

  useEffect(() => {
    if (!store.getState().work.editingId) apply(prefilled(withOriginOf(fence, userTerritoryCode)));
  }, [store, apply, fence, userTerritoryCode, formKey]);

  useEffect(() => {
    if (access.authoritative) apply(enforceAllowedListingKind(access.allowedProductKinds, fence));
  });

  const isShow = form.productKind === 'PERFORMANCE';
  useEffect(() => {
    if (isShow) apply(prefilled(withShowFence(fence)));
  }, [apply, isShow, fence, formKey]);

  useEffect(() => {
    if (editingId) apply((now) => ({ ...now, isOpen: true }));
    else if (isCompact) apply((now) => ({ ...now, isOpen: false }));
  }, [apply, isCompact, editingId]);

  /** Does nothing once another form has taken the place of the one that is drawn now. */
  const applyToThisForm = (transition: Transition) => apply((now) => (now.formKey === formKey ? transition(now) : now));

  return {
    ...state,
    store,
    drafts,
    fence,
    kinds,
    isCompact,
    apply,
    applyToThisForm,
    change: (change: FormChange) => applyToThisForm(changed(change)),
    prefill: (change: FormChange) => applyToThisForm(prefilled(change)),
    setOpen: (isOpen: boolean) => apply((now) => ({ ...now, isOpen })),

    /** False when the supplier would rather keep what is there. */
    open(product: ListingProduct, mode: 'EDIT' | 'DUPLICATE'): boolean {
      if (!mayOverwrite(hasUnsavedWork(store.getState()))) return false;
      apply(opened(product, mode, territory));
      return true;
    },

    switchKind: (kind: ListingKind) => apply(switchedTo(kind, fence)),

    startAs(kind: ListingKind) {
      const now = store.getState();
      if (mayOverwrite(holdsStoredListing(now.work) && hasUnsavedWork(now))) apply(startedAs(kind, fence));
    },

    resetForm() {
      apply(({ isOpen, formKey, isSaving }) => ({
        ...freshWorkbench(fence, isOpen && !isCompact, formKey.number + 1),
        isSaving,
      }));
      void drafts.clear();
    },

    saving<T>(save: Promise<T>): Promise<T> {
      const mark = (isSaving: boolean) => apply((now) => ({ ...now, isSaving }));
      mark(true);
      return drafts.saving(save.finally(() => mark(false)));
    },
  };
}
