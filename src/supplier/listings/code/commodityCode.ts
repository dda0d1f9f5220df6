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

/** What the platform's code library knows: `facts` fill gaps, `terms` replace what the form holds. */
export interface CommodityCodeMatch {
  facts: Partial<Pick<ListingIntakeForm, (typeof FACTS)[number]>>;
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

export const withMatch = (form: ListingIntakeForm, { facts, terms }: CommodityCodeMatch): ListingIntakeForm => ({
  ...form,
  ...Object.fromEntries(FACTS.map((field) => [field, form[field] || facts[field] || ''])),
  ...terms,
});
