/*
 * Turns a product snapshot into the flat record that a route card reads, filling gaps from the
 * next best source: title from the route name, intro and quote from each other, region from the
 * departure place or operator.
 */
import { resolveBookingState } from '#catalogue/published/product/bookingRules.ts';
import { type ProductSnapshot, productCoverUrl } from '#catalogue/published/product/productSnapshot.ts';
import { evenText } from './themeTexts.ts';

/** A published journey, as the route card reads it. */
export function buildPublishedTravelCard(product: ProductSnapshot) {
  const { productId, subtitle, facts, media } = product;
  const { price, label, canBook } = resolveBookingState(product);
  const title = product.title || facts.routeName || '旅行产品';
  // The order of the media doesn't matter for a HERO picture; without one, productCoverUrl
  // decides.
  const cover = media.find(({ usageType }) => usageType === 'HERO')?.url ?? productCoverUrl(product);
  const narrative = product.narrative.map(({ body }) => evenText(body)).find(Boolean);
  // A missing, zero or unreadable duration is falsy here and gives '班期旅行'. 5 gives '5天4晚', and 1
  // gives '1天0晚'.
  const days = Number(facts.durationDays);
  const highlights = product.itinerary
    .map((day) => day.location || day.title)
    .filter(Boolean)
    .slice(0, 4);
  // Whole prices lose their decimals: 1280 becomes '1280', while 99.5 stays '99.50'. Without a
  // price the text is empty, but priceValue keeps what resolveBookingState gave.
  return {
    id: productId,
    publishedProductId: productId,
    cover,
    coverImage: cover,
    heroImages: media.map(({ url }) => url),
    region: facts.destinationSummary || facts.departurePlace || product.operator?.displayName || '境内旅行',
    title,
    durationLabel: days ? `${days}天${Math.max(days - 1, 0)}晚` : '班期旅行',
    intro: subtitle || narrative || '',
    quote: narrative || subtitle || '由具备相应资质的旅行供应商负责实际经营与履约。',
    highlights,
    tags: highlights,
    price: price?.toFixed(2).replace(/\.00$/, '') ?? '',
    priceValue: price,
    availabilityLabel: label,
    referencePrice: !canBook,
  };
}
