/*
 * Flattens a normalized view into a storable record, writes it to the tab's storage under the
 * show's id and reads it back. normalizePerformance accepts the stored performanceItem and can
 * rebuild the view from it.
 */
import { isRecord, type ServerRecord } from '#core/serverValues.ts';
import { tabStorage } from '#platform/storage.ts';
import { type PerformanceView, performanceOwnerIdOf, publishedProductIdOf } from './performance.ts';

/** Carries a show to the pages that send no request: in the navigation state, and in this tab for a reload. */

const keyOf = (id: string) => `performance-snapshot:${id}`;

export function buildPerformanceSnapshot({ raw, featureItems, ...shown }: PerformanceView) {
  const { id, title, img, price } = shown;
  if (!id) return null;
  // Features shrink to their labels, since normalizePerformance reads experience.featureItems as
  // plain texts and derives the icons again.
  const performanceExperience = { ...shown, featureItems: featureItems.map(({ label }) => label) };
  // raw itself doesn't go into the snapshot, so the ids of the sale and the owner are lifted out
  // of it here.
  const publishedProductId = publishedProductIdOf(raw);
  const supplierId = performanceOwnerIdOf(raw);
  return {
    performanceItem: {
      id,
      productId: id,
      title,
      img,
      price,
      ...(publishedProductId && { publishedProductId }),
      ...(supplierId && { supplierId }),
      performanceExperience,
    },
    performanceExperience,
  };
}

type PerformanceSnapshot = NonNullable<ReturnType<typeof buildPerformanceSnapshot>>;

export function savePerformanceSnapshot(performance: PerformanceView): PerformanceSnapshot | null {
  const snapshot = buildPerformanceSnapshot(performance);
  if (snapshot) tabStorage.writeJson(keyOf(performance.id), snapshot);
  return snapshot;
}

export function readPerformanceSnapshot(id: string): ServerRecord | null {
  const stored = id ? tabStorage.readJson(keyOf(id)) : null;
  return isRecord(stored) ? stored : null;
}
