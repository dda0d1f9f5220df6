/*
 * Loads the supplier's listings and posts the steps that a stored one can take. readListingProduct
 * turns an answer of unknown shape into a ListingProduct, looking for some values in several
 * places, as listings hold them on the product, in its template or in its curation payload. The
 * form and template readers build on that result instead of the raw answer.
 */
import { address } from '#core/address.ts';
import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { amountOf } from '#core/money.ts';
import { codeOf, firstText, isRecord, listOf, recordOf, requireList, textOf } from '#core/serverValues.ts';

const textsOf = (value: unknown) => listOf(value).map(textOf);

/**
 * Leaves out empty entries: ['a', '', null] counts as 1.
 */
const filledCount = (value: unknown) => listOf(value).filter(Boolean).length;

export function readListingProduct(sent: unknown) {
  const product = recordOf(sent);
  const curation = recordOf(product.curationPayload);
  // Both are kept apart, because the fields below choose between them in different ways: the kind
  // asks one after the other, while intakeTemplate takes one of them whole.
  const [ownTemplate, curatedTemplate] = [recordOf(product.intakeTemplate), recordOf(curation.intakeTemplate)];
  const habitat = recordOf(product.habitat);
  const notes = recordOf(curation.evidenceNotes);
  const evidence = recordOf(curation.evidenceSummary);
  const style = recordOf(curation.styleProfile);
  // The fallback applies only where the curation has null or nothing; an empty record there is
  // used as it is.
  const archiveRequest = recordOf(curation.supplierArchiveRequest ?? product.supplierArchiveRequest);
  // An empty text means that none of the three states a kind; impliedKind then offers the weaker
  // hints.
  const statedKind = firstText(product.supplierListingKind, product.productKind, ownTemplate.productKind) ?? '';
  // Serves the count in `review` alone. An empty rawMediaUrls list counts as 0, while a value that
  // is no list makes way for mediaUrls.
  const rawMedia = Array.isArray(product.rawMediaUrls) ? product.rawMediaUrls : product.mediaUrls;

  // basePriceValue goes through firstText, not textOf, so that a missing price stays apart from a
  // text and the stay's reader can fall back with ??. intakeTemplate tests the raw value, since
  // ownTemplate is an object even when nothing was sent. The counts in `review` prefer the
  // curation's evidence, and count the media lists only where it gives no number.
  return {
    id: textOf(product.id),
    name: textOf(product.name),
    description: textOf(product.description),
    /** As it was sent. */
    status: textOf(product.status),
    isStay: codeOf(product.resourceType) === 'HABITAT',
    isRoute: codeOf(product.resourceType) === 'TRAVEL_ROUTE',
    statedKind,
    /** What tells the kind of an older listing that states none. */
    impliedKind:
      firstText(
        curatedTemplate.productKind,
        ownTemplate.productCategory,
        curatedTemplate.productCategory,
        product.productType,
      ) ?? '',
    sourceMode: textOf(product.sourceMode),
    commodityCode: textOf(product.commodityCode),
    mediaUrls: textsOf(product.mediaUrls),
    rawMediaUrls: textsOf(product.rawMediaUrls),
    proofMediaUrls: textsOf(product.proofMediaUrls),
    rawMediaNote: textOf(product.rawMediaNote),
    proofMediaNote: textOf(product.proofMediaNote),
    evidenceNotes: { rawText: textOf(notes.rawText), proofText: textOf(notes.proofText) },
    originProvinceName: textOf(product.originProvinceName),
    originCityName: textOf(product.originCityName),
    originTerritoryCode: textOf(product.originTerritoryCode),
    shippingOrigin: textOf(product.shippingOrigin),
    supplyPrice: textOf(product.supplyPrice),
    retailPrice: textOf(product.retailPrice),
    inventory: textOf(product.inventory),

    // These travel back with whatever they hold, so the form reads them.
    servicePolicyProfile: recordOf(product.servicePolicyProfile),
    logisticsPolicyProfile: recordOf(product.logisticsPolicyProfile),
    afterSalesPolicyProfile: recordOf(product.afterSalesPolicyProfile),
    /** Of a route or a stay this is its template itself. */
    intakeTemplate: isRecord(product.intakeTemplate) ? ownTemplate : curatedTemplate,
    habitat: {
      name: textOf(habitat.name),
      summary: textOf(habitat.summary),
      basePriceValue: firstText(habitat.basePriceValue),
      coverImage: textOf(habitat.coverImage),
    },

    review: {
      statusLabel: firstText(product.curationStatusLabel, habitat.commerceStatusLabel),
      note: textOf(product.reviewNote),
      rawCount: amountOf(evidence.rawCount) ?? filledCount(rawMedia),
      proofCount: amountOf(evidence.proofCount) ?? filledCount(product.proofMediaUrls),
      styleFamily: textOf(style.styleFamily),
      totem: textOf(style.totem),
      issues: textsOf(recordOf(curation.truthGuard).issues),
      isArchivePending: codeOf(archiveRequest.status) === 'PENDING',
    },
  };
}

/** A listing as its supplier has stored it. */
export type ListingProduct = ReturnType<typeof readListingProduct>;

/**
 * Also called just before a write, when laidOverStored needs what is stored by then; it passes no
 * signal, so that load isn't aborted from there.
 */
export const loadListingProducts = (signal?: AbortSignal): Promise<ListingProduct[]> =>
  dataOf(apiClient.get('/supplier/products', { signal }), (data) => requireList(data).map(readListingProduct));

/**
 * These are segments of the address that sendLifecycleStep posts to, so renaming one changes the
 * request.
 */
export type LifecycleStep = 'deactivate' | 'withdraw-review' | 'archive-request';

export const sendLifecycleStep = (id: string, step: LifecycleStep, note: string) =>
  apiClient.post(address`/supplier/products/${id}/${step}`, { note });
