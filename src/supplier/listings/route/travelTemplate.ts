/*
 * Defines the travel route template: its blank form, how it is read from a stored listing, and how
 * it is projected onto the listing form. The template is the source, and the listing fields are
 * derived from it. Every edit passes through updateTravelTemplate, which applies it to the
 * template in the given form and projects the result again, so the two stay in step.
 */
import { firstText, listOf, textOf } from '#core/serverValues.ts';
import { PROOF_EVIDENCE_SLOTS, RAW_EVIDENCE_SLOTS } from '#supplier/listings/evidence/slots.ts';
import { isSameContent, overlaid, padSlots, replacedAt } from '#supplier/listings/form/formValues.ts';
import type { FormChange, KindTemplate } from '#supplier/listings/form/kindTemplate.ts';
import type { ListingIntakeForm } from '#supplier/listings/form/listingForm.ts';
import type { ListingProduct } from '#supplier/listings/listingProduct.ts';
import { dayCountOf, normalizeTravelDayPlan, resizeDayPlans, type TravelTemplateDayPlan } from './dayPlans.ts';
import { buildListingItinerary, collectTravelImages } from './itinerary.ts';

/**
 * Has to agree with the number of rows in TRAVEL_MEDIA_SLOTS, as each row edits the picture at its
 * own index.
 */
const PICTURE_SLOTS = 6;
const MOST_HIGHLIGHTS = 5;

const createPackage = (id: string, code: string, name: string, displayTier: string, isPrimaryDisplay = false) => ({
  id,
  code,
  name,
  displayTier,
  retailPrice: '',
  supplyPrice: '',
  isPrimaryDisplay,
  capacityLabel: '',
  rule: '',
  serviceScope: '',
  feeDetails: '',
  noticeDetails: '',
  bookingPolicy: '',
});

export type TravelTemplatePackage = ReturnType<typeof createPackage>;

const normalizeTravelMedia = (list: unknown) => padSlots(list, PICTURE_SLOTS);

/**
 * Builds new arrays and objects on each call, so two templates share none. These values also
 * define what counts as untouched: hasContent compares against them.
 */
const defaults = () => ({
  days: '2',
  nights: '1',
  inventory: '12',
  departureWindow: '',
  headline: '',
  audience: '',
  highlights: ['', '', ''],
  visualDirection: '',
  servicePromise: '',
  bookingNotice: '',
  shoppingArrangement: '',
  optionalPaidItems: '',
  contractBasis: '',
  safetyNotice: '',
  complaintChannel: '',
  reviewFocusNote: '',
  mediaUrls: normalizeTravelMedia([]),
  themeMeta: { themeCollectionLabel: '', regionLabel: '', scheduleLabel: '' },
  packages: [
    createPackage('package-custom', 'A', '定制行', 'CUSTOM', true),
    createPackage('package-free', 'B', '自由行', 'FREE'),
  ],
  /** There may be fewer than `days`, and more: lowering the count only hides a day. */
  dayPlans: [normalizeTravelDayPlan(0)],
});

/**
 * A blank template has neither name nor description. They come from typing or from a stored
 * listing.
 */
export type TravelRouteTemplate = ReturnType<typeof defaults> & { name?: string; description?: string };

export const createTravelRouteTemplate = (): TravelRouteTemplate => defaults();

/** What the template lacks it takes from the listing, which the first edit would otherwise wipe. */
function readTravelTemplate({ intakeTemplate: content, ...product }: ListingProduct): TravelRouteTemplate {
  const blank = defaults();
  // Nested values are overlaid again below, one by one, so that a stored package or theme that
  // lacks a key gets its blank value.
  const stored = overlaid(blank, content);
  // Read from the raw content, because it may be one text with line breaks as well as a list.
  const { highlights } = content;
  return {
    ...stored,
    name: firstText(content.name) ?? product.name,
    description: firstText(content.description) ?? product.description,
    inventory: textOf(content.inventory ?? (product.inventory || blank.inventory)),
    highlights: typeof highlights === 'string' ? highlights.split('\n') : stored.highlights.map(textOf),
    mediaUrls: normalizeTravelMedia(stored.mediaUrls),
    themeMeta: overlaid(blank.themeMeta, stored.themeMeta),
    packages: listOf(stored.packages).map((offer) => overlaid(createPackage('', '', '', ''), offer)),
    dayPlans: stored.dayPlans.map((plan, index) => normalizeTravelDayPlan(index, plan)),
  };
}

