/*
 * Builds the goods, show and stay records that `saveListing` stores; nothing is stored here. Each
 * record is spread in layers: defaults for a new draft, then the record before it, then what the
 * form states. So status, reviews and other members that the form doesn't set survive a save,
 * while later layers overwrite the rest. Typed prices become cents on the way, and goods rows that
 * can't be sold are dropped.
 */
import { daysFrom, todayInChina } from '#core/calendarDay.ts';
import { amountOf, toCents } from '#core/money.ts';
import { listOf, recordOf, textOf } from '#core/serverValues.ts';
import { joinTexts, uniqueValues } from '#core/texts.ts';
import { isSameContent } from '#supplier/listings/form/formValues.ts';
import type { ListingIntakeForm } from '#supplier/listings/form/listingForm.ts';
import type { ListingSku } from '#supplier/listings/form/saleSkus.ts';
import { HOSTING_FIELDS, POLICY_FIELDS } from '#supplier/listings/habitat/habitatFields.ts';
import type { Fields } from '../../replies.ts';
import { maxGuestsOf } from '../stays/capacity.ts';
import type { Stay } from '../stays/stays.ts';
import { intakeOf } from './intake.ts';
import type { GoodsCategory, GoodsListing, ShowListing, ShowTemplate, Sku } from './listings.ts';

/** The records that a supplier's form makes. Each is a draft, or takes the place of `before` and keeps its standing. */

export interface Owned {
  id: string;
  /**
   * Only a new record takes it from here: `before` is spread over it, so a save doesn't change the
   * owner.
   */
  supplierId: string;
}

/**
 * How many nights a stay's calendar gets at each save, counted from the current day in China.
 */
const OPEN_NIGHTS = 180;

/**
 * Whole and never negative: an amount of 7.9 counts as 7, one of -3 as 0, and text without an
 * amount as 0.
 */
export const countOf = (typed: string) => Math.max(0, Math.floor(amountOf(typed) ?? 0));

function skuOf(sku: ListingSku): Sku {
  const { id, name, spec, cutLabel, badge, note, appointmentEnabled, batchDate, cutoffTime, dispatchAt } = sku;
  // A blank field means made to order and becomes null, while a typed 0 is a real count of none.
  // Without this test `countOf` would turn blank into 0. A sold-out row gets 0 below, even when
  // its field is blank.
  const stock = sku.stockQuantity.trim() === '' ? null : countOf(sku.stockQuantity);
  return {
    ...{ id, name, spec, cutLabel, badge, note, appointmentEnabled },
    priceCents: toCents(sku.retailPrice),
    supplyCents: Math.max(0, toCents(sku.supplyPrice)),
    stockQuantity: sku.availability === 'SOLD_OUT' ? 0 : stock,
    ...((batchDate || cutoffTime || dispatchAt) && { batch: { batchDate, cutoffTime, dispatchAt } }),
  };
}

/**
 * Rows without a name or with a price of zero or less are left out. `hasPrice` relies on this when
 * it takes the presence of one SKU as proof of a price.
 */
const offered = (skus: ListingSku[]) => skus.map(skuOf).filter(({ name, priceCents }) => name.trim() && priceCents > 0);

const listingFacts = (form: ListingIntakeForm) => ({
  name: form.name.trim(),
  description: form.description,
  originTerritoryCode: form.originTerritoryCode,
  intake: intakeOf(form),
  updatedAt: new Date().toISOString(),
});

/**
 * The first line with text leads and the others form the body: "A", an empty line, "B" gives lead
 * "A" and body ["B"]. Empty notes leave `lead` undefined. It takes loose fields so that a form and
 * a saved intake template can pass through the same steps and be compared.
 */
function presentationOf({ description, coreSpec, brandOriginFacts, brandMediaUrls }: Fields) {
  const [lead, ...body] = textOf(recordOf(brandOriginFacts).publicNotes).split('\n').filter(Boolean);
  return {
    facadeLead: textOf(description || coreSpec),
    brandIntro: { lead, body, imageUrls: uniqueValues(listOf(brandMediaUrls).map(textOf)) },
  };
}

/** What the editors wrote stands, member by member, until the supplier changes what it is made from. */
function presentationAfter(form: ListingIntakeForm, before?: GoodsListing): GoodsListing['presentation'] {
  const entered = presentationOf({ ...form });
  if (!before) return entered;
  // The same derivation, run on what was entered last time. The intake template of goods has no
  // `description`, so it comes from the record; without it the lead would seem changed at each
  // save of a described listing.
  const enteredBefore = presentationOf({ ...before.intake?.intakeTemplate, description: before.description });
  const { facadeLead, brandIntro } = before.presentation;
  // Compares entered with entered, not with the editors' text, which may differ from both. If the
  // supplier changes only the second line of the notes, `body` is replaced, while the edited
  // `lead` and `imageUrls` stand.
  const brandChanges = Object.entries(entered.brandIntro).filter(
    ([member, value]) => !isSameContent(value, recordOf(enteredBefore.brandIntro)[member]),
  );
  return {
    facadeLead: entered.facadeLead === enteredBefore.facadeLead ? facadeLead : entered.facadeLead,
    brandIntro: { ...brandIntro, ...Object.fromEntries(brandChanges) },
  };
}

