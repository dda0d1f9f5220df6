/*
 * Turns loosely typed server records into the version items used across the admission screens.
 * `readProductVersion` prefers what the preview snapshot holds for media, offers and sessions, and
 * falls back to the version's own fields. Absent values become empty strings, or null for the
 * price and the snapshot.
 */
import { type ProductSnapshot, readProductSnapshot } from '#catalogue/published/product/productSnapshot.ts';
import { isRecord, listOf, recordOf, recordsOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { asList, readAdmin } from '#hq/kit/requests.ts';

/** An empty price reads as 0; a missing one is none. */
function lowestPriceOf(offers: ServerRecord[]): number | null {
  // Null and undefined are turned into NaN first, because `Number(null)` would be 0 and pass for a
  // real price.
  const prices = offers.map(({ retailPrice }) => Number(retailPrice ?? Number.NaN)).filter(Number.isFinite);
  return prices.length > 0 ? Math.min(...prices) : null;
}

function earliestStartOf(sessions: ServerRecord[]): string {
  // Invalid dates must go before sorting, as a NaN comparison has no defined order. Starts are
  // compared as moments, since texts with different offsets would sort wrongly.
  const starts = sessions.map(({ startsAt }) => textOf(startsAt)).filter((start) => !Number.isNaN(Date.parse(start)));
  return starts.sort((a, b) => Date.parse(a) - Date.parse(b))[0] ?? '';
}

export function readProductVersion(sent: ServerRecord) {
  const preview = recordOf(sent.preview);
  const shown = recordOf(preview.snapshot);
  // `shown` can be read from even without a snapshot; null here is what tells that there is none,
  // and disables the preview.
  const snapshot: ProductSnapshot | null = isRecord(preview.snapshot) ? readProductSnapshot(shown) : null;
  // A request on the version itself takes precedence over the one in its preview.
  const request = recordOf(sent.lifecycleRequest ?? preview.lifecycleRequest);
  const media = recordsOf(shown.media ?? sent.media);
  // The status is put in capitals because the screens compare it with constants such as
  // PENDING_REVIEW. A version sent without a list of issues counts as fully qualified.
  return {
    id: textOf(sent.id),
    productId: textOf(sent.productId),
    title: textOf(sent.title),
    subtitle: textOf(sent.subtitle),
    status: textOf(sent.status).toUpperCase(),
    categoryCode: textOf(sent.categoryCode),
    versionNumber: textOf(sent.versionNumber),
    supplierName: textOf(recordOf(sent.operatorSupplier).companyName),
    firstPicture: textOf(recordsOf(sent.media)[0]?.url),
    cover: textOf((media.find(({ usageType }) => usageType === 'COVER') ?? media[0])?.url),
    lowestPrice: lowestPriceOf(recordsOf(shown.offers ?? sent.skus)),
    /** Also when it lies in the past. */
    earliestStart: earliestStartOf(recordsOf(shown.sessions ?? sent.sessions)),
    /** What it asks for, when its product was on sale before. */
    lifecycleAction: textOf(request.action),
    lifecycleReason: textOf(request.reason),
    qualificationsComplete: listOf(preview.qualificationIssues).length === 0,
    snapshot,
  };
}

/** One version of a supplier's product, as headquarters reviews it. */
export type ProductVersionReviewItem = ReturnType<typeof readProductVersion>;

export const loadProductVersions = (
  status: 'PENDING_REVIEW' | 'APPROVED' | 'PUBLISHED',
  signal?: AbortSignal,
): Promise<ProductVersionReviewItem[]> =>
  readAdmin('/admin/v2/product-versions/review-queue', asList(readProductVersion), { params: { status }, signal });
