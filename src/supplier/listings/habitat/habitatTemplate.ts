/*
 * Holds the form state of a stay: a blank template, a reader that fills it from a stored listing,
 * and a projection that copies it into the general listing form. HABITAT_TEMPLATE bundles these
 * for code that works with a template by kind. Edits go through updateHabitatTemplate, which
 * projects again after each change, so the template is the source and the general fields follow
 * from it.
 */
import { listOf, textOf } from '#core/serverValues.ts';
import { isSameContent, overlaid } from '#supplier/listings/form/formValues.ts';
import type { KindTemplate } from '#supplier/listings/form/kindTemplate.ts';
import type { ListingIntakeForm } from '#supplier/listings/form/listingForm.ts';
import type { ListingProduct } from '#supplier/listings/listingProduct.ts';

/**
 * A function rather than a shared constant, so each caller gets an object and arrays of its own.
 * HabitatListingTemplate is inferred from it, which is why the empty arrays carry a cast: without
 * it they wouldn't be typed as lists of texts.
 */
export const createHabitatTemplate = () => ({
  name: '',
  summary: '',
  // The stay's own region; the listing's origin stays the supplier's territory.
  provinceCode: '',
  provinceName: '',
  cityName: '',
  territoryCode: '',
  locationLabel: '',
  detailedAddress: '',
  navigationNote: '',
  spaceType: '',
  capacityLabel: '',
  roomCount: '',
  bedCount: '',
  areaLabel: '',
  floorLabel: '',
  basePrice: '',
  status: 'AVAILABLE',
  roomFacts: [] as string[],
  environmentFacts: [] as string[],
  arrivalNote: '',
  checkInTime: '',
  checkOutTime: '',
  realNameRules: '',
  minorRules: '',
  hostingBoundary: '',
  hostingStyle: '',
  guestFit: '',
  bookingNotice: '',
  parkingPolicy: '',
  mealPolicy: '',
  petPolicy: '',
  smokingPolicy: '',
  networkPolicy: '',
  accessibilityNote: '',
  taxAndFeeNotice: '',
  depositPolicy: '',
  invoicePolicy: '',
  cancellationPolicy: '',
  emergencyAndSafetyNotice: '',
  guestRegistrationCommitment: false,
  fireSafetyCommitment: false,
  facilitySafetyCommitment: false,
  privacyCommitment: false,
  foodSafetyCommitment: false,
  notes: '',
  coverImage: '',
});

export type HabitatListingTemplate = ReturnType<typeof createHabitatTemplate>;

/** The stay's own values go before those of the template, which may be older. */
function readHabitatTemplate({ intakeTemplate, habitat, ...product }: ListingProduct): HabitatListingTemplate {
  const stored = overlaid(createHabitatTemplate(), intakeTemplate);
  // For texts the first filled one wins. The price uses ?? instead and reads the raw
  // intakeTemplate: the blank template's basePrice is '', which isn't null, so going through
  // `stored` could end the chain before retailPrice.
  return {
    ...stored,
    name: habitat.name || stored.name || product.name,
    summary: habitat.summary || stored.summary || product.description,
    basePrice: textOf(habitat.basePriceValue ?? intakeTemplate.basePrice ?? product.retailPrice),
    coverImage: habitat.coverImage || stored.coverImage || product.mediaUrls[0] || '',
    roomFacts: listOf(stored.roomFacts).map(textOf),
    environmentFacts: listOf(stored.environmentFacts).map(textOf),
  };
}

/**
 * One base price serves as both supplyPrice and retailPrice, and the stock is fixed at one.
 * coreSpec joins filled parts only: spaceType '整栋' without a capacityLabel gives '整栋', with no '；'
 * after it.
 */
export const projectHabitatTemplate = (template: HabitatListingTemplate): Partial<ListingIntakeForm> => ({
  productKind: 'HABITAT',
  productCategory: 'HABITAT',
  sourceMode: 'NONSTANDARD_MANUAL',
  commodityCode: '',
  name: template.name,
  description: template.summary,
  shippingOrigin: template.locationLabel,
  supplyPrice: template.basePrice,
  retailPrice: template.basePrice,
  inventory: '1',
  coreSpec: [template.spaceType, template.capacityLabel].filter(Boolean).join('；'),
  originCraftSummary: template.environmentFacts.join('；'),
  usageNotice: template.bookingNotice,
  reviewFocusNote: template.notes,
  rawMediaUrls: template.coverImage ? [template.coverImage] : [],
  proofMediaUrls: [],
  habitatTemplate: template,
});

/**
 * The projected fields are spread last, so a name or price that was set on the form but not in the
 * template is overwritten by the next edit.
 */
export const updateHabitatTemplate =
  (edit: (template: HabitatListingTemplate) => HabitatListingTemplate) =>
  (form: ListingIntakeForm): ListingIntakeForm => ({ ...form, ...projectHabitatTemplate(edit(form.habitatTemplate)) });

export const HABITAT_TEMPLATE: KindTemplate<HabitatListingTemplate> = {
  create: createHabitatTemplate,
  read: readHabitatTemplate,
  project: projectHabitatTemplate,
  // Compared with a fresh blank, so that defaults such as status 'AVAILABLE' don't count as
  // content.
  hasContent: (template) => !isSameContent(template, createHabitatTemplate()),
  titleOf: (template) => template.name,
};
