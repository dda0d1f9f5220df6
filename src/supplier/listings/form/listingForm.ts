/*
 * Defines the form in which a listing is edited, and the three ways to get one: blank, read from a
 * stored product, or switched to another kind. The blank form's shape is also the form's type, so
 * a field added there must be filled by the reader too. On a switch, the fields that each kind
 * fills in its own way are put aside under otherKinds, while the three templates stay on the form
 * throughout. The functions return a form and leave the one they were given as it was.
 */
import { listOf, type ServerRecord, textOf } from '#core/serverValues.ts';
import type { CodeFacts } from '#supplier/listings/code/commodityCode.ts';
import { BRAND_MEDIA_SLOTS, PROOF_EVIDENCE_SLOTS, RAW_EVIDENCE_SLOTS } from '#supplier/listings/evidence/slots.ts';
import { HABITAT_TEMPLATE } from '#supplier/listings/habitat/habitatTemplate.ts';
import type { ListingProduct } from '#supplier/listings/listingProduct.ts';
import { PERFORMANCE_TEMPLATE } from '#supplier/listings/performance/performanceTemplate.ts';
import type { ListingItineraryDay } from '#supplier/listings/route/itinerary.ts';
import { TRAVEL_TEMPLATE } from '#supplier/listings/route/travelTemplate.ts';
import { overlaid, padSlots } from './formValues.ts';
import {
  type FengwuTemplateMode,
  isFreshCategory,
  type ListingKind,
  listingKindOf,
  normalizeFengwuTemplateMode,
} from './listingKinds.ts';
import { normalizeAfterSalesPolicy, normalizeLogisticsPolicy, normalizeServicePolicy } from './policies.ts';
import { normalizeListingSkus, normalizeProductLines } from './saleSkus.ts';
import type { TerritoryFence, TerritoryProfile } from './territoryFence.ts';

/**
 * Serves twice: copied into a blank form, and as the base over which stored facts are laid. It
 * must be copied, never handed out, or forms would share one object.
 */
export const BLANK_BRAND_FACTS = {
  location: '',
  scale: '',
  conditions: '',
  process: '',
  publicNotes: '',
  privateNotes: '',
};

/**
 * The limit stands here twice, as floatLimitRate and in the sentence of floatRule, so change both
 * together. At 5%, an anchor of 100 yuan allows a day's price from 95 to 105.
 */
export const DAILY_BATCH = {
  mode: 'DAILY_FRESH_BATCH',
  statusLabel: '',
  soldOutLabel: '',
  dispatchLabel: '',
  rule: '',
  proof: '',
  floatLimitRate: '5',
  floatRule:
    '同一已上架生鲜肉商品，以基准售价为锚，当日批次价可在上下 5% 内调整；超过 5% 视为重新定价，需提交平台复核。',
};

export type BrandOriginFacts = typeof BLANK_BRAND_FACTS;
export type SaleAvailability = typeof DAILY_BATCH;

/**
 * Takes only the origin from the fence. A new listing starts with a stock of 10, whereas a stored
 * one that lacks a stock reads as 0. The casts keep productKind and fengwuTemplateMode open to
 * their other values, as the type of the form is inferred from here.
 */
export const createListingForm = (fence: TerritoryFence) => ({
  productKind: 'FENGWU' as ListingKind,
  sourceMode: 'STANDARD_CODED',
  commodityCode: '',
  name: '',
  description: '',
  /** Of a local product its category; else the kind. */
  productCategory: 'FOOD',
  fengwuTemplateMode: 'SINGLE_SKU' as FengwuTemplateMode,
  displayLocation: '',
  brandEntityType: 'PRODUCTION_AREA',
  brandOriginFacts: { ...BLANK_BRAND_FACTS },
  brandMediaUrls: padSlots([], BRAND_MEDIA_SLOTS.length),
  saleAvailability: { ...DAILY_BATCH },
  saleSkus: normalizeListingSkus(),
  productLines: normalizeProductLines(),
  performanceTemplate: PERFORMANCE_TEMPLATE.create(),
  travelTemplate: TRAVEL_TEMPLATE.create(),
  habitatTemplate: HABITAT_TEMPLATE.create(),
  coreSpec: '',
  originCraftSummary: '',
  usageNotice: '',
  reviewFocusNote: '',
  rawMediaUrls: padSlots([], RAW_EVIDENCE_SLOTS.length),
  proofMediaUrls: padSlots([], PROOF_EVIDENCE_SLOTS.length),
  rawMediaNote: '',
  proofMediaNote: '',
  originProvinceName: fence.provinceName,
  originCityName: fence.cityName,
  shippingOrigin: '',
  servicePolicy: normalizeServicePolicy(),
  logisticsPolicy: normalizeLogisticsPolicy(),
  afterSalesPolicy: normalizeAfterSalesPolicy(),
  originTerritoryCode: fence.territoryCode,
  supplyPrice: '',
  retailPrice: '',
  inventory: '10',
});

