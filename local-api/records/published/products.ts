import type { CategoryCode } from '#core/phase1Categories.ts';
import { type Fields, notFound } from '../../replies.ts';
import { seedProducts } from '../../seed/published/products.ts';
import { byId, part, type World } from '../../world.ts';
import { heldCount, ordersHolding } from '../orders/orders.ts';
import { isPublicPerson, personOf } from '../people/people.ts';

export type { CategoryCode };

/** Keeps its id from one version to the next, and with it the places that are sold. */
export interface Session {
  id: string;
  name: string;
  status: 'ACTIVE' | 'SUSPENDED';
  startsAt: string;
  endsAt?: string;
  bookingDeadlineAt?: string;
  /** All places, those sold included. */
  capacity: number;
  venueName?: string;
  venueAddress?: string;
  territoryCode?: string;
  /** A show's permit, which only its supplier and headquarters see. */
  approval?: { approvalReference: string; approvalDocumentUrls: string[] };
}

export interface Sku {
  id: string;
  /** The supplier's own, and theirs to change. */
  skuCode: string;
  /** The same in every version of the product, whatever becomes of its code: its sold pieces are counted under it. */
  stockId: string;
  sessionId?: string;
  name: string;
  status: 'ACTIVE' | 'SUSPENDED';
  /** What the supplier is paid; the retail price follows from it. */
  settlementBaseCents: number;
  /** All pieces, those sold included. */
  inventory: number;
  /** At least 1 once it is handed in, and an order is for one piece: no order can exceed it. */
  maxPerOrder?: number;
}

interface Picture {
  id: string;
  usageType: string;
  url: string;
  altText: string;
  metadata: Fields;
}

export type VersionStatus =
  | 'DRAFT'
  | 'PENDING_REVIEW'
  | 'CHANGES_REQUIRED'
  | 'REJECTED'
  | 'APPROVED'
  | 'PUBLISHED'
  | 'SUPERSEDED'
  /** A request for removal that was carried out. */
  | 'APPLIED'
  /** Given up by its supplier, and kept on record. */
  | 'CANCELLED';

export type LifecycleAction = 'MODIFY' | 'RESTORE' | 'DEACTIVATE' | 'ARCHIVE';

/** What a supplier writes, and headquarters reviews, as a whole. */
export interface Version {
  id: string;
  versionNumber: number;
  status: VersionStatus;
  /** What it asks for, when the product was on sale before. */
  lifecycleRequest?: { action: LifecycleAction; reason: string; isHeadquarters?: boolean };
  submittedAt?: string;
  reviewNote?: string;
  /** From the moment that the supplier has confirmed its preview. */
  contentHash?: string;
  title: string;
  subtitle: string;
  /** A unit of the region directory. */
  territoryCode: string;
  facts: Fields;
  narrative: { type: string; title: string; body: string }[];
  media: Picture[];
  sessions: Session[];
  skus: Sku[];
  policies: Fields;
}

export interface Product {
  id: string;
  supplierId: string;
  categoryCode: CategoryCode;
  status: 'DRAFT' | 'ACTIVE' | 'SUSPENDED' | 'ARCHIVED';
  /** Paused, it keeps its page and takes no orders. */
  salesState: 'OPEN' | 'PAUSED';
  /** The latest first; at most one is published. */
  versions: Version[];
}

export const productsOf = part(() => byId(seedProducts()));

/** A product with the version that buyers see, or will. */
export interface Publication {
  product: Product;
  version: Version;
}

export const publishedVersionOf = ({ versions }: Product) => versions.find(({ status }) => status === 'PUBLISHED');

export const publications = (world: World): Publication[] =>
  [...productsOf(world).values()].flatMap((product) => {
    const version = publishedVersionOf(product);
    const isPublic = product.status === 'ACTIVE' && isPublicPerson(personOf(world, product.supplierId));
    return version && isPublic ? { product, version } : [];
  });

export function requirePublication(world: World, productId: string): Publication {
  const publication = publications(world).find(({ product }) => product.id === productId);
  if (!publication) throw notFound('产品不存在或尚未发布');
  return publication;
}

const RETAIL_MARKUP_PERCENT = 40;

export const retailCentsOf = (sku: Sku) => Math.round((sku.settlementBaseCents * (100 + RETAIL_MARKUP_PERCENT)) / 100);

/** What an order holds. */
export const skuKey = (product: Product, sku: Pick<Sku, 'stockId'>) => `offer:${product.id}:${sku.stockId}`;
export const sessionKey = (product: Product, session: Session) => `session:${product.id}:${session.id}`;

export const stockLeft = (world: World, product: Product, sku: Sku) =>
  Math.max(0, sku.inventory - heldCount(world, skuKey(product, sku)));

/** Paid, and still to be fulfilled on that date. */
export const unfinishedOrdersOf = (world: World, product: Product, session: Session) =>
  ordersHolding(world, sessionKey(product, session)).filter(({ status }) => status !== 'DELIVERED');

export const placesLeft = (world: World, product: Product, session: Session) =>
  Math.max(0, session.capacity - heldCount(world, sessionKey(product, session)));