export function goodsOf(form: ListingIntakeForm, owned: Owned, before?: GoodsListing): GoodsListing {
  const pictures = uniqueValues(form.rawMediaUrls);
  // The form has no story sections, so they are carried over by line id; a line with a new id
  // starts with none. Lines left without an offered SKU are dropped further down.
  const lines = form.productLines.map(({ id, name, shortName, description, heroImage, saleSkus }) => ({
    ...{ id, name, shortName, description, heroImage },
    storySections: before?.productLines.find((line) => line.id === id)?.storySections ?? [],
    saleSkus: offered(saleSkus),
  }));
  // The order of the spreads matters: `before` must follow the draft defaults to keep its status
  // and reviews, and the form's facts must follow `before` to replace the old ones.
  return {
    ...{ ...owned, status: 'DRAFT', reviews: [], ...before },
    ...listingFacts(form),
    productKind: 'FENGWU',
    productCategory: form.productCategory as GoodsCategory,
    displayLocation: form.displayLocation,
    shippingOrigin: form.shippingOrigin,
    originCraftSummary: form.originCraftSummary,
    // The editors' choice of pictures stands until the supplier brings new ones.
    mediaUrls: before && isSameContent(before.rawMediaUrls, pictures) ? before.mediaUrls : pictures,
    presentation: presentationAfter(form, before),
    rawMediaUrls: pictures,
    proofMediaUrls: uniqueValues(form.proofMediaUrls),
    productLines: lines.filter(({ saleSkus }) => saleSkus.length > 0),
    saleSkus: offered(form.saleSkus),
    saleAvailability: form.productCategory === 'FRESH' ? form.saleAvailability : undefined,
    policies: { service: form.servicePolicy, logistics: form.logisticsPolicy, afterSales: form.afterSalesPolicy },
  };
}

/**
 * Unlike goods, a show takes its pictures from the form at each save. The empty `base` only fills
 * in for a template that has no `base` of its own.
 */
export function showOf(form: ListingIntakeForm, owned: Owned, before?: ShowListing): ShowListing {
  const template = form.performanceTemplate;
  return {
    ...{ ...owned, status: 'DRAFT', ...before },
    ...listingFacts(form),
    productKind: 'PERFORMANCE',
    mediaUrls: uniqueValues(form.rawMediaUrls),
    performanceTemplate: { ...template, priceStrategy: { base: {}, ...template.priceStrategy } } as ShowTemplate,
  };
}

/** Terms as the pages set them: each under its heading, the empty ones left out. */
export const termsOf = (parts: Record<string, string>) =>
  Object.entries(parts)
    .flatMap(([heading, text]) => (text.trim() ? `【${heading}】\n${text.trim()}` : []))
    .join('\n');

/**
 * The labels of these fields become headings in the booking notice, so a field added to
 * `POLICY_FIELDS` appears there without a change here.
 */
const HOUSE_RULES = [
  ...HOSTING_FIELDS.filter(({ path }) => path === 'realNameRules' || path === 'minorRules'),
  // Guests read the terms of cancellation in a place of their own.
  ...POLICY_FIELDS.filter(({ path }) => path !== 'cancellationPolicy'),
];

const withTerms = (text: string, terms: Record<string, string>) => joinTexts([text.trim(), termsOf(terms)], '\n');

/**
 * Keeps the host, both statuses, copy slots and tags of `before`, but makes facts, images and
 * rooms anew. There is one room, with the stay's own id.
 */
export function stayOf(form: ListingIntakeForm, { id, supplierId }: Owned, before?: Stay): Stay {
  const stay = form.habitatTemplate;
  const { name, summary, spaceType, capacityLabel, roomFacts, environmentFacts, locationLabel } = stay;
  const { checkInTime, checkOutTime, hostingBoundary, cancellationPolicy } = stay;
  const priceCents = toCents(stay.basePrice);
  // Each night starts open at the base price. The pairs of day and night become an object keyed by
  // day in `rooms`.
  const nights = daysFrom(todayInChina(), OPEN_NIGHTS).map((day) => [day, { state: 'OPEN', priceCents }] as const);
  return {
    ...{ id, hostId: supplierId, commerceStatus: 'DRAFT', status: 'AVAILABLE', copySlots: {}, tags: [], ...before },
    sourceType: 'SUPPLIER_HABITAT',
    intake: intakeOf(form),
    updatedAt: new Date().toISOString(),
    basePriceCents: priceCents,
    maxGuests: maxGuestsOf(capacityLabel) ?? 2,
    facts: {
      ...{ name, summary, spaceType, capacityLabel, roomFacts, environmentFacts, locationLabel },
      ...{ checkInTime, checkOutTime, hostingBoundary, cancellationPolicy },
      arrivalNote: withTerms(stay.arrivalNote, { 详细地址: stay.detailedAddress, 导航与定位: stay.navigationNote }),
      bookingNotice: withTerms(
        stay.bookingNotice,
        Object.fromEntries(HOUSE_RULES.map(({ path, label }) => [label, textOf(stay[path])])),
      ),
      villageName: stay.cityName,
      hostingStyle: stay.hostingStyle,
      guestFit: stay.guestFit,
    },
    images: stay.coverImage ? { coverHero: stay.coverImage } : {},
    rooms: [{ id, nights: Object.fromEntries(nights) }],
  };
}
