import { apiClient } from '#core/api/apiClient.ts';
import { dataOf } from '#core/api/dataOf.ts';
import { isRecord, textOf } from '#core/serverValues.ts';
import type { ListingIntakeForm } from '#supplier/listings/form/listingForm.ts';
import { normalizeAfterSalesPolicy, normalizeLogisticsPolicy } from '#supplier/listings/form/policies.ts';

const FACTS = [
  'name',
  'description',
  'originProvinceName',
  'originCityName',
  'originTerritoryCode',
  'shippingOrigin',
] as const;

type Fact = (typeof FACTS)[number];

const REGION: readonly Fact[] = ['originProvinceName', 'originCityName', 'originTerritoryCode'];

export type CodeFacts = Partial<Pick<ListingIntakeForm, Fact>>;

/** What the platform's code library knows: `facts` fill gaps, `terms` replace what the form holds. */
export interface CommodityCodeMatch {
  facts: CodeFacts;
  terms: Partial<ListingIntakeForm>;
}

export const resolveCommodityCode = (commodityCode: string): Promise<CommodityCodeMatch | null> =>
  dataOf(apiClient.post('/supplier/products/resolve-code', { commodityCode }), (data) => {
    // An answer without data is handed on whole, as its own data.
    if (!isRecord(data) || 'success' in data) return null;
    const { sourceMode, logisticsPolicy, afterSalesPolicy } = data;
    return {
      facts: Object.fromEntries(FACTS.map((field) => [field, textOf(data[field])])),
      terms: {
        commodityCode: textOf(data.commodityCode) || commodityCode,
        ...(textOf(sourceMode) && { sourceMode: textOf(sourceMode) }),
        ...(isRecord(logisticsPolicy) && { logisticsPolicy: normalizeLogisticsPolicy(logisticsPolicy) }),
        ...(isRecord(afterSalesPolicy) && { afterSalesPolicy: normalizeAfterSalesPolicy(afterSalesPolicy) }),
      },
    };
  });

/** What the last code has filled in, and nobody has changed since, belongs to the product that was scanned then. */
export function withMatch(form: ListingIntakeForm, { facts, terms }: CommodityCodeMatch): ListingIntakeForm {
  const { filledByCode } = form;
  const isKept = (field: Fact) => form[field] !== '' && form[field] !== filledByCode?.[field];
  // The picker writes a region's names in its own way: they stay or go with their code.
  const isRegionKept = isKept('originTerritoryCode');
  const filled = FACTS.filter((field) => !(REGION.includes(field) ? isRegionKept : isKept(field)));
  const entries = filled.map((field) => [field, facts[field] ?? '']);
  return { ...form, ...Object.fromEntries(entries), ...terms, filledByCode: Object.fromEntries(entries) };
}
