/*
 * Reads the product of a direct purchase anew and finds the handed-over specification in it. The
 * result is compared with the price that the buyer was shown, and the purchase is ready only when
 * the SKU still exists, is in stock and its price is known to the buyer. Changes go out through
 * choose; only the confirmed price is kept here.
 */
import { useMemo, useState } from 'react';
import { loadProduct, peekProduct } from '#catalogue/products/model/productApi.ts';
import { type ProductLine, saleDataOf } from '#catalogue/products/model/productLines.ts';
import { isSoldOut, parsePriceValue, type SaleSku } from '#catalogue/products/model/saleSkus.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { toCents } from '#core/money.ts';
import { buildOrderSpec, openingSkuOf, skuOfSpec } from './checkout.ts';
import type { CheckoutChoices, CheckoutHandoffState } from './checkoutHandoff.ts';

export type ProductChoice = ReturnType<typeof useProductChoice>;

/** What stands between a direct purchase and its order, in the order in which it is told. */
type PriceCheck = 'unverified' | 'skuGone' | 'priceChanged' | 'checked';

/** The product as the server has it now, and what the buyer takes of it. */
export function useProductChoice(
  handed: CheckoutHandoffState,
  { spec, lineId, quantity }: CheckoutChoices,
  choose: (change: Partial<CheckoutChoices>) => void,
) {
  const { productId, sellerId, shownPrice } = handed;
  const reading = useServerData([productId, sellerId], () => loadProduct(productId, { sellerId }), {
    enabled: productId !== '',
  });
  // Read a moment ago, for the opened page or on the one before: the sum stands at once.
  const [peeked] = useState(() => (productId ? peekProduct(productId, { sellerId }) : undefined));
  // The peeked product stands in only while loading; the answer then replaces it.
  const read = reading.status === 'loading' ? peeked : reading.data;
  // After a failed reading not even the handed-over product is offered.
  const product = reading.status === 'failed' ? null : (read?.product ?? handed.product);
  const { productLines, saleSkus } = useMemo(() => saleDataOf(product ?? {}), [product]);

  const [confirmedPrice, setConfirmedPrice] = useState<number | null>(null);

  const line = productLines.find(({ id }) => id === lineId);
  const skus = line?.saleSkus ?? saleSkus;
  const sku = skuOfSpec(skus, spec);
  // A price of 0 in the specification counts as none and falls through to the product's own price.
  const unitPrice = sku?.priceValue ?? (spec.skuPrice || parsePriceValue(product?.price));

  function priceCheck(): PriceCheck {
    if (!read) return 'unverified';
    if (!sku) return 'skuGone';
    // Shown 68 and now 72 gives 'priceChanged' until confirmPrice stores 72; should it then become
    // 75, neither price matches and the buyer is asked again.
    const isKnown = [shownPrice, confirmedPrice].some((price) => toCents(price) === toCents(unitPrice));
    return isKnown ? 'checked' : 'priceChanged';
  }
  const check = priceCheck();

  // A confirmation holds for one SKU, so it is dropped here. A line without SKUs changes the line
  // alone and leaves the specification as it was.
  function chooseSku(chosen: SaleSku | undefined, inLine = line) {
    setConfirmedPrice(null);
    choose({ lineId: inLine?.id ?? lineId, ...(chosen && { spec: buildOrderSpec(chosen, inLine) }) });
  }

  return {
    product,
    failure: reading.status === 'failed' ? reading.message : '',
    reload: reading.reload,
    productLines,
    line,
    skus,
    sku,
    spec,
    quantity,
    unitPrice,
    check,
    isReady: check === 'checked' && sku !== undefined && !isSoldOut(sku),
    confirmPrice: () => setConfirmedPrice(unitPrice),
    chooseSku,
    chooseLine: (chosen: ProductLine) => chooseSku(openingSkuOf(chosen), chosen),
    chooseOption: (name: 'size' | 'material', text: string) => choose({ spec: { ...spec, [name]: text } }),
    setQuantity: (quantity: number) => choose({ quantity }),
  };
}
