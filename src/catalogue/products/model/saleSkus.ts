/*
 * Reads raw SKU records into a fixed shape and derives the price and stock wording from them.
 * normalizeSaleSkus is the way in: it numbers the entries, has readSaleSku fill each field, and
 * drops those without a name or a price above 0. The other functions choose a leading SKU, build
 * the "from" price and put the stock into words. The order in which SKUs were sent matters, since
 * the first available one leads.
 */
import { amountOf, formatMoney } from '#core/money.ts';
import { codeOf, isRecord, listOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import { collapseText } from '#core/texts.ts';

/** One thing that can be bought. Amounts are yuan. */
export interface SaleSku {
  id: string;
  name: string;
  label: string;
  /**
   * Falls back on the name, so it isn't empty for a SKU that passed normalizeSaleSkus.
   */
  spec: string;
  cutLabel: string;
  unitLabel: string;
  badge: string;
  note: string;
  /** Null: the stock isn't counted. */
  stockQuantity: number | null;
  batchDate: string;
  cutoffTime: string;
  dispatchAt: string;
  /** Its next batch can be reserved. */
  appointmentEnabled: boolean;
  retailPrice: number;
  /**
   * The same amount as retailPrice.
   */
  priceValue: number;
  baseRetailPrice: number;
  priceLabel: string;
  supplyPrice: number;
  /**
   * Empty when the supply price is 0 or wasn't sent.
   */
  supplyPriceLabel: string;
  /**
   * Read from the sent flags alone; stockQuantity plays no part in it.
   */
  available: boolean;
  /**
   * These three are set by buildProductLines and missing on loose SKUs.
   */
  productLineId?: string;
  productLineName?: string;
  productLineShortName?: string;
}

/**
 * What amountOf can't read is stripped to digits, dots and minus signs: "¥1,299" becomes 1299.
 * Text that still isn't a number gives 0, and negative amounts are raised to 0.
 */
export const parsePriceValue = (value: unknown): number =>
  Math.max(0, amountOf(value) ?? (Number(textOf(value).replace(/[^\d.-]/g, '')) || 0));

export const formatPriceLabel = (value: unknown): string => formatMoney(parsePriceValue(value));

function readSaleSku(raw: ServerRecord, position: number, defaultPrice: number): SaleSku {
  // The chain uses ||, so empty texts are passed over. A text of blanks is not: it wins, collapses
  // to nothing, and the entry is filtered out later.
  const name = collapseText(raw.name || raw.label || raw.spec || `规格 ${position}`);
  const stock = amountOf(raw.stockQuantity ?? raw.inventory);
  // Here ?? lets a sent 0 stand, so neither price nor the default replaces it and the SKU is
  // dropped for having no price.
  const retailPrice = parsePriceValue(raw.retailPrice ?? raw.price ?? defaultPrice);
  const supplyPrice = parsePriceValue(raw.supplyPrice);
  return {
    id: collapseText(raw.id) || `sku-${position}`,
    name,
    label: name,
    spec: collapseText(raw.spec) || name,
    cutLabel: collapseText(raw.cutLabel || raw.material),
    unitLabel: collapseText(raw.unitLabel || raw.unit),
    badge: collapseText(raw.badge || raw.role),
    note: collapseText(raw.note),
    stockQuantity: stock === null ? null : Math.max(0, Math.trunc(stock)),
    batchDate: collapseText(raw.batchDate),
    cutoffTime: collapseText(raw.cutoffTime),
    dispatchAt: collapseText(raw.dispatchAt),
    appointmentEnabled: raw.appointmentEnabled !== false,
    retailPrice,
    priceValue: retailPrice,
    baseRetailPrice: parsePriceValue(raw.baseRetailPrice ?? retailPrice),
    priceLabel: formatPriceLabel(retailPrice),
    supplyPrice,
    supplyPriceLabel: supplyPrice > 0 ? formatPriceLabel(supplyPrice) : '',
    available: raw.available !== false && codeOf(raw.availability) !== 'SOLD_OUT',
  };
}

/**
 * Positions start at 1 and are given before filtering, so dropping an entry doesn't shift the
 * made-up ids and names of those after it.
 */
export const normalizeSaleSkus = (raw: unknown, defaultPrice = 0): SaleSku[] =>
  listOf(raw)
    .flatMap((sku, index) => (isRecord(sku) ? readSaleSku(sku, index + 1, defaultPrice) : []))
    .filter(({ name, retailPrice }) => name && retailPrice > 0);

export const firstAvailable = (skus: readonly SaleSku[]) => skus.find(({ available }) => available);

/** The one that a page opens on. */
export const leadingSku = (skus: readonly SaleSku[]) => firstAvailable(skus) ?? skus[0];

/**
 * Kilograms and grams are tried first, then 斤 at 500 g. Without a match the weight is undefined
 * and the result NaN, which fails the caller's "> 0" test just as 0 does.
 */
function gramsOf(text: string): number {
  const [, weight, unit = ''] = /(\d+(?:\.\d+)?)\s*(kg|KG|千克|g|G|克)/.exec(text) ?? [];
  const grams = Number(weight) * (['kg', 'KG', '千克'].includes(unit) ? 1000 : 1);
  return grams > 0 ? grams : Number(/(\d+(?:\.\d+)?)\s*斤/.exec(text)?.[1]) * 500;
}

/** The price "from", with the weight that it buys: "318.00/2500g起". */
export function entryPriceLabel(price: number, sku?: Pick<SaleSku, 'spec' | 'name'>): string {
  const label = formatPriceLabel(price);
  if (!sku) return label;
  const grams = gramsOf(sku.spec || sku.name);
  return grams > 0 ? `${label}/${Math.round(grams)}g起` : `${label}起`;
}

const LOW_STOCK = 3;

/**
 * Flags come before the count: an explicit false or SOLD_OUT wins over any stock, and LOW_STOCK
 * over a large one. An uncounted stock is treated as endless, so it reads 有货.
 */
export function stockWord(sku: { available?: boolean; availability?: string; stockQuantity?: number | null }) {
  const availability = codeOf(sku.availability);
  if (sku.available === false || availability === 'SOLD_OUT') return '售罄';
  if (availability === 'LOW_STOCK') return '少量';
  const stock = sku.stockQuantity ?? Number.POSITIVE_INFINITY;
  if (stock <= 0) return '售罄';
  return stock <= LOW_STOCK ? '少量' : '有货';
}

export const isSoldOut = (sku: SaleSku) => stockWord(sku) === '售罄';