/** One form for the four kinds. It is sent whole, with what its kind and mode hide; numbers are texts, as typed. */
export interface ListingIntakeForm extends ReturnType<typeof createListingForm> {
  /** What was typed or stored for the kinds that aren't chosen. It is never sent. */
  otherKinds?: Partial<Record<ListingKind, KindFields>>;
  /** By the last look-up of a commodity code. It is never sent. */
  filledByCode?: CodeFacts;

  // A route's projection adds these.
  mediaUrls?: string[];
  originalMediaUrls?: string[];
  dayPlans?: ListingItineraryDay[];
}

/**
 * A stated mode wins if it is a known word; else product lines imply PRODUCT_FAMILY, the category
 * FRESH implies MULTI_SKU, and the rest SINGLE_SKU. An unknown word in fengwuTemplateMode goes
 * straight to the implied mode, without a look at productTemplateMode.
 */
function storedTemplateMode(content: ServerRecord): FengwuTemplateMode {
  const ofOneProduct = isFreshCategory(content.productCategory) ? 'MULTI_SKU' : 'SINGLE_SKU';
  const implied = listOf(content.productLines).length > 0 ? 'PRODUCT_FAMILY' : ofOneProduct;
  return normalizeFengwuTemplateMode(content.fengwuTemplateMode || content.productTemplateMode, implied);
}

export function formFromProduct(product: ListingProduct, territory?: TerritoryProfile | null): ListingIntakeForm {
  // Settled first, because the category, the templates and the review note below depend on it.
  const kind = listingKindOf(product);
  const content = product.intakeTemplate;
  const { rawMediaUrls, mediaUrls, evidenceNotes } = product;
  // Gaps are filled with || so that an empty text counts as missing, and province, city and code
  // each fall back on their own. Raw pictures fall back to the public ones, but proofs don't. A
  // performance template is read whenever one is stored, even under another kind; the other two
  // are read for their own kind only.
  return {
    productKind: kind,
    sourceMode: product.sourceMode || 'STANDARD_CODED',
    commodityCode: product.commodityCode,
    name: product.name,
    description: product.description,
    productCategory: kind === 'FENGWU' ? textOf(content.productCategory) || 'FOOD' : kind,
    fengwuTemplateMode: storedTemplateMode(content),
    displayLocation: textOf(content.displayLocation),
    brandEntityType: textOf(content.brandEntityType) || 'PRODUCTION_AREA',
    brandOriginFacts: overlaid(BLANK_BRAND_FACTS, content.brandOriginFacts),
    brandMediaUrls: padSlots(content.brandMediaUrls, BRAND_MEDIA_SLOTS.length),
    saleAvailability: overlaid(DAILY_BATCH, content.saleAvailability),
    saleSkus: normalizeListingSkus(content.saleSkus),
    productLines: normalizeProductLines(content.productLines),
    performanceTemplate:
      kind === 'PERFORMANCE' || content.performanceTemplate
        ? PERFORMANCE_TEMPLATE.read(product)
        : PERFORMANCE_TEMPLATE.create(),
    travelTemplate: kind === 'TRAVEL_ROUTE' ? TRAVEL_TEMPLATE.read(product) : TRAVEL_TEMPLATE.create(),
    habitatTemplate: kind === 'HABITAT' ? HABITAT_TEMPLATE.read(product) : HABITAT_TEMPLATE.create(),
    coreSpec: textOf(content.coreSpec),
    originCraftSummary: textOf(content.originCraftSummary),
    usageNotice: textOf(content.usageNotice),
    reviewFocusNote: textOf(content.reviewFocusNote) || (kind === 'HABITAT' ? textOf(content.notes) : ''),
    rawMediaUrls: padSlots(rawMediaUrls.length > 0 ? rawMediaUrls : mediaUrls, RAW_EVIDENCE_SLOTS.length),
    proofMediaUrls: padSlots(product.proofMediaUrls, PROOF_EVIDENCE_SLOTS.length),
    rawMediaNote: product.rawMediaNote || evidenceNotes.rawText,
    proofMediaNote: product.proofMediaNote || evidenceNotes.proofText,
    originProvinceName: product.originProvinceName || territory?.provinceName || '',
    originCityName: product.originCityName || territory?.cityName || '',
    shippingOrigin: product.shippingOrigin,
    servicePolicy: normalizeServicePolicy(product.servicePolicyProfile),
    logisticsPolicy: normalizeLogisticsPolicy(product.logisticsPolicyProfile),
    afterSalesPolicy: normalizeAfterSalesPolicy(product.afterSalesPolicyProfile),
    originTerritoryCode: product.originTerritoryCode || territory?.territoryCode || '',
    supplyPrice: product.supplyPrice,
    retailPrice: product.retailPrice,
    inventory: product.inventory || '0',
  };
}

