/*
 * Works out how many pieces of a SKU can still be sold, and prices a purchase against that number.
 * A SKU's recorded stock includes the pieces that orders hold, so what is left is the stock minus
 * the held count, looked up under one key per product and SKU. quoteSku returns its holds under
 * that same key. The two shifting functions convert whole sets of SKU rows between the record's
 * count and the supplier's.
 */
import { amountOf } from '#core/money.ts';
import { collapseText } from '#core/texts.ts';
import type { ListingIntakeForm } from '#supplier/listings/form/listingForm.ts';
import type { ListingSku } from '#supplier/listings/form/saleSkus.ts';
import { invalid, Refusal } from '../../replies.ts';
import { part, type World } from '../../world.ts';
import { heldCount } from '../orders/orders.ts';
import { type GoodsListing, requirePublicGoods, type Sku, skusOf } from './listings.ts';

const MOST_PIECES = 99;

/** Under this key an order holds pieces of a SKU. */
const stockKeyOf = (productId: string, skuId: string) => `sku:${productId}:${skuId}`;

/** Null where the stock isn't counted. */
export function stockLeft(world: World, productId: string, { id, stockQuantity }: Sku): number | null {
  // Null and 0 mean different things to callers: null sets no limit, 0 is sold out. Held pieces
  // may exceed a stock that was lowered later, so 5 in stock with 7 held gives 0, not -2.
  return stockQuantity === null ? null : Math.max(0, stockQuantity - heldCount(world, stockKeyOf(productId, id)));
}

export type SkuRows = Partial<Pick<ListingIntakeForm, 'saleSkus' | 'productLines'>>;

const shiftingStocks =
  (sign: 1 | -1) =>
  <Rows extends SkuRows>(world: World, productId: string, rows: Rows): Rows => {
    function shifted(sku: ListingSku): ListingSku {
      const stock = amountOf(sku.stockQuantity);
      const held = heldCount(world, stockKeyOf(productId, sku.id));
      // With 3 pieces held, a recorded "10" becomes "7" for the supplier, and a typed "7" becomes
      // "10" for the record. Uncounted stock stays as it is, since a number there would start to
      // limit sales.
      return stock === null || held === 0 ? sku : { ...sku, stockQuantity: String(Math.max(0, stock + sign * held)) };
    }
    const saleSkus = rows.saleSkus?.map(shifted);
    const productLines = rows.productLines?.map((line) => ({ ...line, saleSkus: line.saleSkus.map(shifted) }));
    return { ...rows, saleSkus, productLines };
  };

// A supplier reads and types what is left to sell; the record also counts what orders hold.
export const withHeldStock = shiftingStocks(1);
export const withoutHeldStock = shiftingStocks(-1);

interface Wish {
  productId: string;
  skuId?: string;
  /** The SKU's name, as the buyer read it. */
  size?: string;
  /**
   * Unknown because it is checked at run time: quoteSku takes only a whole number from 1 to 99, so
   * the string "2" is refused.
   */
  quantity: unknown;
}

function requireSku(listing: GoodsListing, skuId = '', size = ''): Sku {
  const sku = skusOf(listing).find(({ id, name }) => {
    const isNamedSo = collapseText(name) === collapseText(size);
    // An id decides alone unless a size came with it; then the name must match too, so a SKU
    // renamed since the buyer read it is refused. Without an id, the name alone decides.
    return skuId ? id === skuId && (isNamedSo || !size) : isNamedSo;
  });
  if (!sku) throw new Refusal(409, 'SKU_UNAVAILABLE', '所选规格已不可用，请重新选择');
  return sku;
}

/** What a wish costs now. It is refused when it can't be met; nothing is changed. */
export function quoteSku(world: World, { productId, skuId, size, quantity }: Wish) {
  const listing = requirePublicGoods(world, productId);
  const sku = requireSku(listing, skuId, size);
  if (typeof quantity !== 'number' || !Number.isInteger(quantity) || quantity < 1 || quantity > MOST_PIECES) {
    throw invalid('quantity', '购买数量不正确');
  }
  const left = stockLeft(world, productId, sku);
  if (left === 0) throw new Refusal(409, 'OUT_OF_STOCK', '该规格已售罄');
  if (left !== null && quantity > left) {
    throw new Refusal(409, 'OUT_OF_STOCK', `库存不足，该规格仅剩 ${left} 件`);
  }
  // Compares by object identity, so a copy of the SKU wouldn't be found. Without a line, the cover
  // falls back to the listing's first picture.
  const line = listing.productLines.find(({ saleSkus }) => saleSkus.includes(sku));
  // The seller's share per piece is capped at the selling price. With a supply price of 900 cents,
  // a price of 800 and 2 pieces, it is 1600, not 1800. A share of 0 is given as undefined.
  return {
    listing,
    line,
    sku,
    quantity,
    cover: line?.heroImage || listing.mediaUrls[0] || '',
    holds: { [stockKeyOf(productId, sku.id)]: quantity },
    totalCents: sku.priceCents * quantity,
    sellerCents: Math.min(sku.supplyCents, sku.priceCents) * quantity || undefined,
  };
}

/** Who wants to hear of the next batch. Nothing is held for them. */
const reservationsOf = part(() => [] as { userId: string; productId: string; skuId: string }[]);

export function reserveNextBatch(world: World, userId: string, productId: string, skuId: string): void {
  const sku = requireSku(requirePublicGoods(world, productId), skuId);
  if (!sku.appointmentEnabled) throw new Refusal(409, 'APPOINTMENT_CLOSED', '该规格暂不接受预约');
  const reservations = reservationsOf(world);
  // Asking twice leaves a single entry, so a repeated request does no harm and raises no error.
  const isKnown = reservations.some(
    (known) => known.userId === userId && known.productId === productId && known.skuId === skuId,
  );
  if (!isKnown) reservations.push({ userId, productId, skuId });
}
