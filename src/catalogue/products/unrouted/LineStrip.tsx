/*
 * Draws the product lines as buttons, marks the selected one and reports a press through the
 * page's onLine; a product without lines draws nothing.
 */
import { ChevronRight } from 'lucide-react';
import type { ProductPage } from '#catalogue/products/detail/useProductPage.ts';
import { leadingSku } from '#catalogue/products/model/saleSkus.ts';

/**
 * The chevron appears from the fourth line on; all lines are rendered either way.
 */
const LINES_IN_VIEW = 3;

export function LineStrip({ page, isPriced = false }: { page: ProductPage; isPriced?: boolean }) {
  const { productLines, selectedProductLineId, onLine } = page;
  if (productLines.length === 0) return null;
  return (
    <div className="mosaic-product-lines">
      {productLines.map((line) => {
        // Without isPriced this is false and no price is drawn. The same happens when leadingSku
        // yields nothing.
        const sku = isPriced && leadingSku(line.saleSkus);
        return (
          <button
            key={line.id}
            type="button"
            className="paper-choice"
            aria-pressed={line.id === selectedProductLineId}
            onClick={() => onLine(line)}
          >
            {line.shortName}
            {sku && <small>{`￥${sku.priceLabel}起`}</small>}
          </button>
        );
      })}
      {productLines.length > LINES_IN_VIEW && (
        <span>
          <ChevronRight size={16} aria-hidden="true" />
        </span>
      )}
    </div>
  );
}
