/*
 * Holds the pure rules between a product's detail and an order. A choice is a line id, a
 * specification and a quantity; defaultChoice proposes one, and chooseProductLine and chooseSku
 * make the next from the last. offerOf then checks the choice against what the detail sells now
 * and derives SKU, price and permissions from it. orderLineOf and checkoutHandoffOf shape that
 * offer for the bag and the checkout, so they should be given an offer made from the same detail.
 */
import type { StorySection } from '#catalogue/products/model/localProduct.ts';
import {
  BY_BATCH,
  DEFAULT_MATERIAL,
  DEFAULT_SIZE,
  type LocalProductDetail,
} from '#catalogue/products/model/productDetail.ts';
import type { ProductLine } from '#catalogue/products/model/productLines.ts';
import { isSoldOut, leadingSku, type SaleSku } from '#catalogue/products/model/saleSkus.ts';

/** The specification as an order names it. */
export interface ChosenSpec {
  skuId: string;
  size: string;
  material: string;
  productLineId: string;
  productLineName: string;
  unitLabel?: string;
  price?: number;
}

export interface ProductChoice {
  lineId: string;
  spec: ChosenSpec;
  quantity: number;
}

/** The key of what is kept of a product that is bought through a host's page, or through none. */
export const productKey = (id: string, host: string) => `brisel:product:${id}:${host}`;

/**
 * The first line with a lead SKU wins, else simply the first line; an empty list gives undefined.
 */
const leadingLine = (lines: readonly ProductLine[]) => lines.find(({ leadSku }) => leadSku) ?? lines[0];

export function defaultChoice({ productLines, saleSkus, specs }: LocalProductDetail): ProductChoice {
  const line = leadingLine(productLines);
  // The product's own SKUs count only when there is no line; a line with an empty SKU list does
  // not fall back to them.
  const sku = leadingSku(line?.saleSkus ?? saleSkus);
  return {
    lineId: line?.id ?? '',
    spec: {
      skuId: sku?.id ?? '',
      size: sku?.name || specs.size[0] || DEFAULT_SIZE,
      material: sku?.cutLabel || specs.material[0] || DEFAULT_MATERIAL,
      productLineId: line?.id ?? '',
      productLineName: line?.name ?? '',
    },
    quantity: 1,
  };
}

/**
 * Sets no unitLabel or price, so switching lines drops those of the SKU chosen before.
 */
export function specOf(sku: SaleSku | undefined, line: ProductLine | undefined): ChosenSpec {
  return {
    skuId: sku?.id ?? '',
    size: sku?.name ?? line?.name ?? '',
    material: sku?.cutLabel || sku?.spec || BY_BATCH,
    productLineId: line?.id ?? '',
    productLineName: line?.name ?? '',
  };
}

/**
 * The quantity survives a change of line, while chooseSku puts it back to 1: with 3 chosen,
 * another line keeps 3 and another SKU gives 1.
 */
export const chooseProductLine = ({ quantity }: ProductChoice, line: ProductLine): ProductChoice => ({
  lineId: line.id,
  spec: specOf(leadingSku(line.saleSkus), line),
  quantity,
});

export const chooseSku = ({ lineId, spec }: ProductChoice, sku: SaleSku): ProductChoice => ({
  lineId,
  spec: {
    ...spec,
    skuId: sku.id,
    size: sku.name,
    material: sku.cutLabel,
    unitLabel: sku.unitLabel,
    price: sku.priceValue,
  },
  quantity: 1,
});

/**
 * The line's own stories come before the product's; with neither, three are made from the
 * narratives and the first three raw images, an absent image becoming an empty address.
 */
function storiesOf(detail: LocalProductDetail, line: ProductLine | undefined): StorySection[] {
  if (line?.storySections.length) return line.storySections;
  if (detail.storySections.length) return detail.storySections;
  const [origin = '', craft = '', land = ''] = detail.rawImages;
  return [
    { id: 'origin', image: origin, text: detail.originNarrative, gallery: 'hero' },
    { id: 'craft', image: craft, text: detail.craftNarrative, gallery: 'hero' },
    { id: 'land', image: land, text: detail.landNarrative, gallery: 'land' },
  ];
}

/** What follows from a choice. One that is no longer on sale is replaced by none. */
export function offerOf(detail: LocalProductDetail, { lineId, spec, quantity }: ProductChoice) {
  const chosenLine = detail.productLines.find(({ id }) => id === lineId);
  const line = chosenLine ?? leadingLine(detail.productLines);
  const skus = line?.saleSkus ?? detail.saleSkus;
  // Two SKUs may share a name, and those of two lines an id.
  const isChosen = ({ id, name }: SaleSku) => name === spec.size && (!spec.skuId || id === spec.skuId);
  // If the chosen line is gone, the leading line is shown but none of its SKUs is taken as chosen,
  // even one of the same name. For a product without lines both sides are undefined, so the search
  // runs over the product's own SKUs.
  const sku = line === chosenLine ? skus.find(isChosen) : undefined;
  const { priceLabel, priceValue } = sku ?? detail;
  // With a SKU, buying needs a purchasable product and stock. Without one it is possible only if
  // there are no SKUs at all, so a choice that matches none of several cannot be bought. Reserving
  // needs a sold-out SKU, hence canPurchase and canReserve are not both true.
  return {
    line,
    skus,
    sku,
    quantity,
    priceLabel,
    spec: { ...spec, skuPrice: priceValue, skuPriceLabel: priceLabel },
    canPurchase: detail.isPurchasable && (sku ? !isSoldOut(sku) : skus.length === 0),
    canReserve: sku !== undefined && isSoldOut(sku) && sku.appointmentEnabled,
    stories: storiesOf(detail, line),
  };
}

export type ProductOffer = ReturnType<typeof offerOf>;

function specOptionsOf({ productLines, saleSkus, specs }: LocalProductDetail, sku: SaleSku | undefined) {
  // With lines the full lists go along; otherwise the options are narrowed to the chosen SKU, or
  // are the product's general specs when there is none.
  if (productLines.length > 0) return { productLines, saleSkus };
  return sku ? { size: [sku.name], material: [sku.cutLabel || sku.unitLabel || BY_BATCH], saleSkus: [sku] } : specs;
}

/** What the checkout and the bag are both told. */
export const orderLineOf = (detail: LocalProductDetail, { spec, quantity }: ProductOffer, host: string) => ({
  productId: detail.id,
  quantity,
  spec,
  sellerId: detail.sellerId,
  storefrontHostUserId: host,
});

export const checkoutHandoffOf = (detail: LocalProductDetail, offer: ProductOffer, host: string) => ({
  ...orderLineOf(detail, offer, host),
  product: { ...detail.product, price: offer.priceLabel, retailPrice: offer.spec.skuPrice },
  specOptions: specOptionsOf(detail, offer.sku),
  orderType: 'PRODUCT',
});