/**
 * Blank lines are dropped before the limit applies, so of six filled lines and one blank the first
 * five filled ones remain.
 */
export const normalizeHighlights = (lines: readonly string[]): string[] =>
  lines.flatMap((line) => line.trim() || []).slice(0, MOST_HIGHLIGHTS);

/**
 * The supplier's own description wins outright. Otherwise headline, highlights and audience each
 * give a line if filled, and the service promise serves when all three are empty.
 */
function describeRoute({ description, headline, highlights, audience, servicePromise }: TravelRouteTemplate): string {
  const lines = [headline, normalizeHighlights(highlights).join('；'), audience && `适合人群：${audience}`];
  return description || lines.filter(Boolean).join('\n') || servicePromise;
}

/**
 * Overwrites these form fields on every edit, so a value set directly on the form for one of them
 * lasts only until the next template edit. dayPlans gets just the days within the count, while
 * travelTemplate keeps the hidden ones too.
 */
export function projectTravelTemplate(template: TravelRouteTemplate): Partial<ListingIntakeForm> {
  const { packages, themeMeta } = template;
  // The first package marked primary sets the prices, or the first of all if none is marked.
  // Without packages both prices are empty.
  const primary = packages.find(({ isPrimaryDisplay }) => isPrimaryDisplay) ?? packages[0];
  const itinerary = buildListingItinerary(template);
  const images = collectTravelImages(template, itinerary);
  return {
    productKind: 'TRAVEL_ROUTE',
    productCategory: 'TRAVEL_ROUTE',
    sourceMode: 'NONSTANDARD_MANUAL',
    commodityCode: '',
    name: template.name || themeMeta.themeCollectionLabel,
    description: describeRoute(template),
    shippingOrigin: themeMeta.regionLabel,
    supplyPrice: primary?.supplyPrice ?? '',
    retailPrice: primary?.retailPrice ?? '',
    inventory: template.inventory,
    coreSpec: `${template.days || 1}天${template.nights || 0}晚`,
    originCraftSummary: template.servicePromise,
    usageNotice: template.bookingNotice,
    reviewFocusNote: template.reviewFocusNote,
    mediaUrls: images,
    originalMediaUrls: images,
    rawMediaUrls: images.slice(0, RAW_EVIDENCE_SLOTS.length),
    proofMediaUrls: images.slice(0, PROOF_EVIDENCE_SLOTS.length),
    dayPlans: itinerary,
    travelTemplate: template,
  };
}

type Edit<T> = (before: T) => T;

/**
 * Form fields that the projection does not name are carried over unchanged.
 */
export const updateTravelTemplate =
  (edit: Edit<TravelRouteTemplate>): FormChange =>
  (form) => ({ ...form, ...projectTravelTemplate(edit(form.travelTemplate)) });

export const updateTravelPackage = (index: number, edit: Edit<TravelTemplatePackage>) =>
  updateTravelTemplate((template) => ({ ...template, packages: replacedAt(template.packages, index, edit) }));

export const updateTravelDayPlan = (index: number, edit: Edit<TravelTemplateDayPlan>) =>
  updateTravelTemplate((template) => {
    // Fills up to the day count before editing. A new template has days '2' but one stored plan,
    // so the second card has nothing stored to replace until this adds it.
    const shown = resizeDayPlans(template.days, template.dayPlans);
    // Puts back the days beyond the count. With five stored and days set to 3, an edit rewrites
    // the first three and keeps the last two, which reappear when the count is raised.
    return { ...template, dayPlans: [...replacedAt(shown, index, edit), ...template.dayPlans.slice(shown.length)] };
  });

/** The empty address removes the picture. */
export const setTravelMedia = (slot: number, address: string) =>
  updateTravelTemplate((template) => ({ ...template, mediaUrls: replacedAt(template.mediaUrls, slot, () => address) }));

/** As it is sent, and compared with what is stored. */
export const withoutHiddenDays = (template: TravelRouteTemplate): TravelRouteTemplate => ({
  ...template,
  dayPlans: template.dayPlans.slice(0, dayCountOf(template.days)),
});

export const TRAVEL_TEMPLATE: KindTemplate<TravelRouteTemplate> = {
  create: createTravelRouteTemplate,
  read: readTravelTemplate,
  project: projectTravelTemplate,
  // Compares with a newly made blank template, so the preset 2 days, 1 night and 12 places do not
  // count as content.
  hasContent: (template) => !isSameContent(template, createTravelRouteTemplate()),
  titleOf: (template) => template.name ?? '',
};
