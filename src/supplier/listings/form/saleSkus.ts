/*
 * Reads stored SKUs and product lines into complete rows, and sums up a list of SKUs for a buyer's
 * card. Rows are cut to a maximum, filled from a blank row and then corrected where older field
 * names or empty values need it. The summary runs its input through the same reader first, so it
 * accepts raw records as well as form rows.
 */
import { amountOf } from '#core/money.ts';
import { firstText, listOf, recordOf, textOf } from '#core/serverValues.ts';
import { overlaid } from './formValues.ts';

/**
 * Rows beyond the sixth are dropped when a list is read.
 */
const MOST_SKUS = 6;
export const MOST_PRODUCT_LINES = 8;

export const createListingSku = (position: number) => ({
  id: `sale-sku-${position + 1}`,
  name: '',
  spec: '',
  cutLabel: '',
  unitLabel: '',
  /** Of fresh food: the anchor around which the day's price may move. */
  baseRetailPrice: '',
  retailPrice: '',
  supplyPrice: '',
  /** Empty: without limit. */
  stockQuantity: '',
  batchDate: '',
  cutoffTime: '',
  dispatchAt: '',
  appointmentEnabled: true,
  badge: '',
  note: '',
  availability: 'AVAILABLE',
});

/** Prices are yuan, as typed. */
export type ListingSku = ReturnType<typeof createListingSku>;

export const createListingProductLine = (position: number) => ({
  id: `product-line-${position + 1}`,
  name: '',
  shortName: '',
  description: '',
  heroImage: '',
  saleSkus: [createListingSku(0)],
});

export type ListingProductLine = ReturnType<typeof createListingProductLine>;

/** Three blank rows stand for none. */
const rowsOf = (list: unknown, most: number) =>
  (listOf(list).length > 0 ? listOf(list) : [{}, {}, {}]).slice(0, most).map(recordOf);

export const normalizeListingSkus = (list?: unknown): ListingSku[] =>
  rowsOf(list, MOST_SKUS).map((entry, position) => {
    const blank = createListingSku(position);
    // The members after the spread must stay after it, as they replace what the overlay read. With
    // ?? an empty price stays empty, and only null or a missing one tries the older name.
    return {
      ...overlaid(blank, entry),
      id: textOf(entry.id) || blank.id,
      baseRetailPrice: textOf(entry.baseRetailPrice ?? entry.retailPrice ?? entry.price),
      retailPrice: textOf(entry.retailPrice ?? entry.price),
      stockQuantity: textOf(entry.stockQuantity ?? entry.inventory),
      availability: textOf(entry.availability).toUpperCase() || (entry.available === false ? 'SOLD_OUT' : 'AVAILABLE'),
    };
  });

export const normalizeProductLines = (list?: unknown): ListingProductLine[] =>
  rowsOf(list, MOST_PRODUCT_LINES).map((entry, position) => {
    const blank = createListingProductLine(position);
    // A line without SKUs gets the blank line's single row, but one with an empty list gets three.
    return {
      ...overlaid(blank, entry),
      id: textOf(entry.id) || blank.id,
      shortName: firstText(entry.shortName, entry.tabLabel) ?? '',
      description: firstText(entry.description, entry.summary) ?? '',
      heroImage: firstText(entry.heroImage, entry.image) ?? '',
      saleSkus: normalizeListingSkus(entry.saleSkus ?? entry.skus ?? blank.saleSkus),
    };
  });

/**
 * An unreadable price becomes 0, which the summary treats as not priced.
 */
const priceOf = ({ retailPrice }: ListingSku) => amountOf(retailPrice) ?? 0;

const isTrialSku = ({ name, spec, badge, note }: ListingSku) =>
  /试吃|试用|体验|样品|小样|sample|trial/i.test([name, spec, badge, note].join(' '));

/**
 * An empty stock sells without limit; 0, a negative or an unreadable one doesn't.
 */
const isSellableSku = ({ availability, stockQuantity }: ListingSku) =>
  availability !== 'SOLD_OUT' && (stockQuantity === '' || (amountOf(stockQuantity) ?? 0) > 0);

const orElse = <T>(preferred: T[], others: T[]) => (preferred.length > 0 ? preferred : others);

/** What a buyer's card would say of these SKUs. A sample doesn't set the price while anything else can. */
export function freshSaleSummary(skus: unknown) {
  const priced = normalizeListingSkus(skus).filter((sku) => sku.name.trim() !== '' && priceOf(sku) > 0);
  const regular = priced.filter((sku) => !isTrialSku(sku));
  const pool = orElse(regular, priced);
  const sellable = pool.filter(isSellableSku);
  // Copied before sorting, as sort would reorder pool itself. If nothing is sellable, the cheapest
  // of the pool still leads.
  const leadSku = [...orElse(sellable, pool)].sort((one, other) => priceOf(one) - priceOf(other)).at(0);
  const leadPrice = leadSku ? priceOf(leadSku) : 0;
  const unitLabel = (leadSku?.spec || leadSku?.unitLabel || leadSku?.name || '').trim();
  // totalStock includes samples, and an unlimited stock adds 0 to it, so a total of 0 doesn't mean
  // sold out; availableCount covers only the pool that sets the price.
  return {
    leadSku,
    leadPrice,
    leadSupplyPrice: amountOf(leadSku?.supplyPrice) ?? 0,
    unitLabel,
    priceLabel: leadSku ? `¥${leadPrice}${unitLabel && `/${unitLabel}`}起` : '待填写',
    totalStock: priced
      .filter(({ availability }) => availability !== 'SOLD_OUT')
      .reduce((sum, { stockQuantity }) => sum + Math.max(0, amountOf(stockQuantity) ?? 0), 0),
    availableCount: sellable.length,
    skuCount: priced.length,
  };
}
