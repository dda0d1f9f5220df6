import type { LocalProduct } from '#catalogue/products/model/localProduct.ts';
import { clampQuantity } from '#catalogue/products/model/quantity.ts';
import { amountOf } from '#core/money.ts';
import { isRecord, listOf, recordOf } from '#core/serverValues.ts';
import { cleanText, firstCleanText, uniqueValues } from '#core/texts.ts';
import { type Order, readOrder } from '#records/order/order.ts';
import type { OrderSpec } from './checkout.ts';

/** What a product page, a shop card or the bag tells the checkout. */
export interface CheckoutHandoffState {
  /** Shown until the product was read again. */
  product: LocalProduct | null;
  productId: string;
  sellerId: string;
  storefrontHostUserId: string;
  spec: OrderSpec;
  /** What the buyer was shown for that specification. */
  shownPrice: number | null;
  specOptions: Record<'size' | 'material', string[]>;
  quantity: number;
  cartItems: Order[];
  /** The order that this entry of the history has led to already. */
  checkoutOrderId: string;
}

export function readCheckoutHandoff(state: unknown): CheckoutHandoffState {
  const handed = recordOf(state);
  const spec = recordOf(handed.spec);
  const product = isRecord(handed.product) ? handed.product : null;
  function optionsOf(name: 'size' | 'material') {
    const offered = recordOf(handed.specOptions)[name];
    return uniqueValues((Array.isArray(offered) ? offered : [spec[name]]).map(cleanText));
  }
  return {
    product,
    productId: firstCleanText(handed.productId, product?.id),
    sellerId: cleanText(handed.sellerId),
    storefrontHostUserId: cleanText(handed.storefrontHostUserId),
    spec: {
      skuId: cleanText(spec.skuId),
      size: cleanText(spec.size),
      material: cleanText(spec.material),
      productLineId: cleanText(spec.productLineId),
      productLineName: cleanText(spec.productLineName),
      skuPrice: amountOf(spec.skuPrice) ?? 0,
      skuPriceLabel: cleanText(spec.skuPriceLabel),
    },
    shownPrice: amountOf(spec.skuPrice),
    specOptions: { size: optionsOf('size'), material: optionsOf('material') },
    quantity: clampQuantity(handed.quantity),
    cartItems: listOf(handed.cartItems).map(readOrder),
    checkoutOrderId: cleanText(handed.checkoutOrderId),
  };
}
