import { isSameContent, overlaid } from '#supplier/listings/form/formValues.ts';
import type { KindTemplate } from '#supplier/listings/form/kindTemplate.ts';

export const createHabitatTemplate = () => ({ name: '' });

export type HabitatListingTemplate = ReturnType<typeof createHabitatTemplate>;

export const HABITAT_TEMPLATE: KindTemplate<HabitatListingTemplate> = {
  create: createHabitatTemplate,
  read: (product) => overlaid(createHabitatTemplate(), product.intakeTemplate),
  project: (template) => ({ sourceMode: 'NONSTANDARD_MANUAL', name: template.name }),
  hasContent: (template) => !isSameContent(template, createHabitatTemplate()),
  titleOf: (template) => template.name,
};