/**
 * These are kept out of what is put aside, so each exists once, on the open form.
 */
type Templates = Pick<ListingIntakeForm, 'performanceTemplate' | 'travelTemplate' | 'habitatTemplate'>;

/** The fields that every kind fills in its own way. */
type KindFields = Omit<ListingIntakeForm, keyof Templates | 'otherKinds'>;

/** The fields of a kind that is chosen for the first time. */
function beginKind(kind: ListingKind, templates: Templates, fence: TerritoryFence): ListingIntakeForm {
  // Templates go over the blank ones, so what was already typed in them shapes the first
  // projection.
  const blank = { ...createListingForm(fence), ...templates };
  const begun = { ...blank, productKind: kind, productCategory: kind };
  // A projection is spread last, since its fields must replace the blank form's.
  switch (kind) {
    case 'PERFORMANCE':
      return { ...begun, ...PERFORMANCE_TEMPLATE.project(templates.performanceTemplate, fence) };
    case 'TRAVEL_ROUTE':
      return { ...begun, ...TRAVEL_TEMPLATE.project(templates.travelTemplate, fence) };
    case 'HABITAT':
      return { ...begun, ...HABITAT_TEMPLATE.project(templates.habitatTemplate, fence) };
    case 'FENGWU':
      // Returns blank and not begun, whose category would be FENGWU where goods need a real one,
      // FOOD at first.
      return blank;
  }
}

/** What was typed or stored for a kind leaves with it, and comes back with it. */
export function switchListingKind(
  form: ListingIntakeForm,
  kind: ListingKind,
  fence: TerritoryFence,
): ListingIntakeForm {
  // Without this the open kind, which otherKinds doesn't hold, would begin anew and lose its
  // fields.
  if (kind === form.productKind) return form;
  // Taking otherKinds out keeps put-aside fields from nesting deeper with each switch. A route's
  // dayPlans and the facts filled by a code remain in left, so they go away with their kind.
  const { otherKinds, performanceTemplate, travelTemplate, habitatTemplate, ...left } = form;
  const templates = { performanceTemplate, travelTemplate, habitatTemplate };
  // The kind that opens is removed from the store. From FENGWU to HABITAT the store holds FENGWU;
  // on the way back it holds HABITAT.
  const { [kind]: kept, ...others } = otherKinds ?? {};
  // The fence matters only to a kind opened for the first time. One that comes back keeps the
  // origin it left with.
  const switched = kept ? { ...kept, ...templates } : beginKind(kind, templates, fence);
  return { ...switched, otherKinds: { ...others, [form.productKind]: left } };
}
