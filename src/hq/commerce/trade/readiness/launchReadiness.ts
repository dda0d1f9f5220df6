/*
 * Turns the server's launch-readiness answer into the shapes that the page draws, and requests it.
 * `readLaunchReadiness` is the root: it hands the commerce part to `readCommerce`, which reads
 * totals and categories through `readCounts` and the products through `readProduct`. A flag holds
 * only if exactly `true` was sent, so "true", 1 or a missing member reads as not ready.
 */
import { countOf, isRecord, recordOf, recordsOf, type ServerRecord, textListOf, textOf } from '#core/serverValues.ts';
import { asRecordOrEmpty, readAdmin } from '#hq/kit/requests.ts';

/**
 * The types are derived from the readers, so a member added to or dropped from a reader changes
 * them, and what the components may use, by itself.
 */
export type LaunchReadiness = ReturnType<typeof readLaunchReadiness>;
export type LaunchCommerce = ReturnType<typeof readCommerce>;
export type ProductReadiness = ReturnType<typeof readProduct>;

const readCounts = (sent: ServerRecord) => ({
  publishedProductCount: countOf(sent.publishedProductCount),
  webCheckoutReadyProductCount: countOf(sent.webCheckoutReadyProductCount),
  sandboxAcceptedProductCount: countOf(sent.sandboxAcceptedProductCount),
  liveTwoPartyAcceptedProductCount: countOf(sent.liveTwoPartyAcceptedProductCount),
});

/**
 * Checkout readiness lies on the product itself, the two acceptance flags one level down in
 * `acceptance`. Of each blocker only the label is kept.
 */
const readProduct = (sent: ServerRecord) => ({
  productId: textOf(sent.productId),
  title: textOf(sent.title),
  categoryLabel: textOf(sent.categoryLabel),
  supplierName: textOf(sent.supplierName),
  purchasableSkuCount: countOf(sent.purchasableSkuCount),
  activeSkuCount: countOf(sent.activeSkuCount),
  productInventory: textOf(sent.productInventory),
  webCheckoutReady: sent.webCheckoutReady === true,
  sandboxAccepted: recordOf(sent.acceptance).sandboxAccepted === true,
  liveTwoPartyAccepted: recordOf(sent.acceptance).liveTwoPartyAccepted === true,
  blockers: textListOf(recordsOf(sent.blockers).map(({ label }) => label)),
});

function readCommerce(sent: ServerRecord) {
  const summary = recordOf(sent.summary);
  return {
    summary: {
      ...readCounts(summary),
      supplierAccountReadyCount: countOf(summary.supplierAccountReadyCount),
      supplierCount: countOf(summary.supplierCount),
    },
    categories: recordsOf(sent.categories).map((category) => ({
      categoryCode: textOf(category.categoryCode),
      label: textOf(category.label),
      ...readCounts(category),
    })),
    products: recordsOf(sent.products).map(readProduct),
  };
}

/**
 * A `detail` that is an object or array becomes indented JSON; other values go through `textOf`.
 * For the checks, `flatMap` drops the empty arrays: with `a` ready and `b` not, the result is
 * ['a']. A null `commerce` keeps "not sent" apart from counts of 0.
 */
const readLaunchReadiness = (sent: ServerRecord) => ({
  ready: sent.ready === true,
  blockingIssues: recordsOf(sent.blockingIssues).map(({ key, blocker, detail }) => ({
    key: textOf(key),
    blocker: textOf(blocker),
    detail: detail && typeof detail === 'object' ? JSON.stringify(detail, null, 2) : textOf(detail),
  })),
  /** Those that are ready, by name. */
  passedChecks: Object.entries(recordOf(sent.checks)).flatMap(([name, check]) =>
    recordOf(check).ready === true ? name : [],
  ),
  commerce: isRecord(sent.commerce) ? readCommerce(sent.commerce) : null,
});

/**
 * `readAdmin` spreads these options over its defaults, so passing only the signal leaves its
 * timeout and its skipping of the cache in force.
 */
export const loadLaunchReadiness = (signal: AbortSignal) =>
  readAdmin('/admin/commerce/launch-readiness', asRecordOrEmpty(readLaunchReadiness), {
    signal,
  });
