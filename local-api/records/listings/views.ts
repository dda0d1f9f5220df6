/*
 * Builds what buyers see of goods and shows. Goods and shows share a common part with seller and
 * region; goods then add live stock, prices, policy sentences and the viewer's favorite state,
 * while shows add their performance template and a lowest price. Policy codes are turned into
 * Chinese sentences through lookup tables, with a fallback or silence for codes that have no
 * entry. The person pages at the end gather public listings around someone and reuse the same
 * views.
 */
import { fromCents } from '#core/money.ts';
import type { Fields } from '../../replies.ts';
import type { World } from '../../world.ts';
import { type Person, personOf } from '../people/people.ts';
import { findRegion } from '../regions.ts';
import { favoriteState } from '../social/favorites.ts';
import {
  type GoodsCategory,
  type GoodsListing,
  isGoods,
  isShow,
  type Listing,
  type Policies,
  publicListings,
  type ShowListing,
  type Sku,
  skusOf,
} from './listings.ts';
import { stockLeft } from './stock.ts';

/**
 * The record type makes a new goods category fail to compile until it is given a style here.
 */
const STYLE_CATEGORIES: Record<GoodsCategory, string> = {
  FRESH: 'FOOD_WIND',
  FOOD: 'FOOD_WIND',
  DRINK: 'FOOD_WIND',
  ALCOHOL: 'FOOD_WIND',
  HANDCRAFT: 'NONSTANDARD_ARTISAN',
  TEXTILE: 'TEXTILE',
  GIFT: 'RITUAL_GIFT',
  OTHER: '',
};

function skuView(sku: Sku, stockQuantity: number | null): Fields {
  // The supply price is taken out by name so that it doesn't travel on with the rest of the SKU. A
  // new private field on a SKU must be taken out here as well, because everything left in `told`
  // reaches the buyer.
  const { priceCents, supplyCents: _, batch, ...told } = sku;
  // The count passed in comes after the spread and replaces the recorded stock, which still
  // includes held pieces. Null, for uncounted stock, reads as AVAILABLE.
  return {
    ...told,
    ...batch,
    retailPrice: fromCents(priceCents),
    stockQuantity,
    availability: stockQuantity === 0 ? 'SOLD_OUT' : 'AVAILABLE',
  };
}

/**
 * A mode without an entry reads 运费另计 in policyTexts, whereas an unlisted delivery scope, delivery
 * method or invoice code simply adds no sentence.
 */
const SHIPPING_FEES: Record<string, string> = { FREE: '包邮', CONDITIONAL_FREE: '满额包邮' };

const DELIVERY_LIMITS: Record<string, string> = { EXCEPT_REMOTE: '偏远地区暂不配送。', LOCAL_ONLY: '仅限本地配送。' };

const DELIVERY_METHODS: Record<string, string> = {
  SAME_CITY: '可同城配送。',
  COLD_CHAIN: '冷链运输。',
  LARGE_ITEM: '大件专送。',
};

const INVOICES: Record<string, string> = {
  NONE: '不支持开票。',
  ELECTRONIC: '可开电子发票。',
  ELECTRONIC_PAPER: '可开电子或纸质发票。',
};

const FREIGHT_BEARERS: Record<string, string> = { PLATFORM: '平台', BUYER: '买家' };

/**
 * Any code other than PLATFORM or BUYER puts the freight on the merchant.
 */
const bearerOf = (code: string) => `运费由${FREIGHT_BEARERS[code] ?? '商家'}承担。`;

/**
 * Joins without a separator, so each part has to bring its own punctuation. Switched-off options
 * arrive as false and unknown codes as undefined; both drop out, as do empty notes.
 */
const sentences = (...parts: (string | false | undefined)[]) => parts.filter(Boolean).join('');

/**
 * With returns and exchanges both supported and PLATFORM bearing the freight, this reads
 * 质量问题可退可换，运费由平台承担。 With neither, no freight is mentioned and the buyer is sent to the merchant.
 */
function remedyText({ supportsReturnRefund, supportsExchange, qualityIssueFreightBearer }: Policies['afterSales']) {
  const remedies = sentences(supportsReturnRefund && '可退', supportsExchange && '可换');
  if (!remedies) return '质量问题请联系商家处理。';
  return `质量问题${remedies}，${bearerOf(qualityIssueFreightBearer)}`;
}

export const policyTexts = ({ service, logistics, afterSales }: Policies) => ({
  servicePolicy: sentences(
    `${service.responseSlaHours} 小时内回复咨询。`,
    service.authenticityGuarantee && '产地与做法如实说明。',
    INVOICES[service.invoiceSupport],
    service.giftPackagingSupport && '可做礼盒包装。',
    service.customizationSupport && '可沟通定制。',
    service.notes,
  ),
  logisticsPolicy: sentences(
    `付款后 ${logistics.dispatchSlaHours} 小时内发出，${SHIPPING_FEES[logistics.shippingFeeMode] ?? '运费另计'}。`,
    ...logistics.deliveryMethods.map((method) => DELIVERY_METHODS[method]),
    DELIVERY_LIMITS[logistics.deliveryScope],
    logistics.notes,
  ),
  afterSalesPolicy: sentences(
    afterSales.supportsSevenDayNoReason
      ? `支持七日无理由退货，${bearerOf(afterSales.nonQualityReturnFreightBearer)}`
      : '不适用七日无理由退货。',
    remedyText(afterSales),
    afterSales.specialNotes,
  ),
});

