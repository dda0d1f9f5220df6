/*
 * Draws the price and the main button of an order bar. Everything shown comes from the order
 * object, and a press goes straight to its `press`, so nothing here holds state.
 */
import type { ReactNode } from 'react';
import { formatDetailPrice } from '#catalogue/published/product/formats.ts';
import { isTradeClosed } from '#catalogue/published/product/productSnapshot.ts';
import { unchosenLabel } from './selection.ts';
import type { CatalogOrder } from './useCatalogOrder.ts';
import './order.css';

/** The left half of a bar. */
export function CaptionedPrice({ caption, children }: { caption: string; children: ReactNode }) {
  return (
    <p className="catalog-price">
      <span>{caption}</span>
      <strong className="paper-price">{children}</strong>
    </p>
  );
}

export const priceCaption = ({ isOnSale }: CatalogOrder) => (isOnSale ? '价格' : '参考价格');

export function MainButton({ order, icon, label }: { order: CatalogOrder; icon?: ReactNode; label: string }) {
  // Disabled follows the order alone; submitting by itself only changes the text.
  return (
    <button type="button" className="paper-button is-primary" disabled={order.isDisabled} onClick={order.press}>
      {icon}
      {order.isSubmitting ? '正在处理…' : label}
    </button>
  );
}

/**
 * The order of the cases matters: closed trade hides the price even when an offer is chosen, and
 * without an offer there is no price to read. A shipping quote's total replaces the retail price,
 * so an offer at 100 with a quoted total of 112 shows 112.
 */
function priceTextOf({ product, selection, shipping }: CatalogOrder): string {
  const offer = selection.selectedSku;
  if (isTradeClosed(product)) return '可咨询';
  if (!offer) return unchosenLabel(product, selection);
  return `¥${formatDetailPrice(shipping?.quote?.totalAmount ?? offer.retailPrice)}`;
}

/** The price and the main button, for a bar to hold. */
export function OrderAction({ order }: { order: CatalogOrder }) {
  return (
    <>
      <CaptionedPrice caption={order.shipping?.quote ? '含运费合计' : priceCaption(order)}>
        {priceTextOf(order)}
      </CaptionedPrice>
      <MainButton order={order} label={order.needsLogin ? '登录后继续预订' : order.label} />
    </>
  );
}
