/*
 * Lays out the supplier's product section: status counts, the pool of stored listings and the
 * foldable form panel. The work in hand lives in `bench`; this code derives the edited product and
 * the mode's texts from it and hands them down. Opening a card goes through `bench.open`, and the
 * page then moves to the panel. A product taken off resets the form if it is the one being edited.
 */
import { PanelTopClose, PanelTopOpen } from 'lucide-react';
import { type ReactNode, useRef } from 'react';
import { useSteady } from '#core/useSteady.ts';
import { ConsoleSection, Pills, TonePill } from '#ui/console/CommercePrimitives.tsx';
import { ConsoleButton } from '#ui/console/ConsoleControls.tsx';
import { ConsoleSectionHeader } from '#ui/console/ConsolePanels.tsx';
import { ListingSubmissionBar } from './ListingSubmissionBar.tsx';
import { ListingWorkbenchHead } from './ListingWorkbenchHead.tsx';
import type { ListingProduct } from './listingProduct.ts';
import './listings.css';
import { workbenchModeTexts } from './modeTexts.ts';
import { ProductPool } from './pool/ProductPool.tsx';
import { productStatusSummary } from './pool/poolGroups.ts';
import { TemplateEditor } from './TemplateEditor.tsx';
import type { Workbench } from './useWorkbench.ts';

/**
 * Draws no counts while the products are not read; the pills passed as children appear regardless.
 */
function ProductStatusStrip({ products, children }: { products?: readonly ListingProduct[]; children?: ReactNode }) {
  return (
    <Pills>
      {products && productStatusSummary(products).map((row) => <TonePill key={row.label} {...row} />)}
      {children}
    </Pills>
  );
}

interface ProductsSectionProps {
  bench: Workbench;
  products: readonly ListingProduct[] | undefined;
  platformFeeRate?: number | null;
}

export function ProductsSection({ bench, products, platformFeeRate }: ProductsSectionProps) {
  const { work, isOpen, isCompact, isSaving } = bench;
  const panel = useRef<HTMLDivElement>(null);
  // Undefined for a new listing, and also until `products` is read or when the id is not among
  // them.
  const editingProduct = products?.find(({ id }) => id === work.editingId);
  const texts = workbenchModeTexts(work.productWorkbenchMode, work.productWorkbenchSource?.name, editingProduct?.name);

  // Once it is unfolded: before that, the page may end too soon. At once: an alert would stop a smooth scroll midway.
  const showPanel = () =>
    requestAnimationFrame(() => {
      panel.current?.scrollIntoView();
      // A fieldset takes focus from a script only because of its `tabIndex` of -1. `preventScroll`
      // keeps the focus from moving the page again after the jump. While the panel is folded there
      // is no fieldset, and nothing is focused.
      panel.current?.querySelector('fieldset')?.focus({ preventScroll: true });
    });

  function flip() {
    // `isOpen` keeps this render's value after the call, so `!isOpen` below means that the panel
    // is just being unfolded.
    bench.setOpen(!isOpen);
    // In one column the whole pool comes first.
    if (isCompact && !isOpen) showPanel();
  }

  const toggle = (
    <ConsoleButton icon={isOpen ? PanelTopClose : PanelTopOpen} aria-expanded={isOpen} onClick={flip}>
      {isOpen ? '收起录入台' : '展开录入台'}
    </ConsoleButton>
  );

  const open = useSteady((product: ListingProduct, mode: 'EDIT' | 'DUPLICATE') => {
    // The card may be screens away from the form's head.
    if (bench.open(product, mode)) showPanel();
  });

  // The id is read from the store at the time of the call, not from this render's `work`: if
  // another product has been opened in the meantime, its form must stay.
  const resetIfEdited = useSteady(({ id }: ListingProduct) => {
    if (bench.store.getState().work.editingId === id) bench.resetForm();
  });

  // Built once and placed before the panel in one column, after it otherwise. The two places are
  // different children to React, so a change of `isCompact` mounts the pool anew.
  const pool = products && (
    <ProductPool
      products={products}
      editingId={work.editingId}
      isLocked={isSaving}
      onOpen={open}
      onTakenOff={resetIfEdited}
    />
  );

  // While saving, the disabled fieldset blocks the controls inside it; the submission bar stands
  // outside and is not covered by that. A new `formKey.number` mounts the editor afresh, which
  // drops whatever state it kept itself.
  return (
    <ConsoleSection
      title="商品管理池"
      subtitle="供应商统一产品上架入口。旅行线路和民宿由供应商直接填表、上传，提交平台审核后发布或驳回；底层产品结构保持不变。"
      action={toggle}
    >
      <div className="listings">
        <ProductStatusStrip products={products}>
          <TonePill
            label={editingProduct ? '当前正在编辑' : '当前为新建模式'}
            tone={editingProduct ? 'gold' : 'neutral'}
          />
        </ProductStatusStrip>
        {isCompact && pool}
        <div ref={panel} className="listing-workbench">
          {isOpen ? (
            <>
              <fieldset className="listing-fields long-list" tabIndex={-1} aria-label={texts.title} disabled={isSaving}>
                <ListingWorkbenchHead bench={bench} texts={texts} />
                <TemplateEditor key={bench.formKey.number} bench={bench} platformFeeRate={platformFeeRate} />
              </fieldset>
              <ListingSubmissionBar
                bench={bench}
                texts={texts}
                products={products}
                isApproved={editingProduct?.status.toUpperCase() === 'ACTIVE'}
              />
            </>
          ) : (
            <div className="listing-section">
              <ConsoleSectionHeader title={texts.title} subtitle={texts.hint} action={toggle} />
              <ProductStatusStrip products={products} />
            </div>
          )}
        </div>
        {!isCompact && pool}
      </div>
    </ConsoleSection>
  );
}
