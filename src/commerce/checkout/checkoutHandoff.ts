import type { LocalProduct } from '#catalogue/products/model/localProduct.ts';
import { clampQuantity } from '#catalogue/products/model/quantity.ts';
import { amountOf } from '#core/money.ts';
import { isRecord, listOf, recordOf, type ServerRecord } from '#core/serverValues.ts';
import { normalizeShippingAddress, type ShippingAddress } from '#core/session/addressBook.ts';
import { cleanText, firstCleanText, uniqueValues } from '#core/texts.ts';
import { type Order, readOrder } from '#records/order/order.ts';
import type { OrderSpec } from './checkout.ts';

/** What the buyer has made of it on the checkout itself. */
export interface CheckoutChoices {
  spec: OrderSpec;
  lineId: string;
  quantity: number;
  /** Whole, as a card that is stored without an id is known again by its words alone. */
  address: ShippingAddress | null;
  cartOrderId: string;
}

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
  /** They start as what was handed over, and stay in this entry of the history. */
  choices: CheckoutChoices;
  /** The order that this entry of the history has led to already. */
  checkoutOrderId: string;
}

const readSpec = (spec: ServerRecord): OrderSpec => ({
  skuId: cleanText(spec.skuId),
  size: cleanText(spec.size),
  material: cleanText(spec.material),
  productLineId: cleanText(spec.productLineId),
  productLineName: cleanText(spec.productLineName),
  skuPrice: amountOf(spec.skuPrice) ?? 0,
  skuPriceLabel: cleanText(spec.skuPriceLabel),
});

export function readCheckoutHandoff(state: unknown): CheckoutHandoffState {
  const handed = recordOf(state);
  const spec = recordOf(handed.spec);
  const product = isRecord(handed.product) ? handed.product : null;
  const cartItems = listOf(handed.cartItems).map(readOrder);
  const chosen = recordOf(handed.choices);
  function optionsOf(name: 'size' | 'material') {
    const offered = recordOf(handed.specOptions)[name];
    return uniqueValues((Array.isArray(offered) ? offered : [spec[name]]).map(cleanText));
  }
  return {
    product,
    productId: firstCleanText(handed.productId, product?.id),
    sellerId: cleanText(handed.sellerId),
    storefrontHostUserId: cleanText(handed.storefrontHostUserId),
    spec: readSpec(spec),
    shownPrice: amountOf(spec.skuPrice),
    specOptions: { size: optionsOf('size'), material: optionsOf('material') },
    quantity: clampQuantity(handed.quantity),
    cartItems,
    choices: {
      spec: readSpec(recordOf(chosen.spec ?? spec)),
      lineId: cleanText(chosen.lineId ?? spec.productLineId),
      quantity: clampQuantity(chosen.quantity ?? handed.quantity),
      address: normalizeShippingAddress(chosen.address, null, 0),
      cartOrderId: cleanText(chosen.cartOrderId ?? cartItems[0]?.id),
    },
    checkoutOrderId: cleanText(handed.checkoutOrderId),
  };
}
