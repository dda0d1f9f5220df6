import { useState } from 'react';
import { useLocation } from 'react-router';
import type { SupplierCapabilityAccess } from '#core/session/operatingSystem.ts';
import { useAuthStore } from '#core/session/sessionStore.ts';
import { DeskSection } from '#supplier/console/DeskSection.tsx';
import { NoticeDialog } from '#ui/dialogs/NoticeDialog.tsx';
import { draftName } from './draft/listingDraft.ts';
import { useListingDraft } from './draft/useListingDraft.ts';
import { linkedListingKind } from './form/listingKinds.ts';
import type { TerritoryProfile } from './form/territoryFence.ts';
import type { ListingProduct } from './listingProduct.ts';
import { ProductsSection } from './ProductsSection.tsx';
import { useLinkedListing } from './useLinkedListing.ts';
import { useWorkbench } from './useWorkbench.ts';

interface ListingWorkbenchProps {
  /** While it is not, the form and its draft live on unseen. */
  isShown: boolean;
  /** The section keeps its room meanwhile, so that the supplier comes back to the same place. */
  isReloading?: boolean;
  /** Undefined while they are not read. */
  products: readonly ListingProduct[] | undefined;
  territory?: TerritoryProfile | null;
  platformFeeRate?: number | null;
  access: SupplierCapabilityAccess;
  /** The address names a listing, or a kind that the supplier may not list: then the first section is meant. */
  onAsk: (section: 'products' | 'first') => void;
}

/** The console's products section: the pool of stored listings, and the one form that writes them. */
export function ListingWorkbench(props: ListingWorkbenchProps) {
  const userId = useAuthStore((session) => session.user?.id);
  return <OwnWorkbench key={userId} {...props} />;
}

function OwnWorkbench(props: ListingWorkbenchProps) {
  const { isShown, isReloading, products, territory, platformFeeRate, access, onAsk } = props;
  const { search } = useLocation();
  const bench = useWorkbench(access, territory);
  const isAsked = linkedListingKind(search) !== '' || new URLSearchParams(search).has('productId');
  const [isWanted, setWanted] = useState(false);
  if (!isWanted && (isShown || isAsked)) setWanted(true);
  const draft = useListingDraft(bench, search, isWanted);
  useLinkedListing(bench, { search, mayApply: draft.isSettled && !bench.isSaving, products, onAsk });

  return (
    <>
      {draft.offer && (isShown || isAsked) && (
        <NoticeDialog
          open
          needsAnswer
          message={`检测到上次未完成的商品录入草稿「${draftName(draft.offer)}」。\n\n恢复后将记住这次选择，下次进入会直接继续；不恢复则清除这份本地草稿。`}
          confirmLabel="恢复草稿"
          cancelLabel="不恢复并清除"
          busy={draft.isBusy}
          onConfirm={draft.restoreListingDraft}
          onCancel={draft.discardListingDraft}
        />
      )}
      <DeskSection isShown={isShown} of={products} data-reloading={isReloading || undefined}>
        <ProductsSection bench={bench} products={products} platformFeeRate={platformFeeRate} />
      </DeskSection>
    </>
  );
}