/**
 * A territory that findRegion doesn't know leaves the province and city names undefined, and the
 * rest of the view still stands.
 */
function commonView(world: World, listing: Listing): Fields {
  const { id, productKind, name, description, mediaUrls, supplierId, originTerritoryCode } = listing;
  const region = findRegion(originTerritoryCode);
  return {
    id,
    productKind,
    title: name,
    name,
    description,
    images: mediaUrls,
    supplierId,
    seller: { id: supplierId, shopName: personOf(world, supplierId).profile.nickname },
    originTerritoryCode,
    originProvinceName: region?.provinceName,
    originCityName: region?.cityName,
  };
}

export function goodsView(world: World, listing: GoodsListing, viewer?: Person): Fields {
  const { productCategory, displayLocation, saleAvailability, presentation } = listing;
  const skus = skusOf(listing);
  const left = (sku: Sku) => stockLeft(world, listing.id, sku);
  const viewsOf = (some: Sku[]) => some.map((sku) => skuView(sku, left(sku)));
  // Compares with 0 and not for truth, because null means uncounted stock, which can be bought.
  const inStock = skus.find((sku) => left(sku) !== 0);
  // The headline price is that of the first SKU that can still be bought, not the cheapest. If the
  // first costs 1000 cents but is sold out and the second costs 1500 with 3 left, the price shown
  // is that of 1500 cents. When everything is sold out the first SKU's price stays, and a listing
  // without SKUs shows 0.
  const price = fromCents((inStock ?? skus[0])?.priceCents ?? 0);
  return {
    ...commonView(world, listing),
    price,
    retailPrice: price,
    stock: inStock ? '有货' : '本批售罄',
    shippingOrigin: listing.shippingOrigin,
    rawMediaUrls: listing.rawMediaUrls,
    proofMediaUrls: listing.proofMediaUrls,
    styleProfile: { productCategory: STYLE_CATEGORIES[productCategory] },
    intakeTemplate: {
      productCategory,
      displayLocation,
      saleAvailability,
      saleSkus: viewsOf(listing.saleSkus),
      productLines: listing.productLines.map((line) => ({ ...line, saleSkus: viewsOf(line.saleSkus) })),
    },
    aiPresentation: {
      ...presentation,
      truthStatement: listing.originCraftSummary,
      disclosure: listing.intake?.intakeTemplate.usageNotice,
    },
    ...policyTexts(listing.policies),
    reviews: listing.reviews.map(({ id, authorId, text }) => ({
      id,
      text,
      reviewerName: personOf(world, authorId).profile.nickname,
    })),
    ...favoriteState(world, viewer, 'PRODUCT', listing.id),
  };
}

function showView(world: World, listing: ShowListing): Fields {
  const template = listing.performanceTemplate;
  const { base, peak } = template.priceStrategy;
  // Regular and peak prices compete together: base prices of 180 and 120 with a peak price of 240
  // give "¥120起". Peak prices may be absent. The empty case is caught below because Math.min
  // without arguments returns Infinity.
  const prices = [...Object.values(base), ...Object.values(peak ?? {})];
  return {
    ...commonView(world, listing),
    price: prices.length > 0 ? `¥${Math.min(...prices)}起` : '',
    publishedProductId: listing.publishedProductId,
    performanceExperience: {
      ...template,
      title: template.productTitle,
      heroSubtitle: template.epigraph,
      producerLabel: template.producerLine,
      performanceForm: { title: template.soundscapeTitle, copy: template.soundscapeCopy },
      afterShow: { title: template.afterShowTitle, copy: template.afterShowCopy, boundary: template.afterShowBoundary },
    },
  };
}

/** A listing as a buyer sees it. */
export const listingView = (world: World, listing: Listing, viewer?: Person): Fields =>
  isGoods(listing) ? goodsView(world, listing, viewer) : showView(world, listing);

/** A person's page shows what they list or make themselves, then what their neighbours do. */
function listingsAround(world: World, { id, profile }: Person): Listing[] {
  const all = publicListings(world);
  const own = all.filter((listing) => listing.supplierId === id || (isGoods(listing) && listing.makerId === id));
  const local = all.filter(({ originTerritoryCode }) => originTerritoryCode === profile.territoryCode);
  // Listings that are both the person's own and local appear in both lists. The set keeps the
  // first occurrence, so they stay at the front among their own and aren't shown twice.
  return [...new Set([...own, ...local])];
}

/**
 * The person is whose page it is; the viewer is who looks at it, and only affects the favorite
 * state.
 */
export const showcaseOf = (world: World, person: Person, viewer?: Person): Fields[] =>
  listingsAround(world, person)
    .filter(isGoods)
    .map((listing) => goodsView(world, listing, viewer));

export const performancePageOf = (world: World, person: Person): Fields[] =>
  listingsAround(world, person)
    .filter(isShow)
    .map((listing) => {
      // The listing's own id is given as both `id` and `productId`, while `publishedProductId` is
      // a separate reference taken from the record.
      const { id, publishedProductId, supplierId } = listing;
      return { id, productId: id, publishedProductId, supplierId, product: showView(world, listing) };
    });
