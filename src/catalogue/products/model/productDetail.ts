/*
 * Turns a raw product record into the one detail object that its pages read. Texts and pictures
 * come from buildProductEditorial, lines and SKUs from saleDataOf, and buildProductDetail joins
 * them and fills what both leave open. Price, price labels and whether the product can be bought
 * all hang on a single leading SKU. Nothing here throws on a missing product: an empty record runs
 * through the same path and ends in default texts, a price of 0 and not purchasable.
 */
import { firstText, recordOf, recordsOf, textOf } from '#core/serverValues.ts';
import { collapseText, uniqueValues } from '#core/texts.ts';
import type { SpecLists } from './editorialOverlays.ts';
import type { Fact, LocalProduct } from './localProduct.ts';
import { UNNAMED_PRODUCT } from './productCard.ts';
import { buildProductEditorial } from './productEditorial.ts';
import { saleDataOf } from './productLines.ts';
import { entryPriceLabel, formatPriceLabel, leadingSku, type SaleSku } from './saleSkus.ts';
import { UNKNOWN_PLACE } from './territoryLabel.ts';

export const DEFAULT_SIZE = '默认规格';
export const DEFAULT_MATERIAL = '以商品说明为准';
export const BY_BATCH = '以实际批次为准';

const DEFAULT_DISCLOSURE = '基于实拍资料整理呈现，实物、规格与证明材料以实际批次为准。';

interface ProductReview {
  id: string;
  reviewerName: string;
  text: string;
}

/**
 * A row is dropped when its value is falsy or reads as empty text, so callers can write a
 * condition in place of a value: false simply removes the row.
 */
const known = (rows: [label: string, value: unknown][]): Fact[] =>
  rows.flatMap(([label, value]) => (value && textOf(value) ? [[label, textOf(value)] as const] : []));

/**
 * The seller's shop is named only when the supplier has no company name, so the two rows don't
 * appear together. An unknown place gives no row rather than the placeholder word.
 */
function originFacts(product: LocalProduct, territoryLabel: string): Fact[] {
  const { companyName } = recordOf(product.supplier);
  return known([
    ['产地', territoryLabel !== UNKNOWN_PLACE && territoryLabel],
    ['发货地', product.shippingOrigin],
    ['供应商', companyName],
    ['所属物产经营方', !companyName && recordOf(product.seller).shopName],
  ]);
}

/**
 * SKUs win over the written specs. With two SKUs, one cut "A" and one without a cut, material
 * becomes "A" and BY_BATCH; equal cuts are listed once.
 */
function specsOf(saleSkus: SaleSku[], ownSpecs?: SpecLists): SpecLists & { saleSkus?: SaleSku[] } {
  if (saleSkus.length === 0) return ownSpecs ?? { size: [DEFAULT_SIZE], material: [DEFAULT_MATERIAL] };
  return {
    size: saleSkus.map(({ name }) => name),
    material: uniqueValues(saleSkus.map(({ cutLabel }) => cutLabel || BY_BATCH)),
    saleSkus,
  };
}

/**
 * The position in the list serves as id for a review sent without one.
 */
function readReview(sent: unknown, index: number): ProductReview {
  const { id, reviewerName, content, text, comment } = recordOf(sent);
  return {
    id: firstText(id) ?? String(index),
    reviewerName: textOf(reviewerName),
    text: firstText(content, text, comment) ?? '',
  };
}

/** From what holds a `product`: the server's answer, or what another page handed over. */
export function buildProductDetail(payload: { product?: LocalProduct | null } | null | undefined, routeId = '') {
  const product = recordOf(payload?.product);
  const { displayTitle, listLead, ...editorial } = buildProductEditorial(product);
  const sale = saleDataOf(product);
  const leadSku = leadingSku(sale.saleSkus);
  const priceValue = leadSku?.retailPrice ?? 0;
  // Order matters: the keys below replace those of the same name from the two spreads, such as
  // proofFacts, specs and disclosure.
  return {
    ...editorial,
    ...sale,
    id: firstText(product.id) ?? routeId,
    sellerId: firstText(recordOf(product.seller).id),
    title: displayTitle || UNNAMED_PRODUCT,
    subtitle: listLead,
    priceValue,
    priceLabel: formatPriceLabel(priceValue),
    entryPriceLabel: entryPriceLabel(priceValue, leadSku),
    isPurchasable: leadSku ? leadSku.available : Number(product.inventory) > 0,
    behindCardLabel: editorial.brandPartyLabel,
    behindSubject: editorial.brandPartyName,
    proofFacts: editorial.proofFacts?.length ? editorial.proofFacts : originFacts(product, editorial.territoryLabel),
    policies: known([
      ['服务说明', product.servicePolicy],
      ['配送说明', product.logisticsPolicy],
      ['售后说明', product.afterSalesPolicy],
    ]),
    specs: specsOf(sale.saleSkus, editorial.specs),
    disclosure: editorial.disclosure || collapseText(recordOf(product.aiPresentation).disclosure) || DEFAULT_DISCLOSURE,
    reviews: recordsOf(product.reviews).map(readReview),
    product,
  };
}

export type LocalProductDetail = ReturnType<typeof buildProductDetail>;
