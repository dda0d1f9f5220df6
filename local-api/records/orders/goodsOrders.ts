/*
 * Prices local goods through quoteSku, once for a line made from a request and once more when a
 * bag order is confirmed. What the request says about price is not read; product, sku, size and
 * quantity go in, and the holds and amounts come from the quote.
 */
import { type Fields, isFields, textOf } from '../../replies.ts';
import type { World } from '../../world.ts';
import { quoteSku } from '../listings/stock.ts';
import type { Person } from '../people/people.ts';
import type { Order, OrderLine } from './orders.ts';
import { addressOf, confirmOrder } from './placeOrder.ts';

/** The line that a request for local goods asks for, at the platform's own price. */
export function goodsLineOf(world: World, request: Fields): OrderLine {
  // A spec that isn't an object is read as an empty one.
  const spec = isFields(request.spec) ? request.spec : {};
  const { listing, line, sku, ...priced } = quoteSku(world, {
    productId: textOf(request, 'productId'),
    skuId: textOf(spec, 'skuId'),
    size: textOf(spec, 'size'),
    quantity: request.quantity,
  });
  return {
    ...priced,
    orderType: 'STANDARD_PRODUCT',
    sellerId: listing.supplierId,
    productId: listing.id,
    title: listing.name,
    spec: line ? `${line.name} · ${sku.name}` : sku.name,
    metadata: { skuId: sku.id, size: sku.name, storefrontHostUserId: textOf(request, 'storefrontHostUserId') || null },
  };
}

/** The bag holds neither stock nor a price: both count as they are now. */
export function confirmBagOrder(world: World, buyer: Person, order: Order, request: Fields): void {
  const { productId, quantity, metadata = {}, recipient = addressOf(buyer, '') } = order;
  const [skuId, size] = [textOf(metadata, 'skuId'), textOf(metadata, 'size')];
  const { holds, totalCents, sellerCents } = quoteSku(world, { productId, skuId, size, quantity });
  // Confirmation works on a copy, so if confirmOrder throws, the bag order keeps its old holds and
  // amounts. Only afterwards is the copy written back into the same order object.
  const confirmed = { ...order, holds, totalCents, sellerCents, recipient };
  confirmOrder(world, confirmed, buyer, request);
  Object.assign(order, confirmed);
}
