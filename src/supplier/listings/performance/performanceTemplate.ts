import { performanceTemplate as builtInShow } from '#catalogue/performances/record/builtInShow.ts';
import { overlaid } from '#supplier/listings/form/formValues.ts';
import type { KindTemplate } from '#supplier/listings/form/kindTemplate.ts';
import type { TerritoryFence } from '#supplier/listings/form/territoryFence.ts';

export interface PerformanceListingTemplate {
  productTitle: string;
  territoryCode?: string;
  provinceName?: string;
  cityName?: string;
  geoFenceLabel?: string;
}

export const createPerformanceTemplate = (): PerformanceListingTemplate => structuredClone(builtInShow);

/** A show takes place where its supplier's agreement says. */
export const stampPerformanceTerritory = (
  template: PerformanceListingTemplate,
  fence: TerritoryFence,
): PerformanceListingTemplate => ({
  ...template,
  territoryCode: fence.territoryCode || template.territoryCode || '',
  provinceName: fence.provinceName || template.provinceName || '',
  cityName: fence.cityName || template.cityName || '',
  geoFenceLabel: fence.label,
});

export const PERFORMANCE_TEMPLATE: KindTemplate<PerformanceListingTemplate> = {
  create: createPerformanceTemplate,
  read: (product) => overlaid({ productTitle: '' }, product.intakeTemplate.performanceTemplate),
  project: (template) => ({ sourceMode: 'NONSTANDARD_MANUAL', name: template.productTitle }),
  hasContent: (template) => template.productTitle !== builtInShow.productTitle,
  titleOf: ({ productTitle }) => (productTitle === builtInShow.productTitle ? '' : productTitle),
};
