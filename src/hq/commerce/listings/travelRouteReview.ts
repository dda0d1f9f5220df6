/*
 * Reads travel routes from the admin server into typed review items and provides the two loaders
 * for them. Both loaders go through loadRoutes and differ in path and reader. The queue's reader
 * adds the full route page to the common fields, while the catalogue's leaves it out.
 */
import { amountOf } from '#core/money.ts';
import { codeOf, firstText, listOf, recordOf, type ServerRecord, textListOf, textOf } from '#core/serverValues.ts';
import { asList, readAdmin } from '#hq/kit/requests.ts';
import { readRoutePage } from './routeReading.ts';

/**
 * Missing fields become empty texts, so the rows can choose their defaults with ||. The day count
 * is the number of day plans; with no plans it falls back to the sent days, then to 0. The product
 * status is put in upper case because splitCatalogues compares it with 'ACTIVE' and the like.
 */
export function readTravelRouteReview(sent: ServerRecord) {
  const [route, supplier] = [recordOf(sent.route), recordOf(sent.supplier)];
  const product = recordOf(route.product);
  return {
    id: textOf(route.id),
    title: textOf(route.title),
    intro: textOf(route.intro),
    supplierName: firstText(supplier.companyName, recordOf(supplier.user).nickname, supplier.contactPhone) ?? '',
    coverImage: textOf(route.coverImage),
    heroImages: textListOf(route.heroImages),
    regionLabel: textOf(recordOf(route.themeMeta).regionLabel),
    durationLabel: textOf(route.durationLabel),
    price: textOf(route.price),
    dayCount: listOf(route.dayPlans).length || (amountOf(route.days) ?? 0),
    forgeStatusLabel: textOf(route.forgeStatusLabel),
    updatedAt: textOf(route.updatedAt),
    /** What is on sale or archived. A review names the route, an archive request this. */
    product: {
      id: textOf(product.id),
      status: textOf(product.status).toUpperCase(),
      statusLabel: textOf(product.statusLabel),
      curationStatusLabel: textOf(product.curationStatusLabel),
      distributionStatusLabel: textOf(product.distributionStatusLabel),
      shippingOrigin: textOf(product.shippingOrigin),
      reviewNote: textOf(product.reviewNote),
      isArchivePending: codeOf(recordOf(product.supplierArchiveRequest).status) === 'PENDING',
    },
  };
}

/** A route of the older listing flow, as headquarters sees it. */
export type TravelRouteReviewItem = ReturnType<typeof readTravelRouteReview>;

/**
 * Spreading the product makes id the product's id, which an archive request needs. The name has to
 * come from the route, as the product part holds none.
 */
export const soldAs = ({ title, product }: TravelRouteReviewItem) => ({
  ...product,
  name: title,
  listedIn: 'routes' as const,
});

/**
 * Fixes path and reader first and returns a loader that takes just an optional abort signal. The
 * item type follows from the reader.
 */
const loadRoutes =
  <Item>(path: string, read: (sent: ServerRecord) => Item) =>
  (signal?: AbortSignal): Promise<Item[]> =>
    readAdmin(path, asList(read), { signal });

/** What waits is read whole before it is decided on. */
const readWaitingRoute = (sent: ServerRecord) => ({
  ...readTravelRouteReview(sent),
  page: readRoutePage(recordOf(sent.route)),
});

export type WaitingRoute = ReturnType<typeof readWaitingRoute>;

export const loadRouteQueue = loadRoutes('/admin/travel-routes/review-queue', readWaitingRoute);

export const loadRouteCatalog = loadRoutes('/admin/travel-routes/catalog', readTravelRouteReview);
