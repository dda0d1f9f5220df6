/*
 * Reserves the next batch of a product and then notes the reservation in device storage. The
 * request is awaited first, so one that rejects throws before anything is written.
 */
import { sendFreshReservation } from '#catalogue/products/model/productApi.ts';
import type { LocalProductDetail } from '#catalogue/products/model/productDetail.ts';
import type { SaleSku } from '#catalogue/products/model/saleSkus.ts';
import { unlessRefused } from '#core/api/types.ts';
import { listOf } from '#core/serverValues.ts';
import { deviceStorage } from '#platform/storage.ts';

const STORAGE_KEY = 'ql:fresh-reservations';
const MOST_KEPT = 50;

/** The device remembers only what the platform has accepted. */
export async function reserveNextBatch({ id, title }: LocalProductDetail, sku?: SaleSku): Promise<void> {
  // Without a SKU the id is sent empty and the product's title stands in for the name.
  const wish = { skuId: sku?.id ?? '', skuName: sku?.name ?? title };
  unlessRefused(await sendFreshReservation(id, wish));
  const reservation = { productId: id, productTitle: title, ...wish, createdAt: new Date().toISOString() };
  // The newest comes first, so with 50 already kept the oldest drops out.
  deviceStorage.writeJson(
    STORAGE_KEY,
    [reservation, ...listOf(deviceStorage.readJson(STORAGE_KEY))].slice(0, MOST_KEPT),
  );
}
