import { isSameContent, overlaid } from '#supplier/listings/form/formValues.ts';
import type { KindTemplate } from '#supplier/listings/form/kindTemplate.ts';

export interface TravelRouteTemplate {
  name?: string;
}

export interface ListingItineraryDay {
  id: string;
}

export const createTravelRouteTemplate = (): TravelRouteTemplate => ({});

export const TRAVEL_TEMPLATE: KindTemplate<TravelRouteTemplate> = {
  create: createTravelRouteTemplate,
  read: (product) => overlaid(createTravelRouteTemplate(), product.intakeTemplate),
  project: (template) => ({ sourceMode: 'NONSTANDARD_MANUAL', name: template.name ?? '' }),
  hasContent: (template) => !isSameContent(template, createTravelRouteTemplate()),
  titleOf: (template) => template.name ?? '',
};
