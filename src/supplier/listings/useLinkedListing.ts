import { useEffect, useEffectEvent, useRef } from 'react';
import { hasDraftContent } from './draft/listingDraft.ts';
import { type ListingKind, linkedListingKind } from './form/listingKinds.ts';
import type { ListingProduct } from './listingProduct.ts';
import type { Workbench } from './useWorkbench.ts';

interface LinkedListingOptions {
  search: string;
  /** The draft's question is answered, and no save is under way. */
  mayApply: boolean;
  products: readonly ListingProduct[] | undefined;
  onAsk: (section: 'products' | 'first') => void;
}

/**
 * Opens what the address names: a new listing of a kind, or a stored one. Each counts once, and never against a draft
 * of the very same: the address stays, so a reload would otherwise undo the supplier's work.
 */
export function useLinkedListing(bench: Workbench, { search, mayApply, products, onAsk }: LinkedListingOptions) {
  const handled = useRef<{ search?: string; refusedSearch?: string; productId?: string }>({});
  const query = new URLSearchParams(search);
  const kind = linkedListingKind(search);
  const isAllowed = bench.kinds.some(([allowed]) => allowed === kind);
  const asksForProducts = /^products?$/i.test(query.get('tab')?.trim() ?? '');

  const followKind = useEffectEvent((kind: ListingKind | '', isAllowed: boolean) => {
    if (kind && !isAllowed) {
      // It is still followed should the kind be allowed later.
      if (handled.current.refusedSearch !== search) onAsk('first');
      handled.current.refusedSearch = search;
      return;
    }
    handled.current.search = search;
    if (kind || asksForProducts) bench.setOpen(true);
    if (!kind) return;
    onAsk('products');
    const state = bench.store.getState();
    if (state.work.form.productKind !== kind || !hasDraftContent(state)) bench.startAs(kind);
  });
  useEffect(() => {
    if (mayApply && handled.current.search !== search) followKind(kind, isAllowed);
  }, [mayApply, search, kind, isAllowed]);

  const productId = query.get('productId')?.trim();
  const product = products?.find(({ id }) => productId && id === productId);
  const followProduct = useEffectEvent((product: ListingProduct) => {
    handled.current.productId = product.id;
    onAsk('products');
    // A copy of it is another listing.
    if (bench.store.getState().work.editingId !== product.id) bench.open(product, 'EDIT');
    window.scrollTo({ top: 0, behavior: 'smooth' });
  });
  useEffect(() => {
    if (mayApply && product && handled.current.productId !== product.id) followProduct(product);
  }, [mayApply, product]);
}
