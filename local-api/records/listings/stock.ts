import { invalid, Refusal } from '../../replies.ts';
import { part, type World } from '../../world.ts';
import { type GoodsListing, isGoods, isInStock, listingsOf, requirePublicGoods, type Sku, skusOf } from './listings.ts';

const MOST_PIECES = 99;

interface Wish {
  productId: string;
  skuId?: string;
  /** The SKU's name, which counts only without an id. */
  size?: string;
  quantity: unknown;
}

function requireSku(listing: GoodsListing, skuId = '', size = ''): Sku {
  const sku = skusOf(listing).find(({ id, name }) => (skuId ? id === skuId : name === size));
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
  if (!isInStock(sku)) throw new Refusal(409, 'OUT_OF_STOCK', '该规格已售罄');
  if (sku.stockQuantity !== null && quantity > sku.stockQuantity) {
    throw new Refusal(409, 'OUT_OF_STOCK', `库存不足，该规格仅剩 ${sku.stockQuantity} 件`);
  }
  const line = listing.productLines.find(({ saleSkus }) => saleSkus.includes(sku));
  return {
    listing,
    line,
    sku,
    quantity,
    cover: line?.heroImage || listing.mediaUrls[0] || '',
    totalCents: sku.priceCents * quantity,
  };
}

/** Below 0 when an order takes pieces, above when it gives them back. */
export function changeStock(world: World, productId: string, skuId: string, pieces: number): void {
  const listing = listingsOf(world).get(productId);
  const sku = listing && isGoods(listing) ? skusOf(listing).find(({ id }) => id === skuId) : undefined;
  if (sku && sku.stockQuantity !== null) sku.stockQuantity = Math.max(0, sku.stockQuantity + pieces);
}

/** Who wants to hear of the next batch. Nothing is held for them. */
export const reservationsOf = part(() => [] as { userId: string; productId: string; skuId: string }[]);

export function reserveNextBatch(world: World, userId: string, productId: string, skuId: string): void {
  const sku = requireSku(requirePublicGoods(world, productId), skuId);
  if (!sku.appointmentEnabled) throw new Refusal(409, 'APPOINTMENT_CLOSED', '该规格暂不接受预约');
  const reservations = reservationsOf(world);
  const isKnown = reservations.some(
    (known) => known.userId === userId && known.productId === productId && known.skuId === skuId,
  );
  if (!isKnown) reservations.push({ userId, productId, skuId });
}
