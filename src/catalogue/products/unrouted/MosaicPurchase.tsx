/*
 * Draws the purchase bar at the foot of a product page, and a sheet where variant and quantity are
 * set before the product goes into the bag. Product, selection and actions come in through `page`;
 * the only state held here is whether the sheet is open. A choice made in the sheet goes out
 * through `page.onSpec` or `page.onQuantity`, and what it changes comes back as a new `page`.
 * Which chooser the sheet shows depends on whether the product has SKUs.
 */
import { useState } from 'react';
import { specOf } from '#catalogue/products/detail/productChoice.ts';
import type { ProductPage } from '#catalogue/products/detail/useProductPage.ts';
import { isSoldOut } from '#catalogue/products/model/saleSkus.ts';
import { QuantityField } from '#catalogue/products/QuantityField.tsx';
import { StockWord } from '#catalogue/products/StockWord.tsx';
import { dotted } from '#core/texts.ts';
import { SelectionSheet } from '#ui/dialogs/SelectionSheet.tsx';
import { useI18n } from '#ui/i18n/LanguageProvider.tsx';
import { ActionBar } from '#ui/page/ActionBar.tsx';
import { LineStrip } from './LineStrip.tsx';

/** The bottom bar, and the sheet that its bag button opens where there is something to choose. */
export function MosaicPurchase({ page }: { page: ProductPage }) {
  // `busy` disables the bag, buy and confirm buttons together, so a second action can not be
  // started beside a running one.
  const { detail, selectedSku, busy, canPurchase, canReserve } = page;
  const words = useI18n().copy.productDetail;
  // The confirm button does not close the sheet by itself: it hands the closing to `page.onCart`
  // as a callback.
  const [isChoosing, setChoosing] = useState(false);
  // This return has to stay below the hooks, which React needs in the same order on each render.
  // Without commerce neither a price nor the sheet is rendered.
  if (page.noCommerceMode) {
    return (
      <ActionBar>
        <div>
          <small>咨询</small>
          了解产地、批次与咨询方式
        </div>
        <button type="button" className="paper-button is-primary" onClick={page.onSupport}>
          咨询
        </button>
      </ActionBar>
    );
  }

  // A single SKU without product lines leaves nothing to pick, so the bag button calls
  // `page.onCart` at once. Two SKUs, or one SKU with a product line, open the sheet first.
  const hasChoice = detail.saleSkus.length > 1 || detail.productLines.length > 0;
  // Shown on the buy button when `canPurchase` is false. If a reservation is possible the button
  // stays usable under that label; the bag button beside it is disabled all the same.
  const soldOutAction = canReserve ? '预约下一批' : '售罄';
  const price = <strong className="paper-price">{`￥${page.priceLabel}`}</strong>;
  return (
    <>
      <ActionBar>
        <div>
          <small>
            {words.bottomPriceLabel} {selectedSku && <StockWord sku={selectedSku} />}
          </small>
          {price}
        </div>
        <button
          type="button"
          className="paper-button"
          disabled={busy || !canPurchase}
          onClick={() => (hasChoice ? setChoosing(true) : page.onCart())}
        >
          {canPurchase ? words.addToBag : '售罄'}
        </button>
        <button
          type="button"
          className="paper-button is-primary"
          disabled={busy || !(canPurchase || canReserve)}
          onClick={page.onBuy}
        >
          {canPurchase ? words.buyNow : soldOutAction}
        </button>
      </ActionBar>
      <SelectionSheet open={isChoosing} title={words.tradeSectionLabel} onClose={() => setChoosing(false)}>
        <div className="mosaic-product-stack">
          <h3>{detail.title}</h3>
          {price}
          {detail.saleSkus.length > 0 ? <SkuChoice page={page} /> : <SpecChips page={page} />}
          <QuantityField label={words.skuQuantityLabel} quantity={page.quantity} onQuantity={page.onQuantity} />
          <button
            type="button"
            className="paper-button is-primary"
            disabled={busy || !canPurchase}
            onClick={() => page.onCart(() => setChoosing(false))}
          >
            {busy ? '加入中' : words.skuConfirmAction}
          </button>
        </div>
      </SelectionSheet>
    </>
  );
}

/**
 * A sold-out SKU differs in its class but can still be pressed, so its stock word and price can be
 * looked at.
 */
function SkuChoice({ page }: { page: ProductPage }) {
  const { skuSpecLabel } = useI18n().copy.productDetail;
  // Undefined when no line has the selected id; the heading then falls back to the plain SKU
  // label, and `specOf` gets no line.
  const line = page.productLines.find(({ id }) => id === page.selectedProductLineId);
  return (
    <>
      <small>{line ? '品类与规格' : skuSpecLabel}</small>
      <LineStrip page={page} />
      {page.skus.map((sku) => (
        <button
          key={sku.id}
          type="button"
          className={isSoldOut(sku) ? 'paper-choice is-sold-out' : 'paper-choice'}
          aria-pressed={sku.id === page.selectedSku?.id}
          onClick={() => page.onSpec(specOf(sku, line))}
        >
          {`${sku.name} ￥${sku.priceLabel}`}
          <small>
            {dotted(sku.badge, sku.spec)} <StockWord sku={sku} />
          </small>
        </button>
      ))}
    </>
  );
}

/** Of a product without SKUs. */
function SpecChips({ page: { detail, spec, onSpec } }: { page: ProductPage }) {
  const words = useI18n().copy.productDetail;
  // One key finds the label, the options and the current value of a row. A press replaces that key
  // alone: from size M and material silk, pressing L gives size L and still silk.
  const labels = { size: words.skuSpecLabel, material: words.skuCraftLabel };
  return (['size', 'material'] as const).map((row) => (
    <div key={row}>
      <small>{labels[row]}</small>
      <div className="mosaic-product-lines">
        {detail.specs[row].map((text) => (
          <button
            key={text}
            type="button"
            className="paper-choice"
            aria-pressed={spec[row] === text}
            onClick={() => onSpec({ ...spec, [row]: text })}
          >
            {text}
          </button>
        ))}
      </div>
    </div>
  ));
}
