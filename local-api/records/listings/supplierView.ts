/*
 * Shows suppliers their own listings, stays and routes in the shape of the form they fill in. The
 * view starts from the entry's stored intake; a listing without one gets an intake rebuilt from
 * its record, by way of the same form reader. For goods, the stock is then lowered by what orders
 * hold, and status, labels and notes are laid over the result. Stays take a branch of their own at
 * the end.
 */
import { fromCents } from '#core/money.ts';
import { uniqueValues } from '#core/texts.ts';
import { freshSaleSummary } from '#supplier/listings/form/saleSkus.ts';
import type { Fields } from '../../replies.ts';
import type { World } from '../../world.ts';
import { findRegion } from '../regions.ts';
import { rejectionNoteOf } from '../stays/review.ts';
import { type Intake, intakeOf, readListingForm } from './intake.ts';
import {
  type GoodsListing,
  isGoods,
  type Listing,
  type ListingStatus,
  type ShowListing,
  type Sku,
} from './listings.ts';
import { isRoute, isStay, kindOf, type PoolEntry, statusOf } from './pool.ts';
import { type SkuRows, withoutHeldStock } from './stock.ts';

export const STATUS_LABELS: Record<ListingStatus, string> = {
  DRAFT: '草稿',
  PENDING_REVIEW: '等待平台审核',
  REJECTED: '已驳回，待修正',
  ACTIVE: '已通过审核',
  INACTIVE: '已下架',
  ARCHIVED: '已归档',
};

/**
 * Prices leave as amounts instead of cents, and the batch is flattened into the SKU. The batch is
 * spread later, so its value wins where both have a field of the same name.
 */
const skuFields = ({ priceCents, supplyCents, batch, ...sku }: Sku) => ({
  ...sku,
  ...batch,
  retailPrice: fromCents(priceCents),
  supplyPrice: fromCents(supplyCents),
});

function goodsFields(listing: GoodsListing): Fields {
  const { productLines, saleSkus, policies } = listing;
  // Counts only where there are no product lines, since any line makes the listing a family.
  // Without lines, two SKUs give MULTI_SKU, and one or none gives SINGLE_SKU.
  const ofOneProduct = saleSkus.length > 1 ? 'MULTI_SKU' : 'SINGLE_SKU';
  return {
    fengwuTemplateMode: productLines.length > 0 ? 'PRODUCT_FAMILY' : ofOneProduct,
    productLines: productLines.map((line) => ({ ...line, saleSkus: line.saleSkus.map(skuFields) })),
    saleSkus: saleSkus.map(skuFields),
    servicePolicy: policies.service,
    logisticsPolicy: policies.logistics,
    afterSalesPolicy: policies.afterSales,
  };
}

/**
 * The show's own template is spread last, so the card intro, images and region fields before it
 * only fill gaps. The spread is shallow: a template with its own images replaces the hero picture
 * given here.
 */
const showFields = ({ performanceTemplate, mediaUrls, description }: ShowListing, fence: Fields): Fields => ({
  rawMediaUrls: mediaUrls,
  retailPrice: performanceTemplate.priceStrategy.base.regular,
  performanceTemplate: { cardIntro: description, images: { hero: mediaUrls[0] }, ...fence, ...performanceTemplate },
});

/** What its supplier would have entered for a listing that is older than the workbench. */
function assumedIntake(listing: Listing): Intake {
  const { provinceName, cityName, cityCode } = findRegion(listing.originTerritoryCode) ?? {};
  const fence = { territoryCode: cityCode, provinceName, cityName, geoFenceLabel: `${provinceName} · ${cityName}` };
  return intakeOf(
    readListingForm({
      ...listing,
      sourceMode: 'NONSTANDARD_MANUAL',
      originProvinceName: provinceName,
      originCityName: cityName,
      ...(isGoods(listing) ? goodsFields(listing) : showFields(listing, fence)),
    }),
  );
}

/** Only a family states its whole stock itself. */
function stockFields(world: World, id: string, intake: Intake): Fields {
  // Held pieces come off before the total is added up, so the inventory agrees with the SKU rows
  // beside it. A template without SKUs at its top level keeps the inventory of its intake.
  const intakeTemplate = withoutHeldStock(world, id, intake.intakeTemplate as SkuRows);
  const { saleSkus } = intakeTemplate;
  return { intakeTemplate, ...(saleSkus && { inventory: String(freshSaleSummary(saleSkus).totalStock) }) };
}

/** A listing, a stay or a route as its supplier sees it, private notes and supply prices included. */
export function supplierListingView(world: World, entry: PoolEntry): Fields {
  const { id, reviewNote, supplierSubmission, supplierArchiveRequest } = entry;
  const intake = entry.intake ?? assumedIntake(entry as Listing);
  const status = statusOf(entry);
  // The intake is spread first so that the live id, status and stock override whatever the form
  // had stored under those names. For kinds other than FENGWU the condition is false, and
  // spreading false adds nothing.
  const common = {
    ...intake,
    ...(kindOf(entry) === 'FENGWU' && stockFields(world, id, intake)),
    id,
    status,
    productKind: kindOf(entry),
    supplierListingKind: kindOf(entry),
    mediaUrls: uniqueValues(intake.rawMediaUrls),
    // The pool shows any note as the reason of a rejection.
    reviewNote: ['ACTIVE', 'ARCHIVED'].includes(status) ? undefined : reviewNote,
    curationPayload: { supplierSubmission, supplierArchiveRequest },
  };
  if (!isStay(entry)) {
    return {
      ...common,
      resourceType: isRoute(entry) ? 'TRAVEL_ROUTE' : 'PRODUCT',
      curationStatusLabel: STATUS_LABELS[status],
    };
  }
  const { name, summary } = entry.facts;
  const habitat = { name, summary, coverImage: entry.images.coverHero, commerceStatusLabel: STATUS_LABELS[status] };
  // A stay's note comes from its own review and must follow the common fields, or the general note
  // would win. A base price of 0 is left out altogether, not shown as a price of nothing.
  return {
    ...common,
    reviewNote: rejectionNoteOf(entry),
    resourceType: 'HABITAT',
    habitat: { ...habitat, ...(entry.basePriceCents > 0 && { basePriceValue: fromCents(entry.basePriceCents) }) },
  };
}
