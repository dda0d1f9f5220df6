import { overlaid } from '#supplier/listings/form/formValues.ts';
import { createListingForm, type ListingIntakeForm } from '#supplier/listings/form/listingForm.ts';
import { isFreshCategory } from '#supplier/listings/form/listingKinds.ts';
import {
  freshSaleSummary,
  type ListingSku,
  normalizeListingSkus,
  normalizeProductLines,
} from '#supplier/listings/form/saleSkus.ts';
import { territoryFence } from '#supplier/listings/form/territoryFence.ts';
import type { Fields } from '../../replies.ts';

/** What a supplier has entered, as far as its kind and mode use it. What buyers see follows from it at each save. */
export interface Intake extends Fields {
  name: string;
  rawMediaUrls: string[];
  proofMediaUrls: string[];
  retailPrice: string;
  intakeTemplate: Fields;
}

/** What a listing, a stay or a route carries when it is in a supplier's pool. */
export interface Supplied {
  /** Missing in what was listed before there was a workbench. */
  intake?: Intake;
  /** What was approved before, which buyers see until the changes have been reviewed. */
  approved?: object;
  /** What headquarters said with its last decision. */
  reviewNote?: string;
  submittedAt?: string;
  updatedAt?: string;
  supplierSubmission?: { mode: string; sourceProductName: string; changedFields: string[]; note: string };
  supplierArchiveRequest?: {
    status: 'PENDING' | 'APPROVED' | 'REJECTED';
    note: string;
    requestedAt: string;
    /** Of one that had not passed review: where it returns to when the request is refused. */
    unapprovedAs?: 'DRAFT' | 'REJECTED';
  };
  /** Why the supplier last took it off sale or out of review. */
  supplierNote?: string;
  /** Who looked after it before there were suppliers. */
  formerKeepers?: { principalId?: string; managerUserId?: string };
}

export const publicVersionOf = <Entry extends Supplied>(entry: Entry): Entry => (entry.approved as Entry) ?? entry;

/** Orders name a SKU by its id alone, while the first SKU of every line starts with the same. */
function withOwnIds(skus: ListingSku[], taken: Set<string>): ListingSku[] {
  return skus.map((sku) => {
    let { id } = sku;
    for (let count = 2; taken.has(id); count++) id = `${sku.id}-${count}`;
    taken.add(id);
    return { ...sku, id };
  });
}

/** A body as a whole form, without the rows that its mode hides. */
export function readListingForm(body: Fields): ListingIntakeForm {
  const blank = createListingForm(territoryFence());
  const form = overlaid(blank, body);
  const mode = form.fengwuTemplateMode;
  const taken = new Set<string>();
  const lines = mode === 'PRODUCT_FAMILY' ? normalizeProductLines(form.productLines) : [];
  const skus = mode === 'PRODUCT_FAMILY' ? [] : normalizeListingSkus(form.saleSkus);
  return {
    ...form,
    brandOriginFacts: overlaid(blank.brandOriginFacts, form.brandOriginFacts),
    saleAvailability: overlaid(blank.saleAvailability, form.saleAvailability),
    servicePolicy: overlaid(blank.servicePolicy, form.servicePolicy),
    logisticsPolicy: overlaid(blank.logisticsPolicy, form.logisticsPolicy),
    afterSalesPolicy: overlaid(blank.afterSalesPolicy, form.afterSalesPolicy),
    travelTemplate: overlaid(blank.travelTemplate, form.travelTemplate),
    habitatTemplate: overlaid(blank.habitatTemplate, form.habitatTemplate),
    productLines: lines.map((line) => ({ ...line, saleSkus: withOwnIds(line.saleSkus, taken) })),
    saleSkus: withOwnIds(mode === 'SINGLE_SKU' ? skus.slice(0, 1) : skus, taken),
  };
}

const pick = (form: ListingIntakeForm, ...fields: (keyof ListingIntakeForm)[]): Fields =>
  Object.fromEntries(fields.map((field) => [field, form[field]]));

const summaryOf = (form: ListingIntakeForm) =>
  pick(form, 'coreSpec', 'originCraftSummary', 'usageNotice', 'reviewFocusNote');

function goodsIntake(form: ListingIntakeForm) {
  const { productLines, saleSkus } = form;
  const isFamily = productLines.length > 0;
  const { leadSku } = freshSaleSummary(isFamily ? productLines.flatMap((line) => line.saleSkus) : saleSkus);
  // Only a family's form has fields for prices of its own.
  const stated = isFamily && form.retailPrice !== '';
  return {
    ...(leadSku && !stated && { retailPrice: leadSku.retailPrice, supplyPrice: leadSku.supplyPrice }),
    servicePolicyProfile: form.servicePolicy,
    logisticsPolicyProfile: form.logisticsPolicy,
    afterSalesPolicyProfile: form.afterSalesPolicy,
    intakeTemplate: {
      ...pick(form, 'productCategory', 'fengwuTemplateMode', 'displayLocation'),
      ...pick(form, 'brandEntityType', 'brandOriginFacts', 'brandMediaUrls'),
      ...(isFreshCategory(form.productCategory) && pick(form, 'saleAvailability')),
      // The workbench can't add a row, so there are always three to fill.
      ...(isFamily
        ? { productLines }
        : { saleSkus: normalizeListingSkus([...saleSkus, {}, {}].slice(0, Math.max(3, saleSkus.length))) }),
      ...summaryOf(form),
    },
  };
}

function contentOf(form: ListingIntakeForm): { intakeTemplate: Fields } {
  switch (form.productKind) {
    case 'FENGWU':
      return goodsIntake(form);
    case 'PERFORMANCE':
      return { intakeTemplate: { ...pick(form, 'performanceTemplate', 'brandMediaUrls'), ...summaryOf(form) } };
    case 'TRAVEL_ROUTE':
      return { intakeTemplate: form.travelTemplate };
    case 'HABITAT':
      return { intakeTemplate: form.habitatTemplate };
  }
}

export const intakeOf = (form: ListingIntakeForm): Intake => ({
  ...pick(form, 'sourceMode', 'commodityCode', 'description', 'shippingOrigin', 'supplyPrice', 'inventory'),
  ...pick(form, 'originProvinceName', 'originCityName', 'originTerritoryCode', 'rawMediaNote', 'proofMediaNote'),
  name: form.name.trim(),
  rawMediaUrls: form.rawMediaUrls,
  proofMediaUrls: form.proofMediaUrls,
  retailPrice: form.retailPrice,
  ...contentOf(form),
});
