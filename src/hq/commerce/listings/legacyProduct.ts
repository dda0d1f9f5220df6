/*
 * Reads goods and shows of the older listing flow into one record for headquarters.
 * `readListingProduct` supplies the common part, and `readLegacyProduct` adds what the supplier
 * entered, taken from the intake template and the curation payload. The record also remembers the
 * list it came from, because a decision later rereads that same list to see whether the product
 * has changed. `isPerformanceReviewItem` then tells shows from goods.
 */
import { amountOf } from '#core/money.ts';
import {
  codeOf,
  firstText,
  isRecord,
  recordOf,
  recordsOf,
  type ServerRecord,
  textListOf,
  textOf,
} from '#core/serverValues.ts';
import { asList, readAdmin } from '#hq/kit/requests.ts';
import { readListingProduct } from '#supplier/listings/listingProduct.ts';

const readSubmission = (sent: ServerRecord) => ({
  mode: textOf(sent.mode),
  sourceProductName: textOf(sent.sourceProductName),
  changedFields: textListOf(sent.changedFields),
  note: textOf(sent.note),
});

export type SupplierSubmission = ReturnType<typeof readSubmission>;

/**
 * Takes two records because category and entity type stand on the intake itself, while the other
 * facts are nested in its `brandOriginFacts`.
 */
const readBrandFacts = (facts: ServerRecord, intake: ServerRecord) => ({
  category: textOf(intake.productCategory),
  entityType: textOf(intake.brandEntityType),
  location: textOf(facts.location),
  scale: textOf(facts.scale),
  conditions: textOf(facts.conditions),
  process: textOf(facts.process),
  publicNotes: textOf(facts.publicNotes),
  privateNotes: textOf(facts.privateNotes),
});

/** What buyers are to read and pay, and what the supplier asks to have checked. */
function readEnteredTexts(intake: ServerRecord): readonly (readonly [label: string, text: string])[] {
  // Sale units may be entered under a product line or directly on the intake. Both are collected,
  // those of the lines first, and units without a name are left out.
  const ofLines = recordsOf(intake.productLines).flatMap(({ saleSkus }) => recordsOf(saleSkus));
  const skus = [...ofLines, ...recordsOf(intake.saleSkus)].filter(({ name }) => textOf(name).trim());
  // A unit named 茶饼 200g with a retail price of 168 and no supply price reads "茶饼 200g ¥168（底价
  // ¥--）".
  const price = ({ name, retailPrice, supplyPrice }: ServerRecord) =>
    `${textOf(name)} ¥${textOf(retailPrice) || '--'}（底价 ¥${textOf(supplyPrice) || '--'}）`;
  return [
    ['规格 / 售价：', skus.map(price).join('；')],
    ['材质规格：', textOf(intake.coreSpec)],
    ['产地工艺：', textOf(intake.originCraftSummary)],
    ['注意事项：', textOf(intake.usageNotice)],
    ['补充核对：', textOf(intake.reviewFocusNote)],
  ];
}

/** `listedIn` names the list that it was read from. */
export function readLegacyProduct(sent: ServerRecord, listedIn: 'queue' | 'catalog' = 'queue') {
  // The fields below the spread replace those of the same name in `listing`. `status` is one of
  // them: upper-cased, so that 'active' and 'ACTIVE' compare alike.
  const listing = readListingProduct(sent);
  const curation = recordOf(sent.curationPayload);
  // The intake template may be sent on the product itself or inside the curation payload. For the
  // kind, the product's own statement is tried first, then the curated kind, then the two
  // categories.
  const [intake, curated] = [recordOf(sent.intakeTemplate), recordOf(curation.intakeTemplate)];
  // A template counts as soon as it is a record, even an empty one. One sent at the top level of
  // the product is shown on the card but is no proof that the product was entered as a show.
  const enteredShow = [intake.performanceTemplate, curated.performanceTemplate].find(isRecord);
  return {
    ...listing,
    listedIn,
    status: listing.status.toUpperCase(),
    isArchivePending: listing.review.isArchivePending,
    productKind: codeOf(
      firstText(listing.statedKind, curated.productKind, intake.productCategory, curated.productCategory),
    ),
    supplierName: textOf(recordOf(sent.supplier).companyName),
    images: textListOf(sent.images),
    brandMediaUrls: textListOf(sent.brandMediaUrls),
    price: textOf(sent.price),
    servicePolicy: textOf(sent.servicePolicy),
    logisticsPolicy: textOf(sent.logisticsPolicy),
    afterSalesPolicy: textOf(sent.afterSalesPolicy),
    showcaseCount: amountOf(sent.showcaseCount) ?? 0,
    updatedAt: textOf(sent.updatedAt),
    riskLevel: textOf(recordOf(curation.truthGuard).riskLevel),
    enteredTexts: readEnteredTexts(intake),
    brandFacts: isRecord(intake.brandOriginFacts) ? readBrandFacts(intake.brandOriginFacts, intake) : null,
    submission: isRecord(curation.supplierSubmission) ? readSubmission(curation.supplierSubmission) : null,
    wasEnteredAsShow: enteredShow !== undefined,
    /** As it was sent: only the card of a show reads it. */
    performanceTemplate: [sent.performanceTemplate, enteredShow].find(isRecord) ?? {},
  };
}

/** Goods or a show of the older listing flow, as headquarters sees them. */
export type LegacyProduct = ReturnType<typeof readLegacyProduct>;

/**
 * Either sign is enough: goods of kind FENGWU whose intake holds a performance template are
 * reviewed as a show.
 */
export const isPerformanceReviewItem = ({ productKind, wasEnteredAsShow }: LegacyProduct) =>
  productKind === 'PERFORMANCE' || wasEnteredAsShow;

/**
 * `listedIn` is bound together with the path, so that the mark on a product agrees with the list
 * it was loaded from.
 */
const loadProducts =
  (path: string, listedIn: LegacyProduct['listedIn']) =>
  (signal?: AbortSignal): Promise<LegacyProduct[]> =>
    readAdmin(
      path,
      asList((sent) => readLegacyProduct(sent, listedIn)),
      { signal },
    );

export const loadProductQueue = loadProducts('/admin/products/processing-queue', 'queue');

export const loadProductCatalog = loadProducts('/admin/products/catalog', 'catalog');
