import type { Day } from '#core/calendarDay.ts';
import type {
  ListingAfterSalesPolicy,
  ListingLogisticsPolicy,
  ListingServicePolicy,
} from '#supplier/listings/form/policies.ts';
import { type Fields, notFound } from '../../replies.ts';
import { unclaimedGoods } from '../../seed/governance/unclaimed.ts';
import { seedListings } from '../../seed/listings/listings.ts';
import { unlistedGoods } from '../../seed/listings/pool.ts';
import { byId, part, type World } from '../../world.ts';
import { isPublicPerson, personOf } from '../people/people.ts';
import { publicVersionOf, type Supplied } from './intake.ts';

export type GoodsCategory = 'FRESH' | 'FOOD' | 'DRINK' | 'ALCOHOL' | 'HANDCRAFT' | 'TEXTILE' | 'GIFT' | 'OTHER';

export interface Sku {
  /** Unique within its listing. */
  id: string;
  name: string;
  spec: string;
  cutLabel?: string;
  badge?: string;
  note?: string;
  priceCents: number;
  /** What the supplier is paid; buyers don't see it. */
  supplyCents: number;
  /** The supplier's figure, of which orders hold a part. Null: made to order, not counted. */
  stockQuantity: number | null;
  appointmentEnabled: boolean;
  /** Of fresh food. */
  batch?: { batchDate: Day; cutoffTime: string; dispatchAt: string };
}

interface Line {
  id: string;
  name: string;
  shortName: string;
  description: string;
  heroImage: string;
  storySections: { text: string; image: string }[];
  saleSkus: Sku[];
}

export interface Policies {
  service: ListingServicePolicy;
  logistics: ListingLogisticsPolicy;
  afterSales: ListingAfterSalesPolicy;
}

export type ListingStatus = 'DRAFT' | 'PENDING_REVIEW' | 'REJECTED' | 'ACTIVE' | 'INACTIVE' | 'ARCHIVED';

interface ListingFacts extends Supplied {
  id: string;
  /** Who lists it, sells it and is paid for it. */
  supplierId: string;
  status: ListingStatus;
  name: string;
  description: string;
  /** A unit of the region directory. */
  originTerritoryCode: string;
  mediaUrls: string[];
}

export interface GoodsListing extends ListingFacts {
  productKind: 'FENGWU';
  /** The creator whose work the supplier sells; it stands on their page, too. */
  makerId?: string;
  productCategory: GoodsCategory;
  displayLocation: string;
  shippingOrigin: string;
  originCraftSummary: string;
  rawMediaUrls: string[];
  proofMediaUrls: string[];
  /** A family has lines and no SKUs of its own; any other product has no lines. */
  productLines: Line[];
  saleSkus: Sku[];
  /** The daily batch rule of fresh food. */
  saleAvailability?: Fields;
  policies: Policies;
  /** Written by the editors when they approve it. */
  presentation: { facadeLead: string; brandIntro: Fields };
  reviews: { id: string; authorId: string; text: string }[];
}

type SeasonPrices = Partial<Record<'early' | 'regular' | 'onsite', number>>;

/** The page of a show as its supplier wrote it. Prices are whole yuan. */
export interface ShowTemplate extends Fields {
  productTitle: string;
  epigraph: string;
  producerLine: string;
  soundscapeTitle: string;
  soundscapeCopy: string;
  afterShowTitle: string;
  afterShowCopy: string;
  afterShowBoundary?: string;
  priceStrategy: { base: SeasonPrices; peak?: SeasonPrices; included: string };
}

export interface ShowListing extends ListingFacts {
  productKind: 'PERFORMANCE';
  performanceTemplate: ShowTemplate;
  /** Its sessions and tickets are those of this product of the published catalogue. */
  publishedProductId?: string;
}

/** What a supplier keeps in the console's product pool. */
export type Listing = GoodsListing | ShowListing;

export const listingsOf = part(() => byId([...seedListings(), ...unlistedGoods(), unclaimedGoods()]));

export const isGoods = (listing: Listing) => listing.productKind === 'FENGWU';

export const isShow = (listing: Listing) => listing.productKind === 'PERFORMANCE';

export const skusOf = ({ productLines, saleSkus }: GoodsListing): Sku[] =>
  productLines.length > 0 ? productLines.flatMap((line) => line.saleSkus) : saleSkus;

export const publicListings = (world: World) =>
  [...listingsOf(world).values()]
    .map(publicVersionOf)
    .filter(({ status, supplierId }) => status === 'ACTIVE' && isPublicPerson(personOf(world, supplierId)));

function requireAmong<T extends Listing>(listings: T[], id: string): T {
  const listing = listings.find((candidate) => candidate.id === id);
  if (!listing) throw notFound('商品不存在或已下架');
  return listing;
}

export const requirePublicListing = (world: World, id: string) => requireAmong(publicListings(world), id);

export const requirePublicGoods = (world: World, id: string) => requireAmong(publicListings(world).filter(isGoods), id);
