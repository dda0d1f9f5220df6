/*
 * Works out what of a product is for sale, as product lines with SKUs of their own or as one loose
 * list of SKUs. The supplier's lines from the intake template are merged with the overlay's, then
 * normalized, and saleDataOf flattens their SKUs into one list. Loose SKUs are read only when no
 * line is left. One default price, taken from the product, reaches down to each SKU that was sent
 * without a price.
 */
import { isRecord, listOf, recordOf, type ServerRecord } from '#core/serverValues.ts';
import { collapseText } from '#core/texts.ts';
import { findEditorialOverlay, type SaleAvailability } from './editorialOverlays.ts';
import {
  imageAddress,
  intakeTemplateOf,
  type LocalProduct,
  normalizeStorySections,
  type StorySection,
} from './localProduct.ts';
import { firstAvailable, normalizeSaleSkus, parsePriceValue, type SaleSku } from './saleSkus.ts';

/** One kind within a family of products, with specifications of its own. */
export interface ProductLine {
  id: string;
  name: string;
  shortName: string;
  description: string;
  heroImage: string;
  storySections: StorySection[];
  saleSkus: SaleSku[];
  /**
   * The first available SKU, so it is missing when the line is sold out or has no SKUs.
   */
  leadSku?: SaleSku;
}

const idOf = (line: ServerRecord) => collapseText(line.id);
const nameOf = (line: ServerRecord) => collapseText(line.name || line.label || line.title);

function buildProductLines(raw: unknown, defaultPrice = 0): ProductLine[] {
  return listOf(raw)
    .map(recordOf)
    .flatMap((line, index) => {
      // Counted by the place in the merged list, before empty lines are dropped: if the first line
      // is dropped, the second is still "product-line-2".
      const id = idOf(line) || `product-line-${index + 1}`;
      const name = nameOf(line);
      const shortName = collapseText(line.shortName || line.tabLabel || name);
      // SKUs get the name as it was sent, which may be empty, and not the numbered "产品 2" that the
      // line itself shows.
      const saleSkus = normalizeSaleSkus(line.saleSkus || line.skus, defaultPrice).map((sku) => ({
        ...sku,
        productLineId: id,
        productLineName: name,
        productLineShortName: shortName,
      }));
      // A line needs a name or at least one SKU that survived normalizing; a bare id isn't enough.
      if (!name && saleSkus.length === 0) return [];
      const unnamed = `产品 ${index + 1}`;
      return {
        id,
        name: name || unnamed,
        shortName: shortName || unnamed,
        description: collapseText(line.description || line.summary),
        heroImage: imageAddress(line.heroImage || line.image),
        storySections: normalizeStorySections(line.storySections || line.detailSections),
        saleSkus,
        leadSku: firstAvailable(saleSkus),
      };
    });
}

/**
 * Either key will do, the id or the name. Two empty keys don't count as equal, otherwise all lines
 * without a name would be taken for the same one.
 */
const isSameLine = (one: ServerRecord, other: ServerRecord) =>
  [idOf, nameOf].some((keyOf) => keyOf(one) !== '' && keyOf(one) === keyOf(other));

function mergeOverlayLines(intakeLines: unknown, overlayLines: readonly ServerRecord[] = []): ServerRecord[] {
  const merged = listOf(intakeLines)
    .map(recordOf)
    .map((line) => {
      const overlay = overlayLines.find((other) => isSameLine(line, other));
      // Fields present in the overlay replace the supplier's, the id included. SKUs are the
      // exception: they are replaced only by a real array, and an empty array does empty them.
      return { ...line, ...overlay, saleSkus: Array.isArray(overlay?.saleSkus) ? overlay.saleSkus : line.saleSkus };
    });
  // The comparison runs against the merged lines, so an overlay that was laid over a line isn't
  // appended a second time. The rest come after the supplier's lines, in their own order.
  return [...merged, ...overlayLines.filter((overlay) => !merged.some((line) => isSameLine(line, overlay)))];
}

interface SaleData {
  productLines: ProductLine[];
  /** Those of all lines, where there are lines. */
  saleSkus: SaleSku[];
  saleAvailability?: SaleAvailability;
}

function readSaleAvailability(sent: unknown): SaleAvailability | undefined {
  if (!isRecord(sent)) return undefined;
  return Object.fromEntries(Object.entries(sent).map(([name, text]) => [name, collapseText(text)]));
}

/**
 * Once there are lines, the loose SKUs are ignored, even if none of the lines holds a SKU.
 */
export function saleDataOf(product: LocalProduct, overlay = findEditorialOverlay(product)): SaleData {
  const intake = intakeTemplateOf(product);
  // A price of 0 or an empty one gives way to retailPrice. If both are missing the default is 0,
  // and SKUs without a price are then dropped by normalizeSaleSkus.
  const defaultPrice = parsePriceValue(product.price || product.retailPrice);
  const productLines = buildProductLines(mergeOverlayLines(intake.productLines, overlay.productLines), defaultPrice);
  return {
    productLines,
    saleSkus: productLines.length
      ? productLines.flatMap((line) => line.saleSkus)
      : normalizeSaleSkus(overlay.saleSkus ?? intake.saleSkus, defaultPrice),
    saleAvailability: overlay.saleAvailability ?? readSaleAvailability(intake.saleAvailability),
  };
}
